#include "nature/FishingSpot.h"

#include "engine/core/SceneObject.h"
#include "persistence/GameSave.h"

REGISTER_COMPONENT(FishingSpot);

void FishingSpot::LoadInteractiveObjectSave(const std::string&)
{
    if (Disabled || GameSave::GetResearchState(SkillType::farming) < 2)
        Object().SetActive(false);
}
