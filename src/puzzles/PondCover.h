#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

class KrakenStatue;
class Reservoir;
class ScienceBoard;
class StatueBase;

// Board and rock over the kraken's pond. The statue topples the rock, two villagers push the board away, and the
// kraken rises. In the second chapter the reservoir is built in its place.
class PondCover final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "PondCover"; }
    bool Highlight() override { return !KrakenActive(); }
    std::string ObserveMessage() override;
    void OnSetup() override { AwaitVillagers(); }
    void OnSaveLoaded() override { SetZ(0.12f); } // whoever stands on its boards or at its rim is seen, but for those behind the rock
    void UpdateState() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    void InteractionAborted(InteractiveObject* other) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool CuriousState() override { return GetState() < 2; }
    bool AdvanceState(Villager* source) override; // pushed
    Vector2 GetStandPoint(Villager* source) override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    int GetState() const;
    bool KrakenActive() const { return GetState() > 2; }
    bool HasWaterPlans() const;
    void TipRock();

protected:
    void HandleVillagersReady() override;
    std::string Introduction() const override;

private:
    bool IsReservoirsPlace() const;
    const char* NextStep() const; // none while the cover is shut
    int PushersBeside(const Villager* villager) const;
    void ShowCover(int state);
    void ShowKraken();
    Routine Reveal();

    Saved<PondCoverSave> save{m_record};
    bool m_hasRisen = false; // the kraken, in this run

    // Set in the scene.
    Ref<StatueBase> redStatue, blueStatue, yellowStatue;
    Ref<KrakenStatue> krakenStatue;
    Ref<Reservoir> reservoir;
    Ref<ScienceBoard> scienceBoard;
    Ref<SceneObject> rock, kraken;
    Ref<CollisionPrintShape> krakenCollision;
};
