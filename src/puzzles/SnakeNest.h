#pragma once
#include "nature/PassiveCreature.h"
#include "nature/ResourceGatheringSpot.h"
#include "persistence/NatureSaves.h"

class BabySnake;
class KrakenStatue;
class StateMachine;

// Lies below the kraken statue's arm until two adults lift that and a child pulls the nest out. By the pond its eggs
// hatch; the first one who reaches in is bitten, and the village is poisoned until it has an antidote. From then on
// it gives venom when it rains.
class SnakeNest final : public ResourceGatheringSpot
{
public:
    std::string ObjectType() const override { return "SnakeNest"; }
    std::string Identifier() const override { return GetMoved() ? "snakenestMoved" : identifier; }
    bool Highlight() override { return true; }
    std::string ObserveMessage() override { return NextStep(); }
    const char* DisabledThought() const override { return "nestLeftAlone"; }
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    // Below the arm it is nothing that the crafting hut gathers.
    bool Welcomes(Villager* villager) override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    void InteractionAborted(InteractiveObject* other) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message) override;
    bool AdvanceState(Villager* source) override;
    void SubUpdate() override; // eggs hatch, and snakes come with the rain
    void MakeCollectableImp() override; // its eggs have hatched, too
    using ResourceGatheringSpot::CanCollect;
    bool CanCollect(Refusal& refusal) const override;
    bool CanApplyGatherPotion() override { return IsHatched(); }
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetMoved() const;
    bool GetHasEggs() const;
    float GetTimeUntilHatched() const; // seconds
    bool GetHasPoisoned() const;
    bool GetHasAntidote() const;
    void HideKrakenArmOnSprite(bool hide);
    void KrakenComplete(); // the statues have been revealed

protected:
    std::string Introduction() const override;

private:
    const char* NextStep() const;
    bool IsHatched() const { return GetTimeUntilHatched() <= 0; }
    bool CanBeFreed() const;
    int AdultsHere() const;
    bool AdultAllowed() const { return AdultsHere() < 2; }
    bool ChildAllowed() const { return VillagerInteractingCount() == AdultsHere(); }
    std::string DecideFreeing(const Villager& source, Refusal& refusal) const;
    std::string DecideAtPond(Refusal& refusal) const;
    bool IsSomebodyAt(std::string_view plan) const;
    bool AwaitsEggs() const { return GetMoved() && !GetHasEggs(); }
    bool AwaitsAntidote() const { return GetHasPoisoned() && !GetHasAntidote(); }
    void AddEggs();
    void BeBitten(Villager& source);
    void CureEverybody();
    void ShowSprite(const char* name);
    void Change();

    Saved<SnakeNestSave> save{m_record};

    // Set in the scene.
    Vector2 pondPosition;
    std::string spriteName;
    Ref<KrakenStatue> krakenStatue;
    std::vector<Ref<BabySnake>> snakes;
};

// Crawls about its nest.
class BabySnake final : public PassiveCreature
{
public:
    void OnEnable() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    Vector2 source, destination;
    float timer = 0; // until it looks for another place
    Ref<StateMachine> myAnimator;
};
