#pragma once
#include "presentation/SoundPlayer.h"

class ParticleSystem;
class SoundInfo;

// Plays and stops an effect as the particle system on its object gains and loses particles.
class ParticleSoundPlayer : public EffectPlayer
{
public:
    enum class Trigger : int
    {
        OnParticleSpawn = 0,
        OnParticleDeath = 1,
        OnFirstParticleSpawn = 2,
        OnLastParticleDeath = 3,
        None = 4
    };
    Trigger trigger = Trigger::OnFirstParticleSpawn;
    Trigger stopTrigger = Trigger::OnLastParticleDeath;
    bool TriggerEveryParticles = false; // once for each particle, not for each frame
    int TriggerEveryOther = 0;          // triggers that are skipped between two that count

    void Awake() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    void Reached(Trigger moment);
    void InternalPlay();
    void InternalStop();
    void HandleStopped(SoundSource* voice, const SoundInfo& info);
    bool Skips(int& count) const;

    int currentPlayTrigger = 0;
    int currentStopTrigger = 0;
    Ref<ParticleSystem> m_system;
    std::vector<Ref<SoundSource>> m_particleSources; // the oldest first
    size_t m_count = 0;
};

ENUM_NAMES(ParticleSoundPlayer::Trigger, ENUM_NAME(ParticleSoundPlayer::Trigger, OnParticleSpawn),
    ENUM_NAME(ParticleSoundPlayer::Trigger, OnParticleDeath), ENUM_NAME(ParticleSoundPlayer::Trigger, OnFirstParticleSpawn),
    ENUM_NAME(ParticleSoundPlayer::Trigger, OnLastParticleDeath), ENUM_NAME(ParticleSoundPlayer::Trigger, None));
