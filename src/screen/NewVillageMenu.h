#pragma once
#include "screen/MenuController.h"

class NewVillageMenu : public MenuBase
{
public:
    static bool CheckOpen() { return false; }
    static void ShowNewVillageMenu() { MenuController::Show("NewVillagerMenu"); }
};
