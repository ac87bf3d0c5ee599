/*
 * Keeps music going by choosing a random next piece whenever one finishes, or when music is turned
 * on while none plays. Both events lead to PlayOtherThan.
 */
#include "presentation/MusicController.h"

#include "foundation/events/AudioEvents.h"
#include "foundation/RandomExtensions.h"
#include "presentation/SoundController.h"

REGISTER_COMPONENT(MusicController);

std::span<const Field> MusicController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(MusicController, "musicToPlay", musicToPlay),
    };
    return fields;
}

void MusicController::Awake()
{
    EventManager::Audio::MusicFinished.Subscribe(this, &MusicController::HandleMusicFinished);
    EventManager::Audio::MusicToggled.Subscribe(this, &MusicController::HandleMusicToggled);
}

void MusicController::HandleMusicToggled(float volume)
{
    // Changing the volume while a piece plays must not cut it off.
    if (volume > 0 && !SoundController::IsPlayingMusic())
        PlayOtherThan("");
}

void MusicController::PlayOtherThan(const std::string& id)
{
    // Leaves before anything is stopped, so a piece that still plays goes on.
    if (isSilent)
        return;
    std::string next = RandomExtensions::GetRandomNot(musicToPlay, {id});
    // A list of one piece repeats it.
    if (next.empty() && !musicToPlay.empty())
        next = musicToPlay.front();
    SoundController::StopAllMusic();
    if (!next.empty())
        SoundController::PlayMusic(next);
}
