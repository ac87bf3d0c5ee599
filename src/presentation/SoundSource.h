#pragma once
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/math/Vector.h"
#include "engine/sound/AudioVoice.h"
#include "presentation/SoundInfo.h"

// One pooled voice of the sound controller. Who was handed a voice may stop it, change its volume, or
// watch its events; it goes on to other sounds afterwards.
class SoundSource : public Component
{
public:
    using SoundEvent = Event<SoundSource*, const SoundInfo&>;

    // Taken, from the moment it accepts a sound until it notices the end.
    bool Playing() const { return m_playing; }
    const std::shared_ptr<SoundInfo>& Info() const { return m_soundInfo; }
    bool PlayWhenReady() const { return m_playWhenReady; } // its clip is still missing
    bool IsWorldSound() const { return m_worldpos; }
    SceneObject* Listener() const { return m_listener.Get(); }
    void SetListener(SceneObject* listener) { m_listener = listener; }
    double SecondsLeft() const;
    const AudioVoice& Output() const { return m_voice; }

    // A busy voice ignores what it is asked to play, except music after music.
    void Play(std::shared_ptr<SoundInfo> sound, float volume = 1, float panning = 0, float pitch = 1);
    void Play(std::shared_ptr<SoundInfo> sound, const Vector3& position, SceneObject* listener, bool keepUpdated, float volume = 1,
        float panning = 0, float pitch = 1);
    void UpdateVolume();
    void UpdateVolume(float volume);
    void Stop();                 // free again in the next frame
    void GiveWay() { Finish(); } // at once, to another sound
    // Work and the like, which somebody else may need the voice for.
    bool IsWorldLoop() const { return m_playing && m_worldpos && m_soundInfo->Def().Loop; }
    void Pause() { m_voice.Pause(); }
    void Resume() { m_voice.Resume(); }

    SoundEvent AudioStarted;
    SoundEvent AudioStopped;

    void Update() override;
    void LateUpdate() override;
    void OnApplicationPause(bool paused) override { m_paused = paused; }

private:
    void Take(std::shared_ptr<SoundInfo> sound, float volume);
    void Begin(float panning, float pitch);
    void InternalPlay(float panning, float pitch);
    void Finish();
    void Attenuate();
    float CategoryVolume() const;
    SceneObject* Ear() const;
    float CalculateVolume(float volume) const;
    float CalculatePitch(float pitch) const;
    float CalculatePanning(float panning) const;

    AudioVoice m_voice;
    std::shared_ptr<SoundInfo> m_soundInfo;
    bool m_playing = false;
    double m_playedAt = 0;
    bool m_playWhenReady = false;
    float m_originalVolume = 1; // as the caller asked
    float m_variation = 1;      // of that, by chance
    float m_panning = 0;
    float m_pitch = 1;
    bool m_music = false;
    bool m_worldpos = false;
    bool m_updatepos = false;
    Ref<SceneObject> m_listener;
    bool m_paused = false;
};
