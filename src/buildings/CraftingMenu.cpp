/*
 * Runs the crafting screen: it draws a page of the book, sends tapped things into the bowls and
 * tells what became of each mix. Changes to the bowls call Refresh, and LateUpdate then redraws
 * book and tables together. Outcomes enter through Tell and wait in m_untold until TellOutcomes,
 * started from LateUpdate, has saved and shown them one by one. PutIntoBowl is static and works
 * through s_instance, which OnAwake sets.
 */
#include "buildings/CraftingMenu.h"

#include "buildings/CraftingElementHolder.h"
#include "buildings/CraftingFailedPrompt.h"
#include "buildings/CraftingTable.h"
#include "buildings/CraftingUpgradePrompt.h"
#include "buildings/CraftingVillagerMenu.h"
#include "buildings/CraftingWheelControl.h"
#include "buildings/NewElementHolder.h"
#include "data/CraftingDefinitions.h"
#include "data/CraftingPage.h"
#include "data/DataStorage.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "liveops/VoskoAdSystem.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/SaveController.h"
#include "presentation/TutorialController.h"
#include "screen/AlertPop.h"
#include "screen/MenuController.h"
#include "screen/PageDots.h"
#include "screen/RewardMenu.h"

REGISTER_COMPONENT(CraftingMenu);

using Tutorial::TutorialController;
using End = MixOutcome::End;

std::span<const Field> CraftingMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(CraftingMenu, "elementHolder", elementHolder),
        FIELD(CraftingMenu, "pages", pages),
        FIELD(CraftingMenu, "subTitle", subTitle),
        FIELD(CraftingMenu, "tables", tables),
        FIELD(CraftingMenu, "newElementHolder", newElementHolder),
        FIELD(CraftingMenu, "failedPrompt", failedPrompt),
        FIELD(CraftingMenu, "upgradePrompt", upgradePrompt),
        FIELD(CraftingMenu, "craftingWheelPrompt", craftingWheelPrompt),
    };
    return fields;
}

// ---- Opening and closing

void CraftingMenu::ShowCrafting()
{
    MenuController::Show("CraftingMenu");
}

void CraftingMenu::ShowCrafting(int table)
{
    MenuController::Show<CraftingMenu>({.table = table});
}

void CraftingMenu::OnAwake()
{
    s_instance = this;
    // Turning a page draws it at once, without waiting for LateUpdate.
    if (pages)
        pages->Turned.Subscribe(this, &CraftingMenu::ShowPage);
}

void CraftingMenu::Showing(const MenuParameters& parameters)
{
    if (pages)
        pages->SetPages(static_cast<int>(DataStorage::CraftingPages().size()));
    const auto* chosen = parameters.Find<Parameters>(); // none from the hut's own button
    // Without parameters the number becomes tables.size() and fails the check below, so the menu
    // just opens. A negative one such as -1 turns into a huge size_t and fails it too.
    const size_t table = chosen ? static_cast<size_t>(chosen->table) : tables.size();
    if (table >= tables.size())
        return;
    // A table not yet bought is offered for sale. A started one gets the press of its own button,
    // which collects or hurries. An idle one needs nothing more than the open menu.
    const MixingTable& rules = tables[table]->Rules();
    if (!rules.IsBought())
        OfferTable(rules.Id());
    else if (rules.IsStarted())
        tables[table]->StartCrafting();
}

void CraftingMenu::BeingShown(const MenuParameters& parameters)
{
    MenuBase::BeingShown(parameters);
    GameSave::TriggerOnce("CraftHutOpened");
    // The lesson begins with empty bowls, though nobody's work is lost for it.
    if (TutorialController::IsListeningForFlag("CoalCraft"))
        MixingTable(0).TakeOutAll();
    // The page of what the lesson has made.
    if (pages && TutorialController::TutorialActive("CraftingItem"))
        pages->SetPage(3);
    // Needed even if the page is the same as before, because Hiding cleared the rows.
    ShowPage();
}

void CraftingMenu::LateUpdate()
{
    // A lesson may have begun to wait for it only after the menu opened.
    if (IsOpened() && TutorialController::IsListeningForFlag("CraftHutOpened"))
        GameSave::TriggerOnce("CraftHutOpened");
    if (m_isStale)
        ShowPage();
    // Only one telling runs at a time, or two windows could open together. Outcomes that arrive
    // meanwhile are taken up by its own loop.
    if (!m_untold.empty() && !m_telling.IsRunning())
        m_telling = StartRoutine(TellOutcomes());
}

void CraftingMenu::Hiding(bool stillQueued)
{
    m_elements.Clear();
    if (!stillQueued)
        AnalyticSystem::ReportEvent("HFSG.UI.CRAFTING_CLOSED");
}

void CraftingMenu::HandleBackButton()
{
    // One press closes one thing: the wheel first, then the first open window of the list. The
    // menu itself gets the press only when none of them is open.
    if (craftingWheelPrompt && craftingWheelPrompt->IsOpen())
        return craftingWheelPrompt->Leave();
    for (MenuWindow* window : std::initializer_list<MenuWindow*>{newElementHolder.Get(), failedPrompt.Get(), upgradePrompt.Get()})
        if (window && window->IsOpen())
            return window->CloseWhenShown();
    MenuBase::HandleBackButton();
}

// ---- The book

void CraftingMenu::ShowPage()
{
    // Cleared before drawing, so that a Refresh called while drawing still brings another redraw,
    // and the early return below doesn't leave the page stale forever.
    m_isStale = false;
    for (const Ref<CraftingTable>& table : tables)
        if (table)
            table->UpdateCraftingState();
    const std::vector<CraftingPage>& book = DataStorage::CraftingPages();
    // Without page dots the first page is shown. A number past the end of the book leaves the rows
    // as they are, though the tables above are already up to date.
    const size_t number = pages ? static_cast<size_t>(pages->Page()) : 0;
    if (number >= book.size())
        return;
    const CraftingPage& page = book[number];
    SetText(subTitle, Utils::Localize(page.pageName == "combo" ? "Crafting_Type_Combo" : page.pageName == "Chapter3" ? "Crafting_Type_Chapter3" : "Crafting_Type_Natural"));
    std::vector<std::shared_ptr<const CraftingItemDefinition>> items;
    for (const std::string& id : page.items)
        // What belongs to the third chapter is found in survival villages only.
        if (auto item = DataStorage::GetCraftingItem(id); item && (item->chapter < 3 || VillageInPlay::IsSurvival()))
            items.push_back(std::move(item));
    m_elements.Show(elementHolder, "CraftingElement", items.size(), [&](CraftingElementHolder& element, size_t i) {
        element.Object().name = items[i]->id;
        element.Setup(items[i], [this](const CraftingItemDefinition& item) { HandleElementTapped(item); });
    });
}

void CraftingMenu::HandleElementTapped(const CraftingItemDefinition& item)
{
    if (!TapWasForLesson())
        PutIntoBowl(item.id);
}

// While a lesson waits, its own thing is used whatever was tapped: with CoalCraft awaited, a tap
// on water still puts coal into a bowl. True tells the caller that the tap is spent and must not
// be handled again.
bool CraftingMenu::TapWasForLesson()
{
    if (TutorialController::IsListeningForFlag("CoalCraft"))
        PutIntoBowl("coal_resource");
    else if (TutorialController::IsListeningForFlag("WaterCraft"))
        PutIntoBowl("water_resource");
    else if (TutorialController::IsListeningForFlag("OilFail"))
        CraftingVillagerMenu::SendOut("oil_resource");
    else
        return false;
    return true;
}

// Tables are asked in order, so the second gets the item only if the first won't take it. If none
// takes it, the tap has no effect.
void CraftingMenu::PutIntoBowl(const std::string& item)
{
    if (!s_instance)
        return;
    for (const Ref<CraftingTable>& table : s_instance->tables)
        if (table && table->Rules().TakesItem())
            return table->SetItem(item);
}

// ---- What became of it

namespace
{
// Shows the saving notice for as long as it lives. Leaving the scope hides it, also when the
// waiting routine is destroyed halfway. It can't be copied, since a copy's end would hide the
// notice too early.
struct [[nodiscard]] SavingBlocker
{
    SavingBlocker() { AlertPop::ShowBlocker("saving", "AP_Saving_Title", "AP_Saving_Msg"); }
    ~SavingBlocker() { AlertPop::Hide("saving"); }
    SavingBlocker(const SavingBlocker&) = delete;
};
}

// Too few resources or a wrong moment are answered at once by an alert. Nothing and Started only
// redraw; the remaining endings join the queue, because they must be saved before they are shown.
void CraftingMenu::Tell(const MixOutcome& outcome)
{
    Refresh();
    if (outcome.end == End::TooFew)
        AlertPop::ShowAlert("badResources", "AP_Resources_NotEnough_Title", "AP_Resources_NotEnough_Msg");
    else if (outcome.end == End::NotNow)
        AlertPop::ShowAlert("notValidCombination", "AP_Resources_NotValidCombination", "AP_Resources_NotValidCombination_Text");
    else if (outcome.end != End::Nothing && outcome.end != End::Started)
        m_untold.push_back(outcome);
}

// One after the other. What came out is safe before it is shown; a menu that closes meanwhile tells it when it is
// opened again.
Routine CraftingMenu::TellOutcomes()
{
    while (!m_untold.empty())
    {
        // With saving locked the handle stays empty and doesn't count as running, so both waits
        // below pass at once.
        const RoutineHandle saving = SaveController::SaveForceLocked() ? RoutineHandle() : StartRoutine(SaveController::UntilSaved(false));
        // A save done within half a second goes unnoticed; a slower one brings up the notice until
        // it ends.
        const double patienceEnds = Utils::realtimeSinceStartup() + 0.5;
        co_await Until([&] { return !saving.IsRunning() || Utils::realtimeSinceStartup() > patienceEnds; });
        if (saving.IsRunning())
        {
            const SavingBlocker blocker;
            co_await Until([&] { return !saving.IsRunning(); });
        }
        // Taken from the queue only after the waits, so a routine stopped during them leaves the
        // outcome to be told later.
        const MixOutcome outcome = std::move(m_untold.front());
        m_untold.pop_front();
        if (!outcome.wasSpared)
            VoskoAdSystem::PlayAdPassive("ADC006");
        if (outcome.end == End::Made)
            newElementHolder->Show(outcome);
        else
            failedPrompt->Show(outcome);
        if (outcome.hasLavastone)
            RewardMenu::ShowReward(true, "ls", 1);
        // The cast gives both arms the same base type, so window refers to the real prompt and not
        // to a copy. The next outcome waits until it is neither open nor showing.
        const MenuWindow& window = outcome.end == End::Made ? static_cast<MenuWindow&>(*newElementHolder) : *failedPrompt;
        co_await Until([&window] { return !window.IsOpen() && !window.IsShowing(); });
    }
}

void CraftingMenu::OfferTable(int table)
{
    if (!MixingTable(table).IsBought())
        upgradePrompt->Show(table);
}

void CraftingMenu::OfferTable()
{
    // The lowest number comes first: with 0 bought and 1 not, 1 is offered. When all are bought
    // nothing opens.
    for (int table = 0; table < MixingTable::count; ++table)
        if (!MixingTable(table).IsBought())
            return OfferTable(table);
}
