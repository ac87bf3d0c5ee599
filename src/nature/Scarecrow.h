/*
 * Declares the scarecrow and the two plants that supply it: hay for its straw and a pumpkin for
 * its head. Both plants hold a reference to the scarecrow and ask it what it lacks, so the hay is
 * offered only while straw is needed and the pumpkin only until the head is on. Progress is kept
 * in the saves as counts, flags and dates. Whether a plant has grown is worked out from its date,
 * with no event at the end, so both plants refresh themselves in SubUpdate.
 */
#pragma once
#include "nature/Growth.h"
#include "persistence/NatureSaves.h"
#include "world/InteractiveObject.h"

class AppleTreeCraft;
class ConstructionTable;
class Farm;

// Keeps the crows off the farm once it wears its pumpkin: dead branches, straw, ropes, and a carved head.
class Scarecrow : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Scarecrow"; }
    std::string ObserveString(Villager* source) override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message) override;
    void TouchStart(GameInputControl* handler) override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    int GetDeadBranches() const;
    int GetStraws() const;
    int GetRopes() const;
    int GetDeadBranchesNeeded() const;
    int GetStrawsNeeded() const;
    int GetRopesNeeded() const;
    bool GetPumpkin() const;

private:
    // Its head: still a seed somewhere, or already growing.
    static const char* WhereHeadIs();
    std::string Sprite() const;
    // Holds the ropes back until the straw is complete: with 2 straws and 3 ropes lacking it gives
    // 0, with only the 3 ropes lacking it gives 3.
    int RopesWanted() const { return GetStrawsNeeded() == 0 ? GetRopesNeeded() : 0; }
    bool LacksPumpkin() const { return !GetPumpkin(); }
    // Takes one piece at a time, by the name under which Takings lists it.
    void Add(const std::string& item);
    // Why this villager can't tie the ropes, or none.
    const char* WhyNoRopes(const Villager* villager) const;

    Saved<ScarecrowSave> save{m_record};

    // Set in the scene.
    Ref<SceneObject> pumpkin;
    Ref<Farm> farm;
    Ref<AppleTreeCraft> appleTreeCraft;
    Ref<ConstructionTable> table;
};

// Straw for the scarecrow; the scythe cuts it.
class ScarecrowHayPlant : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "ScarecrowHay"; }
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    int Holds(const std::string& thing) const override;
    void HandleArrived(const std::string& thing) override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    void TouchStart(GameInputControl* handler) override;
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override { UpdateState(); }
    static std::span<const Field> Fields();

    // Seconds since the stored cut. Below zero if that date lies in the future, which
    // HandleVillagersReady puts right.
    float GetGrownTime() const { return GrowingAgain().Passed(); }
    // True as well for hay that was never cut.
    bool GetHasGrown() const;

protected:
    void HandleVillagersReady() override;

private:
    Growth GrowingAgain() const;

    Saved<ScarecrowHaySave> save{m_record};
    // Without it no straw is wanted, so the hay stays hidden and unusable.
    Ref<Scarecrow> scarecrow; // set in the scene
};

// The scarecrow's head: a seed from a crack in the ground, fertiliser, a child's knife, and an adult's arms.
class ScarecrowPumpkin : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "ScarecrowPumpkin"; }
    std::string State() const override;
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    int Holds(const std::string& thing) const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override; // carved
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override { UpdateState(); }
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetPlanted() const;
    // Counts from the fertiliser, not from the planting.
    float GetFertilizedTime() const { return Growing().Passed(); }
    bool GetHasGrown() const { return Growing().IsDone(); }
    bool GetFaceCarved() const;
    // Planting happens here; until then UpdateState keeps the pumpkin hidden, whatever else is
    // stored.
    void HandleSeedGained();

private:
    Growth Growing() const;
    // True only between seed and fertiliser. Once a growing date is stored it turns false, so a
    // second dose can't start the growth over.
    bool AwaitsFertilizer() const { return GetPlanted() && !Growing().HasBegun(); }
    void Fertilize();
    // Saves and refreshes; the methods that alter the pumpkin's save end with it.
    void Change();

    Saved<ScarecrowPumpkinSave> save{m_record};

    // Set in the scene.
    Ref<Scarecrow> scarecrow;
    Ref<SceneObject> face;
};
