/*
 * Puts villagers to work at the sites around a reservoir: the wood stack, the dam, its rubble, two
 * trenches and the ore. The sites store no progress themselves: they ask the Reservoir they refer
 * to how far things are and report work back through its Handle methods. DecidePlan names the plan
 * for a villager, or returns an empty string with the reason in the refusal. The stages depend on
 * each other: logs are stacked until none is missing, the dam takes them as one load, the trenches
 * can be dug once it stands, and it comes down after the top trench and the base are done.
 */
#include "puzzles/ReservoirSites.h"

#include "buildings/ScienceBoard.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/Utils.h"
#include "puzzles/Anvil.h"
#include "puzzles/Reservoir.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/Taking.h"

REGISTER_COMPONENT(ReservoirTrench);
REGISTER_COMPONENT(ReservoirDam);
REGISTER_COMPONENT(ReservoirDamRubble);
REGISTER_COMPONENT(ReservoirOre);
REGISTER_COMPONENT(ReservoirWood);

namespace
{
// Fills in the reason and returns the empty plan, so that a DecidePlan can refuse in a single
// return statement.
std::string Refused(Refusal& refusal, const char* reason, const char* icon = "bad_action")
{
    refusal = {reason, icon};
    return {};
}
std::string Confused(Refusal& refusal) { return Refused(refusal, "eSayConfused", "confused"); }

constexpr const char* stack = "damwood"; // all the logs, in the arms of who builds the dam
}

// ---- Trenches

std::span<const Field> ReservoirTrench::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(ReservoirTrench, "reservoir", reservoir),
        FIELD(ReservoirTrench, "secondTrench", secondTrench),
        FIELD(ReservoirTrench, "mainSprite", mainSprite),
        FIELD(ReservoirTrench, "patchSprite", patchSprite),
    };
    return fields;
}

bool ReservoirTrench::IsDug() const { return reservoir && (secondTrench ? reservoir->GetBottomTrenchDone() : reservoir->GetTopTrenchDone()); }

// The patch wins if both flags are set, and with neither the picture is switched off.
void ReservoirTrench::SetSprites(bool main, bool patch)
{
    if (mySprite)
    {
        mySprite->sprite = patch ? patchSprite : mainSprite;
        mySprite->SetEnabled(main || patch);
    }
    // Only the finished channel without the patch becomes a sight, and only once more than one pin
    // is in.
    if (main && !patch && reservoir && reservoir->GetAllPinsInstalled())
        BecomeSight();
}

// Names the first step still missing, in the order the work is done: dam, digging, wheel, pin. The
// order matters, because a later answer takes the earlier steps for granted.
std::string ReservoirTrench::State() const
{
    if (!reservoir || !reservoir->GetDamBuilt())
        return "trenchNeedsDam";
    if (!IsDug())
        return "trenchIsSoft";
    // Wheels and pins are counted for both trenches together, the first belonging to the top one.
    // With one wheel and one pin the top trench is complete, while the bottom one still asks for
    // its wheel, as 1 < 2.
    const int number = secondTrench ? 2 : 1;
    if (reservoir->GetWheelBuilt() < number)
        return secondTrench ? "trenchRequiresWheelBottom" : "trenchRequiresWheelTop";
    if (reservoir->GetPinsInstalled() < number)
        return secondTrench ? "trenchRequiresPinBottom" : "trenchRequiresPinTop";
    return secondTrench ? "reservoirbottomtrenchTouched" : "reservoirtoptrenchTouched";
}

std::string ReservoirTrench::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    if (!reservoir || !reservoir->GetDamBuilt())
        return Refused(refusal, "trenchNeedsDam");
    if (IsDug())
        return Confused(refusal);
    return secondTrench ? "digBottomTrench" : "digTopTrench";
}

bool ReservoirTrench::AdvanceState(Villager*)
{
    // A trench that is already dug reports nothing more, so a late stroke does not reach the
    // reservoir's count.
    if (!reservoir || IsDug())
        return true;
    if (secondTrench)
        reservoir->HandleBottomTrenchDig();
    else
        reservoir->HandleTopTrenchDig();
    return true;
}

// ---- The dam

std::span<const Field> ReservoirDam::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(ReservoirDam, "reservoir", reservoir)};
    return fields;
}

std::span<const Taking> ReservoirDam::Takings() const
{
    static constexpr Taking rows[] = {Takes<&ReservoirDam::WoodWanted, &ReservoirDam::Build>(stack)};
    return rows;
}

// The condition becomes 1 or 0: the dam wants a single load, and only when no log is missing.
// ReservoirWood::Holds offers that load under the same conditions, so the two have to change
// together.
int ReservoirDam::WoodWanted() const { return reservoir && !reservoir->GetDamBuilt() && reservoir->GetWoodNeededToFix() == 0; }

// Relies on WoodWanted, its partner in the Takings row, being 0 without a reservoir.
void ReservoirDam::Build() { reservoir->HandleDamBuilt(); }

// Decides only about tearing the dam down; building goes through Takings. The pair job is asked
// last, after the top trench and the base are found done.
std::string ReservoirDam::DecidePlan(const Villager* source, Refusal& refusal) const
{
    if (VillagerInteractingCount() >= 3)
        return Refused(refusal, "eTooManyInteractionThe");
    if (!reservoir || !reservoir->GetDamBuilt() || !source)
        return Confused(refusal);
    if (!reservoir->GetTopTrenchDone())
        return Refused(refusal, "reservoirDamNeedsToptrench");
    if (!reservoir->GetBaseBuilt())
        return Refused(refusal, "reservoirDamNeedsBase");
    return m_removal.Decide(source, refusal);
}

bool ReservoirDam::AdvanceState(Villager* source)
{
    if (!reservoir || !source)
        return true;
    // The reservoir hears of the removal only at the step that ends the job. Waits is the one step
    // that makes this return false.
    const PairJob::Step step = m_removal.Advance(source);
    if (step == PairJob::Step::Ends)
        reservoir->HandleDamDestroyed();
    return step != PairJob::Step::Waits;
}

void ReservoirDam::InteractionAborted(InteractiveObject* other)
{
    m_removal.Abort(AsVillager(other));
}

// ---- Its rubble

std::span<const Field> ReservoirDamRubble::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(ReservoirDamRubble, "reservoir", reservoir)};
    return fields;
}

std::string ReservoirDamRubble::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    if (VillagerInteractingCount() >= 2)
        return Refused(refusal, "eTooManyInteractionThe");
    // No wheel gives the plan for the first, one wheel the plan for the second, and from two on
    // there is nothing left to build.
    const int built = reservoir ? reservoir->GetWheelBuilt() : 0;
    return built < 1 ? "reservoirBuildWheel1" : built < 2 ? "reservoirBuildWheel2" : Confused(refusal);
}

// ---- Ore

std::span<const Field> ReservoirOre::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(ReservoirOre, "reservoir", reservoir), FIELD(ReservoirOre, "anvil", anvil)};
    return fields;
}

// One piece or none. It is gone while the anvil has ore as well as after the ore has been used.
int ReservoirOre::Holds(const std::string& thing) const
{
    return thing == "orepiece" && reservoir && reservoir->GetHasOre() && !reservoir->GetHasOreUsed() && !(anvil && anvil->GetHasOre());
}

void ReservoirOre::UpdateState()
{
    const bool isShown = Keeps("orepiece");
    if (mySprite)
        mySprite->SetEnabled(isShown);
    // SubUpdate calls this again and again, so usability is touched only when it differs from what
    // is shown.
    if (isShown != isPointOfInterest)
        SetUsable(isShown);
}

std::string ReservoirOre::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    return Keeps("orepiece") ? "reservoirOreAnvil" : Confused(refusal);
}

// ---- Wood

std::span<const Field> ReservoirWood::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(ReservoirWood, "reservoir", reservoir), FIELD(ReservoirWood, "scienceBoard", scienceBoard)};
    return fields;
}

std::span<const Taking> ReservoirWood::Takings() const
{
    // Logs from any of the three piles count alike: each row shares the same demand and the same
    // handler.
    static constexpr Taking rows[] = {
        Takes<&ReservoirWood::WoodWanted, &ReservoirWood::Stack>("reservoirpile1"),
        Takes<&ReservoirWood::WoodWanted, &ReservoirWood::Stack>("reservoirpile2"),
        Takes<&ReservoirWood::WoodWanted, &ReservoirWood::Stack>("reservoirpile3"),
    };
    return rows;
}

int ReservoirWood::WoodWanted() const { return reservoir && !reservoir->GetDamBuilt() ? reservoir->GetWoodNeededToFix() : 0; }

std::string ReservoirWood::Introduction() const
{
    // Asks for a plan only to get at the refusal, and drops the plan. Passing no villager works
    // because DecidePlan here ignores it. No reason means that the dam can be built, and then the
    // general introduction is used.
    Refusal missing;
    DecidePlan(nullptr, missing);
    return missing.reason.empty() ? InteractiveObject::Introduction() : Utils::Localize(missing.reason);
}

void ReservoirWood::Stack() { reservoir->HandleWoodPile(); }

// The dam takes all of it at once.
int ReservoirWood::Holds(const std::string& thing) const
{
    return thing == stack && reservoir && !reservoir->GetDamBuilt() && reservoir->GetWoodNeededToFix() == 0;
}

bool ReservoirWood::IsOnItsWay() const { return Away(stack) > 0; }

void ReservoirWood::UpdateState()
{
    // The reservoir holds the references to the piled wood, so it does the redrawing.
    if (reservoir)
        reservoir->UpdateState();
}

// The plans on the science board come first, so without them nobody is told about missing logs.
// With 2 logs missing the answer is a refusal, with 0 it is the building plan.
std::string ReservoirWood::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    if (!scienceBoard || !scienceBoard->GetHasWaterOilPlansCompleted())
        return Refused(refusal, "reservoirNeedPlans");
    if (!reservoir || reservoir->GetDamBuilt())
        return Confused(refusal);
    return reservoir->GetWoodNeededToFix() > 0 ? Refused(refusal, "reservoirNeedsLogs") : "reservoireBuildDam";
}
