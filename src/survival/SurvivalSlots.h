#pragma once
#include <string>
#include <vector>

// The list of survival villages: those that the player has, and the places that are free for more.
struct SurvivalSlot
{
    std::string save; // the village's name, or what kind of place it is
    int number = 0;   // a village that begins here is called "Survival" and this

    // What a new village here costs. None of them: a place that was given as a reward and is used up.
    bool IsPermanent() const { return save == permanent; }
    bool IsBought() const { return save == bought; }
    bool IsForSale() const { return save == forSale; }
    bool IsReward() const { return save == reward; }
    bool IsVillage() const { return !IsPermanent() && !IsBought() && !IsForSale() && !IsReward(); }
    std::string VillageName() const { return IsVillage() ? save : "Survival" + std::to_string(number); }

    static constexpr const char* permanent = "PermanentSave";
    static constexpr const char* bought = "BoughtSave";
    static constexpr const char* forSale = "PurchaseSave";
    static constexpr const char* reward = "ConsumableSave";
};

namespace SurvivalSlots
{
std::vector<SurvivalSlot> GetSaveList();
}
