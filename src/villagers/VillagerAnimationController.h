#pragma once
#include "engine/core/SceneObject.h"
#include "engine/math/Colour.h"
#include "engine/math/Vector.h"

#include <string>
#include <string_view>

class FigurePose;
class FigureRenderer;
class VillagerAnimator;

// Turns what a villager does into how its paper doll stands: where it looks and walks, whether it runs,
// swims, carries, is sick, and how large it is. Another avatar may mirror it: the copy in a panel does
// what the villager outside does.
//
// VillagerAnimationMoves.cpp is how it turns and walks, VillagerAnimationController.cpp all the rest.
// Directions are numbered 0 up-left, 1 down-left, 2 down-right, 3 up-right.
class VillagerAnimationController final : public Component
{
public:
    // ---- What the animator knows; nothing is sent while the figure is off
    void SetTrigger(std::string_view name);
    void SetInteger(std::string_view name, int value);
    void SetFloat(std::string_view name, float value);
    void SetBool(std::string_view name, bool value);
    void SetLayerWeight(int layer, float weight);
    // Of the avatar that this one mirrors, if any.
    float GetFloat(std::string_view name) const;
    bool GetBool(std::string_view name) const { return GetFloat(name) != 0; }

    // ---- The figure itself
    void SetSlotColor(std::string_view slot, const Colour& colour);
    void SetBoneScale(std::string_view bone, float x, float y);
    void SetBoneScaleX(std::string_view bone, float x) { SetBoneScale(bone, x, GetBoneScaleY(bone)); }
    void SetBoneScaleY(std::string_view bone, float y) { SetBoneScale(bone, GetBoneScaleX(bone), y); }
    float GetBoneScaleX(std::string_view bone) const;
    float GetBoneScaleY(std::string_view bone) const;
    void SetActive(bool active);
    void SetShadowActive(bool active);
    void SetSortingLayer(std::string_view name);
    void SetSortingOrder(int order);
    FigurePose* Pose() const;
    FigureRenderer* Figure() const { return m_skeleton.Get(); }

    // ---- The avatar that mirrors this one
    void SetProxy(VillagerAnimationController* proxy);
    void SyncProxy();

    // ---- State; each of these reaches the proxy too
    bool GameObjectActive() const { return !m_spineHidden; }
    void SetGameObjectActive(bool active);
    bool Hidden() const { return m_hidden; }
    void SetHidden(bool hidden);
    const Colour& Color() const { return m_color; }
    void SetColor(const Colour& colour);
    bool Carrying() const { return m_carrying; }
    void SetCarrying(bool carrying);
    bool VerticalCarrying() const { return m_verticalCarrying; }
    void SetVerticalCarrying(bool carrying);
    bool Swimming() const { return m_swimming; }
    void SetSwimming(bool swimming);
    void SetWading(bool wading); // the water reaches to the ankles
    bool Dragging() const { return m_dragging; }
    void SetDragging(bool dragging);
    float Sickness() const { return m_sickness; }
    void SetSickness(float sickness);
    float HeadScale() const { return m_headScale; }
    void SetHeadScale(float scale);
    float BodyScale() const { return m_bodyScale; }
    void SetBodyScale(float scale);
    int FacingDirection() const { return m_facingDirection; }
    void SetFacingDirection(int direction);
    int MovingDirection() const { return m_moveDirection; }
    void SetMovingDirection(int direction);
    // Previews stand in no water.
    bool IgnoreWaterAnimations() const { return m_ignoreWater; }
    void SetIgnoreWaterAnimations(bool ignore);

    bool FacingRight() const { return m_facingDirection >= 2; }
    bool MovingRight() const { return m_moveDirection >= 2; }
    bool FacingUp() const { return IsUp(m_facingDirection); }
    bool MovingUp() const { return IsUp(m_moveDirection); }
    void SetFacingRight(bool right);
    void SetMovingRight(bool right);
    void SetFacingUp(bool up);
    void SetMovingUp(bool up);
    void TurnLeft() { SetFacingDirection(m_facingDirection + 1); }
    void TurnRight() { SetFacingDirection(m_facingDirection - 1); }
    void TurnToFace() { SetMovingDirection(m_facingDirection); }

    // ---- Movement, by the displacement of a frame
    void SetMove(const Vector3& displacement);
    void SetMoveAndFace(const Vector3& displacement);
    void SetDirection(const Vector3& displacement);
    void SetFacing(const Vector3& displacement);
    bool IsMoving() const { return std::abs(m_xSpeed) > 0.1f || std::abs(m_ySpeed) > 0.1f; }
    bool FacingDown() const; // the figure shows its front
    void SetAge(float years);

    // ---- Named animations
    void TriggerRandom() { SetTrigger("Random"); }
    void StartSpecialAnimation(std::string_view name);
    void StopSpecialAnimation();
    void TriggerSpecialAnimation(const std::string& name); // for a moment
    void SetAnimatorOverrideController(const std::string& id);

    // Where carried things are held, relative to the villager; the depth puts them before or behind it.
    void GetObjectCarry(Vector3& position, float& rotation) const;
    void UpdateDraggingSprite();

    void OnEnable() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();

private:
    static bool IsUp(int direction) { return direction == 0 || direction == 3; }
    // Who shall do the same: none while this avatar hands a call on by itself.
    VillagerAnimationController* Mirror() const { return m_proxyLock ? nullptr : m_proxy.Get(); }
    const VillagerAnimationController& Top() const;
    void Move(const Vector3& displacement);
    void Face(const Vector3& displacement, float threshold);
    bool IsShown() const;
    void ShowFigure();
    void ScaleBody();
    void ShowFacing();
    Routine StartUpLook();
    Routine StopSpecialSoon();

    int m_facingDirection = 1;
    int m_moveDirection = 1;
    float m_xSpeed = 0;
    float m_ySpeed = 0;
    bool m_running = false;
    int m_specialAnim = 0;
    float m_sickness = 0;
    bool m_carrying = false;
    bool m_verticalCarrying = false;
    bool m_swimming = false;
    bool m_wading = false;
    bool m_dragging = false;
    bool m_hidden = false;
    bool m_spineHidden = false;
    bool m_ignoreWater = false;
    float m_headScale = 1;
    float m_bodyScale = 1;
    Colour m_color;
    Ref<VillagerAnimationController> m_proxy;
    bool m_proxyLock = false;
    Ref<VillagerAnimationController> m_parent;

    // Set in the template.
    Ref<SceneObject> m_swimmingShadow;
    Ref<SceneObject> m_wadingShadow;
    Ref<SceneObject> m_normalShadow;
    Ref<FigureRenderer> m_skeleton;
    Ref<VillagerAnimator> m_animator;
    float m_runTreshold = 20; // units a second
    Colour m_sickColor{0.75f, 1, 0, 1};
};
