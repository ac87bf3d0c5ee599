#pragma once
#include "engine/core/Component.h"
#include "screen/CountUp.h"

#include <span>
#include <string>
#include <vector>

class Image;
class Label;

// A row of the summary: a statistic that counts up, and the part of it that totems have added.
class SummaryStatHolder final : public Component
{
public:
    // Seconds before the count, and for it. The name is a text's key; "who" are the people that it counts, if that matters.
    void Setup(float animateIn, float animationTime, const std::string& name, float count, bool isInt);
    // The people whom it counts, as many as there is room for; how many those are.
    size_t ShowNames(std::span<const std::string> names);

    void Update() override;
    static std::span<const Field> Fields();

private:
    struct Bonus;
    void ShowBonus(const Bonus& bonus);
    void ShowTotems(int first, const char* firstSprite, int second, const char* secondSprite);
    void ShowCount(float part);

    Ref<Label> m_statCount, m_statName, m_bonusCount;
    std::vector<Ref<Image>> m_totemImages;
    Ref<SceneObject> m_bonusHolder;
    CountUp m_countUp;
    float m_destination = 0;
    float m_bonusDestination = 0;
    bool m_hasTotemBonus = false;
    bool m_isInt = true;
};
