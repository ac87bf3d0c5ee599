#pragma once
#include "engine/core/SceneObject.h"
#include "engine/data/Json.h"

// A call that data names: {"object":"Menus", "operation":"ShowMenu", "argument":"StoreMenu"}.
struct BoundCall
{
    Ref<SceneObject> object;
    std::string operation;
    Json argument;

    // False, with a line in the log, when nothing there has this operation.
    bool Run() const;
    static void RunAll(std::vector<BoundCall> calls); // a copy: a call may destroy who holds the list

    static Argument ToArgument(const Json& value);
    static std::span<const Field> Fields();
};
