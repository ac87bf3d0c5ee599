/*
 * Shows the world a second time through a camera of its own, which draws into a picture as large
 * as the window's region; DrawContent then paints that picture and the bars under it. Start must
 * find the camera and its two controllers before the rest can work. Update fits the picture to the
 * region and decides whether the pointer may hover over the world, while presses and scrolling in
 * the picture go to the controllers instead of the window.
 */
#include "devtools/windows/SceneView.h"

#include "devtools/toolkit/Controls.h"
#include "devtools/toolkit/ScopixCameraController.h"
#include "devtools/toolkit/ScopixInputController.h"
#include "devtools/toolkit/ToolLayer.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTarget.h"
#include "engine/input/Input.h"
#include "engine/ui/InterfaceEvents.h"
#include "engine/ui/LayoutRect.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/SceneEvents.h"

REGISTER_COMPONENT(SceneView);

namespace
{
constexpr int usualView = 512; // half the height of what is seen
// The bounds of the zoom; the bar and the wheel move between them as a share from 0 to 1.
constexpr float leastZoom = 0.25f, mostZoom = 5;
constexpr float zoomStep = 0.1f; // of the way between them
}

SceneView* SceneView::Add(SceneObject* region)
{
    SceneObject* object = Scenes::Instantiate("DeveloperSceneView", region);
    SceneView* view = object ? object->Get<SceneView>() : nullptr;
    if (!view)
        return nullptr;
    object->name = "SceneView";
    view->CenterWindow();
    view->ToggleClose();
    view->BringToFocus();
    return view;
}

void SceneView::Start()
{
    SceneObject* holder = Object().FindChild("Camera");
    m_camera = holder ? holder->Get<Camera>() : nullptr;
    m_cameraController = holder ? holder->Get<ScopixCameraController>() : nullptr;
    m_inputController = holder ? holder->Get<ScopixInputController>() : nullptr;
    // FitPicture and others use these parts without asking again, so the window's component turns
    // itself off if one is missing.
    if (!m_camera || !m_cameraController || !m_inputController || !m_region)
        return SetEnabled(false);
    // It looks at the world, so it doesn't move with the window.
    holder->SetParent(nullptr);
    holder->SetLocalScale({1, 1, 1});
    // Begins where the player is looking; without a main camera it stays where it was.
    if (const Camera* main = Camera::Main())
        holder->SetPosition(main->Object().Position());
    holder->SetActive(true);
    m_inputController->SetCameraRegion(*m_region);
    m_inputController->SetHoverEvents(true);
    m_inputController->ToggleTouch(false);
    EventManager::System::SceneFullyChanged.Subscribe(this, &SceneView::HandleLoad);
    FitPicture();
    m_cameraController->SetupZoom(usualView, leastZoom, mostZoom);
}

void SceneView::HandleLoad(GameScenes, GameScenes)
{
    m_cameraController->SetupZoom(leastZoom, mostZoom);
}

void SceneView::ShowCamera(bool shown)
{
    SetShown(m_camera, shown);
}

void SceneView::OnDestroy()
{
    // Start took the camera's object out of the window, so it wouldn't go along with the window's
    // object.
    if (m_camera)
        m_camera->Object().Destroy();
}

void SceneView::FitPicture()
{
    // A picture has whole pixels: a region of 640.7 by 360.2 gets one of 640 by 360. Rounding
    // first also keeps changes of less than a pixel from making a new one.
    const Vector2 size{std::floor(m_region->Size().x), std::floor(m_region->Size().y)};
    if (m_camera->target && m_camera->target->Size() == size)
        return;
    m_camera->target = size.x > 1 && size.y > 1 ? std::make_shared<RenderTarget>(static_cast<int>(size.x), static_cast<int>(size.y)) : nullptr;
    // Without a picture it would draw over the screen.
    m_camera->SetEnabled(m_camera->target != nullptr);
    // The controller has to learn of the new size; while there is no picture there is nothing to
    // tell it.
    if (m_camera->target)
        m_cameraController->UpdateNewRect();
}

// ---- Touches

void SceneView::OnPointerDown(PointerEvent& event)
{
    FloatingWindow::OnPointerDown(event);
    // Asked after the base class has had the press, as a press may begin a resize. While this is
    // true HandleDrag refuses, so dragging in the picture moves the world and not the window.
    m_holdsPicture = !IsResizing() && m_inputController && m_inputController->IsInRegion(event.position);
    if (!m_holdsPicture)
        return;
    BringToFocus();
    m_inputController->ToggleTouch(true);
}

void SceneView::OnScroll(PointerEvent& event, float notches)
{
    if (!m_inputController || !m_inputController->IsInRegion(event.position))
        return FloatingWindow::OnScroll(event, notches);
    // Upwards lowers the share and so brings the world nearer: one notch takes 0.5 to 0.4.
    m_cameraController->SetZoomPercent(m_cameraController->GetZoomPercent() - notches * zoomStep);
}

void SceneView::HandleFocusChanged(bool focussed)
{
    if (!focussed && m_inputController)
        m_inputController->ToggleTouch(false);
}

void SceneView::Update()
{
    FitPicture();
    // During a touch the choice made when it began stands, even if the pointer leaves the picture.
    if (!Input::Touches().empty())
        return;
    // Between touches the pointer may hover over the world, unless something lies before the picture.
    const Vector2 pointer = Input::PointerPosition();
    const auto hits = InterfaceEvents::HitsAt(pointer);
    m_inputController->ToggleTouch(IsFocussed() && !hits.empty() && hits.front().object == &Object() && m_inputController->IsInRegion(pointer));
}

// ---- Drawing

void SceneView::DrawContent()
{
    const ToolLayer* layer = ToolLayer::Instance();
    if (!m_camera || !m_camera->target || !layer)
        return;
    // The region's place in the tool layer's own measure, which the controls draw in.
    const Rect picture = layer->PlaceOf(*m_region);
    Controls::Show(m_camera->target->GetTexture(), picture);
    DrawBars(picture);
}

void SceneView::DrawBars(const Rect& picture)
{
    constexpr float scrollStep = 0.05f, buttons = 27, gap = 4;
    ScopixCameraController& camera = *m_cameraController;
    // The setter is a pointer to a method, so that one loop can serve both directions and the
    // zoom.
    struct Bar
    {
        const char *name, *less, *more;
        float step, value;
        void (ScopixCameraController::*set)(float value);
    };
    const Bar bars[] = {{"Across", "<", ">", scrollStep, camera.ScrollXPercent(), &ScopixCameraController::SetScrollXPercent},
        {"Up", "v", "^", scrollStep, camera.ScrollYPercent(), &ScopixCameraController::SetScrollYPercent},
        {"Far", "+", "-", zoomStep, camera.GetZoomPercent(), &ScopixCameraController::SetZoomPercent}};
    // A picture 600 wide gives each bar 200, starting at 0, 200 and 400; less the two buttons, 146
    // are left for the bar itself.
    const float width = picture.width / std::size(bars);
    for (size_t i = 0; i < std::size(bars); ++i)
    {
        const Bar& bar = bars[i];
        Controls::GoTo({picture.x + width * static_cast<float>(i), picture.y + picture.height + gap});
        float value = bar.value;
        bool changed = false;
        const auto step = [&](const char* sign, float by) {
            if (Controls::Button(sign))
            {
                value += by;
                changed = true;
            }
        };
        step(bar.less, -bar.step);
        Controls::SameLine();
        changed |= Controls::Bar(bar.name, value, width - 2 * buttons);
        Controls::SameLine();
        step(bar.more, bar.step);
        // The camera also moves by other means, so it is set just when a control was used. A step
        // may overshoot: 0.98 and 0.05 make 1.03, which becomes 1.
        if (changed)
            (camera.*bar.set)(std::clamp(value, 0.0f, 1.0f));
    }
}
