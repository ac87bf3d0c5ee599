/*
 * Opens and closes a window through the flag "Open" of its state machine, whose animation does the
 * moving. Close only lowers the flag; a routine then watches the machine frame by frame, hides the
 * parts once it is in "Closed" and calls Closed.
 */
#include "screen/MenuWindow.h"

#include "engine/animation/StateMachine.h"
#include "engine/ui/OptionalParts.h"

REGISTER_COMPONENT(MenuWindow);

std::span<const Operation> MenuWindow::Operations()
{
    static constexpr Operation operations[] = {OPERATION(MenuWindow, CloseWhenShown)};
    return operations;
}

void MenuWindow::Awake()
{
    m_window = Object().FindChild("Window");
    m_blocker = Object().FindChild("Blocker");
    ShowParts(false);
}

// The machine begins anew when the menu comes back, and so does the window.
void MenuWindow::OnDisable() { ShowParts(false); }

void MenuWindow::ShowParts(bool shown)
{
    SetShown(m_blocker, shown);
    SetShown(m_window, shown);
}

void MenuWindow::Open()
{
    // A wait left over from an earlier Close would go on beside the reopened window and hide it as
    // soon as it sees the machine in "Closed".
    m_closing.Stop();
    ShowParts(true);
    if (auto* machine = Object().Get<StateMachine>())
        machine->SetBool("Open", true);
}

void MenuWindow::Close()
{
    if (!IsOpen())
        return;
    // IsOpen has already proved that the machine exists. The lowered flag also turns away a second
    // Close while the first still runs.
    Object().Get<StateMachine>()->SetBool("Open", false);
    m_closing = StartRoutine(WaitForClose());
}

Routine MenuWindow::WaitForClose()
{
    while (IsShowing())
        co_await NextFrame();
    ShowParts(false);
    Closed();
}

void MenuWindow::CloseWhenShown()
{
    if (IsFullyShowing())
        Close();
}

bool MenuWindow::IsOpen() const
{
    const auto* machine = Object().Get<StateMachine>();
    return machine && machine->GetBool("Open");
}

bool MenuWindow::IsShowing() const
{
    const auto* machine = Object().Get<StateMachine>();
    return machine && machine->IsInitialized() && !machine->IsInState("Closed");
}

bool MenuWindow::IsFullyShowing() const
{
    const auto* machine = Object().Get<StateMachine>();
    return machine && machine->IsInState("Opened");
}
