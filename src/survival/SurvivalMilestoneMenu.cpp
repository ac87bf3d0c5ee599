/*
 * Shows a scenario's three-step goals with the village's progress, its trophy and the prizes.
 * Showing gathers the milestones from the open village if there is one, or else from the
 * definitions with saved values laid over them. Each milestone then goes to the goal component at
 * the same position, and the ranks together decide the badge. Without a save the same screen
 * serves as a description, with no values and no rank.
 */
#include "survival/SurvivalMilestoneMenu.h"

#include "data/DataStorage.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutRect.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/TriggerEvents.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveSurvival.h"
#include "screen/MenuController.h"
#include "screen/ProgressBar.h"
#include "survival/AfflictionController.h"
#include "survival/SurvivalPrizes.h"
#include "survival/Trophies.h"

REGISTER_COMPONENT(SurvivalMilestoneGoal);
REGISTER_COMPONENT(SurvivalMilestoneMenu);

// ---- A goal

std::span<const Field> SurvivalMilestoneGoal::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SurvivalMilestoneGoal, "title", m_title),
        FIELD(SurvivalMilestoneGoal, "value", m_value),
        FIELD(SurvivalMilestoneGoal, "progress", m_progress),
        FIELD(SurvivalMilestoneGoal, "track", m_track),
        FIELD(SurvivalMilestoneGoal, "goals", m_goals),
    };
    return fields;
}

void SurvivalMilestoneGoal::Init(const SurvivalMilestone& milestone)
{
    SetText(m_value, Utils::NumberFormat(milestone.currentValue));
    PlaceGoals(milestone, milestone.currentValue);
}

// Leaves the number blank rather than showing 0, and places the marks for a value of 0 so that the
// bar is empty.
void SurvivalMilestoneGoal::InitScenarioDescription(const SurvivalMilestone& milestone)
{
    SetText(m_value, "");
    PlaceGoals(milestone, 0);
}

void SurvivalMilestoneGoal::PlaceGoals(const SurvivalMilestone& milestone, int value)
{
    const std::string kind(NameOf(milestone.milestoneStat));
    SetText(m_title, Utils::TryLocalize("Milestone_" + kind, kind));
    // At least 1, because both the bar and the positions of the marks are divided by it.
    const float gold = static_cast<float>(std::max(milestone.goldGoal, 1));
    // Progress beyond gold is cut off at a full bar.
    if (m_progress)
        m_progress->SetPercent(std::min(static_cast<float>(value) / gold, 1.0f));
    const int thresholds[] = {milestone.bronzeGoal, milestone.silverGoal, milestone.goldGoal};
    const float width = m_track ? m_track->Size().x : 0;
    // Goes by the shorter of the two lists, so a template with fewer marks works too.
    for (size_t i = 0; i < std::min(m_goals.size(), std::size(thresholds)); ++i)
    {
        if (!m_goals[i])
            continue;
        // Places a mark in proportion to gold, measured from the middle of the track. On a track
        // 200 wide with gold at 40, bronze at 10 lands at 200 * (0.25 - 0.5) = -50 and gold at
        // 100. The height set in the template is kept.
        m_goals[i]->SetAnchoredPosition({width * (static_cast<float>(thresholds[i]) / gold - 0.5f), m_goals[i]->AnchoredPosition().y});
        const SceneObject& mark = m_goals[i]->Object();
        SetShown(Ref<SceneObject>(mark.FindChild("Completed")), value >= thresholds[i]);
        if (const SceneObject* text = mark.FindChild("Value"))
            if (Label* label = text->Get<Label>())
                label->SetText(Utils::NumberFormat(thresholds[i]));
    }
}

// ---- The menu

std::span<const Field> SurvivalMilestoneMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(SurvivalMilestoneMenu, "title", m_title),
        FIELD(SurvivalMilestoneMenu, "picture", m_picture),
        FIELD(SurvivalMilestoneMenu, "badge", m_badge),
        FIELD(SurvivalMilestoneMenu, "goals", m_goals),
        FIELD(SurvivalMilestoneMenu, "prizes", m_prizes),
    };
    return fields;
}

void SurvivalMilestoneMenu::ViewMilestones(const std::string& save, const std::string& scenario)
{
    MenuController::Show<SurvivalMilestoneMenu>({.save = save, .scenario = scenario});
}

void SurvivalMilestoneMenu::Showing(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    if (!given)
        return;
    const auto& [save, scenario] = *given;
    const auto definition = DataStorage::GetScenario(scenario);
    if (!definition)
        return;
    SetText(m_title, Utils::TryLocalize(scenario + "_name", scenario));
    if (m_picture)
        m_picture->SetSprite(definition->detailsImage);

    // The village that is open knows more than what it has saved.
    std::vector<std::shared_ptr<SurvivalMilestone>> milestones = AfflictionController::MapMilestones();
    // Copies, since values are written into them below and the definitions must not change.
    if (milestones.empty())
        for (const auto& milestone : DataStorage::GetScenarioMilestones(scenario))
            milestones.push_back(std::make_shared<SurvivalMilestone>(*milestone));
    // Left empty while the controller exists, so that older saved values don't overwrite the live
    // ones. Also empty without a save, as there is nothing to read.
    const GameSave::Milestones saved = AfflictionController::Exists() || save.empty() ? GameSave::Milestones() : GameSave::GetMilestonesInMap(save);
    std::vector<int> ranks;
    for (size_t i = 0; i < milestones.size(); ++i)
    {
        // Matched by position; a milestone beyond the end of the saved list keeps the value it
        // came with.
        if (i < saved.size())
            milestones[i]->currentValue = saved[i]->currentValue;
        // Collected even for milestones that have no goal component, so the badge doesn't depend
        // on how many the template offers.
        ranks.push_back(save.empty() ? 0 : milestones[i]->Rank());
        if (SurvivalMilestoneGoal* goal = i < m_goals.size() ? m_goals[i].Get() : nullptr)
            save.empty() ? goal->InitScenarioDescription(*milestones[i]) : goal->Init(*milestones[i]);
    }
    ShowTrophy(m_badge, GameSave::GetMilestoneRank(ranks));
    if (m_prizes)
        m_prizes->Show(*definition);
    StartRoutine(TellFirstTime());
}

// Gives the menu half a second on screen before the flag is raised. It is started at each showing,
// so whether this is the first time isn't decided here.
Routine SurvivalMilestoneMenu::TellFirstTime()
{
    co_await RealSeconds(0.5);
    EventManager::Game::OnFlagTriggered("SurvivalFirstTimeMilestones", false);
}
