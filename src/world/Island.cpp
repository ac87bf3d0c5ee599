/*
 * Joins the island to the engine and to the game's events. The scene's objects come in by name
 * through the field table, and Awake then publishes the one instance that the static operations
 * work on. Awake and OnDisable walk the same list of event and handler pairs, once to subscribe
 * and once to unsubscribe, so both ends stay alike. The handlers themselves stand in the other
 * files of the class.
 */
#include "world/Island.h"

#include "data/DataStorage.h"
#include "engine/core/SceneObject.h"
#include "foundation/AssetLoader.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/events/PuzzleEvents.h"
#include "foundation/events/TriggerEvents.h"
#include "foundation/events/VillageEvents.h"
#include "presentation/SimpleSpriteEffects.h"
#include "villagers/VillagerAnimationController.h"

REGISTER_COMPONENT(Island);

std::span<const Field> Island::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Island, "passiveEntitiesHolder", passiveEntitiesHolder),
        FIELD(Island, "farm", farm),
        FIELD(Island, "fishingSpot", fishingSpot),
        FIELD(Island, "dailyRewardCrate", dailyRewardCrate),
        FIELD(Island, "kraken", kraken),
        FIELD(Island, "dropoffBoat", dropoffBoat),
        FIELD(Island, "ghostBoat", ghostBoat),
    };
    return fields;
}

void Island::Awake()
{
    // Comes before the rest, because the static operations, DisableOutLine below among them, reach
    // the island through it.
    s_instance = this;
    DataStorage::SetCraftingPages();
    ForEachSubscription([this](auto& event, auto handler) { event.Subscribe(this, handler); });
    DisableOutLine();
}

void Island::OnDisable()
{
    ForEachSubscription([this](auto& event, auto handler) { event.Unsubscribe(this, handler); });
}

void Island::OnDestroy() { AssetLoader::ReturnAsset(this); }

template <class Change>
void Island::ForEachSubscription(Change change)
{
    namespace Game = EventManager::Game;
    namespace Cloud = EventManager::Cloud;
    // Each row pairs an event with its handler, and the handlers take different arguments, so
    // Change must be a generic lambda. A row added here is subscribed and unsubscribed without
    // further code.
    change(Game::ObjectRegistered, &Island::AddObject);
    change(Game::ObjectUnregistered, &Island::RemoveObject);
    change(Game::MapReady, &Island::HandleMapReady);
    change(Game::IslandEventChoicePicked, &Island::HandleIslandEventChoice);
    change(Game::TechLevelUpgraded, &Island::HandleTechLevelUpgraded);
    change(Game::FlagTriggered, &Island::HandleTrigger);
    change(Game::PuzzleStarted, &Island::HandlePuzzleStarted);
    change(Game::PuzzleFinished, &Island::HandlePuzzleFinished);
    change(Cloud::ServerInventoryUpdated, &Island::HandleServerInventoryUpdated);
    change(Cloud::ItemsPurchased, &Island::HandleItemPurchased);
    change(Cloud::ItemsConsumed, &Island::HandlePotionConsumed);
    change(Game::VillageNewChapter, &Island::HandleChapter);
    change(Game::StartSimulationTrigger, &Island::HandleVillageReady);
}
