/*
 * Keeps the settings and the place of one sound, and passes them to a device source when there is
 * one. The place is reckoned from the clock and the pitch, not asked of the device, so a voice
 * also runs its course without any sound. Play takes a new source each time; Stop gives it away to
 * fade.
 */
#include "engine/sound/AudioVoice.h"

#include "engine/sound/AudioOutput.h"
#include "engine/time/Time.h"

AudioVoice::AudioVoice() = default;
AudioVoice::~AudioVoice() { Stop(); }

void AudioVoice::SetClip(std::shared_ptr<const AudioClip> clip)
{
    Stop();
    m_clip = std::move(clip);
}

void AudioVoice::SetVolume(float volume)
{
    m_volume = std::max(volume, 0.0f);
    if (m_source)
        m_source->SetVolume(m_volume);
}

void AudioVoice::SetPan(float pan)
{
    m_pan = std::clamp(pan, -1.0f, 1.0f);
    if (m_source)
        m_source->SetPan(m_pan);
}

void AudioVoice::SetPitch(float pitch)
{
    // The part that has sounded did so at the old speed.
    KeepPosition();
    // Above zero, so that a sound always comes to its end. Two seconds at pitch 1 and three at
    // pitch 2 lead to position 8.
    m_pitch = std::clamp(pitch, 0.01f, 8.0f);
    if (m_source)
        m_source->SetPitch(m_pitch);
}

void AudioVoice::SetLoop(bool loop)
{
    if (m_loop && !loop && m_playing)
    {
        KeepPosition();
        // While looping, the position runs on past the end. At 7.5 in a clip of 3 seconds it
        // becomes 1.5; otherwise the voice would count as finished at once.
        m_position = std::fmod(m_position, m_clip->Seconds());
    }
    m_loop = loop;
    if (m_source)
        m_source->SetLoop(loop);
}

void AudioVoice::Play()
{
    Stop();
    if (!m_clip)
        return;
    m_playing = true;
    m_position = 0;
    m_since = Time::SinceStartup();
    m_source = AudioOutput::NewSource();
    // Still counts as playing, only silently.
    if (!m_source)
        return;
    m_source->SetVolume(m_volume);
    m_source->SetPan(m_pan);
    m_source->SetPitch(m_pitch);
    m_source->SetLoop(m_loop);
    m_source->Play(m_clip);
}

void AudioVoice::Stop()
{
    m_playing = m_paused = false;
    AudioOutput::LetFade(std::move(m_source));
}

void AudioVoice::Pause()
{
    if (!m_playing || m_paused)
        return;
    // Before the flag is set: a paused voice answers its stored position, which would still be the
    // old one.
    KeepPosition();
    m_paused = true;
    if (m_source)
        m_source->Pause();
}

void AudioVoice::Resume()
{
    if (!m_paused)
        return;
    m_paused = false;
    // The time spent paused must not count.
    m_since = Time::SinceStartup();
    if (m_source)
        m_source->Resume();
}

bool AudioVoice::IsPlaying() const
{
    if (!m_playing)
        return false;
    if (m_loop || m_paused || Position() < m_clip->Seconds())
        return true;
    // The device runs a little behind the clock: its last samples are not cut off.
    return m_source && !Time::IsManual() && m_source->IsSounding();
}

double AudioVoice::Position() const
{
    return m_paused ? m_position : m_position + (Time::SinceStartup() - m_since) * m_pitch;
}

void AudioVoice::KeepPosition()
{
    // Position reads the old m_since, so that may change only afterwards.
    m_position = Position();
    m_since = Time::SinceStartup();
}
