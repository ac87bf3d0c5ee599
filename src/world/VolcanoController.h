#pragma once
#include "engine/core/Component.h"

class SoundSource;
class StateMachine;

// The volcano at the island's far end. Its animations tell how hard the ground shakes; the camera and
// the rumble follow. Without a volcano nothing trembles.
class VolcanoController : public Component
{
public:
    float shakeIntensity = 0; // written by the animations; 10 is as loud as it gets

    static float ShakeIntensity() { return s_instance ? s_instance->shakeIntensity : 0; }
    static void SetShakeIntensity(float value);
    static void DoMinorTremor();
    static void DoMajorTremor();
    static void DoChapter2Explode();

    void Awake() override { s_instance = this; }
    void Update() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();

private:
    void Trigger(const char* animation);
    bool IsRumbling() const;
    void CalmDown();
    Routine Explode();

    static inline Ref<VolcanoController> s_instance;
    Ref<StateMachine> myAnimator; // set in the scene
    Ref<SoundSource> earthquake;  // the rumble
    bool isShaking = false;
};
