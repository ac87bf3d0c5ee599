/*
 * Turns anchors, pivot, anchored position and size delta into a size and into the local position
 * of the scene object. Changing one of them runs `Place`, which stores the result and goes on to
 * the child rectangles when the size or the pivot changed. Other code may move the object too;
 * `FollowObject` takes such a move into the anchored position before that is read or replaced.
 * Much of the state is mutable because const getters may have to do the first placement.
 */
#include "engine/ui/LayoutRect.h"

REGISTER_COMPONENT(LayoutRect);

std::span<const Field> LayoutRect::Fields()
{
    static constexpr Field fields[] = {
        FIELD(LayoutRect, "hold", m_hold),
        FIELD(LayoutRect, "anchorMin", m_anchorMin),
        FIELD(LayoutRect, "anchorMax", m_anchorMax),
        FIELD(LayoutRect, "pivot", m_pivot),
        FIELD(LayoutRect, "anchoredPosition", m_anchoredPosition),
        FIELD(LayoutRect, "sizeDelta", m_sizeDelta),
    };
    return fields;
}

LayoutRect* LayoutRect::On(const SceneObject& object)
{
    // Asked for every element of every layout: by type, as there are no descendants.
    for (Component* component : object.Components())
        if (&component->Type() == &TypeOf<LayoutRect>())
            return static_cast<LayoutRect*>(component);
    return nullptr;
}

LayoutRect* LayoutRect::Parent() const
{
    const SceneObject* parent = Object().Parent();
    return parent ? On(*parent) : nullptr;
}

// ---- Placing

Vector2 LayoutRect::AnchorPoint() const
{
    const LayoutRect* parent = Parent();
    if (!parent)
        return {};
    const Rect outer = parent->Local();
    // The pivot picks the point between the anchors. In a parent reaching from -200 to 200,
    // anchors 0 and 0.5 with pivot 0.5 give the fraction 0.25, so x is -100.
    return outer.Min() + outer.Size() * (m_anchorMin + (m_anchorMax - m_anchorMin) * m_pivot);
}

// Low sides give 0, high sides 1, the rest 0.5: TopLeft sets the pivot and both anchors to (0, 1),
// while FillTop starts from (0.5, 1) and then stretches x from 0 to 1.
void LayoutRect::ApplyHold() const
{
    const auto part = [this](std::initializer_list<Hold> low, std::initializer_list<Hold> high) {
        const auto holds = [this](auto list) { return std::find(list.begin(), list.end(), m_hold) != list.end(); };
        return holds(low) ? 0.0f : holds(high) ? 1.0f : 0.5f;
    };
    m_pivot = {part({Hold::Left, Hold::TopLeft, Hold::BottomLeft, Hold::FillLeft}, {Hold::Right, Hold::TopRight, Hold::BottomRight, Hold::FillRight}),
        part({Hold::Bottom, Hold::BottomLeft, Hold::BottomRight, Hold::FillBottom}, {Hold::Top, Hold::TopLeft, Hold::TopRight, Hold::FillTop})};
    m_anchorMin = m_anchorMax = m_pivot;
    const bool fills = m_hold == Hold::Fill;
    if (fills || m_hold == Hold::FillTop || m_hold == Hold::FillBottom)
        std::tie(m_anchorMin.x, m_anchorMax.x) = std::pair(0.0f, 1.0f);
    if (fills || m_hold == Hold::FillLeft || m_hold == Hold::FillRight)
        std::tie(m_anchorMin.y, m_anchorMax.y) = std::pair(0.0f, 1.0f);
    // Otherwise the next `Place` would overwrite anchors or a pivot set since.
    m_hold = Hold::Free;
}

void LayoutRect::SetHold(Hold hold)
{
    FollowObject();
    m_hold = hold;
    Place();
}

void LayoutRect::Place() const
{
    FollowObject();
    if (m_hold != Hold::Free)
        ApplyHold();
    const LayoutRect* parent = Parent();
    // Without a rectangle above, the object's own place counts.
    if (!parent && !m_isPlaced && m_anchoredPosition == Vector2{})
        m_anchoredPosition = Object().LocalPosition();
    const Vector2 span = parent ? parent->Size() * (m_anchorMax - m_anchorMin) : Vector2{};
    const Vector2 size = span + m_sizeDelta;
    const Vector2 position = AnchorPoint() + m_anchoredPosition;
    // Compared before the stored values are replaced. Children are placed by this size and pivot;
    // a mere move carries them along with the object.
    const bool resized = !m_isPlaced || size != m_size || m_placedPivot != m_pivot;
    // Set before going down, since a child asks for this size and would otherwise start the
    // placement again without end.
    m_isPlaced = true;
    m_size = size;
    m_placedPivot = m_pivot;
    m_placedAt = position;
    Object().SetLocalPosition({position.x, position.y, Object().LocalPosition().z});
    if (resized)
        for (SceneObject* child : Object().Children())
            if (const LayoutRect* below = On(*child))
                below->Place();
}

// Others may move the object itself: the rectangle goes along.
void LayoutRect::FollowObject() const
{
    const Vector2 position = Object().LocalPosition();
    if (!m_isPlaced || position == m_placedAt)
        return;
    // An object placed at x = 10 and found at 25 adds 15 to the anchored position.
    m_anchoredPosition += position - m_placedAt;
    m_placedAt = position;
}

void LayoutRect::OnParentChanged(bool keptPlace)
{
    if (keptPlace && m_isPlaced)
    {
        // Solves for the anchored position that leaves the object where it is under the new
        // parent; a stretched size may still change.
        m_placedAt = Object().LocalPosition();
        m_anchoredPosition = m_placedAt - AnchorPoint();
    }
    else
        // The position that the object had below its old parent means nothing here.
        m_placedAt = Object().LocalPosition();
    Place();
}

// ---- Members

Vector2 LayoutRect::AnchorMin() const
{
    // A hold read from a file replaces the anchors only in `Place`, so that has to run before they
    // are read.
    PlaceOnce();
    return m_anchorMin;
}

Vector2 LayoutRect::AnchorMax() const
{
    PlaceOnce();
    return m_anchorMax;
}

Vector2 LayoutRect::Pivot() const
{
    PlaceOnce();
    return m_pivot;
}

void LayoutRect::SetAnchors(Vector2 min, Vector2 max)
{
    FollowObject();
    m_anchorMin = min;
    m_anchorMax = max;
    Place();
}

void LayoutRect::SetPivot(Vector2 pivot)
{
    FollowObject();
    m_pivot = pivot;
    Place();
}

Vector2 LayoutRect::AnchoredPosition() const
{
    FollowObject();
    return m_anchoredPosition;
}

void LayoutRect::SetAnchoredPosition(Vector2 position)
{
    // Has to come first: `Place` would otherwise add an outside move to the new position.
    FollowObject();
    m_anchoredPosition = position;
    Place();
}

void LayoutRect::SetSizeDelta(Vector2 delta)
{
    m_sizeDelta = delta;
    Place();
}

Vector2 LayoutRect::OffsetMin() const
{
    return AnchoredPosition() - m_sizeDelta * m_pivot;
}

Vector2 LayoutRect::OffsetMax() const
{
    return AnchoredPosition() + m_sizeDelta * (Vector2{1, 1} - m_pivot);
}

void LayoutRect::SetOffsetMin(Vector2 offset)
{
    const Vector2 change = offset - OffsetMin();
    // The upper right corner stays: with pivot 0.5, a change of 20 takes 20 off the size and moves
    // the position by 10.
    m_sizeDelta -= change;
    m_anchoredPosition += change * (Vector2{1, 1} - m_pivot);
    Place();
}

void LayoutRect::SetOffsetMax(Vector2 offset)
{
    const Vector2 change = offset - OffsetMax();
    m_sizeDelta += change;
    m_anchoredPosition += change * m_pivot;
    Place();
}

// ---- Size

Vector2 LayoutRect::Size() const
{
    PlaceOnce();
    return m_size;
}

void LayoutRect::SetSize(Vector2 size)
{
    // Works for stretched anchors too, as the difference goes into the delta: from 380 to 300, a
    // delta of -20 becomes -100.
    const Vector2 change = size - Size();
    if (change != Vector2{})
        SetSizeDelta(m_sizeDelta + change);
}

void LayoutRect::SetSize(Axis axis, float size)
{
    SetSize(axis == Axis::Horizontal ? Vector2{size, Size().y} : Vector2{Size().x, size});
}

void LayoutRect::SetInsetFromEdge(Edge edge, float inset, float size)
{
    FollowObject();
    const bool horizontal = edge == Edge::Left || edge == Edge::Right;
    const bool upper = edge == Edge::Right || edge == Edge::Top;
    const auto part = [horizontal](Vector2& v) -> float& { return horizontal ? v.x : v.y; };
    const float pivot = part(m_pivot);
    part(m_anchorMin) = part(m_anchorMax) = upper ? 1.0f : 0.0f;
    part(m_sizeDelta) = size;
    // The anchored position leads to the pivot, not to the edge: Top with inset 10, size 50 and
    // pivot 0.5 gives -10 - 25 = -35, Left gives 10 + 25 = 35.
    part(m_anchoredPosition) = upper ? -inset - size * (1 - pivot) : inset + size * pivot;
    Place();
}

void LayoutRect::Fill(float margin)
{
    m_anchorMin = {0, 0};
    m_anchorMax = {1, 1};
    m_sizeDelta = Vector2{-2, -2} * margin;
    FollowObject();
    // With margin 10 a pivot at 0 moves by 10, one at 1 by -10 and one at 0.5 not at all.
    m_anchoredPosition = (m_pivot * 2 - Vector2{1, 1}) * -margin;
    Place();
}

// ---- Where it is

Rect LayoutRect::Local() const
{
    const Vector2 size = Size();
    return {-size.x * m_pivot.x, -size.y * m_pivot.y, size.x, size.y};
}

std::array<Vector2, 4> LayoutRect::WorldCorners() const
{
    const Rect own = Local();
    const Transform2& toWorld = Object().ToWorld();
    return {toWorld.Apply(own.Min()), toWorld.Apply({own.Left(), own.Top()}), toWorld.Apply(own.Max()), toWorld.Apply({own.Right(), own.Bottom()})};
}

Rect LayoutRect::WorldBounds() const
{
    const auto corners = WorldCorners();
    Vector2 low = corners[0], high = corners[0];
    for (const Vector2 corner : corners)
    {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return Rect::FromCorners(low, high);
}

Vector2 LayoutRect::ToLocal(Vector2 world) const
{
    return Object().ToWorld().Inverse().Apply(world);
}
