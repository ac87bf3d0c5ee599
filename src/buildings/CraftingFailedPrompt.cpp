/*
 * Explains a failed mix in a window and offers a way on. Show looks up the texts by how the mix
 * ended and whether it was spared, fills the window and opens it. It also keeps the ending in
 * m_end, because HandleButton2 chooses by it between the offer of a table and the tech menu.
 */
#include "buildings/CraftingFailedPrompt.h"

#include "buildings/CraftingMenu.h"
#include "buildings/TechMenu.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "screen/ItemPicture.h"

REGISTER_COMPONENT(CraftingFailedPrompt);

using End = MixOutcome::End;

namespace
{
struct Explanation
{
    End end;
    bool wasSpared;
    const char *title, *info;
    const char* help = nullptr; // on the second button
};
// The search takes the first row that fits, so each pair of ending and wasSpared needs a row of
// its own. A row without help has no second button.
constexpr Explanation explanations[] = {
    {End::BadCombination, true, "Crafting_MixFail_Title", "Crafting_MixFail_Already"},
    {End::BadCombination, false, "Crafting_MixFail_Title", "Crafting_MixFail_First"},
    {End::BadLevel, true, "Crafting_TechFail_Quick_Title", "Crafting_TechFail_Quick_Msg", "Crafting_Fail_Tech"},
    {End::BadLevel, false, "Crafting_TechFail_Title", "Crafting_TechFail_Msg", "Crafting_Fail_Tech"},
    {End::BadChapter, true, "Crafting_ChapterFail_Quick_Title", "Crafting_ChapterFail_Quick_Msg"},
    {End::BadChapter, false, "Crafting_ChaperFail_Title", "Crafting_ChapterFail_Msg"},
    {End::Accident, false, "Crafting_RandomFail_Title", "Crafting_RandomFail_Upgradable", "Crafting_Fail_Upgrade"},
};
}

std::span<const Field> CraftingFailedPrompt::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CraftingFailedPrompt, "craftMenu", craftMenu),
        FIELD(CraftingFailedPrompt, "item1Sprite", item1Sprite),
        FIELD(CraftingFailedPrompt, "item2Sprite", item2Sprite),
        FIELD(CraftingFailedPrompt, "title", title),
        FIELD(CraftingFailedPrompt, "info", info),
        FIELD(CraftingFailedPrompt, "button2", button2),
        FIELD(CraftingFailedPrompt, "secondaryButton", secondaryButton),
    };
    return fields;
}

std::span<const Operation> CraftingFailedPrompt::Operations()
{
    static constexpr Operation operations[] = {
        OPERATION(MenuWindow, CloseWhenShown),
        OPERATION(CraftingFailedPrompt, HandleButton2),
    };
    return operations;
}

void CraftingFailedPrompt::Show(const MixOutcome& outcome)
{
    // A pair without a row, such as an accident that was spared, leaves the window closed.
    // CraftingMenu::TellOutcomes then finds nothing to wait for and goes on.
    const auto text = std::ranges::find_if(explanations, [&](const Explanation& one) { return one.end == outcome.end && one.wasSpared == outcome.wasSpared; });
    if (text == std::end(explanations))
        return;
    m_end = outcome.end;
    // Count - 1 bought tables are taken as all there is to buy. After an accident the text then
    // changes and the second button goes, since OfferTable would have nothing to offer.
    const bool isBoughtOut = m_end == End::Accident && MixingTable::BoughtCount() == MixingTable::count - 1;
    const char* help = isBoughtOut ? nullptr : text->help;
    SetText(title, Utils::Localize(text->title));
    SetText(info, Utils::Localize(isBoughtOut ? "Crafting_RandomFail_Max" : text->info));
    SetText(button2, help ? Utils::Localize(help) : "");
    SetShown(secondaryButton, help != nullptr);
    // A mix with fewer than two items passes an empty id for each missing picture.
    ShowItem(item1Sprite, outcome.items.size() > 0 ? outcome.items[0] : "");
    ShowItem(item2Sprite, outcome.items.size() > 1 ? outcome.items[1] : "");
    Open();
}

void CraftingFailedPrompt::HandleButton2()
{
    // Taps while the window is still coming or already going are ignored, so one press leads on
    // just once.
    if (!IsFullyShowing())
        return;
    Close();
    if (m_end == End::Accident)
        craftMenu->OfferTable();
    else
        TechMenu::ShowTech();
}
