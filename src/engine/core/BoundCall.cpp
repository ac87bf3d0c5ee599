/*
 * Turns a call described in data into a message to a scene object. Run picks the argument and the
 * receiver, and RunAll does so for a whole list while holding on to the caller.
 */
#include "engine/core/BoundCall.h"

#include "engine/core/Log.h"

std::span<const Field> BoundCall::Fields()
{
    static constexpr Field fields[] = {
        FIELD(BoundCall, "object", object),
        FIELD(BoundCall, "operation", operation),
        FIELD(BoundCall, "argument", argument),
    };
    return fields;
}

Argument BoundCall::ToArgument(const Json& value)
{
    switch (value.GetKind())
    {
    case Json::Kind::Bool: return value.AsBool();
    case Json::Kind::Whole: return value.AsInt();
    case Json::Kind::Float:
    case Json::Kind::Double: return value.AsFloat();
    case Json::Kind::Text: return value.AsText();
    // Null, lists and objects arrive as an empty argument.
    default: return {};
    }
}

bool BoundCall::Run(SceneObject& caller, const Argument& value) const
{
    const Argument given = argument.IsNull() ? value : ToArgument(argument);
    bool received = object && object->SendMessage(operation, given);
    // Climbs from the caller itself and stops at the first that takes the message. A named object
    // that refuses it is not replaced by one further up.
    for (SceneObject* above = object ? nullptr : &caller; above && !received; above = above->Parent())
        received = above->SendMessage(operation, given);
    if (!received)
        Log::WarningOnce(fmt::format("{}: nobody has the operation \"{}\"", caller.name, operation));
    return received;
}

void BoundCall::RunAll(SceneObject& caller, std::vector<BoundCall> calls, const Argument& value)
{
    const Ref<SceneObject> from(caller);
    for (const BoundCall& call : calls)
        // Its memory stays until the end of the frame, also when a call destroyed it.
        call.Run(*from.GetDying(), value);
}
