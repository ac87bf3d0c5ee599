#include "villagers/WheelSpinner.h"

#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "villagers/WheelSpinController.h"

REGISTER_COMPONENT(WheelSpinner);

std::span<const Field> WheelSpinner::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(PrizeWheel),
        FIELD(WheelSpinner, "name", m_name),
    };
    return fields;
}

void WheelSpinner::Update()
{
    PrizeWheel::Update();
    const auto* slice = dynamic_cast<const WheelSpinSlice*>(UnderPointer());
    SetText(m_name, slice && slice->GetPrize() ? WheelSpinController::NameOfPrize(slice->ModID()) : Utils::Localize("Spin_Unknown"));
}

void WheelSpinner::Setup()
{
    auto prizes = WheelSpinController::GetCurrentSpin();
    for (int i = 0; i < SliceCount(); ++i)
    {
        WheelSpinSlice* slice = GetSlice(i);
        if (!slice)
            continue;
        const auto found = std::ranges::find(prizes, slice->color, [](const auto& prize) { return prize->color; });
        const bool isLeft = found != prizes.end();
        slice->Setup(isLeft ? *found : nullptr);
        if (isLeft)
            prizes.erase(found);
    }
}
