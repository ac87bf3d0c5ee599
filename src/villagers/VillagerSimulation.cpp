// What a slice of a game year does to a villager: food, sickness, age, children and work, while its
// player is away or looks on.
#include "data/DataStorage.h"
#include "data/GameSettings.h"
#include "data/StatDefinition.h"
#include "engine/core/SceneObject.h"
#include "foundation/DebugTool.h"
#include "foundation/GameSystem.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "nature/CoconutTree.h"
#include "nature/Farm.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/NatureSaves.h"
#include "persistence/VillagerNaming.h"
#include "survival/AfflictionController.h"
#include "villagers/Celebration.h"
#include "villagers/ElbowRoom.h"
#include "villagers/Villager.h"
#include "villagers/VillagerChoices.h"
#include "villagers/VillagerManager.h"
#include "world/BuildingSites.h"
#include "world/Island.h"

using namespace Choices;

// The cast gives null both for an object of another kind and for no object at all, so either
// counts as not busy.
bool Villager::IsBusyWithAnotherVillager() { return dynamic_cast<Villager*>(GetCurrentObject()) != nullptr; }
bool Villager::IsDoingUserPlan() { return userActivatedPlan; }

// ---- Food

namespace
{
// Who finds the larder empty picks a little in the woods, which nobody counts.
void Eat(const char* reason)
{
    // A meal is never larger than the stock: with a rate of 4 and 3 left, 3 are eaten and the
    // stock ends at 0. The summary and the village count get the amount eaten, not the rate.
    const int meal = std::min(GameSettings::foodConsumptionRate, GameSave::GetCurrency("FD"));
    if (meal <= 0)
        return;
    GameSave::UseCurrency("FD", meal, reason);
    GameSave::SetSummaryStat({"Stat_FoodConsumed", static_cast<float>(meal)});
    VillageInPlay::Count("atefood", meal);
}

int HealingLevel() { return GameSave::GetResearchState(SkillType::healing); }
// The years grow with the village's knowledge: a villager with yearsByHealing 2 gains 6 years at
// healing level 3, and none at level 0.
int YearsByHealing(const Villager& villager) { return villager.GetStatus()->yearsByHealing * HealingLevel(); }
}

// One slice of eating, in four steps that each look at the stock anew, because the meals before
// them may have lowered it. Each loss of health is followed by CheckForDeath and an early return,
// so that the recovery at the end cannot raise the health of someone who has just died.
void Villager::SimFoodEaten()
{
    const auto food = [] { return GameSave::GetCurrency("FD"); };
    // Above half the OK level a villager surely eats. Below it, about half the time it eats, and a
    // second roll harms about 30 in 100 of the rest, so some 15 in 100 lose a point.
    if (food() > GameSettings::foodOkLevel / 2 || Roll(100) < 50)
        Eat("villager_feed_offline");
    else if (Roll(100) < 30)
    {
        SetHealth(Health() - 1);
        CheckForDeath("notEnoughFood", "");
        if (IsDead())
            return;
    }
    if (food() > GameSettings::foodAbundantLevel && Roll(100) <= 75)
        Eat("villager_bonus_feed_offline");
    // Starvation comes on top of the loss above and needs an empty stock. Whoever would fall to
    // the mercy level or below is spared about one time in five.
    if (food() <= 0 && Roll(100) <= GameSettings::chanceOfStarvationDamage
        && (Health() - 1 > GameSettings::healthMercyLevel || Roll(100) > 20))
    {
        SetHealth(Health() - 1);
        CheckForDeath("starving", "");
        if (IsDead())
            return;
    }
    // Recovery needs food left after the meals and no sickness. From healing level 2 on, the first
    // roll no longer matters; past the elderly age, which healing knowledge pushes back, only
    // about one in five recovers.
    if (food() > 0 && !IsSick() && (Roll(100) < GameSettings::chanceOfRecuperating || HealingLevel() >= 2)
        && (Age() < GameSettings::ageElderly + YearsByHealing(*this) || Roll(100) < 20))
        SetHealth(Health() + 1);
}

// ---- Sickness and age

bool Villager::SimSickness()
{
    // The affliction may kill, so life is tested before anything else. The result of the whole
    // method tells the caller whether the villager is still alive.
    AfflictionController::DoVillagerSimSickness(*this);
    if (IsDead())
        return false;
    // At or below the mercy level, the damage gets through only about 30 times in 100.
    if (IsSick() && Roll(100) <= GameSettings::chanceOfDiseaseDamage && (Health() > GameSettings::healthMercyLevel || Roll(100) <= 30))
    {
        SetHealth(Health() - 1);
        CheckForDeath("sickSim", "");
    }
    if (IsAlive() && Roll(100) >= 50)
    {
        // Noted beforehand, because ChanceOfDisease also returns true for someone already sick.
        // The exchange is reached only for a new sickness, so m_simAlreadySick lets the summary
        // count it once until the flag is reset.
        const bool wasSick = IsSick();
        if (ChanceOfDisease() && !wasSick && !std::exchange(m_simAlreadySick, true))
            GameSave::SetSummaryStat({"Stat_VillagerSick", 1, true, true}, this);
    }
    // Once a game year.
    if (IsAlive() && static_cast<int>(PreciseLastAge() * static_cast<float>(GameSettings::ageSlices)) % GameSettings::ageSlices == 0)
    {
        // The age in slices must be a multiple of a full year to get here. With 4 slices a year,
        // 18.0 gives 72 and passes, while 18.25 gives 73 and does not.
        if (LastAge() == GameSettings::ageAdult)
            TellNews(*this, "grownUpNews");
        // A scenario's own limit, when above 0, replaces the usual mortality age. With a limit of
        // 60, 6 years by healing, no extra life and a lifeMod of 1, the span is 66. At 69 that is
        // 3 years beyond, so the roll must fall below 30; at 66 there is no risk yet.
        const int scenarioAge = SurvivalStartingState::GetMaxDeathAge();
        const float lifeSpan = (ExtraLife() + static_cast<float>((scenarioAge > 0 ? scenarioAge : GameSettings::ageMortality) + YearsByHealing(*this))) * m_modifiers.lifeMod;
        const float yearsBeyond = static_cast<float>(LastAge()) - lifeSpan;
        if (yearsBeyond > 0 && static_cast<float>(Roll(100)) < yearsBeyond * 10)
        {
            SetDead("old");
            CheckForDeath("old", "");
        }
    }
    // Deaths from sickness damage and from old age above meet here, so each is counted once.
    if (IsDead())
        GameSave::SetSummaryStat({"Stat_VillagerDied", 1, true, true}, this);
    return IsAlive();
}

namespace
{
// By the village's knowledge of healing: a chance of `weight` in `sides`, about.
constexpr struct
{
    int sides;
    float weight;
} randomSickness[] = {{2400, 3}, {4800, 3}, {10000, 2}, {12000, 2}, {14000, 2}, {16000, 2}};

// What makes the villager sick now; none when it stays healthy.
const char* DrawSickness(const Villager& villager)
{
    // The causes are tried in a fixed order and the first that hits is returned, so a later one is
    // rolled for only when the earlier ones have failed. SicknessRate scales them all; a higher
    // rate makes each more likely.
    const float rate = AfflictionController::SicknessRate();
    const int level = HealingLevel();
    // The healing level picks the row. At a rate of 1, level 0 gives about 3 in 2400, or 1 in 800,
    // and level 2 about 2 in 10000, or 1 in 5000. A level outside the table skips this cause.
    if (level >= 0 && level < static_cast<int>(std::size(randomSickness))
        && rate * randomSickness[level].weight >= static_cast<float>(Roll(randomSickness[level].sides)))
        return "random";
    // Rounded up, so even a few frogs carry some risk: 5 frogs at a factor of 0.3 make 1.5, which
    // counts as 2 in about 600.
    const float frogs = std::ceil(static_cast<float>(GameSave::IslandFrogCount()) * GameSettings::frogInfestationSickness);
    if (rate * frogs > static_cast<float>(Roll(600)))
        return "frog";
    if (SnakeNestSave::IsVillagePoisoned() && rate * static_cast<float>(GameSettings::snakeSickness) > static_cast<float>(Roll(100)))
        return "snake";
    // Extra life is taken off the age and healing adds to the threshold, so both put off the
    // sickness of old age.
    if (static_cast<float>(villager.Age()) - villager.Modifiers().extraLife > static_cast<float>(GameSettings::ageElderly + YearsByHealing(villager))
        && rate * static_cast<float>(GameSettings::chanceOfElderlyDisease) >= static_cast<float>(Roll(1000)))
        return "old";
    return nullptr;
}
}

// Tells whether the villager is sick afterwards, not whether it fell ill just now. Only adults can
// draw a new sickness.
bool Villager::ChanceOfDisease()
{
    if (IsSick())
        return true;
    const char* cause = IsAdult() ? DrawSickness(*this) : nullptr;
    if (!cause)
        return false;
    // While the player is away, the cause is stored and counted twice over, for example as
    // "sickfrog" and as "sick". In play it is only reported, and the stored cause is left as it
    // is.
    if (GameSave::IsSimulating() && !VillageInPlay::simulatingInPlay)
    {
        SetCauseOfSickness(cause);
        VillageInPlay::Count(std::string("sick") + cause, 1);
        VillageInPlay::Count("sick", 1);
    }
    else
        AnalyticSystem::ReportEvent("HFSG.VILLAGE.VILLAGER_SICK", {{"reason", cause}, {"villagerHealth", Health()}});
    SetSick(true);
    Save();
    return true;
}

// Fills a gap only: a cause that is already known stays, and a healthy villager gets none.
void Villager::CheckForSickness(const std::string& reason)
{
    if (!IsSick() || !CauseOfSickness().empty())
        return;
    SetCauseOfSickness(reason);
    Save();
}

// Does nothing while any health is left, so it can follow every loss of health. A further call
// after death would count and tell it again, which is why callers stop once the villager is dead.
void Villager::CheckForDeath(const std::string& reason, const std::string& saveReason)
{
    if (Health() > 0)
        return;
    // A death by "sickSim" with the stored cause "frog" is saved as "sickfrog". Otherwise
    // saveReason is used, or reason when that is empty. The report and the count keep the plain
    // reason.
    const bool diedOfKnownSickness = reason == "sickSim" && !m_status->causeOfSickness.empty();
    m_status->causeOfDeath = diedOfKnownSickness ? "sick" + m_status->causeOfSickness : saveReason.empty() ? reason : saveReason;
    ForceSave();
    AnalyticSystem::ReportEvent("HFSG.VILLAGE.VILLAGER_DEAD", {{"reason", reason}, {"villagerStatus", GetAnalyticStatus()}, {"villagerAge", Age()}});
    VillageInPlay::Count("dead" + reason, 1);
    VillageInPlay::Count("dead", 1);
    TellNews(*this, "diedNews");
}

// ---- Children

namespace
{
void DressBaby(VillagerSave& baby, const VillagerSave& mother)
{
    const std::string model = VillageInPlay::IsSurvival() ? AfflictionController::VillagerModel() : "Default";
    // Walks the five skins by member pointer. A survival model other than "Default" dresses every
    // part; otherwise only an "ElfSkin" is inherited, part by part, and the other skins stay as
    // they were created.
    for (std::string VillagerSave::*skin : {&VillagerSave::hairSkin, &VillagerSave::hatSkin, &VillagerSave::headSkin, &VillagerSave::legSkin, &VillagerSave::torsoSkin})
        if (!model.empty() && model != "Default")
            baby.*skin = model;
        else if (mother.*skin == "ElfSkin")
            baby.*skin = mother.*skin;
}
}

void Villager::SimPregnancy()
{
    // The term is ageBaby game years in real seconds: 2 years of 3600 seconds make 7200. It is
    // measured against the mother's lastProcessed, not the present time, so a birth falls into the
    // right slice of a long absence.
    const TimeSpan term = TimeSpan::FromSeconds(static_cast<double>(GameSettings::ageBaby) * GameSettings::gameYearToRealSeconds);
    VillagerManager* roster = VillagerManager::Instance();
    if (m_status->impregnated + term > m_status->lastProcessed || !roster)
        return;
    const int babies = static_cast<int>(GetCarryingBabies().size());
    Villager* first = nullptr;
    for (int i = 0; i < babies; ++i)
    {
        Villager* baby = nullptr;
        if (!first)
        {
            // The father's name and skill come from the mother's record, so he need not be there
            // at the birth.
            baby = first = roster->CreateVillager(VillagerNaming::RarerFamily(m_status->fatherLastName, LastName()), m_status->fatherSkill, m_status->fatherSkillValue,
                roster->ExtremeLimitGenderCorrect(), GameSettings::ageBaby, Object().Position());
            if (!baby)
                break;
            VillagerSave& status = *baby->GetStatus();
            DressBaby(status, *m_status);
            // The child starts at the moment its mother's simulation has reached. Its birthday
            // lies one term earlier, which matches the ageBaby years it is created with.
            status.lastProcessed = m_status->lastProcessed;
            status.birthDay = m_status->lastProcessed - term;
            baby->UpdateAccessories();
            baby->SetScale();
        }
        else
            baby = roster->CreateTwinVillager(first);
        if (!baby)
            break;
        baby->ForceSave();
        roster->justBornVillagers.push_back(baby);
        AnalyticSystem::ReportEvent("HFSG.VILLAGE.VILLAGER_BORN",
            {{"villagerSex", first->Gender() == 1 ? "female" : "male"}, {"villagerStatus", first->GetAnalyticStatus()}});
    }
    if (first)
    {
        if (roster->RoomForVillagers() <= 0)
            AnalyticSystem::ReportEvent("HFSG.VILLAGE.MAX_POPULATION_REACHED", "populationMax", roster->MaxVillageSize());
        GameSave::SetSummaryStat({"Stat_VillagerBorn", static_cast<float>(babies)});
        // Who looks on sees it leave its mother's arms.
        if (VillageInPlay::simulatingInPlay)
        {
            first->SetPosition(Vector3(ElbowRoom::At(*first, Object().Position())));
            first->UpdateCurrentNode();
        }
        Celebration{"Hearts", "baby born", "firstStepsNews"}.Of(*first);
    }
    EndPregnancy();
}

void Villager::EndPregnancy()
{
    // This must come before the fields are cleared, since it still needs the number of twins.
    SetCarryingBaby(m_status->twins, true);
    m_status->isPregnant = false;
    m_status->impregnated = {};
    m_status->twins = 0;
    m_status->fatherLastName.clear();
    m_status->fatherSkill = SkillType::none;
    m_status->fatherSkillValue = 0;
}

void Villager::MakePregnant(Villager* target)
{
    if (!target)
        return;
    const int luck = Roll(GameSettings::pregnancyModifier), knowledge = GameSave::GetResearchState(SkillType::breeding);
    // Only the skill of the one who starts it counts, and each level of breeding knowledge takes
    // 50 off the roll. With skill 20 and a roll of 90, level 1 asks for 40 and fails, while level
    // 2 asks for -10 and succeeds.
    if (SkillBreeding() >= luck - 50 * knowledge)
    {
        Villager* mother = Gender() == 1 ? this : target;
        Villager* father = Gender() == 1 ? target : this;
        // The talent handed on is the best skill of either parent, at even odds, and need not be
        // the father's.
        const SkillType talent = (RandomController::GetBool(0.5f) ? target : this)->MaxSkillType();
        mother->Impregnate(father, talent, 10 + Roll(10));
    }
    target->ForgetPlans();
    ForgetPlans();
    if (!IsPregnant() && !target->IsPregnant())
        SetCurrentThought(knowledge == 0 ? "noChildKnowledgeMessage" : "noChildMessage", target->Identifier());
}

namespace
{
Villager* DrawPartner(Villager& villager)
{
    VillagerManager* roster = VillagerManager::Instance();
    // The roll comes last and passes about one time in ten, so whoever may not breed takes none.
    const bool isInTheMood = roster && villager.GetStatus()->autoBreed && villager.CanBreed() && Roll(100) <= 9;
    return isInTheMood ? roster->GetRandomBreedableVillager(&villager) : nullptr;
}

bool IsBreedingHutReady(InteractiveObject* hut) { return hut && hut->IsFixed(); }
}

bool Villager::DecideOnAutoBreed()
{
    Villager* partner = DrawPartner(*this);
    if (partner)
        PairWith(*this, *partner, "goto_embrace");
    return partner != nullptr;
}

// Settles at once what DecideOnAutoBreed acts out by sending the pair to embrace. Away from the
// player, the hut must be finished and the skill attempt must succeed as well.
void Villager::SimAutoBreed()
{
    Villager* partner = DrawPartner(*this);
    if (partner && IsBreedingHutReady(Island::GetTarget("breedinghut")) && AttemptSkill("breeding"))
        MakePregnant(partner);
}

// ---- Work while the player is away

namespace
{
InteractiveObject* Find(const Villager::BuildingCache& cache, const char* id)
{
    const auto found = cache.find(id);
    return found == cache.end() ? nullptr : found->second;
}
}

void Villager::SimWork(const BuildingCache& cache)
{
    constexpr int unitsOfWork = 5;
    if (CanWork())
        for (int i = 0; i < unitsOfWork && IsAlive(); ++i) // an accident may end it
            RealtimeWorkDone(cache);
}

// One unit of work. A decision to breed uses it up, whatever comes of it. Otherwise a food
// shortage turns anyone with enough farming skill to farming, but a place the player has chosen
// still goes before the skill.
void Villager::RealtimeWorkDone(const BuildingCache& cache)
{
    VillagerManager* roster = VillagerManager::Instance();
    if (!roster)
        return;
    ForgetPlans();
    SkillType skill = DecideOnWork();
    if (skill == SkillType::breeding)
    {
        Villager* partner = roster->GetRandomBreedableVillager(this);
        if (partner && IsBreedingHutReady(Find(cache, "breedinghut")) && AttemptSkill("breeding"))
            MakePregnant(partner);
        return;
    }
    if (GameSave::GetCurrency("FD") < GameSettings::foodLowLevel && SkillFarming() >= GameSettings::traineeSkillLevel)
        skill = SkillType::farming;
    if (!m_status->predisposed.empty() && SimInitiatePredisposition())
        return;
    switch (skill)
    {
    case SkillType::farming:
        if (AttemptSkill("farming"))
            UseFarmingObject(cache);
        break;
    case SkillType::research:
        if (AttemptSkill("research"))
            Island::AdvanceState(this, nullptr, "research");
        break;
    case SkillType::construction:
        if (AttemptSkill("construction"))
            UseBuildingObject(cache);
        break;
    case SkillType::healing:
        // The patient is looked for first, so that no attempt is made when nobody is sick.
        if (Villager* patient = roster->GetRandomSickVillager(this); patient && AttemptSkill("healing"))
            patient->SetSick(false);
        break;
    default: break;
    }
}

// True means the unit is spent, even when the skill attempt failed; false lets RealtimeWorkDone go
// on with the decided skill. Too little skill or a bare farm keeps the assignment for later, while
// a target without a plan loses it.
bool Villager::SimInitiatePredisposition()
{
    if (IgnoresPredisposition(*this))
        return false;
    InteractiveObject* object = Island::GetTarget(m_status->predisposed);
    const std::shared_ptr<const VillagerPlan> plan = object ? DataStorage::GetIdlePlan(object->Identifier() + "-plan") : nullptr;
    const auto forget = [this] {
        SetPredisposedObject("");
        return false;
    };
    if (!plan)
        return forget();
    // As when the player looks on: a beginner, too, does what it was told, and learns.
    if (GetSkill(plan->applicableSkill) < GameSettings::minPredisposedSkillValue)
        return false;
    if (const Farm* farm = dynamic_cast<Farm*>(object); farm && farm->CropsRemaining() == 0)
        return false; // until something is ripe
    const std::string id = object->Identifier();
    // Tested before the building sites: a finished healing hut only exercises the skill, while an
    // unfinished one goes on to the test below.
    if (id == "healinghut" && object->IsFixed())
        AttemptSkill("healing");
    else if (IsBuildingSite(id))
    {
        if (AttemptSkill("construction"))
            UseBuildingObject(id);
    }
    else if (id == "researchtable")
    {
        if (AttemptSkill("research"))
            Island::AdvanceState(this, nullptr, "research");
    }
    else if (id == "fishingpole" || id == "coconuttree" || id == "farm")
    {
        if (AttemptSkill("farming"))
            UseFarmingObject(id);
    }
    else
    {
        DebugTool::LogWarning("predisposed task not covered {}", id);
        return forget();
    }
    return true;
}

void Villager::UseBuildingObject(const std::string& building) { UseBuildingObject(Island::GetTarget(building)); }
void Villager::UseBuildingObject(const BuildingCache& cache) { UseBuildingObject(GetBuildingForConstruction(cache)); }

void Villager::UseBuildingObject(InteractiveObject* building)
{
    if (building)
        Island::AdvanceState(this, building, "construction");
}

// Whatever the village has learnt last; before it fishes, the tree only when it bears enough.
void Villager::UseFarmingObject(const BuildingCache& cache)
{
    CoconutTree* tree = dynamic_cast<CoconutTree*>(Find(cache, "coconuttree"));
    if (!tree)
        return;
    const int level = GameSave::GetResearchState(SkillType::farming);
    const bool hasCoconuts = tree->CoconutsRemaining() >= GameSettings::enoughCoconutsToPick;
    if (level >= 2 && level <= 5)
    {
        if (InteractiveObject* pole = Find(cache, "fishingpole"))
            Island::AdvanceState(this, pole, "fishAdded");
    }
    else if (level == 1)
    {
        Farm* farm = dynamic_cast<Farm*>(Find(cache, "farm"));
        const bool hasCrops = farm && farm->CropsRemaining() > 0;
        // With both ripe, the roll shares the work about evenly between tree and farm; with only
        // one of them ripe, that one is used.
        if (hasCoconuts && (!hasCrops || Roll(100) < 50))
            Island::AdvanceState(this, tree, "coconutsAdded");
        else if (hasCrops)
            Island::AdvanceState(this, farm, "cropsAdded");
    }
    else if (level == 0 && hasCoconuts)
        Island::AdvanceState(this, tree, "coconutsAdded");
}

// Where the player sent the villager. When there is nothing to do there, it is free again.
void Villager::UseFarmingObject(const std::string& place)
{
    InteractiveObject* object = Island::GetTarget(place);
    const int level = GameSave::GetResearchState(SkillType::farming);
    if (place == "coconuttree")
    {
        if (CoconutTree* tree = dynamic_cast<CoconutTree*>(object))
            tree->CoconutsRemaining() >= GameSettings::enoughCoconutsToPick ? void(Island::AdvanceState(this, tree, "coconutsAdded"))
                                                                            : SetPredisposedObject("");
        return;
    }
    Farm* farm = dynamic_cast<Farm*>(object);
    // The farm needs farming level 1 and the pole level 2. Whatever fails its test falls through
    // to the last branch, which clears the assignment.
    if (place == "farm" && farm && level > 0 && farm->CropsRemaining() > 0)
        Island::AdvanceState(this, farm, "cropsAdded");
    else if (place == "fishingpole" && object && level > 1)
        Island::AdvanceState(this, object, "fishAdded");
    else if (place == "farm" || place == "fishingpole")
        SetPredisposedObject("");
}
