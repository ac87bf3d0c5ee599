#include "engine/text/PlainText.h"

#include <charconv>
#include <cmath>

namespace
{
std::string_view Trimmed(std::string_view text)
{
    constexpr std::string_view white = " \t\r\n\v\f";
    const size_t first = text.find_first_not_of(white);
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(white) + 1 - first);
}

template <class Number>
std::optional<Number> ParseNumber(std::string_view text)
{
    text = Trimmed(text);
    if (text.starts_with('+') && !text.starts_with("+-"))
        text.remove_prefix(1);
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || text.empty())
        return std::nullopt;
    return number;
}
}

std::vector<std::string> SplitText(std::string_view text, char separator)
{
    std::vector<std::string> pieces;
    for (size_t start = 0;;)
    {
        const size_t end = text.find(separator, start);
        pieces.emplace_back(text.substr(start, end - start));
        if (end == text.npos)
            return pieces;
        start = end + 1;
    }
}

std::vector<std::string> SplitWords(std::string_view text, char separator)
{
    std::vector<std::string> pieces = SplitText(text, separator);
    std::erase(pieces, "");
    return pieces;
}

std::string ReplaceAll(std::string text, std::string_view what, std::string_view with)
{
    for (size_t at = text.find(what); at != text.npos; at = text.find(what, at + with.size()))
        text.replace(at, what.size(), with);
    return text;
}

std::string ToLower(std::string_view text)
{
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z')
            c = static_cast<char>(c + 32);
    return lower;
}

std::optional<int> ParseWhole(std::string_view text)
{
    return ParseNumber<int>(text);
}

std::optional<float> ParseFraction(std::string_view text)
{
    const std::optional<float> number = ParseNumber<float>(text);
    return number && std::isfinite(*number) ? number : std::nullopt;
}

std::optional<bool> ParseFlag(std::string_view text)
{
    const std::string word = ToLower(Trimmed(text));
    if (word == "true" || word == "false")
        return word == "true";
    return std::nullopt;
}
