#include "nature/FishingSpot.h"

#include "engine/core/SceneObject.h"
#include "persistence/GameSaveResearch.h"

REGISTER_COMPONENT(FishingSpot);

void FishingSpot::OnPropertiesLoaded()
{
    if (Disabled || GameSave::GetResearchState(SkillType::farming) < 2)
        Object().SetActive(false);
}
