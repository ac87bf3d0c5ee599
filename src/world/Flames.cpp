/*
 * Turns the running time plus an offset taken from the object's place into one of six steps, and
 * changes the picture only when the step changes.
 */
#include "world/Flames.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"

REGISTER_COMPONENT(Flames);

void Flames::Awake()
{
    m_picture = Object().Get<SpriteRenderer>();
    m_name = m_picture ? m_picture->sprite : "";
    const Vector3 place = Object().Position();
    m_phase = std::fmod(place.x * 0.37f + place.y * 0.11f, 10.0f);
}

void Flames::Update()
{
    constexpr float turnsASecond = 7;
    constexpr int order[] = {0, 1, 2, 1, 0, 2}; // the second half mirrored
    constexpr int count = static_cast<int>(std::size(order));
    // At 2 seconds with phase 0, 14 % 6 gives step 2, "_2" unmirrored; step 4 is the plain picture
    // mirrored.
    const int turn = static_cast<int>((std::fmod(Time::Running(), 10000) + m_phase) * turnsASecond) % count;
    if (!m_picture || turn == m_shown)
        return;
    m_shown = turn;
    m_picture->flipX = turn >= count / 2;
    m_picture->sprite = order[turn] == 0 ? m_name : m_name + "_" + std::to_string(order[turn]);
}
