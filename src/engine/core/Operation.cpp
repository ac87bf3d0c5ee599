/*
 * Searches a table in row order and enters a base table where its row stands; the first match
 * wins, none gives null.
 */
#include "engine/core/Operation.h"

const Operation* FindOperation(std::span<const Operation> operations, std::string_view name)
{
    for (const Operation& operation : operations)
        if (operation.base)
        {
            if (const Operation* found = FindOperation(operation.base(), name))
                return found;
        }
        else if (operation.name == name)
            return &operation;
    return nullptr;
}
