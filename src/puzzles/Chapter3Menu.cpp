/*
 * Shows a leaderboard page by page and, in a row of its own, the player's place. Both ask through
 * cloud events and subscribe before they ask, so that an answer which comes at once isn't missed;
 * answers for another statistic are ignored. The menu allows one page request at a time, marked by
 * m_loading, and fills its rows when the answer comes. The player's own row first waits for a
 * running save to end.
 */
#include "puzzles/Chapter3Menu.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/LeaderboardEvents.h"
#include "foundation/events/SaveEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/SaveController.h"
#include "screen/MenuController.h"

REGISTER_COMPONENT(Chapter3LeaderboardElement);
REGISTER_COMPONENT(Chapter3Menu);

namespace
{
constexpr const char* leaderboard = "Survival Rank";
}

// ---- One player

std::span<const Field> Chapter3LeaderboardElement::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Chapter3LeaderboardElement, "playerLabel", m_playerLabel),
        FIELD(Chapter3LeaderboardElement, "rankLabel", m_rankLabel),
        FIELD(Chapter3LeaderboardElement, "daysSurvivedLabel", m_daysSurvivedLabel),
    };
    return fields;
}

void Chapter3LeaderboardElement::Write(const std::string& player, const std::string& rank, const std::string& days)
{
    SetText(m_playerLabel, player);
    SetText(m_rankLabel, rank);
    SetText(m_daysSurvivedLabel, days);
}

void Chapter3LeaderboardElement::OnEnable()
{
    // A row that has been filled keeps its words when it is enabled again.
    if (!m_isFilled)
        Write(Utils::Localize("Leaderboard_Waiting"));
}

void Chapter3LeaderboardElement::Setup(const LeaderboardEntry& entry)
{
    m_isFilled = true;
    // Positions count from 0, so position 0 is written as #1.
    Write(entry.player, fmt::format("#{}", entry.position + 1), std::to_string(entry.daysSurvived));
}

// For the player's own row, whose entry is still to be fetched. Ask runs at once, or from
// GameSaved when a save is under way; the earlier subscription goes first, so that repeated calls
// leave only one.
void Chapter3LeaderboardElement::Setup()
{
    m_isFilled = false;
    Write(Utils::Localize("Leaderboard_Waiting"));
    EventManager::Save::GameSaved.Unsubscribe(this, &Chapter3LeaderboardElement::Ask);
    if (SaveController::IsSaving())
        EventManager::Save::GameSaved.Subscribe(this, &Chapter3LeaderboardElement::Ask);
    else
        Ask();
}

void Chapter3LeaderboardElement::Ask()
{
    // When GameSaved has called this it must let go, or every later save would send another
    // request.
    EventManager::Save::GameSaved.Unsubscribe(this, &Chapter3LeaderboardElement::Ask);
    EventManager::Cloud::LeaderboardResponseCurrent.Unsubscribe(this, &Chapter3LeaderboardElement::HandleAnswer);
    EventManager::Cloud::LeaderboardResponseCurrent.Subscribe(this, &Chapter3LeaderboardElement::HandleAnswer);
    EventManager::Cloud::OnLeaderboardRequestCurrent(leaderboard);
}

void Chapter3LeaderboardElement::HandleAnswer(const std::string& statistic, LeaderboardEntry& entry)
{
    if (statistic != leaderboard)
        return;
    // Nobody's place: the player hasn't got one yet.
    const bool hasNone = entry.uuid.empty();
    // Another player's entry isn't the answer, so the row keeps listening.
    if (!hasNone && entry.uuid != GameSave::UUID())
        return;
    EventManager::Cloud::LeaderboardResponseCurrent.Unsubscribe(this, &Chapter3LeaderboardElement::HandleAnswer);
    if (!hasNone)
        return Setup(entry);
    m_isFilled = true;
    Write(Utils::Localize("Leaderboard_NoPlace"));
}

// ---- All of them

std::span<const Field> Chapter3Menu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(Chapter3Menu, "contentHolder", m_contentHolder),
        FIELD(Chapter3Menu, "loadingText", m_loadingText),
        FIELD(Chapter3Menu, "leaderboardSize", m_leaderboardSize),
        FIELD(Chapter3Menu, "own", m_own),
    };
    return fields;
}

std::span<const Operation> Chapter3Menu::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(Chapter3Menu, LeaderboardPageUp),
        OPERATION(Chapter3Menu, LeaderboardPageDown),
    };
    return operations;
}

void Chapter3Menu::ShowPuzzles() { MenuController::Show("Chapter3Menu"); }

void Chapter3Menu::Showing(const MenuParameters&)
{
    RefreshLeaderboard();
    if (m_own)
        m_own->Setup();
}

void Chapter3Menu::Hiding(bool) { m_rows.Clear(); }

void Chapter3Menu::RefreshLeaderboard()
{
    // The exchange marks the loading and tells whether it was marked before, so a second call
    // during a request sends nothing.
    if (std::exchange(m_loading, true))
        return;
    SetShown(m_loadingText, true);
    m_rows.Clear();
    EventManager::Cloud::LeaderboardResponse.Subscribe(this, &Chapter3Menu::HandleLeaderboardResponse);
    EventManager::Cloud::OnLeaderboardRequest(leaderboard, m_leaderboardOffset, m_leaderboardSize);
}

void Chapter3Menu::HandleLeaderboardResponse(const std::string& statistic, std::vector<LeaderboardEntry>& entries)
{
    if (statistic != leaderboard)
        return;
    EventManager::Cloud::LeaderboardResponse.Unsubscribe(this, &Chapter3Menu::HandleLeaderboardResponse);
    // Cleared before LeaderboardPageUp below, whose RefreshLeaderboard would otherwise return at
    // once.
    m_loading = false;
    SetShown(m_loadingText, false);
    // An empty page past the end turns back: with 10 to a page, offset 20 becomes 10 and is asked
    // for. At offset 0 the empty list stays, which ends the turning back.
    if (entries.empty() && m_leaderboardOffset > 0)
        return LeaderboardPageUp();
    m_rows.Show(m_contentHolder, "Chapter3Row", entries.size(), [&entries](Chapter3LeaderboardElement& row, size_t i) {
        row.Object().name = fmt::format("Entry_{:04}", i);
        row.Setup(entries[i]);
    });
}

void Chapter3Menu::LeaderboardPageUp()
{
    // The start can't go below 0: offset 5 with a size of 10 gives 0.
    m_leaderboardOffset = std::max(0, m_leaderboardOffset - m_leaderboardSize);
    RefreshLeaderboard();
}

void Chapter3Menu::LeaderboardPageDown()
{
    // Ignored during a request, so the offset can't run ahead of the page being fetched.
    if (m_loading)
        return;
    m_leaderboardOffset += m_leaderboardSize;
    RefreshLeaderboard();
}
