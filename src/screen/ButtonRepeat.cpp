/*
 * Counts real time from the press and clicks the Button on the same object, at most once per
 * Update.
 */
#include "screen/ButtonRepeat.h"

#include "engine/ui/Button.h"
#include "foundation/Utils.h"

REGISTER_COMPONENT(ButtonRepeat);

std::span<const Field> ButtonRepeat::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ButtonRepeat, "repeatDelay", m_repeatDelay),
        FIELD(ButtonRepeat, "repeatInterval", m_repeatRetriggerInterval),
    };
    return fields;
}

void ButtonRepeat::OnPointerDown(PointerEvent&)
{
    m_isHeld = true;
    m_lastTrigger = Utils::realtimeSinceStartup();
}

void ButtonRepeat::Update()
{
    const double now = m_isHeld ? Utils::realtimeSinceStartup() : 0;
    if (!m_isHeld || now - m_lastTrigger < m_repeatDelay)
        return;
    // Set back so that the one delay test serves both waits: pressed at 5.0, it clicks at 6.0,
    // stores 5.1 and clicks again at 6.1.
    m_lastTrigger = now - (m_repeatDelay - m_repeatRetriggerInterval);
    if (Button* button = Object().Get<Button>())
        button->Click();
}
