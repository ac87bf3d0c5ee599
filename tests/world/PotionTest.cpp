/*
 * Follows a gathering potion from purchase to effect: buying opens a backend call and locks input,
 * the confirmation that the item was used up ends the regeneration of resources, and the call's
 * answer lifts its lock. The helpers raise the cloud events directly, so the order of purchase,
 * confirmation and answer lies in the test's hands.
 */
#include "villagers/VillageFixture.h"

#include "data/ObjectProperties.h"
#include "data/StoreItemDefinition.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/GameSystem.h"
#include "nature/ResourceGatheringSpot.h"

namespace
{
struct PotionTest : VillageFixture
{
    using Items = std::vector<std::shared_ptr<ServerInventoryItem>>;
    static std::shared_ptr<ServerInventoryItem> Item(const std::string& id, const std::string& kind = "potion")
    {
        auto item = std::make_shared<ServerInventoryItem>();
        item->ItemId = id;
        item->ItemClass = kind;
        return item;
    }
    static void Buy(Items items) { EventManager::Cloud::OnItemsPurchased(items); }
    static void Confirm(Items items) { EventManager::Cloud::OnItemsConsumed(items); }
};
}

TEST_F(PotionTest, WorksOnceTheBackendHasUsedItUp)
{
    ObjectProperties& row = Row("pit");
    row.rechargeItem = "sand_resource";
    row.rechargeTime = 100;
    auto& pit = Place<ResourceGatheringSpot>("pit");
    Villager& villager = Join(female);
    const auto gather = [&] { pit.AdvanceState(&villager); };

    EXPECT_FALSE(Island::AnyGatherableResourcesRegenerating());
    gather();
    EXPECT_TRUE(Island::AnyGatherableResourcesRegenerating());

    Buy({Item("PotionGather"), Item("com.PotionGather"), Item("Hat", "clothingitem"), Item("PotionGather")});
    // Four purchased items lead to two calls, with one lock apiece.
    ASSERT_EQ(ClockOnly::calls.size(), 2u);
    EXPECT_EQ(ClockOnly::calls[1].argument["item"]["ItemId"].AsText(), "PotionGather");
    EXPECT_EQ(GameSystem::InputLocks(), 2);
    EXPECT_TRUE(Island::AnyGatherableResourcesRegenerating());

    Confirm({Item("PotionGather")});
    ClockOnly::Answer(Json());
    EXPECT_EQ(GameSystem::InputLocks(), 1);
    EXPECT_FALSE(Island::AnyGatherableResourcesRegenerating());

    // Refused: nothing works, and the player may go on.
    gather();
    // The first potion had made the spot ready, so it has just been gathered once more; otherwise
    // the last check could not tell that this potion had no effect.
    ClockOnly::Answer();
    EXPECT_EQ(GameSystem::InputLocks(), 0);
    EXPECT_TRUE(Island::AnyGatherableResourcesRegenerating());
    // One that was opened when the program ended.
    Confirm({Item("PotionGather")});
    // No call is open now, so the confirmation alone must work, and the lock count must not fall
    // below 0.
    EXPECT_FALSE(Island::AnyGatherableResourcesRegenerating());
    EXPECT_EQ(GameSystem::InputLocks(), 0);
}
