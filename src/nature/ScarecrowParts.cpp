// What the scarecrow is filled and crowned with.
#include "data/GameSettings.h"
#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "nature/Scarecrow.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/NatureSaves.h"
#include "villagers/People.h"
#include "world/Island.h"
#include "world/Taking.h"

REGISTER_COMPONENT(ScarecrowHayPlant);
REGISTER_COMPONENT(ScarecrowPumpkin);

namespace
{
constexpr const char* fertilizer = "fertilizer_resource";

std::string TimeLeft(const char* key, const Growth& growth)
{
    // Parts of a second are cut off: 59.9 seconds left are told as 59.
    return Utils::Localize(key, {Utils::SecondsToString(static_cast<int>(growth.TimeLeft()))});
}
}

// ---- Hay

std::span<const Field> ScarecrowHayPlant::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(ScarecrowHayPlant, "scarecrow", scarecrow)};
    return fields;
}

void ScarecrowHayPlant::OnSaveLoaded()
{
    SetZ(0);
}

Growth ScarecrowHayPlant::GrowingAgain() const
{
    // Without properties the length is 0, so there is no time to wait for.
    return {save->cuttedAt, properties ? properties->rechargeTime : 0};
}

bool ScarecrowHayPlant::GetHasGrown() const
{
    const Growth growth = GrowingAgain();
    // Hay without a cutting date has not begun to grow again, which here means that it stands
    // ready.
    return !growth.HasBegun() || growth.IsDone();
}

void ScarecrowHayPlant::HandleVillagersReady()
{
    // A clock that was set back would keep it growing for ever.
    if (GetGrownTime() < 0)
    {
        // Dating the cut back by one whole length gives the hay its full time at once: at 1000
        // with a length of 600 it is stored as cut at 400.
        save->cuttedAt = GameSystem::GetVillageDateTime().AddSeconds(-GrowingAgain().length);
        Save();
    }
    UpdateState();
}

void ScarecrowHayPlant::UpdateState()
{
    const bool isWanted = scarecrow && scarecrow->GetStrawsNeeded() > 0 && ActiveForChapter();
    if (mySprite)
    {
        mySprite->SetEnabled(isWanted);
        mySprite->sprite = Keeps("straw") ? "Hay_Ready" : "Hay_Growing";
    }
    // SubUpdate comes through here again and again, so usability is set only when it really
    // changes.
    if (isWanted != isPointOfInterest)
        SetUsable(isWanted);
}

std::string ScarecrowHayPlant::DecidePlan(const Villager*, Refusal& refusal) const
{
    const InteractiveObject* scythe = Island::GetTarget("scythe");
    const bool isScytheThere = scythe && scythe->IsPOI();
    // Even grown hay gives no plan of its own. The reason tells which step is next: wait, use the
    // scythe that is there, or get one first.
    refusal = {!GetHasGrown() ? "scarecrowHayNotGrown" : isScytheThere ? "cropScytheReady" : "cropNeedScythe", "bad_action"};
    return {};
}

bool ScarecrowHayPlant::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    // Once the scarecrow has all its straw, nothing can be used on the hay any more, even if it
    // has grown.
    return scarecrow && scarecrow->GetStrawsNeeded() > 0 && InteractiveObject::InteractWithObject(source, other, userInteraction);
}

void ScarecrowHayPlant::TouchStart(GameInputControl* handler)
{
    // Stays silent if the hay is not grown and no time has passed yet, or the date lies ahead; a
    // time left would make no sense then.
    if (GetHasGrown() || GetGrownTime() > 0)
        Report(GetHasGrown() ? Utils::Localize("scarecrowHayReadyInfo") : TimeLeft("scarecrowHayGrowingInfo", GrowingAgain()));
    InteractiveObject::TouchStart(handler);
}

// The truth value becomes the count: one straw when grown, otherwise none.
int ScarecrowHayPlant::Holds(const std::string& thing) const { return thing == "straw" && GetHasGrown(); }

void ScarecrowHayPlant::HandleArrived(const std::string&)
{
    // Growing starts over from this moment, which makes Holds give 0 until the recharge time has
    // passed.
    save->cuttedAt = GameSystem::GetVillageDateTime();
    Save();
}

// ---- Pumpkin

std::span<const Field> ScarecrowPumpkin::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(ScarecrowPumpkin, "scarecrow", scarecrow),
        FIELD(ScarecrowPumpkin, "face", face),
    };
    return fields;
}

std::span<const Reading> ScarecrowPumpkin::Readings()
{
    // The reading "time planted" gives the seconds since fertilising, as GetFertilizedTime does; a
    // pumpkin that is only planted has no date to count from.
    static constexpr Reading readings[] = {
        READING(ScarecrowPumpkin, "time planted", GetFertilizedTime),
        READING(ScarecrowPumpkin, "has grown", GetHasGrown),
        READING(ScarecrowPumpkin, "carved", GetFaceCarved),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void ScarecrowPumpkin::OnSaveLoaded()
{
    SetZ(0);
}

bool ScarecrowPumpkin::GetPlanted() const { return save->planted; }
bool ScarecrowPumpkin::GetFaceCarved() const { return save->carved; }

Growth ScarecrowPumpkin::Growing() const
{
    return {save->fertilizedAt, GameSettings::scarecrowPumpkinGrow};
}

void ScarecrowPumpkin::Change()
{
    // Saving comes first, so the refreshed looks never run ahead of what is stored.
    Save();
    UpdateState();
}

void ScarecrowPumpkin::HandleSeedGained()
{
    // A further seed changes nothing and causes no second save.
    if (save->planted)
        return;
    save->planted = true;
    Change();
}

void ScarecrowPumpkin::UpdateState()
{
    // Hidden while Away counts a head under way, and once the scarecrow wears it. With no
    // scarecrow set in the scene it never shows.
    const bool isThere = GetPlanted() && Away("scarecrowpumpkin") == 0 && scarecrow && !scarecrow->GetPumpkin();
    // The face is an object of its own, so it needs the pumpkin's conditions as well as the
    // carving; otherwise it would stay behind when the head is taken.
    SetShown(face, isThere && GetHasGrown() && GetFaceCarved());
    if (mySprite)
    {
        mySprite->SetEnabled(isThere);
        mySprite->sprite = GetHasGrown() ? "Pumpkin" : "GrowingPumpkin";
    }
    if (isThere != isPointOfInterest)
        SetUsable(isThere);
}

std::span<const Taking> ScarecrowPumpkin::Takings() const
{
    static constexpr Taking rows[] = {Takes<&ScarecrowPumpkin::AwaitsFertilizer, &ScarecrowPumpkin::Fertilize>(fertilizer, "scarecrowPumpkinFertilizer")};
    return rows;
}

void ScarecrowPumpkin::Fertilize()
{
    save->fertilizedAt = GameSystem::GetVillageDateTime();
    Change();
}

// Gives one head at most, whatever thing is asked for: only when it is grown and carved and the
// scarecrow still lacks it.
int ScarecrowPumpkin::Holds(const std::string&) const { return GetHasGrown() && GetFaceCarved() && scarecrow && !scarecrow->GetPumpkin(); }

std::string ScarecrowPumpkin::DecidePlan(const Villager*, Refusal& refusal) const
{
    constexpr int mostVillagers = 2;
    refusal = {};
    // The steps are asked in their order, so the first one that is missing gives the reason. The
    // crowd is checked last: a count of 2 still passes, 3 is refused.
    const char* reason = !Growing().HasBegun()       ? "scarecrowPumpkinNeedsFertilizer"
        : !GetHasGrown()                             ? "scarecrowPumpkinNotGrown"
        : VillagerInteractingCount() > mostVillagers ? "eTooManyInteractionThe"
                                                     : nullptr;
    if (!reason && !GetFaceCarved())
        return "scarecrowPumpkinCarve";
    // Only a carved pumpkin gets this far. It is carried once no ropes are lacking; until then it
    // falls through to the refusal below, which tells that the scarecrow isn't finished.
    if (!reason && scarecrow && scarecrow->GetRopesNeeded() == 0)
        return "scarecrowPumpkinCarry";
    refusal = {reason ? reason : "scarecrowNotFinishedPumpkin", "bad_action"};
    return {};
}

bool ScarecrowPumpkin::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    constexpr int carryResearch = 5; // of construction
    // Carving is for the young: someone exactly at ageAdult may still do it, anyone above is too
    // old. Without a villager the age is not judged.
    if (villager && GetHasGrown() && !GetFaceCarved() && AgeOf(villager) > GameSettings::ageAdult)
        return Refuse(villager, failure, "tooOld", "eSayTooOld");
    if (GetHasGrown() && GetFaceCarved())
    {
        // Carrying turns the age rule round and asks for an adult. The research is checked before
        // that, and also when no villager is given.
        if (GameSave::GetResearchState(SkillType::construction) < carryResearch)
            return Refuse(villager, failure, "constructionTech", "eSayNotEnoughConstructionTech");
        if (villager && !IsAdult(villager))
            return Refuse(villager, failure, "tooYoung", "eSayTooYoung");
    }
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

std::string ScarecrowPumpkin::State() const
{
    // A reason against working goes before the pumpkin's own state, so "carved" and "grown" are
    // told only when nothing stands in the way.
    const std::string why = WhyNoWork();
    return !why.empty() ? why : GetFaceCarved() ? "scarecrowPumpkinCarved" : "scarecrowPumpkinGrown";
}

void ScarecrowPumpkin::TouchStart(GameInputControl* handler)
{
    // The time left is told only while it runs; before the fertiliser and after ripening there is
    // nothing to count down.
    if (Growing().HasBegun() && !GetHasGrown())
        Report(TimeLeft("scarecrowPumpkinGrowing", Growing()));
    InteractiveObject::TouchStart(handler);
}

bool ScarecrowPumpkin::AdvanceState(Villager*)
{
    // An unripe pumpkin is left uncarved, yet the answer is true in both cases, so the caller
    // can't tell from it whether anything was carved.
    if (!GetHasGrown())
        return true;
    save->carved = true;
    Change();
    return true;
}
