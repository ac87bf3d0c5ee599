#include "villagers/VillagerAnimationController.h"

#include "engine/figure/FigureRenderer.h"
#include "engine/time/Time.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "villagers/VillagerAnimator.h"
#include "villagers/VillagerSelectionAndReportController.h"

REGISTER_COMPONENT(VillagerAnimationController);

namespace
{
constexpr int CarryingLayer = 1;
constexpr int OverheadLayer = 2;
// This number stands for a pose, not for a clip.
constexpr int CarryOverhead = 61;
// While somebody swims only the head is seen: the body shrinks to nothing, the head grows back.
constexpr float Submerged = 0.0001f;

constexpr std::string_view FullySick[] = {"Head_Front", "Head_Back", "Back", "Neck"};
constexpr std::string_view PartlySick[] = {"Forearm_R", "Forearm_L", "UpperArm_R", "UpperArm_L", "Hand_Grab_R", "Hand_Grab_L", "Hand_Open_R",
    "Hand_Open_L", "Hand_Default_R", "Hand_Default_L", "Foot_Lift_R", "Foot_Lift_L", "Upperleg_R", "Upperleg_L", "Lowerleg_R", "Lowerleg_L",
    "Foot_R", "Foot_L", "Chest_Back", "Chest_Front"};

int WithUp(int direction, bool up)
{
    constexpr int upwards[] = {0, 0, 3, 3};
    constexpr int downwards[] = {1, 1, 2, 2};
    return up ? upwards[direction] : downwards[direction];
}

int WithRight(int direction, bool right)
{
    return direction % 2 == 0 ? (right ? 2 : 0) : (right ? 3 : 1);
}

// Where somebody looks who went that way; small steps change nothing.
int TurnedUpDown(int direction, const Vector3& step, float threshold)
{
    const bool up = direction == 0 || direction == 3;
    return (up ? step.y < -threshold : step.y > threshold) ? WithUp(direction, !up) : direction;
}

int TurnedSideways(int direction, const Vector3& step, float threshold)
{
    const bool right = direction >= 2;
    return (right ? step.x < -threshold : step.x > threshold) ? WithRight(direction, !right) : direction;
}

float Sign(float value) { return value < 0 ? -1.0f : 1.0f; }

// Taken by operations that call others: the proxy gets the whole, not its parts as well.
class [[nodiscard]] ProxyLock
{
public:
    explicit ProxyLock(bool& lock) : m_lock(lock), m_before(std::exchange(lock, true)) {}
    ~ProxyLock() { m_lock = m_before; }
    ProxyLock(const ProxyLock&) = delete;

private:
    bool& m_lock;
    bool m_before;
};
}

std::span<const Field> VillagerAnimationController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(VillagerAnimationController, "swimmingShadow", m_swimmingShadow),
        FIELD(VillagerAnimationController, "normalShadow", m_normalShadow),
        FIELD(VillagerAnimationController, "skeleton", m_skeleton),
        FIELD(VillagerAnimationController, "animator", m_animator),
        FIELD(VillagerAnimationController, "runTreshold", m_runTreshold),
        FIELD(VillagerAnimationController, "sickColor", m_sickColor),
    };
    return fields;
}

// ---- Animator and figure

bool VillagerAnimationController::IsShown() const
{
    return m_skeleton && m_skeleton->Object().IsActive();
}

void VillagerAnimationController::SetTrigger(std::string_view name)
{
    if (m_animator && IsShown())
        m_animator->SetTrigger(name);
}

void VillagerAnimationController::SetInteger(std::string_view name, int value)
{
    if (m_animator && IsShown())
        m_animator->SetInteger(name, value);
}

void VillagerAnimationController::SetFloat(std::string_view name, float value)
{
    if (m_animator && IsShown())
        m_animator->SetFloat(name, value);
}

void VillagerAnimationController::SetBool(std::string_view name, bool value)
{
    if (m_animator && IsShown())
        m_animator->SetBool(name, value);
}

void VillagerAnimationController::SetLayerWeight(int layer, float weight)
{
    if (m_animator && IsShown())
        m_animator->SetLayerWeight(layer, weight);
}

const VillagerAnimationController& VillagerAnimationController::Top() const
{
    const VillagerAnimationController* top = this;
    while (top->m_parent)
        top = top->m_parent.Get();
    return *top;
}

float VillagerAnimationController::GetFloat(std::string_view name) const
{
    const VillagerAnimationController& top = Top();
    return top.m_animator && top.IsShown() ? top.m_animator->GetFloat(name) : 0;
}

FigurePose* VillagerAnimationController::Pose() const
{
    return m_skeleton ? m_skeleton->Pose() : nullptr;
}

void VillagerAnimationController::SetSlotColor(std::string_view slot, const Colour& colour)
{
    if (FigurePose* pose = Pose())
        pose->SetSlotColour(slot, colour);
}

void VillagerAnimationController::SetBoneScale(std::string_view bone, float x, float y)
{
    if (FigurePose* pose = Pose())
        pose->SetBoneScale(bone, {x, y});
}

float VillagerAnimationController::GetBoneScaleX(std::string_view bone) const
{
    const FigurePose* pose = Pose();
    return pose ? pose->BoneScale(bone).x : 0;
}

float VillagerAnimationController::GetBoneScaleY(std::string_view bone) const
{
    const FigurePose* pose = Pose();
    return pose ? pose->BoneScale(bone).y : 0;
}

void VillagerAnimationController::SetActive(bool active)
{
    if (m_skeleton)
        m_skeleton->Object().SetActive(active);
}

void VillagerAnimationController::SetShadowActive(bool active)
{
    const bool inWater = m_swimming && !m_ignoreWater;
    if (m_normalShadow)
        m_normalShadow->SetActive(active && !inWater);
    if (m_swimmingShadow)
        m_swimmingShadow->SetActive(active && inWater);
}

void VillagerAnimationController::SetAge(float years)
{
    if (m_animator)
        m_animator->SetAge(years);
}

// ---- Mirroring

void VillagerAnimationController::SetProxy(VillagerAnimationController* proxy)
{
    if (proxy == this)
        return;
    if (m_proxy && m_proxy != proxy && m_proxy->m_parent == this)
        m_proxy->m_parent.Clear();
    m_proxy = proxy;
    if (!proxy)
        return;
    proxy->m_parent = this;
    SyncProxy();
}

void VillagerAnimationController::SyncProxy()
{
    for (VillagerAnimationController* proxy = m_proxy.Get(); proxy; proxy = proxy->m_proxy.Get())
    {
        // Setters act on changes only, so everything shall look like one.
        proxy->m_spineHidden = !m_spineHidden;
        proxy->m_hidden = !m_hidden;
        proxy->m_carrying = !m_carrying;
        proxy->m_verticalCarrying = !m_verticalCarrying;
        proxy->m_swimming = !m_swimming;
        proxy->m_dragging = !m_dragging;
        proxy->m_sickness = proxy->m_headScale = proxy->m_bodyScale = -1;
        proxy->m_color = Colour::Black();

        proxy->SetGameObjectActive(GameObjectActive());
        proxy->SetHidden(m_hidden);
        proxy->SetColor(m_color);
        proxy->SetCarrying(m_carrying);
        proxy->SetVerticalCarrying(m_verticalCarrying);
        proxy->SetSwimming(m_swimming);
        proxy->SetDragging(m_dragging);
        proxy->SetSickness(m_sickness);
        proxy->SetHeadScale(m_headScale);
        proxy->SetBodyScale(m_bodyScale);
        proxy->SetMove({m_xSpeed, m_ySpeed});
        proxy->SetFacingDirection(m_facingDirection);
        proxy->SetMovingDirection(m_moveDirection);
        proxy->SetInteger("SpecialAnimation", m_specialAnim);
    }
}

// ---- Shown or hidden

void VillagerAnimationController::ShowFigure()
{
    SetActive(true);
    SetInteger("SpecialAnimation", m_specialAnim);
    SetInteger("FacingDirection", m_facingDirection);
    SetInteger("MovingDirection", m_moveDirection);
    SetBool("Sick", m_sickness >= 0.1f);
    SetBool("Running", m_running);
    SetFloat("XSpeed", m_xSpeed);
    SetFloat("YSpeed", m_ySpeed);
    SetFloat("Speed", 0.5f);
    SetLayerWeight(CarryingLayer, m_carrying ? 1 : 0);
}

void VillagerAnimationController::SetGameObjectActive(bool active)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetGameObjectActive(active);
    if (active == GameObjectActive())
        return;
    m_spineHidden = !active;
    if (!active)
        SetActive(false);
    else if (!m_hidden)
        ShowFigure();
}

void VillagerAnimationController::SetHidden(bool hidden)
{
    // A portrait, which minds no water, also shows who is indoors.
    if (VillagerAnimationController* mirror = Mirror(); mirror && !mirror->m_ignoreWater)
        mirror->SetHidden(hidden);
    if (hidden == m_hidden)
        return;
    m_hidden = hidden;
    if (hidden)
        SetActive(false);
    else if (!m_spineHidden)
        ShowFigure();
    SetShadowActive(!hidden);
}

void VillagerAnimationController::SetColor(const Colour& colour)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetColor(colour);
    if (colour == m_color)
        return;
    m_color = colour;
    if (m_skeleton)
        m_skeleton->colour = colour;
}

void VillagerAnimationController::SetCarrying(bool carrying)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetCarrying(carrying);
    if (carrying != m_carrying)
        SetLayerWeight(CarryingLayer, (m_carrying = carrying) ? 1 : 0);
}

void VillagerAnimationController::SetVerticalCarrying(bool carrying)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetVerticalCarrying(carrying);
    if (carrying != m_verticalCarrying)
        SetLayerWeight(OverheadLayer, (m_verticalCarrying = carrying) ? 1 : 0);
}

void VillagerAnimationController::SetSickness(float sickness)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetSickness(sickness);
    if (sickness == m_sickness)
        return;
    m_sickness = sickness;
    SetBool("Sick", sickness >= 0.1f);
    const Colour full = Lerp(Colour::White(), m_sickColor, sickness);
    const Colour partly = Lerp(Colour::White(), m_sickColor, 0.4f * sickness);
    for (const std::string_view slot : FullySick)
        SetSlotColor(slot, full);
    for (const std::string_view slot : PartlySick)
        SetSlotColor(slot, partly);
}

// ---- Size and water

void VillagerAnimationController::ScaleBody()
{
    const float side = Sign(GetBoneScaleX("BodyRoot"));
    const float headSide = Sign(GetBoneScaleY("Head"));
    const bool inWater = m_swimming && !m_ignoreWater;
    const float body = inWater ? Submerged : m_bodyScale;
    const float head = inWater ? m_headScale / Submerged : m_headScale / m_bodyScale;
    SetBoneScale("BodyRoot", side * body, body);
    SetBoneScale("Head", head, headSide * head);
}

void VillagerAnimationController::SetSwimming(bool swimming)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetSwimming(swimming);
    if (swimming == m_swimming && !m_ignoreWater)
        return;
    m_swimming = swimming;
    ScaleBody();
    SetShadowActive(!m_hidden);
}

void VillagerAnimationController::SetIgnoreWaterAnimations(bool ignore)
{
    const bool begins = ignore && !m_ignoreWater;
    m_ignoreWater = ignore;
    if (begins)
        SetSwimming(m_swimming);
}

void VillagerAnimationController::SetHeadScale(float scale)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetHeadScale(scale);
    if (scale == 0 || scale == m_headScale)
        return;
    m_headScale = scale;
    ScaleBody();
}

void VillagerAnimationController::SetBodyScale(float scale)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetBodyScale(scale);
    if (scale == 0 || scale == m_bodyScale)
        return;
    m_bodyScale = scale;
    ScaleBody();
}

// ---- Directions

void VillagerAnimationController::ShowFacing()
{
    // The body is mirrored when it walks to the right, and the head with it.
    const float y = std::abs(GetBoneScaleY("Head"));
    SetBoneScaleY("Head", FacingRight() == MovingRight() ? y : -y);
}

void VillagerAnimationController::SetMovingDirection(int direction)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetMovingDirection(direction);
    m_moveDirection = Utils::Mod(direction, 4);
    SetInteger("MovingDirection", m_moveDirection);
    const float x = std::abs(GetBoneScaleX("BodyRoot"));
    SetBoneScaleX("BodyRoot", MovingRight() ? -x : x);
    ShowFacing();
    if (m_swimmingShadow)
        m_swimmingShadow->SetLocalScale({MovingRight() ? -1.0f : 1.0f, 1, 1});
}

void VillagerAnimationController::SetFacingDirection(int direction)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetFacingDirection(direction);
    const ProxyLock lock(m_proxyLock);
    // Nobody looks straight back over the shoulder: the body turns along.
    const bool forward = m_facingDirection < direction || (m_facingDirection == 3 && direction == 0);
    if (direction == m_moveDirection + 2 && direction != m_facingDirection)
        SetMovingDirection(m_moveDirection + (forward ? 1 : -1));
    m_facingDirection = Utils::Mod(direction, 4);
    SetInteger("FacingDirection", m_facingDirection);
    ShowFacing();
}

void VillagerAnimationController::SetFacingRight(bool right)
{
    if (right != FacingRight())
        SetFacingDirection(WithRight(m_facingDirection, right));
}

void VillagerAnimationController::SetMovingRight(bool right)
{
    if (right != MovingRight())
        SetMovingDirection(WithRight(m_moveDirection, right));
}

void VillagerAnimationController::SetFacingUp(bool up)
{
    if (up != FacingUp())
        SetFacingDirection(WithUp(m_facingDirection, up));
}

void VillagerAnimationController::SetMovingUp(bool up)
{
    if (up != MovingUp())
        SetMovingDirection(WithUp(m_moveDirection, up));
}

void VillagerAnimationController::SetDirection(const Vector3& displacement)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetDirection(displacement);
    const ProxyLock lock(m_proxyLock);
    const int direction = TurnedSideways(TurnedUpDown(m_moveDirection, displacement, 0.1f), displacement, 0.1f);
    if (direction != m_moveDirection)
        SetMovingDirection(direction);
}

void VillagerAnimationController::SetFacing(const Vector3& displacement)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetFacing(displacement);
    const ProxyLock lock(m_proxyLock);
    Face(displacement, 0.1f);
}

void VillagerAnimationController::Face(const Vector3& displacement, float threshold)
{
    // One turn after the other: each may take the body along.
    for (const auto turned : {TurnedUpDown, TurnedSideways})
        if (const int direction = turned(m_facingDirection, displacement, threshold); direction != m_facingDirection)
            SetFacingDirection(direction);
}

// ---- Movement

void VillagerAnimationController::SetMove(const Vector3& displacement)
{
    VillagerAnimationController* mirror = Mirror();
    const ProxyLock lock(m_proxyLock);
    Move(displacement);
    if (mirror)
        mirror->SetMove(displacement);
}

void VillagerAnimationController::SetMoveAndFace(const Vector3& displacement)
{
    VillagerAnimationController* mirror = Mirror();
    const ProxyLock lock(m_proxyLock);
    Move(displacement);
    Face(displacement, 0);
    if (mirror)
        mirror->SetMoveAndFace(displacement);
}

void VillagerAnimationController::Move(const Vector3& displacement)
{
    if (m_parent)
    {
        for (const std::string_view name : {"XSpeed", "YSpeed", "Speed", "Running"})
            SetFloat(name, GetFloat(name));
        return;
    }
    const bool rests = displacement == Vector3{} && m_xSpeed == 0 && m_ySpeed == 0 && !m_running;
    if (rests)
        return;
    const Vector3 heading = displacement.Normalized();
    // What is left of a movement that ended fades away, in the end wholly.
    const auto smoothed = [](float before, float now) {
        const float value = (before + 10 * now) / 2;
        return std::abs(value) < 0.001f ? 0 : value;
    };
    SetFloat("XSpeed", m_xSpeed = smoothed(m_xSpeed, heading.x));
    SetFloat("YSpeed", m_ySpeed = smoothed(m_ySpeed, heading.y));
    const float speed = Time::DeltaTime() > 0 ? displacement.Length() / Time::DeltaTime() : 0;
    SetFloat("Speed", speed / m_runTreshold + 0.1f);
    SetDirection(displacement);
    if (const bool running = speed > m_runTreshold; running != m_running)
        SetBool("Running", m_running = running);
}

bool VillagerAnimationController::FacingDown() const
{
    return m_animator && !m_animator->FacesAway();
}

// ---- Named animations

void VillagerAnimationController::StartSpecialAnimation(std::string_view name)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->StartSpecialAnimation(name);
    const FigurePose* pose = Pose();
    const FigureAction* action = pose ? pose->Figure().FindAction(name) : nullptr;
    if (!action)
        return;
    m_specialAnim = action->number;
    if (m_specialAnim == CarryOverhead)
        SetVerticalCarrying(true);
    else
        SetInteger("SpecialAnimation", m_specialAnim);
}

void VillagerAnimationController::StopSpecialAnimation()
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->StopSpecialAnimation();
    m_specialAnim = 0;
    SetInteger("SpecialAnimation", 0);
    SetVerticalCarrying(false);
}

void VillagerAnimationController::TriggerSpecialAnimation(const std::string& name)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->TriggerSpecialAnimation(name);
    if (!IsShown())
        return;
    StartSpecialAnimation(name);
    StartRoutine(StopSpecialSoon());
}

Routine VillagerAnimationController::StopSpecialSoon()
{
    co_await EndOfFrame();
    co_await EndOfFrame();
    StopSpecialAnimation();
}

void VillagerAnimationController::SetAnimatorOverrideController(const std::string& id)
{
    if (m_animator && m_animator->Overrides() != id)
        m_animator->SetOverrides(id);
}

// ---- Carried things, shadow, layers

void VillagerAnimationController::GetObjectCarry(Vector3& position, float& rotation) const
{
    position = {};
    rotation = 0;
    const bool down = FacingDown(); // also brings the pose up to date
    FigurePose* pose = Pose();
    const std::optional<Transform2> place = pose ? pose->BonePlace("ObjectCarry", m_skeleton->Now()) : std::nullopt;
    if (!place)
        return;
    position = {place->x, place->y, down ? -0.01f : 0.01f};
    // Measured at the upright axis, so that it holds for a mirrored body as well.
    rotation = std::atan2(-place->yx, place->yy) * 180 / std::numbers::pi_v<float>;
}

void VillagerAnimationController::UpdateDraggingSprite()
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->UpdateDraggingSprite();
    if (!m_normalShadow)
        return;
    m_normalShadow->SetLocalPosition(m_dragging ? VillagerSelectionAndReportController::DragOffset() : Vector3{});
    const float size = m_dragging ? 1.5f : 1;
    m_normalShadow->SetLocalScale({size, size, size});
    m_normalShadow->SetLocalRotation(0);
}

void VillagerAnimationController::SetDragging(bool dragging)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetDragging(dragging);
    if (dragging == m_dragging)
        return;
    m_dragging = dragging;
    UpdateDraggingSprite();
}

void VillagerAnimationController::SetSortingLayer(std::string_view name)
{
    if (m_skeleton)
        m_skeleton->sortingLayer = Drawable::SortingLayer(name);
}

void VillagerAnimationController::SetSortingOrder(int order)
{
    if (m_skeleton)
        m_skeleton->sortingOrder = order;
}

// ---- Life

void VillagerAnimationController::OnEnable()
{
    if (m_animator)
        StartRoutine(StartUpLook());
}

void VillagerAnimationController::OnDestroy()
{
    // The parent may have been given another avatar meanwhile.
    if (m_parent && m_parent->m_proxy.Names(this))
        m_parent->m_proxy.Clear();
}

Routine VillagerAnimationController::StartUpLook()
{
    co_await EndOfFrame();
    co_await Seconds(0.05f);
    co_await EndOfFrame();
    const ProxyLock lock(m_proxyLock);
    SetMovingDirection(RandomController::GetInt(3, 1));
    SetFacingDirection(m_moveDirection);
    // So that a village doesn't breathe in step.
    if (IsShown())
        m_animator->Advance(RandomController::GetFloat(1, 0));
}
