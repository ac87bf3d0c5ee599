/*
 * Runs an oven through a saved cycle: cold, hot, baking, baked, carried off and cold again.
 * IsWanted decides what may go in, and Load writes the item, its result and the baking time into
 * the record. The picture, the touch report, Holds and DecidePlan all work out the state from that
 * record and the time left. HandleArrived empties it when the result has reached its goal; until
 * then IsWanted turns everything down.
 */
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
#include "puzzles/QuestCreatures.h"
#include "world/Taking.h"

REGISTER_COMPONENT(OvenSpot);

namespace
{
constexpr const char* clay = "clay_resource";
constexpr const char* softPot = "softpot_resource";
constexpr const char* heatingRock = "heatingrock";
}

std::span<const Field> OvenSpot::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(OvenSpot, "spriteName", spriteName),
        FIELD(OvenSpot, "smokeHolder", smokeHolder),
        FIELD(OvenSpot, "table", table),
        FIELD(OvenSpot, "krakenGarden", krakenGarden),
        FIELD(OvenSpot, "bear", bear),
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
    // Done means strictly below 0. A result that is being carried counts as empty here, so the
    // smoke and the picture of the food go, although the record still holds it.
    const bool isBaked = GetTimeUntilReady() < 0, isEmpty = !GetFurnaceLoaded() || IsTakenOut();
    SetShown(smokeHolder, !isEmpty && !isBaked);
    if (mySprite)
        mySprite->sprite = spriteName + (!isEmpty ? isBaked ? "Cooked" : "Cooking" : GetFurnaceHot() ? "Hot" : "Empty");
}

std::string OvenSpot::State() const
{
    const std::string why = WhyNoWork();
    return why.empty() ? "Cooking_Done" : why;
}

void OvenSpot::TouchStart(GameInputControl* handler)
{
    if (GetFurnaceLoaded())
    {
        // The report cuts off the fraction: 59.8 seconds left read as 59.
        const float left = GetTimeUntilReady();
        Report(left < 0 ? Utils::Localize("Cooking_Done") : Utils::Localize("Cooking_ReadyIn", {Utils::SecondsToString(static_cast<int>(left))}));
    }
    InteractiveObject::TouchStart(handler);
}

// ---- Work

std::span<const Taking> OvenSpot::Takings() const
{
    // Each row pairs IsWanted with Load, which checks nothing itself and would overwrite a running
    // bake.
    static constexpr Taking rows[] = {
        Takes<&OvenSpot::IsWanted, &OvenSpot::Load>(heatingRock),
        Takes<&OvenSpot::IsWanted, &OvenSpot::Load>(clay, "ovenGiveClay"),
        Takes<&OvenSpot::IsWanted, &OvenSpot::Load>("uncooked_pie"),
    };
    return rows;
}

bool OvenSpot::ArePotsWanted() const
{
    // Clay has no use without a garden, before its base is built, or once enough pots stand there.
    return krakenGarden && krakenGarden->BaseBuilt() && krakenGarden->GetClayPotsPlaced() < KrakenGarden::ClayPotsRequired;
}

// Clay goes here even while it is cold: who brings it learns that it wants heat.
bool OvenSpot::MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message)
{
    return InteractiveObject::MeetsCraftedObjectRequirement(villager, item, message) || (item == clay && !GetFurnaceLoaded() && !GetFurnaceHot() && ArePotsWanted());
}

// First a hot stone, then something to bake.
bool OvenSpot::IsWanted(const std::string& item) const
{
    if (item == clay && !ArePotsWanted())
        return false;
    // The two sides match for a stone in a cold oven and for anything else in a hot one. A second
    // stone compares true with false and is refused.
    return !GetFurnaceLoaded() && GetFurnaceHot() == (item != heatingRock);
}

// Gives 1 or 0. It stays 1 while the result is carried, since the record is cleared on arrival and
// not on taking.
int OvenSpot::Holds(const std::string& thing) const { return GetFurnaceLoaded() && GetTimeUntilReady() < 0 && thing == GetResultItem(); }

void OvenSpot::HandleArrived(const std::string&)
{
    // The item marks the oven as loaded, so clearing it is what lets a new stone in. The start and
    // the time go too, or the old bake would still count as done.
    save->item.clear();
    save->result.clear();
    save->started = {};
    save->time = 0;
    Save();
}

void OvenSpot::Load(const std::string& item)
{
    // Anything but a stone makes this false, so a load uses up the heat and the next one needs a
    // new stone.
    save->hot = item == heatingRock;
    if (!save->hot)
    {
        save->item = item;
        // Clay becomes the soft pot whatever the table says. For a pie the table chooses, and
        // without a table it is cooked_pie.
        save->result = item == clay ? softPot : table ? table->GetPieToCook() : "cooked_pie";
        save->started = GameSystem::GetVillageDateTime();
        save->time = Gathering::DrawGrowingTime(properties.get());
    }
    Save();
    UpdateState();
}

std::string OvenSpot::DecidePlan(const Villager*, Refusal& refusal) const
{
    // Each way out gives either a plan with an empty refusal, or an empty plan with a reason and
    // an icon.
    refusal = {};
    if (Keeps(GetResultItem()))
    {
        // A bear gets its pie even while the next one lies on the table.
        if (GetResultItem() == "fish_pie")
            return bear && bear->Wants("fish_pie") > 0 && table && table->Wants("fish_pie") == 0 ? "oven-fishPieForBear" : "oven-cookedFishPie";
        return GetResultItem() == softPot ? "oven-cookedSoftPot" : "oven-cookedPie";
    }
    if (GetFurnaceLoaded())
        refusal = {GetResultItem() == "cooked_pie" ? "ePieNotReady" : "eOvenNotReady", "clock"};
    else
        refusal = {GetFurnaceHot() ? "eOvenEmpty" : "eOvenNeedHeat", "bad_action"};
    return {};
}

bool OvenSpot::InteractWithObject(Vector3 place, InteractiveObject* other, bool userInteraction)
{
    // The count is tested first, so while a villager is at work here, no other interaction reaches
    // the base class.
    return VillagerInteractingCount() == 0 && InteractiveObject::InteractWithObject(place, other, userInteraction);
}
