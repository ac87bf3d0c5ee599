#pragma once
#include "engine/data/Field.h"

// What deep links and gifts bring.

namespace Rewards
{
int ParseAmount(const std::string& text); // 0 for what is no whole number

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
    // Replies may say the amount as a text, in "bonus".
    static Bonus Read(const Json& reply);
};

struct Discount
{
    std::string sku;
    float percentage = 0;

    static std::span<const Field> Fields();
    static Discount Read(const Json& reply); // the same with "discount"
};
}
