#pragma once
#include "engine/draw/Card.h"
#include "engine/draw/MovingShapes.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/TileContents.h"

#include <memory>
#include <vector>

// What a camera saw, kept from frame to frame in small tiles that lie fast in the world. Only tiles in
// which something has changed, or that come into view, are drawn anew, and there only what nothing hides.
// So a view at rest costs next to nothing, and one that pans little more. What rests has a picture of its own, from
// which the ground below whoever moves is copied.
class KeptPicture
{
public:
    // The view that begins and ends on whole pixels, where the kept tiles fit.
    static Rect OnWholePixels(const Card::View& view);
    // The whole tiles around it: the part of the world to paint.
    static Rect AroundTiles(const Card::View& view);

    // Brings the picture up to date. `list` holds what was painted for AroundTiles.
    void Update(DrawList& list, const Card::View& view, const Colour& background);
    // Tells what is to be seen in a part of the screen within the view, as TileContents does.
    uint64_t Content(const Rect& onScreen) const;
    // Adds a copy of that part; the list's places are pixels of the screen.
    void AddTo(DrawList& list, const Rect& onScreen) const;

    int DrawnTiles() const { return m_drawnTiles; } // by the last call

private:
    using Tiles = TileContents::Tiles;
    struct Tile
    {
        int column = INT32_MIN, row = 0; // in the world
        uint64_t content = 0;
    };

    // With a picture of what rests, the list lies upon that.
    void Draw(const DrawList& list, const Card::View& view, const Colour& background, const KeptPicture* resting);
    void Fit(const Card::View& view);
    std::vector<Tiles> FindChanged(const KeptPicture* resting);
    void DrawSheet(const DrawList& list, const std::vector<Tiles>& changed, int sheetColumn, int sheetRow, const Colour& background, const KeptPicture* resting);
    template <class Visit>
    void ForEachSheet(const Tiles& tiles, const Visit& visit) const;
    size_t Index(int column, int row) const;

    std::unique_ptr<RenderTarget> m_target;
    uint32_t m_opening = 0;
    int m_columns = 0, m_rows = 0; // that the target holds
    std::vector<Tile> m_tiles;
    float m_pixelsPerUnit = 1;
    Vector2 m_onScreen; // from a pixel of the screen to one of the world
    TileContents m_fresh;
    DrawList m_list;
    std::unique_ptr<KeptPicture> m_resting;
    MovingShapes m_moving;
    DrawList m_movingList;
    int m_drawnTiles = 0;
};
