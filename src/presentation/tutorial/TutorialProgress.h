#pragma once
#include <string>

// What outlasts a village, or a visit, beside a tutorial's step: in records of their own, which never run.
namespace Tutorial
{
// So many of its steps have handed out what they promise: money is given once, in whatever village.
int StepsPresented(const std::string& id);
void SetStepsPresented(const std::string& id, int steps);
// Seconds that the player has let its present step wait, over all visits.
int SecondsWaited(const std::string& id);
void SetSecondsWaited(const std::string& id, int seconds);

// Whether the player has been shown around before, also in a village that is gone.
bool IsFirstKnown();
// In a new village.
void BeginAnew();
}
