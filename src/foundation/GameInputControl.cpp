#include "foundation/GameInputControl.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(GameInputControl);

std::span<const Field> GameInputControl::Fields()
{
    static constexpr Field fields[] = {
        FIELD(GameInputControl, "dragThreshold", m_dragThreshold),
        FIELD(GameInputControl, "worldMask", m_worldMask),
        FIELD(GameInputControl, "worldNotMask", m_worldNotMask),
        FIELD(GameInputControl, "uiMask", m_uiMask),
    };
    return fields;
}

void GameInputControl::CancelInput()
{
    if (m_touchInfo.isActive)
        EndTouch({});
}

void GameInputControl::BeginTouch(Vector2) {}
void GameInputControl::MoveTouch(Vector2, Vector2) {}
void GameInputControl::EndTouch(Vector2) { m_touchInfo = {}; }
void GameInputControl::Update() {}
