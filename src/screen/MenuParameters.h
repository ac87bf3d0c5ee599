#pragma once
#include <any>
#include <utility>

// What a menu is shown with: the struct `Parameters` of its class, or nothing when a button opens it. Objects in it are
// held as Ref, since a menu may wait in the queue for a long time.
class MenuParameters
{
public:
    MenuParameters() = default;
    template <class Parameters>
    static MenuParameters Of(Parameters parameters)
    {
        MenuParameters made;
        made.m_value = std::move(parameters);
        return made;
    }
    template <class Parameters>
    const Parameters* Find() const
    {
        return std::any_cast<Parameters>(&m_value);
    }

private:
    std::any m_value;
};
