#pragma once
#include "foundation/BackButtonController.h"
#include "foundation/EventManager.h"

class StateMachine;

// Base of every menu and popup that slides over the screen. A menu is a template named like its id,
// made from "Menu" in content/templates/ui, or an object of the interface scene; it hides itself as
// soon as it exists. MenuController decides which one shows.
//
// Parameters travel in a list of any values; objects in it are held as Ref, since a menu may wait in
// the queue for a long time.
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

    // Tells the developers about a menu that is shown with too little to show.
    static bool HasParameters(const MenuParameters& parameters, size_t count);
    // The type's neutral value when there is no such parameter or it is of another type.
    template <class T>
    static T Parameter(const MenuParameters& parameters, size_t index)
    {
        const T* value = index < parameters.size() ? std::any_cast<T>(&parameters[index]) : nullptr;
        return value ? *value : T{};
    }

private:
    Ref<StateMachine> m_myAnimator;
    bool m_destroyOnHidden = false;
    bool m_lockInput = true;
    bool m_disableGameObject = true;
    bool m_hidesHud = false;
    bool m_registerBackButton = true;
};
