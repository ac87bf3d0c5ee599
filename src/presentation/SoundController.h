#pragma once
#include <string>

class SoundSource;

// The owner of all sound. While there is none, nothing sounds and every answer is neutral.
class SoundController
{
public:
    static bool Exists() { return false; }
    static bool IsReady() { return false; }
    static void Initialize() {}

    static SoundSource* PlayEffect(const std::string& /*effect*/, float /*volume*/ = 1, float /*panning*/ = 0, float /*pitch*/ = 1) { return nullptr; }
    static SoundSource* PlayMusic(const std::string& /*id*/) { return nullptr; }
    static void StopAllMusic() {}
    static void StopAllSFX() {}
    static bool IsPlayingMusic() { return false; }
    static std::string GetCurrentMusicID() { return {}; }

    static float GetMusicVolume() { return 0; }
    static float GetSFXVolume() { return 0; }
    static void SetMusicVolume(float /*value*/) {}
    static void SetSFXVolume(float /*value*/) {}
    static void Mute() {}
    static void UnMute() {}
};
