/*
 * Starts a pooled particle effect when it is spawned and hands it back to EffectsController once
 * no particle is alive.
 */
#include "presentation/PooledEffect.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/ParticleSystem.h"
#include "presentation/EffectsController.h"

REGISTER_COMPONENT(ParticleEffect);

std::span<const Field> ParticleEffect::Fields()
{
    static constexpr Field fields[] = {FIELD(ParticleEffect, "clearOnPlay", clearOnPlay)};
    return fields;
}

bool ParticleEffect::Active() const { return m_particle && m_particle->IsAlive(true); }

void ParticleEffect::Spawned()
{
    m_particle = Object().Get<ParticleSystem>();
    if (!m_particle)
        return;
    // An instance may be taken again while it still shows, so particles of its last use are
    // removed first.
    if (clearOnPlay)
        m_particle->Clear(true);
    m_particle->Play(true);
}

void ParticleEffect::Stop()
{
    if (m_particle)
        m_particle->StopEmitting(true);
}

void ParticleEffect::Update()
{
    if (m_particle && !Active())
        EffectsController::Return(this);
}
