// What the driver can ask of tutorials, and how a script comes to a later step.
#include "engine/driver/Driver.h"
#include "persistence/GameSave.h"
#include "presentation/TutorialController.h"
#include "presentation/tutorial/TutorialInstance.h"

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

// "FirstPlay 6", or "done" for all that run.
void GoOnAt(std::string_view words)
{
    if (words == "done")
        return TutorialController::SkipTutorial();
    const size_t blank = std::min(words.find(' '), words.size() - 1);
    const auto tutorial = TutorialController::GetTutorialInstance(std::string(words.substr(0, blank)));
    if (!tutorial)
        throw Driver::Failure("no such tutorial runs");
    tutorial->ForceProcessStep(std::atoi(std::string(words.substr(blank + 1)).c_str()));
}

[[maybe_unused]] const bool registered = Driver::Answer("tutorial", Running) && Driver::Given("tutorial", GoOnAt);
}
