/*
 * Lets villagers gather an item from a spot that then needs time to grow again. The saved
 * lastCollect and the growing time form a Growth, from which CanCollect, the picture and the texts
 * are worked out. DecidePlan names the work or a refusal; AdvanceState checks again and calls
 * Gather, which hands out the items and restarts the growing. Tutorials hook in through the spot's
 * identifier and can force a failure or make the spot ready at once. MinerockGatheringSpot changes
 * which item comes out.
 */
#include "nature/ResourceGatheringSpot.h"

#include "data/DataStorage.h"
#include "data/ObjectProperties.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "nature/CollectedResource.h"
#include "nature/Gathering.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/NatureSaves.h"
#include "presentation/TutorialController.h"
#include "survival/AfflictionController.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/LandLook.h"

REGISTER_COMPONENT(ResourceGatheringSpot);
REGISTER_COMPONENT(MinerockGatheringSpot);

using Tutorial::TutorialController;

namespace
{
// The spots where tutorials teach to gather, and the flags that these wait for.
struct Lesson
{
    std::string_view spot;
    std::initializer_list<const char*> begun;
    const char* succeeded;
    // Null when the lesson has no failure, as at minerockb; AdvanceState tests for that before it
    // uses the flag.
    const char* failed;
};
const Lesson lessons[] = {
    {"waterSource", {"WaterBucket", "WaterBucket2"}, "WaterBucketSuccess", "WaterBucketFail"},
    {"minerockb", {"MineRock"}, "MineRockSuccess", nullptr},
};
const Lesson* LessonAt(const std::string& spot)
{
    for (const Lesson& lesson : lessons)
        if (lesson.spot == spot)
            return &lesson;
    return nullptr;
}
}

std::span<const Field> ResourceGatheringSpot::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(ResourceGatheringSpot, "failString", failString),
        FIELD(ResourceGatheringSpot, "failIcon", failIcon),
        FIELD(ResourceGatheringSpot, "spriteList", spriteList),
    };
    return fields;
}

std::span<const Reading> ResourceGatheringSpot::Readings()
{
    static constexpr Reading readings[] = {
        READING(ResourceGatheringSpot, "next collect", GetNextCollectTime),
        READING(ResourceGatheringSpot, "last collect", GetLastCollected),
    };
    return readings;
}

std::string ResourceGatheringSpot::ObserveMessage()
{
    // The check of this class sets no reason, so failString stands in; an override such as the
    // pond's gives its own.
    if (Refusal refusal; properties && !CanCollect(refusal))
        return refusal.reason.empty() ? failString : refusal.reason;
    if (!properties || properties->observeString.empty())
        return InteractiveObject::ObserveMessage();
    return Gathering::IsNewItem(properties->rechargeItem) ? properties->observeString : "gatherAgainObs";
}

std::string ResourceGatheringSpot::Introduction() const
{
    if (Refusal refusal; !CanCollect(refusal) && !refusal.reason.empty())
        return Utils::Localize(refusal.reason);
    // Also reached when collecting was refused without a reason: then the time left is the answer.
    const Growth growth = GrowingAgain();
    if (!growth.HasBegun() || growth.IsDone())
        return InteractiveObject::Introduction();
    return Utils::Localize("Gathering_ReadyIn", {DataStorage::GetNameForID(Identifier()), Utils::SecondsToString(static_cast<int>(growth.TimeLeft()))});
}

std::string ResourceGatheringSpot::GetItem()
{
    return properties ? properties->rechargeItem : "";
}

// ---- Growing again

void ResourceGatheringSpot::OnSaveLoaded()
{
    // The first growing time is drawn once and stored. No collection is recorded with it, so a new
    // spot can be gathered right away.
    if (!properties || IsStored())
        return;
    save->nextCollectTime = Gathering::DrawGrowingTime(properties.get());
    Save();
}

void ResourceGatheringSpot::StartGrowing()
{
    save->lastCollect = Now();
    save->nextCollectTime = Gathering::DrawGrowingTime(properties.get());
    Save();
    UpdateState();
}

VillageTime ResourceGatheringSpot::Now() const
{
    return GameSystem::GetVillageDateTime();
}

Growth ResourceGatheringSpot::GrowingAgain() const
{
    return {save->lastCollect, GrowingTime(), Now()};
}

float ResourceGatheringSpot::GetNextCollectTime() const
{
    return save->nextCollectTime;
}

float ResourceGatheringSpot::GetLastCollected() const
{
    return Growth{save->lastCollect, 0, Now()}.Passed();
}

void ResourceGatheringSpot::MakeCollectable()
{
    // Without a start the growth has not begun, and CanCollect takes that as ready.
    save->lastCollect = {};
    MakeCollectableImp();
    Save();
    UpdateState();
}

bool ResourceGatheringSpot::CanCollect(Refusal&) const
{
    // This stays ahead of the tutorial's shortcut, because Gather dereferences properties without
    // a test.
    if (!properties)
        return false;
    // A tutorial never waits for a stone to grow.
    if (const Lesson* lesson = LessonAt(identifier); lesson && TutorialController::IsListeningForFlag(lesson->succeeded))
        return true;
    const Growth growth = GrowingAgain();
    return !growth.HasBegun() || growth.IsDone();
}

bool ResourceGatheringSpot::CanCollect() const
{
    Refusal refusal;
    return CanCollect(refusal);
}

void ResourceGatheringSpot::UpdateState()
{
    if (spriteList.size() < 2 || spriteList[0].empty() || !mySprite)
        return;
    const Growth growth = GrowingAgain();
    const float left = growth.HasBegun() ? 1 - growth.Share() : 0;
    // The first picture says that it can be gathered, so it shows only then; the others share the time before.
    const size_t growing = spriteList.size() - 1;
    // With four pictures, three share the wait: all of it left gives 3, half gives 1 + 1 = 2, a
    // tenth gives 1. Without the min, a full wait would give 4, past the end.
    const size_t shown = left <= 0 ? 0 : 1 + std::min(growing - 1, static_cast<size_t>(left * growing));
    // In a drought a spring only trickles.
    mySprite->sprite = spriteList[LandLook::isDry && properties && properties->rechargeItem == "water_resource" ? std::max<size_t>(shown, 1) : shown];
}

// ---- Villagers

bool ResourceGatheringSpot::Welcomes(Villager* villager)
{
    std::string failure;
    return Gathering::HasCraftHut() ? InteractiveObject::Welcomes(villager) : Refuse(villager, failure, "craftHut", "eNoCraftHut");
}

bool ResourceGatheringSpot::InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction)
{
    if (Villager* villager = AsVillager(other))
    {
        // A missing hut outranks the affliction. Anything that isn't a villager skips both tests
        // and goes on to the base class.
        const char* reason = !Gathering::HasCraftHut() ? "eNoCraftHut" : AfflictionController::GatheringNeededInAffliction(this) ? "eSayConfused" : nullptr;
        if (reason)
        {
            Think(villager, reason);
            ShowBubble(villager, "confused");
            return false;
        }
    }
    if (!InteractiveObject::InteractWithObject(sourcePosition, other, userInteraction))
        return false;
    // An interaction that was turned down must not count as a begun lesson, so the flags come
    // after the base class has agreed.
    if (const Lesson* lesson = LessonAt(identifier))
        TriggerAwaited(lesson->begun);
    return true;
}

std::string ResourceGatheringSpot::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    // The spot is asked before the hut, so one that is still growing gives its own reason even
    // when there is no hut. Reason and icon are filled in separately, as an override may set just
    // one.
    if (!CanCollect(refusal))
    {
        if (refusal.reason.empty())
            refusal.reason = failString;
        if (refusal.icon.empty())
            refusal.icon = failIcon;
        return {};
    }
    // An override of CanCollect may have written to it and still agreed; a plan goes out with an
    // empty refusal.
    refusal = {};
    if (Gathering::HasCraftHut())
        return "gatherFinish";
    refusal = {"eNoCraftHut", "confused"};
    return {};
}

bool ResourceGatheringSpot::AdvanceState(Villager* source)
{
    const Lesson* lesson = LessonAt(identifier);
    // While the tutorial waits for its failure, the attempt yields nothing and starts no growing,
    // so the spot stays as ready as it was.
    if (lesson && lesson->failed && TriggerAwaited({lesson->failed}))
    {
        ShowRefusal(source, "bad_action");
        return true;
    }
    // The plan was made earlier, and the spot may have changed since, so its answer isn't relied
    // on here.
    if (Refusal refusal; !CanCollect(refusal))
        RefuseGathering(source, refusal);
    else
        Gather(source);
    return true;
}

void ResourceGatheringSpot::RefuseGathering(Villager* source, const Refusal& refusal) const
{
    ShowRefusal(source, refusal.icon.empty() ? "bad_action" : refusal.icon, refusal.reason);
}

void ResourceGatheringSpot::Gather(Villager* source)
{
    // Asked once and kept: MinerockGatheringSpot rolls for it, so a second call could name another
    // item than the one shown.
    const std::string item = GetItem();
    const int count = Gathering::Yield(*properties);
    for (int i = 0; i < count; ++i)
    {
        Gathering::PopUpOrPicture(item, source);
        AfflictionController::HandleItemGathered(item);
    }
    Gathering::Gain(item, properties->rechargeItemType, count);
    if (const Lesson* lesson = LessonAt(identifier))
        TriggerAwaited({lesson->succeeded});
    Gathering::ReportGathered(item, source);
    Gathering::CheckAllResources("HFSG.CRAFTING.ALL_RESOURCES_GATHERED");
    StartGrowing();
}

std::string MinerockGatheringSpot::GetItem()
{
    static const std::string charcoal = "charcoal_resource";
    const std::string own = ResourceGatheringSpot::GetItem();
    // Up to chapter 1 no charcoal turns up, except in survival.
    if (GameSave::IslandGeneric().chapter <= 1 && !VillageInPlay::IsSurvival())
        return own;
    const int roll = RandomController::GetInt(100);
    // With 3 charcoal and 5 of its own, keeps is 25, and a roll of 30 gives charcoal. With 5 of
    // each it is 60, and the same roll gives its own item. So charcoal comes more often while
    // there is less of it.
    const int keeps = GameSave::GetItemCount(charcoal) < GameSave::GetItemCount(own) ? 25 : 60;
    return roll >= keeps ? charcoal : own;
}
