#pragma once

// The list of survival villages. While there is no such menu, it doesn't open.
class SurvivalSaveSelectMenu
{
public:
    static void SelectSaveMenuScreen(int /*page*/) {}
};
