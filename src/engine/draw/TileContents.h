#pragma once
#include "engine/draw/DrawList.h"

#include <vector>

// What is drawn in each small tile of a view, told by a number: a tile that has the same number as in the
// frame before looks the same and need not be drawn. Knows too what lies hidden behind something else.
class TileContents
{
public:
    static constexpr int tileSize = 32; // pixels
    struct Tiles
    {
        int left = 0, bottom = 0, right = 0, top = 0; // the last two lie outside

        static Tiles Around(const Rect& pixels);
        Tiles Within(const Tiles& other) const;
        bool IsEmpty() const { return left >= right || bottom >= top; }
        Rect Pixels() const;
    };
    // How places in the world become pixels.
    struct Scale
    {
        float pixelsPerUnit = 1;
        Vector2 origin; // pixel of the world's origin

        Vector2 ToPixels(Vector2 world) const { return world * pixelsPerUnit + origin; }
    };

    // `painted` is the part of the world that the list was painted for; `nothing` is the content of an empty tile.
    void Read(const DrawList& list, const Rect& painted, const Scale& scale, const Tiles& seen, uint64_t nothing);
    const Tiles& Seen() const { return m_seen; }
    uint64_t Content(int column, int row) const { return m_tiles[Index(column, row)].content; }
    // True where something opaque covers the whole tile.
    bool Hides(int column, int row) const { return m_tiles[Index(column, row)].hides; }
    bool Hides(const Tiles& tiles) const;

    // Adds to `picked` what is seen in these tiles. It is cut off at their edges, counted from `corner`, the pixel
    // where the view begins that it will be drawn into.
    void Pick(const DrawList& list, const Tiles& tiles, Vector2 corner, DrawList& picked) const;

    // The tiles that fulfil `test(column, row)`, in as few rectangles as come easily.
    template <class Test>
    static std::vector<Tiles> Join(const Tiles& all, const Test& test);

    static uint64_t Mix(uint64_t content, uint64_t value);
    template <class T>
    static uint64_t MixBytes(uint64_t content, const T& value);

private:
    struct Tile
    {
        uint64_t content;
        uint32_t firstPiece; // what lies behind it is hidden
        bool hides;
    };
    // Two triangles, or one, and the tiles that they touch.
    struct Piece
    {
        uint32_t batch, first, count;
        const DrawList::Shape* upright; // whose picture tells where it hides and where it is clear; or none
        Tiles tiles;
        Rect bounds; // pixels
    };

    void AddPieces(const DrawList& list, const DrawList::Shape& shape, uint64_t state, const Rect& clip);
    Rect Bounds(const DrawList& list, const Piece& piece) const;
    Rect PartSeen(const DrawList& list, const Piece& piece, const Rect& area) const;
    Rect Clip(const DrawList::State& state) const;
    size_t Index(int column, int row) const
    {
        return static_cast<size_t>(row - m_seen.bottom) * static_cast<size_t>(m_seen.right - m_seen.left) + static_cast<size_t>(column - m_seen.left);
    }

    Scale m_scale;
    Rect m_painted; // in pixels; clips count from its corner
    Tiles m_seen;
    uint64_t m_nothing = 0;
    std::vector<Tile> m_tiles;
    std::vector<Piece> m_pieces;
};

template <class T>
uint64_t TileContents::MixBytes(uint64_t content, const T& value)
{
    static_assert(sizeof(T) % 4 == 0);
    uint32_t words[sizeof(T) / 4];
    std::memcpy(words, &value, sizeof value);
    for (const uint32_t word : words)
        content = Mix(content, word);
    return content;
}

// Runs of a row, which join those below them that begin and end alike.
template <class Test>
std::vector<TileContents::Tiles> TileContents::Join(const Tiles& all, const Test& test)
{
    std::vector<Tiles> joined;
    for (int row = all.bottom; row < all.top; ++row)
        for (int column = all.left; column < all.right; ++column)
        {
            const int left = column;
            while (column < all.right && test(column, row))
                ++column;
            if (left == column)
                continue;
            const auto below = std::find_if(joined.begin(), joined.end(),
                [&](const Tiles& tiles) { return tiles.top == row && tiles.left == left && tiles.right == column; });
            if (below != joined.end())
                ++below->top;
            else
                joined.push_back({left, row, column, row + 1});
        }
    return joined;
}
