#include "persistence/PuzzleProgressSave.h"

std::span<const Field> PuzzleProgress::Fields()
{
    static constexpr Field fields[] = {
        FIELD(PuzzleProgress, "st", st),
        FIELD(PuzzleProgress, "fi", fi),
        FIELD(PuzzleProgress, "r", r),
        FIELD(PuzzleProgress, "step", step),
        FIELD(PuzzleProgress, "events", events),
    };
    return fields;
}

std::span<const Field> PuzzleProgressSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(PuzzleProgressSave, "d", d),
    };
    return fields;
}
