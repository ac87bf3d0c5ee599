#pragma once
#include "engine/core/Scenes.h"

#include <functional>
#include <string>
#include <utility>

// What the two overlays share: the caller's two actions, of which each runs once, and the one scene
// that stands beside the first.
class SceneSwitch
{
public:
    static constexpr double fadeTime = 0.1; // seconds each way

    SceneSwitch() = default;
    SceneSwitch(std::function<void()> whenDone, std::function<void()> whenFullyDone)
        : m_whenDone(std::move(whenDone)), m_whenFullyDone(std::move(whenFullyDone))
    {
    }
    void RunWhenDone() { Run(m_whenDone); }
    void RunWhenFullyDone() { Run(m_whenFullyDone); }
    void RunAll()
    {
        RunWhenDone();
        RunWhenFullyDone();
    }

    // The scene that was added last; another of the same name may be on its way already.
    static inline Ref<Scene> lastScene;
    static void UnloadLastScene()
    {
        if (lastScene)
            Scenes::UnloadLater(*lastScene);
        lastScene.Clear();
    }

private:
    static void Run(std::function<void()>& action)
    {
        // It may begin the next switch.
        if (const auto once = std::exchange(action, nullptr))
            once();
    }

    std::function<void()> m_whenDone;
    std::function<void()> m_whenFullyDone;
};
