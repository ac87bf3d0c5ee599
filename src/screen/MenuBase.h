#pragma once
#include "foundation/BackButtonController.h"
#include "screen/MenuParameters.h"

class StateMachine;

// Base of every menu and popup that slides over the screen. A menu is a template named like its id,
// made from "Menu" in content/templates/ui, or an object of the interface scene; it hides itself as
// soon as it exists. MenuController decides which one shows.
//
// One that needs to know what it is about has a struct `Parameters` and its template's name as `menuId`:
//     MenuController::Show<CraftingMenu>({.table = 2});
class MenuBase : public Component, public IBackButtonHandler
{
public:
    bool DestroyOnHidden() const { return m_destroyOnHidden; }
    bool LockInput() const { return m_lockInput; }
    bool DisableGameObject() const { return m_disableGameObject; }
    bool HidesHud() const { return m_hidesHud; }
    bool RegisterBackButton() const { return m_registerBackButton; }
    StateMachine* MyAnimator() const { return m_myAnimator.Get(); }

    bool Open() const;
    void SetOpen(bool open);
    bool IsClosed() const; // at the end of the closing animation
    bool IsOpened() const; // at the end of the opening one

    void DoBackAction() final { HandleBackButton(); }
    virtual void HandleBackButton() { Hide(); }
    // Fully closed; `stillQueued` tells that it comes back when others have closed.
    virtual void Hiding(bool /*stillQueued*/) {}
    virtual bool CanShow(const MenuParameters& /*parameters*/) { return true; }
    virtual void Showing(const MenuParameters& /*parameters*/) {}    // visible, not yet moving
    virtual void BeingShown(const MenuParameters& /*parameters*/) {} // moving
    virtual void Show(const MenuParameters& parameters = {});
    virtual void ShowBehind(const MenuParameters& parameters = {});
    virtual void Hide();

    void Awake() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    virtual void OnAwake() {} // once, when the menu is set up

    // The menu's own parameters; without them it has nothing to show, and the developers are told.
    template <class Parameters>
    static const Parameters* Given(const MenuParameters& parameters)
    {
        const Parameters* given = parameters.Find<Parameters>();
        if (!given)
            TellNothingGiven();
        return given;
    }

private:
    static void TellNothingGiven();

    Ref<StateMachine> m_myAnimator;
    bool m_destroyOnHidden = false;
    bool m_lockInput = true;
    bool m_disableGameObject = true;
    bool m_hidesHud = false;
    bool m_registerBackButton = true;
};
