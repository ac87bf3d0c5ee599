#pragma once
#include "engine/text/TextLayout.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutElement.h"

// Text on a canvas. The members of its style may be written at any time.
class Label : public Graphic, public ILayoutElement
{
public:
    Label() { colour = {0.29f, 0.18f, 0.106f, 1}; takesHits = false; }
    TextStyle style;

    const std::string& Text() const { return m_text; }
    void SetText(std::string text);

    // Laid out for the present text, style and rectangle.
    const TextLayout& Layout(float pixelsPerUnit = 1);
    float PreferredWidth();
    float PreferredHeight(); // at the present width

    LayoutSizes Sizes(LayoutRect::Axis axis) override;
    void Awake() override;
    void OnFieldsWritten() override;
    static std::span<const Field> Fields();

protected:
    void BuildMesh(GraphicMesh& mesh, float pixelsPerUnit) override;
    bool HasLookChanged(float pixelsPerUnit) override;

private:
    struct Look
    {
        TextStyle style;
        Colour colour;
        Vector2 size;
        float pixelsPerUnit = 0;
        uint32_t atlasVersion = 0;
        bool operator==(const Look&) const = default;
    };
    std::string m_text;
    std::string m_term; // the text is its translation
    TextLayout m_layout;
    Look m_laidOut;
    Look m_drawn;
    bool m_textChanged = true;
};
