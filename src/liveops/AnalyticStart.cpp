// How the outside services come up, one after the other and while the game loads, and the sessions that are
// counted meanwhile. Whatever is missing, the game goes on without it.
#include "data/DataStorage.h"
#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/PuzzleEvents.h"
#include "foundation/events/SceneEvents.h"
#include "foundation/events/SocialEvents.h"
#include "foundation/events/StoreEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/SceneLoadControl.h"
#include "foundation/TransitionScreen.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "liveops/MessageActions.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveVillages.h"
#include "screen/MenuController.h"
#include "services/AppAnalytics.h"
#include "services/Attribution.h"
#include "services/CrashReports.h"
#include "services/PushMessages.h"
#include "services/RemoteSettings.h"

namespace
{
// What the makers' statistics guess of a player.
const struct
{
    const char* flag;
    const char* once;
    const char* event;
} guesses[] = {{"likely_to_churn", "LikelyToChurn", "HFSG.FBAI.LIKELY_TO_CHURN"},
    {"likely_non_paying", "LikelyNonPaying", "HFSG.FBAI.LIKELY_NON_PAYING"}};
}

void AnalyticSystem::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    EventManager::Load::UserLoaded.Subscribe(this, &AnalyticSystem::HandleUserLoaded);
    EventManager::Load::GameLoaded.Subscribe(this, &AnalyticSystem::HandleGameLoaded);
}

bool AnalyticSystem::IsInitialized()
{
    constexpr double patience = 2; // seconds; a service that never answers keeps nobody from playing
    const AnalyticSystem* self = s_instance.Get();
    return self && self->m_userLoaded
        && (self->m_identified || self->m_failed || Time::UnscaledRunning() - self->m_userLoadedAt > patience);
}

void AnalyticSystem::HandleUserLoaded()
{
    if (std::exchange(m_userLoaded, true))
        return CheckFlags(); // logged in anew
    m_userLoadedAt = Time::UnscaledRunning();
    AppAnalytics::Get().CheckDependencies([self = Ref<AnalyticSystem>(this)](const std::string& status) {
        if (!self)
            return;
        self->m_available = status.empty();
        self->m_failed = !status.empty();
        if (self->m_failed)
            Log::Error("There are no analytics: {}", status);
    });
    EventManager::Facebook::FacebookAuthenticationResult.Subscribe(this, &AnalyticSystem::HandleAuthentication);
    EventManager::System::OnEnginePaused.Subscribe(this, &AnalyticSystem::HandlePaused);
    EventManager::InAppPurchase::PurchaseSuccessful.Subscribe(this, &AnalyticSystem::HandleStorePurchaseCompleted);
    EventManager::Cloud::ItemsPurchased.Subscribe(this, &AnalyticSystem::HandleItemsPurchased);
    EventManager::Cloud::CurrenciesResponse.Subscribe(this, &AnalyticSystem::HandleBalances);
    EventManager::Game::PuzzleUpdated.Subscribe(this, &AnalyticSystem::HandlePuzzleStep);
    EventManager::Game::PuzzleFinished.Subscribe(this, &AnalyticSystem::HandlePuzzleFinished);
    EventManager::Game::GameReady.Subscribe(this, &AnalyticSystem::CheckFlags);
    EventManager::Game::VillagersMaxUpdated.Subscribe(this, &AnalyticSystem::HandleRoomChanged);
    ReportEvent("HFSG.MAINMENU.GAME_READY");
    CountLaunch();
}

void AnalyticSystem::HandleAuthentication(bool success, bool)
{
    if (success)
        ReportEvent("HFSG.SOCIAL.FACEBOOK_LOGIN");
}

// A crash report says whose village it was.
void AnalyticSystem::HandleGameLoaded()
{
    CrashReports::Get().SetUser(GameSave::UUID());
    CrashReports::Get().SetKey("version", DataStorage::VersionString());
}

// ---- Sessions: one at each start, and one at each return

void AnalyticSystem::CountLaunch()
{
    if (GameSave::Sessions() == 0)
        GameSave::SetLaunchDate(GameSystem::GetRealServerDateTime());
    if (GameSave::SessionsLifetime() == 0)
        GameSave::SetFirstLaunchDate(GameSave::LaunchDate());
    GameSave::SetGameLaunch(GameSave::GameLaunch() + 1);
    GameSave::IncreaseSession();
    // Who closes the window every evening plays on as many days as who only minimises it.
    GameSave::CheckLastDayPlayed();
}

void AnalyticSystem::HandlePaused(bool isPaused)
{
    if (isPaused)
        return DescribePlayer();
    GameSave::IncreaseSession();
    GameSave::CheckLastDayPlayed();
}

// ---- Services

void AnalyticSystem::Update()
{
    if (m_available && !m_started)
        StartServices();
    if (m_started && !m_identified && !m_identifying && Engagement::Get().IsInitialised())
        Identify();
    if (m_started && !m_delayed.empty())
        ReportDelayed();
}

void AnalyticSystem::StartServices()
{
    m_started = true;
    CrashReports::Get().SetCollecting(true);
    m_messages = std::make_shared<MessageActions>();
    Engagement::Get().SetMessageListener(m_messages);
    Engagement::Get().Start(DataStorage::VersionString());
    Attribution::Get().Start(GameSave::UUID());
    // The token lets anybody write to this device, so nobody gets to read it.
    PushMessages::Get().Listen([](const std::string&) { Log::Info("Messages can reach this device"); },
        [](const std::string& sender) { Log::Info("A message came from {}", sender); });
    std::map<std::string, bool> defaults;
    for (const auto& guess : guesses)
        defaults[guess.flag] = false;
    RemoteSettings::Get().SetFlagDefaults(defaults);
    RemoteSettings::Get().FetchFlags([self = Ref<AnalyticSystem>(this)] {
        if (!self)
            return;
        self->m_flagsFetched = true;
        self->CheckFlags();
    });
}

void AnalyticSystem::Identify()
{
    m_identifying = true;
    Engagement::Get().Identify(GameSave::UUID(), [self = Ref<AnalyticSystem>(this)](int code, const std::string& message) {
        if (!self)
            return;
        self->m_identifying = false;
        self->m_identified = code == 0;
        self->m_failed = code != 0; // it is asked again, but nobody waits for it
        if (code != 0)
            DebugTool::LogError("code {} msg\n{}", code, message);
    });
}

void AnalyticSystem::CheckFlags()
{
    // The fetch ends with this, and so does the opening of a village, which remembers what was told.
    if (!m_flagsFetched || !GameSave::CurrentVillage())
        return;
    for (const auto& guess : guesses)
        if (!GameSave::HasTriggeredOnce(guess.once) && RemoteSettings::Get().GetFlag(guess.flag))
        {
            ReportUserData(guess.flag, "true");
            ReportEvent(guess.event);
            GameSave::TriggerOnce(guess.once);
        }
}

// One a frame, and only while the player looks at the village.
void AnalyticSystem::ReportDelayed()
{
    if (!VillageInPlay::HasState(GameState::Normal) || VillageInPlay::simulating || MenuController::IsShowing() || TransitionScreen::IsActive()
        || SceneLoadControl::IsActive())
        return;
    const std::string name = m_delayed.front();
    m_delayed.erase(m_delayed.begin());
    ReportEvent(name);
}
