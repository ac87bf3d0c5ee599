#pragma once
#include "engine/core/Component.h"

#include <string>

class Label;

// "+5 lavastones": rises before a thing for two seconds. Tells the end of the change when no display
// shows the currency.
class FloatingCurrency : public Component
{
public:
    static void Show(const std::string& currency, int amount, bool spend, SceneObject* target);

    void OnDisable() override;
    static std::span<const Field> Fields();

private:
    Routine Rise();

    Ref<Label> m_text;
    Ref<SceneObject> m_target;
    std::string m_currency;
    bool m_isSpending = false;
    bool m_isOver = false;
};
