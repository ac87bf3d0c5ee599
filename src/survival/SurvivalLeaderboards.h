/*
 * Declares the leaderboard menu from the inside out: a row, the list of one scenario built from
 * such rows, and the menu that pairs one list with pages of scenario cards. The menu owns the
 * choice of scenario and passes it down through Init, while the list fetches its own entries.
 */
#pragma once
#include "persistence/LeaderboardEntry.h"
#include "screen/MenuBase.h"
#include "screen/TemplateRows.h"
#include "survival/SurvivalScenarioSelectMenu.h"

// A player's days in a scenario.
class SurvivalLeaderboardEntry final : public Component
{
public:
    void Init(const LeaderboardEntry& entry);
    void Write(const std::string& position, const std::string& name, const std::string& days);
    static std::span<const Field> Fields();

private:
    Ref<Label> m_position, m_username, m_value;
};

// Who held out longest in one scenario, and the player's own place below unless it is seen above.
class SurvivalScenarioLeaderboard final : public Component
{
public:
    void Init(const std::string& scenario);
    static std::span<const Field> Fields();

private:
    void HandleEntries(const std::string& scenario, std::vector<LeaderboardEntry>& entries);
    void HandleOwn(const std::string& scenario, LeaderboardEntry& entry);
    Routine WaitForAnswer();
    void ShowWaiting(bool waits);
    bool IsInSight(size_t row) const;

    // Incoming answers for any other scenario are ignored.
    std::string m_scenario;
    // Running while an answer is awaited; stopped by the list's arrival or by a new choice.
    RoutineHandle m_wait;
    TemplateRows<SurvivalLeaderboardEntry> m_rows;
    Ref<SceneObject> m_table, m_loading, m_empty;
    // The same component as the list's rows, but a fixed one that stays outside m_rows and its
    // count.
    Ref<SurvivalLeaderboardEntry> m_own;
    Ref<Label> m_scenarioName;
};

// The leaderboards of all scenarios, one at a time.
class SurvivalLeaderboards final : public MenuBase
{
public:
    static constexpr const char* menuId = "SurvivalLeaderboards";
    struct Parameters
    {
        std::string scenario;
    };

    // Opens the menu with this scenario chosen.
    static void ShowLeaderboards(const std::string& scenario);

    void NextPage() { Turn(1); }
    void PreviousPage() { Turn(-1); }
    void Showing(const MenuParameters& parameters) override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void Turn(int pages);
    void GetLeaderBoards(const std::string& scenario);

    std::string m_scenario;
    // Counted from 0.
    int m_page = 0;
    TemplateRows<SurvivalScenarioCard> m_cards;
    Ref<SurvivalScenarioLeaderboard> m_leaderboard;
    Ref<SceneObject> m_scenarioTable, m_next, m_previous;
};
