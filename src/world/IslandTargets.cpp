// Finding objects by their names.
#include "world/Island.h"

#include "engine/core/SceneObject.h"
#include "foundation/RandomExtensions.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "world/InteractiveObject.h"
#include "world/TargetSelection.h"

namespace
{
// Of several under one identifier the one that came last counts.
InteractiveObject* FindLast(const std::string& id)
{
    // The list holds candidates only, so each identifier is compared again and empty references
    // are skipped. The index is tested before it is lowered, so an empty list ends at once and
    // entry 0 is still looked at.
    const Island::ObjectList& all = Island::ObjectsThatMayBe(id);
    for (size_t i = all.size(); i-- > 0;)
        if (InteractiveObject* object = all[i].Get(); object && object->Identifier() == id)
            return object;
    return nullptr;
}
}

// An object wins over a villager with the same identifier. Villagers are asked only once their
// manager exists.
InteractiveObject* Island::GetTarget(const std::string& id)
{
    if (id.empty())
        return nullptr;
    if (InteractiveObject* object = FindLast(id))
        return object;
    return VillagerManager::Exists() ? AsObject(VillagerManager::Instance()->GetVillager(id)) : nullptr;
}

InteractiveObject* Island::GetRandomTarget(const InteractiveObject* source)
{
    std::vector<InteractiveObject*> others;
    for (const Ref<InteractiveObject>& object : GetInteractiveObjects())
        if (object && object.Get() != source)
            others.push_back(object.Get());
    return RandomExtensions::GetRandom(others);
}

// Only objects are found here, not villagers as in GetTarget. Unknown identifiers drop out, and
// one listed twice puts its object into the draw twice.
InteractiveObject* Island::GetRandomTargetFromIdList(const std::vector<std::string>& ids)
{
    std::vector<InteractiveObject*> candidates;
    for (const std::string& id : ids)
        if (InteractiveObject* object = FindLast(id))
            candidates.push_back(object);
    return RandomExtensions::GetRandom(candidates);
}

std::vector<InteractiveObject*> Island::ParseVillagerTarget(const std::string& target, Villager* villager, InteractiveObject*& subject)
{
    // The caller's subject is overwritten only if the selection has one; otherwise it keeps its
    // former value.
    TargetSelection selection(villager);
    selection.Read(target);
    if (selection.Subject())
        subject = selection.Subject();
    return selection.Result();
}
