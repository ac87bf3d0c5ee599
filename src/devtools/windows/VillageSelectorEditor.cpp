/*
 * Two windows: one lists, adds, renames, removes and enters villages, the other moves the open
 * village to another chapter. In the first, typed names gather in a map from old name to new and
 * reach the save only through Apply; adding, removing, applying or a change of scene drops both
 * the choice and the names not yet applied. In the second, the picked index is one less than the
 * chapter, and the buttons differ in how much of the game is told about the change.
 */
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
#include "persistence/GameSaveSurvival.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "puzzles/PuzzleLogicDefinition.h"
#include "world/Island.h"
#include "world/MapController.h"

REGISTER_COMPONENT(VillageSelectorEditor);
REGISTER_COMPONENT(ChapterPicker);

// ---- Villages

void VillageSelectorEditor::HandleOpenBegin()
{
    // Paired with the unsubscribing in HandleCloseEnd, so a closed window is not called on scene
    // changes.
    EventManager::System::SceneFullyChanged.Subscribe(this, &VillageSelectorEditor::HandleScene);
    Refresh();
}

void VillageSelectorEditor::HandleCloseEnd()
{
    EventManager::System::SceneFullyChanged.Unsubscribe(this, &VillageSelectorEditor::HandleScene);
}

void VillageSelectorEditor::Refresh()
{
    m_current.reset();
    m_renamed.clear();
}

const std::string& VillageSelectorEditor::NameNow(const std::string& village) const
{
    // Keys are the names as saved, so a village is found by its old name however often the new one
    // is edited.
    const auto renamed = m_renamed.find(village);
    return renamed == m_renamed.end() ? village : renamed->second;
}

void VillageSelectorEditor::HandleAddItem()
{
    constexpr int letters = 26;
    const std::vector<std::string> taken = GameSave::VillageNames();
    std::string name;
    // Tries names until one is free; the empty name only lets the first pass run. The letters go
    // first, then a number is added: 0 gives "aVillage", 25 "zVillage", 26 "aVillage2" and 27
    // "bVillage2".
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

// Villages that were founded or given up since the window was opened stay so.
void VillageSelectorEditor::Apply()
{
    // The list is read afresh and only the renamed entries are changed in it, in place. Later
    // entries are therefore compared with names already given: if b becomes c and stands before a,
    // then a may become b, but in the other order a finds b still taken.
    std::vector<std::string> names = GameSave::VillageNames();
    for (std::string& name : names)
        if (m_renamed.contains(name))
        {
            // It begins the keys of its village in the save.
            std::string wanted = m_renamed[name];
            // The letter is taken as unsigned because std::isalnum is undefined for negative
            // values, which bytes beyond ASCII can be in a plain char.
            std::erase_if(wanted, [](unsigned char letter) { return !std::isalnum(letter) && letter != '_' && letter != '-'; });
            // A name emptied by the user or by the filter is accepted and taken out of the list
            // below. Otherwise a real change needs a village that is not founded and a name that
            // nobody has.
            if (wanted.empty() || wanted == name || (!GameSave::IsFounded(name) && std::ranges::count(names, wanted) == 0))
                name = wanted;
            else
                CheatsMain::SShowAlert("Oops!", fmt::format("{} keeps its name: {}", name, GameSave::IsFounded(name) ? "the village is saved under it." : "another village has that one."),
                    true, {420, 235}, {}, nullptr);
        }
    std::erase(names, "");
    GameSave::SetVillageNames(names);
    Refresh();
}

void VillageSelectorEditor::Load()
{
    const GameScreen* screen = GameSystem::ActiveGameControl();
    if (!m_current || !screen)
        return;
    // From inside a village this only goes to the menu; entering the chosen one takes another
    // press there. The scene change clears the choice if the window is still open, so it has to be
    // picked again.
    if (screen->GameScene() == GameScenes::GAME)
        GameControlAccess::GotoMenu(false);
    else if (screen->GameScene() == GameScenes::MENU)
        GameControlAccess::GotoVillage(*m_current);
}

void VillageSelectorEditor::DrawContent()
{
    const std::vector<std::string> names = GameSave::VillageNames();
    // The chosen village may have been removed from the list elsewhere. The main village, chosen
    // as an empty string, is never in that list and must not be dropped for it.
    if (m_current && !m_current->empty() && std::ranges::count(names, *m_current) == 0)
        m_current.reset();
    // The main village can be loaded, but not renamed or deleted.
    const bool isNamed = m_current && !m_current->empty();
    std::string name = isNamed ? NameNow(*m_current) : "";
    if (Controls::Field("Name", name, Controls::Content::Free, isNamed))
        m_renamed[*m_current] = name;
    if (Controls::Button("Add"))
        HandleAddItem();
    Controls::SameLine();
    if (Controls::Button("Delete", isNamed))
        HandleDelete(*m_current);
    Controls::SameLine();
    if (Controls::Button("Apply", m_current.has_value()))
        Apply();
    Controls::SameLine();
    if (Controls::Button("Load", m_current.has_value()))
        Load();
    DrawVillages();
}

void VillageSelectorEditor::DrawVillages()
{
    const Controls::List list("Villages");
    const auto draw = [this](const std::string& village, const std::string& name, const char* colour) {
        const bool isOpen = village == VillageInPlay::prefix;
        const std::string caption = isOpen || colour ? fmt::format("<color={}>{}</color>", isOpen ? "#7EDB92" : colour, name) : name;
        // The row is identified by the saved name and not by the caption, so it stays the same row
        // while its new name is being typed.
        if (Controls::Row("village " + village, caption, m_current == village))
            m_current = village;
    };
    draw("", "Main Village", "yellow");
    for (const std::string& village : GameSave::VillageNames())
        draw(village, NameNow(village), nullptr);
}

// ---- Chapters

void ChapterPicker::HandleOpening()
{
    int highest = 1;
    for (const auto& puzzle : DataStorage::PuzzleSteps())
        highest = std::max(highest, puzzle->chapter);
    m_options.clear();
    // One chapter more than the puzzles reach is offered, for the state after the last of them:
    // with puzzles up to chapter 5 the list ends at "Chapter 6".
    for (int chapter = 1; chapter <= highest + 1; ++chapter)
        m_options.push_back(fmt::format("Chapter {}", chapter));
    m_pick = GameSave::IslandGeneric().chapter - 1;
}

void ChapterPicker::HardSet()
{
    // No chapter event is raised here. The island and the map's search are set up anew directly,
    // so they match the chapter just written.
    GameSave::IslandGeneric().SetChapter(m_pick + 1);
    Island::ShowChapter();
    MapController::Unload();
    MapController::SetupSearch();
    SetShowing(false);
}

void ChapterPicker::SoftSet()
{
    // Read before it is overwritten, since the event reports both the new chapter and the one left
    // behind.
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
            // Each skill's state is written before its event is raised, so a handler that reads it
            // finds the new level.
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
    // A chapter can only begin going forward: in chapter 3, index 3 (chapter 4) is allowed and
    // index 2 (chapter 3) is not.
    if (Controls::Button("Soft set", isListed && m_pick + 1 > GameSave::IslandGeneric().chapter))
        SoftSet();
    Controls::SameLine();
    if (Controls::Button("Complete", isListed))
        CompleteChapter();
}
