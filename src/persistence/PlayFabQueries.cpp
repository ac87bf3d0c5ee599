// What the game asks at any time: the time, balances, leaderboards, and the player's name there.
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/LeaderboardEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/LeaderboardEntry.h"
#include "persistence/PlayFabClientPlugin.h"
#include "store/StoreCatalogue.h"

#include <algorithm>

namespace
{
const std::vector<std::string> shownToOthers{"player", "ch3ranking"};
constexpr int rowsAroundPlayer = 3;

// The row's value becomes daysSurvived whichever statistic was asked for.
LeaderboardEntry ToEntry(const LeaderboardRow& row)
{
    return {.player = row.displayName, .uuid = row.playerId, .daysSurvived = row.value, .position = row.position};
}
}

// ---- Time

void PlayFabClientPlugin::HandleGetTimeRequest()
{
    // The first request belongs to the steps that DoLoginFlow announced; a later one has to
    // announce its own.
    if (m_firstTimeGot)
        progressTracker.SetupNewQueries(1);
    progressTracker.StartQuery();
    progressTracker.SetCurrentJob("Loading_GetTime");
    Backend::Get().GetServerTime(Expect<DateTime>(RequestKind::ServerTime, 1, [this](const DateTime& time) {
        // InternalUTCTime needs both values from the same moment. They are stored before the
        // event, so a subscriber that asks for the time gets the new one.
        m_lastServerTime = time;
        m_localLastServerTime = Utils::realtimeSinceStartup();
        // The exchange returns the old value, so isFirst is true for one answer and the title data
        // is requested once, after the time has been told.
        const bool isFirst = !std::exchange(m_firstTimeGot, true);
        EventManager::Cloud::OnGetTimeResponse(time);
        if (isFirst)
            HandleFirstGetTime();
    }));
}

// ---- Balances

PlayFabClientPlugin::Currencies PlayFabClientPlugin::WithoutVillageCurrencies(const CombinedInfo& info)
{
    Currencies currencies = info.currencies;
    // Searches for the table of the village in play and sets each code in it but LS to 0. The
    // backend's {FD: 7, LS: 40} with a village table of {FD: 9, LS: 3} gives {FD: 0, LS: 40}. A
    // code the backend doesn't know is added with 0; without such a record the balances stay as
    // they are.
    for (const UserDataRecord& record : info.userData)
        if (record.key == VillageInPlay::prefix + "currencies")
        {
            const Json village = Json::TryParse(record.value);
            for (const auto& [code, balance] : village.Members())
                if (code != "LS")
                    currencies[code] = 0;
        }
    return currencies;
}

void PlayFabClientPlugin::HandleCurrenciesRequest()
{
    AddStep("Loading_Currencies");
    // The one user data key is what WithoutVillageCurrencies looks for; without it the backend's
    // figures for village currencies would be passed on.
    Backend::Get().GetCombinedInfo({.userData = true, .userDataKeys = {VillageInPlay::prefix + "currencies"}, .currencies = true},
        Expect<CombinedInfo>(RequestKind::Currencies, 1, [](const CombinedInfo& info) {
            Currencies currencies = WithoutVillageCurrencies(info);
            EventManager::Cloud::OnCurrenciesResponse(currencies);
        }));
}

void PlayFabClientPlugin::HandleCurrenciesAndInventoryRequest()
{
    AddStep("");
    Backend::Get().GetCombinedInfo(
        {.userData = true, .userDataKeys = {VillageInPlay::prefix + "currencies"}, .inventory = true, .currencies = true},
        Expect<CombinedInfo>(RequestKind::CurrenciesAndInventory, 1, [this, sales = m_salesBegun](const CombinedInfo& info) {
            StoreCatalogue::TellInventory(info.inventory);
            Currencies currencies = WithoutVillageCurrencies(info);
            // Balances are told before the sales end, because the prices in m_prices wait for that
            // end.
            EventManager::Cloud::OnCurrenciesResponse(currencies);
            EndSales(sales); // also those whose answer was lost
        }));
}

// ---- Leaderboards

void PlayFabClientPlugin::HandleLeaderboardRequest(const std::string& statistic, int position, int count)
{
    // The 0 keeps leaderboard requests out of the progress display, so no step has to be added for
    // them.
    Backend::Get().GetLeaderboard(statistic, position, count,
        Expect<std::vector<LeaderboardRow>>(RequestKind::Leaderboard, 0, [this, statistic](const std::vector<LeaderboardRow>& rows) {
            // Shared by the callbacks of all rows, which may run after this function has returned;
            // the page lives until the last of them is gone.
            const auto page = std::make_shared<std::vector<LeaderboardEntry>>();
            // Each row is marked as loading before the first request goes out. Otherwise an early
            // answer could find no row loading and tell the page too soon.
            for (const LeaderboardRow& row : rows)
                page->emplace_back(ToEntry(row)).loading = true;
            // An empty page has no last row to complete it, so it is answered at once.
            if (page->empty())
                return EventManager::Cloud::OnLeaderboardResponse(statistic, *page);
            // The page is told once, when its last row is complete.
            const auto rowDone = [page, statistic](size_t row) {
                (*page)[row].loading = false;
                // Answers may come in any order: with three rows, rows 2 and 0 tell nothing and
                // row 1 then tells the page.
                if (std::ranges::none_of(*page, &LeaderboardEntry::loading))
                    EventManager::Cloud::OnLeaderboardResponse(statistic, *page);
            };
            for (size_t row = 0; row < page->size(); ++row)
                Backend::Get().GetUserData((*page)[row].uuid, shownToOthers,
                    Expect<std::vector<UserDataRecord>>(
                        RequestKind::ListedPlayer, 0, [rowDone, row](const std::vector<UserDataRecord>&) { rowDone(row); },
                        [this, rowDone, row](const BackendError& error, int index) {
                            // A failed row is reported and still counts as done; otherwise one
                            // lost answer would keep the whole page back.
                            HandleError(error, RequestKind::ListedPlayer, index);
                            rowDone(row);
                        }));
        }));
}

void PlayFabClientPlugin::HandleLeaderboardRequestCurrent(const std::string& statistic)
{
    Backend::Get().GetLeaderboardAroundPlayer(statistic, rowsAroundPlayer,
        Expect<std::vector<LeaderboardRow>>(RequestKind::OwnPlace, 0, [this, statistic](const std::vector<LeaderboardRow>& rows) {
            // The rows around the player are searched for his own id. If it isn't among them, an
            // entry with default values is told.
            const auto own = std::ranges::find(rows, UUID(), &LeaderboardRow::playerId);
            LeaderboardEntry entry;
            if (own == rows.end())
                return EventManager::Cloud::OnLeaderboardResponseCurrent(statistic, entry);
            Backend::Get().GetUserData(UUID(), shownToOthers,
                Expect<std::vector<UserDataRecord>>(RequestKind::ListedPlayer, 0, [statistic, entry = ToEntry(*own)](const std::vector<UserDataRecord>&) mutable {
                    EventManager::Cloud::OnLeaderboardResponseCurrent(statistic, entry);
                }));
        }));
}

void PlayFabClientPlugin::HandleUsernameSetRequest(const std::string& name)
{
    Backend::Get().UpdateDisplayName(name,
        Expect<std::string>(
            RequestKind::OwnPlace, 0, [](const std::string& stored) { EventManager::Cloud::OnUsernameSetResponse(stored); },
            [this](const BackendError& error, int index) {
                // With a failure handler of its own Expect doesn't call HandleError, so that is
                // done here after the asker has been told. The kind is shared with
                // HandleLeaderboardRequestCurrent, so an error code with OwnPlace can mean either
                // request.
                EventManager::Cloud::OnUsernameSetFailed();
                HandleError(error, RequestKind::OwnPlace, index);
            }));
}
