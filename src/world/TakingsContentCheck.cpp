// Compares what comes with who takes it: nothing comes in vain, and what comes only once can't go to the wrong place.
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "data/LoadedDefinitions.h"
#include "data/VillagerPlan.h"
#include "engine/app/ContentCheck.h"
#include "foundation/Utils.h"
#include "world/InteractiveObject.h"
#include "world/Taking.h"

#include <map>
#include <set>

namespace
{
// Quest pieces come once. These are no such pieces: more can be baked, heated and caught.
constexpr std::string_view comesAgain[] = {"fish_pie", "heatingrock"};

// Of each thing the objects that take it; those that take anything stand under an empty name.
std::map<std::string, std::set<std::string>> FindTakers()
{
    std::map<std::string, std::set<std::string>> takers;
    ContentCheck::VisitObjects("scenes/IslandMap.json", [&takers](const Json& object) {
        for (const Json& component : object["components"].Items())
        {
            const ComponentType* type = ComponentType::Find(component["type"].AsText());
            const std::unique_ptr<Component> made(type && component.Has("identifier") ? type->create() : nullptr);
            if (const auto* taker = dynamic_cast<const InteractiveObject*>(made.get()))
                for (const Taking& taking : taker->Takings())
                {
                    takers[taking.item ? taking.item : ""].insert(component["identifier"].AsText());
                    if (taking.isCounted && taking.item) // the player hears how many are missing
                        ContentCheck::NeedsText("objects", component["identifier"].AsText(), DataStorage::NameKeyOf(taking.item));
                }
        }
    });
    return takers;
}

[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    const LoadedDefinitions loaded;
    const auto takers = FindTakers();
    const auto takes = [&takers](const std::string& place, const std::string& thing) {
        const auto found = takers.find(thing);
        return found != takers.end() && found->second.contains(place);
    };
    for (const auto& plan : DataStorage::IdlePlans())
        for (const auto& step : plan->steps)
            if (step->action == "give" && !step->intObject.empty() && !takes(step->intObject, step->extra) && !takes(step->intObject, ""))
                ContentCheck::Fault("idleplans", plan->id, fmt::format("{} doesn't take {}", step->intObject, step->extra));

    for (const auto& [thing, places] : takers)
        if (places.size() > 1 && !DataStorage::GetCraftingItem(thing) && std::ranges::find(comesAgain, thing) == std::end(comesAgain))
            ContentCheck::Fault("objects", thing, fmt::format("comes once, and each of these would use it up: {}", fmt::join(places, ", ")));

    // The crafting hut offers them side by side.
    for (const auto& [thing, places] : takers)
        for (std::map<std::string, std::string> named; const std::string& place : places)
            if (const auto [other, isNew] = named.try_emplace(Utils::Localize(place), place); !isNew && DataStorage::GetCraftingItem(thing))
                ContentCheck::Fault("objects", place, fmt::format("takes {} as {} does, and bears the same name", thing, other->second));

    std::set<std::string> ingredients;
    for (const auto& recipe : DataStorage::CraftingCombinations())
        ingredients.insert(recipe->items.begin(), recipe->items.end());
    for (const auto& item : DataStorage::CraftingItems())
        if (item->index >= 0 && !ingredients.contains(item->id) && !takers.contains(item->id))
            ContentCheck::Fault("crafting", item->id, "nobody has a use for it");
});
}
