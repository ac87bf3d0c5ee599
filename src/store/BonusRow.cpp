#include "store/BonusRow.h"

#include "data/Rewards.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"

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

std::string Text(const Rewards::Bonus& bonus)
{
    const std::string amount = Utils::NumberFormat(bonus.amount);
    if (bonus.rewardItem == "research")
        return Utils::Localize("BonusItem_research", {amount, bonus.itemType});
    const std::string start = "+ " + amount + " ";
    if (bonus.rewardItem == "gift")
        return start + Utils::Localize("BonusItem_gift", {bonus.itemType});
    if (bonus.rewardItem == "svillagers" || bonus.rewardItem == "specvillagers")
        return start + Utils::Localize("BonusItem_svillagers",
                           {Utils::Localize("Level_" + Utils::FirstLetterToUpper(bonus.itemSkill)), Utils::Localize("Skill_" + bonus.itemType)});
    return start + Utils::TryLocalize("BonusItem_" + bonus.rewardItem, "");
}
}

void BonusRow::Setup(const Rewards::Bonus& bonus)
{
    const auto row = std::ranges::find(pictures, bonus.rewardItem, [](const auto& each) { return each.kind; });
    Setup(fmt::format("Store-Mini.Icon.{}", row == std::end(pictures) ? "Gift" : row->picture), Text(bonus));
}

void BonusRow::Setup(std::string_view picture, const std::string& text)
{
    if (m_picture)
        m_picture->ShowSprite(picture);
    SetText(m_text, text);
}
