#pragma once
#include "engine/core/SceneObject.h"
#include "engine/sound/AudioVoice.h"

// Plays a sound again and again while it is enabled.
class DemoSound final : public Component
{
public:
    std::string sound;
    float volume = 1;

    void OnEnable() override;
    void OnDisable() override { m_voice.Stop(); }
    static std::span<const Field> Fields();

private:
    AudioVoice m_voice;
};
