#pragma once
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "foundation/GameState.h"
#include "presentation/tutorial/StepComplete.h"
#include "screen/MenuBase.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class MenuBase;
class SceneObject;
enum class GameState : int;
struct TutorialDefinition;
struct TutorialSave;
struct TutorialStepDefinition;

namespace Tutorial
{
class TutorialController;
class TutorialMessageBox;
struct TargetSearch;

// One running tutorial: carries out its steps one after the other and waits after each for what the
// sheet asks for. It ends when it is done, when the game enters a state in which it must not run, and
// when somebody unregisters it; its record then tells where to go on.
//
// Every call out may end it, so each operation looks again whether it is still registered. What the
// steps do is in TutorialInstanceSteps.cpp, the search for their targets in TutorialSearch.cpp.
class TutorialInstance final : public Living, public std::enable_shared_from_this<TutorialInstance>
{
public:
    // Registers it and goes on where its record stands; nothing without a definition.
    static void CreateInstance(const std::string& id, TutorialController& controller);
    ~TutorialInstance() override;

    const std::string& ID() const;
    // None when it is over.
    std::shared_ptr<TutorialStepDefinition> CurrentStep() const;
    int StepNumber() const;
    bool IsActive() const;
    bool IsDone() const;
    bool ForcedInteraction() const; // villagers may work at its targets only
    bool IsListeningForFlag(const std::string& flag) const { return IsActive() && !flag.empty() && m_awaited.flag == flag; }

    void ProcessUpdate(); // each frame
    void Save();
    void ForceProcessStep(int upTo); // passes over the steps before
    void ForceComplete();            // counts it as done
    void GiveUp();                   // the same, with what its later steps would give
    void Unregister();

private:
    struct StepAction;
    TutorialInstance(std::shared_ptr<const TutorialDefinition> definition, TutorialController& controller);
    template <class Change>
    void ForEachSubscription(Change change);
    void Begin();

    // ---- Steps
    int StepCount() const;
    void ProcessStep(int number, bool catchUp);
    void CatchUp(int from, int to);
    void LockAsAsked(const TutorialStepDefinition& step);
    void LockInput(bool locked);
    void LockMap(bool locked);
    void MoveCamera(const TutorialStepDefinition& step);
    void AimCamera(const SceneObject& target, const TutorialStepDefinition& step);
    void Speak(int number);
    static void Present(TutorialInstance& tutorial, const TutorialStepDefinition& step, int number);
    void FallSilent(bool fromPlan);
    void ReleaseTargets();
    void ReleaseEverything();
    void Halt(); // until a later check finds that it may go on

    // ---- What a step waits for
    void Proceed();
    void LeaveWindowOf(const TutorialStepDefinition& step);
    void CheckStepCompletion();
    void Finish();
    void CountAsDone();
    void Leave();
    void HandleFlagTriggered(const std::string& flag, bool alreadySet);
    void HandleEventTriggered(const std::string& name, std::map<std::string, std::string>& parameters);
    void HandleMessageDismissed();
    void HandleCameraZoomActive(bool active);
    void HandleCameraTargetProximity(float distance);
    void HandleMenuFullyClosed(MenuBase* menu);
    void HandleGameStateChanged(GameState state, bool active);

    // ---- Targets
    void RequestTargets(const std::shared_ptr<TutorialStepDefinition>& step, bool again = false);
    void KeepPointingAtWhoIsSeen();
    void AdvanceSearches();
    bool Advance(TargetSearch& search);
    void MarkTargets(const TargetSearch& search);

    std::shared_ptr<const TutorialDefinition> m_definition; // none: it has been unregistered
    std::shared_ptr<TutorialSave> m_save;
    Ref<TutorialController> m_controller;
    StepComplete m_awaited; // by the present step; what has happened is taken out
    float m_waited = 0;     // seconds of play that the step has lasted
    bool m_lockedInput = false;
    bool m_lockedMap = false;
    std::vector<Ref<SceneObject>> m_currentTargets;
    std::vector<std::string> m_targetIds; // in the order of the steps
    std::vector<std::shared_ptr<TargetSearch>> m_searches;
};
}
