/*
 * Shows one bonus as a picture and a text. Setup finds the picture by the bonus's kind, has the
 * text put together from translations, and makes the row as high as its number of lines.
 */
#include "store/BonusRow.h"

#include "data/DataStorage.h"
#include "data/Rewards.h"
#include "data/StoreItemDefinition.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutRect.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "store/StoreItem.h"

REGISTER_COMPONENT(BonusRow);

std::span<const Field> BonusRow::Fields()
{
    static constexpr Field fields[] = {FIELD(BonusRow, "picture", m_picture), FIELD(BonusRow, "text", m_text)};
    return fields;
}

namespace
{
// The text is BonusItem_ and the kind.
constexpr struct
{
    std::string_view kind, picture;
} pictures[] = {
    {"TP", "Techpoints"},
    {"LS", "Lavastone"},
    {"FD", "Food"},
    {"villagers", "Character"},
    {"mvillagers", "Character"},
    {"fvillagers", "Character"},
    {"svillagers", "Character"},
    {"specvillagers", "Character"},
    {"baby", "Character"},
    {"gift", "Crafting"},
    {"research", "Crafting"},
};

// An amount of 50 LS becomes "+ 50 " and the translation of BonusItem_LS; a kind without a
// translation shows the amount alone.
std::string Text(const Rewards::Bonus& bonus)
{
    const std::string amount = Utils::NumberFormat(bonus.amount);
    // Here the amount goes into the translated sentence itself, so this returns before the "+" is
    // put in front.
    if (bonus.rewardItem == "research")
        return Utils::Localize("BonusItem_research", {amount, bonus.itemType});
    const std::string start = "+ " + amount + " ";
    if (bonus.rewardItem == "gift")
    {
        // A gift that the store doesn't know is shown by its id.
        const auto gift = DataStorage::GetStoreItem(bonus.itemType);
        return start + Utils::Localize("BonusItem_gift", {gift ? StoreItem::NameOf(*gift) : bonus.itemType});
    }
    // The skill's level and its name are translated on their own first, then set into the
    // sentence.
    if (bonus.rewardItem == "svillagers" || bonus.rewardItem == "specvillagers")
        return start + Utils::Localize("BonusItem_svillagers",
                           {Utils::Localize("Level_" + Utils::FirstLetterToUpper(bonus.itemSkill)), Utils::Localize("Skill_" + bonus.itemType)});
    return start + Utils::TryLocalize("BonusItem_" + bonus.rewardItem, "");
}
}

// Setup multiplies this by the height of a line: 24 without an item type, 48 with one.
int BonusRow::LinesOf(const Rewards::Bonus& bonus) { return bonus.itemType.empty() ? 1 : 2; }

void BonusRow::Setup(const Rewards::Bonus& bonus)
{
    constexpr float lineHeight = 24;
    // A kind that is missing from the table gets the picture "Gift" instead of failing.
    const auto row = std::ranges::find(pictures, bonus.rewardItem, [](const auto& each) { return each.kind; });
    if (m_picture)
        m_picture->ShowSprite(fmt::format("Store-Mini.Icon.{}", row == std::end(pictures) ? "Gift" : row->picture));
    SetText(m_text, Text(bonus));
    if (LayoutRect* rectangle = LayoutRect::On(Object()))
        rectangle->SetSize(LayoutRect::Axis::Vertical, lineHeight * static_cast<float>(LinesOf(bonus)));
}
