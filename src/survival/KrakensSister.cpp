/*
 * Shows the besieger in the sea and lets her throw water at huts. Update compares the state of the
 * attack with m_isUp every frame and makes her rise or dive when they differ. Present can hold her
 * back through m_isExpected until the camera has arrived. Throw runs as a routine of its own and
 * hands the damage to the effect, after checking that the attack still goes on.
 */
#include "survival/KrakensSister.h"

#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "presentation/EffectsController.h"
#include "survival/AggressiveVillagersEffect.h"
#include "world/CameraScene.h"
#include "world/Island.h"
#include "world/Objects.h"

REGISTER_COMPONENT(KrakensSister);

std::span<const Field> KrakensSister::Fields()
{
    static constexpr Field fields[] = {FIELD(KrakensSister, "body", body), FIELD(KrakensSister, "ball", ball)};
    return fields;
}

void KrakensSister::Play(const char* state) const
{
    if (StateMachine* animator = body ? body->Get<StateMachine>() : nullptr)
        animator->Play(state);
}

// ---- Coming and going

void KrakensSister::Update()
{
    const bool besieges = !m_isExpected && AggressiveVillagersEffect::IsActive("MagicKraken");
    // Stores the new state and compares the old one in one go, so the splash and the animation
    // below happen once for each change.
    if (std::exchange(m_isUp, besieges) == besieges)
        return;
    EffectsController::Spawn("KrakenSplash", Object().Position());
    if (!besieges)
    {
        StartRoutine(Dive());
        return;
    }
    SetShown(body, true);
    Play("kraken_reveal");
}

void KrakensSister::Come()
{
    if (s_instance)
        s_instance->StartRoutine(s_instance->Present());
}

Routine KrakensSister::Present()
{
    Turn turn(Act::Scene);
    // Where she has to wait for the player she rises at once, and is visited later.
    m_isExpected = turn.Take();
    co_await turn.Comes();
    if (AggressiveVillagersEffect::IsActive("MagicKraken"))
    {
        constexpr float aboveWater = 180;
        const CameraScene scene(turn);
        CameraScene::LookAt(Object().Position() + Vector3(0, aboveWater, 0), 1);
        co_await UntilCameraArrives();
        // Lets Update raise her now that the camera is there; the four seconds that follow keep
        // the scene open while she appears.
        m_isExpected = false;
        co_await Seconds(4);
    }
    // Needed where the attack ended before her turn came: left set, it would keep her under water
    // in the next one.
    m_isExpected = false;
}

Routine KrakensSister::Dive()
{
    Play("kraken_dissappear");
    co_await Seconds(2);
    // She may have risen again during these two seconds, and then the body has to stay visible.
    if (!m_isUp)
        SetShown(body, false);
}

// ---- Attacks

void KrakensSister::Attack(std::vector<std::string> targets)
{
    if (s_instance)
        s_instance->StartRoutine(s_instance->Throw(std::move(targets)));
}

Routine KrakensSister::Throw(std::vector<std::string> targets)
{
    // One target takes about 7.2 seconds: 0.5 to swing, 1.3 of flight and 5.4 of rest.
    constexpr float flight = 1.3f, height = 420, pause = 5.4f;
    for (const std::string& id : targets)
    {
        Play("Throw");
        co_await Seconds(0.5f);
        const Vector3 from = Object().Position() + Vector3(0, 200, 0);
        for (float time = 0; time < flight; time += Time::DeltaTime())
        {
            // Looked up by its identifier every frame, since the target can disappear while the
            // ball is in the air; the flight then breaks off.
            const InteractiveObject* target = Island::GetTarget(id);
            if (!target || !ball)
                break;
            const float part = time / flight;
            const Vector3 to = ObjectOf(*target).Position() + Vector3(0, 60, -1);
            ball->SetActive(true);
            // A straight line with a parabola on top. 4 * part * (1 - part) is 0 at both ends and
            // 1 in the middle, so halfway the ball is 420 above the line, and a quarter of the way
            // 315.
            ball->SetPosition(from + (to - from) * part + Vector3(0, height * 4 * part * (1 - part), -10));
            co_await NextFrame();
        }
        SetShown(ball, false);
        // Without a ball the flight is skipped, but the strike still lands.
        AggressiveVillagersEffect* attack = AggressiveVillagersEffect::Instance();
        // Whoever called her home meanwhile has saved the hut.
        if (InteractiveObject* target = Island::GetTarget(id); target && attack && AggressiveVillagersEffect::IsActive("MagicKraken"))
        {
            EffectsController::Spawn("KrakenSplash", ObjectOf(*target).Position());
            attack->AttackObject(target);
        }
        co_await Seconds(pause);
    }
}
