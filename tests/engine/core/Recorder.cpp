/*
 * Lists the members that scene files can set and the operations that messages can call by name,
 * and registers the component under its type name.
 */
#include "engine/core/Recorder.h"

REGISTER_COMPONENT(Recorder);

std::span<const Field> Recorder::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Recorder, "number", number),
        FIELD(Recorder, "partner", partner),
        FIELD(Recorder, "friends", friends),
    };
    return fields;
}

std::span<const Operation> Recorder::Operations()
{
    static constexpr Operation operations[] = {
        OPERATION(Recorder, Ping),
        OPERATION(Recorder, Add),
    };
    return operations;
}
