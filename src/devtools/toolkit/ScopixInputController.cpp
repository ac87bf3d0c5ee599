/*
 * Leads a finger on the picture either to the object below it or to the camera. Update hands a
 * single finger to BeginTouch, MoveTouch and EndTouch, which share m_touchInfo: what was hit,
 * whether the touch is still a tap and whether an object is being dragged. Screen positions pass
 * through ToWorld, so the same steps serve a camera that fills the screen and one shown in a
 * region.
 */
#include "devtools/toolkit/ScopixInputController.h"

#include "devtools/toolkit/ScopixCameraController.h"
#include "engine/core/Layers.h"
#include "engine/input/BoxCollider.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutRect.h"

REGISTER_COMPONENT(ScopixInputController);

void ScopixInputController::Awake()
{
    m_worldCamera = Object().Get<Camera>();
    m_cameraController = Object().Get<ScopixCameraController>();
}

void ScopixInputController::SetCameraRegion(LayoutRect& region)
{
    m_cameraRegion = region;
}

void ScopixInputController::ToggleTouch(bool allowInput)
{
    m_allowTouch = allowInput;
    // Whoever is held in the air would stay there.
    if (!allowInput && m_touchInfo.isActive)
        EndTouch(m_touchInfo.lastLoc, {});
}

// ---- Where a finger is in the picture

bool ScopixInputController::IsInRegion(Vector2 position) const
{
    return !m_cameraRegion || m_cameraRegion->Contains(Canvas::InterfaceCamera().ScreenToWorld(position));
}

Vector2 ScopixInputController::ToWorld(Vector2 position) const
{
    if (!m_cameraRegion)
        return m_worldCamera->ScreenToWorld(position);
    // The place becomes a fraction of the region: 150 units from the left edge of 600 give 0.25 of
    // the view. The lower limit of 1 avoids a division by zero while the region has no size.
    const Rect region = m_cameraRegion->Local();
    const Vector2 place = m_cameraRegion->ToLocal(Canvas::InterfaceCamera().ScreenToWorld(position)) - region.Min();
    return m_worldCamera->ViewportToWorld({place.x / std::max(region.width, 1.0f), place.y / std::max(region.height, 1.0f)});
}

SceneObject* ScopixInputController::ObjectAt(Vector2 position) const
{
    const auto boxes = BoxCollider::At(ToWorld(position), Layers::Mask(m_worldMask));
    return boxes.empty() ? nullptr : &boxes.front()->Object();
}

// ---- Touches

void ScopixInputController::Update()
{
    if (!m_allowTouch || !m_worldCamera || !m_cameraController)
        return;
    const auto touches = Input::Touches();
    if (touches.size() == 2 && touches[0].phase == Touch::Phase::Moved && touches[1].phase == Touch::Phase::Moved)
        m_cameraController->PinchToScale(touches[0], touches[1]);
    if (touches.empty())
        MoveHover(Input::PointerPosition());
    if (touches.size() != 1)
        return;
    const Touch& touch = touches[0];
    // The region is asked only when a touch begins, so a drag that leaves it goes on and ends as
    // usual.
    if (touch.phase == Touch::Phase::Began && IsInRegion(touch.position))
        BeginTouch(touch.position);
    else if (m_touchInfo.isActive && touch.phase == Touch::Phase::Ended)
        EndTouch(touch.position, touch.delta);
    else if (m_touchInfo.isActive)
        MoveTouch(touch.position, touch.delta);
    MoveHover(touch.position);
}

void ScopixInputController::BeginTouch(Vector2 position)
{
    m_touchInfo = {.touchLoc = position, .lastLoc = position, .isTap = true, .isActive = true};
    // The boxes are asked in turn. If m_skipObject is set when TouchStart returns, the object is
    // let go and the next one is asked; the first that leaves it false keeps the touch.
    for (const BoxCollider* box : BoxCollider::At(ToWorld(position), Layers::Mask(m_worldMask)))
    {
        // An object that was asked before may have taken this one away.
        if (!box->IsAlive())
            continue;
        m_skipObject = false;
        m_touchInfo.objectHit = box->Object();
        m_touchInfo.objectHit->SendMessage("TouchStart", this);
        if (!m_skipObject)
            break;
        m_touchInfo.objectHit.Clear();
    }
    m_cameraController->StopGlide();
}

void ScopixInputController::MoveTouch(Vector2 position, Vector2 movement)
{
    s_fingerInPicture = ToWorld(position);
    const Vector2 way = position - m_touchInfo.touchLoc;
    // One axis beyond the threshold is enough: at a threshold of 10, a way of (4, -11) is a drag
    // and (10, 10) still a tap. isTap isn't set again, so CanDrag is sent at most once per touch.
    if (m_touchInfo.isTap && (std::abs(way.x) > m_dragThreshold || std::abs(way.y) > m_dragThreshold))
    {
        m_touchInfo.isTap = false;
        if (m_touchInfo.objectHit)
            m_touchInfo.objectHit->SendMessage("CanDrag", this);
    }
    if (!m_touchInfo.isTap)
        m_touchInfo.objectDrag ? Tell("Drag") : m_cameraController->WorldMove(movement);
    m_touchInfo.lastLoc = position;
}

void ScopixInputController::EndTouch(Vector2 position, Vector2 movement)
{
    // What is told below may end the touch once more.
    m_touchInfo.isActive = false;
    // A drag that began on an object which didn't take it has moved the camera, but ends without a
    // glide.
    if (m_touchInfo.isTap)
        Tell("Tap");
    else if (!m_touchInfo.objectDrag && !m_touchInfo.objectHit)
        m_cameraController->WorldSlide(movement);
    if (SceneObject* below = ObjectAt(position))
        below->SendMessage("TouchEnd");
    // The flag is cleared before the message goes out, so an EndTouch called from there doesn't
    // send StopDrag again.
    if (std::exchange(m_touchInfo.objectDrag, false))
        Tell("StopDrag");
    s_fingerInPicture.reset();
}

void ScopixInputController::MoveHover(Vector2 position)
{
    if (!m_hoverEvents)
        return;
    SceneObject* below = IsInRegion(position) ? ObjectAt(position) : nullptr;
    if (below == m_objectHover.Get())
        return;
    if (m_objectHover)
        m_objectHover->SendMessage("HoverEnd");
    m_objectHover = below;
    if (below)
        below->SendMessage("HoverStart");
}
