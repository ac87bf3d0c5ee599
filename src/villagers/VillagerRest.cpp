/*
 * Defines Villager methods that change nothing and give back the empty value of their type: null
 * for a pointer, false for a bool, an empty string or vector. Calls from the plans, such as
 * SetCarrying and SetBeingCarried, thus leave m_carryingObjects and the villager's other state as
 * they are. Whoever asks for a carried object or a tile must be ready for null.
 */
#include "villagers/Villager.h"

#include "engine/core/SceneObject.h"


bool Villager::InteractWithObject(Vector3, InteractiveObject*, bool) { return {}; }
void Villager::TouchStart(GameInputControl*) {}
void Villager::SubUpdate() {}
void Villager::HandlePath(bool, const TilePath&) {}
void Villager::CanDrag(GameInputControl*) {}
std::string Villager::GetAnalyticStatus() const { return {}; }
void Villager::SetDead(const std::string&) {}
void Villager::TimedUpdate() {}
void Villager::SetDestination(Vector2, Vector2, bool) {}
bool Villager::FollowPath() { return {}; }
void Villager::UpdateEffects() {}
void Villager::UpdateCurrentNode() {}
TileNode* Villager::GetCurrentTileNode() const { return {}; }

bool Villager::Drag() { return {}; }
void Villager::StopDrag() {}
void Villager::SetCarrying(const std::string&, bool, bool, const std::string&) {}
void Villager::SetCarryingBaby(int, bool) {}
void Villager::ReleaseEverything() {}
InteractiveObject* Villager::GetCarryingObject() const { return {}; }
InteractiveObject* Villager::GetCarryingObject(std::string_view) const { return {}; }
const Villager::Holdable* Villager::GetCarryingHoldable(std::string_view) const { return {}; }
std::vector<InteractiveObject*> Villager::GetCarryingObjects() const { return {}; }
std::vector<std::string> Villager::GetCarryingObjectIds() const { return {}; }
std::vector<VillagerBaby*> Villager::GetCarryingBabies() const { return {}; }
Villager* Villager::GetCarryingVillager() const { return {}; }
void Villager::SetBeingCarried(bool) {}
void Villager::SwitchSkeleton() {}
Vector3 Villager::GetCarryingObjectOffset(int, int) { return {}; }
void Villager::Impregnate(Villager*, SkillType, int) {}
void Villager::UpdateHoldingPosition() {}
// The lone co_return makes this a coroutine; with an empty body it would end without giving back a
// Routine.
Routine Villager::ShowGearIcon() { co_return; }
void Villager::QuickAnimStopped(const QuickAnimAnimation&, int) {}
void Villager::UpdateEmbrace(const PlanSteps&) {}
void Villager::UpdateHeal(const PlanSteps&) {}
void Villager::UpdateBreeding(const PlanSteps&) {}
