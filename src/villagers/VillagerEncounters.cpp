// What happens between two villagers: burials, healing, embraces and what comes of them.
#include "data/GameSettings.h"
#include "data/VillagerPlan.h"
#include "engine/core/SceneObject.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/RandomController.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveVillages.h"
#include "presentation/TutorialController.h"
#include "villagers/Celebration.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/InteractiveObject.h"
#include "world/Island.h"
#include "world/MapController.h"

using Tutorial::TutorialController;

namespace
{
// A tutorial may wait for what the couple does.
bool TellTutorial(const char* flag)
{
    const bool isAwaited = TutorialController::IsListeningForFlag(flag);
    if (isAwaited)
        GameSave::TriggerOnce(flag);
    return isAwaited;
}

bool DiffersInGender(const Villager& a, const Villager& b) { return a.Gender() != b.Gender(); }

bool IsBreedingHutReady()
{
    InteractiveObject* hut = Island::GetTarget("breedinghut");
    return hut && hut->IsFixed();
}
}

// Who comes to somebody at the shore stays out of the sea, even if a rock leaves little room on the other side.
Vector2 Villager::GetStandPoint(Villager* source)
{
    // Points are offsets from the villager. Open ground or no tile counts 0, omitted ground 1 and
    // water 2, so a point on omitted ground is still taken before one in the sea.
    const auto unfitness = [this](Vector2 point) {
        const TileNode* ground = MapController::GetTileAt(Vector3(Vector2(Object().Position()) + point));
        return !ground ? 0 : ground->IsWater() ? 2 : ground->omit ? 1 : 0;
    };
    const Vector2 usual = InteractiveObject::GetStandPoint(source);
    const auto best = std::ranges::min_element(standPoints, {}, unfitness);
    // The usual point stays unless another is better: with the usual one at 1 and the best at 0
    // the best is taken, with all of them in water the usual one.
    return best == standPoints.end() || unfitness(*best) == unfitness(usual) ? usual : *best;
}

// ---- One is dropped on another

// Who does these needs somebody beside them, not for a chat.
bool Villager::CallsForHelp() const
{
    constexpr std::string_view jobs[] = {"krakenLegLift1", "krakenLegLift2", "supportrock1villager", "redstatuecrabDistract", "reservoirDamWait",
        "reservoirDam1", "observatoryWoodMoveWait", "observatoryWoodMove1", "sunIdolMoveWait", "sunIdolMove1", "moonIdolMoveWait", "moonIdolMove1",
        "buildYellowStatue"};
    return std::ranges::any_of(jobs, [this](std::string_view job) { return IsDoingPlan(job); });
}

// LookBelow and LookBeside ask this through AskQuietly while they look for a taker, so it may give
// a thought as the reason for a no but must not start plans. InteractWithObject does that.
bool Villager::Welcomes(Villager* dropped)
{
    const VillagerManager* roster = VillagerManager::Instance();
    if (!dropped || isHidden || CallsForHelp() || (roster && roster->IsAggressive(this)))
        return false;
    if (IsDead())
    {
        // Somebody is already concerned with the body. This reason goes before being too young
        // when both apply.
        const bool isAwaited = VillagerInteractingCount() > 0;
        if (!dropped->IsAdult() || isAwaited)
            dropped->SetCurrentThought(isAwaited ? "eSayBurialAwaited" : "eSayTooYoung", dropped->Identifier());
        return dropped->IsAdult() && !isAwaited;
    }
    // The mother may be either of the two; what counts then is whether the other one is sick.
    // Without a mother, sickness is no reason to refuse.
    const Villager* mother = IsPregnant() ? this : dropped->IsPregnant() ? dropped : nullptr;
    if (!mother || !(mother == this ? dropped : this)->IsSick())
        return true;
    dropped->SetCurrentThought("eSayCaringForBaby", mother->Identifier());
    return false;
}

// Runs for the villager below. The order of the cases matters: the dead come first, then a sick
// one below, then a sick one dropped, and what is left is an embrace. True means that plans have
// been given out, on which OfferItself relies.
bool Villager::InteractWithObject(Vector3, InteractiveObject* other, bool userInteraction)
{
    Villager* dropped = dynamic_cast<Villager*>(other);
    if (!dropped || aggressive)
        return false;
    const auto join = [userInteraction](Villager& villager, Villager& partner) {
        villager.SetCurrentObject(&partner, {.byPlayer = userInteraction});
    };
    const auto bury = [&](Villager& gravedigger, Villager& body) {
        if (!gravedigger.IsAdult() || body.VillagerInteractingCount() > 0)
            return false;
        join(gravedigger, body);
        gravedigger.SetIdlePlan("bury_dead", false);
        body.UpdateEffects();
        return true;
    };
    if (IsDead())
        return bury(*dropped, *this);
    if (dropped->IsDead())
        return bury(*this, *dropped);

    if (IsSick())
    {
        if (dropped->IsPregnant())
        {
            SetCurrentThought("eSayCaringForBaby", dropped->Identifier());
            return false;
        }
        join(*dropped, *this);
        // A child is sent to embrace rather than to heal, and it isn't made the sick one's object.
        if (dropped->IsAdult())
            join(*this, *dropped);
        SetIdlePlan("waiting_contact", false);
        dropped->SetIdlePlan(dropped->IsAdult() ? "goto_healing" : "embrace", false);
        return true;
    }
    if (dropped->IsSick() && IsPregnant())
    {
        SetCurrentThought("eSayCaringForBaby", Identifier());
        return false;
    }
    join(*dropped, *this);
    join(*this, *dropped);
    if (dropped->IsSick())
    {
        dropped->SetIdlePlan("waiting_contact", false);
        SetIdlePlan(IsAdult() ? "goto_healing" : "embrace", false);
        return true;
    }
    SetIdlePlan("waiting_contact", false);
    dropped->SetIdlePlan("embrace", false);
    // At most one flag is told for a drop: Breed2 has its turn only when Breed isn't awaited.
    if (DiffersInGender(*this, *dropped) && CanBreed() && dropped->CanBreed() && !TellTutorial("Breed"))
        TellTutorial("Breed2");
    return true;
}

// ---- An embrace

bool Villager::MayHaveChildrenWith(const Villager& other) const
{
    // LeavesRoom asks this too while somebody is dragged, so it must not roll dice or change
    // anything. Apart from the hut, the conditions take in both, so the order of the two doesn't
    // matter.
    return DiffersInGender(*this, other) && IsBreedingHutReady() && CanBreed() && other.CanBreed() && !IsPastMotherhood() && !other.IsPastMotherhood();
}

void Villager::UpdateEmbrace(const PlanSteps&)
{
    Villager* target = dynamic_cast<Villager*>(GetCurrentObject());
    if (!target)
        return StepFinished();
    const bool mayHaveChildren = MayHaveChildrenWith(*target);
    // The options keep the setting of partners from forgetting plans, aborting or starting one;
    // the new plans follow once both partners are set.
    const auto succeed = [&] {
        SetCurrentObject(target, {.forgetPlans = false, .triggerAbort = false, .doPlan = false});
        target->SetCurrentObject(this, {.forgetPlans = false, .triggerAbort = false, .doPlan = false});
        target->SetIdlePlan("goto_breeding", false);
        SetIdlePlan("goto_breeding", false);
    };
    if (mayHaveChildren && TutorialController::IsListeningForFlag("BreedSucceed") && AttemptSkill("breeding_forced"))
    {
        succeed();
        return GameSave::TriggerOnce("BreedSucceed");
    }
    bool failed = false;
    // While the tutorial waits for a failure no attempt is made here, and a couple old enough to
    // breed goes on to BeRejected, which tells it.
    if (mayHaveChildren && !TutorialController::IsListeningForFlag("BreedFail"))
    {
        // Rolled only when food is short. With a chance of 30, a roll of 30 still lets them try,
        // and 31 is too hungry.
        const bool isTooHungry = GameSave::GetCurrency("FD") < GameSettings::foodOkLevel
            && RandomController::GetInt(100) > GameSettings::chanceOfMatingWhileHungry;
        if (!isTooHungry && AttemptSkill("breeding"))
            return succeed();
        // True only for an attempt that was made and lost, so that BeRejected can tell bad luck
        // from hunger.
        failed = !isTooHungry;
    }

    const int younger = std::min(Age(), target->Age());
    if (!DiffersInGender(*this, *target) || younger < GameSettings::ageAdult)
    {
        DecideOnInteraction(target);
        return;
    }
    // Here the genders differ and both are adult, so this catches the years between ageAdult and
    // ageCanBreed. If these were 14 and 18, a couple of 16 and 30 would end here.
    if (younger < GameSettings::ageCanBreed)
    {
        target->ShowBubble("bad_action");
        target->SetIdlePlan("feedbackdelay", true);
        SetIdlePlan("feedbackdelay", true);
        // Said last: whoever is let go thinks of something else.
        const bool isTooYoung = Age() < GameSettings::ageCanBreed;
        return SetCurrentThought(isTooYoung ? "eSayTooYoung" : "breedTooYoungFailMessage", isTooYoung ? Identifier() : target->Identifier());
    }
    BeRejected(*target, failed);
}

// The target shows it, and the villager thinks of the reason.
void Villager::BeRejected(Villager& target, bool attempted)
{
    TellTutorial("BreedFail");
    const bool pushes = target.Gender() == 1 && RandomController::GetInt(100) >= 50;
    target.ShowBubble("bad_action");
    target.SetIdlePlan(pushes ? "breedRejectPush" : "breedReject", true, false);
    // The plans are given before the partner here, so forgetPlans must stay false or the reaction
    // would be lost.
    target.SetCurrentObject(this, {.forgetPlans = false, .triggerAbort = false, .doPlan = pushes});
    SetIdlePlan(pushes ? "breedRejectedPush" : "breedRejected", true, false);
    SetCurrentObject(&target, {.forgetPlans = false, .triggerAbort = false, .doPlan = pushes});

    const VillagerManager* roster = VillagerManager::Instance();
    const bool isFull = roster && roster->RoomForChildren() <= 0;
    // The first row that holds gives the thought, so their order is the priority, and the last one
    // holds in any case, so the search can't come up empty. With food short, a couple too hungry
    // to try reaches the last row, while one that tried and lost stops at the row before.
    const struct
    {
        bool holds;
        const char* thought;
        const Villager* about;
    } reasons[] = {
        {Health() <= 0 || target.Health() <= 0, "breedDeadFailMessage", this},
        {IsPastMotherhood(), "eSayTooOld", this},
        {target.IsPastMotherhood(), "breedTooOldFailMessage", &target},
        {!IsBreedingHutReady(), "breedHutFailMessage", this},
        {target.IsSick(), "breedSickFailMessage", &target},
        {IsSick(), "breedSickFailMessage", this},
        {target.IsPregnant(), "breedPregoFailMessage", &target},
        {IsPregnant(), "breedPregoFailMessage", this},
        {attempted || GameSave::GetCurrency("FD") >= GameSettings::foodOkLevel, isFull ? "breedRoomMessage" : "breedRandomFailMessage", &target},
        {true, "worriedFoodMessage", &target},
    };
    const auto reason = std::ranges::find_if(reasons, [](const auto& row) { return row.holds; });
    SetCurrentThought(reason->thought, reason->about->Identifier());
    if (target.IsPastMotherhood())
        target.SetCurrentThought("eSayTooOld", target.Identifier());
}

void Villager::UpdateBreeding(const PlanSteps&)
{
    Villager* target = dynamic_cast<Villager*>(GetCurrentObject());
    if (!target)
        return StepFinished();
    const bool isAwaited = userActivatedPlan || target->userActivatedPlan;
    // Nothing comes back from this; whether it worked shows in IsPregnant of the two below.
    MakePregnant(target);
    // Out of the same door, one after the other.
    for (Villager* one : {this, target})
        one->SetIdlePlan("leave_breeding", false);
    // Whoever has brought the two together looks elsewhere by now.
    if (isAwaited && !IsPregnant() && !target->IsPregnant())
        TellNews(*this, "noChildNews");
}

void Villager::Impregnate(Villager* from, SkillType topSkill, int skillValue)
{
    if (!from || !CanBreed() || Gender() != 1 || IsPastMotherhood())
        return;
    // The number of children, not a yes or no: 1 here, and 2 or 3 from the rolls below.
    m_status->twins = 1;
    m_status->impregnated = m_status->lastProcessed;
    m_status->fatherLastName = from->LastName().empty() ? from->FirstName() : from->LastName();
    // Nobody is born with a gift for children.
    m_status->fatherSkill = topSkill == SkillType::breeding ? SkillType::farming : topSkill;
    // The value belongs to the skill it came with: healing at 80 is kept as it is, breeding at 80
    // becomes farming at 0.
    m_status->fatherSkillValue = topSkill == SkillType::breeding ? 0 : skillValue;
    m_status->isPregnant = true;
    AnalyticSystem::ReportEvent("HFSG.VILLAGE.VILLAGER_PREGNANT",
        {{"villagerAge", Age()}, {"villagerStatus", GetAnalyticStatus()}, {"villagerHealth", m_status->health}});

    // Level 4 gives twins at the plain chance, level 5 at twice that, and only there can they
    // become triplets. With a chance of 10, rolls below 10 and below 20 count. Other levels leave
    // one child.
    const int healingLevel = GameSave::GetResearchState(SkillType::healing);
    if (healingLevel == 4 && RandomController::GetInt(100) < GameSettings::chanceOfTwins)
        m_status->twins = 2;
    else if (healingLevel == 5 && RandomController::GetInt(100) < 2 * GameSettings::chanceOfTwins)
        m_status->twins = RandomController::GetInt(100) < GameSettings::chanceOfTriplets ? 3 : 2;
    EventManager::Game::OnNewPregnancy();
    // Needs the final number of children, so it stays after the rolls, as does the choice of the
    // news.
    SetCarryingBaby(m_status->twins, false);
    Celebration{"Hearts", "baby born", m_status->twins > 1 ? "babiesBornNews" : "babyBornNews"}.Of(*this);
    ForceSave();
}

// ---- A cure

void Villager::UpdateHeal(const PlanSteps&)
{
    Villager* target = dynamic_cast<Villager*>(GetCurrentObject());
    if (!target)
        return StepFinished();
    // The sick one may have become well in the meantime. Both are let go, so neither waits for the
    // other.
    if (!target->IsSick())
    {
        ForgetPlans();
        return target->ForgetPlans();
    }
    // Cures in simulated time are counted together; played ones are reported singly, and only if
    // the player started them.
    if (GameSave::IsSimulating())
        VillageInPlay::Count("heal", 1);
    else if (userActivatedPlan)
        AnalyticSystem::ReportEvent("HFSG.HEALING.HEAL",
            {{"villagerStatus", GetAnalyticStatus()}, {"learningRate", m_modifiers.learnBonus}, {"cure", "villager"}});
    target->SetSick(false);
    target->SetIdlePlan("sit", false);
    target->SetCurrentThought("healedMessage", target->Identifier());
    SetCurrentThought("healerMessage", Identifier());
    StepFinished();
}

std::string Villager::GetAnalyticStatus() const
{
    // Without a necklace and with skills of 10, 0, 25, 3 and 7 this gives NnoneF10H0B25R3G7.
    return fmt::format("N{}F{}H{}B{}R{}G{}", Necklace().empty() ? "none" : Necklace(), SkillFarming(), SkillHealing(), SkillConstruction(),
        SkillResearch(), SkillCrafting());
}
