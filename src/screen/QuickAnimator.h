#pragma once
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/math/Vector.h"

#include <concepts>
#include <memory>
#include <string>
#include <vector>

// A key pose: an offset from the owner's place, a turn in degrees and a scale.
struct QuickAnim_Node
{
    Vector2 position;
    float rotation = 0;
    Vector2 scale{1, 1};
    float time = 1;               // seconds from here to the next pose
    float pinch = 1;              // exponent that slows the end of the way to this pose
    float smooth = 0;             // share of a way that is slow at both ends
    bool interpolateInto = false; // takes the two over little by little from the pose before

    static std::span<const Field> Fields();
};

// At least two poses make a movement.
struct QuickAnimAnimation
{
    std::string id;
    std::vector<QuickAnim_Node> nodes;

    static std::span<const Field> Fields();
};

// Plays short movements from pose to pose: jumps, pushes, shakes. It moves nothing itself: its owner
// reads Position, Rotation and Scale each frame and applies them.
class QuickAnimator : public Component
{
public:
    using Animation = std::shared_ptr<const QuickAnimAnimation>;

    // Starts the present animation, or goes on after a pause.
    void Play();
    void Play(std::same_as<bool> auto loop)
    {
        m_loop = loop;
        Play();
    }
    // Nothing while one plays already.
    void Play(const Animation& animation);
    void Play(const Animation& animation, bool loop, bool flipX = false);
    // By its id among the component's own.
    void Play(const std::string& name);
    void Play(const std::string& name, bool loop, bool flipX = false);
    void Pause();
    void Stop(); // back to the first pose

    Vector2 Position() const { return m_outputPosition; }
    Vector2 Scale() const { return m_outputScale; }
    float Rotation() const { return m_outputRotation; }
    const Animation& CurrentAnimation() const { return m_animation; }
    bool IsPlaying() const { return m_playing; }
    int CurrentStep() const { return m_currentStep; }
    int CurrentNextStep() const { return m_nextStep; }
    float CurrentStepTime() const { return TimeSince(m_stepStartedAt); }
    float CurrentStepLength() const;
    float CurrentTime() const { return TimeSince(m_startedAt); }
    float CurrentLength() const;
    bool Loop() const { return m_loop; }
    void SetLoop(bool loop) { m_loop = loop; }
    bool FlipX() const { return m_flipX; } // mirrors the offset
    void SetFlipX(bool flipX) { m_flipX = flipX; }

    // With the animation and the pose that it comes from.
    Event<const QuickAnimAnimation&, int> AnimationPlaying;
    Event<const QuickAnimAnimation&, int> AnimationStopped;
    Event<const QuickAnimAnimation&, int> AnimationUpdate;
    void OnAnimationPlaying() { Tell(AnimationPlaying, m_currentStep); }
    void OnAnimationStopped() { Tell(AnimationStopped, m_currentStep); }
    void OnAnimationUpdate() { Tell(AnimationUpdate, m_currentStep); }

    void Awake() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    int NodeCount() const { return m_animation ? static_cast<int>(m_animation->nodes.size()) : 0; }
    float TimeSince(double start) const;
    void Tell(const Event<const QuickAnimAnimation&, int>& event, int step);
    bool NextStep(double overStepTime);
    void SetOutput(float percent, int step);
    void Reset();

    std::vector<std::shared_ptr<QuickAnimAnimation>> m_animations;
    Animation m_animation;
    std::string m_startAnimation; // played as soon as the component exists
    bool m_playing = false;
    double m_startedAt = -1; // game time, as the next two; -1: not started
    double m_stepStartedAt = -1;
    double m_pausedAt = -1;
    int m_currentStep = 0; // from this pose
    int m_nextStep = 1;    // to that one
    bool m_loop = false;
    bool m_flipX = false;
    Vector2 m_outputPosition;
    Vector2 m_outputScale{1, 1};
    float m_outputRotation = 0;
};
