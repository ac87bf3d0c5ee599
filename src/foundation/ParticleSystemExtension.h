/*
 * Switches the emission of a particle system, alone or with the systems below it, and gives access
 * to its rate.
 */
#pragma once
#include "engine/draw/ParticleSystem.h"

// Shortcuts for switching smoke, steam and rain.
class ParticleSystemExtension
{
public:
    static void SetEmit(ParticleSystem& system, bool emit, bool includeChildren)
    {
        if (includeChildren)
            for (ParticleSystem* below : system.Object().GetAllInChildren<ParticleSystem>(true))
                below->SetEmits(emit);
        system.SetEmits(emit);
    }
    // Unlike SetEmit, this has no way to reach the systems below.
    static void EnableEmission(ParticleSystem& system, bool enabled) { system.SetEmits(enabled); }
    static float GetEmissionRate(const ParticleSystem& system) { return system.rate; }
    // Changes the rate alone; the emission switch stays as it was.
    static void SetEmissionRate(ParticleSystem& system, float emissionRate) { system.rate = emissionRate; }
};
