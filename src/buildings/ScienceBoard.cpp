/*
 * Turns villagers' visits into building plans, each kept as a flag in the save. Plans() holds a
 * row per drawing with its flag, its needs and two tests, and the next plan, the count and the
 * sprite's filled look all come from that table. MeetsRequirement judges a visitor, DecidePlan
 * names the work, and AdvanceState does the drawing. Affliction work can take the place of drawing
 * in all three. UpdateState changes nothing but the sprite, so it can be repeated on each
 * SubUpdate and tech upgrade.
 */
#include "buildings/ScienceBoard.h"

#include "buildings/CraftHut.h"
#include "buildings/HealingHut.h"
#include "buildings/MiniStatue.h"
#include "buildings/School.h"
#include "data/GameSettings.h"
#include "data/ObjectProperties.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/events/PuzzleEvents.h"
#include "persistence/GameSaveResearch.h"
#include "puzzles/Mural.h"
#include "puzzles/Observatory.h"
#include "puzzles/QuestCreatures.h"
#include "puzzles/Reservoir.h"
#include "puzzles/StatueBase.h"
#include "puzzles/WaterOil.h"
#include "puzzles/WaterWheel.h"
#include "survival/AfflictionController.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"

REGISTER_COMPONENT(ScienceBoard);

std::span<const Field> ScienceBoard::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(ScienceBoard, "craftHut", craftHut),
        FIELD(ScienceBoard, "waterWheel", waterWheel),
        FIELD(ScienceBoard, "blueStatueBase", blueStatueBase),
        FIELD(ScienceBoard, "miniStatue", miniStatue),
        FIELD(ScienceBoard, "yellowStatue", yellowStatue),
        FIELD(ScienceBoard, "mural", mural),
        FIELD(ScienceBoard, "observatory", observatory),
        FIELD(ScienceBoard, "healingHut", healingHut),
        FIELD(ScienceBoard, "school", school),
        FIELD(ScienceBoard, "waterOil", waterOil),
        FIELD(ScienceBoard, "reservoir", reservoir),
        FIELD(ScienceBoard, "bear", bear),
    };
    return fields;
}

std::span<const Reading> ScienceBoard::Readings()
{
    static constexpr Reading readings[] = {
        READING(ScienceBoard, "crafthut", GetCraftHutPlansCompleted),
        READING(ScienceBoard, "mini statue", GetMiniStatueCompleted),
        READING(ScienceBoard, "waterwheel", GetWaterWheelCompleted),
        READING(ScienceBoard, "yellow statue", GetHasYellowStatueCompleted),
        READING(ScienceBoard, "mural", GetHasMuralPlansCompleted),
        READING(ScienceBoard, "observatory", GetHasObservatoryPlansCompleted),
        READING(ScienceBoard, "healinghut", GetHasHealingHutPlansCompleted),
        READING(ScienceBoard, "school", GetHasSchoolPlansCompleted),
        READING(ScienceBoard, "oil", GetHasWaterOilPlansCompleted),
    };
    return readings;
}

// ---- Plans

struct ScienceBoard::Plan
{
    // Points to this plan's flag in the save, so that one table serves the search, the count and
    // the drawing.
    bool ScienceBoardSave::*drawn;
    int research; // that the village needs for it
    // Splits the table in two: a call of NextPlan searches either these rows or the others.
    bool isForMasters;
    bool (*isPossible)(const ScienceBoard&);
    // Once this holds the drawing leaves the board, while its flag stays set.
    bool (*isBuilt)(const ScienceBoard&);
};

namespace
{
int Research() { return GameSave::GetResearchState(SkillType::research); }
bool IsHere(const InteractiveObject* object) { return object && object->ActiveForChapter(); }
bool IsWhole(InteractiveObject* building) { return building && building->IsFixed(); }
bool AwaitsRepair(InteractiveObject* building) { return IsHere(building) && !building->IsFixed(); }
}

// The tests look for null first because the references are set in the scene. A row whose
// isPossible gives false is never returned by NextPlan but still counts in CountDrawn and
// UpdateState, which is how the mini statue takes part.
std::span<const ScienceBoard::Plan> ScienceBoard::Plans()
{
    using Board = const ScienceBoard&;
    using Save = ScienceBoardSave;
    // Who comes to the board draws the first one of those that can be drawn, so the order counts.
    static constexpr Plan plans[] = {
        {&Save::hasCraftPlans, 0, false, [](Board) { return true; }, [](Board b) { return IsWhole(b.craftHut.Get()); }},
        {&Save::hasWaterWheelPlans, 0, false, [](Board b) { return b.waterWheel && b.waterWheel->GetState() != WaterWheelStates::WaterBlocked; },
            [](Board b) { return b.waterWheel && b.waterWheel->GetState() == WaterWheelStates::WheelBuilt; }},
        {&Save::hasYellowStatuePlans, 0, false, [](Board b) { return b.yellowStatue && b.yellowStatue->GetPartB(); },
            [](Board b) { return b.yellowStatue && b.yellowStatue->GetPartC(); }},
        {&Save::hasMuralPlans, 0, true, [](Board b) { return IsHere(b.mural.Get()) && b.mural->GetState() == MuralPaintState::CrackFilled; },
            [](Board b) { return b.mural && b.mural->GetState() >= MuralPaintState::Primed; }},
        {&Save::hasWaterOilPlans, 0, true, [](Board b) { return IsHere(b.waterOil.Get()) && !(b.reservoir && b.reservoir->GetHasFinished()); },
            [](Board b) { return b.reservoir && b.reservoir->GetHasFinished(); }},
        {&Save::hasObservatoryPlans, 4, true,
            [](Board b) { return IsHere(b.observatory.Get()) && b.observatory->GetTreeTrunkState() == TreeTrunkState::normal && b.bear && b.bear->GetIsAway(); },
            [](Board b) { return b.observatory && b.observatory->GetFinished(); }},
        {&Save::hasSchoolPlans, 4, true, [](Board b) { return AwaitsRepair(b.school.Get()); }, [](Board b) { return IsWhole(b.school.Get()); }},
        {&Save::hasHealingHutPlans, 5, true, [](Board b) { return AwaitsRepair(b.healingHut.Get()); }, [](Board b) { return IsWhole(b.healingHut.Get()); }},
        // The chief draws it besides something else.
        {&Save::hasMiniStatuePlans, 2, false, [](Board) { return false; }, [](Board b) { return IsWhole(b.miniStatue.Get()); }},
    };
    return plans;
}

// Research is not looked at here: the first open plan is returned even if the village knows too
// little for it, and callers have to compare. With only the school and the healing hut open to
// masters at research 4, the school comes first; once it is drawn the healing hut is returned,
// although it needs 5.
const ScienceBoard::Plan* ScienceBoard::NextPlan(bool forMasters) const
{
    for (const Plan& plan : Plans())
        if (plan.isForMasters == forMasters && !(*save.*plan.drawn) && plan.isPossible(*this))
            return &plan;
    return nullptr;
}

bool ScienceBoard::AwaitsYellowStatue() const
{
    // Holds from the drawing of the plan until part C is there. Without a statue in the scene it
    // is false, so the board is not blocked.
    return GetHasYellowStatueCompleted() && yellowStatue && !yellowStatue->GetPartC();
}

bool ScienceBoard::WantsMiniStatue(const Villager* villager) const
{
    // Work on the statue must not have begun. The null check here is what lets DrawMiniStatue use
    // miniStatue without one of its own.
    return IsChief(villager) && blueStatueBase && blueStatueBase->GetRevealed() && miniStatue && miniStatue->GetProgress() == 0;
}

// ---- Looks

void ScienceBoard::OnEnable()
{
    EventManager::Game::TechLevelUpgraded.Subscribe(this, &ScienceBoard::HandleTechLevelUpgraded);
}

void ScienceBoard::OnDisable()
{
    EventManager::Game::TechLevelUpgraded.Unsubscribe(this, &ScienceBoard::HandleTechLevelUpgraded);
}

void ScienceBoard::OnSaveLoaded()
{
    AwaitVillagers();
}

void ScienceBoard::UpdateState()
{
    if (!mySprite)
        return;
    // With research 2 and a craft hut that is planned but not whole, the sprite becomes
    // ResearchArea-ScienceBoard_level3_filled.
    const bool isFilled = std::ranges::any_of(Plans(), [this](const Plan& plan) { return *save.*plan.drawn && !plan.isBuilt(*this); });
    mySprite->sprite = fmt::format("ResearchArea-ScienceBoard_level{}{}", std::min(Research() + 1, 4), isFilled ? "_filled" : "");
}

// ---- Researchers

namespace
{
bool IsMaster(const Villager* villager) { return SkillOf(villager, SkillType::research) >= GameSettings::masterSkillLevel; }
}

bool ScienceBoard::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    failure.clear();
    if (!villager)
        return false;
    std::string afflictionFailure;
    // Comes before fitness and skill, so a villager accepted for an affliction needs neither. A
    // reason left in afflictionFailure does not stop the checks below, but it turns the last line
    // to no.
    if (AfflictionController::HandleScienceBoardRequirement(villager, afflictionFailure))
        return true;
    const auto lacksSkill = [&] { return Refuse(villager, failure, "researchSkill", "eSayNotEnoughResearchSkill"); };
    const auto lacksKnowledge = [&] { return Refuse(villager, failure, "researchTech", "eSayNotEnoughResearchTech"); };

    if (!IsFit(*villager, failure, Hands::Any))
        return false;
    if (SkillOf(villager, SkillType::research) < GameSettings::traineeSkillLevel)
        return lacksSkill();
    if (AwaitsYellowStatue())
    {
        if (!IsMaster(villager))
            return lacksSkill();
        if (Research() <= 2)
            return lacksKnowledge();
    }
    // An open plan for masters holds back whoever gets this far: below its research nobody may
    // draw, and from then on only masters, even if easy plans are left. With research 3 and the
    // school next, which needs 4, a master is told that the village lacks the tech.
    if (const Plan* plan = NextPlan(true))
    {
        if (Research() < plan->research)
            return lacksKnowledge();
        if (!IsMaster(villager))
            return lacksSkill();
    }
    if (WantsMiniStatue(villager) && Research() <= 1)
        return lacksKnowledge();
    return defaultTrue && afflictionFailure.empty();
}

std::string ScienceBoard::DecidePlan(const Villager* source, Refusal& refusal) const
{
    refusal = {};
    if (VillagerInteractingCount() > 1)
    {
        refusal = {"eTooManyInteractionThe", "bad_action"};
        return {};
    }
    if (AwaitsYellowStatue())
        return "scienceboardYellowStatue";
    // The affliction can refuse, name a plan of its own, or leave the text empty, and then
    // ordinary drawing follows. The refusal has to be asked first, or an empty plan that comes
    // with one would turn into a drawing.
    const std::string plan = AfflictionController::HandleScienceBoardPlan(source, refusal);
    if (!refusal.reason.empty())
        return {};
    return plan.empty() ? "scienceboardDraw" : plan;
}

bool ScienceBoard::AdvanceState(Villager* source)
{
    if (!source)
        return true;
    // Both are taken before anything is drawn, because the message at the end compares them with
    // the state afterwards.
    const bool hadCraftPlans = GetCraftHutPlansCompleted();
    const int drawnBefore = CountDrawn();
    // Chosen afresh: others may have asked for work here since this villager set out.
    const Plan* masterPlan = NextPlan(true);
    std::string failure;
    const bool isForAffliction = AfflictionController::HandleScienceBoardRequirement(source, failure);
    // Affliction work draws no plan, and a master's plan is the only one of its visit. Otherwise
    // an easy plan and the mini statue can both be drawn at once, for example by a chief at
    // research 2.
    if (isForAffliction)
        AfflictionController::HandleScienceBoardDrawn(source);
    else if (masterPlan && IsMaster(source) && Research() >= masterPlan->research)
        Draw(*masterPlan);
    else
    {
        if (const Plan* plan = NextPlan(false))
            Draw(*plan);
        if (WantsMiniStatue(source) && Research() >= 2)
            DrawMiniStatue(source);
    }
    if (!isForAffliction)
        Think(source,
            CountDrawn() == drawnBefore ? "boardFullMessage" : hadCraftPlans == GetCraftHutPlansCompleted() ? "planDrawnMessage" : "craftPlansDrawnMessage");
    UpdateState();
    Save();
    return true;
}

int ScienceBoard::CountDrawn() const
{
    return static_cast<int>(std::ranges::count_if(Plans(), [this](const Plan& plan) { return *save.*plan.drawn; }));
}

void ScienceBoard::Draw(const Plan& plan)
{
    *save.*plan.drawn = true;
    // This holds for later plans too, so the hut is refreshed after each drawing once its own
    // plans exist. The flag has to be set first, or drawing the craft plans themselves would not
    // reach the hut.
    if (GetCraftHutPlansCompleted() && craftHut)
        craftHut->UpdateState();
}

void ScienceBoard::DrawMiniStatue(Villager* chief)
{
    save->hasMiniStatuePlans = true;
    miniStatue->Reveal();
    DoFirst(chief, "miniStatueReveal");
}
