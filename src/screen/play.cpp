#include "engine/core/Scenes.h"

// For a control in scene data: begins anew with the first scene, all others go.
class play : public Component
{
public:
    void Play() { Scenes::LoadLater("Loading", Scenes::Mode::Single); }
    static std::span<const Operation> Operations()
    {
        static constexpr Operation operations[] = {OPERATION(play, Play)};
        return operations;
    }
};
REGISTER_COMPONENT(play);
