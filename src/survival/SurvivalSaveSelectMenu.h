#pragma once
#include "screen/MenuController.h"

// The list of survival villages.
class SurvivalSaveSelectMenu
{
public:
    static void SelectSaveMenuScreen(int page) { MenuController::Show("SurvivalSaveSelectMenu", {page}); }
};
