/*
 * Carries one voice through the life of a sound: Play claims the voice and counts a reference on
 * the sound, Begin sees to its clip, InternalPlay sets the voice going, and Update notices the end
 * and hands over to Finish. The claim outlasts the audio, since Stop only silences the voice and
 * the next Update frees it. For sounds placed in the world, volume, pitch and panning also depend
 * on the way to an ear, which is the given listener or else the main camera.
 */
#include "presentation/SoundSource.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"
#include "engine/time/Time.h"
#include "foundation/events/AudioEvents.h"
#include "liveops/AnalyticSystem.h"
#include "presentation/SoundController.h"

#include <algorithm>
#include <cmath>

REGISTER_COMPONENT(SoundSource);

double SoundSource::SecondsLeft() const
{
    // Measured by the clock from the start of the voice, so a 10 second clip begun 4 seconds ago
    // has 6 left. A loop past its first round gives 0.
    if (!m_soundInfo || !m_soundInfo->AudioFile())
        return 0;
    return std::max(0.0, m_soundInfo->AudioFile()->Seconds() - (Time::SinceStartup() - m_playedAt));
}

float SoundSource::CategoryVolume() const { return m_music ? SoundController::GetMusicVolume() : SoundController::GetSFXVolume(); }

// ---- Taking a sound

void SoundSource::Play(std::shared_ptr<SoundInfo> sound, float volume, float panning, float pitch)
{
    if (m_playing && !(m_music && sound->Def().Music))
        return;
    // The voice is reused, so the marks of an earlier world sound must go, or Ear would still
    // weaken this one by distance.
    m_worldpos = m_updatepos = false;
    Take(std::move(sound), volume);
    Object().SetLocalPosition({});
    Object().SetActive(true);
    if (m_soundInfo->Def().useWWW)
        AnalyticSystem::ReportEvent("custom_song");
    Begin(panning, pitch);
}

void SoundSource::Play(std::shared_ptr<SoundInfo> sound, const Vector3& position, SceneObject* listener, bool keepUpdated, float volume,
    float panning, float pitch)
{
    // Music is heard everywhere.
    if (sound->Def().Music)
        return Play(std::move(sound), volume, 0, pitch);
    // Must come before the fields are touched: they still belong to the sound that is playing.
    if (m_playing)
        return;
    m_worldpos = true;
    m_updatepos = keepUpdated;
    Take(std::move(sound), volume);
    m_listener = listener;
    Object().SetPosition(position);
    Object().SetActive(true);
    Begin(panning, pitch);
}

// Only music after music comes here with the voice still taken; the old sound then gives back its
// reference, since Finish will not run for it. The variation returns to 1 until InternalPlay draws
// a new one.
void SoundSource::Take(std::shared_ptr<SoundInfo> sound, float volume)
{
    if (m_playing)
        --m_soundInfo->references;
    m_playing = true;
    m_soundInfo = std::move(sound);
    ++m_soundInfo->references;
    m_music = m_soundInfo->Def().Music;
    m_originalVolume = volume;
    m_variation = 1;
    m_playWhenReady = false;
}

// A sound whose clip was missing begins in the next frame.
void SoundSource::Begin(float panning, float pitch)
{
    if (!m_soundInfo->LoadedInMemory())
    {
        m_soundInfo->LoadIntoMemory();
        if (m_soundInfo->Def().WaitForLoad)
        {
            // Panning and pitch are kept as the caller gave them. Update passes them on to
            // InternalPlay, which adds the chance part, so it is applied once only.
            m_playWhenReady = true;
            m_panning = panning;
            m_pitch = pitch;
            return;
        }
    }
    InternalPlay(panning, pitch);
}

void SoundSource::InternalPlay(float panning, float pitch)
{
    // An own hold on the sound: a handler of the events below may give this voice another one, and
    // m_soundInfo would change under the calls.
    const std::shared_ptr<SoundInfo> sound = m_soundInfo;
    m_variation = sound->RandomVolume();
    m_pitch = sound->RandomPitch() * pitch;
    m_panning = sound->RandomPan() + panning;

    const auto& clip = sound->AudioFile();
    const bool loops = sound->Def().Loop;
    // The same loop again goes on where it is.
    const bool goesOn = loops && clip && m_voice.Clip() && m_voice.Clip()->Name() == clip->Name() && m_voice.IsPlaying();
    if (!goesOn)
        m_voice.SetClip(clip);
    m_voice.SetLoop(loops);
    // Needs the variation, pitch and panning set above, and comes before Play so that the sound
    // doesn't start with the values of the previous one.
    Attenuate();
    if (goesOn)
        AudioStopped(this, *sound);
    else
    {
        constexpr const char* kinds[] = {"Sound_Music - ", "Sound_UI - ", "Sound_Alert - ", "Sound_Normal - ", "Sound_Ambiant - "};
        const size_t kind = static_cast<size_t>(sound->Collection());
        Object().name = (kind < std::size(kinds) ? kinds[kind] : "") + sound->Def().id;
        m_voice.Play();
        m_playedAt = Time::SinceStartup();
    }
    AudioStarted(this, *sound);
}

// ---- While it sounds

void SoundSource::Update()
{
    // While the application is paused a silent voice doesn't count as finished.
    if (m_paused || !m_playing)
        return;
    if (m_playWhenReady)
    {
        m_playWhenReady = false;
        if (m_soundInfo->LoadedInMemory())
            return InternalPlay(m_panning, m_pitch);
        m_playing = false; // there is no such clip
        --m_soundInfo->references;
    }
    else if (!m_voice.IsPlaying())
        Finish();
}

// The voice is free before the events go out, so a handler may already give it the next sound.
// AudioStopped still names the old one, from the local copy. The time of last use is noted only
// when no other voice holds the sound.
void SoundSource::Finish()
{
    const std::shared_ptr<SoundInfo> sound = m_soundInfo;
    if (--sound->references <= 0)
        sound->lastUsedAt = Time::SinceStartup();
    m_playing = false;
    m_voice.Stop();
    Object().SetActive(false);
    if (m_music)
        EventManager::Audio::OnMusicFinished(sound->Def().id);
    AudioStopped(this, *sound);
}

void SoundSource::LateUpdate()
{
    // Runs after the Update calls, when objects have moved. Without keepUpdated a world sound
    // keeps the pitch and panning of its start.
    if (!m_paused && m_playing && m_worldpos && m_updatepos)
        Attenuate();
}

void SoundSource::UpdateVolume()
{
    // The factors multiply: variation 0.9, asked volume 0.5 and category volume 0.8 give 0.36
    // before distance. A voice that never played has no sound to ask for its distances, hence the
    // check.
    if (m_playing)
        m_voice.SetVolume(CalculateVolume(m_variation * m_originalVolume * CategoryVolume()));
}

void SoundSource::UpdateVolume(float volume)
{
    m_originalVolume = volume;
    m_variation = 1; // chance has no say in a volume that somebody follows
    UpdateVolume();
}

void SoundSource::Stop()
{
    // Clearing the wait makes the next Update see a silent voice and finish it, instead of
    // starting the clip after all.
    m_playWhenReady = false;
    m_voice.Stop();
}

// ---- Distance

void SoundSource::Attenuate()
{
    UpdateVolume();
    m_voice.SetPitch(CalculatePitch(m_pitch));
    m_voice.SetPan(CalculatePanning(m_panning));
}

// Null means that distance plays no part, and the Calculate methods then return what they were
// given.
SceneObject* SoundSource::Ear() const
{
    if (!m_worldpos || m_listener)
        return m_worldpos ? m_listener.Get() : nullptr;
    const Camera* camera = Camera::Main();
    return camera ? &camera->Object() : nullptr;
}

namespace
{
float Share(const SceneObject& source, const SceneObject& ear, float dropat, float dropoff)
{
    // Depth is left out. With 9 across and 12 up the way is 15; if the drop begins at 5 and takes
    // 0.04 a unit, 1 - 10 * 0.04 leaves 0.6.
    const Vector3 way = source.Position() - ear.Position();
    // Nearer than where it begins, distance changes nothing.
    const float beyond = std::max(0.0f, std::hypot(way.x, way.y) - (dropat + SoundController::GlobalDropat()));
    return std::clamp(1 - beyond * (dropoff * SoundController::GlobalDropoff()), 0.0f, 1.0f);
}
}

float SoundSource::CalculateVolume(float volume) const
{
    const SceneObject* ear = Ear();
    return ear ? volume * Share(Object(), *ear, m_soundInfo->Def().DropatVolume, m_soundInfo->Def().DropoffVolume) : volume;
}

float SoundSource::CalculatePitch(float pitch) const
{
    const SceneObject* ear = Ear();
    // The floor keeps the pitch above zero where the share has dropped to nothing.
    return ear ? std::max(0.001f, pitch * Share(Object(), *ear, m_soundInfo->Def().DropatPitch, m_soundInfo->Def().DropoffPitch)) : pitch;
}

float SoundSource::CalculatePanning(float panning) const
{
    const SceneObject* ear = Ear();
    const Camera* camera = Camera::Main();
    if (!ear || !camera)
        return panning;
    // The way to the side as a share of the screen's width; the middle of the screen does not count.
    const float side = (Object().Position().x - ear->Position().x) / (2 * camera->halfHeight * camera->Aspect());
    const float dead = m_soundInfo->Def().DropatPanning + SoundController::GlobalDropat();
    // The dead zone is taken off towards the middle on both sides: with 0.1 dead, 0.5 becomes 0.4,
    // -0.5 becomes -0.4 and 0.05 becomes 0.
    const float beyond = side >= 0 ? std::max(0.0f, side - dead) : std::min(0.0f, side + dead);
    return std::clamp(panning + beyond * (m_soundInfo->Def().DropoffPanning * SoundController::GlobalDropoff()), -1.0f, 1.0f);
}
