/*
 * Loops the clip named by sound at the given volume; each enabling looks the clip up and plays it
 * again.
 */
#include "devtools/demo/DemoSound.h"

REGISTER_COMPONENT(DemoSound);

std::span<const Field> DemoSound::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DemoSound, "sound", sound),
        FIELD(DemoSound, "volume", volume),
    };
    return fields;
}

void DemoSound::OnEnable()
{
    m_voice.SetClip(AudioClip::Find(sound));
    m_voice.SetVolume(volume);
    m_voice.SetLoop(true);
    m_voice.Play();
}
