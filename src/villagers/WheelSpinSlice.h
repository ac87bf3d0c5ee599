#pragma once
#include "data/ModifierDefinitions.h"
#include "screen/PrizeWheel.h"

class Image;

// One of the eight slices of the necklace wheel: a gem, whose name the wheel tells as it passes the pointer.
class WheelSpinSlice final : public WheelSlice
{
public:
    using Prize = std::shared_ptr<const WheelModifierDefinition>;

    std::string color; // of the prizes that it takes

    void Setup(Prize prize);
    const Prize& GetPrize() const { return m_prize; }
    float Weight() const { return m_prize ? m_prize->weight : 0; }
    std::string ModID() const { return m_prize ? m_prize->mod : ""; }
    static std::span<const Field> Fields();

private:
    Prize m_prize;
    Ref<Image> m_gem; // set in the template
};
