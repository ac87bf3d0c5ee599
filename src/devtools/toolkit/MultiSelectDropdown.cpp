/*
 * Keeps the chosen options as indices in m_values and tells onValueChanged once they have changed.
 * A pick from the drawn list goes through ToggleValue, and the caption beside it is rebuilt from
 * m_values at each draw.
 */
#include "devtools/toolkit/MultiSelectDropdown.h"

#include "devtools/toolkit/Controls.h"

#include <algorithm>

void MultiSelectDropdown::ToggleValue(int index)
{
    if (options.empty())
        return;
    // An index past either end toggles the nearest option: with three options, 7 becomes 2.
    index = std::clamp(index, 0, static_cast<int>(options.size()) - 1);
    if (std::erase(m_values, index) == 0)
        m_values.push_back(index);
    onValueChanged(index);
}

bool MultiSelectDropdown::HasValue(int index) const
{
    return std::find(m_values.begin(), m_values.end(), index) != m_values.end();
}

void MultiSelectDropdown::ClearSelection()
{
    m_values.clear();
    if (!options.empty())
        onValueChanged(-1);
}

std::string MultiSelectDropdown::Caption() const
{
    std::vector<std::string> chosen;
    for (int i = 0; i < static_cast<int>(options.size()); ++i)
        if (HasValue(i))
            chosen.push_back(options[static_cast<size_t>(i)]);
    return chosen.empty() ? "<color=#FFFFFF7F>none</color>" : fmt::format("{}", fmt::join(chosen, ", "));
}

void MultiSelectDropdown::Draw(std::string_view label)
{
    // The bullets go into a copy, since Caption reads the plain names from options.
    std::vector<std::string> rows = options;
    for (const int value : m_values)
        rows[static_cast<size_t>(value)] = "• " + rows[static_cast<size_t>(value)];
    int picked = -1;
    if (Controls::Choice(label, picked, rows))
        ToggleValue(picked);
    Controls::SameLine();
    Controls::Text(Caption());
}
