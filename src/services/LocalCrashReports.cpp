/*
 * Prepares a path and a text of facts in static buffers while the program is well, so that the
 * signal handler only has to write them out. SetCollecting sets the path and installs or removes
 * the handler, and SetKey rebuilds the whole text at each change. The handler adds the signal's
 * name and the call stack.
 */
#include "services/CrashReports.h"
#include "services/Services.h"

#include <csignal>
#include <execinfo.h>
#include <fcntl.h>
#include <unistd.h>

namespace
{
// Ready beforehand: in a crashed program nothing may be allocated any more.
char crashFile[1024];
// Ends with a zero, and is empty until the first SetKey.
char facts[4096];

void Put(int file, const char* text)
{
    [[maybe_unused]] const ssize_t ignored = write(file, text, std::strlen(text));
}

void WriteReport(int signal)
{
    // Each crash overwrites the report before it. If the file can't be opened, the signal still
    // takes its course below.
    if (const int file = open(crashFile, O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600); file >= 0)
    {
        Put(file, "Hearthfolk crashed: ");
        Put(file, sigabbrev_np(signal));
        Put(file, "\n");
        Put(file, facts);
        void* places[64];
        backtrace_symbols_fd(places, backtrace(places, 64), file);
        close(file);
    }
    // With the default action back in place, the repeated signal ends the process as if it had not
    // been caught; otherwise it would lead here again.
    std::signal(signal, SIG_DFL);
    std::raise(signal);
}

class LocalCrashReports final : public CrashReports
{
    void SetCollecting(bool collecting) override
    {
        // The sanitizers report better than we could.
#ifndef __SANITIZE_ADDRESS__
        if (Services::DataFolder().empty())
            return;
        // format_to_n writes no terminator; the byte held back stays zero from static storage.
        fmt::format_to_n(crashFile, sizeof crashFile - 1, "{}/crash.txt", Services::DataFolder());
        void* place;
        backtrace(&place, 1); // loads what it needs now
        for (const int signal : {SIGSEGV, SIGABRT, SIGBUS, SIGFPE, SIGILL})
            std::signal(signal, collecting ? WriteReport : SIG_DFL);
#else
        (void)collecting;
        (void)WriteReport;
#endif
    }
    void SetUser(const std::string& playerId) override { SetKey("player", playerId); }
    void SetKey(const std::string& key, const std::string& value) override
    {
        m_facts[key] = value;
        std::string text;
        for (const auto& [name, fact] : m_facts)
            text += name + ": " + fact + "\n";
        // At most 4095 bytes fit beside the terminator. The map is sorted by key, so the facts
        // last in the alphabet are cut first.
        text.resize(std::min(text.size(), sizeof facts - 1));
        std::memcpy(facts, text.c_str(), text.size() + 1);
    }

    std::map<std::string, std::string> m_facts;
};
}

std::unique_ptr<CrashReports> CrashReports::MakeDefault()
{
    return std::make_unique<LocalCrashReports>();
}
