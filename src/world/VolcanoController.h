#pragma once
#include "engine/core/Component.h"

class SoundSource;
class SpriteRenderer;
class StateMachine;

// The volcano at the island's far end. Its animations tell how hard the ground shakes; the camera and
// the rumble follow. Without a volcano nothing trembles.
class VolcanoController : public Component
{
public:
    float shakeIntensity = 0; // written by the animations; 10 is as loud as it gets

    float swelling = 0; // likewise: how far the mountain bulges, as a share of its width

    static float ShakeIntensity() { return s_instance ? s_instance->shakeIntensity : 0; }
    static void SetShakeIntensity(float value);
    static void DoMinorTremor();
    static void DoMajorTremor();
    static void DoChapter2Explode();
    static void Jolt(float radius); // one blow, which the view feels wherever it is

    void Awake() override { s_instance = this; }
    void Update() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();

private:
    void Trigger(const char* animation);
    bool IsRumbling() const;
    void CalmDown();
    void ShowSwelling() const;
    Routine Explode();

    static inline Ref<VolcanoController> s_instance;
    Ref<StateMachine> myAnimator; // set in the scene
    Ref<SpriteRenderer> mountain; // likewise: its upper part, which can swell
    Ref<SoundSource> earthquake;  // the rumble
    float jolt = 0;
    bool isShaking = false;
};
