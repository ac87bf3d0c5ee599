// What a villager does next when nobody tells it.
#include "data/DataStorage.h"
#include "data/GameSettings.h"
#include "nature/Farm.h"
#include "persistence/GameSaveCurrencies.h"
#include "puzzles/Reservoir.h"
#include "survival/AggressiveVillagersEffect.h"
#include "survival/DisableInteractionEffect.h"
#include "villagers/Villager.h"
#include "villagers/VillagerChoices.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"
#include "world/MapEffectsController.h"

using namespace Choices;

// The partner is made to wait first, then the villager sets out. Its old plans must go before
// SendTo and DoFirst, or the new errand would be dropped with them.
void Choices::PairWith(Villager& villager, Villager& partner, const char* plan)
{
    partner.SetCurrentObject(&villager, {.triggerAbort = false, .doPlan = false});
    DoFirst(&partner, "waiting_contact");
    villager.ForgetPlans();
    SendTo(&villager, &partner);
    DoFirst(&villager, plan);
}

// False throughout the first chapter. Later it is true if there is no such target, if the target
// is no Reservoir, or if it isn't finished.
bool Choices::IsReservoirMissing()
{
    const Reservoir* reservoir = IsFirstChapter() ? nullptr : dynamic_cast<Reservoir*>(Island::GetTarget("reservoir"));
    return !IsFirstChapter() && !(reservoir && reservoir->GetHasFinished());
}

float Choices::Rain() { return MapEffectsController::RainAmount(); }

namespace
{
void LieDead(Villager& villager)
{
    TakeUp(&villager, "nothing");
    // The hint counts only after a death by affliction; otherwise the ordinary message is thought.
    const std::string hint = villager.KilledByAffliction ? villager.DeathHint : "";
    villager.SetCurrentThought(hint.empty() ? "decomposingMessage" : hint, villager.Identifier());
    if (villager.IsCarryingObjects() || !villager.GetCarryingBabies().empty())
        villager.ReleaseEverything();
}

bool BurySomebody(Villager& villager)
{
    // Answers false without a body, and the villager goes on to its next choice.
    Villager* body = VillagerManager::Exists() ? VillagerManager::Instance()->GetRandomDeadVillager() : nullptr;
    if (!body)
        return false;
    villager.ForgetPlans();
    SendTo(&villager, body);
    // The body gets its burier as target too, so each of the two knows the other.
    SendTo(body, &villager);
    DoFirst(&villager, "bury_dead");
    return true;
}

// The village is hungry. Answers what came of it.
const char* FeedTheVillage(Villager& villager, SkillType skill)
{
    // A trainee farmer tries the fields first, whatever work was chosen for it. If no plan can be
    // started there, the choices below still follow.
    if (villager.SkillFarming() >= GameSettings::traineeSkillLevel && villager.InitiateWorkPlan(SkillType::farming))
        return "low food do work as trainee farmer";
    if ((skill == SkillType::farming || skill == SkillType::healing) && villager.InitiateWorkPlan(skill))
        return "low food do work as healer or farmer";
    // About seven in ten of the others go to their chosen work; the rest worry visibly.
    if (Roll(100) < 70 && skill != SkillType::none)
    {
        villager.InitiateWorkPlan(skill);
        return "low food do work";
    }
    TakeUp(&villager, "worry");
    Think(&villager, "worriedFoodMessage");
    return "low food do idle";
}
}

void Villager::LeaveIsland()
{
    // An invader asked again on its way out doesn't start over.
    if (IsDoingPlan("InvasiveVillagerExit"))
        return;
    const AggressiveVillagersEffect* invasion = AggressiveVillagersEffect::Instance();
    // The invasion may bring an exit plan of its own; the stored one is the fallback.
    const std::shared_ptr<const VillagerPlan> ownWay = invasion ? invasion->GetExitPlan() : nullptr;
    SetIdlePlan(ownWay ? ownWay : DataStorage::GetIdlePlan("InvasiveVillagerExit"), true);
}

// Goes down a list by urgency. Most steps try something and answer whether it was started; the
// first success ends the search, and a failure leads to the next step. The order is therefore the
// priority, and a step moved up takes villagers away from all those below it.
void Villager::DecideWhatToDo()
{
    // From here on the villager acts on its own account, so Carry no longer lets it take things
    // from others who are bringing them.
    userActivatedPlan = false;
    if (aggressive)
    {
        // An invader waits unseen for its order. Having carried it out, or when its victim is gone, it goes home.
        if (!isHidden || !AggressiveVillagersEffect::IsActive())
            LeaveIsland();
        return;
    }
    if (IsDead())
        return LieDead(*this);
    if (Roll(100) <= GameSettings::chanceOfDoingNothing)
    {
        TakeUp(this, "nothing");
        return SetLastDecision("nothing");
    }
    // Stands before the test for children, so a sick child behaves like the sick.
    if (IsSick())
    {
        DecideOnSickBehavior(100);
        return SetLastDecision("sick behavior");
    }
    if (IsNotAdult())
    {
        // Noted before the attempt and replaced below if nothing comes of it.
        SetLastDecision("child behavior");
        if (DecideOnChildBehavior())
            return;
        TakeUp(this, "idle");
        return SetLastDecision("child behavior idle");
    }
    // Stands above burying and work, so a pregnant villager does neither from here.
    if (Gender() == 1 && IsPregnant())
        return DecideOnNursingBehavior();
    if (BurySomebody(*this))
        return SetLastDecision("bury dead behavior");
    // Comes before the look at the food, so a villager who was sent somewhere goes there even when
    // the village is hungry.
    if (!m_status->predisposed.empty() && InitiatePredisposition())
        return SetLastDecision("do predisposed work");

    const int food = GameSave::GetCurrency("FD");
    // Chosen before the test for hunger, because both the hungry and the ordinary branch need it.
    const SkillType skill = DecideOnWork();
    if (food <= GameSettings::foodLowLevel)
        return SetLastDecision(FeedTheVillage(*this, skill));
    if (InitiateWorkPlan(skill))
        return SetLastDecision("going to work behavior");
    if (m_status->autoBreed && DecideOnAutoBreed())
        return SetLastDecision("try and breed");
    // Both have to be low. A best skill of 45 with a total of 60 idles, but the same 45 with a
    // total of 80 goes on.
    if (MaxSkillValue() < 50 && TotalSkillValues() < 70)
    {
        DecideOnIdle(100);
        return SetLastDecision("bad at stuff so idle");
    }
    if (DecideOnDayToDayBehavior())
        return SetLastDecision("day to day behavior");
    if (DecideOnCuriousBehavior())
        return SetLastDecision("be curious");
    // What follows is for times of plenty.
    if (food < GameSettings::foodAbundantLevel)
        return SetLastDecision("food no abundant do nothing");
    if (DecideOnRecreation())
        return SetLastDecision("food abundant do recreation");
    if (DecideOnEnlightenedBehavior())
        return SetLastDecision("be spiritual");
    // A toss between something exotic and a second try at the day-to-day things. If that comes to
    // nothing, the last decision stays as it was.
    if (Roll(2) == 1)
    {
        if (DecideOnExoticBehavior())
            SetLastDecision("food abundant do exotic");
    }
    else if (DecideOnDayToDayBehavior())
        SetLastDecision("food abundant do day to day");
}

// ---- The place to which the player sent the villager

bool Choices::IgnoresPredisposition(const Villager& villager)
{
    if (villager.Likes(VillagerLikes::work))
        return false;
    if (Roll(100) < GameSettings::chanceOfIgnoringPredisposition)
        return true;
    // A second chance at twice the odds, for those who dislike work or while food is plentiful.
    // With a chance of 10 they ignore the order in 10 + 90 * 0.2 = 28 of 100 cases, others in 10.
    return Roll(100) < 2 * GameSettings::chanceOfIgnoringPredisposition
        && (GameSave::GetCurrency("FD") >= GameSettings::foodAbundantLevel || villager.Dislikes(VillagerLikes::work));
}

// False sends the caller on to other work. Whether the wish survives depends on the reason for it.
bool Villager::InitiatePredisposition()
{
    if (IgnoresPredisposition(*this))
        return false;
    const std::string place = m_status->predisposed;
    // A switched-off place is skipped for now, and the wish is kept for later.
    if ((place == "coconuttree" && DisableInteractionEffect::coconutDisabled) || (place == "fishingpole" && DisableInteractionEffect::fishingDisabled)
        || (place == "farm" && DisableInteractionEffect::farmDisabled))
        return false;
    InteractiveObject* object = Island::GetTarget(place);
    if (!object || !object->ActiveForChapter())
    {
        // A place that is gone or not part of this chapter is forgotten, so it isn't tried again
        // each time.
        SetPredisposedObject("");
        return false;
    }
    // While nothing is ripe there is other food to fetch.
    if (const Farm* farm = dynamic_cast<Farm*>(object); farm && farm->CropsRemaining() == 0)
        return InitiateWorkPlan(SkillType::farming);
    // The name is built from the place, as in "farm-plan". The plan serves here to find the skill
    // that is needed; too little of it fails but leaves the wish.
    const std::shared_ptr<const VillagerPlan> plan = DataStorage::GetIdlePlan(place + "-plan");
    if (!plan || GetSkill(plan->applicableSkill) < GameSettings::minPredisposedSkillValue)
        return false;
    SendTo(this, object);
    return true;
}
