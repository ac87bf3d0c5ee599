/*
 * Finds the words of tutorial steps by tutorial id and step number, and looks up which message a
 * menu can show again. AdviceAbout goes through the stored tutorials and hands the first step that
 * fits to MessageOf.
 */
#include "presentation/tutorial/TutorialWords.h"

#include "data/DataStorage.h"
#include "data/TutorialDefinition.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveTutorials.h"
#include "presentation/tutorial/TutorialProgress.h"

using Tutorial::TutorialMessageBox;

bool Tutorial::IsClosedByPlayer(const TutorialStepDefinition& step)
{
    return step.type.ends_with("Message") && step.complete.find("dismiss") != step.complete.npos;
}

TutorialMessageBox::Message Tutorial::MessageOf(const TutorialDefinition& definition, int number)
{
    const TutorialStepDefinition& step = *definition.steps[static_cast<size_t>(number)];
    // Step 3 of FirstPlay has the key Tutorial_FirstPlay_3, with the step's action to fall back
    // on; once more than 3 steps were presented, Tutorial_FirstPlay_3_Again is tried before both.
    const std::string key = fmt::format("Tutorial_{}_{}", definition.id, number);
    const std::string text = Utils::TryLocalize(key, step.action);
    return {definition.id, step.speaker, StepsPresented(definition.id) > number ? Utils::TryLocalize(key + "_Again", text) : text, step.window,
        step.type == "Message"};
}

TutorialMessageBox::Message Tutorial::AdviceAbout(const std::string& menu)
{
    if (menu.empty())
        return {};
    for (const auto& tutorial : DataStorage::Tutorials())
        for (int number = 0; number < static_cast<int>(tutorial->steps.size()); ++number)
        {
            const TutorialStepDefinition& step = *tutorial->steps[static_cast<size_t>(number)];
            const auto progress = step.window == menu && IsClosedByPlayer(step) ? GameSave::GetTutorial(tutorial->id) : nullptr;
            // Saved progress at step 3 opens messages 0 to 2, but not message 3, which may still
            // be unread.
            if (progress && progress->step > number)
                return MessageOf(*tutorial, number);
        }
    return {};
}
