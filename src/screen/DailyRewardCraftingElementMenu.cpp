/*
 * Fills a reward window with a name, a heading and a picture. ShowResource packs the id and amount
 * into Parameters for MenuController, and Showing unpacks them, treating necklacePart2 as a
 * special case with its own texts and sprite.
 */
#include "screen/DailyRewardCraftingElementMenu.h"

#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/AssetLoader.h"
#include "foundation/Utils.h"
#include "screen/MenuController.h"

REGISTER_COMPONENT(DailyRewardCraftingElementMenu);

std::span<const Field> DailyRewardCraftingElementMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(DailyRewardCraftingElementMenu, "elementImage", m_elementImage),
        FIELD(DailyRewardCraftingElementMenu, "elementName", m_elementNameText),
        FIELD(DailyRewardCraftingElementMenu, "top", m_topText),
    };
    return fields;
}

void DailyRewardCraftingElementMenu::ShowResource(const std::string& resourceId, int amount)
{
    MenuController::Show<DailyRewardCraftingElementMenu>({.resource = resourceId, .amount = amount});
}

void DailyRewardCraftingElementMenu::Showing(const MenuParameters& parameters)
{
    // Without parameters of this menu's own kind, the labels and the picture stay as they are.
    const auto* given = Given<Parameters>(parameters);
    if (!given)
        return;
    const auto& [id, amount] = *given;
    const bool isNecklace = id == "necklacePart2";
    std::string name = Utils::Localize(isNecklace ? "DailyReward_necklacePart2_Text" : "Resource_" + id);
    // An amount of 3 adds " x 3" to the name; a single piece, or the necklace part, stands without
    // a number.
    if (!isNecklace && amount >= 2)
        name += " x " + std::to_string(amount);
    SetText(m_elementNameText, name);
    SetText(m_topText, Utils::Localize(isNecklace ? "DailyReward_necklacePart2_Top" : "DailyReward_ResourceEarned_Top"));
    const auto item = DataStorage::GetCraftingItem(id);
    // An item that no sheet describes shows the picture of its own name.
    ShowPicture(isNecklace ? "Collections-Purple_necklace" : item ? item->sprite : id);
}

void DailyRewardCraftingElementMenu::ShowPicture(const std::string& sprite)
{
    if (!m_elementImage)
        return;
    // The sprite goes in first, because the native size is that of the picture in place.
    m_elementImage->SetSprite(AssetLoader::TryToGetSprite(sprite));
    m_elementImage->SetNativeSize();
}
