// What a newcomer has to know, told in a few words until somebody shows it on the island itself.
#include "persistence/GameSave.h"
#include "presentation/TutorialController.h"
#include "screen/AlertPop.h"

namespace
{
void Tell(int step)
{
    constexpr int steps = 4;
    const std::string key = "AP_FirstSteps_" + std::to_string(step);
    AlertPop::ShowAlert("firstSteps", key + "_Title", key + "_Msg", [step](const std::string&, int) {
        if (step < steps)
            Tell(step + 1);
    });
}
}

void Tutorial::TutorialController::TellFirstSteps()
{
    // From now on the village's people go on where they were, instead of gathering at the boat.
    auto firstPlay = std::make_shared<TutorialSave>();
    firstPlay->id = "FirstPlay";
    firstPlay->done = true;
    GameSave::Tutorials().SetObject(std::move(firstPlay));
    Tell(1);
}
