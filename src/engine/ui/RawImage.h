#pragma once
#include "engine/ui/Graphic.h"

// A texture in a rectangle, such as what a camera draws into a render target.
class RawImage final : public Graphic
{
public:
    std::shared_ptr<Texture> texture; // none: a plain rectangle of the colour
    Rect part{0, 0, 1, 1};

    static std::span<const Field> Fields();

protected:
    void BuildMesh(GraphicMesh& mesh, float pixelsPerUnit) override;
    bool HasLookChanged(float pixelsPerUnit) override;

private:
    struct Look
    {
        std::shared_ptr<Texture> texture;
        Rect part;
        Colour colour;
        bool operator==(const Look&) const = default;
    };
    Look m_drawn;
};
