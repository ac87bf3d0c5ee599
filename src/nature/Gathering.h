#pragma once
#include "engine/core/Component.h"

#include <string>

class CollectedResource;
class Villager;
struct ObjectProperties;

// The rules that all gathering shares: spots, things to pick up, cracks in the ground, pets.
class Gathering
{
public:
    // Nothing is gathered before there is a hut to put it to use.
    static bool HasCraftHut();
    // The row's amount, and up to its random part more.
    static int Yield(const ObjectProperties& row);
    // How many seconds it takes until there is something again; drawn anew each time.
    static float DrawGrowingTime(const ObjectProperties* row);
    // Into the village's inventory, and into its collections.
    static void Gain(const std::string& item, const std::string& type, int count);
    // One of the item's own things jumps out beside the villager; none when it has no template.
    static CollectedResource* PopUp(const std::string& item, Villager* villager);
    // The same; an item without a template of its own is shown by its picture.
    static CollectedResource* PopUpOrPicture(const std::string& item, Villager* villager);
    // What an observer says as long as the village has never had the item.
    static bool IsNewItem(const std::string& item);
    // Tells once that the village has had every resource that the island gives.
    static void CheckAllResources(const std::string& event);
    static void ReportGathered(const std::string& item, Villager* villager);
};
