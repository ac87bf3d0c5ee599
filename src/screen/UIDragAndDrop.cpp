#include "engine/ui/PointerEvents.h"

// An interface element that the player can drag about.
class UIDragAndDrop final : public Component, public IDrag
{
public:
    void OnDrag(PointerEvent& event) override
    {
        const Vector2 place = event.World();
        Object().SetPosition({place.x, place.y, Object().Position().z});
    }
};
REGISTER_COMPONENT(UIDragAndDrop);
