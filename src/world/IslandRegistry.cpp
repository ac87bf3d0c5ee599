// Who is on the island.
#include "world/Island.h"

#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "foundation/DebugTool.h"
#include "foundation/RandomExtensions.h"
#include "persistence/GameSaveVillages.h"
#include "survival/AfflictionController.h"
#include "world/BuildingSites.h"
#include "world/InteractiveObject.h"
#include "world/Taking.h"

// Without an island this hands out a shared empty list, so callers can loop without asking first.
// What comes back is the live list, not a copy: a loop whose body may add or remove objects has to
// copy it, as SubUpdateAll does.
const Island::ObjectList& Island::GetInteractiveObjects()
{
    static const ObjectList none;
    const Island* island = Instance();
    return island ? island->interactiveObjs : none;
}

// Saves a search from walking past the villagers: "farm" is looked up among the things only,
// "Villager7" in the whole list. This rests on identifiers of villagers beginning with "Villager";
// one that did not would never be found by its id.
const Island::ObjectList& Island::ObjectsThatMayBe(const std::string& id)
{
    return s_instance && !id.starts_with("Villager") ? s_instance->things : GetInteractiveObjects();
}

int Island::GetSubUpdateObjectCount() { return s_instance ? static_cast<int>(s_instance->subUpdatedObjects.size()) : 0; }

void Island::AddObject(InteractiveObject* object)
{
    // The full list is checked for duplicates on behalf of all three, since an object enters the
    // other two only together with this one.
    if (!object || std::find(interactiveObjs.begin(), interactiveObjs.end(), object) != interactiveObjs.end())
        return;
    interactiveObjs.push_back(object);
    if (object->ObjectType() != "Villager")
        things.push_back(object);
    // Asked once, on joining. An object whose answer changes later stays in or out of the slow
    // updates until it is removed and added again.
    if (object->SubUpdateLoop())
        subUpdatedObjects.push_back(object);
}

void Island::RemoveObject(InteractiveObject* object)
{
    // Objects say farewell while they are being destroyed.
    const auto isIt = [object](const Ref<InteractiveObject>& entry) { return entry.Names(object); };
    // An object that is in none of the lists does no harm here. The lists may shrink below
    // currentSubUpdate, which SubUpdate checks before it uses the index.
    std::erase_if(subUpdatedObjects, isIt);
    std::erase_if(things, isIt);
    std::erase_if(interactiveObjs, isIt);
}

std::vector<std::string> Island::GetInteractiveObjectsIds()
{
    std::vector<std::string> ids;
    for (const Ref<InteractiveObject>& object : GetInteractiveObjects())
        if (object && object->ObjectType() != "Villager")
            ids.push_back(object->Identifier());
    return ids;
}

void Island::OutputObjectIds()
{
    std::vector<std::string> ids = GetInteractiveObjectsIds();
    std::sort(ids.begin(), ids.end());
    // Counted before the empty ids go, so the difference between this number and the lines printed
    // below is the number of objects without an id. Sorting puts duplicates next to each other.
    DebugTool::Log("should have this many ids: {}", ids.size());
    std::erase(ids, "");
    DebugTool::Log("object ids:\n{}", fmt::join(ids, "\n"));
}

// ---- Slow updates: from the end of the list to its beginning, then from the end again

void Island::SubUpdate()
{
    Island* island = Instance();
    if (!island || island->subUpdatedObjects.empty() || GameSave::IsSimulating())
        return;
    const int count = GetSubUpdateObjectCount();
    // One object has its turn per call: with three entries the index runs 2, 1, 0, 2. If it stood
    // at 5 and the list has shrunk to 3, then 4 is out of range and it starts again at 2. Counting
    // down also means that an object which removes itself shifts only entries that had their turn.
    if (--island->currentSubUpdate < 0 || island->currentSubUpdate >= count)
        island->currentSubUpdate = count - 1;
    if (InteractiveObject* object = island->subUpdatedObjects[island->currentSubUpdate].Get())
        object->SubUpdate();
}

// Reaches every object on the island, also those that are not in the slow round, and leaves the
// position of that round alone.
void Island::SubUpdateAll()
{
    // A copy, since updates may create and remove objects.
    for (const ObjectList all = GetInteractiveObjects(); const Ref<InteractiveObject>& object : all)
        if (object)
            object->SubUpdate();
}

// ---- Questions

InteractiveObject* Island::GetInteractiveObjectFromId(const std::string& id)
{
    // The first match in the order of joining wins, so of two objects with the same id the later
    // one is never found.
    for (const Ref<InteractiveObject>& entry : ObjectsThatMayBe(id))
        if (InteractiveObject* object = entry.Get(); object && object->Identifier() == id)
            return object;
    return nullptr;
}

// Like the other questions by name, this answers no for a name nobody on the island has.
bool Island::IsValidCuriousObject(const std::string& name)
{
    InteractiveObject* object = GetInteractiveObjectFromId(name);
    return object && object->CuriousState();
}

bool Island::IsObjectPointOfInterest(const std::string& name)
{
    const InteractiveObject* object = GetInteractiveObjectFromId(name);
    return object && object->IsPOI();
}

bool Island::IsValidSpiritualObject(const std::string& name)
{
    InteractiveObject* object = GetInteractiveObjectFromId(name);
    return object && object->SpiritualState();
}

// Gives the first such object in the order of joining, or null; cracks do not count even when they
// recharge the same item.
InteractiveObject* Island::GetInteractibleObjectGeneratingResource(const std::string& resourceId)
{
    for (const Ref<InteractiveObject>& object : GetInteractiveObjects())
        if (object && object->properties && object->properties->rechargeItem == resourceId && object->ObjectType() != "Crack")
            return object.Get();
    return nullptr;
}

InteractiveObject* Island::GetRandomInteractibleObject(Villager* villager)
{
    std::vector<InteractiveObject*> fitting;
    std::string ignored;
    for (const ObjectList all = GetInteractiveObjects(); const Ref<InteractiveObject>& object : all)
        if (object && object->MeetsRequirement(villager, ignored, false))
            fitting.push_back(object.Get());
    return RandomExtensions::GetRandom(fitting);
}

// Finds the places that would take a crafted item, best first. Covered places, which would want it
// but need no more at present, are listed too and marked, so whoever reads the list has to look at
// isCovered.
std::vector<Island::Errand> Island::GetErrands(const std::string& craftedId, Villager* villager)
{
    const std::vector<std::string> named = AfflictionController::HandleCraftingItemObject(villager, craftedId);
    std::vector<Errand> errands;
    for (const ObjectList all = Exists() ? Instance()->things : ObjectList(); const Ref<InteractiveObject>& place : all)
    {
        if (!place || !place->Object().IsActive() || !place->ActiveForChapter())
            continue;
        // What takes anything takes it only when an affliction asks for it.
        const bool takesAll = std::ranges::any_of(place->Takings(), [](const Taking& taking) { return !taking.item; });
        // A taking without an item stands for anything at all. Such a place stays out unless the
        // affliction names it for this villager and item.
        if (takesAll && std::ranges::find(named, place->Identifier()) == named.end())
            continue;
        if (std::string message; place->MeetsCraftedObjectRequirement(villager, craftedId, message))
            errands.push_back({place, message});
        else if (place->Wants(craftedId) == 0 && place->WouldWant(craftedId))
            errands.push_back({.place = place, .isCovered = true});
    }
    const auto isEverMore = [&craftedId](const Taking& taking) { return taking.isEverMore && taking.item && craftedId == taking.item; };
    // Ordinary wants come first, then places that take this item for evermore, then covered ones,
    // so a bottomless place does not swallow what another still needs. Being covered outweighs the
    // rest. The sort is stable: within a group the order of joining remains.
    std::ranges::stable_sort(errands, {}, [&isEverMore](const Errand& errand) {
        return errand.isCovered ? 2 : std::ranges::any_of(errand.place->Takings(), isEverMore) ? 1 : 0;
    });
    return errands;
}

InteractiveObject* Island::GetInteractibleObjectForCraftedObject(const std::string& craftedId, Villager* villager, std::string& message)
{
    const std::vector<Errand> errands = GetErrands(craftedId, villager);
    // Covered errands sort last, so if the first is covered, they all are, and the answer is null
    // with an empty message.
    const bool isWanted = !errands.empty() && !errands.front().isCovered;
    message = isWanted ? errands.front().message : "";
    return isWanted ? errands.front().place.Get() : nullptr;
}

Island::BuildingCache Island::GetBuildingCache()
{
    BuildingCache cache;
    // An id without an object gets no entry. SaveBuildings relies on that, as it calls each
    // building without checking for null.
    const auto add = [&cache](const std::string& id) {
        if (InteractiveObject* object = GetTarget(id))
            cache[id] = object;
    };
    for (const BuildingSite& site : buildingSites)
        add(std::string(site.id));
    for (const char* food : {"coconuttree", "farm", "fishingpole"})
        add(food);
    return cache;
}

void Island::SaveBuildings(const BuildingCache& buildings)
{
    for (const auto& [id, building] : buildings)
        building->PostSimSave();
}
