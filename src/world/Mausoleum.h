#pragma once
#include "world/InteractiveObject.h"

// Where the dead are carried. A touch shows who lies there.
class Mausoleum : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Mausoleum"; }
    void OnSetup() override { SetZ(0); }
    void HandleGive(Villager* source, const std::string& item) override;
    bool SpiritualState() override { return true; }
    void TouchStart(GameInputControl* handler) override;
};
