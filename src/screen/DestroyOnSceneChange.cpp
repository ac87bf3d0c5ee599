#include "foundation/events/SceneEvents.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"

// Lets its object go with the screen that was active when it came.
class DestroyOnSceneChange final : public Component
{
public:
    void Start() override
    {
        if (const GameScreen* screen = GameSystem::ActiveGameControl())
            m_scene = screen->GameScene();
        EventManager::System::SceneChanged.Subscribe(this, &DestroyOnSceneChange::HandleSceneChanged);
    }

private:
    void HandleSceneChanged(GameScenes, GameScenes old)
    {
        if (old == m_scene)
            Object().Destroy();
    }

    GameScenes m_scene = GameScenes::NONE;
};
REGISTER_COMPONENT(DestroyOnSceneChange);
