#pragma once
#include "buildings/MixingTable.h"
#include "engine/core/Component.h"

class Image;
class Label;
class ProgressBar;
class SimpleSpriteEffects;

// One of the bowls over the crafting hut: what it does, and the way to its table.
class CraftingBuildingBowl : public Component
{
public:
    void UpdateCraftingState();
    void HandleTap();

    void OnEnable() override { UpdateCraftingState(); }
    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    // Set in the template.
    int bowlID = 0;
    std::vector<Ref<SimpleSpriteEffects>> bowlEffects;
    Ref<Image> item1, item2;
    Ref<Label> topText, bottomText, upgradeText, lavaStoneCost;
    Ref<ProgressBar> meter;
    Ref<SceneObject> lavaStoneHolder;
};
