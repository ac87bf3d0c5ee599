#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

class PondCover;
class ReservoirTrench;
class StateMachine;
class WaterOil;

// Brings clear water back to the island in its second chapter. It keeps what has been done at all of its sites
// (ReservoirSites.h), shows every stage, and takes the redwood, the pipe and the filter.
class Reservoir final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Reservoir"; }
    std::string ObserveMessage() override { return NextStep(); }
    std::string Introduction() const override; // the cover and the oil on the same water say it too
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    bool Welcomes(Villager*) override { return false; }
    std::span<const Taking> Takings() const override;
    bool InteractWithObject(Vector3, InteractiveObject*, bool) override { return false; }
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override;
    Vector2 GetStandPoint(Villager* source) override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    int GetWoodTotal() const;
    int GetWoodNeededToFix() const;
    bool GetDamBuilt() const;
    int GetTopTrenchDugCount() const;
    int GetBottomTrenchDugCount() const;
    bool GetTopTrenchDone() const;
    bool GetBottomTrenchDone() const;
    int GetBaseProgress() const;
    int GetBaseProgressNeeded() const;
    bool GetBaseBuilt() const;
    bool GetHasOre() const;
    bool GetHasOreUsed() const;
    bool GetHasLeadPipe() const;
    bool GetHasWaterFilter() const;
    bool GetDamRemoved() const;
    int GetWheelBuilt() const;
    bool GetAllWheelsBuilt() const { return GetWheelBuilt() > 1; }
    int GetPinsInstalled() const;
    bool GetAllPinsInstalled() const { return GetPinsInstalled() > 1; }
    bool GetHasFinished() const;

    // ---- What happens at its sites
    void HandleWoodPile();
    void HandleDamBuilt();
    void HandleDamDestroyed();
    void HandleTopTrenchDig();
    void HandleBottomTrenchDig();
    void HandleOreGained(); // out of a crack in the ground

private:
    const char* NextStep() const;
    int WoodWanted() const;
    int PinsWanted() const { return GetWheelBuilt() - GetPinsInstalled(); }
    bool IsWanted(const std::string& item) const;
    void Add(const std::string& item);
    void ShowTrench(bool isBottom, bool isDug, bool hasWater);
    void Change();

    Saved<ReservoirSave> save{m_record};

    // Set in the scene.
    std::vector<Ref<SceneObject>> woodPile, topPlanks, bottomPlanks;
    Ref<SceneObject> woodPileParent, hole, baseReservoir, waterFull, dam, leadPipe, waterFilter, damRubble;
    Ref<ReservoirTrench> topTrench, bottomTrench;
    Ref<StateMachine> topWheel, bottomWheel;
    Ref<WaterOil> oil;
    Ref<PondCover> pondCover;
};
