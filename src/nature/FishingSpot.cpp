#include "nature/FishingSpot.h"

#include "engine/core/SceneObject.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveResearch.h"

REGISTER_COMPONENT(FishingSpot);

std::string FishingSpot::Introduction() const { return Disabled ? Utils::Localize(DisabledThought()) : InteractiveObject::Introduction(); }

void FishingSpot::OnPropertiesLoaded()
{
    if (Disabled || GameSave::GetResearchState(SkillType::farming) < 2)
        Object().SetActive(false);
}
