/*
 * Compares the village's present state flags, turned into names, and the menu that is open with
 * what a tutorial asks for.
 */
#include "presentation/tutorial/TutorialStates.h"

#include "data/EnumConvert.h"
#include "engine/core/SceneObject.h"
#include "foundation/VillageInPlay.h"
#include "screen/MenuController.h"

std::vector<std::string> Tutorial::CurrentStates()
{
    std::vector<std::string> names;
    for (const GameState flag : EnumConvert::SplitFlags(VillageInPlay::state))
        names.push_back(EnumConvert::ToStringName(flag));
    return names;
}

bool Tutorial::HoldsAnyNow(const std::vector<std::string>& states)
{
    return std::ranges::any_of(CurrentStates(), [&](const std::string& now) { return std::ranges::find(states, now) != states.end(); });
}

// A single state missing from the list refuses: with the states Menu and Normal now, the list
// Normal passes HoldsAnyNow but fails here.
bool Tutorial::AllowsAllNow(const std::vector<std::string>& states)
{
    return states.empty()
        || std::ranges::all_of(CurrentStates(), [&](const std::string& now) { return std::ranges::find(states, now) != states.end(); });
}

bool Tutorial::IsMenuShown(const std::string& name)
{
    const MenuBase* menu = MenuController::Current();
    return name.empty() || (menu && menu->Object().name == name);
}
