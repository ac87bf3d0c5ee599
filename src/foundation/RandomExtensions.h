#pragma once
#include "foundation/DebugTool.h"
#include "foundation/RandomController.h"

#include <algorithm>
#include <vector>

// Random picks from lists. An empty list gives the element type's neutral value.
namespace RandomExtensions
{
template <class T>
T GetRandom(const std::vector<T>& list)
{
    return list.empty() ? T{} : list[static_cast<size_t>(RandomController::GetInt(static_cast<int>(list.size()), 0))];
}

// Without replacement by position, in the order drawn.
template <class T>
std::vector<T> GetRandom(const std::vector<T>& list, int itemCount)
{
    std::vector<T> pool = list;
    std::vector<T> drawn;
    for (int left = std::min(itemCount, static_cast<int>(list.size())); left > 0; --left)
    {
        const int position = RandomController::GetInt(static_cast<int>(pool.size()), 0);
        drawn.push_back(pool[static_cast<size_t>(position)]);
        pool.erase(pool.begin() + position);
    }
    return drawn;
}

// One that the exclusion does not hold.
template <class T>
T GetRandomNot(const std::vector<T>& list, const std::vector<T>& exclusion)
{
    for (const T& item : GetRandom(list, static_cast<int>(exclusion.size()) + 1))
        if (std::find(exclusion.begin(), exclusion.end(), item) == exclusion.end())
            return item;
    return T{};
}

// With a chance in proportion to the weight; never one without any, unless all are without.
template <class T, class Weight>
T GetRandomWeighted(const std::vector<T>& list, const std::vector<Weight>& weights)
{
    if (weights.size() != list.size())
    {
        DebugTool::LogError("Bad weight list given! weights count: {} expected size: {}", weights.size(), list.size());
        return T{};
    }
    if (list.empty())
        return T{};
    Weight total{};
    for (const Weight weight : weights)
        total += weight;
    Weight draw{};
    if constexpr (std::is_integral_v<Weight>)
        draw = static_cast<Weight>(RandomController::GetInt(total, 0));
    else if constexpr (std::is_same_v<Weight, float>)
        draw = RandomController::GetFloat(total, 0);
    else
        draw = RandomController::GetDecimal(total, 0);
    Weight below{};
    for (size_t i = 0; i < list.size(); ++i)
    {
        const Weight above = below + weights[i];
        if (below <= draw && draw < above)
            return list[i];
        below = above;
    }
    DebugTool::LogWarning("Couldn't calculate proper random weighted list. Bad weight list? r: {}", draw);
    return list.front();
}
}
