// Rules of the island that are still to come; each moves into a file of its own.
#include "world/Island.h"

#include "data/SkillType.h"
#include "engine/core/SceneObject.h"

void Island::HandleIslandEventChoice(const std::string&, int, Villager*) {}
void Island::HandleTechLevelUpgraded(SkillType) {}
void Island::HandlePuzzleStarted(const std::string&) {}
void Island::HandlePuzzleFinished(const std::string&) {}
void Island::HandleChapter(int, int) {}
void Island::HandleServerInventoryUpdated() {}
void Island::HandleItemPurchased(std::vector<std::shared_ptr<ServerInventoryItem>>&) {}
Routine Island::ProceedChapter(int) { co_return; }
Routine Island::CreatePincher() { co_return; }
Routine Island::CrackAppear() { co_return; }
Routine Island::WaitToShowDailyRewards() { co_return; }

void Island::DropOffBoat(const std::vector<Ref<Villager>>&) {}
void Island::GhostBoat(const std::vector<Ref<Villager>>&) {}
int Island::VillagerOnBoatCount() { return 0; }
bool Island::BoatsActive() { return false; }
bool Island::IsShowingCrack() { return false; }

void Island::CheckForCropRegrowth() {}
void Island::CheckForSimCropGrowth(DateTime) {}
void Island::CheckForIslandCracks() {}
void Island::LemurCrackSimulation(DateTime, TimeSpan) {}
GroundCrack* Island::GetActiveCrack() { return nullptr; }
void Island::CheckForIslandFrogInfestation() {}
void Island::TriggerIslandFrogInfestation() {}
bool Island::CheckForIslandEvent() { return false; }
bool Island::TriggerIslandEvent(bool) { return false; }
void Island::CheckForStatueGlass() {}
void Island::CheckForDailyRewardCrate() {}
float Island::GetIslandRainIntensity() { return 0; }
void Island::TriggerIslandRain() {}
void Island::ApplyGatherPotion() {}
bool Island::AnyGatherableResourcesRegenerating() { return false; }
