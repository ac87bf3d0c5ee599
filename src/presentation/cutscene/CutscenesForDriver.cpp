// What the driver can ask of the stories, and how scripts come by one.
#include "engine/driver/Driver.h"
#include "presentation/CutsceneController.h"
#include "presentation/cutscene/NodeController.h"

namespace
{
// Its id, or with "node" how far it is.
std::string Told(std::string_view what)
{
    const auto& script = CutsceneController::currentCutscene;
    if (!script)
        return "none";
    return what == "node" ? std::to_string(Cutscene::NodeController::CurrentPosition()) : script->id;
}

[[maybe_unused]] const bool registered = Driver::Answer("cutscene", Told)
    && Driver::Given("cutscene", [](std::string_view id) { CutsceneController::PlayCutscene(std::string(id)); });
}
