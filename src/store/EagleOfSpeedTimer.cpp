/*
 * Polls the boost's remaining time each frame and touches the label only when the whole second has
 * changed.
 */
#include "store/EagleOfSpeedTimer.h"

#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "store/EagleOfSpeed.h"

REGISTER_COMPONENT(EagleOfSpeedTimer);

std::span<const Field> EagleOfSpeedTimer::Fields()
{
    static constexpr Field fields[] = {
        FIELD(EagleOfSpeedTimer, "timer", timer),
        FIELD(EagleOfSpeedTimer, "counterHolder", counterHolder),
    };
    return fields;
}

void EagleOfSpeedTimer::Update()
{
    // Fractions are cut off: at 0.9 seconds this is 0 and the counter is already hidden.
    const int seconds = static_cast<int>(EagleOfSpeedTimeLeft());
    if (seconds == m_shown)
        return;
    m_shown = seconds;
    SetShown(counterHolder, seconds > 0);
    SetText(timer, Utils::SecondsToMinutesString(seconds));
}
