/*
 * Tests which island events may happen, which of them is drawn and how long the village waits for
 * the next. The fixture opens a village with a manual clock and an empty list of events, so a test
 * decides what can be drawn. Scripted random numbers have to be queued in the order in which the
 * game draws them. A triggered event is stored in the save and announced to Ear; a picked choice
 * brings its results and sets the next wait.
 */
#include "world/OpenVillage.h"

#include "data/IslandEventDefinition.h"
#include "foundation/events/IslandEvents.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveVillages.h"
#include "world/MapEffectsController.h"

namespace
{
class IslandEventTest : public OpenVillage
{
protected:
    struct Ear : Component
    {
        void Awake() override { EventManager::Game::IslandEventTriggered.Subscribe(this, &Ear::Hear); }
        void Hear(const std::string& id) { ids.push_back(id); }
        std::vector<std::string> ids;
    };
    void SetUp() override
    {
        // The clock is set before the base class opens the village, so that dates made there
        // follow it too.
        Time::UseManualClock(*DateTime::Parse("2026-07-15T12:00:00Z"));
        OpenVillage::SetUp();
        SceneObject::Create("Weather").Add<MapEffectsController>();
        ear = &SceneObject::Create("Ear").Add<Ear>();
        DataStorage::IslandEvents().clear();
    }
    // The list shares ownership of the event, so the reference stays good for later changes while
    // further events are added.
    static IslandEventDefinition& Add(const std::string& id, int chance = 100, bool forced = false)
    {
        auto event = std::make_shared<IslandEventDefinition>();
        event->id = id;
        event->chanceOfHappening = chance;
        event->enforceCheck = forced;
        DataStorage::IslandEvents().push_back(event);
        return *event;
    }
    static bool Met(const IslandEventDefinition& event, double draw = 50)
    {
        Random::ClearScript();
        // Queues one number for the check. The script is cleared before and after, so no leftover
        // number reaches another check.
        Random::Script(draw);
        const bool met = event.ConditionsMet();
        Random::ClearScript();
        return met;
    }
    // Moves the start of the village instead of the clock. For 0.1 it lies 1200 * 1.1 - 500 = 820
    // seconds back; without the added 1 it would lie 380 seconds ahead.
    static void SetTimeOfDay(double time) { GameSave::SetVillageStartedDate(GameSystem::GetVillageDateTime().AddSeconds(500 - 1200 * (time + 1))); }

    Ear* ear = nullptr;
};
}

TEST_F(IslandEventTest, ConditionsAreTested)
{
    GameSave::SetLaunchDate(GameSystem::GetGameDateTime().date.AddDays(-2)); // so this is day 3
    GameSave::SetSessionsToday(1);
    // Each text names what is wrong if its row fails. The draw is 50: an ordinary chance of 50
    // passes and 49 doesn't, while the chance against the odds must exceed the draw, so 51 passes
    // and 50 doesn't. An event that is switched off or belongs to another village stays out even
    // with 100.
    const struct
    {
        const char* fault;
        std::function<void(IslandEventDefinition&)> set;
        bool met;
    } rows[] = {
        {"a plain event doesn't happen", [](auto&) {}, true},
        {"one that is switched off happens", [](auto& e) { e.available = false; e.chanceOfHappeningReguardless = 100; }, false},
        {"another village's happens here", [](auto& e) { e.villageId = "other"; e.chanceOfHappeningReguardless = 100; }, false},
        {"the chance against the odds is never drawn", [](auto& e) { e.minDaysRequired = 9; e.chanceOfHappeningReguardless = 51; }, true},
        {"that chance is too high by one", [](auto& e) { e.minDaysRequired = 9; e.chanceOfHappeningReguardless = 50; }, false},
        {"the chance is too low by one", [](auto& e) { e.chanceOfHappening = 50; }, true},
        {"the chance counts for nothing", [](auto& e) { e.chanceOfHappening = 49; }, false},
        {"it comes after its last day", [](auto& e) { e.maxDaysRequired = 2; }, false},
        {"the launch is no day", [](auto& e) { e.minDaysRequired = 3; }, true},
        {"sessions of the first possible day don't count", [](auto& e) { e.minDaysRequired = 3; e.minSessionsTodayRequired = 2; }, false},
        {"sessions of later days count", [](auto& e) { e.minDaysRequired = 2; e.minSessionsTodayRequired = 2; }, true},
        {"a flag that must be missing is ignored", [](auto& e) { e.flagExclude = {"seen"}; }, false},
        {"a flag that must be set is ignored", [](auto& e) { e.flagInclude = {"unseen"}; }, false},
        {"a fire is not asked for", [](auto& e) { e.requirement = "firePitOn"; }, false},
        {"research that is complete is offered", [](auto& e) { e.optionBResults = {std::make_shared<IslandActionDefinition>(IslandActionDefinition::Create("research_farming", 1, false))}; }, false},
    };
    GameSave::TriggerOnce("seen");
    GameSave::SetResearchState("farming", 1000);
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        IslandEventDefinition event;
        row.set(event);
        EXPECT_EQ(Met(event), row.met);
    }

    // A window of the day may lie around midnight.
    IslandEventDefinition night;
    // From 0.8 to 0.2 the window passes midnight: 0.9 and 0.1 lie inside, 0.5 outside.
    night.minTimeOfGameDay = 0.8f;
    night.maxTimeOfGameDay = 0.2f;
    for (const auto& [time, met] : {std::pair{0.9, true}, {0.1, true}, {0.5, false}})
    {
        SetTimeOfDay(time);
        EXPECT_EQ(Met(night), met) << time;
    }
}

TEST_F(IslandEventTest, WeightsDecideAmongForcedOnes)
{
    // It isn't forced, so a forced check leaves it out and only the weights 10 and 30 count: draws
    // up to 10 fall to small, those from there to 40 to large.
    Add("common", 100);
    Add("small", 10, true);
    Add("large", 30, true);
    for (const auto& [draw, id] : {std::pair{0.0, "small"}, {10.0, "small"}, {11.0, "large"}, {40.0, "large"}})
    {
        // Each event draws its own chance first.
        Random::Script({0, 0, draw});
        EXPECT_TRUE(Island::TriggerIslandEvent(true));
        EXPECT_EQ(GameSave::IslandEventToTrigger(), id);
        EXPECT_EQ(ear->ids.back(), id);
    }
}

TEST_F(IslandEventTest, FiveOthersComeBeforeAStoryReturns)
{
    for (const char* id : {"a", "b", "c", "d", "e", "f", "g"})
        Add(id);
    std::vector<std::string> told;
    for (int i = 0; i < 60; ++i)
    {
        ASSERT_TRUE(Island::TriggerIslandEvent(false));
        const std::string id = GameSave::IslandEventToTrigger();
        // Looks at the last five told, or fewer at the start. The new one is added only
        // afterwards, or it would find itself. Seven events leave two to choose from.
        EXPECT_EQ(std::count(told.end() - std::min<std::ptrdiff_t>(5, std::ssize(told)), told.end(), id), 0) << id << " again";
        EventManager::Game::OnIslandEventChoicePicked(id, 1, nullptr);
        told.push_back(id);
    }
    // What the village can't do without comes as often as it needs it.
    IslandEventDefinition& boat = Add("boat", 100, true);
    // Being urgent lifts the rule of five; the seven others are not forced and so don't compete
    // here.
    boat.urgent = true;
    for (int i = 0; i < 3; ++i)
    {
        ASSERT_TRUE(Island::TriggerIslandEvent(true));
        EXPECT_EQ(GameSave::IslandEventToTrigger(), "boat");
        EventManager::Game::OnIslandEventChoicePicked("boat", 1, nullptr);
    }
}

TEST_F(IslandEventTest, TheNextOneWaitsItsTime)
{
    // The time is negative while the village still waits, so the sign is turned.
    const auto hoursLeft = [] { return -GameSave::CurrentIslandEventTime().TotalHours(); };
    GameSave::SetIslandEventTimer(GameSystem::GetVillageDateTime());
    // Nothing can happen: a forced check changes nothing, a regular one waits for the next time.
    EXPECT_FALSE(Island::TriggerIslandEvent(true));
    EXPECT_NEAR(hoursLeft(), 0, 0.01);
    // The wait in hours until the next check, drawn although nothing can happen now.
    Random::Script(17);
    EXPECT_FALSE(Island::TriggerIslandEvent(false));
    EXPECT_NEAR(hoursLeft(), 17, 0.01);
    EXPECT_FALSE(GameSave::IslandEventLast().IsSet());

    // The first option has several outcomes, the second one has one.
    IslandEventDefinition& event = Add("shell");
    const auto food = [](float amount) { return std::make_shared<IslandActionDefinition>(IslandActionDefinition::Create("FD", amount, true)); };
    event.optionAResults = {{food(1)}, {food(2)}};
    event.optionBResults = {food(3)};
    const struct
    {
        int choice;
        double outcome;
        int food;
    } rows[] = {{0, 1, 2}, {0, 0, 1}, {1, 1, 3}};
    for (const auto& row : rows)
    {
        GameSave::SetIslandEventToTrigger("shell");
        // The wait is drawn first, then the outcome. The second option has nothing to draw, so its
        // number is left over and cleared below.
        Random::Script({16, row.outcome});
        EventManager::Game::OnIslandEventChoicePicked("shell", row.choice, nullptr);
        Random::ClearScript();
        // The food is set, not added: sums would give 2, 3 and 6 instead of 2, 1 and 3.
        EXPECT_EQ(GameSave::GetCurrency("FD"), row.food);
        EXPECT_EQ(GameSave::IslandEventToTrigger(), "");
        EXPECT_TRUE(GameSave::IslandEventLast().IsSet());
        EXPECT_NEAR(hoursLeft(), 16, 0.01);
    }
}
