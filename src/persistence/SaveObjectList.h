/*
 * Keeps records in one vector and finds them by linear search, either by Key() or by the stored
 * listIndex. Loading fills the vector from the batches; later changes mark the index concerned and
 * then call Save, and the base class reads the records through Items and Write. SaveList builds on
 * this for plain values: it wraps each in an object whose key is its own index, so equal values
 * can stand side by side.
 */
#pragma once
#include "engine/core/Log.h"
#include "engine/data/Field.h"
#include "persistence/SaveBatches.h"

#include <memory>
#include <vector>

// Records in a list, found by a key of their own. A record T has `listIndex` and `Key()`.
template <class T, class K>
class SaveObjectList : public SaveBatches
{
public:
    using Record = std::shared_ptr<T>;

    explicit SaveObjectList(int batchCount = 10, std::string prefix = "", bool isPublic = false)
        : SaveBatches(batchCount, std::move(prefix), isPublic)
    {
    }
    // From the stored data. Of two records with one index the first stays.
    SaveObjectList(int batchCount, std::string prefix, bool isPublic, const SaveData& data, int batchCheckCount)
        : SaveBatches(batchCount, std::move(prefix), isPublic)
    {
        // Cleared by a record in the wrong batch or a repeated index. SaveAllRead follows after
        // the last batch, in this constructor's body, where the virtual Items and Write already
        // resolve to this class.
        bool isSound = true;
        ReadBatches(data, batchCheckCount, [&](const Json& list, int batch) {
            for (const Json& json : list.Items())
            {
                auto record = std::make_shared<T>();
                ReadFields(T::Fields(), json, record.get());
                isSound &= BelongsTo(record->listIndex, batch);
                // Only the index is compared: two records with different indices and the same key
                // both stay, and GetObject finds the first.
                if (HasIndex(record->listIndex))
                {
                    Log::Error("This index is already present! {} {}", record->listIndex, Prefix());
                    isSound = false;
                }
                else
                    m_objects.push_back(std::move(record));
            }
        });
        if (!isSound)
            SaveAllRead();
    }

    const std::vector<Record>& GetObjects() const { return m_objects; }
    int Count() const { return static_cast<int>(m_objects.size()); }
    // The position counts places in the vector, not listIndex: when the first of the indices 0, 1,
    // 2 is removed, At(0) gives the record with index 1, while GetForIndex(0) gives null.
    Record At(int position) const
    {
        if (position >= 0 && position < Count())
            return m_objects[static_cast<size_t>(position)];
        Log::Error("Out of range! index: {} count: {}", position, Count());
        return nullptr;
    }
    Record GetObject(const K& key) const
    {
        for (const Record& record : m_objects)
            if (record->Key() == key)
                return record;
        return nullptr;
    }
    bool HasObjectKey(const K& key) const { return GetObject(key) != nullptr; }
    Record GetForIndex(int index) const
    {
        for (const Record& record : m_objects)
            if (record->listIndex == index)
                return record;
        return nullptr;
    }
    bool HasIndex(int index) const { return GetForIndex(index) != nullptr; }

    // Adds the record, or puts it in the place of the one with its key. True when added.
    bool SetObject(Record record)
    {
        // The record must not be null, as it is dereferenced here and below without a check.
        for (Record& existing : m_objects)
            if (existing->Key() == record->Key())
            {
                record->listIndex = existing->listIndex;
                // Comes before the move, which leaves record empty.
                Mark(record->listIndex);
                existing = std::move(record);
                Save();
                return false;
            }
        // A SaveListObject arrives with -1 and gets its real index, and with it its key, only
        // here.
        record->listIndex = GetUnusedIndex();
        Mark(record->listIndex);
        m_objects.push_back(std::move(record));
        Save();
        return true;
    }
    bool RemoveObjectByKey(const K& key)
    {
        for (auto record = m_objects.begin(); record != m_objects.end(); ++record)
            if ((*record)->Key() == key)
            {
                // The index is read before erase, which can destroy the record and makes the
                // iterator invalid; hence also the return right after it.
                Mark((*record)->listIndex);
                m_objects.erase(record);
                Save();
                return true;
            }
        return false;
    }
    bool RemoveObject(const T& record) { return RemoveObjectByKey(record.Key()); }
    void Clear()
    {
        // Marking comes first, since the indices are known only from the records.
        for (const Record& record : m_objects)
            Mark(record->listIndex);
        m_objects.clear();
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
    // Uses the same field table as loading, so a member missing from T::Fields() is neither
    // written nor read back.
    Json Write(const void* record) const override { return WriteFields(T::Fields(), record); }

private:
    std::vector<Record> m_objects;
};

// A plain value in a list of its own.
template <class T>
struct SaveListObject
{
    int listIndex = -1;
    T value{};

    int Key() const { return listIndex; }
    static std::span<const Field> Fields()
    {
        // The index has to be stored too: without it each object would load with -1, and the
        // second would be dropped as a duplicate of the first.
        static constexpr Field fields[] = {FIELD(SaveListObject, "_i", listIndex), FIELD(SaveListObject, "_v", value)};
        return fields;
    }
};

// Plain values stored in batches: one-time flags, mostly.
template <class T>
class SaveList : private SaveObjectList<SaveListObject<T>, int>
{
    using Base = SaveObjectList<SaveListObject<T>, int>;

public:
    using Base::Base;
    using Base::BatchCount;
    using Base::Clear;
    using Base::Count;
    using Base::FakeSave;
    using Base::HadUnreadableBatch;
    using Base::Save;

    std::vector<T> GetObjects() const
    {
        std::vector<T> values;
        for (const auto& object : Base::GetObjects())
            values.push_back(object->value);
        return values;
    }
    void Add(const T& value)
    {
        auto object = std::make_shared<SaveListObject<T>>();
        object->value = value;
        // No stored value has the index -1, so this always adds.
        Base::SetObject(std::move(object));
    }
    // The saved index, not the position; -1 when absent.
    int IndexOf(const T& value) const
    {
        for (const auto& object : Base::GetObjects())
            if (object->value == value)
                return object->listIndex;
        return -1;
    }
    bool Contains(const T& value) const { return IndexOf(value) >= 0; }
    void Remove(const T& value)
    {
        // Takes away the first match only: after adding a value twice, one Remove still leaves
        // Contains true.
        if (const int index = IndexOf(value); index >= 0)
            Base::RemoveObjectByKey(index);
    }
};
