/*
 * Draws the window that opens the other developer windows, runs one-shot cheats, asks for a save
 * and enlarges the tool layer. The cheats work straight on the game's managers and saves, and
 * DrawContent runs them from a table of member functions. The static helpers make alerts and
 * pickers from templates, for this window and for others; they need the instance that OnAwake
 * stores and do nothing before it exists. Dialogs don't hold up the caller: the answer comes
 * later, through the function that was handed in.
 */
#include "devtools/windows/CheatsMain.h"

#include "data/DataStorage.h"
#include "devtools/toolkit/Controls.h"
#include "devtools/windows/SceneView.h"
#include "engine/core/Scenes.h"
#include "engine/ui/LayoutRect.h"
#include "foundation/GameSystem.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/QuestSaves.h"
#include "persistence/SaveController.h"
#include "presentation/TutorialController.h"
#include "puzzles/GroundCrack.h"
#include "screen/HudDisplay.h"
#include "screen/OptionsMenu.h"
#include "survival/SurvivalGameDefinition.h"
#include "survival/SurvivalPlayButton.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "world/CameraController.h"
#include "world/Island.h"
#include "world/MapController.h"

REGISTER_COMPONENT(CheatsMain);

namespace
{
constexpr const char* layerPath = "CanvasRoot/CheatUI";

struct Scale
{
    float scale;
    Vector2 anchorMin, anchorMax;
};
// The anchors shrink as the scale grows, so that the enlarged layer still covers about the same
// area: 0.6 x 1.66 and 0.4 x 2.5 are both about 1. Change the numbers of a row together.
constexpr Scale scales[] = {{1, {0, 0}, {1, 1}}, {1.66f, {0, 0.4f}, {0.6f, 1}}, {2.5f, {0, 0.6f}, {0.4f, 1}}};
}

void CheatsMain::OnAwake()
{
    s_instance = this;
    // The list is taken once, so a window made later, such as a new scene view, gets no button
    // here. Windows without a title are left out because the title is the text of the button.
    for (Scopix::FloatingWindow* window : GetParentWindows())
        if (window != this && !window->Title().empty())
            m_tools.emplace_back(window);
}

template <class T>
T* CheatsMain::Make(const char* templateName, const std::string& name)
{
    // The copy is put beside the cheats window, under the same parent. Callers have to expect
    // null, which they get when there is no cheats window or no copy could be made.
    SceneObject* object = s_instance ? Scenes::Instantiate(templateName, s_instance->Object().Parent()) : nullptr;
    if (!object)
        return nullptr;
    object->name = name;
    return object->Get<T>();
}

Scopix::AlertWindow* CheatsMain::SShowAlert(const std::string& title, const std::string& message, bool blocker, Vector2 size,
    const std::vector<std::string>& buttons, Scopix::AlertWindow::CloseAction onClose, Scopix::AlertType type)
{
    auto* alert = Make<Scopix::AlertWindow>("DeveloperAlert", "Alert_" + title);
    if (alert)
        alert->Show(title, message, blocker, buttons, std::move(onClose), type, size);
    return alert;
}

void CheatsMain::SShowItemPicker(const std::string& title, ItemPicker::Entries entries, ItemPicker::CloseAction onClose)
{
    if (auto* picker = Make<ItemPicker>("DeveloperItemPicker", "ItemPicker_" + title))
        picker->Show(title, std::move(entries), std::move(onClose));
}

void CheatsMain::Confirm(const std::string& message, std::function<void()> action, Vector2 size)
{
    // The answer is the position in the button list, so 0 is "Confirm" and 1 is "Cancel". Without
    // a cheats window there is no question, and the action does not run either.
    SShowAlert("Confirm", message, true, size, {"Confirm", "Cancel"}, [action = std::move(action)](int button) {
        if (button == 0)
            action();
    });
}

void CheatsMain::SaveAndWait()
{
    if (!s_instance || !SaveController::ShouldSave())
        return;
    // The alert is given no buttons; WaitForSave ends it from code. The routine runs on the cheats
    // window and can start with a null alert.
    s_instance->StartRoutine(s_instance->WaitForSave(
        SShowAlert("Saving...", "Please wait while the game is being saved...", true, Scopix::AlertWindow::usualSize, {}, nullptr)));
}

Routine CheatsMain::WaitForSave(Ref<Scopix::AlertWindow> alert)
{
    co_await SaveController::UntilSaved(false);
    // The alert may have gone during the wait, hence the Ref and this test. The tap takes the
    // place of a button that the developer was never given.
    if (alert)
        alert->ButtonTapped(0);
}

// ---- Cheats

void CheatsMain::SkipTutorial()
{
    Tutorial::TutorialController::SkipTutorial();
}

void CheatsMain::TriggerCrack()
{
    const std::string id = "crack_1";
    // The cast gives null both for a missing record and for one of another kind. Record and crack
    // are both needed: if either is missing, nothing is changed.
    const auto record = std::dynamic_pointer_cast<CrackObjectSave>(GameSave::InteractiveObjects().GetObject(id));
    auto* crack = record && Island::Exists() ? dynamic_cast<GroundCrack*>(Island::GetTarget(id)) : nullptr;
    if (!crack)
        return;
    record->lastChecked = record->lastShown = GameSystem::GetVillageDateTime();
    GameSave::InteractiveObjects().SetObject(record);
    crack->PerformEffect(true);
    CameraController::SetTarget(crack->Object().Position());
}

void CheatsMain::KillEveryone()
{
    if (!VillagerManager::Exists())
        return;
    // A copy, so that the loop stays valid even if a death changes the manager's own list.
    const std::vector<Ref<Villager>> everybody = VillagerManager::Instance()->villagers;
    for (const Ref<Villager>& villager : everybody)
        if (IsLiving(villager.Get()))
        {
            Kill(villager.Get(), "CHEAT");
            AsObject(villager.Get())->SubUpdate();
        }
}

void CheatsMain::EveryoneMaster()
{
    constexpr int best = 100;
    constexpr float adult = 18;
    const VillageTime latestBirthday = GameSystem::GetVillageDateTimeFromYears(adult);
    const auto records = GameSave::Villagers().GetObjects();
    for (const auto& record : records)
    {
        SkillSet& skills = record->skills;
        skills.construction = skills.breeding = skills.crafting = skills.farming = skills.healing = skills.research = best;
        // An earlier birthday means a greater age, so the minimum only ever makes people older: a
        // child of 5 becomes 18, while someone of 40 keeps their birthday.
        record->birthDay = std::min(record->birthDay, latestBirthday);
        GameSave::Villagers().SetObject(record);
    }
    // One save after the loop covers all the records.
    SaveController::ForceSave();
}

void CheatsMain::UnlockAllScenarios()
{
    constexpr int gold = 3;
    for (const auto& scenario : DataStorage::SurvivalGameDefs())
        GameSave::SetMilestoneRecord(scenario->id, gold);
}

void CheatsMain::UnlockSurvivalMode()
{
    SurvivalPlayButton::Unlock();
}

void CheatsMain::ResetGame()
{
    OptionsMenu::DoResetProfile();
}

void CheatsMain::MapReload()
{
    MapController::Unload();
    MapController::SetupSearch();
}

void CheatsMain::ToggleHud()
{
    HudDisplay::IsHidden() ? HudDisplay::Show() : HudDisplay::Hide();
}

void CheatsMain::HandleScale(float scale)
{
    SceneObject* layer = Scenes::FindObject(layerPath);
    // The scale has to equal a row of the table exactly, which holds for the values DrawContent
    // passes, since they come from that table. Any other value changes nothing.
    for (const Scale& row : scales)
        if (layer && row.scale == scale)
        {
            layer->SetLocalScale({scale, scale, 1});
            LayoutRect::On(*layer)->SetAnchors(row.anchorMin, row.anchorMax);
            // The layer has new anchors now, so the windows on show are fitted and centred again;
            // hidden ones are left as they are.
            for (Scopix::FloatingWindow* window : GetParentWindows())
                if (window->Showing())
                {
                    window->FitSize();
                    window->CenterWindow();
                }
        }
}

void CheatsMain::DrawContent()
{
    struct Cheat
    {
        const char* name;
        void (CheatsMain::*run)();
    };
    // A new cheat needs only a row here; the loop below lays out whatever the table holds.
    static constexpr Cheat cheats[] = {{"Skip tutorials", &CheatsMain::SkipTutorial}, {"Open a crack", &CheatsMain::TriggerCrack},
        {"Kill everyone", &CheatsMain::KillEveryone}, {"Everyone a master", &CheatsMain::EveryoneMaster},
        {"Unlock scenarios", &CheatsMain::UnlockAllScenarios}, {"Unlock survival", &CheatsMain::UnlockSurvivalMode},
        {"Reset the profile", &CheatsMain::ResetGame}, {"Reload the map", &CheatsMain::MapReload}, {"Show or hide the HUD", &CheatsMain::ToggleHud}};
    constexpr size_t perRow = 3;
    Controls::Text("<b>Windows</b>");
    size_t shown = 0;
    for (const Ref<Scopix::FloatingWindow>& tool : m_tools)
        if (tool)
        {
            // Counts only windows that still exist, so one that has gone leaves no gap. Buttons 0,
            // 3, 6 and so on begin a new row.
            if (shown++ % perRow != 0)
                Controls::SameLine();
            if (Controls::Button(tool->Title()))
            {
                tool->SetShowing(true);
                tool->BringToFocus();
            }
        }
    if (Controls::Button("New scene view"))
        SceneView::Add(Object().Parent());
    Controls::Line();
    Controls::Text("<b>Cheats</b>");
    for (size_t i = 0; i < std::size(cheats); ++i)
    {
        if (i % perRow != 0)
            Controls::SameLine();
        const Cheat& cheat = cheats[i];
        if (Controls::Button(cheat.name))
            (this->*cheat.run)();
    }
    if (Controls::Button("Save now"))
        SaveAndWait();
    Controls::Line();
    const SceneObject* layer = Scenes::FindObject(layerPath);
    for (const Scale& row : scales)
    {
        // Read from the layer on each draw, so the boxes act as a choice of one. A click on the
        // ticked box just applies the same scale again.
        bool isOn = layer && layer->LocalScale().x == row.scale;
        if (Controls::Check(fmt::format("{:.3g} x", row.scale), isOn))
            HandleScale(row.scale);
        Controls::SameLine();
    }
}
