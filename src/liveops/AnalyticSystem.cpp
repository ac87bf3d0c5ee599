#include "liveops/AnalyticSystem.h"

#include "engine/core/SceneObject.h"
#include "foundation/EventManager.h"
#include "foundation/GameSystem.h"
#include "persistence/GameSave.h"
#include "services/AppAnalytics.h"
#include "services/Engagement.h"

REGISTER_COMPONENT(AnalyticSystem);

void AnalyticSystem::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    EventManager::InAppPurchase::PurchaseSuccessful.Subscribe(this, &AnalyticSystem::HandleStorePurchaseCompleted);
    EventManager::Load::GameLoaded.Subscribe(this, &AnalyticSystem::HandleGameLoaded);
    EventManager::System::OnEnginePaused.Subscribe(this, &AnalyticSystem::HandlePaused);
    // Whatever is missing there, the game goes on without it.
    AppAnalytics::Get().CheckDependencies([self = Ref<AnalyticSystem>(this)](const std::string&) {
        if (self)
            self->m_initialized = true;
    });
}

// ---- Sessions: one at each start, and one at each return

void AnalyticSystem::HandleGameLoaded()
{
    if (std::exchange(m_countsSessions, true))
        return;
    if (GameSave::Sessions() == 0)
        GameSave::SetLaunchDate(GameSystem::GetRealServerDateTime());
    if (GameSave::SessionsLifetime() == 0)
        GameSave::SetFirstLaunchDate(GameSave::LaunchDate());
    GameSave::SetGameLaunch(GameSave::GameLaunch() + 1);
    GameSave::IncreaseSession();
}

void AnalyticSystem::HandlePaused(bool isPaused)
{
    if (isPaused || !m_countsSessions)
        return;
    GameSave::IncreaseSession();
    GameSave::CheckLastDayPlayed();
}

void AnalyticSystem::ReportEvent(const std::string& name, const Parameters& parameters)
{
    if (!s_instance)
        return;
    Json details = Json::Object();
    std::map<std::string, std::string> texts;
    for (const auto& [key, value] : parameters)
    {
        const std::string text = value.IsText() ? value.AsText() : value.Dump();
        details.Set(key, text);
        texts[key] = text;
    }
    AppAnalytics::Get().Event(name, details);
    EventManager::System::EventTriggered.Raise(name, texts);
}

void AnalyticSystem::ReportEvent(const std::string& name, const std::string& parameter, const Json& value)
{
    ReportEvent(name, Parameters{{parameter, value}});
}

void AnalyticSystem::ReportUserData(const std::string& property, const std::string& value)
{
    if (s_instance)
        AppAnalytics::Get().SetUserProperty(property, value);
}

void AnalyticSystem::UpdateUserProperties(const std::map<std::string, std::string>& properties)
{
    if (!IsInitialized() || properties.empty())
        return;
    Engagement::Get().UpdateUser({properties.begin(), properties.end()});
}

void AnalyticSystem::VirtualCurrencyGiven(const std::string& currency, int amount)
{
    if (s_instance && amount > 0)
        Engagement::Get().CurrencyGiven(currency, amount);
}

void AnalyticSystem::VirtualCurrencyPurchase(const std::string& item, const std::string& currency, int cost, int quantity)
{
    if (s_instance && !GameSave::UserIsTester())
        Engagement::Get().VirtualPurchase(item, currency, cost, quantity);
}
