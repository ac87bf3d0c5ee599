/*
 * Keeps records in a vector for their order and in a hash map for lookup, both sharing ownership
 * of the same objects. The loading constructor fills them from the stored batches; later
 * SetObject, the removals and Clear mark the list indices they touch and then call Save. The base
 * class reaches the records through Items and Write, which pass them on as untyped pointers.
 */
#pragma once
#include "engine/core/Log.h"
#include "persistence/SaveBatches.h"
#include "engine/data/Json.h"

#include <memory>
#include <unordered_map>
#include <vector>

// Records found by their identifier, in the order in which they came. Each is stored as a text of its
// own inside its batch, so that it can choose its form. A record T has `listIndex`, `Key()`,
// `ToJson()` and the static `CreateFromJson`.
template <class K, class T>
class SaveObjectDictionary : public SaveBatches
{
public:
    using Record = std::shared_ptr<T>;

    explicit SaveObjectDictionary(int batchCount = 10, std::string prefix = "", bool isPublic = false)
        : SaveBatches(batchCount, std::move(prefix), isPublic)
    {
    }
    SaveObjectDictionary(int batchCount, std::string prefix, bool isPublic, const SaveData& data, int batchCheckCount)
        : SaveBatches(batchCount, std::move(prefix), isPublic)
    {
        // Cleared by a record in the wrong batch, which is still kept, or by a repeated key.
        // Saving waits until all batches are read and the collection is complete.
        bool isSound = true;
        ReadBatches(data, batchCheckCount, [&](const Json& list, int batch) {
            for (const Json& text : list.Items())
            {
                const Record record = T::CreateFromJson(text.AsText());
                if (!record)
                    continue;
                isSound &= BelongsTo(record->listIndex, batch);
                if (HasObjectKey(record->Key()))
                {
                    Log::Error("Trying to add \"{}\" when it's already present. save prefix:\"{}\"", record->Key(), Prefix());
                    isSound = false;
                }
                else
                    Insert(record);
            }
        });
        if (!isSound)
            SaveAllRead();
    }

    const std::vector<Record>& GetObjects() const { return m_objects; }
    int Count() const { return static_cast<int>(m_objects.size()); }
    Record GetObject(const K& id) const
    {
        const auto found = m_byKey.find(id);
        return found == m_byKey.end() ? nullptr : found->second;
    }
    bool HasObjectKey(const K& id) const { return m_byKey.contains(id); }
    std::vector<K> GetObjectKeys() const
    {
        std::vector<K> keys;
        for (const Record& record : m_objects)
            keys.push_back(record->Key());
        return keys;
    }

    // Adds the record, or puts it in the place of the one with its identifier. True when added.
    bool SetObject(const Record& record)
    {
        if (!record)
        {
            Log::Error("Cannot set null object");
            return false;
        }
        const Record old = GetObject(record->Key());
        if (old)
        {
            // The new record takes over the old index, so one Mark is enough: what replaces the
            // record at index 12 is at 12 again.
            record->listIndex = old->listIndex;
            *std::find(m_objects.begin(), m_objects.end(), old) = record;
            m_byKey[record->Key()] = record;
        }
        else
        {
            // Asked for before Insert, so that an index the record brought along is not yet among
            // Items().
            record->listIndex = GetUnusedIndex();
            Insert(record);
        }
        Mark(record->listIndex);
        Save();
        return !old;
    }
    bool RemoveObjectByKey(const K& id)
    {
        // This copy keeps the record alive to the end, even if id refers to a member of it: the
        // map still needs id after the list has let go.
        const Record record = GetObject(id);
        if (!record)
            return false;
        Mark(record->listIndex);
        std::erase(m_objects, record);
        m_byKey.erase(id);
        Save();
        return true;
    }
    bool RemoveObject(const T& record) { return RemoveObjectByKey(record.Key()); }
    void Clear()
    {
        for (const Record& record : m_objects)
            Mark(record->listIndex);
        m_objects.clear();
        m_byKey.clear();
        Save();
    }

protected:
    std::vector<Item> Items() const override
    {
        std::vector<Item> items;
        items.reserve(m_objects.size());
        for (const Record& record : m_objects)
            items.push_back({record->listIndex, record.get()});
        return items;
    }
    Json Write(const void* record) const override { return static_cast<const T*>(record)->ToJson(); }

private:
    // The key must not be present yet, or the list would hold two records and the map only the
    // later one.
    void Insert(const Record& record)
    {
        m_objects.push_back(record);
        m_byKey[record->Key()] = record;
    }

    std::vector<Record> m_objects;
    // Keys are copied on insertion, so a record's Key() must not change while it is stored here.
    std::unordered_map<K, Record> m_byKey;
};
