/*
 * Runs through a list of poses by the clock and works out position, scale and rotation between two
 * of them. Play starts or resumes, Update passes the steps whose time is over, and SetOutput
 * blends the present pose with the next. Start times are points on the running clock, and -1 means
 * unset: Pause keeps them so that Play can go on, while Reset clears them for a fresh start.
 */
#include "screen/QuickAnimator.h"

#include "engine/time/Time.h"
#include "foundation/Utils.h"

REGISTER_COMPONENT(QuickAnimator);

std::span<const Field> QuickAnim_Node::Fields()
{
    static constexpr Field fields[] = {
        FIELD(QuickAnim_Node, "position", position),
        FIELD(QuickAnim_Node, "rotation", rotation),
        FIELD(QuickAnim_Node, "scale", scale),
        FIELD(QuickAnim_Node, "time", time),
        FIELD(QuickAnim_Node, "pinch", pinch),
        FIELD(QuickAnim_Node, "smooth", smooth),
        FIELD(QuickAnim_Node, "interpolateInto", interpolateInto),
    };
    return fields;
}

std::span<const Field> QuickAnimAnimation::Fields()
{
    static constexpr Field fields[] = {FIELD(QuickAnimAnimation, "id", id), FIELD(QuickAnimAnimation, "nodes", nodes)};
    return fields;
}

std::span<const Field> QuickAnimator::Fields()
{
    static constexpr Field fields[] = {
        FIELD(QuickAnimator, "animations", m_animations),
        FIELD(QuickAnimator, "playOnAwake", m_startAnimation),
        FIELD(QuickAnimator, "loop", m_loop),
        FIELD(QuickAnimator, "flipX", m_flipX),
    };
    return fields;
}

void QuickAnimator::Awake()
{
    if (!m_startAnimation.empty())
        Play(m_startAnimation);
}

// ---- Playing

void QuickAnimator::Play()
{
    if (m_playing || !m_animation)
        return;
    const double now = Time::Running();
    const double paused = m_pausedAt >= 0 ? now - m_pausedAt : 0;
    m_pausedAt = -1;
    // Moves the start by the length of the pause: a step begun at 10, paused at 12 and resumed at
    // 20 now starts at 18 and is still 2 seconds in.
    m_stepStartedAt = m_stepStartedAt < 0 ? now : m_stepStartedAt + paused;
    if (m_startedAt < 0)
    {
        m_currentStep = 0;
        m_nextStep = 1;
        m_startedAt = now;
    }
    else
        m_startedAt += paused;
    // A loop may also have been paused on its way back to the first pose.
    m_playing = NodeCount() > 1 && (m_loop || m_currentStep < NodeCount() - 1);
    OnAnimationPlaying();
    // Sets the output at once instead of a frame later; it does nothing when there was no step to
    // play.
    Update();
}

void QuickAnimator::Play(const Animation& animation)
{
    // A running animation isn't replaced; it has to be paused or stopped first.
    if (!animation || m_playing)
        return;
    // What was paused of another one is over.
    if (animation != m_animation)
        Reset();
    m_animation = animation;
    Play();
}

void QuickAnimator::Play(const Animation& animation, bool loop, bool flipX)
{
    // Loop and flip change even if the call below is refused because something is playing.
    m_loop = loop;
    m_flipX = flipX;
    Play(animation);
}

void QuickAnimator::Play(const std::string& name)
{
    // The first animation with this id is taken; an unknown name changes nothing.
    for (const auto& animation : m_animations)
        if (animation && animation->id == name)
            return Play(Animation(animation));
}

void QuickAnimator::Play(const std::string& name, bool loop, bool flipX)
{
    m_loop = loop;
    m_flipX = flipX;
    Play(name);
}

void QuickAnimator::Pause()
{
    if (!m_playing)
        return;
    OnAnimationStopped();
    m_playing = false;
    // TimeSince reads this instead of the clock, so times stand still during the pause.
    m_pausedAt = Time::Running();
}

void QuickAnimator::Stop()
{
    if (!m_playing)
        return;
    SetOutput(0, 0);
    // Kept because Reset sets the step to 0, and listeners are told where it stopped.
    const int step = m_currentStep;
    m_playing = false;
    Reset();
    Tell(AnimationStopped, step);
}

void QuickAnimator::Reset()
{
    m_currentStep = 0;
    m_nextStep = 1;
    m_startedAt = m_stepStartedAt = m_pausedAt = -1;
}

void QuickAnimator::Tell(const Event<const QuickAnimAnimation&, int>& event, int step)
{
    // A handler may play another one.
    if (const Animation animation = m_animation)
        event.Raise(*animation, step);
}

// ---- Each frame

void QuickAnimator::Update()
{
    if (!m_playing)
        return;
    // Poses without any time between them would go round for ever.
    int stepsLeft = CurrentLength() > 0 ? INT32_MAX : NodeCount();
    // Negative while the step still runs, otherwise the time by which it was overrun.
    const auto timeOver = [this] { return Time::Running() - m_stepStartedAt - CurrentStepLength(); };
    // One long frame may pass several steps: 0.25 seconds over steps of 0.1 pass two and end 0.05
    // into the third.
    while (m_playing && stepsLeft-- > 0 && NextStep(timeOver()))
    {
    }
    // A step without length counts as complete, which also avoids a division by zero.
    if (m_playing)
        SetOutput(CurrentStepLength() > 0 ? CurrentStepTime() / CurrentStepLength() : 1, m_currentStep);
}

// False while the present step goes on, and at the end.
bool QuickAnimator::NextStep(double overStepTime)
{
    if (overStepTime < 0)
        return false;
    ++m_currentStep;
    // With three poses a loop goes from 0 to 1, 1 to 2 and 2 back to 0.
    m_nextStep = (m_nextStep + 1) % NodeCount();
    // Without a loop the last pose starts no step, so three poses make two steps.
    if (m_currentStep >= NodeCount() - 1 && !m_loop)
    {
        const int last = m_currentStep;
        SetOutput(1, last);
        // Stopped and reset before listeners are told, so that a handler can call Play right away.
        m_playing = false;
        Reset();
        Tell(AnimationStopped, last);
        return false;
    }
    if (m_currentStep >= NodeCount())
        m_currentStep = 0;
    // Sets the start back by the overrun, so a loop doesn't drift with the frame rate.
    m_stepStartedAt = Time::Running() - overStepTime;
    OnAnimationUpdate();
    return true;
}

void QuickAnimator::SetOutput(float percent, int step)
{
    // Without a pose to show, the output is neutral: no offset, no rotation, scale 1.
    if (step < 0 || step >= NodeCount())
    {
        m_outputPosition = {};
        m_outputScale = {1, 1};
        m_outputRotation = 0;
        return;
    }
    const QuickAnim_Node& from = m_animation->nodes[static_cast<size_t>(step)];
    const QuickAnim_Node& to = m_animation->nodes[static_cast<size_t>(m_nextStep % NodeCount())];
    // Governs only pinch and smooth: they blend towards the next pose, or take its values from the
    // start of the step. Position, scale and rotation blend either way.
    const float share = to.interpolateInto ? percent : 1;
    const float pinch = from.pinch + (to.pinch - from.pinch) * share;
    const float smooth = from.smooth + (to.smooth - from.smooth) * share;
    const float way = std::clamp(Utils::Smooth01(Utils::Pinch01(percent, pinch), smooth), 0.0f, 1.0f);
    m_outputPosition = from.position + (to.position - from.position) * way;
    m_outputScale = from.scale + (to.scale - from.scale) * way;
    m_outputRotation = from.rotation + (to.rotation - from.rotation) * way;
    // Mirrors the sideways offset alone; scale and rotation stay.
    if (m_flipX)
        m_outputPosition.x = -m_outputPosition.x;
}

// ---- Times

float QuickAnimator::TimeSince(double start) const
{
    if (start < 0)
        return 0;
    const double now = m_pausedAt >= 0 ? m_pausedAt : Time::Running();
    return static_cast<float>(now - start);
}

float QuickAnimator::CurrentStepLength() const
{
    return m_currentStep < NodeCount() ? m_animation->nodes[static_cast<size_t>(m_currentStep)].time : 0;
}

float QuickAnimator::CurrentLength() const
{
    float length = 0;
    // The last pose's time is its way back to the first and counts only in a loop: times of 1, 2
    // and 3 give 6 with a loop and 3 without.
    for (int i = 0; i < (m_loop ? NodeCount() : NodeCount() - 1); ++i)
        length += m_animation->nodes[static_cast<size_t>(i)].time;
    return length;
}
