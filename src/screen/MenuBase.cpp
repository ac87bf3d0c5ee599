/*
 * Keeps the wanted state of a menu in the "Open" flag of its state machine and passes requests to
 * show or hide it on to MenuController, which sets that flag through SetOpen. IsOpened and
 * IsClosed tell when the machine has caught up with the flag.
 */
#include "screen/MenuBase.h"

#include "engine/animation/StateMachine.h"
#include "foundation/DebugTool.h"
#include "screen/MenuController.h"

REGISTER_COMPONENT(MenuBase);

std::span<const Field> MenuBase::Fields()
{
    static constexpr Field fields[] = {
        FIELD(MenuBase, "animator", m_myAnimator),
        FIELD(MenuBase, "destroyOnHidden", m_destroyOnHidden),
        FIELD(MenuBase, "lockInput", m_lockInput),
        FIELD(MenuBase, "disableGameObject", m_disableGameObject),
        FIELD(MenuBase, "hidesHud", m_hidesHud),
        FIELD(MenuBase, "registerBackButton", m_registerBackButton),
    };
    return fields;
}

std::span<const Operation> MenuBase::Operations()
{
    static constexpr Operation operations[] = {OPERATION(MenuBase, Hide)};
    return operations;
}

void MenuBase::Awake()
{
    // A menu without a machine would never be told that it is open.
    if (!m_myAnimator)
        m_myAnimator = Object().GetOrAdd<StateMachine>();
    if (m_myAnimator->Machine().empty())
        m_myAnimator->SetMachine("Menu");
    OnAwake();
    // Comes after OnAwake, so a derived menu sets itself up while its object is still active.
    Object().SetActive(false);
}

bool MenuBase::Open() const
{
    return Object().IsActiveSelf() && m_myAnimator && m_myAnimator->GetBool("Open");
}

void MenuBase::SetOpen(bool open)
{
    if (m_myAnimator)
        m_myAnimator->SetBool("Open", open);
}

bool MenuBase::IsClosed() const
{
    // A machine that hasn't started has no closing animation to wait for, so the menu counts as
    // closed.
    if (!m_myAnimator || !m_myAnimator->IsInitialized())
        return true;
    return !m_myAnimator->GetBool("Open") && m_myAnimator->IsInState("Closed");
}

bool MenuBase::IsOpened() const
{
    return m_myAnimator && m_myAnimator->IsInitialized() && m_myAnimator->GetBool("Open") && m_myAnimator->IsInState("Opened");
}

void MenuBase::Show(const MenuParameters& parameters)
{
    MenuController::Show(this, parameters);
}

void MenuBase::ShowBehind(const MenuParameters& parameters)
{
    MenuController::Show(this, parameters, true);
}

void MenuBase::Hide()
{
    // Does nothing while the flag is off, as for a menu that was pushed aside;
    // MenuController::Hide takes such a one out of the queue.
    if (Open())
        MenuController::Hide(this);
}

void MenuBase::TellNothingGiven() { DebugTool::Log("Bad parameter setup for this window"); }
