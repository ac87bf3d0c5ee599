/*
 * Gates four pickups on something that has to happen first. The hot eye keeps its own flag, which
 * water clears; the other three store nothing about readiness and ask a neighbour each time: the
 * tree of life, the red statue or the hummingbird. UpdateState turns that answer into a sprite,
 * and MeetsRequirement, or DecidePlan for the eye, turns it into leave or refusal. A neighbour
 * that isn't set counts as not ready.
 */
#include "puzzles/QuestPieces.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "puzzles/QuestCreatures.h"
#include "puzzles/QuestItems.h"
#include "puzzles/StatueBase.h"
#include "villagers/PeopleAtWork.h"
#include "world/IslandExtension.h"
#include "world/Taking.h"

REGISTER_COMPONENT(HotRockEye);
REGISTER_COMPONENT(CrabStone);
REGISTER_COMPONENT(HerbPlant);
REGISTER_COMPONENT(BraidFlower);

namespace
{
constexpr const char* water = "water_resource";
}

// ---- The hot eye

std::span<const Reading> HotRockEye::Readings()
{
    static constexpr Reading readings[] = {
        READING(HotRockEye, "used", GetBeenUsed),
        READING(HotRockEye, "hot", isHot),
    };
    return readings;
}

void HotRockEye::UpdateState()
{
    PickupObject::UpdateState();
    if (mySprite)
        mySprite->sprite = isHot ? "KrakenStatue-KrakenStatue_RightEye_heated" : "KrakenStatue-KrakenStatue_RightEye";
}

std::span<const Taking> HotRockEye::Takings() const
{
    // Water is wanted only while IsHot is true, so a second bucket finds no taker once Cool has
    // run.
    static constexpr Taking rows[] = {Takes<&HotRockEye::IsHot, &HotRockEye::Cool>(water, "waterbucketRockeye")};
    return rows;
}

void HotRockEye::Cool()
{
    isHot = false;
    UpdateState();
}

std::string HotRockEye::DecidePlan(const Villager*, Refusal& refusal) const
{
    // Cleared first, so that a refusal left by an earlier call can't travel along with a plan.
    refusal = {};
    if (!isHot)
        return "rockeye2";
    refusal = {"eSayRockTooHot", "too_hot"};
    return {};
}

std::string HotRockEye::Introduction() const { return isHot ? PickupObject::Introduction() : Utils::Localize("rockeye1Touched"); }

// ---- The crab's stone

std::span<const Field> CrabStone::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(PickupObject),
        FIELD(CrabStone, "treeoflife", treeoflife),
        FIELD(CrabStone, "dirtySprite", dirtySprite),
        FIELD(CrabStone, "cleanSprite", cleanSprite),
        FIELD(CrabStone, "crab", crab),
    };
    return fields;
}

void CrabStone::OnSaveLoaded()
{
    PickupObject::OnSaveLoaded();
    UpdateState();
}

// The tree keeps the moss state for both objects, so the stone follows it without a flag of its
// own.
bool CrabStone::IsClean() const { return treeoflife && treeoflife->GetClearedMoss(); }

void CrabStone::UpdateState()
{
    // A stone that has been used keeps its last look, and the crab is left as it was.
    if (GetBeenUsed())
        return;
    PickupObject::UpdateState();
    if (mySprite)
        mySprite->sprite = IsClean() ? cleanSprite : dirtySprite;
    // While the moss is on, the crab shows only if the braid hangs on the tree. After cleaning,
    // its visibility is no longer decided here.
    if (!IsClean())
        SetShown(crab, treeoflife && treeoflife->GetHasBraid());
}

std::string CrabStone::Introduction() const { return IsClean() ? PickupObject::Introduction() : Utils::Localize("mossNotCleared"); }

bool CrabStone::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    return IsClean() ? PickupObject::MeetsRequirement(villager, failure, defaultTrue) : Refuse(villager, failure, "mossNotCleared", "mossNotCleared");
}

bool CrabStone::AdvanceState(Villager*)
{
    // Reports the cleaning once: as soon as the tree says the moss is gone, further calls change
    // nothing and still return true.
    if (treeoflife && !IsClean())
        treeoflife->HandleMossCleaned();
    return true;
}

// ---- Herbs

std::span<const Field> HerbPlant::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(PickupObject),
        FIELD(HerbPlant, "redStatue", redStatue),
        FIELD(HerbPlant, "readySprite", readySprite),
        FIELD(HerbPlant, "growingSprite", growingSprite),
    };
    return fields;
}

void HerbPlant::OnSaveLoaded()
{
    PickupObject::OnSaveLoaded();
    UpdateState();
}

bool HerbPlant::IsReady() const { return redStatue && redStatue->GetRevealed(); }

void HerbPlant::UpdateState()
{
    if (GetBeenUsed())
        return;
    if (mySprite)
        mySprite->sprite = IsReady() ? readySprite : growingSprite;
}

bool HerbPlant::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    if (IsReady())
        return PickupObject::MeetsRequirement(villager, failure, defaultTrue);
    // State() returns this same key while the herb isn't ready, so both must keep using the one
    // constant.
    failure = notReady;
    Think(villager, failure, Identifier());
    return false;
}

// ---- The flower

std::span<const Field> BraidFlower::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(PickupObject),
        FIELD(BraidFlower, "hummingbird", hummingbird),
        FIELD(BraidFlower, "growingSprite", growingSprite),
        FIELD(BraidFlower, "readySprite", readySprite),
    };
    return fields;
}

bool BraidFlower::IsReady() const { return hummingbird && hummingbird->IsAtFlower(); }

void BraidFlower::UpdateState()
{
    // The bird goes first because IsReady asks where it is; the other way round the sprite could
    // show its previous position.
    if (hummingbird)
        hummingbird->UpdateState();
    if (mySprite)
        mySprite->sprite = IsReady() ? readySprite : growingSprite;
}

bool BraidFlower::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    if (IsReady())
        return PickupObject::MeetsRequirement(villager, failure, defaultTrue);
    // The hummingbird only comes for the red guardian's braid.
    const auto* statue = IslandExtension::GetTargetType<StatueBaseRed>();
    // Tells "too late" from "not yet". With no red statue, one outside its chapter, or one that
    // has its part B, waiting is pointless and the villager thinks braidflowerLeft; otherwise the
    // bird may still come.
    const bool isOver = !statue || !statue->ActiveForChapter() || statue->GetPartB();
    failure = isOver ? "braidflowerLeft" : "braidsflowerNotReady";
    Think(villager, failure, Identifier());
    return false;
}
