// A villager's voice. In the name of a collection "#" stands for it: "no_#" becomes "no_male3".
#include "villagers/Villager.h"

#include "engine/core/SceneObject.h"
#include "presentation/SoundSource.h"

SoundSource* Villager::PlaySound(const std::string& collection)
{
    if (!m_ready || !m_status)
        return nullptr;
    StopSound();
    constexpr int oldestKid = 11;
    const auto nameWith = [&](const char* voice) {
        std::string name = collection;
        if (const size_t mark = name.find('#'); mark != name.npos)
            name.replace(mark, 1, voice + std::to_string(m_status->audioTone));
        return name;
    };
    const char* const grown = m_status->gender == VillagerGender::male ? "male" : "female";
    const bool isKid = Age() <= oldestKid;
    std::string name = nameWith(isKid ? "kid" : grown);
    SoundSource* sound = InteractiveObject::PlaySound(name);
    if (!sound && isKid)
        sound = InteractiveObject::PlaySound(name = nameWith(grown));
    // Not every voice has every tone.
    if (!sound && !name.empty())
    {
        name.pop_back();
        sound = InteractiveObject::PlaySound(name);
    }
    if (sound && sound->Info() && sound->Info()->Def().Loop)
    {
        m_currentSound = sound;
        sound->AudioStopped.Subscribe(this, &Villager::HandleSoundStopped);
    }
    return sound;
}

void Villager::HandleSoundStopped(SoundSource* source, const SoundInfo&)
{
    // The voice goes on to other sounds, which are none of ours.
    source->AudioStopped.Unsubscribe(this, &Villager::HandleSoundStopped);
    if (m_currentSound == source)
        m_currentSound.Clear();
}

void Villager::StopSound()
{
    const Ref<SoundSource> sound = std::exchange(m_currentSound, {});
    if (!sound)
        return;
    sound->AudioStopped.Unsubscribe(this, &Villager::HandleSoundStopped);
    sound->Stop();
}
