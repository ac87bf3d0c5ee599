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
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    void InteractionAborted(InteractiveObject* other) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool CuriousState() override { return !GetRepaired(); }
    bool AdvanceState(Villager* source) override; // the villager stands there
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetRepaired() const;

protected:
    std::string Introduction() const override;
    bool IsBroken() const { return !GetRepaired(); }
    void Repair();

    struct Kind
    {
        const char* type;
        const char* repairedSprite;
    };
    explicit PedestalBase(const Kind& kind) : m_kind(kind) {}

private:
    const char* NotYet() const; // why nobody stands there; none: somebody could
    std::string DecideStanding(const Villager* source, Refusal& refusal) const;
    static bool CanRepair(const Villager* villager);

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
    std::span<const Taking> Takings() const override;
    StonePedestal() : PedestalBase({"StonePedestal", "KrakenStatue-Stone_Pedastals_Colored_Filled"}) {}
};

class MetalPedestal final : public PedestalBase
{
public:
    std::span<const Taking> Takings() const override;
    MetalPedestal() : PedestalBase({"MetalPedestal", "KrakenStatue-Metal_Pedastals_Colored_Filled"}) {}
};
