#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class AudioReader;

// A sound that voices can play. Short ones lie decoded in memory; long ones (music, weather) are
// read while they sound. It is given back with its last holder.
class AudioClip
{
public:
    // By name below "sounds". None when it is missing or broken, which the log tells once.
    static std::shared_ptr<const AudioClip> Find(std::string_view name);
    // From the player's own disk; `problem` says why there is none.
    static std::shared_ptr<const AudioClip> FromFile(const std::string& path, std::string& problem);
    // From samples that are already there.
    static std::shared_ptr<const AudioClip> FromSamples(std::string name, std::vector<int16_t> samples, int channels, int rate);

    const std::string& Name() const { return m_name; }
    double Seconds() const { return m_seconds; }
    int Channels() const { return m_channels; }
    int Rate() const { return m_rate; }

    bool IsStreamed() const { return m_samples.empty(); }
    const std::vector<int16_t>& Samples() const { return m_samples; }
    std::unique_ptr<AudioReader> OpenReader() const; // of streamed ones

private:
    static std::shared_ptr<const AudioClip> Read(std::unique_ptr<AudioReader> reader, std::shared_ptr<AudioClip> clip);

    std::string m_name;
    std::string m_path; // one of these two is the source
    std::shared_ptr<const std::string> m_bytes;
    std::vector<int16_t> m_samples;
    double m_seconds = 0;
    int m_channels = 1;
    int m_rate = 44100;
};
