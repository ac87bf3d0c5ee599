// What the driver can hear.
#include "engine/driver/Driver.h"
#include "engine/sound/AudioOutput.h"
#include "presentation/SoundController.h"

namespace
{
std::string Music(std::string_view)
{
    // The controller keeps the last id after the music ends, so whether it plays is asked first.
    return SoundController::IsPlayingMusic() ? SoundController::GetCurrentMusicID() : "none";
}

std::string Volume(std::string_view kind)
{
    if (kind == "all")
        return fmt::format("{:.2f}", AudioOutput::MasterVolume());
    // "all" was answered above; any other unknown word fails instead of passing for sounds.
    if (kind != "music" && kind != "sounds")
        throw Driver::Failure("there are volumes of music, sounds and all");
    return fmt::format("{:.2f}", kind == "music" ? SoundController::GetMusicVolume() : SoundController::GetSFXVolume());
}

std::string Heard(std::string_view id) { return fmt::format("{:.2f}", SoundController::Loudness(std::string(id))); }

// Registers the words while the program starts; && stops at the first refusal.
[[maybe_unused]] const bool registered = Driver::Answer("music", Music) && Driver::Answer("volume", Volume) && Driver::Answer("heard", Heard);
}
