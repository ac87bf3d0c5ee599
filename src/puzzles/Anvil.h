#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

class Goldpan;
class Reservoir;
class ScienceBoard;
class StatueBase;
class WaterWheel;

// The island's forge: lava and one material become a part that a quest needs. Who gives up on the way puts back what
// the part was made of.
class Anvil final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Anvil"; }
    void UpdateState() override;
    void OnSaveLoaded() override;
    void HandleGive(Villager* source, const std::string& item) override;
    std::string DecidePlan(Villager* source, Refusal& refusal, bool fromHut) override;
    void InteractionAborted(InteractiveObject* other) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message, bool defaultTrue) override;
    bool AdvanceState(Villager* source) override; // something has been forged
    static std::span<const Field> Fields();

    bool GetHasGoldNugget() const;
    bool GetHasOre() const;

private:
    std::string DecideForging(Refusal& refusal) const;
    bool IsLeadPipeNext() const;
    bool ArePinsMissing() const;
    bool IsCentreWanted() const;
    bool IsLavaWanted() const;
    bool IsAnyCarried(std::initializer_list<const char*> items) const;
    void TakeBackGold();
    void TakeBackMetal();
    void TakeBackOre();
    void Change();

    Saved<AnvilSave> save{m_record};

    // Set in the scene.
    Ref<SceneObject> lavaDrop, metalPiece, goldNuggets, orePiece;
    Ref<ScienceBoard> scienceBoard;
    Ref<WaterWheel> waterWheel;
    Ref<Goldpan> goldpan;
    Ref<StatueBase> yellowStatue;
    Ref<Reservoir> reservoir;
};
