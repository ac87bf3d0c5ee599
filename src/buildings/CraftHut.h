#pragma once
#include "buildings/RepairSite.h"
#include "persistence/BuildingSaves.h"

class AppleTreeCraft;
class Docks;
class ScienceBoard;
class TradeBoat;

// Where the village keeps what it gathers and makes things of it. Villagers repair it with the plans from
// the science board; then the root of the tree beside it still blocks the windmill that drives it.
class CraftHut : public RepairSite
{
public:
    CraftHut() : RepairSite(Building::CraftHut) {}
    static std::span<const Field> Fields();

    void UpdateState() override;
    void OnSaveLoaded() override;
    bool Welcomes(Villager* villager) override;
    std::span<const Taking> Takings() const override;
    bool InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message) override;
    void TouchStart(GameInputControl* handler) override;

    bool CanBeUsed() const;
    bool HasPlans() const;

protected:
    Saved<CraftHutSave> save{m_record};
    bool IsReadyForWork() const override { return HasPlans(); }
    void HandleVillagersReady() override;
    void HandleFixed(Villager* source, bool justNow) override;

private:
    void Store(const std::string& item);
    bool IsBlockedByRoot() const;
    bool IsReadyFor(Villager* villager) const;
    void SendOut(Villager* villager);

    // Set in the scene.
    Ref<ScienceBoard> scienceBoard;
    Ref<AppleTreeCraft> tree;
    Ref<TradeBoat> tradeBoat;
    Ref<Docks> docks;
    Ref<SceneObject> windmill;
};
