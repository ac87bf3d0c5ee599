/*
 * Answers what a clip shows at a given time. Inside first brings the running seconds into the
 * clip's length, and the two At methods then look up the keys around that time. Both need at least
 * one key, and keys sorted by time, since they search by halves.
 */
#include "engine/figure/FigureClip.h"

#include <algorithm>
#include <cmath>

float FigureTrack::At(float time, float length, bool loops) const
{
    const auto next = std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& key) { return t < key.time; });
    if (!loops && (next == keys.begin() || next == keys.end()))
        return next == keys.begin() ? keys.front().value : keys.back().value;

    // In a loop the last key leads on to the first one of the next round.
    const Key& from = next == keys.begin() ? keys.back() : next[-1];
    const Key& to = next == keys.end() ? keys.front() : *next;
    // Across the seam one key is shifted by a round. With length 1 and keys at 0.2 and 0.8, time
    // 0.1 lies between -0.2 and 0.2, a share of 0.75.
    const float start = next == keys.begin() ? from.time - length : from.time;
    const float end = next == keys.end() ? to.time + length : to.time;
    if (end <= start || from.ease == Ease::Hold)
        return from.value;
    float share = (time - start) / (end - start);
    if (from.ease == Ease::Smooth)
        share = share * share * (3 - 2 * share);
    return from.value + (to.value - from.value) * share;
}

int FigureSwitch::At(float time) const
{
    const auto next = std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& key) { return t < key.time; });
    // Before the first key the last one still holds, as if a round had gone before.
    return next == keys.begin() ? keys.back().attachment : next[-1].attachment;
}

float FigureClip::Inside(double seconds) const
{
    if (!loops)
        return static_cast<float>(std::clamp(seconds, 0.0, static_cast<double>(length)));
    const double rounds = seconds / length;
    // Rounding down also suits negative seconds: -0.25 in a clip of length 1 gives 0.75.
    return static_cast<float>((rounds - std::floor(rounds)) * length);
}
