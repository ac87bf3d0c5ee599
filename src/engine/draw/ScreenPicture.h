#pragma once
#include "engine/draw/Card.h"
#include "engine/draw/TileContents.h"

#include <memory>
#include <vector>

class Camera;
class KeptPicture;

// What the cameras show on the screen, one upon the other. Where the screen still holds the picture before,
// only those tiles are drawn in which something has changed.
class ScreenPicture
{
public:
    void Begin(Vector2 size);
    // Paints what the camera sees, but draws nothing yet.
    void Add(Camera& camera);
    // False when all looks as before. `isKept`: the screen still holds what was drawn last.
    bool Draw(bool isKept);
    // The next frame draws everything.
    void Forget() { m_shown.clear(); }

    int DrawnTiles() const { return m_drawnTiles; } // by the last frame

private:
    using Tiles = TileContents::Tiles;
    // One camera's share.
    struct Layer
    {
        Card::View view;
        DrawList list;
        std::shared_ptr<KeptPicture> kept; // lies behind the list, and fills the view
        DrawList keptList;
        bool clears = false;
        bool isHidden = false; // wholly, behind others
        Colour background;
        TileContents contents;
    };

    Layer& NextLayer(const Card::View& view);
    void ReadContents(size_t number);
    void AddContents(size_t number);
    void DrawLayer(size_t number, const std::vector<Tiles>& changed);
    bool IsHidden(size_t number, const Tiles& tiles) const;
    Rect PixelsOf(int column, int row) const;
    size_t Index(int column, int row) const { return static_cast<size_t>(row) * static_cast<size_t>(m_all.right) + static_cast<size_t>(column); }

    Vector2 m_size;
    Tiles m_all;
    std::vector<Layer> m_layers; // those behind m_used rest from other frames
    size_t m_used = 0;
    std::vector<uint64_t> m_fresh, m_shown; // what is to be seen in each tile, and what the screen shows
    std::vector<size_t> m_ground;           // the last layer that fills each tile
    DrawList m_copied, m_picked;
    uint32_t m_opening = 0;
    int m_drawnTiles = 0;
};
