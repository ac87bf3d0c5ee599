#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutElement.h"

// A sprite in a rectangle; without one a plain rectangle of its colour.
class Image : public Graphic, public ILayoutElement
{
public:
    enum class Kind
    {
        Simple,
        Sliced, // the sprite's borders keep their size
        Meter,  // sliced; one that is shorter than its ends is cut off, not squeezed
        Tiled,
        Filled // only `fillAmount` of it shows
    };
    enum class Fill
    {
        Horizontal,
        Vertical,
        Radial // around the centre
    };
    enum class Origin
    {
        Start, // left or bottom; radial: the top
        End    // right or top; radial: the bottom
    };
    Kind kind = Kind::Simple;
    Fill fillMethod = Fill::Horizontal;
    Origin fillOrigin = Origin::Start;
    float fillAmount = 1;
    bool clockwise = true;
    bool keepsAspect = false;
    bool coversAll = false; // keeps it too, and stands over the edges instead of leaving a gap
    float borderScale = 1;  // of the sliced borders

    const SpriteRef& GetSprite() const;
    void SetSprite(SpriteRef sprite);
    // By name; an empty one takes the sprite away. A missing picture draws nothing.
    void SetSprite(std::string_view name);
    // The same; without a sprite the object is hidden.
    void ShowSprite(const SpriteRef& sprite);
    void ShowSprite(std::string_view name);
    const std::string& SpriteName() const { return m_spriteName; }
    // The rectangle takes the size of the sprite.
    void SetNativeSize();

    LayoutSizes Sizes(LayoutRect::Axis axis) override;
    static std::span<const Field> Fields();

protected:
    void BuildMesh(GraphicMesh& mesh, float pixelsPerUnit) override;
    bool HasLookChanged(float pixelsPerUnit) override;

private:
    struct Look
    {
        Colour colour;
        const Sprite* sprite;
        Kind kind;
        Fill fillMethod;
        Origin fillOrigin;
        float fillAmount, borderScale;
        bool clockwise, keepsAspect, coversAll;
        bool operator==(const Look&) const = default;
    };
    Rect DrawnRect() const;
    void BuildShape(GraphicMesh& mesh, const Rect& place) const; // sliced or tiled
    void BuildFilled(GraphicMesh& mesh, const Rect& place) const;
    void BuildRadial(GraphicMesh& mesh, const Rect& place, float amount) const;

    std::string m_spriteName;
    mutable SpriteRef m_sprite;
    mutable std::string m_foundName; // that `m_sprite` was looked up by
    Look m_drawn{};
};

ENUM_NAMES(Image::Kind, ENUM_NAME(Image::Kind, Simple), ENUM_NAME(Image::Kind, Sliced), ENUM_NAME(Image::Kind, Meter),
    ENUM_NAME(Image::Kind, Tiled), ENUM_NAME(Image::Kind, Filled));
ENUM_NAMES(Image::Fill, ENUM_NAME(Image::Fill, Horizontal), ENUM_NAME(Image::Fill, Vertical), ENUM_NAME(Image::Fill, Radial));
ENUM_NAMES(Image::Origin, ENUM_NAME(Image::Origin, Start), ENUM_NAME(Image::Origin, End));
