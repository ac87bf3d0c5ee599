#pragma once
#include "screen/MenuBase.h"

class ReviveVillagerPopup : public MenuBase
{
public:
    static bool CheckOpen() { return false; }
    static void ShowRevivePopUp() {}
};
