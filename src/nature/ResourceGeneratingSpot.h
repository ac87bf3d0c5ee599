#pragma once
#include "nature/Growth.h"
#include "world/InteractiveObject.h"

struct GatheringSourceSave;

// A place that brings forth things by itself, time and again; they lie about it until somebody picks them up. A
// long absence brings one of them, not many.
class ResourceGeneratingSpot : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "GatherSource"; }
    bool Savable() const override { return true; }
    void LoadInteractiveObjectSave(const std::string& id) override;
    void Update() override;

    // ---- What other spots do otherwise
    virtual bool CanGenerate(); // it is ready
    virtual bool CanApplyGatherPotion() { return true; }
    virtual void MakeAvailableImp() {}
    virtual std::string GetItem();

    void MakeAvailable(); // at once, by a potion
    void Generate();

    // For the puzzles, as of gathering spots.
    float GetNextCollectTime() const;
    float GetLastCollected() const;

protected:
    // For LoadInteractiveObjectSave of spots that keep more: their own class of record.
    template <class Record>
    std::shared_ptr<Record> LoadSourceRecord(const std::string& id)
    {
        std::shared_ptr<Record> record = LoadRecord<Record>(id);
        UseRecord(record);
        return record;
    }

private:
    void UseRecord(std::shared_ptr<GatheringSourceSave> record);
    void BeginCycle();

    std::shared_ptr<GatheringSourceSave> m_cycle;
};
