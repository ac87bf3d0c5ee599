#pragma once
#include "engine/core/SceneObject.h"
#include "engine/data/Json.h"

// A call that data names: {"object":"Menus", "operation":"ShowMenu", "argument":"StoreMenu"}. Without an
// object it goes to the nearest one above the caller that has the operation.
struct BoundCall
{
    Ref<SceneObject> object;
    std::string operation;
    Json argument;

    // A call without an argument of its own gets the value that the caller has. False, with a line in
    // the log, when nothing there has this operation.
    bool Run(SceneObject& caller, const Argument& value = {}) const;
    // The list is a copy, since a call may destroy who holds it.
    static void RunAll(SceneObject& caller, std::vector<BoundCall> calls, const Argument& value = {});

    static Argument ToArgument(const Json& value);
    static std::span<const Field> Fields();
};
