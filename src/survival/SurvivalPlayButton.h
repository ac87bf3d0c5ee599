#pragma once
#include "engine/core/Component.h"


// The main menu's way to the survival villages; locked until their door on the island was opened.
class SurvivalPlayButton final : public Component
{
public:
    static SurvivalPlayButton* Instance() { return s_instance.Get(); }
    void Awake() override;
    void OnEnable() override { Init(); }
    void Init();
    static std::span<const Field> Fields();

private:
    static inline Ref<SurvivalPlayButton> s_instance;
    Ref<SceneObject> m_lock;
};
