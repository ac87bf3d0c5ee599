#include "foundation/TransitionScreen.h"

#include "engine/core/Loop.h"
#include "engine/time/Time.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/InterfaceEvents.h"
#include "foundation/GameSystem.h"

REGISTER_COMPONENT(TransitionScreen);

std::span<const Field> TransitionScreen::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TransitionScreen, "overlay", m_overlay),
    };
    return fields;
}

void TransitionScreen::DoTransition(std::function<void()> whenDone, std::function<void()> whenFullyDone, bool unload)
{
    // A fade that is under way is as good as over: its caller gets what it waits for, in this order.
    std::exchange(s_switch, {}).RunAll();
    s_switch = {std::move(whenDone), std::move(whenFullyDone)};
    s_unloadScene = unload;
    if (s_instance)
    {
        s_instance->m_routine.Stop();
        s_instance->m_routine = s_instance->StartRoutine(s_instance->ShowNext(true));
    }
    else if (s_loading.expired())
        s_loading = Scenes::LoadLater("Transition", Scenes::Mode::Added, GoOnWithoutCover);
}

// Its scene is missing: the screens change all the same.
void TransitionScreen::GoOnWithoutCover()
{
    if (s_instance)
        return;
    s_loading.reset();
    s_switch.RunWhenDone();
    if (s_unloadScene)
        SceneSwitch::UnloadLastScene();
    s_switch.RunWhenFullyDone();
}

void TransitionScreen::Awake()
{
    Object().SurviveSceneLoads();
    s_instance = this;
    // Nothing on the interface can be touched meanwhile.
    m_raycaster = FindFirst<InterfaceRaycaster>();
    if (m_raycaster)
        m_raycaster->SetEnabled(false);
    m_routine = StartRoutine(ShowNext(false));
}

void TransitionScreen::OnDestroy()
{
    if (m_raycaster)
        m_raycaster->SetEnabled(true);
}

Routine TransitionScreen::ShowNext(bool coveredAlready)
{
    {
        const InputGuard guard;
        m_overlay->colour.a = coveredAlready ? 1.0f : 0.0f;
        co_await EndOfFrame();
        if (!coveredAlready)
            co_await Fade(0, 1);
        co_await EndOfFrame();
        s_switch.RunWhenDone();
        co_await EndOfFrame();
        if (s_unloadScene)
            SceneSwitch::UnloadLastScene();
        // What has come up under the cover is drawn before it is seen.
        for (int i = 0; i < 3; ++i)
            co_await EndOfFrame();
        co_await Fade(1, 0);
    }
    // Gone first: the finishing action may ask for the next fade.
    Object().Destroy();
    s_switch.RunWhenFullyDone();
}

Routine TransitionScreen::Fade(float from, float to)
{
    const double start = Time::UnscaledRunning();
    for (double passed = 0; passed <= SceneSwitch::fadeTime; passed = Time::UnscaledRunning() - start)
    {
        m_overlay->colour.a = from + (to - from) * static_cast<float>(passed / SceneSwitch::fadeTime);
        co_await NextFrame();
    }
    m_overlay->colour.a = to;
}
