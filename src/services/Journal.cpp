#include "services/Journal.h"

#include "engine/time/Time.h"
#include "services/Services.h"

#include <cstdio>

namespace
{
std::FILE*& File()
{
    static std::FILE* file = nullptr;
    return file;
}
}

void Journal::Write(std::string_view service, std::string_view what, const Json& details)
{
    if (Services::DataFolder().empty())
        return;
    const std::string path = Services::DataFolder() + "/journal.log";
    if (!File())
        File() = std::fopen(path.c_str(), "ae");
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
