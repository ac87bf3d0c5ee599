/*
 * Lets an affliction send attackers against villagers and buildings: either invaders from outside
 * or one of the village's own who strikes in secret. Each tick asks whether the wait, the interval
 * and the hour allow an attack, then picks targets at random. While somebody watches, attackers
 * get copied plans to carry out; while the village catches up with an absence, the result is
 * applied at once. StartTriggers has to have found the effects for destruction and death before
 * AttackObject can use them. Times of attempts are kept in the survival save, so that the interval
 * outlasts a closed village.
 */
#include "survival/AggressiveVillagersEffect.h"

#include "data/DataStorage.h"
#include "data/VillagerPlan.h"
#include "foundation/DebugTool.h"
#include "foundation/RandomExtensions.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveSales.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/SurvivalRecords.h"
#include "screen/GameController.h"
#include "survival/AfflictionController.h"
#include "survival/BaseAffliction.h"
#include "survival/KrakensSister.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

namespace
{
constexpr int firstTicks = 10;     // in play, before the first attempt
constexpr double firstWait = 90;   // seconds that those take, and that an unseen attack waits
constexpr Vector2 sea{1900, 1600}; // the way out when the designers name none
constexpr const char* creatures[] = {"WillOWisp", "Locusts", "GiantCrab"};

// Each attacker gets a plan of its own, since what is written into it is meant for nobody else.
std::shared_ptr<VillagerPlan> CopyPlan(const char* id)
{
    const auto plan = DataStorage::GetIdlePlan(id);
    if (!plan)
        return nullptr;
    const auto copy = std::make_shared<VillagerPlan>(*plan);
    // Copying the plan copies only the shared pointers to its steps. Each step is therefore copied
    // too, or a target written for one attacker would show up in the stored plan and in everybody
    // else's.
    for (auto& step : copy->steps)
        step = std::make_shared<PlanSteps>(*step);
    return copy;
}

void SetTarget(VillagerPlan& plan, std::initializer_list<size_t> steps, const std::string& target)
{
    for (const size_t step : steps)
        if (step < plan.steps.size())
            plan.steps[step]->intObject = target;
}

template <class List, class Fits>
std::string GetRandomThat(const List& list, Fits fits)
{
    std::vector<std::string> candidates;
    for (const auto& one : list)
        if (one && fits(*one))
            candidates.push_back(one->Identifier());
    return RandomExtensions::GetRandom(candidates);
}

// Simulation that runs in play has an audience, so only the other kind counts as unseen.
bool NobodyLooks() { return VillageInPlay::simulating && !VillageInPlay::simulatingInPlay; }

bool Contains(const std::vector<std::string>& list, const std::string& id) { return std::ranges::find(list, id) != list.end(); }
}

AggressiveVillagersEffect::~AggressiveVillagersEffect()
{
    // Another effect may have taken the place since, and that one must stay registered.
    if (s_instance == this)
        s_instance = nullptr;
}

AggressiveVillagersEffect::TerminationType AggressiveVillagersEffect::Termination() const
{
    // Anything but the two known words, an empty text included, means that the attackers leave.
    return termination == "Death" ? TerminationType::Death : termination == "Reversion" ? TerminationType::Reversion : TerminationType::Exit;
}

// ---- Start and end

void AggressiveVillagersEffect::StartEffect(bool goesOn)
{
    SurvivalBaseEffect::StartEffect(goesOn);
    s_instance = this;
    m_buildings = DestroyStructureEffect::FindBuildings(objects);
    m_ticksDelay = firstTicks;
    // Only a fresh start sets the waiting time anew. An effect that goes on keeps the time in the
    // save, from which an absence is measured.
    if (!goesOn)
        BeginWait();
    m_hiddenAttackers.clear();
    const SurvivalGameSave& record = GameSave::SurvivalSave();
    if (IsInvasive())
    {
        m_interval = GameSave::TitleFlagInt("survivalInvasiveInterval", 120);
        // Taken from the save, so that opening the village again doesn't make an attack due before
        // its interval of minutes has passed.
        m_lastAttempt = record.lastInvasiveAttack;
        // She comes only with a fresh start, not when a running effect is picked up again.
        if (!goesOn && villagerModel == "MagicKraken")
            KrakensSister::Come();
        return;
    }
    m_interval = GameSave::TitleFlagInt("survivalHiddenInterval", 40);
    m_lastAttempt = record.lastHiddenAttack;
    if (VillagerManager* roster = VillagerManager::Instance())
        if (Villager* villager = roster->GetRandomAliveVillager())
            m_hiddenAttackers.push_back(villager);
}

void AggressiveVillagersEffect::StartTriggers(bool goesOn)
{
    for (const auto& effect : ParentAffliction->Effects())
    {
        // Only effects that name this one as their trigger are taken. The second test keeps an
        // effect that names itself from starting itself again.
        if (effect->TriggerID != id || effect.get() == this)
            continue;
        // Strikes and deaths aren't started here but kept, as AttackObject applies them to one
        // target at a time. Other triggered effects start at once.
        if (const auto strikes = std::dynamic_pointer_cast<DestroyStructureEffect>(effect))
            m_destroyStructure = strikes;
        else if (const auto deaths = std::dynamic_pointer_cast<VillagerDeathEffect>(effect))
            m_villagerDeath = deaths;
        else
            effect->StartEffect(goesOn);
    }
}

void AggressiveVillagersEffect::EndEffect(bool villageCloses)
{
    // Read before the base class ends the effect, so that the test below sees the state it had
    // until now.
    const bool wasActive = Active;
    SurvivalBaseEffect::EndEffect(villageCloses);
    // Closing the village isn't the end of the affliction: nobody dies or is sent away, and only
    // the list of hidden attackers is dropped.
    if (villageCloses || !wasActive)
    {
        m_hiddenAttackers.clear();
        return;
    }
    if (!IsInvasive())
        return EndHidden();
    VillagerManager* roster = VillagerManager::Instance();
    if (!roster || Termination() == TerminationType::Reversion)
        return;
    // Goes through a copy, so that a death which changes the roster's list can't upset the loop.
    for (const Ref<Villager>& invader : std::vector(roster->aggressiveVillagers))
        if (invader && Termination() == TerminationType::Death)
            invader->SetDead("");
    roster->SendInvadersAway();
}

void AggressiveVillagersEffect::EndHidden()
{
    // The member is emptied before anything happens to the villagers, and the loop runs over the
    // old list.
    for (const Ref<Villager>& villager : std::exchange(m_hiddenAttackers, {}))
    {
        if (!villager || !villager->IsAlive())
            continue;
        villager->hidden = false;
        if (Termination() == TerminationType::Death)
        {
            VillagerDeathEffect::ReportDeath(*villager, "HIDDEN_VILLAGER_DEAD");
            VillagerDeathEffect::LetDie(*villager, ParentAffliction ? ParentAffliction->AfflictionID : "", "HIDDEN_VILLAGER_DEATH");
        }
        else if (const auto plan = Termination() == TerminationType::Exit ? CopyPlan("HiddenVillagerExit") : nullptr; plan && plan->steps.size() > 1)
        {
            plan->steps[0]->extra = villagerModel;
            SetWayOut(*plan, 1);
            villager->SetIdlePlan(plan, true);
        }
        else
            villager->ForgetPlans();
    }
}

// ---- When

void AggressiveVillagersEffect::BeginWait()
{
    SurvivalGameSave& record = GameSave::SurvivalSave();
    // Marks the moment up to which the attackers have had their chance. IsTimeToAttack measures
    // the unseen wait from here.
    record.attackersSeen = AfflictionController::Now();
    record.SendToSave();
}

bool AggressiveVillagersEffect::IsTimeToAttack() const
{
    const VillageTime now = AfflictionController::Now();
    // Whoever only closes the village and comes back loses nothing by it.
    const bool isTooEarly = NobodyLooks() ? now < GameSave::SurvivalSave().attackersSeen.AddSeconds(firstWait) : m_ticksDelay > 0;
    // The interval is in minutes and must be exceeded: with 120 and a last attempt at 10:00, noon
    // sharp is still too early.
    if (isTooEarly || !(m_lastAttempt.AddMinutes(m_interval) < now))
        return false;
    const int hour = static_cast<int>(now.date.TimeOfDay().TotalHours());
    // Both hours at 0 mean the whole day. Otherwise the first hour counts and the last doesn't: 8
    // and 17 allow 8:00 up to just before 17:00.
    return (minHour == 0 && maxHour == 0) || (hour >= minHour && hour < maxHour);
}

void AggressiveVillagersEffect::EffectTick()
{
    SurvivalBaseEffect::EffectTick();
    if (!Active)
        return;
    // Ticks of a simulation don't shorten the wait in play.
    if (m_ticksDelay > 0 && !VillageInPlay::simulating)
        --m_ticksDelay;
    // Must be asked before BeginWait, which moves the saved time to now. The other way round, the
    // unseen wait would never be over.
    const bool attacks = IsTimeToAttack();
    BeginWait(); // also after an absence, as whoever looks in for a moment may be gone before the next tick
    if (!attacks)
        return;
    // Set before the attack, as AttackObject and a hidden attacker's failed draw write this time
    // to the save.
    m_lastAttempt = AfflictionController::Now();
    if (NobodyLooks())
        StrikeUnseen();
    else if (IsInvasive())
        SendInvasiveVillagers();
    else
        SendHiddenVillagers();
}

// ---- Whom

std::string AggressiveVillagersEffect::GetRandomVillagerToAttack(const Villager* attacker, const std::vector<std::string>& chosen) const
{
    const VillagerManager* roster = VillagerManager::Instance();
    return !roster ? "" : GetRandomThat(roster->villagers, [&](const Villager& villager) {
        // Nobody is sent against himself, and nobody is picked twice in the same attack.
        return villager.IsAlive() && &villager != attacker && !Contains(chosen, villager.Identifier());
    });
}

std::string AggressiveVillagersEffect::GetRandomStructure(const std::vector<std::string>& chosen) const
{
    // A building without any progress has nothing to strike at and is left out.
    return GetRandomThat(m_buildings, [&](InteractiveObject& building) { return building.Progress() > 0 && !Contains(chosen, building.Identifier()); });
}

std::string AggressiveVillagersEffect::PickTarget(const Villager* attacker, std::vector<std::string>& chosen) const
{
    // The kind is drawn first, and there is no second try: if "Buildings" comes up and none is
    // left, the target stays empty even though villagers remain. Any other word means a villager.
    const std::string target = RandomExtensions::GetRandom(targets) == "Buildings" ? GetRandomStructure(chosen) : GetRandomVillagerToAttack(attacker, chosen);
    if (!target.empty())
        chosen.push_back(target);
    return target;
}

void AggressiveVillagersEffect::AttackObject(InteractiveObject* target)
{
    // A villager is an interactive object too, so he is sorted out first; what remains is treated
    // as a building. A null target is struck by nothing, yet the attempt is still saved.
    if (Villager* villager = dynamic_cast<Villager*>(target))
        m_villagerDeath->KillVillager(*villager);
    else if (target)
        m_destroyStructure->DestroyStructure(*target);
    SurvivalGameSave& record = GameSave::SurvivalSave();
    (IsInvasive() ? record.lastInvasiveAttack : record.lastHiddenAttack) = m_lastAttempt;
    record.SendToSave();
}

// Nobody walks about while the village catches up with an absence: what an attack would have done is done.
void AggressiveVillagersEffect::StrikeUnseen()
{
    // Invaders number at least one. A hidden attacker strikes at most once, with a chance that
    // grows with severity: at 2, a draw up to 40 succeeds.
    const int count = IsInvasive() ? std::max(Severity + RandomController::GetInt(1, -1), 1) : RandomController::GetInt(100) <= Severity * 20 ? 1 : 0;
    std::vector<std::string> chosen;
    for (int i = 0; i < count; ++i)
        if (const std::string target = PickTarget(m_hiddenAttackers.empty() ? nullptr : m_hiddenAttackers.front().Get(), chosen); !target.empty())
            AttackObject(Island::GetTarget(target));
}

// ---- One of the village's own

void AggressiveVillagersEffect::SendHiddenVillagers()
{
    // The same odds as unseen, asked the other way round: at severity 3, a draw below 60 or just
    // 60 attacks. A failed draw still counts as an attempt and is saved, so the next one waits the
    // full interval.
    if (Severity * 20 < RandomController::GetInt(100))
    {
        GameSave::SurvivalSave().lastHiddenAttack = m_lastAttempt;
        return GameSave::SurvivalSave().SendToSave();
    }
    std::vector<std::string> chosen;
    for (const Ref<Villager>& villager : std::vector(m_hiddenAttackers))
    {
        const std::string target = villager && villager->IsAlive() ? PickTarget(villager.Get(), chosen) : "";
        // A dead attacker or a lack of targets ends the whole attempt.
        if (target.empty())
            return;
        HiddenAttack(*villager, target);
    }
}

void AggressiveVillagersEffect::HiddenAttack(Villager& villager, const std::string& target) const
{
    const auto plan = CopyPlan("AttackHidden");
    // Three steps are the least, since the third is written to directly below. The targets in
    // later steps are optional, as SetTarget skips what isn't there.
    if (!plan || plan->steps.size() < 3)
        return;
    SetTarget(*plan, {0, 1, 3, 4, 5, 6}, target);
    // The copied plan carries the look of the attacker in this step, and the villager's own record
    // isn't touched.
    plan->steps[2]->extra = villagerModel;
    // Stays set beyond the attack; EndHidden takes it back when the effect ends.
    villager.hidden = true;
    villager.SetIdlePlan(plan, true);
}

// ---- Invaders

void AggressiveVillagersEffect::SetWayOut(VillagerPlan& plan, size_t step) const
{
    // An exit that isn't among the named places leaves a null pointer, and both coordinates then
    // come from the sea.
    const Vector2* place = AfflictionController::PlanPoint(exit);
    if (step >= plan.steps.size())
        return;
    plan.steps[step]->xLoc = static_cast<int>((place ? *place : sea).x);
    plan.steps[step]->yLoc = static_cast<int>((place ? *place : sea).y);
}

std::shared_ptr<VillagerPlan> AggressiveVillagersEffect::GetExitPlan() const
{
    const auto plan = CopyPlan("InvasiveVillagerExit");
    if (plan)
        SetWayOut(*plan, 0);
    return plan;
}

Villager* AggressiveVillagersEffect::CreateInvader() const
{
    constexpr int age = 18;
    const auto record = GameController::GenerateNewVillagerSave(0, age);
    VillagerManager* roster = VillagerManager::Instance();
    if (!record || !roster)
        return nullptr;
    const bool isCreature = std::ranges::find(creatures, villagerModel) != std::end(creatures);
    // A model that is neither a creature nor the default is worn as a skin on all five parts of
    // the record. Creatures have a prefab of their own instead, and the default keeps the
    // generated look.
    if (!villagerModel.empty() && villagerModel != "Default" && !isCreature)
        record->hairSkin = record->headSkin = record->torsoSkin = record->hatSkin = record->legSkin = villagerModel;
    return isCreature ? roster->CreateVillagerWithPrefab(record, villagerModel, true) : roster->CreateVillager(record, true);
}

void AggressiveVillagersEffect::SendInvasiveVillagers()
{
    const int count = std::max(Severity + RandomController::GetInt(1, -1), 1);
    std::vector<std::string> chosen;
    if (villagerModel == "MagicKraken")
    {
        for (int i = 0; i < count; ++i)
            PickTarget(nullptr, chosen);
        return KrakensSister::Attack(std::move(chosen));
    }
    // Whoever finds no target doesn't come.
    for (int i = 0; i < count; ++i)
    {
        const std::string target = PickTarget(nullptr, chosen);
        Villager* invader = target.empty() ? nullptr : CreateInvader();
        // Ends the round rather than trying again; invaders who have already landed stay and carry
        // on.
        if (!invader)
            return;
        Land(*invader, target);
    }
}

void AggressiveVillagersEffect::Land(Villager& invader, const std::string& target) const
{
    invader.InitAggressiveVillagerPosition();
    const auto plan = CopyPlan("AttackInvasive");
    if (!plan)
        return;
    // The first five steps deal with the target and the sixth leads away, so the numbers here must
    // follow the order of steps in the stored plan.
    SetTarget(*plan, {0, 1, 2, 3, 4}, target);
    SetWayOut(*plan, 5);
    invader.SetIdlePlan(plan, true);
}
