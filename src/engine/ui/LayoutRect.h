#pragma once
#include "engine/core/SceneObject.h"

#include <array>

// The rectangle of an interface element, in canvas units. Two anchors, points of the parent's
// rectangle from 0 to 1, hold it: where they are the same the element keeps its size, where they
// differ it stretches with the parent. Everything is up to date right after each change; moving the
// scene object itself moves the rectangle too.
class LayoutRect final : public Component
{
public:
    enum class Axis
    {
        Horizontal,
        Vertical
    };
    enum class Edge
    {
        Left,
        Right,
        Top,
        Bottom
    };

    // Anchors and pivot by name, for files: at a point or an edge of the parent, stretched along an
    // edge, or over all of it.
    enum class Hold
    {
        Free, // as the anchors and the pivot say
        Centre,
        Left,
        Right,
        Top,
        Bottom,
        TopLeft,
        TopRight,
        BottomLeft,
        BottomRight,
        Fill,
        FillLeft,
        FillRight,
        FillTop,
        FillBottom
    };

    Vector2 AnchorMin() const;
    Vector2 AnchorMax() const;
    void SetAnchorMin(Vector2 anchor) { SetAnchors(anchor, m_anchorMax); }
    void SetAnchorMax(Vector2 anchor) { SetAnchors(m_anchorMin, anchor); }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetHold(Hold hold);
    // The point of the rectangle, from 0 to 1, that stands at the object's position.
    Vector2 Pivot() const;
    void SetPivot(Vector2 pivot);
    // From the anchors to the pivot.
    Vector2 AnchoredPosition() const;
    void SetAnchoredPosition(Vector2 position);
    // By how much the size exceeds the span of the anchors: the size itself when they are the same.
    Vector2 SizeDelta() const { return m_sizeDelta; }
    void SetSizeDelta(Vector2 delta);
    // From the lower and the upper anchor to the lower left and the upper right corner.
    Vector2 OffsetMin() const;
    Vector2 OffsetMax() const;
    void SetOffsetMin(Vector2 offset);
    void SetOffsetMax(Vector2 offset);

    Vector2 Size() const;
    // Whatever the anchors are.
    void SetSize(Vector2 size);
    void SetSize(Axis axis, float size);
    // Holds the rectangle to one edge of its parent.
    void SetInsetFromEdge(Edge edge, float inset, float size);
    // Covers the parent but for a margin.
    void Fill(float margin = 0);

    // In the object's own space, where the pivot is the origin.
    Rect Local() const;
    // Lower left, upper left, upper right, lower right.
    std::array<Vector2, 4> WorldCorners() const;
    Rect WorldBounds() const;
    Vector2 ToLocal(Vector2 world) const;
    bool Contains(Vector2 world) const { return Local().Contains(ToLocal(world)); }

    LayoutRect* Parent() const;
    static LayoutRect* On(const SceneObject& object);

    void Awake() override { Place(); }
    void OnParentChanged(bool keptPlace) override;
    void OnFieldsWritten() override { Place(); }
    static std::span<const Field> Fields();

private:
    Vector2 AnchorPoint() const; // in the parent's space
    void Place() const;
    void PlaceOnce() const
    {
        if (!m_isPlaced)
            Place();
    }
    void FollowObject() const;
    void ApplyHold() const;

    mutable Hold m_hold = Hold::Free; // only until it is applied
    mutable Vector2 m_anchorMin{0.5f, 0.5f};
    mutable Vector2 m_anchorMax{0.5f, 0.5f};
    mutable Vector2 m_pivot{0.5f, 0.5f};
    mutable Vector2 m_anchoredPosition;
    Vector2 m_sizeDelta{100, 100};
    mutable Vector2 m_size;
    mutable Vector2 m_placedAt; // the object's position as this rectangle set it
    mutable Vector2 m_placedPivot;
    mutable bool m_isPlaced = false;
};
ENUM_NAMES(LayoutRect::Hold, ENUM_NAME(LayoutRect::Hold, Free), ENUM_NAME(LayoutRect::Hold, Centre), ENUM_NAME(LayoutRect::Hold, Left),
    ENUM_NAME(LayoutRect::Hold, Right), ENUM_NAME(LayoutRect::Hold, Top), ENUM_NAME(LayoutRect::Hold, Bottom),
    ENUM_NAME(LayoutRect::Hold, TopLeft), ENUM_NAME(LayoutRect::Hold, TopRight), ENUM_NAME(LayoutRect::Hold, BottomLeft),
    ENUM_NAME(LayoutRect::Hold, BottomRight), ENUM_NAME(LayoutRect::Hold, Fill), ENUM_NAME(LayoutRect::Hold, FillLeft),
    ENUM_NAME(LayoutRect::Hold, FillRight), ENUM_NAME(LayoutRect::Hold, FillTop), ENUM_NAME(LayoutRect::Hold, FillBottom));
ENUM_NAMES(LayoutRect::Edge, ENUM_NAME(LayoutRect::Edge, Left), ENUM_NAME(LayoutRect::Edge, Right), ENUM_NAME(LayoutRect::Edge, Top),
    ENUM_NAME(LayoutRect::Edge, Bottom));
