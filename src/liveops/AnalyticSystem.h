#pragma once
#include "engine/core/Component.h"
#include "engine/data/Json.h"
#include "services/Engagement.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class MessageActions;
struct ServerInventoryItem;

// Tells the outside services what happens in the game, and counts the player's sessions. Names are "HFSG.", an
// area and an event; EventCatalogue lists them.
//
// AnalyticSystem.cpp reports, AnalyticStart.cpp brings the services up, AnalyticPurchases.cpp and
// AnalyticProgress.cpp turn what the event hub tells into reports.
class AnalyticSystem : public Component
{
public:
    using Parameters = std::vector<Json::Member>;

    static bool Exists() { return static_cast<bool>(s_instance); }
    // The services know the player, or there is no use in waiting for them any longer.
    static bool IsInitialized();
    static bool ServicesChecked() { return s_instance && (s_instance->m_available || s_instance->m_failed); }
    static bool FlagsFetched() { return s_instance && s_instance->m_flagsFetched; }

    static void ReportEvent(const std::string& name, const Parameters& parameters = {});
    static void ReportEvent(const std::string& name, const std::string& parameter, const Json& value);
    static void DelayedEvent(const std::string& name); // once the player can look at the village
    // What is told before the services are up is lost.
    static void ReportUserData(const std::string& property, const std::string& value);
    static void UpdateUserProperties(const TextParameters& properties);
    static void VirtualCurrencyGiven(const std::string& currency, int amount);
    static void VirtualCurrencyPurchase(const std::string& item, const std::string& currency, int cost, int quantity);

    void Awake() override;
    void Update() override;

private:
    void HandleUserLoaded();
    void HandleGameLoaded();
    void HandleAuthentication(bool success, bool cancelled);
    void HandlePaused(bool isPaused);
    void CountLaunch();
    void StartServices();
    void Identify();
    void CheckFlags();
    void ReportDelayed();

    void HandleStorePurchaseCompleted(const std::string& productId, const std::string& data, const std::string& signature);
    void HandleItemsPurchased(std::vector<std::shared_ptr<ServerInventoryItem>>& items);
    void HandleBalances(std::map<std::string, int>& balances);
    void HandlePuzzleStep(const std::string& puzzleId, int step);
    void HandlePuzzleFinished(const std::string& puzzleId);
    void HandleRoomChanged();
    void DescribePlayer();

    static inline Ref<AnalyticSystem> s_instance;
    bool m_userLoaded = false;
    double m_userLoadedAt = 0;
    bool m_available = false; // what the services need is there
    bool m_failed = false;    // it isn't
    bool m_started = false;
    bool m_identifying = false, m_identified = false;
    bool m_flagsFetched = false;
    std::vector<std::string> m_delayed;
    std::shared_ptr<MessageActions> m_messages;
};
