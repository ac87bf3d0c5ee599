/*
 * Connects the backend client to the game's events and holds what its requests share: the clock,
 * the progress display and the handling of errors. PreInit subscribes the handlers; Update then
 * looks after the save on each call and after the request timers at a slower beat. A failed
 * request without a failure handler of its own ends in HandleError, which may end play or warn
 * about storage and then raises the server error event. HandleServerError listens for such errors
 * and shows a window for a ban.
 */
#include "persistence/PlayFabClientPlugin.h"

#include "engine/time/Time.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/LeaderboardEvents.h"
#include "foundation/events/SaveEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/Windows.h"

REGISTER_COMPONENT(PlayFabClientPlugin);

namespace
{
constexpr float watchInterval = 5;
// EndsPlay and HandleServerError compare the error's message with exactly this text. If the
// backend worded it differently, a ban would pass for an ordinary failure and its window would not
// open.
constexpr const char* banned = "Account banned";
}

void PlayFabClientPlugin::PreInit()
{
    // The static HandleCompletedPurchase reaches the component through this; until it is set, a
    // paid purchase is answered with false.
    s_instance = this;
    EventManager::Cloud::LeaderboardRequest.Subscribe(this, &PlayFabClientPlugin::HandleLeaderboardRequest);
    EventManager::Cloud::LeaderboardRequestCurrent.Subscribe(this, &PlayFabClientPlugin::HandleLeaderboardRequestCurrent);
    EventManager::Cloud::GetTimeRequest.Subscribe(this, &PlayFabClientPlugin::HandleGetTimeRequest);
    EventManager::Save::CustomVillageRequest.Subscribe(this, &PlayFabClientPlugin::HandleFetchCustomUserData);
    EventManager::Cloud::GameServerError.Subscribe(this, &PlayFabClientPlugin::HandleServerError);
    EventManager::Cloud::CurrencyTransactionRequest.Subscribe(this, &PlayFabClientPlugin::HandleStartCurrency);
    EventManager::Cloud::CurrenciesRequest.Subscribe(this, &PlayFabClientPlugin::HandleCurrenciesRequest);
    EventManager::Cloud::PurchaseItem.Subscribe(this, &PlayFabClientPlugin::HandlePurchaseItem);
    EventManager::Cloud::ConsumeItem.Subscribe(this, &PlayFabClientPlugin::HandleConsumeItem);
    EventManager::Cloud::AwardItem.Subscribe(this, &PlayFabClientPlugin::HandleAwardItem);
    EventManager::Cloud::CurrenciesAndServerInventoryRequest.Subscribe(this, &PlayFabClientPlugin::HandleCurrenciesAndInventoryRequest);
    EventManager::Cloud::UsernameSetRequest.Subscribe(this, &PlayFabClientPlugin::HandleUsernameSetRequest);
    EventManager::Save::CurrenciesSaved.Subscribe(this, &PlayFabClientPlugin::HandleBalanceSaved);
    EventManager::Save::CurrenciesSaveFailed.Subscribe(this, &PlayFabClientPlugin::HandleBalanceSaveFailed);
}

void PlayFabClientPlugin::Update()
{
    WatchSave();
    m_watchDogTimer -= Time::UnscaledDeltaTime();
    if (m_watchDogTimer > 0)
        return;
    // Set back to 5, not raised by 5, so an overshoot is dropped: from -0.2 the next check is due
    // after 5, not 4.8.
    m_watchDogTimer = watchInterval;
    m_watchDog.Watch();
}

DateTime PlayFabClientPlugin::InternalUTCTime() const
{
    // Server time plus the local time gone by since it came: an answer stored at 100 s and read at
    // 130 s gives that answer plus 30 s. Before the first answer the result is a default DateTime.
    return m_firstTimeGot ? m_lastServerTime.AddSeconds(Utils::realtimeSinceStartup() - m_localLastServerTime) : DateTime();
}

// ---- Progress and errors of all requests

void PlayFabClientPlugin::AddStep(const std::string& job)
{
    // Announces one more step and begins it. Expect finishes it, so the caller has to pass 1 as
    // stepsIfLost.
    progressTracker.SetupNewQueries(1);
    progressTracker.StartQuery();
    if (!job.empty())
        progressTracker.SetCurrentJob(job);
}

bool PlayFabClientPlugin::EndsPlay(const BackendError& error, RequestKind kind) const
{
    // Who opens a village or comes back from a pause waits for the answer, too.
    const bool isNeeded = kind == RequestKind::UserData || kind == RequestKind::ServerTime || (!m_hasUserData && kind != RequestKind::StoreListing);
    // Until m_hasUserData is set, a failed Currencies request ends play; later the same failure
    // does so just for ServiceUnavailable. A ban is kept out of the second test, as it has its own
    // window.
    return error.code == BackendError::ServiceUnavailable || (isNeeded && error.message != banned);
}

// Saving is tried again and again; once is enough to say so.
void PlayFabClientPlugin::TellDisk(const std::string& text)
{
    // Both texts share the flag: after AP_StorageFull, AP_StorageFailed opens no window while it
    // stays set.
    if (!std::exchange(m_toldDisk, true))
        Windows::show({.id = "storageFull", .title = text + "_Title", .message = text + "_Msg", .buttons = {"AP_Okay"}, .outlivesVillage = true}, true);
}

void PlayFabClientPlugin::HandleError(const BackendError& error, RequestKind kind, int index)
{
    if (EndsPlay(error, kind))
        m_watchDog.TriggerTimeout(RequestKind::None, index, error.name);
    else if (error.code == BackendError::StorageFull)
        TellDisk("AP_StorageFull");
    else if (error.code == BackendError::StorageFailed)
        TellDisk("AP_StorageFailed");
    // Sent also for an error that has just ended play. Kind 3, index 12 and the name StorageFull
    // give "3-12-StorageFull", so renumbering RequestKind changes what the codes mean.
    AnalyticSystem::ReportEvent("HFSG.NETWORK.PLAYFAB_ERROR", "errorCode", fmt::format("{}-{}-{}", static_cast<int>(kind), index, error.name));
    EventManager::Cloud::OnGameServerError(std::to_string(error.status) + error.statusText, error.message, error.details);
}

void PlayFabClientPlugin::HandleServerError(const std::string& error, const std::string& message, const std::string&)
{
    if (message != banned)
        return;
    Windows::show({.id = "pferror_" + error, .title = Utils::Localize("userBanTitle"), .message = Utils::Localize("userBanMessage"),
                       .buttons = {Utils::Localize("userBanButton")}, .harmless = PlayerAlert::noAnswer, .onClose = [](const std::string&, int) { Windows::askForHelp(); }, .outlivesVillage = true},
        true);
}
