// Texts that the player sees, and small text tools.
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/data/Json.h"
#include "engine/text/Localisation.h"
#include "engine/text/PlainText.h"
#include "foundation/DebugTool.h"
#include "foundation/Utils.h"

#include <algorithm>
#include <cmath>

namespace
{
// Tables write a line break as backslash and n.
std::string BreakLines(std::string text)
{
    return ReplaceAll(std::move(text), "\\n", "\n");
}

const std::string& Lookup(std::string_view key)
{
    // Spaces at the end of a key don't count. For a key of spaces alone find_last_not_of gives
    // npos, and npos + 1 wraps to 0, so the key becomes empty.
    return Localisation::Translate(key.substr(0, key.find_last_not_of(' ') + 1));
}

std::string TwoDigits(int number)
{
    // Pads only: 5 becomes "05", while 100 stays "100".
    return fmt::format("{:02}", number);
}

char LowerLetter(char c)
{
    return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c;
}
}

// What has no text is shown as it is. Keys with an underscore are nobody's words, so one is missing.
static std::string AsItIs(std::string_view key)
{
    // A key such as "MENU_PLAY" is reported, a sentence with spaces is not.
    if (key.find('_') != key.npos && key.find(' ') == key.npos)
        Log::WarningOnce(fmt::format("there is no text {}", key));
    return std::string(key);
}

std::string Utils::Localize(std::string_view key)
{
    const std::string& text = Lookup(key);
    return text.empty() ? AsItIs(key) : BreakLines(text);
}

std::string Utils::Localize(std::string_view key, std::span<const std::string> replacements)
{
    // A copy, because the replacements are written into it while the table's text has to stay as
    // it is.
    std::string text = Lookup(key);
    if (text.empty())
        text = AsItIs(key);
    for (size_t i = 0; i < replacements.size(); ++i)
        text = ReplaceAll(std::move(text), fmt::format("[{}]", i), replacements[i]);
    // Comes last, so a backslash and n inside a replacement turn into a line break as well.
    return BreakLines(std::move(text));
}

std::string Utils::TryLocalize(std::string_view key, std::string_view noKeyText)
{
    // The key is looked up exactly as given, spaces included, and a missing one is not logged. The
    // substitute text is returned unchanged.
    const std::string& text = Localisation::Translate(key);
    return text.empty() ? std::string(noKeyText) : BreakLines(text);
}

bool Utils::CanLocalize(std::string_view key)
{
    return !Lookup(key).empty();
}

static void LetterToUpper(std::string& text, size_t at)
{
    // Works on UTF-8 bytes and keeps the length: é is C3 A9 and becomes C3 89. Left out are B7,
    // the division sign, and BF, ÿ, whose capital doesn't stand 32 before it.
    if (text[at] >= 'a' && text[at] <= 'z')
        text[at] = static_cast<char>(text[at] - 32);
    // The small Latin letters with accents stand 32 after the capital ones, in the second byte.
    else if (at + 1 < text.size() && text[at] == '\xC3' && static_cast<unsigned char>(text[at + 1]) >= 0xA0 && text[at + 1] != '\xB7'
        && text[at + 1] != '\xBF')
        text[at + 1] = static_cast<char>(text[at + 1] - 32);
}

std::string Utils::FirstLetterToUpper(std::string_view text)
{
    std::string result(text);
    if (!result.empty())
        LetterToUpper(result, 0);
    return result;
}

std::string Utils::ToUpper(std::string_view text)
{
    std::string result(text);
    // Visits the second byte of an accented letter too, which is harmless: it is neither a to z
    // nor C3.
    for (size_t i = 0; i < result.size(); ++i)
        LetterToUpper(result, i);
    return result;
}

std::string Utils::NumberFormat(int number)
{
    // Widened first, as the smallest int has no positive counterpart in 32 bits.
    std::string text = std::to_string(std::abs(static_cast<int64_t>(number)));
    // Goes from the right: "1234567" gets a comma at 4, then at 1, and becomes "1,234,567".
    // Stopping at 0 keeps "123" free of a leading comma.
    for (int at = static_cast<int>(text.size()) - 3; at > 0; at -= 3)
        text.insert(static_cast<size_t>(at), 1, ',');
    return number < 0 ? "-" + text : text;
}

std::string Utils::NumberFormat(float number)
{
    // Rounds to the nearest whole number, halves away from zero: 2.5 becomes "3".
    return NumberFormat(static_cast<int>(std::lround(number)));
}

std::string Utils::SecondsToMinutesString(int seconds)
{
    seconds = std::max(seconds, 0);
    // Seconds are [0] and minutes [1] in the translated text. Minutes don't roll over into hours:
    // 3725 gives "05" and "62".
    return Localize("Timer_Minutes", {TwoDigits(seconds % 60), std::to_string(seconds / 60)});
}

std::string Utils::SecondsToString(int seconds)
{
    seconds = std::max(seconds, 0);
    // For 93784 seconds the parts are 1 day, 2 hours, 3 minutes and 4 seconds. They are passed
    // smallest first, and only the largest goes without padding: "04", "03", "02", "1".
    const auto whole = [seconds](float unit) { return static_cast<int>(std::floor(static_cast<float>(seconds) / unit)); };
    const int minutes = whole(60.0f) % 60;
    const int hours = whole(3600.0f) % 24;
    const int days = whole(86400.0f);
    if (days >= 1)
        return Localize("Timer_Days", {TwoDigits(seconds % 60), TwoDigits(minutes), TwoDigits(hours), std::to_string(days)});
    if (hours >= 1)
        return Localize("Timer_Hours", {TwoDigits(seconds % 60), TwoDigits(minutes), std::to_string(hours)});
    return Localize("Timer_Minutes", {TwoDigits(seconds % 60), std::to_string(minutes)});
}

void Utils::TimeSpanConvert(TimeSpan span, int& days, int& hours, int& minutes, float& seconds)
{
    // Each total is cut to a whole number, then the larger units are taken off: 36 hours give 1
    // day and 36 - 24 = 12 hours. Seconds keep their fraction.
    days = static_cast<int>(span.TotalDays());
    hours = static_cast<int>(span.TotalHours()) - days * 24;
    minutes = static_cast<int>(span.TotalMinutes()) - days * 1440 - hours * 60;
    seconds = static_cast<float>(span.TotalSeconds() - days * 86400.0 - hours * 3600.0 - minutes * 60.0);
}

std::string Utils::ArrayToStringList(std::span<const std::string> list, std::string_view separator)
{
    return fmt::format("{}", fmt::join(list, separator));
}

int Utils::ToByte(float f)
{
    // Cuts instead of rounding: 0.5 gives 127, and only a full 1 reaches 255.
    return static_cast<int>(std::clamp(f, 0.0f, 1.0f) * 255);
}

std::string Utils::ToRGBHex(const Colour& colour)
{
    return fmt::format("#{:02X}{:02X}{:02X}", ToByte(colour.r), ToByte(colour.g), ToByte(colour.b));
}

std::string Utils::IntToRomanNumerals(int number)
{
    // Must stay in falling order with the pairs such as CM in between, since the loop takes the
    // largest that fits: 1994 becomes M, CM, XC, IV. Zero and negative numbers give an empty text.
    static constexpr std::pair<int, std::string_view> signs[] = {{1000, "M"}, {900, "CM"}, {500, "D"}, {400, "CD"}, {100, "C"},
        {90, "XC"}, {50, "L"}, {40, "XL"}, {10, "X"}, {9, "IX"}, {5, "V"}, {4, "IV"}, {1, "I"}};
    std::string text;
    for (const auto& [value, sign] : signs)
        for (; number >= value; number -= value)
            text += sign;
    return text;
}

// The language is for those who keep the list: a word offends in all of them.
std::span<const std::string_view> Utils::BadWords()
{
    // Kept for the whole run beside the words, which are mere views and own no text. While no
    // words have been found, the next call reads the file again.
    static Json list;
    static std::vector<std::string_view> words;
    if (words.empty())
    {
        list = Json::TryParse(Assets::Read("bundles/gameconfigs/badwords.json").value_or(""));
        for (const Json& record : list["RECORDS"].Items())
            words.push_back(record["word"].AsText());
    }
    return words;
}

bool Utils::PossiblyContainsBadWords(std::string_view name)
{
    // Lower case without spaces, so "B a D" reads "bad". Both forms are searched: collapsing finds
    // "baaad", but would lose listed words with double letters. The list itself is not converted,
    // so its words have to be in lower case and without spaces to match.
    std::string plain;
    std::string collapsed; // "aaab" as "ab"
    for (const char c : name)
        if (c != ' ')
        {
            plain += LowerLetter(c);
            if (collapsed.empty() || collapsed.back() != plain.back())
                collapsed += plain.back();
        }
    for (const std::string_view word : BadWords())
        if (plain.find(word) != plain.npos || collapsed.find(word) != collapsed.npos)
        {
            DebugTool::LogError("Found swear \"{}\"", word);
            return true;
        }
    return false;
}

std::string Utils::GetHierachy(const SceneObject& object, const SceneObject* parent)
{
    std::string path = object.name;
    if (&object == parent)
        return path;
    // Puts each ancestor in front and stops below the given parent: c in b in a, with a as parent,
    // gives "b/c". If the parent is null or no ancestor, the path starts at the root.
    for (const SceneObject* above = object.Parent(); above && above != parent; above = above->Parent())
        path = above->name + "/" + path;
    return path;
}
