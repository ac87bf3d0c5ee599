// What the kraken statue is and what villagers do there; KrakenStatueScenes.cpp shows what follows.
#include "puzzles/KrakenStatue.h"

#include "data/GameSettings.h"
#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/VillagerEvents.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/QuestSaves.h"
#include "puzzles/Pedestal.h"
#include "puzzles/PondCover.h"
#include "puzzles/QuestPieces.h"
#include "puzzles/SnakeNest.h"
#include "puzzles/StatueBase.h"
#include "survival/AfflictionController.h"
#include "villagers/People.h"
#include "world/Taking.h"

REGISTER_COMPONENT(KrakenStatue);

namespace
{
constexpr const char *oil = "oil_resource", *fire = "fire_resource";
}

std::span<const Field> KrakenStatue::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(KrakenStatue, "eye1Ready", eye1Ready),
        FIELD(KrakenStatue, "eye2Ready", eye2Ready),
        FIELD(KrakenStatue, "rightEyeActive", rightEyeActive),
        FIELD(KrakenStatue, "leftEyeActive", leftEyeActive),
        FIELD(KrakenStatue, "eyeGlowActive", eyeGlowActive),
        FIELD(KrakenStatue, "leftOilActive", leftOilActive),
        FIELD(KrakenStatue, "rightOilActive", rightOilActive),
        FIELD(KrakenStatue, "leftFireActive", leftFireActive),
        FIELD(KrakenStatue, "rightFireActive", rightFireActive),
        FIELD(KrakenStatue, "legs", legs),
        FIELD(KrakenStatue, "pondCover", pondCover),
        FIELD(KrakenStatue, "blueBase", blueBase),
        FIELD(KrakenStatue, "yellowBase", yellowBase),
        FIELD(KrakenStatue, "redBase", redBase),
        FIELD(KrakenStatue, "snakeNest", snakeNest),
        FIELD(KrakenStatue, "pedestal1", pedestal1),
        FIELD(KrakenStatue, "pedestal2", pedestal2),
        FIELD(KrakenStatue, "pedestal3", pedestal3),
        FIELD(KrakenStatue, "pedestal4", pedestal4),
        FIELD(KrakenStatue, "rockEye1", rockEye1),
        FIELD(KrakenStatue, "rockEye2", rockEye2),
    };
    return fields;
}

std::span<const Reading> KrakenStatue::Readings()
{
    static constexpr Reading readings[] = {
        READING(KrakenStatue, "eye 1 delivered", GetEye1Delivered),
        READING(KrakenStatue, "eye 2 delivered", GetEye2Delivered),
        READING(KrakenStatue, "eye 1 placed", GetEye1Placed),
        READING(KrakenStatue, "eye 2 placed", GetEye2Placed),
        READING(KrakenStatue, "has oil", GetHasOil),
        READING(KrakenStatue, "oil fire", GetOilFire),
    };
    return readings;
}

void KrakenStatue::OnSetup()
{
    // HandlePedestalActivated is what lights the glow, so it starts dark here and UpdateState
    // darkens it again afterwards.
    SetShown(eyeGlowActive, false);
    AwaitVillagers();
}

void KrakenStatue::OnSaveLoaded()
{
    SetZ(0);
    // The looks are refreshed a little later, not within this call; see WaitToUpdate.
    StartRoutine(WaitToUpdate());
    // Old subscriptions go first, so that loading a second time does not leave a handler
    // registered twice and run it twice for one event.
    EventManager::Game::PedestalActivated.UnsubscribeAll(this);
    EventManager::Game::PedestalDeactivated.UnsubscribeAll(this);
    EventManager::Game::PedestalActivated.Subscribe(this, &KrakenStatue::HandlePedestalActivated);
    EventManager::Game::PedestalDeactivated.Subscribe(this, &KrakenStatue::HandlePedestalDeactivated);
}

bool KrakenStatue::GetEye1Delivered() const { return save->eye1Delivered; }
bool KrakenStatue::GetEye2Delivered() const { return save->eye2Delivered; }
bool KrakenStatue::GetEye1Placed() const { return save->eye1Placed; }
bool KrakenStatue::GetEye2Placed() const { return save->eye2Placed; }
bool KrakenStatue::GetHasOil() const { return save->hasOil; }
bool KrakenStatue::GetOilFire() const { return save->oilFire; }

// All three statues must be set and risen. An unset reference counts as not risen, so one missing
// statue keeps this false and with it the later stages that depend on it.
bool KrakenStatue::RevealedStatues() const
{
    // Where their time is over they have risen long ago.
    const auto hasRisen = [](const Ref<StatueBase>& statue) { return statue && (statue->GetRevealed() || !statue->ActiveForChapter()); };
    return hasRisen(blueBase) && hasRisen(redBase) && hasRisen(yellowBase);
}

bool KrakenStatue::CuriousState()
{
    return !(GetHasOil() && GetOilFire() && GetEye2Placed() && GetEye1Delivered() && GetEye2Delivered() && GetEye1Placed());
}

// Adds two yes-or-no values, giving 0 to 2. With eye 1 placed and eye 2 delivered but not placed,
// the sum is 0 + 1 = 1.
int KrakenStatue::EyesReady() const { return (GetEye1Delivered() && !GetEye1Placed()) + (GetEye2Delivered() && !GetEye2Placed()); }

// The first stage that matches wins, so the order of the tests matters: risen statues, then eyes
// waiting to be put in, then eyes still to be found, then the pond, and last oil and fire. With
// eye 1 placed and eye 2 not yet brought, EyesReady is 0 and the result is "krakenNeedsHotEye".
std::string KrakenStatue::State() const
{
    if (RevealedStatues())
        return "krakenHasWoken";
    if (EyesReady() > 0)
        return EyesReady() == 2 ? "krakenEyesReady" : "krakenEyeReady";
    if (!GetEye1Placed() || !GetEye2Placed())
        return GetEye1Placed() ? "krakenNeedsHotEye" : GetEye2Placed() ? "krakenNeedsEye" : "krakenstatueTouched";
    // Without a pond cover this stage is skipped and the tests go on to oil and fire.
    if (pondCover && !pondCover->KrakenActive())
        return "krakenNeedsPond";
    return !GetHasOil() ? "statueOilFeedback" : !GetOilFire() ? "statueFireFeedback" : "krakenStatueNotWorshipped";
}

// ---- Looks

void KrakenStatue::ShowSprite(const char* name)
{
    if (mySprite)
        mySprite->sprite = fmt::format("KrakenStatue-KrakenStatue_{}", name);
}

void KrakenStatue::LiftArm() { ShowSprite("OneArmUp"); }
void KrakenStatue::LowerArm() { ShowSprite("Default"); }

// Rebuilds the looks from the saved flags, so it can be called at any time and gives the same
// picture. It also puts the sprite back to "Default" and the glow out, which ends whatever pose a
// scene has left.
void KrakenStatue::UpdateState()
{
    if (RevealedStatues())
        UpdateObjectStatus();
    ShowSprite("Default");
    SetShown(rightEyeActive, GetEye1Placed());
    // An eye that lies ready and an eye that is in place are separate scene objects. Testing for
    // not placed keeps both from showing at once.
    SetShown(eye1Ready, !GetEye1Placed() && GetEye1Delivered());
    SetShown(leftEyeActive, GetEye2Placed());
    SetShown(eye2Ready, !GetEye2Placed() && GetEye2Delivered());
    SetShown(eyeGlowActive, false);
    for (const Ref<SceneObject>& part : {leftOilActive, rightOilActive})
        SetShown(part, GetHasOil());
    for (const Ref<SceneObject>& part : {leftFireActive, rightFireActive})
        SetShown(part, GetOilFire());
}

// Brings the surroundings in line with the saved progress. UpdateState calls it once the statues
// have risen, so it must not call UpdateState in turn, or the two would call each other without
// end.
void KrakenStatue::UpdateObjectStatus()
{
    if (RevealedStatues())
    {
        BecomeSight();
        for (const Ref<PedestalBase>& pedestal : {pedestal1, pedestal2, pedestal3, pedestal4})
            if (pedestal && !AfflictionController::Exists())
                pedestal->BecomeSight();
        if (snakeNest)
            snakeNest->KrakenComplete();
    }
    // Both flags are tested because placing an eye clears its delivered flag. Either one means
    // that the loose eye has been used and must not lie in the world as well.
    if (rockEye2 && (GetEye2Delivered() || GetEye2Placed()))
        rockEye2->Remove();
    if (rockEye1 && (GetEye1Delivered() || GetEye1Placed()))
        rockEye1->Remove();
}

void KrakenStatue::HandleVillagersReady()
{
    UpdateObjectStatus();
    // Closed between the last eye and the rock's fall.
    if (GetEye1Placed() && GetEye2Placed() && pondCover && pondCover->GetState() == 0)
        AdvanceState(nullptr);
}

// ---- Work

bool KrakenStatue::CanReplaceEye(const Villager* villager) const
{
    // Three things are needed: a villager, construction skill at trainee level or above, and some
    // construction research. DecidePlan tests the skill again to tell which of them to name in its
    // refusal.
    return villager && SkillOf(villager, SkillType::construction) >= GameSettings::traineeSkillLevel && GameSave::GetResearchState(SkillType::construction) > 0;
}

std::span<const Taking> KrakenStatue::Takings() const
{
    static constexpr Taking rows[] = {
        Takes<&KrakenStatue::IsWanted, &KrakenStatue::Add>("rockeye1"),
        Takes<&KrakenStatue::IsWanted, &KrakenStatue::Add>("rockeye2"),
        Takes<&KrakenStatue::IsWanted, &KrakenStatue::Add>(oil, "krakenPour"),
        Takes<&KrakenStatue::IsWanted, &KrakenStatue::Add>(fire, "krakenPour"),
    };
    return rows;
}

// An eye is wanted only while it is neither delivered nor placed, so it cannot be brought twice.
// Fire is wanted only after the oil. Any item that is not an eye or oil is judged as fire, so a
// new row in Takings needs its own case here and in Add.
bool KrakenStatue::IsWanted(const std::string& item) const
{
    if (item == "rockeye1")
        return !GetEye1Delivered() && !GetEye1Placed();
    if (item == "rockeye2")
        return !GetEye2Delivered() && !GetEye2Placed();
    return item == oil ? !GetHasOil() : GetHasOil() && !GetOilFire();
}

// The chained conditions pick one saved flag, and that flag itself is set to true. An item that
// matches none of the three names sets oilFire.
void KrakenStatue::Add(const std::string& item)
{
    (item == "rockeye1" ? save->eye1Delivered : item == "rockeye2" ? save->eye2Delivered : item == oil ? save->hasOil : save->oilFire) = true;
    if (item == oil)
        GameSave::TriggerOnce("OilKrakenUsed");
    Save();
    UpdateState();
}

// Returns the name of a plan, or an empty string with the reason in refusal. The refusal is
// cleared first, so an old reason does not stay behind when a plan is found.
std::string KrakenStatue::DecidePlan(const Villager* source, Refusal& refusal) const
{
    refusal = {};
    // Fills the caller's refusal and hands back an empty string, so that each refusing branch can
    // be a single return.
    const auto refuse = [&refusal](const char* reason, const char* icon) {
        refusal = {reason, icon};
        return std::string();
    };
    if (GetEye1Placed() && GetEye2Placed() && !GetHasOil())
        return refuse("statueOilFeedback", "confused");
    else if (GetEye1Placed() && GetEye2Placed() && !GetOilFire())
        return refuse("statueFireFeedback", "confused");
    if (EyesReady() > 0)
    {
        if (CanReplaceEye(source))
            return "krakenEyePlacement";
        // Without a villager this is false, so the refusal then speaks of technology and not of
        // skill.
        const bool isUnskilled = source && SkillOf(source, SkillType::construction) < GameSettings::traineeSkillLevel;
        return refuse(isUnskilled ? "eSayNotEnoughConstructionSkill" : "eSayNotEnoughConstructionTech", "bad_action");
    }
    // Up to three villagers can do this at once: with 2 already busy here a third still gets the
    // plan, and with 3 the next one is refused.
    if (RevealedStatues() && VillagerInteractingCount() < 3)
        return "krakenLegLift";
    const bool isPondClosed = pondCover && !pondCover->KrakenActive();
    return refuse(!GetEye1Placed() || !GetEye2Placed() ? "krakenOneEyeOilFeedback"
            : isPondClosed && IsFullyRepaired()        ? "pedestalRockStanding"
            : RevealedStatues()                        ? "eSayConfused"
                                                       : "krakenStatueNotWorshipped",
        "confused");
}

// Without a villager there is nobody to test, and the result is simply defaultTrue. If defaultTrue
// is false the answer is no even for a fit villager, and failure may then be empty.
bool KrakenStatue::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    failure.clear();
    return (!villager || IsFit(*villager, failure, Hands::Any)) && defaultTrue;
}

// Places at most one eye for each call, eye 1 first. With both delivered, the first call places
// eye 1 and leaves eye 2 ready; the second places eye 2 and topples the rock.
bool KrakenStatue::AdvanceState(Villager*)
{
    // std::exchange reads the delivered flag and clears it in one step, so an eye is not both
    // delivered and placed.
    if (std::exchange(save->eye1Delivered, false))
        save->eye1Placed = true;
    else if (std::exchange(save->eye2Delivered, false))
        save->eye2Placed = true;
    UpdateState();
    // The animating test keeps a further call from starting the scene again while it is still
    // running.
    if (GetEye1Placed() && GetEye2Placed() && !animating)
        ToppleRock();
    Save();
    return true;
}
