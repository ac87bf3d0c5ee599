#pragma once
#include "engine/core/Component.h"

#include <map>
#include <string>
#include <vector>

class InteractiveObject;
class SceneObject;
struct TutorialDefinition;

namespace Tutorial
{
class TutorialArrow;
class TutorialInstance;
class TutorialMessageBox;
class TutorialTarget;

// What a step says about one of its targets.
struct TargetRequest
{
    std::string tutorial;
    std::string id;        // the words that the sheet names it by
    std::string secondary; // the same of another target, which the arrow may relate to
    std::string highlight;
    bool forcedInput = false; // nothing else may be touched
    bool forceUI = false;     // it counts as an element of the interface
};

// Runs the designers' tutorials: decides when one starts, steps those that run, and answers the rest of
// the game what the player may touch meanwhile. Without a live one nothing is locked.
//
// Start rules are in tutorial/TutorialControllerStart.cpp, targets and their locks in tutorial/TutorialControllerTargets.cpp.
class TutorialController final : public Component
{
public:
    // ---- Questions of the rest of the game
    static bool AnyTutorialActive();
    static bool TutorialActive(const std::string& id);
    static bool HasTutorial(const std::string& id) { return GetTutorialInstance(id) != nullptr; }
    static std::shared_ptr<TutorialInstance> GetTutorialInstance(const std::string& id);
    static bool IsListeningForFlag(const std::string& flag);
    static bool MapInputLocked() { return s_instance && s_instance->m_mapBlockRequest > 0; }
    static bool CanTouch(const SceneObject* target);
    // The next click turns Grandmother Pelli's page and means nothing else; people can be dragged all the same.
    static bool WaitsForClick();
    // A villager may be put to work there.
    static bool CanInteract(const InteractiveObject* object);
    static bool HasTargetLock(const SceneObject* object);
    static float PercentageMessageCovering(); // part of the screen's height

    static void PerformCheck();   // starts and resumes what is due
    static void SkipTutorial();   // counts all that run as done
    static void ForceCleanAll();  // ends them where they are
    static void ForceRewardAll(); // what all tutorials together give

    // ---- For running tutorials
    void RegisterTutorial(std::shared_ptr<TutorialInstance> instance);
    void UnregisterTutorial(const TutorialInstance& instance, const std::string& id);
    TutorialMessageBox* MessageBox() const { return m_messageBox.Get(); }
    bool IsPlayerThere() const; // has touched something lately
    void LockInput();           // of the interface; counted
    void UnlockInput();
    void LockMap(); // against taps and drags; counted
    void UnlockMap();

    // ---- Targets
    static std::vector<SceneObject*> ProcessTarget(const std::string& text);
    void SetTarget(SceneObject& object, const TargetRequest& request);
    static void ReleaseTarget(const std::string& tutorial, SceneObject& object);
    void SetTargetLock(SceneObject& object, const TargetRequest& request);
    void ReleaseTargetLock(const SceneObject& object);

    void Awake() override;
    void Update() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();

private:
    struct TargetLock
    {
        Ref<SceneObject> source;
        Ref<SceneObject> proxy; // an interface element's copy above the blocker
        Ref<TutorialArrow> arrow;
        std::string id;
        bool locked = false; // only locked targets may be touched

        // What is gone can't be touched, and must not keep the player from everything else.
        bool IsLocked() const { return locked && source; }
    };
    using Definitions = std::vector<std::shared_ptr<const TutorialDefinition>>;
    using Instances = std::vector<std::shared_ptr<TutorialInstance>>;

    // ---- Start rules
    void HandleGameLoaded();
    void HandleFlagTriggered(const std::string& flag, bool alreadySet);
    void HandleEventTriggered(const std::string& name, std::map<std::string, std::string>& parameters);
    void HandleCurrencyUpdated(const std::string& code, int amount);
    void HandleVillagersUpdated();
    void HandleGameReady() { m_looksAtStocks = true; }
    void HandlePreSaveRequest();
    void Check();
    std::vector<std::string> Resume();
    static bool CanPerformTutorial(const TutorialDefinition& definition, const std::vector<std::string>& aboutToTrigger);
    void StartThose(const Definitions& candidates);
    bool IsDue(const TutorialDefinition& definition);
    void CheckThresholds(const std::string& quantity, float value);

    // ---- Targets
    TargetLock* LockOf(const SceneObject& object);
    SceneObject* MakeProxy(SceneObject& object, const TargetRequest& request);
    TutorialArrow* MakeArrow(SceneObject& follow, const TargetRequest& request, bool isInterface);
    void LinkArrows();
    void ReleaseTargets(const std::string& tutorial);
    void DropLostTargets();

    void FollowFinger();
    void ShowParts();
    bool IsCovered() const; // by a window that came up over the lesson
    bool HasLockedTarget() const;

    static inline Ref<TutorialController> s_instance;
    Ref<TutorialMessageBox> m_messageBox;
    Ref<SceneObject> m_inputBlocker;
    Ref<SceneObject> m_lockHolder;               // above the blocker
    Ref<TutorialArrow> m_normalArrow, m_uiArrow; // copies stand beside them

    Instances m_tutorials; // in the order of their start
    Definitions m_eventTutorials, m_triggerTutorials, m_autoTutorials, m_otherTutorials;
    std::map<std::string, double> m_triggered; // by tutorial; real seconds
    bool m_looksAtStocks = false;              // of a village that was just entered
    std::vector<TargetLock> m_targetLocks;
    float m_untouched = 0;        // seconds since the last touch
    bool m_closesMessage = false; // the present touch, unless it drags somebody
    int m_blockRequest = 0;
    int m_mapBlockRequest = 0;
};
}
