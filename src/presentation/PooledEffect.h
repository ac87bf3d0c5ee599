#pragma once
#include "engine/core/Component.h"

class ParticleSystem;

// An effect that EffectsController hands out and takes back.
class BaseEffect : public Component
{
public:
    virtual bool Active() const { return false; } // still shows
    virtual void Spawned() { Stop(); }            // placed and switched on
    virtual void Stop() {}
};

// Plays the particle system of its object and returns when the last particle is gone.
class ParticleEffect final : public BaseEffect
{
public:
    bool clearOnPlay = true;

    bool Active() const override;
    void Spawned() override;
    void Stop() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    Ref<ParticleSystem> m_particle;
};
