#pragma once
#include "engine/data/Field.h"
#include "engine/math/Colour.h"
#include "engine/math/Rect.h"

#include <string>
#include <string_view>
#include <vector>

class Font;

enum class AlignX
{
    Left,
    Centre,
    Right
};
enum class AlignY
{
    Top,
    Middle,
    Bottom
};
enum class TextOverflow
{
    Show,   // past the edges
    Shrink, // smaller letters, down to `smallestSize`
    Shorten // ends in "…"
};
ENUM_NAMES(AlignX, ENUM_NAME(AlignX, Left), ENUM_NAME(AlignX, Centre), ENUM_NAME(AlignX, Right));
ENUM_NAMES(AlignY, ENUM_NAME(AlignY, Top), ENUM_NAME(AlignY, Middle), ENUM_NAME(AlignY, Bottom));
ENUM_NAMES(TextOverflow, ENUM_NAME(TextOverflow, Show), ENUM_NAME(TextOverflow, Shrink), ENUM_NAME(TextOverflow, Shorten));

struct TextStyle
{
    float fontSize = 24;
    float smallestSize = 12;
    float lineSpacing = 1;
    AlignX alignX = AlignX::Centre;
    AlignY alignY = AlignY::Middle;
    TextOverflow overflow = TextOverflow::Show;
    bool bold = false;
    bool wraps = true;
    bool markUp = true; // <b>, <i>, <color=…>, <size=…>; unknown tags stay text

    bool operator==(const TextStyle&) const = default;
};

// Text in a box: broken into lines, aligned, with a place for each glyph. The box's centre is the
// origin and y points up. The result is the same at every scale on the screen.
class TextLayout
{
public:
    // One for each character outside the mark-up, spaces and line ends included.
    struct Glyph
    {
        uint32_t character = 0;
        size_t source = 0; // its first byte in the text
        int line = 0;
        Vector2 pen; // on the baseline
        float advance = 0;
        float size = 0;             // of the font
        const Font* font = nullptr; // none: nothing to draw
        uint32_t shape = 0;         // which of the font's glyphs
        Vector2 inkOffset;
        bool slanted = false;
        bool hasColour = false; // by mark-up; the others take the label's
        Colour colour;
    };
    struct Line
    {
        size_t first = 0; // glyphs from here
        size_t end = 0;   // up to before this one
        float width = 0;  // without the blanks at its end
        float baseline = 0;
    };

    void Set(std::string_view text, const TextStyle& style, Vector2 box);

    const std::vector<Glyph>& Glyphs() const { return m_glyphs; }
    const std::vector<Line>& Lines() const { return m_lines; }
    int LineCount() const { return static_cast<int>(m_lines.size()); }
    int CharacterCount() const { return static_cast<int>(m_glyphs.size()); }
    Vector2 Size() const { return m_size; }       // that the text takes
    float FontSize() const { return m_fontSize; } // after shrinking

    // The size that the text wants when its lines may grow up to `maxWidth` (0: without end).
    static Vector2 Measure(std::string_view text, const TextStyle& style, float maxWidth = 0);
    // Text that a player typed, so that it is shown as it is and never read as mark-up.
    static std::string Escape(std::string_view typed);
    // Without the tags that the layout would read.
    static std::string WithoutMarkUp(std::string_view text);

private:
    void Read(std::string_view text, const TextStyle& style);
    void ShapeRuns();
    // Breaks the lines at this font size; answers whether every word fits the width.
    bool Break(const TextStyle& style, float fontSize, float width);
    void Shorten(const TextStyle& style, Vector2 box);
    void Align(const TextStyle& style, Vector2 box);

    std::vector<Glyph> m_glyphs; // sizes and advances are parts of the font size until Align
    std::vector<Line> m_lines;
    Vector2 m_size;
    float m_fontSize = 0;
};
