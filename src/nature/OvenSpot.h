#pragma once
#include "nature/Growth.h"
#include "persistence/NatureSaves.h"
#include "world/InteractiveObject.h"

class Bear;
class DinnerTable;
class KrakenGarden;
class ParticleSystem;

// Bakes one thing at a time: a pie from the dinner table, or clay into a pot. A hot stone heats it once.
class OvenSpot final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Oven"; }
    std::string State() const override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    void TouchStart(GameInputControl* handler) override;
    std::span<const Taking> Takings() const override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message) override;
    int Holds(const std::string& thing) const override; // what is baked
    void HandleArrived(const std::string& thing) override;
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override { UpdateState(); }
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    float GetTimeUntilReady() const; // the largest number while nothing bakes; below 0 when it is done
    bool GetFurnaceHot() const;
    bool GetFurnaceLoaded() const { return !GetLoadedItem().empty(); }
    std::string GetLoadedItem() const;
    std::string GetResultItem() const;

private:
    bool ArePotsWanted() const;
    bool IsWanted(const std::string& item) const;
    void Load(const std::string& item);
    bool IsTakenOut() const { return GetFurnaceLoaded() && Away(GetResultItem()) > 0; }

    Saved<OvenSave> save{m_record};

    // Set in the scene.
    std::string spriteName;
    Ref<ParticleSystem> smokeHolder;
    Ref<DinnerTable> table;
    Ref<KrakenGarden> krakenGarden;
    Ref<Bear> bear;
};
