#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vector.h"

class Villager;

// Knows which villager the player has selected, and shows what it thinks. While there is no panel,
// nobody is selected.
class VillagerSelectionAndReportController : public Component
{
public:
    static Villager* SelectedVillager() { return nullptr; }
    static void SetSelectedVillager(Villager* /*villager*/) {}
    // From the finger to the feet of a villager that is dragged.
    static Vector3 DragOffset() { return {}; }
};
