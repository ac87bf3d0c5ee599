// Rules of the island that are still to come; each moves into a file of its own.
#include "world/Island.h"

#include "engine/core/SceneObject.h"

void Island::HandleIslandEventChoice(const std::string&, int, Villager*) {}
void Island::HandleServerInventoryUpdated() {}
void Island::HandleItemPurchased(std::vector<std::shared_ptr<ServerInventoryItem>>&) {}

bool Island::CheckForIslandEvent() { return false; }
bool Island::TriggerIslandEvent(bool) { return false; }
void Island::ApplyGatherPotion() {}
bool Island::AnyGatherableResourcesRegenerating() { return false; }
