/*
 * Shows the survival leaderboards: a page of scenario cards beside the list for the chosen
 * scenario. Showing finds the page of the wanted scenario, Turn fills the cards, and
 * GetLeaderBoards marks the chosen card and starts the list. The list subscribes to two cloud
 * answers, one for the best entries and one for the player's own, and then sends both requests.
 * Each answer is checked against the scenario now chosen, because it may arrive after the player
 * has moved on. A timer ends the loading sign if no list comes.
 */
#include "survival/SurvivalLeaderboards.h"

#include "data/DataStorage.h"
#include "engine/ui/LayoutRect.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/LeaderboardEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveAccount.h"
#include "screen/MenuController.h"
#include "survival/SurvivalGameDefinition.h"

REGISTER_COMPONENT(SurvivalLeaderboardEntry);
REGISTER_COMPONENT(SurvivalScenarioLeaderboard);
REGISTER_COMPONENT(SurvivalLeaderboards);

namespace
{
constexpr size_t cardsAPage = 4;
constexpr int mostEntries = 100;
constexpr double longestWait = 10; // seconds; an empty board has no answer
}

// ---- One row

std::span<const Field> SurvivalLeaderboardEntry::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SurvivalLeaderboardEntry, "position", m_position),
        FIELD(SurvivalLeaderboardEntry, "username", m_username),
        FIELD(SurvivalLeaderboardEntry, "value", m_value),
    };
    return fields;
}

void SurvivalLeaderboardEntry::Write(const std::string& position, const std::string& name, const std::string& days)
{
    SetText(m_position, position);
    SetText(m_username, name);
    SetText(m_value, days);
}

void SurvivalLeaderboardEntry::Init(const LeaderboardEntry& entry)
{
    // Positions count from 0 and are shown from 1. An entry without a player name gets a
    // substitute text, and exactly one day takes the singular.
    Write(std::to_string(entry.position + 1), entry.player.empty() ? Utils::TryLocalize("Leaderboard_NoName", "(No Username)") : entry.player,
        Utils::Localize(entry.daysSurvived == 1 ? "Counter_Day" : "Counter_Days", {Utils::NumberFormat(entry.daysSurvived)}));
}

// ---- One scenario

std::span<const Field> SurvivalScenarioLeaderboard::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SurvivalScenarioLeaderboard, "table", m_table),
        FIELD(SurvivalScenarioLeaderboard, "loading", m_loading),
        FIELD(SurvivalScenarioLeaderboard, "empty", m_empty),
        FIELD(SurvivalScenarioLeaderboard, "own", m_own),
        FIELD(SurvivalScenarioLeaderboard, "scenarioName", m_scenarioName),
    };
    return fields;
}

// Relies on the rows being up to date, since their count decides whether the empty note shows.
// HandleEntries therefore fills the list before calling this.
void SurvivalScenarioLeaderboard::ShowWaiting(bool waits)
{
    // Ends the timer of an earlier request, which could otherwise hide the loading sign of the
    // next one too soon.
    m_wait.Stop();
    SetShown(m_loading, waits);
    SetShown(m_empty, !waits && m_rows.Count() == 0);
}

void SurvivalScenarioLeaderboard::Init(const std::string& scenario)
{
    m_scenario = scenario;
    m_rows.Clear();
    ShowWaiting(true);
    SetText(m_scenarioName, Utils::TryLocalize(scenario + "_name", scenario));
    SetShown(m_own, true);
    // Stands in until HandleOwn brings a real entry, and stays if the player has no days in this
    // scenario.
    if (m_own)
        m_own->Write("", GameSave::Username(), Utils::Localize("Leaderboard_NotYet"));
    m_wait = StartRoutine(WaitForAnswer());
    // An earlier request may still be unanswered, so its subscriptions are dropped first; that way
    // choosing several scenarios quickly leaves one of each.
    EventManager::Cloud::LeaderboardResponse.Unsubscribe(this, &SurvivalScenarioLeaderboard::HandleEntries);
    EventManager::Cloud::LeaderboardResponseCurrent.Unsubscribe(this, &SurvivalScenarioLeaderboard::HandleOwn);
    EventManager::Cloud::LeaderboardResponse.Subscribe(this, &SurvivalScenarioLeaderboard::HandleEntries);
    EventManager::Cloud::LeaderboardResponseCurrent.Subscribe(this, &SurvivalScenarioLeaderboard::HandleOwn);
    // Sent after subscribing, so that even an answer given during the call would be heard.
    EventManager::Cloud::OnLeaderboardRequest(scenario, 0, mostEntries);
    EventManager::Cloud::OnLeaderboardRequestCurrent(scenario);
}

// Sets the two signs itself, because ShowWaiting would stop the routine that is running here. The
// subscription stays, so a list that comes after the ten seconds is still shown.
Routine SurvivalScenarioLeaderboard::WaitForAnswer()
{
    co_await RealSeconds(longestWait);
    SetShown(m_loading, false);
    SetShown(m_empty, m_rows.Count() == 0);
}

void SurvivalScenarioLeaderboard::HandleEntries(const std::string& scenario, std::vector<LeaderboardEntry>& entries)
{
    if (scenario != m_scenario)
        return; // asked for before the player chose another
    EventManager::Cloud::LeaderboardResponse.Unsubscribe(this, &SurvivalScenarioLeaderboard::HandleEntries);
    // Who held out equally long shares the place.
    std::vector<LeaderboardEntry> ranked = entries;
    // Works on neighbours, so equal days have to stand next to each other. Days 9, 7, 7, 5 at
    // positions 0 to 3 become 0, 1, 1, 3: a tie takes the place above, already adjusted, and the
    // next row keeps its own.
    for (size_t i = 1; i < ranked.size(); ++i)
        if (ranked[i].daysSurvived == ranked[i - 1].daysSurvived)
            ranked[i].position = ranked[i - 1].position;
    m_rows.Show(m_table, "SurvivalLeaderboardEntry", ranked.size(), [&ranked](SurvivalLeaderboardEntry& row, size_t i) { row.Init(ranked[i]); });
    ShowWaiting(false);
    const auto own = std::ranges::find(ranked, GameSave::UUID(), &LeaderboardEntry::uuid);
    // The separate line is hidden just when the player's row is in the list and high enough to be
    // visible there.
    SetShown(m_own, own == ranked.end() || !IsInSight(static_cast<size_t>(own - ranked.begin())));
}

// The list shows as many rows as it has room for.
bool SurvivalScenarioLeaderboard::IsInSight(size_t row) const
{
    const Ref<LayoutRect> table = m_table ? m_table->Get<LayoutRect>() : nullptr;
    const SurvivalLeaderboardEntry* first = m_rows.At(0);
    // Without a table or a first row nothing can be measured. Answering false keeps the player's
    // own line on show.
    if (!table || !first)
        return false;
    constexpr float spacing = 4;
    // Adds up the rows down to this one with the gaps between them, taking the first row's height
    // for all. At height 30, row index 2 needs 3 * (30 + 4) - 4 = 98 and so fits a table of 100.
    return static_cast<float>(row + 1) * (LayoutRect::On(first->Object())->Size().y + spacing) - spacing <= table->Size().y;
}

void SurvivalScenarioLeaderboard::HandleOwn(const std::string& scenario, LeaderboardEntry& entry)
{
    // The answer must be for the chosen scenario and for this player; anything else leaves the
    // subscription in place.
    if (scenario != m_scenario || entry.uuid != GameSave::UUID())
        return;
    EventManager::Cloud::LeaderboardResponseCurrent.Unsubscribe(this, &SurvivalScenarioLeaderboard::HandleOwn);
    // Zero days means no result yet, so the placeholder written by Init stays.
    if (entry.daysSurvived > 0 && m_own)
        m_own->Init(entry);
}

// ---- All scenarios

std::span<const Field> SurvivalLeaderboards::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(SurvivalLeaderboards, "leaderboard", m_leaderboard),
        FIELD(SurvivalLeaderboards, "scenarioTable", m_scenarioTable),
        FIELD(SurvivalLeaderboards, "next", m_next),
        FIELD(SurvivalLeaderboards, "previous", m_previous),
    };
    return fields;
}

std::span<const Operation> SurvivalLeaderboards::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(SurvivalLeaderboards, NextPage),
        OPERATION(SurvivalLeaderboards, PreviousPage),
    };
    return operations;
}

void SurvivalLeaderboards::ShowLeaderboards(const std::string& scenario)
{
    MenuController::Show<SurvivalLeaderboards>({.scenario = scenario});
}

void SurvivalLeaderboards::Showing(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    if (!given)
        return;
    // Set before Turn, which uses it to decide which card is drawn as selected.
    m_scenario = given->scenario;
    const auto& scenarios = DataStorage::SurvivalGameDefs();
    const auto chosen = std::ranges::find_if(scenarios, [this](const auto& one) { return one->id == m_scenario; });
    // Whole-number division gives the page: index 5 with four cards to a page is on page 1, the
    // second. An unknown scenario starts at page 0.
    m_page = chosen == scenarios.end() ? 0 : static_cast<int>((chosen - scenarios.begin()) / cardsAPage);
    // Turning by 0 draws the present page without moving.
    Turn(0);
    GetLeaderBoards(m_scenario);
}

void SurvivalLeaderboards::Turn(int pages)
{
    m_page += pages;
    m_cards.ShowPage(m_scenarioTable, "SurvivalScenarioSmallCard", DataStorage::SurvivalGameDefs().size(), {m_page, cardsAPage, m_previous, m_next},
        [this](SurvivalScenarioCard& card, size_t i) {
            card.InitLeaderboardSelect(i, [this](SurvivalScenarioCard& chosen) { GetLeaderBoards(chosen.Scenario()); });
            // Selection follows the scenario and not the card, so it is still right after turning
            // away and back.
            card.Select(card.Scenario() == m_scenario);
        });
}

void SurvivalLeaderboards::GetLeaderBoards(const std::string& scenario)
{
    m_scenario = scenario;
    // Covers the cards of the page that is drawn; Turn marks those of other pages when it fills
    // them.
    for (size_t i = 0; i < m_cards.Count(); ++i)
        if (SurvivalScenarioCard* card = m_cards.At(i))
            card->Select(card->Scenario() == scenario);
    if (m_leaderboard)
        m_leaderboard->Init(scenario);
}
