/*
 * Lays out short texts and checks the result: which tags are taken out, where lines break, how a
 * text is shrunk or cut to its box, and where joined or leftward letters end up. Each case hands
 * Set a text, a style and a box, then reads the glyphs, the sizes or the line count. Line widths
 * are given as multiples of a measured word, so they do not depend on the width of a font's
 * letters.
 */
#include "engine/text/Font.h"
#include "engine/text/TextLayout.h"

#include <gtest/gtest.h>

namespace
{
std::string Shown(const TextLayout& layout)
{
    std::string text;
    for (const TextLayout::Glyph& glyph : layout.Glyphs())
        text += glyph.character < 128 ? static_cast<char>(glyph.character) : '?';
    return text;
}
}

TEST(TextLayout, MarkUp)
{
    // Only complete tags with a known name and value vanish; the others stay as typed, but a
    // closing tag without its opening one is still dropped. Each of the two broken UTF-8 bytes
    // gives one glyph.
    const struct { const char *text, *shown; } rows[] = {
        {"a <b>bold</b> word", "a bold word"},
        {"<color=#FF0000>red</color> <color=yellow>sun</color>", "red sun"},
        {"<id:12> 2 < 3 <color=nothing>x</color", "<id:12> 2 < 3 <color=nothing>x</color"},
        {"<b", "<b"},
        {"</color></b>end", "end"},
        {"\xff\xc3", "??"},
        {"", ""},
    };
    for (const auto& row : rows)
    {
        TextLayout layout;
        layout.Set(row.text, {}, {1000, 100});
        EXPECT_EQ(Shown(layout), row.shown);
    }
    TextLayout layout;
    layout.Set("a<color=#FF0000>b</color>c", {}, {1000, 100});
    EXPECT_FALSE(layout.Glyphs()[0].hasColour);
    EXPECT_EQ(layout.Glyphs()[1].colour, Colour(1, 0, 0, 1));
    EXPECT_FALSE(layout.Glyphs()[2].hasColour);
    // The source index counts in the text with its tags: "a" takes 1 place and the opening tag 15,
    // so "b" stands at 16.
    EXPECT_EQ(layout.Glyphs()[1].source, 16u);
}

TEST(TextLayout, TypedTextIsNeverMarkUp)
{
    const std::string typed = "<b>Ana</b> <color=red>";
    TextLayout layout;
    layout.Set(TextLayout::Escape(typed), {}, {1000, 100});
    EXPECT_EQ(Shown(layout), typed);
    EXPECT_EQ(TextLayout::WithoutMarkUp("<b>" + TextLayout::Escape("<i>") + "</b>"), "<i>");
}

TEST(TextLayout, Lines)
{
    const TextStyle style{.fontSize = 20};
    const float word = TextLayout::Measure("island", style).x;
    const auto lines = [&](const char* text, float width, TextStyle with) {
        TextLayout layout;
        layout.Set(text, with, {width, 400});
        return layout.LineCount();
    };
    // A width of 1.5 words holds one word, and 2.5 words hold two with the blank between them.
    EXPECT_EQ(lines("island island island", word * 1.5f, style), 3);
    EXPECT_EQ(lines("island island island", word * 2.5f, style), 2);
    EXPECT_EQ(lines("island", word, style), 1) << "a measured text must fit its own size";
    EXPECT_EQ(lines("islandislandisland", word * 1.1f, style), 3) << "a word longer than the line is broken";
    EXPECT_EQ(lines("a\n\nb", 400, style), 3);
    TextStyle single = style;
    single.wraps = false;
    EXPECT_EQ(lines("island island island", word, single), 1);
    // The third argument limits the width: two words do not fit in 1.2, so the height is that of
    // two lines.
    EXPECT_EQ(TextLayout::Measure("island island", style, word * 1.2f).y, 2 * TextLayout::Measure("x", style).y);
}

TEST(TextLayout, StaysInTheBox)
{
    const char* text = "Nobody knows where the strange stone came from";
    TextStyle style{.fontSize = 30, .smallestSize = 8, .overflow = TextOverflow::Shrink};
    TextLayout layout;
    layout.Set(text, style, {150, 60});
    EXPECT_LT(layout.FontSize(), 30);
    EXPECT_GE(layout.FontSize(), 8);
    EXPECT_LE(layout.Size().x, 151);
    EXPECT_LE(layout.Size().y, 61);

    // Without wrapping the whole text must fit in one line. At the smallest size it is still wider
    // than 80, so shrinking ends at 8 and the text is then cut, with an ellipsis (0x2026) as its
    // last glyph.
    style.wraps = false;
    layout.Set(text, style, {80, 60});
    EXPECT_EQ(layout.FontSize(), 8) << "too long for its smallest letters, too";
    EXPECT_EQ(layout.Glyphs().back().character, 0x2026u);
    EXPECT_LE(layout.Size().x, 81);

    style.overflow = TextOverflow::Shorten;
    layout.Set(text, style, {150, 60});
    EXPECT_EQ(layout.Glyphs().back().character, 0x2026u);
    EXPECT_LE(layout.Size().x, 151);
    layout.Set("short", style, {150, 60});
    EXPECT_EQ(Shown(layout), "short");
}

TEST(TextLayout, Alignment)
{
    TextStyle style{.fontSize = 20, .alignX = AlignX::Right, .alignY = AlignY::Bottom};
    TextLayout layout;
    layout.Set("x", style, {200, 100});
    const TextLayout::Glyph& glyph = layout.Glyphs()[0];
    // Pens are measured from the middle of the box: in 200 x 100 the right edge is at 100 and the
    // bottom at -50. The baseline stays a little above the bottom.
    EXPECT_NEAR(glyph.pen.x + glyph.advance, 100, 0.01f);
    EXPECT_GT(glyph.pen.y, -50);
    EXPECT_LT(glyph.pen.y, -40);
}

// A font's glyph 0 is the box for signs that it lacks. These letters are in the two fonts that the game installs.
TEST(TextLayout, LettersDrawnAsOneLeaveNoBox)
{
    const struct { const char* text; size_t joined; } rows[] = {
        {"Jose\u0301", 4},                // the accent with its letter
        {"\u0628\u0644\u0627\u0644", 2}, // lam and alef
        {"Jose\u0301 \u0628\u0644\u0627", 8},
    };
    for (const auto& row : rows)
        for (const bool bold : {false, true})
        {
            SCOPED_TRACE(row.text);
            TextLayout layout;
            layout.Set(row.text, {.bold = bold}, {1000, 100});
            for (const TextLayout::Glyph& glyph : layout.Glyphs())
                EXPECT_TRUE(!glyph.font || glyph.shape != 0) << "a box stands for " << glyph.character;
            // A letter drawn as part of the one before it keeps its own glyph entry, so indices
            // still follow the text, but it has no font and no advance. In the first row "e" is at
            // 3 and its accent at 4.
            const TextLayout::Glyph& joined = layout.Glyphs()[row.joined];
            EXPECT_FALSE(joined.font) << "drawn twice";
            EXPECT_EQ(joined.advance, 0);
            EXPECT_TRUE(layout.Glyphs()[row.joined - 1].font);
        }
}

TEST(TextLayout, EveryScriptIsReadItsOwnWay)
{
    TextLayout layout;
    layout.Set("a \u05d0\u05d1 \u05d2 b", {}, {1000, 100});
    std::vector<std::pair<float, uint32_t>> seen;
    for (const TextLayout::Glyph& glyph : layout.Glyphs())
        if (glyph.character != ' ')
            seen.emplace_back(glyph.pen.x, glyph.character);
    // Glyphs are listed in reading order; sorting by pen position gives the order on the screen,
    // where both Hebrew words run leftward as one piece between "a" and "b".
    std::ranges::sort(seen);
    std::u32string order;
    for (const auto& [x, character] : seen)
        order += static_cast<char32_t>(character);
    EXPECT_EQ(order, U"a\u05d2\u05d1\u05d0b");
    // Neither of the game's own bold fonts has this letter, another of the machine does.
    EXPECT_TRUE(Font::For(0x1d5a0, true));
    // Some font may have a picture for anything up to 0x10ffff.
    EXPECT_FALSE(Font::For(0x110000, true)) << "no letter at all";
}
