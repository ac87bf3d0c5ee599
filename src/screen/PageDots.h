#pragma once
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "screen/TemplateRows.h"

class Toggle;

// The dots that say which page of a menu shows and turn to another one; the template "PageDots". It stands on
// the group of its toggles.
class PageDots final : public Component
{
public:
    Event<> Turned; // by a dot or a button

    // Stays at its page as far as there is one.
    void SetPages(int count);
    int Page() const { return m_page; }
    void SetPage(int page);   // doesn't raise Turned
    void Turn(int direction); // in a ring
    void TurnLeft() { Turn(-1); }
    void TurnRight() { Turn(1); }
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void HandleToggled(bool isOn);

    int m_page = 0;
    TemplateRows<Toggle> m_dots;
    bool m_isSetting = false;   // code turns the page, not the player
    Ref<SceneObject> m_turning; // buttons that a single page doesn't need
};
