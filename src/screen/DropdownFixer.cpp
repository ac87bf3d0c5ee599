#include "engine/ui/Canvas.h"
#include "engine/ui/PointerEvents.h"

// Lifts the opened list of the drop-down beside it above every container around.
class DropdownFixer final : public Component, public IPointerClick
{
public:
    void OnPointerClick(PointerEvent&) override
    {
        if (Canvas* list = Object().GetInChildren<Canvas>())
            list->Object().SetParent(&Object().Root());
    }
};
REGISTER_COMPONENT(DropdownFixer);
