#pragma once
#include "foundation/GameInputControl.h"

class LayoutRect;
class ScopixCameraController;

// Leads touches on a picture of the world to the objects that it shows, as the village does on the screen, and else
// moves its camera. Objects also hear here:
//
//     HoverStart(), HoverEnd()  the pointer comes and goes, without a touch
//     TouchEnd()                a touch ends on the object, wherever it began
class ScopixInputController final : public GameInputControl
{
public:
    void SetCameraRegion(LayoutRect& region);
    void SetHoverEvents(bool enabled) { m_hoverEvents = enabled; }
    // A touch that is under way ends there.
    void ToggleTouch(bool allowInput);
    bool TouchLocked() const { return !m_allowTouch; }
    bool IsInRegion(Vector2 position) const;

    // Positions and movements in pixels of the screen.
    void BeginTouch(Vector2 position);
    void MoveTouch(Vector2 position, Vector2 movement);
    void EndTouch(Vector2 position, Vector2 movement);
    void MoveHover(Vector2 position);

    void Awake() override;
    void Update() override;
    void OnDisable() override { ToggleTouch(false); }

private:
    Vector2 ToWorld(Vector2 position) const;
    SceneObject* ObjectAt(Vector2 position) const;

    Ref<Camera> m_worldCamera;
    Ref<ScopixCameraController> m_cameraController;
    Ref<LayoutRect> m_cameraRegion; // shows the picture; none: the camera fills the screen
    Ref<SceneObject> m_objectHover;
    bool m_allowTouch = true;
    bool m_hoverEvents = false;
};
