/*
 * Checks when a good may be bought and when it is shown at all. The tests set what the player owns
 * in the inventory or the currencies, both shared through GameSave, then ask GoodRules about a
 * good made on the spot. An empty answer from WhyNot means that nothing stands against buying;
 * otherwise it names the reason.
 */
#include "store/GoodRules.h"

#include "data/DataStorage.h"
#include "data/JsonDefinitions.h"
#include "data/StoreItemDefinition.h"
#include "foundation/RunningGame.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveInventory.h"

namespace
{
using Goods = RunningGame;

void Own(const std::string& thing, int count)
{
    auto item = std::make_shared<ServerInventoryItem>();
    item->ItemId = thing;
    item->RemainingUses = count;
    GameSave::ServerInventory().push_back(std::move(item));
}
StoreItemDefinition Good(const char* thing)
{
    StoreItemDefinition good;
    good.id = "good";
    good.itemRewards = {thing};
    return good;
}
}

TEST_F(Goods, NobodyBuysWhatWouldBeOfNoUse)
{
    struct Row
    {
        const char *owned, *good, *whyNot;
        int count;
    };
    // The limit differs by totem: two of Totem2 leave room for a third, two of Totem5 do not.
    // Owning the small generator also rules out the big one.
    const Row rows[] = {
        {"Totem2", "Totem2", "", 2},
        {"Totem2", "Totem2", "Store_EnoughTotems", 3},
        {"Totem5", "Totem5", "Store_EnoughTotems", 2},
        {"LavastoneGeneratorSmall", "LavastoneGeneratorBig", "Store_OneVolcano", 7},
        {"Heron", "Heron", "Store_Owned", -1},
        {"Heron", "Lemur", "", -1},
    };
    for (const Row& row : rows)
    {
        GameSave::ServerInventory().clear();
        // Asked with nothing owned first, so that a refusal below can only come from what the row
        // adds.
        EXPECT_EQ(GoodRules::WhyNot(Good(row.good)), "");
        Own(row.owned, row.count);
        EXPECT_EQ(GoodRules::WhyNot(Good(row.good)), row.whyNot) << row.good << " with " << row.count << " " << row.owned;
    }
    EXPECT_EQ(GoodRules::WhyNot(Good("PotionHealth")), "Store_OnlyInVillage") << "nobody would drink it";
}

TEST_F(Goods, NobodyPaysForWhatWouldBeLost)
{
    DataStorage::MainControl().CurrenciesMaximum["LS"] = 1000;
    StoreItemDefinition good = Good("");
    good.rewards["LS"] = 600;
    // 400 and 600 make exactly the maximum of 1000 and still fit; with 401 one would be lost.
    GameSave::SetCurrency("LS", 400);
    EXPECT_EQ(GoodRules::WhyNot(good), "");
    GameSave::SetCurrency("LS", 401);
    EXPECT_EQ(GoodRules::WhyNot(good), "Store_NoRoom");
}

TEST_F(Goods, SquirrelsComeOneAfterTheOther)
{
    for (const int owned : {0, 1, 3})
    {
        GameSave::ServerInventory().clear();
        for (int i = 1; i <= owned; ++i)
            Own("FlyingSquirrel" + std::to_string(i), -1);
        // With one owned only the second is shown: neither the one already bought nor those
        // further on.
        for (int i = 1; i <= 4; ++i)
            EXPECT_EQ(GoodRules::IsShown(Good(("FlyingSquirrel" + std::to_string(i)).c_str())), i == owned + 1) << i << " with " << owned;
    }
}
