#pragma once
#include "screen/MenuBase.h"

#include <functional>

// Asks which village to keep when the social account belongs to another player already.
class FacebookOverrideMenu : public MenuBase
{
public:
    // Answered with true for the other player's village. Without the menu there is no answer.
    static void PromptForFacebookOverride(std::function<void(bool doOverride)> overrideAction);
    void HandleOverride() { Choose(true); }
    void HandleResume() { Choose(false); }
    void HandleBackButton() override {}

    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override { s_instance = this; }

private:
    void Choose(bool doOverride);

    static inline Ref<FacebookOverrideMenu> s_instance;
    std::function<void(bool)> m_overrideAction;
};
