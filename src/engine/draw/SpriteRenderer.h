#pragma once
#include "engine/draw/Renderer.h"

#include <optional>

// Shows a sprite at its object's place.
class SpriteRenderer final : public Renderer
{
public:
    enum class Mode
    {
        Simple, // stretched to the size
        Sliced, // the sprite's borders keep their width
        Tiled   // repeated from the lower left
    };

    std::string sprite; // by name; an unknown or empty one shows nothing
    Colour colour;
    bool flipX = false;
    bool flipY = false;
    std::optional<Vector2> pivot; // instead of the sprite's own; (0,0) is its lower left corner
    Vector2 size;                 // in units of the object; zero: the sprite's own
    Mode mode = Mode::Simple;

    // The sprite that is shown, or none.
    const SpriteRef& Shown() const;
    // For pictures without a file, such as a render target's. Its name reads back as `sprite`.
    void SetSprite(SpriteRef shown);
    Vector2 DrawnSize() const;

    Rect WorldBounds() const override;
    void Prepare() override;
    static std::span<const Field> Fields();

private:
    void PaintShape(Painter& painter) override;
    Rect LocalRect() const;

    mutable std::string m_shownName;
    mutable SpriteRef m_shown;
};

ENUM_NAMES(SpriteRenderer::Mode, ENUM_NAME(SpriteRenderer::Mode, Simple), ENUM_NAME(SpriteRenderer::Mode, Sliced), ENUM_NAME(SpriteRenderer::Mode, Tiled));
