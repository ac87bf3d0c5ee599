#include "world/Island.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(Island);

std::span<const Field> Island::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Island, "passiveEntitiesHolder", passiveEntitiesHolder),
    };
    return fields;
}

void Island::Awake() { s_instance = this; }
void Island::OnDisable() {}
void Island::OnDestroy() {}

const Island::ObjectList& Island::GetInteractiveObjects()
{
    static const ObjectList none;
    const Island* island = Instance();
    return island ? island->interactiveObjs : none;
}
int Island::GetSubUpdateObjectCount() { return 0; }
std::vector<std::string> Island::GetInteractiveObjectsIds() { return {}; }
void Island::OutputObjectIds() {}
void Island::SubUpdate() {}
void Island::SubUpdateAll() {}
void Island::AddObject(InteractiveObject*) {}
void Island::RemoveObject(InteractiveObject*) {}
InteractiveObject* Island::GetTarget(const std::string&) { return nullptr; }
InteractiveObject* Island::GetRandomTarget(const InteractiveObject*) { return nullptr; }
InteractiveObject* Island::GetRandomTargetFromIdList(const std::vector<std::string>&) { return nullptr; }
InteractiveObject* Island::GetInteractiveObjectFromId(const std::string&) { return nullptr; }
bool Island::IsValidCuriousObject(const std::string&) { return false; }
bool Island::IsObjectPointOfInterest(const std::string&) { return false; }
bool Island::IsValidSpiritualObject(const std::string&) { return false; }
InteractiveObject* Island::GetInteractibleObjectGeneratingResource(const std::string&) { return nullptr; }
InteractiveObject* Island::GetRandomInteractibleObject(Villager*) { return nullptr; }
InteractiveObject* Island::GetUsableObject(const std::vector<std::string>&, const std::string&, Villager*, std::string&) { return nullptr; }
InteractiveObject* Island::GetInteractibleObjectForCraftedObject(const std::string&, Villager*, std::string&) { return nullptr; }
Island::BuildingCache Island::GetBuildingCache() { return {}; }
std::vector<InteractiveObject*> Island::ParseVillagerTarget(const std::string&, Villager*, InteractiveObject*&) { return {}; }
bool Island::AdvanceState(Villager*, InteractiveObject*, const std::string&) { return true; }
std::string Island::ApplyGenericReward(const IslandActionDefinition*, Villager*, const std::string&) { return {}; }
void Island::ShowOutLine(const Vector3&, InteractiveObject*) {}
void Island::ShowOutLine(const Vector3&, Villager*) {}
void Island::DisableOutLine() {}
void Island::Tint(const Colour&) {}
SceneObject* Island::CreatePrefab(const std::string&, const std::string&, const std::string&, SceneObject*) { return nullptr; }
void Island::DestroyInteractiveObject(InteractiveObject*) {}
void Island::PanCameraTo(const std::string&) {}
void Island::PanCameraToLikelyObjet() {}
