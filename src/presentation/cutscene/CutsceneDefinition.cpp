/*
 * Ties the words of a JSON script to the members of the structures and reads a whole script with
 * them. Each Fields table pairs a word with its member, and a member that is a structure itself is
 * read by its own table. Parse starts from CutsceneDefinition and either returns a script with at
 * least one node or throws.
 */
#include "presentation/cutscene/CutsceneDefinition.h"

#include "engine/core/Log.h"
#include "engine/data/UnknownWords.h"

namespace Cutscene
{
std::span<const Field> CutsceneCharacterDefinition::Fields()
{
    // Static, because the span that is returned only points at the table; a local one would be
    // gone by then. The same holds for the tables below.
    static constexpr Field fields[] = {
        FIELD(CutsceneCharacterDefinition, "id", id),
        FIELD(CutsceneCharacterDefinition, "horizontal", horizontal),
        FIELD(CutsceneCharacterDefinition, "depth", depth),
        FIELD(CutsceneCharacterDefinition, "focus", focus),
        FIELD(CutsceneCharacterDefinition, "expression", expression),
        FIELD(CutsceneCharacterDefinition, "expressionBubble", expressionBubble),
        FIELD(CutsceneCharacterDefinition, "loop", loop),
        FIELD(CutsceneCharacterDefinition, "speed", speed),
    };
    return fields;
}

std::span<const Field> CutsceneBackgroundDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CutsceneBackgroundDefinition, "id", id),
        FIELD(CutsceneBackgroundDefinition, "burnt", burnt),
        FIELD(CutsceneBackgroundDefinition, "effect", effect),
        FIELD(CutsceneBackgroundDefinition, "blur", blur),
        FIELD(CutsceneBackgroundDefinition, "blackout", blackout),
    };
    return fields;
}

std::span<const Field> CutsceneDialogueDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CutsceneDialogueDefinition, "character", character),
        FIELD(CutsceneDialogueDefinition, "speed", speed),
        FIELD(CutsceneDialogueDefinition, "id", id),
    };
    return fields;
}

// Both backgrounds share one table, so they know the same words. The id in "secondaryBackground"
// decides more than a picture: IsSplit goes by it.
std::span<const Field> NodeDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(NodeDefinition, "waitForTap", waitForTap),
        FIELD(NodeDefinition, "timeToWait", timeToWait),
        FIELD(NodeDefinition, "transitionTime", transitionTime),
        FIELD(NodeDefinition, "characters", characters),
        FIELD(NodeDefinition, "background", background),
        FIELD(NodeDefinition, "secondaryBackground", secondaryBackground),
        FIELD(NodeDefinition, "dialogue", dialogue),
    };
    return fields;
}

std::span<const Field> CutsceneDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CutsceneDefinition, "id", id),
        FIELD(CutsceneDefinition, "name", name),
        FIELD(CutsceneDefinition, "nodes", nodes),
    };
    return fields;
}

CutsceneDefinition CutsceneDefinition::Parse(std::string_view text)
{
    CutsceneDefinition script;
    // Throwing from here makes the first complaint end the reading, with the field's name in front
    // of the problem. The half-read script is a local and never gets to the caller.
    const ReadContext strict{.complain = [](std::string_view field, std::string_view problem) { throw Json::Error(fmt::format("{} {}", field, problem)); }};
    const Json json = Json::Parse(text);
    ReadValue(RecordKind<CutsceneDefinition>::kind, json, &script, strict, "the script");
    // A word that no table has is only worth a warning, so the script still plays. This comes
    // after the reading because the warning names the script by the id read there.
    FindUnknownWords(RecordKind<CutsceneDefinition>::kind, json, [&script](const std::string&, const std::string& word) { Log::Warning("{}: nobody reads \"{}\"", script.id, word); });
    // Nothing to show would never end.
    if (script.nodes.empty())
        throw Json::Error("it has no nodes");
    return script;
}
}
