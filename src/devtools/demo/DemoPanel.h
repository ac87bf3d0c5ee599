#pragma once
#include "engine/animation/StateMachine.h"

// Opens and closes the panel that its object shows.
class DemoPanel final : public Component
{
public:
    void Toggle();
    void Hide() { Object().Get<StateMachine>()->SetBool("Open", false); }
    static std::span<const Operation> Operations();
};
