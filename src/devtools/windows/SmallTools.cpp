/*
 * Small independent windows for developers: choosing the language, sending link codes to the
 * backend, watching the loading and the network calls, and opening many menus in a row. Most draw
 * straight from the game's current state and keep little themselves. The network tracker is the
 * exception: it gathers calls from events, pairing start and end by their id, and its lists grow
 * whether or not it is drawn.
 */
#include "devtools/windows/SmallTools.h"

#include "buildings/CraftingMenu.h"
#include "devtools/toolkit/Controls.h"
#include "devtools/windows/CheatsMain.h"
#include "engine/core/Log.h"
#include "engine/text/Localisation.h"
#include "foundation/AssetBundleManager.h"
#include "foundation/DebugTool.h"
#include "foundation/events/NetworkEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/LoadingControl.h"
#include "foundation/ProgressTracking.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/BackendRequest.h"
#include "screen/LemurCraftingElementMenu.h"
#include "screen/NewCraftingElementMenu.h"
#include "villagers/MausoleumMenu.h"

REGISTER_COMPONENT(LanguagePicker);
REGISTER_COMPONENT(Deeplinker);
REGISTER_COMPONENT(SwrveDeepLinkTest);
REGISTER_COMPONENT(CloudScriptTesting);
REGISTER_COMPONENT(DebugLoadingWindow);
REGISTER_COMPONENT(NetworkTracker);
REGISTER_COMPONENT(MultiPopTest);

// ---- Language

void LanguagePicker::DrawContent()
{
    const std::vector<std::string> languages = Localisation::Languages();
    // The place in the list, which the options below keep, so that one index serves both. A
    // language that isn't listed gives the place after the last.
    int current = static_cast<int>(std::find(languages.begin(), languages.end(), Localisation::Language()) - languages.begin());
    std::vector<std::string> options;
    for (const std::string& language : languages)
        options.push_back(fmt::format("{} {}", Localisation::LanguageCode(language), language));
    // Writes the new choice into current and tells whether there was one.
    if (!Controls::Choice("Language", current, options))
        return;
    Localisation::SetLanguage(languages[static_cast<size_t>(current)]);
    SetShowing(false);
}

// ---- Links

void Deeplinker::HandleTap()
{
    // Holds nothing of the window, which is hidden before the answer arrives.
    const auto tell = [](const std::string& answer) { CheatsMain::SShowAlert("CloudScript", "Function: Deeplinking\nargs:\n" + answer, false, {420, 380}, {"OK"}, nullptr); };
    BackendRequest::Ask(*this, "Deeplinking", m_code, [tell](const Json& result) { tell(result.Dump()); }, [tell](auto) { tell("The backend refuses."); });
    SetShowing(false);
}

void Deeplinker::DrawContent()
{
    Controls::Field("Code", m_code);
    if (Controls::Button("Send"))
        HandleTap();
}

void SwrveDeepLinkTest::OnButtonPressed()
{
    Log::Info("deep link text is {}", m_input);
    // Sends the same function as the window above, but through the event, so no answer is shown
    // here, and the window stays open.
    EventManager::Cloud::OnCloudScriptRequest("Deeplinking", m_input);
}

void SwrveDeepLinkTest::DrawContent()
{
    Controls::Field("Code", m_input);
    if (Controls::Button("Send"))
        OnButtonPressed();
}

// ---- Loading

void DebugLoadingWindow::DrawContent()
{
    std::string text;
    for (const BundleDL& bundle : AssetBundleManager::GetAllBundleInfos())
        text += fmt::format("{} (local: {}, version: {})\n", bundle.name, bundle.isLocal == 1 ? "yes" : "no", bundle.version);
    text += fmt::format("Loading: {}\n", ProgressTracking::GetProgress(true));
    const auto flag = [](bool value) { return value ? "True" : "False"; };
    // These belong to the loading screen and are left out in other scenes, or when no screen is
    // active.
    if (const GameScreen* screen = GameSystem::ActiveGameControl(); screen && screen->GameScene() == GameScenes::LOADING)
        text += fmt::format("Load halted: {}\nHQ Detected: {}\nPath Loaded: {}\nAnalytics Initialized: {}\nServices Checked: {}\nFlags Fetched: {}",
            flag(LoadingControl::LoadHalted()), flag(LoadingControl::HQDetected()), flag(LoadingControl::PathCompleted()),
            flag(LoadingControl::AnalyticInit()), flag(AnalyticSystem::ServicesChecked()), flag(AnalyticSystem::FlagsFetched()));
    for (const BaseProgressTracker* tracker : ProgressTracking::GetQuerries())
        text += fmt::format("\n{} {}", tracker->Progress(), tracker->CurrentJob());
    Controls::Text(text);
}

// ---- Calls to the backend

void NetworkTracker::OnAwake()
{
    // A call that began before this isn't known, so its end will be logged as an error.
    EventManager::Networking::NetworkCallStarted.Subscribe(this, &NetworkTracker::Networking_NetworkCallStarted);
    EventManager::Networking::NetworkCallFinished.Subscribe(this, &NetworkTracker::Networking_NetworkCallFinished);
}

void NetworkTracker::Networking_NetworkCallStarted(const std::string& id, DateTime time)
{
    // Ends are matched by id alone, so two running calls with the same one couldn't be told apart.
    // The second isn't recorded; once the first has ended, the id may be used again.
    if (std::any_of(m_current.begin(), m_current.end(), [&id](const NetworkCalls& call) { return call.id == id; }))
        return DebugTool::LogError("{}", "call with same ID already running" + id);
    m_current.push_back({id, time});
}

void NetworkTracker::Networking_NetworkCallFinished(const std::string& id, DateTime time)
{
    const auto call = std::find_if(m_current.begin(), m_current.end(), [&id](const NetworkCalls& other) { return other.id == id; });
    if (call == m_current.end())
        return DebugTool::LogError("{}", "network call ended without starting " + id);
    call->running = false;
    call->endTime = time;
    // Copied before the erase, which makes the iterator invalid.
    m_expired.push_back(*call);
    m_current.erase(call);
}

void NetworkTracker::DrawContent()
{
    Controls::Text(fmt::format("{} running, {} ended", m_current.size(), m_expired.size()));
    const Controls::List list("Calls");
    for (const NetworkCalls& call : m_current)
        Controls::Text(fmt::format("<color=yellow>{}</color>", call.id));
    constexpr size_t shown = 100;
    // Newest first, at most a hundred. With 250 ended calls the bound is 150, and i runs from 249
    // down to 150; with 30 the bound is 0 and all are shown. The comparison sees i before it is
    // lowered, so 0 is reached without wrapping round.
    for (size_t i = m_expired.size(); i-- > m_expired.size() - std::min(m_expired.size(), shown);)
        Controls::Text(fmt::format("{}: {:.0f} ms", m_expired[i].id, (m_expired[i].endTime - m_expired[i].startTime).TotalSeconds() * 1000));
}

// ---- Many menus

Routine MultiPopTest::AskForMenus()
{
    // Four menus, each asked for twice in a row, make the eight that the button promises; a change
    // here needs a change of its label. Lambdas that capture nothing fit into the same array as a
    // plain function.
    static constexpr void (*requests[])() = {MausoleumMenu::ShowMausoleum, [] { CraftingMenu::ShowCrafting(); },
        [] { LemurCraftingElementMenu::ShowResource(nullptr, "sand_resource", "Sand_Ready"); },
        [] { NewCraftingElementMenu::ShowResource(nullptr, "sand_resource", "Sand_Ready"); }};
    for (void (*const request)() : requests)
        for (int i = 0; i < 2; ++i)
        {
            request();
            // Doesn't wait for a menu to close, so the next request comes half a second later even
            // while others are open.
            co_await Seconds(0.5);
        }
}

void MultiPopTest::DrawContent()
{
    if (Controls::Button("Ask for eight menus"))
        OnButtonPressed();
}
