#include "store/GooglePlayStore.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(GooglePlayStore);

void GooglePlayStore::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
}

void GooglePlayStore::OnDestroy()
{
    if (s_instance.Names(this))
        s_instance.Clear();
}
