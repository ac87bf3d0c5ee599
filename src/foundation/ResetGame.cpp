#include "foundation/ResetGame.h"

#include "engine/core/Scenes.h"
#include "foundation/DebugTool.h"

REGISTER_COMPONENT(ResetGame);

void ResetGame::Start()
{
    DebugTool::Log("ResetGame");
    for (const Scene* scene : Scenes::All())
        for (SceneObject* root : std::vector(scene->Roots()))
            if (root != &Object() && root->IsActive() && root->name != "Main Camera")
                root->Destroy();
}

void ResetGame::Update()
{
    // On the second frame: what was destroyed is gone by then.
    if (++m_counter == 2)
        Scenes::LoadLater("Loading", Scenes::Mode::Single);
}
