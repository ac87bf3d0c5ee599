/*
 * Sends gift codes while a village is being entered and checks that each one delivers its item,
 * its store opening and its bonus exactly once. The village is created first and the game
 * restarted on the same folder, so the codes meet the loading of an existing village.
 */
#include "engine/driver/Driver.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/events/StoreEvents.h"
#include "foundation/RunningGame.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveSales.h"

namespace
{
struct StoreDoor : Living
{
    int opened = 0;
    void Open(const std::string&, const std::string&) { ++opened; }
};

struct Codes : RunningGame
{
    static bool IsVillageOpen() { return VillageInPlay::ready && !TransitionScreen::IsActive(); }
};
}

TEST_F(Codes, BringEverythingOnceAtAnyMomentOfEntering)
{
    BackendContent::Get().gifts.Set("basket", Json::Parse(R"({"gameGifts": [{"sku": "rope_resource", "amount": 1}],
        "openstore": "Totems", "bonus": [{"sku": "hat"}]})"));
    GameControlAccess::GotoVillage("");
    ASSERT_TRUE(Until(IsVillageOpen));
    Driver::Arrange("settlers 6");
    Wait(20);
    GameRun::End(Frame);
    ASSERT_TRUE(GameRun::Start(hearthfolk, folder.path));
    ASSERT_TRUE(Until(IsInMenu));

    StoreDoor door;
    EventManager::Store::OpenStore.Subscribe(&door, &StoreDoor::Open);
    GameControlAccess::GotoVillage("");
    constexpr int codes = 30;
    for (int frame = 0; frame < 4 * codes; ++frame)
    {
        // Thirty codes spread over 120 frames, one in every fourth, so that they fall into
        // different stages of entering. Only afterwards is the village awaited and counted.
        if (frame % 4 == 0)
            EventManager::Cloud::OnCloudScriptRequest("Deeplinking", Json("basket"));
        Frame();
    }
    ASSERT_TRUE(Until(IsVillageOpen));
    Wait(5);
    EXPECT_EQ(GameSave::GetItemCount("rope_resource"), codes);
    EXPECT_EQ(door.opened, codes);
    EXPECT_EQ(GameSave::Bonuses().size(), static_cast<size_t>(codes));
}
