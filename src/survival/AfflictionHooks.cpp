// What the island asks the afflictions, and tells them. Each of them decides whether it is meant.
#include "data/CraftingDefinitions.h"
#include "data/ObjectProperties.h"
#include "survival/AfflictionController.h"
#include "survival/BaseAffliction.h"
#include "survival/SurvivalEffects.h"
#include "world/Objects.h"
#include "world/Refusal.h"

// Puts a question to the afflictions in the order of the schedule's list and stops at the first
// that answers true. A question that returns false each time therefore visits them all, which is
// how other hooks here use it as a plain loop. Without an instance or a schedule nobody is asked
// and the answer is false.
template <class Question>
bool AfflictionController::AnyAffliction(Question question)
{
    // Who answers may end an affliction, and the next one may come up at once. One may stand there twice.
    for (size_t i = 0; s_instance && s_instance->m_schedule && i < s_instance->m_schedule->All().size(); ++i)
    {
        const auto& all = s_instance->m_schedule->All();
        // The copied pointer keeps the affliction alive while it answers, even if the answer adds
        // to the list and moves its storage. For the same reason the list is fetched anew on each
        // pass.
        const std::shared_ptr<BaseAffliction> affliction = all[i];
        // Lets an affliction answer at its first place only. In a list A, B, A the search for the
        // third entry finds index 0 instead of 2, so A isn't asked a second time and a deed isn't
        // counted twice.
        if (std::find(all.begin(), all.end(), affliction) == all.begin() + static_cast<std::ptrdiff_t>(i) && question(*affliction))
            return true;
    }
    return false;
}

// Returns the first plan that isn't empty, and asks no affliction after that one. An empty result
// means that nobody offers a plan.
template <class Question>
std::string AfflictionController::FirstPlan(Refusal& refusal, Question question)
{
    std::string plan;
    // In the main village whoever asks keeps what it has to say itself.
    if (!s_instance)
        return plan;
    refusal = {};
    AnyAffliction([&](BaseAffliction& affliction) {
        Refusal own;
        plan = question(affliction, own);
        if (!plan.empty())
            refusal = own;
        return !plan.empty();
    });
    return plan;
}

// Stops at the first affliction that accepts. The message may then still hold the words of one
// that refused before it, so it is worth reading only when the result is false.
template <class Question>
bool AfflictionController::Accepts(std::string& message, Question question)
{
    message.clear();
    return AnyAffliction([&](BaseAffliction& affliction) {
        std::string own;
        const bool accepts = question(affliction, own);
        // An affliction with nothing to say must not wipe out the reason an earlier one gave.
        if (!own.empty())
            message = own;
        return accepts;
    });
}

// Compares IDs over the whole list of the schedule and doesn't look at IsActive, so an affliction
// that waits or is over is found too.
bool AfflictionController::IsAfflictionActive(const std::string& id)
{
    return AnyAffliction([&id](const BaseAffliction& affliction) { return affliction.AfflictionID == id; });
}

// ---- Things that were made or found

std::vector<std::string> AfflictionController::HandleCraftingItemObject(Villager*, const std::string& item)
{
    std::vector<std::string> objects;
    // Answering false keeps the round going, so the objects of all afflictions are gathered into
    // one list.
    AnyAffliction([&](BaseAffliction& affliction) {
        const std::vector<std::string> more = affliction.HandleCraftingItemObjects(item);
        objects.insert(objects.end(), more.begin(), more.end());
        return false;
    });
    return objects;
}

std::string AfflictionController::HandleItemPlan(const std::string& item, Refusal& refusal)
{
    return FirstPlan(refusal, [&item](BaseAffliction& affliction, Refusal& own) { return affliction.HandleItemPlan(item, own); });
}

// One gift serves one affliction: the round ends as soon as a step has counted the item.
void AfflictionController::HandleItemGive(const std::string& item)
{
    AnyAffliction([&item](BaseAffliction& affliction) { return affliction.HandleItemGive(item); });
}

bool AfflictionController::HandleCraftedObjectRequirement(const std::string& item, std::string& message)
{
    return Accepts(message, [&item](BaseAffliction& affliction, std::string& own) { return affliction.HandleCraftedObjectRequirement(item, own); });
}

// Unlike a gift, a gathered item is told to all of them, since several may count the same find.
void AfflictionController::HandleItemGathered(const std::string& item)
{
    AnyAffliction([&item](BaseAffliction& affliction) {
        affliction.HandleItemGathered(item);
        return false;
    });
}

// Afflictions that aren't running are walked too, so work done ahead of time is counted. A walk
// may end the running one and begin another in the middle of this round.
void AfflictionController::CheckForSolutions()
{
    AnyAffliction([](BaseAffliction& affliction) {
        affliction.CheckForSolutions();
        return false;
    });
}

// What belongs to an affliction can be had only while that one asks for it.
bool AfflictionController::CombinationNeededInAffliction(const CraftingCombinationDefinition& recipe)
{
    // The result is true when the recipe belongs to an affliction that doesn't ask for it now: a
    // step item of the running one that its steps haven't reached, or a recipe of another one. A
    // recipe that belongs to none gives false.
    const BaseAffliction* running = s_instance ? s_instance->ActiveAffliction() : nullptr;
    if (running && !running->IsNeeded(recipe.result) && running->IsStepItem(recipe.result))
        return true;
    // Has to come before the round below, because the running affliction stands in that list as
    // well and would answer true for its own recipe.
    if (running && running->CombinationIsPart(recipe.result))
        return false;
    return AnyAffliction([&recipe](const BaseAffliction& affliction) { return affliction.CombinationIsPart(recipe.result); });
}

bool AfflictionController::GatheringNeededInAffliction(const InteractiveObject* spot)
{
    const auto properties = spot ? PropertiesOf(*spot) : nullptr;
    if (!Exists() || !properties)
        return false;
    // This refers into the properties, so they have to be held for as long as the item is used.
    const std::string& item = properties->rechargeItem;
    const BaseAffliction* running = s_instance->ActiveAffliction();
    if (running && !running->GatheringIsNeeded(item) && running->IsStepItem(item))
        return true;
    if (running && running->GatheringIsPart(item))
        return false;
    return AnyAffliction([&item](const BaseAffliction& affliction) { return affliction.GatheringIsPart(item); });
}

// ---- The science board

bool AfflictionController::HandleScienceBoardRequirement(Villager* villager, std::string& failure)
{
    return Accepts(failure, [villager](BaseAffliction& affliction, std::string& own) { return affliction.HandleScienceBoardRequirement(villager, own); });
}

std::string AfflictionController::HandleScienceBoardPlan(const Villager*, Refusal& refusal)
{
    return FirstPlan(refusal, [](BaseAffliction& affliction, Refusal& own) { return affliction.OfferPlan("sciencePlan", own); });
}

void AfflictionController::HandleScienceBoardDrawn(Villager*)
{
    AnyAffliction([](BaseAffliction& affliction) { return affliction.Count("sciencePlan"); });
}

// ---- Pedestals and structures

bool AfflictionController::HandlePedestalRequirement(Villager* villager, std::string& failure, const InteractiveObject* pedestal)
{
    // A null pedestal is refused here before its identifier is read, and the failure text stays
    // empty.
    return Accepts(failure, [=](BaseAffliction& affliction, std::string& own) {
        return pedestal && affliction.HandlePedestalRequirement(villager, own, IdentifierOf(*pedestal));
    });
}

std::string AfflictionController::HandlePedestalPlan(const Villager*, Refusal& refusal, const InteractiveObject*)
{
    return FirstPlan(refusal, [](BaseAffliction& affliction, Refusal& own) { return affliction.OfferPlan("pedestalPlan", own); });
}

// True when a step has counted the trigger; the first affliction that counts it keeps the others
// from doing so.
bool AfflictionController::HandlePedestalsTriggered()
{
    return AnyAffliction([](BaseAffliction& affliction) { return affliction.Count("pedestalTrigger"); });
}

std::string AfflictionController::HandleStructureItemPlan(Refusal& refusal)
{
    return FirstPlan(refusal, [](BaseAffliction& affliction, Refusal& own) { return affliction.OfferPlan("structurePlan", own); });
}

// ---- People

void AfflictionController::DoVillagerSimSickness(Villager& villager)
{
    // Goes through the effects of all afflictions in the list and passes by those of another kind,
    // for which the cast gives null.
    AnyAffliction([&villager](const BaseAffliction& affliction) {
        for (const auto& effect : affliction.Effects())
            if (auto* deaths = dynamic_cast<VillagerDeathEffect*>(effect.get()))
                deaths->TryVillagerDeath(&villager);
        return false;
    });
}
