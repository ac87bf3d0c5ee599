/*
 * Fills and dries a pond with the rain. Update notices when the rain crosses the threshold and
 * calls UpdateState, which stamps the ground at once, while m_filled fades the picture in or out
 * over the following frames. NotNow is the common gate for texts and gathering: it comes before
 * whatever the base class would say.
 */
#include "nature/PondWaterResource.h"

#include "engine/draw/SpriteRenderer.h"
#include "foundation/Utils.h"
#include "puzzles/SnakeNest.h"
#include "world/CollisionPrintShape.h"
#include "world/MapEffectsController.h"

REGISTER_COMPONENT(PondWaterResource);

namespace
{
bool IsWet()
{
    return MapEffectsController::RainAmount() >= 0.025f;
}
}

std::span<const Field> PondWaterResource::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(ResourceGatheringSpot),
        FIELD(PondWaterResource, "nest", nest),
        FIELD(PondWaterResource, "green", green),
    };
    return fields;
}

bool PondWaterResource::IsGreen() const
{
    return nest && nest->GetHasPoisoned() && !nest->GetHasAntidote();
}

void PondWaterResource::OnPropertiesLoaded()
{
    ResourceGatheringSpot::OnPropertiesLoaded();
    UpdateState();
}

bool PondWaterResource::CanCollect(Refusal& refusal) const
{
    if (!NotNow())
        return ResourceGatheringSpot::CanCollect(refusal);
    refusal = {NotNow(), "bad_action"};
    return false;
}

// Poison is checked before rain, so a green pond gives that reason even when it is dry. Null
// leaves the decision to the base class.
const char* PondWaterResource::NotNow() const { return IsGreen() ? "eSayGreenWaterPond" : IsWet() ? nullptr : "eSayNoRainPond"; }
std::string PondWaterResource::Introduction() const { return NotNow() ? Utils::Localize(NotNow()) : ResourceGatheringSpot::Introduction(); }

bool PondWaterResource::CanApplyGatherPotion()
{
    return !IsGreen() && IsWet();
}

void PondWaterResource::UpdateState()
{
    // Stands before the early return because the colour can change while the rain doesn't.
    ShowWater();
    if (water == IsWet())
        return;
    // Since water starts as true, a pond that loads in dry weather is stamped with dirt, and one
    // that loads in rain needs no stamp.
    water = IsWet();
    // Each change stamps the ground afresh.
    if (collisionPrintShape)
        collisionPrintShape->CustomPrint(water ? CollisionPrintShape::Replacements() : CollisionPrintShape::Replacements{{"shallow_water", "dirt"}});
}

void PondWaterResource::ShowWater()
{
    if (!mySprite)
        return;
    mySprite->SetEnabled(m_filled > 0);
    mySprite->colour = (IsGreen() ? green : Colour::White()).WithOpacity(m_filled);
}

void PondWaterResource::Update()
{
    if (water != IsWet())
        UpdateState();
    const float goal = water ? 1 : 0;
    if (m_filled == goal)
        return;
    constexpr float secondsToFill = 3;
    const float step = MapEffectsController::StepOfChange(secondsToFill);
    // The clamp ends exactly on the goal, so the equality test above can stop the change: at 0.98
    // with a step of 0.05, just 0.02 is added.
    m_filled += std::clamp(goal - m_filled, -step, step);
    ShowWater();
}
