/*
 * Shows a pet while its catalogue item is acquired, and gives derived animals a straight walk and
 * a figure that turns with it. OnSetup must run first: it looks up the figure, animator and
 * shadow, and records the place from which FaceMovement measures its first way.
 */
#include "nature/Pet.h"

#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/figure/FigureRenderer.h"
#include "engine/time/Time.h"
#include "persistence/GameSaveInventory.h"

std::span<const Field> Pet::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(PassiveCreature),
        FIELD(Pet, "m_catalogueItemID", m_catalogueItemID),
    };
    return fields;
}

bool Pet::GetHasBought() const { return GameSave::IsServerInventoryItemAcquired(m_catalogueItemID); }

void Pet::OnSetup()
{
    m_figure = Object().GetInChildren<FigureRenderer>(true);
    m_animator = Object().GetInChildren<StateMachine>(true);
    m_shadow = Object().FindChild("Shadow");
    m_lastPlace = Place();
}

bool Pet::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    return PassiveCreature::MeetsRequirement(villager, failure, defaultTrue) && Object().IsActive();
}

void Pet::SetPresent(bool present)
{
    if (Object().IsActiveSelf() != present)
        Object().SetActive(present);
}

bool Pet::MoveToward(Vector2 goal, float speed)
{
    const Vector2 way = goal - Place();
    const float step = speed * Time::DeltaTime();
    // At 72 units a second and 1/60 second a frame, the step is 1.2 units. A shorter rest ends
    // exactly on the goal, so nothing overshoots and a zero way is never normalized.
    const bool arrives = way.Length() <= step;
    MoveTo(arrives ? goal : Place() + way.Normalized() * step);
    return arrives;
}

void Pet::FaceMovement(const char* x, const char* y)
{
    // Only the direction counts: a move straight to the right gives 10 and 0 at any speed. The
    // exchange keeps the present place for the next call.
    const Vector2 way = (Place() - std::exchange(m_lastPlace, Place())).Normalized() * 10;
    if (m_figure && std::abs(way.x) > 0.1f)
        m_figure->flipX = way.x > 0; // figures look left
    if (!m_animator)
        return;
    m_animator->SetFloat(x, way.x);
    m_animator->SetFloat(y, way.y);
}
