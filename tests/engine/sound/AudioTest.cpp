/*
 * Checks when voices end, how clips are found and read, and that sound plays through OpenAL's
 * silent device. Voices follow the engine's clock, so the first test moves time by hand and needs
 * no device. The clips are silence made in memory or WAV files written into a temporary folder.
 */
#include "TemporaryFolder.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/sound/AudioOutput.h"
#include "engine/sound/AudioReader.h"
#include "engine/sound/AudioVoice.h"
#include "engine/time/Time.h"

namespace
{
std::shared_ptr<const AudioClip> Silence(double seconds)
{
    return AudioClip::FromSamples("silence", std::vector<int16_t>(static_cast<size_t>(seconds * 8000)), 1, 8000);
}

// A WAV file of so many seconds at 8000 samples a second.
std::string Wave(double seconds)
{
    // Two bytes for each sample: half a second makes 8000 bytes.
    const auto size = static_cast<uint32_t>(seconds * 8000) * 2;
    // Lowest byte first, as WAV wants it: 8000 is 0x1F40 and becomes 40 1F 00 00.
    const auto number = [](uint32_t value, int bytes) {
        std::string text;
        for (int i = 0; i < bytes; ++i)
            text += static_cast<char>(value >> 8 * i);
        return text;
    };
    std::string samples(size, '\0');
    // Only the upper byte of each sample is set. The sign changes every 800 bytes, or 400 samples,
    // which gives a square wave of 10 Hz.
    for (uint32_t i = 0; i < size; i += 2)
        samples[i + 1] = static_cast<char>(i / 800 % 2 ? 20 : -20);
    return "RIFF" + number(36 + size, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) + number(8000, 4) + number(16000, 4)
        + number(2, 2) + number(16, 2) + "data" + number(size, 4) + samples;
}
}

TEST(AudioVoiceTest, EndsOnTheEnginesClock)
{
    AudioVoice voice;
    voice.Play();
    EXPECT_FALSE(voice.IsPlaying()) << "there is no clip";

    voice.SetClip(Silence(2));
    voice.Play();
    Time::AdvanceManually(1);
    voice.SetPitch(2); // the second half takes half a second
    Time::AdvanceManually(0.4);
    EXPECT_TRUE(voice.IsPlaying());
    // A tenth of a second is left at this point. The pause does not use it up, and a paused voice
    // still counts as playing.
    voice.Pause();
    Time::AdvanceManually(10);
    EXPECT_TRUE(voice.IsPlaying());
    voice.Resume();
    Time::AdvanceManually(0.2);
    EXPECT_FALSE(voice.IsPlaying());

    voice.SetPitch(1);
    voice.SetLoop(true);
    voice.Play();
    // That is 500 rounds of two seconds and one second more.
    Time::AdvanceManually(1001);
    EXPECT_TRUE(voice.IsPlaying());
    voice.SetLoop(false); // one second of the round is left
    Time::AdvanceManually(0.9);
    EXPECT_TRUE(voice.IsPlaying());
    Time::AdvanceManually(0.2);
    EXPECT_FALSE(voice.IsPlaying());
}

TEST(AudioClipTest, IsReadByNameAndMissedQuietly)
{
    const TemporaryFolder folder;
    folder.Write("sounds/Ding.wav", Wave(0.5));
    folder.Write("sounds/song.wav", Wave(12));
    folder.Write("sounds/broken.ogg", "no sound");
    Assets::Mount(folder.path);
    // The file is called Ding.wav in a folder in small letters, so case does not matter. The song
    // below is found without its folder.
    const auto ding = AudioClip::Find("Sounds/ding");
    ASSERT_TRUE(ding);
    EXPECT_NEAR(ding->Seconds(), 0.5, 0.001);
    EXPECT_EQ(AudioClip::Find("Sounds/ding"), ding) << "a held clip is not read again";
    const auto song = AudioClip::Find("song");
    ASSERT_TRUE(song);
    // Twelve seconds are long enough to be streamed.
    EXPECT_TRUE(song->IsStreamed());
    EXPECT_NEAR(song->Seconds(), 12, 0.001);
    EXPECT_FALSE(AudioClip::Find("broken"));
    EXPECT_FALSE(AudioClip::Find("missing"));
    Assets::Unmount(folder.path);

    std::string problem;
    EXPECT_TRUE(AudioClip::FromFile(folder.path + "/sounds/song.wav", problem));
    EXPECT_FALSE(AudioClip::FromFile(folder.path + "/sounds/none.mp3", problem));
    EXPECT_NE(problem, "");
}

TEST(AudioOutputTest, PlaysThroughASilentDevice)
{
    // OpenAL Soft reads this when it looks for a device, so it must be set before Open.
    setenv("ALSOFT_DRIVERS", "null", 1);
    const TemporaryFolder folder;
    std::string problem;
    const auto song = AudioClip::FromFile(folder.Write("song.wav", Wave(6)), problem);
    ASSERT_TRUE(AudioOutput::Open());
    {
        AudioVoice music, effect;
        music.SetClip(song);
        music.SetLoop(true);
        music.Play();
        effect.SetClip(Silence(0.2));
        effect.SetPan(-1);
        effect.Play();
        // Ten frames make 0.3 seconds: longer than the effect, shorter than the song, which loops
        // anyway.
        for (int i = 0; i < 10; ++i)
            Loop::Frame(0.03);
        EXPECT_TRUE(music.IsPlaying());
        EXPECT_FALSE(effect.IsPlaying());
        // The device closes while both voices still exist, so their destructors run without one
        // too.
        AudioOutput::Close();
        music.SetVolume(0.5f); // a voice may outlive the device
    }
    EXPECT_FALSE(AudioOutput::IsOpen());
}
