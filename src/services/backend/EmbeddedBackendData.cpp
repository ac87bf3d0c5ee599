// What players read and write.
#include "engine/core/Log.h"
#include "engine/time/Time.h"
#include "services/Billing.h"
#include "services/backend/EmbeddedBackend.h"
#include "services/backend/EmbeddedRequest.inl"
#include "services/backend/scripts/ServerScripts.h"

void EmbeddedBackend::GetServerTime(BackendAnswer<DateTime> answer)
{
    // Needs no player, unlike the other requests here, so the time can be asked before a login.
    Request<DateTime>(std::move(answer), [this](Database& file, DateTime& now) { now = Now(file); });
}

DateTime EmbeddedBackend::Now(Database& file) const
{
    // A device clock that stands at or after the last time told is believed as it is, and before
    // that the stored lead is added.
    const DateTime device = Time::UniversalNow();
    auto kept = file.Ask("SELECT ahead, told FROM clock");
    // A device that has caught up was behind and is right again: what it was late by must not pass a second time.
    if (!kept.Next() || device.ticks >= kept.Whole(1))
        return device;
    // Say 1000 was told with a lead of 0 and the clock is set back to 400: the larger of 400 + 0
    // and 1000 gives 1000. KeepTime then stores a lead of 600, so at 450 the answer is 1050 and
    // time moves on.
    return {std::max(device.ticks + kept.Whole(0), kept.Whole(1)), device.kind};
}

void EmbeddedBackend::KeepTime(Database& file) const
{
    // Goes through Now and not straight to the device, or a clock that was set back would
    // overwrite the later time already told.
    const int64_t now = Now(file).ticks;
    file.Run("INSERT OR REPLACE INTO clock VALUES (0, ?, ?)", now - Time::UniversalNow().ticks, now);
}

void EmbeddedBackend::GetTitleData(BackendAnswer<std::map<std::string, std::string>> answer)
{
    PlayerRequest<std::map<std::string, std::string>>(std::move(answer), [](Database&, Account& player, auto& data) {
        data = player.Content().titleData;
        // The sales are started from the title data's own list, before the player's sale is added
        // to it for the client.
        player.StartSales(data["SaleTrigger"]);
        data["SaleTrigger"] += "," + player.SaleOfTheseDays();
    });
}

void EmbeddedBackend::GetCatalogue(const std::string& version, BackendAnswer<std::vector<CatalogueItem>> answer)
{
    PlayerRequest<std::vector<CatalogueItem>>(std::move(answer), [version](Database&, Account& player, auto& items) {
        // There is just this one catalogue, so any other name is a mistake of the caller.
        if (version != "Items")
            throw Refusal{BackendError::BadRequest, "there is no catalogue " + version};
        items = player.Content().catalogue;
    });
}

void EmbeddedBackend::GetStore(const std::string& storeId, BackendAnswer<StoreListing> answer)
{
    PlayerRequest<StoreListing>(std::move(answer), [storeId](Database&, Account& player, StoreListing& listing) {
        // An unknown store is not an error: the client gets its id back with an empty list.
        if (const StoreListing* found = player.Content().FindStore(storeId))
            listing = *found;
        else
            listing.storeId = storeId; // a store without goods
    });
}

void EmbeddedBackend::GetCombinedInfo(const CombinedInfoRequest& request, BackendAnswer<CombinedInfo> answer)
{
    PlayerRequest<CombinedInfo>(std::move(answer), [request](Database&, Account& player, CombinedInfo& info) {
        // Each part is filled only when it was asked for; the others stay as they were.
        if (request.userData)
            info.userData = player.Data(request.userDataKeys);
        if (request.inventory)
            info.inventory = player.Inventory();
        // Only this balance is kept here; who reads others would add them to a village again.
        if (request.currencies)
            info.currencies["LS"] = player.Balance("LS");
        if (request.statistics)
            info.statistics = player.Statistics();
    });
}

void EmbeddedBackend::UpdateUserData(const std::map<std::string, std::string>& data, bool isPublic, BackendAnswer<NoValue> answer)
{
    PlayerRequest<NoValue>(std::move(answer), [this, data, isPublic](Database& file, Account& player, NoValue&) {
        // Counted before anything is written. Ten keys pass, eleven are refused.
        if (data.size() > 10)
            throw Refusal{BackendError::BadRequest, "at most ten keys at once"};
        for (const auto& [key, value] : data)
            player.SetData(key, value, isPublic);
        // Stored in the same transaction as the data, so the file never holds a village saved at a
        // time that the clock has no record of.
        KeepTime(file);
    });
}

void EmbeddedBackend::Save(const SaveRequest& request, BackendAnswer<std::map<std::string, int>> answer)
{
    PlayerRequest<std::map<std::string, int>>(std::move(answer), [this, request](Database& file, Account& player, auto& balances) {
        // Data, statistics and currencies are one request: if a later step throws, Try takes back
        // the earlier ones too.
        for (const auto& [key, value] : request.privateData)
            player.SetData(key, value, false);
        for (const auto& [key, value] : request.publicData)
            player.SetData(key, value, true);
        for (const auto& [name, value] : request.statistics)
            player.SetStatistic(name, value, false);
        // Each change goes through the same script that clients can call, without a village or
        // paid purchases. A change with a requestId that is still remembered is not booked a
        // second time when the save is repeated.
        for (const Json& change : request.currencies)
        {
            ScriptReply reply{.function = "UpdateUserCurrency"};
            RunScript(file, player, change, "", {}, reply);
            // RunScript reports a broken script in the reply and does not throw. It is thrown
            // here, so that the data written above does not stay without its currencies.
            if (reply.error)
                throw Refusal{BackendError::BadRequest, reply.error->message};
        }
        KeepTime(file);
        // Read after the changes above, so the client gets the balance that results from them.
        balances["LS"] = player.Balance("LS");
    });
}

void EmbeddedBackend::UpdateStatistics(const std::map<std::string, int>& statistics, BackendAnswer<NoValue> answer)
{
    PlayerRequest<NoValue>(std::move(answer), [statistics](Database&, Account& player, NoValue&) {
        for (const auto& [name, value] : statistics)
            player.SetStatistic(name, value, false);
    });
}

void EmbeddedBackend::ConsumeItem(const std::string& instanceId, int uses, BackendAnswer<std::string> answer)
{
    PlayerRequest<std::string>(std::move(answer), [instanceId, uses](Database&, Account& player, std::string& consumed) {
        const auto item = player.FindInstance(instanceId);
        // Fewer than one use is refused along with an unknown item, since a negative number must
        // not reach Use.
        if (!item || uses < 1)
            throw Refusal{BackendError::BadRequest, "there is no such item to use"};
        // An item without a count of uses passes any number. With 2 left, asking for 3 is refused
        // and nothing is used.
        if (item->remainingUses && *item->remainingUses < uses)
            throw Refusal{BackendError::BadRequest, "the item has fewer uses left"};
        player.Use(*item, uses);
        consumed = instanceId;
    });
}

void EmbeddedBackend::ExecuteScript(const std::string& name, const Json& argument, const std::string& village, BackendAnswer<ScriptReply> answer)
{
    // The shop lives on the frame thread, so it is asked before the request leaves it.
    std::vector<std::string> paid;
    // For any other script the list stays empty.
    if (name == "RealPurchasedItem")
        paid = Billing::Get().PaidPurchases(argument["item"]["id"].AsText());

    PlayerRequest<ScriptReply>(std::move(answer), [this, name, argument, village, paid](Database& file, Account& player, ScriptReply& reply) {
        // Must be set first, because RunScript takes the script's name from the reply.
        reply.function = name;
        RunScript(file, player, argument, village, paid, reply);
    });
}

void EmbeddedBackend::RunScript(Database& file, Account& player, const Json& argument, const std::string& village, const std::vector<std::string>& paid,
    ScriptReply& reply) const
{
    const std::string& name = reply.function;
    const ServerScript script = FindServerScript(name);
    if (!script)
        throw Refusal{BackendError::UnknownScript, "there is no script " + name};
    // A client that got no answer may ask again with the same id. It then gets the stored result,
    // and the script does not run twice. Without an id nothing is looked up or remembered.
    const std::string request = argument["requestId"].AsText();
    if (!request.empty())
        if (auto row = file.Ask("SELECT result FROM answered WHERE player = ? AND request = ?", player.Id(), request); row.Next())
        {
            reply.result = Json::Parse(row.Text(0));
            // The balance may have changed since.
            if (Json* balances = reply.result.Find("currencies"); balances && balances->Has("LS"))
                balances->Set("LS", player.Balance("LS"));
            return;
        }
    ScriptCall call{name, player, argument, village, paid, reply.logs};
    // A savepoint within the one of the request: a script's half-done changes can be undone while
    // the request itself still succeeds and carries the reason back.
    file.Run("SAVEPOINT script");
    try
    {
        reply.result = script(call);
        // Within the savepoint as well, so that a delivery that fails takes the script's changes
        // with it.
        player.DeliverCurrencies(village);
    }
    catch (const ScriptRefusal& refusal)
    {
        file.Run("ROLLBACK TO script");
        // A refusal is an ordinary result with an "error" in it. It is not remembered, so the same
        // requestId may be tried again later.
        reply.result = Json::Object({{"error", refusal.reason}});
        return;
    }
    catch (const Database::Error&)
    {
        // Passed on before the general handler can take it for a mistake of the script; the whole
        // group has to hear of it.
        throw;
    }
    catch (const std::exception& error)
    {
        file.Run("ROLLBACK TO script");
        // Told apart from a refusal by standing in reply.error, which is what Save looks at.
        reply.error = {"ScriptError", error.what(), name};
        return;
    }
    file.Run("RELEASE script");
    if (request.empty())
        return;
    constexpr int remembered = 200;
    // Stored in the transaction that holds the script's changes, so a result is remembered exactly
    // when its changes are kept.
    file.Run("INSERT INTO answered (player, request, result) VALUES (?, ?, ?)", player.Id(), request, reply.result.Dump());
    // The limit is for all players together. If the highest number is 1000, everything up to 800
    // goes and 801 to 1000 stay.
    file.Run("DELETE FROM answered WHERE number <= (SELECT max(number) FROM answered) - ?", remembered);
}

std::vector<LeaderboardRow> EmbeddedBackend::Leaderboard(Database& file, const std::string& statistic, int start, int count)
{
    std::vector<LeaderboardRow> page;
    // Equal values are ordered by player id, so that pages neither repeat nor skip anyone while
    // the values stay the same. A page has at most 100 rows, and a negative start counts as 0.
    // Positions also begin at 0: with a start of 20 the third row gets 20 + 2 = 22.
    for (auto rows = file.Ask("SELECT player, name, value FROM (SELECT s.player, p.name, s.value FROM statistic s JOIN player p ON p.id = s.player"
                              " WHERE s.name = ? ORDER BY s.value DESC, s.player LIMIT ? OFFSET ?)",
             statistic, std::clamp(count, 0, 100), std::max(start, 0));
         rows.Next();)
        page.push_back({rows.Text(0), rows.Text(1), std::max(start, 0) + static_cast<int>(page.size()), static_cast<int>(rows.Whole(2))});
    return page;
}

void EmbeddedBackend::GetLeaderboard(const std::string& statistic, int start, int count, BackendAnswer<std::vector<LeaderboardRow>> answer)
{
    PlayerRequest<std::vector<LeaderboardRow>>(std::move(answer),
        [this, statistic, start, count](Database& file, Account&, auto& rows) { rows = Leaderboard(file, statistic, start, count); });
}

void EmbeddedBackend::GetLeaderboardAroundPlayer(const std::string& statistic, int count, BackendAnswer<std::vector<LeaderboardRow>> answer)
{
    PlayerRequest<std::vector<LeaderboardRow>>(std::move(answer), [this, statistic, count](Database& file, Account& player, auto& rows) {
        // Counts who stands before the player: a higher value, or the same value and a smaller id.
        // This must follow the order used in Leaderboard, or the page would not be centred on the
        // player.
        auto before = file.Ask("SELECT (SELECT count(*) FROM statistic o WHERE o.name = s.name AND (o.value > s.value OR (o.value = s.value AND o.player < s.player)))"
                               " FROM statistic s WHERE s.name = ? AND s.player = ?",
            statistic, player.Id());
        // A player without this statistic has no row and gets an empty list. With 40 others ahead
        // and a count of 10 the page starts at 40 - 5 = 35; with 2 ahead it would start at -3,
        // which Leaderboard raises to 0.
        if (before.Next())
            rows = Leaderboard(file, statistic, static_cast<int>(before.Whole(0)) - count / 2, count);
    });
}

void EmbeddedBackend::GetUserData(const std::string& playerId, const std::vector<std::string>& keys, BackendAnswer<std::vector<UserDataRecord>> answer)
{
    PlayerRequest<std::vector<UserDataRecord>>(std::move(answer), [this, playerId, keys](Database& file, Account& player, auto& records) {
        // Opens the account that was asked for, not that of the player who asks. The flag tells
        // Data whether somebody else is looking: it is false for one's own id.
        records = Account(file, player.Content(), playerId, Now(file)).Data(keys, playerId != player.Id());
    });
}
