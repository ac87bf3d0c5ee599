#pragma once
#include "puzzles/PairJob.h"
#include "world/InteractiveObject.h"

class Anvil;
class Reservoir;
class ScienceBoard;

// Where villagers work for the reservoir, which keeps what they do.

// One of the two channels: a soft patch of ground until it is dug.
class ReservoirTrench final : public InteractiveObject
{
public:
    bool HasSpriteForOverlay() override { return true; }
    std::string State() const override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();

    // As the reservoir wants it: the channel, the patch or nothing.
    void SetSprites(bool main, bool patch);
    const std::string& GetMainSprite() const { return mainSprite; }

private:
    bool IsDug() const;

    Ref<Reservoir> reservoir;
    bool secondTrench = false; // the southern one
    std::string mainSprite, patchSprite;
};

// Built of all the wood at once. Two villagers tear it down together.
class ReservoirDam final : public InteractiveObject
{
public:
    std::span<const Taking> Takings() const override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    void InteractionAborted(InteractiveObject* other) override;
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();

private:
    int WoodWanted() const;
    void Build();

    PairJob m_removal{*this, {"reservoirDamWait", "reservoirDam1", "reservoirDamDestroy", "reservoirDam2"}};
    Ref<Reservoir> reservoir;
};

// What is left of the dam: wood for the two wheels.
class ReservoirDamRubble final : public InteractiveObject
{
public:
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    static std::span<const Field> Fields();

private:
    Ref<Reservoir> reservoir;
};

// Ore out of the ground, for the lead pipe.
class ReservoirOre final : public InteractiveObject
{
public:
    bool HasSpriteForOverlay() override { return true; }
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    int Holds(const std::string& thing) const override;
    bool SubUpdateLoop() override { return true; } // it turns up out of a crack
    void SubUpdate() override { UpdateState(); }
    static std::span<const Field> Fields();

private:
    Ref<Reservoir> reservoir;
    Ref<Anvil> anvil;
};

// Where wood for the dam is stacked.
class ReservoirWood final : public InteractiveObject
{
public:
    bool HasSpriteForOverlay() override { return true; }
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    int Holds(const std::string& thing) const override;
    void UpdateState() override;
    static std::span<const Field> Fields();

    bool IsOnItsWay() const; // in the arms of who builds the dam

protected:
    std::string Introduction() const override;

private:
    int WoodWanted() const;
    void Stack();

    Ref<Reservoir> reservoir;
    Ref<ScienceBoard> scienceBoard;
};
