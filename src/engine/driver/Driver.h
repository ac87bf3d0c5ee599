#pragma once
#include "engine/data/Field.h"

#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

class SceneObject;

// The driver plays the game by a script, as a person would: docs/driver.md lists its commands. The
// engine knows objects and visible texts; each room of the game adds the words for what is its own,
// in one of its .cpp files:
//
//     [[maybe_unused]] static const bool toldToDriver =
//         Driver::Answer("screen", [](std::string_view) { return std::string(NameOf(GameController::Screen())); });
class Driver
{
public:
    // What `print WORD …`, `expect WORD …` and `until WORD …` are told; gets what follows the word.
    using Question = std::function<std::string(std::string_view argument)>;
    static bool Answer(std::string_view word, Question question);
    static std::string Ask(std::string_view what);

    // What `given WORD …` does, for scripts that begin later in the game than a player would. Gets what
    // follows the word.
    using Arrangement = std::function<void(std::string_view argument)>;
    static bool Given(std::string_view word, Arrangement arrangement);
    static void Arrange(std::string_view what);

    // A command that stands for several lines, in which "%" is what follows it.
    static bool Phrase(std::string_view command, std::string_view lines);
    static std::string_view FindPhrase(std::string_view command); // empty: no such command

    // For such words.
    // "huta progress" as "huta" and "progress"; nothing follows a single word.
    static std::pair<std::string_view, std::string_view> TakeWord(std::string_view words);
    static std::optional<double> AsNumber(std::string_view text);
    static double ToNumber(std::string_view text);
    static double ToSeconds(std::string_view text); // "90", "90s", "15m", "8h", "3d"
    // A member of a record from its text. A date may be told by how long it is before `now`: "-8h".
    static void SetMember(std::span<const Field> fields, void* record, std::string_view member, const std::string& value, DateTime now);

    // Objects that the game knows by other names than the scene does ("villager:0", "huta"). Asked in
    // no known order, so each answers only for its own names and none for all others.
    using Finder = std::function<SceneObject*(std::string_view name)>;
    static bool Find(Finder finder);
    // By the game's name or the scene's; none when there is no such active object.
    static SceneObject* FindObject(std::string_view name);

    // Texts that no label shows but a touch can reach, such as those of developers' windows. Where on the
    // screen it stands, or none.
    using TextFinder = std::function<std::optional<Vector2>(std::string_view text)>;
    static bool FindText(TextFinder finder);
    static std::optional<Vector2> PlaceOfText(std::string_view text);

    // Called when the game was saved and is about to end. What then goes wrong belongs into the log, as ever.
    static bool BeforeEnd(std::function<void()> check);
    static void CheckEnd();

    // A line of the report, only with -v.
    static void Tell(const std::string& text);
    static inline bool verbose = false;
    // A script plays: nothing may reach the player's desktop.
    static inline bool isPlaying = false;

    // Ends the script with what it found instead.
    struct Failure : std::runtime_error
    {
        using std::runtime_error::runtime_error;
    };
};
