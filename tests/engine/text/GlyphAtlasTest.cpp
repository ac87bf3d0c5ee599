/*
 * Fills the shared glyph atlas with ever larger letters until its version changes, then checks
 * that letters now go to a different, wider page.
 */
#include "engine/text/GlyphAtlas.h"

#include "engine/draw/Texture.h"
#include "engine/text/Font.h"

#include <gtest/gtest.h>

TEST(GlyphAtlas, BeginsAnewBesideTheLettersOfThisFrame)
{
    const Font& font = Font::Main(false);
    GlyphAtlas::Find(font, 40, 30, 0);
    // The shared pointer keeps the old page alive, so its address and width can still be compared
    // once the atlas has moved on.
    const std::shared_ptr<Texture> page = GlyphAtlas::Page();
    const uint32_t version = GlyphAtlas::Version();
    for (float pixels = 20; GlyphAtlas::Version() == version && pixels < 200; ++pixels)
        for (uint32_t glyph = 1; glyph < 100; ++glyph)
            GlyphAtlas::Find(font, glyph, pixels, 0);
    ASSERT_NE(GlyphAtlas::Version(), version) << "it is never full";
    EXPECT_NE(GlyphAtlas::Page(), page) << "texts already painted would show other letters";
    EXPECT_GT(GlyphAtlas::Page()->Width(), page->Width()) << "what the screen shows never fits, and is drawn again and again";
}
