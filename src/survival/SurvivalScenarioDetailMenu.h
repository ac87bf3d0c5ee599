/*
 * Declares the window between choosing a scenario and playing it. It is opened through
 * ScenarioDetails, whose arguments travel in Parameters.
 */
#pragma once
#include "screen/MenuBase.h"
#include "store/PurchaseRequest.h"
#include "survival/SurvivalSlots.h"

class Image;
class Label;
class PriceButton;
class SurvivalMilestoneGoal;
class SurvivalPrizes;
class SurvivalScenarioLeaderboard;

// A scenario before it is played: what it is about, its goals, who held out longest.
class SurvivalScenarioDetailMenu final : public MenuBase
{
public:
    static constexpr const char* menuId = "SurvivalScenarioDetailMenu";
    // Both are needed: the scenario fills the window, the slot decides which button is shown and
    // what the new village is called.
    struct Parameters
    {
        SurvivalSlot slot;
        std::string scenario;
    };

    static void ScenarioDetails(const SurvivalSlot& slot, const std::string& scenario);

    void PlayGame();
    void PurchaseSave();
    void Showing(const MenuParameters& parameters) override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    // The common end of PlayGame and PurchaseSave.
    void Found();

    // Copied from the parameters in Showing, because the buttons are pressed long after that call
    // has returned.
    SurvivalSlot m_slot;
    std::string m_scenario;
    PurchaseRequest m_purchase;

    // Set in the template.
    Ref<Label> m_title, m_description;
    Ref<PriceButton> m_buyButton;
    Ref<SurvivalPrizes> m_prizes;
    Ref<Image> m_picture;
    Ref<SurvivalScenarioLeaderboard> m_leaderboard;
    std::vector<Ref<SurvivalMilestoneGoal>> m_goals;
    Ref<SceneObject> m_playButton;
};
