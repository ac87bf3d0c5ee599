#pragma once
#include "data/Rewards.h"
#include "engine/core/Ref.h"

#include <string_view>
#include <vector>

class Villager;

// New villagers that a purchase or a link brings. They are collected, and arrive together.
class VillagerGifts
{
public:
    static bool Knows(std::string_view kind);
    // False when this kind of gift is no villager.
    bool Add(std::string_view kind, const Rewards::Bonus& gift);
    void Deliver();

private:
    std::vector<Ref<Villager>> m_villagers;
};
