// What the driver can ask of tutorials, and how a script comes to a later step.
#include "data/DataStorage.h"
#include "data/TutorialDefinition.h"
#include "engine/driver/Driver.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"
#include "persistence/GameSaveTutorials.h"
#include "presentation/tutorial/TutorialInstance.h"
#include "presentation/TutorialController.h"

using Tutorial::TutorialController;

namespace
{
// "FirstPlay 3": the one that runs and the number of its step, from 0.
std::string Running(std::string_view)
{
    for (const auto& record : GameSave::Tutorials().GetObjects())
        if (TutorialController::TutorialActive(record->id))
            return fmt::format("{} {}", record->id, record->step);
    return "none";
}

// "FirstPlay 6", or "done" for all that run. One that doesn't run was left there and goes on as soon as it may.
void GoOnAt(std::string_view words)
{
    if (words == "done")
        return TutorialController::SkipTutorial();
    const auto [name, number] = Driver::TakeWord(words);
    const std::string id(name);
    const int step = std::atoi(std::string(number).c_str());
    if (const auto tutorial = TutorialController::GetTutorialInstance(id))
        return tutorial->ForceProcessStep(step);
    if (!DataStorage::GetTutorial(id))
        throw Driver::Failure("there is no such tutorial");
    // It would take the place of all that is saved.
    if (const GameScreen* screen = GameSystem::ActiveGameControl(); !screen || screen->GameScene() == GameScenes::LOADING)
        throw Driver::Failure("nothing is loaded yet");
    auto left = std::make_shared<TutorialSave>();
    left->id = id;
    left->step = step;
    left->active = true;
    GameSave::Tutorials().SetObject(left);
}

[[maybe_unused]] const bool registered = Driver::Answer("tutorial", Running) && Driver::Given("tutorial", GoOnAt);
}
