// What the steps of a tutorial do.
#include "data/TutorialDefinition.h"
#include "engine/core/SceneObject.h"
#include "foundation/DebugTool.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/SaveController.h"
#include "presentation/TutorialController.h"
#include "presentation/tutorial/TutorialInstance.h"
#include "presentation/tutorial/TutorialMessageBox.h"
#include "presentation/tutorial/TutorialProgress.h"
#include "presentation/tutorial/TutorialRewards.h"
#include "presentation/tutorial/TutorialSearch.h"
#include "presentation/tutorial/TutorialStates.h"
#include "presentation/tutorial/TutorialWords.h"
#include "screen/GameController.h"
#include "screen/MenuController.h"
#include "villagers/VillagerSelectionAndReportController.h"
#include "world/CameraController.h"

using Tutorial::TutorialInstance;

// By the word in a step's "type". Other words do nothing besides targets, locks, camera and waiting.
struct TutorialInstance::StepAction
{
    std::string_view type;
    bool onlyOnce; // not again when the tutorial catches up
    void (*run)(TutorialInstance& tutorial, const TutorialStepDefinition& step, int number);
};

namespace
{
// LockAsAsked compares with this word too, so a "Message" step locks input and map whatever its
// own fields say, while "PassiveMessage" leaves that to the fields.
constexpr std::string_view message = "Message";
}

// Targets are requested first, then the locks are set, then come save and camera, and the action
// of the step's type is last. With `catchUp` the check for a halt, the save and the camera are
// left out, so a step that was passed over can neither stop the tutorial here nor move the view.
void TutorialInstance::ProcessStep(int number, bool catchUp)
{
    static constexpr StepAction actions[] = {
        {"Give", true, Present},
        {"Resource", true, Present},
        {"Event", true, [](auto&, const auto& step, int) { AnalyticSystem::ReportEvent("HFSG.TUTORIAL." + step.action); }},
        {"CloseMenu", false, [](auto&, const auto&, int) { MenuController::Hide(); }},
        {"Unselect", false, [](auto&, const auto&, int) { VillagerSelectionAndReportController::SetSelectedVillager(nullptr); }},
        {message, false, [](auto& tutorial, const auto&, int number) { tutorial.Speak(number); }},
        {"PassiveMessage", false, [](auto& tutorial, const auto&, int number) { tutorial.Speak(number); }},
        {"HideMessage", false, [](auto& tutorial, const auto&, int) { tutorial.FallSilent(true); }},
    };
    if (number < 0 || number >= StepCount())
        return DebugTool::LogError("Can't sub-process step {} for tutorial {}", number, ID());
    // Held by a pointer of its own, since a call below may unregister the tutorial and so empty
    // m_definition while the step is still being read.
    const std::shared_ptr<TutorialStepDefinition> step = m_definition->steps[static_cast<size_t>(number)];
    if (!catchUp && (HoldsAnyNow(step->haltOnStates) || !IsMenuShown(step->window)))
        return Halt();
    // This only queues searches. The targets may appear many frames later, and the action below
    // doesn't wait for them.
    RequestTargets(step);
    LockAsAsked(*step);
    if (!catchUp)
    {
        if (step->save)
            SaveController::ForceSave(true);
        MoveCamera(*step);
    }
    // m_definition is looked at again because the calls above may have ended the tutorial. The
    // action returns straight away, so nothing here touches the instance after it.
    for (const StepAction& action : actions)
        if (action.type == step->type && m_definition && !(catchUp && action.onlyOnce))
            return action.run(*this, *step, number);
}

// The island and the interface look as if the player had just come through these steps.
void TutorialInstance::CatchUp(int from, int to)
{
    // `to` itself is left out: from 2 to 5 carries out 2, 3 and 4. Each round asks for
    // m_definition, as any step may end the tutorial.
    for (int number = from; number < to && m_definition; ++number)
    {
        ProcessStep(number, true);
        if (m_definition && IsClosedByPlayer(*m_definition->steps[static_cast<size_t>(number)]))
            FallSilent(false);
    }
}

// ---- Messages and presents

void TutorialInstance::Speak(int number)
{
    if (TutorialMessageBox* box = m_controller ? m_controller->MessageBox() : nullptr)
        box->SetMessage(MessageOf(*m_definition, number));
}

// StepsPresented() is a count, so with 4 noted a "Give" step numbered 3 gives nothing and number 4
// does. The count isn't raised here.
void TutorialInstance::Present(TutorialInstance& tutorial, const TutorialStepDefinition& step, int number)
{
    // What somebody learns with stays in the village, so a new one is given it again.
    if (step.type == "Resource" || number >= StepsPresented(tutorial.ID()))
        GiveReward(step);
}

// With `fromPlan` the box also forgets what it could replay; without it the player can still call
// the message up again.
void TutorialInstance::FallSilent(bool fromPlan)
{
    if (TutorialMessageBox* box = m_controller ? m_controller->MessageBox() : nullptr)
        box->DismissMessage(fromPlan);
}

// ---- Locks

void TutorialInstance::LockAsAsked(const TutorialStepDefinition& step)
{
    // Runs for each step, also with false, so a step that asks for no lock lifts the one that the
    // step before has set.
    LockInput(step.lockInput || step.type == message);
    LockMap(step.lockMap || step.type == message);
}

void TutorialInstance::LockInput(bool locked)
{
    TutorialController* controller = m_controller.GetDying();
    // The controller hears of changes alone: locking twice calls LockInput() once, and the later
    // unlocking calls UnlockInput() once. Calling it without this flag would upset that pairing.
    if (std::exchange(m_lockedInput, locked) != locked && controller)
        locked ? controller->LockInput() : controller->UnlockInput();
}

void TutorialInstance::LockMap(bool locked)
{
    TutorialController* controller = m_controller.GetDying();
    if (std::exchange(m_lockedMap, locked) != locked && controller)
        locked ? controller->LockMap() : controller->UnlockMap();
}

// May be called again at any time: both flags are then false and the list is empty, so nothing is
// given back twice.
void TutorialInstance::ReleaseEverything()
{
    LockInput(false);
    LockMap(false);
    ReleaseTargets();
}

void TutorialInstance::ReleaseTargets()
{
    // Emptied before the first release, so that whatever a release sets off finds no targets here
    // and can't disturb the loop.
    const std::vector<Ref<SceneObject>> targets = std::exchange(m_currentTargets, {});
    // Runs from the last to the first, for three targets 2, 1, 0, and not at all for none. Objects
    // that are gone by now are passed over.
    for (size_t i = targets.size(); i-- > 0;)
        if (targets[i])
            TutorialController::ReleaseTarget(ID(), *targets[i]);
}

// ---- The view

void TutorialInstance::MoveCamera(const TutorialStepDefinition& step)
{
    if (step.cameraTarget.empty())
    {
        // -1 means that the step asks for no zoom.
        if (step.cameraZoomTarget != -1)
            CameraController::SetZoomTarget(step.cameraZoomTarget);
        return;
    }
    // The step's own target has yet to be found.
    if (step.cameraTarget == "target")
        return;
    // Looked for once. If nothing is found the view stays where it is, and of several objects the
    // first one counts.
    const std::vector<SceneObject*> found = TutorialController::ProcessTarget(step.cameraTarget);
    if (!found.empty())
        AimCamera(*found.front(), step);
}

void TutorialInstance::AimCamera(const SceneObject& target, const TutorialStepDefinition& step)
{
    GameController::CancelInput();
    if (step.cameraZoomTarget != -1)
        CameraController::SetTarget(target.Position(), step.cameraZoomTarget);
    else
        CameraController::SetTarget(target.Position());
}

// ---- Halts

void TutorialInstance::Halt()
{
    // Named by the event that the tutorial would have ended with.
    std::string step = Utils::ToUpper(ID()) + "_COMPLETE";
    // Doesn't stop at the first match, so the last "Event" from the present step on gives the
    // name. Without one, a tutorial "farm" reports "FARM_COMPLETE".
    for (int number = StepNumber(); number < StepCount(); ++number)
        if (const auto& definition = m_definition->steps[static_cast<size_t>(number)]; definition->type == "Event")
            step = definition->action;
    AnalyticSystem::ReportEvent("HFSG.TUTORIAL.TUTORIAL_HALT",
        {{"tutorialStepId", step}, {"gameState", fmt::format("{}", fmt::join(CurrentStates(), ","))}});
    // Comes last, since the loop above still needs m_definition. Nothing is counted as done here.
    Unregister();
}
