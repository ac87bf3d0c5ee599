#pragma once
#include "engine/core/Component.h"

// The main menu's way to the survival villages; locked until their door on the island was opened.
class SurvivalPlayButton final : public Component
{
public:
    static void Unlock(); // for good, and at once where the menu shows
    void Awake() override;
    void OnEnable() override { Init(); }
    void Init();
    static std::span<const Field> Fields();

private:
    static inline Ref<SurvivalPlayButton> s_instance;
    Ref<SceneObject> m_lock;
};
