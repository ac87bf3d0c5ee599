#pragma once
#include "engine/core/BoundCall.h"
#include "engine/core/Event.h"
#include "engine/ui/Selectable.h"

// Does something when it is clicked: calls its listeners in code, then the operations that data names.
class Button : public Selectable, public IPointerClick, public ISubmit
{
public:
    Event<> Clicked;
    std::vector<BoundCall> onClick;

    // As if the player had clicked it; nothing while it can't be used.
    void Click();

    void OnPointerClick(PointerEvent&) override { Click(); }
    void OnSubmit() override { Click(); }
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();
};
