#pragma once
#include "world/InteractiveObject.h"

class ParticleSystem;

// A stretch of shore. Every few seconds a wave runs up its box and lifts whoever stands in deep water
// towards the land.
class WaterShore : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Ocean"; }

    void TriggerWave();
    // `wave` is where the wave's line is: 0 at the lower edge of the shore, 1 at the upper one.
    void ApplyWaveForce(float wave);
    float GetForceForWave(float wave, float worldY) const;

    void Update() override;
    static std::span<const Field> Fields();

private:
    Rect Shore() const;

    Ref<ParticleSystem> myWaves;
    float triggerMinTime = 1; // seconds between two waves
    float triggerMaxTime = 5;
    float waveSize = 10; // units around its line in which a wave lifts
    float waveForce = 1; // units a second
    float waveTime = 8;  // seconds from edge to edge
    float delayWaveParticles = 1;
    float waveTimer = 0; // left of the wave under way
    float waveTimed = 0; // its whole length
    float waveParticleTimer = 0;
    float triggerTimer = 0;
};
