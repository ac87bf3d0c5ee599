/*
 * Runs one tutorial from its first or saved step to its end. Begin subscribes to the events and
 * calls Proceed, which carries out a step and notes in m_awaited what has to happen before the
 * next. The handlers and ProcessUpdate strike out what has happened; once nothing is left,
 * CheckStepCompletion raises the step in the save record and calls Proceed again. Unregister
 * clears m_definition, and an empty m_definition is how the other methods know that the tutorial
 * is over.
 */
#include "presentation/tutorial/TutorialInstance.h"

#include "data/DataStorage.h"
#include "data/EnumConvert.h"
#include "data/TutorialDefinition.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/events/CameraEvents.h"
#include "foundation/events/MenuEvents.h"
#include "foundation/events/TriggerEvents.h"
#include "foundation/events/TutorialEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveTutorials.h"
#include "persistence/SaveController.h"
#include "presentation/tutorial/TutorialMessageBox.h"
#include "presentation/tutorial/TutorialProgress.h"
#include "presentation/tutorial/TutorialRewards.h"
#include "presentation/tutorial/TutorialSearch.h"
#include "presentation/tutorial/TutorialStates.h"
#include "presentation/tutorial/TutorialWords.h"
#include "presentation/TutorialController.h"
#include "screen/MenuController.h"
#include "world/CameraController.h"

using Tutorial::StepComplete;
using Tutorial::TutorialInstance;

namespace
{
bool Contains(const std::vector<std::string>& list, const std::string& word) { return std::ranges::find(list, word) != list.end(); }
}

TutorialInstance::TutorialInstance(std::shared_ptr<const TutorialDefinition> definition, TutorialController& controller)
    : m_definition(std::move(definition)), m_controller(controller)
{
}

TutorialInstance::~TutorialInstance() = default;

// One list serves for subscribing and unsubscribing, so a handler added here is also removed in
// Unregister. The operation passed in must be generic, as the handlers take different parameters.
template <class Change>
void TutorialInstance::ForEachSubscription(Change change)
{
    change(EventManager::Camera::CameraTargetProximity, &TutorialInstance::HandleCameraTargetProximity);
    change(EventManager::Camera::CameraZoomActive, &TutorialInstance::HandleCameraZoomActive);
    change(EventManager::Tutorial::MessageDismissed, &TutorialInstance::HandleMessageDismissed);
    change(EventManager::Game::FlagTriggered, &TutorialInstance::HandleFlagTriggered);
    change(EventManager::System::EventTriggered, &TutorialInstance::HandleEventTriggered);
    change(EventManager::Game::GameStateChanged, &TutorialInstance::HandleGameStateChanged);
    change(EventManager::Menu::MenuFullyClosed, &TutorialInstance::HandleMenuFullyClosed);
}

// ---- Beginning

void TutorialInstance::CreateInstance(const std::string& id, TutorialController& controller)
{
    std::shared_ptr<const TutorialDefinition> definition = DataStorage::GetTutorial(id);
    if (!definition)
        return DebugTool::LogError("Can't setup tutorial id: \"{}\" because no definitions exists for it!", id);
    // It has to belong to a shared_ptr before Begin runs, because methods reached from there call
    // shared_from_this.
    const std::shared_ptr<TutorialInstance> instance(new TutorialInstance(std::move(definition), controller));
    instance->m_save = GameSave::GetTutorial(id);
    if (!instance->m_save)
    {
        instance->m_save = std::make_shared<TutorialSave>();
        instance->m_save->id = id;
    }
    // A tutorial that becomes active is saved at once. One that goes on was active before and
    // isn't written again.
    if (!std::exchange(instance->m_save->active, true))
        instance->Save();
    instance->m_waited = static_cast<float>(SecondsWaited(id));
    // Registered before it begins, since Begin may complete it on the spot. In the other order it
    // would be registered after Unregister had run, and stay.
    controller.RegisterTutorial(instance);
    instance->Begin();
}

void TutorialInstance::Begin()
{
    if (!m_definition)
        return;
    // The sheet may have lost steps since the village was saved.
    if (StepNumber() >= StepCount())
        return ForceComplete();
    // Comes before the subscriptions, so events raised while the earlier steps are caught up with
    // don't reach this instance.
    CatchUp(0, StepNumber());
    ForEachSubscription([this](auto& event, auto operation) { event.Subscribe(this, operation); });
    // A flag raised earlier sends no event now, so it is asked for here. Those still to come
    // arrive in HandleFlagTriggered.
    if (std::ranges::any_of(m_definition->autoCompleteTrigger, GameSave::HasTriggeredOnce))
        return ForceComplete();
    Proceed();
}

// ---- Questions

const std::string& TutorialInstance::ID() const
{
    // Static because the method returns a reference. This is the answer once Unregister has
    // cleared the definition.
    static const std::string unregistered = "NULL";
    return m_definition ? m_definition->id : unregistered;
}

std::shared_ptr<TutorialStepDefinition> TutorialInstance::CurrentStep() const
{
    // Null stands for "nothing under way": unregistered, done, or past the last step. Callers test
    // for it before they use the step.
    const bool isUnderWay = m_definition && !IsDone() && StepNumber() < StepCount();
    return isUnderWay ? m_definition->steps[static_cast<size_t>(StepNumber())] : nullptr;
}

int TutorialInstance::StepNumber() const { return m_save ? m_save->step : 0; }
int TutorialInstance::StepCount() const { return m_definition ? static_cast<int>(m_definition->steps.size()) : 0; }
bool TutorialInstance::IsActive() const { return m_save && m_save->active && !m_save->done; }
bool TutorialInstance::IsDone() const { return m_save && m_save->done; }
bool TutorialInstance::ForcedInteraction() const { return m_definition && m_definition->forcedInteraction; }

// ---- Going on

void TutorialInstance::Save()
{
    if (!m_save)
        return;
    GameSave::Tutorials().SetObject(m_save);
    // Fractions are cut off: 12.7 seconds are stored as 12.
    SetSecondsWaited(m_save->id, static_cast<int>(m_waited));
}

void TutorialInstance::ProcessUpdate()
{
    // Leaving the window or completing the step can unregister the tutorial, and the controller
    // may then let go of it. This reference keeps it alive until the method returns. The same
    // holds for self elsewhere.
    const auto self = shared_from_this();
    if (const auto step = CurrentStep(); step && !IsMenuShown(step->window))
        return LeaveWindowOf(*step);
    const float seconds = Time::UnscaledDeltaTime();
    if (m_awaited.time > 0)
    {
        m_awaited.time -= seconds;
        CheckStepCompletion();
    }
    AdvanceSearches();
    // The definition is tested again, since the step's completion above may have ended the
    // tutorial. The addition stands behind the other conditions, so time counts only while the
    // player is there. m_waited goes back to 0 with each step, which makes patience a limit for a
    // single step.
    if (m_definition && m_definition->patience > 0 && m_controller && m_controller->IsPlayerThere()
        && (m_waited += seconds) >= m_definition->patience)
        GiveUp();
}

// Words about a window mean nothing without it. Who closes it has closed them, too, and can read them again there; one
// that another window has pushed aside comes back with them.
void TutorialInstance::LeaveWindowOf(const TutorialStepDefinition& step)
{
    const auto self = shared_from_this();
    const TutorialMessageBox* box = m_controller ? m_controller->MessageBox() : nullptr;
    const bool isWindowPushedAside = MenuController::QueueCount() > 1;
    // Closing the window counts as dismissing the words, which may complete the step.
    if (!isWindowPushedAside && IsClosedByPlayer(step) && box && box->ShowingMessageForTutorial(ID()))
        HandleMessageDismissed();
    // If the dismissal led on to another step, that one isn't halted. Both callers hold the step's
    // shared_ptr, so the reference is still good here.
    if (const auto now = CurrentStep(); now.get() == &step)
        Halt();
}

// Carries out the present step and waits for what it asks for.
void TutorialInstance::Proceed()
{
    ProcessStep(StepNumber(), false);
    // Asked for only now, as carrying out the step may have ended the tutorial or moved it on.
    const std::shared_ptr<TutorialStepDefinition> step = CurrentStep();
    if (!step)
        return;
    m_awaited = StepComplete::FromString(step->complete);
    // The flag may have been raised long ago and its event be over, so it is handled as if it came
    // now.
    if (m_awaited.flagOnce && GameSave::HasTriggeredOnce(m_awaited.flag))
        return HandleFlagTriggered(m_awaited.flag, true);
    // With no such flight of the camera under way, no nearness would be reported and the step
    // could wait in vain. A camera that goes to the step's own target is exempt.
    if (step->cameraTarget != "target" && m_awaited.pan > 0 && !CameraController::TargetActive(m_awaited.pan))
        m_awaited.pan = 0;
    CheckStepCompletion();
}

void TutorialInstance::CheckStepCompletion()
{
    if (!CurrentStep() || !m_awaited.IsEmpty())
        return;
    const auto self = shared_from_this();
    // Listeners may end the tutorial during this call, hence the test of m_definition right after
    // it.
    EventManager::Tutorial::OnStepFinished(ID(), StepNumber());
    if (!m_definition)
        return;
    m_waited = 0;
    // With three steps, 0 to 2, completing step 2 makes this 3 and finishes the tutorial.
    if (++m_save->step >= StepCount())
        return Finish();
    // The flag belongs to the step just reached, not to the one completed.
    if (CurrentStep()->save)
        Save();
    // Steps that wait for nothing follow one another within this same call.
    Proceed();
}

void TutorialInstance::ForceProcessStep(int upTo)
{
    const auto self = shared_from_this();
    // Only steps from 0 to the last can be jumped to; anything else is ignored.
    if (!m_definition || upTo < 0 || upTo >= StepCount())
        return;
    m_awaited = {};
    // From step 2 to 5 this catches up over that range, and then step 5 itself is carried out and
    // waited for.
    CatchUp(StepNumber(), upTo);
    m_save->step = upTo;
    m_waited = 0;
    Proceed();
}

// ---- Ending

// The player does other things, and gets what was still promised.
void TutorialInstance::GiveUp()
{
    // Both are taken beforehand: ForceComplete clears m_definition and sets the step to the step
    // count.
    const std::shared_ptr<const TutorialDefinition> definition = m_definition;
    const int next = StepNumber() + 1;
    ForceComplete();
    // The greater number counts: given up at step 2, next is 3, but if 5 steps were presented, 5
    // is passed on.
    GiveRewards(*definition, std::max(next, StepsPresented(definition->id)));
}

void TutorialInstance::Finish()
{
    CountAsDone();
    // This and the forced save set Finish apart from ForceComplete, which ends the tutorial
    // without them. The id is needed here, so Leave has to come last.
    GameSave::AddTutorialCompleted(ID());
    ReleaseEverything();
    SaveController::ForceSave(true);
    Leave();
}

void TutorialInstance::ForceComplete()
{
    if (!m_definition)
        return;
    const auto self = shared_from_this();
    CountAsDone();
    ReleaseEverything();
    Leave();
}

void TutorialInstance::CountAsDone()
{
    m_awaited = {};
    // With the step at the end and done set, CurrentStep gives null, and late events find nothing
    // to carry on. Resume passes over the record as well.
    m_save->step = StepCount();
    m_save->done = true;
    m_save->active = false;
    Save();
}

void TutorialInstance::Leave()
{
    // Goes out while ID still knows the tutorial. The check follows Unregister, so that whatever
    // must not run beside this one can start right away.
    EventManager::Tutorial::OnFinished(ID());
    Unregister();
    TutorialController::PerformCheck();
}

void TutorialInstance::Unregister()
{
    // Makes a second call harmless, for instance when a listener has already unregistered the
    // tutorial.
    if (!m_definition)
        return;
    const auto self = shared_from_this();
    ForEachSubscription([this](auto& event, auto operation) { event.Unsubscribe(this, operation); });
    m_searches.clear();
    ReleaseEverything();
    Save();
    // The id is copied out while the definition is cleared. From here on ID answers "NULL", so the
    // controller is told the id separately.
    const std::string id = std::exchange(m_definition, nullptr)->id;
    m_awaited = {};
    // It may itself be on its way out.
    if (TutorialController* controller = m_controller.GetDying())
        controller->UnregisterTutorial(*this, id);
}

// ---- What happens meanwhile

void TutorialInstance::HandleFlagTriggered(const std::string& flag, bool)
{
    if (!m_definition)
        return;
    // Flags that complete the whole tutorial go before the one that the step waits for.
    if (Contains(m_definition->autoCompleteTrigger, flag))
        return ForceComplete();
    if (m_awaited.flag.empty() || m_awaited.flag != flag)
        return;
    // Strikes out the flag alone; if the step waits for something else too, it goes on waiting.
    m_awaited.flag.clear();
    CheckStepCompletion();
}

void TutorialInstance::HandleEventTriggered(const std::string& name, std::map<std::string, std::string>&)
{
    // No test of m_definition is needed, as Unregister empties m_awaited.
    if (m_awaited.eventTrigger.empty() || m_awaited.eventTrigger != name)
        return;
    m_awaited.eventTrigger.clear();
    CheckStepCompletion();
}

void TutorialInstance::HandleMessageDismissed()
{
    // Asks and clears in one go, so a second dismissal, or one that no step waits for, moves
    // nothing on.
    if (std::exchange(m_awaited.dismiss, false))
        CheckStepCompletion();
}

void TutorialInstance::HandleMenuFullyClosed(MenuBase*)
{
    if (std::exchange(m_awaited.menuClosed, false))
        CheckStepCompletion();
}

void TutorialInstance::HandleCameraZoomActive(bool active)
{
    // The end of the zoom is what counts; its start leaves the wait as it is.
    if (!active && std::exchange(m_awaited.zoom, false))
        CheckStepCompletion();
}

void TutorialInstance::HandleCameraTargetProximity(float distance)
{
    // pan is the distance at which the camera is near enough, and 0 means no wait. With 2, a
    // distance of 2.5 is passed over and 2 completes it.
    if (m_awaited.pan <= 0 || distance > m_awaited.pan)
        return;
    m_awaited.pan = 0;
    CheckStepCompletion();
}

void TutorialInstance::HandleGameStateChanged(GameState state, bool active)
{
    const std::shared_ptr<TutorialStepDefinition> step = CurrentStep();
    // The end of a state changes nothing here; a halted tutorial is taken up again by the
    // controller's Resume.
    if (!active || !step)
        return;
    const std::string name = EnumConvert::ToStringName(state);
    // The tutorial goes on only in its own village and in a state that neither the definition nor
    // the step forbids. Any state that begins in another village stops it.
    if (VillageInPlay::prefix == m_definition->villageId && !Contains(m_definition->haltOnStates, name)
        && !Contains(step->haltOnStates, name))
        return;
    // A story may begin in the moment in which the window closes.
    IsMenuShown(step->window) ? Halt() : LeaveWindowOf(*step);
}
