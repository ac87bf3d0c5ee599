/*
 * Makes clips from named assets, files on disk or finished samples. Read decides how a clip is
 * kept: short ones are decoded at once, the others hold only their source, which OpenReader opens
 * anew for each playback. An empty sample list is what marks a clip as streamed.
 */
#include "engine/sound/AudioClip.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/sound/AudioOutput.h"
#include "engine/sound/AudioReader.h"

#include <map>

namespace
{
constexpr double longestInMemory = 5; // seconds
}

std::shared_ptr<const AudioClip> AudioClip::Find(std::string_view name)
{
    // Several sounds may share one clip; it is read once as long as somebody holds it.
    static std::map<std::string, std::weak_ptr<const AudioClip>, std::less<>> known; // by path
    // An entry whose clip is gone no longer locks; the sound is then read again and the entry
    // replaced. A failed read leaves an empty entry, so the next call tries again.
    const std::optional<std::string> path = Assets::FindByName("sounds", name);
    if (const auto found = known.find(path.value_or("")); found != known.end())
        if (auto clip = found->second.lock())
            return clip;

    std::optional<std::string> bytes = path ? Assets::Read(*path) : std::nullopt;
    if (!bytes)
    {
        Log::WarningOnce(fmt::format("No sound \"{}\"", name));
        return nullptr;
    }
    auto clip = std::make_shared<AudioClip>();
    clip->m_name = name;
    clip->m_bytes = std::make_shared<const std::string>(std::move(*bytes));
    std::string problem;
    auto result = Read(AudioReader::Open(clip->m_bytes, problem), clip);
    if (!result)
        Log::WarningOnce(fmt::format("The sound {} can't be read: {}", *path, problem));
    known[*path] = result;
    return result;
}

std::shared_ptr<const AudioClip> AudioClip::FromFile(const std::string& path, std::string& problem)
{
    auto clip = std::make_shared<AudioClip>();
    // Without a slash the search answers npos, and npos + 1 is 0: the whole path becomes the name.
    clip->m_name = path.substr(path.find_last_of('/') + 1);
    clip->m_path = path;
    return Read(AudioReader::OpenFile(path, problem), clip);
}

std::shared_ptr<const AudioClip> AudioClip::FromSamples(std::string name, std::vector<int16_t> samples, int channels, int rate)
{
    auto clip = std::make_shared<AudioClip>();
    clip->m_name = std::move(name);
    // Must come before the samples are moved away. They are counted over all channels: 88200
    // samples in stereo at 44100 last one second.
    clip->m_seconds = static_cast<double>(samples.size()) / channels / rate;
    clip->m_samples = std::move(samples);
    clip->m_channels = channels;
    clip->m_rate = rate;
    return clip;
}

std::shared_ptr<const AudioClip> AudioClip::Read(std::unique_ptr<AudioReader> reader, std::shared_ptr<AudioClip> clip)
{
    if (!reader)
        return nullptr;
    clip->m_channels = reader->Channels();
    clip->m_rate = reader->Rate();
    clip->m_seconds = static_cast<double>(reader->Frames()) / reader->Rate();
    // A clip read while the device is closed stays streamed, however short it is.
    if (clip->m_seconds > longestInMemory || !AudioOutput::IsOpen())
        return clip; // what nobody hears needs no decoding
    clip->m_samples.resize(static_cast<size_t>(reader->Frames() * reader->Channels()));
    const int64_t frames = reader->Read(clip->m_samples.data(), reader->Frames());
    // Fewer frames may be decoded than the file announced; the rest would sound as silence.
    clip->m_samples.resize(static_cast<size_t>(frames * reader->Channels()));
    clip->m_bytes.reset();
    // Without samples the clip would pass for a streamed one, yet its bytes have just been given
    // up.
    return clip->m_samples.empty() ? nullptr : clip;
}

std::unique_ptr<AudioReader> AudioClip::OpenReader() const
{
    std::string problem;
    return m_bytes ? AudioReader::Open(m_bytes, problem) : AudioReader::OpenFile(m_path, problem);
}
