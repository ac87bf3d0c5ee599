/*
 * Works out a number for each tile of the seen area from what is painted there, so that two
 * paintings can be compared tile by tile. Read cuts the shapes of a draw list into pieces of up to
 * six indices and mixes each piece into the tiles it touches, in painting order. Pick then gathers
 * the pieces needed to paint some of these tiles. It relies on the last Read and must get the
 * same, unchanged list, as the pieces hold indices and pointers into it.
 */
#include "engine/draw/TileContents.h"

namespace
{
// Rounded down also below zero: pixel -0.5 lies in tile -1, where a plain cast would give 0.
int TileOf(float pixel) { return static_cast<int>(std::floor(pixel / TileContents::tileSize)); }
// The first tile behind the pixel: an edge that lies exactly on a border does not take in the next
// tile.
int TileAfter(float pixel) { return static_cast<int>(std::ceil(pixel / TileContents::tileSize)); }

uint64_t StateContent(const DrawList::State& state)
{
    // The shader counts by its address, so these numbers can be compared only within one run of
    // the program.
    uint64_t content = TileContents::Mix(state.ownTexture, reinterpret_cast<uintptr_t>(state.shader));
    content = TileContents::MixBytes(content, state.numbers);
    content = TileContents::MixBytes(content, state.area);
    content = TileContents::MixBytes(content, state.clip);
    return TileContents::Mix(content, static_cast<uint64_t>(state.isClipped) | static_cast<uint64_t>(state.masks) << 8 | static_cast<uint64_t>(state.marking) << 40);
}

// Two triangles that show a part of a picture standing upright, as sprites and the pictures of the interface do.
bool IsUpright(const DrawList& list, uint32_t first, uint32_t count)
{
    // Expects the corners in the order a, b, c, a, c, d, around the rectangle, such as (0,0),
    // (2,0), (2,1), (0,1). The texture coordinates have to stand the same way, so a mirrored
    // picture passes and one turned by a quarter does not.
    const uint32_t* indices = &list.indices[first];
    if (count != 6 || indices[3] != indices[0] || indices[4] != indices[2])
        return false;
    const auto &a = list.corners[indices[0]], &b = list.corners[indices[1]], &c = list.corners[indices[2]], &d = list.corners[indices[5]];
    const auto stands = [](Vector2 a, Vector2 b, Vector2 c, Vector2 d) { return a.y == b.y && b.x == c.x && c.y == d.y && d.x == a.x && a.x != c.x && a.y != c.y; };
    return stands(a.position, b.position, c.position, d.position) && stands(a.uv, b.uv, c.uv, d.uv);
}

// A pixel is drawn where its centre is.
bool Covers(const Rect& shape, const Rect& pixels)
{
    // An edge may fall short by a tenth of a pixel, which still leaves the pixel's centre inside.
    constexpr float rounding = 0.1f;
    return pixels.x >= shape.x - rounding && pixels.y >= shape.y - rounding && pixels.Right() <= shape.Right() + rounding && pixels.Top() <= shape.Top() + rounding;
}

bool IsOpaque(const DrawList& list, uint32_t first)
{
    // The top eight bits of a tint are its opacity. Six indices are read, so IsUpright has to hold
    // for the piece.
    return std::all_of(&list.indices[first], &list.indices[first] + 6, [&](uint32_t index) { return list.corners[index].tint >> 24 == 255; });
}
}

TileContents::Tiles TileContents::Tiles::Around(const Rect& pixels)
{
    return {TileOf(pixels.x), TileOf(pixels.y), TileAfter(pixels.Right()), TileAfter(pixels.Top())};
}

TileContents::Tiles TileContents::Tiles::Within(const Tiles& other) const
{
    // Without a common tile an end comes out at or before its start, so callers ask IsEmpty before
    // they go on.
    return {std::max(left, other.left), std::max(bottom, other.bottom), std::min(right, other.right), std::min(top, other.top)};
}

Rect TileContents::Tiles::Pixels() const
{
    return {static_cast<float>(left * tileSize), static_cast<float>(bottom * tileSize), static_cast<float>((right - left) * tileSize),
        static_cast<float>((top - bottom) * tileSize)};
}

uint64_t TileContents::Mix(uint64_t content, uint64_t value)
{
    // Depends on the order, so the same pieces painted in another order give another number. The
    // product carries low bits upwards, and the shift brings high ones back down.
    content = (content ^ value) * 0x9E3779B97F4A7C15;
    return content ^ content >> 29;
}

void TileContents::Read(const DrawList& list, const Rect& painted, const Scale& scale, const Tiles& seen, uint64_t nothing)
{
    m_scale = scale;
    m_painted = Rect::FromCorners(scale.ToPixels(painted.Min()), scale.ToPixels(painted.Max()));
    m_seen = seen;
    m_nothing = nothing;
    // `seen` must not end before it starts, as a negative difference would turn into a huge size.
    // Every tile starts with `nothing` and with piece 0 as its first.
    m_tiles.assign(static_cast<size_t>(seen.right - seen.left) * static_cast<size_t>(seen.top - seen.bottom), {nothing, 0, false});
    m_pieces.clear();
    uint32_t batch = UINT32_MAX;
    uint64_t state = 0;
    Rect clip;
    for (const DrawList::Shape& shape : list.shapes)
    {
        // State and clip are worked out once for a run of shapes from the same batch. The starting
        // value makes the first shape differ.
        if (std::exchange(batch, shape.batch) != shape.batch)
        {
            state = StateContent(list.batches[shape.batch].state);
            clip = Clip(list.batches[shape.batch].state);
        }
        // With the version in it, a tile changes when a texture gets new pixels though its corners
        // stay where they were.
        AddPieces(list, shape, Mix(state, shape.texture->Version()), clip);
    }
}

bool TileContents::Hides(const Tiles& tiles) const
{
    // One tile that isn't hidden decides; an empty range counts as hidden.
    for (int row = tiles.bottom; row < tiles.top; ++row)
        for (int column = tiles.left; column < tiles.right; ++column)
            if (!Hides(column, row))
                return false;
    return true;
}

// In pixels of the tiles.
Rect TileContents::Clip(const DrawList::State& state) const
{
    // The clip of a state counts from the lower left corner of the painted area, so it is moved
    // there. Without a clip the seen tiles are the limit.
    return state.isClipped ? Rect{state.clip.x + m_painted.x, state.clip.y + m_painted.y, state.clip.width, state.clip.height} : m_seen.Pixels();
}

void TileContents::AddPieces(const DrawList& list, const DrawList::Shape& shape, uint64_t state, const Rect& clip)
{
    for (uint32_t first = shape.first, end = shape.first + shape.count; first < end; first += 6)
    {
        const uint32_t count = std::min(6u, end - first);
        Piece piece{shape.batch, first, count, shape.isPlain && IsUpright(list, first, count) ? &shape : nullptr, {}, {}};
        piece.bounds = Bounds(list, piece);
        // Skipped before it gets a number, so m_pieces holds just those that reach a seen tile, in
        // painting order.
        piece.tiles = Tiles::Around(piece.bounds.Common(clip)).Within(m_seen);
        if (piece.tiles.IsEmpty())
            continue;
        uint64_t content = state;
        for (uint32_t i = 0; i < piece.count; ++i)
            content = MixBytes(content, list.corners[list.indices[first + i]]);
        const auto number = static_cast<uint32_t>(m_pieces.size());
        m_pieces.push_back(piece);
        const Rect& bounds = piece.bounds;
        const bool isOpaque = piece.upright && IsOpaque(list, first);
        // A veil over the whole view moves with it by fractions of a pixel, which nobody sees.
        const bool isVeil = list.batches[shape.batch].state.shader->isPlainColour && IsUpright(list, first, count) && list.HasOneTint(first);
        // Leaves out the corners' positions, so a veil that has moved gives the same number in
        // tiles it covers. Tiles at its edge still get the full content.
        const uint64_t veil = Mix(state, list.corners[list.indices[first]].tint);
        for (int row = piece.tiles.bottom; row < piece.tiles.top; ++row)
            for (int column = piece.tiles.left; column < piece.tiles.right; ++column)
            {
                Tile& tile = m_tiles[Index(column, row)];
                const Rect area = Tiles{column, row, column + 1, row + 1}.Pixels();
                if (piece.upright)
                {
                    const Rect seen = PartSeen(list, piece, area);
                    // A part of the picture that shows nothing leaves the tile's number as it was.
                    if (shape.texture->Cells().IsClear(seen))
                        continue;
                    // Forgets what was mixed in before: the tile starts again from m_nothing, and
                    // Pick may begin with this piece. At the border of the painted area it is
                    // enough to cover the painted part of the tile.
                    if (Covers(bounds, area.Common(m_painted)) && isOpaque && shape.texture->Cells().IsOpaque(seen))
                        tile = {m_nothing, number, true};
                }
                tile.content = Mix(tile.content, isVeil && Covers(bounds, area) ? veil : content);
            }
    }
}

Rect TileContents::Bounds(const DrawList& list, const Piece& piece) const
{
    Vector2 low = list.corners[list.indices[piece.first]].position, high = low;
    for (uint32_t i = 1; i < piece.count; ++i)
    {
        const Vector2 at = list.corners[list.indices[piece.first + i]].position;
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    return Rect::FromCorners(m_scale.ToPixels(low), m_scale.ToPixels(high));
}

// What an upright piece shows of its picture within an area, in texture coordinates.
Rect TileContents::PartSeen(const DrawList& list, const Piece& piece, const Rect& area) const
{
    const Rect seen = area.Common(piece.bounds);
    // They run with the corners, also in a mirrored picture.
    const DrawList::Corner &first = list.corners[list.indices[piece.first]], &opposite = list.corners[list.indices[piece.first + 2]];
    // The first and third index are opposite corners. IsUpright found them apart in both
    // directions, which the divisions by `size` rely on.
    const Vector2 from = m_scale.ToPixels(first.position), size = m_scale.ToPixels(opposite.position) - from;
    const Rect& page = piece.upright->area;
    const auto onPicture = [&page](Vector2 uv) { return Vector2{(uv.x - page.x) / page.width, (uv.y - page.y) / page.height}; };
    const Vector2 start = onPicture(first.uv), length = onPicture(opposite.uv) - start;
    // Runs evenly from corner to corner. If a piece from pixel 100 to 200 shows its picture
    // mirrored from 1 to 0, pixel 125 gives 1 - 0.25 = 0.75. The ends can come out swapped, so
    // they are sorted below.
    const auto at = [&](Vector2 pixel) { return start + Vector2{(pixel.x - from.x) / size.x, (pixel.y - from.y) / size.y} * length; };
    const Vector2 a = at(seen.Min()), b = at(seen.Max());
    return Rect::FromCorners({std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)});
}

void TileContents::Pick(const DrawList& list, const Tiles& tiles, Vector2 corner, DrawList& picked) const
{
    const Tiles here = tiles.Within(m_seen);
    if (here.IsEmpty())
        return;
    const Rect area = here.Pixels();
    uint32_t number = UINT32_MAX;
    // Pieces before the smallest of these numbers are covered in every tile asked for. With 7 and
    // 3 for two tiles the search starts at 3.
    for (int row = here.bottom; row < here.top; ++row)
        for (int column = here.left; column < here.right; ++column)
            number = std::min(number, m_tiles[Index(column, row)].firstPiece);
    uint32_t batch = UINT32_MAX;
    for (; number < m_pieces.size(); ++number)
    {
        const Piece& piece = m_pieces[number];
        if (piece.tiles.Within(here).IsEmpty())
            continue;
        // Tested against the whole area at once, so a piece clear in one tile but not in another
        // is kept.
        if (piece.upright && piece.upright->texture->Cells().IsClear(PartSeen(list, piece, area)))
            continue;
        // Pieces left out between two of the same batch don't split it.
        if (std::exchange(batch, piece.batch) != piece.batch)
        {
            DrawList::State state = list.batches[piece.batch].state;
            // Read from the state before its clip is replaced and isClipped is set, as Clip
            // depends on both. The new clip counts from `corner` and keeps the triangles from
            // painting beyond the tiles.
            const Rect clip = area.Common(Clip(state));
            state.clip = {clip.x - corner.x, clip.y - corner.y, clip.width, clip.height};
            state.isClipped = true;
            picked.batches.push_back({state, static_cast<uint32_t>(picked.indices.size()), 0});
        }
        // The indices still refer to the corners of `list`, which are not copied here.
        picked.indices.insert(picked.indices.end(), list.indices.begin() + piece.first, list.indices.begin() + piece.first + piece.count);
        picked.batches.back().count += piece.count;
    }
}
