/*
 * Lays the views of several cameras over each other and redraws only those tiles whose content
 * value differs from the last drawn one. A frame is Begin, then Add for each camera from back to
 * front, then Draw. Draw first finds the topmost filling layer of each tile, then mixes the values
 * of what remains visible, and last draws the layers in order within the changed tiles.
 */
#include "engine/draw/ScreenPicture.h"

#include "engine/core/Layers.h"
#include "engine/draw/BatchPainter.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/KeptPicture.h"
#include "engine/draw/TexturePages.h"

void ScreenPicture::Begin(Vector2 size)
{
    const bool isSame = size.x == m_size.x && size.y == m_size.y && m_opening == TexturePages::Opening();
    // The remembered values belong to another size or opening and can't be compared.
    if (!isSame)
        Forget();
    m_size = size;
    m_opening = TexturePages::Opening();
    m_all = Tiles::Around({0, 0, size.x, size.y});
    m_used = 0;
    // NextLayer doesn't reset `kept`, so a reused layer would otherwise show the picture of the
    // camera that had it before.
    for (Layer& layer : m_layers)
        layer.kept = nullptr;
    // What no camera fills is black.
    Layer& black = NextLayer({nullptr, {0, 0, size.x, size.y}, {0, 0, size.x, size.y}});
    black.clears = true;
    black.background = Colour::Black();
}

ScreenPicture::Layer& ScreenPicture::NextLayer(const Card::View& view)
{
    // Growing may move the layers: a reference from an earlier call must not be used after this.
    if (m_used == m_layers.size())
        m_layers.emplace_back();
    Layer& layer = m_layers[m_used++];
    layer.view = view;
    layer.list.Clear();
    layer.clears = false;
    return layer;
}

void ScreenPicture::Add(Camera& camera)
{
    Layer& layer = NextLayer({nullptr, camera.PixelRect(), camera.WorldRect()});
    layer.clears = camera.clears;
    layer.background = camera.background;
    uint32_t layers = camera.mask;
    if (!camera.keptLayers.empty())
    {
        uint32_t keptLayers = 0;
        for (const std::string& name : camera.keptLayers)
            keptLayers |= Layers::Mask(name);
        if (!camera.kept)
            camera.kept = std::make_shared<KeptPicture>();
        layer.kept = camera.kept;
        // Settled before both paintings, so that the kept picture and the list above it share one
        // view.
        layer.view.world = KeptPicture::OnWholePixels(layer.view);
        const Rect around = KeptPicture::AroundTiles(layer.view);
        // The area's size in pixels: a view 1080 pixels and 10 units high has 108 pixels a unit,
        // so 12 units become 1296.
        BatchPainter::Paint(layers & keptLayers, around, around.Size() * (layer.view.pixels.height / layer.view.world.height), layer.keptList);
        // Taken out, or they would be painted a second time into the list.
        layers &= ~keptLayers;
    }
    BatchPainter::Paint(layers, layer.view.world, layer.view.pixels.Size(), layer.list);
}

bool ScreenPicture::Draw(bool isKept)
{
    TexturePages::LoadAwaited();
    m_fresh.assign(static_cast<size_t>(m_all.right) * static_cast<size_t>(m_all.top), 0);
    // Number 0 is the black layer from Begin, which lies under all tiles.
    m_ground.assign(m_fresh.size(), 0);
    // All layers are read before any is added, because a later one may hide an earlier one.
    for (size_t i = 0; i < m_used; ++i)
        ReadContents(i);
    for (size_t i = 0; i < m_used; ++i)
        AddContents(i);
    m_drawnTiles = 0;
    // Nothing is drawn then, whatever `isKept` says. After Forget the old values are gone, and the
    // two differ as soon as there is a tile.
    if (m_fresh == m_shown)
        return false;
    // The sizes must agree before old values are read by index. If nothing is known, all tiles
    // count as changed.
    const bool isKnown = isKept && m_shown.size() == m_fresh.size();
    const std::vector<Tiles> changed = TileContents::Join(m_all, [&](int column, int row) {
        const size_t i = Index(column, row);
        const bool isChanged = !isKnown || m_fresh[i] != m_shown[i];
        m_drawnTiles += isChanged;
        return isChanged;
    });
    for (size_t i = 0; i < m_used; ++i)
        DrawLayer(i, changed);
    // The old values' memory serves the next frame, where it is overwritten.
    std::swap(m_shown, m_fresh);
    return true;
}

void ScreenPicture::ReadContents(size_t number)
{
    Layer& layer = m_layers[number];
    const Card::View& view = layer.view;
    // Guards the division below. The contents stay those of an earlier frame, which is why
    // AddContents tests the same before it uses them.
    if (view.world.width <= 0 || view.world.height <= 0)
        return;
    const float pixelsPerUnit = view.pixels.height / view.world.height;
    const uint64_t nothing = TileContents::MixBytes(TileContents::MixBytes(1, view.world), view.pixels);
    // The shift puts the view's lower left corner in its place: with 108 pixels a unit and a world
    // that begins at -5, it is 540, and -5 * 108 + 540 = 0.
    layer.contents.Read(layer.list, view.world, {pixelsPerUnit, view.pixels.Min() - view.world.Min() * pixelsPerUnit}, Tiles::Around(view.pixels).Within(m_all), nothing);
    const Tiles& seen = layer.contents.Seen();
    for (int row = seen.bottom; row < seen.top; ++row)
        for (int column = seen.left; column < seen.right; ++column)
        {
            // Tiles are already cut off at the screen's edge, so a view can fill those at the
            // border too.
            const Rect tile = PixelsOf(column, row), part = tile.Common(view.pixels);
            const bool fills = part.width >= tile.width && part.height >= tile.height;
            // Later layers overwrite earlier ones, so the highest number remains.
            if (fills && (layer.kept || layer.clears || layer.contents.Hides(column, row)))
                m_ground[Index(column, row)] = number;
        }
}

void ScreenPicture::AddContents(size_t number)
{
    Layer& layer = m_layers[number];
    const Card::View& view = layer.view;
    const Tiles& seen = layer.contents.Seen();
    layer.isHidden = view.world.width <= 0 || view.world.height <= 0 || IsHidden(number, seen);
    if (layer.isHidden)
        return;
    // Before the loop, which asks the kept picture for its content. Hidden layers have returned
    // above and are spared the work.
    if (layer.kept)
        layer.kept->Update(layer.keptList, view, layer.background);
    for (int row = seen.bottom; row < seen.top; ++row)
        for (int column = seen.left; column < seen.right; ++column)
        {
            // What is hidden does not count.
            if (m_ground[Index(column, row)] > number)
                continue;
            // Starts at 0 and takes in the visible layers from back to front.
            uint64_t& content = m_fresh[Index(column, row)];
            const Rect part = PixelsOf(column, row).Common(view.pixels);
            if (layer.kept)
                content = TileContents::Mix(content, layer.kept->Content(part));
            else if (layer.clears)
                content = TileContents::MixBytes(content, layer.background);
            content = TileContents::Mix(content, layer.contents.Content(column, row));
        }
}

void ScreenPicture::DrawLayer(size_t number, const std::vector<Tiles>& changed)
{
    Layer& layer = m_layers[number];
    if (layer.isHidden)
        return;
    // The corners are left alone: they are only borrowed from the layer's list further down.
    m_picked.batches.clear();
    m_picked.indices.clear();
    m_copied.Clear();
    for (const Tiles& tiles : changed)
    {
        const Rect area = tiles.Pixels().Common(layer.view.pixels);
        // A layer that is visible elsewhere may still lie behind others here.
        if (area.width <= 0 || area.height <= 0 || IsHidden(number, tiles))
            continue;
        if (layer.kept)
            layer.kept->AddTo(m_copied, area);
        else if (layer.clears)
            Card::Clear({nullptr, area, {}}, layer.background);
        layer.contents.Pick(layer.list, tiles, layer.view.pixels.Min(), m_picked);
    }
    // World and pixels are the same rectangle, so one unit is one pixel. These copies are drawn
    // first, as they lie behind the list.
    const Rect screen{0, 0, m_size.x, m_size.y};
    Card::Draw(m_copied, {nullptr, screen, screen});
    // Only the indices are picked.
    std::swap(m_picked.corners, layer.list.corners);
    Card::Draw(m_picked, layer.view);
    // m_picked serves all layers in turn, so the corners must return to their own list.
    std::swap(m_picked.corners, layer.list.corners);
}

Rect ScreenPicture::PixelsOf(int column, int row) const
{
    return Tiles{column, row, column + 1, row + 1}.Pixels().Common({0, 0, m_size.x, m_size.y});
}

// Behind a layer that fills all of these tiles.
bool ScreenPicture::IsHidden(size_t number, const Tiles& tiles) const
{
    // The first layer forgets the marks of the frame before, too.
    if (Card::HasMarks())
        return false;
    // One tile that no later layer fills is enough to be seen. An equal number is the layer
    // itself, which doesn't hide itself.
    for (int row = tiles.bottom; row < tiles.top; ++row)
        for (int column = tiles.left; column < tiles.right; ++column)
            if (m_ground[Index(column, row)] <= number)
                return false;
    // Also true for no tiles at all: such a layer has nothing to show.
    return true;
}
