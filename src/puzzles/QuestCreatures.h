#pragma once
#include "nature/HermitCrabPassive.h"
#include "persistence/QuestSaves.h"

class BraidFlower;
class ClothingHut;
class ConstructionTable;
class DinnerTable;
class Honeycomb;
class Reservoir;
class TreeOfLife;

// Sits in the way until it has had its fish pie.
class Bear final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Bear"; }
    std::string ObserveMessage() override { return "observatoryWoodBearPresent"; }
    void UpdateState() override;
    std::span<const Taking> Takings() const override;
    void OnSaveLoaded() override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override; // turns to leave
    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetIsAway() const;

private:
    bool IsHungry() const { return ActiveForChapter() && !GetIsAway(); }
    void EatPie();
    bool IsSeen() const;

    Saved<BearSave> save{m_record};
    bool m_isLeaving = false; // it has its pie, and goes as soon as nobody looks

    // Set in the scene.
    Ref<SceneObject> bear, pie;
    Ref<StateMachine> myAnim;
    Ref<Honeycomb> honeycomb;
};

// Wax for the water filter, beside the bear.
class Honeycomb final : public InteractiveObject
{
public:
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    int Holds(const std::string& thing) const override { return thing == "honeycomb"; }
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    std::string State() const override { return IsGuarded() ? guarded : ""; }
    static std::span<const Field> Fields();

private:
    static constexpr const char* guarded = "observatoryWoodBearPresent";
    bool IsGuarded() const;

    Ref<Bear> bear;
    Ref<ConstructionTable> constructionTable;
    Ref<Reservoir> reservoir;
};

// Comes to the braid flower when the rack for the braid is mended.
class Hummingbird final : public PassiveCreature
{
public:
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    void Update() override;
    static std::span<const Field> Fields();

    bool IsAtFlower() const { return appear && !animating; }

protected:
    void HandleVillagersReady() override;

private:
    bool IsWanted() const;
    void Fly(Vector2 way);

    bool ready = false;
    bool appear = false;    // it has come
    bool animating = false; // it is on its way
    double animateAt = 0;   // when it set off
    float offsetAnim = 0;   // seconds until it is blown aside anew
    Vector2 offset, destination;

    // Set in the scene.
    Ref<StateMachine> myAnimator;
    Ref<ClothingHut> clothinghut;
    Ref<BraidFlower> braidFlower;
};

// Guards the stone below the tree of life. A child plays with it, and an adult carries it off.
class RedStatueCrab final : public HermitCrabPassive
{
public:
    void OnSetup() override;
    void Update() override;
    void TouchStart(GameInputControl* handler) override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    void InteractionAborted(InteractiveObject* other) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool AdvanceState(Villager* source) override; // held, then carried off
    bool IsMovedBy(const Villager& villager) const override { return handling && adult == &villager; }
    static std::span<const Field> Fields();

protected:
    void HandleVillagersReady() override;
    float LengthOf(const Vector3& way) const override { return Vector2(way).Length(); }

private:
    void SetHeld(bool held);

    bool handling = false;
    Ref<Villager> kid, adult;
    Ref<TreeOfLife> treeOfLife; // set in the scene
};
