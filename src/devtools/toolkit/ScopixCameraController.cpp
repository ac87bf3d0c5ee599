/*
 * Moves and zooms a camera within world bounds, by drags, glides, scroll bars, pinches and flights
 * to a target. Place and SetPlace keep the shake offset apart from the true place, and a move ends
 * in CapWorldBounds, which corrects the place and tells CameraUpdated. Zoom is held as the
 * camera's half height; the limits from SetupZoom are for a viewport of full screen height, and
 * m_rectScale converts them to the current one. Update advances the flight and then the glide, a
 * step each frame, while shaking runs as a routine of its own.
 */
#include "devtools/toolkit/ScopixCameraController.h"

#include "engine/core/Random.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "foundation/Utils.h"

REGISTER_COMPONENT(ScopixCameraController);

namespace
{
constexpr float zoomStep = 15; // of a flight, a frame
constexpr float arrivalRange = 1;
constexpr float capShift = 50; // a target beyond the bounds counts as reached
constexpr float smoothTime = 0.15f;
constexpr double stayTime = 2;

// An empty range gives 0 instead of a division by zero, and a value outside the range gives 0 or
// 1.
float PartOf(float value, float from, float to)
{
    return to == from ? 0 : std::clamp((value - from) / (to - from), 0.0f, 1.0f);
}

// Returns the target itself once it is within a step, so callers may compare the result with ==.
// With a step of 15, 580 goes to 595 and then to exactly 600.
float Approach(float value, float target, float step)
{
    return std::abs(target - value) <= step ? target : value + std::copysign(step, target - value);
}

// Critically damped: arrives without swinging over.
float SmoothDamp(float value, float target, float& velocity, float seconds)
{
    const float omega = 2 / smoothTime, x = omega * seconds;
    // The polynomial approximates exp(x) and stays positive, so decay lies between 0 and 1 even
    // for a long frame.
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float change = value - target, temporary = (velocity + omega * change) * seconds;
    velocity = (velocity - omega * temporary) * decay;
    const float next = target + (change + temporary) * decay;
    // While next is still short of the target it is returned as it is. Once it reaches or passes
    // the target, the value is set on it and the velocity dropped.
    if ((target > value) != (next > target))
        return next;
    velocity = 0;
    return target;
}

bool IsNear(Vector2 a, Vector2 b, float range)
{
    return std::abs(a.x - b.x) < range && std::abs(a.y - b.y) < range;
}
}

std::span<const Field> ScopixCameraController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ScopixCameraController, "cap", m_cap),
        FIELD(ScopixCameraController, "outerCap", m_outerCap),
        FIELD(ScopixCameraController, "left", m_leftCap),
        FIELD(ScopixCameraController, "right", m_rightCap),
        FIELD(ScopixCameraController, "top", m_topCap),
        FIELD(ScopixCameraController, "bottom", m_bottomCap),
    };
    return fields;
}

void ScopixCameraController::Awake()
{
    m_mainCamera = Object().Get<Camera>();
}

// The place without the shake. Code that works from the object's own position instead would take
// the offset for real movement and add it again through SetPlace.
Vector2 ScopixCameraController::Place() const
{
    return Vector2(Object().Position()) - m_shakeOffset;
}

void ScopixCameraController::SetPlace(Vector2 place)
{
    const Vector2 shown = place + m_shakeOffset;
    Object().SetPosition({shown.x, shown.y, Object().Position().z});
}

float ScopixCameraController::HalfWidth(float viewSize) const
{
    return viewSize * m_mainCamera->Aspect();
}

float ScopixCameraController::UnitsPerPixel() const
{
    // Half the view in units over half the viewport in pixels: a half height of 300 on 600 pixels
    // gives 1. The lower bound of 1 keeps an empty viewport from dividing by zero.
    return m_mainCamera->halfHeight / std::max(m_mainCamera->PixelRect().height / 2, 1.0f);
}

// ---- Bounds

Rect ScopixCameraController::GetWorldBounds() const
{
    return Rect::FromCentre({(m_leftCap + m_rightCap) / 2, (m_topCap + m_bottomCap) / 2}, {std::abs(m_rightCap - m_leftCap), std::abs(m_topCap - m_bottomCap)});
}

Vector2 ScopixCameraController::Capped(Vector2 place, float halfWidth, float halfHeight) const
{
    // Inside the view stays in the bounds; outside it goes on touching them.
    const float side = m_outerCap ? -1.0f : 1.0f;
    // With bounds from 0 to 1000 and a half view of 200, a place of 1100 becomes 800 inside, where
    // the view's edge meets the bound. Outside, the sign turns, and the same place is left alone
    // up to 1200.
    const auto capped = [side](float value, float half, float low, float high) {
        return value + half * side > high ? high - half * side : value - half * side < low ? low + half * side : value;
    };
    return m_cap ? Vector2{capped(place.x, halfWidth, m_leftCap, m_rightCap), capped(place.y, halfHeight, m_bottomCap, m_topCap)} : place;
}

// Tells CameraUpdated even if the place was already within the bounds or capping is off. The shake
// offset is not capped, so a shaking view may briefly show what lies beyond.
void ScopixCameraController::CapWorldBounds()
{
    SetPlace(Capped(Place(), HalfWidth(m_mainCamera->halfHeight), m_mainCamera->halfHeight));
    if (CameraUpdated)
        CameraUpdated();
}

// Works out where a view of half height zoom would end up, without moving the camera, though
// CameraUpdated is still called.
Vector2 ScopixCameraController::Cap(Vector2 target, float zoom)
{
    const Vector2 place = Capped(target, HalfWidth(zoom), zoom);
    if (CameraUpdated)
        CameraUpdated();
    return place;
}

// Changes only the rule; the camera stays where it is until the next CapWorldBounds.
void ScopixCameraController::SetCap(bool capped, bool outerCap)
{
    m_cap = capped;
    m_outerCap = outerCap;
}

void ScopixCameraController::SetWorldBounds(float left, float right, float top, float bottom, bool outerCap)
{
    m_leftCap = left;
    m_rightCap = right;
    m_topCap = top;
    m_bottomCap = bottom;
    SetCap(true, outerCap);
    CapWorldBounds();
}

// ---- Zoom

void ScopixCameraController::UpdateNewRect()
{
    const float height = m_mainCamera->PixelRect().height;
    if (height <= 0)
    {
        m_rectScale = 1;
        return;
    }
    // Multiplying by the new scale over the old keeps a world unit at the same size on the screen.
    // If the viewport shrinks from the full height to 0.75 of it, a half height of 400 becomes
    // 300.
    const float scale = height / Screen::Size().y;
    m_mainCamera->halfHeight *= scale / m_rectScale;
    m_rectScale = scale;
}

float ScopixCameraController::GetZoom() const
{
    return m_defaultOrtho / m_mainCamera->halfHeight;
}

void ScopixCameraController::SetupZoom(float minScale, float maxScale)
{
    m_maxSize = m_defaultOrtho / minScale;
    if (const Vector2 size = GetWorldBounds().Size(); m_cap && size.x > 0 && size.y > 0)
    {
        // The tighter side limits the view. Bounds of 1600 by 1200 with an aspect of 2 give 1600 *
        // 0.5 / 2 = 400, a view just as wide as the bounds. Outside, the view may grow to four
        // times that.
        const float part = m_outerCap ? 2 : 0.5f, aspect = m_mainCamera->Aspect();
        m_maxSize = std::min(m_maxSize, aspect >= size.x / size.y ? size.x * part / aspect : size.y * part);
    }
    m_minSize = m_defaultOrtho / maxScale;
    CapWorldBounds();
}

void ScopixCameraController::SetupZoom(int defaultOrtho, float minScale, float maxScale)
{
    m_defaultOrtho = m_mainCamera->halfHeight = static_cast<float>(defaultOrtho);
    SetupZoom(minScale, maxScale);
    m_mainCamera->halfHeight *= m_rectScale;
}

void ScopixCameraController::PinchToScale(const Touch& a, const Touch& b)
{
    const float length = Distance(a.position, b.position), before = Distance(a.position - a.delta, b.position - b.delta);
    if (IsCameraLocked() || !m_canZoomWithTouch || length <= 0)
        return;
    // The limits are unscaled, so the half height is divided by m_rectScale before the clamp and
    // multiplied after it. Fingers going from 200 to 250 apart multiply it by 0.8, which zooms in.
    m_mainCamera->halfHeight = std::clamp(m_mainCamera->halfHeight / m_rectScale * before / length, m_minSize, m_maxSize) * m_rectScale;
    CapWorldBounds();
}

void ScopixCameraController::CameraScale(int scaleBy)
{
    if (IsCameraLocked() || !m_canZoomWithTouch)
        return;
    // scaleBy is added to the unscaled half height, so a positive value zooms out.
    m_mainCamera->halfHeight = std::clamp(m_mainCamera->halfHeight / m_rectScale + static_cast<float>(scaleBy), m_minSize, m_maxSize) * m_rectScale;
    CapWorldBounds();
}

void ScopixCameraController::SetZoom(float zoom)
{
    // A default of 600 and a zoom of 2 give a half height of 300, before scaling. The limits from
    // SetupZoom are not applied here.
    m_mainCamera->halfHeight = m_defaultOrtho / zoom * m_rectScale;
    CapWorldBounds();
}

void ScopixCameraController::SetZoomPercent(float zoom)
{
    // 0 is the closest view and 1 the widest, the same direction as GetZoomPercent.
    m_mainCamera->halfHeight = (m_minSize + (m_maxSize - m_minSize) * std::clamp(zoom, 0.0f, 1.0f)) * m_rectScale;
    CapWorldBounds();
}

float ScopixCameraController::GetZoomPercent() const
{
    return PartOf(m_mainCamera->halfHeight, m_minSize * m_rectScale, m_maxSize * m_rectScale);
}

// ---- Moving

void ScopixCameraController::WorldTranslate(int x, int y, int z)
{
    const Vector3 place = Object().Position();
    Object().SetPosition({place.x + static_cast<float>(x), place.y + static_cast<float>(y), place.z + static_cast<float>(z)});
    CapWorldBounds();
}

void ScopixCameraController::WorldMove(Vector2 delta)
{
    if (IsCameraLocked())
        return;
    // The delta is in pixels. It is subtracted so that the world follows the pointer while the
    // camera goes the other way.
    SetPlace(Place() - delta * UnitsPerPixel());
    CapWorldBounds();
}

void ScopixCameraController::WorldSlide(Vector2 delta)
{
    if (IsCameraLocked())
        return;
    m_cameraGlide = true;
    // Only the speed is set here, in units for each frame; Update does the moving.
    m_cameraGlideVector = delta * -UnitsPerPixel();
    CapWorldBounds();
}

void ScopixCameraController::MoveCameraToLoc(Vector2 position)
{
    SetPlace(position);
    CapWorldBounds();
}

// Ignored while another flight is under way, so the origin to return to is not overwritten
// halfway. A running glide is ended, as it would pull against the flight.
void ScopixCameraController::ZoomAndCenterOnUnit(Vector2 position, float zoomInto, bool backOut)
{
    if (m_flight != Flight::None)
        return;
    m_cameraGlide = false;
    m_flight = Flight::Approach;
    m_flightTarget = position;
    m_flightZoom = m_defaultOrtho / zoomInto;
    m_flightOrigin = Place();
    m_originZoom = m_mainCamera->halfHeight;
    m_flightVelocity = {};
    m_zoomBackOut = backOut;
}

void ScopixCameraController::StepTo(Vector2 target)
{
    // A frame without elapsed time still counts as a tiny step.
    const float seconds = std::max(Time::DeltaTime(), 0.0001f);
    const Vector2 place = Place();
    SetPlace({SmoothDamp(place.x, target.x, m_flightVelocity.x, seconds), SmoothDamp(place.y, target.y, m_flightVelocity.y, seconds)});
}

void ScopixCameraController::StepFlight()
{
    float& zoom = m_mainCamera->halfHeight;
    const Vector2 before = Place();
    if (m_flight == Flight::Approach)
    {
        zoom = Approach(zoom, m_flightZoom, zoomStep);
        StepTo(m_flightTarget);
        // Taken before capping, so that a difference afterwards shows that the bounds held the
        // camera back. Without this test a target out of reach would keep the flight going for
        // ever.
        const Vector2 wanted = Place();
        CapWorldBounds();
        const bool isStopped = Place() != wanted && IsNear(Place(), before, capShift);
        // Both the zoom and the place must have arrived. The zoom goes in fixed steps, so from 600
        // to 300 it takes 20 frames, however near the target is.
        if (zoom != m_flightZoom || (!IsNear(before, m_flightTarget, arrivalRange) && !isStopped))
            return;
        m_flight = m_zoomBackOut ? Flight::Stay : Flight::None;
        m_stayStart = Utils::realtimeSinceStartup();
        if (!m_zoomBackOut)
            MoveCameraToLoc(m_flightTarget);
    }
    else if (m_flight == Flight::Stay)
    {
        if (Utils::realtimeSinceStartup() - m_stayStart >= stayTime)
            m_flight = Flight::Return;
    }
    else
    {
        if (zoom < m_originZoom)
            zoom = Approach(zoom, m_originZoom, zoomStep);
        StepTo(m_flightOrigin);
        CapWorldBounds();
        if (zoom == m_originZoom && IsNear(before, m_flightOrigin, arrivalRange))
            m_flight = Flight::None;
    }
}

void ScopixCameraController::Update()
{
    constexpr float slowing = 0.8f;
    if (m_flight != Flight::None)
        StepFlight();
    if (!m_cameraGlide)
        return;
    // A glide starting at 10 units moves 8, then 6.4, and so on, until both parts are below 1.
    // That takes 11 frames and covers about 37 units, if no bound is in the way.
    m_cameraGlideVector = m_cameraGlideVector * slowing;
    SetPlace(Place() + m_cameraGlideVector);
    CapWorldBounds();
    m_cameraGlide = !IsNear(m_cameraGlideVector, {}, 1);
}

// ---- Shaking

void ScopixCameraController::CameraShakeEffect(float intensity, float lapse, int counts, float falloff)
{
    StopShakeEffect();
    m_shake = StartRoutine(Shake(intensity, lapse, counts, falloff));
}

void ScopixCameraController::StopShakeEffect()
{
    m_shake.Stop();
    // Read while the old offset is still set; clearing the offset first would leave the camera
    // displaced by the last jolt.
    const Vector2 place = Place();
    m_shakeOffset = {};
    SetPlace(place);
}

Routine ScopixCameraController::Shake(float intensity, float lapse, int counts, float falloff)
{
    constexpr float farthest = 100;
    // With an intensity of 10, a falloff of 4 and 5 counts, the reach is 10, 6 and 2, and then the
    // intensity is below zero and the shaking ends after three jolts.
    for (int count = 0; count < counts && intensity > 0; ++count, intensity -= falloff)
    {
        // Read afresh for each jolt, so that moves made while the routine waits are kept.
        const Vector2 place = Place();
        const float reach = std::min(intensity, farthest);
        m_shakeOffset = {Random::Single(-reach, reach), Random::Single(-reach, reach)};
        SetPlace(place);
        co_await Seconds(lapse);
    }
    const Vector2 place = Place();
    m_shakeOffset = {};
    SetPlace(place);
}

// ---- Scroll bars

float ScopixCameraController::ScrollXSize() const
{
    // The share of the bounds' width that is in view, at most 1.
    return PartOf(2 * HalfWidth(m_mainCamera->halfHeight), 0, m_rightCap - m_leftCap);
}

float ScopixCameraController::ScrollYSize() const
{
    return PartOf(2 * m_mainCamera->halfHeight, 0, m_topCap - m_bottomCap);
}

float ScopixCameraController::ScrollXPercent() const
{
    // range is how far the centre can travel. Bounds from 0 to 1000 and a half view of 200 leave
    // 600, so a place of 350 gives (350 - 200) / 600 = 0.25.
    const float half = HalfWidth(m_mainCamera->halfHeight), range = m_rightCap - m_leftCap - 2 * half;
    return range == 0 ? 0 : (Place().x - m_leftCap - half) / range;
}

float ScopixCameraController::ScrollYPercent() const
{
    const float half = m_mainCamera->halfHeight, range = m_topCap - m_bottomCap - 2 * half;
    return range == 0 ? 0 : (Place().y - m_bottomCap - half) / range;
}

void ScopixCameraController::SetScrollXPercent(float value)
{
    const float half = HalfWidth(m_mainCamera->halfHeight);
    // The inverse of ScrollXPercent: 600 * 0.25 + 200 is 350 again. Capping afterwards corrects
    // values outside 0 to 1 when the view is kept inside.
    SetPlace({m_leftCap + (m_rightCap - m_leftCap - 2 * half) * value + half, Place().y});
    CapWorldBounds();
}

void ScopixCameraController::SetScrollYPercent(float value)
{
    const float half = m_mainCamera->halfHeight;
    // 0 is the bottom of the bounds and 1 the top, as in ScrollYPercent.
    SetPlace({Place().x, (m_topCap - m_bottomCap - 2 * half) * value + m_bottomCap + half});
    CapWorldBounds();
}
