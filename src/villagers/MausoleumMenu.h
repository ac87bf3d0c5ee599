#pragma once

// The graves of the village. While there is none, nothing opens.
class MausoleumMenu
{
public:
    static void ShowMausoleum() {}
    static void UpdateGrid() {}
};
