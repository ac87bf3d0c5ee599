/*
 * Holds key and item pairs in a plain vector and answers look-ups by walking it from the front, so
 * the first pair with a key wins. Get, Add and ContainsKey rest on Find, and both ways of removing
 * share RemoveFirst. A missing key in Get or Set, or a second Add, is logged as an error and
 * changes nothing. PlatformGameObject builds on it with keys that are sets of bits.
 */
#pragma once
#include "engine/data/Field.h"
#include "foundation/DebugTool.h"

#include <string>
#include <type_traits>
#include <vector>

// A small dictionary that keeps its order and is written as a list of pairs, so that scene files can
// hold it. Look-ups walk the list: it is meant for a few dozen entries.
template <class K, class T>
class TinyDictionary
{
public:
    struct Pair
    {
        K key{};
        T item{};
        static std::span<const Field> Fields()
        {
            static constexpr Field fields[] = {FIELD(Pair, "key", key), FIELD(Pair, "item", item)};
            return fields;
        }
    };
    std::vector<Pair> list;

    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {FIELD(TinyDictionary, "list", list)};
        return fields;
    }

    int Count() const { return static_cast<int>(list.size()); }
    bool ContainsKey(const K& key) const { return Find(key) != nullptr; }
    // The pointer leads into the list, so it holds only until an entry is added or removed. Null
    // means that the key is missing.
    const T* Find(const K& key) const
    {
        for (const Pair& pair : list)
            if (pair.key == key)
                return &pair.item;
        return nullptr;
    }
    // The type's neutral value for a missing key.
    T Get(const K& key) const
    {
        if (const T* item = Find(key))
            return *item;
        TellMissing(key);
        return T{};
    }
    // Changes existing entries only.
    void Set(const K& key, const T& item)
    {
        // There is no stop at the first hit: the list is public, and should a key stand in it
        // twice, both entries change.
        bool found = false;
        for (Pair& pair : list)
            if (pair.key == key)
            {
                pair.item = item;
                found = true;
            }
        if (!found)
            TellMissing(key);
    }
    void Add(const K& key, const T& item)
    {
        if (ContainsKey(key))
            DebugTool::LogError("Item already present!");
        else
            list.push_back({key, item});
    }
    void Remove(const T& item) { RemoveFirst([&](const Pair& pair) { return pair.item == item; }); }
    void RemoveKey(const std::string& key)
    {
        if constexpr (std::is_same_v<K, std::string>)
            RemoveFirst([&](const Pair& pair) { return pair.key == key; });
    }
    // A copy, so the caller may change the dictionary while walking the keys.
    std::vector<K> Keys() const
    {
        std::vector<K> keys;
        for (const Pair& pair : list)
            keys.push_back(pair.key);
        return keys;
    }
    void Clear() { list.clear(); }

private:
    template <class Test>
    void RemoveFirst(Test test)
    {
        // Has to leave right after erase, which makes the iterator invalid. Later matches stay.
        for (auto pair = list.begin(); pair != list.end(); ++pair)
            if (test(*pair))
            {
                list.erase(pair);
                return;
            }
    }
    static void TellMissing(const K& key)
    {
        if constexpr (std::is_same_v<K, std::string>)
            DebugTool::LogError("Key not present! {}", key);
        else
            DebugTool::LogError("Key not present! {}", static_cast<int>(key));
    }
};

// Each value is a bit of its own, so one key can join several: 24 is iOS and Android.
enum class PlatformEnumFlags : int
{
    Windows = 1,
    OSX = 2,
    Linux = 4,
    iOS = 8,
    Android = 16,
    WebGL = 32,
    Windows10 = 64,
    Amazon = 128
};

// Object templates by platform; a key may stand for several.
class PlatformGameObject : public TinyDictionary<PlatformEnumFlags, std::string>
{
public:
    // Compares bits, where Find wants the whole key: asked for Android (16), an entry with key 24
    // fits, since 24 & 16 is not 0. The first fit in list order wins, so narrow keys must stand
    // before broad ones.
    std::string GetForPlatform(PlatformEnumFlags platform, const std::string& defaultObject = {}) const
    {
        for (const Pair& pair : list)
            if (static_cast<int>(pair.key) & static_cast<int>(platform))
                return pair.item;
        return defaultObject;
    }
    // Content lists its platforms by this value, also here.
    static PlatformEnumFlags GetCurrentPlatform() { return PlatformEnumFlags::Android; }
};

using StringColor = TinyDictionary<std::string, Colour>;
using StringInt = TinyDictionary<std::string, int>;
using StringString = TinyDictionary<std::string, std::string>;
