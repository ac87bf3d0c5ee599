#pragma once
#include "engine/core/Component.h"
#include "engine/math/Rect.h"

class Camera;
struct Touch;

// Moves and zooms the camera of a scene view: by drags that glide on, by pinching, by fractions of scroll bars, and
// by flights to a point. The view size is half the height of what is seen.
class ScopixCameraController final : public Component
{
public:
    std::function<void()> CameraUpdated; // after each check of the bounds

    void UpdateNewRect(); // the picture has another size
    float GetZoom() const;
    void SetupZoom(float minScale, float maxScale);
    void SetupZoom(int defaultOrtho, float minScale, float maxScale);
    Rect GetWorldBounds() const;
    void CapWorldBounds();
    Vector2 Cap(Vector2 target, float zoom);
    void SetCap(bool capped, bool outerCap);
    void SetWorldBounds(float left, float right, float top, float bottom, bool outerCap);

    void PinchToScale(const Touch& a, const Touch& b);
    void CameraScale(int scaleBy);
    void SetZoom(float zoom);
    void SetZoomPercent(float zoom);
    float GetZoomPercent() const;
    void ZoomEnabled(bool allow) { m_canZoomWithTouch = allow; }

    void WorldTranslate(int x, int y, int z);
    void WorldMove(Vector2 delta); // screen pixels
    void WorldSlide(Vector2 delta);
    void StopGlide() { m_cameraGlide = false; }
    void MoveCameraToLoc(Vector2 position);
    void ZoomAndCenterOnUnit(Vector2 position, float zoomInto, bool backOut);
    void CameraShakeEffect(float intensity, float lapse, int counts, float falloff);
    void StopShakeEffect();

    // Along the bounds, from 0 to 1: how much is seen, and where.
    float ScrollXSize() const;
    float ScrollYSize() const;
    float ScrollXPercent() const;
    float ScrollYPercent() const;
    void SetScrollXPercent(float value);
    void SetScrollYPercent(float value);

    bool IsCameraLocked() const { return m_dontMoveOnTouch > 0; }
    void StopMapDrag() { ++m_dontMoveOnTouch; }
    void StartMapDrag() { m_dontMoveOnTouch = std::max(m_dontMoveOnTouch - 1, 0); }

    void Awake() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    enum class Flight
    {
        None,
        Approach,
        Stay,
        Return
    };
    Vector2 Place() const; // without the shake
    void SetPlace(Vector2 place);
    float HalfWidth(float viewSize) const;
    Vector2 Capped(Vector2 place, float halfWidth, float halfHeight) const;
    float UnitsPerPixel() const;
    void StepFlight();
    void StepTo(Vector2 target);
    Routine Shake(float intensity, float lapse, int counts, float falloff);

    Ref<Camera> m_mainCamera;
    float m_maxSize = 0, m_minSize = 0;
    float m_rectScale = 1; // the picture's height to that of the screen
    float m_defaultOrtho = 320;
    int m_dontMoveOnTouch = 0;
    bool m_cap = false, m_outerCap = false;
    float m_leftCap = 0, m_rightCap = 0, m_topCap = 0, m_bottomCap = 0;
    bool m_cameraGlide = false;
    Vector2 m_cameraGlideVector;
    bool m_canZoomWithTouch = true;

    Flight m_flight = Flight::None;
    Vector2 m_flightTarget, m_flightOrigin, m_flightVelocity;
    float m_flightZoom = 160, m_originZoom = 0;
    bool m_zoomBackOut = false;
    double m_stayStart = 0;

    Vector2 m_shakeOffset;
    RoutineHandle m_shake;
};
