/*
 * Takes the game's reports, completes them with the player's situation and hands them to the
 * outside services in the form each one takes. An event is built once as texts and once as typed
 * values, then passes the conditions of each service in turn, and at last is raised inside the
 * game. Those conditions rest on `m_started` and `m_identified`, which AnalyticStart.cpp sets as
 * the services come up; what is reported before that isn't kept for later. Properties of the
 * player and sums of currency take shorter ways of their own, without the situation.
 */
#include "liveops/AnalyticSystem.h"

#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "foundation/DebugTool.h"
#include "foundation/events/TriggerEvents.h"
#include "foundation/VillageInPlay.h"
#include "liveops/EventCatalogue.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveSurvival.h"
#include "services/AppAnalytics.h"
#include "services/Attribution.h"
#include "services/SocialNetwork.h"
#include "survival/AfflictionController.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

#include <algorithm>

REGISTER_COMPONENT(AnalyticSystem);

namespace
{
using Parameters = AnalyticSystem::Parameters;

// Balance, the letter B, then the bonus of all totems of that kind: 350 points and two totems of
// 10 give "350B20". The bonus is cut to a whole number before it is multiplied.
std::string BalanceAndBonus(const char* currency, const char* totem, float bonus)
{
    return fmt::format("{}B{}", GameSave::GetCurrency(currency), GameSave::GetServerInventoryItemCount(totem) * static_cast<int>(bonus));
}

// One text for all five skills, such as "B1H0F2R3C1". The order is fixed, so equal levels always
// give equal texts.
std::string ResearchLevels()
{
    std::string levels;
    for (const auto& [letter, skill] : {std::pair{'B', SkillType::construction}, {'H', SkillType::healing}, {'F', SkillType::farming},
             {'R', SkillType::research}, {'C', SkillType::crafting}})
        levels += fmt::format("{}{}", letter, GameSave::GetResearchState(skill));
    return levels;
}

// What every report says of the player's situation. The reporter's own word for a thing comes first.
Parameters WithSituation(const std::string& name, Parameters parameters)
{
    // These go out just as they came, with nothing added.
    if (name.starts_with("conversion_data"))
        return parameters;
    // Adds a key only if it isn't there yet. That is how the reporter's own value wins, and why
    // the order of the calls below matters only for the order of the list.
    const auto add = [&](const char* key, Json value) {
        if (std::ranges::find(parameters, key, &Json::Member::first) == parameters.end())
            parameters.emplace_back(key, std::move(value));
    };
    // The dots in the parts decide what fits: ".VILLAGE." wants that whole section of the name,
    // while ".FARMING.FARM" also fits whatever begins with FARM there.
    const auto isAbout = [&](const char* part) { return name.find(part) != std::string::npos; };
    if (VillageInPlay::IsSurvival() && Island::Exists())
    {
        add("saveSlot", VillageInPlay::prefix);
        add("scenario", AfflictionController::MapScenario());
        const std::string& affliction = GameSave::SurvivalSave().activeAffliction;
        add("afflictionActive", affliction.empty() ? "NONE" : affliction);
    }
    add("lavastonesBalance", GameSave::GetCurrency("LS"));
    add("sessions", GameSave::GameLaunch());
    add("daysActive", GameSave::DaysActive());
    if (isAbout(".RESEARCH.RESEARCH"))
        add("techBalanceAndBonusRate", BalanceAndBonus("TP", "Totem2", GameSettings::totem2Bonus));
    if (isAbout(".FARMING.FARM"))
        add("foodBalanceAndBonusRate", BalanceAndBonus("FD", "Totem4", GameSettings::totem4Bonus));
    if (const VillagerManager* people = VillagerManager::Instance(); people && isAbout(".VILLAGE."))
        add("populationSize", people->VillagersCount());
    if (isAbout(".ECONOMY."))
        add("techStatus", ResearchLevels());
    return parameters;
}

// Text is taken bare, since Dump would put it in quotation marks. Numbers and the rest go as JSON
// writes them.
std::string TextOf(const Json& value)
{
    if (value.IsBool())
        return value.AsBool() ? "True" : "False";
    return value.IsText() ? value.AsText() : value.Dump();
}

// What a report is worth: its first fraction, or else its first whole number.
std::optional<float> WorthOf(const Parameters& parameters)
{
    // The first round looks for fractions, the second for whole numbers. With "numPurchase" 3
    // before "price" 4.99 the worth is 4.99. The list already holds the situation, so a report
    // without numbers of its own can get its worth from there.
    for (const bool whole : {false, true})
        for (const auto& [key, value] : parameters)
            if (value.IsNumber() && (value.GetKind() == Json::Kind::Whole) == whole)
                return value.AsFloat();
    return {};
}

// Those that say whether an advertisement for the game was worth its money.
bool IsForAdvertisers(const std::string& name)
{
    // Full names, compared exactly; purchases are known by how they begin. Renaming one of these
    // events elsewhere takes it away from the advertisers unless it is changed here too.
    static const std::string names[] = {"HFSG.TUTORIAL.TUTORIAL_COMPLETE", "HFSG.ADS.AD_COMPLETE_RV", "HFSG.ADS.AD_COMPLETE_SI",
        "HFSG.GAME.TUTORIAL_DISABLE", "HFSG.PUZZLE.RELEASE_THE_KRAKEN_STEP_EYE2_DELIVERED", "HFSG.PUZZLE.CRAFTING_HUT_COMPLETE"};
    return name.starts_with("HFSG.IAP.") || std::ranges::find(names, name) != std::end(names);
}
}

void AnalyticSystem::ReportEvent(const std::string& name, const Parameters& parameters)
{
    // An unknown name only earns a warning; the report is sent all the same.
    if (!EventCatalogue::Knows(name))
        Log::WarningOnce("Nobody expects a report named " + name);
    const Parameters all = WithSituation(name, parameters);
    TextParameters texts;
    Json typed = Json::Object();
    for (const auto& [key, value] : all)
    {
        texts.emplace_back(key, TextOf(value));
        // Numbers stay numbers, and everything else goes as the text made just above, so this line
        // must follow that one.
        typed.Set(key, value.IsNumber() ? value : Json(texts.back().second));
    }
    if (!DebugTool::disabled)
        DebugTool::Log("{} {}", name, typed.Dump());

    // Needs the player to be identified, whereas the analytics below only need the services to be
    // started. An early report can therefore reach one and not the other.
    if (s_instance && s_instance->m_identified && Engagement::Get().IsInitialised())
        Engagement::Get().Event(name, texts);
    if (s_instance && s_instance->m_started)
    {
        std::string plain = name; // it takes no dots
        std::ranges::replace(plain, '.', '_');
        AppAnalytics::Get().Event(plain, typed);
    }
    if (IsForAdvertisers(name))
    {
        // Only the last section of the name is used: "HFSG.ADS.AD_COMPLETE_RV" becomes
        // "AD_COMPLETE_RV".
        SocialNetwork::Get().Event(name.substr(name.rfind('.') + 1), WorthOf(all), Json::Object(all));
        Attribution::Get().Event(name, texts);
    }
    // Raised under no condition, so listeners in the game hear of an event even when no service is
    // up.
    std::map<std::string, std::string> told(texts.begin(), texts.end());
    EventManager::System::EventTriggered.Raise(name, told);
}

void AnalyticSystem::ReportEvent(const std::string& name, const std::string& parameter, const Json& value)
{
    ReportEvent(name, Parameters{{parameter, value}});
}

// Waits in line until ReportDelayed sends it, first come, first served. The situation is added
// only then, so it describes the moment of sending. Without an instance the name is dropped.
void AnalyticSystem::DelayedEvent(const std::string& name)
{
    if (s_instance)
        s_instance->m_delayed.push_back(name);
}

void AnalyticSystem::ReportUserData(const std::string& property, const std::string& value) { UpdateUserProperties({{property, value}}); }

// Before the services are started the properties are dropped, not stored. One service takes the
// whole list at once, the other one property at a time.
void AnalyticSystem::UpdateUserProperties(const TextParameters& properties)
{
    if (!s_instance || !s_instance->m_started || properties.empty())
        return;
    Engagement::Get().UpdateUser(properties);
    for (const auto& [name, value] : properties)
        AppAnalytics::Get().SetUserProperty(name, value);
}

// Sums of zero or less are ignored, so callers may pass whatever they counted.
void AnalyticSystem::VirtualCurrencyGiven(const std::string& currency, int amount)
{
    if (s_instance && amount > 0)
        Engagement::Get().CurrencyGiven(currency, amount);
}

void AnalyticSystem::VirtualCurrencyPurchase(const std::string& item, const std::string& currency, int cost, int quantity)
{
    // Developers and guests of honour would spoil the sums.
    if (s_instance && !GameSave::UserIsTester() && !GameSave::UserIsPOI())
        Engagement::Get().VirtualPurchase(item, currency, cost, quantity);
}
