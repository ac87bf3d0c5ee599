#pragma once
#include "engine/core/Component.h"

class StateMachine;

// A small window that belongs to a menu and lies over it: a question, a result. Its object is made from the template
// "MenuWindow" and this component, or one for what it shows, which derives from this one. The template's machine has
// the flag "Open" and the states "Opened" and "Closed".
class MenuWindow : public Component
{
public:
    void Open();
    void Close();
    bool IsOpen() const;         // or opening
    bool IsShowing() const;      // not yet fully closed
    bool IsFullyShowing() const; // taps and buttons count only then
    void CloseWhenShown();       // for a button or a tap

    void Awake() override;
    void OnDisable() override;
    static std::span<const Operation> Operations();

protected:
    virtual void Closed() {} // fully; not when the menu took it away

private:
    Routine WaitForClose();
    void ShowParts(bool shown);

    RoutineHandle m_closing;
    Ref<SceneObject> m_window, m_blocker; // what lies behind can't be touched
};
