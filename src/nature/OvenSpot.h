#pragma once
#include "nature/Growth.h"
#include "persistence/NatureSaves.h"
#include "world/InteractiveObject.h"

class DinnerTable;
class KrakenGarden;
class ParticleSystem;

// Bakes one thing at a time: a pie from the dinner table, or clay into a pot. A hot stone heats it once.
class OvenSpot final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Oven"; }
    void UpdateState() override;
    void OnSaveLoaded() override;
    void HandleGive(Villager* source, const std::string& item) override;
    std::string DecidePlan(Villager* source, Refusal& refusal, bool fromHut) override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    void InteractionAborted(InteractiveObject* other) override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message, bool defaultTrue) override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override; // taken out, then handed over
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
    void Load(const std::string& item, const std::string& result);

    Saved<OvenSave> save{m_record};
    bool carryingItem = false; // out of the oven, not yet where it belongs

    // Set in the scene.
    std::string spriteName;
    Ref<ParticleSystem> smokeHolder;
    Ref<DinnerTable> table;
    Ref<KrakenGarden> krakenGarden;
};
