#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vector.h"
#include "presentation/SoundInfo.h"

#include <array>
#include <map>

class SoundSource;

// The owner of all sound: pools of voices, one for each kind, and a playable sound for each definition
// of the file "Audio". Without an instance nothing sounds and every answer is neutral.
//
// The forms that play answer the voice that took the request, or none. `volume`, `panning` and `pitch`
// come on top of what the definition says.
class SoundController : public Component
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }
    static bool IsReady() { return s_instance && s_instance->m_isReady; }
    static void Initialize(); // once the definitions are there, or as soon as they are

    // One sound, by chance, of the collection of this name.
    static SoundSource* PlayEffect(const std::string& effect, float volume = 1, float panning = 0, float pitch = 1);
    // Placed in the world: quieter and to the side the further it is from the listener, who is the
    // camera when there is none. With `keepUpdated` it follows both.
    static SoundSource* PlayEffect(const std::string& effect, const Vector3& position, SceneObject* listener, bool keepUpdated,
        float volume = 1, float panning = 0, float pitch = 1);
    // The sound with this id.
    static SoundSource* Play(const std::string& id, float volume = 1, float panning = 0, float pitch = 1);
    static SoundSource* Play(const std::string& id, const Vector3& position, SceneObject* listener, bool keepUpdated, float volume = 1,
        float panning = 0, float pitch = 1);
    static SoundSource* PlayMusic(const std::string& id);
    static void StopAllMusic();
    static void StopAllSFX();
    static bool IsPlayingMusic();
    static std::string GetCurrentMusicID();
    static float Loudness(const std::string& id); // of the loudest voice that plays it; 0: nobody hears it

    // The player's own volumes, which are saved.
    static float GetMusicVolume() { return s_instance ? s_instance->m_music : 0; }
    static float GetSFXVolume() { return s_instance ? s_instance->m_sfx : 0; }
    static void SetMusicVolume(float value);
    static void SetSFXVolume(float value);
    static void PrematurelySetMusic(bool active); // before anything is saved
    // Counted, yet the first UnMute brings the sound back.
    static void Mute();
    static void UnMute();

    // How fast world sounds fade with distance, and from where on; the island's camera sets both.
    static float GlobalDropoff() { return s_instance ? s_instance->m_globalDropoff : 1; }
    static void SetGlobalDropoff(float value);
    static float GlobalDropat() { return s_instance ? s_instance->m_globalDropat : 0; }
    static void SetGlobalDropat(float value);

    static std::shared_ptr<SoundDefinition> GetDef(const std::string& id);
    static std::vector<std::shared_ptr<SoundDefinition>> GetMusicDefs();
    static std::shared_ptr<SoundDefinition> GetRandomMusicDef();
    void Unload(SoundCollections collection);

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;

private:
    struct Choice
    {
        std::shared_ptr<SoundInfo> sound;
        SoundSource* voice = nullptr;
    };

    void HandleDefsLoaded();
    void HandleGameLoaded();
    void HandleMusicToggled(float value);
    void HandleSoundToggled(float value);
    void UpdateSoundInfos();
    void TellSavedVolumes();
    void AddVoices(SoundCollections collection, const char* name, int count);
    Choice PlayInternal(const std::string& id) const;
    SoundSource* WeakestVoice(const SoundInfo& sound) const;
    SoundSource* TakeFromLoops(const SoundInfo& sound) const;
    static const std::string* PickFromCollection(const std::string& effect);
    void StopMusic();
    void StopSfx();

    static inline Ref<SoundController> s_instance;
    std::array<std::vector<Ref<SoundSource>>, 5> m_audioSources; // by SoundCollections
    std::vector<std::shared_ptr<SoundInfo>> m_audioInfoList;
    std::map<std::string, std::vector<std::string>> m_effectCollection; // ids, by the collection's name
    double m_lastCleanUp = 0;
    float m_sfx = 1;
    float m_music = 1;
    float m_defaultVolume = 1; // of the output, while it is muted
    int m_muteRequests = 0;
    std::string m_musicPlaying;
    bool m_isReady = false;
    bool m_triggerWhenReady = false; // the game was loaded before the sounds were
    float m_globalDropoff = 1;
    float m_globalDropat = 0;
};
