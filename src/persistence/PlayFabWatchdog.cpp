/*
 * Keeps one timer for each request under way, told apart by kind and index, and reports its start
 * and end as network events. Watch looks for a timer that has reached the timeout and passes it to
 * TriggerTimeout, which others may also call with a reason. The first failure sets m_failed for
 * good, locks saving and leads to a restart or to quitting. Whoever starts a timer must keep the
 * index it gets, since StopTimer needs it.
 */
#include "persistence/PlayFabWatchdog.h"

#include "engine/app/GameRun.h"
#include "engine/time/Time.h"
#include "foundation/events/NetworkEvents.h"
#include "foundation/GameControlAccess.h"
#include "foundation/Utils.h"
#include "liveops/AdPop.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/SaveController.h"
#include "persistence/Windows.h"

#include <algorithm>

// These names are for the network events. Timeout reports and messages carry the enumerator's
// number instead, so reordering RequestKind changes what they say.
#define KIND(Name) ENUM_NAME(RequestKind, Name)
ENUM_NAMES(RequestKind, KIND(SocialLogin), KIND(DeviceLogin), KIND(LinkSocial), KIND(UnlinkSocial), KIND(TitleData), KIND(Catalogue), KIND(UserData),
    KIND(Currencies), KIND(CurrenciesAndInventory), KIND(SavePrivateData), KIND(SavePublicData), KIND(SaveStatistics), KIND(Leaderboard),
    KIND(ServerScript), KIND(ServerTime), KIND(StoreListing), KIND(ListedPlayer), KIND(OwnPlace));
#undef KIND

namespace
{
std::string CallId(RequestKind kind, int index) { return fmt::format("{} {}", NameOf(kind), index); }
}

// Takes the lowest free index of the kind: with 0 and 2 running, the next gets 1. `extraSeconds`
// moves the start ahead, so 10 of them make a timeout of 300 last 310.
int PlayFabWatchdog::StartTimer(RequestKind kind, double extraSeconds)
{
    const auto isUsed = [&](int index) {
        return std::ranges::any_of(m_timers, [&](const Timer& timer) { return timer.kind == kind && timer.index == index; });
    };
    int index = 0;
    while (isUsed(index))
        ++index;
    // By the monotonic clock: neither the first server time nor a changed date makes a request old.
    m_timers.push_back({kind, index, Time::SinceStartup() + extraSeconds});
    EventManager::Networking::OnNetworkCallStarted(CallId(kind, index), Time::UniversalNow());
    return index;
}

// Stopping a timer that isn't running does nothing and sends no event.
void PlayFabWatchdog::StopTimer(RequestKind kind, int index)
{
    if (std::erase_if(m_timers, [&](const Timer& timer) { return timer.kind == kind && timer.index == index; }) > 0)
        EventManager::Networking::OnNetworkCallFinished(CallId(kind, index), Time::UniversalNow());
}

void PlayFabWatchdog::Watch()
{
    // The lost timer stays in the list and is found again at each call; m_failed keeps that from
    // having any effect.
    const auto lost = std::ranges::find_if(m_timers, [this](const Timer& timer) { return Time::SinceStartup() - timer.startedAt >= m_timeout; });
    if (lost != m_timers.end())
        TriggerTimeout(lost->kind, lost->index);
}

void PlayFabWatchdog::SetPaused(bool paused)
{
    const double now = Time::SinceStartup();
    // Moves each start by the length of the rest: paused at 100 and resumed at 160, a timer from
    // 90 now counts from 150 and is still 10 seconds old. A resume needs a pause before it, since
    // m_pausedAt is set by both.
    if (!paused)
        for (Timer& timer : m_timers)
            timer.startedAt += now - m_pausedAt;
    m_pausedAt = now;
}

void PlayFabWatchdog::TriggerTimeout(RequestKind kind, int index, const std::string& reason)
{
    if (std::exchange(m_failed, true))
        return;
    SaveController::LockSave("timer timeout");
    AdPop::Hide();
    AnalyticSystem::ReportEvent("HFSG.NETWORK.WATCHDOG_TIMEOUT", "errorCode", fmt::format("{}-{}", static_cast<int>(kind), index));
    // Where no window can be shown, the game restarts as if the first button had been pressed.
    if (!Windows::canAsk())
        return HandleAlertPop("timeout", 0);
    const std::string own = "AP_NetworkFail_" + reason;
    // Only the message is looked up, so a reason with a message of its own needs a title as well.
    const std::string text = Utils::CanLocalize(own + "_Msg") ? own : "AP_NetworkFail";
    Windows::show({.id = "timeout", .title = text + "_Title",
                       .message = Utils::Localize(text + "_Msg",
                           {fmt::format("{:02}", static_cast<int>(kind)), std::to_string(index)}),
                       .buttons = {"AP_NetworkFail_Restart", "AP_Quit_Yes"}, .kinds = {PlayerAlert::AnswerKind::Does, PlayerAlert::AnswerKind::Leaves}, .harmless = PlayerAlert::noAnswer, .onClose = HandleAlertPop, .outlivesVillage = true},
        true);
}

// The numbers follow the order of `buttons` above: 0 restarts, any other quits.
void PlayFabWatchdog::HandleAlertPop(const std::string&, int button)
{
    if (button == 0)
        GameControlAccess::ResetGame();
    else
        GameRun::Quit();
}
