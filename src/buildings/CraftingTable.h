#pragma once
#include "buildings/MixingTable.h"
#include "engine/core/Component.h"
#include "screen/LavastonePayment.h"

class CraftingMenu;
class DragSource;
class Image;
class Label;
class ProgressBar;
class SimpleSpriteEffects;

// A table of the crafting menu: shows its two bowls and what is made in them, and hands what the player does to the
// rules in MixingTable.
class CraftingTable : public Component
{
public:
    const MixingTable& Rules() const { return m_rules; }

    void UpdateCraftingState();
    void SetItem(const std::string& item);
    void ClearFirstBowl() { TakeOut(0); }
    void ClearSecondBowl() { TakeOut(1); }
    // Mixes, hurries or takes out, whatever comes next.
    void StartCrafting();
    void HandleUpgrade();

    void Awake() override;
    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    void TakeOut(size_t bowl);
    void Buyout();
    void DoBuyout();
    void FinishCrafting();
    void ShowJob();
    void ColourBowls(float left, float right);
    void HandleHeld(DragSource& source);
    void HandleNoLongerHeld(DragSource& source);
    void HandleDropped(DragSource& source);

    MixingTable m_rules{0};
    LavastonePayment m_payment;

    // Set in the template.
    Ref<CraftingMenu> craftMenu;
    int bowlID = 0;
    Ref<Image> leftBowlItem, rightBowlItem;
    Ref<SceneObject> leftBowlClear, rightBowlClear;
    std::vector<Ref<SimpleSpriteEffects>> leftBowlEffects, rightBowlEffects;
    Ref<Label> timer, premiumCost;
    Ref<ProgressBar> meter;
    Ref<SceneObject> premium; // around its cost
    Ref<SceneObject> emptyHint, upgradeButton, craftButton;
    Ref<Label> craftButtonText;
};
