/*
 * Shows one scenario with its goals, prizes and leaderboard, and founds a village that plays it.
 * ScenarioDetails hands over the slot and the scenario, and Showing keeps both for the buttons.
 * What the slot costs decides the way on: a free or bought place founds at once, a reward is used
 * up first, and a place for sale is paid for first. All these ways end in Found, which records the
 * village and then starts it.
 */
#include "survival/SurvivalScenarioDetailMenu.h"

#include "data/DataStorage.h"
#include "data/StoreItemDefinition.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameControlAccess.h"
#include "foundation/Utils.h"
#include "liveops/GameSwrveBridge.h"
#include "persistence/BackendRequest.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/ScriptArguments.h"
#include "screen/MenuController.h"
#include "store/PriceButton.h"
#include "survival/SurvivalGameDefinition.h"
#include "survival/SurvivalLeaderboards.h"
#include "survival/SurvivalMilestoneMenu.h"
#include "survival/SurvivalPrizes.h"
#include "survival/SurvivalScenarioSelectMenu.h"

REGISTER_COMPONENT(SurvivalScenarioDetailMenu);

std::span<const Field> SurvivalScenarioDetailMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(SurvivalScenarioDetailMenu, "title", m_title),
        FIELD(SurvivalScenarioDetailMenu, "description", m_description),
        FIELD(SurvivalScenarioDetailMenu, "picture", m_picture),
        FIELD(SurvivalScenarioDetailMenu, "leaderboard", m_leaderboard),
        FIELD(SurvivalScenarioDetailMenu, "goals", m_goals),
        FIELD(SurvivalScenarioDetailMenu, "prizes", m_prizes),
        FIELD(SurvivalScenarioDetailMenu, "playButton", m_playButton),
        FIELD(SurvivalScenarioDetailMenu, "buyButton", m_buyButton),
    };
    return fields;
}

std::span<const Operation> SurvivalScenarioDetailMenu::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(SurvivalScenarioDetailMenu, PlayGame),
        OPERATION(SurvivalScenarioDetailMenu, PurchaseSave),
    };
    return operations;
}

void SurvivalScenarioDetailMenu::ScenarioDetails(const SurvivalSlot& slot, const std::string& scenario)
{
    MenuController::Show<SurvivalScenarioDetailMenu>({.slot = slot, .scenario = scenario});
}

// Without parameters of its own type the window keeps what it had. With an unknown scenario the
// slot and the name are stored, but the texts and buttons stay untouched.
void SurvivalScenarioDetailMenu::Showing(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    if (!given)
        return;
    m_slot = given->slot;
    m_scenario = given->scenario;
    const auto definition = DataStorage::GetScenario(m_scenario);
    if (!definition)
        return;
    SetText(m_title, Utils::TryLocalize(m_scenario + "_name", m_scenario));
    SetText(m_description, Utils::TryLocalize(definition->detailsText, definition->detailsText));
    if (m_picture)
        m_picture->SetSprite(definition->detailsImage);
    if (m_leaderboard)
        m_leaderboard->Init(m_scenario);
    const auto milestones = DataStorage::GetScenarioMilestones(m_scenario);
    // Bounded by the shorter list: with three goals in the template and two milestones, the third
    // goal isn't filled.
    for (size_t i = 0; i < std::min(m_goals.size(), milestones.size()); ++i)
        if (m_goals[i])
            m_goals[i]->InitScenarioDescription(*milestones[i]);
    const auto item = DataStorage::GetStoreItem(GameSwrveBridge::survivalRes.extraSlot);
    // Play and buy exclude each other. A place for sale whose store item is unknown shows neither
    // of them.
    SetShown(m_playButton, !m_slot.IsForSale());
    SetShown(m_buyButton, m_slot.IsForSale() && item);
    if (m_buyButton && item)
        m_buyButton->Show(*item);
    if (m_prizes)
        m_prizes->Show(*definition);
}

// ---- A new village

void SurvivalScenarioDetailMenu::Found()
{
    // A place with number 3 gives "Survival3", and SurvivalSlots later reads the 3 back from that
    // name.
    const std::string save = m_slot.VillageName();
    // GetSaveList subtracts the permanent saves from the permanent places, so without this entry
    // the same place would be offered again.
    if (m_slot.IsPermanent())
        GameSave::AddPermanentSave(save);
    GameSave::AddVillageName(save);
    GameSave::SetScenarioToMap(save, m_scenario);
    // Copied like the village's name, so that the start below doesn't depend on this menu's
    // members once the queue is cleared.
    const std::string scenario = m_scenario;
    MenuController::ClearQueue();
    GameControlAccess::GotoCustomGame(save, true, scenario, true);
}

void SurvivalScenarioDetailMenu::PlayGame()
{
    // A second tap while a request is still out is ignored; otherwise one tap too many could use
    // up another reward.
    if (BackendRequest::IsOut(*this))
        return;
    // A reward place founds its village only after the backend has consumed the item. If the item
    // is no longer in the inventory, nothing happens.
    if (!m_slot.IsReward())
        Found();
    else if (const auto reward = GameSave::GetServerInventoryItem("Survival_SaveSlotReward"))
        BackendRequest::Ask(*this, "ConsumeItem", ScriptArguments::ForUse(*reward), [this](const Json&) { Found(); });
}

void SurvivalScenarioDetailMenu::PurchaseSave()
{
    // The slot stays the one for sale, with its own number, so Found names the village after it
    // and doesn't enter it among the permanent ones.
    if (const auto item = DataStorage::GetStoreItem(GameSwrveBridge::survivalRes.extraSlot))
        m_purchase.Ask(*this, item, [this] { Found(); });
}
