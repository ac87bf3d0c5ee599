#pragma once
#include "data/ModifierDefinitions.h"
#include "engine/core/Component.h"

class Label;

// One of the eight slices of the necklace wheel.
class WheelSpinSlice final : public Component
{
public:
    using Prize = std::shared_ptr<WheelModifierDefinition>;

    std::string color; // of the prizes that it takes

    void Setup(Prize prize);
    const Prize& GetPrize() const { return m_prize; }
    float Weight() const { return m_prize ? m_prize->weight : 0; }
    std::string ModID() const { return m_prize ? m_prize->mod : ""; }
    void SetSelected(bool selected);

    // How much a text narrows towards the hub and rises in its middle.
    static float GetSkewForText(Label* text);
    static std::span<const Field> Fields();

private:
    static void Write(const Ref<Label>& label, const std::string& text);

    Prize m_prize;
    bool m_isSelected = false;
    Ref<Label> m_titleTop, m_titleBottom;
    Ref<SceneObject> m_highlight;
};
