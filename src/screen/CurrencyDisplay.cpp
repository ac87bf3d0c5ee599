/*
 * Keeps a label in step with one currency's balance. Once the definitions are loaded, the display
 * reads its maximum, shows the balance, and joins both the update event and the static list that
 * CanTriggerEventForCurrency searches. An update for its currency replaces the running count with
 * a new CountTo, which writes the amounts in between through SetText and then raises the earned or
 * spent event that it owes. Disabling the display raises what is still owed.
 */
#include "screen/CurrencyDisplay.h"

#include "data/DataStorage.h"
#include "data/JsonDefinitions.h"
#include "engine/animation/StateMachine.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "foundation/events/CurrencyEvents.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/Utils.h"
#include "persistence/CurrencyFeedback.h"
#include "persistence/GameSaveCurrencies.h"

REGISTER_COMPONENT(CurrencyDisplay);

namespace
{
[[maybe_unused]] const bool connected = [] {
    CurrencyFeedback::displayTellsEnd = CurrencyDisplay::CanTriggerEventForCurrency;
    return true;
}();
}

std::span<const Field> CurrencyDisplay::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CurrencyDisplay, "currency", m_currency),
        FIELD(CurrencyDisplay, "text", m_text),
        FIELD(CurrencyDisplay, "animationTime", m_animationTime),
        FIELD(CurrencyDisplay, "animator", m_Animator),
    };
    return fields;
}

bool CurrencyDisplay::CanTriggerEventForCurrency(const std::string& currency)
{
    return std::any_of(s_currencyDisplayList.begin(), s_currencyDisplayList.end(),
        [&currency](const Ref<CurrencyDisplay>& display) { return display && display->m_currency == currency; });
}

void CurrencyDisplay::OnEnable()
{
    if (DataStorage::Loaded())
        return HandleDefinitionLoaded();
    EventManager::Load::DefinitionLoaded.Subscribe(this, &CurrencyDisplay::HandleDefinitionLoaded);
}

void CurrencyDisplay::HandleDefinitionLoaded()
{
    // OnEnable may come straight here without having subscribed. After a real event, this keeps a
    // second one from listing the display twice.
    EventManager::Load::DefinitionLoaded.Unsubscribe(this, &CurrencyDisplay::HandleDefinitionLoaded);
    const auto& maxima = DataStorage::MainControl().CurrenciesMaximum;
    const auto maximum = maxima.find(m_currency);
    m_max = maximum == maxima.end() ? 0 : maximum->second;
    ShowBalance();
    EventManager::System::CurrencyUpdated.Subscribe(this, &CurrencyDisplay::HandleCurrencyUpdated);
    s_currencyDisplayList.emplace_back(this);
}

void CurrencyDisplay::OnDisable()
{
    EventManager::Load::DefinitionLoaded.Unsubscribe(this, &CurrencyDisplay::HandleDefinitionLoaded);
    EventManager::System::CurrencyUpdated.Unsubscribe(this, &CurrencyDisplay::HandleCurrencyUpdated);
    std::erase_if(s_currencyDisplayList, [this](const Ref<CurrencyDisplay>& display) { return !display || display == this; });
    RaisePending();
}

void CurrencyDisplay::ShowBalance()
{
    SetText(GameSave::GetCurrency(m_currency));
}

void CurrencyDisplay::HandleCurrencyUpdated(const std::string& currency, int amount)
{
    if (currency != m_currency)
        return;
    // A new count begins at the amount shown now, so that the label never jumps back.
    m_count.Stop();
    // The stopped count leaves its flag set, so the new one raises that event too: a gain
    // interrupted by a loss tells both at the end.
    m_count = StartRoutine(CountTo(amount));
}

Routine CurrencyDisplay::CountTo(int end)
{
    const int number = ++m_countNumber;
    const int start = m_currencyAnimationAmount;
    const float change = std::abs(static_cast<float>(end) - static_cast<float>(start));
    // With m_animationTime at 1, a change of 0 takes half a second, 8 takes one second, and 24 or
    // more takes two.
    const double length = (std::clamp(change * 0.125f, 0.0f, 3.0f) + 1) * 0.5f * m_animationTime;
    const bool gains = end >= start;
    (gains ? m_currencyAnimationAdd : m_currencyAnimationSubstract) = true;
    SetOperation(gains ? 1 : -1);

    const double began = Time::Running();
    for (double passed = 0; passed < length; passed = Time::Running() - began)
    {
        const double part = Utils::Pinch01(static_cast<float>(passed / length), 2);
        // Working in double keeps end - start from overflowing an int. From 10 to 20, a part of
        // 0.55 shows 15.
        SetText(static_cast<int>(std::floor(start + (static_cast<double>(end) - start) * part)));
        co_await NextFrame();
    }
    // A listener may change the balance within this call, which starts another count and raises
    // m_countNumber. This one must then leave the label and the animator to it.
    RaisePending();
    // Somebody spent or gained again upon that.
    if (number != m_countNumber)
        co_return;
    SetOperation(0);
    SetText(end);
}

void CurrencyDisplay::RaisePending()
{
    // Each flag is cleared before its event goes out, so a listener that leads back here cannot
    // raise it twice.
    if (std::exchange(m_currencyAnimationAdd, false))
        EventManager::System::OnCurrencyEarned(m_currency);
    if (std::exchange(m_currencyAnimationSubstract, false))
        EventManager::System::OnCurrencySpent(m_currency);
}

void CurrencyDisplay::SetOperation(int operation)
{
    if (m_Animator)
        m_Animator->SetInt("Operation", operation);
}

void CurrencyDisplay::SetText(int amount)
{
    // Kept even without a label, because the next count starts from it.
    m_currencyAnimationAmount = amount;
    if (!m_text)
        return;
    m_text->SetText(m_max > 0 ? Utils::Localize("Currency_MaxLabel", {Utils::NumberFormat(amount), Utils::NumberFormat(m_max)})
                              : Utils::NumberFormat(amount));
}
