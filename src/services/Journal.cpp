#include "services/Journal.h"

#include "engine/data/Files.h"
#include "engine/driver/Driver.h"
#include "engine/time/Time.h"
#include "services/Services.h"

#include <cstdio>
#include <fcntl.h>
#include <sstream>
#include <sys/stat.h>

namespace
{
std::FILE*& File()
{
    static std::FILE* file = nullptr;
    return file;
}

// Nobody else on the machine may read it, not even one that an earlier version left open to all.
std::FILE* OpenForOwner(const std::string& path)
{
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
    if (file < 0 || fchmod(file, 0600) != 0)
        return nullptr;
    return fdopen(file, "a");
}

// How often something was reported, as it stands in the journal: "HFSG_GAME_START_GAME". With a word of its details
// behind it: what the last report said there.
std::string Reported(std::string_view asked)
{
    Journal::Close(); // writes what waits
    const std::string what(asked.substr(0, asked.find(' ')));
    const std::string_view word = asked.substr(std::min(what.size() + 1, asked.size()));
    int count = 0;
    std::string last = "none";
    for (const char* file : {"/journal.log.old", "/journal.log"})
    {
        std::istringstream lines(ReadFile(Services::DataFolder() + file).value_or(""));
        for (std::string line; std::getline(lines, line);)
            if (const Json report = Json::TryParse(line); report["what"].AsText() == what)
            {
                ++count;
                const Json& detail = report["details"][word];
                last = detail.IsText() ? detail.AsText() : detail.Dump();
            }
    }
    return word.empty() ? std::to_string(count) : last;
}

[[maybe_unused]] const bool told = Driver::Answer("reported", Reported);
}

void Journal::Write(std::string_view service, std::string_view what, const Json& details)
{
    if (Services::DataFolder().empty())
        return;
    const std::string path = Services::DataFolder() + "/journal.log";
    if (!File())
        File() = OpenForOwner(path);
    if (!File())
        return;
    Json line = Json::Object({{"at", Time::UniversalNow().ToText()}, {"service", service}, {"what", what}});
    if (details.Size() > 0)
        line.Set("details", details);
    std::fputs((line.Dump() + "\n").c_str(), File());
    if (std::ftell(File()) < largestFile)
        return;
    Close();
    std::rename(path.c_str(), (path + ".old").c_str());
}

void Journal::Close()
{
    if (File())
        std::fclose(std::exchange(File(), nullptr));
}
