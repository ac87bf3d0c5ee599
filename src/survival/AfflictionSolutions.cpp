// How the player ends an affliction. Each solution is a row of steps; a record counts how often each was done.
// Some steps count by themselves as soon as a walk reaches them, the others when a villager does something.
// Counting may end the affliction and begin the next one before it returns.
#include "buildings/ClayHut.h"
#include "buildings/RepairSite.h"
#include "data/DataStorage.h"
#include "data/ObjectRequirements.h"
#include "engine/text/PlainText.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/AfflictionSave.h"
#include "persistence/GameSaveInventory.h"
#include "screen/AlertPop.h"
#include "survival/AfflictionController.h"
#include "survival/AfflictionStructure.h"
#include "survival/BaseAffliction.h"
#include "world/Island.h"

namespace
{
constexpr std::string_view notDestroyed = "Building Not Destroyed: ";

// Matches whole entries between commas, so "wood" isn't found in "hardwood,stone".
bool Names(const std::string& list, const std::string& id)
{
    const std::vector<std::string> ids = SplitText(list, ',');
    return std::ranges::find(ids, id) != ids.end();
}

// An object that isn't on the island counts as finished, so a condition that names it doesn't
// block the step.
bool IsFinished(const std::string& id)
{
    InteractiveObject* object = Island::GetInteractiveObjectFromId(id);
    return !object || object->IsFixed();
}

// Null gives false, which AreFinished relies on for IDs that aren't found.
bool IsBuilding(const InteractiveObject* object)
{
    return dynamic_cast<const AfflictionStructure*>(object) || dynamic_cast<const RepairSite*>(object) || dynamic_cast<const ClayHut*>(object);
}

// Nobody waits for what can't be built.
bool AreFinished(const std::string& list)
{
    const std::vector<std::string> ids = SplitText(list, ',');
    return std::ranges::all_of(ids, [](const std::string& id) { return !IsBuilding(Island::GetInteractiveObjectFromId(id)) || IsFinished(id); });
}

// The item may be the step's object, its resource or a part of the object. Parts of the resource
// aren't covered; IsStepItem and GatheringIsNeeded add them.
bool Asks(const SolutionStep& step, const std::string& item)
{
    return step.objectId == item || step.resourceId == item || DataStorage::ItemIsPart(step.objectId, item);
}

// "2 villager": so many have to stand at the pedestals; 0 for another condition.
int VillagersAskedFor(std::string_view condition)
{
    // Ten characters are one digit and the nine of " villager". So "2 villager" gives 2, while "5
    // villager" and "12 villager" give 0. The length is tested first, so that reading the first
    // character is valid.
    return condition.size() == 10 && condition.ends_with(" villager") && condition[0] >= '1' && condition[0] <= '4' ? condition[0] - '0' : 0;
}

// Adds up the people at all four pedestals; one that isn't on the island adds nothing.
int VillagersAtPedestals()
{
    int count = 0;
    for (const char* pedestal : {"stonepedestal1", "stonepedestal2", "metalpedestal1", "metalpedestal2"})
        if (const InteractiveObject* object = Island::GetInteractiveObjectFromId(pedestal))
            count += object->VillagerInteractingCount();
    return count;
}
}

// ---- Which steps can be done

// Records of older versions may have fewer counts than there are steps now.
void BaseAffliction::MakeRecords()
{
    // Only the missing tail is added, so records are expected in the order of solutionIds.
    for (size_t i = m_save->solutions.size(); i < m_def->solutionIds.size(); ++i)
    {
        m_save->solutions.push_back(std::make_shared<AfflictionSolutionSave>());
        m_save->solutions.back()->id = m_def->solutionIds[i];
    }
    // Counts are only ever added, with 0 for the new steps. Growing may move them, so a pointer to
    // a count must not be used after this.
    for (const auto& record : m_save->solutions)
        if (const auto solution = DataStorage::GetAfflictionSolutionDef(record->id); solution && record->stepsDone.size() < solution->steps.size())
            record->stepsDone.resize(solution->steps.size());
}

// Fails while a step of a required solution is below its count. With checkSelf it also fails once
// any counted step of the solution itself is done: with a count of 2 it stays open at 1 and closes
// at 2. Steps with a count of 0 don't close it.
bool BaseAffliction::Prerequisites(const AfflictionSolutionDefinition& solution, bool checkSelf) const
{
    for (const auto& record : m_save->solutions)
    {
        const auto definition = DataStorage::GetAfflictionSolutionDef(record->id);
        const bool isRequired = std::ranges::find(solution.requiredIds, record->id) != solution.requiredIds.end();
        const bool isSelf = checkSelf && record->id == solution.id;
        for (size_t i = 0; definition && i < std::min(definition->steps.size(), record->stepsDone.size()); ++i)
        {
            const int count = definition->steps[i]->count, done = record->stepsDone[i];
            if ((isSelf && count >= 1 && done >= count) || (isRequired && done < count))
                return false;
        }
    }
    return true;
}

// All parts between semicolons have to hold. "active;2 villager" passes while the affliction runs
// and at least two people stand at the pedestals. An empty part passes, and a part that isn't
// understood fails.
bool BaseAffliction::ConditionPass(const std::string& condition) const
{
    const std::vector<std::string> parts = SplitText(condition, ';');
    return std::ranges::all_of(parts, [&](const std::string& part) {
        if (part == "active" || part == "not active")
            return IsActive == (part == "active");
        if (const int people = VillagersAskedFor(part); people > 0)
            return VillagersAtPedestals() >= people;
        return part.empty() || (part.starts_with(notDestroyed) && IsFinished(part.substr(notDestroyed.size())));
    });
}

// Tests only whether the wording is known, not whether it holds now. It accepts the same forms as
// ConditionPass, so a new form has to be added to both.
bool BaseAffliction::IsCondition(const std::string& condition)
{
    const std::vector<std::string> parts = SplitText(condition, ';');
    return std::ranges::all_of(parts, [](const std::string& part) {
        return part.empty() || part == "active" || part == "not active" || VillagersAskedFor(part) > 0 || part.starts_with(notDestroyed);
    });
}

// Offers the steps of one type, or of all types if it is empty, until take returns true. Whether a
// solution is open is asked once, before its steps, and earlier steps that aren't done don't hide
// later ones. A take that counts something should return true, because the walk it sets off may
// change what this loop goes through.
template <class Take>
bool BaseAffliction::AnyOpenStep(std::string_view type, Take take) const
{
    for (size_t i = 0; i < m_save->solutions.size(); ++i)
    {
        // Held by copies, so that the record and the solution live on while take runs.
        const auto record = m_save->solutions[i];
        const auto solution = DataStorage::GetAfflictionSolutionDef(record->id);
        if (!solution || !Prerequisites(*solution, true))
            continue;
        // The shorter length is the limit, since a record may not have been brought up to date by
        // MakeRecords yet.
        for (size_t s = 0; s < std::min(solution->steps.size(), record->stepsDone.size()); ++s)
            if ((type.empty() || solution->steps[s]->type == type) && take(Open{solution.get(), solution->steps[s].get(), &record->stepsDone[s]}))
                return true;
    }
    return false;
}

// ---- The walk

void BaseAffliction::CheckForSolutions()
{
    // Has to come first: WalkSteps reads a count for each step without checking that the record
    // has one.
    MakeRecords();
    for (size_t i = 0; i < m_save->solutions.size(); ++i)
    {
        const auto record = m_save->solutions[i];
        const auto solution = DataStorage::GetAfflictionSolutionDef(record->id);
        if (!solution)
            continue;
        // A solution is completed once. If it restarts, its counts go back to 0 on the next walk,
        // but solutionComplete stays set, so it still counts as done below.
        if (record->solutionComplete)
        {
            if (solution->restartWhenComplete)
                std::ranges::fill(record->stepsDone, 0);
            continue;
        }
        // Ends the whole walk, not just this solution: those behind it wait too, even if they
        // require nothing. The order of the solutions therefore matters.
        if (!Prerequisites(*solution, false))
            break;
        // True from Complete means that the affliction was ended and the next may already run, so
        // nothing more is done here.
        if (WalkSteps(*solution, *record) && Complete(*solution, *record))
            return;
    }
    const auto isComplete = [](const auto& record) { return record->solutionComplete; };
    if (IsActive && !m_save->solutions.empty() && std::ranges::all_of(m_save->solutions, isComplete))
    {
        // Saved before the end is announced, because ending may already begin the next affliction.
        Save();
        EndSolved("ALL_DONE");
    }
}

// True when the last step was passed.
bool BaseAffliction::WalkSteps(const AfflictionSolutionDefinition& solution, AfflictionSolutionSave& record)
{
    // Each step gets its chance to count before it is judged, so several steps can be passed in
    // one walk. A step with a count of 0 is passed at once if its type is known.
    for (size_t i = 0; i < solution.steps.size(); ++i)
    {
        if (Prerequisites(solution, false))
            Advance(solution, i, record.stepsDone[i]);
        // Nobody can have done what means nothing.
        if (record.stepsDone[i] < solution.steps[i]->count || !SolutionStepType::Find(solution.steps[i]->type))
            return false;
    }
    return true;
}

// Moves only steps that are counted by a look; deeds are counted by CountStep. Stock is copied as
// it is now, so the count can fall again: 7 becomes 3 when four items are used before the solution
// is complete. The other types add one.
void BaseAffliction::Advance(const AfflictionSolutionDefinition& solution, size_t index, int& done)
{
    const SolutionStep& step = *solution.steps[index];
    const SolutionStepType* type = SolutionStepType::Find(step.type);
    if (!type || type->counts != SolutionStepType::Counts::ByLook)
        return;
    if (step.type == "itemGather")
        done = GameSave::GetItemCount(step.objectId);
    else if (!step.type.ends_with("structure") || AreFinished(step.objectId))
    {
        // The step is reported counted from 1, while the index starts at 0.
        AnalyticSystem::ReportEvent("HFSG.GAME.SURVIVAL.SOLUTION_TRIGGERED",
            {{"solutionID", solution.id}, {"solutionStep", static_cast<int>(index) + 1}, {"solutionStepType", step.type},
                {"solutionStepResourceID", step.resourceId}, {"solutionStepResourceCount", step.count}, {"length", HoursSinceStart()}});
        // One for each walk that finds it so; a count of 2 therefore takes two walks.
        ++done;
    }
}

// The result tells whether the affliction was ended, not whether the solution was completed.
bool BaseAffliction::Complete(const AfflictionSolutionDefinition& solution, AfflictionSolutionSave& record)
{
    // Set before anything else, so that a walk started by ending the affliction passes this
    // solution by.
    record.solutionComplete = true;
    AnalyticSystem::ReportEvent("HFSG.GAME.SURVIVAL.SOLUTION_COMPLETE", {{"solutionID", solution.id}, {"length", HoursSinceStart()}});
    // What solves this affliction says nothing of another one that runs now.
    if (!IsActive)
        return false;
    if (solution.forceCompleteAffliction)
    {
        EndSolved(solution.id);
        return true;
    }
    // The empty fallback means that a solution without a closing text completes without an alert.
    if (const std::string text = Utils::TryLocalize(solution.id + "_end", ""); !text.empty())
        AlertPop::ShowAlert(solution.id, Utils::Localize("Affliction Solution"), text);
    return false;
}

void BaseAffliction::EndSolved(const std::string& solution)
{
    // Reported before the controller is told, since ending may begin another affliction.
    AnalyticSystem::ReportEvent("HFSG.GAME.SURVIVAL.AFFLICTION_END", {{"solutionID", solution}, {"length", HoursSinceStart()}});
    m_afflictionController.EndSolved();
}

std::string BaseAffliction::TaskText() const
{
    // Starts with the affliction's own text. Each completed solution that has a closing text
    // replaces it, so the last such one in the record's order is shown.
    std::string text = Utils::Localize(AfflictionID + "_popup");
    for (const auto& record : m_save->solutions)
        if (record->solutionComplete)
            text = Utils::TryLocalize(record->id + "_end", text);
    return text;
}

// Describes the first open step that has something to count. If there is none, the default Work
// comes back.
BaseAffliction::Work BaseAffliction::NextWork() const
{
    Work work;
    AnyOpenStep("", [&work](const Open& open) {
        // A step without a count only allows something, so there is no progress to show for it.
        if (open.step->count < 1)
            return false;
        work = {std::min(*open.done, open.step->count), open.step->count};
        // People present take the place of the deed count: with "2 villager" and one person there,
        // it says 1 of 2. A structure named by the step in turn overrides this.
        if (const int people = VillagersAskedFor(open.step->condition); people > 0)
            work = {VillagersAtPedestals(), people};
        // What is built counts its pieces itself.
        if (const auto* structure = dynamic_cast<const AfflictionStructure*>(Island::GetInteractiveObjectFromId(open.step->objectId)))
            work = {structure->GetCount(), structure->GetAmountToComplete()};
        return true;
    });
    return work;
}

// ---- Recipes and places

bool BaseAffliction::CombinationIsPart(const std::string& item) const
{
    return std::ranges::any_of(m_def->craftingCombo, [&item](const auto& recipe) { return recipe->result == item; });
}

bool BaseAffliction::GatheringIsPart(const std::string& item) const
{
    return std::ranges::any_of(m_def->worldResources, [&item](const auto& resource) { return resource->rechargeItem == item; });
}

// True only for an item that is in the affliction's own list and that a step of any of its
// solutions asks for, reached or not. Together with IsNeeded it lets the controller tell a step
// item whose turn hasn't come.
bool BaseAffliction::IsStepItem(const std::string& item) const
{
    const auto asks = [&item](const auto& step) { return Asks(*step, item) || DataStorage::ItemIsPart(step->resourceId, item); };
    return std::ranges::any_of(m_def->craftingItem, [&item](const auto& own) { return own->id == item; })
        && std::ranges::any_of(m_save->solutions, [&asks](const auto& record) {
               const auto solution = DataStorage::GetAfflictionSolutionDef(record->id);
               return solution && std::ranges::any_of(solution->steps, asks);
           });
}

// A step that isn't done yet hides those behind it.
template <class Matches>
bool BaseAffliction::AnyReachedStep(Matches matches, bool passesUncounted) const
{
    for (const auto& record : m_save->solutions)
    {
        const auto solution = DataStorage::GetAfflictionSolutionDef(record->id);
        if (!solution || !Prerequisites(*solution, false))
            continue;
        for (size_t i = 0; i < std::min(solution->steps.size(), record->stepsDone.size()); ++i)
        {
            const SolutionStep& step = *solution->steps[i];
            // Matched before the count is looked at, so the first unfinished step itself still
            // counts as reached.
            if (matches(step))
                return true;
            // Steps with a count of 0 stop the search unless passesUncounted is set. With counts
            // of 0 and 2, IsNeeded sees just the first step, while GatheringIsNeeded sees the
            // second as well.
            if ((step.count == 0 && !passesUncounted) || record->stepsDone[i] < step.count)
                break;
        }
    }
    return false;
}

bool BaseAffliction::IsNeeded(const std::string& item) const
{
    return AnyReachedStep([&item](const SolutionStep& step) { return Asks(step, item); }, false);
}

bool BaseAffliction::GatheringIsNeeded(const std::string& item) const
{
    return AnyReachedStep([&item](const SolutionStep& step) { return Asks(step, item) || DataStorage::ItemIsPart(step.resourceId, item); }, true);
}

// ---- What villagers do for it

std::vector<std::string> BaseAffliction::HandleCraftingItemObjects(const std::string& item) const
{
    std::vector<std::string> objects;
    // The answer is false throughout, so the objects of all open steps that fit are collected, and
    // an ID named twice appears twice.
    AnyOpenStep("itemObject", [&](const Open& open) {
        if (open.step->resourceId == item)
            for (const std::string& id : SplitText(open.step->objectId, ','))
                objects.push_back(id);
        return false;
    });
    return objects;
}

std::string BaseAffliction::HandleItemPlan(const std::string& item, Refusal& refusal) const
{
    std::string plan;
    refusal = {};
    // Each step asked overwrites both plan and refusal. A fitting step ends the search with an
    // empty refusal; if none fits, the words of the last one remain.
    AnyOpenStep("itemPlan", [&](const Open& open) {
        const bool fits = Names(open.step->objectId, item) && ConditionPass(open.step->condition);
        refusal = fits ? Refusal{} : Refusal{open.step->conditionFailString, open.step->conditionFailIcon};
        plan = fits ? open.step->action : "";
        return fits;
    });
    return plan;
}

// Works like HandleItemPlan for plans that don't depend on an item; the type picks the steps.
std::string BaseAffliction::OfferPlan(std::string_view type, Refusal& refusal) const
{
    std::string plan;
    refusal = {};
    AnyOpenStep(type, [&](const Open& open) {
        const bool fits = ConditionPass(open.step->condition);
        refusal = fits ? Refusal{} : Refusal{open.step->conditionFailString, open.step->conditionFailIcon};
        plan = fits ? open.step->action : "";
        return fits;
    });
    return plan;
}

bool BaseAffliction::CountStep(const Open& open)
{
    // Count, then save, then walk. The walk comes last because it may end the affliction, and the
    // pointer to the count isn't used after it.
    ++*open.done;
    Save();
    CheckForSolutions();
    return true;
}

bool BaseAffliction::Count(std::string_view type)
{
    // The condition is asked before counting, and the first step that counts ends the search, so
    // one deed moves one step by one.
    return AnyOpenStep(type, [this](const Open& open) { return ConditionPass(open.step->condition) && CountStep(open); });
}

bool BaseAffliction::HandleItemGive(const std::string& item)
{
    return AnyOpenStep("item", [&](const Open& open) {
        return Names(open.step->objectId, item) && ConditionPass(open.step->condition) && CountStep(open);
    });
}

// The largest gap, not the sum: open steps that lack 3 and 5 give 5. It is 0 if no open step names
// the item.
int BaseAffliction::ItemsMissing(const std::string& item) const
{
    int missing = 0;
    AnyOpenStep("item", [&](const Open& open) {
        if (Names(open.step->objectId, item))
            missing = std::max(missing, open.step->count - *open.done);
        return false;
    });
    return missing;
}

void BaseAffliction::HandleItemGathered(const std::string& item)
{
    // Two kinds of step care about a find. "itemGatherRel" counts this one item, while
    // "itemGather" leaves the count to the walk, which reads the whole stock. Neither asks for a
    // condition.
    AnyOpenStep("", [&](const Open& open) {
        if (open.step->type == "itemGatherRel")
            return Names(open.step->objectId, item) && CountStep(open);
        if (open.step->type != "itemGather" || open.step->objectId != item)
            return false;
        CheckForSolutions(); // counts what the village has
        return true;
    });
}

bool BaseAffliction::HandleCraftedObjectRequirement(const std::string& item, std::string& message) const
{
    // Cleared at the start, so it stays empty when there is no open step of this type.
    message.clear();
    return AnyOpenStep("itemRequirement", [&](const Open& open) {
        const bool fits = Names(open.step->objectId, item) && ConditionPass(open.step->condition);
        message = fits ? "" : open.step->conditionFailString;
        return fits;
    });
}

bool BaseAffliction::HandleScienceBoardRequirement(Villager* villager, std::string& failure) const
{
    failure.clear();
    const ObjectRequirements* requirements = nullptr;
    return AnyOpenStep("sciencePlan", [&](const Open& open) {
        // A resource serves if it is the science board or the object the step names, and if it is
        // meant for this solution. An empty useForSolution means any solution.
        const auto serves = [&open](const auto& resource) {
            return (resource->id == "scienceboard" || resource->id == open.step->objectId)
                && (resource->useForSolution.empty() || Names(resource->useForSolution, open.solution->id));
        };
        if (const auto found = std::ranges::find_if(m_def->worldResources, serves); found != m_def->worldResources.end())
            requirements = (*found)->requirements.get();
        // The villager is looked at last, so a step whose condition fails adds no failure text.
        return requirements && ConditionPass(open.step->condition) && requirements->MeetsRequirement(villager, failure);
    });
}

bool BaseAffliction::HandlePedestalRequirement(Villager* villager, std::string& failure, const std::string& pedestal) const
{
    failure.clear();
    const auto resource = std::ranges::find_if(m_def->worldResources, [&pedestal](const auto& one) { return one->id == pedestal; });
    // A pedestal that isn't among the affliction's resources, or that has no requirements, is
    // refused without a reason. The test also has to stand before the iterator is used below.
    if (resource == m_def->worldResources.end() || !(*resource)->requirements)
        return false;
    const std::string& solutions = (*resource)->useForSolution;
    // The pedestal's own list of solutions decides which open steps it may serve; if it is empty,
    // it serves them all.
    return AnyOpenStep("pedestalPlan", [&](const Open& open) {
        return (solutions.empty() || Names(solutions, open.solution->id)) && ConditionPass(open.step->condition)
            && (*resource)->requirements->MeetsRequirement(villager, failure);
    });
}
