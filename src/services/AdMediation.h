#pragma once
#include "services/Service.h"

#include <functional>
#include <string>
#include <vector>

// Outside advertisements. By default there are none: every load fails.
class AdMediation : public Service<AdMediation>
{
public:
    enum class Format
    {
        Interstitial,
        RewardedVideo,
        RewardedInterstitial
    };
    enum class Happening
    {
        Loaded,
        LoadFailed, // `code` says why
        Displayed,
        Clicked,
        DisplayFailed,
        Hidden,
        Rewarded // `label` and `amount`
    };
    struct Report
    {
        Format format;
        Happening happening;
        std::string unitId;
        int code = 0;
        std::string label;
        int amount = 0;
    };

    static std::unique_ptr<AdMediation> MakeDefault();

    virtual void Start(const std::string& key, const std::vector<std::string>& unitIds, std::function<void()> started) = 0;
    virtual void Load(Format format, const std::string& unitId) = 0;
    virtual bool IsReady(Format format, const std::string& unitId) const = 0;
    virtual void Show(Format format, const std::string& unitId) = 0;
    // One listener; none: nobody hears the reports.
    virtual void SetListener(std::function<void(const Report&)> listener) = 0;
};
