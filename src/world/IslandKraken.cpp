// The three statues strike the kraken once each of them holds its glass.
#include "world/Island.h"

#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "presentation/EffectsController.h"
#include "puzzles/StatueBase.h"
#include "screen/Owed.h"
#include "world/CameraScene.h"

namespace
{
using Statues = std::vector<Ref<StatueBase>>;

// Blue, red, yellow: the order in which they are shown. Fewer when one is missing.
Statues FindStatues()
{
    Statues statues;
    for (const char* id : {"bluestatue", "redstatue", "yellowstatue"})
        if (StatueBase* statue = dynamic_cast<StatueBase*>(Island::GetTarget(id)))
            statues.push_back(statue);
    return statues;
}

void ForEach(const Statues& statues, void (StatueBase::*action)())
{
    for (const Ref<StatueBase>& statue : statues)
        if (statue)
            (statue.Get()->*action)();
}
}

void Island::CheckForStatueGlass()
{
    const Statues statues = FindStatues();
    const auto hasGlass = [](const Ref<StatueBase>& statue) { return statue->GetHasGlass(); };
    if (s_instance && statues.size() == 3 && std::all_of(statues.begin(), statues.end(), hasGlass))
        Owed::Promise("sight", "kraken");
}

Routine Island::StrikeKraken()
{
    const Statues statues = FindStatues();
    const Ref<InteractiveObject> pond = GetTarget("supportrock");
    VillagerSelectionAndReportController::SetSelectedVillager(nullptr);
    for (const Ref<StatueBase>& statue : statues)
    {
        if (!statue)
            continue;
        CameraScene::LookAt(statue->Object().Position());
        co_await UntilCameraArrives();
        if (statue)
            statue->ChargeUp();
        co_await Seconds(4);
    }

    constexpr float fromAfar = 0.001f; // as far as the camera goes
    if (pond)
        CameraScene::LookAt(pond->Object().Position(), fromAfar);
    co_await UntilCameraArrives();
    ForEach(statues, &StatueBase::StrikeKraken);
    if (kraken)
    {
        if (StateMachine* animator = kraken->Get<StateMachine>())
            animator->SetTrigger("Strike");
        EffectsController::Spawn("KrakenHit", kraken->Position() + Vector3{0, 150, 0});
    }
    CameraController::CameraShakeRolloff(12, 0.92f);
    co_await Seconds(2.1);

    Owed::StrikeOff("sight", "kraken"); // until then the pond shows it alive
    if (pond)
    {
        // In the water: the cover's own place is the grass before it.
        EffectsController::Spawn("KrakenSplash", kraken ? kraken->Position() : pond->Object().Position());
        pond->UpdateState();
    }
    ForEach(statues, &StatueBase::StopBolt);
    ForEach(statues, &StatueBase::StopCharging);
}
