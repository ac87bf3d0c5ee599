/*
 * Turns replies about gifts and discounts into records. Each Read first lets FromJson fill the
 * record and then lets a separately named text overwrite the number, so the order of the two steps
 * matters.
 */
#include "data/Rewards.h"

#include "engine/text/PlainText.h"

int Rewards::ParseAmount(const std::string& text) { return ParseWhole(text).value_or(0); }

// An unreadable "bonus" still wins: amount 5 with "bonus" as "ten" ends at 0, and with "10" at 10.
Rewards::Bonus Rewards::Bonus::Read(const Json& reply)
{
    auto bonus = FromJson<Bonus>(reply);
    if (reply.Has("bonus"))
        bonus.amount = ParseAmount(reply["bonus"].AsText());
    return bonus;
}

Rewards::Discount Rewards::Discount::Read(const Json& reply)
{
    auto discount = FromJson<Discount>(reply);
    // Without "discount", the percentage from FromJson stays.
    if (reply.Has("discount"))
        discount.percentage = ParseFraction(reply["discount"].AsText()).value_or(0);
    return discount;
}

std::span<const Field> Rewards::Bonus::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Bonus, "sku", sku),
        FIELD(Bonus, "rewardItem", rewardItem),
        FIELD(Bonus, "itemSkill", itemSkill),
        FIELD(Bonus, "itemType", itemType),
        FIELD(Bonus, "itemExtra1", itemExtra1),
        FIELD(Bonus, "itemExtra2", itemExtra2),
        FIELD(Bonus, "amount", amount),
    };
    return fields;
}

std::span<const Field> Rewards::Discount::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Discount, "sku", sku),
        FIELD(Discount, "percentage", percentage),
    };
    return fields;
}
