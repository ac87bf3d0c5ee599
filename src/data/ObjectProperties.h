/*
 * Holds the designers' data for one kind of world object, with defaults that stand wherever the
 * sheet says nothing.
 */
#pragma once
#include "data/ObjectRequirements.h"
#include "data/VillagerPlan.h"

enum class ObjectCollisionType : int
{
    normal = 0,
    water = 1,
    solid = 2
};
// With these names a sheet cell may say "solid" or "2" for the same value, while "3" is refused.
ENUM_NAMES(ObjectCollisionType, ENUM_NAME(ObjectCollisionType, normal), ENUM_NAME(ObjectCollisionType, water),
    ENUM_NAME(ObjectCollisionType, solid));

// The designers' row of a world object. Objects of one kind share it.
struct ObjectProperties
{
    std::string id;
    std::string observeString;
    int stepsToCompleted = 1;
    int skillMultiplier = 1;
    int startingCount = 0;
    float rechargeTime = 0;
    float rechargeTimeRand = 0;
    int rechargeAmount = 0;
    int rechargeAmountRand = 0;
    std::string rechargeItemType;
    std::string rechargeItem;
    std::vector<std::string> requiredTrigger;
    std::string replaceWith;
    std::shared_ptr<const VillagerPlan> plan = std::make_shared<VillagerPlan>();
    ObjectCollisionType collisionType = ObjectCollisionType::normal;
    // Starts as an object of its own, not null. Copying the row copies only the pointer, so a
    // change made through one copy shows in the other.
    std::shared_ptr<ObjectRequirements> requirements = std::make_shared<ObjectRequirements>();
    std::vector<VillagerLikes> dislikes;
    std::vector<VillagerLikes> likes;

    static std::span<const Field> Fields();
};
