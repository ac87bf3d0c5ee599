/*
 * Moves the group's opacity a step per frame, down to almost nothing while a menu shows and back
 * up to 1 otherwise.
 */
#include "screen/FadesBehindMenus.h"

#include "engine/time/Time.h"
#include "engine/ui/TransparencyGroup.h"
#include "screen/AlertPop.h"
#include "screen/MenuController.h"

REGISTER_COMPONENT(FadesBehindMenus);

std::span<const Field> FadesBehindMenus::Fields()
{
    static constexpr Field fields[] = {FIELD(FadesBehindMenus, "alertsToo", m_alertsToo)};
    return fields;
}

void FadesBehindMenus::Awake() { m_group = Object().Get<TransparencyGroup>(); }

void FadesBehindMenus::Update()
{
    constexpr float aSecond = 5;
    constexpr float unseen = 0.004f; // no eye sees it, but it is there for whoever asks what the screen holds
    // At 5 a second a full fade takes about 0.2 seconds. Unscaled time keeps it going while the
    // game's time is slowed or stopped.
    const float step = aSecond * Time::UnscaledDeltaTime();
    const bool isHidden = MenuController::IsShowing() || (m_alertsToo && AlertPop::IsShowing());
    if (m_group)
        m_group->opacity = std::clamp(m_group->opacity + (isHidden ? -step : step), unseen, 1.0f);
}
