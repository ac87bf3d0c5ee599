#pragma once
#include "nature/Growth.h"
#include "persistence/NatureSaves.h"
#include "world/InteractiveObject.h"

class AppleTreeSeed;
class ConstructionTable;
class CraftHut;
class GardenSpot;
class Scarecrow;

// The old apple tree beside the craft hut: its root is in the windmill's way. Without it the tree dies within two
// hours; then it is called "deadtree", gives dead branches, and its seed lies below.
class AppleTreeCraft : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "AppleTreeCraft"; }
    std::string Identifier() const override { return IsDead() ? "deadtree" : identifier; }
    void OnSetup() override { AwaitVillagers(); }
    void Update() override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    bool CuriousState() override { return HasRoot(); }
    std::string ObserveMessage() override;
    bool AdvanceState(Villager* source) override; // the root is out
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool HasRoot() const;
    bool IsDead() const { return Dying().IsDone(); }
    bool GetStarted() const; // it is dying
    float GetDeathTime() const { return Dying().Passed(); }

protected:
    std::string Introduction() const override;

private:
    enum class Look
    {
        Alive,
        Dying,
        Dead
    };
    Growth Dying() const;
    void ShowAs(Look look);

    Saved<AppleTreeCraftSave> save{m_record};
    Look m_look = Look::Alive;

    // Set in the scene.
    Ref<SceneObject> root, lavaFlow;
    Ref<AppleTreeSeed> seed;
    Ref<CraftHut> craftHut;
    Ref<ConstructionTable> constructTable;
    Ref<Scarecrow> scarecrow;
};

// Nobody moves it by hand.
class AppleTreeRoot final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "AppleTreeRoot"; }
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
};

// Lies under the dead tree until somebody plants it in the garden.
class AppleTreeSeed final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "AppleTreeSeed"; }
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    int Holds(const std::string& thing) const override { return thing == "appletreeseed"; }
    static std::span<const Field> Fields();

private:
    // Set in the scene.
    Ref<AppleTreeCraft> appleTree;
    Ref<GardenSpot> garden;
};
