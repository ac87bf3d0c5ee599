/*
 * Pairs the members of a plan and of its steps with names and, for nearly all of them, with the
 * keys of the designers' sheets. A plan holds its steps as shared records, so its table leads on
 * to that of PlanSteps. What isn't given keeps the header's default, and some of these carry
 * meaning, such as the -1 of skipStepChance.
 */
#include "data/VillagerPlan.h"

// Several keys are worded apart from the member: timer is "time", xLoc is "x" and intObject is
// "object". speedAffected is the one entry without a Key call.
std::span<const Field> PlanSteps::Fields()
{
    static constexpr Field fields[] = {
        FIELD(PlanSteps, "action", action).Key("action"),
        FIELD(PlanSteps, "speedAffected", speedAffected),
        FIELD(PlanSteps, "timer", timer).Key("time"),
        FIELD(PlanSteps, "randTimer", randTimer).Key("random time"),
        FIELD(PlanSteps, "xLoc", xLoc).Key("x"),
        FIELD(PlanSteps, "yLoc", yLoc).Key("y"),
        FIELD(PlanSteps, "randX", randX).Key("random x"),
        FIELD(PlanSteps, "randY", randY).Key("random y"),
        FIELD(PlanSteps, "extra", extra).Key("extra"),
        FIELD(PlanSteps, "message", message).Key("message"),
        FIELD(PlanSteps, "intObject", intObject).Key("object"),
        FIELD(PlanSteps, "randomObject", randomObject).Key("random object"),
        FIELD(PlanSteps, "skipStepCount", skipStepCount).Key("skip step count"),
        FIELD(PlanSteps, "skipStepChance", skipStepChance).Key("skip step chance"),
    };
    return fields;
}

// ignoreRequirements is the one entry without a Key call. The plan's "x offset" and "random x
// offset" are worded apart from the "x" and "random x" of its steps, so the two levels don't
// clash.
std::span<const Field> VillagerPlan::Fields()
{
    static constexpr Field fields[] = {
        FIELD(VillagerPlan, "id", id).Key("id"),
        FIELD(VillagerPlan, "applicableSkill", applicableSkill).Key("applicable skill"),
        FIELD(VillagerPlan, "applicableLikeRequired", applicableLikeRequired).Key("applicable like required"),
        FIELD(VillagerPlan, "applicableDislikes", applicableDislikes).Key("applicable dislikes"),
        FIELD(VillagerPlan, "dislikeChance", dislikeChance).Key("dislike chance"),
        FIELD(VillagerPlan, "animationId", animationId).Key("animation"),
        FIELD(VillagerPlan, "messageId", messageId).Key("message id"),
        FIELD(VillagerPlan, "steps", steps).Key("steps", SheetLayout::Flush),
        FIELD(VillagerPlan, "xOffset", xOffset).Key("x offset"),
        FIELD(VillagerPlan, "yOffset", yOffset).Key("y offset"),
        FIELD(VillagerPlan, "randXOffset", randXOffset).Key("random x offset"),
        FIELD(VillagerPlan, "randYOffset", randYOffset).Key("random y offset"),
        FIELD(VillagerPlan, "ignoreRequirements", ignoreRequirements),
    };
    return fields;
}
