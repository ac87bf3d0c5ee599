/*
 * Turns JSON text into a tree of values, gives lenient access to it and writes it back as text.
 * Parse lets the library's reader drive Builder, which keeps a stack of open lists and objects and
 * hands each finished one to its parent. Dump goes the other way through the recursive Write.
 * Lookups by index or key that find nothing answer the shared nullValue, so they can be chained
 * without tests, while At and Set create a missing member.
 */
#include "engine/data/Json.h"

#include <charconv>
#include <cmath>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace
{
const Json nullValue;

// Builds our value from the events of the library's reader, which knows all the odd corners of
// numbers, escapes and broken input.
class Builder : public nlohmann::json_sax<nlohmann::json>
{
public:
    Json result;

    bool null() override { return Put({}); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(number_integer_t value) override { return Put(static_cast<int64_t>(value)); }
    bool number_unsigned(number_unsigned_t value) override
    {
        // Our whole numbers are signed 64-bit, so 9223372036854775807 stays whole and
        // 9223372036854775808 becomes a double.
        if (value > static_cast<uint64_t>(std::numeric_limits<int64_t>::max()))
            return Put(static_cast<double>(value));
        return Put(static_cast<int64_t>(value));
    }
    bool number_float(number_float_t value, const string_t&) override { return Put(value); }
    bool string(string_t& value) override { return Put(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(std::size_t) override { return Open(Json::Object()); }
    bool start_array(std::size_t) override { return Open(Json::List()); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    bool key(string_t& value) override
    {
        m_keys.back() = std::move(value);
        return true;
    }
    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception& error) override
    {
        const std::string_view text = error.what();
        // Cuts off the library's prefix in square brackets. A text without "parse error", such as
        // the one for a number out of range, is kept in full.
        const size_t start = text.find("parse error");
        throw Json::Error(std::string(start == text.npos ? text : text.substr(start)));
    }

private:
    // A value in an object takes the key that waits in the top slot of m_keys. That stack grows
    // and shrinks with m_open, so in {"a":[1]} the "a" stays in the object's slot while the list
    // is open.
    bool Put(Json value)
    {
        if (m_open.empty())
            result = std::move(value);
        else if (m_open.back().IsList())
            m_open.back().Items().push_back(std::move(value));
        else
            m_open.back().Members().emplace_back(std::move(m_keys.back()), std::move(value));
        return true;
    }
    bool Open(Json value)
    {
        // Tested before the push, so 201 levels may be open and the next one throws. For parsed
        // values this also bounds the recursion of Write and of the comparison.
        if (m_open.size() > 200)
            throw Json::Error("nested too deeply");
        m_open.push_back(std::move(value));
        m_keys.emplace_back();
        return true;
    }
    bool Close()
    {
        Json value = std::move(m_open.back());
        m_open.pop_back();
        m_keys.pop_back();
        return Put(std::move(value));
    }

    std::vector<Json> m_open;
    std::vector<std::string> m_keys;
};

// The type matters to the shortest digits: the float 0.1f gives "0.1", but widened to a double it
// would give "0.10000000149011612".
template <class Number>
std::string Shortest(Number value)
{
    if (!std::isfinite(value))
        return "0.0"; // JSON has no word for these
    char buffer[64];
    const auto [end, error] = std::to_chars(buffer, buffer + sizeof buffer, value);
    std::string text(buffer, end);
    // A 2 comes out as "2" and gets ".0", so that Parse reads it as Double and not as Whole.
    // "1e+30" stays as it is.
    if (text.find_first_of(".e") == text.npos)
        text += ".0";
    return text;
}
}

std::string FloatToText(float value)
{
    return Shortest(value);
}

std::string QuoteJson(std::string_view text)
{
    std::string out = "\"";
    for (const char c : text)
        switch (c)
        {
        case '"': out += "\\\""; break;
        case '\\': out += "\\\\"; break;
        case '\n': out += "\\n"; break;
        case '\r': out += "\\r"; break;
        case '\t': out += "\\t"; break;
        default:
            if (static_cast<unsigned char>(c) < 0x20)
                out += fmt::format("\\u{:04x}", static_cast<int>(c));
            else
                out += c;
        }
    return out += '"';
}

Json Json::List(std::vector<Json> items)
{
    Json json;
    json.m_kind = Kind::List;
    json.m_items = std::move(items);
    return json;
}

Json Json::Object(std::vector<Member> members)
{
    Json json;
    json.m_kind = Kind::Object;
    json.m_members = std::move(members);
    return json;
}

Json Json::Parse(std::string_view text)
{
    // Files from some editors begin with a byte order mark.
    if (text.starts_with("\xEF\xBB\xBF"))
        text.remove_prefix(3);
    Builder builder;
    nlohmann::json::sax_parse(text.begin(), text.end(), &builder);
    return std::move(builder.result);
}

Json Json::TryParse(std::string_view text)
{
    try
    {
        return Parse(text);
    }
    catch (const Error&)
    {
        return {};
    }
}

bool Json::AsBool(bool fallback) const
{
    return m_kind == Kind::Bool ? m_whole != 0 : fallback;
}

int Json::AsInt(int fallback) const
{
    // Values beyond the range stop at its ends: 3000000000 gives 2147483647.
    return static_cast<int>(std::clamp<int64_t>(AsWhole(fallback), std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

int64_t Json::AsWhole(int64_t fallback) const
{
    if (m_kind == Kind::Whole)
        return m_whole;
    // The bound lies just under 2^63, since casting a larger double is undefined. NaN fails the
    // test too and gives the fallback. Fractions are cut off: -2.7 gives -2.
    if (m_kind == Kind::Float || m_kind == Kind::Double)
        return std::abs(m_number) < 9.2e18 ? static_cast<int64_t>(m_number) : fallback;
    return fallback;
}

float Json::AsFloat(float fallback) const
{
    return static_cast<float>(AsDouble(fallback));
}

double Json::AsDouble(double fallback) const
{
    if (m_kind == Kind::Whole)
        return static_cast<double>(m_whole);
    return m_kind == Kind::Float || m_kind == Kind::Double ? m_number : fallback;
}

const std::string& Json::AsText() const&
{
    return m_text;
}

std::string Json::AsText(std::string_view fallback) const
{
    return m_kind == Kind::Text ? m_text : std::string(fallback);
}

// An index of -1 through the int overload becomes a huge size_t and so gives null as well.
const Json& Json::operator[](size_t index) const&
{
    return index < m_items.size() ? m_items[index] : nullValue;
}

const Json& Json::operator[](std::string_view key) const&
{
    const Json* found = Find(key);
    return found ? *found : nullValue;
}

// Goes through the members in order, so the first of several equal keys counts. Builder keeps
// duplicates from the text; Remove takes them all out.
const Json* Json::Find(std::string_view key) const
{
    for (const Member& member : m_members)
        if (member.first == key)
            return &member.second;
    return nullptr;
}

Json* Json::Find(std::string_view key)
{
    return const_cast<Json*>(std::as_const(*this).Find(key));
}

Json& Json::Add(Json item)
{
    if (m_kind == Kind::Null)
        m_kind = Kind::List;
    m_items.push_back(std::move(item));
    return m_items.back();
}

Json& Json::Set(std::string_view key, Json value)
{
    return At(key) = std::move(value);
}

// A new member may move the others in memory, so a reference from here must not be kept across a
// later At or Set that adds one.
Json& Json::At(std::string_view key)
{
    if (m_kind == Kind::Null)
        m_kind = Kind::Object;
    if (Json* found = Find(key))
        return *found;
    return m_members.emplace_back(std::string(key), Json()).second;
}

bool Json::Remove(std::string_view key)
{
    return std::erase_if(m_members, [key](const Member& member) { return member.first == key; }) > 0;
}

bool Json::operator==(const Json& other) const
{
    // Numbers compare by value across kinds, so 1 equals 1.0. Two whole ones are compared as
    // integers, since doubles can't tell 9007199254740993 from 9007199254740992.
    if (IsNumber() && other.IsNumber())
        return m_kind == Kind::Whole && other.m_kind == Kind::Whole ? m_whole == other.m_whole : AsDouble() == other.AsDouble();
    return m_kind == other.m_kind && (m_kind != Kind::Bool || m_whole == other.m_whole) && m_text == other.m_text
        && m_items == other.m_items && m_members == other.m_members;
}

std::string Json::Dump(int indent) const
{
    std::string out;
    Write(out, indent, 0);
    return out;
}

void Json::Write(std::string& out, int indent, int depth) const
{
    // Does nothing for a negative indent; 0 breaks lines without blanks. With 2, the 1 in
    // {"a":[1]} stands at level 2, after four blanks.
    const auto line = [&](int level) {
        if (indent >= 0)
            out.append("\n").append(static_cast<size_t>(indent * level), ' ');
    };
    switch (m_kind)
    {
    case Kind::Null: out += "null"; break;
    case Kind::Bool: out += m_whole ? "true" : "false"; break;
    case Kind::Whole: out += std::to_string(m_whole); break;
    case Kind::Float: out += FloatToText(static_cast<float>(m_number)); break;
    case Kind::Double: out += Shortest(m_number); break;
    case Kind::Text: out += QuoteJson(m_text); break;
    case Kind::List:
        out += '[';
        for (size_t i = 0; i < m_items.size(); ++i)
        {
            if (i)
                out += ',';
            line(depth + 1);
            m_items[i].Write(out, indent, depth + 1);
        }
        if (!m_items.empty())
            line(depth);
        out += ']';
        break;
    case Kind::Object:
        out += '{';
        for (size_t i = 0; i < m_members.size(); ++i)
        {
            if (i)
                out += ',';
            line(depth + 1);
            out += QuoteJson(m_members[i].first);
            out += indent >= 0 ? ": " : ":";
            m_members[i].second.Write(out, indent, depth + 1);
        }
        if (!m_members.empty())
            line(depth);
        out += '}';
        break;
    }
}
