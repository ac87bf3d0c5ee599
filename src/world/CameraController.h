#pragma once
#include "engine/core/Component.h"
#include "engine/math/Rect.h"

class Camera;
struct Touch;

// Moves the camera over the island: the player drags, flicks and pinches; scripted scenes pan and zoom
// it to a target, shake it and lock it against the player. The view stays inside the island's caps.
// It sits on the rig, whose place is the pan; the main camera hangs below and carries the shake.
// Without an island every operation answers neutrally.
class CameraController : public Component
{
public:
    static CameraController* Instance();
    static bool Exists() { return static_cast<bool>(s_instance); }
    static Camera* MainCamera();
    static SceneObject* MainCameraTransform(); // the rig

    // ---- Zoom: 1 shows 640 units from bottom to top, 2 half of it
    static float GetZoom();
    static bool SetZoom(float zoom); // true when the island's size did not allow it
    static void SetupZoom(float defaultOrtho, float minScale, float maxScale);
    static void SetupZoom(float minScale, float maxScale);
    static void CameraScale(int scaleBy);

    // ---- The player's fingers, in pixels; nothing while locked
    static void WorldMove(Vector2 delta, bool resetZoomTarget);
    static void WorldSlide(Vector2 delta);
    static void StopGlide();
    static void ScaleByTouch(const Touch& touch1, const Touch& touch2);

    // ---- Scripted scenes
    static void SetPosition(const Vector3& position);
    static void SetTarget(const Vector3& position);
    static void SetTarget(const Vector3& position, float zoom);
    static void SetZoomTarget(float zoom);
    static void WorldTranslate(float x, float y, float z);
    static void SetCameraLock(bool locked);
    static bool IsCameraLocked();
    static bool TargetActive();
    static bool TargetActive(float threshold); // still farther away than this

    // ---- Shakes
    static void CameraShake(float radius); // until told otherwise
    static void CameraShakeRolloff(float radius, float rolloff);
    static void CameraShakeTimed(float radius, float time, float rolloff);
    static void StopCameraShake();

    // ---- Bounds
    static Rect GetWorldBounds();
    static Rect GetCameraBounds();

    void Awake() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();

private:
    static inline Ref<CameraController> s_instance;
    float leftcap = 2034;
    float rightcap = 8250;
    float topcap = 905;
    float bottomcap = -1044;
};
