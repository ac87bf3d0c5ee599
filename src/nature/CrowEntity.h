#pragma once
#include "world/InteractiveObject.h"

class StateMachine;

// A crow that flies where the farm sends it, and sits there.
class CrowEntity : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Crow"; }
    // Off it goes; told so, it hides once it has landed.
    void SetDestination(const Vector3& dest, bool disable);
    // It is there at once.
    void ForceSetDestination(const Vector3& dest, bool disable);

    void Update() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();

private:
    void Fly(Vector2 way);
    void SetFlying(bool flying);
    void Sit();

    static inline Ref<SoundSource> audioPlaying; // one call at a time, whoever calls

    bool ready = false;
    Vector2 destination;
    float speed = 32;
    bool disableWhenDone = true;
    double takeoffAnim = -1; // when the last take-off or landing began; below 0: none runs
    Ref<StateMachine> myAnimator;
};
