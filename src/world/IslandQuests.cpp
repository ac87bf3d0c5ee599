// How the quests of the main village show on its island: stories, popups, and the step into the second
// chapter.
#include "world/Island.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSavePuzzles.h"
#include "screen/LemurCraftingElementMenu.h"
#include "screen/Owed.h"
#include "screen/Stage.h"
#include "store/DailyRewardCrate.h"
#include "store/DailyRewardsMenu.h"
#include "survival/SurvivalUnlockHammer.h"
#include "world/InteractiveObject.h"
#include "world/MapEffectsController.h"

void Island::HandlePuzzleStarted(const std::string& id)
{
    if (!VillageInPlay::IsSurvival())
        Owed::Promise("story", "CS_" + id + "_Started");
}

void Island::HandlePuzzleFinished(const std::string& id)
{
    if (VillageInPlay::IsSurvival())
        return;
    Owed::Promise("feast", id);
    const bool opensSurvival = (id == "setup_camp" && GameSave::CheckPuzzleAlreadyDone("crafting_hut"))
        || (id == "crafting_hut" && GameSave::CheckPuzzleAlreadyDone("setup_camp"));
    if (SurvivalUnlockHammer* hammer = opensSurvival ? dynamic_cast<SurvivalUnlockHammer*>(GetTarget("survivalhammer")) : nullptr)
        hammer->Appear();
    if (GameSave::IslandGeneric().chapter == 1 && GameSave::CheckPuzzleChapterDone(1))
        StartRoutine(ProceedChapter(2));
}

// ---- Chapters

namespace
{
bool IsRiddleUntold() { return Owed::IsAnyOwed("feast") || Owed::IsAnyOwed("story"); }

// What the last riddle led to is told before the volcano erupts, however long the player looks at it, and a breath later. What
// doesn't come though it could, because its window is broken or a lesson goes on and on, keeps nobody waiting for good.
Routine RiddlesTold()
{
    constexpr float breath = 5, patience = 300; // seconds; lessons end by then
    for (float idle = 0; idle < patience && IsRiddleUntold(); idle += Stage::IsFreeFor(Act::Scene) ? Time::DeltaTime() : 0)
        co_await NextFrame();
    co_await Seconds(breath);
}
}

// Nothing of it is saved before the volcano has begun: whoever leaves meanwhile finds the riddles solved, and it begins anew.
Routine Island::ProceedChapter(int chapter)
{
    co_await Seconds(30);
    if (IsRiddleUntold())
        co_await RiddlesTold();
    // The last two riddles may be solved within these seconds.
    if (GameSave::IslandGeneric().chapter >= chapter)
        co_return;
    if (NewCraftingElementMenu::CheckOpen())
        LemurCraftingElementMenu::HideThis();
    EventManager::Game::OnVillageNewChapter(chapter, GameSave::IslandGeneric().chapter);
}

void Island::ShowChapter()
{
    EventManager::Game::OnVillagePrep(true);
    // Some show or hide others, which have come only after them.
    for (const Ref<InteractiveObject>& object : ObjectList(GetInteractiveObjects()))
        if (object && object->Object().IsActive())
            object->UpdateState();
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
