#pragma once
#include <string>
#include <vector>

// The game's states as tutorials name them: "Menu", "Cutscene", "Normal".
namespace Tutorial
{
std::vector<std::string> CurrentStates(); // never empty
bool HoldsAnyNow(const std::vector<std::string>& states);
// An empty list allows everything.
bool AllowsAllNow(const std::vector<std::string>& states);
// No name stands for none that is needed.
bool IsMenuShown(const std::string& name);
}
