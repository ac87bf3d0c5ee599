/*
 * Moves a frog about on land and lets villagers collect it. Update walks towards target and,
 * whenever timer runs out, has DecideDestination choose a new one. Collecting runs beside this on
 * the village clock through repeated AdvanceState calls. Collected or eaten, the frog ends in
 * Leave, which frees its villagers, lowers the saved count and destroys the object.
 */
#include "nature/FrogEntity.h"

#include "data/GameSettings.h"
#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveIsland.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"

REGISTER_COMPONENT(FrogEntity);

namespace
{
const MapController::BaseSearchInfo& OnLand()
{
    // Built once and shared by all searches, which get a pointer to it; it therefore has to
    // outlive each call.
    static const MapController::BaseSearchInfo info({{"exclude_water", true}});
    return info;
}
}

std::span<const Field> FrogEntity::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(PassiveCreature),
        FIELD(FrogEntity, "myAnimator", myAnimator),
        FIELD(FrogEntity, "ripples", ripples),
    };
    return fields;
}

void FrogEntity::OnSetup()
{
    const TileNode* tile = MapController::GetRandomWalkableTile(&OnLand());
    MoveTo(tile ? tile->GetWorldPosition() : Place());
    // Without this the first Update would set off towards whatever target held before. Now the
    // frog rests until its first decision.
    target = Place();
    ShowRipples();
}

void FrogEntity::ShowRipples()
{
    const TileNode* tile = MapController::GetTileAt(Object().Position());
    SetShown(ripples, tile && tile->type == "shallow_water");
}

void FrogEntity::SetMove(Vector2 way)
{
    if (!myAnimator)
        return;
    myAnimator->SetFloat("x", way.x);
    myAnimator->SetFloat("y", way.y);
}

void FrogEntity::Update()
{
    constexpr float speed = 48;
    // A frog being eaten neither moves nor decides any more; it only keeps this pose until
    // EatenByHeron removes it.
    if (beingEaten)
    {
        SetMove({1, 1});
        return;
    }
    if (const Vector2 way = target - Place(); std::abs(way.x) > 1 || std::abs(way.y) > 1)
    {
        // The step is cut to the distance left, so the frog can't overshoot and jitter. At 48
        // units a second and 0.05 seconds it would go 2.4 units, but with 2 left it goes 2.
        MoveTo(Place() + way.Normalized() * std::min(speed * Time::DeltaTime(), way.Length()));
        // The animator gets the way as it was when the destination was chosen, so its values stay
        // the same along the whole hop.
        SetMove(direction);
        UpdateInterestRect();
        ShowRipples();
    }
    else
        SetMove({});
    // The timer also runs during a hop, so a new destination may replace one that hasn't been
    // reached.
    timer -= Time::DeltaTime();
    if (timer > 0)
        return;
    timer = RandomController::GetFloat(5, 1);
    DecideDestination();
}

void FrogEntity::DecideDestination()
{
    const Vector2 tileSize = MapController::TileSize();
    const float columns = static_cast<float>(RandomController::GetInt(2, -1));
    const float rows = static_cast<float>(RandomController::GetInt(2, -1));
    // The offset is in whole tiles from the present place, and the search then settles on the
    // nearest tile that passes OnLand. If there is none, the old target stays until the next
    // decision.
    const TileNode* tile = MapController::GetNearestTileAt(Vector3(Place() + Vector2{columns * tileSize.x, rows * tileSize.y}), &OnLand());
    if (!tile)
        return;
    target = tile->GetWorldPosition() + RandomController::GetVec2(8, -8);
    direction = target - Place();
    FaceAlong(direction.x);
}

std::string FrogEntity::ObserveString(Villager* source)
{
    return source && !IsAdult(source) ? "frogObserveChild" : "frogObserveAdult";
}

bool FrogEntity::AdvanceState(Villager* source)
{
    const VillageTime now = GameSystem::GetVillageDateTime();
    // The first call starts the clock and draws the duration once. With a base of 10 seconds and 3
    // drawn, calls within 13 seconds of that start change nothing, whichever villager makes them.
    if (!collectingTime.IsSet())
    {
        collectingTime = now;
        collectionTime = GameSettings::frogCollectingTime + RandomController::GetFloat(GameSettings::frogCollectingTimeRand, 0);
    }
    if ((now - collectingTime).TotalSeconds() < collectionTime)
        return true;
    DecideAnew(source);
    Leave();
    // Only a healthy adult can fall ill, and only on a draw of 49 or less. From here on the code
    // uses the villager and no member of the frog, which Leave has already given up.
    if (!IsAdult(source) || IsSick(source) || RandomController::GetInt(100, 0) > 49)
        return true;
    MakeSick(source, "frogPickup");
    AnalyticSystem::ReportEvent("HFSG.VILLAGE.VILLAGER_SICK", {{"reason", "frogPickup"}, {"villagerHealth", HealthOf(source)}});
    return true;
}

void FrogEntity::VillagerCleanup()
{
    // The loop works on its own copy, because DecideAnew may change who is interacting with the
    // frog.
    const std::vector<Villager*> here = InteractingVillagers();
    for (size_t i = here.size(); i-- > 0;)
        DecideAnew(here[i]);
}

void FrogEntity::Leave()
{
    // The villagers have to be freed before the object is destroyed, or they would be left busy
    // with a frog that is gone.
    VillagerCleanup();
    GameSave::SetIslandFrogCount(std::max(GameSave::IslandFrogCount() - 1, 0));
    EventManager::Game::OnPointOfInterestRemoved(this);
    Object().Destroy();
}
