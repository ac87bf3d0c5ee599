#pragma once
#include <cstdint>
#include <memory>
#include <string>

// Reads a sound file piece by piece: Ogg Vorbis, WAV, FLAC, MP3.
class AudioReader
{
public:
    // None, with the reason in `problem`, when the sound can't be read.
    static std::unique_ptr<AudioReader> Open(std::shared_ptr<const std::string> bytes, std::string& problem);
    static std::unique_ptr<AudioReader> OpenFile(const std::string& path, std::string& problem);
    ~AudioReader();
    AudioReader(const AudioReader&) = delete;
    AudioReader& operator=(const AudioReader&) = delete;

    int Channels() const { return m_channels; } // 1 or 2
    int Rate() const { return m_rate; }
    int64_t Frames() const { return m_frames; }
    // Answers how many frames (one sample for each channel) were read; 0 at the end.
    int64_t Read(int16_t* samples, int64_t frames);
    void Rewind();

private:
    AudioReader() = default;
    static std::unique_ptr<AudioReader> Finish(std::unique_ptr<AudioReader> reader, void* info, std::string& problem);

    void* m_file = nullptr;
    std::shared_ptr<const std::string> m_bytes;
    int64_t m_place = 0;
    int m_channels = 0;
    int m_rate = 0;
    int64_t m_frames = 0;

    friend struct BytesAsFile;
};
