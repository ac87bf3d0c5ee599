#pragma once
#include "data/DailyRewardsDefinition.h"
#include "screen/MenuBase.h"
#include "screen/TemplateRows.h"

class DailyRewardsMenuItem;
class DailyRewardsWheel;
class Image;
class Label;
class LayoutRect;
class ProgressBar;

// The calendar of presents: one a day, and the more days somebody was here, the more there is in them. Who stays
// away for two days begins again. It goes by the server's clock; its days stand in "dailyrewards.csv".
//
// Two days hold something special until it was collected once. The menu closes by its button only, which takes what
// is there first.
class DailyRewardsMenu final : public MenuBase
{
public:
    static bool HasTimeElapsed(); // a present waits
    static void Display();
    static void DisplayIfTimeElapsed();

    // What a number of visits is worth.
    struct Bonus
    {
        float multiplier = 1;
        int step = 0;
        float percent = 1; // of the way to the last step
    };
    static Bonus GetBonus(const std::vector<std::shared_ptr<const DailyRewardsMultiplierDefinition>>& steps, int visits);

    void SelectCollectButton();
    void HandleBackButton() override {}
    void Showing(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override;

private:
    using Reward = std::shared_ptr<const DailyRewardsItemDefinition>;

    void ResetIfRequired();
    void ShowDays();
    void ShowToday();
    void ShowBonus();
    Reward RewardOf(int day) const;

    void Collect(const Reward& reward);
    int WithBonus(int amount) const;
    void Award(const std::string& id, int amount);
    void AwardNecklace();
    void AwardTotem();
    void HandleDailyRewardWheelSpinComplete(const std::string& id, int amount);
    void Report(const std::string& reward) const;
    static void NextDay();

    static inline Ref<DailyRewardsMenu> s_instance;
    TemplateRows<DailyRewardsMenuItem> m_days;
    TemplateRows<Label> m_steps;
    Bonus m_bonus;
    bool m_hasCounted = false; // this visit
    bool m_hasTaken = false;
    float m_pulse = 0;

    // Set in the template.
    Ref<SceneObject> m_calendar, m_bonusSteps;
    Ref<Label> m_visits, m_todayAmount, m_buttonText;
    Ref<Image> m_todayPicture;
    Ref<ProgressBar> m_bonusProgress;
    Ref<DailyRewardsWheel> m_wheel;
};
