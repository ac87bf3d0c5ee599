#pragma once
#include "devtools/toolkit/FloatingWindow.h"
#include "foundation/GameScenes.h"

class Camera;
class ScopixCameraController;
class ScopixInputController;

// Another look at the world, in a window: the player's own view stays where it is. What is touched in the picture
// is touched in the world.
class SceneView final : public Scopix::FloatingWindow
{
public:
    // Opens a new one among the windows of that region. It is gone when it is closed.
    static SceneView* Add(SceneObject* region);

    void Start() override;
    void Update() override;
    void OnEnable() override { ShowCamera(true); }
    void OnDisable() override { ShowCamera(false); }
    void OnDestroy() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnScroll(PointerEvent& event, float notches) override;

protected:
    void DrawContent() override;
    void HandleCloseEnd() override { Object().Destroy(); }
    void HandleFocusChanged(bool focussed) override;
    bool HandleDrag() override { return !m_holdsPicture; }

private:
    void HandleLoad(GameScenes, GameScenes);
    void ShowCamera(bool shown);
    void FitPicture();
    void DrawBars(const Rect& picture);

    Ref<Camera> m_camera;
    Ref<ScopixCameraController> m_cameraController;
    Ref<ScopixInputController> m_inputController;
    bool m_holdsPicture = false; // the pointer went down there
};
