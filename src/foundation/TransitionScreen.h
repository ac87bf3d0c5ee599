#pragma once
#include "engine/core/Component.h"
#include "foundation/SceneSwitch.h"

class Graphic;
class InterfaceRaycaster;

// A short fade to one colour and back, while screens change that need no scene of their own. It lives
// in a scene that is added for each use.
class TransitionScreen : public Component
{
public:
    // `whenDone` runs while the display is covered, `whenFullyDone` when the player can go on. `unload`
    // lets the scene go that the loading overlay had added.
    static void DoTransition(std::function<void()> whenDone, std::function<void()> whenFullyDone, bool unload);
    // From the request on, also while its scene is still on the way.
    static bool IsActive() { return s_instance || !s_loading.expired(); }
    static bool Transitioning() { return IsActive(); }

    void Awake() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();

private:
    static void GoOnWithoutCover();
    Routine ShowNext(bool coveredAlready);
    Routine Fade(float from, float to);

    static inline Ref<TransitionScreen> s_instance;
    static inline SceneSwitch s_switch;
    static inline bool s_unloadScene = false;
    static inline std::weak_ptr<SceneOperation> s_loading; // as long as the fade's own scene is on its way

    Ref<Graphic> m_overlay;
    Ref<InterfaceRaycaster> m_raycaster;
    RoutineHandle m_routine;
};
