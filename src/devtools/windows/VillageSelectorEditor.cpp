#include "devtools/windows/VillageSelectorEditor.h"

#include "data/DataStorage.h"
#include "devtools/toolkit/Controls.h"
#include "devtools/windows/CheatsMain.h"
#include "devtools/windows/PuzzleEdits.h"
#include "foundation/events/PuzzleEvents.h"
#include "foundation/events/SceneEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/GameControlAccess.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "puzzles/PuzzleLogicDefinition.h"
#include "world/MapController.h"

REGISTER_COMPONENT(VillageSelectorEditor);
REGISTER_COMPONENT(ChapterPicker);

// ---- Villages

void VillageSelectorEditor::HandleOpenBegin()
{
    EventManager::System::SceneFullyChanged.Subscribe(this, &VillageSelectorEditor::HandleScene);
    Refresh();
}

void VillageSelectorEditor::HandleCloseEnd()
{
    EventManager::System::SceneFullyChanged.Unsubscribe(this, &VillageSelectorEditor::HandleScene);
}

void VillageSelectorEditor::Refresh()
{
    m_current = none;
    m_names = GameSave::VillageNames();
    m_names.insert(m_names.begin(), "");
}

std::string VillageSelectorEditor::NameOf(const std::string& village)
{
    const bool isOpen = village == VillageInPlay::prefix;
    if (village.empty())
        return fmt::format("<color={}>Main Village</color>", isOpen ? "#7EDB92" : "yellow");
    return isOpen ? fmt::format("<color=#7EDB92>{}</color>", village) : village;
}

void VillageSelectorEditor::HandleAddItem()
{
    constexpr int letters = 26;
    const std::vector<std::string> taken = GameSave::VillageNames();
    std::string name;
    for (int i = 0; name.empty() || std::ranges::count(taken, name) > 0; ++i)
        name = fmt::format("{}Village{}", static_cast<char>('a' + i % letters), i < letters ? "" : std::to_string(i / letters + 1));
    GameSave::AddVillageName(name);
    Refresh();
}

void VillageSelectorEditor::HandleDelete(const std::string& name)
{
    CheatsMain::Confirm("Are you sure you want to delete this village? (save data won't be deleted but the game won't have knowledge of it)",
        [window = Ref(this), name] {
            GameSave::RemoveVillageName(name);
            if (window)
                window->Refresh();
        },
        {240, 200});
}

void VillageSelectorEditor::Apply()
{
    std::vector<std::string> names = m_names;
    // A name begins the keys of its village in the save.
    for (std::string& name : names)
        std::erase_if(name, [](unsigned char letter) { return !std::isalnum(letter) && letter != '_' && letter != '-'; });
    std::erase(names, "");
    GameSave::SetVillageNames(names);
    Refresh();
}

void VillageSelectorEditor::Load()
{
    const GameScreen* screen = GameSystem::ActiveGameControl();
    if (m_current >= m_names.size() || !screen)
        return;
    if (screen->GameScene() == GameScenes::GAME)
        GameControlAccess::GotoMenu(false);
    else if (screen->GameScene() == GameScenes::MENU)
        GameControlAccess::GotoVillage(m_names[m_current]);
}

void VillageSelectorEditor::DrawContent()
{
    std::string nothing;
    const bool isChosen = m_current < m_names.size();
    Controls::Field("Name", isChosen ? m_names[m_current] : nothing, Controls::Content::Free, isChosen && m_current > 0);
    if (Controls::Button("Add"))
        HandleAddItem();
    Controls::SameLine();
    if (Controls::Button("Delete", isChosen && m_current > 0))
        HandleDelete(m_names[m_current]);
    Controls::SameLine();
    if (Controls::Button("Apply", isChosen))
        Apply();
    Controls::SameLine();
    if (Controls::Button("Load", isChosen))
        Load();
    const Controls::List list("Villages");
    for (size_t i = 0; i < m_names.size(); ++i)
        if (Controls::Row(std::to_string(i), NameOf(m_names[i]), i == m_current))
            m_current = i;
}

// ---- Chapters

void ChapterPicker::HandleOpening()
{
    int highest = 1;
    for (const auto& puzzle : DataStorage::PuzzleSteps())
        highest = std::max(highest, puzzle->chapter);
    m_options.clear();
    for (int chapter = 1; chapter <= highest + 1; ++chapter)
        m_options.push_back(fmt::format("Chapter {}", chapter));
    m_pick = GameSave::IslandGeneric().chapter - 1;
}

void ChapterPicker::HardSet()
{
    GameSave::IslandGeneric().SetChapter(m_pick + 1);
    EventManager::Game::OnVillagePrep(true);
    MapController::Unload();
    MapController::SetupSearch();
    SetShowing(false);
}

void ChapterPicker::SoftSet()
{
    const int before = GameSave::IslandGeneric().chapter;
    GameSave::IslandGeneric().SetChapter(m_pick + 1);
    EventManager::Game::OnVillageNewChapter(m_pick + 1, before);
    EventManager::Game::OnVillagePrep(false);
    SetShowing(false);
}

void ChapterPicker::CompleteChapter()
{
    if (m_pick == 0)
    {
        constexpr int researched = 3;
        PuzzleEdits::CompleteChapter1();
        for (const SkillType skill : {SkillType::construction, SkillType::crafting, SkillType::farming, SkillType::healing, SkillType::research})
        {
            GameSave::SetResearchState(skill, researched);
            EventManager::Game::OnTechLevelUpgraded(skill);
        }
        SaveController::ForceSave();
    }
    SetShowing(false);
}

void ChapterPicker::DrawContent()
{
    Controls::Text(fmt::format("Chapter {}", GameSave::IslandGeneric().chapter));
    Controls::Choice("Pick", m_pick, m_options);
    // Without a village there is nothing that could be in a chapter.
    const bool isListed = GameSave::CurrentVillage() && m_pick >= 0 && m_pick < static_cast<int>(m_options.size());
    if (Controls::Button("Hard set", isListed))
        HardSet();
    Controls::SameLine();
    if (Controls::Button("Soft set", isListed && m_pick + 1 > GameSave::IslandGeneric().chapter))
        SoftSet();
    Controls::SameLine();
    if (Controls::Button("Complete", isListed))
        CompleteChapter();
}
