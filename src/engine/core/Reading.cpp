/*
 * Searches a table in row order, base tables included, and answers null when no row has exactly
 * this word.
 */
#include "engine/core/Reading.h"

const Reading* FindReading(std::span<const Reading> readings, std::string_view word)
{
    for (const Reading& reading : readings)
        if (reading.base)
        {
            if (const Reading* found = FindReading(reading.base(), word))
                return found;
        }
        else if (reading.word == word)
            return &reading;
    return nullptr;
}
