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
    const TextLayout& Layout();
    float PreferredWidth();
    float PreferredHeight(); // at the present width

    LayoutSizes Sizes(LayoutRect::Axis axis) override;
    void Awake() override;
    void OnFieldsWritten() override;
    static std::span<const Field> Fields();

protected:
    void BuildMesh(GraphicMesh& mesh, float pixelsPerUnit) override;
    bool HasLookChanged(float pixelsPerUnit) override;
    bool SnapsToPixels() const override { return true; }

private:
    struct Look
    {
        TextStyle style;
        Colour colour;
        float pixelsPerUnit = 0;
        uint32_t atlasVersion = 0;
        bool operator==(const Look&) const = default;
    };
    void AddLetters(GraphicMesh& mesh);

    std::string m_text;
    std::string m_term; // the text is its translation
    TextLayout m_layout;
    TextStyle m_laidOutStyle;
    Vector2 m_laidOutSize;
    bool m_textChanged = true;
    Look m_drawn;
    float m_lastPixels = 0;
};
