#pragma once
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"
#include "engine/math/Transform2.h"

#include <cstdint>
#include <span>

struct Vertex
{
    Vector2 position; // world units
    Vector2 uv;
    Colour colour;
};

// Takes what is to be drawn, back to front, and hands it to the graphics card in few batches.
// Without a window it takes everything and draws nothing.
class Painter
{
public:
    virtual ~Painter() = default;

    // `place` maps the sprite's own space (units, origin at the pivot) to the world.
    virtual void Draw(const Sprite& sprite, const Transform2& place, const Colour& tint, Vector2 pivot) = 0;
    void Draw(const Sprite& sprite, const Transform2& place, const Colour& tint = {}) { Draw(sprite, place, tint, sprite.pivot); }
    // Without a texture the colours fill the triangles.
    virtual void Triangles(const std::shared_ptr<Texture>& texture, std::span<const Vertex> vertices, std::span<const uint16_t> indices) = 0;
    // Holds for what follows; none brings back the default.
    virtual void SetMaterial(const Material* material) = 0;
    // Only what lies in the world rectangle stays visible; clips nest by intersection.
    virtual void PushClip(const Rect& world) = 0;
    virtual void PopClip() = 0;
    // Stencil masks: between Begin and End shapes only mark the area in which, until Pop, drawing shows.
    virtual void BeginMask() = 0;
    virtual void EndMask() = 0;
    virtual void PopMask() = 0;
    // Fades all that follows; 1 is plain. Set it to 1 around masks.
    void SetOpacity(float opacity) { m_opacity = opacity; }
    // What the camera sees, in world units; things outside need not be drawn.
    virtual Rect Visible() const = 0;
    // Screen pixels per world unit.
    virtual float PixelsPerUnit() const = 0;

protected:
    float m_opacity = 1;
};
