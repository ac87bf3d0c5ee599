/*
 * Converts between a player's absence and the time the village lives through, in two modes set by
 * remote tuning.
 */
#include "liveops/LivedTime.h"

#include "liveops/GameSwrveBridge.h"

#include <algorithm>

namespace
{
const TimeSpan night = TimeSpan::FromHours(8), day = TimeSpan::FromDays(1), longest = TimeSpan::FromDays(3);

bool IsCutShort()
{
    const VillagerDeathControlResource& tuning = GameSwrveBridge::villagerDeathRes;
    return tuning.applyKZ8SimTime && !tuning.applyKZ8SimTimeToAgeOnly;
}
}

TimeSpan LivedTime::Of(TimeSpan away)
{
    if (!IsCutShort())
        return std::min(away, longest);
    // Ten hours away count as 8, thirty as 24.
    return away > day ? day : std::min(away, night);
}

std::optional<TimeSpan> LivedTime::AbsenceFor(TimeSpan lived)
{
    if (lived > (IsCutShort() ? day : longest))
        return std::nullopt;
    // Ten lived hours lie above the night, so they take just over a day away.
    return IsCutShort() && lived > night ? day + TimeSpan::FromSeconds(1) : lived;
}
