#pragma once
#include "engine/draw/Camera.h"

#include <optional>

class SpriteRenderer;

namespace Tutorial
{
// Stands at an object and points at it: at one of its sides, towards the middle of the view, or on the
// way to another target. In the world it stays in the part of the view that the interface leaves free, and turns
// towards its target only when that is outside.
// The picture below it lies to the right of the object's place and points left.
class TutorialArrow final : public Component
{
public:
    enum class Direction
    {
        Up,
        Down,
        Left,
        Right,
        FromCenter,
        FromSecondary,
        FromSecondaryFlipped // points away from the other target
    };
    static std::optional<Direction> FindDirection(const std::string& highlight);

    void Setup(SceneObject& follow, Direction direction, bool cameraCap, std::string secondaryID);
    void SetupSecondary(SceneObject* object) { m_secondary = object; }
    bool IsSecondary(const std::string& id) const { return !m_secondaryID.empty() && m_secondaryID == id; }

    void LateUpdate() override;

private:
    struct Placement
    {
        Vector3 position;
        Vector3 delta; // where it stands, seen from the target
        bool visible = true;
    };
    Rect Bounds() const;
    Placement Place(const Rect& bounds) const;
    Placement BesideTheWay(const Rect& bounds) const;
    void KeepInView(Placement& place, Vector2 target) const;
    Rect FreeView() const;
    void Show(bool visible);

    Direction m_dir = Direction::FromCenter;
    Ref<SceneObject> m_follow;
    Ref<SpriteRenderer> m_spriteRenderer; // of the followed object
    Ref<SceneObject> m_secondary;
    std::string m_secondaryID;
    Ref<::Camera> m_camera;
    bool m_cameraCap = false;
};
}
