#include "devtools/demo/DemoPanel.h"

REGISTER_COMPONENT(DemoPanel);

std::span<const Operation> DemoPanel::Operations()
{
    static constexpr Operation operations[] = {
        OPERATION(DemoPanel, Toggle),
        OPERATION(DemoPanel, Hide),
    };
    return operations;
}

void DemoPanel::Toggle()
{
    StateMachine& machine = *Object().Get<StateMachine>();
    machine.SetBool("Open", !machine.GetBool("Open"));
}
