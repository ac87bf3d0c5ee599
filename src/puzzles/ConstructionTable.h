#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

class AppleTreeCraft;
class Bear;
class Honeycomb;
class Observatory;
class Reservoir;
class Scarecrow;
class ScarecrowHayPlant;
class ScienceBoard;

// A tool for one job. The table shows it when it is made, and takes it away when the job is done.
class QuestTool : public InteractiveObject
{
public:
    void Activate();
};

class PickAxe final : public QuestTool
{
public:
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    static std::span<const Field> Fields();

private:
    Ref<AppleTreeCraft> appleTree;
};

class Scythe final : public QuestTool
{
public:
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    static std::span<const Field> Fields();

private:
    Ref<Scarecrow> scarecrow;
    Ref<ScarecrowHayPlant> hayPlant;
};

class BoneSaw final : public QuestTool
{
public:
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    static std::span<const Field> Fields();

private:
    Ref<Observatory> observatory;
    Ref<Bear> bear;
};

// The island's workshop: a rib of the whale becomes the tool that a quest needs, a honeycomb and cotton a filter.
// Whoever comes when a tool lies ready takes it up.
class ConstructionTable : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "ConstructionTable"; }
    std::string State() const override;
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    // Whether it wants a rib or a tool hangs on the bear, the science board, the scarecrow and the observatory.
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override { UpdateObjectStatus(); }
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    int Holds(const std::string& thing) const override;
    void HandleArrived(const std::string& thing) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetHasRib() const;
    bool GetHasScythe() const;
    bool GetHasBoneSaw() const;
    bool GetHasHoneycomb() const;
    bool GetHasWaterFilter() const;
    void UpdateObjectStatus(); // which tools it offers, and whether it wants another rib

protected:
    void HandleVillagersReady() override;

private:
    // What the island still needs a tool for.
    bool HasRoot() const;
    bool IsTrunkStanding() const;
    bool IsSawWanted() const; // and could be used
    bool IsScarecrowActive() const;
    bool IsStrawNeeded() const;
    bool IsFilterWanted() const;

    bool HasUseForRib() const;
    bool LacksRib() const;
    bool LacksHoneycomb() const { return !GetHasHoneycomb() && !GetHasWaterFilter(); }
    bool LacksCotton() const { return GetHasHoneycomb() && !GetHasWaterFilter(); }
    void AddRib();
    void AddHoneycomb();
    void MakeFilter();
    const char* NextTool() const; // the plan to make it; none: the rib is of no use now
    bool MakeTool(Villager* source);
    void Change();

    Saved<ConstructionTableSave> save{m_record};

    // Set in the scene.
    Ref<SceneObject> ribPiece, honeycombPiece, waterFilterPiece;
    Ref<PickAxe> pickAxe;
    Ref<Scythe> scythe;
    Ref<BoneSaw> boneSaw;
    Ref<InteractiveObject> whaleBones;
    Ref<AppleTreeCraft> treeCraft;
    Ref<Scarecrow> scarecrow;
    Ref<Observatory> observatory;
    Ref<Bear> bear;
    Ref<ScienceBoard> scienceBoard;
    Ref<Honeycomb> honeycomb;
    Ref<Reservoir> reservoir;
};
