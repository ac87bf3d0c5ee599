#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// One JSON value. Members keep their order; 32-bit floats keep their short form ("0.1", "2.0").
class Json
{
public:
    enum class Kind
    {
        Null,
        Bool,
        Whole,
        Float,
        Double,
        Text,
        List,
        Object
    };
    using Member = std::pair<std::string, Json>;

    struct Error : std::runtime_error
    {
        using std::runtime_error::runtime_error;
    };

    Json() = default;
    Json(std::nullptr_t) {}
    Json(bool value) : m_kind(Kind::Bool), m_whole(value) {}
    Json(int value) : m_kind(Kind::Whole), m_whole(value) {}
    Json(int64_t value) : m_kind(Kind::Whole), m_whole(value) {}
    Json(float value) : m_kind(Kind::Float), m_number(value) {}
    Json(double value) : m_kind(Kind::Double), m_number(value) {}
    Json(const char* value) : m_kind(Kind::Text), m_text(value) {}
    Json(std::string_view value) : m_kind(Kind::Text), m_text(value) {}
    Json(std::string value) : m_kind(Kind::Text), m_text(std::move(value)) {}
    static Json List(std::vector<Json> items = {});
    static Json Object(std::vector<Member> members = {});

    // Throws Error with line and column.
    static Json Parse(std::string_view text);
    // Answers null for text that can't be read.
    static Json TryParse(std::string_view text);
    // Without indent: one line without blanks.
    std::string Dump(int indent = -1) const;

    Kind GetKind() const { return m_kind; }
    bool IsNull() const { return m_kind == Kind::Null; }
    bool IsText() const { return m_kind == Kind::Text; }
    bool IsNumber() const { return m_kind >= Kind::Whole && m_kind <= Kind::Double; }
    bool IsBool() const { return m_kind == Kind::Bool; }
    bool IsList() const { return m_kind == Kind::List; }
    bool IsObject() const { return m_kind == Kind::Object; }

    // These never fail: another kind gives the fallback. Numbers convert into each other.
    bool AsBool(bool fallback = false) const;
    int AsInt(int fallback = 0) const;
    int64_t AsWhole(int64_t fallback = 0) const;
    float AsFloat(float fallback = 0) const;
    double AsDouble(double fallback = 0) const;
    const std::string& AsText() const&; // "" for another kind
    std::string AsText(std::string_view fallback) const;

    // Lists and objects; of another kind they are empty.
    size_t Size() const { return m_kind == Kind::List ? m_items.size() : m_members.size(); }
    const std::vector<Json>& Items() const& { return m_items; }
    std::vector<Json>& Items() & { return m_items; }
    const std::vector<Member>& Members() const& { return m_members; }
    std::vector<Member>& Members() & { return m_members; }
    const Json& operator[](size_t index) const&;
    const Json& operator[](int index) const& { return (*this)[static_cast<size_t>(index)]; }
    const Json& operator[](std::string_view key) const&; // null when absent
    const Json& operator[](const char* key) const& { return (*this)[std::string_view(key)]; }
    // Of a passing value they answer values, so that `for (… : Json::Parse(text)["rows"].Items())` is sound.
    std::string AsText() && { return std::as_const(*this).AsText(); }
    std::vector<Json> Items() && { return std::move(m_items); }
    std::vector<Member> Members() && { return std::move(m_members); }
    Json operator[](size_t index) && { return std::as_const(*this)[index]; }
    Json operator[](int index) && { return std::as_const(*this)[index]; }
    Json operator[](std::string_view key) && { return std::as_const(*this)[key]; }
    Json operator[](const char* key) && { return std::as_const(*this)[key]; }
    const Json* Find(std::string_view key) const;
    Json* Find(std::string_view key);
    bool Has(std::string_view key) const { return Find(key) != nullptr; }

    // Null turns into a list or an object by its first use as one.
    Json& Add(Json item);
    Json& Set(std::string_view key, Json value);
    // The member, made (null) if it is absent.
    Json& At(std::string_view key);
    bool Remove(std::string_view key);

    bool operator==(const Json& other) const;

private:
    void Write(std::string& out, int indent, int depth) const;

    Kind m_kind = Kind::Null;
    union
    {
        int64_t m_whole = 0;
        double m_number;
    };
    std::string m_text;
    std::vector<Json> m_items;
    std::vector<Member> m_members;
};

// The shortest text that reads back as the same 32-bit float; whole numbers end in ".0".
std::string FloatToText(float value);
// A JSON text in quotes.
std::string QuoteJson(std::string_view text);
