#include "engine/core/Apart.h"

#include <cerrno>
#include <csignal>
#include <fcntl.h>
#include <poll.h>
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace
{
// The copy may also wait for something that only another thread of the program would have done.
constexpr int longestSilence = 30 * 1000; // milliseconds
// Ends each answer. How the copy has ended can't always be asked: who starts the game may have told it to forget that.
constexpr char done = '\n';

[[noreturn]] void Work(const std::function<std::string()>& work, int to, pid_t program)
{
    // Whoever ends the game ends this too, and its crash is nobody's report.
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    for (int signal = 1; signal < NSIG; ++signal)
        std::signal(signal, SIG_DFL);
    // A terminal tells these to both. The program decides what comes of them.
    for (const int signal : {SIGHUP, SIGINT, SIGTERM})
        std::signal(signal, SIG_IGN);
    const rlimit time{Apart::patience, Apart::patience}, none{0, 0};
    setrlimit(RLIMIT_CPU, &time);
    setrlimit(RLIMIT_CORE, &none);
    try
    {
        const std::string answer = getppid() == program ? work() + done : "";
        _exit(write(to, answer.data(), answer.size()) == static_cast<ssize_t>(answer.size()) ? 0 : 1);
    }
    catch (...)
    {
        _exit(1);
    }
}

// False when nothing comes any more.
bool ReadAll(int from, std::string& answer)
{
    char part[4096];
    for (pollfd end{from, POLLIN, 0};;)
    {
        const int ready = poll(&end, 1, longestSilence);
        const ssize_t count = ready > 0 ? read(from, part, sizeof part) : -1;
        if (ready == 0 || (count < 0 && errno != EINTR))
            return false;
        if (count == 0)
            return true;
        answer.append(part, static_cast<size_t>(std::max<ssize_t>(count, 0)));
    }
}
}

std::optional<std::string> Apart::Run(const std::function<std::string()>& work)
{
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0)
        return std::nullopt;
    const pid_t program = getpid(), copy = fork();
    if (copy == 0)
        Work(work, ends[1], program);
    close(ends[1]);
    std::string answer;
    if (copy > 0 && !ReadAll(ends[0], answer))
        kill(copy, SIGKILL);
    close(ends[0]);
    while (copy > 0 && waitpid(copy, nullptr, 0) < 0 && errno == EINTR)
        continue;
    if (!answer.ends_with(done))
        return std::nullopt;
    answer.pop_back();
    return answer;
}
