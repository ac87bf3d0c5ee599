/*
 * Signs the player in to Facebook and out again, fetches first name and currency, and shares
 * posts; the rest of the game hears of it through events. The static functions work on the one
 * instance that Awake registers. Login, LoginPublish and Post hold off a restart while the network
 * is busy, and their callbacks allow it again. Initialize has to come first, as logging in or out
 * does nothing until the network is initialized.
 */
#include "persistence/FacebookController.h"

#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "foundation/DebugTool.h"
#include "foundation/events/SocialEvents.h"
#include "foundation/events/StoreEvents.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/Windows.h"

REGISTER_COMPONENT(FacebookController);

void FacebookController::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    EventManager::Store::StoreCurrenciesRequest.Subscribe(this, &FacebookController::HandleCurrenciesRequest);
}

// Turns a member function into a callback. The Ref tells whether the controller still exists, so
// an answer that comes too late is dropped instead of reaching a destroyed object.
SocialNetwork::Answer FacebookController::AnswerTo(void (FacebookController::*operation)(const SocialNetwork::Result&))
{
    return [self = Ref<FacebookController>(this), operation](const SocialNetwork::Result& result) {
        if (self)
            (self.Get()->*operation)(result);
    };
}

// ---- Start

void FacebookController::Initialize()
{
    if (s_instance)
        SocialNetwork::Get().Initialize([self = s_instance] {
            if (self)
                self->HandleInit();
        });
}

void FacebookController::HandleInit()
{
    EventManager::Facebook::OnFacebookInitialized();
    SocialNetwork::Get().Activate();
    // A session that already exists is announced like a new login. The first argument says whether
    // the player is logged in, the second whether the action went through: cancelling sends false,
    // false and logging out false, true.
    if (LoggedIn())
        EventManager::Facebook::OnFacebookAuthenticationResult(true, true);
}

void FacebookController::OnApplicationPause(bool paused)
{
    // Activates again on return to the game. Before initialization this is skipped, because
    // HandleInit does it then.
    if (!paused && SocialNetwork::Get().IsInitialized())
        SocialNetwork::Get().Activate();
}

// ---- Logging in and out

namespace
{
// Callers log before their own checks, so refused attempts show up too. "FB login True False"
// means initialized but not logged in.
void LogState(const char* action)
{
    const auto word = [](bool value) { return value ? "True" : "False"; };
    DebugTool::Log("FB {} {} {}", action, word(SocialNetwork::Get().IsInitialized()), word(SocialNetwork::Get().IsLoggedIn()));
}
}

void FacebookController::Login()
{
    LogState("login");
    if (!s_instance || !SocialNetwork::Get().IsInitialized() || LoggedIn())
        return;
    VillageInPlay::LockRestart();
    SocialNetwork::Get().LoginToRead({"public_profile", "email"}, s_instance->AnswerTo(&FacebookController::HandleLoginResult));
}

void FacebookController::HandleLoginResult(const SocialNetwork::Result& result)
{
    // Comes before every return, so an error or a cancelled login releases the restart as well.
    VillageInPlay::UnlockRestart();
    if (!result.error.empty())
    {
        // The text goes in as an argument, since braces in it would otherwise be read as
        // placeholders.
        DebugTool::LogError("{}", result.error);
        Windows::hide("");
        Windows::Tell("facebookError", "AP_Facebook_Error_Title", Utils::Localize("AP_Facebook_Error_Msg", {result.error}));
        return;
    }
    if (result.cancelled)
        return EventManager::Facebook::OnFacebookAuthenticationResult(false, false);
    // An empty answer returns before the exchange and leaves the flag alone, so a later login can
    // still start the queries.
    if (result.raw.empty() || std::exchange(m_nameGot, true))
        return;
    SocialNetwork::Get().Query("me?fields=first_name", AnswerTo(&FacebookController::UserCallBack));
    EventManager::Facebook::OnFacebookAuthenticationResult(true, true);
    SocialNetwork::Get().Query("me?fields=currency", AnswerTo(&FacebookController::HandleCurrencyResponse));
}

void FacebookController::UserCallBack(const SocialNetwork::Result& result)
{
    VillageInPlay::UnlockRestart();
    // A failed query gives an empty Json: the name known so far stays, and the event goes out all
    // the same.
    const Json answer = result.error.empty() ? Json::TryParse(result.raw) : Json();
    if (answer.Has("first_name"))
        m_userName = answer["first_name"].AsText();
    EventManager::Facebook::OnFacebookNameResult(answer["first_name"].AsText());
}

void FacebookController::LoginPublish()
{
    LogState("publish login");
    if (!s_instance || !SocialNetwork::Get().IsInitialized())
        return;
    VillageInPlay::LockRestart();
    // Needs nothing from the controller, so this callback skips AnswerTo and unlocks even if the
    // controller has gone.
    SocialNetwork::Get().LoginToPublish({"publish_actions"}, [](const SocialNetwork::Result&) { VillageInPlay::UnlockRestart(); });
}

void FacebookController::Logout()
{
    LogState("logout");
    if (!s_instance || !SocialNetwork::Get().IsInitialized() || !LoggedIn())
        return;
    SocialNetwork::Get().Logout();
    EventManager::Facebook::OnFacebookAuthenticationResult(false, true);
}

// ---- The player's currency

void FacebookController::HandleCurrencyResponse(const SocialNetwork::Result& result)
{
    // An error, or an answer without a currency object, leaves the earlier values in place.
    if (!result.error.empty())
        return DebugTool::Log("Couldn't get currency information! {}", result.error);
    const Json answer = Json::TryParse(result.raw);
    const Json& currency = answer["currency"];
    if (!currency.IsObject())
        return;
    m_currencyOffset = currency["currency_offset"].AsInt();
    m_usdExchange = currency["usd_exchange"].AsFloat();
    m_usdInverseExchange = currency["usd_exchange_inverse"].AsFloat();
    m_userCurrency = currency["user_currency"].AsText();
}

void FacebookController::HandleCurrenciesRequest()
{
    // Answers at once from the stored values and starts no query.
    EventManager::Store::OnStoreCurrenciesResponse(m_currencyOffset, m_usdExchange, m_usdInverseExchange, m_userCurrency);
}

// ---- Sharing

void FacebookController::Post(const std::string& name, const std::string& /*caption*/, const std::string& description,
    const std::string& photoURL, const std::string& source)
{
    if (!s_instance)
        return;
    VillageInPlay::LockRestart();
    const std::string page = Json::TryParse(Assets::Read("links.json").value_or(""))["socialPage"].AsText();
    // The user's name is put directly in front of the description, which therefore has to bring
    // its own space.
    SocialNetwork::Get().Share({.address = page, .title = name, .description = s_instance->m_userName + description, .picture = photoURL},
        s_instance->AnswerTo(&FacebookController::FacebookPostCallback));
    // Doesn't wait for the result, so it reports that a share was started, not that it succeeded.
    EventManager::Facebook::OnFacebookUserShared(source);
}

void FacebookController::FacebookPostCallback(const SocialNetwork::Result& result)
{
    // Released first, because LoginPublish below takes the lock again for its own request. The
    // failed post is not repeated afterwards.
    VillageInPlay::UnlockRestart();
    if (result.error.empty())
        return;
    DebugTool::Log("{}", result.error);
    // It lacks the right to publish.
    if (result.error.find("200") != std::string::npos || result.error.find("403") != std::string::npos)
        LoginPublish();
}
