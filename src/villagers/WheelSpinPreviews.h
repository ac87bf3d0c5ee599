#pragma once
#include "data/ModifierDefinitions.h"
#include "engine/core/Component.h"

class Image;
class Label;
class LayoutRect;

// A card that shows one prize of the necklace wheel.
class WheelSpinPreview final : public Component
{
public:
    void Setup(std::shared_ptr<const WheelModifierDefinition> prize);
    void OnEnable() override;
    void OnDisable() override;
    static std::span<const Field> Fields();

private:
    std::shared_ptr<const WheelModifierDefinition> m_prize;
    Ref<Image> m_stone;
    Ref<Label> m_title, m_info;
};

// The cards of some prizes slide past, one after the other.
class WheelSpinPreviews final : public Component
{
public:
    void OnEnable() override; // the wheel may have been dealt anew
    void Update() override;
    static std::span<const Field> Fields();

private:
    void PlaceCards(float slid);

    std::string m_card = "WheelPreview"; // template
    std::vector<Ref<LayoutRect>> m_cards;
    float m_pause = 0; // seconds until the next slide
    float m_slide = 0; // seconds left of this one
    int m_inView = 0;
};
