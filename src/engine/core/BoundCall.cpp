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
    default: return {};
    }
}

bool BoundCall::Run(const Argument& value) const
{
    if (!object)
        return false;
    const bool received = object->SendMessage(operation, argument.IsNull() ? value : ToArgument(argument));
    if (!received)
        Log::WarningOnce(fmt::format("{} has no operation \"{}\"", object->name, operation));
    return received;
}

void BoundCall::RunAll(std::vector<BoundCall> calls, const Argument& value)
{
    for (const BoundCall& call : calls)
        call.Run(value);
}
