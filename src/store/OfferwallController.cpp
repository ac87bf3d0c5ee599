/*
 * Registers the component and keeps its instance through scene loads.
 */
#include "store/OfferwallController.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(OfferwallController);

void OfferwallController::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
}
