#include "engine/draw/KeptPicture.h"

#include "engine/draw/TexturePages.h"

// Places count in pixels of the world: units times the pixels of one unit, so that they stay the same
// while the view pans. The target holds a sheet of tiles that repeats over the whole world; a view
// touches up to four sheets.
namespace
{
constexpr int tileSize = 32; // pixels

int TileOf(float pixel) { return static_cast<int>(std::floor(pixel / tileSize)); }
int TileAfter(float pixel) { return static_cast<int>(std::ceil(pixel / tileSize)); }
int Wrap(int value, int length) { return (value % length + length) % length; }
int SheetOf(int tile, int tiles) { return (tile - Wrap(tile, tiles)) / tiles; }

uint64_t Mix(uint64_t content, uint64_t value)
{
    content = (content ^ value) * 0x9E3779B97F4A7C15;
    return content ^ content >> 29;
}

template <class T>
uint64_t MixBytes(uint64_t content, const T& value)
{
    static_assert(sizeof(T) % 4 == 0);
    uint32_t words[sizeof(T) / 4];
    std::memcpy(words, &value, sizeof value);
    for (const uint32_t word : words)
        content = Mix(content, word);
    return content;
}

uint64_t StateContent(const DrawList::State& state)
{
    uint64_t content = Mix(state.ownTexture, reinterpret_cast<uintptr_t>(state.shader));
    content = MixBytes(content, state.numbers);
    content = MixBytes(content, state.area);
    content = MixBytes(content, state.clip);
    return Mix(content, static_cast<uint64_t>(state.isClipped) | static_cast<uint64_t>(state.masks) << 8 | static_cast<uint64_t>(state.marking) << 40);
}

Rect Common(const Rect& a, const Rect& b)
{
    const Vector2 low{std::max(a.x, b.x), std::max(a.y, b.y)};
    return Rect::FromCorners(low, {std::max(std::min(a.Right(), b.Right()), low.x), std::max(std::min(a.Top(), b.Top()), low.y)});
}

float PixelsPerUnit(const Card::View& view) { return view.pixels.height / view.world.height; }
}

Rect KeptPicture::OnWholePixels(const Card::View& view)
{
    const float scale = PixelsPerUnit(view);
    return {std::round(view.world.x * scale) / scale, std::round(view.world.y * scale) / scale, view.world.width, view.world.height};
}

Rect KeptPicture::AroundTiles(const Card::View& view)
{
    const float size = tileSize / PixelsPerUnit(view);
    const auto down = [size](float place) { return std::floor(place / size) * size; };
    const auto up = [size](float place) { return std::ceil(place / size) * size; };
    return Rect::FromCorners({down(view.world.x), down(view.world.y)}, {up(view.world.Right()), up(view.world.Top())});
}

KeptPicture::Tile& KeptPicture::Kept(int column, int row)
{
    return m_tiles[static_cast<size_t>(Wrap(row, m_rows)) * static_cast<size_t>(m_columns) + static_cast<size_t>(Wrap(column, m_columns))];
}

void KeptPicture::Draw(const DrawList& list, const Card::View& view, const Colour& background)
{
    Fit(view);
    Compare(list, view, background);
    const std::vector<Tiles> changed = FindChanged();
    if (!changed.empty())
        DrawAnew(list, changed, background);
    // What is seen of each sheet, side by side.
    const Vector2 corner{std::round(view.world.x * m_pixelsPerUnit), std::round(view.world.y * m_pixelsPerUnit)};
    ForEachSheet([&](int column, int row) {
        const Vector2 origin{static_cast<float>(column * m_columns * tileSize), static_cast<float>(row * m_rows * tileSize)};
        const Rect sheet{origin.x, origin.y, m_target->Size().x, m_target->Size().y};
        const Vector2 low{std::max(sheet.x, corner.x), std::max(sheet.y, corner.y)};
        const Vector2 high{std::min(sheet.Right(), corner.x + view.pixels.width), std::min(sheet.Top(), corner.y + view.pixels.height)};
        if (low.x < high.x && low.y < high.y)
            Card::Show(*m_target, Rect::FromCorners(low - origin, high - origin), view.pixels.Min() + low - corner);
    });
}

// Room for the view wherever it begins.
void KeptPicture::Fit(const Card::View& view)
{
    const int columns = TileAfter(view.pixels.width) + 1, rows = TileAfter(view.pixels.height) + 1;
    if (columns != m_columns || rows != m_rows)
    {
        m_columns = columns;
        m_rows = rows;
        m_target = std::make_unique<RenderTarget>(columns * tileSize, rows * tileSize);
        m_opening = 0;
    }
    if (std::exchange(m_opening, TexturePages::Opening()) != TexturePages::Opening())
        m_tiles.assign(static_cast<size_t>(columns) * static_cast<size_t>(rows), {});
}

// ---- What is to be seen in each tile

void KeptPicture::Compare(const DrawList& list, const Card::View& view, const Colour& background)
{
    m_pixelsPerUnit = PixelsPerUnit(view);
    const Rect pixels{std::round(view.world.x * m_pixelsPerUnit), std::round(view.world.y * m_pixelsPerUnit), view.pixels.width, view.pixels.height};
    m_seen = {TileOf(pixels.x), TileOf(pixels.y), TileAfter(pixels.Right()), TileAfter(pixels.Top())};
    m_empty = MixBytes(MixBytes(1, background), m_pixelsPerUnit);
    m_fresh.assign(static_cast<size_t>(m_seen.right - m_seen.left) * static_cast<size_t>(m_seen.top - m_seen.bottom), {m_empty, 0});
    m_pieces.clear();
    uint32_t batch = UINT32_MAX;
    uint64_t state = 0;
    for (const DrawList::Shape& shape : list.shapes)
    {
        if (std::exchange(batch, shape.batch) != shape.batch)
            state = StateContent(list.batches[shape.batch].state);
        AddPieces(list, shape, Mix(state, shape.version));
    }
}

void KeptPicture::AddPieces(const DrawList& list, const DrawList::Shape& shape, uint64_t state)
{
    for (uint32_t first = shape.first, end = shape.first + shape.count; first < end; first += 6)
    {
        Piece piece{shape.batch, first, std::min(6u, end - first), shape.upright ? &shape : nullptr};
        const Rect bounds = Bounds(list, piece);
        piece.left = std::max(TileOf(bounds.x), m_seen.left);
        piece.bottom = std::max(TileOf(bounds.y), m_seen.bottom);
        piece.right = std::min(TileAfter(bounds.Right()), m_seen.right);
        piece.top = std::min(TileAfter(bounds.Top()), m_seen.top);
        if (piece.left >= piece.right || piece.bottom >= piece.top)
            continue;
        uint64_t content = state;
        for (uint32_t i = 0; i < piece.count; ++i)
            content = MixBytes(content, list.corners[list.indices[first + i]]);
        const auto number = static_cast<uint32_t>(m_pieces.size());
        m_pieces.push_back(piece);
        for (int row = piece.bottom; row < piece.top; ++row)
            for (int column = piece.left; column < piece.right; ++column)
            {
                Fresh& tile = At(column, row);
                if (piece.upright)
                {
                    const Rect area{static_cast<float>(column * tileSize), static_cast<float>(row * tileSize), tileSize, tileSize};
                    const Rect seen = PartSeen(list, piece, area);
                    if (shape.upright->Cells().IsClear(seen))
                        continue;
                    const bool isWhole = area.x >= bounds.x && area.y >= bounds.y && area.Right() <= bounds.Right() && area.Top() <= bounds.Top();
                    if (isWhole && shape.isOpaque && shape.upright->Cells().IsOpaque(seen))
                        tile = {m_empty, number};
                }
                tile.content = Mix(tile.content, content);
            }
    }
}

Rect KeptPicture::Bounds(const DrawList& list, const Piece& piece) const
{
    Vector2 low = list.corners[list.indices[piece.first]].position, high = low;
    for (uint32_t i = 1; i < piece.count; ++i)
    {
        const Vector2 at = list.corners[list.indices[piece.first + i]].position;
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    return Rect::FromCorners(low * m_pixelsPerUnit, high * m_pixelsPerUnit);
}

// What an upright piece shows of its picture within an area, in texture coordinates.
Rect KeptPicture::PartSeen(const DrawList& list, const Piece& piece, const Rect& area) const
{
    const Rect seen = Common(area, Bounds(list, piece));
    // They run with the corners, also in a mirrored picture.
    const Vector2 from = list.corners[list.indices[piece.first]].position * m_pixelsPerUnit;
    const Vector2 size = list.corners[list.indices[piece.first + 2]].position * m_pixelsPerUnit - from;
    const Rect& uv = piece.upright->uv;
    const auto at = [&](Vector2 pixel) { return uv.Min() + Vector2{(pixel.x - from.x) / size.x, (pixel.y - from.y) / size.y} * uv.Size(); };
    const Vector2 a = at(seen.Min()), b = at(seen.Max());
    return Rect::FromCorners({std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)});
}

// ---- Drawing

// As few rectangles as come easily: runs of a row that begin and end as those below them join them.
std::vector<KeptPicture::Tiles> KeptPicture::FindChanged()
{
    m_drawnTiles = 0;
    std::vector<Tiles> changed;
    for (int row = m_seen.bottom; row < m_seen.top; ++row)
        for (int column = m_seen.left; column < m_seen.right; ++column)
        {
            const int left = column;
            for (; column < m_seen.right; ++column)
            {
                Tile& kept = Kept(column, row);
                const uint64_t content = At(column, row).content;
                if (kept.column == column && kept.row == row && kept.content == content)
                    break;
                kept = {column, row, content};
                ++m_drawnTiles;
            }
            if (left == column)
                continue;
            const auto below = std::find_if(changed.begin(), changed.end(),
                [&](const Tiles& tiles) { return tiles.top == row && tiles.left == left && tiles.right == column; });
            if (below != changed.end())
                ++below->top;
            else
                changed.push_back({left, row, column, row + 1});
        }
    return changed;
}

template <class Visit>
void KeptPicture::ForEachSheet(const Visit& visit) const
{
    for (int row = SheetOf(m_seen.bottom, m_rows); row <= SheetOf(m_seen.top - 1, m_rows); ++row)
        for (int column = SheetOf(m_seen.left, m_columns); column <= SheetOf(m_seen.right - 1, m_columns); ++column)
            visit(column, row);
}

void KeptPicture::DrawAnew(const DrawList& list, const std::vector<Tiles>& changed, const Colour& background)
{
    m_list.corners = list.corners;
    ForEachSheet([&](int column, int row) { DrawSheet(list, changed, column, row, background); });
}

void KeptPicture::DrawSheet(const DrawList& list, const std::vector<Tiles>& changed, int sheetColumn, int sheetRow, const Colour& background)
{
    const int left = sheetColumn * m_columns, bottom = sheetRow * m_rows;
    const Vector2 size = m_target->Size(), origin = Vector2{static_cast<float>(left), static_cast<float>(bottom)} * tileSize;
    const Rect whole{0, 0, size.x, size.y};
    const Rect world{origin.x / m_pixelsPerUnit, origin.y / m_pixelsPerUnit, size.x / m_pixelsPerUnit, size.y / m_pixelsPerUnit};
    m_list.indices.clear();
    m_list.batches.clear();
    for (const Tiles& tiles : changed)
    {
        const Tiles here{std::max(tiles.left, left), std::max(tiles.bottom, bottom), std::min(tiles.right, left + m_columns), std::min(tiles.top, bottom + m_rows)};
        if (here.left >= here.right || here.bottom >= here.top)
            continue;
        const Rect area{static_cast<float>(here.left - left) * tileSize, static_cast<float>(here.bottom - bottom) * tileSize,
            static_cast<float>(here.right - here.left) * tileSize, static_cast<float>(here.top - here.bottom) * tileSize};
        Card::Clear({m_target.get(), area, {}}, background);

        uint32_t number = UINT32_MAX;
        for (int row = here.bottom; row < here.top; ++row)
            for (int column = here.left; column < here.right; ++column)
                number = std::min(number, At(column, row).firstPiece);
        uint32_t batch = UINT32_MAX;
        for (; number < m_pieces.size(); ++number)
        {
            const Piece& piece = m_pieces[number];
            if (piece.left >= here.right || piece.right <= here.left || piece.bottom >= here.top || piece.top <= here.bottom)
                continue;
            if (piece.upright && piece.upright->upright->Cells().IsClear(PartSeen(list, piece, {area.x + origin.x, area.y + origin.y, area.width, area.height})))
                continue;
            if (std::exchange(batch, piece.batch) != piece.batch)
            {
                DrawList::State state = list.batches[piece.batch].state;
                // A clip counts from the corner of what was painted.
                const Vector2 painted = Vector2{static_cast<float>(m_seen.left - left), static_cast<float>(m_seen.bottom - bottom)} * tileSize;
                state.clip = state.isClipped ? Common(area, {state.clip.x + painted.x, state.clip.y + painted.y, state.clip.width, state.clip.height}) : area;
                state.isClipped = true;
                m_list.batches.push_back({state, static_cast<uint32_t>(m_list.indices.size()), 0});
            }
            m_list.indices.insert(m_list.indices.end(), list.indices.begin() + piece.first, list.indices.begin() + piece.first + piece.count);
            m_list.batches.back().count += piece.count;
        }
    }
    Card::Draw(m_list, {m_target.get(), whole, world});
}
