#include "foundation/GameInputControl.h"

#include "engine/core/Layers.h"
#include "engine/driver/DriverTargets.h"
#include "engine/input/BoxCollider.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "engine/ui/InterfaceEvents.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/LayoutUtils.h"
#include "presentation/TutorialController.h"
#include "screen/MenuController.h"
#include "world/CameraController.h"

using Tutorial::TutorialController;

REGISTER_COMPONENT(GameInputControl);

namespace
{
constexpr float edgeSpeed = 100;   // pixels a second, times the distance from the centre and more
constexpr float edgeWidth = 0.08f; // of the screen's height
constexpr float edgeTakes = 1.2f;  // seconds until the view goes at full speed

// Tutorials lay such elements over the screen for their own purposes.
bool LetsThrough(const SceneObject& element)
{
    return element.tag == "TutorialBlock";
}
[[maybe_unused]] const bool toldToDriver = (DriverTargets::letsThrough = LetsThrough) != nullptr;

bool IsOverInterface(Vector2 position)
{
    const auto hits = InterfaceEvents::HitsAt(position);
    return std::any_of(hits.begin(), hits.end(), [](const auto& hit) { return !LetsThrough(*hit.object); });
}
}

std::span<const Field> GameInputControl::Fields()
{
    static constexpr Field fields[] = {
        FIELD(GameInputControl, "dragThreshold", m_dragThreshold),
        FIELD(GameInputControl, "worldMask", m_worldMask),
        FIELD(GameInputControl, "worldNotMask", m_worldNotMask),
        FIELD(GameInputControl, "uiMask", m_uiMask),
    };
    return fields;
}

void GameInputControl::Update()
{
    const auto touches = Input::Touches();
    if (GameSystem::IsInputLocked() || MenuController::ShouldLockInput() || !CameraController::Exists())
    {
        // Who is let go behind a window would otherwise fly to the click that closes it.
        if (touches.empty() && HoldsSomething())
            CancelInput();
        return;
    }
    // A list or a menu under the pointer has used the wheel before.
    if (Input::Wheel() != 0 && !TutorialController::MapInputLocked())
        CameraController::ScaleByWheel(Input::PointerPosition(), Input::Wheel());
    if (touches.size() == 1)
    {
        const Touch& touch = touches[0];
        // The other finger of two is left: the view stays where it is.
        if (std::exchange(m_finger, touch.finger) != touch.finger)
            m_touchInfo.lastLoc = touch.position;
        if (touch.phase == Touch::Phase::Began)
            BeginTouch(touch.position);
        else if (m_touchInfo.isActive)
        {
            MoveTouch(touch.position, touch.position - m_touchInfo.lastLoc);
            // A finger that lifts without moving on still carries its last movement.
            if (touch.phase == Touch::Phase::Ended)
                m_touchInfo.lastDelta = touch.delta;
        }
    }
    else if (touches.size() == 2)
    {
        m_touchInfo.answers.clear(); // they zoom
        if (!TutorialController::MapInputLocked())
            CameraController::ScaleByTouch(touches[0], touches[1]);
        m_finger = touches[0].finger;
        if (!m_touchInfo.isActive)
            m_touchInfo.lastLoc = touches[0].position - touches[0].delta;
        if (touches[0].phase == Touch::Phase::Moved)
            MoveTouch(touches[0].position, touches[0].position - m_touchInfo.lastLoc);
    }
    else if (touches.empty() && m_touchInfo.isActive)
        EndTouch(m_touchInfo.lastDelta);
}

Vector2 GameInputControl::FingerInWorld(const Camera& camera)
{
    if (s_fingerInPicture)
        return *s_fingerInPicture;
    // The pointer may be at its next press already.
    const auto touches = Input::Touches();
    return camera.ScreenToWorld(touches.empty() ? Input::PointerPosition() : touches.front().position);
}

void GameInputControl::Tell(const char* operation)
{
    if (m_touchInfo.objectHit)
        m_touchInfo.objectHit->SendMessage(operation);
}

void GameInputControl::BeginTouch(Vector2 position)
{
    // The finger lifted and came down again within a frame.
    CancelInput();
    m_touchInfo = {.touchLoc = position, .lastLoc = position};
    if (IsOverInterface(position))
        return;
    m_touchInfo.isActive = m_touchInfo.isTap = true;
    const Camera* interface = LayoutUtils::GetCameraForLayer(m_uiMask, m_worldMask);
    const auto hits = interface ? BoxCollider::At(interface->ScreenToWorld(position), Layers::Mask(m_uiMask)) : std::vector<BoxCollider*>();
    if (hits.empty())
        return TouchWorld(position);
    m_touchInfo.isUI = true;
    m_touchInfo.objectHit = hits.front()->Object();
    m_touchInfo.objectHit->SendMessage("TouchStart", this);
}

void GameInputControl::TouchWorld(Vector2 position)
{
    const Camera* world = LayoutUtils::GetCameraForLayer(m_worldMask, m_worldNotMask);
    if (!world)
        return;
    const Vector2 point = world->ScreenToWorld(position);
    for (const BoxCollider* box : BoxCollider::At(point, Layers::Mask(m_worldMask)))
    {
        // An object that was asked before may have taken this one away.
        if (!box->IsAlive() || !TutorialController::CanTouch(&box->Object()))
            continue;
        m_skipObject = false;
        s_asking = this;
        s_asked = &box->Object();
        box->Object().SendMessage("TouchStart", this);
        s_asked = nullptr;
        if (!m_skipObject)
        {
            m_touchInfo.objectHit = box->Object();
            return;
        }
    }
    if (TutorialController::MapInputLocked())
        return;
    EventManager::Game::OnMapTapped(point, position);
    CameraController::StopGlide();
}

void GameInputControl::MoveTouch(Vector2 position, Vector2 movement)
{
    TouchInfo& touch = m_touchInfo;
    const Vector2 way = position - touch.touchLoc;
    if (touch.isTap && !touch.isUI && (std::abs(way.x) > m_dragThreshold || std::abs(way.y) > m_dragThreshold))
    {
        touch.isTap = false;
        touch.answers.clear();
        if (touch.objectHit)
            touch.objectHit->SendMessage("CanDrag", this);
    }
    if (!touch.isTap && !touch.isUI)
    {
        if (touch.objectDrag)
        {
            Tell("Drag");
            ScrollAtEdge(position);
        }
        else if (!TutorialController::MapInputLocked())
            CameraController::WorldMove(movement, true);
    }
    touch.lastDelta = position - touch.lastLoc;
    touch.lastLoc = position;
}

// The view follows somebody who is held near the edge of the screen. It sets off gently: what the
// finger was aiming at is still there when it arrives.
void GameInputControl::ScrollAtEdge(Vector2 position)
{
    const Vector2 screen = Screen::Size();
    const auto beyondEdge = [rim = screen.y * edgeWidth](float at, float length) {
        const bool isAtEdge = at < rim || at > length - rim;
        return isAtEdge ? at / (length * 0.5f) - 1 : 0.0f;
    };
    const Vector2 side{beyondEdge(position.x, screen.x), beyondEdge(position.y, screen.y)};
    if (side == Vector2{})
    {
        m_touchInfo.atEdge = 0;
        return;
    }
    m_touchInfo.atEdge = std::min(m_touchInfo.atEdge + Time::UnscaledDeltaTime(), edgeTakes);
    const float setOff = m_touchInfo.atEdge / edgeTakes;
    const float speed = edgeSpeed * setOff * setOff * Time::UnscaledDeltaTime();
    const auto along = [speed](float s) { return -s * std::pow(4.0f, std::abs(s)) * speed; };
    CameraController::WorldMove({along(side.x), along(side.y)}, true);
}

bool GameInputControl::IsAsking(const Component& touched) { return s_asked == &touched.Object(); }

void GameInputControl::WhenTapped(const Component& touched, std::function<void()> answer)
{
    if (IsAsking(touched))
        s_asking->m_touchInfo.answers.push_back({touched, std::move(answer)});
    else
        answer();
}

void GameInputControl::EndTouch(Vector2 movement)
{
    const std::vector<Answer> answers = std::exchange(m_touchInfo.answers, {});
    if (m_touchInfo.isTap)
        Tell("Tap");
    else if (!m_touchInfo.isUI && !m_touchInfo.objectDrag && !TutorialController::MapInputLocked())
        CameraController::WorldSlide(movement);
    if (m_touchInfo.objectDrag)
        Tell("StopDrag");
    m_touchInfo.objectDrag = m_touchInfo.isActive = m_touchInfo.isUI = false;
    m_touchInfo.objectHit.Clear();
    m_touchInfo.lastDelta = {};
    // The menu that one of them opens may end touches itself.
    for (const Answer& answer : answers)
        if (answer.from && answer.from->Object().IsActive())
            answer.give();
}

void GameInputControl::CancelInput()
{
    if (m_touchInfo.isActive)
        EndTouch({});
}

void GameInputControl::TakeBack()
{
    m_touchInfo.answers.clear();
    Tell("TakeBack");
    CancelInput();
}
