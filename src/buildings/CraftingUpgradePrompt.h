/*
 * Declares a purchase window whose state is one table number and its offer, both filled in by Show
 * before a buying step may run.
 */
#pragma once
#include "screen/LavastonePayment.h"
#include "screen/MenuWindow.h"

class Button;
class CraftingMenu;
class Label;
struct CraftingUpgradeDefinition;

// Sells another table of the crafting hut, for good.
class CraftingUpgradePrompt : public MenuWindow
{
public:
    void Show(int table);
    void HandlePurchase();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    int Price() const;
    void Pay();
    void HandlePaid();

    int m_table = 0;
    // Null until Show finds an offer; Price and the paying steps read it.
    std::shared_ptr<const CraftingUpgradeDefinition> m_offer;
    LavastonePayment m_payment;

    // Set in the template.
    Ref<CraftingMenu> craftMenu;
    Ref<Button> buy;
    Ref<Label> cost, saleText;
    Ref<SceneObject> saleHolder;
};
