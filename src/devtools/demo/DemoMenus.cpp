/*
 * Makes a button for each entry of a table, and a click on it opens a window or sets off an effect
 * with sample data. The index in the table ties this together: Awake stores it as the argument of
 * the click, the click names the operation ShowEntry, and ShowEntry runs the function at that
 * index.
 */
#include "devtools/demo/DemoMenus.h"

#include "data/DataStorage.h"
#include "engine/core/Scenes.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "persistence/CurrencyFeedback.h"
#include "screen/AlertPop.h"
#include "screen/DailyRewardCraftingElementMenu.h"
#include "screen/HudDisplay.h"
#include "screen/LemurCraftingElementMenu.h"
#include "screen/OptionsMenu.h"
#include "screen/PausingMenu.h"
#include "screen/PotionUsedMenu.h"
#include "screen/RatingPromptMenu.h"
#include "screen/RewardMenu.h"

REGISTER_COMPONENT(DemoMenus);

namespace
{
// Makes a new object at each call, with a sprite and a fixed place, for the menus that are handed
// a resource from the scene.
SceneObject& Thing()
{
    SceneObject& thing = SceneObject::Create("Thing");
    thing.SetPosition({-200, -100, 0});
    thing.Add<SpriteRenderer>().sprite = "rope_resource";
    return thing;
}

// A plain function pointer lets the table be constexpr; in return the lambdas can't capture
// anything.
struct Entry
{
    const char* name;
    void (*show)();
};
// Entries can be reordered freely, since the buttons take their index from this same table. A name
// is more than a caption, though: "Earn" looks up its own button as "DemoMenus/Earn", so renaming
// it takes a change in both places.
constexpr Entry entries[] = {
    {"Options", [] { OptionsMenu::ShowOptions(); }},
    {"Pausing", [] { PausingMenu::DoShow(); }},
    {"Rating", [] { RatingPromptMenu::DoShow(); }},
    {"Potion", [] { PotionUsedMenu::Show("PotionHealth", "Health potion", "12 villagers feel as fresh as the morning."); }},
    {"Element", [] { NewCraftingElementMenu::ShowResource(&Thing(), "rope_resource", "rope_resource"); }},
    {"Lemur", [] { LemurCraftingElementMenu::ShowResource(&Thing(), "rope_resource", "rope_resource"); }},
    {"Daily reward", [] { DailyRewardCraftingElementMenu::ShowResource("rope_resource", 3); }},
    {"Necklace", [] { DailyRewardCraftingElementMenu::ShowResource("necklacePart2", 1); }},
    {"Reward", [] { RewardMenu::ShowReward(true, 5, 1200, 40); }},
    {"Lemur's reward", [] { RewardMenu::ShowReward(true, "ls", 1, true); }},
    {"Alert", [] { AlertPop::ShowAlert("demo", "Storm ahead", "Everything that is not nailed down will be gone by tomorrow."); }},
    {"Question", [] { AlertPop::ShowYesNo("demo", "AP_MainMenu_Title", "AP_MainMenu_Msg", "AP_MainMenu_Yes"); }},
    {"Three buttons",
        [] {
            // Designated initialisers have to follow the order in which the members are declared;
            // a member left out gets its default.
            AlertPop::Show({.id = "demo", .title = "A rather long title for such a small window", .message = "Choose well.", .width = 700,
                .buttons = {"This one", "No, rather that one", "AP_No"}, .showAlertIcon = true});
        }},
    {"Trophy", [] { AlertPop::ShowTrophyWon("demo", "Gold!", "A hundred days, and nobody went hungry."); }},
    {"Earn",
        [] { CurrencyFeedback::Changed.Raise({.currency = "LS", .amount = 25, .source = Scenes::FindObject("DemoMenus/Earn"), .convertForHolder = true}); }},
    {"Hide and show", [] { HudDisplay::IsHidden() ? HudDisplay::Show() : HudDisplay::Hide(); }},
};
}

std::span<const Operation> DemoMenus::Operations()
{
    // The buttons refer to ShowEntry by text, so it has to be listed here under that name.
    static constexpr Operation operations[] = {OPERATION(DemoMenus, ShowEntry)};
    return operations;
}

void DemoMenus::Awake()
{
    for (size_t i = 0; i < std::size(entries); ++i)
    {
        // The button becomes a child of this object and takes the entry's name, which the lookup
        // by path in "Earn" counts on.
        SceneObject* button = Scenes::Instantiate("ButtonSand", &Object());
        button->name = entries[i].name;
        // The assignment replaces the whole list, so a click brought along by the prefab is
        // dropped.
        button->Get<Button>()->onClick = {{.operation = "ShowEntry", .argument = static_cast<int>(i)}};
        button->GetInChildren<Label>()->SetText(entries[i].name);
    }
}

void DemoMenus::Start()
{
    // The captions are constants, so the buttons can be made before the data is loaded.
    DataStorage::Load();
}

void DemoMenus::ShowEntry(int number)
{
    // The number arrives as a plain int from a click. The table has 16 entries, so -1 or 16 is
    // ignored rather than read past its ends.
    if (number >= 0 && number < static_cast<int>(std::size(entries)))
        entries[number].show();
}
