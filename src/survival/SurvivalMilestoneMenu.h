#pragma once
#include "screen/MenuBase.h"

class Image;
class Label;
class LayoutRect;
class ProgressBar;
class SurvivalPrizes;
struct SurvivalMilestone;

// One goal: how far the village is, and where bronze, silver and gold are.
class SurvivalMilestoneGoal final : public Component
{
public:
    void Init(const SurvivalMilestone& milestone);
    void InitScenarioDescription(const SurvivalMilestone& milestone); // nobody has begun yet
    static std::span<const Field> Fields();

private:
    void PlaceGoals(const SurvivalMilestone& milestone, int value);

    // Set in the template.
    Ref<Label> m_title, m_value;
    Ref<ProgressBar> m_progress;
    Ref<LayoutRect> m_track;
    std::vector<Ref<LayoutRect>> m_goals; // the three marks on the bar
};

// The goals of a scenario: for a village, or for whoever thinks of beginning one.
class SurvivalMilestoneMenu final : public MenuBase
{
public:
    static constexpr const char* menuId = "SurvivalMilestoneMenu";
    struct Parameters
    {
        std::string save; // none: nobody plays yet
        std::string scenario;
    };

    static void ViewMilestones(const std::string& save, const std::string& scenario); // no save: nobody plays yet

    void Showing(const MenuParameters& parameters) override;
    static std::span<const Field> Fields();

private:
    Routine TellFirstTime();

    // Set in the template.
    Ref<Label> m_title;
    Ref<Image> m_picture, m_badge;
    std::vector<Ref<SurvivalMilestoneGoal>> m_goals;
    Ref<SurvivalPrizes> m_prizes;
};
