#pragma once
#include "puzzles/PickupObject.h"

class Hummingbird;
class RedStatueCrab;
class StatueBase;
class TreeOfLife;

// Pieces that can only be taken when something else has happened.

// The kraken's second eye: too hot to touch until somebody pours water over it.
class HotRockEye final : public PickupObject
{
public:
    static std::span<const Reading> Readings();
    bool isHot = true; // again each time the village opens

    bool IsHot() const { return isHot; }
    void Cool();
    void UpdateState() override;
    std::string ObserveMessage() override { return isHot ? PickupObject::ObserveMessage() : "rockeyeObs"; }
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;

protected:
    std::string Introduction() const override;
};

// Lies below the tree of life, covered with moss and guarded by a crab.
class CrabStone final : public PickupObject
{
public:
    void OnSaveLoaded() override;
    void UpdateState() override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool AdvanceState(Villager* source) override; // cleaned
    void ResetState() { StartOver(); }
    static std::span<const Field> Fields();

protected:
    std::string Introduction() const override;

private:
    bool IsClean() const;

    Ref<TreeOfLife> treeoflife;
    std::string dirtySprite, cleanSprite;
    Ref<RedStatueCrab> crab;
};

// Grows beside the red statue when that has risen.
class HerbPlant final : public PickupObject
{
public:
    void OnSaveLoaded() override;
    void UpdateState() override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    std::string State() const override { return IsReady() ? "" : notReady; }
    void ResetState() { StartOver(); }
    static std::span<const Field> Fields();

private:
    static constexpr const char* notReady = "herbNotReady";
    bool IsReady() const;

    Ref<StatueBase> redStatue;
    std::string readySprite, growingSprite;
};

// Opens for a hummingbird and decorates the braid on the clothing hut's rack.
class BraidFlower final : public PickupObject
{
public:
    void UpdateState() override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    void ResetState() { StartOver(); }
    static std::span<const Field> Fields();

private:
    bool IsReady() const;

    Ref<Hummingbird> hummingbird;
    std::string growingSprite, readySprite;
};
