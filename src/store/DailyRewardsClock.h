#pragma once

// The clock of the daily presents is the server's, so that setting the device's clock brings none.

constexpr double secondsOfDay = 86'400;

// Since the last present of this village; 0 while the server's time is unknown.
double SecondsSinceDailyReward();
