#pragma once
#include "puzzles/GroundCrack.h"

struct AfflictionWorldResources;

// The crack of a survival village. It belongs to an affliction, which says what can be found in it; while that
// one runs it is open for a while, closed for a while, and so on.
class MagicalCrack final : public GroundCrack
{
public:
    std::string SetupIdentifier() const override { return "magicalcrack"; }
    bool CanCollect() const override;
    void SubUpdate() override;
    std::span<const Taking> Takings() const override;
    void Search(Villager* villager) override;
    void LemurAdvanceState(LemurEntity* lemur) override;

    void SetMagicCrack(std::shared_ptr<AfflictionWorldResources> resources);
    void ShowMagical();  // its affliction begins
    void TriggerCheat(); // for developers: opens it or closes it

private:
    void SetOpen(bool open);
    void SearchBy(InteractiveObject& finder, const char* report);

    std::shared_ptr<AfflictionWorldResources> m_resources;
};
