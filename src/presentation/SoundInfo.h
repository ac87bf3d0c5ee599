#pragma once
#include "data/SoundDefinition.h"
#include "engine/sound/AudioClip.h"

#include <memory>

// The kind of a sound, and the pool whose voices play it.
enum class SoundCollections : int
{
    SC_MUSIC = 0,
    SC_UI = 1,
    SC_ALERT = 2,
    SC_NORMAL = 3,
    SC_AMBIANT = 4
};

// A playable sound: its definition, its clip while it is needed, and the voices that hold it.
class SoundInfo
{
public:
    explicit SoundInfo(std::shared_ptr<SoundDefinition> definition);

    const SoundDefinition& Def() const { return *m_definition; }
    const std::shared_ptr<SoundDefinition>& Definition() const { return m_definition; }
    SoundCollections Collection() const { return static_cast<SoundCollections>(m_definition->Collection); }

    // Between the two bounds of the definition, whichever is the smaller.
    float RandomVolume() const;
    float RandomPitch() const;
    float RandomPan() const;

    // False when there is no such clip, which the log or an alert tells.
    bool LoadIntoMemory(bool overrideOld = false);
    bool LoadedInMemory() const { return m_clip != nullptr; }
    const std::shared_ptr<const AudioClip>& AudioFile() const { return m_clip; }
    void Unload() { m_clip.reset(); }

    int references = 0;
    double lastUsedAt; // when the last voice was done with it

private:
    std::shared_ptr<SoundDefinition> m_definition;
    std::shared_ptr<const AudioClip> m_clip;
};
