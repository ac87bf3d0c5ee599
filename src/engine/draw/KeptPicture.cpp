/*
 * Keeps a drawn view as tiles and draws again only those whose content has changed. Update splits
 * the list: what rests goes into a KeptPicture of its own, which must be drawn first, because the
 * moving part is laid over its pixels and compares with its tiles. Draw finds the changed tiles
 * and renders them sheet by sheet into the target. AddTo then brings the target to the screen, and
 * Content tells whether a part of it looks different; both rely on the last Draw.
 */
#include "engine/draw/KeptPicture.h"

#include "engine/draw/TexturePages.h"

// Places count in pixels of the world: units times the pixels of one unit, so that they stay the same
// while the view pans. The target holds a sheet of tiles that repeats over the whole world; a view
// touches up to four sheets.
namespace
{
constexpr int tileSize = TileContents::tileSize;

// Never negative, unlike % alone: with 5 tiles to a sheet, tile -1 wraps to 4 and lies on sheet
// -1, where plain division would say 0.
int Wrap(int value, int length) { return (value % length + length) % length; }
int SheetOf(int tile, int tiles) { return (tile - Wrap(tile, tiles)) / tiles; }
float PixelsPerUnit(const Card::View& view) { return view.pixels.height / view.world.height; }
}

Rect KeptPicture::OnWholePixels(const Card::View& view)
{
    const float scale = PixelsPerUnit(view);
    // At 100 pixels to a unit, 1.234 becomes 1.23. The size stays as it is.
    return {std::round(view.world.x * scale) / scale, std::round(view.world.y * scale) / scale, view.world.width, view.world.height};
}

Rect KeptPicture::AroundTiles(const Card::View& view)
{
    // A tile is kept whole, even where the view shows only its edge, so the area grows outwards:
    // with tiles of 2 units, 3 to 7 becomes 2 to 8.
    const float size = tileSize / PixelsPerUnit(view);
    const auto down = [size](float place) { return std::floor(place / size) * size; };
    const auto up = [size](float place) { return std::ceil(place / size) * size; };
    return Rect::FromCorners({down(view.world.x), down(view.world.y)}, {up(view.world.Right()), up(view.world.Top())});
}

// Tiles a whole sheet apart share one place, which is why each entry also remembers its column and
// row.
size_t KeptPicture::Index(int column, int row) const
{
    return static_cast<size_t>(Wrap(row, m_rows)) * static_cast<size_t>(m_columns) + static_cast<size_t>(Wrap(column, m_columns));
}

void KeptPicture::Update(DrawList& list, const Card::View& view, const Colour& background)
{
    if (!m_resting)
        m_resting = std::make_unique<KeptPicture>();
    // Comes first, so that `list` is left with what rests.
    m_moving.Lift(list, PixelsPerUnit(view) / tileSize, m_movingList);
    m_resting->Draw(list, view, background, nullptr);
    Draw(m_movingList, view, background, m_resting.get());
}

void KeptPicture::Draw(const DrawList& list, const Card::View& view, const Colour& background, const KeptPicture* resting)
{
    Fit(view);
    m_pixelsPerUnit = PixelsPerUnit(view);
    const Vector2 corner{std::round(view.world.x * m_pixelsPerUnit), std::round(view.world.y * m_pixelsPerUnit)};
    // Added to a place on the screen, it gives the place in the world's pixels. It is set even if
    // no tile has changed, so that AddTo follows a view that pans over finished tiles.
    m_onScreen = corner - view.pixels.Min();
    const Tiles seen = Tiles::Around({corner.x, corner.y, view.pixels.width, view.pixels.height});
    // Background and scale are mixed in because both change how a tile looks.
    m_fresh.Read(list, AroundTiles(view), {m_pixelsPerUnit, {}}, seen, TileContents::MixBytes(TileContents::MixBytes(1, background), m_pixelsPerUnit));
    const std::vector<Tiles> changed = FindChanged(resting);
    if (changed.empty())
        return;
    // All corners are copied once, so the indices picked for each sheet stay valid; DrawSheet
    // clears only indices and batches.
    m_list.corners = list.corners;
    ForEachSheet(seen, [&](int column, int row) { DrawSheet(list, changed, column, row, background, resting); });
}

// Room for the view wherever it begins.
void KeptPicture::Fit(const Card::View& view)
{
    const Tiles tiles = Tiles::Around({0, 0, view.pixels.width, view.pixels.height});
    // One more than the size needs: a view three tiles wide that begins within a tile touches
    // four. So no two tiles in view share a place.
    const int columns = tiles.right + 1, rows = tiles.top + 1;
    if (columns != m_columns || rows != m_rows)
    {
        m_columns = columns;
        m_rows = rows;
        m_target = std::make_unique<RenderTarget>(columns * tileSize, rows * tileSize);
        // Differs from any opening but 0, so the tiles are forgotten below along with the old
        // target.
        m_opening = 0;
    }
    // After the pages were opened anew the target's old pixels can't be relied upon, so every tile
    // has to count as changed.
    if (std::exchange(m_opening, TexturePages::Opening()) != TexturePages::Opening())
        m_tiles.assign(static_cast<size_t>(columns) * static_cast<size_t>(rows), {});
}

std::vector<KeptPicture::Tiles> KeptPicture::FindChanged(const KeptPicture* resting)
{
    m_drawnTiles = 0;
    return TileContents::Join(m_fresh.Seen(), [&](int column, int row) {
        Tile& kept = m_tiles[Index(column, row)];
        // Where this tile doesn't hide the ground, a change in the resting picture has to redraw
        // it too. The same index fits both, as both were fitted to the same view.
        const uint64_t below = resting && !m_fresh.Hides(column, row) ? resting->m_tiles[Index(column, row)].content : 0;
        const uint64_t content = TileContents::Mix(m_fresh.Content(column, row), below);
        if (kept.column == column && kept.row == row && kept.content == content)
            return false;
        // Written down before anything is drawn: Draw has to render all that is returned here,
        // since the next comparison takes it for done.
        kept = {column, row, content};
        ++m_drawnTiles;
        return true;
    });
}

template <class Visit>
void KeptPicture::ForEachSheet(const Tiles& tiles, const Visit& visit) const
{
    // Top and right are the first tiles outside, hence the -1: with 5 columns, tiles 3 to 7 have
    // right = 8 and touch sheets 0 and 1.
    for (int row = SheetOf(tiles.bottom, m_rows); row <= SheetOf(tiles.top - 1, m_rows); ++row)
        for (int column = SheetOf(tiles.left, m_columns); column <= SheetOf(tiles.right - 1, m_columns); ++column)
            visit(column, row);
}

void KeptPicture::DrawSheet(const DrawList& list, const std::vector<Tiles>& changed, int sheetColumn, int sheetRow, const Colour& background,
    const KeptPicture* resting)
{
    const int left = sheetColumn * m_columns, bottom = sheetRow * m_rows;
    const Tiles sheet{left, bottom, left + m_columns, bottom + m_rows};
    const Rect pixels = sheet.Pixels();
    m_list.indices.clear();
    m_list.batches.clear();
    for (const Tiles& tiles : changed)
    {
        const Tiles here = tiles.Within(sheet);
        if (here.IsEmpty())
            continue;
        const Rect area = here.Pixels();
        // Counted from the sheet's corner, which is the place in the target.
        const Rect place{area.x - pixels.x, area.y - pixels.y, area.width, area.height};
        // Nothing is seen below opaque ground, but a clear also forgets what marked the stencil there.
        if (!m_fresh.Hides(here) || Card::HasMarks())
            resting ? Card::Copy(*resting->m_target, place, *m_target) : Card::Clear({m_target.get(), place, {}}, background);
        // Only gathers triangles. The ground is laid at once for each area, and the single Draw
        // below follows when all of it is there.
        m_fresh.Pick(list, here, pixels.Min(), m_list);
    }
    // The whole sheet fills the whole target, one pixel to one.
    const Rect world{pixels.x / m_pixelsPerUnit, pixels.y / m_pixelsPerUnit, pixels.width / m_pixelsPerUnit, pixels.height / m_pixelsPerUnit};
    Card::Draw(m_list, {m_target.get(), {0, 0, pixels.width, pixels.height}, world});
}

uint64_t KeptPicture::Content(const Rect& onScreen) const
{
    // The area must lie within the view drawn last; beyond it, Index would lead to tiles from
    // elsewhere.
    const Rect area{onScreen.x + m_onScreen.x, onScreen.y + m_onScreen.y, onScreen.width, onScreen.height};
    const Tiles tiles = Tiles::Around(area);
    // Where the tiles lie on the screen counts as well.
    uint64_t content = TileContents::MixBytes(1, Vector2{area.x - static_cast<float>(tiles.left * tileSize), area.y - static_cast<float>(tiles.bottom * tileSize)});
    for (int row = tiles.bottom; row < tiles.top; ++row)
        for (int column = tiles.left; column < tiles.right; ++column)
            content = TileContents::Mix(content, m_tiles[Index(column, row)].content);
    return content;
}

void KeptPicture::AddTo(DrawList& list, const Rect& onScreen) const
{
    // A list that has batches already is continued, so its last one must draw from this same
    // target.
    if (list.batches.empty())
        list.batches.push_back({{.ownTexture = TexturePages::Use(*m_target->GetTexture()).own, .shader = &Shader::Find("Effects/Copy")}, 0, 0});
    const Rect area{onScreen.x + m_onScreen.x, onScreen.y + m_onScreen.y, onScreen.width, onScreen.height};
    // What is seen of each sheet, side by side.
    ForEachSheet(Tiles::Around(area), [&](int column, int row) {
        const Vector2 origin{static_cast<float>(column * m_columns * tileSize), static_cast<float>(row * m_rows * tileSize)};
        const Rect part = area.Common(Rect::FromCorners(origin, origin + m_target->Size()));
        if (part.width <= 0 || part.height <= 0)
            return;
        const auto first = static_cast<uint32_t>(list.corners.size());
        for (const Vector2 corner : {part.Min(), Vector2{part.Right(), part.y}, part.Max(), Vector2{part.x, part.Top()}})
            list.corners.push_back({corner - m_onScreen, corner - origin, 0, ~0u});
        list.indices.insert(list.indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
        list.batches.back().count += 6;
    });
}
