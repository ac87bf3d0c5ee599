/*
 * Lays out a text, tells the surrounding layout how large it wants to be and turns its glyphs into
 * textured quads. The text layout is cached and redone on demand when text, style or rectangle
 * differ from the last time. HasLookChanged stores the look to draw in m_drawn, and BuildMesh
 * takes scale and atlas version from there, so it has to run first.
 */
#include "engine/ui/Label.h"

#include "engine/text/Font.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/Localisation.h"
#include "engine/ui/Layout.h"

REGISTER_COMPONENT(Label);

std::span<const Field> Label::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Graphic),
        FIELD(Label, "text", m_text),
        FIELD(Label, "term", m_term),
        FIELD(Label, "fontSize", style.fontSize),
        FIELD(Label, "smallestSize", style.smallestSize),
        FIELD(Label, "lineSpacing", style.lineSpacing),
        FIELD(Label, "alignX", style.alignX),
        FIELD(Label, "alignY", style.alignY),
        FIELD(Label, "overflow", style.overflow),
        FIELD(Label, "bold", style.bold),
        FIELD(Label, "wraps", style.wraps),
        FIELD(Label, "markUp", style.markUp),
    };
    return fields;
}

void Label::Awake()
{
    // An empty term or a missing translation leaves the text as it was loaded.
    if (const std::string& translation = Localisation::Translate(m_term); !m_term.empty() && !translation.empty())
        m_text = translation;
}

void Label::SetText(std::string text)
{
    if (text == m_text)
        return;
    m_text = std::move(text);
    OnFieldsWritten();
}

// SetText comes here too. The text layout, the mesh and the layout around the label each keep
// their own state, so all three are told.
void Label::OnFieldsWritten()
{
    m_textChanged = true;
    SetVerticesChanged();
    Layout::MarkChanged(Object());
}

const TextLayout& Label::Layout()
{
    const Vector2 size = Rectangle().Size();
    // The style is public and changes without notice, hence the comparison with a copy.
    if (m_textChanged || style != m_laidOutStyle || size != m_laidOutSize)
    {
        m_layout.Set(m_text, style, size);
        m_textChanged = false;
        m_laidOutStyle = style;
        m_laidOutSize = size;
    }
    return m_layout;
}

float Label::PreferredWidth()
{
    return TextLayout::Measure(m_text, style).x;
}

float Label::PreferredHeight()
{
    // Wrapped at the present width, so the width has to be settled before the height is asked for.
    return TextLayout::Measure(m_text, style, Rectangle().Size().x).y;
}

LayoutSizes Label::Sizes(LayoutRect::Axis axis)
{
    const float size = axis == LayoutRect::Axis::Horizontal ? PreferredWidth() : PreferredHeight();
    // Rounded up, 41.2 to 42, so the label never asks for less than its text measures.
    return {0, std::ceil(size), 0};
}

bool Label::HasLookChanged(float pixelsPerUnit)
{
    // While something grows or shrinks the letters are stretched; they are drawn anew once it rests.
    const bool rests = pixelsPerUnit == m_lastPixels;
    m_lastPixels = pixelsPerUnit;
    // The scale is taken over at once the first time, later only when two calls in a row agree.
    // For 1, 1.2, 1.5, 1.5 the letters are drawn at 1, 1, 1 and then 1.5.
    const Look look{style, colour, rests || m_drawn.pixelsPerUnit == 0 ? pixelsPerUnit : m_drawn.pixelsPerUnit, GlyphAtlas::Version()};
    return std::exchange(m_drawn, look) != look;
}

void Label::BuildMesh(GraphicMesh& mesh, float)
{
    AddLetters(mesh);
    if (GlyphAtlas::Version() != m_drawn.atlasVersion)
    {
        // The atlas was full and began anew: the first letters of this text are no longer there.
        mesh.Clear();
        AddLetters(mesh);
        m_drawn.atlasVersion = GlyphAtlas::Version();
    }
    mesh.texture = GlyphAtlas::Page();
}

void Label::AddLetters(GraphicMesh& mesh)
{
    // Keeps the divisions below away from zero.
    const float pixels = std::max(m_drawn.pixelsPerUnit, 0.01f);
    const Vector2 centre = Rectangle().Local().Centre();
    for (const TextLayout::Glyph& glyph : Layout().Glyphs())
    {
        // A glyph's own colour still fades with the label: 0.5 on a label of 0.5 gives 0.25.
        const Colour& shade = glyph.hasColour ? glyph.colour.WithOpacity(glyph.colour.a * colour.a) : colour;
        if (!glyph.font)
        {
            mesh.AddQuad({centre.x + glyph.pen.x, centre.y + glyph.pen.y, 0, 0}, {}, shade);
            continue;
        }
        const Vector2 pen = (centre + glyph.pen + glyph.inkOffset) * pixels;
        // Letters stand on whole pixels in height and on quarters in width.
        const float quarters = std::round(pen.x * 4);
        // Splits the position into a whole pixel and a quarter from 0 to 3. A pen at 10.6 gives 42
        // quarters: pixel 10, quarter 2. Floor keeps this right below zero as well: -1 quarter is
        // pixel -1, quarter 3.
        const float x = std::floor(quarters / 4);
        // Very large letters are drawn at a size that the atlas can hold.
        const float size = glyph.size * pixels;
        const float drawn = std::min(size, 200.0f);
        const GlyphAtlas::Glyph& ink = GlyphAtlas::Find(*glyph.font, glyph.shape, drawn, static_cast<int>(quarters - x * 4));
        // Makes up for the limit: a letter of 300 pixels is drawn at 200 and its quad enlarged 1.5
        // times.
        const float scale = size / drawn;
        const Vector2 corner = Vector2{x, std::round(pen.y)} + ink.offset * scale;
        mesh.AddQuad({corner.x / pixels, corner.y / pixels, ink.size.x * scale / pixels, ink.size.y * scale / pixels}, ink.uv, shade);
        // Shifts the four corners just added by a fifth of their height above the pen: 10 units up
        // moves 2 to the right, and corners below it move left.
        if (glyph.slanted)
            for (size_t i = mesh.vertices.size() - 4; i < mesh.vertices.size(); ++i)
                mesh.vertices[i].position.x += (mesh.vertices[i].position.y - centre.y - glyph.pen.y) * 0.2f;
    }
}
