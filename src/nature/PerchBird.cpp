/*
 * Gives large birds a perch and a height that eases between standing and flying. A derived bird
 * calls Pauses first in a frame, which advances the height and the wait, and then FlyTo or
 * FlyToPerch for one more step. The present height is worked out from m_isUp, m_lastHeight and
 * m_heightAnim, and ShowHeight passes it on to figure, animator and shadow.
 */
#include "nature/PerchBird.h"

#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/figure/FigureRenderer.h"
#include "engine/time/Time.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"

namespace
{
constexpr float flySpeed = 72; // world units a second
constexpr float flyingHeight = 40;
}

std::span<const Field> PerchBird::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Pet),
        FIELD(PerchBird, "perchOffset", perchOffset),
    };
    return fields;
}

void PerchBird::OnSetup()
{
    Pet::OnSetup();
    // The perch is measured from the place in the scene, so this must come before MoveTo changes
    // that.
    m_perch = Place() + perchOffset;
    autoSetZOnAwake = false; // it stands before its perch
    MoveTo(m_perch);
    ShowHeight();
}

// ---- Height

float PerchBird::Height() const
{
    const float goal = m_isUp ? flyingHeight : 0;
    // Rising from 0, this gives 40 - 40 = 0 while m_heightAnim is 1, and 40 when it is 0.
    return goal + (m_lastHeight - goal) * (1 - Utils::Smooth01(1 - m_heightAnim));
}

void PerchBird::SetHeight(bool up)
{
    if (m_isUp == up)
        return;
    // Read before the goal and the timer change: a bird that turns back at 15 then sinks from 15
    // instead of jumping.
    m_lastHeight = Height();
    m_heightAnim = 1;
    m_isUp = up;
}

void PerchBird::ShowHeight()
{
    const float height = Height();
    if (m_figure)
        m_figure->Object().SetLocalPosition({0, height, 0});
    // Its wings stay open until it stands.
    if (m_animator)
        m_animator->SetFloat("Height", height);
    SpriteRenderer* shadow = m_shadow ? m_shadow->Get<SpriteRenderer>() : nullptr;
    if (!shadow)
        return;
    const float size = 1 + height / flyingHeight;
    m_shadow->SetLocalScale({size, size, 1});
    // What sits on the perch casts none on the ground far below, so it fades on the last steps of the way there.
    constexpr float nearby = 36;
    const float away = std::min((m_perch - Place()).Length() / nearby, 1.0f);
    const float faded = height / (2 * flyingHeight);
    // Standing gives 0 on the perch and 1 far from it; full height gives 0.5 anywhere. Halfway up,
    // at 20, it runs from 0.25 to 0.75.
    shadow->colour.a = faded + (1 - 2 * faded) * away;
    m_shadow->SetLocalPosition({0, -height * away - perchOffset.y * (1 - away), m_shadow->LocalPosition().z});
}

bool PerchBird::Pauses()
{
    // The height goes on changing during a wait, so this stays above the early return.
    m_heightAnim = std::max(0.0f, m_heightAnim - Time::DeltaTime());
    ShowHeight();
    UpdateInterestRectPositionOnly();
    if (waitTime <= 0)
        return false;
    waitTime = std::max(0.0f, waitTime - Time::DeltaTime());
    return true;
}

// ---- Ways

void PerchBird::SetFlying(bool flying)
{
    if (!m_animator || m_animator->GetBool("Fly") == flying)
        return;
    m_animator->SetBool("Fly", flying);
    waitTime = 0.5f;
}

void PerchBird::Face(Vector2 goal)
{
    if (m_figure)
        m_figure->flipX = goal.x > Place().x; // figures look left
}

void PerchBird::FlyTo(Vector2 goal)
{
    perching = false;
    depthOffset = -10;
    Face(goal);
    SetHeight(true);
    SetFlying(true);
    MoveToward(goal, flySpeed);
}

void PerchBird::FlyToPerch()
{
    if (!IsNear(m_perch, 4))
        return FlyTo(m_perch);
    perching = true;
    depthOffset = -10;
    MoveTo(m_perch);
    SetHeight(false);
    if (!m_animator)
        return;
    m_animator->SetFloat("Speed", 0);
    // Set directly and not through SetFlying, so landing starts no pause.
    m_animator->SetBool("Fly", false);
}

void PerchBird::Fidget()
{
    if (RandomController::GetBool(0.005f) && m_animator)
        m_animator->SetTrigger(RandomController::GetBool() ? "Yawn" : "Peck");
}
