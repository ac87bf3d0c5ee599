#pragma once
#include "foundation/TinyDictionary.h"

#include <memory>

// Named values of a few types, each kept as text with a tag for its type. The island's map file
// describes its tile types this way.
class Metadata
{
public:
    enum class Type
    {
        String = 0,
        Int = 1,
        Float = 2,
        Bool = 3,
        Color = 4
    };

    // The getters look at the text alone: an integer kept as text reads back as an integer.
    struct Value
    {
        std::string Item;
        Type type = Type::String;

        Value() = default;
        template <class T>
        explicit Value(const T& value)
        {
            Set(value);
        }
        void Set(const std::string& value);
        void Set(const char* value) { Set(std::string(value)); }
        void Set(int value);
        void Set(float value);
        void Set(bool value);
        void Set(const Colour& value);
        const std::string& GetString() const { return Item; }
        int GetInt() const;
        float GetFloat() const;
        bool GetBool() const;
        Colour GetColor() const;
        bool operator==(const Value&) const = default;
        static std::span<const Field> Fields();
    };
    using ValueRef = std::shared_ptr<Value>;

    TinyDictionary<std::string, ValueRef> m_values;

    static std::span<const Field> Fields();
    template <class T>
    void SetKey(const std::string& key, const T& value)
    {
        if (const ValueRef* existing = m_values.Find(key))
            (*existing)->Set(value);
        else
            m_values.Add(key, std::make_shared<Value>(value));
    }
    bool ContainsKey(const std::string& key) const { return m_values.ContainsKey(key); }
    ValueRef GetValue(const std::string& key) const
    {
        const ValueRef* value = m_values.Find(key);
        return value ? *value : nullptr;
    }
    void SetValue(const std::string& key, ValueRef value)
    {
        ContainsKey(key) ? m_values.Set(key, std::move(value)) : m_values.Add(key, std::move(value));
    }
    void RemoveKey(const std::string& key) { m_values.RemoveKey(key); }
    void Clear() { m_values.Clear(); }
    std::vector<std::string> GetKeys() const { return m_values.Keys(); }
};
