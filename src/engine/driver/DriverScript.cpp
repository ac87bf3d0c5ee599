#include "engine/driver/DriverScript.h"

#include "engine/app/DataFolder.h"
#include "engine/app/WindowEvents.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/Random.h"
#include "engine/data/Files.h"
#include "engine/draw/Graphics.h"
#include "engine/driver/Driver.h"
#include "engine/sound/AudioOutput.h"
#include "engine/time/Time.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <ranges>
#include <thread>
#include <unistd.h>

namespace
{
// Words stand between blanks; a text in quotes is one word and keeps its quotes.
std::vector<std::string> SplitWords(const std::string& line)
{
    std::vector<std::string> words;
    for (size_t i = 0; i < line.size();)
    {
        if (std::isspace(static_cast<unsigned char>(line[i])))
        {
            ++i;
            continue;
        }
        size_t end = line[i] == '"' ? line.find('"', i + 1) : line.find_first_of(" \t\r", i);
        if (end == std::string::npos)
            end = line.size();
        else if (line[i] == '"')
            ++end;
        words.push_back(line.substr(i, end - i));
        i = end;
    }
    return words;
}

struct Line
{
    int number; // in the file
    std::string text;
};

using Lines = std::vector<Line>;

// Adds the lines in the order in which they run: those between "repeat 30" and "end" so many times, and in place of a
// phrase what it stands for.
void AddLines(const Lines& script, Lines& lines)
{
    const auto opens = [](const std::vector<std::string>& words) { return words.size() == 2 && (words[0] == "repeat" || words[0] == "phrase"); };
    for (size_t i = 0; i < script.size(); ++i)
    {
        const auto& [number, text] = script[i];
        const std::vector<std::string> words = SplitWords(text);
        if (opens(words))
        {
            Lines block;
            for (int depth = 1; ++i < script.size(); block.push_back(script[i]))
            {
                const std::vector<std::string> inner = SplitWords(script[i].text);
                depth += opens(inner) ? 1 : inner.size() == 1 && inner[0] == "end" ? -1 : 0;
                if (depth == 0)
                    break;
            }
            if (words[0] == "phrase")
                Driver::Phrase(words[1], fmt::format("{}", fmt::join(block | std::views::transform(&Line::text), "\n")));
            for (int times = words[0] == "repeat" ? std::atoi(words[1].c_str()) : 0; times > 0; --times)
                AddLines(block, lines);
        }
        else if (const std::string_view phrase = words.empty() ? "" : Driver::FindPhrase(words[0]); !phrase.empty())
        {
            const std::string argument = fmt::format("{}", fmt::join(words.begin() + 1, words.end(), " "));
            Lines own;
            std::istringstream stream{std::string(phrase)};
            for (std::string line; std::getline(stream, line); own.push_back({number, line}))
                for (size_t mark = 0; (mark = line.find('%', mark)) != std::string::npos; mark += argument.size())
                    line.replace(mark, 1, argument);
            AddLines(own, lines);
        }
        else
            lines.push_back(script[i]);
    }
}

Lines ReadLines(const std::string& script)
{
    Lines written, lines;
    std::istringstream stream(script);
    for (std::string text; std::getline(stream, text);)
        written.push_back({static_cast<int>(written.size()) + 1, text});
    AddLines(written, lines);
    return lines;
}

// The first warning or error that the game wrote since the script began.
std::string complaint;
void TakeComplaint(Log::Level level, const std::string& text)
{
    if (level >= Log::Level::Warning && complaint.empty())
        complaint = text;
}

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
    const std::optional<std::string> script = ReadFile(m_options.script);
    if (!script)
    {
        Log::Error("There is no script {}", m_options.script);
        return 2;
    }
    Driver::isPlaying = true;
    if (m_options.dataFolder.empty())
    {
        m_options.dataFolder = MakeOwnFolder();
        m_options.ownsDataFolder = true;
    }
    Driver::verbose = m_options.verbose;
    Time::UseManualClock(m_options.clock ? DateTime{m_options.clock} : DateTime::From({2026, 6, 1, 12, 0, 0}));
    constexpr uint64_t linesApart = 1'000'000;
    Random::Seed(static_cast<uint64_t>(m_options.luck) * linesApart + static_cast<uint64_t>(m_options.line) + 1);

    // An offscreen context costs time, so only scripts that look get one.
    const auto has = [&script](const char* words) { return script->find(words) != std::string::npos; };
    const bool looks = has("picture ");
    const Graphics::Mode mode = m_options.inWindow ? Graphics::Mode::Window : looks ? Graphics::Mode::Offscreen : Graphics::Mode::None;
    if (!Graphics::Open(mode, {1280, 720}, m_game.title))
        return 1;
    if (m_options.inWindow)
        AudioOutput::Open();

    // What the game lacks is a fault, unless somebody else filled its folder or the script spoils something itself.
    static constexpr const char* spoils[] = {"given file ", "given backend full", "given backend lose", "given backend refuse", "given backend title"};
    if (m_options.ownsDataFolder && std::none_of(std::begin(spoils), std::end(spoils), has))
        Log::Written.Subscribe(TakeComplaint);

    int exitCode = 0;
    const std::vector<Line> lines = ReadLines(*script);
    try
    {
        if (m_options.running)
            StartGame();
        while (m_options.line < static_cast<int>(lines.size()))
            RunLine(lines[static_cast<size_t>(m_options.line++)].text);
        if (m_running)
            GameRun::End([this] { Frame(); });
        ExpectNoComplaint();
    }
    catch (const Driver::Failure& failure)
    {
        std::fflush(stdout);
        const Line& line = lines[static_cast<size_t>(std::max(m_options.line - 1, 0))];
        fmt::print(stderr, "{}:{}: {}\n    {}\n", m_options.script, line.number, line.text, failure.what());
        exitCode = 1;
    }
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

void DriverScript::RunLine(const std::string& line)
{
    Words words = SplitWords(line);
    if (words.empty() || words[0].starts_with('#'))
        return;
    Driver::Tell(line);
    if (words[0] != "try")
    {
        RunCommand(std::move(words));
        return ExpectNoComplaint();
    }
    words.erase(words.begin());
    try
    {
        RunCommand(std::move(words));
    }
    catch (const Driver::Failure& failure)
    {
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
    for (const double end = Time::SinceStartup() + seconds - 1e-6; Time::SinceStartup() < end;)
        Frame();
}

void DriverScript::StartGame()
{
    if (!GameRun::Start(m_game, m_options.dataFolder, m_options.scene))
        throw Driver::Failure("the game did not start");
    m_running = true;
    for (const std::string& what : std::exchange(m_given, {}))
        Driver::Arrange(what);
    Frame();
}

void DriverScript::StartAnew(bool running, double secondsLater)
{
    std::vector<std::string> words{"hearthfolk", "--drive", m_options.script, "--data", m_options.dataFolder, "--line",
        std::to_string(m_options.line), "--luck", std::to_string(m_options.luck), "--clock", std::to_string((Time::UniversalNow().AddSeconds(secondsLater)).ticks)};
    if (!m_options.scene.empty())
        words.insert(words.end(), {"--scene", m_options.scene});
    const std::pair<bool, const char*> switches[] = {{running, "--running"}, {m_options.ownsDataFolder, "--own-folder"},
        {m_options.inWindow, "--window"}, {m_options.verbose, "-v"}, {GameRun::hasTools, "--tools"}};
    for (const auto& [on, word] : switches)
        if (on)
            words.push_back(word);
    std::vector<char*> arguments;
    for (std::string& word : words)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);
    std::fflush(stdout);
    // As after a kill, no open file and no lock outlives the old program.
    close_range(3, ~0u, CLOSE_RANGE_CLOEXEC);
    execv("/proc/self/exe", arguments.data());
    throw Driver::Failure("the program can't be started anew");
}
