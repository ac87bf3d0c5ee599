#pragma once
#include "engine/core/Component.h"
#include "engine/math/Rect.h"

#include <optional>

class Camera;
struct Touch;

// Moves the camera over the island: the player drags, flicks and pinches; scripted scenes pan and zoom
// it to a target, shake it and lock it against the player. The view stays inside the island's caps.
// It sits on the rig, whose place is the pan; the main camera hangs below and carries the shake.
// Without an island every operation answers neutrally.
class CameraController : public Component
{
public:
    static CameraController* Instance() { return s_instance.Get(); }
    static bool Exists() { return static_cast<bool>(s_instance); }
    static Camera* MainCamera();
    static SceneObject* MainCameraTransform(); // the rig

    // ---- Zoom: 1 shows 640 units from bottom to top, 2 half of it
    static float GetZoom();
    static bool SetZoom(float zoom); // true when the island's size did not allow it
    static void SetupZoom(float defaultOrtho, float minScale, float maxScale);
    static void SetupZoom(float minScale, float maxScale);
    static void CameraScale(int scaleBy); // in units of half the view's height

    // ---- The player's fingers, in pixels; nothing while locked
    static void WorldMove(Vector2 delta, bool resetZoomTarget);
    static void WorldSlide(Vector2 delta); // glides on
    static void StopGlide();
    static void ScaleByTouch(const Touch& touch1, const Touch& touch2);
    static void ScaleByWheel(Vector2 pointer, float notches); // what lies under the pointer stays there

    // ---- Scripted scenes
    static void SetPosition(const Vector3& position);
    // Where to look for somebody at this place: from the southern beach a little inland, since the sea shows little.
    static Vector2 ViewOf(const Vector3& person);
    static void SetTarget(const Vector3& position);
    static void SetTarget(const Vector3& position, float zoom);
    static void SetZoomTarget(float zoom);
    static void WorldTranslate(float x, float y, float z);
    static void SetHeadroom(float height); // how far the view may go up above the island; 0 in play
    // Counted: everybody gives back the lock that was taken.
    static void SetCameraLock(bool locked);
    static bool IsCameraLocked();
    static bool TargetActive();
    static bool TargetActive(float threshold); // still farther away than this

    // ---- Shakes (CameraShakes.cpp). The roll-off is what remains of the radius at each new stroke.
    static void CameraShake(float radius); // until told otherwise
    static void CameraShakeRolloff(float radius, float rolloff);
    static void CameraShakeTimed(float radius, float time, float rolloff);
    static void StopCameraShake();

    // ---- Bounds
    static Rect GetWorldBounds();
    static Rect GetCameraBounds();

    void Awake() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    void SetupCameras();
    void FitZoom();
    void SetSize(float size);
    float UnitsPerPixel() const;
    void MoveRig(Vector2 by);
    void CapWorldBounds(bool& hitX, bool& hitY);
    void CapWorldBounds();
    void Aim(std::optional<Vector2> place, std::optional<float> zoom);
    void EndPan();
    void EndZoom();
    void ClearTargets();
    void ReportLock();
    void StepPan(float seconds);
    void StepZoom(float seconds);
    void StepGlide();
    void StepShake(float seconds);
    void BeginShake(float radius, float time, float rolloff);
    void EndShake();

    static inline Ref<CameraController> s_instance;

    Ref<Camera> mainCamera;
    float defaultOrtho = 320;
    float minOrtho = 0;
    float maxOrtho = 0;
    float minScale = 0;
    float maxScale = 0;
    Vector2 screenSize; // for which the limits were made
    Vector2 lastTouch1;
    Vector2 lastTouch2;
    bool cameraGlide = false;
    Vector2 cameraGlideVector; // a frame
    float leftcap = 2034;
    float rightcap = 8250;
    float topcap = 905;
    float headroom = 0;
    float bottomcap = -1044;
    float beachTop = -1044; // of the southern one
    Vector2 cameraTarget;
    float cameraTargetZoom = 0;
    bool cameraTargetActive = false;
    bool cameraTargetZoomActive = false;
    int cameraLocks = 0;
    bool reportedLock = false;

    float shakeRadius = 0; // 0: no shake
    float shakeAngle = 0;  // of the current stroke, in degrees
    float shakeStrokeTime = 0;
    float shakeStrokeLength = 0;
    Vector2 shakeStroke;
    float shakeTime = 0; // left; 0: no end, below 0: over
    float shakeRolloff = 1;
};
