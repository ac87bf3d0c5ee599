// Writing and reading the village's smaller records, and the rules that belong to them.
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "data/GameSettings.h"
#include "data/TradeDefinitions.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomExtensions.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSave.h"
#include "persistence/SaveReading.h"

namespace
{
// Writes any record with a conversion to JSON as one text under the key, replacing the whole
// record and not single members.
template <class T>
void Send(const std::string& key, const T& record)
{
    GameSave::SendStringToSave(key, ToJson(record).Dump());
}
}

// Copies by hand, so a member added to both records has to be added here as well. The grave isn't
// put into a list or saved; that is left to the caller.
std::shared_ptr<TombStoneSave> TombStoneSave::Of(const VillagerSave& villager)
{
    auto grave = std::make_shared<TombStoneSave>();
    grave->id = GameSave::GetFreeTombStoneID();
    // Kept from the villager because MendNumbers compares it, together with the name, to find
    // villagers who are already buried.
    grave->uniqueId = villager.uniqueId;
    grave->sourceId = villager.sourceId;
    grave->name = villager.name;
    grave->skills = villager.skills;
    grave->birthDate = villager.birthDay;
    grave->deathDate = villager.deathDay;
    grave->gender = villager.gender;
    grave->causeOfDeath = villager.causeOfDeath;
    grave->necklace = villager.necklace;
    grave->headSkin = villager.headSkin;
    grave->torsoSkin = villager.torsoSkin;
    grave->legSkin = villager.legSkin;
    grave->hatSkin = villager.hatSkin;
    grave->hairSkin = villager.hairSkin;
    grave->reincarnation = villager.reincarnation;
    return grave;
}

float TombStoneSave::Age() const
{
    // Without this a missing date would enter the subtraction and give a meaningless age.
    if (!birthDate.IsSet() || !deathDate.IsSet())
        return 0;
    // The factor is in game years for each real second: were it 0.001, a life of 20000 seconds
    // would give 20 years.
    return static_cast<float>((deathDate - birthDate).TotalSeconds()) * GameSettings::realSecondsToGameYear;
}

void IslandGenericSave::SendToSave(const std::string& prefix) const { Send(prefix + "islandGenericSave", *this); }
void IslandGenericSave::Load(const std::string& prefix, const SaveData& data) { SaveReading::Read(data, prefix + "islandGenericSave", *this); }

int IslandGenericSave::GetFreeVillagerUniqueID()
{
    // Returns the present number and keeps the next one: 5 is handed out and 6 is stored. Saving
    // at once keeps a restart from handing out 5 again.
    const int free = nextValidUniqueId++;
    SendToSave(VillageInPlay::prefix);
    return free;
}

void IslandGenericSave::SetChapter(int newChapter)
{
    chapter = newChapter;
    SendToSave(VillageInPlay::prefix);
}

void SurvivalGameSave::SendToSave() const { Send(VillageInPlay::prefix + "Scenario", *this); }
void UserInfo::SendToSave() const { Send("userInfo", *this); }
void UserInfo::Load(const SaveData& data) { SaveReading::Read(data, "userInfo", *this); }

// The new progress belongs to no list yet and isn't saved here.
std::shared_ptr<CraftingProgress> CraftingProgress::Create(int id, bool started, float time, const std::vector<std::string>& items)
{
    auto progress = std::make_shared<CraftingProgress>();
    progress->id = id;
    progress->time = time;
    progress->items = items;
    // Otherwise the date stays unset, which marks crafting that waits to begin.
    if (started)
        progress->started = GameSystem::GetVillageDateTime();
    return progress;
}

// ---- Trades

void TradesSave::SendToSave(const std::string& prefix) const { Send(prefix + "trades", *this); }
void TradesSave::Load(const std::string& prefix, const SaveData& data) { SaveReading::Read(data, prefix + "trades", *this); }

std::shared_ptr<TradeDefinition> TradesSave::GetTrade(int level)
{
    const auto definition = DataStorage::GetTradeLevel(level);
    if (!definition)
        return nullptr;
    // Sorts the level's items by generation, so each can be drawn in its own number. Ids without a
    // crafting item are dropped.
    std::map<int, std::vector<std::string>> byGeneration;
    for (const std::string& id : definition->items)
        if (const auto item = DataStorage::GetCraftingItem(id))
            byGeneration[item->generation].push_back(id);
    auto trade = std::make_shared<TradeDefinition>();
    trade->techRequirement = definition->craftingTechRequired;
    // The position is the generation: base items are 0, then the first to the third.
    const int counts[] = {definition->baseItems, definition->firstGenItems, definition->secondGenItems, definition->thirdGenItems};
    // Each pick leaves out what the trade already has, so no item appears twice. If 3 are asked
    // for and a generation has 2, both are taken and the third draw comes back empty.
    for (int generation = 0; generation < 4; ++generation)
        for (int i = 0; i < counts[generation]; ++i)
            // Fewer items than asked for: the trade is smaller.
            if (const std::string pick = RandomExtensions::GetRandomNot(byGeneration[generation], trade->items); !pick.empty())
                trade->items.push_back(pick);
    // The id is made from the content: axe and rope with tech level 2 give "axe;rope;-r2", and
    // without a requirement there is no last part. The order of the picks therefore counts too.
    trade->id = Utils::ArrayToStringList(trade->items, ";");
    if (trade->techRequirement > 0)
        trade->id += fmt::format(";-r{}", trade->techRequirement);
    return trade;
}

void TradesSave::RefreshTables()
{
    // All former offers go, even those not taken up, while tradesDone stays.
    activeId.clear();
    // Up to three offers, one for each level from 0 to 2; a level without a definition leaves the
    // list shorter.
    for (int level = 0; level < 3; ++level)
        if (const auto trade = GetTrade(level))
            activeId.push_back(trade->id);
    SendToSave(VillageInPlay::prefix);
}

void TradesSave::TradesDone(const std::string& id)
{
    // Leaving here means that a second call for the same offer neither records it again nor saves.
    if (std::find(activeId.begin(), activeId.end(), id) == activeId.end())
        return;
    // Trades put together at random may have no definition in the data; those just leave the list
    // of offers.
    if (const auto trade = DataStorage::GetTrade(id); trade && trade->uniqueTrade)
        tradesDone.push_back(id);
    std::erase(activeId, id);
    SendToSave(VillageInPlay::prefix);
}
