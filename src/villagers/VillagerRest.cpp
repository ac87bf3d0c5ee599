#include "villagers/Villager.h"

REGISTER_COMPONENT(Villager);

std::span<const Field> Villager::Fields() { return {}; }
std::span<const Operation> Villager::Operations() { return {}; }
std::string Villager::Identifier() const { return {}; }
void Villager::OnSetup() {}
void Villager::Save() {}
bool Villager::InteractWithObject(Vector3, InteractiveObject*, bool) { return {}; }
void Villager::InteractionAborted(InteractiveObject*) {}
void Villager::TouchStart(GameInputControl*) {}
void Villager::SubUpdate() {}
SoundSource* Villager::PlaySound(const std::string&) { return {}; }
void Villager::SetNecklace(const std::string&) {}
void Villager::UpdateModifiers() {}
void Villager::ApplyTotemModifiers(const std::string&, const std::string&, float) {}
void Villager::UpdateTotems() {}
void Villager::UpdateNecklace() {}
int Villager::Age() const { return {}; }
float Villager::PreciseAge() const { return {}; }
int Villager::LastAge() const { return {}; }
float Villager::PreciseLastAge() const { return {}; }
std::string Villager::Name() const { return {}; }
void Villager::SetName(const std::string&) {}
std::string Villager::FirstName() const { return {}; }
std::string Villager::LastName() const { return {}; }
int Villager::Reincarnation() const { return {}; }
void Villager::InitAggressiveVillagerPosition() {}
void Villager::InitPosition() {}
void Villager::HandlePath(bool, const TilePath&) {}
void Villager::CanDrag(GameInputControl*) {}
bool Villager::AttemptSkill(const std::string&, const std::string&) { return {}; }
void Villager::SetScale() {}
void Villager::ShowBubble(const std::string&, float) {}
int Villager::Gender() const { return {}; }
std::string Villager::Necklace() const { return {}; }
std::string Villager::GetAnalyticStatus() const { return {}; }
bool Villager::IsAlive() const { return {}; }
bool Villager::IsDead() const { return {}; }
bool Villager::IsAdult() const { return {}; }
bool Villager::IsNotAdult() const { return {}; }
bool Villager::IsBreedableAdult() const { return {}; }
bool Villager::IsHealthy() const { return {}; }
bool Villager::IsPregnant() const { return {}; }
DateTime Villager::ImpregnatedAt() const { return {}; }
bool Villager::CanBreed() const { return {}; }
bool Villager::CanWork() const { return {}; }
bool Villager::AgingPotionUsed() { return {}; }
int Villager::Health() const { return {}; }
void Villager::SetHealth(int) {}
bool Villager::IsSick() const { return {}; }
void Villager::SetSick(bool) {}
void Villager::SetSickness() {}
std::string Villager::CauseOfSickness() const { return {}; }
void Villager::SetCauseOfSickness(const std::string&) {}
void Villager::SetDead(const std::string&) {}
void Villager::Revive() {}
bool Villager::Likes(VillagerLikes) const { return {}; }
bool Villager::Dislikes(VillagerLikes) const { return {}; }
std::vector<VillagerLikes>& Villager::LikesList()
{
    static std::vector<VillagerLikes> none;
    return none = {};
}
std::vector<VillagerLikes>& Villager::DislikesList()
{
    static std::vector<VillagerLikes> none;
    return none = {};
}
void Villager::AddDislike(VillagerLikes) {}
bool Villager::IsEnlighted() const { return {}; }
void Villager::SetEnlighted() {}
void Villager::ResetEnlighted() {}
bool Villager::IsChief() const { return {}; }
void Villager::SetChief() {}
void Villager::SetClothing(const std::string&) {}
void Villager::UpdateAccessories() {}
void Villager::SetupSkeleton(bool) {}
void Villager::SetLayer(std::string_view) {}
void Villager::SetSortingLayer(std::string_view) {}
void Villager::SetSortingOrder(int) {}
void Villager::UpdateNecklaceShowing() {}
void Villager::ForceUpdateNecklaceShowing() {}
SkillSet& Villager::Skills()
{
    static SkillSet none;
    return none = {};
}
int Villager::GetSkill(SkillType) const { return {}; }
int Villager::GetSkill(std::string_view) const { return {}; }
void Villager::SetSkill(SkillType, int) {}
void Villager::SetSkill(std::string_view, int) {}
int Villager::TotalSkillValues() const { return {}; }
int Villager::MaxSkillValue() const { return {}; }
SkillType Villager::MaxSkillType() const { return {}; }
SkillType Villager::PreferedSkill() const { return {}; }
void Villager::SetPreferedSkill(SkillType) {}
int Villager::PreferedSkillValue() const { return {}; }
void Villager::ModifySkill(SkillType, int) {}
void Villager::ModifySkill(std::string_view, int) {}
void Villager::MultiplySkill(std::string_view, float) {}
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
void Villager::SetPosition(const Vector3&) {}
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
void Villager::SetupLoad(std::shared_ptr<VillagerSave>, bool) {}
void Villager::ForceSave() {}
void Villager::OnDisable() {}
void Villager::OnDestroy() {}
