#pragma once
#include "engine/core/Component.h"

#include <functional>
#include <string>

class Label;
class ProgressBar;
class StateMachine;
class TransparencyGroup;

// Covers the display while a scene with its village is loaded. Only one scene stands beside the
// first one at a time: the one loaded before goes.
class SceneLoadControl : public Component
{
public:
    // `whenDone` runs while the display is covered, `whenFullyDone` when the player can go on.
    static void DoTransition(const std::string& scene, std::function<void()> whenDone, std::function<void()> whenFullyDone);
    static bool IsActive();
    // Lets the scene that was loaded last go, without waiting for it.
    static void UnloadLastScene();

    void Awake() override;
    void OnDestroy() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    static inline Ref<SceneLoadControl> s_instance;
};
