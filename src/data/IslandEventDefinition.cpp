/*
 * Describes how the sheets map to island events and to the actions that these hand out. Fields
 * lists the members that one key can fill, and ReadSheetExtras adds what such a list can't
 * express: a single "value" that sets two members, and the nested alternatives of option A. Create
 * builds an action in code, without a sheet.
 */
#include "data/IslandEventDefinition.h"

#include "data/SheetBlock.h"

// The label in a sheet may differ from the member's name: "minimum" fills min. The array is
// static, so the returned span stays valid after the call.
std::span<const Field> IslandActionDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(IslandActionDefinition, "id", id).Key("id"),
        FIELD(IslandActionDefinition, "target", target).Key("target"),
        FIELD(IslandActionDefinition, "min", min).Key("minimum"),
        FIELD(IslandActionDefinition, "max", max).Key("maximum"),
        FIELD(IslandActionDefinition, "absolute", absolute).Key("absolute"),
        FIELD(IslandActionDefinition, "message", message).Key("message"),
        FIELD(IslandActionDefinition, "deathReason", deathReason).Key("death reason"),
        FIELD(IslandActionDefinition, "deeplink", deeplink).Key("deeplink"),
    };
    return fields;
}

// Has to run after the fields are read; otherwise "minimum" and "maximum" would overwrite what is
// set here.
void IslandActionDefinition::ReadSheetExtras(const SheetBlock& block)
{
    // One "value" stands for both bounds and wins over them.
    constexpr float none = std::numeric_limits<float>::max();
    // The largest float means that there is no such cell, so 0 and negative numbers count as
    // given. With a minimum of 2, a maximum of 8 and a value of -5, both bounds end up at -5.
    if (const float value = block.Get("value", none); value != none)
        min = max = value;
}

// Mind the order of the arguments: max comes before min. Message, death reason and deeplink keep
// their defaults.
IslandActionDefinition IslandActionDefinition::Create(std::string id, std::string target, float max, float min, bool absolute)
{
    IslandActionDefinition action;
    action.id = std::move(id);
    action.target = std::move(target);
    action.min = min;
    action.max = max;
    action.absolute = absolute;
    return action;
}

// Option A's results are left out, as they are lists within a list; ReadSheetExtras fills them.
std::span<const Field> IslandEventDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(IslandEventDefinition, "id", id).Key("id"),
        FIELD(IslandEventDefinition, "villageId", villageId).Key("village id"),
        FIELD(IslandEventDefinition, "eventString", eventString).Key("event"),
        FIELD(IslandEventDefinition, "minSessionRequired", minSessionRequired).Key("sessions"),
        FIELD(IslandEventDefinition, "maxSessionRequired", maxSessionRequired).Key("max sessions"),
        FIELD(IslandEventDefinition, "minSessionsTodayRequired", minSessionsTodayRequired).Key("sessions today"),
        FIELD(IslandEventDefinition, "maxSessionsTodayRequired", maxSessionsTodayRequired).Key("max sessions today"),
        FIELD(IslandEventDefinition, "minDaysRequired", minDaysRequired).Key("days"),
        FIELD(IslandEventDefinition, "maxDaysRequired", maxDaysRequired).Key("max days"),
        FIELD(IslandEventDefinition, "minGameDaysRequired", minGameDaysRequired).Key("game days"),
        FIELD(IslandEventDefinition, "maxGameDaysRequired", maxGameDaysRequired).Key("max game days"),
        FIELD(IslandEventDefinition, "minTimeOfGameDay", minTimeOfGameDay).Key("minimum game daytime"),
        FIELD(IslandEventDefinition, "maxTimeOfGameDay", maxTimeOfGameDay).Key("maximum game daytime"),
        FIELD(IslandEventDefinition, "chanceOfHappening", chanceOfHappening).Key("chance of happening"),
        FIELD(IslandEventDefinition, "chanceOfHappeningReguardless", chanceOfHappeningReguardless).Key("chance of happening reguardless"),
        FIELD(IslandEventDefinition, "available", available).Key("available"),
        FIELD(IslandEventDefinition, "titleFlag", titleFlag).Key("title flag"),
        FIELD(IslandEventDefinition, "flagExclude", flagExclude).Key("flag exclude"),
        FIELD(IslandEventDefinition, "flagInclude", flagInclude).Key("flag include"),
        FIELD(IslandEventDefinition, "enforceCheck", enforceCheck).Key("forced"),
        FIELD(IslandEventDefinition, "urgent", urgent).Key("urgent"),
        FIELD(IslandEventDefinition, "cutsceneId", cutsceneId).Key("cutscene"),
        FIELD(IslandEventDefinition, "requirement", requirement).Key("requirement"),
        FIELD(IslandEventDefinition, "dualOption", dualOption).Key("dual option"),
        FIELD(IslandEventDefinition, "optionAPayload", optionAPayload).Key("options a payload"),
        FIELD(IslandEventDefinition, "optionBResults", optionBResults).Key("options b", SheetLayout::Flush),
        FIELD(IslandEventDefinition, "optionBPayload", optionBPayload).Key("options b payload"),
    };
    return fields;
}

// Appends one list for each alternative, so a second run on the same object would add them all
// again.
void IslandEventDefinition::ReadSheetExtras(const SheetBlock& block)
{
    // Alternatives are marked in the label's column, their rewards one column further right.
    block.Nested("options a").ForEachEntry(SheetLayout::Flush, [this](const SheetBlock& alternative) {
        const IntRect& rect = alternative.rect;
        // One column further right and one narrower, so the far edge stays where it was: x 3 with
        // width 5 ends at 8, and so does x 4 with width 4.
        const SheetBlock rewards{alternative.grid, {rect.x + 1, rect.y, rect.width - 1, rect.height}};
        optionAResults.push_back(rewards.ReadList<IslandActionDefinition>(SheetLayout::Flush));
    });
}
