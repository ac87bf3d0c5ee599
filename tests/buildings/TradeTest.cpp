#include "world/OpenVillage.h"

#include "buildings/TradeBoatMenu.h"
#include "data/CraftingDefinitions.h"
#include "data/TradeDefinitions.h"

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
    const int amounts[] = {11, 22, 44, 88, 88};
    for (int level = 0; level < 5; ++level)
    {
        GameSave::SetResearchState(SkillType::crafting, level);
        EXPECT_EQ(TradeHolder::GetDefAwardCount(*offer), amounts[level]) << level;
    }
}
