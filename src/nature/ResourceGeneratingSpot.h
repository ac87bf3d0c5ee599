#pragma once
#include "nature/Growth.h"
#include "persistence/NatureSaves.h"
#include "world/InteractiveObject.h"

// A place that brings forth things by itself, time and again; they lie about it until somebody picks them up. A
// long absence brings one of them, not many.
class ResourceGeneratingSpot : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "GatherSource"; }
    void OnSaveLoaded() override;
    void Update() override;

    // ---- What other spots do otherwise
    virtual bool CanGenerate(); // it is ready
    virtual bool CanApplyGatherPotion() { return true; }
    virtual void MakeAvailableImp() {}
    virtual std::string GetItem();
    virtual Vector2 WhereItBegins() const { return {}; } // from the spot's own place

    void MakeAvailable(); // at once, by a potion
    void Generate();
    void HandleGone(const SceneObject* thing); // somebody has it, or it has passed

    // For the puzzles, as of gathering spots.
    float GetNextCollectTime() const;
    float GetLastCollected() const;

private:
    void BeginCycle(VillageTime since);

    Saved<GatheringSourceSave> m_cycle{m_record};
    Ref<SceneObject> m_brought; // last
    VillageTime m_ripenedAt;    // set while that lives, if it was hurried on
};
