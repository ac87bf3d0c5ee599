/*
 * Decodes sound through libsndfile into 16-bit samples, from a file or from bytes in memory. Both
 * ways of opening end in Finish, which turns down what the engine can't play. For bytes, the
 * library calls back into BytesAsFile with the reader's own address, so the reader must stay where
 * it was made for as long as the file is open.
 */
#include "engine/sound/AudioReader.h"

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <sndfile.h>

namespace
{
constexpr int highestRate = 192000; // samples a second
}

// The sound library reads through these, as if the bytes were a file.
struct BytesAsFile
{
    static AudioReader& Of(void* data) { return *static_cast<AudioReader*>(data); }
    static sf_count_t Length(void* data) { return static_cast<sf_count_t>(Of(data).m_bytes->size()); }
    static sf_count_t Tell(void* data) { return Of(data).m_place; }
    // Sounds are opened for reading only, so nothing is ever written.
    static sf_count_t Write(const void*, sf_count_t, void*) { return 0; }
    static sf_count_t Seek(sf_count_t offset, int whence, void* data)
    {
        // With 100 bytes, -10 from the end leads to 90. Places outside are drawn back to the
        // nearest end, which Read relies on.
        const sf_count_t from = whence == SEEK_CUR ? Tell(data) : whence == SEEK_END ? Length(data) : 0;
        return Of(data).m_place = std::clamp<sf_count_t>(from + offset, 0, Length(data));
    }
    static sf_count_t Read(void* to, sf_count_t count, void* data)
    {
        AudioReader& reader = Of(data);
        // The place never lies past the end, so the remainder is 0 at the least, and 0 tells the
        // library that the end is reached.
        count = std::min(count, Length(data) - reader.m_place);
        std::memcpy(to, reader.m_bytes->data() + reader.m_place, static_cast<size_t>(count));
        reader.m_place += count;
        return count;
    }
    static inline SF_VIRTUAL_IO io{Length, Seek, Read, Write, Tell};
};

std::unique_ptr<AudioReader> AudioReader::Open(std::shared_ptr<const std::string> bytes, std::string& problem)
{
    std::unique_ptr<AudioReader> reader(new AudioReader);
    // Needed before the opening, which already reads through the callbacks.
    reader->m_bytes = std::move(bytes);
    SF_INFO info{};
    reader->m_file = sf_open_virtual(&BytesAsFile::io, SFM_READ, &info, reader.get());
    return Finish(std::move(reader), &info, problem);
}

std::unique_ptr<AudioReader> AudioReader::OpenFile(const std::string& path, std::string& problem)
{
    std::unique_ptr<AudioReader> reader(new AudioReader);
    SF_INFO info{};
    reader->m_file = sf_open(path.c_str(), SFM_READ, &info);
    return Finish(std::move(reader), &info, problem);
}

std::unique_ptr<AudioReader> AudioReader::Finish(std::unique_ptr<AudioReader> reader, void* infoPointer, std::string& problem)
{
    const SF_INFO& info = *static_cast<SF_INFO*>(infoPointer);
    // Without a handle to ask, the library tells why the last opening failed.
    if (!reader->m_file)
        problem = sf_strerror(nullptr);
    else if (info.channels < 1 || info.channels > 2 || info.frames <= 0 || info.samplerate <= 0 || info.samplerate > highestRate)
        problem = "neither mono nor stereo, empty, or finer than any ear";
    else
    {
        reader->m_channels = info.channels;
        reader->m_rate = info.samplerate;
        reader->m_frames = info.frames;
        return reader;
    }
    // The reader is destroyed on the way out, which closes a file that opened but was turned down.
    return nullptr;
}

AudioReader::~AudioReader()
{
    if (m_file)
        sf_close(static_cast<SNDFILE*>(m_file));
}

int64_t AudioReader::Read(int16_t* samples, int64_t frames)
{
    // Counted in frames: `samples` needs room for frames times channels values.
    return std::max<int64_t>(0, sf_readf_short(static_cast<SNDFILE*>(m_file), samples, frames));
}

void AudioReader::Rewind()
{
    sf_seek(static_cast<SNDFILE*>(m_file), 0, SEEK_SET);
}
