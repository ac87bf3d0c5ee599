/*
 * Declares three kinds of interactive objects: a store of rocks that can run out, the garden
 * itself, and the pots that stand in it. Each keeps its progress in its own saved record. The
 * garden holds references to the rocks and to four pots, and each pot has a reference back to the
 * garden, so either side can ask the other how far it has come. These references are set in the
 * scene, not in code.
 */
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
    std::string ObserveMessage() override;
    void UpdateState() override;
    // Only the debris' own kind of rock is counted; asking for anything else gives 0. The answer
    // is the full GetRocksLeft, without the deduction that GetRocksLeftDisplay makes for rocks
    // being carried.
    int Holds(const std::string& thing) const override { return thing == rock ? GetRocksLeft() : 0; }
    void HandleArrived(const std::string& thing) override;
    void OnSaveLoaded() override;

    static constexpr const char* rock = "krakenrockdebris"; // in villagers' hands
    int GetRocksUsed() const;
    int GetRocksLeft() const;
    // With 5 rocks left and 2 away this gives 3. With 1 left and 2 away the difference is -1,
    // which std::max lifts to 0.
    int GetRocksLeftDisplay() const { return std::max(0, GetRocksLeft() - Away(rock)); }

protected:
    std::string Introduction() const override;

private:
    Saved<KrakenDesbrisSave> save{m_record};
};

// Laid out where the kraken statue stood: grass, and four pots that each take one kind of flower.
class KrakenGarden final : public InteractiveObject
{
public:
    static constexpr int ClayPotsRequired = 4;

    std::string ObjectType() const override { return "KrakenGarden"; }
    std::string State() const override;
    std::string Introduction() const override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    bool Welcomes(Villager* villager) override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    bool AdvanceState(Villager* source) override;
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool BaseBuilt() const;
    bool HasGrass() const;
    bool HasFertilizer() const;
    bool HasWater() const;
    // The numbers 0 to 3 match the order in which Pots() lists the pots, so keep the two in step.
    bool HasRose() const { return IsPlanted(0); }
    bool HasLotus() const { return IsPlanted(1); }
    bool HasTigerLily() const { return IsPlanted(2); }
    bool HasBlackOrchid() const { return IsPlanted(3); }
    int GetPotStateCount(GardenPotState state) const; // at or past it
    // A pot that has moved past this state still counts, so the number does not fall as pots
    // advance.
    int GetClayPotsPlaced() const { return GetPotStateCount(GardenPotState::ClayPot); }
    int GetPlantingSoilCount() const { return GetPotStateCount(GardenPotState::PlantingSoil); }
    // The garden's own fertilizer adds 1 to the count of pots: three fertilized pots and a
    // fertilized garden give 4, and the highest result is 5. GetWaterPlaced counts the same way.
    int GetFertilizerPlaced() const { return GetPotStateCount(GardenPotState::Fertilized) + HasFertilizer(); }
    int GetWaterPlaced() const { return GetPotStateCount(GardenPotState::Watered) + HasWater(); }

private:
    // Pots count as missing until they reach Watered: with one of the four there, 4 - 1 = 3.
    int PotsMissing() const { return ClayPotsRequired - GetPotStateCount(GardenPotState::Watered); } // that have no flower yet
    bool IsPlanted(size_t pot) const;
    std::array<const KrakenGardenPot*, 4> Pots() const { return {rosePot.Get(), lotusPot.Get(), tigerLilyPot.Get(), blackOrchidPot.Get()}; }
    bool IsWanted(const std::string& item) const;
    void Add(const std::string& item);
    Growth Growing() const;

    Saved<KrakenGardenSave> save{m_record};
    // Not part of the saved record, so it starts as false whenever the object is made.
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
    std::string State() const override;
    std::string Introduction() const override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override;
    static std::span<const Field> Fields();

    GardenPotState GetPotState() const { return save->PotState(); }

private:
    Growth Growing() const;
    const char* Missing() const;
    std::string Flower() const; // that is to be planted here
    bool IsNext(const std::string& item) const;
    void Advance();

    Saved<KrakenGardenPotSave> save{m_record};
    bool m_wasGrowing = false;

    // Set in the scene.
    Ref<KrakenGarden> krakenGarden;
    Ref<SceneObject> pot, soil, flower;
};
