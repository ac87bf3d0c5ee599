#pragma once
#include <string>

// The goals of a survival village. While there is no such menu, nothing opens.
class SurvivalMilestoneMenu
{
public:
    static void ViewMilestones(const std::string& /*villagePrefix*/, const std::string& /*scenario*/) {}
};
