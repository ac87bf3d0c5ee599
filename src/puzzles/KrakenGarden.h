#pragma once
#include "nature/Growth.h"
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

#include <array>

class KrakenGardenPot;

// The rocks that the kraken has left. They fill the crack of the mural.
class KrakenDebris final : public InteractiveObject
{
public:
    static std::span<const Reading> Readings();
    std::string ObjectType() const override { return "KrakenDebris"; }
    void UpdateState() override;
    void OnSaveLoaded() override;
    void InteractionAborted(InteractiveObject* other) override;
    bool AdvanceState(Villager* source) override; // takes one

    int GetRocksUsed() const;
    int GetRocksLeft() const;
    int GetRocksLeftDisplay() const { return std::max(0, GetRocksLeft() - debrisCarrying); }
    void HandleDebrisUsed(); // one has arrived

private:
    Saved<KrakenDesbrisSave> save{m_record};
    int debrisCarrying = 0;
};

// Laid out where the kraken statue stood: grass, and four pots that each take one kind of flower. What the craft hut
// sends comes here first, and the garden says where it goes.
class KrakenGarden final : public InteractiveObject
{
public:
    static constexpr int ClayPotsRequired = 4;

    std::string ObjectType() const override { return "KrakenGarden"; }
    std::string ObserveMessage() override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    void HandleGive(Villager* source, const std::string& item) override;
    std::string DecidePlan(Villager* source, Refusal& refusal, bool fromHut) override;
    bool Welcomes(Villager* villager) override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    void InteractionAborted(InteractiveObject* other) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message, bool defaultTrue) override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override;
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool BaseBuilt() const;
    bool HasGrass() const;
    bool HasFertilizer() const;
    bool HasWater() const;
    bool HasRose() const { return IsPlanted(0); }
    bool HasLotus() const { return IsPlanted(1); }
    bool HasTigerLily() const { return IsPlanted(2); }
    bool HasBlackOrchid() const { return IsPlanted(3); }
    int GetPotStateCount(GardenPotState state) const; // at or past it
    int GetClayPotsPlaced() const { return GetPotStateCount(GardenPotState::ClayPot); }
    int GetPlantingSoilCount() const { return GetPotStateCount(GardenPotState::PlantingSoil); }
    int GetFertilizerPlaced() const { return GetPotStateCount(GardenPotState::Fertilized) + HasFertilizer(); }
    int GetWaterPlaced() const { return GetPotStateCount(GardenPotState::Watered) + HasWater(); }
    void HandleItemArrived(const KrakenGardenPot& pot);

private:
    // The ground, then the pots: rose, lotus, tiger lily, black orchid.
    static constexpr size_t ground = 0, places = 5;
    bool IsPlanted(size_t pot) const;
    const KrakenGardenPot* Pot(size_t place) const;
    bool IsFree(size_t place, const Villager* villager) const;
    bool Wants(size_t place, const std::string& item) const;
    size_t FindPlace(const Villager* villager, const std::string& item) const; // `places` when nobody wants it
    bool NeedsNoSkill(const std::string& item) const;
    Growth Growing() const;

    Saved<KrakenGardenSave> save{m_record};
    std::array<Ref<Villager>, places> m_takingItemTo; // who is on the way there
    bool m_wasGrowing = false;

    // Set in the scene.
    Ref<KrakenDebris> krakenDebris;
    Ref<KrakenGardenPot> rosePot, lotusPot, tigerLilyPot, blackOrchidPot;
};

class KrakenGardenPot final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "KrakenGardenPot"; }
    bool HasSpriteForOverlay() override { return true; }
    std::string ObserveString(Villager* source) override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    void HandleGive(Villager* source, const std::string& item) override;
    std::string DecidePlan(Villager* source, Refusal& refusal, bool fromHut) override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message, bool defaultTrue) override;
    void TouchStart(GameInputControl* handler) override;
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override;
    static std::span<const Field> Fields();

    GardenPotState GetPotState() const { return save->PotState(); }
    bool Wants(const std::string& item) const; // as its next step

private:
    Growth Growing() const;
    const char* Missing() const;

    Saved<KrakenGardenPotSave> save{m_record};
    bool m_wasGrowing = false;

    // Set in the scene.
    Ref<KrakenGarden> krakenGarden;
    Ref<SceneObject> pot, soil, flower;
};
