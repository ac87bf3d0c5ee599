#pragma once

struct TutorialStepDefinition;

namespace Tutorial
{
// What a "Give" or "Resource" step promises; other steps give nothing.
void GiveReward(const TutorialStepDefinition& step);
}
