#include "engine/text/GlyphAtlas.h"

#include "engine/draw/Texture.h"
#include "engine/text/Font.h"
#include "engine/time/Time.h"

#include <map>
#include <tuple>

namespace
{
// With its frame the first page fills a quarter of a shared one, where a new letter costs only its own rows.
constexpr int firstSize = 496, largestSize = 2048;
constexpr int gap = 1; // keeps neighbours apart when letters are drawn between pixels

struct Atlas
{
    std::shared_ptr<Texture> page;
    std::shared_ptr<Texture> before; // some texts of this frame may still show its letters
    std::map<std::tuple<const Font*, uint32_t, int, int>, GlyphAtlas::Glyph> glyphs;
    int x = gap, y = gap, rowHeight = 0; // rows from the top, filled from the left
    int size = firstSize;
    int firstFrame = 0;
    uint32_t version = 0;

    void Empty()
    {
        // Full again so soon: the letters on the screen need more room.
        constexpr int soon = 3000; // frames
        if (page && Time::FrameCount() - firstFrame < soon)
            size = std::min(size * 2, largestSize);
        firstFrame = Time::FrameCount();
        std::swap(page, before);
        if (page && page->Width() == size)
            page->Update(0, 0, size, size, Picture(size, size).rgba.data());
        else
            page = Texture::Create(size, size);
        glyphs.clear();
        x = y = gap;
        rowHeight = 0;
        ++version;
    }
};

Atlas& Get()
{
    static Atlas& atlas = *new Atlas;
    if (!atlas.page)
        atlas.Empty();
    return atlas;
}
}

const GlyphAtlas::Glyph& GlyphAtlas::Find(const Font& font, uint32_t glyph, float pixels, int shift)
{
    Atlas& atlas = Get();
    const std::tuple key(&font, glyph, static_cast<int>(pixels * 64), shift);
    if (const auto found = atlas.glyphs.find(key); found != atlas.glyphs.end())
        return found->second;

    const Font::Ink ink = font.Draw(glyph, pixels, shift);
    if (atlas.x + ink.width + gap > atlas.size)
    {
        atlas.x = gap;
        atlas.y += atlas.rowHeight + gap;
        atlas.rowHeight = 0;
    }
    if (atlas.y + ink.height + gap > atlas.size)
        atlas.Empty();
    Glyph made;
    if (ink.width > 0 && ink.width + 2 * gap <= atlas.size && ink.height + 2 * gap <= atlas.size)
    {
        std::vector<uint8_t> rgba(ink.coverage.size() * 4, 255);
        for (size_t i = 0; i < ink.coverage.size(); ++i)
            rgba[i * 4 + 3] = ink.coverage[i];
        atlas.page->Update(atlas.x, atlas.y, ink.width, ink.height, rgba.data());
        made.uv = atlas.page->Part(static_cast<float>(atlas.x), static_cast<float>(atlas.y), static_cast<float>(ink.width), static_cast<float>(ink.height));
        made.offset = {static_cast<float>(ink.left), static_cast<float>(ink.top - ink.height)};
        made.size = {static_cast<float>(ink.width), static_cast<float>(ink.height)};
        atlas.x += ink.width + gap;
        atlas.rowHeight = std::max(atlas.rowHeight, ink.height);
    }
    return atlas.glyphs.emplace(key, made).first->second;
}

const std::shared_ptr<Texture>& GlyphAtlas::Page()
{
    return Get().page;
}

uint32_t GlyphAtlas::Version()
{
    return Get().version;
}
