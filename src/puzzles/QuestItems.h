#pragma once
#include "persistence/NatureSaves.h"
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

class Anvil;
class ClothingHut;
class CrabStone;
class StatueBase;
class StatueBaseBlue;

// Six things that each hold one step of a statue's puzzle.

// The braid that hangs on it is the red statue's second part; its moss hides the crab's stone.
class TreeOfLife final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "TreeOfLife"; }
    void UpdateState() override;
    std::span<const Taking> Takings() const override;
    void OnSaveLoaded() override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetHasBraid() const;
    bool GetClearedMoss() const;
    bool LacksBraid() const { return !GetHasBraid(); }
    void HandleMossCleaned();

private:
    void PutOnBraid();
    void Change();

    Saved<TreeOfLifeSave> save{m_record};
    std::string normalSprite, decoratedSprite;
    Ref<StatueBase> redStatue;
    Ref<CrabStone> crabstone;
};

// Sits high in a wall, for who drinks a potion that lets people jump: the blue statue's first part.
class WallRuby final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "WallRuby"; }
    void OnSetup() override { AwaitVillagers(); }
    std::string State() const override { return Keeps("ruby") ? "wallrubyLoose" : ""; }
    void UpdateState() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    int Holds(const std::string& thing) const override;
    void HandleArrived(const std::string& thing) override;
    bool LiesWhereLeft() const override { return true; }
    static std::span<const Field> Fields();

    bool GetInWall() const;

protected:
    void HandleVillagersReady() override;

private:
    bool IsOutOfReach() const; // nobody has leapt for it yet
    void Fetch();
    Saved<WallRubySave> save{m_record};
    Ref<StatueBaseBlue> blueStatueBase;
};

// Keeps the three parts of a necklace until it is whole: the yellow statue's second part.
class LabStorage final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "LabStorage"; }
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    int Holds(const std::string& thing) const override;
    void HandleArrived(const std::string& thing) override;
    std::string State() const override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetHasNecklacePart1() const;
    bool GetHasNecklacePart2() const;
    bool GetHasNecklacePart3() const;
    bool GetHasFullNecklace() const { return GetHasNecklacePart1() && GetHasNecklacePart2() && GetHasNecklacePart3(); }
    void HandleGetNecklacePart1();
    void HandleGetNecklacePart2();
    void HandleGetNecklacePart3();

private:
    void Gain(bool LabStorageSave::*part);

    Saved<LabStorageSave> save{m_record};
    Ref<SceneObject> necklacePart1, necklacePart2, necklacePart3;
};

// Makes a villager the chief. While the village has one it isn't there.
class ChiefCloak final : public InteractiveObject
{
public:
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    bool SubUpdateLoop() override { return true; } // a chief may die at any time
    void SubUpdate() override { UpdateState(); }
    bool AdvanceState(Villager* source) override;
};

// Finds nuggets; a full one goes to the anvil: the yellow statue's first part.
class Goldpan final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Goldpan"; }
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override;
    int Holds(const std::string& thing) const override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetIsActive() const;
    int GetNuggetsFound() const;
    int GetNuggetsNeeded() const;
    bool GetUsed() const;
    void HandlePanGained();
    void HandleGoldUsed(); // it is part of the statue

private:
    int Capacity() const;
    void Change();

    Saved<GoldpanSave> save{m_record};
    Ref<Anvil> anvil;
    std::vector<Ref<SceneObject>> nuggets;
};

// Drifts ashore with broken braids, waits for a while, and drifts away again, until somebody takes them.
class BraidsCrate final : public InteractiveObject
{
public:
    void OnSetup() override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    void UpdateState() override;
    int Holds(const std::string& thing) const override { return thing == "brokenbraid" && interactible; }
    void HandleArrived(const std::string& thing) override;
    static std::span<const Field> Fields();

private:
    void HandleTrigger(const std::string& trigger, bool isRepeated);
    void PutAway();
    Routine DriftBy();
    Routine Drift(Vector3 from, Vector3 to, float pinch, float tilt);

    bool interactible = false;
    RoutineHandle routine;
    Vector3 hiddenPos, shownPos;
};
