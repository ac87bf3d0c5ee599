/*
 * Takes in lava and materials as flags in the save, chooses what a villager can forge from them,
 * and clears the flags once the product has arrived. Takings names IsWanted to judge what is
 * brought and Add to store it; DecidePlan and State both rest on DecideForging, so the state shown
 * and the plan agree. The reservoir, water wheel, statue and science board tell which products are
 * still needed. While a product is on its way its flags stay set, and IsForgedAway blocks further
 * forging.
 */
#include "puzzles/Anvil.h"

#include "buildings/ScienceBoard.h"
#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/QuestSaves.h"
#include "puzzles/QuestItems.h"
#include "puzzles/Reservoir.h"
#include "puzzles/StatueBase.h"
#include "puzzles/WaterWheel.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/Taking.h"

REGISTER_COMPONENT(Anvil);

namespace
{
constexpr const char *bucket = "forgebucket_resource", *metal = "metal_resource", *ore = "ore_resource";
constexpr const char *centre = "waterWheelCenterPiece", *nugget = "goldnugget", *leadPipe = "leadpipe", *pin = "pin";
}

std::span<const Field> Anvil::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(Anvil, "lavaDrop", lavaDrop),
        FIELD(Anvil, "metalPiece", metalPiece),
        FIELD(Anvil, "goldNuggets", goldNuggets),
        FIELD(Anvil, "orePiece", orePiece),
        FIELD(Anvil, "scienceBoard", scienceBoard),
        FIELD(Anvil, "waterWheel", waterWheel),
        FIELD(Anvil, "goldpan", goldpan),
        FIELD(Anvil, "yellowStatue", yellowStatue),
        FIELD(Anvil, "reservoir", reservoir),
    };
    return fields;
}

void Anvil::OnSaveLoaded()
{
    UpdateState();
}

bool Anvil::GetHasGoldNugget() const { return save->hasGoldNuggets; }
bool Anvil::GetHasOre() const { return save->hasOre; }

// A material is hidden while its own product is on its way, the lava while any of the four is.
// With a pin away, lava and metal vanish but ore and gold still show.
void Anvil::UpdateState()
{
    const int wheels = Away(centre) + Away(pin);
    SetShown(lavaDrop, save->hasLavaDrop && !IsForgedAway());
    SetShown(metalPiece, save->hasMetal && wheels == 0);
    SetShown(goldNuggets, GetHasGoldNugget() && Away(nugget) == 0);
    SetShown(orePiece, GetHasOre() && Away(leadPipe) == 0);
    if (goldpan)
        goldpan->UpdateState();
}

void Anvil::Change()
{
    Save();
    UpdateState();
}

// ---- What is wanted now

bool Anvil::IsLeadPipeNext() const { return GetHasOre() && save->hasLavaDrop; }
// Each built wheel needs one pin: with 2 wheels and 1 pin this is true.
bool Anvil::ArePinsMissing() const { return reservoir && reservoir->GetPinsInstalled() < reservoir->GetWheelBuilt(); }

bool Anvil::IsCentreWanted() const
{
    const WaterWheelStates state = waterWheel ? waterWheel->GetState() : WaterWheelStates::WaterBlocked;
    return (state == WaterWheelStates::BaseBuilt || state == WaterWheelStates::OneCenterPiece) && scienceBoard && scienceBoard->GetWaterWheelCompleted();
}

bool Anvil::IsLavaWanted() const
{
    // Lava is accepted only when something can use it, so ore counts until the reservoir has used
    // it, and gold only once the yellow statue is revealed and GetPartA is still false.
    const bool isOrePending = GetHasOre() && reservoir && !reservoir->GetHasOreUsed();
    const bool isGoldWanted = GetHasGoldNugget() && yellowStatue && yellowStatue->GetRevealed() && !yellowStatue->GetPartA();
    return IsCentreWanted() || isOrePending || ArePinsMissing() || isGoldWanted;
}

// Once something lies on it, it tells what else is needed.
std::string Anvil::State() const
{
    if (IsForgedAway() || (!save->hasLavaDrop && !save->hasMetal && !GetHasGoldNugget() && !GetHasOre()))
        return {};
    Refusal missing;
    // An empty plan means a refusal, and its reason serves as the state: lava alone gives
    // anvilNoMetal.
    return DecideForging(missing).empty() ? missing.reason : "anvilReady";
}

// ---- Villagers

std::span<const Taking> Anvil::Takings() const
{
    static constexpr Taking rows[] = {
        Takes<&Anvil::IsWanted, &Anvil::Add>(bucket, "anvilGive"),
        Takes<&Anvil::IsWanted, &Anvil::Add>(metal, "anvilGive").EverMore(),
        Takes<&Anvil::IsWanted, &Anvil::Add>(ore, "anvilGive"),
        Takes<&Anvil::IsWanted, &Anvil::Add>("orepiece"),
        Takes<&Anvil::IsWanted, &Anvil::Add>("goldnuggets"),
    };
    return rows;
}

bool Anvil::IsWanted(const std::string& item) const
{
    if (item == bucket)
        return !save->hasLavaDrop && IsLavaWanted();
    if (item == metal)
        return !save->hasMetal && (IsCentreWanted() || ArePinsMissing());
    if (item == "goldnuggets")
        return !GetHasGoldNugget();
    // Both ore names, ore_resource and orepiece, come here; the reservoir must have its base and
    // still be without a lead pipe.
    return !GetHasOre() && reservoir && reservoir->GetBaseBuilt() && !reservoir->GetHasLeadPipe();
}

// A name that matches none of the tests counts as ore, so a new kind of item needs its own case
// here and in IsWanted.
void Anvil::Add(const std::string& item)
{
    (item == bucket ? save->hasLavaDrop : item == metal ? save->hasMetal : item == "goldnuggets" ? save->hasGoldNuggets : save->hasOre) = true;
    Change();
    if (GetHasOre() && reservoir)
        reservoir->UpdateState();
}

// ---- What is forged

bool Anvil::IsForgedAway() const { return Away(centre) + Away(pin) + Away(nugget) + Away(leadPipe) > 0; }

// What isn't a nugget or lead pipe is taken to be made of metal, and without lava nothing is held.
int Anvil::Holds(const std::string& thing) const
{
    const bool hasMaterial = thing == nugget ? GetHasGoldNugget() : thing == leadPipe ? GetHasOre() : save->hasMetal;
    return hasMaterial && save->hasLavaDrop;
}

// Only this product's material is used up along with the lava: a pin that arrives takes the metal
// and leaves ore and gold.
void Anvil::HandleArrived(const std::string& thing)
{
    (thing == nugget ? save->hasGoldNuggets : thing == leadPipe ? save->hasOre : save->hasMetal) = false;
    save->hasLavaDrop = false;
    if (thing == nugget && goldpan)
        goldpan->HandleGoldUsed();
    Save();
}

std::string Anvil::DecidePlan(const Villager* source, Refusal& refusal) const
{
    refusal = {};
    if (source && !HasFullHands(source) && !IsForgedAway())
        return DecideForging(refusal);
    refusal = IsForgedAway() ? Refusal{"eTooManyInteractionThe", "bad_action"} : Refusal{"anvilNothingToUse", "bad_action"};
    return {};
}

// The order decides between materials: ore with lava goes first, then gold, then metal. With ore,
// gold and lava but no reservoir base the answer is a refusal, not the nugget.
std::string Anvil::DecideForging(Refusal& refusal) const
{
    const auto refuse = [&refusal](const char* reason) {
        refusal = {reason, "bad_action"};
        return std::string();
    };
    const bool hasLava = save->hasLavaDrop;
    if (IsLeadPipeNext())
        return reservoir && reservoir->GetBaseBuilt() ? "anvilBuildLeadPipe" : refuse("reservoirNeedsToBeBuilt");
    if (GetHasGoldNugget() && hasLava)
        return "anvilBuildGoldNugget";
    // Lava without metal asks for metal. Gold or ore without lava asks for lava if it has a use;
    // gold alone, with the statue not yet revealed and nothing else wanting lava, gives
    // anvilGoldWaits.
    if (!save->hasMetal)
        return refuse(hasLava                         ? "anvilNoMetal"
                : !GetHasGoldNugget() && !GetHasOre() ? "anvilNothingToUse"
                : IsLavaWanted()                      ? "anvilNoForgeBucket"
                                                      : "anvilGoldWaits");
    if (!hasLava)
        return refuse("anvilNoForgeBucket");
    if (ArePinsMissing())
    {
        if (VillagerInteractingCount() > 1)
            return refuse("eTooManyInteractionThe");
        // ArePinsMissing has made sure that there is a reservoir. With no pin yet the first pin
        // wheel is next, with one the second; beyond that it refuses.
        const int pins = reservoir->GetPinsInstalled();
        return pins == 0 ? "reservoirPinWheel1" : pins == 1 ? "reservoirPinWheel2" : refuse("anvilNothingToUse");
    }
    const WaterWheelStates state = waterWheel ? waterWheel->GetState() : WaterWheelStates::WaterBlocked;
    return state == WaterWheelStates::WaterBlocked || state == WaterWheelStates::WoodOrganized ? refuse("anvilNoWheelBase") : "anvilBuildWaterwheelCenter";
}

bool Anvil::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    // Full hands can't forge, as DecidePlan refuses them, so the forging skills aren't asked for.
    if (!villager || HasFullHands(villager))
        return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
    const bool isPipe = IsLeadPipeNext() && !(reservoir && reservoir->GetHasLeadPipe());
    const bool isPin = save->hasMetal && save->hasLavaDrop && ArePinsMissing();
    if ((isPipe || isPin) && SkillOf(villager, SkillType::construction) < GameSettings::adeptSkillLevel)
        return Refuse(villager, failure, "constructionSkill", "eSayNotEnoughConstructionSkill");
    if (isPipe && GameSave::GetResearchState(SkillType::crafting) < 5)
        return Refuse(villager, failure, "craftingTech", "eSayNotEnoughCraftingTech");
    // The pipe needs level 5 in both techs: crafting 5 with research 4 fails here.
    if (isPipe && GameSave::GetResearchState(SkillType::research) <= 4)
        return Refuse(villager, failure, "researchTech", "eSayNotEnoughResearchTech");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}
