#pragma once
#include "persistence/BaseClientPlugin.h"
#include "persistence/PlayFabWatchdog.h"
#include "services/Billing.h"
#include "services/backend/Backend.h"

#include <deque>

struct LeaderboardEntry;
struct ServerInventoryItem;
struct StoreItemDefinition;

// The client of the backend in `services/backend`. One file a job: PlayFabLogin, PlayFabSaving,
// PlayFabScripts, PlayFabPurchases, PlayFabQueries, PlayFabSocial; what all requests share is in
// PlayFabClientPlugin.cpp.
class PlayFabClientPlugin : public BaseClientPlugin
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }
    // A purchase for real money is paid: the backend has it confirmed by the shop, and delivers it once.
    static void HandleCompletedPurchase(const Billing::Purchase& purchase, std::function<void(bool isRecorded)> done);

    // "ConfirmTransaction" takes the price of something in the village, and is answered here.
    void RunScript(const std::string& function, const Json& argument, const Asker& asker) override;

    void Update() override;
    void OnApplicationPause(bool paused) override { m_watchDog.SetPaused(paused); }

protected:
    void PreInit() override;
    void DoLoginFlow() override;
    DateTime InternalUTCTime() const override;
    void HandleSaveAllRequest(std::map<std::string, SaveValue>& data, std::map<std::string, CurrencyValue>& currencies) override;
    void HandleCloudScriptResponse(const std::string& function, const Json& result) override;

private:
    using Currencies = std::map<std::string, int>;
    using Inventory = std::vector<std::shared_ptr<ServerInventoryItem>>;

    // ---- Every request
    // Starts its timer and answers what the backend calls back. Success ends one step of the progress
    // display, if the request has any there; failure ends `stepsIfLost` and tells everybody, unless
    // `failed` sees to that.
    template <class T>
    BackendAnswer<T> Expect(RequestKind kind, int stepsIfLost, std::function<void(const T&)> done,
        std::function<void(const BackendError&, int index)> failed = {})
    {
        const int index = m_watchDog.StartTimer(kind);
        return [self = Ref<PlayFabClientPlugin>(this), kind, index, stepsIfLost, done = std::move(done), failed = std::move(failed)](
                   const BackendReply<T>& reply) {
            if (!self)
                return;
            self->m_watchDog.StopTimer(kind, index);
            if (reply)
            {
                self->progressTracker.FinishQuery(stepsIfLost > 0 ? 1 : 0);
                return done(reply.value);
            }
            self->progressTracker.FinishQuery(stepsIfLost);
            if (failed)
                failed(*reply.error, index);
            else
                self->HandleError(*reply.error, kind, index);
        };
    }
    void AddStep(const std::string& job);
    void TellDisk(const std::string& text);
    void HandleError(const BackendError& error, RequestKind kind, int index);
    // Whether play ends with this error: the backend is gone, or the game can't start without the answer.
    bool EndsPlay(const BackendError& error, RequestKind kind) const;
    void HandleServerError(const std::string& error, const std::string& message, const std::string& details);

    // ---- Logging in, and what the game needs before its first screen (PlayFabLogin.cpp)
    void HandleFacebookInitialized();
    void FacebookLogin(bool forceCreate);
    void DeviceLogin();
    void FacebookLoginError(const BackendError& error, int index);
    void LogInError(const BackendError& error, int index);
    void LoggedIn(const LoginReply& reply);
    void HandleFirstGetTime();
    void HandleTitleData(const std::map<std::string, std::string>& titleData);
    void HandleCatalogItemsStoreItems(const std::vector<CatalogueItem>& catalogue);
    void FetchStoreListings();
    void HandleUserData(const CombinedInfo& info);
    void HandleFetchCustomUserData(const std::string& prefix);

    // ---- Saving (PlayFabSaving.cpp)
    void RememberChange(const std::map<std::string, CurrencyValue>& currencies);
    void EndSave(const BackendReply<Currencies>& reply);
    void WatchSave();

    // ---- Server scripts (PlayFabScripts.cpp)
    void SendScript(const std::string& function, const Json& argument, const std::string& village, const std::function<void(const Json* reply)>& answer);
    // The backend must know what the player has earned before it is asked to take something.
    void OnceBalanceIsKnown(std::function<void(bool isKnown)> pay);
    void SaveBalance();
    void HandleBalanceSaved();
    void HandleBalanceSaveFailed();
    void HandleStartCurrency(const std::string& currency, int amount);
    void TakePrice(const std::string& currency, int amount, const Asker& asker);
    void EndSales(int count); // so many in all

    // ---- Items (PlayFabPurchases.cpp)
    void HandlePurchaseItem(std::shared_ptr<const StoreItemDefinition> item);
    void HandleConsumeItem(std::shared_ptr<ServerInventoryItem> item);
    void HandleAwardItem(std::vector<std::string>& items, const std::string& deed);
    void HandlePurchased(const std::string& function, const Json& result);
    void HandleConsumed(const Json& result);
    void HandleAwarded(const Json& result);

    // ---- What is asked at any time (PlayFabQueries.cpp)
    void HandleGetTimeRequest();
    void HandleCurrenciesRequest();
    void HandleCurrenciesAndInventoryRequest();
    // What a village keeps itself counts as 0: its own table has the balance.
    static Currencies WithoutVillageCurrencies(const CombinedInfo& info);
    void HandleLeaderboardRequest(const std::string& statistic, int position, int count);
    void HandleLeaderboardRequestCurrent(const std::string& statistic);
    void HandleUsernameSetRequest(const std::string& name);

    // ---- The social account that leads to the same player (PlayFabSocial.cpp)
    void HandleFacebookAuthenticationResult(bool success, bool triggerLink);
    void LinkSocial(bool force);
    void HandleLinked(bool saveEvenWhenLocked);
    void HandleFacebookLinkError(const BackendError& error, int index);
    void HandleFacebookAlert(bool doOverride);
    void HandlePlayfabUnlinkSuccess();

    static inline Ref<PlayFabClientPlugin> s_instance;
    PlayFabWatchdog m_watchDog;
    float m_watchDogTimer = 5;
    bool m_toldDisk = false;
    bool m_hasUserData = false; // the game can start

    DateTime m_lastServerTime;
    double m_localLastServerTime = 0; // when it came
    bool m_firstTimeGot = false;

    bool m_autoFacebookLink = false; // once the device's player is logged in
    bool doingFBLogin = false;

    struct
    {
        int number = 0;
        bool isUnderWay = false;
        double sentAt = 0;
        int sentInFrame = 0;
        std::vector<int> timers; // also of those that were given up since the last answer
    } m_save;
    // Changes of balances that the backend may have booked or not. Sent again word for word, each is
    // booked once.
    std::vector<Json> m_unconfirmedCurrencies;

    // What waits until the backend knows the balance.
    std::vector<std::function<void(bool isKnown)>> m_payments;
    int m_salesBegun = 0, m_salesEnded = 0;
    std::deque<std::function<void()>> m_prices; // of villages; each waits for the end of all sales
};
