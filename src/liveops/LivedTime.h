#pragma once
#include "engine/time/DateTime.h"

#include <optional>

// A village lives through a part of its player's absence; the rest is lost to it.
namespace LivedTime
{
TimeSpan Of(TimeSpan away);
// How long somebody has to be away until the village has lived through so much of it; none: it never will.
std::optional<TimeSpan> AbsenceFor(TimeSpan lived);
}
