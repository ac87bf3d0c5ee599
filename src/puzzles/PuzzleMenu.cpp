/*
 * Shows the puzzles as a book with a page for each chapter, and pays out their rewards. When the
 * menu is shown, FirstPage picks the page and SetupGrid fills the cells from the definitions of
 * that chapter; turning the dots calls SetupGrid again. A cell joins two sources: the progress
 * measured by PuzzleLogicExtension, and the done and awarded marks in the save, which can lag
 * behind it. A tap on a cell claims the reward, tells the story again or explains why there is
 * nothing to take yet.
 */
#include "puzzles/PuzzleMenu.h"

#include "data/DataStorage.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/AssetLoader.h"
#include "foundation/events/RewardEvents.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSavePuzzles.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/IslandRecords.h"
#include "presentation/CutsceneController.h"
#include "puzzles/PuzzleLogicExtension.h"
#include "screen/AlertPop.h"
#include "screen/MenuController.h"
#include "screen/PageDots.h"
#include "screen/ProgressBar.h"
#include "screen/RatingPromptMenu.h"
#include "services/StoreReview.h"
#include "survival/SurvivalGameDefinition.h"
#include "survival/SurvivalLeaderboards.h"

REGISTER_COMPONENT(PuzzleElementHolder);
REGISTER_COMPONENT(PuzzleMenu);

namespace
{
constexpr int pages = 2; // the island's chapters
// Shared by the prompt after a reward and by the review button, so that using either one keeps the
// prompt from coming again.
constexpr const char* hasRated = "hasRated";

std::string HowItBegins(const PuzzleLogicDefinition& puzzle)
{
    // A puzzle of a later chapter gets one general text, the others their own: crafting_hut uses
    // "puzzle_crafting_hut_begins".
    return Utils::Localize(puzzle.chapter > GameSave::IslandGeneric().chapter ? "Puzzle_LaterChapter" : "puzzle_" + puzzle.puzzleId + "_begins");
}
}

// ---- One puzzle

std::span<const Field> PuzzleElementHolder::Fields()
{
    static constexpr Field fields[] = {
        FIELD(PuzzleElementHolder, "finished", finished),
        FIELD(PuzzleElementHolder, "unfinished", unfinished),
        FIELD(PuzzleElementHolder, "meter", meter),
        FIELD(PuzzleElementHolder, "lavastone", lavastone),
        FIELD(PuzzleElementHolder, "lavastoneText", lavastoneText),
        FIELD(PuzzleElementHolder, "name", m_name),
    };
    return fields;
}

std::span<const Operation> PuzzleElementHolder::Operations()
{
    static constexpr Operation operations[] = {OPERATION(PuzzleElementHolder, HandleTap)};
    return operations;
}

// Without a definition the cell is switched off and nothing more is done, since everything below
// reads from the definition, UpdateMeter included.
void PuzzleElementHolder::Setup(std::shared_ptr<const PuzzleLogicDefinition> puzzle)
{
    definition = std::move(puzzle);
    Object().SetActive(definition != nullptr);
    if (!definition)
        return;
    Object().name = definition->puzzleId;
    if (finished)
        finished->SetSprite(AssetLoader::GetSprite(definition->puzzleIconFinished, this));
    if (unfinished)
        unfinished->SetSprite(AssetLoader::GetSprite(definition->puzzleIconUnfinished, this));
    SetText(m_name, Utils::Localize("puzzle_" + definition->puzzleId));
    UpdateMeter();
}

// Dropping the definition makes HandleTap ignore this cell. The object is switched on again
// because an earlier Setup without a puzzle may have switched it off.
void PuzzleElementHolder::SetupMore()
{
    definition = nullptr;
    Object().SetActive(true);
    if (unfinished)
        unfinished->SetSprite(AssetLoader::GetSprite("Puzzles-more", this));
    SetText(m_name, Utils::Localize("Puzzle_More"));
    SetShown(unfinished, true);
    SetShown(finished, false);
    SetShown(meter, false);
    SetShown(lavastone, false);
}

// Shows one of three states: the unfinished picture below full progress, the lavastone once it is
// full but not awarded, and the finished picture after the award. Needs a definition, so Setup
// calls it last and SetupMore does not call it.
void PuzzleElementHolder::UpdateMeter()
{
    const float progress = PuzzleLogicExtension::GetProgress(*definition);
    // Goes by the measured progress, so the lavastone can appear before the save marks the puzzle
    // as done. HandleTap answers a tap in that gap with the "rewardSoon" alert.
    const bool isDone = progress >= 1;
    const bool isClaimed = GameSave::CheckPuzzleAlreadyAwarded(definition->puzzleId);
    SetShown(meter, true);
    if (meter)
        meter->SetPercent(progress);
    SetShown(finished, isDone && isClaimed);
    SetShown(unfinished, !isDone);
    SetShown(lavastone, isDone && !isClaimed);
    SetText(lavastoneText, Utils::Localize("Puzzle_LavastoneReward", {std::to_string(definition->lavastones)}));
}

// Those who have just succeeded are in a good mood.
bool PuzzleElementHolder::IsRatingDue() const
{
    if (GameSave::HasTriggeredOnce(hasRated))
        return false;
    // For crafting_hut the player must have more than 3 active days: on day 3 nothing is asked, on
    // day 4 it is. The other puzzle has no such limit.
    return (definition->puzzleId == "crafting_hut" && GameSave::DaysActive() > 3) || definition->puzzleId == "release_the_kraken";
}

void PuzzleElementHolder::HandleTap()
{
    // Covers the "more to come" cell, which has no definition, and a puzzle whose reward has been
    // taken, so that it is not paid twice.
    if (!definition || GameSave::CheckPuzzleAlreadyAwarded(definition->puzzleId))
        return;
    const std::string& id = definition->puzzleId;
    // The mark in the save decides here, not the measured progress. Only past this block is a
    // reward handed out.
    if (!GameSave::CheckPuzzleAlreadyDone(id))
    {
        // The village, which stands still below the book, has yet to notice the last step.
        if (PuzzleLogicExtension::GetProgress(*definition) >= 1)
            AlertPop::ShowAlert("rewardSoon", Utils::Localize("puzzle_" + id), Utils::Localize("Puzzle_RewardSoon"));
        // Its story tells again what there is to do.
        else if (GameSave::CheckPuzzleActive(id))
            PuzzleMenu::TellAgain(id);
        else
            AlertPop::ShowAlert("notBegun", Utils::Localize("puzzle_" + id), HowItBegins(*definition));
        return;
    }
    // Subscribed before the award is made, so that the closing of the reward menu can't be missed.
    if (IsRatingDue())
        EventManager::Game::RewardMenuDismissed.Subscribe(this, &PuzzleElementHolder::AskForRating);
    GameSave::AwardPuzzle(definition->puzzleId);
    // Reads the awarded mark again, so it has to follow the award; the lavastone then gives way to
    // the finished picture.
    UpdateMeter();
}

// Unsubscribes first, so that one reward leads to one prompt and later rewards don't call it
// again. The mark is set as the prompt opens, whatever the player answers.
void PuzzleElementHolder::AskForRating()
{
    EventManager::Game::RewardMenuDismissed.Unsubscribe(this, &PuzzleElementHolder::AskForRating);
    GameSave::TriggerOnce(hasRated);
    RatingPromptMenu::DoShow();
}

// ---- The book

std::span<const Field> PuzzleMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(PuzzleMenu, "gridX", gridX),
        FIELD(PuzzleMenu, "gridY", gridY),
        FIELD(PuzzleMenu, "elementHolderParent", elementHolderParent),
        FIELD(PuzzleMenu, "ratingsPrompt", ratingsPrompt),
        FIELD(PuzzleMenu, "pageLeftToggle", pageLeftToggle),
        FIELD(PuzzleMenu, "pageRightToggle", pageRightToggle),
        FIELD(PuzzleMenu, "dots", m_dots),
        FIELD(PuzzleMenu, "ranking", m_ranking),
        FIELD(PuzzleMenu, "chapterText", chapterText),
    };
    return fields;
}

std::span<const Operation> PuzzleMenu::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(PuzzleMenu, HandlePageLeft),
        OPERATION(PuzzleMenu, HandlePageRight),
        OPERATION(PuzzleMenu, HandleReviewButton),
        OPERATION(PuzzleMenu, ShowRanking),
    };
    return operations;
}

// CheckOpen and TellAgain are static and reach the menu through this instance; until it is set
// they do nothing.
void PuzzleMenu::OnAwake()
{
    s_instance = this;
    if (m_dots)
        m_dots->Turned.Subscribe(this, &PuzzleMenu::SetupGrid);
}

void PuzzleMenu::ShowPuzzles()
{
    MenuController::Show("PuzzleMenu");
}

void PuzzleMenu::TellAgain(const std::string& puzzle)
{
    // The book is hidden before the cutscene starts. If it isn't open, no story is played either.
    if (!CheckOpen())
        return;
    s_instance->Hide();
    CutsceneController::PlayCutscene("CS_" + puzzle + "_Started");
}

// Where a reward waits, of several the latest; else that of the island's chapter.
int PuzzleMenu::FirstPage()
{
    // An island past the last page is held to it: chapter 3 with two pages counts as 2.
    const int current = std::min(GameSave::IslandGeneric().chapter, pages);
    // Runs from the current chapter down, so the first reward found is the latest. Pages count
    // from 0 and chapters from 1, hence the chapter less one.
    for (int chapter = current; chapter > 0; --chapter)
        for (const auto& puzzle : DataStorage::PuzzleSteps())
            if (puzzle->chapter == chapter && GameSave::CheckPuzzleAlreadyDone(puzzle->puzzleId) && !GameSave::CheckPuzzleAlreadyAwarded(puzzle->puzzleId))
                return chapter - 1;
    return current - 1;
}

void PuzzleMenu::Showing(const MenuParameters&)
{
    if (!m_dots)
        return;
    m_dots->SetPages(pages);
    m_dots->SetPage(FirstPage());
    // Reads the page back from the dots, so it comes after SetPage.
    SetupGrid();
}

void PuzzleMenu::BeingShown(const MenuParameters& parameters)
{
    MenuBase::BeingShown(parameters);
    GameSave::TriggerOnce("PuzzleScreen");
}

// Fills the cells for the page that the dots show, then settles the arrows, the ranking button and
// the review prompt. It runs at each showing and each turn of the page.
void PuzzleMenu::SetupGrid()
{
    const int page = m_dots ? m_dots->Page() : 0;
    DefinitionList<PuzzleLogicDefinition> puzzles;
    for (const auto& puzzle : DataStorage::PuzzleSteps())
        if (puzzle->chapter == page + 1)
            puzzles.push_back(puzzle);
    // The cell just after the last puzzle announces more, and those behind it stay empty. With 12
    // cells and 10 puzzles, cells 0 to 9 hold puzzles, cell 10 says there is more and cell 11 is
    // off. A chapter that fills the grid exactly has no such cell.
    m_cells.Show(elementHolderParent, "PuzzleCell", static_cast<size_t>(gridX * gridY), [&](PuzzleElementHolder& cell, size_t i) {
        if (i == puzzles.size())
            cell.SetupMore();
        else
            cell.Setup(i < puzzles.size() ? puzzles[i] : nullptr);
    });
    SetShown(pageLeftToggle, page > 0);
    // From chapter 2 on the right arrow stays even on the last page, where HandlePageRight answers
    // with an alert instead of turning.
    SetShown(pageRightToggle, page < pages - 1 || GameSave::IslandGeneric().chapter > 1);
    SetShown(m_ranking, GameSave::SurvivalUnlocked());
    const bool asksForReview = IsReviewAsked(page);
    SetShown(ratingsPrompt, asksForReview);
    // The request for a review takes the place of the puzzles, so just one of the two is shown.
    SetShown(elementHolderParent, !asksForReview);
    SetText(chapterText, Utils::Localize("Puzzle_Chapter", {std::to_string(page + 1)}));
}

// Asked on the second page only. Once the conditions have held, the static flag keeps the answer
// true until the game is closed, even after the button is tapped or the number of puzzles left
// falls. That number must be above 2, so 3 is enough and 2 is not.
bool PuzzleMenu::IsReviewAsked(int page)
{
    if (page != 1)
        return false;
    const IslandGenericSave& island = GameSave::IslandGeneric();
    forceReviewForNow = forceReviewForNow || (island.showReview && !island.reviewTapped && GameSave::CheckPuzzleLeftForChapter(1) > 2);
    return forceReviewForNow;
}

void PuzzleMenu::HandlePageLeft()
{
    if (m_dots && m_dots->Page() > 0)
        m_dots->TurnLeft();
}

void PuzzleMenu::HandlePageRight()
{
    // With two pages, page 0 turns and page 1 brings the alert. Without dots the alert comes as
    // well.
    if (m_dots && m_dots->Page() < pages - 1)
        m_dots->TurnRight();
    else
        AlertPop::ShowAlert("moreComing", "AP_MorePuzzles_Title", "AP_MorePuzzle_Msg");
}

void PuzzleMenu::HandleReviewButton()
{
    StoreReview::Get().Ask("Enjoying the game?", "If you like our game let us know!");
    AnalyticSystem::ReportEvent("HFSG.RATING.CHAPTER2");
    GameSave::TriggerOnce(hasRated);
    // Both steps are needed: the mark goes into the island's record, and SendToSave then passes
    // the record on. IsReviewAsked reads the mark, so it takes effect once the flag for this
    // session is gone.
    GameSave::IslandGeneric().reviewTapped = true;
    GameSave::IslandGeneric().SendToSave(VillageInPlay::prefix);
}

// The story in which the player has held out longest comes up first.
void PuzzleMenu::ShowRanking()
{
    const auto& scenarios = DataStorage::SurvivalGameDefs();
    // Of several equal values the first scenario wins, so a player without any result gets the
    // first in the list. An empty list gives end(), and nothing opens.
    const auto best = std::ranges::max_element(scenarios, {}, [](const auto& scenario) { return GameSave::GetStatisticValue(scenario->id); });
    if (best != scenarios.end())
        SurvivalLeaderboards::ShowLeaderboards((*best)->id);
}

void PuzzleMenu::Hiding(bool stillQueued)
{
    // The cells are cleared on every hiding, but the closing is recorded only when the menu is no
    // longer queued to return.
    m_cells.Clear();
    if (stillQueued)
        return;
    GameSave::TriggerOnce("PuzzleScreenClose");
    AnalyticSystem::ReportEvent("HFSG.UI.PUZZLE_CLOSED");
}
