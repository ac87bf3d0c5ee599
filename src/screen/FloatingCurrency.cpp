/*
 * Creates a rising text over the target of a currency change and lets its lifetime stand for the
 * length of that change. Show fills the new object and starts Rise, which ends by destroying it;
 * OnDisable then passes the earned or spent event to TellEnd. A gain inside a menu gets no text
 * and tells its end at once.
 */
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

void TellEnd(const std::string& currency, bool isSpending)
{
    // A display of this currency raises the event itself when its count ends; another from here
    // would tell the change twice.
    if (currency.empty() || CurrencyDisplay::CanTriggerEventForCurrency(currency))
        return;
    if (isSpending)
        EventManager::System::OnCurrencySpent(currency);
    else
        EventManager::System::OnCurrencyEarned(currency);
}
}

std::span<const Field> FloatingCurrency::Fields()
{
    static constexpr Field fields[] = {FIELD(FloatingCurrency, "text", m_text)};
    return fields;
}

void FloatingCurrency::Show(const std::string& currency, int amount, bool spend, SceneObject* target)
{
    // What a window pays flies off as coins, and a banner names the sum.
    if (target && !spend && target->GetInParents<MenuBase>())
        return TellEnd(currency, spend);
    SceneObject* root = target ? InterfacePlace::LayerOver(*target) : nullptr;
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
    // A target that is destroyed ends the rise early.
    for (double passed = 0; passed <= secondsToRise && m_target; passed = Time::Running() - began)
    {
        const float way = height * static_cast<float>(passed / secondsToRise);
        // The place is read anew each frame, so the text follows a moving target. After one second
        // it stands 25 above it.
        Object().SetPosition(InterfacePlace::Of(*m_target) + Vector3(0, way, 0));
        co_await NextFrame();
    }
    Object().Destroy();
}

// Also when it is destroyed, or hidden together with what it stands on.
void FloatingCurrency::OnDisable()
{
    // The flag lets the event out once, however often the object is disabled.
    if (!std::exchange(m_isOver, true))
        TellEnd(m_currency, m_isSpending);
    Object().Destroy();
}
