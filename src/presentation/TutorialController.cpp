/*
 * Keeps the list of running tutorials, steps them each frame and answers, mostly through static
 * questions, what the player may touch meanwhile. Tutorials join through RegisterTutorial and
 * leave through UnregisterTutorial, which also frees their targets and message. Input and map
 * locks are counters, so several holders can overlap, and target locks narrow touching down to
 * single objects. An open window that has nothing to do with the lesson counts as covering it: its
 * parts are hidden and CanTouch lets everything through.
 */
#include "presentation/TutorialController.h"

#include "data/DataStorage.h"
#include "data/TutorialDefinition.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/CurrencyEvents.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/SaveEvents.h"
#include "foundation/events/TriggerEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "persistence/GameSaveTutorials.h"
#include "presentation/tutorial/TutorialArrow.h"
#include "presentation/tutorial/TutorialInstance.h"
#include "presentation/tutorial/TutorialMessageBox.h"
#include "presentation/tutorial/TutorialProgress.h"
#include "presentation/tutorial/TutorialRewards.h"
#include "screen/AlertPop.h"
#include "screen/GameController.h"
#include "screen/MenuController.h"
#include "screen/Stage.h"
#include "villagers/People.h"
#include "world/Objects.h"

namespace Tutorial
{
REGISTER_COMPONENT(TutorialController);
}
using Tutorial::TutorialController;
using Tutorial::TutorialInstance;

namespace
{
// Those that ran at the call, the last one first: each may start or end others.
template <class Change>
void ForEachFromTheLast(std::vector<std::shared_ptr<TutorialInstance>> running, Change change)
{
    // The list comes by value, so entries that leave m_tutorials meanwhile stay alive and in place
    // here. Testing before the decrement ends the unsigned index at 0 without wrapping round.
    for (size_t i = running.size(); i-- > 0;)
        ((*running[i]).*change)();
}
}

std::span<const Field> TutorialController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TutorialController, "messageBox", m_messageBox),
        FIELD(TutorialController, "inputBlocker", m_inputBlocker),
        FIELD(TutorialController, "lockHolder", m_lockHolder),
        FIELD(TutorialController, "normalArrow", m_normalArrow),
        FIELD(TutorialController, "uiArrow", m_uiArrow),
    };
    return fields;
}

void TutorialController::Awake()
{
    s_instance = this;
    SetShown(m_inputBlocker, false);
    EventManager::Load::GameLoaded.Subscribe(this, &TutorialController::HandleGameLoaded);
    EventManager::Game::FlagTriggered.Subscribe(this, &TutorialController::HandleFlagTriggered);
    EventManager::System::EventTriggered.Subscribe(this, &TutorialController::HandleEventTriggered);
    EventManager::System::CurrencyUpdated.Subscribe(this, &TutorialController::HandleCurrencyUpdated);
    EventManager::Game::VillagersUpdated.Subscribe(this, &TutorialController::HandleVillagersUpdated);
    EventManager::Game::GameReady.Subscribe(this, &TutorialController::HandleGameReady);
    EventManager::Save::PreSaveRequest.Subscribe(this, &TutorialController::HandlePreSaveRequest);
}

void TutorialController::OnDestroy()
{
    ForEachFromTheLast(m_tutorials, &TutorialInstance::Unregister);
}

void TutorialController::Update()
{
    // A copy, because a tutorial may end or start others during its step, which would upset a loop
    // over m_tutorials. One that joins now gets its first step in the next frame.
    const Instances running = m_tutorials;
    for (const std::shared_ptr<TutorialInstance>& tutorial : running)
        tutorial->ProcessUpdate();
    FollowFinger();
    ShowParts();
    DropLostTargets();
}

// A click closes the message, but a drag that begins on somebody doesn't.
void TutorialController::FollowFinger()
{
    const auto touches = Input::Touches();
    // Unscaled, so the pause is measured even while game time stands still.
    m_untouched = touches.empty() ? m_untouched + Time::UnscaledDeltaTime() : 0;
    const auto began = std::ranges::find(touches, Touch::Phase::Began, &Touch::phase);
    // Decided where the touch begins, not where it ends. A further finger that comes down decides
    // anew.
    if (began != touches.end())
        m_closesMessage = m_messageBox && !IsCovered() && !AlertPop::IsShowing() && m_messageBox->IsClosedBy(began->position);
    // Checked in every frame of the touch: once somebody has been in hand, putting them down again
    // doesn't bring the click back.
    m_closesMessage = m_closesMessage && !Stage::IsSomebodyInHand();
    // The exchange is reached only when no finger is left, so the message closes on release, and
    // once for each touch.
    if (touches.empty() && std::exchange(m_closesMessage, false) && m_messageBox)
        m_messageBox->HandleDismiss();
}

// Whatever a lesson on the island shows and locks waits behind an open window.
void TutorialController::ShowParts()
{
    const bool isSeen = !IsCovered();
    SetShown(m_inputBlocker, isSeen && m_blockRequest > 0);
    SetShown(m_lockHolder, isSeen);
    // Copies of the interface arrow stand beside it, so switching their parent hides them all
    // together.
    if (SceneObject* arrows = m_uiArrow ? m_uiArrow->Object().Parent() : nullptr)
        arrows->SetActive(isSeen);
    if (m_messageBox)
        m_messageBox->ShowWords(isSeen);
}

// A window doesn't cover the lesson if the message box speaks over it or if one of the targets
// lies inside it. The menu is tested first because isInMenu uses it without asking.
bool TutorialController::IsCovered() const
{
    const MenuBase* menu = MenuController::Current();
    const auto isInMenu = [menu](const TargetLock& lock) { return lock.source && lock.source->IsBelow(menu->Object()); };
    return menu && !(m_messageBox && m_messageBox->SpeaksOver(*menu)) && std::ranges::none_of(m_targetLocks, isInMenu);
}

bool TutorialController::IsPlayerThere() const
{
    constexpr float longPause = 30;
    // After 29 seconds without a touch the player still counts as there, after 30 no longer.
    return m_untouched < longPause;
}

// Closing the game loses no more than a step that only waited.
void TutorialController::HandlePreSaveRequest()
{
    for (const std::shared_ptr<TutorialInstance>& tutorial : m_tutorials)
        tutorial->Save();
}

// ---- Questions of the rest of the game

bool TutorialController::AnyTutorialActive()
{
    return s_instance && std::ranges::any_of(s_instance->m_tutorials, [](const auto& tutorial) { return tutorial->IsActive(); });
}

// Finds inactive tutorials as well, as long as they are registered; TutorialActive asks for more.
// Null if there is no controller or no such id.
std::shared_ptr<TutorialInstance> TutorialController::GetTutorialInstance(const std::string& id)
{
    if (s_instance)
        for (const std::shared_ptr<TutorialInstance>& tutorial : s_instance->m_tutorials)
            if (tutorial->ID() == id)
                return tutorial;
    return nullptr;
}

bool TutorialController::TutorialActive(const std::string& id)
{
    const std::shared_ptr<TutorialInstance> tutorial = GetTutorialInstance(id);
    return tutorial && tutorial->IsActive();
}

bool TutorialController::IsListeningForFlag(const std::string& flag)
{
    return s_instance && std::ranges::any_of(s_instance->m_tutorials, [&](const auto& tutorial) { return tutorial->IsListeningForFlag(flag); });
}

// The order matters. With no active lesson, or one that is covered, everything goes. While a click
// is awaited only villagers can be touched. After that, locked targets shut out all else, and
// either the object itself or its copy above the blocker will do. With no locked target nothing is
// shut out.
bool TutorialController::CanTouch(const SceneObject* target)
{
    if (!AnyTutorialActive() || s_instance->IsCovered())
        return true;
    if (WaitsForClick())
        return target && AsVillager(*target);
    const auto isTarget = [target](const TargetLock& lock) { return lock.IsLocked() && (lock.source == target || lock.proxy == target); };
    return !s_instance->HasLockedTarget() || std::ranges::any_of(s_instance->m_targetLocks, isTarget);
}

bool TutorialController::HasLockedTarget() const { return std::ranges::any_of(m_targetLocks, &TargetLock::IsLocked); }

bool TutorialController::WaitsForClick()
{
    // Needs both kinds of lock at once and no locked target, since a target would mean that the
    // lesson waits for that instead. An active tutorial implies a controller, so s_instance may be
    // used after the first test.
    return AnyTutorialActive() && s_instance->m_blockRequest > 0 && s_instance->m_mapBlockRequest > 0 && !s_instance->HasLockedTarget();
}

bool TutorialController::CanInteract(const InteractiveObject* object)
{
    const auto isForced = [](const auto& tutorial) { return tutorial->IsActive() && tutorial->ForcedInteraction(); };
    // While nothing is asked for, everything may be done.
    return !s_instance || s_instance->m_targetLocks.empty() || !std::ranges::any_of(s_instance->m_tutorials, isForced) || (object && HasTargetLock(&ObjectOf(*object)));
}

bool TutorialController::HasTargetLock(const SceneObject* object)
{
    return s_instance && object && s_instance->LockOf(*object);
}

float TutorialController::PercentageMessageCovering()
{
    return s_instance && s_instance->m_messageBox ? s_instance->m_messageBox->PercentageCovering() : 0;
}

// ---- Ending them all

void TutorialController::SkipTutorial()
{
    if (!s_instance)
        return;
    // Goes over a copy, as completing a tutorial may take it off the list. The message goes last,
    // so one put up on the way is dismissed as well.
    ForEachFromTheLast(s_instance->m_tutorials, &TutorialInstance::ForceComplete);
    if (s_instance->m_messageBox)
        s_instance->m_messageBox->DismissMessage(true);
}

void TutorialController::ForceCleanAll()
{
    if (!s_instance)
        return;
    ForEachFromTheLast(s_instance->m_tutorials, &TutorialInstance::Unregister);
    if (s_instance->m_messageBox)
        s_instance->m_messageBox->DismissMessage(true);
}

// Works from the definitions and the save, so it needs no controller. The larger of saved step and
// steps presented is passed on: 2 saved and 3 presented give 3. Afterwards all steps count as
// presented, so a second call passes at least their full number.
void TutorialController::ForceRewardAll()
{
    for (const auto& tutorial : DataStorage::Tutorials())
    {
        const auto progress = GameSave::GetTutorial(tutorial->id);
        GiveRewards(*tutorial, std::max(progress ? progress->step : 0, Tutorial::StepsPresented(tutorial->id)));
        Tutorial::SetStepsPresented(tutorial->id, static_cast<int>(tutorial->steps.size()));
    }
}

// ---- What running tutorials hold

void TutorialController::RegisterTutorial(std::shared_ptr<TutorialInstance> instance)
{
    // A second registration changes neither the order nor the game state.
    if (std::ranges::find(m_tutorials, instance) != m_tutorials.end())
        return;
    m_tutorials.push_back(std::move(instance));
    GameController::UpdateGameState(true, false);
}

// Compares by address, not by id. The erase may destroy the instance if the list was its last
// owner, so after it only the id is used, which the caller must keep alive. A repeated call finds
// nothing and leaves targets and message alone.
void TutorialController::UnregisterTutorial(const TutorialInstance& instance, const std::string& id)
{
    if (std::erase_if(m_tutorials, [&](const auto& tutorial) { return tutorial.get() == &instance; }) == 0)
        return;
    if (m_messageBox)
        m_messageBox->Forget(id);
    ReleaseTargets(id);
    GameController::UpdateGameState(true, false);
}

void TutorialController::LockInput()
{
    ++m_blockRequest;
    // At once, so that no touch slips through before the next Update.
    ShowParts();
}

void TutorialController::UnlockInput()
{
    // Two locks need two unlocks. The floor at 0 keeps a surplus unlock from cancelling a later
    // lock.
    m_blockRequest = std::max(m_blockRequest - 1, 0);
    ShowParts();
}

// Has nothing to show, unlike the input lock: the count is only read, by MapInputLocked and
// WaitsForClick.
void TutorialController::LockMap() { ++m_mapBlockRequest; }
void TutorialController::UnlockMap() { m_mapBlockRequest = std::max(m_mapBlockRequest - 1, 0); }
