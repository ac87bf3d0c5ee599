#pragma once
#include <string>
#include <vector>

class InteractiveObject;
class Villager;

// The objects that use up a crafted item, in the order in which they are asked.
std::vector<std::string> TakersOfCraftedItem(const std::string& item);
// What lies in the crafting hut and the villager could bring to the object now; empty: nothing.
std::string StoredItemFor(const InteractiveObject& object, Villager& villager);
