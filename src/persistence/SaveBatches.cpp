/*
 * Cuts a collection into batches by index, where the batch is the index divided by m_batchCount,
 * and writes the marked ones as JSON lists. The derived class supplies Items() and Write() and
 * calls Mark() for what changed; Save() takes the marks, builds the texts and hands them to
 * GameSave. On loading, ReadBatches() passes records one by one to a callback, and SaveAllRead()
 * rewrites what can't stay as it was. With an empty prefix nothing is written or read.
 */
#include "persistence/SaveBatches.h"

#include "engine/core/Log.h"
#include "engine/data/Json.h"
#include "persistence/GameSaveKeys.h"
#include "persistence/SaveController.h"

#include <algorithm>

std::string SaveBatches::BatchKey(const std::string& prefix, int batch)
{
    return fmt::format("{}_{:03}", prefix, batch);
}

// Gives the lowest free index: with 0, 1 and 3 in use it is 2, with 0 to 2 in use it is 3. Nothing
// is reserved, so the new item must appear in Items() before the next call.
int SaveBatches::GetUnusedIndex() const
{
    std::vector<bool> used;
    for (const Item& item : Items())
        if (item.index >= 0)
        {
            if (used.size() <= static_cast<size_t>(item.index))
                used.resize(static_cast<size_t>(item.index) + 1);
            used[static_cast<size_t>(item.index)] = true;
        }
    return static_cast<int>(std::find(used.begin(), used.end(), false) - used.begin());
}

void SaveBatches::Mark(int index)
{
    // A negative index means the item has no place in a batch.
    if (index < 0)
        return;
    if (m_needSave.size() <= static_cast<size_t>(index))
        m_needSave.resize(static_cast<size_t>(index) + 1);
    m_needSave[static_cast<size_t>(index)] = true;
}

std::vector<bool> SaveBatches::TakeMarkedBatches()
{
    std::vector<bool> batches;
    for (size_t index = 0; index < m_needSave.size(); ++index)
        if (m_needSave[index])
        {
            // With batches of 10, index 25 marks batch 2 and the result has three entries. Without
            // marks it stays empty, by which Save() knows there is nothing to do.
            const size_t batch = index / static_cast<size_t>(m_batchCount);
            batches.resize(std::max(batches.size(), batch + 1));
            batches[batch] = true;
        }
    m_needSave.assign(m_needSave.size(), false);
    return batches;
}

std::map<int, std::string> SaveBatches::Texts(const std::vector<bool>& batches) const
{
    std::map<int, std::vector<Item>> byBatch;
    // Without an entry for an emptied batch its old text would stay stored, and the removed
    // records would return with the next load.
    for (size_t batch = 0; batch < batches.size(); ++batch)
        if (batches[batch])
            byBatch[static_cast<int>(batch)]; // also when it holds nothing any more
    // The test for a negative index is needed because division rounds towards zero: -1 would land
    // in batch 0.
    for (const Item& item : Items())
        if (const auto found = byBatch.find(item.index / m_batchCount); item.index >= 0 && found != byBatch.end())
            found->second.push_back(item);
    std::map<int, std::string> texts;
    for (auto& [batch, items] : byBatch)
    {
        // The order of Items() must not show in the text, or an unchanged batch would look like a
        // changed one.
        std::sort(items.begin(), items.end(), [](const Item& a, const Item& b) { return a.index < b.index; });
        Json list = Json::List();
        for (const Item& item : items)
            list.Add(Write(item.record));
        texts[batch] = list.Dump();
    }
    return texts;
}

void SaveBatches::Save()
{
    // Taken before the prefix is looked at, so a collection that lives in memory sheds its marks
    // too.
    const std::vector<bool> batches = TakeMarkedBatches();
    if (m_prefix.empty() || batches.empty())
        return;
    for (const auto& [batch, text] : Texts(batches))
        GameSave::SendStringToSave(BatchKey(m_prefix, batch), text, m_public, false);
    if (!SaveController::IsSaving()) // records change all the time, and must put off no save that is due
        SaveController::SaveGame();
}

SaveData SaveBatches::FakeSave()
{
    SaveData data;
    // Counts the indexes ever marked as well as the present items, so that batches emptied at the
    // end still appear, as empty lists.
    int highest = static_cast<int>(m_needSave.size()) - 1;
    for (const Item& item : Items())
        highest = std::max(highest, item.index);
    m_needSave.assign(m_needSave.size(), false);
    if (m_prefix.empty() || highest < 0)
        return data;
    for (const auto& [batch, text] : Texts(std::vector<bool>(static_cast<size_t>(highest / m_batchCount) + 1, true)))
        data[BatchKey(m_prefix, batch)] = SaveValue(text, m_public);
    return data;
}

void SaveBatches::ReadBatches(const SaveData& data, int batchCheckCount, const std::function<void(const Json& list, int batch)>& read)
{
    for (int batch = 0; !m_prefix.empty(); ++batch)
    {
        const std::string key = BatchKey(m_prefix, batch);
        const auto stored = data.find(key);
        // With a batchCheckCount of 5, a missing 002 is skipped and a missing 005 ends the
        // reading; if 005 exists, it goes on to the first gap after it.
        if (stored == data.end() && batch >= batchCheckCount)
            return;
        if (stored == data.end())
            continue;
        m_batchesRead = batch + 1;
        const auto setAside = [&](const Json::Error& error) {
            Log::Error("{} can't be read and is set aside: {}", key, error.what());
            // Keeps the whole text of the batch, even when only one record in it failed.
            GameSave::SendStringToSave(key + "_unreadable", stored->second.GetString());
            m_hadUnreadableBatch = true;
        };
        try
        {
            Json list = Json::Parse(stored->second.GetString());
            if (!list.IsList())
                throw Json::Error("no list");
            for (Json& item : list.Items())
                try
                {
                    // Each record goes alone in a list of one, so an error thrown by the callback
                    // concerns that record only.
                    read(Json::List({std::move(item)}), batch);
                }
                catch (const Json::Error& error)
                {
                    setAside(error); // the others of the batch live on
                }
        }
        catch (const Json::Error& error)
        {
            setAside(error);
        }
    }
}

void SaveBatches::SaveAllRead()
{
    // One mark for each batch position that was read, even if no item belongs there now. Four
    // batches of 5 read into batches of 10 fill only 000 and 001; 002 and 003 are overwritten with
    // empty lists.
    for (int batch = 0; batch < m_batchesRead; ++batch)
        Mark(batch * m_batchCount);
    for (const Item& item : Items())
        Mark(item.index);
    Save();
}
