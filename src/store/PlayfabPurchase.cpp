#include "store/PlayfabPurchase.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(PlayfabPurchase);

void PlayfabPurchase::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
}
