#pragma once
#include "engine/core/BoundCall.h"
#include "engine/core/Event.h"

class Button;
class Label;

// A button with a price. It checks the balance, or spends the price itself, and tells the outcome: the
// success comes when the player has seen the balance go down.
class CurrencySpendButton : public Component
{
public:
    // Somebody in code listens, or scene data names calls.
    struct Action
    {
        Event<> Raised;
        std::vector<BoundCall> calls;
        void Invoke(SceneObject& button) const;
    };

    std::string m_currency; // "RM": real money
    int m_cost = 0;
    std::string m_id; // the store's item, for discounts
    std::string m_reason;
    std::string m_realMoneyCost; // ready to show; else the cost divided by the offset is
    int m_currencyOffset = 1;
    bool m_handleSpend = false; // spends the price itself
    Action m_onSuccess, m_onFailure, m_onButtonClicked;

    // Writes the price, after the members were changed.
    void Setup();
    int Cost() const; // what the player pays: after the discount
    Button* GetButton() const { return m_button.Get(); }

    void OnEnable() override;
    void OnDisable() override;
    static std::span<const Field> Fields();

private:
    void HandleButton();
    void HandleCurrencySpent(const std::string& currency);
    void StopWaiting();

    Ref<Button> m_button;
    Ref<Label> m_text;
    bool m_isWaiting = false; // for the end of a purchase
    bool m_hasPaid = false;
};
