#include "puzzles/QuestItems.h"

#include "buildings/ClothingHut.h"
#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameInputControl.h"
#include "foundation/Utils.h"
#include "persistence/GameSave.h"
#include "persistence/NatureSaves.h"
#include "persistence/QuestSaves.h"
#include "puzzles/Anvil.h"
#include "puzzles/QuestPieces.h"
#include "puzzles/StatueBase.h"
#include "villagers/VillagerManager.h"

REGISTER_COMPONENT(TreeOfLife);
REGISTER_COMPONENT(WallRuby);
REGISTER_COMPONENT(LabStorage);
REGISTER_COMPONENT(ChiefCloak);
REGISTER_COMPONENT(Goldpan);

// ---- The tree

std::span<const Field> TreeOfLife::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(TreeOfLife, "normalSprite", normalSprite),
        FIELD(TreeOfLife, "decoratedSprite", decoratedSprite),
        FIELD(TreeOfLife, "redStatue", redStatue),
        FIELD(TreeOfLife, "crabstone", crabstone),
        FIELD(TreeOfLife, "clothinghut", clothinghut),
    };
    return fields;
}

std::span<const Reading> TreeOfLife::Readings()
{
    static constexpr Reading readings[] = {
        READING(TreeOfLife, "has braid", GetHasBraid),
        READING(TreeOfLife, "moss cleared", GetClearedMoss),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void TreeOfLife::OnSaveLoaded()
{
    UpdateState();
}

bool TreeOfLife::GetHasBraid() const { return save->hasBraid; }
bool TreeOfLife::GetClearedMoss() const { return save->mossCleared; }

void TreeOfLife::UpdateState()
{
    if (mySprite)
        mySprite->sprite = GetHasBraid() ? decoratedSprite : normalSprite;
    if (crabstone)
        crabstone->UpdateState();
}

void TreeOfLife::Change()
{
    Save();
    UpdateState();
}

void TreeOfLife::HandleGive(Villager*, const std::string& item)
{
    if (item != "braid" || std::exchange(save->hasBraid, true))
        return;
    if (redStatue)
        redStatue->ActivatePartB();
    GameSave::TriggerOnce("treeOfLife");
    if (clothinghut)
        clothinghut->HandleBraidsPlacedOnTree();
    Change();
}

void TreeOfLife::HandleMossCleaned()
{
    if (!std::exchange(save->mossCleared, true))
        Change();
}

// ---- The ruby

std::span<const Field> WallRuby::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(WallRuby, "blueStatueBase", blueStatueBase)};
    return fields;
}

bool WallRuby::GetInWall() const { return save->inWall; }

void WallRuby::HandleVillagersReady()
{
    // One that never reached the statue is back.
    if (!save->inWall && blueStatueBase && !blueStatueBase->GetPartA())
    {
        save->inWall = true;
        Save();
    }
    UpdateState();
}

void WallRuby::UpdateState()
{
    if (mySprite)
        mySprite->SetEnabled(true);
    if (!GetInWall())
    {
        DisablePointOfInterest(true);
        Object().SetActive(false);
    }
    else if (!Object().IsActiveSelf())
    {
        Object().SetActive(true);
        EnablePOI();
    }
}

std::string WallRuby::DecidePlan(Villager* source, Refusal& refusal, bool)
{
    refusal = {};
    if (source && source->HasCarryingObject("jumppotion_resource"))
        return "wallRubyFetch";
    if (source && !source->IsCarryingObjects() && dropped)
        return "wallRubyResume";
    refusal = {"rubyCantReach", "bad_action"};
    return {};
}

bool WallRuby::AdvanceState(Villager* source)
{
    if (!source)
        return true;
    if (mySprite)
        mySprite->SetEnabled(false);
    dropped = true;
    return true;
}

void WallRuby::InteractionAborted(InteractiveObject* other)
{
    if (!GetInWall() || !dropped || !other)
        return;
    Object().SetPosition(other->Object().Position());
    SetZ(0);
    UpdateInterestRectPositionOnly();
    if (mySprite)
        mySprite->SetEnabled(true);
}

bool WallRuby::MeetsCraftedObjectRequirement(Villager*, const std::string& item, std::string& message, bool defaultTrue)
{
    message.clear();
    if (!blueStatueBase || !blueStatueBase->GetRevealed() || blueStatueBase->GetPartA())
        return false;
    return (item == "jumppotion_resource" && GetInWall() && !dropped) || defaultTrue;
}

void WallRuby::HandleRubyGiven()
{
    if (!save->inWall)
        return;
    dropped = false;
    save->inWall = false;
    Save();
    UpdateState();
}

// ---- The necklace

std::span<const Field> LabStorage::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(LabStorage, "necklacePart1", necklacePart1),
        FIELD(LabStorage, "necklacePart2", necklacePart2),
        FIELD(LabStorage, "necklacePart3", necklacePart3),
    };
    return fields;
}

std::span<const Reading> LabStorage::Readings()
{
    static constexpr Reading readings[] = {
        READING(LabStorage, "necklace part 1", GetHasNecklacePart1),
        READING(LabStorage, "necklace part 2", GetHasNecklacePart2),
        READING(LabStorage, "necklace part 3", GetHasNecklacePart3),
        READING(LabStorage, "full necklace", GetHasFullNecklace),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void LabStorage::OnSaveLoaded()
{
    UpdateState();
}

bool LabStorage::GetHasNecklacePart1() const { return save->necklacePart1; }
bool LabStorage::GetHasNecklacePart2() const { return save->necklacePart2; }
bool LabStorage::GetHasNecklacePart3() const { return save->necklacePart3; }
void LabStorage::HandleGetNecklacePart1() { Gain(&LabStorageSave::necklacePart1); }
void LabStorage::HandleGetNecklacePart2() { Gain(&LabStorageSave::necklacePart2); }
void LabStorage::HandleGetNecklacePart3() { Gain(&LabStorageSave::necklacePart3); }

void LabStorage::Gain(bool LabStorageSave::*part)
{
    if (std::exchange((*save).*part, true))
        return;
    Save();
    UpdateState();
}

void LabStorage::UpdateState()
{
    SetShown(necklacePart1, !sending && GetHasNecklacePart1());
    SetShown(necklacePart2, !sending && GetHasNecklacePart2());
    SetShown(necklacePart3, !sending && GetHasNecklacePart3());
    if (GetHasFullNecklace())
        EnablePOI();
    else
        DisablePointOfInterest(false);
}

std::string LabStorage::DecidePlan(Villager*, Refusal& refusal, bool)
{
    refusal = {};
    return GetHasFullNecklace() ? "purpleNecklaceGive" : "";
}

bool LabStorage::AdvanceState(Villager*)
{
    sending = !sending;
    if (!sending)
    {
        save->necklacePart1 = save->necklacePart2 = save->necklacePart3 = false;
        Save();
    }
    UpdateState();
    return true;
}

void LabStorage::InteractionAborted(InteractiveObject*)
{
    if (std::exchange(sending, false))
        UpdateState();
}

// ---- The cloak

void ChiefCloak::PutAway()
{
    DisablePointOfInterest(true);
    Object().SetActive(false);
}

void ChiefCloak::HandleVillagersReady()
{
    if (VillagerManager* roster = VillagerManager::Instance(); roster && roster->VillageHasChief())
        PutAway();
}

bool ChiefCloak::AdvanceState(Villager* source)
{
    VillagerManager* roster = VillagerManager::Instance();
    if (!source || !roster || roster->VillageHasChief())
        return true;
    source->SetChief();
    PutAway();
    return true;
}

// ---- The pan

std::span<const Field> Goldpan::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(Goldpan, "anvil", anvil), FIELD(Goldpan, "nuggets", nuggets)};
    return fields;
}

std::span<const Reading> Goldpan::Readings()
{
    static constexpr Reading readings[] = {
        READING(Goldpan, "activated", GetIsActive),
        READING(Goldpan, "nuggets", GetNuggetsFound),
        READING(Goldpan, "nuggets needed", GetNuggetsNeeded),
        READING(Goldpan, "used", GetUsed),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void Goldpan::OnSaveLoaded()
{
    UpdateState();
}

bool Goldpan::GetIsActive() const { return save->activated; }
int Goldpan::GetNuggetsFound() const { return save->nuggets; }
int Goldpan::GetNuggetsNeeded() const { return Capacity() - GetNuggetsFound(); }
bool Goldpan::GetUsed() const { return save->used; }
int Goldpan::Capacity() const { return properties ? properties->rechargeAmount : 0; }

void Goldpan::Change()
{
    Save();
    UpdateState();
}

void Goldpan::UpdateState()
{
    const bool isShown = GetIsActive() && !GetUsed() && !sending && !(anvil && anvil->GetHasGoldNugget());
    if (mySprite)
        mySprite->SetEnabled(isShown);
    for (size_t i = 0; i < nuggets.size(); ++i)
        SetShown(nuggets[i], isShown && static_cast<int>(i) < GetNuggetsFound());
    if (isShown)
        EnablePOI();
    else
        DisablePointOfInterest(false);
}

std::string Goldpan::DecidePlan(Villager*, Refusal& refusal, bool)
{
    refusal = {};
    if (GetNuggetsNeeded() > 0)
        return "goldpanUse";
    sending = true;
    UpdateState();
    return "goldpanToAnvil";
}

bool Goldpan::AdvanceState(Villager* source)
{
    if (!source)
        return true;
    if (source->IsDoingPlan("goldpanUse"))
    {
        sending = !sending;
        if (!sending)
        {
            ++save->nuggets;
            Save();
        }
    }
    else if (source->IsDoingPlan("anvilBuildGoldNugget"))
    {
        save->used = true;
        Save();
    }
    UpdateState();
    return true;
}

void Goldpan::InteractionAborted(InteractiveObject*)
{
    if (std::exchange(sending, false))
        UpdateState();
}

void Goldpan::TouchStart(GameInputControl* handler)
{
    if (!GetUsed())
        Report(fmt::format("{} {} / {}", Utils::Localize("nuggetProgress"), GetNuggetsFound(), Capacity()));
    if (handler)
        handler->SkipThisObject();
}

void Goldpan::HandlePanGained()
{
    if (!std::exchange(save->activated, true))
        Change();
}

void Goldpan::ReturnedGold()
{
    if (!std::exchange(save->used, false))
        return;
    save->nuggets = Capacity();
    save->activated = true;
    sending = false;
    Change();
}
