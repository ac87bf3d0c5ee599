/*
 * Fills one card of the store from the definition of a good. Setup writes picture and text, asks
 * GoodRules why the good can't be sold, and lets ShowMore share out the room among bonuses,
 * remarks and description. Whoever lays out a page calls Setup first, then reads SaysMore, then
 * calls ShowLarge. The static functions for name, picture and description need no card, so the
 * offers use them too.
 */
#include "store/StoreItem.h"

#include "data/DataStorage.h"
#include "data/Rewards.h"
#include "data/StoreItemDefinition.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutRect.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "store/BonusRow.h"
#include "store/CatalogueText.h"
#include "store/GoodRules.h"
#include "store/GrowingPotion.h"
#include "store/LavastoneKind.h"
#include "store/PriceButton.h"
#include "store/SaleTimer.h"
#include "store/Sales.h"
#include "store/StoreMenu.h"

REGISTER_COMPONENT(StoreItem);

std::span<const Field> StoreItem::Fields()
{
    // Static, since the span that is returned only points at this array and would dangle
    // otherwise.
    static constexpr Field fields[] = {
        FIELD(StoreItem, "picture", m_picture),
        FIELD(StoreItem, "name", m_name),
        FIELD(StoreItem, "description", m_description),
        FIELD(StoreItem, "line1", m_line1),
        FIELD(StoreItem, "line2", m_line2),
        FIELD(StoreItem, "whyNot", m_whyNot),
        FIELD(StoreItem, "more", m_more),
        FIELD(StoreItem, "below", m_below),
        FIELD(StoreItem, "timer", m_timer),
        FIELD(StoreItem, "price", m_price),
    };
    return fields;
}

std::span<const Operation> StoreItem::Operations()
{
    static constexpr Operation operations[] = {OPERATION(StoreItem, Buy)};
    return operations;
}

std::string StoreItem::PictureOf(const StoreItemDefinition& good) { return "Store-" + good.icon; }

std::string StoreItem::NameOf(const StoreItemDefinition& good) { return CatalogueText(good.name, good.locName, good.id + "_name"); }

// Three sources in this order: the sums of a volcano, the text of a running sale, the good's own
// text. A volcano therefore keeps its sums even during a sale that brings a description.
std::string StoreItem::DescriptionOf(const StoreItemDefinition& good)
{
    // A volcano pays by and by, so the sums say what it is worth.
    if (const LavastoneKind* kind = LavastoneKind::Of(GoodRules::Thing(good)))
    {
        const auto atOnce = good.rewards.find("LS");
        return Utils::Localize("Store_LavastoneGenerator_AtOnce", {Utils::NumberFormat(atOnce == good.rewards.end() ? 0 : atOnce->second)}) + "\n"
            + Utils::Localize("Store_LavastoneGenerator_PerDay", {Utils::NumberFormat(kind->PerDay())}) + "\n"
            + Utils::Localize("Store_LavastoneGenerator_ForDays", {std::to_string(kind->Days())});
    }
    if (const Sales::Sale sale = Sales::On(good); sale && !sale->saleData.descOverride.empty())
        return CatalogueText(sale->saleData.descOverride, sale->saleData.locDescOverride, sale->id + "_saleDesc");
    return CatalogueText(good.description, good.locDesc, good.id + "_desc");
}

void StoreItem::Setup(const std::shared_ptr<const StoreItemDefinition>& good)
{
    // ShowMore reads m_good, so it has to be set first.
    m_good = good;
    if (m_picture)
        m_picture->ShowSprite(PictureOf(*good));
    SetText(m_name, NameOf(*good));
    SetText(m_description, DescriptionOf(*good));
    const std::string whyNot = GoodRules::WhyNot(*good);
    // Only who owns it loses the sale's lines; with any other reason they stay beside it.
    ShowMore(whyNot == "Store_Owned");

    // Reason and price exclude each other: an empty reason means that it can be bought.
    SetShown(m_whyNot, !whyNot.empty());
    SetShown(m_price, whyNot.empty());
    if (m_price && whyNot.empty())
        m_price->Show(*good);
    else
        SetText(m_whyNot, Utils::Localize(whyNot));
}

// Two lines and up to three rows: what a sale adds, or what the good itself has to say.
void StoreItem::ShowMore(bool isOwned)
{
    const StoreItemDefinition& good = *m_good;
    // No sale is of use to who has it already.
    const Sales::Sale sale = isOwned ? nullptr : Sales::On(good);
    if (m_timer)
        m_timer->Show(sale);
    std::string line1, line2;
    std::vector<Rewards::Bonus> bonuses;
    if (sale)
    {
        const SalesInfoCustomData& data = sale->saleData;
        line1 = CatalogueText(data.line1, data.locLine1, sale->id + "_line1");
        line2 = CatalogueText(data.line2, data.locLine2, sale->id + "_line2");
        // An entry that gives no reward item is passed over and takes none of the three places.
        for (const std::string& text : data.bonus)
            if (const Rewards::Bonus bonus = DataStorage::ParseBonusString(text); !bonus.rewardItem.empty() && bonuses.size() < 3)
                bonuses.push_back(bonus);
    }
    else if (const auto other = DataStorage::GetStoreItem(GoodRules::WhatElse(good)))
    {
        line1 = Utils::Localize("Store_WhatElse");
        line2 = NameOf(*other);
    }
    else if (good.id == GrowingPotion::item && GrowingPotion::CountYoung() > 0)
        line1 = GrowingPotion::Note();
    else if (!good.extraInfo1.empty())
    {
        line1 = CatalogueText(good.extraInfo1, good.locExtraInfo1, good.id + "_extraInfo1");
        line2 = CatalogueText(good.extraInfo2, good.locExtraInfo2, good.id + "_extraInfo2");
    }
    // There is room for five lines, and what comes with it goes first. Where that is much, it says enough.
    int lines = 0;
    // Two bonuses of two lines each make 4. The first remark still fits and makes 5, the second is
    // left out, and the description is hidden as well.
    for (const Rewards::Bonus& bonus : bonuses)
        lines += BonusRow::LinesOf(bonus);
    const std::pair<const Ref<Label>&, const std::string&> remarks[] = {{m_line1, line1}, {m_line2, line2}};
    for (const auto& [label, remark] : remarks)
    {
        const bool isShown = !remark.empty() && lines < 5;
        SetText(label, remark);
        SetShown(label, isShown);
        lines += isShown;
    }
    // Two remarks alone leave it standing, 2 being less than 3; one bonus line more hides it.
    SetShown(m_description, lines < 3);
    m_rows.Show(m_more, "BonusRow", bonuses.size(), [&](BonusRow& row, size_t i) { row.Setup(bonuses[i]); });
    // The sums of a volcano fill the description.
    m_saysMore = sale || !line1.empty() || !line2.empty() || LavastoneKind::Of(GoodRules::Thing(good));
}

void StoreItem::ShowLarge(bool isLarge)
{
    // A large picture measures 118 + 60 = 178 each way, and what is below moves by the same 60.
    // Both are set for small pictures too, which undoes an earlier large one.
    constexpr float small = 118, linesHeight = 60;
    const float more = isLarge ? linesHeight : 0;
    if (LayoutRect* picture = m_picture ? LayoutRect::On(m_picture->Object()) : nullptr)
        picture->SetSizeDelta({small + more, small + more});
    if (m_below)
        m_below->SetAnchoredPosition({0, -more});
}

// The checks are in StoreMenu::Buy, which also ignores the null that m_good is before Setup.
void StoreItem::Buy() { StoreMenu::Buy(m_good); }
