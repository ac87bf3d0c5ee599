#pragma once
#include "buildings/MixingTable.h"
#include "screen/MenuBase.h"
#include "screen/TemplateRows.h"

#include <deque>

class CraftingElementHolder;
class CraftingFailedPrompt;
class CraftingTable;
class CraftingUpgradePrompt;
class CraftingWheelControl;
class Label;
class NewElementHolder;
class PageDots;
struct CraftingItemDefinition;

// Where the village mixes things: the crafting book with all that it knows, and the hut's tables.
class CraftingMenu : public MenuBase
{
public:
    static constexpr const char* menuId = "CraftingMenu";
    struct Parameters
    {
        int table = 0;
    };

    static void ShowCrafting();
    // Does what comes next at that table: hurries, takes out, or sells it.
    static void ShowCrafting(int table);
    static bool CheckOpen() { return s_instance && s_instance->Open(); }
    // Lessons decide what any tap on a thing means while they wait for it.
    static bool TapWasForLesson();

    // Book and tables are drawn anew at the end of the frame.
    void Refresh() { m_isStale = true; }
    void Tell(const MixOutcome& outcome);
    void OfferTable(int table);
    void OfferTable(); // the next one that can be bought

    void OnAwake() override;
    void LateUpdate() override;
    void Showing(const MenuParameters& parameters) override;
    void BeingShown(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    void HandleBackButton() override;
    static std::span<const Field> Fields();

private:
    void ShowPage();
    static void PutIntoBowl(const std::string& item); // the first free one, when the menu exists
    void HandleElementTapped(const CraftingItemDefinition& item);
    Routine TellOutcomes();

    static inline Ref<CraftingMenu> s_instance;
    TemplateRows<CraftingElementHolder> m_elements;
    bool m_isStale = false;
    std::deque<MixOutcome> m_untold;
    RoutineHandle m_telling;

    // Set in the template.
    Ref<SceneObject> elementHolder;
    Ref<PageDots> pages;
    Ref<Label> subTitle;
    std::vector<Ref<CraftingTable>> tables; // in the order of their numbers
    Ref<NewElementHolder> newElementHolder;
    Ref<CraftingFailedPrompt> failedPrompt;
    Ref<CraftingUpgradePrompt> upgradePrompt;
    Ref<CraftingWheelControl> craftingWheelPrompt;
};
