#include "persistence/AfflictionSave.h"

std::span<const Field> AfflictionSolutionSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(AfflictionSolutionSave, "id", id),
        FIELD(AfflictionSolutionSave, "stepsDone", stepsDone),
        FIELD(AfflictionSolutionSave, "solutionComplete", solutionComplete),
    };
    return fields;
}

std::span<const Field> AfflictionSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(AfflictionSave, "listIndex", listIndex),
        FIELD(AfflictionSave, "id", id),
        FIELD(AfflictionSave, "start", start),
        FIELD(AfflictionSave, "end", end),
        FIELD(AfflictionSave, "lastCheck", lastCheck),
        FIELD(AfflictionSave, "paused", paused),
        FIELD(AfflictionSave, "severity", severity),
        FIELD(AfflictionSave, "solutions", solutions),
    };
    return fields;
}

std::shared_ptr<AfflictionSave> AfflictionSave::CreateFromJson(const std::string& text)
{
    auto save = std::make_shared<AfflictionSave>();
    ReadFields(Fields(), Json::Parse(text), save.get());
    return save->id.empty() ? nullptr : save;
}
