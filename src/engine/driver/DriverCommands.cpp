// The words of a script, each with the operation that carries it out.
#include "engine/app/DataFolder.h"
#include "engine/assets/Assets.h"
#include "engine/core/Random.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Graphics.h"
#include "engine/driver/Driver.h"
#include "engine/driver/DriverScript.h"
#include "engine/driver/DriverTargets.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <malloc.h>

#ifdef __SANITIZE_ADDRESS__
// Its header isn't everywhere where the sanitizer is.
extern "C" size_t __sanitizer_get_current_allocated_bytes();
#endif

namespace
{
std::string Unquoted(std::string text)
{
    return text.size() > 1 && text.front() == '"' && text.back() == '"' ? text.substr(1, text.size() - 2) : text;
}

// "currency FD >= 5" or, without a sign, "screen MENU".
struct Condition
{
    std::string what, sign, value;

    static Condition Read(std::vector<std::string> words)
    {
        static constexpr std::string_view signs[] = {"=", "!=", "<", "<=", ">", ">="};
        const auto sign = std::find_if(words.begin() + 1, words.end(),
            [](const std::string& word) { return std::find(std::begin(signs), std::end(signs), word) != std::end(signs); });
        const auto value = sign == words.end() ? words.end() - 1 : sign + 1;
        if (value == words.end() || value == words.begin())
            throw Driver::Failure("there is nothing to compare with");
        return {fmt::format("{}", fmt::join(words.begin(), sign == words.end() ? value : sign, " ")),
            sign == words.end() ? "=" : *sign, Unquoted(fmt::format("{}", fmt::join(value, words.end(), " ")))};
    }

    bool HoldsFor(const std::string& found) const
    {
        const std::optional<double> a = Driver::AsNumber(found), b = Driver::AsNumber(value);
        const auto order = a && b ? *a <=> *b : std::partial_ordering(found <=> value);
        return sign == "=" ? order == 0 : sign == "!=" ? order != 0
            : sign == "<"                              ? order < 0
            : sign == "<="                             ? order <= 0
            : sign == ">"                              ? order > 0
                                                       : order >= 0;
    }
};

size_t BytesInUse()
{
#ifdef __SANITIZE_ADDRESS__
    return __sanitizer_get_current_allocated_bytes();
#else
    return mallinfo2().uordblks;
#endif
}

[[maybe_unused]] const bool registeredText = Driver::Answer("text",
    [](std::string_view text) { return std::to_string(DriverTargets::CountTexts(Unquoted(std::string(text)))); });
[[maybe_unused]] const bool registeredQuits = Driver::Answer("quits", [](std::string_view) { return GameRun::WantsToQuit() ? "true" : "false"; });
[[maybe_unused]] const bool registeredMemory = Driver::Answer("memory", [](std::string_view) { return std::to_string(BytesInUse() >> 20); });
[[maybe_unused]] const bool registeredSmallPrint = Driver::Answer("smallprint", [](std::string_view) { return DriverTargets::SmallPrint(); });
[[maybe_unused]] const bool registeredMisfits = Driver::Answer("misfits", [](std::string_view) { return DriverTargets::Misfits(); });

// `trades.csv missing`, `streaming/Version.txt "1.0"`: what the game finds there from now on.
[[maybe_unused]] const bool registeredFile = Driver::Given("file", [](std::string_view argument) {
    const std::string_view name = argument.substr(0, argument.find(' '));
    const std::string_view text = argument.substr(std::min(argument.size(), name.size() + 1));
    const std::optional<std::string> path = Assets::Exists(name) ? std::string(name) : Assets::FindByName("", name);
    if (!path || text.empty())
        throw Driver::Failure(fmt::format("there is no file {} in the content, or its text is not given", name));
    Assets::Replace(*path, text == "missing" ? std::nullopt : std::optional(Unquoted(std::string(text))));
});

// For what wanders about and would take a drop that is meant for something else.
[[maybe_unused]] const bool registeredGone = Driver::Given("gone", [](std::string_view name) {
    while (SceneObject* object = Driver::FindObject(name))
        object->SetActive(false);
});
}

std::span<const DriverScript::Command> DriverScript::Commands()
{
    using S = DriverScript;
    static constexpr size_t any = SIZE_MAX;
    static constexpr Command commands[] = {
        {"start", 0, 2, &S::Start, false},
        {"saved", 1, 1, &S::Saved, false},
        {"tools", 0, 0, &S::Tools, false},
        {"close", 0, 0, &S::Close},
        {"kill", 0, 0, &S::Kill},
        {"away", 1, 1, &S::Away},
        {"minimise", 1, 1, &S::Minimise},
        {"sleep", 1, 1, &S::Sleep},
        {"wait", 1, 1, &S::Wait},
        {"pace", 0, 1, &S::Pace},
        {"until", 3, any, &S::Until},
        {"tap", 1, 1, &S::Tap},
        {"drag", 2, 2, &S::Drag},
        {"look", 1, 1, &S::Look},
        {"bring", 2, 2, &S::Bring},
        {"hold", 2, 2, &S::Hold},
        {"release", 0, 0, &S::Release},
        {"press", 1, 1, &S::Press},
        {"wheel", 1, 1, &S::Wheel},
        {"back", 0, 0, &S::Back},
        {"type", 1, 1, &S::Type},
        {"keys", 1, 1, &S::Keys},
        {"draws", 1, any, &S::Draws, false},
        {"given", 1, any, &S::Given, false},
        {"size", 1, 1, &S::Size},
        {"picture", 1, 1, &S::Picture},
        {"print", 1, any, &S::Print},
        {"expect", 2, any, &S::Expect},
    };
    return commands;
}

void DriverScript::EmptyDataFolder() const
{
    if (!DataFolder::Empty(m_options.dataFolder))
        throw Driver::Failure(m_options.dataFolder + " could not be emptied");
}

void DriverScript::Start(const Words& words)
{
    if (m_running)
        throw Driver::Failure("the game runs already; \"close\" or \"kill\" it first");
    const bool fresh = !words.empty() && words[0] == "fresh";
    if (fresh)
        EmptyDataFolder();
    if (words.size() > (fresh ? 1 : 0))
        m_options.scene = words.back();
    StartGame();
}

// The next start finds what somebody else has played.
void DriverScript::Saved(const Words& words)
{
    if (m_running)
        throw Driver::Failure("the game runs already");
    EmptyDataFolder();
    std::error_code problem;
    std::filesystem::copy(std::filesystem::path(m_options.script).parent_path() / words[0], m_options.dataFolder, problem);
    if (problem)
        throw Driver::Failure(problem.message());
}

// As with --tools, from the next start on.
void DriverScript::Tools(const Words&)
{
    GameRun::hasTools = true;
}

void DriverScript::Close(const Words&)
{
    EndGame();
    StartAnew(false);
}

void DriverScript::Kill(const Words&)
{
    StartAnew(false);
}

void DriverScript::Away(const Words& words)
{
    const double seconds = Driver::ToSeconds(words[0]);
    EndGame();
    StartAnew(true, seconds);
}

// No frame passes while nobody looks, only time.
void DriverScript::Minimise(const Words& words)
{
    const auto frame = [this] { Frame(); };
    GameRun::SetPaused(true, frame);
    Time::AdvanceManually(Driver::ToSeconds(words[0]));
    GameRun::OutOfSight.Raise();
    GameRun::SetPaused(false, frame);
}

void DriverScript::Sleep(const Words& words)
{
    Time::AdvanceManually(Driver::ToSeconds(words[0]));
    const auto frame = [this] { Frame(); };
    GameRun::SetPaused(true, frame);
    GameRun::SetPaused(false, frame);
}

void DriverScript::Wait(const Words& words)
{
    WaitSeconds(Driver::ToSeconds(words[0]));
}

void DriverScript::Pace(const Words& words)
{
    m_secondsPerFrame = words.empty() ? 0 : Driver::ToSeconds(words[0]);
}

bool DriverScript::Holds(const Words& words)
{
    const Condition condition = Condition::Read(words);
    return condition.HoldsFor(Driver::Ask(condition.what));
}

void DriverScript::Until(const Words& words)
{
    const Condition condition = Condition::Read({words.begin(), words.end() - 1});
    const double end = Time::SinceStartup() + Driver::ToSeconds(words.back());
    std::string found;
    while (!condition.HoldsFor(found = Driver::Ask(condition.what)))
    {
        if (Time::SinceStartup() >= end)
            throw Driver::Failure(fmt::format("still {}", found));
        Frame();
    }
}

// Where to touch it. A person waits until a window is there, a banner is gone or a story's last curtain is up, though
// not for ever.
Vector2 DriverScript::Reach(const std::string& target)
{
    constexpr double appearing = 1, patience = 5;
    for (const double end = Time::SinceStartup() + appearing; DriverTargets::IsOutOfReach(target); Frame())
        if (Time::SinceStartup() >= end)
            throw Driver::Failure(target + " takes no touch");
    for (const double end = Time::SinceStartup() + patience; DriverTargets::IsCovered(target) && Time::SinceStartup() < end;)
        Frame();
    const Vector2 point = DriverTargets::PointOf(target);
    if (const std::string hindrance = DriverTargets::HinderedBy(target, point); !hindrance.empty())
        Driver::Tell(fmt::format("    {} lies before {} and takes the touch", hindrance, target));
    return point;
}

void DriverScript::Tap(const Words& words)
{
    const Vector2 point = Reach(words[0]);
    if (Driver::verbose)
        if (const std::string taker = DriverTargets::TakerOf(point); !taker.empty())
            Driver::Tell("    " + taker);
    Input::PushPress(0, point);
    Frames(3);
    Input::PushRelease(0, point);
    // A touch takes effect in the frame after the finger lifts.
    Frames(3);
}

void DriverScript::Drag(const Words& words)
{
    try
    {
        Hold(words);
    }
    catch (const Driver::Failure&)
    {
        // The finger doesn't stay down when the target gets out of sight on the way.
        Release({});
        throw;
    }
    Release({});
}

// How far inside the screen's edge, as a share of its size.
static bool IsWithin(Vector2 point, float rim)
{
    const Vector2 screen = Screen::Size();
    return Rect{screen.x * rim, screen.y * rim, screen.x * (1 - 2 * rim), screen.y * (1 - 2 * rim)}.Contains(point);
}

// The finger pulls the view along until the target is well inside, or the island ends.
void DriverScript::Look(const Words& words)
{
    constexpr int mostPulls = 30, steps = 6;
    int inVain = 0;
    for (int pull = 0; pull < mostPulls && inVain < 3; ++pull)
    {
        const Vector2 place = DriverTargets::AnyPointOf(words[0]), screen = Screen::Size();
        // Further out, something of the interface may cover it.
        if (IsWithin(place, 0.3f))
            return;
        const Vector2 from = DriverTargets::FreeSpot();
        const Vector2 way{std::clamp(screen.x / 2 - place.x, -screen.x * 0.33f, screen.x * 0.33f), std::clamp(screen.y / 2 - place.y, -screen.y * 0.33f, screen.y * 0.33f)};
        Input::PushPress(0, from);
        Frames(2);
        for (int i = 1; i <= steps; ++i)
        {
            Input::PushMove(0, from + way * (static_cast<float>(i) / steps));
            Frame();
        }
        // A finger that rests before it lifts doesn't set the view gliding.
        Input::PushMove(0, from + way);
        Frames(2);
        Input::PushRelease(0, from + way);
        Frames(3);
        constexpr float hardly = 30;
        inVain = Distance(DriverTargets::AnyPointOf(words[0]), place) < hardly ? inVain + 1 : 0;
        // What closes just now may still take the finger.
        if (inVain > 0)
            WaitSeconds(0.5);
    }
}

// As a drag, wherever the two are: the view is pulled to the first, then follows the finger at the screen's edge.
void DriverScript::Bring(const Words& words)
{
    // Who walks about may get away from the finger, or behind something.
    constexpr int tries = 10;
    for (int i = 1; !Lift(words[0]); ++i)
        if (i == tries)
            throw Driver::Failure(words[0] + " can't be lifted");
    try
    {
        const Vector2 screen = Screen::Size();
        const auto towards = [](float at, float length) { return at < length * 0.15f ? 3 : at > length * 0.85f ? length - 3
                                                                                                               : length / 2; };
        // At the end of the island the view stands still.
        constexpr int patience = 60;
        Vector2 place = DriverTargets::AnyPointOf(words[1]);
        for (int still = 0; !IsWithin(place, 0.15f) && still < patience;)
        {
            Input::PushMove(0, {towards(place.x, screen.x), towards(place.y, screen.y)});
            Frame();
            const Vector2 now = DriverTargets::AnyPointOf(words[1]);
            still = Distance(now, place) < 1 ? still + 1 : 0;
            place = now;
        }
        CarryTo(words);
    }
    catch (const Driver::Failure&)
    {
        Release({});
        throw;
    }
    Release({});
}

// While the view glides to something by itself, a finger comes down beside what it aims at.
void DriverScript::AwaitView(const std::string& target)
{
    constexpr double patience = 3, fast = 150; // seconds, pixels a second
    std::optional<Vector2> before = DriverTargets::PlaceOfWorld(target);
    for (const double begin = Time::SinceStartup(); before && Time::SinceStartup() < begin + patience;)
    {
        const double then = Time::SinceStartup();
        Frames(2);
        const std::optional<Vector2> now = DriverTargets::PlaceOfWorld(target);
        if (!now || Distance(*now, *before) <= fast * (Time::SinceStartup() - then))
            return;
        before = now;
    }
}

// Whether it follows the finger, which then stays down.
bool DriverScript::Lift(const std::string& target)
{
    AwaitView(target);
    Look({target});
    if (DriverTargets::IsCovered(target))
    {
        WaitSeconds(1);
        return false;
    }
    Grasp(target);
    const auto pull = [this](Vector2 way) {
        constexpr int steps = 10;
        const Vector2 from = Input::PointerPosition();
        for (int i = 1; i <= steps; ++i)
        {
            Input::PushMove(0, from + way * (static_cast<float>(i) / steps));
            Frame();
        }
        Frames(5);
    };
    constexpr float aside = 150, up = 60;
    pull({Input::PointerPosition().x < Screen::Size().x / 2 ? aside : -aside, 0});
    const std::optional<Vector2> before = DriverTargets::PlaceOf(target);
    pull({0, up});
    const std::optional<Vector2> after = DriverTargets::PlaceOf(target);
    if (before && after && std::abs(after->y - before->y - up) < up / 2)
        return true;
    Release({});
    return false;
}

void DriverScript::Grasp(const std::string& target)
{
    const Vector2 point = Reach(target);
    m_grasped = DriverTargets::PlaceOf(target);
    Input::PushPress(0, point);
    Frames(3);
}

// A drag whose finger stays down.
void DriverScript::Hold(const Words& words)
{
    Grasp(words[0]);
    CarryTo(words);
}

void DriverScript::CarryTo(const Words& words)
{
    const Vector2 from = Input::PointerPosition();
    constexpr int steps = 20;
    for (int i = 1; i <= steps; ++i)
    {
        // The view may move under the finger, and the target with it.
        const Vector2 to = DriverTargets::PointOf(words[1]);
        Input::PushMove(0, from + (to - from) * (static_cast<float>(i) / steps));
        Frame();
    }
    // What was lifted swings out beside the finger, then comes over the target, as a person would bring it there.
    constexpr int swing = 15;
    if (m_grasped && DriverTargets::PlaceOf(words[0]) != m_grasped)
    {
        Frames(swing);
        Input::PushMove(0, Input::PointerPosition() + DriverTargets::PointOf(words[1]) - *DriverTargets::PlaceOf(words[0]));
        // Somebody who walks on doesn't get away.
        std::optional<Vector2> target = DriverTargets::PlaceOf(words[1]);
        for (int i = 0; i < swing; ++i)
        {
            Frame();
            const std::optional<Vector2> now = DriverTargets::PlaceOf(words[1]);
            if (target && now && *now != *target)
                Input::PushMove(0, Input::PointerPosition() + *now - *target);
            target = now;
        }
    }
    Frames(3);
    AvoidPassersBy(words);
}

// Somebody who stands or passes there would get the drop. A person moves on to where the target lights up, or waits.
void DriverScript::AvoidPassersBy(const Words& words)
{
    constexpr double patience = 5;
    for (const double end = Time::SinceStartup() + patience; Time::SinceStartup() < end; Frame())
        if (const std::optional<Vector2> place = DriverTargets::SurerPlaceToDrop(words[0], words[1]))
            Input::PushMove(0, *place);
        else if (!DriverTargets::IsPasserByBelow(words[0], words[1]))
            return;
}

void DriverScript::Release(const Words&)
{
    Input::PushRelease(0, Input::PointerPosition());
    Frames(3);
}

void DriverScript::Press(const Words& words)
{
    Tap({"alertbutton:" + words[0]});
}

void DriverScript::Wheel(const Words& words)
{
    const double notches = Driver::ToNumber(words[0]);
    Input::PushPointer(Screen::Size() / 2);
    for (int i = 0; i < std::abs(notches); ++i)
    {
        Input::PushWheel(notches < 0 ? -1.0f : 1.0f);
        Frame();
    }
}

void DriverScript::Back(const Words&)
{
    Input::PushKey(Key::Back, true);
    Input::PushKey(Key::Back, false);
    Frames(3);
}

// Letters that are held at the same time, or a key by its name.
void DriverScript::Keys(const Words& words)
{
    for (const auto& [name, key] : {std::pair{"Enter", Key::Enter}, {"Space", Key::Space}, {"Tab", Key::Tab}})
        if (words[0] == name)
        {
            Input::PushKey(key, true);
            Input::PushKey(key, false);
            return Frames(3);
        }
    static constexpr std::pair<char, Key> letters[] = {{'A', Key::A}, {'C', Key::C}, {'P', Key::P}, {'Q', Key::Q}, {'V', Key::V}, {'X', Key::X}, {'Z', Key::Z}};
    const auto press = [&words](bool down) {
        for (const auto& [letter, key] : letters)
            if (words[0].find(letter) != std::string::npos)
                Input::PushKey(key, down);
    };
    press(true);
    Frames(3);
    press(false);
    Frames(3);
}

void DriverScript::Type(const Words& words)
{
    Input::PushText(Unquoted(words[0]));
    Frames(2);
}

void DriverScript::Draws(const Words& words)
{
    for (const std::string& word : words)
        Random::Script(Driver::ToNumber(word));
}

void DriverScript::Given(const Words& words)
{
    const std::string what = fmt::format("{}", fmt::join(words, " "));
    if (m_running)
        Driver::Arrange(what);
    else
        m_given.push_back(what);
}

void DriverScript::Size(const Words& words)
{
    const size_t by = words[0].find('x');
    if (by == std::string::npos)
        throw Driver::Failure("a size looks like 1024x768");
    Graphics::Open(Graphics::GetMode(), {static_cast<float>(Driver::ToNumber(words[0].substr(0, by))), static_cast<float>(Driver::ToNumber(words[0].substr(by + 1)))},
        m_game.title);
    Frames(2);
}

void DriverScript::Picture(const Words& words)
{
    const ::Picture picture = Graphics::TakePicture();
    if (!picture.SavePng(words[0]))
        throw Driver::Failure("the picture can't be written");
}

void DriverScript::Print(const Words& words)
{
    std::puts(Driver::Ask(fmt::format("{}", fmt::join(words, " "))).c_str());
}

void DriverScript::Expect(const Words& words)
{
    const Condition condition = Condition::Read(words);
    if (const std::string found = Driver::Ask(condition.what); !condition.HoldsFor(found))
        throw Driver::Failure("found " + found);
}
