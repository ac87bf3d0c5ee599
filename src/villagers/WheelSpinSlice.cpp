#include "villagers/WheelSpinSlice.h"

#include "foundation/Utils.h"

REGISTER_COMPONENT(WheelSpinSlice);

std::span<const Field> WheelSpinSlice::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(WheelSlice),
        FIELD(WheelSpinSlice, "color", color),
    };
    return fields;
}

void WheelSpinSlice::Setup(Prize prize)
{
    m_prize = std::move(prize);
    SetTitles(m_prize ? Utils::Localize(m_prize->mod + "_top") : "", Utils::Localize(m_prize ? m_prize->mod + "_bottom" : "Spin_Unknown"));
}
