/*
 * Plays clips through OpenAL. Open makes the context that everything else needs and subscribes
 * FeedAll, which keeps the streams supplied in each Draw step and drops sources that have faded.
 * Each source lists itself in the shared Device state while it lives. Play fills the first buffers
 * of a streamed clip, and Feed refills those the device has finished.
 */
#include "engine/sound/AudioOutput.h"

#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/sound/AudioReader.h"
#include "engine/time/Time.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

namespace
{
// Two seconds ahead, so that a scene that takes long to load does not interrupt the music.
constexpr size_t streamBuffers = 4;
constexpr double bufferSeconds = 0.5;
constexpr double fadeSeconds = 0.1; // the device is done with a change of volume long before

struct Device
{
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    // Not owned: each source adds itself when it is made and takes itself out when it is
    // destroyed.
    std::vector<AudioSource*> sources;
    struct Fading
    {
        std::unique_ptr<AudioSource> source;
        double since;
    };
    std::vector<Fading> fading;
};

Device& Get()
{
    // Never destroyed, so that sources released during the program's exit can still take
    // themselves out.
    static Device& device = *new Device;
    return device;
}

ALenum FormatOf(const AudioClip& clip)
{
    // Any count but 1 is handed over as stereo, so a clip needs one or two channels.
    return clip.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16;
}

void FeedAll()
{
    for (AudioSource* source : Get().sources)
        source->Feed();
    // Only after the loop: a source destroyed here erases itself from the list that the loop walks
    // through.
    std::erase_if(Get().fading, [now = Time::SinceStartup()](const Device::Fading& one) { return now - one.since >= fadeSeconds; });
}
}

bool AudioOutput::Open()
{
    Device& state = Get();
    if (state.context)
        return true;
    state.device = alcOpenDevice(nullptr);
    // Panning is meant for loudspeakers and headphones alike, so no head model; nor are there rooms that echo.
    const ALCint attributes[] = {ALC_HRTF_SOFT, ALC_FALSE, ALC_MAX_AUXILIARY_SENDS, 0, 0};
    state.context = state.device ? alcCreateContext(state.device, attributes) : nullptr;
    if (!state.context || !alcMakeContextCurrent(state.context))
    {
        Log::WarningOnce("No sound device: the game is silent");
        // Close checks device and context one by one, so it also clears up after a half finished
        // opening.
        Close();
        return false;
    }
    // A source's position serves panning alone; distance must not make it quieter.
    alDistanceModel(AL_NONE);
    // The volume may have been set before there was a device to tell.
    SetMasterVolume(s_masterVolume);
    Loop::Draw.Subscribe(FeedAll);
    return true;
}

void AudioOutput::Close()
{
    Device& state = Get();
    Loop::Draw.Unsubscribe(FeedAll);
    // While the context still exists, so that the sources can delete their names and buffers in
    // it.
    state.fading.clear();
    alcMakeContextCurrent(nullptr);
    if (state.context)
        alcDestroyContext(state.context);
    if (state.device)
        alcCloseDevice(state.device);
    // From now on IsOpen answers false, and sources that still live make no more calls to the
    // device when they are destroyed.
    state.context = nullptr;
    state.device = nullptr;
}

bool AudioOutput::IsOpen()
{
    return Get().context != nullptr;
}

void AudioOutput::SetMasterVolume(float volume)
{
    s_masterVolume = std::max(volume, 0.0f);
    if (IsOpen())
        alListenerf(AL_GAIN, s_masterVolume);
}

void AudioOutput::SetPaused(bool paused)
{
    // Without this extension the sound simply goes on.
    if (!IsOpen() || !alcIsExtensionPresent(Get().device, "ALC_SOFT_pause_device"))
        return;
    const char* name = paused ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT";
    reinterpret_cast<LPALCDEVICEPAUSESOFT>(alcGetProcAddress(Get().device, name))(Get().device);
}

std::unique_ptr<AudioSource> AudioOutput::NewSource()
{
    if (!IsOpen())
        return nullptr;
    ALuint name = 0;
    // Clears an older error, so that the check below speaks of this source only.
    alGetError();
    alGenSources(1, &name);
    return alGetError() == AL_NO_ERROR ? std::make_unique<AudioSource>(name) : nullptr;
}

void AudioOutput::LetFade(std::unique_ptr<AudioSource> source)
{
    // What is silent already is destroyed right here, on return.
    if (!source || !IsOpen() || !source->IsSounding())
        return;
    source->SetVolume(0);
    Get().fading.push_back({std::move(source), Time::SinceStartup()});
}

AudioSource::AudioSource(unsigned name) : m_name(name)
{
    alSourcei(name, AL_SOURCE_RELATIVE, AL_TRUE);
    Get().sources.push_back(this);
}

AudioSource::~AudioSource()
{
    std::erase(Get().sources, this);
    if (!AudioOutput::IsOpen())
        return;
    alSourceStop(m_name);
    // Buffers can't be deleted while a source uses them, and they can only be detached once it has
    // stopped.
    alSourcei(m_name, AL_BUFFER, 0);
    alDeleteSources(1, &m_name);
    alDeleteBuffers(static_cast<ALsizei>(m_buffers.size()), m_buffers.data());
}

void AudioSource::SetVolume(float volume)
{
    // OpenAL caps the gain at 1 by default. A volume of 1.5 raises the cap to 1.5; one of 0.4
    // leaves it at 1.
    alSourcef(m_name, AL_MAX_GAIN, std::max(volume, 1.0f));
    alSourcef(m_name, AL_GAIN, volume);
}

// Takes -1 to 1; beyond that the root has no real value. A pan of 0.6 puts the source at depth
// -0.8, at distance 1 as ever.
void AudioSource::SetPan(float pan)
{
    // On a half circle in front of the listener the loudness stays the same from side to side.
    alSource3f(m_name, AL_POSITION, pan, 0, -std::sqrt(1 - pan * pan));
}

void AudioSource::SetPitch(float pitch)
{
    alSourcef(m_name, AL_PITCH, pitch);
}

void AudioSource::SetLoop(bool loop)
{
    m_loop = loop;
    // Streams repeat by rewinding in Fill; the device would only repeat the buffers it has queued.
    if (!m_reader)
        alSourcei(m_name, AL_LOOPING, loop);
}

// Expects a fresh source, as the buffer list is filled anew without releasing earlier ones.
void AudioSource::Play(std::shared_ptr<const AudioClip> clip)
{
    m_clip = std::move(clip);
    if (m_clip->IsStreamed())
    {
        m_reader = m_clip->OpenReader();
        if (!m_reader)
            return;
        // SetLoop may have switched this on before there was a reader.
        alSourcei(m_name, AL_LOOPING, AL_FALSE);
        m_buffers.resize(streamBuffers);
        alGenBuffers(static_cast<ALsizei>(m_buffers.size()), m_buffers.data());
        // A clip that ends early leaves some buffers unqueued; they stay in the list for the
        // destructor to delete.
        for (const ALuint buffer : m_buffers)
            if (Fill(buffer))
                alSourceQueueBuffers(m_name, 1, &buffer);
    }
    else
    {
        const auto& samples = m_clip->Samples();
        m_buffers.resize(1);
        alGenBuffers(1, m_buffers.data());
        alBufferData(m_buffers[0], FormatOf(*m_clip), samples.data(),
            static_cast<ALsizei>(samples.size() * sizeof(int16_t)), m_clip->Rate());
        alSourcei(m_name, AL_BUFFER, static_cast<ALint>(m_buffers[0]));
    }
    alSourcePlay(m_name);
}

void AudioSource::Pause()
{
    m_paused = true;
    alSourcePause(m_name);
}

void AudioSource::Resume()
{
    m_paused = false;
    alSourcePlay(m_name);
}

bool AudioSource::IsSounding() const
{
    ALint state = 0;
    alGetSourcei(m_name, AL_SOURCE_STATE, &state);
    // A stream whose buffers ran out reads as stopped, though there is more to come until the end
    // is reached.
    return state == AL_PLAYING || state == AL_PAUSED || (m_reader && !m_atEnd);
}

bool AudioSource::Fill(unsigned buffer)
{
    const auto wanted = static_cast<int64_t>(bufferSeconds * m_clip->Rate());
    std::vector<int16_t> samples(static_cast<size_t>(wanted * m_clip->Channels()));
    int64_t frames = 0;
    bool rewound = false;
    // Repeats within one buffer, so no gap is heard: at 44100 a buffer takes 22050 frames, and if
    // 10000 are left, 12050 follow from the beginning.
    while (frames < wanted)
    {
        const int64_t count = m_reader->Read(samples.data() + frames * m_clip->Channels(), wanted - frames);
        frames += count;
        if (count > 0)
            rewound = false;
        else if (!m_loop || rewound) // a damaged file may have nothing to read at all
            break;
        else
        {
            m_reader->Rewind();
            rewound = true;
        }
    }
    // A clip that ends exactly with the buffer is noticed at the next call, which finds no frames.
    m_atEnd = frames < wanted;
    if (frames == 0)
        return false;
    alBufferData(buffer, FormatOf(*m_clip), samples.data(),
        static_cast<ALsizei>(frames * m_clip->Channels() * static_cast<int64_t>(sizeof(int16_t))), m_clip->Rate());
    return true;
}

void AudioSource::Feed()
{
    if (!m_reader)
        return;
    ALint done = 0;
    alGetSourcei(m_name, AL_BUFFERS_PROCESSED, &done);
    for (; done > 0; --done)
    {
        ALuint buffer = 0;
        alSourceUnqueueBuffers(m_name, 1, &buffer);
        // After the end, used buffers are not queued again, so the queue runs empty and the source
        // stops.
        if (!m_atEnd && Fill(buffer))
            alSourceQueueBuffers(m_name, 1, &buffer);
    }
    // A frame that took longer than all that was handed over left the device waiting.
    ALint state = 0, queued = 0;
    alGetSourcei(m_name, AL_SOURCE_STATE, &state);
    alGetSourcei(m_name, AL_BUFFERS_QUEUED, &queued);
    // Playing on needs a new start then. A paused voice must stay silent, even if its queue had
    // run out before.
    if (state == AL_STOPPED && queued > 0 && !m_paused)
        alSourcePlay(m_name);
}
