#pragma once
#include "engine/draw/Card.h"
#include "engine/draw/RenderTarget.h"

#include <memory>
#include <vector>

// What a camera saw, kept from frame to frame in small tiles that lie fast in the world. Only tiles in
// which something has changed, or that come into view, are drawn anew, and there only what nothing hides.
// So a view at rest costs next to nothing, and one that pans little more.
class KeptPicture
{
public:
    // The view that begins and ends on whole pixels, where the kept tiles fit.
    static Rect OnWholePixels(const Card::View& view);
    // The whole tiles around it: the part of the world to paint.
    static Rect AroundTiles(const Card::View& view);

    // `list` holds what was painted for AroundTiles. Shows the picture on the screen.
    void Draw(const DrawList& list, const Card::View& view, const Colour& background);

    int DrawnTiles() const { return m_drawnTiles; } // by the last call

private:
    struct Tile
    {
        int column = INT32_MIN, row = 0; // in the world
        uint64_t content = 0;
    };
    struct Fresh
    {
        uint64_t content;
        uint32_t firstPiece; // what lies behind it is hidden
    };
    // Two triangles, or one, and the tiles that they touch.
    struct Piece
    {
        uint32_t batch, first, count;
        const DrawList::Shape* upright; // whose picture tells where it hides and where it is clear; or none
        int left, bottom, right, top; // the last two lie outside
    };
    struct Tiles
    {
        int left, bottom, right, top;
    };

    void Fit(const Card::View& view);
    void Compare(const DrawList& list, const Card::View& view, const Colour& background);
    void AddPieces(const DrawList& list, const DrawList::Shape& shape, uint64_t state);
    Rect Bounds(const DrawList& list, const Piece& piece) const;
    Rect PartSeen(const DrawList& list, const Piece& piece, const Rect& area) const;
    std::vector<Tiles> FindChanged();
    void DrawAnew(const DrawList& list, const std::vector<Tiles>& changed, const Colour& background);
    void DrawSheet(const DrawList& list, const std::vector<Tiles>& changed, int sheetColumn, int sheetRow, const Colour& background);
    template <class Visit>
    void ForEachSheet(const Visit& visit) const;
    Fresh& At(int column, int row) { return m_fresh[static_cast<size_t>(row - m_seen.bottom) * static_cast<size_t>(m_seen.right - m_seen.left) + static_cast<size_t>(column - m_seen.left)]; }
    Tile& Kept(int column, int row);

    std::unique_ptr<RenderTarget> m_target;
    uint32_t m_opening = 0;
    int m_columns = 0, m_rows = 0; // that the target holds
    std::vector<Tile> m_tiles;
    Tiles m_seen{}; // in this frame
    float m_pixelsPerUnit = 1;
    uint64_t m_empty = 0; // content of a tile with nothing in it
    std::vector<Fresh> m_fresh;
    std::vector<Piece> m_pieces;
    DrawList m_list;
    int m_drawnTiles = 0;
};
