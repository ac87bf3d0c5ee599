#pragma once
#include "engine/app/FramePace.h"
#include "foundation/GameScreen.h"
#include "foundation/LoadingText.h"

#include <map>
#include <optional>

class Label;
class ProgressBar;
class StateMachine;

// The loading screen. It sets the start-up going once the services exist, shows how far it has come,
// and leaves when everything is there.
class LoadingControl : public GameScreen
{
public:
    GameScenes GameScene() const override { return GameScenes::LOADING; }

    // For the developers' loading window; false without a loading screen.
    static bool LoadHalted() { return s_instance && s_instance->m_loadHalted && !s_instance->m_menuStarted; }
    static bool HQDetected() { return s_instance && s_instance->m_hqDetected; }
    static bool UserLoaded() { return s_instance && s_instance->m_userLoaded; }
    static bool PathCompleted() { return s_instance && s_instance->m_pathCompleted; }
    static bool AnalyticInit();

    void Awake() override;
    static std::span<const Field> Fields();

protected:
    void OnViewActivate() override;
    void OnUpdate() override;

private:
    void HandleGlobalCreatorInitialized();
    void HandleFacebookInitialized();
    void HandleDefinitionLoaded();
    void HandleSoundControllerReady();
    void HandleUserLoaded();
    void HandleCustomTitleData(std::map<std::string, std::string>& titleData);

    void StepDone(float share, std::string message);
    void WaitForDeveloper();
    void ShowProgress(float seconds);
    Routine DetectQuality();
    Routine Leave();

    // The version and shutdown gate (LoadingGate.cpp)
    void CheckTitleData();
    bool CheckVersion(const std::map<std::string, std::string>& titleData);
    void CheckShutdown(const std::map<std::string, std::string>& titleData);

    static inline Ref<LoadingControl> s_instance;
    Ref<Label> m_statusText;
    Ref<ProgressBar> m_statusBar;
    Ref<StateMachine> m_myAnimator;
    std::string m_curMessage;
    LoadingText m_dots;
    std::map<std::string, std::string> m_titleData; // not checked yet
    float m_currentProgress = 0;                    // of the start-up's steps
    float m_testProgress = 0;                       // of the quality test
    bool m_pathStarted = false;
    bool m_pathCompleted = false;
    bool m_userLoaded = false;
    bool m_hqDetected = false;
    bool m_menuStarted = false;
    bool m_loadHalted = false;
    bool m_haltAtStart = false;              // developers may look around first
    std::optional<FramePace::Hurry> m_hurry; // while definitions and the village load, unless something asks the player
};
