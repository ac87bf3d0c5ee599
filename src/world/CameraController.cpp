/*
 * Carries the camera rig to its targets a little each frame, and tells listeners when a pan, a
 * zoom or the lock begins or ends. Aim sets the targets; Update steps a pan first, which takes a
 * zoom along, then a zoom alone, and lets a flick glide only when there is neither. EndPan and
 * EndZoom close a target, and ReportLock joins the counted locks with the running targets into one
 * state. Time is unscaled, so the camera doesn't depend on the game's time scale.
 */
#include "world/CameraController.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/events/CameraEvents.h"

REGISTER_COMPONENT(CameraController);

std::span<const Field> CameraController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CameraController, "leftcap", leftcap),
        FIELD(CameraController, "rightcap", rightcap),
        FIELD(CameraController, "topcap", topcap),
        FIELD(CameraController, "bottomcap", bottomcap),
        FIELD(CameraController, "beachTop", beachTop),
    };
    return fields;
}

void CameraController::Awake()
{
    // Must come before ReportLock, which asks TargetActive and so reads s_instance.
    s_instance = this;
    SetupCameras();
    ReportLock();
}

void CameraController::SetupCameras()
{
    if (!mainCamera)
    {
        SceneObject* child = Object().FindChild("Main Camera");
        if (SceneObject* holder = child ? child : Scenes::FindObject("Main Camera"))
            mainCamera = holder->Get<Camera>();
    }
    // Small screens may come closer.
    const float inches = Screen::Dpi() > 0 ? Screen::Size().y / Screen::Dpi() : 0;
    // The last value is the greatest zoom. A height of 640 pixels at 320 dots per inch makes 2
    // inches and allows 3; without a known density inches is 0 and the limit 1.25.
    SetupZoom(320, 0.3125f, inches <= 0 ? 1.25f : inches < 3.3f ? 3.0f : 1.5f);
}

Camera* CameraController::MainCamera() { return s_instance ? s_instance->mainCamera.Get() : nullptr; }
SceneObject* CameraController::MainCameraTransform() { return s_instance ? &s_instance->Object() : nullptr; }

// ---- Each frame

void CameraController::Update()
{
    const float seconds = Time::UnscaledDeltaTime();
    // The steps divide by the seconds, so a frame that took no time is left out.
    if (!mainCamera || seconds <= 0)
        return;
    if (screenSize != Screen::Size())
        FitZoom();
    if (cameraTargetActive)
        StepPan(seconds);
    else if (cameraTargetZoomActive)
        StepZoom(seconds);
    else if (cameraGlide)
        StepGlide();
    // Stands outside the chain above, so a shake goes on during a pan, zoom or glide.
    if (shakeRadius > 0)
        StepShake(seconds);
}

// Twice the way that is left in a second, yet no faster than 600 units.
void CameraController::StepPan(float seconds)
{
    const Vector2 way = cameraTarget - Vector2(Object().Position());
    float speed = 2 * way.Length();
    // Less than half a unit is left. The speed is then chosen to cover the rest in this frame.
    // EndPan runs listeners before the rig moves; if one of them sets a new target, way still
    // holds the old rest.
    if (speed < 1)
    {
        DebugTool::Log("<color=#7F7F7F>Done panning to {}, {}</color>", cameraTarget.x, cameraTarget.y);
        EndPan();
        speed = way.Length() / seconds;
    }
    bool hitX = false;
    bool hitY = false;
    MoveRig(way.Length() > 0 ? way * (std::min(600.0f, speed) * seconds / way.Length()) : Vector2{});
    CapWorldBounds(hitX, hitY);
    // While a zoom runs along, the pan doesn't end at an edge and no distance is told; zooming in
    // shrinks the view and may still bring the target within reach.
    if (cameraTargetZoomActive)
    {
        StepZoom(seconds);
        return;
    }
    if (!cameraTargetActive)
        return;
    // With (300, 0.4) left and an edge hit in x, only 0.4 counts, so the pan ends. Otherwise it
    // would push against the edge for good and keep the lock on.
    if (hitX || hitY)
    {
        // What the edge of the island keeps out of reach does not count.
        const float left = hitX && hitY ? 0 : std::abs(hitX ? way.y : way.x);
        EventManager::Camera::OnCameraTargetProxmity(left);
        if (left < 1 && cameraTargetActive)
        {
            DebugTool::Log("<color=#7F7F7F>Done panning to {}, {}, but hit {}</color>", cameraTarget.x, cameraTarget.y, hitX && hitY ? "x & y" : hitX ? "x" : "y");
            EndPan();
        }
    }
    if (cameraTargetActive)
        EventManager::Camera::OnCameraTargetProxmity(way.Length());
}

void CameraController::StepZoom(float seconds)
{
    const float zoom = GetZoom();
    const float missing = cameraTargetZoom - zoom;
    // With 1 missing this gives 2, which is cut to 0.5 a second below; from 0.25 missing downwards
    // the zoom slows.
    float rate = 2 * missing;
    if (std::abs(missing) < 0.05f)
    {
        DebugTool::Log("<color=#7F7F7F>Done zooming to {}</color>", cameraTargetZoom);
        EndZoom();
        rate = missing / seconds;
    }
    // SetZoom answers true when the island's size stopped it. The target is given up then, as it
    // could stay active and locked without ever being reached.
    if (SetZoom(zoom + std::clamp(rate, -0.5f, 0.5f) * seconds) && cameraTargetZoomActive)
    {
        DebugTool::Log("<color=#7F7F7F>Done zooming to {}, but couldn't zoom all the way</color>", cameraTargetZoom);
        EndZoom();
    }
}

void CameraController::StepGlide()
{
    // Per frame, not per second: a flick of 100 units falls below 1 in the 21st frame and the
    // glide ends.
    cameraGlideVector *= 0.8f;
    MoveRig(cameraGlideVector);
    CapWorldBounds();
    cameraGlide = std::abs(cameraGlideVector.x) >= 1 || std::abs(cameraGlideVector.y) >= 1;
}

// ---- Targets and lock

void CameraController::EndPan()
{
    if (!cameraTargetActive)
        return;
    // Cleared before the event, so that a listener finds the pan over and may set a new target.
    cameraTargetActive = false;
    EventManager::Camera::OnCameraTargetActive(false);
    ReportLock();
}

void CameraController::EndZoom()
{
    if (!cameraTargetZoomActive)
        return;
    cameraTargetZoomActive = false;
    EventManager::Camera::OnCameraZoomActive(false);
    ReportLock();
}

void CameraController::ClearTargets()
{
    EndPan();
    EndZoom();
}

void CameraController::ReportLock()
{
    const bool locked = cameraLocks > 0 || TargetActive();
    // Only a change is told: a zoom that starts during a pan sends no second lock event.
    if (locked == reportedLock)
        return;
    reportedLock = locked;
    EventManager::Camera::OnCameraLocked(locked);
}

void CameraController::SetCameraLock(bool locked)
{
    CameraController* self = Instance();
    if (!self)
        return;
    // A release too many stays at 0; at -1 it would swallow the next lock.
    self->cameraLocks = std::max(self->cameraLocks + (locked ? 1 : -1), 0);
    // Here the event goes out at each call, changed or not. It carries the joined state, so giving
    // back the last lock during a pan still tells true.
    self->reportedLock = self->cameraLocks > 0 || TargetActive();
    EventManager::Camera::OnCameraLocked(self->reportedLock);
}

bool CameraController::IsCameraLocked() { return s_instance && s_instance->cameraLocks > 0; }
bool CameraController::TargetActive() { return s_instance && (s_instance->cameraTargetActive || s_instance->cameraTargetZoomActive); }

bool CameraController::TargetActive(float threshold)
{
    const CameraController* self = Instance();
    // The threshold concerns the pan alone; a zoom without a pan counts as active at any distance.
    if (!self || !self->cameraTargetActive)
        return TargetActive();
    return Distance(self->cameraTarget, Vector2(self->Object().Position())) > threshold;
}

void CameraController::Aim(std::optional<Vector2> place, std::optional<float> zoom)
{
    // The rest of a flick would carry the view away from what it is meant to show.
    cameraGlide = false;
    // What isn't given stays as it was: a zoom target set during a pan leaves the pan running to
    // its place.
    cameraTarget = place.value_or(cameraTarget);
    cameraTargetZoom = zoom.value_or(cameraTargetZoom);
    cameraTargetActive |= place.has_value();
    cameraTargetZoomActive |= zoom.has_value();
    if (place)
        EventManager::Camera::OnCameraTargetActive(true);
    if (zoom)
        EventManager::Camera::OnCameraZoomActive(true);
    ReportLock();
}

void CameraController::SetTarget(const Vector3& position)
{
    if (CameraController* self = Instance())
        self->Aim(position, {});
}

void CameraController::SetZoomTarget(float zoom)
{
    if (CameraController* self = Instance())
        self->Aim({}, zoom);
}

void CameraController::SetTarget(const Vector3& position, float zoom)
{
    if (CameraController* self = Instance())
        self->Aim(position, zoom);
}
