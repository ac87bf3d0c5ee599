#pragma once
#include "engine/data/Field.h"
#include "engine/math/Colour.h"
#include "engine/math/Rect.h"

#include <string>
#include <string_view>
#include <vector>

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
    Show,     // past the edges
    Shrink,   // smaller letters, down to `smallestSize`
    Shorten   // ends in "…"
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
    static std::span<const Field> Fields();
};

// Text in a box: broken into lines, aligned and turned into the places of its glyphs. The box's
// centre is the origin and y points up.
class TextLayout
{
public:
    // One for each character outside the mark-up, spaces and line ends included.
    struct Glyph
    {
        uint32_t character = 0;
        size_t source = 0;  // its first byte in the text
        int line = 0;
        float left = 0, right = 0; // of the advance, not the ink
        Rect place;         // of the ink; empty for blanks
        Rect uv;            // in the glyph atlas
        Colour colour;
        bool hasColour = false; // by mark-up; the others take the label's
    };
    struct Line
    {
        size_t first = 0; // glyphs from here
        size_t end = 0;   // up to before this one
        float width = 0;
        float baseline = 0;
    };

    // Letters are made for `pixelsPerUnit`, so that they are crisp at the scale they are shown at.
    void Set(std::string_view text, const TextStyle& style, Vector2 box, float pixelsPerUnit = 1);

    const std::vector<Glyph>& Glyphs() const { return m_glyphs; }
    const std::vector<Line>& Lines() const { return m_lines; }
    int LineCount() const { return static_cast<int>(m_lines.size()); }
    int CharacterCount() const { return static_cast<int>(m_glyphs.size()); }
    Vector2 Size() const { return m_size; }       // that the text takes
    float FontSize() const { return m_fontSize; } // after shrinking
    float LineHeight() const;

    // The size that the text wants when its lines may grow up to `maxWidth` (0: without end).
    static Vector2 Measure(std::string_view text, const TextStyle& style, float maxWidth = 0);
    // Text that a player typed, so that it is shown as it is and never read as mark-up.
    static std::string Escape(std::string_view typed);
    // Without the tags that the layout would read.
    static std::string WithoutMarkUp(std::string_view text);

private:
    struct Run;
    void Arrange(const TextStyle& style, Vector2 box);

    std::vector<Glyph> m_glyphs;
    std::vector<Line> m_lines;
    Vector2 m_size;
    float m_fontSize = 0;
};
