// How the quests of the main village show on its island: stories, popups, and the step into the second
// chapter.
#include "world/Island.h"

#include "engine/core/SceneObject.h"
#include "foundation/EventManager.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSave.h"
#include "presentation/CutsceneController.h"
#include "puzzles/PuzzleCompletedMenu.h"
#include "screen/LemurCraftingElementMenu.h"
#include "store/DailyRewardCrate.h"
#include "store/DailyRewardsMenu.h"
#include "survival/SurvivalUnlockHammer.h"
#include "world/CameraScene.h"
#include "world/MapEffectsController.h"

void Island::HandlePuzzleStarted(const std::string& id)
{
    if (!VillageInPlay::IsSurvival())
        CutsceneController::PlayCutscene("CS_" + id + "_Started");
}

void Island::HandlePuzzleFinished(const std::string& id)
{
    if (VillageInPlay::IsSurvival())
        return;
    StartRoutine(ShowPuzzleComplete(id));
    const bool opensSurvival = (id == "setup_camp" && GameSave::CheckPuzzleAlreadyDone("crafting_hut"))
        || (id == "crafting_hut" && GameSave::CheckPuzzleAlreadyDone("setup_camp"));
    if (SurvivalUnlockHammer* hammer = opensSurvival ? dynamic_cast<SurvivalUnlockHammer*>(GetTarget("survivalhammer")) : nullptr)
        hammer->Appear();
}

Routine Island::ShowPuzzleComplete(std::string id)
{
    // The feast comes late rather than never.
    constexpr auto isFree = [] { return !VillageInPlay::HasState(GameState::Presentation | GameState::Tutorial); };
    co_await Until(isFree);
    PuzzleCompletedMenu::ShowPuzzleComplete(id);
}

// ---- Chapters

Routine Island::ProceedChapter(int chapter)
{
    co_await Seconds(30);
    if (NewCraftingElementMenu::CheckOpen())
        LemurCraftingElementMenu::HideThis();
    IslandGenericSave& island = GameSave::IslandGeneric();
    const int old = island.chapter;
    island.chapter = chapter;
    island.SendToSave(VillageInPlay::prefix);
    EventManager::Game::OnVillageNewChapter(chapter, old);
    // Objects show themselves for the chapter; what it takes away goes in the course of the story.
    EventManager::Game::OnVillagePrep(false);
}

void Island::HandleChapter(int newChapter, int oldChapter)
{
    if (newChapter == 2 && oldChapter != newChapter)
        MapEffectsController::DoChapter2Intro();
}

// ---- Daily rewards

void Island::CheckForDailyRewardCrate()
{
    DailyRewardCrate* crate = s_instance && s_instance->dailyRewardCrate ? s_instance->dailyRewardCrate->Get<DailyRewardCrate>() : nullptr;
    // Each change plays an animation.
    if (const bool isDue = DailyRewardsMenu::HasTimeElapsed(); crate && crate->Active() != isDue)
        crate->SetActive(isDue);
}

Routine Island::WaitToShowDailyRewards()
{
    co_await UntilNoMenu();
    DailyRewardsMenu::Display();
}
