/*
 * Gathers complaints about the content from registered checks and from the log into one sorted
 * set, then prints them. Checks are registered through static constants and wait in a list until
 * Run empties the set, listens to the log and calls them in turn. The same complaint made twice
 * counts once.
 */
#include "engine/app/ContentCheck.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/data/Json.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Localisation.h"

#include <cstdio>
#include <fmt/format.h>
#include <set>
#include <vector>

namespace
{
std::vector<std::function<void()>>& Checks()
{
    // Made at the first call, so a static constant in another .cpp file can register whatever the
    // order of initialisation.
    static std::vector<std::function<void()>> checks;
    return checks;
}

std::set<std::string> s_faults;

// What the readers of files complain of in play is a fault here.
void TakeLine(Log::Level level, const std::string& text)
{
    if (level != Log::Level::Info)
        s_faults.insert(text);
}
}

bool ContentCheck::Register(std::function<void()> check)
{
    Checks().push_back(std::move(check));
    return true;
}

void ContentCheck::Fault(std::string_view file, std::string_view where, std::string_view fault)
{
    s_faults.insert(fmt::format("{}: {}: {}", file, where, fault));
}

void ContentCheck::NeedsPicture(std::string_view file, std::string_view where, const std::string& sprite)
{
    if (!sprite.empty() && !Sprite::Exists(sprite))
        Fault(file, where, "there is no picture " + sprite);
}

void ContentCheck::NeedsText(std::string_view file, std::string_view where, const std::string& key)
{
    if (!key.empty() && Localisation::Translate(key).empty())
        Fault(file, where, "there is no text " + key);
}

void ContentCheck::VisitObjects(std::string_view path, const std::function<void(const Json& object)>& visit)
{
    // A std::function and not `auto`, because the lambda calls itself by name. The root of the
    // file is visited too, before what lies below it.
    const std::function<void(const Json&)> visitAll = [&](const Json& object) {
        visit(object);
        for (const char* list : {"objects", "children"})
            for (const Json& below : object[list].Items())
                visitAll(below);
    };
    visitAll(Json::TryParse(Assets::Read(path).value_or("")));
}

int ContentCheck::Run()
{
    s_faults.clear();
    // One step above Error, so that even errors lie below the limit during the checks. The old
    // limit returns afterwards.
    const Log::Level before = std::exchange(Log::quietBelow, static_cast<Log::Level>(static_cast<int>(Log::Level::Error) + 1));
    Log::Written.Subscribe(TakeLine);
    for (const auto& check : Checks())
        check();
    Log::Written.Unsubscribe(TakeLine);
    Log::quietBelow = before;
    for (const std::string& fault : s_faults)
        std::puts(fault.c_str());
    fmt::print("{} faults in the content\n", s_faults.size());
    return s_faults.empty() ? 0 : 1;
}
