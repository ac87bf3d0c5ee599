#pragma once
#include "engine/sound/AudioClip.h"

class AudioSource;

// Plays one clip at a time. What it answers follows the engine's clock, so a voice also begins and
// ends where there is no sound device, and in tests on the manual clock.
class AudioVoice
{
public:
    AudioVoice();
    ~AudioVoice();
    AudioVoice(const AudioVoice&) = delete;
    AudioVoice& operator=(const AudioVoice&) = delete;

    void SetClip(std::shared_ptr<const AudioClip> clip); // stops what is playing
    const std::shared_ptr<const AudioClip>& Clip() const { return m_clip; }
    void SetVolume(float volume); // 0 and more; 1 as recorded
    float Volume() const { return m_volume; }
    void SetPan(float pan); // -1 left to 1 right; stereo clips keep their own sides
    float Pan() const { return m_pan; }
    void SetPitch(float pitch); // also the speed
    float Pitch() const { return m_pitch; }
    void SetLoop(bool loop);
    bool Loops() const { return m_loop; }

    void Play(); // from the beginning; without a clip nothing happens
    void Stop();
    void Pause();
    void Resume();
    // Also while paused; over when the clip has ended or was stopped.
    bool IsPlaying() const;

private:
    double Position() const; // seconds into the clip
    void KeepPosition();

    std::shared_ptr<const AudioClip> m_clip;
    std::unique_ptr<AudioSource> m_source;
    float m_volume = 1;
    float m_pan = 0;
    float m_pitch = 1;
    bool m_loop = false;
    bool m_playing = false;
    bool m_paused = false;
    double m_position = 0; // at the time `m_since`
    double m_since = 0;
};
