#pragma once
#include "engine/draw/Painter.h"
#include "engine/ui/LayoutRect.h"

// The triangles of one element, in its own space (canvas units, origin at the pivot).
struct GraphicMesh
{
    std::shared_ptr<Texture> texture; // none: the colours alone
    std::vector<Vertex> vertices;
    std::vector<uint16_t> indices;

    void Clear();
    // Four vertices: lower left, lower right, upper right, upper left.
    void AddQuad(const Rect& place, const Rect& uv, const Colour& colour);
};

// Rewrites the triangles of the graphic beside it before they are drawn. After a change of its own
// settings it calls SetVerticesChanged on the graphic. A label gives one quad for each character
// outside its mark-up, spaces included.
struct IMeshEffect
{
    virtual void ModifyMesh(GraphicMesh& mesh) = 0;
};

// Base of everything visible on a canvas. The triangles are kept until what they show has changed;
// the public members may be written at any time.
class Graphic : public Component
{
public:
    Colour colour;
    Colour tint;           // multiplied with what is drawn; controls show their state this way
    bool takesHits = true; // otherwise touches go to what lies behind
    std::shared_ptr<Material> material;

    void SetVerticesChanged() { m_changed = true; }
    void Paint(Painter& painter);
    // Up to date with all members; for effects, tests and measuring.
    const GraphicMesh& Mesh(float pixelsPerUnit = 1);

    LayoutRect& Rectangle() const; // made when the object has none
    static std::span<const Field> Fields();

protected:
    virtual void BuildMesh(GraphicMesh& mesh, float pixelsPerUnit) = 0;
    // Compares what BuildMesh uses, besides the rectangle, with the values of the last call.
    virtual bool HasLookChanged(float pixelsPerUnit) = 0;
    // Letters are crisp only where their pixels meet those of the screen.
    virtual bool SnapsToPixels() const { return false; }

private:
    GraphicMesh m_mesh;
    Rect m_rect; // that the mesh was made for
    bool m_changed = true;
};
