/*
 * Puts a question with two answers to the player and hands the choice to a stored callback; both
 * operations end in Choose, which calls it and hides the menu.
 */
#include "screen/FacebookOverrideMenu.h"

#include "screen/MenuController.h"

REGISTER_COMPONENT(FacebookOverrideMenu);

std::span<const Field> FacebookOverrideMenu::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(MenuBase)};
    return fields;
}

std::span<const Operation> FacebookOverrideMenu::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(FacebookOverrideMenu, HandleOverride),
        OPERATION(FacebookOverrideMenu, HandleResume),
    };
    return operations;
}

void FacebookOverrideMenu::PromptForFacebookOverride(std::function<void(bool doOverride)> overrideAction)
{
    if (!s_instance)
        return;
    // Replaces an action still unanswered, which is then never called.
    s_instance->m_overrideAction = std::move(overrideAction);
    MenuController::Show(s_instance.Get());
}

void FacebookOverrideMenu::Choose(bool doOverride)
{
    // Emptied before the call, so a second press answers nothing.
    if (const auto action = std::exchange(m_overrideAction, nullptr))
        action(doOverride);
    Hide();
}
