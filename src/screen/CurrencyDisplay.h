#pragma once
#include "engine/core/Component.h"

#include <string>

class Label;
class StateMachine;

// Shows one balance and counts it to each new value. The events CurrencyEarned and CurrencySpent of a
// shown currency come when the count has ended, so that who waits for them acts after the player has
// seen the change.
class CurrencyDisplay : public Component
{
public:
    // An enabled display shows this currency, and will raise its events.
    static bool CanTriggerEventForCurrency(const std::string& currency);

    void OnEnable() override;
    void OnDisable() override;
    static std::span<const Field> Fields();

private:
    void HandleDefinitionLoaded();
    void HandleCurrencyUpdated(const std::string& currency, int amount);
    void ShowBalance();
    Routine CountTo(int end);
    void RaisePending();
    void SetOperation(int operation);
    void SetText(int amount);

    static inline std::vector<Ref<CurrencyDisplay>> s_currencyDisplayList;

    std::string m_currency;
    Ref<Label> m_text;
    float m_animationTime = 1;         // scales the length of every count
    Ref<StateMachine> m_Animator;      // "Operation": 1 while gaining, -1 while losing
    int m_max = 0;                     // 0: none
    int m_currencyAnimationAmount = 0; // shown now
    RoutineHandle m_count;
    int m_countNumber = 0;
    bool m_currencyAnimationAdd = false; // a gain or a loss is to be told
    bool m_currencyAnimationSubstract = false;
};
