#pragma once
#include "engine/core/Component.h"
#include "engine/data/Json.h"

#include <map>
#include <string>
#include <vector>

// Tells the analytics services what happens in the game. Names are "HFSG.", an area and an event.
class AnalyticSystem : public Component
{
public:
    using Parameters = std::vector<Json::Member>;

    static bool Exists() { return static_cast<bool>(s_instance); }
    static bool IsInitialized() { return s_instance && s_instance->m_initialized; }

    static void ReportEvent(const std::string& name, const Parameters& parameters = {});
    static void ReportEvent(const std::string& name, const std::string& parameter, const Json& value);
    static void ReportUserData(const std::string& property, const std::string& value);
    static void UpdateUserProperties(const std::map<std::string, std::string>& properties);
    static void VirtualCurrencyGiven(const std::string& currency, int amount);
    static void VirtualCurrencyPurchase(const std::string& item, const std::string& currency, int cost, int quantity);

    void Awake() override;

private:
    void HandleStorePurchaseCompleted(const std::string& productId, const std::string& data, const std::string& signature);

    void HandleGameLoaded();
    void HandlePaused(bool isPaused);

    static inline Ref<AnalyticSystem> s_instance;
    bool m_initialized = false;
    bool m_countsSessions = false; // the player is known
};
