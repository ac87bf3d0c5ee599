/*
 * Ties the members of the two reward records to the keys they go by, one table for each record.
 */
#include "persistence/Rewards.h"

std::span<const Field> Rewards::Bonus::Fields()
{
    // Static, because the returned span only points at the array, which must outlive the call.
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
