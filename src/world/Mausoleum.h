#pragma once
#include "world/InteractiveObject.h"

// Where the dead are carried. A touch shows who lies there.
class Mausoleum : public InteractiveObject
{
public:
    std::span<const Taking> Takings() const override;
    bool IsUnburied(const std::string& name) const;
    void Bury(const std::string& name);
    std::string ObjectType() const override { return "Mausoleum"; }
    void OnSetup() override { SetZ(0); }
    bool SpiritualState() override { return true; }
    void TouchStart(GameInputControl* handler) override;
};
