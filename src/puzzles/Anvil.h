#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

class Goldpan;
class Reservoir;
class ScienceBoard;
class StatueBase;
class WaterWheel;

// The island's forge: lava and one material become a part that a quest needs. Both lie here until that has arrived.
class Anvil final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Anvil"; }
    std::string State() const override; // empty while nothing lies on it
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    int Holds(const std::string& thing) const override;
    void HandleArrived(const std::string& thing) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    static std::span<const Field> Fields();

    bool GetHasGoldNugget() const;
    bool GetHasOre() const;

private:
    std::string DecideForging(Refusal& refusal) const;
    bool IsLeadPipeNext() const;
    bool ArePinsMissing() const;
    bool IsCentreWanted() const;
    bool IsLavaWanted() const;
    bool IsWanted(const std::string& item) const;
    void Add(const std::string& item);
    bool IsForgedAway() const; // something made of the lava and one of the materials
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
