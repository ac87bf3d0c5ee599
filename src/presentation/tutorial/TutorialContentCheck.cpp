// The tutorials' share of the content check. The flags that they wait for are compared with the code by
// tools/run_tests.py.
#include "data/DataStorage.h"
#include "data/TutorialDefinition.h"
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Json.h"
#include "engine/draw/Sprite.h"
#include "engine/text/PlainText.h"
#include "foundation/Utils.h"
#include "liveops/EventCatalogue.h"
#include "world/TargetSelection.h"

#include <set>

namespace
{
// What scenes and templates call their objects, and what the island knows them by.
struct Names
{
    std::set<std::string> objects, identifiers;

    Names()
    {
        for (const char* folder : {"scenes", "templates"})
            for (const std::string& path : Assets::List(folder, true))
                Collect(Json::TryParse(Assets::Read(path).value_or("")));
    }
    void Collect(const Json& object)
    {
        objects.insert(object["name"].AsText());
        for (const Json& component : object["components"].Items())
            identifiers.insert(component["identifier"].AsText());
        for (const char* list : {"objects", "children"})
            for (const Json& child : object[list].Items())
                Collect(child);
    }
    bool Has(const std::string& target) const
    {
        const bool isPath = target.starts_with("//");
        const std::vector<std::string> parts = SplitText(isPath ? target.substr(2) : target, isPath ? '/' : ';');
        return std::ranges::all_of(parts, [&](const std::string& part) {
            return isPath ? objects.contains(part) : identifiers.contains(part) || TargetSelection::IsWord(part);
        });
    }
};

void Check(const std::string& tutorial, int number, const TutorialStepDefinition& step, const Names& names)
{
    const std::string where = fmt::format("{} {}", tutorial, number);
    std::vector<std::string> targets = step.target;
    if (!step.cameraTarget.empty() && step.cameraTarget != "target")
        targets.push_back(step.cameraTarget);
    for (const std::string& target : targets)
        if (!names.Has(target))
            ContentCheck::Fault("Tutorials", where, "there is no target " + target);
    if (!step.window.empty() && !Assets::Read(fmt::format("templates/menus/{}.json", step.window)))
        ContentCheck::Fault("Tutorials", where, "there is no menu " + step.window);
    if (!step.type.ends_with("Message") || step.type == "HideMessage")
        return;
    if (!Sprite::Exists(step.speaker))
        ContentCheck::Fault("Tutorials", where, "there is no picture of the speaker " + step.speaker);
    ContentCheck::NeedsText("Tutorials", where, fmt::format("Tutorial_{}_{}", tutorial, number));
}

[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    SceneObject::Create("Definitions").Add<DataStorage>();
    const std::optional<std::string> path = Assets::FindByName("bundles", "Tutorials.csv");
    DataStorage::ReadFile("Tutorials", path ? Assets::Read(*path).value_or("") : "");
    const Names names;
    for (const auto& tutorial : DataStorage::Tutorials())
    {
        if (tutorial->triggerType == "event" && !EventCatalogue::Knows(tutorial->triggerFrom))
            ContentCheck::Fault("Tutorials", tutorial->id, "nobody reports " + tutorial->triggerFrom);
        for (size_t i = 0; i < tutorial->steps.size(); ++i)
            Check(tutorial->id, static_cast<int>(i), *tutorial->steps[i], names);
    }
    Loop::Clear();
});
}
