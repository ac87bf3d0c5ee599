#pragma once
#include "nature/Growth.h"
#include "persistence/NatureSaves.h"
#include "world/InteractiveObject.h"

// A place where a villager gathers something that then has to grow again. The designer row says what
// and how much, and how long it takes. Readiness is worked out from stored times, so it also grows while
// the game is closed.
class ResourceGatheringSpot : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "GatherSource"; }
    bool Highlight() override { return false; }
    std::string ObserveMessage() override;
    std::string Introduction() const override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    bool Welcomes(Villager* villager) override;
    bool InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction) override;
    bool AdvanceState(Villager* source) override;
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override { UpdateState(); }
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    // ---- What other spots do otherwise
    virtual void MakeCollectableImp() {}
    // Without a reason the spot's own one is told.
    virtual bool CanCollect(Refusal& refusal) const;
    virtual bool CanApplyGatherPotion() { return true; }
    virtual std::string GetItem();

    void MakeCollectable(); // at once, by a potion
    bool CanCollect() const;
    float GetNextCollectTime() const; // seconds that it takes to grow again
    float GetLastCollected() const;   // seconds since somebody gathered here; 0 if it is ready at once
    void SetSpriteList(std::vector<std::string> sprites) { spriteList = std::move(sprites); }

protected:
    // The clock by which it grows, and how long that takes.
    virtual VillageTime Now() const;
    virtual float GrowingTime() const { return GetNextCollectTime(); }
    Growth GrowingAgain() const;

    void StartGrowing(); // again; saved at once
    void RefuseGathering(Villager* source, const Refusal& refusal) const;

    Saved<GatheringSourceSave> save{m_record};
    std::string failString = "eSourceNotReady";
    std::string failIcon = "clock";
    std::vector<std::string> spriteList; // from ready to just gathered

private:
    void Gather(Villager* source);
};

// Later in the game charcoal turns up among the stones.
class MinerockGatheringSpot : public ResourceGatheringSpot
{
public:
    std::string GetItem() override;
};
