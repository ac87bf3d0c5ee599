/*
 * Decides which goods the store shows and what stands against buying one. Thing reduces a good to
 * one name, and RuleFor finds the table row whose beginning fits it. IsShown uses the row's class,
 * WhyNot its function and then the general checks on ownership, room and beds. Reasons are text
 * keys; an empty string or null means that nothing stands in the way. What the player owns is
 * counted in the server's inventory.
 */
#include "store/GoodRules.h"

#include "data/CollectibleDefinitions.h"
#include "data/DataStorage.h"
#include "data/GameSettings.h"
#include "data/StoreItemDefinition.h"
#include "engine/core/Component.h"
#include "engine/text/PlainText.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

#include <algorithm>

namespace
{
int Count(const std::string& thing) { return GameSave::GetServerInventoryItemCount(thing); }

// Totems that were found or won leave room for as many bought ones.
int NotBought(const std::string& totem)
{
    if (totem != "Totem5")
        return 0;
    // The present from the calendar counts as one, and so does each completed collection that
    // brings this totem: with two such collections it is 3.
    return static_cast<int>(GameSave::HasTriggeredOnce("DailyRewardsTotem"))
        + static_cast<int>(std::ranges::count_if(DataStorage::CollectibleCollections(),
            [&](const auto& collection) { return collection->totem == totem && GameSave::HasTriggeredOnce(collection->id); }));
}

// With a limit of 4 and 3 totems not bought, 6 owned ones count as 3 and another may be bought; 7
// count as 4 and are enough. A totem outside the list has no limit.
const char* WhyNoTotem(const std::string& totem)
{
    const struct
    {
        std::string_view totem;
        int most;
    } limits[] = {{"Totem1", GameSettings::totem1Max}, {"Totem2", GameSettings::totem2Max}, {"Totem3", GameSettings::totem3Max},
        {"Totem4", GameSettings::totem4Max}, {"Totem5", GameSettings::totem5Max}};
    for (const auto& limit : limits)
        if (limit.totem == totem && Count(totem) - NotBought(totem) >= limit.most)
            return "Store_EnoughTotems";
    return nullptr;
}

// The three sizes share one place: owning any of them rules out the others too.
const char* WhyNoGenerator(const std::string&)
{
    const bool hasOne = Count("LavastoneGeneratorSmall") + Count("LavastoneGeneratorMedium") + Count("LavastoneGeneratorBig") > 0;
    if (hasOne)
        return "Store_OneVolcano";
    return VillageInPlay::IsSurvival() ? "Store_VolcanoAtHome" : nullptr;
}

// A potion is refused while it would have no effect. The manager is checked first because the
// questions below need it; a potion not named here only needs a village.
const char* WhyNoPotion(const std::string& potion)
{
    VillagerManager* people = VillagerManager::Instance();
    if (!people)
        return "Store_OnlyInVillage";
    if (potion == "PotionHealth" && people->AllVillagersAtMaxHealth())
        return "Store_NobodyTired";
    if (potion == "PotionAging" && !people->AnyChildVillagers())
        return "Store_NoChildren";
    if (potion == "PotionCuring" && !people->GetRandomSickVillager(nullptr))
        return "Store_NobodySick";
    return potion == "PotionGather" && !Island::AnyGatherableResourcesRegenerating() ? "Store_NothingGrows" : nullptr;
}

const char* WhyNoPet(const std::string& pet) { return Count(pet) > 0 ? "Store_Owned" : nullptr; }

// The first fitting row wins, so a longer name must stand before its own beginning: with
// "FlyingSquirrel" first, the tree would be taken for a squirrel.
const struct Rule
{
    std::string_view thing;  // how its name begins
    const char* objectClass; // that lives on the island; none: nothing does
    const char* (*whyNot)(const std::string& thing);
    const char* objectName = nullptr; // there; none: the thing's own in small letters
} rules[] = {
    {"Totem", "TotemManager", WhyNoTotem},
    {"FlyingSquirrelTree", "FlyingSquirrelTree", WhyNoPet},
    {"FlyingSquirrel", "FlyingSquirrel", WhyNoPet},
    {"LavastoneGenerator", "LavastoneGenerator", WhyNoGenerator},
    {"Heron", "HeronEntity", WhyNoPet},
    {"Lemur", "LemurEntity", WhyNoPet},
    {"Tube", "Tube", WhyNoPet, "tube"},
    {"Potion", nullptr, WhyNoPotion},
};

// Null means that no special rule applies, which callers have to allow for.
const Rule* RuleFor(const std::string& thing)
{
    const auto rule = std::ranges::find_if(rules, [&](const Rule& row) { return thing.starts_with(row.thing); });
    return rule == std::end(rules) ? nullptr : rule;
}

// Squirrels come one after the other, and who has moved in isn't shown any more.
bool IsNextSquirrel(const std::string& squirrel)
{
    static const std::string family[] = {
        "FlyingSquirrel1", "FlyingSquirrel2", "FlyingSquirrel3", "FlyingSquirrel4", "FlyingSquirrel5", "FlyingSquirrel6"};
    const auto place = std::ranges::find(family, squirrel);
    // Who owns squirrels 1 and 2 is shown only 3. The first has none before it, so it is tested
    // before the step back, which would leave the array. Things outside the family pass.
    return place == std::end(family) || (Count(squirrel) == 0 && (place == family || Count(*(place - 1)) > 0));
}
}

// The awarded item comes first, then the first of the item rewards, then the good's own id. The
// result refers into the good, which must outlive it.
const std::string& GoodRules::Thing(const StoreItemDefinition& good)
{
    if (!good.awardItem.empty())
        return good.awardItem;
    return good.itemRewards.empty() ? good.id : good.itemRewards.front();
}

// Every thing that begins with "Tube" shares the object "tube"; "Lemur2" would give "lemur2".
std::string GoodRules::ObjectName(const StoreItemDefinition& good)
{
    const Rule* rule = RuleFor(Thing(good));
    return rule && rule->objectName ? rule->objectName : ToLower(Thing(good));
}

// Names the good that has to be bought first, or nothing if none is needed or it is already owned.
std::string GoodRules::WhatElse(const StoreItemDefinition& good)
{
    return good.prereqPurchase.empty() || Count(good.prereqPurchase) > 0 ? "" : good.prereqPurchase;
}

bool GoodRules::IsShown(const StoreItemDefinition& good)
{
    const std::string& thing = Thing(good);
    const Rule* rule = RuleFor(thing);
    // A thing whose class isn't registered with the engine couldn't appear on the island, so it
    // stays hidden. Goods without a rule or a class skip this test.
    return (!rule || !rule->objectClass || ComponentType::Find(rule->objectClass)) && IsNextSquirrel(thing);
}

// The first reason found is the one given, so a thing's own rule goes before the general checks.
std::string GoodRules::WhyNot(const StoreItemDefinition& good)
{
    const std::string& thing = Thing(good);
    const Rule* rule = RuleFor(thing);
    if (const char* reason = rule ? rule->whyNot(thing) : nullptr)
        return reason;
    // Catches single goods that have no rule of their own, and those whose rule had no objection.
    if (!good.consumable && Count(thing) > 0)
        return "Store_Owned";
    // What doesn't fit into the village would be paid for and lost.
    if (std::ranges::any_of(good.rewards, [](const auto& reward) { return reward.second > GameSave::RoomForCurrency(reward.first); }))
        return "Store_NoRoom";
    const bool bringsPeople = std::ranges::any_of(good.bonus, [](const std::string& bonus) { return bonus.find("villagers^") != std::string::npos; });
    // Exists is asked before Instance is used; outside a village there is no manager to ask for
    // beds.
    if (bringsPeople && (!VillagerManager::Exists() || VillagerManager::Instance()->RoomForVillagers() <= 0))
        return VillagerManager::Exists() ? "Store_NoBeds" : "Store_OnlyInVillage";
    return {};
}
