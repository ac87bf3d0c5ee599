/*
 * Declares the events for music and sound, each with its handler name and the types of the values
 * it carries; SoundControllerReady carries none.
 */
#pragma once
#include "foundation/HubEvent.h"

#include <string>

// Music and sounds.
namespace EventManager::Audio
{
HUB_EVENT(SoundControllerReady, OnSoundControllerReady)
HUB_EVENT(MusicToggled, OnMusicToggled, float)
HUB_EVENT(MusicRepeatToggled, OnMusicRepeatToggled, bool)
HUB_EVENT(MusicRandomToggled, OnMusicRandomToggled, bool)
HUB_EVENT(MusicFinished, OnMusicFinished, const std::string&)
HUB_EVENT(MusicChanged, OnMusicChanged, const std::string&)
HUB_EVENT(SoundToggled, OnSoundToggled, float)
}
