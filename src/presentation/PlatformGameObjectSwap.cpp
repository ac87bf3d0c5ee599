/*
 * When enabled, makes the current platform's variant under the same parent, gives it this object's
 * name and local placement, and then destroys this object.
 */
#include "engine/core/Scenes.h"
#include "foundation/TinyDictionary.h"

// Puts the platform's own variant of its object in its place, until another screen comes.
class PlatformGameObjectSwap final : public Component
{
public:
    void OnEnable() override
    {
        const std::string variant = m_platformTemplates.GetForPlatform(PlatformGameObject::GetCurrentPlatform());
        // Without a variant, or if none could be made, the object stays as it is.
        SceneObject* made = variant.empty() ? nullptr : Scenes::Instantiate(variant, Object().Parent());
        if (!made)
            return;
        made->Add(*ComponentType::Find("DestroyOnSceneChange"));
        made->name = Object().name;
        // Local values can be taken over unchanged because both objects have the same parent.
        made->SetLocalPosition(Object().LocalPosition());
        made->SetLocalRotation(Object().LocalRotation());
        made->SetLocalScale(Object().LocalScale());
        Object().Destroy();
    }
    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {FIELD(PlatformGameObjectSwap, "platformTemplates", m_platformTemplates)};
        return fields;
    }

private:
    PlatformGameObject m_platformTemplates;
};

REGISTER_COMPONENT(PlatformGameObjectSwap);
