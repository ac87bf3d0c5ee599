#pragma once
#include "engine/core/Component.h"
#include "foundation/LoadingText.h"
#include "foundation/SceneSwitch.h"

class Image;
class Label;
class ProgressBar;
class StateMachine;

// Covers the display while a scene is loaded with all the work that it brings, and shows how far that
// has come. The scene loaded before goes.
class SceneLoadControl : public Component
{
public:
    // `whenDone` runs while the display is covered, `whenFullyDone` when the player can go on. Refused
    // while another scene is being loaded.
    static void DoTransition(const std::string& scene, std::function<void()> whenDone, std::function<void()> whenFullyDone);
    static bool IsActive();

    void Awake() override;
    void Update() override; // the status line
    static std::span<const Field> Fields();

private:
    Routine ShowScene(std::string scene);
    struct Span // of the bar
    {
        float from, to;
    };
    void ShowProgress(Span span, float share); // the bar never falls, whatever work is added meanwhile
    Routine Fade(float from, float to);
    Routine LoadScene(std::string scene);
    void Fail(const std::string& scene);

    static inline Ref<SceneLoadControl> s_instance;
    Ref<SceneObject> m_picture;
    Ref<Image> m_veil; // the picture goes behind it, so that it never mixes with what comes
    Ref<Label> m_textStatus;
    Ref<ProgressBar> m_imageProgress;
    Ref<StateMachine> m_myAnimator;
    SceneSwitch m_switch;
    RoutineHandle m_routine;
    Ref<Scene> m_loaded;
    std::string m_lastJob;
    LoadingText m_dots;
    bool m_active = false; // from the beginning until the new scene is there
};
