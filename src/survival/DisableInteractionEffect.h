#pragma once

// Food that a survival scenario denies its village.
struct DisableInteractionEffect
{
    static inline bool farmDisabled = false;
    static inline bool fishingDisabled = false;
    static inline bool coconutDisabled = false;
};
