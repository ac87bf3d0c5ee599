#include "villagers/WheelSpinSlice.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Label.h"
#include "foundation/Utils.h"
#include "screen/TextBending.h"

REGISTER_COMPONENT(WheelSpinSlice);

std::span<const Field> WheelSpinSlice::Fields()
{
    static constexpr Field fields[] = {
        FIELD(WheelSpinSlice, "color", color),
        FIELD(WheelSpinSlice, "titleTop", m_titleTop),
        FIELD(WheelSpinSlice, "titleBottom", m_titleBottom),
        FIELD(WheelSpinSlice, "selected", m_highlight),
    };
    return fields;
}

void WheelSpinSlice::Setup(Prize prize)
{
    m_prize = std::move(prize);
    Write(m_titleTop, m_prize ? Utils::Localize(m_prize->mod + "_top") : "");
    Write(m_titleBottom, Utils::Localize(m_prize ? m_prize->mod + "_bottom" : "Spin_Unknown"));
    if (m_highlight)
        m_highlight->SetActive(m_isSelected);
}

void WheelSpinSlice::SetSelected(bool selected)
{
    if (std::exchange(m_isSelected, selected) != selected && m_highlight)
        m_highlight->SetActive(selected);
}

void WheelSpinSlice::Write(const Ref<Label>& label, const std::string& text)
{
    if (!label)
        return;
    label->SetText(text);
    const float bend = GetSkewForText(label.Get());
    if (SkewEffect* skew = label->Object().Get<SkewEffect>())
        skew->SetOffsets({.lowerLeft = {bend, 0}, .lowerRight = {-bend, 0}});
    if (CurveEffect* curve = label->Object().Get<CurveEffect>())
        curve->SetStrength(bend);
}

float WheelSpinSlice::GetSkewForText(Label* text)
{
    constexpr float softness = 200;
    if (!text || text->Text().empty())
        return 0;
    const TextLayout& layout = text->Layout();
    if (layout.CharacterCount() == 0 || layout.LineCount() == 0)
        return 0;
    return text->style.fontSize * text->style.fontSize / softness * static_cast<float>(layout.CharacterCount() / layout.LineCount());
}
