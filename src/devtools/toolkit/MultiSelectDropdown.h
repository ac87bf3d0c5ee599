#pragma once
#include "engine/core/Event.h"

#include <string>
#include <string_view>
#include <vector>

// A list that hangs down and in which several options can be chosen, one at each opening.
class MultiSelectDropdown
{
public:
    std::vector<std::string> options;
    Event<int> onValueChanged; // the option that changed; -1 for all

    const std::vector<int>& values() const { return m_values; } // in the order in which they were chosen
    void ToggleValue(int index);
    bool HasValue(int index) const;
    void ClearSelection();
    std::string Caption() const;

    void Draw(std::string_view label);

private:
    std::vector<int> m_values;
};
