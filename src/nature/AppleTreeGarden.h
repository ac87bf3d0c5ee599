#pragma once
#include "nature/ResourceGatheringSpot.h"
#include "persistence/NatureSaves.h"

// The garden's apple tree. There is only a hole until somebody plants the old tree's seed; then it grows while the
// plot beside it dries, and bears apples from then on.
class AppleTreeGarden final : public ResourceGatheringSpot
{
public:
    std::string ObjectType() const override { return "AppleTreeGarden"; }
    void UpdateState() override;
    void OnSaveLoaded() override;
    bool Welcomes(Villager* villager) override { return !IsGrowing() && ResourceGatheringSpot::Welcomes(villager); }
    std::span<const Taking> Takings() const override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    void MakeCollectableImp() override;
    using ResourceGatheringSpot::CanCollect;
    bool CanCollect(Refusal& refusal) const override;
    bool CanApplyGatherPotion() override { return !IsGrowing(); }
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetTreePlanted() const;
    float GetTimeUntilGrown() const; // the largest number before it is planted; 0 or less when it stands

private:
    bool LacksTree() const { return !GetTreePlanted(); }
    void Plant();
    bool IsGrowing() const { return GetTimeUntilGrown() > 0; }
    int Stage() const;

    Saved<AppleTreeGardenSave> m_tree{m_record};

    // Set in the scene.
    std::string treeSpriteName;
    Ref<SceneObject> treeHole;
    Ref<CollisionPrintShape> collisionPrinter;
};
