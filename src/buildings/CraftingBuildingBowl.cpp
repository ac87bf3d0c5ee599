/*
 * Shows the state of one mixing table on its bowl: not bought, empty, mixing or done. Everything
 * is read from the table again at each update, so a change made elsewhere appears without a
 * message to the bowl. A tap closes the menu of bowls and opens the crafting menu, either for this
 * bowl or without naming one.
 */
#include "buildings/CraftingBuildingBowl.h"

#include "buildings/CraftingBuildingMenu.h"
#include "buildings/CraftingMenu.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "presentation/SimpleSpriteEffects.h"
#include "screen/ItemPicture.h"
#include "screen/ProgressBar.h"

REGISTER_COMPONENT(CraftingBuildingBowl);

std::span<const Field> CraftingBuildingBowl::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CraftingBuildingBowl, "bowlID", bowlID),
        FIELD(CraftingBuildingBowl, "bowlEffects", bowlEffects),
        FIELD(CraftingBuildingBowl, "item1", item1),
        FIELD(CraftingBuildingBowl, "item2", item2),
        FIELD(CraftingBuildingBowl, "topText", topText),
        FIELD(CraftingBuildingBowl, "bottomText", bottomText),
        FIELD(CraftingBuildingBowl, "upgradeText", upgradeText),
        FIELD(CraftingBuildingBowl, "lavaStoneCost", lavaStoneCost),
        FIELD(CraftingBuildingBowl, "meter", meter),
        FIELD(CraftingBuildingBowl, "lavaStoneHolder", lavaStoneHolder),
    };
    return fields;
}

std::span<const Operation> CraftingBuildingBowl::Operations()
{
    static constexpr Operation operations[] = {OPERATION(CraftingBuildingBowl, HandleTap)};
    return operations;
}

void CraftingBuildingBowl::Update()
{
    // While the time is being requested, the last picture stays. OnEnable() draws without this
    // check, so a bowl is filled in as soon as it appears.
    if (!GameSystem::TimeRequested())
        UpdateCraftingState();
}

void CraftingBuildingBowl::UpdateCraftingState()
{
    const MixingTable table(bowlID);
    // Started includes a finished mixture; running leaves it out. A table that is not bought
    // counts as neither.
    const bool isStarted = table.IsBought() && table.IsStarted();
    const bool isRunning = isStarted && !table.IsDone();
    for (const Ref<SimpleSpriteEffects>& effect : bowlEffects)
        if (effect)
            effect->Saturation = table.IsBought() ? 0.0f : -1.0f;
    // Both slots are read below, so an idle bowl needs two blank entries. A started table must
    // supply at least two items.
    const std::vector<std::string> items = isStarted ? table.Items() : std::vector<std::string>(2);
    ShowItem(item1, items[0]);
    ShowItem(item2, items[1]);
    SetShown(upgradeText, !isStarted);
    // An idle bowl shows this text alone; together with the saturation it tells an empty bowl from
    // one still to be bought.
    SetText(upgradeText, Utils::Localize(table.IsBought() ? "Crafting_EmptyBowl" : "Crafting_Upgrade"));
    SetShown(topText, isStarted);
    SetShown(bottomText, isStarted);
    SetShown(meter, isRunning);
    SetShown(lavaStoneHolder, isRunning);
    // The parts filled below are hidden for an idle bowl, so their old contents do not matter.
    if (!isStarted)
        return;
    SetText(topText, Utils::Localize(isRunning ? "Crafting_SpeedUp" : "Crafting_Collect"));
    // The cast drops any fraction: 59.9 seconds would show as 59.
    SetText(bottomText, isRunning ? Utils::SecondsToString(static_cast<int>(table.SecondsLeft())) : Utils::Localize("Crafting_Done"));
    SetText(lavaStoneCost, std::to_string(table.RushPrice()));
    if (meter)
        meter->SetPercent(table.Progress());
}

void CraftingBuildingBowl::HandleTap()
{
    const MixingTable table(bowlID);
    CraftingBuildingMenu::ForceHide();
    // Only a bought, empty bowl opens the menu without a number. One that is mixing, done or not
    // yet bought passes its own, so that the menu opens for that bowl.
    if (table.IsBought() && !table.IsStarted())
        CraftingMenu::ShowCrafting();
    else
        CraftingMenu::ShowCrafting(bowlID);
}
