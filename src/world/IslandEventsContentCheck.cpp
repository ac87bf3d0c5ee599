// Words of the island's events that nobody would act upon.
#include "data/DataStorage.h"
#include "data/EnumConvert.h"
#include "data/IslandEventDefinition.h"
#include "data/LoadedDefinitions.h"
#include "data/ObjectProperties.h"
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/text/PlainText.h"
#include "services/backend/BackendContent.h"
#include "world/IslandRewards.h"
#include "world/TargetSelection.h"

namespace
{
// Checks the content of the island's events and reports rewards nobody gives, prefixed ids whose
// rest names nothing, and targets that don't exist. The function registered at the end walks
// through the events and passes the actions of both options to CheckAction, which looks up the
// prefixes in a table of words and tests.
constexpr const char* file = "islandevents";

// "plan_", "skill_" …: what the rest of the word has to name.
struct Prefix
{
    std::string_view word;
    bool (*exists)(const std::string& rest);
};
bool IsSkill(const std::string& name) { return EnumConvert::ToSkillType(name) != SkillType::none; }
constexpr Prefix prefixes[] = {
    {"skill_", IsSkill},
    {"research_", IsSkill},
    {"plan_", [](const std::string& plan) { return DataStorage::GetIdlePlan(plan) != nullptr; }},
    {"cutscene_", [](const std::string& story) { return Assets::FindByName("bundles/cutscenes", story).has_value(); }},
};

void CheckAction(const std::string& event, const IslandActionDefinition& action)
{
    // The deeplink flag decides who has to know the id: the gifts of the backend or the island's
    // own rewards.
    if (action.deeplink ? !BackendContent::Get().gifts.Has(action.id) : !IslandRewards::Knows(action.id))
        ContentCheck::Fault(file, event, fmt::format("nobody knows what \"{}\" gives", action.id));
    // For "plan_rest" the prefix is cut off and an idle plan "rest" is looked for. An id without
    // one of these prefixes passes.
    for (const Prefix& prefix : prefixes)
        if (action.id.starts_with(prefix.word) && !prefix.exists(action.id.substr(prefix.word.size())))
            ContentCheck::Fault(file, event, fmt::format("\"{}\" names something that doesn't exist", action.id));
    // A target may consist of several clauses, each either a word of TargetSelection or the id of
    // an object. Empty clauses are skipped, so an empty target is no fault.
    for (const std::string& clause : SplitText(action.target, ';'))
        if (!clause.empty() && !TargetSelection::IsWord(clause) && !DataStorage::GetObjectProperties(clause))
            ContentCheck::Fault(file, event, fmt::format("there is no target \"{}\"", clause));
}

// The variable exists for its initialiser, which registers the check before anything calls into
// this code.
[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    const LoadedDefinitions loaded;
    for (const auto& event : DataStorage::IslandEvents())
    {
        // An event "storm" without a cutscene has to have a picture "Event-storm".
        if (event->cutsceneId.empty())
            ContentCheck::NeedsPicture(file, event->id, "Event-" + event->id);
        for (const auto& alternative : event->optionAResults)
            for (const auto& action : alternative)
                CheckAction(event->id, *action);
        for (const auto& action : event->optionBResults)
            CheckAction(event->id, *action);
    }
});
}
