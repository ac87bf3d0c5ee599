/*
 * Turns the state of a villager, such as carrying, swimming, sickness and size, into animator
 * values, layer weights, bone scales, slot colours and the choice of a shadow. What goes to the
 * animator passes through small setters that drop it while the skeleton is inactive, so the
 * members hold the state and ShowFigure sends it again on return. A controller can have a proxy
 * that copies it: SetProxy links the two and hands over the state, and later many setters pass
 * their value to the mirror before they look at their own. Two separate flags, m_spineHidden and
 * m_hidden, must both be clear for the figure to show.
 */
#include "villagers/VillagerAnimationController.h"

#include "engine/figure/FigureRenderer.h"
#include "engine/ui/OptionalParts.h"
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
// These slots take only 0.4 of the sickness, so at 0.5 they are blended by 0.2 while the slots
// above are blended by 0.5.
constexpr std::string_view PartlySick[] = {"Forearm_R", "Forearm_L", "UpperArm_R", "UpperArm_L", "Hand_Grab_R", "Hand_Grab_L", "Hand_Open_R",
    "Hand_Open_L", "Hand_Default_R", "Hand_Default_L", "Foot_Lift_R", "Foot_Lift_L", "Upperleg_R", "Upperleg_L", "Lowerleg_R", "Lowerleg_L",
    "Foot_R", "Foot_L", "Chest_Back", "Chest_Front"};

// Zero counts as positive: the getters below return 0 without a pose, and a factor of 0 would wipe
// out the size it is multiplied with.
float Sign(float value) { return value < 0 ? -1.0f : 1.0f; }
}

std::span<const Field> VillagerAnimationController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(VillagerAnimationController, "swimmingShadow", m_swimmingShadow),
        FIELD(VillagerAnimationController, "wadingShadow", m_wadingShadow),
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

// A trigger that comes while the figure is hidden is lost, as no member keeps it for ShowFigure.
void VillagerAnimationController::SetTrigger(std::string_view name)
{
    if (m_animator && IsShown())
        m_animator->SetTrigger(name);
}

// Whoever needs the value after a time in hiding has to store it in a member as well, since this
// call leaves no trace while the skeleton is inactive.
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

// Follows the parents up to the controller that has none. The links must not form a ring, or the
// walk would not end.
const VillagerAnimationController& VillagerAnimationController::Top() const
{
    const VillagerAnimationController* top = this;
    while (top->m_parent)
        top = top->m_parent.Get();
    return *top;
}

float VillagerAnimationController::GetFloat(std::string_view name) const
{
    // The value is read from the top of the chain, so a proxy answers with what its source plays
    // and not with its own animator.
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
    SetShown(m_skeleton, active);
}

void VillagerAnimationController::SetShadowActive(bool active)
{
    // At most one of the three shadows is on. Swimming wins over wading, and with m_ignoreWater
    // set both are disregarded and the normal shadow is used.
    const bool inWater = m_swimming && !m_ignoreWater;
    const bool wades = m_wading && !inWater && !m_ignoreWater;
    SetShown(m_normalShadow, active && !inWater && !wades);
    SetShown(m_swimmingShadow, active && inWater);
    SetShown(m_wadingShadow, active && wades);
}

// Unlike the setters above, this reaches the animator while the figure is hidden too.
void VillagerAnimationController::SetAge(float years)
{
    if (m_animator)
        m_animator->SetAge(years);
}

// ---- Mirroring

void VillagerAnimationController::SetProxy(VillagerAnimationController* proxy)
{
    // As its own proxy it would also be its own parent, and Top() would never come to an end.
    if (proxy == this)
        return;
    // The former proxy is released only while it still names this one as parent; another
    // controller may have taken it over since.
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
    // Goes down the whole chain, so a proxy of a proxy also gets the state of this controller.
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
    // This has to come first: the setters below do nothing while the skeleton is inactive.
    SetActive(true);
    SetInteger("SpecialAnimation", m_specialAnim);
    SetInteger("FacingDirection", m_facingDirection);
    SetInteger("MovingDirection", m_moveDirection);
    // The same limit as in SetSickness; both must change together, or the pose would differ after
    // hiding and showing.
    SetBool("Sick", m_sickness >= 0.1f);
    SetBool("Running", m_running);
    SetFloat("XSpeed", m_xSpeed);
    SetFloat("YSpeed", m_ySpeed);
    SetFloat("Speed", 0.5f);
    SetLayerWeight(CarryingLayer, m_carrying ? 1 : 0);
}

void VillagerAnimationController::SetGameObjectActive(bool active)
{
    // Passed on before the check below, because the mirror may be in another state even when
    // nothing changes here.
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
    // Stored before the shadow is updated and whether or not the figure can show now, so that
    // SetGameObjectActive finds the right answer later.
    m_hidden = hidden;
    if (hidden)
        SetActive(false);
    else if (!m_spineHidden)
        ShowFigure();
    // SetActive switches only the skeleton, so the shadows need a call of their own.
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
    // The member is set inside the argument, so it is kept even if the layer weight is dropped for
    // a hidden figure; ShowFigure then applies it.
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
    // The tint starts above 0 but the flag only at 0.1: a sickness of 0.05 colours the slots
    // slightly and leaves Sick false.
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
    // The signs hold the mirroring of the bones, on x for the body and on y for the head. They are
    // read before the scales are overwritten, or a mirrored figure would turn round.
    const float side = Sign(GetBoneScaleX("BodyRoot"));
    const float headSide = Sign(GetBoneScaleY("Head"));
    const bool inWater = m_swimming && !m_ignoreWater;
    const float body = inWater ? Submerged : m_bodyScale;
    // The head inherits the scale of the body, so it is divided out again. With a body of 0.8 and
    // a head of 1 the bone gets 1.25, and 0.8 times 1.25 is 1; in water 0.0001 times 10000 gives 1
    // as well.
    const float head = inWater ? m_headScale / Submerged : m_headScale / m_bodyScale;
    SetBoneScale("BodyRoot", side * body, body);
    SetBoneScale("Head", head, headSide * head);
}

void VillagerAnimationController::SetSwimming(bool swimming)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetSwimming(swimming);
    // While water is ignored an unchanged value still goes through, because
    // SetIgnoreWaterAnimations relies on this call to restore body and shadow.
    if (swimming == m_swimming && !m_ignoreWater)
        return;
    m_swimming = swimming;
    ScaleBody();
    SetShadowActive(!m_hidden);
}

void VillagerAnimationController::SetWading(bool wading)
{
    // Wading changes only the shadow, not the bones, and the mirror is not told.
    if (std::exchange(m_wading, wading) != wading)
        SetShadowActive(!m_hidden);
}

void VillagerAnimationController::SetIgnoreWaterAnimations(bool ignore)
{
    const bool begins = ignore && !m_ignoreWater;
    // Must be set before SetSwimming is called, which would otherwise return early on the
    // unchanged value and leave the body submerged.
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
    // Zero is refused and the former scale stays, since ScaleBody divides by this value.
    if (scale == 0 || scale == m_bodyScale)
        return;
    m_bodyScale = scale;
    ScaleBody();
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
    // The name is looked up in the controller's own figure, so a mirror with another figure may
    // find another number or none. An unknown name leaves the current animation as it is.
    const FigurePose* pose = Pose();
    const FigureAction* action = pose ? pose->Figure().FindAction(name) : nullptr;
    if (!action)
        return;
    m_specialAnim = action->number;
    // This pose is shown through the weight of the overhead layer, and the SpecialAnimation number
    // in the animator is left alone.
    if (m_specialAnim == CarryOverhead)
        SetVerticalCarrying(true);
    else
        SetInteger("SpecialAnimation", m_specialAnim);
}

void VillagerAnimationController::StopSpecialAnimation()
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->StopSpecialAnimation();
    // Ends both kinds without asking which one ran, so it also lowers the overhead layer if
    // SetVerticalCarrying raised it directly.
    m_specialAnim = 0;
    SetInteger("SpecialAnimation", 0);
    SetVerticalCarrying(false);
}

void VillagerAnimationController::TriggerSpecialAnimation(const std::string& name)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->TriggerSpecialAnimation(name);
    // The mirror has been told already, so it can play the animation while this figure is hidden.
    if (!IsShown())
        return;
    StartSpecialAnimation(name);
    StartRoutine(StopSpecialSoon());
}

// The number has to stay set across a frame for the animator to notice it. The first wait may end
// with the current frame, so a second one follows.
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
    // Cleared first, so a caller gets zeros when there is no pose or the figure lacks the bone.
    position = {};
    rotation = 0;
    const bool down = FacingDown(); // also brings the pose up to date
    FigurePose* pose = Pose();
    const std::optional<Transform2> place = pose ? pose->BonePlace("ObjectCarry", m_skeleton->Now()) : std::nullopt;
    if (!place)
        return;
    // The sign of z puts the carried thing on one side of the body or the other, depending on
    // where the figure faces. For the rotation below, an upright axis of (0, 1) gives 0 degrees
    // and one of (-1, 0) gives 90.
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
    // Both cases write position, size and rotation in full, so the end of dragging brings the
    // shadow back to offset 0 and size 1 without remembered values.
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

// Layer and order apply to this skeleton alone; a proxy keeps its own place in the drawing order.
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

// Takes this controller out of its parent's link, so that the parent no longer passes its state on
// to it.
void VillagerAnimationController::OnDestroy()
{
    // The parent may have been given another avatar meanwhile.
    if (m_parent && m_parent->m_proxy.Names(this))
        m_parent->m_proxy.Clear();
}
