#include "villagers/Villager.h"

#include "engine/core/SceneObject.h"


bool Villager::InteractWithObject(Vector3, InteractiveObject*, bool) { return {}; }
void Villager::InteractionAborted(InteractiveObject*) {}
void Villager::TouchStart(GameInputControl*) {}
void Villager::SubUpdate() {}
SoundSource* Villager::PlaySound(const std::string&) { return {}; }
void Villager::HandlePath(bool, const TilePath&) {}
void Villager::CanDrag(GameInputControl*) {}
void Villager::ShowBubble(const std::string&, float) {}
std::string Villager::GetAnalyticStatus() const { return {}; }
void Villager::SetDead(const std::string&) {}
bool Villager::SetCurrentObject(InteractiveObject*, bool, bool, bool, bool, bool) { return {}; }
void Villager::SetIdlePlan(const std::string&, bool, bool) {}
void Villager::SetIdlePlan(std::shared_ptr<VillagerPlan>, bool, bool) {}
void Villager::AddVillagerPlan(std::shared_ptr<VillagerPlan>) {}
void Villager::ForgetPlans(bool, bool) {}
void Villager::DoPlanLoop() {}
void Villager::StepFinished(bool) {}
bool Villager::TimedStep(std::string_view) { return {}; }
float Villager::GetCurrentPlanLength() const { return {}; }
bool Villager::IsDoingPlan(std::string_view) const { return {}; }
bool Villager::IsDoingAnyPlan(std::span<const std::string>) const { return {}; }
void Villager::SetPredisposedObject(const std::string&) {}
void Villager::SetHidden() {}
void Villager::SetLastDecision(std::string_view) {}
void Villager::SetCurrentThought(const Text&, const Text&, const Text&) {}
void Villager::SendCurrentThought() {}
void Villager::CloseBubble() {}
bool Villager::IsShowingBubble() const { return {}; }
void Villager::StopSound() {}
void Villager::TimedUpdate() {}
void Villager::SetDestination(Vector2, Vector2, bool) {}
bool Villager::FollowPath() { return {}; }
void Villager::UpdateEffects() {}
void Villager::UpdateCurrentNode() {}
TileNode* Villager::GetCurrentTileNode() const { return {}; }
bool Villager::IsSwimming() const { return {}; }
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
Vector2 Villager::PlaceBeside(const InteractiveObject& target, const PlanSteps&) { return target.Object().Position(); }
void Villager::UpdateHoldingPosition() {}
Routine Villager::ShowGearIcon() { co_return; }
void Villager::QuickAnimStopped(const QuickAnimAnimation&, int) {}
void Villager::UpdateEmbrace(const PlanSteps&) {}
void Villager::UpdateHeal(const PlanSteps&) {}
void Villager::UpdateBreeding(const PlanSteps&) {}
