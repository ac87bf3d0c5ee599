// What scenarios and afflictions name of the rest of the game: things, places on the island, pictures and people's looks.
#include "data/DataStorage.h"
#include "data/LoadedDefinitions.h"
#include "data/ObjectProperties.h"
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/text/PlainText.h"
#include "services/backend/BackendContent.h"
#include "survival/AfflictionSolutionDefinition.h"
#include "survival/SurvivalGameDefinition.h"

namespace
{
constexpr const char* afflictionFile = "SurvivalAfflictions";

void NeedsThing(const char* file, const std::string& where, const std::string& id)
{
    // An item may also be brought along by an affliction's own crafting items. Those of all
    // afflictions count, not just of the one that names it.
    const auto bringsIt = [&id](const auto& affliction) { return std::ranges::any_of(affliction->craftingItem, [&id](const auto& one) { return one->id == id; }); };
    // An empty id means that nothing is needed and passes without a fault.
    if (!id.empty() && !DataStorage::GetCraftingItem(id) && std::ranges::none_of(DataStorage::SurvivalGameAfflictions(), bringsIt))
        ContentCheck::Fault(file, where, "there is no item " + id);
}

void CheckPlace(const std::string& affliction, const AfflictionWorldResources& place, std::string_view island)
{
    // What stands there already needs no template.
    const std::string& model = place.resourcePath.empty() ? place.id : place.resourcePath;
    // A place without its own resource path is looked up under its id. The template matters only
    // if there are locations to put it at.
    if (!place.locations.empty() && !Assets::FindByName("templates/island", model + ".json"))
        ContentCheck::Fault(afflictionFile, affliction, "there is no template " + model);
    for (const std::string& marker : place.locations)
        if (island.find("\"" + marker + "\"") == std::string_view::npos)
            ContentCheck::Fault(afflictionFile, affliction, fmt::format("{} can't stand at {}, which no island has", place.id, marker));
    for (const std::string& sprite : place.sprites)
        ContentCheck::NeedsPicture(afflictionFile, affliction, sprite);
    NeedsThing(afflictionFile, affliction, place.rechargeItem);
    for (const std::string& item : place.requirements->items)
        NeedsThing(afflictionFile, affliction, item);
    // Steps written into the entry itself are reported, as the plan is expected under the id with
    // "-plan" after it: for a place "well" that is "well-plan".
    if (!place.plan->steps.empty())
        ContentCheck::Fault(afflictionFile, affliction, fmt::format("nobody carries out the plan in the entry {0}, but {0}-plan", place.id));
}

void CheckAfflictions()
{
    // The names that an affliction's numbers may have. Any other is reported, which catches
    // misspellings; a newly read number has to be added here too.
    static constexpr std::string_view numbers[] = {"cures", "foodLost", "lastsFor", "lastsForRand"};
    // Read once for all afflictions. If the scene can't be read, the text is empty and every
    // marker is reported as missing.
    const std::string island = Assets::Read("scenes/IslandMapB.json").value_or("");
    for (const auto& affliction : DataStorage::SurvivalGameAfflictions())
    {
        for (const auto& [name, value] : affliction->intParamaters)
            if (std::ranges::find(numbers, name) == std::end(numbers))
                ContentCheck::Fault(afflictionFile, affliction->id, fmt::format("nobody reads the number \"{}\"", name));
        for (const auto& place : affliction->worldResources)
            CheckPlace(affliction->id, *place, island);
    }
    for (const auto& solution : DataStorage::AfflictionSolutions())
        for (const auto& step : solution->steps)
            for (const std::string& id : SplitText(step->objectId, ','))
                if (step->type.starts_with("itemGather") || id.ends_with("_resource"))
                    NeedsThing("AfflictionSolutions", solution->id, id);
}

void CheckScenarios()
{
    constexpr const char* file = "SurvivalScenarios";
    const Json skins = Json::TryParse(Assets::Read("figures/villager.skins.json").value_or(""))["skins"];
    for (const auto& scenario : DataStorage::SurvivalGameDefs())
    {
        for (const auto* rewards : {&scenario->bronzeReward, &scenario->silverReward, &scenario->goldReward})
            for (const std::string& reward : *rewards)
                if (!BackendContent::Get().FindItem(reward))
                    ContentCheck::Fault(file, scenario->id, "there is no reward " + reward);
        // "Default" needs no drawing of its own. Any other model must be a key among the skins.
        if (const std::string& model = scenario->startingState->villagerStats.VillagerModel; model != "Default" && !skins.Has(model))
            ContentCheck::Fault(file, scenario->id, "nobody has drawn villagers like " + model);
    }
}

void CheckBuildings()
{
    const auto& titleData = BackendContent::Get().titleData;
    const auto names = titleData.find("survivalDefaultBuildings");
    // Without the entry in the title data the list is empty and the loop body never runs, which is
    // why names->first may be used inside it.
    for (const Json& name : names == titleData.end() ? std::vector<Json>() : Json::TryParse(names->second).Items())
        if (!DataStorage::GetObjectProperties(name.AsText()))
            ContentCheck::Fault("backend/titledata.json", names->first, "there is no object " + name.AsText());
}

// Initialising this constant registers the check when the program starts; its value isn't needed.
// The definitions are held in a local object so that they last through all three checks.
[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    const LoadedDefinitions loaded;
    CheckAfflictions();
    CheckScenarios();
    CheckBuildings();
});
}
