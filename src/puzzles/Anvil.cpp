#include "puzzles/Anvil.h"

#include "buildings/ScienceBoard.h"
#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "persistence/GameSave.h"
#include "persistence/QuestSaves.h"
#include "puzzles/QuestItems.h"
#include "puzzles/Reservoir.h"
#include "puzzles/StatueBase.h"
#include "puzzles/WaterWheel.h"
#include "villagers/Villager.h"

REGISTER_COMPONENT(Anvil);

namespace
{
constexpr const char *bucket = "forgebucket_resource", *metal = "metal_resource", *ore = "ore_resource";
constexpr const char *centre = "waterWheelCenterPiece", *nugget = "goldnugget", *leadPipe = "leadpipe";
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

void Anvil::UpdateState()
{
    SetShown(lavaDrop, save->hasLavaDrop);
    SetShown(metalPiece, save->hasMetal);
    SetShown(goldNuggets, GetHasGoldNugget());
    SetShown(orePiece, GetHasOre());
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
bool Anvil::ArePinsMissing() const { return reservoir && reservoir->GetPinsInstalled() < reservoir->GetWheelBuilt(); }

bool Anvil::IsCentreWanted() const
{
    const WaterWheelStates state = waterWheel ? waterWheel->GetState() : WaterWheelStates::WaterBlocked;
    return (state == WaterWheelStates::BaseBuilt || state == WaterWheelStates::OneCenterPiece) && scienceBoard && scienceBoard->GetWaterWheelCompleted();
}

bool Anvil::IsLavaWanted() const
{
    const bool isOrePending = GetHasOre() && reservoir && !reservoir->GetHasOreUsed();
    const bool isGoldWanted = GetHasGoldNugget() && yellowStatue && yellowStatue->GetRevealed() && !yellowStatue->GetPartA();
    return IsCentreWanted() || isOrePending || ArePinsMissing() || isGoldWanted;
}

bool Anvil::IsAnyCarried(std::initializer_list<const char*> items) const
{
    return std::any_of(items.begin(), items.end(), [this](const char* item) { return VillagerInteractingIsCarrying(item); });
}

bool Anvil::MeetsCraftedObjectRequirement(Villager*, const std::string& item, std::string& message, bool defaultTrue)
{
    message.clear();
    if (item == bucket)
        return !save->hasLavaDrop && IsLavaWanted() && !IsAnyCarried({bucket, centre, leadPipe, nugget});
    if (item == metal)
        return !save->hasMetal && (IsCentreWanted() || ArePinsMissing()) && !IsAnyCarried({metal, centre, leadPipe, nugget});
    if (item == ore && !GetHasOre() && reservoir && reservoir->GetBaseBuilt() && !reservoir->GetHasLeadPipe())
        return !IsAnyCarried({ore, leadPipe});
    return defaultTrue;
}

// ---- Villagers

void Anvil::HandleGive(Villager*, const std::string& item)
{
    if (item == bucket)
        save->hasLavaDrop = true;
    else if (item == metal)
        save->hasMetal = true;
    else if (item == "goldnuggets")
        save->hasGoldNuggets = true;
    else if (item == "orepiece")
        save->hasOre = true;
    else
        return;
    Change();
    if (GetHasOre() && reservoir)
        reservoir->UpdateState();
}

std::string Anvil::DecidePlan(Villager* source, Refusal& refusal, bool)
{
    refusal = {};
    if (!source)
        return {};
    if (!source->IsCarryingObjects())
        return DecideForging(refusal);
    if (source->HasCarryingObject(bucket))
        return "anvilGiveForge";
    if (source->HasCarryingObject(metal))
        return "anvilGiveMetal";
    if (source->HasCarryingObject(ore))
        return "reservoirOreAnvil";
    refusal = {"anvilNothingToUse", "bad_action"};
    return {};
}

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
    if (!save->hasMetal)
        return refuse(hasLava ? "anvilNoMetal" : GetHasGoldNugget() ? "anvilNoForgeBucket" : "anvilNothingToUse");
    if (!hasLava)
        return refuse("anvilNoForgeBucket");
    if (ArePinsMissing())
    {
        if (VillagerInteractingCount() > 1)
            return refuse("eTooManyInteractionThe");
        const int pins = reservoir->GetPinsInstalled();
        return pins == 0 ? "reservoirPinWheel1" : pins == 1 ? "reservoirPinWheel2" : refuse("anvilNothingToUse");
    }
    const WaterWheelStates state = waterWheel ? waterWheel->GetState() : WaterWheelStates::WaterBlocked;
    return state == WaterWheelStates::WaterBlocked || state == WaterWheelStates::WoodOrganized ? refuse("anvilNoWheelBase") : "anvilBuildWaterwheelCenter";
}

bool Anvil::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    if (!villager || villager->IsCarryingObjects())
        return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
    const bool isPipe = IsLeadPipeNext() && !(reservoir && reservoir->GetHasLeadPipe());
    const bool isPin = save->hasMetal && save->hasLavaDrop && ArePinsMissing();
    if ((isPipe || isPin) && villager->SkillConstruction() < GameSettings::adeptSkillLevel)
        return Refuse(villager, failure, "constructionSkill", "eSayNotEnoughConstructionSkill");
    if (isPipe && GameSave::GetResearchState(SkillType::crafting) < 5)
        return Refuse(villager, failure, "craftingTech", "eSayNotEnoughCraftingTech");
    if (isPipe && GameSave::GetResearchState(SkillType::research) <= 4)
        return Refuse(villager, failure, "researchTech", "eSayNotEnoughResearchTech");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

bool Anvil::AdvanceState(Villager* source)
{
    if (!source)
        return true;
    if (source->IsDoingPlan("anvilBuildWaterwheelCenter") || source->IsDoingPlan("reservoirPinWheel1") || source->IsDoingPlan("reservoirPinWheel2"))
        save->hasMetal = false;
    else if (source->IsDoingPlan("anvilBuildGoldNugget"))
        save->hasGoldNuggets = false;
    save->hasLavaDrop = save->hasOre = false;
    Change();
    return true;
}

// ---- Given up

void Anvil::TakeBackGold()
{
    if (std::exchange(save->hasGoldNuggets, false) && goldpan)
        goldpan->ReturnedGold();
}

void Anvil::TakeBackMetal()
{
    if (std::exchange(save->hasMetal, false))
        GameSave::GainItem(metal, "resource", 1);
}

void Anvil::TakeBackOre()
{
    if (std::exchange(save->hasOre, false) && reservoir)
        reservoir->ReturnOre();
}

void Anvil::InteractionAborted(InteractiveObject* other)
{
    const Villager* villager = dynamic_cast<Villager*>(other);
    if (!villager)
        return;
    if (villager->HasCarryingObject(centre))
    {
        TakeBackGold();
        TakeBackOre();
        save->hasMetal = true;
    }
    else if (villager->HasCarryingObject(nugget))
    {
        TakeBackMetal();
        TakeBackOre();
        save->hasGoldNuggets = true;
    }
    else if (villager->HasCarryingObject(leadPipe))
    {
        TakeBackGold();
        TakeBackMetal();
        save->hasOre = true;
    }
    else
        return;
    save->hasLavaDrop = true;
    Change();
}
