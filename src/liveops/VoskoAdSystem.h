#pragma once
#include "engine/core/Component.h"
#include "persistence/SaveValue.h"

#include <functional>

struct AdControlDefinition
{
    bool disableAll = false;
};

// Plays advertisements within their caps. While there is none, no ad may play.
class VoskoAdSystem
{
public:
    using Played = std::function<void(bool watched)>;
    enum CanPlayResult
    {
        MaxInterstitialPerDayReached,
        MaxInterstitialPerSessionReached,
        MaxVideoPerDayReached,
        MaxVideoPerSessionReached,
        No,
        Yes
    };

    static AdControlDefinition& AdControl();
    static CanPlayResult CanPlay(const std::string& /*placement*/) { return No; }
    // Called with false at once when nothing plays.
    static bool PlayAd(const std::string& placement, const Played& played = {}, bool forced = false);
    static void PlayAdPassive(const std::string& placement, const Played& played = {}, bool forced = false);
    static void LoadSave(const SaveData& /*data*/) {}
};

// Starts the ad system.
class VasImplementation : public Component
{
public:
    void Awake() override;
};
