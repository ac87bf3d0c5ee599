#pragma once

// The main menu's way to the survival villages.
class SurvivalPlayButton
{
public:
    static SurvivalPlayButton* Instance() { return nullptr; }
    void Init() {} // after survival was unlocked
};
