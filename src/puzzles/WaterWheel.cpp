/*
 * Takes the water wheel from a blocked stream to a turning wheel. WaterWheel holds the one saved
 * state, and the wood in the stream, the wood beside it and the unfinished wheel read it to know
 * whether they are needed. When work on one of them is done it calls a Handle method of the wheel,
 * which goes one state further, saves and refreshes them all. The unfinished wheel also has steps
 * of its own: the centre pieces are fitted, it rolls into place and is then finished.
 */
#include "puzzles/WaterWheel.h"

#include "buildings/ScienceBoard.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "villagers/PeopleAtWork.h"
#include "world/Taking.h"

#include <numbers>

REGISTER_COMPONENT(WaterWheel);
REGISTER_COMPONENT(WoodDam);
REGISTER_COMPONENT(WoodWaterWheel);
REGISTER_COMPONENT(UnfinishedWaterWheel);

// ---- The wheel

std::span<const Field> WaterWheel::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(WaterWheel, "unfinishedWaterWheel", unfinishedWaterWheel),
        FIELD(WaterWheel, "woodWaterWheel", woodWaterWheel),
        FIELD(WaterWheel, "woodDam", woodDam),
        FIELD(WaterWheel, "woodDamSprite", woodDamSprite),
        FIELD(WaterWheel, "waterBlocked", waterBlocked),
        FIELD(WaterWheel, "waterSlow", waterSlow),
        FIELD(WaterWheel, "waterFull", waterFull),
    };
    return fields;
}

std::span<const Reading> WaterWheel::Readings()
{
    static constexpr Reading readings[] = {
        READING(WaterWheel, "state", GetState),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void WaterWheel::OnSaveLoaded()
{
    UpdateState();
}

void WaterWheel::UpdateState()
{
    // The sites come first because the last line of this method asks woodDam->Untouched(), which
    // depends on whether the dam's object is active, and the dam's own UpdateState sets that.
    for (InteractiveObject* site : std::initializer_list<InteractiveObject*>{unfinishedWaterWheel.Get(), woodWaterWheel.Get(), woodDam.Get()})
        if (site)
            site->UpdateState();
    const WaterWheelStates state = GetState();
    const bool isBuilt = state == WaterWheelStates::WheelBuilt;
    const bool isBegun = IsUnderWay();
    // Hidden until the base is built. Once the wheel is built, Update chooses the picture, so none
    // is set here for that state.
    if (mySprite)
    {
        mySprite->SetEnabled(isBegun || isBuilt);
        if (isBegun)
            mySprite->sprite = "WaterWheel-WoodDam_Fixed";
    }
    SetShown(waterBlocked, true);
    SetShown(waterSlow, isBegun);
    SetShown(waterFull, isBuilt);
    // Stands in for the dam once that is carried, moved or gone, and stays while the wheel is
    // under construction. It goes when the wheel is built.
    SetShown(woodDamSprite, isBegun || (!isBuilt && !(woodDam && woodDam->Untouched())));
}

// During construction the wheel passes villagers on to the unfinished wheel, here and in
// InteractWithObject, so dropping one on either has the same effect.
bool WaterWheel::Welcomes(Villager* villager)
{
    return IsUnderWay() && unfinishedWaterWheel ? unfinishedWaterWheel->Welcomes(villager) : InteractiveObject::Welcomes(villager);
}

bool WaterWheel::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    return IsUnderWay() && unfinishedWaterWheel ? unfinishedWaterWheel->InteractWithObject(source, other, userInteraction)
                                                : InteractiveObject::InteractWithObject(source, other, userInteraction);
}

std::string WaterWheel::State() const
{
    // Indexed by the number of centre pieces still wanted: 2 gives the last entry, 1 the middle
    // one and 0 the first. CentresWanted must stay within 0 to 2 while work is under way.
    static constexpr const char* unfinished[] = {"wheelUnfinished", "wheelNeedCenterPiece2", "wheelNeedCenterPiece"};
    if (IsUnderWay())
        return unfinished[CentresWanted()];
    if (GetState() == WaterWheelStates::WoodOrganized)
        return woodWaterWheel && woodWaterWheel->HasPlans() ? "woodWaterWheelTouched" : "wheelNeedsPlans";
    return GetState() == WaterWheelStates::WheelBuilt ? "waterWheelTouched" : "wooddamTouched";
}

void WaterWheel::Update()
{
    if (GetState() != WaterWheelStates::WheelBuilt || !mySprite)
        return;
    constexpr float frame = 0.15f;
    // Three frames of 0.15 seconds make a round of 0.45. At 0.32 the division gives 2, so frm3 is
    // shown. The min keeps rounding at the very end of a round from asking for a fourth frame.
    turnedFor = std::fmod(turnedFor + Time::DeltaTime(), 3 * frame);
    mySprite->sprite = fmt::format("WaterWheel-WaterWheel_frm{}", 1 + std::min(2, static_cast<int>(turnedFor / frame)));
}

// Does nothing unless the wheel is in the given state, so a step reported twice counts once. It
// adds one to the enum's value: the states must stay declared in the order in which they are
// reached.
void WaterWheel::Advance(WaterWheelStates from)
{
    if (GetState() != from)
        return;
    save->SetState(static_cast<WaterWheelStates>(static_cast<int>(from) + 1));
    Save();
    UpdateState();
}

void WaterWheel::HandleWoodMoved() { Advance(WaterWheelStates::WaterBlocked); }
void WaterWheel::HandleBaseBuilt() { Advance(WaterWheelStates::WoodOrganized); }
void WaterWheel::HandleBuilt() { Advance(WaterWheelStates::TwoCenterPiece); }

// Two states take a centre piece, so the current one is passed and the check in Advance always
// holds. The count is therefore the only bound: without it, a call could push the wheel on from
// any state.
void WaterWheel::HandleCenterPiece()
{
    if (CentresWanted() > 0)
        Advance(GetState());
}

// ---- The wood in the stream

std::span<const Field> WoodDam::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(WoodDam, "waterWheel", waterWheel)};
    return fields;
}

// Without a wheel set, the wood counts as needed, so it stays visible and can be worked on.
bool WoodDam::IsNeeded() const { return !waterWheel || waterWheel->GetState() == WaterWheelStates::WaterBlocked; }
bool WoodDam::Untouched() const { return Object().IsActiveSelf() && !moved && !carried; }

void WoodDam::UpdateState()
{
    Object().SetActive(IsNeeded() && !carried);
}

std::string WoodDam::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    return moved ? "woodDamMoveQuick" : "woodDamMove";
}

// Runs twice for one load. The first time carried is false: the wood is picked up, and both flags
// become true. The second time it is delivered: both become false and the wheel moves on. In
// between, the wheel's UpdateState hides the dam and shows its sprite.
bool WoodDam::AdvanceState(Villager*)
{
    if (!IsNeeded())
        return true;
    const bool isDelivered = carried;
    carried = moved = !isDelivered;
    if (isDelivered && waterWheel)
        waterWheel->HandleWoodMoved();
    else if (waterWheel)
        waterWheel->UpdateState();
    return true;
}

// The wood is put down where the other object is, or stays at its old place if there is none. Only
// carried is cleared; moved remains true, so DecidePlan next gives the quick plan. An abort while
// nothing is carried changes nothing.
void WoodDam::InteractionAborted(InteractiveObject* other)
{
    if (!std::exchange(carried, false))
        return;
    if (other)
        LieAt(other->Object().Position());
    UpdateState();
}

// ---- The wood beside it

std::span<const Field> WoodWaterWheel::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(WoodWaterWheel, "waterWheel", waterWheel),
        FIELD(WoodWaterWheel, "scienceBoard", scienceBoard),
    };
    return fields;
}

// Can be seen and used in one state only: after the stream is cleared and before the base is
// built.
void WoodWaterWheel::UpdateState()
{
    Object().SetActive(waterWheel && waterWheel->GetState() == WaterWheelStates::WoodOrganized);
}

bool WoodWaterWheel::HasPlans() const { return scienceBoard && scienceBoard->GetWaterWheelCompleted(); }
std::string WoodWaterWheel::State() const { return waterWheel ? waterWheel->State() : ""; }

// Missing plans are named before anything else. The state is tested too, because another villager
// may have built the base since this one set out.
bool WoodWaterWheel::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    if (!HasPlans())
        return Refuse(villager, failure, "noPlans", "eSayNeedPlans");
    if (!waterWheel || waterWheel->GetState() != WaterWheelStates::WoodOrganized)
    {
        failure = "alreadyStarted";
        return false;
    }
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

// If two villagers finish the base, the second call has no effect, since the wheel has left
// WoodOrganized by then.
bool WoodWaterWheel::AdvanceState(Villager*)
{
    if (waterWheel)
        waterWheel->HandleBaseBuilt();
    return true;
}

// ---- The wheel under construction

std::span<const Field> UnfinishedWaterWheel::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(UnfinishedWaterWheel, "waterWheel", waterWheel),
        FIELD(UnfinishedWaterWheel, "wheel", wheel),
        FIELD(UnfinishedWaterWheel, "centerPiece1", centerPiece1),
        FIELD(UnfinishedWaterWheel, "centerPiece2", centerPiece2),
        FIELD(UnfinishedWaterWheel, "centerPiece3", centerPiece3),
        FIELD(UnfinishedWaterWheel, "moveTo", moveTo),
    };
    return fields;
}

// Taken before the wheel can roll. ComeTo and Update measure both the path and the turn from here,
// so it must not follow the object as it moves.
void UnfinishedWaterWheel::OnPropertiesLoaded() { originalPos = Object().Position(); }

void UnfinishedWaterWheel::UpdateState()
{
    // Without a wheel set this counts as WaterBlocked, which hides the object.
    const WaterWheelStates state = waterWheel ? waterWheel->GetState() : WaterWheelStates::WaterBlocked;
    const bool isAssembling = state == WaterWheelStates::TwoCenterPiece;
    Object().SetActive(state == WaterWheelStates::BaseBuilt || state == WaterWheelStates::OneCenterPiece || isAssembling);
    // In assembly, bothPieces shows pieces 1 and 2, onePiece shows 2 and 3, and from noPieces on
    // only 3 is left, which is the one on the wheel.
    SetShown(centerPiece1, state == WaterWheelStates::OneCenterPiece || (isAssembling && fixState == bothPieces));
    SetShown(centerPiece2, isAssembling && fixState <= onePiece);
    SetShown(centerPiece3, isAssembling && fixState >= onePiece);
}

// Works from the place alone and not from the step before, so it gives the same result however the
// way is divided into frames.
void UnfinishedWaterWheel::ComeTo(Vector3 place)
{
    Object().SetPosition(place);
    SetZ(0);
    UpdateInterestRectPositionOnly();
    // It rolls as far as it comes.
    constexpr float radius = 54;
    // Path divided by radius is the angle in radians, here turned into degrees: 54 units of path
    // give about 57 degrees. The sign below depends on whether the wheel moves left or right.
    const float turn = Distance(Vector2(originalPos), Vector2(place)) / radius * 180 / std::numbers::pi_v<float>;
    for (const Ref<SceneObject>& part : {wheel, centerPiece3})
        if (part)
            part->SetLocalRotation(place.x < originalPos.x ? turn : -turn);
}

void UnfinishedWaterWheel::Update()
{
    if (fixState != rolling)
        return;
    // A tenth of the way each second, so ten seconds in all. The min makes it end exactly at
    // moveTo. An abort doesn't reset the progress: stopped at 0.4, the wheel later rolls on from
    // there for six seconds.
    movedProgress = std::min(1.0f, movedProgress + 0.1f * Time::DeltaTime());
    ComeTo(originalPos + (moveTo - originalPos) * movedProgress);
    if (movedProgress >= 1)
        Arrive();
}

// The step is set first because other methods read it: DecidePlan gives the finishing plan only
// for inPlace, and an abort while it still said rolling would put it back to noPieces. Index 0 is
// the one builder, since InteractWithObject admits nobody while someone is at work.
void UnfinishedWaterWheel::Arrive()
{
    fixState = inPlace;
    Villager* builder = VillagerInteractingWith(0);
    TakeUpQuietly(builder, "buildWaterWheelFinish");
    Rejoin(builder, this);
    UpdateState();
}

std::string UnfinishedWaterWheel::State() const { return waterWheel ? waterWheel->State() : ""; }

std::span<const Taking> UnfinishedWaterWheel::Takings() const
{
    static constexpr Taking rows[] = {Takes<&UnfinishedWaterWheel::CentresWanted, &UnfinishedWaterWheel::AddCentre>("waterWheelCenterPiece")};
    return rows;
}

// While the wheel rolls there is no plan to give; Update does the moving until Arrive.
std::string UnfinishedWaterWheel::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    switch (fixState)
    {
    case bothPieces:
    case onePiece:
        return "buildWaterWheelPieces";
    case noPieces:
        return "buildWaterWheelMove";
    case inPlace:
        return "buildWaterWheelFinish";
    default:
        return {};
    }
}

// One villager at a time: the steps of assembly share a single fixState.
bool UnfinishedWaterWheel::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    return VillagerInteractingCount() == 0 && InteractiveObject::InteractWithObject(source, other, userInteraction);
}

// Only the rolling has to be undone. Back at noPieces, the next villager gets the moving plan
// again; pieces already fitted stay fitted.
void UnfinishedWaterWheel::InteractionAborted(InteractiveObject*)
{
    if (fixState != rolling)
        return;
    fixState = noPieces;
    UpdateState();
}

// The comparison relies on the order of the states: it covers those up to BaseBuilt, and also the
// case without a wheel. Work begins only when both centre pieces have been brought.
bool UnfinishedWaterWheel::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    const WaterWheelStates state = waterWheel ? waterWheel->GetState() : WaterWheelStates::WaterBlocked;
    if (state <= WaterWheelStates::BaseBuilt)
        return Refuse(villager, failure, "wheelNeedCenterPiece", "wheelNeedCenterPiece");
    if (state == WaterWheelStates::OneCenterPiece)
        return Refuse(villager, failure, "wheelNeedCenterPiece2", "wheelNeedCenterPiece2");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

// Called at the end of each piece of work. Three calls lead from bothPieces through onePiece and
// noPieces to rolling, and the one after arrival finishes the wheel. A call while it rolls changes
// nothing, because Arrive sets the next step.
bool UnfinishedWaterWheel::AdvanceState(Villager*)
{
    if (!waterWheel || waterWheel->GetState() != WaterWheelStates::TwoCenterPiece)
        return true;
    if (fixState <= noPieces)
    {
        ++fixState; // the last time it begins to roll
        UpdateState();
    }
    else if (fixState == inPlace)
    {
        // Reset before HandleBuilt, because that call refreshes this object through the wheel's
        // UpdateState, and by then the step should be settled.
        fixState = bothPieces;
        waterWheel->HandleBuilt();
    }
    return true;
}
