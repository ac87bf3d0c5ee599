/*
 * Keeps the quest things that villagers fetch, carry or complete: the tree's decoration, the ruby,
 * the necklace, the chief's cloak and the gold pan. Apart from the cloak, which follows the
 * roster, each holds its progress in a save record; handlers change the record and save it, and
 * UpdateState derives the picture from it. DecidePlan and Takings choose what a villager can do,
 * Holds tells what is there to be carried off, and for the ruby and the necklace HandleArrived
 * clears the record when the carrying is over.
 */
#include "puzzles/QuestItems.h"

#include "buildings/ClothingHut.h"
#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameInputControl.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/NatureSaves.h"
#include "persistence/QuestSaves.h"
#include "puzzles/Anvil.h"
#include "puzzles/QuestPieces.h"
#include "puzzles/StatueBase.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "villagers/VillagerManager.h"
#include "world/IslandExtension.h"
#include "world/Taking.h"

REGISTER_COMPONENT(TreeOfLife);
REGISTER_COMPONENT(WallRuby);
REGISTER_COMPONENT(LabStorage);
REGISTER_COMPONENT(ChiefCloak);
REGISTER_COMPONENT(Goldpan);

namespace
{
constexpr const char *necklace = "purplenecklace", *gold = "goldnuggets";
}

// ---- The tree

std::span<const Field> TreeOfLife::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(TreeOfLife, "normalSprite", normalSprite),
        FIELD(TreeOfLife, "decoratedSprite", decoratedSprite),
        FIELD(TreeOfLife, "redStatue", redStatue),
        FIELD(TreeOfLife, "crabstone", crabstone),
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
    // Every change of the tree passes through here, so the stone is updated along with it.
    if (crabstone)
        crabstone->UpdateState();
}

// Both changes to the tree's record end here. The field must be set before the call, since this
// saves the record and redraws from it.
void TreeOfLife::Change()
{
    Save();
    UpdateState();
}

std::span<const Taking> TreeOfLife::Takings() const
{
    static constexpr Taking rows[] = {Takes<&TreeOfLife::LacksBraid, &TreeOfLife::PutOnBraid>("braid")};
    return rows;
}

void TreeOfLife::PutOnBraid()
{
    save->hasBraid = true;
    if (redStatue)
        redStatue->ActivatePartB();
    GameSave::TriggerOnce("treeOfLife");
    Change();
}

void TreeOfLife::HandleMossCleaned()
{
    // exchange gives the old value, so a second report of the cleaning neither saves nor redraws.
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

// HandleArrived takes the ruby out of the wall and clears fetched as well. If the statue has no
// part A by the next load, the ruby returns to the wall unfetched, and the jump potion is needed
// again.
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
    // While the ruby is away only its picture is hidden and the object stays active. The object is
    // switched off when the record says that it has left the wall.
    if (mySprite)
        mySprite->SetEnabled(Away("ruby") == 0);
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

std::span<const Taking> WallRuby::Takings() const
{
    static constexpr Taking rows[] = {Takes<&WallRuby::IsOutOfReach, &WallRuby::Fetch>("jumppotion_resource", "wallRubyFetch")};
    return rows;
}

// The potion is accepted only while it is of use: the statue must be revealed and still lack part
// A, and the ruby must not be fetched yet. So a second potion isn't spent on it.
bool WallRuby::IsOutOfReach() const
{
    return GetInWall() && !save->fetched && blueStatueBase && blueStatueBase->GetRevealed() && !blueStatueBase->GetPartA();
}

// The ruby counts as in the wall until HandleArrived. Between the two Holds answers 1, so it can
// be carried.
void WallRuby::Fetch()
{
    save->fetched = true;
    Save();
}

int WallRuby::Holds(const std::string& thing) const { return thing == "ruby" && GetInWall() && save->fetched; }

void WallRuby::HandleArrived(const std::string&)
{
    save->inWall = save->fetched = false;
    Save();
}

// A ruby within reach can be taken up without another potion. Otherwise the villager is told that
// it can't be reached.
std::string WallRuby::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    if (Keeps("ruby"))
        return "wallRubyResume";
    refusal = {"rubyCantReach", "bad_action"};
    return {};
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

// Takes the field to set as a pointer to member, so the three handlers share one path. A part that
// is already there changes nothing.
void LabStorage::Gain(bool LabStorageSave::*part)
{
    if (std::exchange((*save).*part, true))
        return;
    Save();
    UpdateState();
}

void LabStorage::UpdateState()
{
    const bool isHere = Away(necklace) == 0;
    SetShown(necklacePart1, isHere && GetHasNecklacePart1());
    SetShown(necklacePart2, isHere && GetHasNecklacePart2());
    SetShown(necklacePart3, isHere && GetHasNecklacePart3());
    // Only the full necklace is something to act on; with fewer parts the place is just a sight.
    if (GetHasFullNecklace())
        EnablePOI();
    else
        BecomeSight();
}

std::string LabStorage::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    // One or two parts give no plan and no refusal text.
    return GetHasFullNecklace() ? "purpleNecklaceGive" : "";
}

std::string LabStorage::State() const
{
    if (GetHasFullNecklace())
        return "labstorageTouched";
    const auto* statue = IslandExtension::GetTargetType<StatueBaseYellow>();
    // The search is over if there is no yellow statue, if it doesn't belong to this chapter or if
    // it has its part B. An empty storage is then described as empty, and before that as worth
    // watching.
    const bool isOver = !statue || !statue->ActiveForChapter() || statue->GetPartB();
    return isOver ? "labstorageEmpty" : "labstorageObs";
}

int LabStorage::Holds(const std::string& thing) const { return thing == necklace && GetHasFullNecklace(); }

// The parts are carried only as a whole, so all three are cleared together. Holds then answers 0
// and the necklace can't be given twice.
void LabStorage::HandleArrived(const std::string&)
{
    save->necklacePart1 = save->necklacePart2 = save->necklacePart3 = false;
    Save();
}

// ---- The cloak

void ChiefCloak::UpdateState()
{
    VillagerManager* roster = VillagerManager::Instance();
    // Without a roster the cloak counts as free.
    const bool isFree = !roster || !roster->VillageHasChief();
    // Already as it should be, so SetUsable is called only on a change.
    if (isFree == Object().IsActiveSelf())
        return;
    Object().SetActive(isFree);
    SetUsable(isFree);
}

bool ChiefCloak::AdvanceState(Villager* source)
{
    VillagerManager* roster = VillagerManager::Instance();
    if (!source || !roster)
        return true;
    // Asked again at the cloak itself, because another villager may have become chief while this
    // one was on the way. The slower one gives up.
    if (roster->VillageHasChief())
        GiveUp(source, "eSayFasterOnes");
    else
        MakeChief(source);
    // Follows the choice of a chief, since the cloak goes by what the roster answers now.
    UpdateState();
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
// With a capacity of 5 and 3 found, 2 are needed. At 0 or below the pan is full.
int Goldpan::GetNuggetsNeeded() const { return Capacity() - GetNuggetsFound(); }
bool Goldpan::GetUsed() const { return save->used; }
// Without properties this is 0, so no nuggets are needed and the pan counts as full.
int Goldpan::Capacity() const { return properties ? properties->rechargeAmount : 0; }

void Goldpan::Change()
{
    Save();
    UpdateState();
}

void Goldpan::UpdateState()
{
    // The pan is shown from the time it is gained until its gold is on the way, on the anvil or
    // used.
    const bool isShown = GetIsActive() && !GetUsed() && Away(gold) == 0 && !(anvil && anvil->GetHasGoldNugget());
    if (mySprite)
        mySprite->SetEnabled(isShown);
    // With 2 nuggets found the pictures 0 and 1 are shown. Nuggets beyond the number of pictures
    // have none.
    for (size_t i = 0; i < nuggets.size(); ++i)
        SetShown(nuggets[i], isShown && static_cast<int>(i) < GetNuggetsFound());
    if (isShown)
        EnablePOI();
    else
        DisablePointOfInterest(false);
}

int Goldpan::Holds(const std::string& thing) const
{
    // The gold can be carried only when the pan is full, and not while the anvil already has some,
    // so one filling isn't delivered twice.
    return thing == gold && GetIsActive() && !GetUsed() && GetNuggetsNeeded() <= 0 && !(anvil && anvil->GetHasGoldNugget());
}

std::string Goldpan::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    // Panning comes first until the pan is full, then the way to the anvil. If the gold is no
    // longer kept here, there is no plan.
    return GetNuggetsNeeded() > 0 ? "goldpanUse" : Keeps(gold) ? "goldpanToAnvil" : "";
}

bool Goldpan::AdvanceState(Villager*)
{
    // Another villager may have found the last nugget in the meantime; without this check the
    // count could pass the capacity.
    if (GetNuggetsNeeded() <= 0)
        return true;
    ++save->nuggets;
    Change();
    return true;
}

// Tells how many nuggets are found of how many, as in "3 / 5", or that the pan is full. The touch
// is handed on in either case.
void Goldpan::TouchStart(GameInputControl* handler)
{
    if (isPointOfInterest) // elsewhere there is only grass
        Report(GetNuggetsNeeded() > 0 ? fmt::format("{} {} / {}", Utils::Localize("nuggetProgress"), GetNuggetsFound(), Capacity()) : Utils::Localize("goldpanFull"));
    if (handler)
        handler->SkipThisObject();
}

void Goldpan::HandlePanGained()
{
    // Gaining the pan again changes nothing and writes no save.
    if (!std::exchange(save->activated, true))
        Change();
}

// Once used is set, UpdateState hides the pan and Holds answers 0, whatever number of nuggets
// remains in the record.
void Goldpan::HandleGoldUsed()
{
    save->used = true;
    Change();
}
