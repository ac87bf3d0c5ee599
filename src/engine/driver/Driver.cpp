/*
 * Keeps what other code has registered for the script's words and looks it up when a command needs
 * it. Questions, arrangements and phrases lie in maps by their first word, while finders and end
 * checks lie in lists that are walked in order. Ask is the main path: it tries the registered
 * questions, then falls back to objects, whose members are read through their components' readings
 * and fields. Words, numbers, times and record members are parsed here too. What can't be answered
 * or parsed mostly ends as a Driver::Failure.
 */
#include "engine/driver/Driver.h"

#include "engine/core/Scenes.h"
#include "engine/time/Time.h"

#include <charconv>
#include <cstdio>

namespace
{
// Rooms register while the program's static objects are made.
std::map<std::string, Driver::Question, std::less<>>& Questions()
{
    // Made at the first call, not at program start, so a room in another .cpp file can register
    // whichever file's static objects come first.
    static std::map<std::string, Driver::Question, std::less<>> questions;
    return questions;
}

std::map<std::string, Driver::Arrangement, std::less<>>& Arrangements()
{
    static std::map<std::string, Driver::Arrangement, std::less<>> arrangements;
    return arrangements;
}

std::map<std::string, std::string, std::less<>>& Phrases()
{
    static std::map<std::string, std::string, std::less<>> phrases;
    return phrases;
}

std::vector<Driver::Finder>& Finders()
{
    static std::vector<Driver::Finder> finders;
    return finders;
}

std::vector<std::function<void()>>& EndChecks()
{
    static std::vector<std::function<void()>> checks;
    return checks;
}

std::vector<Driver::TextFinder>& TextFinders()
{
    static std::vector<Driver::TextFinder> finders;
    return finders;
}

// Texts stand without their quotes, so that a script compares what a person reads.
std::string Plain(const Json& value)
{
    return value.IsText() ? value.AsText() : value.Dump();
}

// What a component may be asked ("has rib"), or a member of it or of a record in it: "save.builder".
std::string ReadMember(const SceneObject& object, std::string_view path)
{
    if (path == "active")
        return "true"; // others are not found
    if (path == "position")
        return fmt::format("{:.0f},{:.0f}", object.Position().x, object.Position().y);
    // Readings come before fields and are compared with the whole path, blanks included. A reading
    // therefore hides a field of the same name.
    for (Component* component : object.Components())
        if (const Reading* reading = FindReading(component->Type().readings(), path))
            return Plain(reading->read(*component));
    const std::string_view word = path.substr(0, path.find('.'));
    for (const Component* component : object.Components())
        if (FindField(component->Type().fields(), word))
        {
            // The whole component becomes Json, then each turn goes one member deeper:
            // "save.builder" takes "save", cuts the path to "builder", finds no further dot and
            // returns that value.
            Json value = WriteFields(component->Type().fields(), component);
            while (true)
            {
                const size_t dot = path.find('.');
                value = Json(value[path.substr(0, dot)]);
                if (dot == std::string_view::npos)
                    return Plain(value);
                path.remove_prefix(dot + 1);
            }
        }
    throw Driver::Failure(fmt::format("{} has no member \"{}\"", object.name, word));
}

// "FoundMenu/Okay": what stands between the two may be left out.
SceneObject* FindBelow(const std::vector<SceneObject*>& objects, std::string_view path)
{
    // Searches depth first. For "FoundMenu/Okay", an object named FoundMenu is searched at any
    // depth for "Okay"; if that fails, its children are still tried with the full path, as another
    // FoundMenu may lie deeper.
    const size_t slash = path.find('/');
    for (SceneObject* object : objects)
    {
        // An inactive object hides everything below it as well.
        if (!object->IsActive() || !object->IsAlive())
            continue;
        if (object->name == path.substr(0, slash))
        {
            if (slash == path.npos)
                return object;
            if (SceneObject* found = FindBelow(object->Children(), path.substr(slash + 1)))
                return found;
        }
        if (SceneObject* found = FindBelow(object->Children(), path))
            return found;
    }
    return nullptr;
}

std::string AskObject(std::string_view argument)
{
    // A name with blanks stands in quotes.
    const bool quoted = argument.starts_with('"');
    // The search begins at 1 to pass the opening quote. In `"Big House" save.builder` the closing
    // quote is at 10, so the name is the 9 characters from 1, and the member begins at 12, after
    // quote and blank.
    const size_t end = argument.find(quoted ? '"' : ' ', 1);
    const SceneObject* object = Driver::FindObject(quoted ? argument.substr(1, end - 1) : argument.substr(0, end));
    const size_t member = argument.find_first_not_of("\" ", std::min(end, argument.size()));
    // A missing object is an answer, not a failure, even when a member was asked for, so a script
    // can expect "none".
    if (!object)
        return "none";
    return member == std::string_view::npos ? object->name : ReadMember(*object, argument.substr(member));
}
}

bool Driver::Answer(std::string_view word, Question question)
{
    // emplace keeps the first question for a word; a later one for the same word is dropped, and
    // the result is true all the same.
    Questions().emplace(word, std::move(question));
    return true;
}

std::string Driver::Ask(std::string_view what)
{
    const std::string_view word = what.substr(0, what.find(' '));
    // The min keeps substr within the text: "quits" has 5 characters, and starting at 6 would
    // throw std::out_of_range.
    const std::string_view argument = what.substr(std::min(what.size(), word.size() + 1));
    if (const auto found = Questions().find(word); found != Questions().end())
        return found->second(argument);
    // "villager:0 plan" asks the word "villager" for "0 plan".
    if (const size_t colon = word.find(':'); colon != word.npos)
        if (const auto found = Questions().find(word.substr(0, colon)); found != Questions().end())
            return found->second(what.substr(colon + 1));
    if (word == "object")
        return AskObject(argument);
    // The word was cut at the first blank, so an object whose name has blanks is reached through
    // "object" and quotes instead.
    if (FindObject(word))
        return AskObject(what);
    std::string known = "object";
    for (const auto& [other, question] : Questions())
        known += ", " + other;
    throw Failure(fmt::format("there is no object \"{}\", and nobody answers for this word; known are {}", word, known));
}

bool Driver::Given(std::string_view word, Arrangement arrangement)
{
    Arrangements().emplace(word, std::move(arrangement));
    return true;
}

void Driver::Arrange(std::string_view what)
{
    const std::string_view word = what.substr(0, what.find(' '));
    const auto found = Arrangements().find(word);
    if (found != Arrangements().end())
        return found->second(what.substr(std::min(what.size(), word.size() + 1)));
    std::string known;
    for (const auto& [other, arrangement] : Arrangements())
        known += (known.empty() ? "" : ", ") + other;
    throw Failure(fmt::format("nobody can arrange \"{}\"; known are {}", word, known));
}

bool Driver::Phrase(std::string_view command, std::string_view lines)
{
    Phrases().emplace(command, lines);
    return true;
}

std::string_view Driver::FindPhrase(std::string_view command)
{
    // The view points into the stored phrase. It stays valid because phrases are added but not
    // changed or erased.
    const auto found = Phrases().find(command);
    return found == Phrases().end() ? std::string_view() : found->second;
}

std::optional<double> Driver::AsNumber(std::string_view text)
{
    double value = 0;
    // The number must fill the whole text: "15m" stops at the "m" and gives none, as do an empty
    // text and a number out of range.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
}

std::pair<std::string_view, std::string_view> Driver::TakeWord(std::string_view words)
{
    // Without a blank, both positions are held at the text's end, so the second part is empty. Of
    // two blanks in a row, the second stays in the rest.
    const size_t blank = std::min(words.find(' '), words.size());
    return {words.substr(0, blank), words.substr(std::min(blank + 1, words.size()))};
}

double Driver::ToNumber(std::string_view text)
{
    if (const std::optional<double> number = AsNumber(text))
        return *number;
    throw Failure(fmt::format("\"{}\" is no number", text));
}

double Driver::ToSeconds(std::string_view text)
{
    // "15m" becomes 15 * 60 = 900. A text without a unit counts as seconds, and a unit alone fails
    // because no number is left before it.
    static constexpr std::pair<char, double> units[] = {{'s', 1}, {'m', 60}, {'h', 3600}, {'d', 86400}};
    for (const auto& [unit, seconds] : units)
        if (text.ends_with(unit))
            return ToNumber(text.substr(0, text.size() - 1)) * seconds;
    return ToNumber(text);
}

void Driver::SetMember(std::span<const Field> fields, void* record, std::string_view member, const std::string& value, DateTime now)
{
    const Field* field = FindField(fields, member);
    if (!field)
        throw Failure(fmt::format("the record has no \"{}\"", member));
    // Text that gives no Json value is passed on as a plain string, so a script needn't quote it.
    Json read = Json::TryParse(value);
    // "-8h" gives -28800 seconds, added to `now`. This comes after the parsing because it must
    // replace whatever a text such as "-90" was read as.
    if (field->kind->form == FieldKind::Form::Date && value.starts_with('-'))
        read = Json(now.AddSeconds(ToSeconds(value)).ToText());
    // Turns a problem that ReadFields reports into the end of the script, naming the member and
    // the text given.
    const ReadContext strict{nullptr, [&](std::string_view, std::string_view problem) {
                                 throw Failure(fmt::format("{} can't be \"{}\": {}", member, value, problem));
                             }};
    ReadFields(fields, Json::Object({{std::string(member), read.IsNull() ? Json(value) : read}}), record, strict);
}

bool Driver::Find(Finder finder)
{
    Finders().push_back(std::move(finder));
    return true;
}

SceneObject* Driver::FindObject(std::string_view name)
{
    // The game's own names win over those of the scene. The walk by path comes last, over the
    // roots of each scene.
    for (const Finder& finder : Finders())
        if (SceneObject* found = finder(name))
            return found;
    if (SceneObject* found = Scenes::FindObject(name))
        return found;
    for (Scene* scene : Scenes::All())
        if (SceneObject* found = FindBelow(scene->Roots(), name))
            return found;
    return nullptr;
}

bool Driver::FindText(TextFinder finder)
{
    TextFinders().push_back(std::move(finder));
    return true;
}

std::optional<Vector2> Driver::PlaceOfText(std::string_view text)
{
    for (const TextFinder& finder : TextFinders())
        if (const std::optional<Vector2> place = finder(text))
            return place;
    return std::nullopt;
}

bool Driver::BeforeEnd(std::function<void()> check)
{
    EndChecks().push_back(std::move(check));
    return true;
}

void Driver::CheckEnd()
{
    // A check that throws keeps those after it from running.
    for (const auto& check : EndChecks())
        check();
}

void Driver::Tell(const std::string& text)
{
    if (!verbose)
        return;
    std::printf("%8.2f  %s\n", Time::UnscaledRunning(), text.c_str());
    // Flushed at once, so that the line is out even if the game dies right after it.
    std::fflush(stdout);
}
