// The sounds' share of the content check: clips that are missing, and plans that ask for what nobody recorded.
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/data/Json.h"

#include <set>

namespace
{
constexpr const char* soundFile = "bundles/audio/Audio.json";
constexpr const char* planFile = "bundles/gameconfigs/idleplans.json";

Json Read(const char* file)
{
    return Json::TryParse(Assets::Read(file).value_or(""));
}

// "#" stands for the villager's voice. The last fall-back of every voice is that of men or women.
bool IsHeard(const std::set<std::string>& collections, std::string name)
{
    const size_t voice = name.find('#');
    if (voice == std::string::npos)
        return collections.contains(name);
    return collections.contains(name.replace(voice, 1, "male")) && collections.contains(name.replace(voice, 4, "female"));
}
}

[[maybe_unused]] static const bool registered = ContentCheck::Register([] {
    std::set<std::string> collections;
    std::set<std::string> ids;
    for (const Json& sound : Read(soundFile)["def"].Items())
    {
        const std::string id = sound["id"].AsText();
        if (!ids.insert(id).second)
            ContentCheck::Fault(soundFile, id, "stands twice");
        const std::string path = sound["FilePath"].AsText();
        if (!Assets::FindByName("sounds", path.substr(path.rfind('/') + 1)))
            ContentCheck::Fault(soundFile, id, "there is no clip " + path);
        collections.insert(sound["EffectCollection"].AsText());
    }
    for (const Json& plan : Read(planFile).Items())
        for (const Json& step : plan["steps"].Items())
            if (const std::string name = step["extra"].AsText(); step["action"].AsText() == "sound" && !name.empty() && !IsHeard(collections, name))
                ContentCheck::Fault(planFile, plan["id"].AsText(), "no sounds are called " + name);
});
