#pragma once
#include "engine/sound/AudioClip.h"

#include <array>

// One sounding clip on the device. Voices own them; nobody else needs this class.
class AudioSource
{
public:
    explicit AudioSource(unsigned name);
    ~AudioSource();
    AudioSource(const AudioSource&) = delete;

    void SetVolume(float volume);
    void SetPan(float pan);
    void SetPitch(float pitch);
    void SetLoop(bool loop);
    void Play(std::shared_ptr<const AudioClip> clip);
    void Pause();
    void Resume();
    bool IsSounding() const;
    // Hands the device the next pieces of a streamed clip.
    void Feed();

private:
    bool Fill(unsigned buffer);

    const unsigned m_name;
    std::shared_ptr<const AudioClip> m_clip;
    std::unique_ptr<AudioReader> m_reader;
    std::vector<unsigned> m_buffers;
    bool m_loop = false;
    bool m_paused = false;
    bool m_atEnd = false;
};

// The sound device of the machine.
class AudioOutput
{
public:
    // Without a device the game goes on silently; the log tells so once.
    static bool Open();
    static void Close();
    static bool IsOpen();

    static void SetMasterVolume(float volume);
    static float MasterVolume() { return s_masterVolume; }
    // While the program is in the background nothing sounds; everything goes on where it was.
    static void SetPaused(bool paused);

    // None without a device, or when it has no more sources.
    static std::unique_ptr<AudioSource> NewSource();
    // Ends it within a moment: a wave that is cut off clicks.
    static void LetFade(std::unique_ptr<AudioSource> source);

private:
    static inline float s_masterVolume = 1;
};
