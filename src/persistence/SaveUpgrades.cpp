#include "persistence/SaveUpgrades.h"

#include "data/GameSettings.h"
#include "engine/data/Json.h"
#include "persistence/InteractiveObjectSave.h"
#include "persistence/SaveObjectList.h"
#include "persistence/SaveReading.h"
#include "persistence/IslandRecords.h"

#include <set>

namespace
{
// A collection as the village reads it.
struct Layout
{
    const char* prefix;
    int units;   // how many records share a batch, in units of the tuning value
    int batches; // that are looked for
};
constexpr Layout villagerLayout{"villagers", 1, 20}, objectLayout{"intObjects", 5, 30}, graveLayout{"tombStones", 5, 20};

// Takes all items out of the batches of a collection; answers how many batches there were.
int TakeBatches(SaveData& data, const Layout& layout, std::vector<Json>& items)
{
    int batches = 0;
    for (int batch = 0; batch < layout.batches; ++batch)
        if (const auto stored = data.find(SaveBatches::BatchKey(layout.prefix, batch)); stored != data.end())
        {
            const Json list = Json::Parse(stored->second.GetString());
            items.insert(items.end(), list.Items().begin(), list.Items().end());
            data.erase(stored);
            batches = batch + 1;
        }
    return batches;
}

void PutBatches(SaveData& data, const Layout& layout, const std::vector<Json>& items, int oldBatches)
{
    const size_t size = static_cast<size_t>(GameSettings::villagerSaveBatchCount * layout.units);
    // Old batches that the new ones don't fill are emptied, or their records would come back as doubles.
    for (int batch = 0; batch == 0 || batch < oldBatches || static_cast<size_t>(batch) * size < items.size(); ++batch)
    {
        Json list = Json::List();
        for (size_t i = static_cast<size_t>(batch) * size; i < std::min(items.size(), (static_cast<size_t>(batch) + 1) * size); ++i)
            list.Add(items[i]);
        data[SaveBatches::BatchKey(layout.prefix, batch)] = SaveValue(list.Dump());
    }
}

void RenumberVillagers(SaveData& data)
{
    std::vector<Json> villagers;
    const int batches = TakeBatches(data, villagerLayout, villagers);
    for (size_t i = 0; i < villagers.size(); ++i)
        villagers[i].Set("listIndex", static_cast<int>(i));
    PutBatches(data, villagerLayout, villagers, batches);
}

void RenumberObjects(SaveData& data)
{
    std::vector<Json> texts;
    const int batches = TakeBatches(data, objectLayout, texts);
    std::set<std::string> ids;
    for (size_t i = 0; i < texts.size(); ++i)
    {
        const auto record = InteractiveObjectSave::CreateFromJson(texts[i].AsText());
        if (!record || !ids.insert(record->id).second)
            throw Json::Error("an island object without a name of its own");
        record->listIndex = static_cast<int>(i);
        texts[i] = record->ToJson();
    }
    PutBatches(data, objectLayout, texts, batches);
}

// Who played before there were tutorials needs none.
void DisableTutorials(SaveData& data)
{
    SaveList<std::string> flags(GameSettings::villagerSaveBatchCount * 6, "triggerOnces", false, data, 10);
    // An older form kept all flags under one key. The village reads it only while there is no other.
    std::vector<std::string> old;
    if (flags.Count() == 0 && SaveReading::Read(data, "triggerOnces", old))
        for (const std::string& flag : old)
            flags.Add(flag);
    if (!flags.Contains("TutorialDisable"))
        flags.Add("TutorialDisable");
    for (const auto& [key, value] : flags.FakeSave())
        data[key] = value;
}

// Changes the records as they are stored: today's record types don't know all that old ones hold.
void ChangeRecords(SaveData& data, const Layout& layout, const std::function<void(Json& record)>& change)
{
    for (int batch = 0; batch < layout.batches; ++batch)
    {
        const std::string key = SaveBatches::BatchKey(layout.prefix, batch);
        if (!data.contains(key))
            continue;
        Json list = Json::Parse(data[key].GetString());
        for (Json& record : list.Items())
            change(record);
        data[key] = SaveValue(list.Dump());
    }
}

void GiveUniqueIds(SaveData& data)
{
    int count = 0;
    ChangeRecords(data, villagerLayout, [&count](Json& villager) { villager.Set("uniqueId", count++); });
    IslandGenericSave island;
    island.Load("", data);
    island.nextValidUniqueId = count + 1;
    data["islandGenericSave"] = SaveValue(ToJson(island).Dump());
}

void JoinNames(SaveData& data)
{
    const auto join = [](Json& record) {
        std::string name = record["firstName"].AsText() + " " + record["lastName"].AsText();
        name.erase(name.find_last_not_of(' ') + 1);
        for (const char* old : {"name", "firstName", "lastName"})
            record.Remove(old);
        record.Set("name", name);
    };
    ChangeRecords(data, villagerLayout, join);
    ChangeRecords(data, graveLayout, join);
}

// What was on its way once was in nobody's record, and gone when the way was broken off. Used up at its source and not
// arrived at the yellow statue: it lies where it came from. (A lost filter's honeycomb hangs there again by itself.)
void ReturnLostThings(SaveData& data)
{
    std::map<std::string, Json> objects;
    ChangeRecords(data, objectLayout, [&objects](Json& text) {
        const Json record = Json::TryParse(text.AsText());
        objects[record["id"].AsText()] = record;
    });
    const auto has = [&objects](const char* object, const char* member) {
        const auto found = objects.find(object);
        return found != objects.end() && found->second[member].AsBool();
    };
    IslandGenericSave island;
    island.Load("", data);
    const auto wasFound = [&island](const char* prize) { return std::ranges::find(island.crackWinnings, prize) != island.crackWinnings.end(); };
    const bool isGoldLost = has("goldpan", "used") && !has("anvil", "hasGoldNuggets") && !has("yellowstatue", "partA");
    const bool isNecklaceLost = wasFound("necklacePart1") && wasFound("necklacePart2") && wasFound("necklacePart3") && !has("yellowstatue", "partB")
        && !has("labstorage", "necklacePart1") && !has("labstorage", "necklacePart2") && !has("labstorage", "necklacePart3");
    if (!isGoldLost && !isNecklaceLost)
        return;
    ChangeRecords(data, objectLayout, [&](Json& text) {
        Json record = Json::TryParse(text.AsText());
        const std::string& id = record["id"].AsText();
        if (id == "goldpan" && isGoldLost)
            record.Set("used", false);
        else if (id == "labstorage" && isNecklaceLost)
            for (const char* part : {"necklacePart1", "necklacePart2", "necklacePart3"})
                record.Set(part, true);
        else
            return;
        text = Json(record.Dump());
    });
}
}

std::span<const SaveUpgrade> SaveUpgrades()
{
    static constexpr SaveUpgrade upgrades[] = {
        {0, RenumberVillagers},
        {1, RenumberObjects},
        {2, DisableTutorials},
        {3, GiveUniqueIds},
        {4, JoinNames},
        {5, [](SaveData&) {}},
        {6, [](SaveData&) {}},
        {7, ReturnLostThings},
    };
    return upgrades;
}
