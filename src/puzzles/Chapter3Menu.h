#pragma once
#include "persistence/LeaderboardEntry.h"
#include "screen/MenuBase.h"
#include "screen/TemplateRows.h"

class Label;

// A player's place among those who hold out in survival villages.
class Chapter3LeaderboardElement final : public Component
{
public:
    void Setup(const LeaderboardEntry& entry);
    void Setup(); // the player's own place, as soon as nothing is being saved
    void OnEnable() override;
    static std::span<const Field> Fields();

private:
    void Write(const std::string& player, const std::string& rank = "", const std::string& days = "");
    void Ask();
    void HandleAnswer(const std::string& statistic, LeaderboardEntry& entry);

    bool m_isFilled = false;
    Ref<Label> m_playerLabel, m_rankLabel, m_daysSurvivedLabel;
};

// Who has held out longest: five players a page, and the player's own place below.
class Chapter3Menu final : public MenuBase
{
public:
    static void ShowPuzzles();

    void Showing(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    void LeaderboardPageUp();
    void LeaderboardPageDown();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void RefreshLeaderboard();
    void HandleLeaderboardResponse(const std::string& statistic, std::vector<LeaderboardEntry>& entries);

    TemplateRows<Chapter3LeaderboardElement> m_rows;
    int m_leaderboardOffset = 0;
    bool m_loading = false;

    // Set in the template.
    int m_leaderboardSize = 5;
    Ref<SceneObject> m_contentHolder, m_loadingText;
    Ref<Chapter3LeaderboardElement> m_own;
};
