/*
 * Leads pointer clicks, submits and direct calls through Click, which ignores them while the
 * button is inactive or not interactable, and offers Click as a named operation.
 */
#include "engine/ui/Button.h"

REGISTER_COMPONENT(Button);

std::span<const Field> Button::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Selectable),
        FIELD(Button, "onClick", onClick),
    };
    return fields;
}

std::span<const Operation> Button::Operations()
{
    static constexpr Operation operations[] = {OPERATION(Button, Click)};
    return operations;
}

void Button::Click()
{
    if (!IsActiveAndEnabled() || !IsInteractable())
        return;
    Clicked.Raise();
    BoundCall::RunAll(Object(), onClick);
}
