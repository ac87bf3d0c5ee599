/*
 * Switches the fishing spot on only from farming research state 2 upwards.
 */
#include "nature/FishingSpot.h"

#include "engine/core/SceneObject.h"
#include "persistence/GameSaveResearch.h"

REGISTER_COMPONENT(FishingSpot);

void FishingSpot::UpdateState() { Object().SetActive(GameSave::GetResearchState(SkillType::farming) >= 2); }
