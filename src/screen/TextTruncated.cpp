/*
 * Shortens the label's text in LateUpdate to the longest beginning that fits the width with "..."
 * after it, and remembers the result to do this only when text or width differ.
 */
#include "screen/TextTruncated.h"

REGISTER_COMPONENT(TextTruncated);

void TextTruncated::LateUpdate()
{
    const float width = Rectangle().Size().x;
    if (width <= 0 || (m_checked == Text() && m_checkedWidth == width))
        return;
    if (PreferredWidth() > width)
    {
        // The ends of the letters, from which on the text may be cut.
        std::vector<size_t> ends{0};
        for (const TextLayout::Glyph& glyph : Layout().Glyphs())
            ends.push_back(glyph.source);
        const auto cut = [this](size_t end) { return Text().substr(0, end) + "..."; };
        // A halving search, which needs widths that grow with the cut. It starts after the 0, so
        // there is an element before its result and at the least "..." is left.
        const auto firstTooLong = std::partition_point(ends.begin() + 1, ends.end(),
            [&](size_t end) { return TextLayout::Measure(cut(end), style).x <= width; });
        SetText(cut(*(firstTooLong - 1)));
    }
    m_checked = Text();
    m_checkedWidth = width;
}
