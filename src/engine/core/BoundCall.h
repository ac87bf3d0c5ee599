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
    bool Run(const Argument& value = {}) const;
    // A call without an argument of its own gets the value that the caller has. The list is a copy,
    // since a call may destroy who holds it.
    static void RunAll(std::vector<BoundCall> calls, const Argument& value = {});

    static Argument ToArgument(const Json& value);
    static std::span<const Field> Fields();
};
