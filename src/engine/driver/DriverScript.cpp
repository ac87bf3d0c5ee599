/*
 * Plays a script against the game and turns the outcome into an exit code: 0 for a pass, 2 for a
 * script that can't be read, 1 for other failures. Run sets clock, luck and graphics, then hands
 * the lines to RunLine, which settles jumps itself and passes commands on to RunCommand. Failures
 * travel up as Driver::Failure, and Run reports them with their line. The options double as the
 * script's state: line, rounds, luck and folder live there, so that StartAnew can pass them to the
 * next process as arguments.
 */
#include "engine/driver/DriverScript.h"

#include "engine/app/DataFolder.h"
#include "engine/app/WindowEvents.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/Random.h"
#include "engine/data/Files.h"
#include "engine/draw/Graphics.h"
#include "engine/driver/Driver.h"
#include "engine/driver/ScriptLines.h"
#include "engine/sound/AudioOutput.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <thread>
#include <unistd.h>

namespace
{
// The first warning or error that the game wrote since the script began.
std::string complaint;
void TakeComplaint(Log::Level level, const std::string& text)
{
    if (level >= Log::Level::Warning && complaint.empty())
        complaint = text;
}

// What kept the last `try` from what it tried.
std::string missed = "none";
// The constant is there only so that the call runs at start-up. It has to stand after the text
// that it answers with, as globals are set up in order.
[[maybe_unused]] const bool registered = Driver::Answer("missed", [](std::string_view) { return missed; });

void ExpectNoComplaint()
{
    if (!complaint.empty())
        throw Driver::Failure("the game complains: " + complaint);
}

// The script's data folder when the command line names none; it goes with the script.
std::string MakeOwnFolder()
{
    std::string path = (std::filesystem::temp_directory_path() / "hearthfolk-drive-XXXXXX").string();
    return mkdtemp(path.data()) ? path : "";
}
}

int DriverScript::Run()
{
    std::vector<ScriptLine> lines;
    try
    {
        lines = ReadScript(m_options.script);
    }
    catch (const Driver::Failure& failure)
    {
        fmt::print(stderr, "{}: {}\n", m_options.script, failure.what());
        return 2;
    }
    Driver::isPlaying = true;
    if (m_options.dataFolder.empty())
    {
        m_options.dataFolder = MakeOwnFolder();
        m_options.ownsDataFolder = true;
    }
    Driver::verbose = m_options.verbose;
    // StartAnew hands the clock on as a tick count, so time continues across a restart; zero means
    // that none was given.
    Time::UseManualClock(m_options.clock ? DateTime{m_options.clock} : DateTime::From({2026, 6, 1, 12, 0, 0}));
    // Each start has its own luck, whatever the script has printed until then.
    constexpr uint64_t apart = 1'000'000;
    // With luck 2 the seed is 2,000,001 at starts 0 and 2,000,002 at starts 1, so different lucks
    // share no seed within a million starts.
    Random::Seed(static_cast<uint64_t>(m_options.luck) * apart + static_cast<uint64_t>(m_options.starts) + 1);

    // An offscreen context costs time, so only scripts that look get one.
    const auto has = [&lines](std::string_view words) { return std::ranges::any_of(lines, [words](const ScriptLine& line) { return line.text.find(words) != std::string::npos; }); };
    const bool looks = has("picture ");
    const Graphics::Mode mode = m_options.inWindow ? Graphics::Mode::Window : looks ? Graphics::Mode::Offscreen : Graphics::Mode::None;
    if (!Graphics::Open(mode, {1280, 720}, m_game.title))
        return 1;
    if (m_options.inWindow)
        AudioOutput::Open();

    // What the game lacks is a fault, unless somebody else filled its folder or the script spoils something itself.
    static constexpr const char* spoils[] = {"given file ", "given backend failing", "given backend full", "given backend lose", "given backend refuse", "given backend title"};
    // Without this subscription the complaint stays empty, and ExpectNoComplaint lets everything
    // pass.
    if (m_options.ownsDataFolder && std::ranges::none_of(spoils, has))
        Log::Written.Subscribe(TakeComplaint);

    int exitCode = 0;
    try
    {
        if (m_options.running)
            StartGame();
        // The number goes up before the line runs, so RunLine and the commands see the index of
        // the next line. Jumps, the keys of the rounds and StartAnew all count from there.
        while (m_options.line < static_cast<int>(lines.size()))
            RunLine(lines[static_cast<size_t>(m_options.line++)]);
        if (m_running)
            EndGame();
        ExpectNoComplaint();
    }
    catch (const Driver::Failure& failure)
    {
        std::fflush(stdout);
        const ScriptLine& line = lines[static_cast<size_t>(std::max(m_options.line - 1, 0))];
        fmt::print(stderr, "{}:{}: {}\n    {}\n", line.file, line.number, line.text, failure.what());
        exitCode = 1;
    }
    // After a failure the game may not have gone through GameRun::End, so the loop is emptied
    // here, before the graphics close.
    if (exitCode != 0)
        Loop::Clear();
    Graphics::Close();
    if (m_options.ownsDataFolder)
    {
        std::error_code ignored;
        std::filesystem::remove_all(m_options.dataFolder, ignored);
    }
    return exitCode;
}

void DriverScript::RunLine(const ScriptLine& line)
{
    Words words = ReadWords(line.text);
    if (line.skipped > 0)
    {
        if (!m_running)
            throw Driver::Failure("the game does not run yet");
        if (Holds(words))
            return;
        // Whoever comes here again begins with the first round.
        const int end = m_options.line + line.skipped;
        // Rounds are keyed by the index after the closing line. With the condition at index 4 and
        // 3 lines skipped, m_options.line is 5 and end is 8, so keys 6 to 8 go, including that of
        // a loop closed at index 7.
        m_options.rounds.erase(m_options.rounds.upper_bound(m_options.line), m_options.rounds.upper_bound(end));
        m_options.line = end;
        return;
    }
    if (line.back > 0)
    {
        int& round = m_options.rounds[m_options.line];
        // The body has already run once by now. With 3 rounds the counts 1 and 2 jump back and 3
        // falls through; the entry then goes, so that a later visit counts afresh.
        if (++round < line.rounds)
            m_options.line -= line.back;
        else
            m_options.rounds.erase(m_options.line);
        return;
    }
    if (words.empty() || words[0].starts_with('#'))
        return;
    Driver::Tell(line.text);
    if (words[0] != "try")
    {
        RunCommand(std::move(words));
        return ExpectNoComplaint();
    }
    words.erase(words.begin());
    // Reset first, so that a success doesn't leave the text of an earlier try. A complaint from
    // the game isn't checked here: it stays noted and fails the next command without `try`.
    missed = "none";
    try
    {
        RunCommand(std::move(words));
    }
    catch (const Driver::Failure& failure)
    {
        missed = failure.what();
        Driver::Tell(fmt::format("    {}", failure.what()));
    }
}

void DriverScript::RunCommand(Words words)
{
    if (words.empty())
        throw Driver::Failure("there is nothing to try");
    for (const Command& command : Commands())
        if (command.word == words[0])
        {
            if (command.needsGame && !m_running)
                throw Driver::Failure("the game does not run; begin with \"start fresh\"");
            words.erase(words.begin());
            if (words.size() < command.fewest || words.size() > command.most)
                throw Driver::Failure(fmt::format("\"{}\" does not take {} words", command.word, words.size()));
            (this->*command.run)(words);
            return;
        }
    throw Driver::Failure(fmt::format("there is no command \"{}\"", words[0]));
}

void DriverScript::Frame()
{
    const double seconds = m_secondsPerFrame > 0 ? m_secondsPerFrame : 1.0 / Time::TargetFrameRate();
    // Taken before the frame's work, so that the sleep fills only the time which that work left
    // over.
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    if (m_options.inWindow)
        WindowEvents::Take();
    Loop::Frame(seconds);
    if (m_options.inWindow)
    {
        Graphics::Present();
        std::this_thread::sleep_until(end);
    }
}

void DriverScript::Frames(int count)
{
    for (int i = 0; i < count; ++i)
        Frame();
}

void DriverScript::WaitSeconds(double seconds)
{
    // The slack absorbs rounding: sixty steps of 1/60 may add up to just under 1, and a wait of
    // one second would then take a 61st frame.
    for (const double end = Time::SinceStartup() + seconds - 1e-6; Time::SinceStartup() < end;)
        Frame();
}

void DriverScript::StartGame()
{
    if (!GameRun::Start(m_game, m_options.dataFolder, m_options.scene))
        throw Driver::Failure("the game did not start");
    m_running = true;
    // The exchange empties m_given, so each arrangement holds for one start only.
    for (const std::string& what : std::exchange(m_given, {}))
        Driver::Arrange(what);
    Frame();
}

void DriverScript::EndGame()
{
    const auto frame = [this] { Frame(); };
    GameRun::SetPaused(true, frame);
    Driver::CheckEnd();
    ExpectNoComplaint();
    GameRun::End(frame);
}

void DriverScript::StartAnew(bool running, double secondsLater)
{
    std::vector<std::string> words{"hearthfolk", "--drive", m_options.script, "--data", m_options.dataFolder, "--line",
        std::to_string(m_options.line), "--starts", std::to_string(m_options.starts + 1), "--luck", std::to_string(m_options.luck), "--clock", std::to_string((Time::UniversalNow().AddSeconds(secondsLater)).ticks)};
    if (!m_options.scene.empty())
        words.insert(words.end(), {"--scene", m_options.scene});
    for (const auto& [line, round] : m_options.rounds)
        words.insert(words.end(), {"--round", fmt::format("{}:{}", line, round)});
    // The new program is given the folder by name, so only --own-folder tells it to remove that
    // folder in the end.
    const std::pair<bool, const char*> switches[] = {{running, "--running"}, {m_options.ownsDataFolder, "--own-folder"},
        {m_options.inWindow, "--window"}, {m_options.verbose, "-v"}, {GameRun::hasTools, "--tools"}};
    for (const auto& [on, word] : switches)
        if (on)
            words.push_back(word);
    // The pointers lead into the strings of words, so words must not grow or change from here on.
    std::vector<char*> arguments;
    for (std::string& word : words)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);
    // execv doesn't flush, so text still in the buffer would be lost.
    std::fflush(stdout);
    // As after a kill, no open file and no lock outlives the old program.
    close_range(3, ~0u, CLOSE_RANGE_CLOEXEC);
    execv("/proc/self/exe", arguments.data());
    throw Driver::Failure("the program can't be started anew");
}
