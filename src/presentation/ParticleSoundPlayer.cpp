/*
 * Watches the number of live particles and turns its changes into moments that may start or stop a
 * sound. Update compares the count with the last frame's, Reached matches each moment against the
 * two triggers, and InternalPlay and InternalStop work on a list of the voices started here.
 * HandleStopped takes a voice off that list when it ends by itself.
 */
#include "presentation/ParticleSoundPlayer.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/ParticleSystem.h"
#include "presentation/SoundController.h"
#include "presentation/SoundSource.h"

REGISTER_COMPONENT(ParticleSoundPlayer);

std::span<const Field> ParticleSoundPlayer::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(EffectPlayer),
        FIELD(ParticleSoundPlayer, "trigger", trigger),
        FIELD(ParticleSoundPlayer, "stopTrigger", stopTrigger),
        FIELD(ParticleSoundPlayer, "TriggerEveryParticles", TriggerEveryParticles),
        FIELD(ParticleSoundPlayer, "TriggerEveryOther", TriggerEveryOther),
    };
    return fields;
}

void ParticleSoundPlayer::Awake() { m_system = Object().Get<ParticleSystem>(); }

void ParticleSoundPlayer::Update()
{
    const size_t count = m_system ? m_system->LiveCount() : 0;
    if (count == m_count)
        return;
    // Only the net change is known: from 3 to 5 particles is two spawns if every particle counts,
    // otherwise one.
    const size_t before = std::exchange(m_count, count);
    const bool rises = before < count;
    const Trigger each = rises ? Trigger::OnParticleSpawn : Trigger::OnParticleDeath;
    const size_t times = !TriggerEveryParticles ? 1 : rises ? count - before : before - count;
    for (size_t i = 0; i < times; ++i)
        Reached(each);
    if (rises && before == 0)
        Reached(Trigger::OnFirstParticleSpawn);
    if (count == 0)
        Reached(Trigger::OnLastParticleDeath);
}

void ParticleSoundPlayer::Reached(Trigger moment)
{
    if (trigger == moment)
        InternalPlay();
    if (stopTrigger == moment)
        InternalStop();
}

bool ParticleSoundPlayer::Skips(int& count) const
{
    // With TriggerEveryOther at 2 the count goes 1, 2, 0, so the third trigger is the first that
    // acts. At 0 none is skipped.
    count = count < TriggerEveryOther ? count + 1 : 0;
    return count != 0;
}

void ParticleSoundPlayer::InternalPlay()
{
    if (!SoundController::IsReady() || Skips(currentPlayTrigger))
        return;
    // A voice that is already listed is not added again, so it has one entry and one subscription.
    SoundSource* voice = PlayNow({});
    if (!voice || std::find(m_particleSources.begin(), m_particleSources.end(), voice) != m_particleSources.end())
        return;
    m_particleSources.push_back(voice);
    voice->AudioStopped.Subscribe(this, &ParticleSoundPlayer::HandleStopped);
}

void ParticleSoundPlayer::InternalStop()
{
    if (Skips(currentStopTrigger) || m_particleSources.empty())
        return;
    const Ref<SoundSource> oldest = m_particleSources.front();
    m_particleSources.erase(m_particleSources.begin());
    if (!oldest)
        return;
    // Unsubscribed before it is stopped, since its entry is already gone from the list.
    oldest->AudioStopped.Unsubscribe(this, &ParticleSoundPlayer::HandleStopped);
    oldest->Stop();
}

void ParticleSoundPlayer::HandleStopped(SoundSource* voice, const SoundInfo&)
{
    std::erase_if(m_particleSources, [voice](const Ref<SoundSource>& one) { return !one || one == voice; });
    voice->AudioStopped.Unsubscribe(this, &ParticleSoundPlayer::HandleStopped);
}
