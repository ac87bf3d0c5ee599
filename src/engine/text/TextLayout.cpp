#include "engine/text/TextLayout.h"

#include "engine/text/Font.h"
#include "engine/text/MarkUp.h"

namespace
{
constexpr uint32_t ellipsis = 0x2026;

bool IsBlank(uint32_t character)
{
    return character == ' ' || character == '\n' || character == '\t';
}

bool MayBreakAfter(uint32_t character)
{
    return IsBlank(character) || character == '-' || character == '/';
}

// Words of scripts that are written from right to left, with the blanks between them.
void TurnLeftward(std::vector<TextLayout::Glyph>& glyphs, const TextLayout::Line& line)
{
    for (size_t first = line.first; first < line.end; ++first)
    {
        size_t end = first;
        for (size_t i = first; i < line.end && (Font::RunsLeftward(glyphs[i].character) || (i > first && IsBlank(glyphs[i].character))); ++i)
            if (!IsBlank(glyphs[i].character))
                end = i + 1;
        if (end == first)
            continue;
        float x = glyphs[end - 1].pen.x + glyphs[end - 1].advance;
        for (; first < end; ++first)
            glyphs[first].pen.x = x -= glyphs[first].advance;
    }
}
}

void TextLayout::Set(std::string_view text, const TextStyle& style, Vector2 box)
{
    Read(text, style);
    ShapeRuns();
    const auto fits = [&](float fontSize) { return Break(style, fontSize, box.x) && m_size.y <= box.y + 0.5f; };
    m_fontSize = style.fontSize;
    if (!fits(m_fontSize) && style.overflow == TextOverflow::Shrink)
    {
        float low = std::min(style.smallestSize, style.fontSize), high = style.fontSize;
        while (high - low > 0.5f)
            (fits((low + high) / 2) ? low : high) = (low + high) / 2;
        m_fontSize = low;
        Break(style, low, box.x);
    }
    // What somebody typed may be too long for any size.
    if (style.overflow == TextOverflow::Shorten || (style.overflow == TextOverflow::Shrink && !style.wraps))
        Shorten(style, box);
    Align(style, box);
}

// ---- From text to glyphs

void TextLayout::Read(std::string_view text, const TextStyle& style)
{
    m_glyphs.clear();
    int bold = style.bold, slanted = 0;
    std::vector<Colour> colours;
    std::vector<float> sizes;
    for (size_t position = 0; position < text.size();)
    {
        const MarkUpTag tag = style.markUp && text[position] == '<' ? MarkUpTag::Read(text.substr(position)) : MarkUpTag();
        const auto change = [&tag](auto& stack, auto value) {
            if (!tag.ends)
                stack.push_back(value);
            else if (!stack.empty())
                stack.pop_back();
        };
        switch (tag.kind)
        {
        case MarkUpTag::Kind::Bold: bold = std::max(bold + (tag.ends ? -1 : 1), 0); break;
        case MarkUpTag::Kind::Slanted: slanted = std::max(slanted + (tag.ends ? -1 : 1), 0); break;
        case MarkUpTag::Kind::Colour: change(colours, tag.colour); break;
        case MarkUpTag::Kind::Size: change(sizes, tag.size / style.fontSize); break;
        case MarkUpTag::Kind::None:
        {
            Glyph glyph{.source = position};
            glyph.character = ReadCharacter(text, position);
            if (glyph.character == markUpEscape || glyph.character == '\r')
                continue;
            glyph.size = sizes.empty() ? 1 : sizes.back();
            glyph.font = glyph.character == '\n' ? nullptr : Font::For(glyph.character == '\t' ? ' ' : glyph.character, bold > 0);
            glyph.slanted = slanted > 0;
            glyph.hasColour = !colours.empty();
            if (glyph.hasColour)
                glyph.colour = colours.back();
            m_glyphs.push_back(glyph);
            continue;
        }
        }
        position += tag.length;
    }
}

void TextLayout::ShapeRuns()
{
    std::vector<uint32_t> characters;
    for (size_t begin = 0, end; begin < m_glyphs.size(); begin = end)
    {
        const Font* font = m_glyphs[begin].font;
        const float size = m_glyphs[begin].size;
        characters.clear();
        for (end = begin; end < m_glyphs.size() && m_glyphs[end].font == font && m_glyphs[end].size == size; ++end)
            characters.push_back(m_glyphs[end].character == '\t' ? ' ' : m_glyphs[end].character);
        if (!font)
            continue;
        // Fonts draw some letters as one, which stands in the place of the first and leaves nothing to draw for the others.
        for (size_t i = begin; i < end; ++i)
            m_glyphs[i].font = nullptr;
        uint32_t cluster = UINT32_MAX, part = 0;
        for (const Font::Shape& shape : font->Arrange(characters))
        {
            // An accent that the font keeps apart from its letter stands in the place of its own character.
            part = shape.cluster == cluster ? part + 1 : 0;
            cluster = shape.cluster;
            Glyph& glyph = m_glyphs[std::min(begin + cluster + part, end - 1)];
            glyph.font = font;
            glyph.shape = shape.glyph;
            glyph.advance = shape.advance * glyph.size;
            glyph.inkOffset = Vector2{shape.x, shape.y} * glyph.size;
        }
    }
}

// ---- Lines

bool TextLayout::Break(const TextStyle& style, float fontSize, float width)
{
    // Rounding must not push the last letter of a measured text to a line of its own.
    width = width / fontSize + 0.001f;
    m_lines.clear();
    m_size = {};
    bool fits = true;
    const auto endLine = [&](size_t first, size_t end) {
        Line line{first, end};
        float tallest = 0, pen = 0;
        for (size_t i = first; i < end; ++i)
        {
            pen += m_glyphs[i].advance;
            tallest = std::max(tallest, m_glyphs[i].size);
            if (!IsBlank(m_glyphs[i].character))
                line.width = pen * fontSize;
        }
        const Font& font = Font::Main(style.bold);
        m_size.x = std::max(m_size.x, line.width);
        m_size.y += (font.Ascent() + font.Descent()) * (tallest > 0 ? tallest : 1) * fontSize * (m_lines.empty() ? 1 : style.lineSpacing);
        line.baseline = font.Descent() * fontSize - m_size.y; // from the top of the text
        m_lines.push_back(line);
    };
    size_t first = 0, mayBreak = 0;
    float pen = 0, penAtBreak = 0;
    for (size_t i = 0; i < m_glyphs.size(); ++i)
    {
        const Glyph& glyph = m_glyphs[i];
        if (glyph.character == '\n')
        {
            endLine(first, i + 1);
            first = mayBreak = i + 1;
            pen = penAtBreak = 0;
            continue;
        }
        pen += glyph.advance;
        // Blanks may stand past the edge.
        if (pen > width && !IsBlank(glyph.character) && i > first)
        {
            if (!style.wraps)
                fits = false;
            else
            {
                const bool splitsWord = mayBreak == first;
                fits = fits && !splitsWord;
                const size_t end = splitsWord ? i : mayBreak;
                endLine(first, end);
                pen -= splitsWord ? pen - glyph.advance : penAtBreak;
                first = mayBreak = end;
                penAtBreak = 0;
            }
        }
        if (MayBreakAfter(glyph.character))
        {
            mayBreak = i + 1;
            penAtBreak = pen;
        }
    }
    if (first < m_glyphs.size())
        endLine(first, m_glyphs.size());
    return fits;
}

void TextLayout::Shorten(const TextStyle& style, Vector2 box)
{
    size_t kept = m_lines.size();
    while (kept > 1 && -m_lines[kept - 1].baseline > box.y)
        --kept;
    if (m_lines.empty() || (kept == m_lines.size() && m_lines[kept - 1].width <= box.x + 0.5f))
        return;
    Glyph dots = m_glyphs[m_lines[kept - 1].first];
    dots.character = ellipsis;
    dots.font = Font::For(ellipsis, style.bold);
    const auto shapes = dots.font ? dots.font->Arrange({&ellipsis, 1}) : std::vector<Font::Shape>();
    dots.shape = shapes.empty() ? 0 : shapes[0].glyph;
    dots.advance = shapes.empty() ? 0 : shapes[0].advance * dots.size;

    size_t end = m_lines[kept - 1].first;
    float pen = dots.advance;
    while (end < m_lines[kept - 1].end && (pen + m_glyphs[end].advance) * m_fontSize <= box.x)
        pen += m_glyphs[end++].advance;
    while (end > m_lines[kept - 1].first && IsBlank(m_glyphs[end - 1].character))
        --end;
    m_glyphs.resize(end);
    m_glyphs.push_back(dots);
    TextStyle asBroken = style;
    Break(asBroken, m_fontSize, box.x);
}

void TextLayout::Align(const TextStyle& style, Vector2 box)
{
    const float top = box.y / 2 - (box.y - m_size.y) * static_cast<float>(style.alignY) / 2;
    for (size_t number = 0; number < m_lines.size(); ++number)
    {
        Line& line = m_lines[number];
        line.baseline += top;
        float x = -box.x / 2 + (box.x - line.width) * static_cast<float>(style.alignX) / 2;
        for (size_t i = line.first; i < line.end; ++i)
        {
            Glyph& glyph = m_glyphs[i];
            glyph.line = static_cast<int>(number);
            glyph.size *= m_fontSize;
            glyph.advance *= m_fontSize;
            glyph.inkOffset *= m_fontSize;
            glyph.pen = {x, line.baseline};
            x += glyph.advance;
        }
        TurnLeftward(m_glyphs, line);
    }
}

// ---- Helpers

Vector2 TextLayout::Measure(std::string_view text, const TextStyle& style, float maxWidth)
{
    TextLayout layout;
    layout.Read(text, style);
    layout.ShapeRuns();
    layout.Break(style, style.fontSize, maxWidth > 0 ? maxWidth : 1e6f);
    return layout.m_size;
}

std::string TextLayout::Escape(std::string_view typed)
{
    std::string escaped;
    for (const char letter : typed)
    {
        escaped += letter;
        if (letter == '<')
            AppendCharacter(escaped, markUpEscape);
    }
    return escaped;
}

std::string TextLayout::WithoutMarkUp(std::string_view text)
{
    std::string plain;
    for (size_t position = 0; position < text.size();)
        if (const MarkUpTag tag = MarkUpTag::Read(text.substr(position)); tag.kind != MarkUpTag::Kind::None)
            position += tag.length;
        else if (const uint32_t character = ReadCharacter(text, position); character != markUpEscape)
            AppendCharacter(plain, character);
    return plain;
}
