/*
 * Turns a click into a purchase and reports how it ended. OnEnable hooks the button and writes the
 * price; HandleButton checks the balance, listens for CurrencySpent and, if m_handleSpend is set,
 * pays. Success is then told from HandleCurrencySpent, or from OnDisable if the price was paid but
 * the event has not come. m_isWaiting mirrors the subscription, and m_hasPaid blocks further
 * clicks until StopWaiting clears both.
 */
#include "screen/CurrencySpendButton.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/events/CurrencyEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveSales.h"

#include <locale>

REGISTER_COMPONENT(CurrencySpendButton);

namespace
{
constexpr const char* realMoney = "RM";

// Two decimals with the device's own separator.
std::string MoneyText(double amount)
{
    std::string text = fmt::format("{:.2f}", amount);
    try
    {
        // With two decimals the separator is the third character from the end: index 1 in "4.99".
        text[text.size() - 3] = std::use_facet<std::numpunct<char>>(std::locale("")).decimal_point();
    }
    catch (const std::runtime_error&)
    {
        // The device names a language that it does not have.
    }
    return text;
}
}

std::span<const Field> CurrencySpendButton::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CurrencySpendButton, "currency", m_currency),
        FIELD(CurrencySpendButton, "cost", m_cost),
        FIELD(CurrencySpendButton, "id", m_id),
        FIELD(CurrencySpendButton, "reason", m_reason),
        FIELD(CurrencySpendButton, "realMoneyCost", m_realMoneyCost),
        FIELD(CurrencySpendButton, "currencyOffset", m_currencyOffset),
        FIELD(CurrencySpendButton, "handleSpend", m_handleSpend),
        FIELD(CurrencySpendButton, "onSuccess", m_onSuccess.calls),
        FIELD(CurrencySpendButton, "onFailure", m_onFailure.calls),
        FIELD(CurrencySpendButton, "onButtonClicked", m_onButtonClicked.calls),
        FIELD(CurrencySpendButton, "button", m_button),
        FIELD(CurrencySpendButton, "text", m_text),
    };
    return fields;
}

void CurrencySpendButton::Action::Invoke(SceneObject& button) const
{
    // A listener of Raised may destroy the button and this Action with it, so the calls are copied
    // first and no member is touched afterwards.
    const std::vector<BoundCall> bound = calls;
    const Ref<SceneObject> caller = button;
    Raised.Raise();
    if (caller)
        BoundCall::RunAll(button, bound);
}

int CurrencySpendButton::Cost() const
{
    return GameSave::CalculateDiscount(m_id, m_cost);
}

void CurrencySpendButton::Setup()
{
    if (!m_text)
        return;
    // Real money shows the ready text if there is one; otherwise a cost of 499 with an offset of
    // 100 gives 4.99. An offset below 1 counts as 1, which rules out a division by zero.
    if (m_currency != realMoney)
        m_text->SetText(Utils::NumberFormat(Cost()));
    else if (!m_realMoneyCost.empty())
        m_text->SetText(m_realMoneyCost);
    else
        m_text->SetText(MoneyText(static_cast<double>(m_cost) / std::max(m_currencyOffset, 1)));
}

void CurrencySpendButton::OnEnable()
{
    if (!m_button)
        m_button = Object().Get<Button>();
    if (m_button)
        m_button->Clicked.Subscribe(this, &CurrencySpendButton::HandleButton);
    Setup();
}

void CurrencySpendButton::OnDisable()
{
    if (m_button)
        m_button->Clicked.Unsubscribe(this, &CurrencySpendButton::HandleButton);
    // Who has paid gets the goods, even when the menu closes before the coins have landed.
    const bool hasPaid = m_hasPaid;
    StopWaiting();
    if (hasPaid)
        m_onSuccess.Invoke(Object());
}

void CurrencySpendButton::HandleButton()
{
    // Something free succeeds at once, without waiting and without m_onButtonClicked. The cost
    // before the discount decides this.
    if (m_currency.empty() || m_cost == 0)
        return m_onSuccess.Invoke(Object());
    // One purchase after the other: the next click would pay again.
    if (m_hasPaid)
        return;
    const int price = Cost();
    if (!m_isWaiting)
        EventManager::System::CurrencySpent.Subscribe(this, &CurrencySpendButton::HandleCurrencySpent);
    m_isWaiting = true;

    bool accepted = m_currency == realMoney || GameSave::GetCurrency(m_currency) >= price;
    if (accepted && m_handleSpend)
    {
        // Set before the call: if CurrencySpent arrives during UseCurrency, StopWaiting clears the
        // flag, and setting it afterwards would block later clicks.
        m_hasPaid = true;
        accepted = GameSave::UseCurrency(m_currency, price, m_reason, &Object(), false);
    }
    if (!accepted)
        StopWaiting();
    (accepted ? m_onButtonClicked : m_onFailure).Invoke(Object());
}

void CurrencySpendButton::HandleCurrencySpent(const std::string& currency)
{
    if (currency != m_currency)
        return;
    // Ended first, so that a listener of m_onSuccess can start the next purchase.
    StopWaiting();
    m_onSuccess.Invoke(Object());
}

void CurrencySpendButton::StopWaiting()
{
    if (m_isWaiting)
        EventManager::System::CurrencySpent.Unsubscribe(this, &CurrencySpendButton::HandleCurrencySpent);
    m_isWaiting = m_hasPaid = false;
}
