/*
 * Runs the building of a reservoir from counters and flags in one save record. Sites report
 * digging, logs and the dam through the Handle methods, while villagers bring goods through
 * Takings and Add or build wheels through AdvanceState. Whatever alters the record ends in Change,
 * which saves it and lets UpdateState derive the whole picture anew. The base needs both trenches
 * dug before it takes redwood, and the pipe and filter need the base. NextStep reads the same
 * record to tell the player what is missing.
 */
#include "puzzles/Reservoir.h"

#include "data/GameSettings.h"
#include "data/ObjectProperties.h"
#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameInputControl.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/QuestSaves.h"
#include "puzzles/PondCover.h"
#include "puzzles/ReservoirSites.h"
#include "puzzles/WaterOil.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/Taking.h"

#include <limits>

REGISTER_COMPONENT(Reservoir);

namespace
{
constexpr const char* redwood = "redwood_resource";
}

std::span<const Field> Reservoir::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(Reservoir, "woodPile", woodPile),
        FIELD(Reservoir, "woodPileParent", woodPileParent),
        FIELD(Reservoir, "hole", hole),
        FIELD(Reservoir, "baseReservoir", baseReservoir),
        FIELD(Reservoir, "waterFull", waterFull),
        FIELD(Reservoir, "topTrench", topTrench),
        FIELD(Reservoir, "bottomTrench", bottomTrench),
        FIELD(Reservoir, "topPlanks", topPlanks),
        FIELD(Reservoir, "bottomPlanks", bottomPlanks),
        FIELD(Reservoir, "dam", dam),
        FIELD(Reservoir, "leadPipe", leadPipe),
        FIELD(Reservoir, "waterFilter", waterFilter),
        FIELD(Reservoir, "topWheel", topWheel),
        FIELD(Reservoir, "bottomWheel", bottomWheel),
        FIELD(Reservoir, "damRubble", damRubble),
        FIELD(Reservoir, "oil", oil),
        FIELD(Reservoir, "pondCover", pondCover),
    };
    return fields;
}

std::span<const Reading> Reservoir::Readings()
{
    static constexpr Reading readings[] = {
        READING(Reservoir, "wood total", GetWoodTotal),
        READING(Reservoir, "wood needed", GetWoodNeededToFix),
        READING(Reservoir, "dam built", GetDamBuilt),
        READING(Reservoir, "dam destroyed", GetDamRemoved),
        READING(Reservoir, "top trench count", GetTopTrenchDugCount),
        READING(Reservoir, "top trench done", GetTopTrenchDone),
        READING(Reservoir, "bottom trench count", GetBottomTrenchDugCount),
        READING(Reservoir, "bottom trench done", GetBottomTrenchDone),
        READING(Reservoir, "base progress", GetBaseProgress),
        READING(Reservoir, "base progress needed", GetBaseProgressNeeded),
        READING(Reservoir, "ore found", GetHasOre),
        READING(Reservoir, "ore used", GetHasOreUsed),
        READING(Reservoir, "lead pipe", GetHasLeadPipe),
        READING(Reservoir, "water filter", GetHasWaterFilter),
        READING(Reservoir, "wheels built", GetWheelBuilt),
        READING(Reservoir, "wheels all built", GetAllWheelsBuilt),
        READING(Reservoir, "pins built", GetPinsInstalled),
        READING(Reservoir, "pins all built", GetAllPinsInstalled),
        READING(Reservoir, "finished", GetHasFinished),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

// ---- How far it is

int Reservoir::GetWoodTotal() const { return std::clamp(save->woodPiece, 0, static_cast<int>(woodPile.size())); }
// The total is clamped to the pile, so this stays between 0 and the pile's size: with 8 logs in
// the scene and 3 saved it gives 5, and with 9 saved it gives 0.
int Reservoir::GetWoodNeededToFix() const { return static_cast<int>(woodPile.size()) - GetWoodTotal(); }
bool Reservoir::GetDamBuilt() const { return save->damBuilt; }
int Reservoir::GetTopTrenchDugCount() const { return save->topTrenchDug; }
int Reservoir::GetBottomTrenchDugCount() const { return save->bottomTrenchDug; }
bool Reservoir::GetTopTrenchDone() const { return GetTopTrenchDugCount() >= GameSettings::reservoirTrenchDigNeeded; }
bool Reservoir::GetBottomTrenchDone() const { return GetBottomTrenchDugCount() >= GameSettings::reservoirTrenchDigNeeded; }
int Reservoir::GetBaseProgress() const { return save->baseProgress; }
int Reservoir::GetBaseProgressNeeded() const
{
    // Without a designer row the need is the largest int, so the base can't count as built. With a
    // rechargeAmount of 10 and a progress of 4, 6 are left.
    return properties ? properties->rechargeAmount - GetBaseProgress() : std::numeric_limits<int>::max();
}
bool Reservoir::GetBaseBuilt() const { return GetBaseProgressNeeded() <= 0; }
bool Reservoir::GetHasOre() const { return save->oreCollected; }
bool Reservoir::GetHasOreUsed() const { return save->oreUsed; }
bool Reservoir::GetHasLeadPipe() const { return save->leadPipe; }
bool Reservoir::GetHasWaterFilter() const { return save->waterFilter; }
bool Reservoir::GetDamRemoved() const { return save->damRemoved; }
int Reservoir::GetWheelBuilt() const { return save->wheelBuilt; }
int Reservoir::GetPinsInstalled() const { return save->pinInstalled; }

bool Reservoir::GetHasFinished() const
{
    // The wheels aren't asked about here, only their pins. If oil isn't set, the reservoir doesn't
    // count as finished.
    return GetAllPinsInstalled() && GetHasWaterFilter() && GetHasLeadPipe() && oil && oil->GetSealed();
}

// ---- Looks

void Reservoir::ShowTrench(bool isBottom, bool isDug, bool hasWater)
{
    // One routine serves both trenches, and the planks follow the digging even when the trench
    // itself isn't set. The channel sprite is chosen only after digging: a dug bottom trench with
    // water gets Southern_Channel_Filled.
    const Ref<ReservoirTrench>& trench = isBottom ? bottomTrench : topTrench;
    for (const Ref<SceneObject>& plank : isBottom ? bottomPlanks : topPlanks)
        SetShown(plank, isDug);
    if (!trench)
        return;
    trench->SetSprites(isDug, !isDug);
    if (isDug && trench->mySprite)
        trench->mySprite->sprite = fmt::format("{}_Channel_{}", isBottom ? "Southern" : "Eastern", hasWater ? "Filled" : "Empty");
}

void Reservoir::UpdateState()
{
    const ReservoirWood* stack = woodPileParent ? woodPileParent->Get<ReservoirWood>() : nullptr;
    // The pile looks empty once the dam stands, and also while the stack is on its way, though the
    // saved count stays. Otherwise a count of 3 shows the logs with indexes 0 to 2.
    const int logs = GetDamBuilt() || (stack && stack->IsOnItsWay()) ? 0 : GetWoodTotal();
    for (size_t i = 0; i < woodPile.size(); ++i)
        SetShown(woodPile[i], static_cast<int>(i) < logs);
    SetShown(woodPileParent, logs > 0);
    SetShown(dam, GetDamBuilt() && !GetDamRemoved());
    // The rubble stays after the dam has gone, until the wheels are built.
    SetShown(damRubble, GetDamRemoved() && !GetAllWheelsBuilt());
    SetShown(baseReservoir, GetBaseBuilt());
    SetShown(hole, GetBaseBuilt());
    // Removing the dam is enough to fill the top trench. The bottom one also waits for pipe,
    // filter and pins, since its water has to come through the reservoir.
    const bool isFitted = GetHasLeadPipe() && GetHasWaterFilter() && GetAllPinsInstalled();
    ShowTrench(false, GetTopTrenchDone(), GetDamRemoved());
    ShowTrench(true, GetBottomTrenchDone(), GetDamRemoved() && isFitted);
    SetShown(waterFull, GetBaseBuilt() && GetDamRemoved() && GetTopTrenchDone() && GetPinsInstalled() > 0);
    SetShown(leadPipe, GetHasLeadPipe());
    SetShown(waterFilter, GetHasWaterFilter());
    // Wheel n appears when n wheels are built and gets its water when n pins are in. With 2 wheels
    // and 1 pin both are visible, but only the top one has "water" set.
    const std::pair<const Ref<StateMachine>&, int> wheels[] = {{topWheel, 1}, {bottomWheel, 2}};
    for (const auto& [wheel, number] : wheels)
    {
        SetShown(wheel, GetWheelBuilt() >= number);
        if (wheel)
            wheel->SetBool("water", GetPinsInstalled() >= number);
    }
    // The point of interest is on only between the finished base and the last fitted part.
    if (GetBaseBuilt() && !(isFitted && GetAllWheelsBuilt()))
        EnablePOI();
    else
        DisablePointOfInterest(false);
    // The oil and the pond cover are refreshed from here, so a change to the reservoir's record
    // reaches them as well.
    if (oil)
        oil->UpdateState();
    if (pondCover)
        pondCover->UpdateState();
}

// The order of the tests is the order of importance, and the first match wins. With the base
// built, 1 wheel and no pin, the pins are named even if the lead pipe is missing too, and unsealed
// active oil comes before both.
const char* Reservoir::NextStep() const
{
    if (!GetBaseBuilt() && WoodWanted() > 0)
        return "reservoirNoWoodInfo";
    if (oil && oil->Object().IsActive() && !oil->GetSealed())
        return "reservoirOil";
    if (GetPinsInstalled() < GetWheelBuilt())
        return "reservoirWheelNeedPins";
    // With the base unbuilt and no wood wanted, at least one trench is still undug. A standing dam
    // means digging comes next; before that, the text depends on whether the pond cover has the
    // water plans.
    if (!GetBaseBuilt())
        return GetDamBuilt()                           ? "reservoirNeedsDigging"
            : pondCover && !pondCover->HasWaterPlans() ? "reservoirCurious"
                                                       : "reservoirNeedsTrenches";
    // Reached only with the base built, so these can go through the remaining parts in turn.
    return !GetHasLeadPipe()   ? "reservoirNeedsPipe"
        : !GetHasWaterFilter() ? "reservoirNeedsFilter"
        : !GetDamRemoved()     ? "reservoirNeedsPush"
        : !GetAllWheelsBuilt() ? "reservoirUnfinished"
                               : "reservoirTouched";
}

std::string Reservoir::Introduction() const
{
    // Once the first redwood is in, the count replaces the general hint: 4 of 10 brought gives the
    // text the number 6.
    if (GetBaseProgress() > 0 && WoodWanted() > 0)
        return Utils::Localize("reservoirWoodInfo", {std::to_string(GetBaseProgressNeeded())});
    const std::string_view message = NextStep();
    // NextStep returns reservoirOil only after testing that oil is set, which is what allows the
    // pointer to be used here. Keep that key to that one branch.
    return Utils::Localize(message) + (message == "reservoirOil" ? oil->StillMissing() : "");
}

void Reservoir::TouchStart(GameInputControl* handler)
{
    Report(Introduction());
    if (handler)
        handler->SkipThisObject();
}

// ---- What its sites report

void Reservoir::Change()
{
    // Handlers alter the record first and then call this, so that both the save and the picture
    // include the new value.
    Save();
    UpdateState();
}

void Reservoir::HandleWoodPile()
{
    // A log beyond the full pile isn't counted, but the scene is still redrawn, which matters
    // because the stack may have stopped moving.
    if (GetWoodNeededToFix() > 0)
        ++save->woodPiece;
    Change();
}

void Reservoir::HandleDamBuilt()
{
    // The dam counts as built only with the pile complete; an earlier report leaves the flag as it
    // was.
    if (GetWoodNeededToFix() == 0)
        save->damBuilt = true;
    Change();
}

void Reservoir::HandleDamDestroyed()
{
    // Only a standing dam can be destroyed, and only once, so damRemoved implies that damBuilt was
    // set before it.
    if (!GetDamBuilt() || GetDamRemoved())
        return;
    save->damRemoved = true;
    Change();
}

void Reservoir::HandleTopTrenchDig()
{
    // Stops the count at the number of digs needed, so late reports neither save nor redraw.
    if (GetTopTrenchDone())
        return;
    ++save->topTrenchDug;
    Change();
}

void Reservoir::HandleBottomTrenchDig()
{
    if (GetBottomTrenchDone())
        return;
    ++save->bottomTrenchDug;
    Change();
}

void Reservoir::HandleOreGained()
{
    // exchange returns the old value, so only the first ore leads to a save and a redraw.
    if (!std::exchange(save->oreCollected, true))
        Change();
}

// ---- Villagers

std::span<const Taking> Reservoir::Takings() const
{
    // Each row joins the question of whether an item is wanted with Add, which books it. An item
    // added here also needs its own branch in Add, because the last branch there takes whatever is
    // left to be the lead pipe.
    static constexpr Taking rows[] = {
        Takes<&Reservoir::WoodWanted, &Reservoir::Add>(redwood, "reservoirBuildBase"),
        Takes<&Reservoir::IsWanted, &Reservoir::Add>("leadpipe"),
        Takes<&Reservoir::IsWanted, &Reservoir::Add>("waterfilter"),
        Takes<&Reservoir::PinsWanted, &Reservoir::Add>("pin"),
    };
    return rows;
}

// Redwood isn't wanted until both trenches are dug; NextStep relies on this zero to move on to the
// digging hints.
int Reservoir::WoodWanted() const { return GetTopTrenchDone() && GetBottomTrenchDone() ? GetBaseProgressNeeded() : 0; }

bool Reservoir::IsWanted(const std::string& item) const
{
    // Only the leadpipe and waterfilter rows ask this, so anything that isn't the pipe is answered
    // as the filter. Each is wanted once, after the base is built.
    return GetBaseBuilt() && !(item == "leadpipe" ? GetHasLeadPipe() : GetHasWaterFilter());
}

void Reservoir::Add(const std::string& item)
{
    // Fitting the pipe also marks the ore as used, so the two flags are set together.
    if (item == redwood)
        ++save->baseProgress;
    else if (item == "pin")
        ++save->pinInstalled;
    else if (item == "waterfilter")
        save->waterFilter = true;
    else
        save->leadPipe = save->oreUsed = true;
    Change();
}

bool Reservoir::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    // These two conditions hold only for bringing redwood. Skill is tested before research, so a
    // villager who fails both thinks of the skill.
    if (Carries(villager, redwood))
    {
        if (SkillOf(villager, SkillType::construction) < GameSettings::masterSkillLevel)
            return Refuse(villager, failure, "constructionSkill", "eSayNotEnoughConstructionSkill");
        // Farming research has to be above 3, so level 4 is the first that passes.
        if (GameSave::GetResearchState(SkillType::farming) <= 3)
            return Refuse(villager, failure, "farmingTech", "eSayNotEnoughFarmingTech");
    }
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

bool Reservoir::AdvanceState(Villager* source)
{
    // Raises the count to the wheel's number instead of adding one, so repeating a job changes
    // nothing: with 2 wheels recorded, finishing the first again leaves 2.
    const auto atLeast = [](int& count, int reached) { count = std::max(count, reached); };
    if (IsDoing(source, "reservoirBuildWheel1"))
        atLeast(save->wheelBuilt, 1);
    else if (IsDoing(source, "reservoirBuildWheel2"))
        atLeast(save->wheelBuilt, 2);
    else
        return true;
    Change();
    return true;
}

Vector2 Reservoir::GetStandPoint(Villager* source)
{
    // Building a wheel and pinning it happen at the same spot, so either job counts.
    const auto isAtWheel = [source](const char* build, const char* pin) { return IsDoing(source, build) || IsDoing(source, pin); };
    if (topWheel && isAtWheel("reservoirBuildWheel1", "reservoirPinWheel1"))
        return Vector2(topWheel->Object().LocalPosition());
    // The second wheel is worked on from a point set off from its own position; the first is
    // worked on right at its position. A wheel that isn't set falls through to a random stand
    // point, as do other jobs.
    if (bottomWheel && isAtWheel("reservoirBuildWheel2", "reservoirPinWheel2"))
        return Vector2(bottomWheel->Object().LocalPosition()) + Vector2{-40, -128};
    return RandomStandPoint();
}
