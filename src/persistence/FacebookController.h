#pragma once
#include "engine/core/Component.h"
#include "services/SocialNetwork.h"

// The player's account with a social network: logging in and out, the first name there, the local
// currency, and sharing. What becomes of each is told by events of the hub.
class FacebookController : public Component
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }
    static bool LoggedIn() { return SocialNetwork::Get().IsLoggedIn(); }
    static std::string UserName() { return s_instance ? s_instance->m_userName : ""; }
    static bool NameGot() { return s_instance && s_instance->m_nameGot; }

    static void Initialize();
    static void Login();
    static void LoginPublish();
    static void Logout();
    static void Post(const std::string& name, const std::string& caption, const std::string& description, const std::string& photoURL,
        const std::string& source);

    void Awake() override;
    void OnApplicationPause(bool paused) override;

private:
    void HandleInit();
    void HandleLoginResult(const SocialNetwork::Result& result);
    void UserCallBack(const SocialNetwork::Result& result);
    void HandleCurrencyResponse(const SocialNetwork::Result& result);
    void HandleCurrenciesRequest();
    void FacebookPostCallback(const SocialNetwork::Result& result);
    SocialNetwork::Answer AnswerTo(void (FacebookController::*operation)(const SocialNetwork::Result&));

    static inline Ref<FacebookController> s_instance;
    bool m_nameGot = false; // name and currency are asked for once a run
    std::string m_userName;
    int m_currencyOffset = 100; // pieces of one unit of the player's currency
    float m_usdExchange = 1;
    float m_usdInverseExchange = 1;
    std::string m_userCurrency = "USD";
};
