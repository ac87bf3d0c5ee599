/*
 * Checks what a trade offer pays and that its award arrives once even when the backend stays
 * silent. The first test fills the goods table and parses an offer from its id. The second
 * registers an offer, trades through the boat menu and then watches the inventories.
 */
#include "world/OpenVillage.h"

#include "buildings/TradeBoatMenu.h"
#include "data/CraftingDefinitions.h"
#include "data/TradeDefinitions.h"
#include "engine/core/Component.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/LoadedVillage.h"

namespace
{
using Trade = OpenVillage;

void AddGoods(const std::string& id, int worth)
{
    auto item = std::make_shared<CraftingItemDefinition>();
    item->id = id;
    item->tradeWorth = worth;
    DataStorage::CraftingItems().push_back(item);
}
}

TEST_F(Trade, PaysMoreToThoseWhoKnowTheirCraft)
{
    AddGoods("thread", 3);
    AddGoods("cloth", 5);
    const auto offer = DataStorage::GetTrade("thread;thread;cloth;-r2");
    ASSERT_TRUE(offer);
    EXPECT_EQ(offer->techRequirement, 2);
    // The goods are worth 3 + 3 + 5 = 11, and each crafting level doubles that up to level 3: 11,
    // 22, 44, 88. Level 4 still pays 88.
    const int amounts[] = {11, 22, 44, 88, 88};
    for (int level = 0; level < 5; ++level)
    {
        GameSave::SetResearchState(SkillType::crafting, level);
        EXPECT_EQ(TradeHolder::GetDefAwardCount(*offer), amounts[level]) << level;
    }
}

// A good of the store for two ropes.
TEST_F(LoadedVillage, GoodsOfTheStoreArriveHoweverLongTheBackendIsSilent)
{
    const std::string offer = "ropesfortotem", totem = "Totem1", rope = "rope_resource";
    const auto def = std::make_shared<TradeDefinition>();
    def->id = offer;
    def->items = {rope, rope};
    def->award = totem;
    DataStorage::Trades().push_back(def);
    GameSave::Trades().activeId = {offer};
    GameSave::GainItem(rope, "resource", 2);
    TradeBoatMenu::ShowTrades();
    Wait(2);
    const SceneObject* row = Scenes::FindObject("Holder_0");
    ASSERT_TRUE(row);
    TradeHolder& trade = *row->Get<TradeHolder>();

    // While AwardItem is being lost, the ropes and the offer are already gone, so the award must
    // outlast the silence.
    line->lose = {"AwardItem"};
    trade.DoTrade();
    Wait(25);
    EXPECT_EQ(GameSave::GetItemCount(rope), 0);
    EXPECT_TRUE(GameSave::Trades().activeId.empty());
    line->lose.clear();
    EXPECT_TRUE(Until([&] { return GameSave::GetServerInventoryItemCount(totem) == 1; }, 60)) << "the totem doesn't come";
    // Waits on after the totem has come, because a repeated request could otherwise award it a
    // second time unnoticed.
    Wait(60);
    EXPECT_EQ(GameSave::GetServerInventoryItemCount(totem), 1);
}
