/*
 * Runs the slow death of a tree once its root is out. AdvanceState stores the village time and
 * sets started; from then on Update keeps calling UpdateState, which measures the time passed
 * since that date and moves the look from Alive through Dying to Dead. Reaching Dead clears
 * started, and that ends the polling. A rootless update also reaches the seed, so it can appear in
 * the same call in which the tree dies.
 */
#include "nature/AppleTreeCraft.h"

#include "buildings/CraftHut.h"
#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "nature/GardenSpot.h"
#include "nature/Scarecrow.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/NatureSaves.h"
#include "puzzles/ConstructionTable.h"
#include "world/Island.h"

REGISTER_COMPONENT(AppleTreeCraft);
REGISTER_COMPONENT(AppleTreeRoot);
REGISTER_COMPONENT(AppleTreeSeed);

std::span<const Field> AppleTreeCraft::Fields()
{
    // Static, because the returned span only points at the array and must outlive the call.
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(AppleTreeCraft, "root", root),
        FIELD(AppleTreeCraft, "lavaFlow", lavaFlow),
        FIELD(AppleTreeCraft, "seed", seed),
        FIELD(AppleTreeCraft, "craftHut", craftHut),
        FIELD(AppleTreeCraft, "constructTable", constructTable),
        FIELD(AppleTreeCraft, "scarecrow", scarecrow),
    };
    return fields;
}

std::span<const Reading> AppleTreeCraft::Readings()
{
    static constexpr Reading readings[] = {
        READING(AppleTreeCraft, "has root", HasRoot),
        READING(AppleTreeCraft, "started", GetStarted),
        READING(AppleTreeCraft, "death time", GetDeathTime),
    };
    return readings;
}

void AppleTreeCraft::OnSaveLoaded()
{
    SetZ(0);
}

bool AppleTreeCraft::HasRoot() const { return save->hasRoot; }
bool AppleTreeCraft::GetStarted() const { return save->started; }

Growth AppleTreeCraft::Dying() const
{
    return {save->deathTime, GameSettings::craftTreeDieSeconds};
}

void AppleTreeCraft::Update()
{
    if (GetStarted() && !GameSystem::TimeRequested())
        UpdateState();
}

std::string AppleTreeCraft::ObserveMessage()
{
    // UpdateState leaves the dead tree a mere sight when the scarecrow needs no branches, so the
    // two texts tell bare from useful.
    if (IsDead())
        return IsSight() ? "deadtreeBare" : "deadtreeObs";
    return HasRoot() ? InteractiveObject::ObserveMessage() : "appletreecraftDying";
}

std::string AppleTreeCraft::Introduction() const
{
    if (IsDead() && IsSight())
        return Utils::Localize("deadtreeBare");
    return HasRoot() || IsDead() ? InteractiveObject::Introduction() : Utils::Localize("appletreecraftDying");
}

bool AppleTreeCraft::AdvanceState(Villager*)
{
    // The record is complete and saved before the table and the hut are updated, so whatever they
    // ask of the tree is answered as rootless. The tree's own update comes last: no time has
    // passed yet, so it hides the root but keeps the look Alive.
    save->hasRoot = false;
    save->deathTime = GameSystem::GetVillageDateTime();
    save->started = true;
    if (craftHut && craftHut->IsFixed())
        GameSave::TriggerOnce("CraftingHutFixed");
    Save();
    if (constructTable)
        constructTable->UpdateObjectStatus();
    if (craftHut)
        craftHut->UpdateState();
    UpdateState();
    return true;
}

void AppleTreeCraft::ShowAs(Look look)
{
    // Indexed by Look, so the order must follow the enum. Alive has no name here; UpdateState
    // passes only Dying or Dead.
    static constexpr const char* sprites[] = {nullptr, "Trees-AppleTree_Dying", "Trees-AppleTree_Dead"};
    m_look = look;
    if (mySprite)
        mySprite->sprite = sprites[static_cast<size_t>(look)];
}

void AppleTreeCraft::UpdateState()
{
    constexpr float looksIllAfter = 15 * 60;
    if (HasRoot())
        return BecomeSight();
    // Who builds the scarecrow takes branches from it.
    const bool givesBranches = scarecrow && scarecrow->ActiveForChapter() && scarecrow->GetDeadBranchesNeeded() > 0;
    if (givesBranches && !isPointOfInterest)
        EnablePOI();
    else if (!givesBranches)
        BecomeSight();
    SetShown(root, false);
    SetShown(lavaFlow, false);

    const Growth dying = Dying();
    const bool isDead = dying.Passed() > dying.length;
    // The look is not saved and begins as Alive, so a tree loaded long after its time but with
    // started still set takes two calls: the first shows Dying, the second Dead. One whose death
    // was already saved has started false and goes straight to Dead.
    if (m_look == Look::Alive && save->started && dying.Passed() > looksIllAfter)
        ShowAs(Look::Dying);
    else if (m_look != Look::Dead && isDead && (m_look == Look::Dying || !save->started))
    {
        ShowAs(Look::Dead);
        // True only when the death happens now, which is then saved. Otherwise the tree was found
        // dead, and the flag for a fixed hut is triggered again.
        if (std::exchange(save->started, false))
            Save();
        else if (craftHut && craftHut->IsFixed())
            GameSave::TriggerOnce("CraftingHutFixed");
    }
    if (seed)
        seed->UpdateState();
}

// ---- Root and seed

bool AppleTreeRoot::MeetsRequirement(Villager* villager, std::string& failure, bool)
{
    // No villager meets this requirement; the pickaxe only decides the thought. A missing one
    // counts as not ready.
    const InteractiveObject* pickaxe = Island::GetTarget("pickaxe");
    return Refuse(villager, failure, "noTool", pickaxe && pickaxe->IsPOI() ? "eSayPickaxeReady" : "eSayNeedsTool");
}

std::span<const Field> AppleTreeSeed::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(AppleTreeSeed, "appleTree", appleTree),
        FIELD(AppleTreeSeed, "garden", garden),
    };
    return fields;
}

void AppleTreeSeed::UpdateState()
{
    // A missing tree or garden keeps the seed hidden, and so does a seed that is already away or
    // planted.
    Object().SetActive(appleTree && appleTree->IsDead() && garden && !garden->GetTreePlanted() && Away("appletreeseed") == 0);
}
