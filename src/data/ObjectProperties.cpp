/*
 * Ties each member of a world object's row to the key that stands for it in the designers' sheet.
 * SheetBlock::ReadRecord walks this table, and a single value whose key is absent keeps the
 * default from the header.
 */
#include "data/ObjectProperties.h"

std::span<const Field> ObjectProperties::Fields()
{
    // Keys are compared exactly, spaces included: "recharge time random" fills rechargeTimeRand,
    // and a different spelling is simply not found. requiredTrigger has no key, so the sheet
    // reader skips it.
    static constexpr Field fields[] = {
        FIELD(ObjectProperties, "id", id).Key("id"),
        FIELD(ObjectProperties, "observeString", observeString).Key("observe"),
        FIELD(ObjectProperties, "stepsToCompleted", stepsToCompleted).Key("steps to completed"),
        FIELD(ObjectProperties, "skillMultiplier", skillMultiplier).Key("skill multiplier"),
        FIELD(ObjectProperties, "startingCount", startingCount).Key("starting count"),
        FIELD(ObjectProperties, "rechargeTime", rechargeTime).Key("recharge time"),
        FIELD(ObjectProperties, "rechargeTimeRand", rechargeTimeRand).Key("recharge time random"),
        FIELD(ObjectProperties, "rechargeAmount", rechargeAmount).Key("recharge amount"),
        FIELD(ObjectProperties, "rechargeAmountRand", rechargeAmountRand).Key("recharge amount random"),
        FIELD(ObjectProperties, "rechargeItemType", rechargeItemType).Key("recharge item type"),
        FIELD(ObjectProperties, "rechargeItem", rechargeItem).Key("recharge item"),
        FIELD(ObjectProperties, "requiredTrigger", requiredTrigger),
        FIELD(ObjectProperties, "replaceWith", replaceWith).Key("replace with"),
        FIELD(ObjectProperties, "plan", plan).Key("plan"),
        FIELD(ObjectProperties, "collisionType", collisionType).Key("collision type"),
        FIELD(ObjectProperties, "requirements", requirements).Key("requirements"),
        FIELD(ObjectProperties, "dislikes", dislikes).Key("dislikes"),
        FIELD(ObjectProperties, "likes", likes).Key("likes"),
    };
    return fields;
}
