/*
 * Plain records for a bonus and a discount, each with an sku and a Fields() table; numbers nobody
 * sets stay zero.
 */
#pragma once
#include "engine/data/Field.h"

// What deep links and gifts bring.

namespace Rewards
{
struct Bonus
{
    std::string sku;
    std::string rewardItem;
    std::string itemSkill;
    std::string itemType;
    std::string itemExtra1;
    std::string itemExtra2;
    int amount = 0;

    static std::span<const Field> Fields();
};

struct Discount
{
    std::string sku;
    float percentage = 0;

    static std::span<const Field> Fields();
};
}
