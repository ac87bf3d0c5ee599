#include "presentation/CutsceneController.h"

#include "engine/core/Loop.h"
#include "foundation/EventManager.h"

void CutsceneController::PlayCutscene(const std::string& id)
{
    Loop::CallLater([id] { EventManager::Cutscenes::CutsceneFinished.Raise(id, nullptr); });
}
