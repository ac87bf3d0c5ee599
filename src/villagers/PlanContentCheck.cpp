// The plans' share of the content check: steps that nobody can do, things that stand nowhere, thoughts without words.
#include "data/DataStorage.h"
#include "data/EnumConvert.h"
#include "data/LoadedDefinitions.h"
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/draw/Sprite.h"
#include "engine/text/PlainText.h"
#include "survival/SurvivalGameDefinition.h"
#include "villagers/Villager.h"
#include "world/IslandWork.h"

#include <set>

namespace
{
// Derives from Villager only to reach its protected FindStep; nobody creates one. The check thus
// asks the very lookup that villagers have, and needs no second list of words.
struct Words : Villager
{
    static bool Has(std::string_view action) { return FindStep(action) != nullptr; }
};

// Gathers object names and component identifiers in one set, since a plan's step may name a thing
// by either. Both maps go into it, so a name counts as known when it stands on one of them.
std::set<std::string> ObjectsOfTheIslands()
{
    std::set<std::string> names;
    for (const char* scene : {"scenes/IslandMap.json", "scenes/IslandMapB.json"})
        ContentCheck::VisitObjects(scene, [&names](const Json& object) {
            names.insert(object["name"].AsText());
            for (const Json& component : object["components"].Items())
                names.insert(component["identifier"].AsText());
        });
    // Afflictions number what they put there.
    const LoadedDefinitions loaded;
    // Numbers begin at 0: a thing "crate" with three locations adds crate_0, crate_1 and crate_2.
    // A plan has to name one of these, as the bare id is not added here.
    for (const auto& affliction : DataStorage::SurvivalGameAfflictions())
        for (const auto& thing : affliction->worldResources)
            for (size_t i = 0; i < thing->locations.size(); ++i)
                names.insert(fmt::format("{}_{}", thing->id, i));
    return names;
}

// What villagers can be seen doing.
std::set<std::string> Clips()
{
    std::set<std::string> names;
    for (const Json& action : Json::TryParse(Assets::Read("figures/villager.clips.json").value_or(""))["actions"].Items())
        for (const Json& name : action["names"].Items())
            names.insert(name.AsText());
    return names;
}

// What nobody would do, or nobody would see, as it stands behind the step's word; empty when all is well.
std::string FindUnknown(const std::string& action, const std::string& words)
{
    // Read at the first call and kept, so that the clip file is not parsed again for every step.
    static const std::set<std::string> clips = Clips();
    if (action == "advance")
        return IslandSteps::Knows(words) ? "" : words;
    // Only the part before the first underscore names the skill: "farming_5" is looked up as
    // "farming". Without an underscore the whole text is taken.
    if (action == "learn")
        return EnumConvert::ToSkillType(words.substr(0, words.find('_'))) != SkillType::none ? "" : words;
    // A step may list several clips, as in "dig;rest". Empty pieces are skipped, and the first
    // clip that the figure lacks is the answer.
    if (action == "work")
        for (const std::string& clip : SplitText(words, ';'))
            if (!clip.empty() && !clips.contains(clip))
                return clip;
    return {};
}

void CheckPlans(const std::string& planFile, const std::set<std::string>& objects)
{
    for (const Json& plan : Json::TryParse(Assets::Read(planFile).value_or("")).Items())
    {
        const std::string id = plan["id"].AsText();
        const auto findObject = [&](const Json& name) {
            if (!objects.contains(name.AsText()))
                ContentCheck::Fault(planFile, id, "no island has " + name.AsText());
        };
        ContentCheck::NeedsText(planFile, id, plan["messageId"].AsText());
        for (const Json& step : plan["steps"].Items())
        {
            // Words behind an action are looked at only when the action itself is known, so a
            // misspelt action isn't reported twice.
            if (const std::string action = step["action"].AsText(); !Words::Has(action))
                ContentCheck::Fault(planFile, id, "villagers know no step " + action);
            else if (const std::string unknown = FindUnknown(action, step["extra"].AsText()); !unknown.empty())
                ContentCheck::Fault(planFile, id, fmt::format("nobody knows how to {} \"{}\"", action, unknown));
            // To carry nothing in particular is allowed; a named thing needs a sprite of that
            // name.
            if (const std::string& thing = step["extra"].AsText(); step["action"].AsText() == "carry" && !thing.empty() && !Sprite::Exists(thing))
                ContentCheck::Fault(planFile, id, "there is no picture of " + thing + " in somebody's hands");
            if (step["timer"].AsFloat() < 0 || step["randTimer"].AsFloat() < 0)
                ContentCheck::Fault(planFile, id, "a step takes less than no time");
            ContentCheck::NeedsText(planFile, id, step["messageId"].AsText());
            // Steps without an object are common and pass; only a text is looked up.
            if (step["intObject"].IsText())
                findObject(step["intObject"]);
            for (const Json& name : step["randomObject"].Items())
                findObject(name);
        }
    }
}

// Registers while the program starts, and the work waits until the check calls the function. The
// variable exists for that side effect alone. The objects are gathered once and shared by all plan
// files, which are found by the end of their name.
[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    const std::set<std::string> objects = ObjectsOfTheIslands();
    for (const char* folder : {"bundles/gameconfigs", "bundles/survival"})
        for (const std::string& path : Assets::List(folder))
            if (path.ends_with("plans.json"))
                CheckPlans(path, objects);
});
}
