/*
 * Shows the player's survival villages and the places for new ones as a paged list, and carries
 * out what the buttons of a row ask for. Init fetches the whole list from SurvivalSlots, brings
 * the page into range and hands a slot to each visible row, whose InitHolder decides which parts
 * are shown. Rows reach the menu through its static instance, to load a village or to refill the
 * list after a purchase or a deletion. A change to the saves appears only once Init has run again.
 * The page number is static, so it can be chosen before the window exists.
 */
#include "survival/SurvivalSaveSelectMenu.h"

#include "data/DataStorage.h"
#include "data/StoreItemDefinition.h"
#include "engine/text/PlainText.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/TriggerEvents.h"
#include "foundation/GameControlAccess.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "liveops/GameSwrveBridge.h"
#include "persistence/BackendRequest.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/GameSaveVillages.h"
#include "presentation/TutorialController.h"
#include "screen/AlertPop.h"
#include "screen/MenuController.h"
#include "store/PriceButton.h"
#include "survival/SurvivalGameDefinition.h"
#include "survival/SurvivalLeaderboards.h"
#include "survival/SurvivalMilestoneMenu.h"
#include "survival/SurvivalScenarioSelectMenu.h"
#include "survival/Trophies.h"

REGISTER_COMPONENT(SurvivalSaveHolder);
REGISTER_COMPONENT(SurvivalSaveSelectMenu);

namespace
{
// Also the divisor in Init that finds the last page, so the rows shown and the page limit change
// together.
constexpr size_t rowsAPage = 3;
constexpr const char* emptyIsland = "Survival-place";
constexpr Colour plainPaper{0.953f, 0.886f, 0.737f, 1}; // of the picture "ui_paper"

// Gives an empty string for a village without a record, so callers need no null test.
std::string ScenarioOf(const std::string& save)
{
    const auto record = GameSave::GetScenarioInMap(save);
    return record ? record->scenario : "";
}
}

// ---- One row

std::span<const Field> SurvivalSaveHolder::Fields()
{
    // Static, because the returned span only points at this array; an ordinary local would be gone
    // when the caller reads it.
    static constexpr Field fields[] = {
        FIELD(SurvivalSaveHolder, "title", m_title),
        FIELD(SurvivalSaveHolder, "number", m_number),
        FIELD(SurvivalSaveHolder, "numberBadge", m_numberBadge),
        FIELD(SurvivalSaveHolder, "description", m_description),
        FIELD(SurvivalSaveHolder, "playText", m_playText),
        FIELD(SurvivalSaveHolder, "scenarioImage", m_scenarioImage),
        FIELD(SurvivalSaveHolder, "pictureCorners", m_pictureCorners),
        FIELD(SurvivalSaveHolder, "trophy", m_trophy),
        FIELD(SurvivalSaveHolder, "playButton", m_playButton),
        FIELD(SurvivalSaveHolder, "createButton", m_createButton),
        FIELD(SurvivalSaveHolder, "buyButton", m_buyButton),
        FIELD(SurvivalSaveHolder, "chooseButton", m_chooseButton),
        FIELD(SurvivalSaveHolder, "leaderboardButton", m_leaderboardButton),
        FIELD(SurvivalSaveHolder, "deleteButton", m_deleteButton),
        FIELD(SurvivalSaveHolder, "milestoneButton", m_milestoneButton),
        FIELD(SurvivalSaveHolder, "catastrophe", m_catastrophe),
        FIELD(SurvivalSaveHolder, "new", m_new),
        FIELD(SurvivalSaveHolder, "locked", m_locked),
        FIELD(SurvivalSaveHolder, "completed", m_completed),
    };
    return fields;
}

std::span<const Operation> SurvivalSaveHolder::Operations()
{
    static constexpr Operation operations[] = {
        OPERATION(SurvivalSaveHolder, CreateGame),
        OPERATION(SurvivalSaveHolder, LoadGame),
        OPERATION(SurvivalSaveHolder, GoToLeaderboards),
        OPERATION(SurvivalSaveHolder, ViewMilestones),
        OPERATION(SurvivalSaveHolder, PurchaseSave),
        OPERATION(SurvivalSaveHolder, DeleteSave),
    };
    return operations;
}

// Fills the row from one slot. The switches are set both ways instead of only being turned on, so
// a row that is filled again drops the buttons of its former slot. A running village gets the play
// button, a finished one the completed mark, a free place the create button and a place for sale
// the choose button and the lock.
void SurvivalSaveHolder::InitHolder(SurvivalSlot slot)
{
    m_slot = std::move(slot);
    // For a place, save holds a kind such as "BoughtSave" and not a village's name, so
    // SaveComplete is asked only once IsVillage holds. The checks of afflictions and rank below
    // are guarded in the same way.
    const bool isVillage = m_slot.IsVillage(), isOver = isVillage && GameSave::SaveComplete(m_slot.save);
    SetShown(m_playButton, isVillage && !isOver);
    SetShown(m_createButton, !isVillage && !m_slot.IsForSale());
    SetShown(m_new, !isVillage && !m_slot.IsForSale());
    // Who first looks at the stories can buy the place there.
    SetShown(m_chooseButton, m_slot.IsForSale());
    SetShown(m_locked, m_slot.IsForSale());
    for (const Ref<SceneObject>& part : {m_leaderboardButton, m_deleteButton, m_milestoneButton})
        SetShown(part, isVillage);
    SetShown(m_completed, isOver);
    SetShown(m_catastrophe, isVillage && !isOver && GameSave::AfflictionsActive(m_slot.save));
    if (m_scenarioImage)
        m_scenarioImage->colour = isOver ? Colour{0.6f, 0.6f, 0.6f, 1} : Colour::White();
    // Rank 0 stands for no trophy, which is also what a place gets; the line that shows the trophy
    // therefore tests for more than 0.
    const int rank = isVillage ? GameSave::GetSaveMilestoneRank(m_slot.save) : 0;
    ShowTrophy(m_trophy, rank);
    SetShown(m_trophy, rank > 0);
    SetShown(m_numberBadge, isVillage);
    SetText(m_number, std::to_string(m_slot.number));
    if (Image* paper = Object().Get<Image>())
        paper->colour = PaperColour();
    // The corners are tinted with the row's colour times that of the plain paper, so they must
    // follow every change that PaperColour makes.
    if (m_pictureCorners)
        m_pictureCorners->colour = PaperColour() * plainPaper;
    // Hidden first, because ShowVillage doesn't touch this button; only ShowPlace may turn it on
    // again.
    SetShown(m_buyButton, false);
    if (isVillage)
        return ShowVillage();
    ShowPlace();
}

// Golden where a village is or would be more than what everybody has, grey where it is over.
Colour SurvivalSaveHolder::PaperColour() const
{
    // Tested first, so a finished village is grey even if it would otherwise be golden.
    if (m_slot.IsVillage() && GameSave::SaveComplete(m_slot.save))
        return {0.86f, 0.86f, 0.88f, 1};
    const std::vector<std::string>& permanent = GameSave::GetPermanentSaves();
    const bool isExtra = m_slot.IsVillage() ? std::ranges::find(permanent, m_slot.save) == permanent.end() : m_slot.IsReward() || m_slot.IsForSale();
    return isExtra ? Colour{1, 0.97f, 0.86f, 1} : Colour::White();
}

// Fills in the texts and the picture of an existing village. The scenario's id serves as the title
// if it has no translated name, and the picture stays as it was if the scenario has no definition.
void SurvivalSaveHolder::ShowVillage()
{
    const std::string scenario = ScenarioOf(m_slot.save);
    SetText(m_title, Utils::TryLocalize(scenario + "_name", scenario));
    // The inner call puts the duration in for [0], the outer one the date for [1]. With a duration
    // of "12", the fallback text becomes "Day 12" with the date on the next line.
    SetText(m_description, ReplaceAll(ReplaceAll(Utils::TryLocalize("Survival_SaveSlotDescription", "Day [0]\n[1]"), "[0]",
                                                 GameSave::GetSaveDuration(m_slot.save)),
                               "[1]", GameSave::GetSaveDate(m_slot.save)));
    SetText(m_playText, Utils::Localize(GameSave::HasPaused(m_slot.save) ? "Village_Wake" : "MainMenu_Play"));
    if (const auto definition = DataStorage::GetScenario(scenario); definition && m_scenarioImage)
        m_scenarioImage->SetSprite(definition->detailsImage);
}

// Fills in a place that has no village yet. The buy button needs both a place for sale and a known
// store item; without the item the place is still listed, but shows no price.
void SurvivalSaveHolder::ShowPlace()
{
    SetText(m_title, Utils::Localize(m_slot.IsForSale() ? "Scenario_Locked" : "Scenario_Available"));
    SetText(m_description, Utils::Localize(m_slot.IsForSale() ? "Survival_SaveSlotMore" : "Survival_SaveSlotChoose"));
    const auto item = DataStorage::GetStoreItem(GameSwrveBridge::survivalRes.extraSlot);
    SetShown(m_buyButton, m_slot.IsForSale() && item);
    if (m_buyButton && item)
        m_buyButton->Show(*item);
    if (m_scenarioImage)
        m_scenarioImage->SetSprite(emptyIsland);
}

// Passes the whole slot on, not just its name, because its kind and number decide later how the
// village is paid for and what it is called.
void SurvivalSaveHolder::CreateGame() { SurvivalScenarioSelectMenu::SelectScenarios(m_slot); }

void SurvivalSaveHolder::LoadGame()
{
    if (SurvivalSaveSelectMenu* menu = SurvivalSaveSelectMenu::Instance())
        menu->LoadSave(m_slot.save);
}

void SurvivalSaveHolder::GoToLeaderboards() { SurvivalLeaderboards::ShowLeaderboards(ScenarioOf(m_slot.save)); }
void SurvivalSaveHolder::ViewMilestones() { SurvivalMilestoneMenu::ViewMilestones(m_slot.save, ScenarioOf(m_slot.save)); }

void SurvivalSaveHolder::PurchaseSave()
{
    // Without a store item nothing is asked. After the purchase the callback looks the menu up
    // again instead of keeping a pointer to it, since the window may be gone by then; Init then
    // counts the places afresh.
    if (const auto item = DataStorage::GetStoreItem(GameSwrveBridge::survivalRes.extraSlot))
        m_purchase.Ask(*this, item, [] {
            if (SurvivalSaveSelectMenu* menu = SurvivalSaveSelectMenu::Instance())
                menu->Init();
        });
}

// ---- Deleting a village

void SurvivalSaveHolder::DeleteSave()
{
    // The answer comes later, when this row may no longer exist, so it holds a Ref and tests it.
    // Button 0 is the first of the buttons listed below, the one that agrees to the deletion.
    const auto answer = [self = Ref<SurvivalSaveHolder>(this)](const std::string&, int button) {
        if (!self || button != 0)
            return;
        // Copied out of the row, because InitHolder can give the row another slot while the
        // request is on its way. The village deleted here must be the one that the backend was
        // asked to delete.
        const std::string save = self->m_slot.save;
        // What wasn't deleted stays in the list.
        BackendRequest::Ask(*self, "DeleteVillage", Json(save),
            [save](const Json&) {
                // Runs only after the backend has agreed. The local save goes before Init, as Init
                // would otherwise list the village again.
                GameSave::DeleteSave(save);
                if (SurvivalSaveSelectMenu* menu = SurvivalSaveSelectMenu::Instance())
                    menu->Init();
            },
            [](BackendRequest::Failure failure) { BackendRequest::TellNotDeleted(failure, "AP_Survival_DeleteFailed"); }, {"deleting", "AP_Survival_Deleting"});
    };
    AlertPop::Show({.id = "deletingSave", .title = "AP_Survival_Delete_Title", .message = "AP_Survival_Delete_Msg",
        .buttons = {"AP_Survival_Delete_Yes", "AP_No"}, .kinds = {AlertPop::AnswerKind::Loses, AlertPop::AnswerKind::Leaves}, .onClose = answer});
}

// ---- The list

std::span<const Field> SurvivalSaveSelectMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(SurvivalSaveSelectMenu, "saveHolders", m_saveHolders),
        FIELD(SurvivalSaveSelectMenu, "next", m_next),
        FIELD(SurvivalSaveSelectMenu, "previous", m_previous),
        FIELD(SurvivalSaveSelectMenu, "usernameCreation", m_usernameCreation),
        FIELD(SurvivalSaveSelectMenu, "username", m_username),
        FIELD(SurvivalSaveSelectMenu, "blocker", m_blocker),
    };
    return fields;
}

std::span<const Operation> SurvivalSaveSelectMenu::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(SurvivalSaveSelectMenu, NextPage),
        OPERATION(SurvivalSaveSelectMenu, PreviousPage),
    };
    return operations;
}

// The page is stored before the window is shown, since Showing calls Init, which reads it. A page
// out of range does no harm here: Init clamps it.
void SurvivalSaveSelectMenu::SelectSaveMenuScreen(int page)
{
    s_page = page;
    MenuController::Show("SurvivalSaveSelectMenu");
}

// Also called by UsernameSetComplete, so the label appears as soon as there is a name.
void SurvivalSaveSelectMenu::ShowName()
{
    const std::string name = GameSave::Username();
    SetText(m_username, name);
    SetShown(m_username, !name.empty());
}

// A lesson about this place goes first, and nobody gets past it without a name.
Routine SurvivalSaveSelectMenu::AskForName()
{
    // The blocker stays up while a lesson runs, and is replaced by the name entry once no lesson
    // is active. UsernameSetComplete takes the name entry away again.
    SetShown(m_blocker, true);
    co_await Until([] { return !Tutorial::TutorialController::AnyTutorialActive(); });
    SetShown(m_blocker, false);
    SetShown(m_usernameCreation, true);
}

void SurvivalSaveSelectMenu::Showing(const MenuParameters&)
{
    ShowName();
    Init();
}

// Only now a lesson can speak of this window.
void SurvivalSaveSelectMenu::BeingShown(const MenuParameters&)
{
    const bool isNew = GameSave::Username().empty();
    // The flag goes before the routine, so that a lesson it starts is already active when
    // AskForName first looks. The other way round the wait could end at once and the name entry
    // would come up together with the lesson.
    EventManager::Game::OnFlagTriggered(isNew ? "SurvivalFirstTime" : "SurvivalFirstTime4", false);
    if (isNew)
        StartRoutine(AskForName());
}

// Reads the list anew and redraws the current page. The last page is (size - 1) / 3: seven slots
// give pages 0 to 2, and page 2 falls back to 1 when only six are left. The subtraction relies on
// GetSaveList never being empty, which its place for sale ensures.
void SurvivalSaveSelectMenu::Init()
{
    const std::vector<SurvivalSlot> slots = SurvivalSlots::GetSaveList();
    // A page may have gone with its last village.
    s_page = std::clamp(s_page, 0, static_cast<int>((slots.size() - 1) / rowsAPage));
    m_rows.ShowPage(m_saveHolders, "SurvivalSaveHolder", slots.size(), {s_page, rowsAPage, m_previous, m_next},
        [&slots](SurvivalSaveHolder& row, size_t i) { row.InitHolder(slots[i]); });
}

// May step past either end, as Init clamps the page before it is used.
void SurvivalSaveSelectMenu::Turn(int pages)
{
    s_page += pages;
    Init();
}

// Takes the name by value, so it stays valid whatever ClearQueue does to the row it came from. A
// paused village is woken and not loaded again.
void SurvivalSaveSelectMenu::LoadSave(std::string save)
{
    MenuController::ClearQueue();
    if (GameSave::HasPaused(save))
        return GameSystem::UnpauseSimulation(save);
    // The last argument is true for a village that has no last save yet, the same value that a
    // newly founded village is started with.
    GameControlAccess::GotoCustomGame(save, true, ScenarioOf(save), !GameSave::GetLastSave(save).IsSet());
}

// Static, so whoever sets the name needs no pointer to the menu; if there is none, nothing
// happens, and the flag isn't raised either.
void SurvivalSaveSelectMenu::UsernameSetComplete()
{
    if (!s_instance)
        return;
    SetShown(s_instance->m_usernameCreation, false);
    s_instance->ShowName();
    s_instance->Init();
    EventManager::Game::OnFlagTriggered("SurvivalFirstTime2", false);
}
