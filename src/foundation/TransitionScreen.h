#pragma once
#include "engine/core/Component.h"

#include <functional>

class SpriteRenderer;

// A short fade to plain colour and back, while screens change that need no scene of their own.
class TransitionScreen : public Component
{
public:
    // `whenDone` runs while the display is covered, `whenFullyDone` when the player can go on.
    // `unload` lets the scene go that the loading overlay had added.
    static void DoTransition(std::function<void()> whenDone, std::function<void()> whenFullyDone, bool unload);
    static bool IsActive() { return static_cast<bool>(s_instance); }
    static bool Transitioning() { return IsActive(); }

    void Awake() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();

private:
    static inline Ref<TransitionScreen> s_instance;
    Ref<SpriteRenderer> m_overlay;
};
