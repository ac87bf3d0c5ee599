#pragma once
#include <string>
#include <string_view>
#include <type_traits>

class InteractiveObject;
class Villager;

// What an object takes from villagers who bring it: one row for each thing in its `Takings()`. The row answers all that
// is ever asked about it: whether somebody with the thing in their hands is welcome, whether the crafting hut offers the
// place, what who brings it does there, and what happens when it is handed over.
//
//     Takes<&Kiln::LacksCoal, &Kiln::AddCoal>("coal_resource")
struct Taking
{
    const char* item;                                                        // none: the object says what it wants
    const char* plan;                                                        // of who comes with it; none: what the place itself lets people do
    int (*wanted)(const InteractiveObject& object, const std::string& item); // how many more have room
    void (*take)(InteractiveObject& object, const std::string& item, Villager* giver);
    bool isCounted = false; // so many are wanted, and the player hears how many are still missing
    bool isEverMore = false;

    std::string PlanAt(const std::string& place) const { return plan ? plan : place + "-plan"; }

    // For what is wanted again and again: others that want the thing once are offered before.
    constexpr Taking EverMore() const
    {
        Taking row = *this;
        row.isEverMore = true;
        return row;
    }
};

namespace TakingDetails
{
template <class Operation>
struct OwnerOf;
template <class Result, class Owner, class... Arguments>
struct OwnerOf<Result (Owner::*)(Arguments...)>
{
    using Type = Owner;
    using Answer = Result;
};
template <class Result, class Owner, class... Arguments>
struct OwnerOf<Result (Owner::*)(Arguments...) const>
{
    using Type = Owner;
    using Answer = Result;
};
}

// `Wanted` answers a number, or whether one is wanted; it may ask for the thing's name. Where it answers a number, the
// player hears how many are still missing. `Take` may, too, and for who gives it.
template <auto Wanted, auto Take>
constexpr Taking Takes(const char* item, const char* plan = "handOver")
{
    return {item, plan,
        [](const InteractiveObject& object, const std::string& thing) -> int {
            const auto& owner = static_cast<const typename TakingDetails::OwnerOf<decltype(Wanted)>::Type&>(object);
            if constexpr (requires { (owner.*Wanted)(thing); })
                return (owner.*Wanted)(thing);
            else
                return (owner.*Wanted)();
        },
        [](InteractiveObject& object, const std::string& thing, Villager* giver) {
            auto& owner = static_cast<typename TakingDetails::OwnerOf<decltype(Take)>::Type&>(object);
            if constexpr (requires { (owner.*Take)(thing, giver); })
                (owner.*Take)(thing, giver);
            else if constexpr (requires { (owner.*Take)(giver); })
                (owner.*Take)(giver);
            else if constexpr (requires { (owner.*Take)(thing); })
                (owner.*Take)(thing);
            else
                (owner.*Take)();
        },
        std::is_same_v<typename TakingDetails::OwnerOf<decltype(Wanted)>::Answer, int>};
}
