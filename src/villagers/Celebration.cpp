/*
 * Announces village events with an effect, a sound and a news report, and makes villagers nearby
 * cheer. All of it is left out while time is simulated for an absent player.
 */
#include "villagers/Celebration.h"

#include "engine/core/SceneObject.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/StatusReport.h"
#include "presentation/EffectsController.h"
#include "presentation/SoundController.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/InteractiveObject.h"

namespace
{
constexpr float earshot = 420;

// Leaves out those who can't stop for it, since a cheer would break into sleep, carrying or a
// meeting of two.
bool MayCheer(Villager& villager)
{
    return villager.IsAlive() && !villager.Sleep() && !villager.BeingDragged() && !villager.BeingCarried() && !villager.IsHidden()
        && !villager.IsSick() && !villager.IsBusyWithAnotherVillager();
}
}

// A simulation that runs during play doesn't count as absence.
bool IsPlayerAway() { return GameSave::IsSimulating() && !VillageInPlay::simulatingInPlay; }

void TellNews(InteractiveObject& about, const std::string& key)
{
    // The reporter is null when the news is about something other than a villager.
    if (!IsPlayerAway())
        EventManager::Game::OnStatusUpdate(StatusReport{.id = Celebration::reportId, .target = about.Identifier(), .message = key, .important = true,
            .reporter = dynamic_cast<Villager*>(&about)});
}

void Celebration::Of(InteractiveObject& cause) const
{
    if (IsPlayerAway())
        return;
    constexpr float before = 0.5f; // so much nearer than the cause
    const Vector3 place = cause.Object().Position();
    EffectsController::Spawn(effect, place - Vector3(0, 0, before));
    SoundController::PlayEffect(sound);
    TellNews(cause, news);
    // The cause itself doesn't cheer, nor does anyone at exactly 420 or farther.
    if (const VillagerManager* roster = VillagerManager::Instance())
        for (const Ref<Villager>& villager : roster->villagers)
            if (villager && villager.Get() != &cause && MayCheer(*villager) && Distance(villager->Object().Position(), place) < earshot)
                villager->SetIdlePlan("celebrate", false);
}
