#pragma once
#include "buildings/MixingTable.h"
#include "screen/MenuBase.h"
#include "screen/TemplateRows.h"

class CraftingElementHolder;
class InteractiveObject;
class Villager;

// What somebody who was dropped on the crafting hut could bring to where it is needed just now.
class CraftingVillagerMenu : public MenuBase
{
public:
    static constexpr const char* menuId = "CraftingVillagerMenu";
    struct Parameters
    {
        Ref<Villager> villager;
    };

    static void ShowCrafting(Villager* villager);
    static bool CheckOpen() { return s_instance && s_instance->Open(); }
    // Things that lie in bowls but aren't being mixed.
    static int CurrentlyUsed(const std::string& item) { return MixingTable::Reserved(item); }
    // Where the villager could take one of them; none when there is nothing to do with it just now.
    static bool IsOfUse(const std::string& item, Villager* villager); // somewhere, now
    // The villager whom the menu serves takes one of them to where it is needed.
    static void SendOut(const std::string& item, const std::string& place = "");

    void OnAwake() override { s_instance = this; }
    void Showing(const MenuParameters& parameters) override;
    void BeingShown(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    static std::span<const Field> Fields();

private:
    void SetupGrid();

    static inline Ref<CraftingVillagerMenu> s_instance;
    Ref<Villager> m_villager;
    TemplateRows<CraftingElementHolder> m_elements;
    Ref<SceneObject> elementHolder; // set in the template
};
