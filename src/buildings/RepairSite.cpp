/*
 * Turns a building's saved progress into what the player sees and reads. Stage compares the
 * progress with the steps needed, and UpdateState sets fire, lights, tools and sprite from it. It
 * has to be called after each change to the record, and OnSaveLoaded makes the first call once the
 * sprite's base name is known.
 */
#include "buildings/RepairSite.h"

#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/PuzzleEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveVillages.h"

std::span<const Field> RepairSite::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(RepairSite, "hammerRepair", hammerRepair),
        FIELD(RepairSite, "grindstoneRepair", grindstoneRepair),
        FIELD(RepairSite, "fireObject", fireObject),
        FIELD(RepairSite, "lights", lights),
    };
    return fields;
}

std::span<const Reading> RepairSite::Readings()
{
    static constexpr Reading readings[] = {
        READING(RepairSite, "progress", GetProgress),
        READING(RepairSite, "completed", IsFixed),
    };
    return readings;
}

void RepairSite::OnEnable()
{
    if (m_rules.needsKnowledge)
        EventManager::Game::TechLevelUpgraded.Subscribe(this, &RepairSite::HandleTechLevelUpgraded);
}

void RepairSite::OnDisable()
{
    EventManager::Game::TechLevelUpgraded.Unsubscribe(this, &RepairSite::HandleTechLevelUpgraded);
}

// ---- Record

void RepairSite::OnSaveLoaded()
{
    // Cuts off the last character, the stage's digit, so that ShowStage can add another: a sprite
    // ending in 0 can then end in 1 or 2. This must come before UpdateState, which may already
    // build a name from it.
    if (mySprite && !mySprite->sprite.empty())
        spriteName.assign(mySprite->sprite, 0, mySprite->sprite.size() - 1);
    UpdateState();
    SetZ(0);
}

int RepairSite::GetMaxProgress() const
{
    // Without properties the maximum is 0, which any progress would reach; IsFixed therefore asks
    // for the properties too.
    return properties ? properties->stepsToCompleted : 0;
}

void RepairSite::SaveWork()
{
    // While the time away is being simulated the save is only noted down, not written at each
    // step.
    if (GameSave::IsSimulating())
        saveAfterSim = true;
    else
        Save();
}

void RepairSite::AddSteps(int steps)
{
    // Read before the steps are added. A building that was whole stays exactly at its maximum,
    // whatever the base class makes of the steps.
    const bool wasFixed = IsFixed();
    InteractiveObject::AddSteps(steps);
    if (wasFixed)
        m_building->progress = GetMaxProgress();
}

// ---- Looks

std::string RepairSite::ObserveMessage()
{
    return IsFixed() && m_rules.observedWhenFixed ? m_rules.observedWhenFixed : InteractiveObject::ObserveMessage();
}

int RepairSite::Stage() const
{
    // Half is rounded down: of 5 steps, the second already brings stage 1. With 10 steps, 0 to 4
    // give 0, 5 to 9 give 1, and 10 gives 2.
    return IsFixed() ? 2 : GetProgress() >= GetMaxProgress() / 2 ? 1 : 0;
}

void RepairSite::UpdateState()
{
    const bool hasTools = !IsFixed() && IsReadyForWork();
    SetShown(fireObject, IsOnFire());
    SetShown(lights, IsFixed() && !IsOnFire());
    SetShown(hammerRepair, hasTools);
    SetShown(grindstoneRepair, hasTools);
    // Before the record is loaded there is no stage to show, and a stage that is already shown
    // leaves the sprite alone.
    if (const int stage = IsLoaded() ? Stage() : -1; stage != -1 && stage != currentState)
        ShowStage(stage);
}

void RepairSite::ShowStage(int stage)
{
    currentState = stage;
    // Steps added in bulk may overshoot the maximum, so the surplus is cut off here.
    if (IsFixed())
        m_building->progress = GetMaxProgress();
    // A first digit of 1 turns stages 0 to 2 into endings 1 to 3.
    if (mySprite)
        mySprite->sprite = m_rules.sprites[0] ? m_rules.sprites[stage] : spriteName + std::to_string(stage + m_rules.firstDigit);
}

std::string RepairSite::DescribeState()
{
    if (DestroyedFromAffliction)
        return DestroyedText;
    if (IsFixed() || Disabled)
        return {};
    // Rounded down, so 3 of 7 steps are 42 percent. The lower bound of 1 avoids a division by zero
    // when there are no properties.
    const int percent = GetProgress() * 100 / std::max(GetMaxProgress(), 1);
    const std::string progress = Utils::Localize("Building_RepairProgress", {Utils::Localize(Identifier()), std::to_string(percent)});
    return IsOnFire() ? progress + ". " + Utils::Localize("hutOnFire") : progress;
}

void RepairSite::ReportState()
{
    if (const std::string state = DescribeState(); !state.empty())
        Report(state);
}

void RepairSite::TouchStart(GameInputControl* handler)
{
    ReportState();
    InteractiveObject::TouchStart(handler);
}
