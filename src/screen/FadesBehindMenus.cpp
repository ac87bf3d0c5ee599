#include "screen/FadesBehindMenus.h"

#include "engine/time/Time.h"
#include "engine/ui/TransparencyGroup.h"
#include "screen/MenuController.h"

REGISTER_COMPONENT(FadesBehindMenus);

void FadesBehindMenus::Awake() { m_group = Object().Get<TransparencyGroup>(); }

void FadesBehindMenus::Update()
{
    constexpr float aSecond = 5;
    const float step = aSecond * Time::UnscaledDeltaTime();
    if (m_group)
        m_group->opacity = std::clamp(m_group->opacity + (MenuController::IsShowing() ? -step : step), 0.0f, 1.0f);
}
