/*
 * Opens the menu for a finished puzzle, fills it with icon and name, and sets the village dancing.
 * ShowPuzzleComplete passes the puzzle's id as a parameter, Showing keeps it, and Hiding uses it
 * to promise the closing story and strike off the feast.
 */
#include "puzzles/PuzzleCompletedMenu.h"

#include "data/DataStorage.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/AssetLoader.h"
#include "foundation/DebugTool.h"
#include "foundation/Utils.h"
#include "presentation/TutorialController.h"
#include "puzzles/PuzzleLogicDefinition.h"
#include "screen/MenuController.h"
#include "screen/Owed.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"

REGISTER_COMPONENT(PuzzleCompletedMenu);

std::span<const Field> PuzzleCompletedMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(PuzzleCompletedMenu, "sprite", m_sprite),
        FIELD(PuzzleCompletedMenu, "name", m_name),
    };
    return fields;
}

void PuzzleCompletedMenu::ShowPuzzleComplete(const std::string& puzzleId)
{
    // Nothing is struck off here, so a feast that is owed stays owed while a tutorial keeps the
    // menu away.
    if (Tutorial::TutorialController::AnyTutorialActive())
        return;
    if (puzzleId.empty())
        return DebugTool::Log("Trying to show bad puzzle?");
    MenuController::Show<PuzzleCompletedMenu>({.puzzle = puzzleId}, true);
}

void PuzzleCompletedMenu::Showing(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    if (!given)
        return;
    id = given->puzzle;
    const auto puzzle = DataStorage::GetPuzzleSteps(id);
    // An unknown id only goes without its icon; the name and the dance follow all the same.
    if (m_sprite && puzzle)
        m_sprite->SetSprite(AssetLoader::GetSprite(puzzle->puzzleIconFinished, this));
    SetText(m_name, Utils::Localize("Puzzle_Completed", {Utils::Localize("puzzle_" + id)}));
    ForEachLiving([](Villager* villager) { DoFirst(villager, "danceInPlace"); });
}

void PuzzleCompletedMenu::Hiding(bool stillQueued)
{
    // Whoever was only pushed aside, perhaps by this very story, comes back and closes later.
    if (!stillQueued)
    {
        // In this order: striking off saves, and a kill between the two would lose the story.
        Owed::Promise("story", "CS_" + id + "_Finished");
        Owed::StrikeOff("feast", id);
    }
    MenuBase::Hiding(stillQueued);
    // The icon is let go on every hiding, also when the menu is still queued; Showing sets it
    // again.
    if (m_sprite)
        m_sprite->SetSprite(SpriteRef());
}
