#pragma once
#include "screen/MenuBase.h"

struct StatDefinition;

// What happened while the player was away: numbers that count up, what the lemur has brought, and the
// days that pass once more over the island.
class SummaryStatMenu : public MenuBase
{
public:
    static void RequestStats();
    static bool CheckOpen() { return s_instance && s_instance->Open(); }
    static bool StatsShowing();
    static void ForceHide();
    // The island's day while the days pass, from 0 to 1.
    static bool DayTimeAnimating();
    static double DayTimeAnimation();

    void HandleTap(); // first ends the passing of the days

    void HandleBackButton() override { HandleTap(); }
    bool CanShow(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    void Update() override;
    void OnDisable() override { EndDays(); }
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override { s_instance = this; }

private:
    bool SetupStats();
    void ShowStat(const StatDefinition& stat, int index);
    void ShowMoreDead();
    void ShowLemurStat(const std::string& resource, int count, int index);
    void BeginDays(float days);
    void EndDays();
    void LockCamera(bool locked);

    static inline Ref<SummaryStatMenu> s_instance;
    Ref<SceneObject> m_statHolder, m_lemurStatHolder; // their parents are the panels
    Ref<SceneObject> m_goOn;                          // says that a click closes it
    std::vector<std::string> m_untoldDead;            // for whom the row had no room
    float m_secondsToAnimate = 0;                     // island days that pass
    float m_animationProgress = 0;                    // 1 at their beginning
    float m_animationTime = 0;
    float m_animationTotalTime = 0;
    float m_animationDelay = 0;
    double m_lastShown = 0;
    std::optional<std::string> m_lastVillage; // of which it told then
    bool m_cameraLocked = false;
};
