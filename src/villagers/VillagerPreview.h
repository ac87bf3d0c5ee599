#pragma once
#include <memory>

class SceneObject;
class Villager;
struct VillagerSave;

// The copy of a villager that a panel shows: the same looks, but it neither lives on nor saves. It is
// drawn among the elements of its panel and goes on moving while the village stands still.
class VillagerPreview
{
public:
    // Its feet stand at the holder's place. None without a record.
    static Villager* Create(const std::shared_ptr<VillagerSave>& record, SceneObject& holder, float scale);
    // It does what the villager does, on dry land. A villager has one mirror: the last one counts.
    static void Mirror(const Villager& villager, const Villager& preview);
    // Into another panel.
    static void Move(Villager& preview, SceneObject& holder, float scale);
    static void Refresh(Villager& preview); // after a change of its record
    static void PutDownChildren(Villager& preview);
    static void ShowRemains(Villager& preview); // of the dead, without the children that they nursed
};
