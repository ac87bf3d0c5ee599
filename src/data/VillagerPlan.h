#pragma once
#include "data/VillagerLikes.h"

// One step of a plan. What it does is named by `action`; the other members are its arguments.
struct PlanSteps
{
    std::string action;
    bool speedAffected = false; // the duration follows the villager's work speed
    int timer = 0;              // seconds of game time
    int randTimer = 0;          // up to so many more
    int xLoc = 0;               // negative: the target's own place on that axis
    int yLoc = 0;
    int randX = 0;
    int randY = 0;
    std::string extra;
    std::string message;
    std::string intObject; // identifier of the island object that the step acts on
    std::vector<std::string> randomObject;
    int skipStepCount = 1;
    int skipStepChance = -1; // percent; -1 never skips

    static std::span<const Field> Fields();
};

// What a villager carries out, step by step. Plans are shared: villagers run the records themselves.
struct VillagerPlan
{
    std::string id; // an object's entry plan is its identifier followed by "-plan"
    std::string applicableSkill = "none";
    VillagerLikes applicableLikeRequired = VillagerLikes::none;
    std::vector<VillagerLikes> applicableDislikes;
    int dislikeChance = 100;
    std::string animationId;
    std::string messageId;
    std::vector<std::shared_ptr<PlanSteps>> steps;
    int xOffset = 0;
    int yOffset = 0;
    int randXOffset = 0;
    int randYOffset = 0;
    bool ignoreRequirements = false;

    static std::span<const Field> Fields();
};
