#pragma once
#include "engine/core/Component.h"

#include <string>

class Button;
class SoundSource;
class Toggle;

// How a scene's own player asks for an effect: plainly, or placed in the world at its object.
class EffectPlayer : public Component
{
public:
    std::string EffectCollection;
    bool WorldSound = false;
    bool KeepUpdated = false; // follows object and listener
    Ref<SceneObject> Listener;
    bool AutoGrabListener = false; // the island's camera listens
    float Volume = 1;
    float Pitch = 1;
    float Panning = 0;

    static std::span<const Field> Fields();

protected:
    SoundSource* PlayNow(const std::string& collection);
};

// Attaches a sound to an object without code: it plays, and stops, at moments in the object's life or
// when the player uses the button or toggle beside it.
class SoundPlayer : public EffectPlayer
{
public:
    enum class Trigger : int
    {
        OnAwake = 0,
        OnEnable = 1,
        OnDisable = 2,
        OnDestroy = 3,
        OnTap = 4,
        OnUITap = 5,
        None = 6
    };
    std::string EffectSecondaryCollection; // of a toggle that goes off
    Trigger trigger = Trigger::OnAwake;
    Trigger stopTrigger = Trigger::OnDestroy;
    float Delay = 0; // seconds

    void Play(const std::string& collection); // empty: the usual one
    void Stop();
    void HandleMouseUp() { Reached(Trigger::OnTap); }
    void HandleUITap();
    void HandleUIToggled(bool value);

    void Awake() override { Reached(Trigger::OnAwake); }
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override { Reached(Trigger::OnDestroy); }
    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void Reached(Trigger moment, const std::string& collection = {});
    Routine PlayLater(std::string collection);

    int m_justEnabled = 2; // frames in which taps still count for what lay there before
    Ref<Button> m_button;
    Ref<Toggle> m_toggle;
    Ref<SoundSource> source;
};

ENUM_NAMES(SoundPlayer::Trigger, ENUM_NAME(SoundPlayer::Trigger, OnAwake), ENUM_NAME(SoundPlayer::Trigger, OnEnable),
    ENUM_NAME(SoundPlayer::Trigger, OnDisable), ENUM_NAME(SoundPlayer::Trigger, OnDestroy), ENUM_NAME(SoundPlayer::Trigger, OnTap),
    ENUM_NAME(SoundPlayer::Trigger, OnUITap), ENUM_NAME(SoundPlayer::Trigger, None));
