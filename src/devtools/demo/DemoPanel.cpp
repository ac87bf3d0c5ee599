/*
 * Drives a panel through the flag "Open" of its state machine: Toggle and Hide set the flag,
 * Update turns the object off afterwards.
 */
#include "devtools/demo/DemoPanel.h"

#include "engine/animation/StateMachine.h"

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
    Object().SetActive(true);
    StateMachine& machine = *Object().Get<StateMachine>();
    machine.SetBool("Open", !machine.GetBool("Open"));
}

void DemoPanel::Hide()
{
    Object().Get<StateMachine>()->SetBool("Open", false);
}

void DemoPanel::Update()
{
    // Waits for the state "Closed" as well as the flag, so that the panel isn't cut off while it
    // closes.
    const StateMachine& machine = *Object().Get<StateMachine>();
    if (!machine.GetBool("Open") && machine.IsInState("Closed"))
        Object().SetActive(false);
}
