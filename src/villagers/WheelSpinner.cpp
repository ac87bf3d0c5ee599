#include "villagers/WheelSpinner.h"

#include "villagers/WheelSpinController.h"

REGISTER_COMPONENT(WheelSpinner);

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
