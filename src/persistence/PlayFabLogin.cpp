// Logging in, and what the game needs before its first screen. Each request follows the answer to the
// one before; a failure ends the chain.
#include "data/DataStorage.h"
#include "engine/app/Preferences.h"
#include "foundation/DebugTool.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/SaveEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/events/SocialEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/FacebookController.h"
#include "persistence/PlayFabClientPlugin.h"
#include "persistence/SaveValue.h"
#include "persistence/Windows.h"
#include "services/Device.h"
#include "services/SocialNetwork.h"
#include "store/StoreCatalogue.h"

namespace
{
constexpr const char* firstIdentity = "storedID";
constexpr const char* storeIds[] = {"LavaStone", "Pets", "TechPoints", "Totems"};

// If two records have the same key, the later one wins.
SaveData ToSaveData(const std::vector<UserDataRecord>& records)
{
    SaveData data;
    for (const UserDataRecord& record : records)
        data[record.key] = SaveValue(record.value, record.isPublic);
    return data;
}
}

// The chain runs from here to HandleFacebookInitialized, one of the two logins, LoggedIn, the
// request for the time, HandleFirstGetTime, HandleTitleData, HandleCatalogItemsStoreItems and at
// last HandleUserData.
void PlayFabClientPlugin::DoLoginFlow()
{
    // Both subscriptions come before Initialize(), so an initialization that ends within that call
    // still reaches its handler.
    EventManager::Facebook::FacebookAuthenticationResult.Subscribe(this, &PlayFabClientPlugin::HandleFacebookAuthenticationResult);
    EventManager::Facebook::FacebookInitialized.Subscribe(this, &PlayFabClientPlugin::HandleFacebookInitialized);
    progressTracker.SetupNewQueries(5);
    progressTracker.StartQuery();
    // If the network is ready already or there is no FacebookController, the handler is called
    // directly instead of waiting for the event; otherwise the login might never begin.
    if (SocialNetwork::Get().IsInitialized() || !FacebookController::Exists())
        HandleFacebookInitialized();
    else
        FacebookController::Initialize();
}

void PlayFabClientPlugin::HandleFacebookInitialized()
{
    // Makes this run once for a login flow. A second event would finish a step that was never
    // begun and start another login.
    EventManager::Facebook::FacebookInitialized.Unsubscribe(this, &PlayFabClientPlugin::HandleFacebookInitialized);
    progressTracker.FinishQuery();
    if (FacebookController::LoggedIn())
        FacebookLogin(false);
    else
        DeviceLogin();
}

void PlayFabClientPlugin::FacebookLogin(bool forceCreate)
{
    // Sets the flag and tests its old value in one go. While a social login is pending, a further
    // call is just logged and its forceCreate is lost. Both answers clear the flag before they do
    // anything else, so what follows them can log in again.
    if (std::exchange(doingFBLogin, true))
        return DebugTool::Log("Already trying to login with fb, forceCreate: {}", forceCreate ? "True" : "False");
    DebugTool::Log("Login with fb forceCreate: {}", forceCreate ? "True" : "False");
    progressTracker.StartQuery();
    progressTracker.SetCurrentJob("Loading_ServerData");
    // Failure closes 1 step here but 5 in DeviceLogin: after a failed social login the device
    // login may still carry the chain on, while after a failed device login nothing follows.
    Backend::Get().LoginWithSocial(SocialNetwork::Get().AccessToken(), forceCreate,
        Expect<LoginReply>(
            RequestKind::SocialLogin, 1,
            [this](const LoginReply& reply) {
                doingFBLogin = false;
                LoggedIn(reply);
            },
            [this](const BackendError& error, int index) {
                doingFBLogin = false;
                FacebookLoginError(error, index);
            }));
}

void PlayFabClientPlugin::DeviceLogin()
{
    progressTracker.StartQuery();
    progressTracker.SetCurrentJob("Loading_ServerData");
    // Without a secret no request is sent and no Expect closes the steps, so all five are finished
    // by hand. The error is made up here, with index 0 because no timer was started. As
    // m_hasUserData is still false during the first login, EndsPlay says yes and LogInError
    // triggers the timeout.
    if (Device::Secret().empty())
        return progressTracker.FinishQuery(5), LogInError({.code = BackendError::StorageFull, .name = "StorageFull"}, 0);
    Backend::Get().LoginWithDevice(
        {.deviceSecret = Device::Secret(), .system = Device::System(), .model = Device::Model(), .isOnlyPlayer = true},
        Expect<LoginReply>(
            RequestKind::DeviceLogin, 5, [this](const LoginReply& reply) { LoggedIn(reply); },
            [this](const BackendError& error, int index) { LogInError(error, index); }));
}

// A social account that leads to no player yet gets linked to the device's one.
void PlayFabClientPlugin::FacebookLoginError(const BackendError& error, int index)
{
    SetLoggedIn(false);
    // Only a missing account leads on to the device login. With another error the game doesn't
    // fall back on the device's player.
    if (error.code != BackendError::AccountNotFound)
        return m_watchDog.TriggerTimeout(RequestKind::SocialLogin, index, error.name);
    m_autoFacebookLink = true;
    // The failed social login has used up a step, so the device login needs one more.
    progressTracker.SetupNewQueries(1);
    DeviceLogin();
}

void PlayFabClientPlugin::LogInError(const BackendError& error, int index)
{
    // For a banned player EndsPlay is false during login, so there is no timeout, but the event
    // below still carries the message.
    if (EndsPlay(error, RequestKind::DeviceLogin))
        m_watchDog.TriggerTimeout(RequestKind::DeviceLogin, index, error.name);
    SetLoggedIn(false);
    m_autoFacebookLink = false;
    EventManager::Cloud::OnGameServerError(std::to_string(error.status) + error.statusText, error.message, error.details);
}

void PlayFabClientPlugin::LoggedIn(const LoginReply& reply)
{
    // The state and the player id are set before the events below, so their subscribers find them
    // in place. HandleLeaderboardRequestCurrent later looks for its own row by this id.
    SetLoggedIn(true);
    SetUUID(reply.playerId);
    // Written just while it is empty, so the id of the first login stays even if a later one leads
    // to another player.
    if (Preferences::GetText(firstIdentity).empty())
    {
        Preferences::SetText(firstIdentity, reply.playerId);
        Preferences::Write();
    }
    // Three cases: no restoredFrom tells nothing, one without a date tells of a loss, and one with
    // a date names that date.
    if (reply.restoredFrom && !reply.restoredFrom->IsSet())
        Windows::Tell("restored", "AP_Lost_Title", "AP_Lost_Msg");
    else if (reply.restoredFrom)
        Windows::Tell("restored", "AP_Restored_Title", Utils::Localize("AP_Restored_Msg", {reply.restoredFrom->Format("ddd, MMM dd yyy")}));
    EventManager::Game::OnGameClientInitiated();
    EventManager::Cloud::OnGameServerLoggedIn(reply.playerId, reply.displayName);
    // Carries the chain on: HandleGetTimeRequest asks for the time, and its first answer calls
    // HandleFirstGetTime.
    EventManager::Cloud::OnGetTimeRequest();
    if (m_autoFacebookLink && FacebookController::LoggedIn())
    {
        // Cleared before the call, so the next login doesn't link again. If Facebook is not logged
        // in at this point, the flag stays set.
        m_autoFacebookLink = false;
        HandleFacebookAuthenticationResult(true, true);
    }
}

// ---- What is the same for everybody

void PlayFabClientPlugin::HandleFirstGetTime()
{
    progressTracker.StartQuery();
    progressTracker.SetCurrentJob("Loading_GameData");
    // A failure closes four steps at once, because the requests that would have followed are not
    // sent.
    Backend::Get().GetTitleData(Expect<std::map<std::string, std::string>>(
        RequestKind::TitleData, 4, [this](const std::map<std::string, std::string>& data) { HandleTitleData(data); }));
}

void PlayFabClientPlugin::HandleTitleData(const std::map<std::string, std::string>& titleData)
{
    // The event gets a copy, so the reply stays as it came whatever subscribers do.
    auto values = titleData;
    EventManager::Cloud::OnCustomTitleData(values);
    progressTracker.StartQuery();
    progressTracker.SetCurrentJob("Loading_ItemData");
    Backend::Get().GetCatalogue("Items",
        Expect<std::vector<CatalogueItem>>(
            RequestKind::Catalogue, 3, [this](const std::vector<CatalogueItem>& catalogue) { HandleCatalogItemsStoreItems(catalogue); }));
}

void PlayFabClientPlugin::HandleCatalogItemsStoreItems(const std::vector<CatalogueItem>& catalogue)
{
    // The catalogue is filled before the player's data is requested, so HandleUserData can tell
    // the inventory with the items known.
    for (const CatalogueItem& item : catalogue)
        StoreCatalogue::Add(item);
    progressTracker.StartQuery();
    progressTracker.SetCurrentJob("Loading_UserData");
    Backend::Get().GetCombinedInfo({.userData = true, .inventory = true, .currencies = true, .statistics = true},
        Expect<CombinedInfo>(RequestKind::UserData, 1, [this](const CombinedInfo& info) { HandleUserData(info); }));
    // Doesn't wait for the user data; the answers may come in any order. A failed listing ends
    // play just for ServiceUnavailable.
    FetchStoreListings();
}

void PlayFabClientPlugin::FetchStoreListings()
{
    // One step for each id, four at present; each answer closes one. The number follows the array
    // when an id is added.
    progressTracker.StartQuery(static_cast<int>(std::size(storeIds)));
    for (const char* id : storeIds)
        Backend::Get().GetStore(id, Expect<StoreListing>(RequestKind::StoreListing, 1, [](const StoreListing& listing) {
            DebugTool::LogWarning("Fetched store list {} {}", listing.storeId, listing.metadata.Dump());
            // Metadata may be an object or a text that holds one. If neither gives an object, the
            // listing is passed over and no tab is updated.
            const Json metadata = listing.metadata.IsText() ? Json::TryParse(listing.metadata.AsText()) : listing.metadata;
            if (metadata.IsObject())
                DataStorage::UpdateStoreItems(metadata["tab"].AsText(), listing.items);
        }));
}

// ---- The player's own state

void PlayFabClientPlugin::HandleUserData(const CombinedInfo& info)
{
    progressTracker.SetCurrentJob("Loading_Loaded");
    m_hasUserData = true;
    SaveData data = ToSaveData(info.userData);
    // Statistics come second and replace a user data record of the same name.
    for (const auto& [name, value] : info.statistics)
        data[name] = SaveValue::Of(value, true, true);
    StoreCatalogue::TellInventory(info.inventory);

    // A player counts as new with neither user data nor statistics; a single statistic makes him
    // an old one. This is settled before the data goes to the upgrade event.
    const bool isNew = data.empty();
    // An empty save starts at the current SaveVersion and needs no upgrade. One with data but no
    // "saveVersion" counts as 0, and one that holds 7 gives 7.
    int version = isNew ? DataStorage::SaveVersion : 0;
    if (const auto stored = data.find("saveVersion"); stored != data.end())
        version = stored->second.GetInt();
    Currencies currencies = WithoutVillageCurrencies(info);
    EventManager::Save::OnUpgradeGameSaveRequest(version, data, currencies);
    EventManager::Cloud::OnCurrenciesResponse(currencies);
    if (isNew)
    {
        AnalyticSystem::ReportUserData("installVersion", DataStorage::VersionString());
        AnalyticSystem::ReportEvent("HFSG.GAME.FIRST_LAUNCH");
    }
}

void PlayFabClientPlugin::HandleFetchCustomUserData(const std::string& prefix)
{
    AddStep("");
    Backend::Get().GetCombinedInfo({.userData = true, .currencies = true},
        Expect<CombinedInfo>(RequestKind::UserData, 1, [this, prefix](const CombinedInfo& info) {
            progressTracker.SetCurrentJob("Loading_Loaded");
            SaveData data = ToSaveData(info.userData);
            Currencies currencies = info.currencies;
            EventManager::Save::OnCustomVillageLoaded(prefix, data, currencies);
        }));
}
