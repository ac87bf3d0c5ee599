/*
 * Registers the component and keeps its instance through scene loads.
 */
#include "store/GooglePlayStore.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(GooglePlayStore);

void GooglePlayStore::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
}
