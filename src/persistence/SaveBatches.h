#pragma once
#include "persistence/SaveValue.h"

#include <functional>
#include <string>
#include <vector>

class Json;

// Long collections are stored in batches of a fixed number of indexes, each under a key of its own
// ("villagers_003"). A change marks its index; saving writes only the batches with a mark. A
// collection without a prefix lives in memory alone.
class SaveBatches
{
public:
    SaveBatches(int batchCount, std::string prefix, bool isPublic)
        : m_batchCount(std::max(batchCount, 1)), m_prefix(std::move(prefix)), m_public(isPublic)
    {
    }
    virtual ~SaveBatches() = default;

    int BatchCount() const { return m_batchCount; }
    const std::string& Prefix() const { return m_prefix; }
    void Save();
    // The texts of all batches, without writing them; no mark remains.
    SaveData FakeSave();
    // A stored batch could not be read when this was loaded. It is kept under another key.
    bool HadUnreadableBatch() const { return m_hadUnreadableBatch; }

    static std::string BatchKey(const std::string& prefix, int batch);

protected:
    struct Item
    {
        int index;
        const void* record;
    };
    virtual std::vector<Item> Items() const = 0;
    virtual Json Write(const void* record) const = 0;

    int GetUnusedIndex() const;
    void Mark(int index);
    // The parsed lists of the stored batches, in order; an unreadable one is set aside and skipped. Gaps are
    // expected among the first `batchCheckCount`; what has grown beyond them is read up to its end.
    void ReadBatches(const SaveData& data, int batchCheckCount, const std::function<void(const Json& list, int batch)>& read);
    // Batches may have had another size when they were stored.
    bool BelongsTo(int index, int batch) const { return index / m_batchCount == batch; }
    // When they can't stay as they were read: all batches are written anew.
    void SaveAllRead();

private:
    std::map<int, std::string> Texts(const std::vector<bool>& batches) const;
    std::vector<bool> TakeMarkedBatches();

    int m_batchCount;
    std::string m_prefix;
    bool m_public;
    std::vector<bool> m_needSave; // by index
    int m_batchesRead = 0;
    bool m_hadUnreadableBatch = false;
};
