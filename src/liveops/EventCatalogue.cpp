/*
 * Answers whether a name fits a row of a fixed table, and registers a content check that puts the
 * same question for names in the catalogue and the gifts. Knows tries the rows in turn through
 * Fits, which resolves the stars by recursion. The check loads the content itself and hands
 * ContentCheck a fault for each name that no row covers. The table is constexpr, so it is ready
 * however early the registration or the check runs.
 */
#include "liveops/EventCatalogue.h"

#include "engine/app/ContentCheck.h"
#include "engine/data/Json.h"
#include "services/backend/BackendContent.h"

#include <algorithm>

namespace
{
// "*" stands for what the reporter puts there: an id, a level.
constexpr std::string_view names[] = {
    // Advertisements
    "HFSG.ADS.AD_REQUESTED", "HFSG.ADS.AD_VIEWED", "HFSG.ADS.AD_COMPLETE*", "HFSG.ADS.AD_FAILED*", "HFSG.ADS.DAILY_AD_CAP_REACHED",
    "HFSG.ADS.SESSION_AD_CAP_REACHED", "HFSG.CROSSPROMO.MENU_CORAL", "HFSG.CROSSPROMO.CORAL_COLLECTED",
    // Buildings, crafting, gathering
    "HFSG.BUILDING.*_STARTED", "HFSG.BUILDING.*_REPAIRED", "HFSG.COLLECTIBLES.COLLECTIBLE_FOUND", "HFSG.COLLECTIBLES.COLLECTION_*_COMPLETED",
    "HFSG.CRAFTING.AD_VIEW", "HFSG.CRAFTING.RESOURCE_CRAFTED", "HFSG.CRAFTING.ALL_RESOURCES_CRAFTED", "HFSG.CRAFTING.FAIL_CRAFTING_RESOURCE",
    "HFSG.CRAFTING.ALL_RESOURCES_GATHERED", "HFSG.GATHERING.RESOURCE_GATHERED", "HFSG.GATHERING.ALL_RESOURCES_GATHERED",
    "HFSG.GATHERING.USE_RESOURCE", "HFSG.FARMING.FARM", "HFSG.RESEARCH.RESEARCH", "HFSG.TECH.ALL_TECH_UPGRADES_PURCHASED",
    // What is paid for
    "HFSG.ECONOMY.BUY_VILLAGERS", "HFSG.ECONOMY.BUY_TECHPOINTS_*", "HFSG.ECONOMY.BUY_FOOD_*", "HFSG.ECONOMY.BUY_TOTEM_*",
    "HFSG.ECONOMY.BUY_FLYINGSQUIRREL_*", "HFSG.ECONOMY.BUY_MIXING_BOWL_*", "HFSG.ECONOMY.UPGRADE_TECH_*", "HFSG.ECONOMY.RUSH_CRAFTING",
    "HFSG.ECONOMY.TRADE_RECALL", "HFSG.ECONOMY.BUY_WHEELSPIN", "HFSG.ECONOMY.RESPIN", "HFSG.ECONOMY.USE_WHEELSPIN",
    "HFSG.ECONOMY.REVIVE_VILLAGERS", "HFSG.ECONOMY.VOLCANO_CRACK_LEMUR", "HFSG.ECONOMY.VOLCANO_CRACK_VILLAGER", "HFSG.IAP.*", "IAP.INIT",
    "IAP.INIT_TIMEOUT", "IAP.INIT_FAILED", "HFSG.TOTEMS.ALL_TOTEMS_PURCHASED",
    // Presents
    "HFSG.DAILY_REWARDS.COLLECT_DAILY_REWARD", "HFSG.DAILY_REWARDS.RESET_DAILY_REWARDS", "HFSG.LAVASTONEGENERATOR.COLLECT",
    "HFSG.HOLIDAY.*_PRIZE_AWARD", "HFSG.HOLIDAY.*_PRIZE_COLLECTED", "HFSG.FLYINGSQUIRREL.BORN", "HFSG.FLYINGSQUIRREL.FULLGROWN",
    "HFSG.EVENT.*",
    // The game itself
    "HFSG.MAINMENU.GAME_READY", "HFSG.GAME.FIRST_LAUNCH", "HFSG.GAME.START_GAME", "HFSG.GAME.PAUSE_GAME", "HFSG.GAME.UNPAUSE_GAME",
    "HFSG.GAME.RESET_GAME", "HFSG.GAME.RESET_BROKEN_GAME", "HFSG.GAME.SIM_SUMMARY", "HFSG.GAME.TUTORIAL_ENABLE", "HFSG.GAME.TUTORIAL_DISABLE",
    "HFSG.NETWORK.PLAYFAB_ERROR", "HFSG.NETWORK.WATCHDOG_TIMEOUT", "HFSG.SOCIAL.FACEBOOK_LOGIN", "HFSG.FBAI.LIKELY_TO_CHURN",
    "HFSG.FBAI.LIKELY_NON_PAYING", "custom_song", "conversion_data*",
    // Survival
    "HFSG.GAME.SURVIVAL.NEW_GAME", "HFSG.GAME.SURVIVAL.AFFLICTION_START", "HFSG.GAME.SURVIVAL.AFFLICTION_END",
    "HFSG.GAME.SURVIVAL.SOLUTION_TRIGGERED", "HFSG.GAME.SURVIVAL.SOLUTION_COMPLETE", "HFSG.GAME.SURVIVAL.MILESTONE_REACHED",
    "HFSG.GAME.SURVIVAL.GOLD_RANK_REACHED", "HFSG.GAME.SURVIVAL.SCENARIO_END", "HFSG.GAME.SURVIVAL.VILLAGER_DEAD",
    // Villagers
    "HFSG.VILLAGE.VILLAGER_BORN", "HFSG.VILLAGE.VILLAGER_PREGNANT", "HFSG.VILLAGE.VILLAGER_SICK", "HFSG.VILLAGE.VILLAGER_DEAD",
    "HFSG.VILLAGE.MAX_POPULATION_REACHED", "HFSG.VILLAGE.INCREASE_POPULATION_MAX", "HFSG.VILLAGE.CHOOSE_NEW_VILLAGER",
    "HFSG.VILLAGE.CHOOSE_VILLAGER_SKILL", "HFSG.VILLAGE.BREEDING_ON", "HFSG.VILLAGE.BREEDING_OFF", "HFSG.VILLAGE.ALL_VILLAGERS_SICK",
    "HFSG.VILLAGE.ALL_VILLAGERS_MALE", "HFSG.VILLAGE.ALL_VILLAGERS_FEMALE", "HFSG.VILLAGE.ONE_VILLAGER_LEFT", "HFSG.VILLAGE.ALL_VILLAGERS_DEAD",
    "HFSG.VILLAGE.FIRST_CRACK", "HFSG.MAUSOLEUM.REINCARNATE", "HFSG.HEALING.HEAL",
    // Windows, puzzles, tutorials
    "HFSG.UI.STORE_OPENED", "HFSG.UI.STORE_CLOSED", "HFSG.UI.CLOTHINGSTORE_CLOSED", "HFSG.UI.CRAFTING_CLOSED", "HFSG.UI.TECH_CLOSED",
    "HFSG.UI.MAUSOLEUM_CLOSED", "HFSG.UI.PUZZLE_CLOSED", "HFSG.PUZZLE.*_STEP_*", "HFSG.PUZZLE.*_COMPLETE", "HFSG.RATING.PUZZLE_COMPLETE",
    "HFSG.RATING.CHAPTER2", "HFSG.TUTORIAL.*"};

// Each call settles the text before the first star and leaves the rest to itself.
// "HFSG.PUZZLE.7_STEP_2" against "HFSG.PUZZLE.*_STEP_*": the star is at 12, leaving "7_STEP_2" and
// "_STEP_*"; with one character skipped "_STEP_2" fits, and the last star takes "2".
bool Fits(std::string_view name, std::string_view pattern)
{
    const size_t star = pattern.find('*');
    // Without a star the whole name has to be equal, upper and lower case included; a longer name
    // with the same beginning doesn't fit.
    if (star == std::string_view::npos)
        return name == pattern;
    if (!name.starts_with(pattern.substr(0, star)))
        return false;
    // The name is at least `star` long here, since it starts with that prefix, so the cut stays
    // within it.
    name.remove_prefix(star);
    pattern.remove_prefix(star + 1);
    // The bound includes the empty rest: a star at the end leaves an empty pattern, which equals
    // nothing else. So a star may stand for no text, and "HFSG.ADS.AD_COMPLETE*" fits
    // "HFSG.ADS.AD_COMPLETE".
    for (size_t skipped = 0; skipped <= name.size(); ++skipped)
        if (Fits(name.substr(skipped), pattern))
            return true;
    return false;
}

// What the makers' data waits for; tutorials have a check of their own.
[[maybe_unused]] const bool checked = ContentCheck::Register([] {
    const auto check = [](const char* file, const std::string& where, const std::string& name) {
        // An empty name fits no row, so without the first test an item with no trigger would count
        // as a fault.
        if (!name.empty() && !EventCatalogue::Knows(name))
            ContentCheck::Fault(file, where, "nobody reports " + name);
    };
    const BackendContent content = BackendContent::Load();
    for (const CatalogueItem& item : content.catalogue)
    {
        // The custom data is text that holds JSON of its own, hence a second parse.
        const Json custom = Json::TryParse(item.customData);
        check("catalogue.json", item.itemId, custom["eventTrigger"].AsText());
        // Here the names are the keys, and the counts don't matter to the check.
        for (const auto& [name, count] : custom["eventTriggers"].Members())
            check("catalogue.json", item.itemId, name);
    }
    for (const auto& [code, gift] : content.gifts.Members())
        check("gifts.json", code, gift["eventTrigger"].AsText());
});
}

bool EventCatalogue::Knows(std::string_view name)
{
    return std::ranges::any_of(names, [name](std::string_view pattern) { return Fits(name, pattern); });
}
