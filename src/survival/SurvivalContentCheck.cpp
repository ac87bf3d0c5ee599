// The scenarios' share of the content check: afflictions that nobody knows, that never act or can't be ended.
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"
#include "survival/AfflictionController.h"
#include "survival/AfflictionSolutionDefinition.h"
#include "survival/BaseAffliction.h"
#include "survival/SurvivalEffects.h"

namespace
{
// These names serve twice: as the file that a fault is reported against, and, with ".csv" added,
// as the table that is read before the checks.
constexpr const char* afflictionFile = "SurvivalAfflictions";
constexpr const char* solutionFile = "AfflictionSolutions";
constexpr const char* scenarioFile = "SurvivalScenarios";

using Words = std::vector<std::string_view>;

bool Contains(const Words& words, std::string_view word) { return std::ranges::find(words, word) != words.end(); }

// Used for AggressiveVillagersEffect alone, whose targets, termination and landing place are words
// that the general checks in CheckEffect don't look at.
void CheckAttackers(const char* file, const std::string& where, const SurvivalBaseEffect& effect)
{
    if (effect.targets.empty())
        ContentCheck::Fault(file, where, "its attackers have no targets");
    for (const std::string& target : effect.targets)
        if (!Contains({"Villagers", "Buildings"}, target))
            ContentCheck::Fault(file, where, "nobody attacks " + target);
    if (!Contains({"Exit", "Reversion", "Death"}, effect.termination))
        ContentCheck::Fault(file, where, fmt::format("attackers don't end by \"{}\"", effect.termination));
    // A landing place is demanded of the Invasive type only; Hidden attackers need none, and
    // neither does the MagicKraken model.
    if (effect.type == "Invasive" && effect.villagerModel != "MagicKraken" && !AfflictionController::PlanPoint(effect.entrance))
        ContentCheck::Fault(file, where, fmt::format("invaders can't land at \"{}\"", effect.entrance));
}

// Serves the effects of afflictions and the starting effects of scenarios alike; file and owner
// just say where a fault is reported.
void CheckEffect(const char* file, const std::string& owner, const SurvivalBaseEffect& effect)
{
    const std::string where = owner + ", " + effect.id;
    if (!effect.HasType())
        ContentCheck::Fault(file, where, fmt::format("there is no type \"{}\"", effect.type));
    // Automatic kinds roll against their chance before they act, so 0 would keep them idle.
    // DisableInteractionEffect is left out because it disables its objects without a roll.
    if (effect.type == "Automatic" && effect.Chance == 0 && effect.id != "DisableInteractionEffect")
        ContentCheck::Fault(file, where, "without a chance it never acts");
    // StatImpactEffect pairs the two lists by position and stops at the shorter one, so a stat
    // without a value would be passed over silently. Values left over at the end do no harm and
    // are not reported.
    if (effect.statValues.size() < effect.stats.size())
        ContentCheck::Fault(file, where, "some stats have no value");
    for (const std::string& stat : effect.stats)
        if (!StatImpactEffect::IsStat(stat))
            ContentCheck::Fault(file, where, "there is no stat " + stat);
    if (effect.id == "AggressiveVillagersEffect")
        CheckAttackers(file, where, effect);
}

// Who brings a thing is sent away where nothing says that it may be brought, since its hands are full.
void CheckTakers(const AfflictionDefinition& affliction, const AfflictionSolutionDefinition& solution)
{
    // The underscore belongs to the comparison: a place "well" answers for "well_1" but not for
    // "wellhouse_1". Steps of other types than itemObject, and objects that match no place of this
    // affliction, are not judged.
    for (const auto& step : solution.steps)
        for (const auto& place : affliction.worldResources)
            if (step->type == "itemObject" && step->objectId.starts_with(place->id + "_")
                && std::ranges::find(place->requirements->items, step->resourceId) == place->requirements->items.end())
                ContentCheck::Fault(afflictionFile, affliction.id, fmt::format("{} doesn't take {}", place->id, step->resourceId));
}

void CheckAfflictions()
{
    for (const auto& affliction : DataStorage::SurvivalGameAfflictions())
    {
        // For an id "AcidRain" the texts AcidRain_name, AcidRain_popup and AcidRain_end are asked
        // for.
        for (const char* ending : {"_name", "_popup", "_end"})
            ContentCheck::NeedsText(afflictionFile, affliction->id, affliction->id + ending);
        ContentCheck::NeedsPicture(afflictionFile, affliction->id, affliction->thumbnail);
        if (affliction->duration <= 0)
            ContentCheck::Fault(afflictionFile, affliction->id, "it is over at once");
        for (const auto& effect : affliction->newEffects)
            CheckEffect(afflictionFile, affliction->id, *effect);
        // Two on one place of the crafting book push the last of its page off the paper.
        for (const auto& item : affliction->craftingItem)
            for (const auto& other : DataStorage::CraftingItems())
                if (item->index == other->index && item->id != other->id)
                    ContentCheck::Fault(afflictionFile, affliction->id, fmt::format("{} lies where {} lies in the crafting book", item->id, other->id));
        // The ids already passed in this affliction's own list, so that a requirement can be
        // tested for its place and not merely for its existence. In the order a, b, c, solution c
        // may require a, but a may not require c, nor itself.
        Words before;
        for (const std::string& id : affliction->solutionIds)
        {
            const auto solution = DataStorage::GetAfflictionSolutionDef(id);
            if (!solution)
            {
                ContentCheck::Fault(afflictionFile, affliction->id, "there is no solution " + id);
                // An id without a solution isn't added to the list, so a later solution that
                // requires it is reported as well.
                continue;
            }
            CheckTakers(*affliction, *solution);
            // A solution hides those behind it until all that it requires is done.
            for (const std::string& required : solution->requiredIds)
                if (!Contains(before, required))
                    ContentCheck::Fault(afflictionFile, affliction->id, fmt::format("{} has to stand before {}", required, id));
            // Added after its own requirements were tested; done earlier, a solution that requires
            // itself would pass.
            before.push_back(id);
        }
    }
}

// A solution takes no more work once one of its counts is full.
void CheckSolutions()
{
    for (const auto& solution : DataStorage::AfflictionSolutions())
    {
        // True until the first step that has a count and a known type. Steps with a count below 1
        // or an unknown type don't use it up.
        bool isFirst = true;
        for (const auto& step : solution->steps)
        {
            const SolutionStepType* type = SolutionStepType::Find(step->type);
            if (!type)
                ContentCheck::Fault(solutionFile, solution->id, fmt::format("there is no step \"{}\"", step->type));
            if (!BaseAffliction::IsCondition(step->condition))
                ContentCheck::Fault(solutionFile, solution->id, fmt::format("there is no condition \"{}\"", step->condition));
            if (step->count < 1 || !type)
                continue;
            if (type->counts == SolutionStepType::Counts::Never)
                ContentCheck::Fault(solutionFile, solution->id, "nothing counts its step " + step->type);
            // A step counted ByDeed may only be the first counted one. Counts of 0 and 5, with the
            // second ByDeed, pass; 3 and 5 don't. The exchange stands on the left so that it runs
            // for other types too: on the right, a first step of another type would leave the flag
            // set and a ByDeed step after it would slip through.
            if (!std::exchange(isFirst, false) && type->counts == SolutionStepType::Counts::ByDeed)
                ContentCheck::Fault(solutionFile, solution->id, fmt::format("its step {} needs a solution of its own", step->type));
        }
    }
}

// More than two means that at least three afflictions list this kind among their types. The id of
// a single affliction normally finds none here, so it fails as the last entry of a scenario.
bool HasVariety(const std::string& kind)
{
    return std::ranges::count_if(DataStorage::SurvivalGameAfflictions(), [&kind](const auto& one) { return std::ranges::find(one->type, kind) != one->type.end(); }) > 2;
}

void CheckScenarios()
{
    for (const auto& scenario : DataStorage::SurvivalGameDefs())
    {
        if (scenario->possibleAfflictions.empty())
            ContentCheck::Fault(scenarioFile, scenario->id, "nothing afflicts it");
        // An entry may be a kind of affliction or the id of a particular one; it is a fault only
        // if it is neither.
        for (const std::string& entry : scenario->possibleAfflictions)
            if (!DataStorage::IsAfflictionType(entry) && !DataStorage::GetSurvivalAfflictionDef(entry))
                ContentCheck::Fault(scenarioFile, scenario->id, "there is no affliction " + entry);
        // It is drawn again for ever.
        if (!scenario->possibleAfflictions.empty() && !HasVariety(scenario->possibleAfflictions.back()))
            ContentCheck::Fault(scenarioFile, scenario->id, fmt::format("its last affliction, {}, has to be a kind with several members", scenario->possibleAfflictions.back()));
        if (!scenario->unlockScenario.empty() && !DataStorage::GetScenario(scenario->unlockScenario))
            ContentCheck::Fault(scenarioFile, scenario->id, "there is no scenario " + scenario->unlockScenario);
        // The rank matters only together with a scenario to unlock, so it may stay empty where
        // nothing is unlocked.
        if (!scenario->unlockScenario.empty() && !Contains({"Bronze", "Silver", "Gold"}, scenario->unlockRank))
            ContentCheck::Fault(scenarioFile, scenario->id, fmt::format("there is no rank \"{}\"", scenario->unlockRank));
        ContentCheck::NeedsText(scenarioFile, scenario->id, scenario->detailsText);
        ContentCheck::NeedsPicture(scenarioFile, scenario->id, scenario->detailsImage);
        for (const auto& effect : scenario->startingState->startingEffects)
            CheckEffect(scenarioFile, scenario->id, *effect);
        if (scenario->milestones.size() != 3)
            ContentCheck::Fault(scenarioFile, scenario->id, "it needs three goals");
        // The goals have to rise strictly: 10, 20, 30 pass, while 10, 10, 30 are reported, since
        // bronze and silver would be reached at the same moment.
        for (const auto& goal : scenario->milestones)
            if (goal->bronzeGoal >= goal->silverGoal || goal->silverGoal >= goal->goldGoal)
                ContentCheck::Fault(scenarioFile, scenario->id, fmt::format("the ranks of {} don't rise", NameOf(goal->milestoneStat)));
    }
}

// The constant exists for its initialiser, which registers the check when the program starts,
// without any call from elsewhere. The work itself is in the function handed over.
[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    // DataStorage has to be there and filled with all four tables before the checks run, since
    // they look from one table into another: afflictions into solutions and crafting items,
    // scenarios into afflictions.
    SceneObject::Create("Definitions").Add<DataStorage>();
    // A table that can't be read reaches ReadFile as empty text instead of stopping the run.
    for (const std::string name : {"crafting", afflictionFile, solutionFile, scenarioFile})
        DataStorage::ReadFile(name, Assets::Read(Assets::FindByName("bundles", name + ".csv").value_or("")).value_or(""));
    for (const auto& check : {CheckAfflictions, CheckSolutions, CheckScenarios})
        check();
    // Comes last, because the checks still read the definitions held by the object created above.
    Loop::Clear();
});
}
