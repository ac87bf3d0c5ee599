/*
 * Keeps the latest log messages and draws them with the newest on top. A message is caught on the
 * thread that logs, together with its stack, and passed to a later frame of the game, where
 * HandleLog puts it into the deque that DrawContent reads. Because of that detour the deque needs
 * no lock, so HandleLog should be called on the game's thread only.
 */
#include "devtools/windows/ConsoleLogs.h"

#include "devtools/toolkit/Controls.h"
#include "engine/core/Loop.h"
#include "engine/text/PlainText.h"
#include "engine/time/Time.h"
#include "foundation/Utils.h"

#include <charconv>
#include <cxxabi.h>
#include <execinfo.h>

REGISTER_COMPONENT(ConsoleLogs);

namespace
{
// The functions that led here, the nearest first.
std::string StackTrace()
{
    // The two frames left out are this function and the subscriber that calls it.
    constexpr int ownFrames = 2, mostFrames = 24;
    void* frames[mostFrames];
    const int count = backtrace(frames, mostFrames);
    char** names = backtrace_symbols(frames, count);
    std::string trace;
    for (int i = ownFrames; names && i < count; ++i)
    {
        const std::string line = names[i];
        // A line looks like "game(_ZN3FooEv+0x1a) [0x5]": from is 5 and to is 14, which leaves the
        // mangled name. In "game(+0x1a)" both are 5, so there is no name to take.
        const size_t from = line.find('(') + 1, to = line.find_first_of("+)", from);
        // Functions that only their own file knows have no name here.
        if (from >= to)
            continue;
        int status = -1;
        char* readable = abi::__cxa_demangle(line.substr(from, to - from).c_str(), nullptr, nullptr, &status);
        // A plain C name such as "main" can't be demangled and is kept as it stands; readable is
        // null then, which free accepts.
        trace += (status == 0 ? std::string(readable) : line.substr(from, to - from)) + "\n";
        std::free(readable);
    }
    // The names lie in one block with the array, so this single call frees them too.
    std::free(names);
    return trace;
}
}

void ConsoleLogs::OnAwake()
{
    // Told on the thread that logs: the message is taken over on a frame of the game.
    Log::Written.Subscribe(this, [window = Ref(this)](Log::Level type, const std::string& message) {
        // The trace is taken while this function is being made, on the logging thread; inside it
        // the stack would be that of the game loop.
        Loop::CallLater([window, type, message, trace = StackTrace()] {
            if (window)
                window->HandleLog(message, trace, type);
        });
    });
}

void ConsoleLogs::HandleLog(const std::string& message, const std::string& stackTrace, Log::Level type)
{
    // Counted even while frozen, so a gap in the numbers shows how much was missed: 12 followed by
    // 18 means five messages.
    const int number = m_currentLog++;
    if (m_frozen)
        return;
    m_entries.push_front({message.substr(0, message.find_last_not_of(" \n\r\t") + 1), stackTrace, type, Time::LocalNow(), number});
    // At most one goes for each that comes. After the limit drops from 64 to 10 the deque keeps
    // its size, and DrawContent cuts the view to 10.
    if (m_entries.size() > static_cast<size_t>(m_maxEntries))
        m_entries.pop_back();
}

void ConsoleLogs::HandleMaxEntryChanged(const std::string& text)
{
    constexpr int most = 1000;
    if (const std::optional<int> count = ParseWhole(text))
        m_maxEntries = std::clamp(*count, 0, most);
    // The field shows the limit in force again: "5000" turns into "1000", and text that is no
    // number into the old value.
    m_maxEntryText = std::to_string(m_maxEntries);
}

std::string ConsoleLogs::ConsoleMessage::Text() const
{
    constexpr size_t shortLength = 64;
    if (!compact)
        return stack ? fmt::format("<color=cyan>{}</color>", ReplaceAll(stackTrace, "\n", "</color>\n<color=cyan>")) : message;
    std::string line = message;
    std::replace(line.begin(), line.end(), '\n', ' ');
    return line.substr(0, shortLength);
}

void ConsoleLogs::DrawContent()
{
    static constexpr const char* signs[] = {"<color=#7FD0C8>i</color>", "<color=yellow>!</color>", "<color=red>x</color>"};
    // An empty field is left alone, or the old number would come back before a new one could be
    // typed.
    if (Controls::Field("Messages", m_maxEntryText, Controls::Content::Whole) && !m_maxEntryText.empty())
        HandleMaxEntryChanged(m_maxEntryText);
    Controls::SameLine();
    Controls::Check("Freeze", m_frozen);
    Controls::SameLine();
    if (Controls::Button("Clear"))
        ClearLogs();
    const Controls::List list("Log");
    const size_t shown = std::min(m_entries.size(), static_cast<size_t>(m_maxEntries));
    for (size_t i = 0; i < shown; ++i)
    {
        ConsoleMessage& entry = m_entries[i];
        Controls::Text(fmt::format("{} #<color=grey>{:04}</color> @<color=grey>{}</color>", signs[static_cast<size_t>(entry.type)], entry.n, entry.time.Format("HH:mm:ss")));
        Controls::SameLine();
        bool isWhole = !entry.compact;
        if (Controls::Check(fmt::format("All##{}", entry.n), isWhole))
        {
            entry.compact = !isWhole;
            entry.stack = false;
        }
        Controls::SameLine();
        // Text() shows a stack only for an entry that isn't compact, so asking for the stack opens
        // the entry as well.
        if (Controls::Check(fmt::format("Stack##{}", entry.n), entry.stack) && entry.stack)
            entry.compact = false;
        Controls::Text(entry.Text());
        Controls::Line();
    }
}
