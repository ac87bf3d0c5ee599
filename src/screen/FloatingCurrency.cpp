#include "screen/FloatingCurrency.h"

#include "engine/core/Scenes.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "foundation/events/CurrencyEvents.h"
#include "foundation/Utils.h"
#include "screen/CurrencyDisplay.h"
#include "screen/CurrencyName.h"
#include "screen/InterfacePlace.h"
#include "screen/MenuBase.h"

REGISTER_COMPONENT(FloatingCurrency);

namespace
{
constexpr double secondsToRise = 2;
constexpr float height = 50;
}

std::span<const Field> FloatingCurrency::Fields()
{
    static constexpr Field fields[] = {FIELD(FloatingCurrency, "text", m_text)};
    return fields;
}

void FloatingCurrency::Show(const std::string& currency, int amount, bool spend, SceneObject* target)
{
    // Over the window that pays, and below the banner which then names the same sum.
    MenuBase* window = target && !spend ? target->GetInParents<MenuBase>() : nullptr;
    SceneObject* root = window ? &window->Object() : target ? InterfacePlace::LayerOver(*target) : nullptr;
    SceneObject* object = root ? Scenes::Instantiate("FloatingCurrency", root) : nullptr;
    FloatingCurrency* self = object ? object->Get<FloatingCurrency>() : nullptr;
    if (!self)
        return;
    self->m_target = target;
    self->m_currency = currency;
    self->m_isSpending = spend;
    if (self->m_text)
        self->m_text->SetText((spend ? "-" : "+") + Utils::NumberFormat(amount) + " " + CurrencyName(currency, amount));
    self->StartRoutine(self->Rise());
}

Routine FloatingCurrency::Rise()
{
    const double began = Time::Running();
    for (double passed = 0; passed <= secondsToRise && m_target; passed = Time::Running() - began)
    {
        const float way = height * static_cast<float>(passed / secondsToRise);
        Object().SetPosition(InterfacePlace::Of(*m_target) + Vector3(0, way, 0));
        co_await NextFrame();
    }
    Object().Destroy();
}

// Also when it is destroyed, or hidden together with what it stands on.
void FloatingCurrency::OnDisable()
{
    Trigger();
    Object().Destroy();
}

void FloatingCurrency::Trigger()
{
    if (std::exchange(m_isOver, true) || m_currency.empty() || CurrencyDisplay::CanTriggerEventForCurrency(m_currency))
        return;
    if (m_isSpending)
        EventManager::System::OnCurrencySpent(m_currency);
    else
        EventManager::System::OnCurrencyEarned(m_currency);
}
