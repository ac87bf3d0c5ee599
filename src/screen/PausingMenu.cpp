/*
 * Shows or hides the menu instance that awoke last, if there is one.
 */
#include "screen/PausingMenu.h"

REGISTER_COMPONENT(PausingMenu);

void PausingMenu::DoShow()
{
    if (s_instance)
        s_instance->Show();
}

void PausingMenu::DoHide()
{
    if (s_instance)
        s_instance->Hide();
}
