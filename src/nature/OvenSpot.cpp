#include "nature/OvenSpot.h"

#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "nature/DinnerTable.h"
#include "nature/Gathering.h"
#include "persistence/NatureSaves.h"
#include "puzzles/KrakenGarden.h"
#include "villagers/Villager.h"

REGISTER_COMPONENT(OvenSpot);

namespace
{
constexpr const char* clay = "clay_resource";
constexpr const char* softPot = "softpot_resource";
}

std::span<const Field> OvenSpot::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(OvenSpot, "spriteName", spriteName),
        FIELD(OvenSpot, "smokeHolder", smokeHolder),
        FIELD(OvenSpot, "table", table),
        FIELD(OvenSpot, "krakenGarden", krakenGarden),
    };
    return fields;
}

std::span<const Reading> OvenSpot::Readings()
{
    static constexpr Reading readings[] = {
        READING(OvenSpot, "hot", GetFurnaceHot),
        READING(OvenSpot, "loaded", GetFurnaceLoaded),
        READING(OvenSpot, "item", GetLoadedItem),
        READING(OvenSpot, "result", GetResultItem),
        READING(OvenSpot, "time left", GetTimeUntilReady),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void OvenSpot::OnSaveLoaded()
{
    UpdateState();
}

bool OvenSpot::GetFurnaceHot() const { return save->hot; }
std::string OvenSpot::GetLoadedItem() const { return save->item; }
std::string OvenSpot::GetResultItem() const { return save->result; }

float OvenSpot::GetTimeUntilReady() const
{
    return Growth{save->started, save->time}.TimeLeft();
}

void OvenSpot::UpdateState()
{
    const bool isBaked = GetTimeUntilReady() < 0, isEmpty = !GetFurnaceLoaded() || carryingItem;
    SetShown(smokeHolder, !isEmpty && !isBaked);
    if (mySprite)
        mySprite->sprite = spriteName + (!isEmpty ? isBaked ? "Cooked" : "Cooking" : GetFurnaceHot() && !carryingItem ? "Hot" : "Empty");
}

void OvenSpot::TouchStart(GameInputControl* handler)
{
    if (GetFurnaceLoaded())
    {
        const float left = GetTimeUntilReady();
        Report(left < 0 ? Utils::Localize("Cooking_Done") : Utils::Localize("Cooking_ReadyIn", {Utils::SecondsToString(static_cast<int>(left))}));
    }
    InteractiveObject::TouchStart(handler);
}

// ---- Work

void OvenSpot::HandleGive(Villager* source, const std::string& item)
{
    const bool heats = item == "heatingrock", isPie = item == "uncooked_pie", isClay = item == clay;
    if (!heats && !isPie && !isClay)
        return;
    if (GetFurnaceLoaded() || GetFurnaceHot() == heats)
    {
        if (source)
        {
            source->SetIdlePlan("confused", true);
            source->ShowBubble("bad_action");
        }
        return;
    }
    if (heats)
    {
        save->hot = true;
        Save();
        UpdateState();
    }
    else
        Load(item, isClay ? softPot : table ? table->GetPieToCook() : "cooked_pie");
}

void OvenSpot::Load(const std::string& item, const std::string& result)
{
    save->item = item;
    save->result = result;
    save->started = GameSystem::GetVillageDateTime();
    save->time = Gathering::DrawGrowingTime(properties.get());
    save->hot = false;
    Save();
    UpdateState();
    if (table)
        table->UpdateState();
}

std::string OvenSpot::DecidePlan(Villager* source, Refusal& refusal, bool)
{
    refusal = {};
    if (GetTimeUntilReady() < 0)
    {
        static constexpr std::pair<std::string_view, const char*> plans[] = {
            {"cooked_pie", "oven-cookedPie"}, {"fish_pie", "oven-cookedFishPie"}, {softPot, "oven-cookedSoftPot"}};
        for (const auto& [result, plan] : plans)
            if (result == GetResultItem())
                return plan;
        return {};
    }
    if (GetFurnaceLoaded())
        refusal = {GetResultItem() == "cooked_pie" ? "ePieNotReady" : "eOvenNotReady", "clock"};
    else if (!GetFurnaceHot())
        refusal = {"eOvenNeedHeat", "bad_action"};
    else if (source && source->HasCarryingObject(clay))
        return "ovenGiveClay";
    else
        refusal = {"eOvenEmpty", "bad_action"};
    return {};
}

bool OvenSpot::InteractWithObject(Vector3 place, InteractiveObject* other, bool userInteraction)
{
    return VillagerInteractingCount() == 0 && InteractiveObject::InteractWithObject(place, other, userInteraction);
}

void OvenSpot::InteractionAborted(InteractiveObject*)
{
    if (std::exchange(carryingItem, false))
        UpdateState();
}

bool OvenSpot::MeetsCraftedObjectRequirement(Villager*, const std::string& item, std::string& message, bool)
{
    constexpr int potsNeeded = 4;
    message.clear();
    return item == clay && krakenGarden && krakenGarden->BaseBuilt() && krakenGarden->GetClayPotsPlaced() < potsNeeded;
}

bool OvenSpot::AdvanceState(Villager*)
{
    if (!GetFurnaceLoaded() || GetTimeUntilReady() > 0)
        return true;
    if (std::exchange(carryingItem, true))
    {
        save->item.clear();
        save->result.clear();
        save->started = {};
        save->time = 0;
        carryingItem = false;
        Save();
    }
    UpdateState();
    return true;
}
