/*
 * Connects the mediation service with the reports that an ad network has to make. Initialize sets
 * the listener, starts the service and launches a routine that requests the first interstitial and
 * rewarded video. From then on HandleReport keeps the cycle going: it loads the next ad after one
 * was hidden or couldn't be displayed, and tries again later when loading failed. DoCache and
 * DoPlay load nothing themselves; they look at what is ready, and the outcome of a show arrives as
 * reports.
 */
#include "liveops/MediationAdNetwork.h"

#include "liveops/VoskoAdSystem.h"

namespace
{
using Format = AdMediation::Format;

// The units' names are settings of the network's definition.
constexpr struct
{
    Format format;
    std::string_view type;
    const char* unitArgument;
} formats[] = {
    {Format::Interstitial, "interstitial", "interstitial_unit"},
    {Format::RewardedVideo, "rewarded video", "rewarded_unit"},
    {Format::RewardedInterstitial, "rewarded interstitial", ""}, // whoever asks names it, and nothing loads it
};

// The format's number is the index, so the rows must stand in the order of AdMediation::Format.
const auto& RowOf(Format format) { return formats[static_cast<size_t>(format)]; }
}

bool MediationAdNetwork::Initialize(const std::vector<std::string>&)
{
    // The listener is in place before Start, so no early report is lost. It may be called when
    // this network is gone, hence the check of self.
    AdMediation::Get().SetListener([self = Ref<MediationAdNetwork>(this)](const AdMediation::Report& report) {
        if (self)
            self->HandleReport(report);
    });
    AdMediation::Get().Start(Secret(VoskoAdSystem::IsAmazon() ? "app_id_amazon" : "app_id_gp"), {UnitId(Format::RewardedVideo, {}), UnitId(Format::Interstitial, {})},
        [self = Ref<MediationAdNetwork>(this)] {
            if (self)
                self->m_serviceStarted = true;
        });
    StartRoutine(LoadWhenStarted());
    return true;
}

void MediationAdNetwork::DisconnectEvents() { AdMediation::Get().SetListener({}); }

Routine MediationAdNetwork::LoadWhenStarted()
{
    // Without campaigns nobody would ever watch what is loaded.
    while (!m_serviceStarted || VoskoAdSystem::AdCampaignDefinitions().empty())
        co_await NextFrame();
    // The rewarded interstitial is left out because its unit is known only from the extras of
    // whoever asks.
    for (const Format format : {Format::Interstitial, Format::RewardedVideo})
        AdMediation::Get().Load(format, UnitId(format, {}));
}

// unitId is taken by value: the routine resumes after its caller has returned, when a reference
// could dangle.
Routine MediationAdNetwork::LoadAgain(Format format, std::string unitId, double delay)
{
    co_await RealSeconds(delay);
    AdMediation::Get().Load(format, unitId);
}

std::string MediationAdNetwork::UnitId(Format format, const Json& extra) const
{
    return format == Format::RewardedInterstitial ? extra["maxId"].AsText() : Argument(RowOf(format).unitArgument);
}

AdExtras MediationAdNetwork::About(Format format, const std::string& unitId) const
{
    return MakeExtras(Json::Object({{"network", MyName()}, {"type", RowOf(format).type}, {"maxId", unitId}}));
}

void MediationAdNetwork::DoCache(const std::string& type, const AdExtras& extra)
{
    TellCaching(extra);
    // Nothing more is told here when no ad is ready; TellCached or TellNotCached then comes from
    // HandleReport when a load ends.
    for (const auto& row : formats)
        if (row.type == type && AdMediation::Get().IsReady(row.format, UnitId(row.format, *extra)))
            return TellCached(extra);
}

void MediationAdNetwork::DoPlay(const std::string& type, const AdExtras& extra)
{
    TellPlaying(extra);
    const auto row = std::ranges::find(formats, type, [](const auto& known) { return known.type; });
    if (row == std::end(formats))
        return;
    const std::string unitId = UnitId(row->format, *extra);
    if (AdMediation::Get().IsReady(row->format, unitId))
        AdMediation::Get().Show(row->format, unitId);
    else
        TellFailed(About(row->format, unitId));
}

void MediationAdNetwork::HandleReport(const AdMediation::Report& report)
{
    using Happening = AdMediation::Happening;
    const AdExtras about = About(report.format, report.unitId);
    const auto loadNext = [&] { AdMediation::Get().Load(report.format, report.unitId); };
    switch (report.happening)
    {
    case Happening::Loaded:
        m_failures[report.format] = 0;
        return TellCached(about);
    case Happening::LoadFailed:
        // The count rises before the delay is worked out: the first failure waits 2 seconds, the
        // second 4, the sixth and later ones 64. It is kept per format, and a successful load sets
        // it back to 0.
        StartRoutine(LoadAgain(report.format, report.unitId, RetryDelay(++m_failures[report.format])));
        return TellNotCached(about);
    case Happening::DisplayFailed:
        loadNext();
        return TellFailed(about);
    case Happening::Hidden:
        loadNext();
        // Nobody tells of a reward where there is none.
        if (report.format == Format::Interstitial)
            TellSuccess(about);
        return TellDismissed(about);
    case Happening::Rewarded:
        about->Set("reward_currency", report.label);
        about->Set("reward_amount", std::to_string(report.amount));
        return TellSuccess(about);
    case Happening::Displayed:
        return TellShown();
    case Happening::Clicked:
        return;
    }
}
