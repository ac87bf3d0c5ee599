/*
 * Answers for an ad service that has no ads. Loading and showing both end in a failure report with
 * code 204, and IsReady denies every unit. Start and Tell answer through Later, so callers hear
 * back after their own call has returned.
 */
#include "services/AdMediation.h"

namespace
{
class NoAds final : public AdMediation
{
    static constexpr int noFill = 204;

    void Start(const std::string&, const std::vector<std::string>&, std::function<void()> started) override { Later(std::move(started)); }
    void Load(Format format, const std::string& unitId) override { Tell({format, Happening::LoadFailed, unitId, noFill}); }
    bool IsReady(Format, const std::string&) const override { return false; }
    void Show(Format format, const std::string& unitId) override { Tell({format, Happening::DisplayFailed, unitId, noFill}); }
    void SetListener(std::function<void(const Report&)> listener) override { m_listener = std::move(listener); }

    void Tell(Report report)
    {
        Later([this, report = std::move(report)] {
            // Checked when the report is delivered, so a listener set after the request still gets
            // it.
            if (m_listener)
                m_listener(report);
        });
    }

    std::function<void(const Report&)> m_listener;
};
}

std::unique_ptr<AdMediation> AdMediation::MakeDefault()
{
    return std::make_unique<NoAds>();
}
