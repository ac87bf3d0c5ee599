#pragma once
#include "engine/data/Field.h"

// One sound as the file "Audio" describes it. Ranges give a random factor for each play.
struct SoundDefinition
{
    std::string name;
    std::string id;
    std::string info;
    std::string FilePath;
    bool Music = false;
    bool ForcePreLoad = false;
    bool WaitForLoad = true;      // a voice waits for its clip instead of starting silent
    bool useWWW = false;          // a file of the player's own
    int Collection = 3;           // the pool of voices
    std::string EffectCollection; // playing the collection plays one of its sounds
    float MinimumVolume = 1;
    float MaximumVolume = 1;
    float MinimumPitch = 1;
    float MaximumPitch = 1;
    float MinimumPan = 0;
    float MaximumPan = 0;
    int Priority = 0;
    bool Loop = false;
    float DropoffVolume = 0.01f; // loss by distance, and the distance where it starts
    float DropatVolume = 256;
    float DropoffPitch = -1;
    float DropatPitch = 0;
    float DropoffCutoff = 0;
    float DropatCutoff = 0;
    float DropoffPanning = 10;
    float DropatPanning = 0.1f;

    static std::span<const Field> Fields();
};
