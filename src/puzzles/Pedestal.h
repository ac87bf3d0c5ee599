#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

class KrakenStatue;
class PondCover;

// Four of them stand around the pond: two of stone, two of metal. A repaired one carries a researcher; what four of
// them bring about the kraken statue decides.
class PedestalBase : public InteractiveObject
{
public:
    std::string ObjectType() const override { return m_kind.type; }
    void UpdateState() override;
    void OnSaveLoaded() override;
    void HandleGive(Villager* source, const std::string& item) override;
    std::string DecidePlan(Villager* source, Refusal& refusal, bool fromHut) override;
    void InteractionAborted(InteractiveObject* other) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message, bool defaultTrue) override;
    bool CuriousState() override { return !GetRepaired(); }
    bool AdvanceState(Villager* source) override; // the villager stands there
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetRepaired() const;

protected:
    struct Kind
    {
        const char* type;
        const char* repairItem;
        const char* repairedSprite;
    };
    explicit PedestalBase(const Kind& kind) : m_kind(kind) {}

private:
    std::string DecideStanding(Villager* source, Refusal& refusal);

    Kind m_kind;
    Saved<PedestalSave> save{m_record};
    Ref<Villager> currentVillager;

    // Set in the scene.
    Ref<PondCover> pondCover;
    Ref<KrakenStatue> krakenStatue;
};

class StonePedestal final : public PedestalBase
{
public:
    StonePedestal() : PedestalBase({"StonePedestal", "stone_resource", "KrakenStatue-Stone_Pedastals_Colored_Filled"}) {}
};

class MetalPedestal final : public PedestalBase
{
public:
    MetalPedestal() : PedestalBase({"MetalPedestal", "metal_resource", "KrakenStatue-Metal_Pedastals_Colored_Filled"}) {}
};
