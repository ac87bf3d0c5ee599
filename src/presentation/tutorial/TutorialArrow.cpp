/*
 * Places, turns and scales an arrow anew in each LateUpdate. The target's bounds give a point and
 * a delta, either at a side of the target or on the way to a second one; with the camera cap both
 * are then fitted into the free part of the view. Setup has to come first, and SetupSecondary
 * after it, because Setup forgets the second target.
 */
#include "presentation/tutorial/TutorialArrow.h"

#include "engine/core/Layers.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/BoxCollider.h"
#include "engine/ui/LayoutRect.h"
#include "foundation/LayoutUtils.h"
#include "foundation/Utils.h"
#include "presentation/TutorialController.h"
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

// In the interface's units, 720 to the height: the arrow's length, and what is covered at the edges.
constexpr float interfaceHeight = 720, length = 81, counters = 63, buttons = 99;

Vector2 Nearest(const Rect& area, Vector2 point)
{
    // A point inside the area stays as it is. The area's borders mustn't be crossed, since
    // std::clamp needs a lower limit that isn't above the upper one.
    return {std::clamp(point.x, area.Left(), area.Right()), std::clamp(point.y, area.Bottom(), area.Top())};
}

struct Side
{
    std::string_view name;
    Vector3 delta;
};
// In the order of the directions; the last three depend on where things are.
constexpr Side sides[] = {{"Up", {0, 1}}, {"Down", {0, -1}}, {"Left", {-1, 0}}, {"Right", {1, 0}}, {"FromCenter", {}}, {"FromSecondary", {}},
    {"FromSecondaryFlipped", {}}};
}

// The place in the table becomes the enum's value: "Left" is found at 2, which is Direction::Left.
// An unknown name gives nothing.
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
    // Keeps an arrow that is set up again from using the former second target. Until a new one is
    // given, the directions that need it stay hidden.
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
    const Rect bounds = Bounds();
    Placement place = Place(bounds);
    // A followed sprite that is switched off hides the arrow, even if its object is active.
    Show(place.visible && (!m_spriteRenderer || m_spriteRenderer->IsEnabled()));
    // Before the rotation, as this may replace the delta as well as the position.
    if (m_cameraCap)
        KeepInView(place, bounds.Centre());
    const float flip = m_dir == Direction::FromSecondaryFlipped ? 180.0f : 0.0f;
    Object().SetRotation(Utils::ZAngle(place.delta) + 90 + flip);
    Object().SetPosition(place.position);
    if (!m_cameraCap || !Object().Parent())
        return;
    // As large on the screen at any zoom.
    const Vector3 above = Object().Parent()->Scale();
    // Dividing by the parent's scale cancels it: at zoom 2 below a parent of scale 4 the local
    // scale is 0.125, which makes 0.5 in the world.
    const float size = 1 / CameraController::GetZoom();
    Object().SetLocalScale({size / above.x, size / above.y, 1});
}

Rect TutorialArrow::Bounds() const
{
    if (const LayoutRect* rectangle = m_follow->Get<LayoutRect>())
        return rectangle->WorldBounds();
    if (const BoxCollider* box = m_follow->Get<BoxCollider>())
        return box->WorldRect();
    // With neither a rectangle nor a collider the target is a mere point, and the arrow for a
    // plain side stands right on it.
    const Vector2 place = m_follow->Position();
    return {place.x, place.y, 0, 0};
}

TutorialArrow::Placement TutorialArrow::Place(const Rect& bounds) const
{
    // Relies on the enum's order, in which the two directions with a second target come last.
    if (m_dir >= Direction::FromSecondary)
        return BesideTheWay(bounds);
    const Vector2 centre = bounds.Centre(), half = bounds.Size() / 2;
    Placement place{{}, sides[static_cast<size_t>(m_dir)].delta, m_follow->IsActive()};
    // For "Up" and a target of 100 by 60 the offset is (0, 30), the middle of the upper edge.
    Vector2 offset = Vector2(place.delta) * half;
    if (m_dir == Direction::FromCenter && m_camera)
    {
        // Each axis has its own reach, so the arrow moves on an ellipse around the target: towards
        // (0.6, 0.8) a target of 100 by 60 gives (0.6 * 82, 0.8 * 62), about (49, 50). Without a
        // camera the delta stays zero and the arrow stands at the centre.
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
    // Measured from the target's centre to the other's position: at 98 the arrow shows, at 97 it
    // doesn't.
    return {Vector3(centre + offset, m_follow->Position().z), way, way.Length() >= nearestOther};
}

// Between the counters, the buttons at the edges and what Grandmother Pelli says.
Rect TutorialArrow::FreeView() const
{
    const Rect view = m_camera->WorldRect();
    // World units for one interface unit. A view 1440 high gives 2, so the buttons take 198 at the
    // left and right and the counters 126 above.
    const float unit = view.height / interfaceHeight;
    // The larger one counts: in that view a message covering 0.25 takes 360 and outweighs the 198
    // of the buttons.
    const float below = std::max(buttons * unit, TutorialController::PercentageMessageCovering() * view.height);
    return Rect::FromCorners({view.Left() + buttons * unit, view.Bottom() + below}, {view.Right() - buttons * unit, view.Top() - counters * unit});
}

void TutorialArrow::KeepInView(Placement& place, Vector2 target) const
{
    if (!m_camera)
        return;
    const Rect free = FreeView();
    // The picture lies behind the point, on the side that the arrow comes from.
    const Vector2 behind = Vector2(place.delta.Normalized()) * (length * m_camera->WorldRect().height / interfaceHeight);
    // Only the border on the picture's side moves in. With the picture 81 to the right, the right
    // border comes 81 to the left and the left one stays.
    const Rect room = Rect::FromCorners(free.Min() - Vector2{std::min(behind.x, 0.0f), std::min(behind.y, 0.0f)},
        free.Max() - Vector2{std::max(behind.x, 0.0f), std::max(behind.y, 0.0f)});
    const Vector2 wanted = place.position;
    const bool isTargetSeen = room.Contains(wanted) || room.Contains(target);
    // A seen target only has the wanted point pushed into the room. Otherwise the arrow goes as
    // near to the target as it can and is turned below, so that its picture lies on the inner
    // side. That is why a target outside may use the whole free area: with the border at 500 and
    // the target at 800 the point is 500 and the delta -300, and the picture extends to the left.
    const Vector2 point = isTargetSeen ? Nearest(room, wanted) : Nearest(free.Contains(target) ? room : free, target);
    place.position = Vector3(point, place.position.z);
    if (!isTargetSeen)
        place.delta = Vector3(point - target);
}

// Switches the pictures and leaves the arrow's own object active, so that LateUpdate can bring
// them back. Only pictures whose state differs are touched, as this runs every frame.
void TutorialArrow::Show(bool visible)
{
    for (SceneObject* picture : Object().Children())
        if (picture->IsActiveSelf() != visible)
            picture->SetActive(visible);
}
