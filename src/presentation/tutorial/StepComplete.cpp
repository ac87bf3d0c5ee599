/*
 * Translates the designers' short texts into conditions and tells whether such a text is
 * understood. FromString and Knows go by the same table of words, so a new word needs one entry
 * there, besides its field in the struct and in IsEmpty. FromString passes over parts that it
 * can't use; Knows is the way to notice them.
 */
#include "presentation/tutorial/StepComplete.h"

#include "engine/text/PlainText.h"

using Tutorial::StepComplete;

namespace
{
// How near "pan" has to come when it has no readable number.
constexpr float nearEnough = 16;

struct Token
{
    std::string_view word;
    bool needsValue;
    // Gets an empty value when the word stands alone.
    void (*read)(StepComplete& condition, const std::string& value);
};
// Both flag words fill the same field, so the later one in a text wins. "time" with an unreadable
// number keeps the time it had, at first -1, which means none.
constexpr Token tokens[] = {
    {"flag", true, [](StepComplete& c, const std::string& value) { c.flag = value; c.flagOnce = true; }},
    {"flagretrig", true, [](StepComplete& c, const std::string& value) { c.flag = value; c.flagOnce = false; }},
    {"event", true, [](StepComplete& c, const std::string& value) { c.eventTrigger = value; }},
    {"time", true, [](StepComplete& c, const std::string& value) { c.time = ParseFraction(value).value_or(c.time); }},
    {"pan", false, [](StepComplete& c, const std::string& value) { c.pan = ParseFraction(value).value_or(nearEnough); }},
    {"dismiss", false, [](StepComplete& c, const std::string&) { c.dismiss = true; }},
    {"zoom", false, [](StepComplete& c, const std::string&) { c.zoom = true; }},
    {"menuclosed", false, [](StepComplete& c, const std::string&) { c.menuClosed = true; }},
    {"targetaquired", false, [](StepComplete& c, const std::string&) { c.targetAquired = true; }},
};
}

StepComplete StepComplete::FromString(const std::string& text)
{
    StepComplete condition;
    for (const std::string& part : SplitText(text, ','))
    {
        const std::vector<std::string> words = SplitText(part, ':');
        // Just one colon makes a value: "time:2" has one, while "flag:a:b" falls into three words
        // and is passed over.
        const bool hasValue = words.size() == 2;
        for (const Token& token : tokens)
            if (token.word == words[0] && (hasValue || !token.needsValue))
                token.read(condition, hasValue ? words[1] : "");
    }
    return condition;
}

bool StepComplete::Knows(const std::string& text)
{
    const std::vector<std::string> parts = SplitText(text, ',');
    // An empty text passes as a condition without words. Otherwise the word and the presence of
    // its value are tested, not whether the value can be read as a number.
    return text.empty() || std::ranges::all_of(parts, [](const std::string& part) {
        const std::vector<std::string> words = SplitText(part, ':');
        const auto token = std::ranges::find(tokens, words[0], &Token::word);
        return token != std::end(tokens) && (words.size() == 2 || !token->needsValue);
    });
}
