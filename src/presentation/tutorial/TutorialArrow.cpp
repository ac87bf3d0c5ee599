#include "presentation/tutorial/TutorialArrow.h"

#include "engine/core/Layers.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/BoxCollider.h"
#include "engine/ui/LayoutRect.h"
#include "foundation/LayoutUtils.h"
#include "foundation/Utils.h"
#include "world/CameraController.h"

namespace Tutorial
{
REGISTER_COMPONENT(TutorialArrow);
}
using Tutorial::TutorialArrow;

namespace
{
constexpr float distance = 32;     // from the target's edge, when the arrow may stand on any side
constexpr float nearestOther = 98; // targets that are closer need no arrow between them
constexpr float viewWidth = 1.9f;  // that arrows keep to, in half heights of the view times its aspect

struct Side
{
    std::string_view name;
    Vector3 delta;
};
// In the order of the directions; the last three depend on where things are.
constexpr Side sides[] = {{"Up", {0, 1}}, {"Down", {0, -1}}, {"Left", {-1, 0}}, {"Right", {1, 0}}, {"FromCenter", {}}, {"FromSecondary", {}},
    {"FromSecondaryFlipped", {}}};
}

std::optional<TutorialArrow::Direction> TutorialArrow::FindDirection(const std::string& highlight)
{
    const auto side = std::ranges::find(sides, highlight, &Side::name);
    return side == std::end(sides) ? std::nullopt : std::optional(static_cast<Direction>(side - std::begin(sides)));
}

void TutorialArrow::Setup(SceneObject& follow, Direction direction, bool cameraCap, std::string secondaryID)
{
    m_follow = follow;
    m_dir = direction;
    m_cameraCap = cameraCap;
    m_secondaryID = std::move(secondaryID);
    m_secondary.Clear();
    if (!follow.Get<LayoutRect>())
        m_spriteRenderer = follow.Get<SpriteRenderer>();
    if (!m_camera)
        m_camera = LayoutUtils::GetCameraForLayer(Layers::Name(follow.layer), "NotMain");
}

void TutorialArrow::LateUpdate()
{
    if (!m_follow)
        return Show(false);
    Placement place = Place(Bounds());
    Show(place.visible && (!m_spriteRenderer || m_spriteRenderer->IsEnabled()));
    if (m_cameraCap)
        KeepOnScreen(place);
    const float flip = m_dir == Direction::FromSecondaryFlipped ? 180.0f : 0.0f;
    Object().SetRotation(Utils::ZAngle(place.delta) + 90 + flip);
    Object().SetPosition(place.position);
    if (!m_cameraCap || !Object().Parent())
        return;
    // As large on the screen at any zoom.
    const Vector3 above = Object().Parent()->Scale();
    const float size = 1 / CameraController::GetZoom();
    Object().SetLocalScale({size / above.x, size / above.y, 1});
}

Rect TutorialArrow::Bounds() const
{
    if (const LayoutRect* rectangle = m_follow->Get<LayoutRect>())
        return rectangle->WorldBounds();
    if (const BoxCollider* box = m_follow->Get<BoxCollider>())
        return box->WorldRect();
    const Vector2 place = m_follow->Position();
    return {place.x, place.y, 0, 0};
}

TutorialArrow::Placement TutorialArrow::Place(const Rect& bounds) const
{
    if (m_dir >= Direction::FromSecondary)
        return BesideTheWay(bounds);
    const Vector2 centre = bounds.Centre(), half = bounds.Size() / 2;
    Placement place{{}, sides[static_cast<size_t>(m_dir)].delta, m_follow->IsActive()};
    Vector2 offset = Vector2(place.delta) * half;
    if (m_dir == Direction::FromCenter && m_camera)
    {
        place.delta = Vector3(Vector2(m_camera->Object().Position()) - centre);
        offset = Vector2(place.delta.Normalized()) * (half + Vector2{distance, distance});
    }
    place.position = Vector3(centre + offset, m_follow->Position().z);
    return place;
}

TutorialArrow::Placement TutorialArrow::BesideTheWay(const Rect& bounds) const
{
    if (!m_secondary)
        return {{}, {}, false};
    const Vector2 centre = bounds.Centre();
    const Vector3 way = Vector3(Vector2(m_secondary->Position()) - centre);
    const Vector2 offset = Vector2(way.Normalized()) * (bounds.Size() / 2 + Vector2{distance, distance});
    return {Vector3(centre + offset, m_follow->Position().z), way, way.Length() >= nearestOther};
}

// Beyond the edge the arrow stops there and turns towards its target.
void TutorialArrow::KeepOnScreen(Placement& place) const
{
    if (!m_camera)
        return;
    const Rect view = Rect::FromCentre(m_camera->Object().Position(), {viewWidth * m_camera->halfHeight * m_camera->Aspect(), m_camera->halfHeight});
    const Vector2 wanted = place.position;
    place.position.x = std::clamp(wanted.x, view.Left(), view.Right());
    place.position.y = std::clamp(wanted.y, view.Bottom(), view.Top());
    place.delta -= Vector3(wanted - Vector2(place.position));
}

void TutorialArrow::Show(bool visible)
{
    for (SceneObject* picture : Object().Children())
        if (picture->IsActiveSelf() != visible)
            picture->SetActive(visible);
}
