/*
 * Describes how affliction records are stored and copied. Clone and Set both end in the virtual
 * Take, which a kind with data of its own extends. A new field therefore has to be considered
 * twice: in the table for storing and in Take for copying.
 */
#include "persistence/AfflictionSave.h"

#include "foundation/DebugTool.h"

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

std::span<const Field> AcidRainSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(AfflictionSave),
        FIELD(AcidRainSave, "rainIntensity", rainIntensity),
        FIELD(AcidRainSave, "encounter", encounter),
    };
    return fields;
}

std::shared_ptr<AfflictionSave> AfflictionSave::CreateFromJson(const std::string& text)
{
    auto save = std::make_shared<AfflictionSave>();
    // This is the table of the plain record, so rainIntensity and encounter are not read even if
    // the text has them. A record without an id counts as failed.
    ReadFields(Fields(), Json::Parse(text), save.get());
    if (!save->id.empty())
        return save;
    DebugTool::LogError("Couldn't create affliction save");
    return nullptr;
}

std::shared_ptr<AfflictionSave> AfflictionSave::Clone() const
{
    // The actual kind makes the new instance, which is why Take may rely on its type.
    const auto clone = CreateInstanceForClone();
    clone->Take(*this);
    clone->listIndex = listIndex;
    return clone;
}

bool AfflictionSave::Set(const AfflictionSave& other)
{
    // A plain record accepts every kind. An acid rain record accepts only its own, so it refuses
    // what CreateFromJson returns.
    if (!Accepts(other))
    {
        DebugTool::LogError("Setting from bad affliction type");
        return false;
    }
    Take(other);
    return true;
}

void AfflictionSave::Take(const AfflictionSave& other)
{
    id = other.id;
    start = other.start;
    end = other.end;
    paused = other.paused;
    severity = other.severity;
    solutions = other.solutions;
}

void AcidRainSave::Take(const AfflictionSave& other)
{
    AfflictionSave::Take(other);
    // The cast checks nothing. It holds because Clone creates the same kind and Set asks Accepts
    // first; a new caller of Take has to ensure it too.
    rainIntensity = static_cast<const AcidRainSave&>(other).rainIntensity;
}
