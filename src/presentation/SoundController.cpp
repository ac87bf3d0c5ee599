/*
 * Keeps a pool of voices for each kind of sound and decides which voice takes a request.
 * Definitions and saved game may load in either order: HandleDefsLoaded builds the pools and
 * lookups, and the saved volumes are told once both are there. A request goes from an effect's
 * name to a random id, from the id to a sound and a voice in PlayInternal, and only then to the
 * voice itself. Volume changes are applied and saved in the two toggle handlers,
 * PrematurelySetMusic aside. Update drops clips that have lain idle.
 */
#include "presentation/SoundController.h"

#include "data/DataStorage.h"
#include "data/JsonDefinitions.h"
#include "engine/core/SceneObject.h"
#include "engine/sound/AudioOutput.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/events/AudioEvents.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/RandomExtensions.h"
#include "persistence/GameSaveAccount.h"
#include "presentation/SoundSource.h"

REGISTER_COMPONENT(SoundController);

namespace
{
constexpr double sweepInterval = 30;
constexpr double idleAfter = 30;

// Each pool but that of music; StopSfx and HandleSoundToggled go through these, so a new kind of
// effect has to be added here too.
constexpr SoundCollections effectPools[] = {
    SoundCollections::SC_ALERT, SoundCollections::SC_AMBIANT, SoundCollections::SC_NORMAL, SoundCollections::SC_UI};

// The enum's number is the place in m_audioSources. A definition's Collection is a plain cast of
// its data, so code that starts from a sound checks the range first.
size_t Index(SoundCollections collection) { return static_cast<size_t>(collection); }
}

void SoundController::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    // Counting from here puts the first sweep a full interval after the start.
    m_lastCleanUp = Time::SinceStartup();
}

void SoundController::OnEnable()
{
    EventManager::Audio::MusicToggled.Subscribe(this, &SoundController::HandleMusicToggled);
    EventManager::Audio::SoundToggled.Subscribe(this, &SoundController::HandleSoundToggled);
}

void SoundController::OnDisable()
{
    EventManager::Audio::MusicToggled.Unsubscribe(this, &SoundController::HandleMusicToggled);
    EventManager::Audio::SoundToggled.Unsubscribe(this, &SoundController::HandleSoundToggled);
}

// ---- Set-up

void SoundController::Initialize()
{
    // Awake sets the instance, so this has to be called after it.
    if (!s_instance)
        return DebugTool::LogError("SoundController instance not found!");
    EventManager::Load::GameLoaded.Subscribe(s_instance.Get(), &SoundController::HandleGameLoaded);
    if (DataStorage::Loaded())
        s_instance->HandleDefsLoaded();
    else
        EventManager::Load::DefinitionLoaded.Subscribe(s_instance.Get(), &SoundController::HandleDefsLoaded);
}

void SoundController::HandleDefsLoaded()
{
    // Does no harm when Initialize called this directly; otherwise it keeps later loads from
    // coming here. The check of m_isReady below keeps a second call from adding every voice again.
    EventManager::Load::DefinitionLoaded.Unsubscribe(this, &SoundController::HandleDefsLoaded);
    if (m_isReady)
        return;
    const AudioDefinitions& audio = DataStorage::Audios();
    // There is a single music voice, so a new track has to take it from the one that plays, which
    // WeakestVoice allows if that one's priority is not higher.
    AddVoices(SoundCollections::SC_MUSIC, "Sound_Music", 1);
    AddVoices(SoundCollections::SC_UI, "Sound_UI", audio.UI_Count);
    AddVoices(SoundCollections::SC_ALERT, "Sound_Alert", audio.Alert_Count);
    AddVoices(SoundCollections::SC_NORMAL, "Sound_Normal", audio.Normal_Count);
    AddVoices(SoundCollections::SC_AMBIANT, "Sound_Ambient", audio.Ambient_Count);
    UpdateSoundInfos();
    // Set before the event goes out, so that whoever answers it by playing something is not turned
    // away by IsReady.
    m_isReady = true;
    EventManager::Audio::OnSoundControllerReady();
    // The exchange clears the flag as it reads it, so a game that loaded early has its volumes
    // told here once.
    if (std::exchange(m_triggerWhenReady, false))
        TellSavedVolumes();
}

void SoundController::AddVoices(SoundCollections collection, const char* name, int count)
{
    // A count of 0 leaves the pool empty, and then no sound of this kind finds a voice.
    for (int i = 0; i < count; ++i)
    {
        SceneObject& object = SceneObject::Create(name, &Object());
        m_audioSources[Index(collection)].push_back(object.Add<SoundSource>());
        object.SetActive(false);
    }
}

void SoundController::UpdateSoundInfos()
{
    m_audioInfoList.clear();
    m_effectCollection.clear();
    for (const auto& definition : DataStorage::Audios().def)
    {
        const auto& sound = m_audioInfoList.emplace_back(std::make_shared<SoundInfo>(definition));
        if (definition->ForcePreLoad)
            sound->LoadIntoMemory();
        // A sound without a collection name can be played by its id only.
        if (!definition->EffectCollection.empty())
            m_effectCollection[definition->EffectCollection].push_back(definition->id);
    }
}

void SoundController::HandleGameLoaded()
{
    if (m_isReady)
        TellSavedVolumes();
    else
        m_triggerWhenReady = true;
}

void SoundController::TellSavedVolumes()
{
    // Without settings the volumes stay as they are. Otherwise they go out as events, which reach
    // this controller's own toggle handlers as well as other listeners.
    if (!GameSave::Settings())
        return;
    EventManager::Audio::OnMusicToggled(GameSave::Settings()->music);
    EventManager::Audio::OnSoundToggled(GameSave::Settings()->sfx);
}

// ---- Playing

SoundController::Choice SoundController::PlayInternal(const std::string& id) const
{
    Choice choice;
    for (const auto& sound : m_audioInfoList)
        if (sound->Def().id == id)
            choice.sound = sound; // the last one counts
    if (!choice.sound)
    {
        DebugTool::LogError("{} is not a valid SoundInfo.", id);
        return choice;
    }
    if (Index(choice.sound->Collection()) < m_audioSources.size())
        for (const Ref<SoundSource>& voice : m_audioSources[Index(choice.sound->Collection())])
            if (voice && !voice->Playing())
            {
                choice.voice = voice.Get();
                return choice;
            }
    choice.voice = TakeFromLoops(*choice.sound);
    if (!choice.voice)
        choice.voice = WeakestVoice(*choice.sound);
    if (!choice.voice)
        DebugTool::LogError("Couldn't find any lower priority SoundSource!");
    return choice;
}

// Of the loops in the village that which matters least, and the quietest of those: out of earshot it gives way to what
// matters as much, within it to what matters more.
SoundSource* SoundController::TakeFromLoops(const SoundInfo& sound) const
{
    if (Index(sound.Collection()) >= m_audioSources.size())
        return nullptr;
    // Pairs compare priority first and volume only when priorities are equal, so a quiet loop of
    // priority 2 goes before a loud one of 2, but after any loop of priority 1.
    const auto weight = [](const SoundSource& voice) { return std::pair(voice.Info()->Def().Priority, voice.Output().Volume()); };
    SoundSource* least = nullptr;
    for (const Ref<SoundSource>& voice : m_audioSources[Index(sound.Collection())])
        if (voice && voice->IsWorldLoop() && (!least || weight(*voice) < weight(*least)))
            least = voice.Get();
    // Volume 0 on the new sound's side makes the difference at equal priority. For a new sound of
    // priority 2, a loop weighing (2, 0) gives way and one of (2, 0.3) stays; a new sound of
    // priority 3 takes either.
    if (!least || weight(*least) > std::pair(sound.Def().Priority, 0.0f))
        return nullptr;
    least->GiveWay();
    return least;
}

// The one that is nearest to its end among those that give way.
SoundSource* SoundController::WeakestVoice(const SoundInfo& sound) const
{
    if (Index(sound.Collection()) >= m_audioSources.size())
        return nullptr;
    SoundSource* weakest = nullptr;
    const auto& pool = m_audioSources[Index(sound.Collection())];
    // Goes from the back, and the strict comparison below keeps the first one met, so of voices
    // with equal time left the last in the pool is taken.
    for (auto voice = pool.rbegin(); voice != pool.rend(); ++voice)
    {
        if (!*voice)
            continue;
        // Relies on each voice holding a sound. PlayInternal comes here only after finding no idle
        // voice in this pool.
        const SoundDefinition& current = (*voice)->Info()->Def();
        // Equal priority is enough to be replaced. Loops other than music are spared here, since
        // world loops have had their turn in TakeFromLoops.
        const bool givesWay = current.Priority <= sound.Def().Priority && (current.Music || !current.Loop);
        if (givesWay && (!weakest || (*voice)->SecondsLeft() < weakest->SecondsLeft()))
            weakest = voice->Get();
    }
    return weakest;
}

SoundSource* SoundController::Play(const std::string& id, float volume, float panning, float pitch)
{
    if (!IsReady())
    {
        DebugTool::LogError("SoundController isn't ready.");
        return nullptr;
    }
    const Choice choice = s_instance->PlayInternal(id);
    // Without a voice nothing is played and the caller gets null; PlayInternal has already logged
    // why.
    if (choice.voice)
        choice.voice->Play(choice.sound, volume, panning, pitch);
    return choice.voice;
}

SoundSource* SoundController::Play(const std::string& id, const Vector3& position, SceneObject* listener, bool keepUpdated, float volume,
    float panning, float pitch)
{
    if (!IsReady())
    {
        DebugTool::LogError("SoundController isn't ready.");
        return nullptr;
    }
    const Choice choice = s_instance->PlayInternal(id);
    if (choice.voice)
        choice.voice->Play(choice.sound, position, listener, keepUpdated, volume, panning, pitch);
    return choice.voice;
}

// None for a name that no collection has. While effects are switched off only what goes on is played, unheard.
const std::string* SoundController::PickFromCollection(const std::string& effect)
{
    if (!IsReady())
    {
        DebugTool::LogError("SoundController isn't ready.");
        return nullptr;
    }
    const auto found = s_instance->m_effectCollection.find(effect);
    // The first sound of a collection speaks for all of it: if that one loops, the collection
    // counts as looping. GetDef finds it because ids and sounds are filled in together by
    // UpdateSoundInfos.
    if (found == s_instance->m_effectCollection.end() || (s_instance->m_sfx <= 0 && !GetDef(found->second.front())->Loop))
        return nullptr;
    // Points into m_effectCollection, so it holds only until UpdateSoundInfos fills that again;
    // callers use it at once.
    return &found->second[static_cast<size_t>(RandomController::GetInt(static_cast<int>(found->second.size()), 0))];
}

SoundSource* SoundController::PlayEffect(const std::string& effect, float volume, float panning, float pitch)
{
    const std::string* id = PickFromCollection(effect);
    return id ? Play(*id, volume, panning, pitch) : nullptr;
}

SoundSource* SoundController::PlayEffect(const std::string& effect, const Vector3& position, SceneObject* listener, bool keepUpdated,
    float volume, float panning, float pitch)
{
    const std::string* id = PickFromCollection(effect);
    return id ? Play(*id, position, listener, keepUpdated, volume, panning, pitch) : nullptr;
}

SoundSource* SoundController::PlayMusic(const std::string& id)
{
    if (!IsReady())
        DebugTool::Log("SoundController isn't ready.");
    // With the music volume at 0 the request is dropped, not kept for later: turning the volume up
    // again does not start this track.
    if (!IsReady() || s_instance->m_music <= 0)
        return nullptr;
    const Choice choice = s_instance->PlayInternal(id);
    if (choice.voice)
    {
        // Noted only when a voice was found, so a refused request leaves the earlier id standing.
        s_instance->m_musicPlaying = id;
        choice.voice->Play(choice.sound);
    }
    return choice.voice;
}

// StopMusic does not clear the id, so this can still name a track that has ended. Ask
// IsPlayingMusic as well to know whether it sounds.
std::string SoundController::GetCurrentMusicID() { return s_instance && s_instance->m_music > 0 ? s_instance->m_musicPlaying : ""; }

float SoundController::Loudness(const std::string& id)
{
    float loudest = 0;
    if (IsReady())
        for (const auto& pool : s_instance->m_audioSources)
            for (const Ref<SoundSource>& voice : pool)
                if (voice && voice->Playing() && voice->Info()->Def().id == id)
                    loudest = std::max(loudest, voice->Output().Volume());
    return loudest;
}

bool SoundController::IsPlayingMusic()
{
    // Pool 0 is SC_MUSIC.
    return IsReady() && std::ranges::any_of(s_instance->m_audioSources[0], [](const Ref<SoundSource>& voice) { return voice && voice->Playing(); });
}

void SoundController::StopMusic()
{
    for (const Ref<SoundSource>& voice : m_audioSources[Index(SoundCollections::SC_MUSIC)])
        if (voice)
            voice->Stop();
}

void SoundController::StopSfx()
{
    for (const SoundCollections pool : effectPools)
        for (const Ref<SoundSource>& voice : m_audioSources[Index(pool)])
            if (voice && voice->Playing())
                voice->Stop();
}

void SoundController::StopAllMusic()
{
    if (IsReady())
        s_instance->StopMusic();
}

void SoundController::StopAllSFX()
{
    if (IsReady())
        s_instance->StopSfx();
}

// ---- Volumes

void SoundController::HandleMusicToggled(float value)
{
    // An unchanged value ends here, so telling the same volume again neither saves the settings
    // nor touches the voices.
    if (value == m_music)
        return;
    m_music = std::max(value, 0.0f);
    if (m_music <= 0)
        StopMusic();
    if (SettingsDefinition* settings = GameSave::Settings())
    {
        settings->music = value;
        GameSave::SaveSettings();
    }
    for (const Ref<SoundSource>& voice : m_audioSources[Index(SoundCollections::SC_MUSIC)])
        if (voice)
            voice->UpdateVolume();
}

void SoundController::HandleSoundToggled(float value)
{
    if (value == m_sfx)
        return;
    // Has to be set before the loop below, which reads it to decide which voices stop.
    m_sfx = std::max(value, 0.0f);
    if (SettingsDefinition* settings = GameSave::Settings())
    {
        settings->sfx = value;
        GameSave::SaveSettings();
    }
    // What goes on does so unheard: fires and workers are back at once, and in time, when the sound is.
    for (const SoundCollections pool : effectPools)
        for (const Ref<SoundSource>& voice : m_audioSources[Index(pool)])
            if (voice && voice->Playing() && m_sfx <= 0 && !voice->Info()->Def().Loop)
                voice->Stop();
            else if (voice)
                voice->UpdateVolume();
}

void SoundController::SetMusicVolume(float value)
{
    if (s_instance)
        s_instance->HandleMusicToggled(value);
}

void SoundController::SetSFXVolume(float value)
{
    if (s_instance)
        s_instance->HandleSoundToggled(value);
}

void SoundController::PrematurelySetMusic(bool active)
{
    if (!s_instance)
        return;
    // Neither saves nor raises an event, and turning it on starts no music. The saved volume
    // replaces this value once it is told.
    s_instance->m_music = active ? 1 : 0;
    if (!active)
        s_instance->StopMusic();
}

void SoundController::Mute()
{
    if (!s_instance)
        return;
    ++s_instance->m_muteRequests;
    // At 0 there is nothing worth noting: a second Mute would otherwise overwrite m_defaultVolume
    // with 0. From 0.8, two calls leave 2 requests, the output at 0 and 0.8 noted.
    if (AudioOutput::MasterVolume() <= 0)
        return;
    s_instance->m_defaultVolume = AudioOutput::MasterVolume();
    AudioOutput::SetMasterVolume(0);
}

void SoundController::UnMute()
{
    // Without an open request the output is left alone, even at 0.
    if (!s_instance || s_instance->m_muteRequests == 0)
        return;
    --s_instance->m_muteRequests;
    // After two Mutes from 0.8 the first call restores 0.8 with one request left; the second only
    // counts down, as the output is no longer 0.
    if (AudioOutput::MasterVolume() == 0)
        AudioOutput::SetMasterVolume(s_instance->m_defaultVolume);
}

void SoundController::SetGlobalDropoff(float value)
{
    if (s_instance)
        s_instance->m_globalDropoff = value;
}

void SoundController::SetGlobalDropat(float value)
{
    if (s_instance)
        s_instance->m_globalDropat = value;
}

// ---- Definitions and clips

std::shared_ptr<SoundDefinition> SoundController::GetDef(const std::string& id)
{
    if (s_instance)
        for (const auto& sound : s_instance->m_audioInfoList)
            if (sound->Def().id == id)
                return sound->Definition();
    return nullptr;
}

std::vector<std::shared_ptr<SoundDefinition>> SoundController::GetMusicDefs()
{
    std::vector<std::shared_ptr<SoundDefinition>> music;
    if (s_instance)
        for (const auto& sound : s_instance->m_audioInfoList)
            if (sound->Def().Music)
                music.push_back(sound->Definition());
    return music;
}

std::shared_ptr<SoundDefinition> SoundController::GetRandomMusicDef() { return RandomExtensions::GetRandom(GetMusicDefs()); }

// Drops the clips of this kind without asking for references. The definitions stay, so
// LoadIntoMemory can bring a clip back.
void SoundController::Unload(SoundCollections collection)
{
    for (const auto& sound : m_audioInfoList)
        if (sound->Collection() == collection)
            sound->Unload();
}

// Clips of ordinary effects that nobody has heard for a while are let go.
void SoundController::Update()
{
    const double now = Time::SinceStartup();
    if (now - m_lastCleanUp < sweepInterval)
        return;
    m_lastCleanUp = now;
    // Music and the other pools keep their clips. With sweeps at 125 and 155, a sound last used at
    // 100 stays at the first, idle for 25 seconds, and goes at the second. A sound not yet heard
    // to its end has lastUsedAt far ahead, so its difference is negative.
    for (const auto& sound : m_audioInfoList)
        if (!sound->Def().Music && sound->Collection() == SoundCollections::SC_NORMAL && sound->references <= 0 && now - sound->lastUsedAt >= idleAfter)
            sound->Unload();
}
