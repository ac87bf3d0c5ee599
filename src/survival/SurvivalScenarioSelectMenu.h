#pragma once
#include "screen/MenuBase.h"
#include "screen/TemplateRows.h"
#include "survival/SurvivalSlots.h"

class Image;
class Label;

// A scenario to choose: for a new village, or for its leaderboard.
class SurvivalScenarioCard final : public Component
{
public:
    using Choice = std::function<void(SurvivalScenarioCard&)>;
    void InitScenarioSelect(size_t position, Choice choice);
    void InitLeaderboardSelect(size_t position, Choice choice);
    void ChooseScenario();
    void Select(bool select); // the others are dimmed
    const std::string& Scenario() const { return m_scenario; }
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

    // Whether another scenario has to be played first.
    static bool IsLocked(const std::string& scenario);

private:
    void Fill(size_t position, const char* pictureEnd);

    std::string m_scenario;
    Choice m_choice;

    // Set in the template.
    Ref<Label> m_name, m_description, m_unlockText;
    Ref<Image> m_picture, m_trophy;
    Ref<SceneObject> m_overlay, m_lockedIcon, m_newIcon;
};

// Which scenario a new survival village plays; four a page.
class SurvivalScenarioSelectMenu final : public MenuBase
{
public:
    static constexpr const char* menuId = "SurvivalScenarioSelectMenu";
    struct Parameters
    {
        SurvivalSlot slot;
    };

    static void SelectScenarios(const SurvivalSlot& slot);

    void NextPage() { Turn(1); }
    void PreviousPage() { Turn(-1); }
    void Showing(const MenuParameters& parameters) override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void Turn(int pages);
    void Choose(const std::string& scenario);

    SurvivalSlot m_slot; // where the village begins
    int m_page = 0;
    TemplateRows<SurvivalScenarioCard> m_cards;
    Ref<SceneObject> m_scenarioTable, m_next, m_previous;
};
