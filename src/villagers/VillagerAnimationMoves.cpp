// Where a villager walks and looks.
#include "villagers/VillagerAnimationController.h"

#include "engine/time/Time.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "villagers/VillagerAnimator.h"

namespace
{
// Changes the height and keeps the side: 1 becomes 0, 2 becomes 3. The direction is an index into
// the tables, so it must already lie in 0 to 3.
int WithUp(int direction, bool up)
{
    constexpr int upwards[] = {0, 0, 3, 3};
    constexpr int downwards[] = {1, 1, 2, 2};
    return up ? upwards[direction] : downwards[direction];
}

// Goes to the opposite number when the side changes, which turns up into down as well: 0 becomes
// 2, 1 becomes 3. TurnedSideways puts the height back with WithUp.
int WithRight(int direction, bool right)
{
    return direction % 2 == 0 ? (right ? 2 : 0) : (right ? 3 : 1);
}

// Where somebody looks who went that way; small steps change nothing.
int TurnedUpDown(int direction, const Vector3& step, float threshold)
{
    const bool up = direction == 0 || direction == 3;
    return (up ? step.y < -threshold : step.y > threshold) ? WithUp(direction, !up) : direction;
}

// Who looks up goes on looking up.
int TurnedSideways(int direction, const Vector3& step, float threshold)
{
    const bool right = direction >= 2, up = direction == 0 || direction == 3;
    // From 0, a step with x 0.5 gives 2 by WithRight and then 3 by WithUp: up-left becomes
    // up-right.
    return (right ? step.x < -threshold : step.x > threshold) ? WithUp(WithRight(direction, !right), up) : direction;
}

// Taken by operations that call others: the proxy gets the whole, not its parts as well.
class [[nodiscard]] ProxyLock
{
public:
    // Keeps the earlier value, so that a nested lock doesn't open the outer one when it ends:
    // SetMove locks, and SetDirection within it locks again.
    explicit ProxyLock(bool& lock) : m_lock(lock), m_before(std::exchange(lock, true)) {}
    ~ProxyLock() { m_lock = m_before; }
    ProxyLock(const ProxyLock&) = delete;

private:
    bool& m_lock;
    bool m_before;
};
}

// ---- Directions

void VillagerAnimationController::ShowFacing()
{
    // The body is mirrored when it walks to the right, and the head with it.
    const float y = std::abs(GetBoneScaleY("Head"));
    // The sign is set afresh on the bare size, so repeated calls don't flip the head back and
    // forth.
    SetBoneScaleY("Head", FacingRight() == MovingRight() ? y : -y);
}

void VillagerAnimationController::SetMovingDirection(int direction)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetMovingDirection(direction);
    // Callers may go past the ends: TurnLeft from 3 passes 4, which becomes 0. The tables above
    // rely on the wrapped value.
    m_moveDirection = Utils::Mod(direction, 4);
    SetInteger("MovingDirection", m_moveDirection);
    const float x = std::abs(GetBoneScaleX("BodyRoot"));
    SetBoneScaleX("BodyRoot", MovingRight() ? -x : x);
    ShowFacing();
    if (m_swimmingShadow)
        m_swimmingShadow->SetLocalScale({MovingRight() ? -1.0f : 1.0f, 1, 1});
}

void VillagerAnimationController::SetFacingDirection(int direction)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetFacingDirection(direction);
    // Taken after the call above: the proxy turns its own body in its own SetFacingDirection, and
    // without the lock it would be told of the body's turn a second time.
    const ProxyLock lock(m_proxyLock);
    // Nobody looks straight back over the shoulder: the body turns along.
    const bool forward = m_facingDirection < direction || (m_facingDirection == 3 && direction == 0);
    // Compared before wrapping. With the body at 1 and the look going from 2 to 3, 3 is 1 + 2 and
    // the look goes forward, so the body turns to 2 first.
    if (direction == m_moveDirection + 2 && direction != m_facingDirection)
        SetMovingDirection(m_moveDirection + (forward ? 1 : -1));
    m_facingDirection = Utils::Mod(direction, 4);
    SetInteger("FacingDirection", m_facingDirection);
    ShowFacing();
}

void VillagerAnimationController::SetFacingRight(bool right)
{
    if (right != FacingRight())
        SetFacingDirection(WithRight(m_facingDirection, right));
}

void VillagerAnimationController::SetMovingRight(bool right)
{
    if (right != MovingRight())
        SetMovingDirection(WithRight(m_moveDirection, right));
}

void VillagerAnimationController::SetFacingUp(bool up)
{
    if (up != FacingUp())
        SetFacingDirection(WithUp(m_facingDirection, up));
}

void VillagerAnimationController::SetMovingUp(bool up)
{
    if (up != MovingUp())
        SetMovingDirection(WithUp(m_moveDirection, up));
}

void VillagerAnimationController::SetDirection(const Vector3& displacement)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetDirection(displacement);
    const ProxyLock lock(m_proxyLock);
    // Height first, then side, and a single turn at the end: from 1, a step of (0.5, 0.5) gives 0
    // and then 3.
    const int direction = TurnedSideways(TurnedUpDown(m_moveDirection, displacement, 0.1f), displacement, 0.1f);
    if (direction != m_moveDirection)
        SetMovingDirection(direction);
}

void VillagerAnimationController::SetFacing(const Vector3& displacement)
{
    if (VillagerAnimationController* mirror = Mirror())
        mirror->SetFacing(displacement);
    const ProxyLock lock(m_proxyLock);
    Face(displacement, 0.1f);
}

// Doesn't hand the step on by itself: callers take the lock and pass the whole call to the proxy.
void VillagerAnimationController::Face(const Vector3& displacement, float threshold)
{
    // One turn after the other: each may take the body along.
    for (const auto turned : {TurnedUpDown, TurnedSideways})
        if (const int direction = turned(m_facingDirection, displacement, threshold); direction != m_facingDirection)
            SetFacingDirection(direction);
}

// ---- Movement

void VillagerAnimationController::SetMove(const Vector3& displacement)
{
    // Fetched before the lock, since Mirror gives nothing while it is held. The proxy is called
    // last because its Move copies numbers that must be up to date here first.
    VillagerAnimationController* mirror = Mirror();
    const ProxyLock lock(m_proxyLock);
    Move(displacement);
    if (mirror)
        mirror->SetMove(displacement);
}

void VillagerAnimationController::SetMoveAndFace(const Vector3& displacement)
{
    VillagerAnimationController* mirror = Mirror();
    const ProxyLock lock(m_proxyLock);
    Move(displacement);
    Face(displacement, 0);
    if (mirror)
        mirror->SetMoveAndFace(displacement);
}

void VillagerAnimationController::Move(const Vector3& displacement)
{
    if (m_parent)
    {
        for (const std::string_view name : {"XSpeed", "YSpeed", "Speed", "Running"})
            SetFloat(name, GetFloat(name));
        return;
    }
    // Nothing more is sent once all has faded to 0. Until then calls without displacement must go
    // on, or the old speeds would stay.
    const bool rests = displacement == Vector3{} && m_xSpeed == 0 && m_ySpeed == 0 && !m_running;
    if (rests)
        return;
    const Vector3 heading = displacement.Normalized();
    // What is left of a movement that ended fades away, in the end wholly.
    const auto smoothed = [](float before, float now) {
        // A steady heading of 1 gives 5, 7.5, 8.75 and on towards 10. After a stop from 10 the
        // value halves with each call: below the 0.1 of IsMoving after 7 calls, 0 after 14.
        const float value = (before + 10 * now) / 2;
        return std::abs(value) < 0.001f ? 0 : value;
    };
    SetFloat("XSpeed", m_xSpeed = smoothed(m_xSpeed, heading.x));
    SetFloat("YSpeed", m_ySpeed = smoothed(m_ySpeed, heading.y));
    const float speed = Time::DeltaTime() > 0 ? displacement.Length() / Time::DeltaTime() : 0;
    // At the default threshold, 20 units a second give 1.1 and standing gives 0.1.
    SetFloat("Speed", speed / m_runTreshold + 0.1f);
    SetDirection(displacement);
    if (const bool running = speed > m_runTreshold; running != m_running)
        SetBool("Running", m_running = running);
}

Routine VillagerAnimationController::StartUpLook()
{
    co_await EndOfFrame();
    co_await Seconds(0.05f);
    co_await EndOfFrame();
    // Taken only after the waits: held across them, it would keep the calls of others from the
    // proxy meanwhile.
    const ProxyLock lock(m_proxyLock);
    SetMovingDirection(RandomController::GetInt(3, 1));
    SetFacingDirection(m_moveDirection);
    // So that a village doesn't breathe in step.
    if (IsShown())
        m_animator->Advance(RandomController::GetFloat(1, 0));
}
