/*
 * Declares hub events for menus, with one event when opening or closing begins to count and
 * another when it is complete.
 */
#pragma once
#include "foundation/HubEvent.h"

class MenuBase;
class MenuParameters;

// Menus that open and close.
namespace EventManager::Menu
{
HUB_EVENT(MenuOpened, OnMenuOpened, MenuBase*, const MenuParameters&)
HUB_EVENT(MenuFullyOpened, OnMenuFullyOpened, MenuBase*, const MenuParameters&)
HUB_EVENT(MenuClosed, OnMenuClosed, MenuBase*)
HUB_EVENT(MenuFullyClosed, OnMenuFullyClosed, MenuBase*)
}
