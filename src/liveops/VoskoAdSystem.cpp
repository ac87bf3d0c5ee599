#include "liveops/VoskoAdSystem.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(VasImplementation);

AdControlDefinition& VoskoAdSystem::AdControl()
{
    static AdControlDefinition control;
    return control;
}

bool VoskoAdSystem::PlayAd(const std::string&, const Played& played, bool)
{
    if (played)
        played(false);
    return false;
}

void VoskoAdSystem::PlayAdPassive(const std::string& placement, const Played& played, bool forced) { PlayAd(placement, played, forced); }

void VasImplementation::Awake() { Object().SurviveSceneLoads(); }
