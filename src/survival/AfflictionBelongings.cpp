// What an affliction brings to its village: things to make and their recipes, places on the island, plans for
// villagers. They stand among the designers' own while the village is open; exactly they are taken back.
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "foundation/AssetLoader.h"
#include "foundation/DebugTool.h"
#include "nature/ResourceGatheringSpot.h"
#include "persistence/AfflictionSave.h"
#include "puzzles/MagicalCrack.h"
#include "survival/AfflictionController.h"
#include "survival/AfflictionStructure.h"
#include "survival/BaseAffliction.h"
#include "world/IslandExtension.h"

namespace
{
// Compares the pointers and not the contents, so a designers' entry with the same id stays where
// it is. This works because the shared list and the affliction's own list hold the same shared
// pointer.
template <class T>
void Take(std::vector<std::shared_ptr<T>>& from, const std::vector<std::shared_ptr<T>>& what)
{
    std::erase_if(from, [&what](const auto& one) { return std::ranges::find(what, one) != what.end(); });
}
}

// A solution has its record from the first walk on, so what waits for one comes with the next visit.
bool BaseAffliction::IsReady(const std::vector<std::string>& requiredSolutionIds) const
{
    // An empty list of required solutions counts as ready. A single id without a record is enough
    // to hold the thing back.
    return std::ranges::all_of(requiredSolutionIds, [this](const std::string& id) {
        return std::ranges::any_of(m_save->solutions, [&id](const auto& record) { return record->id == id; });
    });
}

void BaseAffliction::SetupSolutions()
{
    // The crafting pages are set last, when the new items and recipes already stand in the shared
    // lists.
    AddRecipes();
    AddWorldResources();
    AddPlans();
    CheckForSolutions();
    DataStorage::SetCraftingPages();
}

void BaseAffliction::AddRecipes()
{
    // An id that is already known is left alone, and m_items takes in just what was really added.
    // One shared pointer goes into both lists, which is how ResetSolutionSetup finds it again.
    for (const auto& item : m_def->craftingItem)
        if (IsReady(item->requiredSolutionIds) && !DataStorage::GetCraftingItem(item->id))
            DataStorage::CraftingItems().push_back(m_items.emplace_back(item->CreateDefinition()));
    // Recipes are matched by their result: where something already makes that result, a second
    // recipe for it is skipped.
    for (const auto& recipe : m_def->craftingCombo)
        if (IsReady(recipe->requiredSolutionIds) && !DataStorage::GetCraftingFromCombination(recipe->result))
            DataStorage::CraftingCombinations().push_back(m_recipes.emplace_back(recipe->CreateDefinition()));
}

void BaseAffliction::AddWorldResources()
{
    for (const auto& resource : m_def->worldResources)
    {
        InteractiveObject* known = Island::GetInteractiveObjectFromId(resource->id);
        if (resource->id == "magicalcrack")
        {
            // The crack isn't copied from a template. The one on the island gets this affliction's
            // values and stays hidden until ShowBelongings; on an island without one nothing
            // happens.
            if (MagicalCrack* crack = dynamic_cast<MagicalCrack*>(known))
            {
                crack->SetMagicCrack(resource);
                crack->Object().SetActive(false);
            }
        }
        // The pedestals and the science board stand there already.
        else if (!known && !Island::GetInteractiveObjectFromId(resource->id + "_0")
            && (resource->resourcePath.empty() || !Island::GetInteractiveObjectFromId(resource->resourcePath)))
            for (size_t i = 0; i < resource->locations.size(); ++i)
                PlaceResource(*resource, i);
    }
}

void BaseAffliction::PlaceResource(const AfflictionWorldResources& resource, size_t index)
{
    // The index keeps the copies apart: "totem" with three locations becomes "totem_0", "totem_1"
    // and "totem_2". AddWorldResources looks for "_0" to see whether they stand already and
    // ForEachPlaced builds the same names, so a new pattern has to go into all three.
    const std::string name = fmt::format("{}_{}", resource.id, index);
    const auto properties = resource.CreateDefinition();
    properties->id = name;
    // Registered before the object is made, so the entry exists even if the marker or the template
    // turns out to be missing. ResetSolutionSetup takes it out in either case.
    DataStorage::ObjectProps().push_back(m_properties.emplace_back(properties));
    const InteractiveObject* marker = Island::GetInteractiveObjectFromId(resource.locations[index]);
    // Without a resource path the id itself names the template. Without a marker no copy is made,
    // as there would be no position for it.
    SceneObject* copy = marker ? Island::CreatePrefab(resource.resourcePath.empty() ? resource.id : resource.resourcePath) : nullptr;
    InteractiveObject* object = copy ? copy->Get<InteractiveObject>() : nullptr;
    if (!object)
        return DebugTool::LogError("{} has no place or no template", name);
    m_objects.push_back(object);
    object->FromSurvival = true;
    object->SetIdentifier(name);
    copy->name = name;
    copy->SetPosition(marker->Object().Position());
    if (auto* spot = dynamic_cast<ResourceGatheringSpot*>(object); spot && !resource.sprites.empty())
        spot->SetSpriteList(resource.sprites);
    if (auto* structure = dynamic_cast<AfflictionStructure*>(object))
    {
        structure->SetSprites(resource.sprites);
        m_afflictionController.allStructures.push_back(structure);
    }
    // Comes after the identifier, the position and the sprites, so that the object sets itself up
    // with its final values.
    object->Setup();
    object->UpdateState();
    if (resource.resourceActiveWithAffliction)
        copy->SetActive(false);
}

// Finds the objects by name rather than through m_objects, and passes over a place whose object
// doesn't exist.
template <class Action>
void BaseAffliction::ForEachPlaced(const AfflictionWorldResources& resource, Action action) const
{
    // Another affliction may have brought them.
    for (size_t i = 0; i < resource.locations.size(); ++i)
        if (InteractiveObject* object = Island::GetInteractiveObjectFromId(fmt::format("{}_{}", resource.id, i)))
            action(*object, resource.locations[i]);
}

void BaseAffliction::ShowBelongings(bool shown)
{
    for (const auto& resource : m_def->worldResources)
    {
        if (resource->id == "magicalcrack")
        {
            if (MagicalCrack* crack = dynamic_cast<MagicalCrack*>(Island::GetInteractiveObjectFromId(resource->id)))
            {
                crack->Object().SetActive(shown);
                if (shown)
                    crack->ShowMagical();
            }
            continue;
        }
        // Each resource enters at most one structure as active: of three that are placed, the
        // first one found is taken and the other two are not.
        bool isFirst = true;
        ForEachPlaced(*resource, [&](InteractiveObject& object, const std::string& location) {
            auto* structure = dynamic_cast<AfflictionStructure*>(&object);
            if (structure && shown && std::exchange(isFirst, false))
                m_afflictionController.activeStructures.push_back(structure);
            // What isn't tied to the affliction keeps its visibility, although its first structure
            // has been entered as active above.
            if (!resource->resourceActiveWithAffliction)
                return;
            // What was built stays as scenery until the affliction comes again.
            if (structure && shown)
                m_afflictionController.RemoveStructure(location);
            else if (structure && object.Object().IsActive())
                m_afflictionController.AddStructure(location);
            // Has to come after the branch above, which leaves scenery where the structure was
            // still active. Hidden first, it would leave none.
            object.Object().SetActive(shown);
        });
    }
}

void BaseAffliction::AddPlans()
{
    // The file named after the affliction goes first, and the one from the definition is tried
    // when that is missing. Having neither is allowed.
    auto text = AssetLoader::GetAsset<TextAsset>(AfflictionID + "_plans", &m_afflictionController);
    if (!text && !m_def->villagerPlansFile.empty())
        text = AssetLoader::GetAsset<TextAsset>(m_def->villagerPlansFile, &m_afflictionController);
    if (!text)
        return;
    // An unreadable file costs the plans alone: the error is logged, nothing enters the idle plans
    // and SetupSolutions goes on.
    try
    {
        ReadValue(FieldKindOf<std::vector<std::shared_ptr<const VillagerPlan>>>::kind, Json::Parse(text->text), &m_villagerPlans, {});
    }
    catch (const std::exception& error)
    {
        return DebugTool::LogError("The plans of {} can't be read: {}", AfflictionID, error.what());
    }
    auto& plans = DataStorage::IdlePlans();
    plans.insert(plans.end(), m_villagerPlans.begin(), m_villagerPlans.end());
}

void BaseAffliction::ResetSolutionSetup()
{
    Take(DataStorage::CraftingItems(), m_items);
    Take(DataStorage::CraftingCombinations(), m_recipes);
    Take(DataStorage::ObjectProps(), m_properties);
    Take(DataStorage::IdlePlans(), m_villagerPlans);
    for (const Ref<InteractiveObject>& object : m_objects)
        Island::DestroyInteractiveObject(object.Get());
    m_objects.clear();
    // The pages are built again just when this affliction had something to craft; places and plans
    // don't touch them.
    if (!m_items.empty() || !m_recipes.empty())
        DataStorage::SetCraftingPages();
}

// ---- The crack, for developers

void AfflictionController::TriggerMagicalCrack()
{
    MagicalCrack* crack = Exists() ? IslandExtension::GetTargetType<MagicalCrack>() : nullptr;
    if (crack && crack->Object().IsActive())
        crack->TriggerCheat();
}

bool AfflictionController::MagicalCrackIsActive()
{
    MagicalCrack* crack = Exists() ? IslandExtension::GetTargetType<MagicalCrack>() : nullptr;
    if (!crack)
        return false;
    // Asking changes the scene: the crack is switched on first and then tells whether it can be
    // collected from.
    crack->Object().SetActive(true);
    return crack->CanCollect();
}
