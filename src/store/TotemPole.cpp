/*
 * Shows a pole's share of the totems and moves it out of the ground. Sink lowers the holder by the
 * full depth behind the mask, and Rise brings it back to its resting height in two seconds and
 * takes the mask away. Sink comes first, or the pole would stand in full view until its rise
 * begins.
 */
#include "store/TotemPole.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/RandomController.h"
#include "presentation/EffectsController.h"
#include "world/CameraController.h"

REGISTER_COMPONENT(TotemPole);

std::span<const Field> TotemPole::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TotemPole, "totems", m_totems),
        FIELD(TotemPole, "holder", m_holder),
        FIELD(TotemPole, "mask", m_mask),
        FIELD(TotemPole, "depth", m_depth),
    };
    return fields;
}

void TotemPole::Awake() { SetShown(m_mask, false); }

void TotemPole::Show(std::span<const std::string> totems)
{
    for (size_t i = 0; i < m_totems.size(); ++i)
    {
        // Two totems on three places: the lowest place shows the second, the middle one the first,
        // and the top is hidden.
        const bool isTaken = i < totems.size();
        m_totems[i]->Object().SetActive(isTaken);
        if (isTaken)
            m_totems[i]->sprite = "Totems-" + totems[totems.size() - 1 - i];
    }
}

void TotemPole::Sink()
{
    SetShown(m_mask, true);
    m_holder->SetLocalPosition({0, -m_depth, m_holder->LocalPosition().z});
}

Routine TotemPole::Rise()
{
    constexpr double seconds = 2;
    SetShown(m_mask, true);
    CameraController::CameraShakeRolloff(8, 0.8f);
    EffectsController::Spawn("RockTopple", m_mask ? m_mask->Position() : Object().Position());
    const double start = Time::Running();
    for (float done = 0; done < 1; co_await NextFrame())
    {
        done = std::min(static_cast<float>((Time::Running() - start) / seconds), 1.0f);
        // The shaking fades as the pole comes up. At the end both it and the remaining depth are
        // zero, so the holder stops exactly at rest.
        const Vector2 jitter = RandomController::GetVec2({2, 2}, {-2, -2}) * (1 - done);
        m_holder->SetLocalPosition({jitter.x, -m_depth * (1 - done) + jitter.y, m_holder->LocalPosition().z});
    }
    SetShown(m_mask, false);
}
