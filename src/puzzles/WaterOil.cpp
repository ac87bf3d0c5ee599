/*
 * Shows the oil in two layers and lets cement remove the first. The saved cement count is what
 * decides whether the crack is sealed, and UpdateState derives the picture from it and from the
 * reservoir. While a fade runs, Update alone sets the opacity, and it hands back to UpdateState at
 * the end. The pond below is separate and only changes colour on a game flag.
 */
#include "puzzles/WaterOil.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/TriggerEvents.h"
#include "persistence/QuestSaves.h"
#include "puzzles/Reservoir.h"
#include "world/Taking.h"

REGISTER_COMPONENT(WaterOil);
REGISTER_COMPONENT(TopPond);

namespace
{
// The clamp lets Update pass values outside 0 to 1, such as percentage - 1 while the second layer
// has yet to start.
void SetOpacity(const Ref<SpriteRenderer>& layer, float opacity)
{
    if (layer)
        layer->colour = Colour{1, 1, 1, std::clamp(opacity, 0.0f, 1.0f)};
}
}

std::span<const Field> WaterOil::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(WaterOil, "oil1", oil1),
        FIELD(WaterOil, "oil2", oil2),
        FIELD(WaterOil, "cementFill", cementFill),
        FIELD(WaterOil, "reservoir", reservoir),
    };
    return fields;
}

std::span<const Reading> WaterOil::Readings()
{
    static constexpr Reading readings[] = {
        READING(WaterOil, "cemented count", GetCement),
        READING(WaterOil, "sealed", GetSealed),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void WaterOil::OnSaveLoaded()
{
    SetZ(0);
}

int WaterOil::GetCement() const { return save->cemented; }

void WaterOil::UpdateState()
{
    SetShown(oil1, true);
    SetShown(oil2, true);
    SetShown(cementFill, GetSealed());
    // Past this point the opacities are set outright, which would make a layer jump in the middle
    // of its fade.
    if (fadeIn)
        return;
    // Sealing removes only the first layer. The second stays until the reservoir is finished, and
    // without a reservoir set it stays for good.
    SetOpacity(oil1, GetSealed() ? 0 : 1);
    if (!reservoir || !reservoir->GetHasFinished())
        return;
    SetOpacity(oil2, 0);
    DisablePointOfInterest(true);
}

// Calling it again during a fade starts over from nothing.
void WaterOil::FadeIn()
{
    Object().SetActive(true);
    SetOpacity(oil1, 0);
    SetOpacity(oil2, 0);
    percentage = 0;
    fadeIn = true;
}

std::string WaterOil::Introduction() const
{
    return GetSealed() && reservoir ? reservoir->Introduction() : InteractiveObject::Introduction();
}

void WaterOil::Update()
{
    if (!fadeIn)
        return;
    // Gains 1 in ten seconds, so the whole fade takes twenty. At 1.5 the first layer is full and
    // the second half visible.
    percentage += 0.1f * Time::DeltaTime();
    SetOpacity(oil1, percentage);
    SetOpacity(oil2, percentage - 1);
    if (percentage < 2)
        return;
    // Must be cleared before UpdateState, which would otherwise return early. If the crack was
    // sealed during the fade, the first layer vanishes here.
    fadeIn = false;
    UpdateState();
}

std::span<const Taking> WaterOil::Takings() const
{
    static constexpr Taking rows[] = {Takes<&WaterOil::CementWanted, &WaterOil::FillCrack>("cement_resource", "oilwaterFillCrack")};
    return rows;
}

// Serves as the test in Takings: 2, then 1, then 0, when no more cement is wanted.
int WaterOil::CementWanted() const { return cementNeeded - GetCement(); }

void WaterOil::FillCrack() { AdvanceState(nullptr); }

bool WaterOil::AdvanceState(Villager*)
{
    // Keeps the count from rising above cementNeeded.
    if (GetSealed())
        return true;
    ++save->cemented;
    Save();
    UpdateState();
    if (reservoir)
        reservoir->UpdateState();
    return true;
}

std::span<const Field> TopPond::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(TopPond, "green", green)};
    return fields;
}

void TopPond::OnSetup()
{
    EventManager::Game::FlagTriggered.Subscribe(this, &TopPond::HandleTrigger);
}

// The second argument is ignored: the pond turns green on each such trigger, and doing so twice
// changes nothing.
void TopPond::HandleTrigger(const std::string& trigger, bool)
{
    if (trigger == "greenPond" && mySprite)
        mySprite->colour = green;
}
