// Moves and zooms that take effect at once, and the limits of the view.
#include "world/CameraController.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"

// ---- Zoom

float CameraController::GetZoom()
{
    const Camera* camera = MainCamera();
    // Zoom is defaultOrtho over the half height, so a smaller view gives a larger number: with
    // defaultOrtho 400, a half height of 200 reads as 2. Without a camera or a height it is 1.
    return camera && camera->halfHeight > 0 ? s_instance->defaultOrtho / camera->halfHeight : 1;
}

// Returns true when the limits kept the view from the size asked for, and false when it fits or
// there is no camera. It does not look at cameraLocks, so Chapter2Intro can zoom while it holds
// its CameraScene.
bool CameraController::SetZoom(float zoom)
{
    CameraController* self = Instance();
    if (!MainCamera())
        return false;
    const float wanted = self->defaultOrtho / zoom;
    // A running shake lowers the upper limit: with maxOrtho 500 and shakeRadius 20 the widest view
    // is 480. minOrtho is applied last and wins if the two limits cross.
    self->SetSize(std::max(self->minOrtho, std::min(wanted, self->maxOrtho - self->shakeRadius)));
    return MainCamera()->halfHeight != wanted;
}

void CameraController::SetSize(float size)
{
    // No limit is applied to the size here, so callers clamp it first and make sure that
    // mainCamera exists. The position is capped again because a wider view at the same place may
    // reach past an edge.
    mainCamera->halfHeight = size;
    CapWorldBounds();
}

void CameraController::SetupZoom(float defaultOrtho, float minScale, float maxScale)
{
    CameraController* self = Instance();
    if (!MainCamera())
        return;
    // Must be set before the other overload runs, since FitZoom derives both limits from it.
    self->defaultOrtho = defaultOrtho;
    MainCamera()->halfHeight = defaultOrtho;
    SetupZoom(minScale, maxScale);
}

void CameraController::SetupZoom(float minScale, float maxScale)
{
    CameraController* self = Instance();
    if (!MainCamera())
        return;
    self->minScale = minScale;
    self->maxScale = maxScale;
    self->FitZoom();
    self->ClearTargets();
}

// The widest view just covers the island, whatever shape the window has now.
void CameraController::FitZoom()
{
    screenSize = Screen::Size();
    const Rect world = GetWorldBounds();
    const float aspect = mainCamera->Aspect();
    // The largest half height at which neither side of the view exceeds the world. For a world of
    // 2000 by 1000, aspect 1.5 gives 500 (a view of 1500 by 1000), and aspect 2.5 gives 400 (2000
    // by 800).
    const float fit = aspect * world.height >= world.width ? world.width / 2 / aspect : world.height / 2;
    minOrtho = defaultOrtho / maxScale;
    maxOrtho = std::min(fit, defaultOrtho / minScale);
    // A window that was very flat for a moment leaves no giants behind.
    SetSize(std::min(std::max(mainCamera->halfHeight, minOrtho), maxOrtho));
}

void CameraController::CameraScale(int scaleBy)
{
    CameraController* self = Instance();
    if (!MainCamera() || self->cameraLocks > 0)
        return;
    // scaleBy is added to the half height in world units, so a positive value widens the view.
    self->SetSize(std::max(self->minOrtho, std::min(MainCamera()->halfHeight + static_cast<float>(scaleBy), self->maxOrtho)));
    self->ClearTargets();
}

void CameraController::ScaleByTouch(const Touch& touch1, const Touch& touch2)
{
    CameraController* self = Instance();
    if (!MainCamera() || self->cameraLocks > 0)
        return;
    // When a finger has just come down, the stored positions belong to an earlier gesture, so they
    // are only replaced and nothing is scaled.
    if (touch1.phase != Touch::Phase::Began && touch2.phase != Touch::Phase::Began)
    {
        if (touch1.phase != Touch::Phase::Moved && touch2.phase != Touch::Phase::Moved)
        {
            self->ClearTargets();
            return;
        }
        const float before = Distance(self->lastTouch1, self->lastTouch2);
        const float now = Distance(touch1.position, touch2.position);
        // Fingers on one point say nothing about a size.
        if (before > 0 && now > 0)
            self->SetSize(std::max(self->minOrtho, std::min(MainCamera()->halfHeight * before / now, self->maxOrtho)));
    }
    self->lastTouch1 = touch1.position;
    self->lastTouch2 = touch2.position;
    self->ClearTargets();
}

// ---- Pan

float CameraController::UnitsPerPixel() const
{
    const float pixels = mainCamera ? mainCamera->PixelRect().height : 0;
    // A half height of 300 shown on 600 pixels makes one unit per pixel. Without a camera the
    // result is 0, and drags then move nothing.
    return pixels > 0 ? mainCamera->halfHeight / (pixels * 0.5f) : 0;
}

void CameraController::MoveRig(Vector2 by) { Object().SetPosition(Object().Position() + Vector3(by)); }

void CameraController::ScaleByWheel(Vector2 pointer, float notches)
{
    CameraController* self = Instance();
    if (!MainCamera() || self->cameraLocks > 0)
        return;
    constexpr float shrinks = 0.88f; // the view, with each notch
    const Vector2 before = MainCamera()->ScreenToWorld(pointer);
    // Two notches leave 0.88 * 0.88, about 0.77 of the height; negative notches widen the view by
    // the same ratio.
    self->SetSize(std::clamp(MainCamera()->halfHeight * std::pow(shrinks, notches), self->minOrtho, self->maxOrtho));
    // Shifting by the difference brings the world point under the pointer back there after the
    // resize. The cap that follows may still push it away near an edge.
    self->MoveRig(before - MainCamera()->ScreenToWorld(pointer));
    self->CapWorldBounds();
    self->ClearTargets();
}

void CameraController::WorldMove(Vector2 delta, bool resetZoomTarget)
{
    CameraController* self = Instance();
    if (!self || self->cameraLocks > 0)
        return;
    // The view moves against the drag, so the ground follows the finger.
    self->MoveRig(delta * -self->UnitsPerPixel());
    self->CapWorldBounds();
    self->EndPan();
    if (resetZoomTarget)
        self->EndZoom();
}

void CameraController::WorldSlide(Vector2 delta)
{
    CameraController* self = Instance();
    if (!self || self->cameraLocks > 0)
        return;
    self->cameraGlide = true;
    // Only the glide's vector is stored, in world units; the position does not change here.
    self->cameraGlideVector = delta * -self->UnitsPerPixel();
    self->ClearTargets();
}

void CameraController::StopGlide()
{
    CameraController* self = Instance();
    if (!self || self->cameraLocks > 0)
        return;
    self->cameraGlide = false;
    self->ClearTargets();
}

void CameraController::WorldTranslate(float x, float y, float z)
{
    CameraController* self = Instance();
    if (!self || self->cameraLocks > 0)
        return;
    self->Object().SetPosition(self->Object().Position() + Vector3(x, y, z));
    self->CapWorldBounds();
    self->ClearTargets();
}

void CameraController::SetPosition(const Vector3& position)
{
    CameraController* self = Instance();
    if (!self)
        return;
    // The object's own z is kept and position.z ignored. Unlike WorldTranslate, this also works
    // while the camera is locked.
    self->Object().SetPosition({position.x, position.y, self->Object().Position().z});
    self->CapWorldBounds();
    self->ClearTargets();
}

void CameraController::SetHeadroom(float height)
{
    if (s_instance)
        s_instance->headroom = height;
}

Vector2 CameraController::ViewOf(const Vector3& person)
{
    const Camera* camera = MainCamera();
    if (!camera)
        return person;
    constexpr float lowest = 0.5f; // of half the view: the person stands no lower
    // For a person at y 100 and a half height of 400, the result lies between 100 and 300: a
    // beachTop of 250 is taken as it is, 50 becomes 100 and 900 becomes 300.
    return {person.x, std::clamp(s_instance->beachTop, person.y, person.y + camera->halfHeight * lowest)};
}

// ---- Bounds

Rect CameraController::GetWorldBounds()
{
    const CameraController* self = Instance();
    if (!self)
        return {};
    // Sorting each pair lets the caps be given in either order.
    const auto [left, right] = std::minmax(self->leftcap, self->rightcap);
    const auto [bottom, top] = std::minmax(self->bottomcap, self->topcap);
    return Rect::FromCorners({left, bottom}, {right, top});
}

Rect CameraController::GetCameraBounds()
{
    const Camera* camera = MainCamera();
    if (!camera)
        return {};
    const Vector2 screen = Screen::Size();
    return Rect::FromCentre(s_instance->Object().Position(), {camera->halfHeight * screen.x / screen.y, camera->halfHeight});
}

void CameraController::CapWorldBounds()
{
    bool ignored = false;
    CapWorldBounds(ignored, ignored);
}

// The flags only turn true. Where the view is wider than the island, the right and upper edges win.
void CameraController::CapWorldBounds(bool& hitX, bool& hitY)
{
    if (!mainCamera)
        return;
    // Both tests look at the original position, so the second overwrites the first when both
    // apply. With edges 0 and 1000, shakeRadius 10 and half 200, 150 becomes 210 and 950 becomes
    // 790.
    const auto cap = [this](float at, float half, float low, float high, bool& hit) {
        float capped = at;
        if (at - half < low + shakeRadius)
            capped = low + shakeRadius + half, hit = true;
        if (at + half > high - shakeRadius)
            capped = high - shakeRadius - half, hit = true;
        return capped;
    };
    const float height = mainCamera->halfHeight;
    const Vector3 place = Object().Position();
    const float x = cap(place.x, height * mainCamera->Aspect(), leftcap, rightcap, hitX);
    // headroom raises the upper edge alone, so the view may rise above topcap by that much.
    const float y = cap(place.y, height, bottomcap, topcap + headroom, hitY);
    if (x != place.x || y != place.y)
        Object().SetPosition({x, y, place.z});
}
