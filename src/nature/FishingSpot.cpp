#include "nature/FishingSpot.h"

#include "engine/core/SceneObject.h"
#include "persistence/GameSave.h"

REGISTER_COMPONENT(FishingSpot);

void FishingSpot::OnPropertiesLoaded()
{
    if (Disabled || GameSave::GetResearchState(SkillType::farming) < 2)
        Object().SetActive(false);
}
