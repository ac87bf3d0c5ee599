#pragma once

struct TutorialDefinition;
struct TutorialStepDefinition;

namespace Tutorial
{
// What a "Give" or "Resource" step promises; other steps give nothing.
void GiveReward(const TutorialStepDefinition& step);
void GiveRewards(const TutorialDefinition& definition, int firstStep); // of that step and all later ones
}
