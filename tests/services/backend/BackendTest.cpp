/*
 * Drives the embedded backend through its requests and checks what a player keeps after kills,
 * damaged files, full disks and repeated requests, and what purchases, gifts and deletions do to
 * the account. Answers come by callback in a later frame, so the fixture's helpers go through
 * Await, which runs the loop until the reply is there. A test first installs or builds a backend
 * and logs in, since the requests that follow concern the player logged in last. Catalogue, store
 * and gifts lie in one global BackendContent, as do the backend and the billing in use, and they
 * are set and cleared around each test.
 */
#include "TemporaryFolder.h"
#include "engine/core/Loop.h"
#include "engine/data/Files.h"
#include "engine/time/Time.h"
#include "services/Billing.h"
#include "services/Services.h"
#include "services/backend/FaultyBackend.h"
#include "services/backend/FullDisk.h"

namespace
{
// Waits, frame by frame, for the answer of one request.
template <class T>
BackendReply<T> Await(const std::function<void(BackendAnswer<T>)>& ask)
{
    std::optional<BackendReply<T>> reply;
    ask([&reply](const BackendReply<T>& answered) {
        // Expectations don't end the wait: a second answer is reported and then replaces the first
        // one.
        EXPECT_FALSE(reply.has_value()) << "answered twice";
        reply = answered;
    });
    // Callers may rely on the answer coming after the request has returned. A backend that called
    // back from inside ask would already have filled the reply here.
    EXPECT_FALSE(reply.has_value()) << "answered within the request";
    // Stops at the first frame that brings the reply. After five frames it gives up, so a line
    // that is held up for longer ends in the exception below.
    for (int frame = 0; frame < 5 && !reply; ++frame)
        Loop::Frame(0.03);
    // There is nothing to hand back, so an expectation wouldn't do. GoogleTest reports the
    // exception as a failure of the running test.
    if (!reply)
        throw std::runtime_error("no answer");
    return *reply;
}

class BackendTest : public testing::Test
{
protected:
    void SetUp() override
    {
        BackendContent content;
        // The numbers are counted on further down: Feast costs 5 LS and brings 200 FD, a Pet and
        // three bonuses, Gold costs 199 in RM and brings 100 LS, and Party adds 3 LS to whatever
        // has the tab Food.
        content.ReadCatalogue(Json::Parse(R"([
            {"id": "Totem1", "class": "storeitem", "prices": {"LS": 40}, "uses": 1},
            {"id": "Pet", "class": "gameObject", "prices": {"LS": 10}, "custom": {"consumable": false}},
            {"id": "Feast", "class": "storeitem", "prices": {"LS": 5}, "currencies": {"FD": 200}, "items": ["Pet"],
             "custom": {"tab": "Food", "bonus": ["TP^30", "gift^Totem1^2", "villagers^1"]}},
            {"id": "Gold", "class": "storeitem", "prices": {"RM": 199}, "currencies": {"LS": 100}, "uses": 1, "period": 5},
            {"id": "Party", "class": "sales", "custom": {"affectedTab": "Food", "bonus": ["LS^3"]}},
            {"id": "Video", "class": "ad", "currencies": {"LS": 2}, "custom": {"id": "ADC003", "rewards": {"TP": 10}}}])"));
        // The store asks 35 for the totem where the catalogue says 40, which lets a test see whose
        // price was taken.
        content.ReadStores(Json::Parse(R"([{"id": "Totems", "tab": "Totems", "items": [{"id": "Totem1", "prices": {"LS": 35}}]}])"));
        // One code works once and brings a pet and a reduction, the other has no such limit and
        // brings something for the game itself.
        content.gifts = Json::Parse(R"({"welcome": {"discount": [{"sku": "Totem1", "percentage": 25}], "items": ["Pet"], "once": true}, "stranger": {"gameGifts": [{"sku": "villagers", "amount": 1}]}})");
        BackendContent::Get() = content;
    }
    // All of this outlives the fixture object, so what one test leaves here would still be in
    // force in the next.
    void TearDown() override
    {
        Backend::Use(nullptr);
        Billing::Use(nullptr);
        Billing::ask = nullptr;
        BackendContent::Get() = {};
    }

    // The last field allows a new player to be made; with false an unknown secret is answered with
    // AccountNotFound. The error isn't looked at here, so a test that expects a refused login
    // calls Await itself.
    LoginReply LogIn(const std::string& secret = "secret")
    {
        return Await<LoginReply>([&](auto answer) { Backend::Get().LoginWithDevice({secret, "", "", true}, answer); }).value;
    }
    // Two kinds of failure have to be kept apart. A request that fails as a whole has reply.error
    // and is reported here, while a script that ran and said no answers normally and puts its
    // reason into result["error"], which is left to the test.
    ScriptReply Run(const std::string& script, const Json& argument = {}, const std::string& village = "")
    {
        const auto reply = Await<ScriptReply>([&](auto answer) { Backend::Get().ExecuteScript(script, argument, village, answer); });
        EXPECT_TRUE(reply) << (reply ? "" : reply.error->message);
        return reply.value;
    }
    // A bare literal ends up here and is parsed as JSON. A code that is meant as plain text
    // therefore has to be passed as Json("welcome").
    ScriptReply Run(const std::string& script, const char* argument, const std::string& village = "") { return Run(script, Json::Parse(argument), village); }
    CombinedInfo Info()
    {
        return Await<CombinedInfo>([](auto answer) { Backend::Get().GetCombinedInfo({true, {}, true, true, true}, answer); }).value;
    }
    // The reply is dropped, so a refused write goes unnoticed here. Tests that reckon with one
    // send UpdateUserData through Await and look at the error.
    void Save(const std::string& key, const std::string& value, bool isPublic = false)
    {
        Await<NoValue>([&](auto answer) { Backend::Get().UpdateUserData({{key, value}}, isPublic, answer); });
    }
    // Keeps the order of the answer. The deletion test compares it with lists in ascending order,
    // capitals before small letters.
    std::vector<std::string> Keys()
    {
        std::vector<std::string> keys;
        for (const UserDataRecord& record : Info().userData)
            keys.push_back(record.key);
        return keys;
    }
    void Earn(int amount) { Run("UpdateUserCurrency", Json::Object({{"LS", amount}})); }
    // Asks the backend anew each time, so it shows what is booked and not what a script claimed in
    // its reply.
    int Balance() { return Info().currencies["LS"]; }
};
}

// The first backend is still open while its files are copied, so nothing gets the chance to be
// written out on closing. The -wal file has to come along: SQLite keeps commits there that haven't
// reached the main file yet.
TEST_F(BackendTest, WhatWasAnsweredIsThereAfterAKill)
{
    const TemporaryFolder folder;
    const std::string path = folder.path + "/village.db";
    FaultyBackend::Install(path);
    const LoginReply first = LogIn();
    EXPECT_TRUE(first.isNew);
    Save("player", "Ana", true);
    Earn(12);

    // A killed program leaves its file as it is at that moment.
    for (const char* ending : {"", "-wal"})
        std::filesystem::copy_file(path + ending, folder.path + "/killed.db" + ending);
    FaultyBackend::Install(folder.path + "/killed.db");
    const LoginReply second = LogIn();
    EXPECT_EQ(second.playerId, first.playerId);
    EXPECT_FALSE(second.isNew);
    // Picking up the write-ahead log is an ordinary start and mustn't be announced as a return to
    // an older copy.
    EXPECT_FALSE(second.restoredFrom);
    EXPECT_EQ(Info().userData.at(0).value, "Ana");
    EXPECT_EQ(Balance(), 12);

    const auto stranger = Await<LoginReply>([](auto answer) { Backend::Get().LoginWithDevice({"another", "", "", false}, answer); });
    EXPECT_EQ(stranger.error->code, BackendError::AccountNotFound);
}

// Each row moves the device's clock by a step and starts a new backend on the same file. Added up,
// the device goes to 0, -7200, -7140, -93540, -89940 and 7200, the backend to 0, 0, 60, 60, 3660
// and 7200. It stands still when the device goes back, runs on with it from there, and meets it
// again in the last row, which is why only 7200 - 3660 = 3540 seconds pass there.
TEST_F(BackendTest, ItsClockNeverGoesBack)
{
    const TemporaryFolder folder;
    const auto serverTime = [] { return Await<DateTime>([](auto answer) { Backend::Get().GetServerTime(answer); }).value; };
    const auto setDevice = [](double seconds) { Time::SetDeviceDate(Time::UniversalNow().AddSeconds(seconds)); };
    DateTime last;
    const struct
    {
        double moved, passes; // the device's clock, and the backend's
    } rows[] = {{0, 0}, {-7200, 0}, {60, 60}, {-86400, 0}, {3600, 3600},
        {97140, 3540}}; // right again: what it was late by isn't lived through a second time
    for (const auto& [moved, passes] : rows)
    {
        SCOPED_TRACE(moved);
        setDevice(moved);
        FaultyBackend::Install(folder.path + "/village.db");
        LogIn();
        const double passed = (serverTime() - last).TotalSeconds();
        // The first row has nothing to be compared with; its difference to an unset date means
        // nothing.
        if (last.IsSet())
        {
            // The five seconds leave room for the frames that the requests themselves take.
            EXPECT_NEAR(passed, passes, 5);
        }
        Save("player", "Ana");
        last = serverTime();
    }
}

TEST_F(BackendTest, ADamagedFileGivesWayToItsCopy)
{
    const auto Damage = [](std::string file, std::string_view how) {
        // An empty text gives an empty file, the question mark one of 5000 question marks.
        if (how.empty() || how == "?")
            return std::string(how.size() * 5000, '?');
        // Flips one bit of the third letter, so "last evening" becomes "la{t evening" and the file
        // keeps its length and structure. The text has to occur in the file, or the position found
        // would be meaningless.
        file[file.find(how) + 2] ^= 8;
        return file;
    };
    // The fault says what would be wrong if the row failed. A null in left means that neither file
    // nor copy is of use, so a new village is expected.
    const struct
    {
        const char* fault;
        std::vector<const char*> damaged, missing;
        const char* left;         // of what was saved
        const char* damage = "?"; // the whole file, or one letter of this text
    } rows[] = {
        {"a damaged file ends the village", {"village.db"}, {}, "last evening"},
        {"a lost file makes way for a new village", {}, {"village.db"}, "last evening"},
        {"a damaged copy is trusted", {"village.db", "village.db.copy"}, {}, nullptr},
        {"a missing copy hides the loss", {"village.db"}, {"village.db.copy"}, nullptr},
        {"an empty file passes for a sound one", {"village.db"}, {}, "last evening", ""},
        {"nobody notices a damaged letter", {"village.db"}, {}, "last evening", "last evening"},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        const TemporaryFolder folder;
        const std::string path = folder.path + "/village.db";
        FaultyBackend::Install(path);
        LogIn();
        Save("saved", "last evening");
        // The backend has to let go of the file before it is tampered with. Closing the last
        // connection also makes SQLite move the write-ahead log into the main file, where the row
        // with the single letter looks for its text.
        Backend::Use(nullptr);
        for (const char* name : row.damaged)
            folder.Write(name, Damage(ReadFile(folder.path + "/" + name).value_or(""), row.damage));
        for (const char* name : row.missing)
            std::filesystem::remove(folder.path + "/" + name);

        FaultyBackend::Install(path);
        const LoginReply reply = LogIn();
        // Has to be an ASSERT, as the next line reads the value.
        ASSERT_TRUE(reply.restoredFrom) << "the player is not told";
        // There are three cases: no value when nothing happened, a date when a copy was put back,
        // and a value without a date when something was lost and no copy could help.
        EXPECT_EQ(reply.restoredFrom->IsSet(), row.left != nullptr);
        EXPECT_EQ(reply.isNew, row.left == nullptr);
        if (row.left)
        {
            EXPECT_EQ(Info().userData.at(0).value, row.left);
        }
        // Damaged files are put aside under a new name instead of being deleted or overwritten,
        // the copy as well as the village.
        for (const char* name : row.damaged)
            EXPECT_TRUE(std::filesystem::exists(folder.path + "/" + name + ".damaged"));
        // It is told once.
        FaultyBackend::Install(path);
        EXPECT_FALSE(LogIn().restoredFrom);
    }
}

// Here the file breaks after the login has already accepted it. The first read that meets the
// damage must fail with a name of its own, and another login on the same backend, without a new
// Install, must bring everything back from the copy.
TEST_F(BackendTest, DamageFoundInPlayIsMendedByTheNextLogin)
{
    const TemporaryFolder folder;
    const std::string path = folder.path + "/village.db";
    // Sixty values of 100,000 characters make about 6 MB. With less, the read below might be
    // answered from memory and never meet the damage on the disk.
    const auto saveMuch = [this](const std::string& text) {
        for (int i = 0; i < 60; ++i) // more than stays in memory
            Save("key" + std::to_string(i), text + std::string(100'000, ' '));
    };
    FaultyBackend::Install(path);
    LogIn();
    saveMuch("whole");
    // By the end of this second start the copy has to hold all sixty keys, for that many are
    // expected back.
    FaultyBackend::Install(path);
    LogIn();
    // Opening for reading and writing keeps the file's content, where writing alone would cut it
    // to nothing. The first 4096 bytes stay whole and the next five million are overwritten, which
    // still ends within the 6 MB.
    std::fstream(path, std::ios::in | std::ios::out | std::ios::binary).seekp(4096) << std::string(5'000'000, '?');

    const auto read = Await<CombinedInfo>([](auto answer) { Backend::Get().GetCombinedInfo({.userData = true}, answer); });
    ASSERT_FALSE(read);
    EXPECT_EQ(read.error->name, "StorageDamaged");
    EXPECT_TRUE(LogIn().restoredFrom);
    EXPECT_EQ(Info().userData.size(), 60u);
}

// Writing fails while the disk is full, both for a plain save and for a script, and neither may
// leave half a change behind. Reading goes on as before.
TEST_F(BackendTest, AFullDiskKeepsWhatWasSavedBefore)
{
    const TemporaryFolder folder;
    FullDisk disk;
    FaultyBackend::Install(folder.path + "/village.db");
    LogIn();
    Save("saved", "before");
    Earn(5);
    disk.Fill(true);
    // Kept as a function because the very same request is refused first and has to succeed once
    // there is room.
    const auto save = [](auto answer) { Backend::Get().UpdateUserData({{"saved", "after"}}, false, answer); };
    const auto refused = Await<NoValue>(save);
    ASSERT_FALSE(refused);
    EXPECT_EQ(refused.error->code, BackendError::StorageFull);
    const auto gain = Await<ScriptReply>([](auto answer) { Backend::Get().ExecuteScript("UpdateUserCurrency", Json::Object({{"LS", 3}}), "", answer); });
    EXPECT_EQ(gain.error->code, BackendError::StorageFull);
    EXPECT_EQ(Info().userData.at(0).value, "before");
    EXPECT_EQ(Balance(), 5);

    // The next start finds it too, and there may be room again at any moment.
    FaultyBackend::Install(folder.path + "/village.db");
    // A start on a full disk mustn't take the failed write for damage and fall back to the copy.
    EXPECT_FALSE(LogIn().restoredFrom);
    EXPECT_EQ(Info().userData.at(0).value, "before");
    disk.Fill(false);
    EXPECT_TRUE(Await<NoValue>(save));
    EXPECT_EQ(Info().userData.at(0).value, "after");
    // Closes the backend while the disk and the folder still exist. TearDown would come too late
    // for that, as both end with this function.
    Backend::Use(nullptr);
}

// The same course as with the full disk, but the write fails with a general error. That has to be
// told as StorageFailed, so that nobody is asked to make room.
TEST_F(BackendTest, AQuotaIsNoFullDiskAndMayPass)
{
    const TemporaryFolder folder;
    FullDisk disk;
    FaultyBackend::Install(folder.path + "/village.db");
    LogIn();
    Save("saved", "before");
    disk.Fill(true, SQLITE_IOERR_WRITE);
    // Whoever only asks, in the same frame, is answered all the same.
    std::optional<BackendReply<CombinedInfo>> read;
    // Sent without Await, so no frame passes before the save below is sent too. The frames that
    // Await runs for the save then bring this answer as well.
    Backend::Get().GetCombinedInfo({.userData = true}, [&read](const auto& reply) { read = reply; });
    const auto save = [](auto answer) { Backend::Get().UpdateUserData({{"saved", "after"}}, false, answer); };
    const auto refused = Await<NoValue>(save);
    ASSERT_FALSE(refused);
    EXPECT_EQ(refused.error->code, BackendError::StorageFailed);
    // The first half asks whether an answer came at all, the second whether it was a good one.
    ASSERT_TRUE(read && *read);
    EXPECT_EQ(read->value.userData.size(), 1u);
    EXPECT_EQ(read->value.userData.at(0).value, "before");
    disk.Fill(false);
    EXPECT_TRUE(Await<NoValue>(save));
    EXPECT_EQ(Info().userData.at(0).value, "after");
    Backend::Use(nullptr);
}

// The installed backend stays logged in and holds the file, while the second one is used directly,
// without the faulty line. It has to be refused with an error and mustn't wait or treat the file
// as damaged.
TEST_F(BackendTest, ASecondCopyOfTheGameIsKeptOut)
{
    const TemporaryFolder folder;
    FaultyBackend::Install(folder.path + "/village.db");
    LogIn();
    EmbeddedBackend second(folder.path + "/village.db");
    const auto reply = Await<LoginReply>([&](auto answer) { second.LoginWithDevice({"secret", "", "", true}, answer); });
    ASSERT_FALSE(reply);
    EXPECT_EQ(reply.error->code, BackendError::ServiceUnavailable);
    EXPECT_EQ(reply.error->name, "StorageLocked");
}

TEST_F(BackendTest, OnAThreadOfItsOwnItAnswersOnTheFrameThread)
{
    Time::Reset(); // the real clock
    EmbeddedBackend backend("");
    const std::thread::id frameThread = std::this_thread::get_id();
    std::vector<int> order;
    // The work may be done elsewhere, but callbacks have to run on the thread that calls
    // Loop::Frame, since game code isn't prepared for any other.
    backend.LoginWithDevice({"secret", "", "", true}, [&](const auto& reply) {
        EXPECT_TRUE(reply);
        EXPECT_EQ(std::this_thread::get_id(), frameThread);
        order.push_back(1);
    });
    backend.GetServerTime([&](const auto&) { order.push_back(2); });
    // Await runs its frames without a pause, which would give another thread no time. This loop
    // sleeps a millisecond before each frame and so waits two seconds or a little longer before it
    // gives up.
    for (int i = 0; i < 2000 && order.size() < 2; ++i)
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Loop::Frame(0.001);
    }
    // Answers keep the order of the requests, although the login has more to do than the question
    // for the time.
    EXPECT_EQ(order, (std::vector<int>{1, 2}));
}

// Key and value contain quotes and whole SQL statements. They have to come back letter for letter,
// with the tables still there to be read.
TEST_F(BackendTest, OutsideTextsReachTheFileAsTextsOnly)
{
    FaultyBackend::Install();
    LogIn();
    Save("x'); DROP TABLE user_data; --", "'; DELETE FROM player; --");
    EXPECT_EQ(Info().userData.at(0).value, "'; DELETE FROM player; --");
    const auto rename = [](const char* name) { return Await<std::string>([name](auto answer) { Backend::Get().UpdateDisplayName(name, answer); }); };
    // Brackets, slash, line break and number sign are dropped and the letters stay: b, An, a, b.
    EXPECT_EQ(rename("<b>An\na</b>#").value, "bAnab");
    EXPECT_FALSE(rename("A 1"));
    // A name that is too long is refused, not cut to fit.
    EXPECT_FALSE(rename("MuchTooLong"));
}

// The amounts are the two ends of the 64-bit range. A balance stays between 0 and 2147483647, so
// the first gain stops at the top and the loss at zero instead of wrapping round.
TEST_F(BackendTest, BalancesStayWithinTheirLimits)
{
    FaultyBackend::Install();
    LogIn();
    Run("UpdateUserCurrency", R"({"LS": 9223372036854775807})");
    EXPECT_EQ(Balance(), INT32_MAX);
    Run("UpdateUserCurrency", R"({"LS": -9223372036854775808})");
    EXPECT_EQ(Balance(), 0);
}

// The first request is carried out and only its answer gets lost, so the client has to send it
// again. The same requestId marks it as the same gain: the second reply says 20 again, and the
// balance is 20 and not 40.
TEST_F(BackendTest, ARequestThatIsSentAgainIsBookedOnce)
{
    FaultyBackend& line = FaultyBackend::Install();
    LogIn();
    line.loseAnswer.insert("UpdateUserCurrency");
    const Json gain = Json::Object({{"LS", 20}, {"requestId", "gain-1"}});
    Backend::Get().ExecuteScript("UpdateUserCurrency", gain, "", [](const auto&) { FAIL() << "this answer was to be lost"; });
    for (int i = 0; i < 4; ++i)
        Loop::Frame(0.03);
    // Without this the repeated request would lose its answer too, and Await would throw.
    line.loseAnswer.clear();
    EXPECT_EQ(Run("UpdateUserCurrency", gain).result["currencies"]["LS"].AsInt(), 20);
    EXPECT_EQ(Balance(), 20);
}

// The balance runs 100, 65, 30, 3. Price, currency, bonuses and reductions sent by the client are
// claims; what counts is the store and what the backend itself has granted.
TEST_F(BackendTest, PurchasesFollowTheBackendsOwnPrices)
{
    FaultyBackend::Install();
    LogIn();
    Earn(100);
    // The client's price and bonuses are those of a liar.
    Json result = Run("PurchaseItem", R"({"item": {"id": "Totem1", "cost": 1, "currency": "FD"}, "bonuses": [{"rewardItem": "LS", "amount": 999}]})").result;
    EXPECT_EQ(result["error"].AsText(), "");
    EXPECT_EQ(result["appliedcost"].AsInt(), 35); // the store's price, not the catalogue's
    EXPECT_EQ(result["currencies"].Dump(), R"({"LS":65})");
    EXPECT_EQ(result["items"][0]["RemainingUses"].AsInt(), 1);

    EXPECT_NE(Run("PurchaseItem", R"({"item": {"id": "Nothing"}})").result["error"].AsText(), "");
    // Gold has a price in real money only, so it can't be had for a currency of the game.
    EXPECT_NE(Run("PurchaseItem", R"({"item": {"id": "Gold"}})").result["error"].AsText(), "");

    // Only a reduction that was granted counts, and no more than was granted.
    const char* reduced = R"({"item": {"id": "Totem1"}, "discounts": [{"sku": "Totem1", "percentage": 90}]})";
    EXPECT_EQ(Run("PurchaseItem", reduced).result["appliedcost"].AsInt(), 35);
    EXPECT_TRUE(Run("Deeplinking", Json("welcome")).result["itemgranted"].AsBool());
    // The client claims 90 percent, but 25 were granted: 35 less a quarter is 26.25, rounded up to
    // 27.
    EXPECT_EQ(Run("PurchaseItem", reduced).result["appliedcost"].AsInt(), 27);                    // 26.25
    EXPECT_NE(Run("PurchaseItem", R"({"item": {"id": "Totem1"}})").result["error"].AsText(), ""); // 3 are left
    EXPECT_EQ(Balance(), 3);
    EXPECT_EQ(Info().inventory.size(), 2u); // one pile of totems, and the pet
}

TEST_F(BackendTest, ABoughtItemBringsWhatItContainsAndItsBonuses)
{
    FaultyBackend::Install();
    LogIn();
    Earn(5);
    // The sale has to be started with the backend first; what the purchase says about it isn't
    // enough.
    Run("Deeplinking", Json("salestart^Party"));
    const Json result = Run("PurchaseItem", R"({"item": {"id": "Feast", "saleActive": true, "saleInfo": {"id": "Party"}}})").result;
    std::vector<std::string> items;
    for (const Json& item : result["items"].Items())
        items.push_back(item["ItemId"].AsText());
    // The gift from the bonus comes first, then what the item contains, then the item itself.
    EXPECT_EQ(items, (std::vector<std::string>{"Totem1", "Pet", "Feast"}));
    EXPECT_EQ(result["items"][0]["RemainingUses"].AsInt(), 2);
    // This bonus is nothing the backend can book, so it is handed on to the game as it stands.
    EXPECT_EQ(result["gameBonuses"].Dump(), R"(["villagers^1"])");
    // The village adds these to its own.
    EXPECT_EQ(result["currencies"]["FD"].AsInt(), 200);
    EXPECT_EQ(result["currencies"]["TP"].AsInt(), 30);
    // The five LS are spent on the feast and the sale pays three, so three are left.
    EXPECT_EQ(result["currencies"]["LS"].AsInt(), 3);
    // A pet is owned once, also when it came as a part of something else.
    Earn(50);
    EXPECT_NE(Run("PurchaseItem", R"({"item": {"id": "Pet"}})").result["error"].AsText(), "");
    // A refused purchase costs nothing: 3 + 50.
    EXPECT_EQ(Balance(), 53);
}

// A purchase is offered again by ConvertCurrencies until the village that made it has saved its
// number under its own name followed by "deliveries". Forty LS are just enough for the feast at 5
// and the totem at 35.
TEST_F(BackendTest, ADeliveryIsOfferedUntilItsVillageNamesIt)
{
    FaultyBackend::Install();
    LogIn();
    Earn(40);
    const auto open = [this](const std::string& village) {
        std::vector<int> numbers;
        const Json reply = Run("ConvertCurrencies", Json(), village).result;
        for (const Json& delivery : reply["deliveries"].Items())
            numbers.push_back(delivery["result"]["delivery"].AsInt());
        return numbers;
    };
    const char* feast = R"({"item": {"id": "Feast"}})";
    const char* totem = R"({"item": {"id": "Totem1"}})";
    const int main = Run("PurchaseItem", feast).result["delivery"].AsInt();
    const int castaways = Run("PurchaseItem", totem, "castaways").result["delivery"].AsInt();
    EXPECT_EQ(open(""), std::vector{main});
    EXPECT_EQ(open("castaways"), std::vector{castaways}) << "the goods of another village arrive";
    const Json again = Run("ConvertCurrencies").result["deliveries"][0]["result"];
    EXPECT_EQ(again["currencies"].Dump(), R"({"FD":200,"TP":30})") << "lavastones are on the account already";
    // Names both numbers on purpose. Only its own counts for castaways, and the main village is
    // still offered its feast.
    Save("castawaysdeliveries", fmt::format("[{}, {}]", main, castaways));
    EXPECT_EQ(open("castaways"), std::vector<int>());
    EXPECT_EQ(open(""), std::vector{main}) << "a village names what belongs to another one";
    // Without a name this deletes the main village, and its open deliveries go with it.
    Run("DeleteVillage");
    EXPECT_EQ(open(""), std::vector<int>());
}

TEST_F(BackendTest, ASaleRunsByTheBackendsClock)
{
    BackendContent& content = BackendContent::Get();
    content.ReadCatalogue(Json::Parse(R"([
        {"id": "Hour", "class": "sales", "custom": {"affectedIap": "Totem1", "time": 60, "bonus": ["TP^5"]}},
        {"id": "Once", "class": "sales", "custom": {"affectedIap": "Totem1", "oneTimeBuy": true, "bonus": ["TP^7"]}}])"));
    FaultyBackend::Install();
    LogIn();
    Earn(1000);
    // Buys a totem each time and returns the TP that the sale added, 0 if none. The two raw
    // strings end and begin with a quotation mark, so the name lands between them as a JSON text.
    const auto bonus = [this](const std::string& sale) {
        return Run("PurchaseItem", Json::Parse(R"({"item": {"id": "Totem1", "saleActive": true, "saleInfo": {"id": ")" + sale + R"("}}})"))
            .result["currencies"]["TP"]
            .AsInt();
    };
    EXPECT_EQ(bonus("Hour"), 0) << "a sale that never began";
    for (const char* sale : {"Hour", "Once"})
        Run("Deeplinking", Json("salestart^" + std::string(sale)));
    EXPECT_EQ(bonus("Hour"), 5);
    EXPECT_EQ(bonus("Once"), 7);
    EXPECT_EQ(bonus("Once"), 0) << "a starter pack comes once";
    // Seventy minutes are more than the sale's whole time, so a second start would show up as a
    // bonus of 5.
    Time::AdvanceManually(70 * 60);
    Run("Deeplinking", Json("salestart^Hour")); // doesn't begin again
    EXPECT_EQ(bonus("Hour"), 0);
}

// Someone who says he is the only player is given the one account in the file, even with a new
// secret. Once a guest has made a second account there is no telling which is meant, and a new one
// is made.
TEST_F(BackendTest, TheOnlyPlayerComesBackWithoutTheSecret)
{
    const auto logIn = [](const std::string& secret) {
        return Await<LoginReply>([&](auto answer) { Backend::Get().LoginWithDevice({.deviceSecret = secret, .isOnlyPlayer = true}, answer); }).value;
    };
    FaultyBackend::Install();
    const std::string first = logIn("old").playerId;
    EXPECT_EQ(logIn("new").playerId, first);
    EXPECT_EQ(logIn("new").playerId, first);
    const std::string second = LogIn("guest").playerId;
    EXPECT_NE(second, first);
    EXPECT_TRUE(logIn("another").isNew) << "nobody knows whose this is";
}

// Goods for real money need a purchase that billing knows; an invented one, a gift code and an
// award are all turned down. A paid purchase is reported at each start until Finish is called, and
// may be delivered repeatedly but is booked once.
TEST_F(BackendTest, RealMoneyItemsNeedAPurchaseAndEachCountsOnce)
{
    struct Shop final : Billing::Listener
    {
        void BillingReady(const std::vector<Billing::Product>& products) override { price = products.at(0).PriceInCents(); }
        void BillingFailed(const std::string&) override {}
        void Purchased(const Billing::Purchase& purchase) override { bought.push_back(purchase); }
        void PurchaseFailed(const std::string&, const std::string& reason) override { failure = reason; }
        int price = 0;
        std::vector<Billing::Purchase> bought;
        std::string failure;
    } shop;
    const TemporaryFolder folder;
    Services::Open(folder.path);
    FaultyBackend::Install();
    LogIn();
    const auto deliver = [this](const std::string& purchase) {
        return Run("RealPurchasedItem", Json::Object({{"item", Json::Object({{"id", "Gold"}})}, {"purchase", purchase}})).result;
    };
    const auto wait = [] {
        for (int i = 0; i < 4; ++i)
            Loop::Frame(0.03);
    };
    EXPECT_NE(deliver("invented")["error"].AsText(), "");
    EXPECT_FALSE(Run("Deeplinking", Json("gift^Gold")).result["itemgranted"].AsBool());
    // Gold is left out without spoiling the rest of the award.
    EXPECT_EQ(Run("AwardItem", R"({"items": ["Gold", "Pet"]})").result["skus"].Dump(), R"(["Pet"])");

    Billing::Get().Initialize(shop, {{"Gold"}, {"Unknown"}});
    // The player first declines and then accepts, which gives one cancelled purchase and one paid.
    for (const bool says : {false, true})
    {
        Billing::ask = [says](const Billing::Product&, const std::function<void(bool)>& answer) { answer(says); };
        Billing::Get().BeginPurchase("Gold");
        wait();
    }
    EXPECT_EQ(shop.price, 199);
    EXPECT_EQ(shop.failure, Billing::cancelled);
    ASSERT_EQ(shop.bought.size(), 1u);

    // The program ends before the goods are there, and again before anybody hears of them.
    const auto startAnew = [&] {
        Billing::Use(nullptr);
        shop.bought.clear();
        Billing::Get().Initialize(shop, {{"Gold"}});
        wait();
    };
    startAnew();
    ASSERT_EQ(shop.bought.size(), 1u) << "paid, and forgotten";
    EXPECT_EQ(deliver(shop.bought[0].id)["currencies"]["LS"].AsInt(), 100);
    startAnew();
    ASSERT_EQ(shop.bought.size(), 1u);
    // The repeated delivery has to succeed, or the game would never get to call Finish. The
    // balance below shows that nothing was booked a second time.
    EXPECT_EQ(deliver(shop.bought[0].id)["error"].AsText(), "") << "it could never be finished";
    EXPECT_EQ(Balance(), 100);
    Billing::Get().Finish(shop.bought[0]);
    startAnew();
    EXPECT_TRUE(shop.bought.empty());
    // Gold has a period of 5 and has run out after six seconds.
    Time::AdvanceManually(6);
    EXPECT_EQ(Info().inventory.size(), 1u) << "the empty purse is gone, the pet stays";
    Services::Close();
}

TEST_F(BackendTest, ItemsAreUsedUpOneByOne)
{
    FaultyBackend::Install();
    LogIn();
    // Two totems with one use each become one pile with two uses, so a single instance can be used
    // twice.
    Run("AwardItem", R"({"items": ["Totem1", "Totem1"]})");
    const std::string instance = Info().inventory.at(0).instanceId;
    const Json request = Json::Object({{"item", Json::Object({{"ItemInstanceId", instance}})}});
    EXPECT_EQ(Run("ConsumeItem", request).result["items"][0]["RemainingUses"].AsInt(), 1);
    EXPECT_EQ(Run("ConsumeItem", request).result["inventory"].Size(), 0u);
    // The pile is gone after its last use, and both the script and the direct request have to
    // refuse it.
    EXPECT_NE(Run("ConsumeItem", request).result["error"].AsText(), "");
    EXPECT_FALSE(Await<std::string>([&](auto answer) { Backend::Get().ConsumeItem(instance, 1, answer); }));
}

TEST_F(BackendTest, ADeedIsRewardedOnceUntilThePlayerStartsOver)
{
    FaultyBackend::Install();
    LogIn();
    // The totems and squirrels that are there afterwards; the answer is the same each time.
    const auto award = [this](const char* deed) {
        // Gives a totem and takes a feast for a named deed. After the first time there is no feast
        // left to take, which doesn't stop the award for another deed.
        const Json reply = Run("AwardItem", Json::Object({{"items", Json::List({"Totem1"})}, {"takes", Json::List({"Feast"})}, {"for", deed}})).result;
        EXPECT_EQ(reply["skus"].Dump(), R"(["Totem1"])");
        std::string owned;
        for (const BackendInventoryItem& item : Info().inventory)
            owned += fmt::format("{} {} ", item.itemId, item.remainingUses.value_or(1));
        return owned;
    };
    Run("AwardItem", R"({"items": ["Feast"]})");
    const std::string before = award("rank 1");
    EXPECT_EQ(before.find("Feast"), std::string::npos) << "what it uses up is still there";
    EXPECT_EQ(award("rank 1"), before);
    // Another deed pays again, so the pile of totems has grown.
    EXPECT_NE(award("rank 2"), before);
    Run("DeleteVillageV2");
    // Starting over empties the inventory and forgets the deeds, so the first rank pays once more.
    EXPECT_EQ(award("rank 1"), "Totem1 1 ");
}

TEST_F(BackendTest, WhatAStoryPromisesComesOnceForEachAnswer)
{
    FaultyBackend::Install();
    LogIn();
    const auto answer = [this](const char* code, const char* deed) { return Run("Deeplinking", Json::Object({{"link", code}, {"for", deed}})).result; };
    EXPECT_EQ(answer("stranger", "story 1")["gameGifts"].Size(), 1u);
    // The repeated answer still says that it was granted but brings no second gift. The first one
    // waits among the deliveries, where it is found exactly once.
    const Json again = answer("stranger", "story 1");
    EXPECT_FALSE(again.Has("gameGifts")) << "two strangers come";
    EXPECT_TRUE(again["itemgranted"].AsBool()) << "who hasn't heard of the first one looks for it";
    EXPECT_EQ(Run("ConvertCurrencies").result["deliveries"].Size(), 1u);
    EXPECT_EQ(answer("stranger", "story 2")["gameGifts"].Size(), 1u);

    // To who starts all over, a story brings its pet again; a code from outside stays used.
    for (int life = 0; life < 2; ++life, Run("DeleteVillageV2"))
        EXPECT_TRUE(answer("welcome", "story 3")["itemgranted"].AsBool()) << life;
    // The code was already used by the story, but under the name of its deed. Used without one it
    // counts separately, and that use survives the deletion below.
    EXPECT_TRUE(Run("Deeplinking", Json("welcome")).result["itemgranted"].AsBool());
    Run("DeleteVillageV2");
    EXPECT_FALSE(Run("Deeplinking", Json("welcome")).result["itemgranted"].AsBool());
}

TEST_F(BackendTest, AnAdvertisementPaysWhatItsCampaignPromises)
{
    FaultyBackend::Install();
    LogIn();
    const Json result = Run("AdWatched", R"({"campaign_id": "ADC003", "rewards": "{\"TP\": 75.0, \"LS\": 5000}"})").result;
    EXPECT_TRUE(result["success"].AsBool());
    // The 5000 LS that were sent count for nothing, the catalogue's 2 are booked. TP goes by the
    // number sent and is passed to the village.
    EXPECT_EQ(result["currencies"].Dump(), R"({"TP":75,"LS":2})");
    EXPECT_EQ(Balance(), 2);
    EXPECT_NE(Run("AdWatched", R"({"campaign_id": "ADC999"})").result["error"].AsText(), "");
}

TEST_F(BackendTest, DeletingAVillageTouchesNoOther)
{
    const char* keys[] = {"villagers_000", "currencies", "Avillagers_000", "ABvillagers_000", "ABcurrencies", "settings", "sessionsLifetime", "saveVersion", "resetProgress"};
    // Village names are prefixes of the keys, so A mustn't take AB along, and the main village
    // without a prefix mustn't take either. The second script clears all villages and their
    // progress but keeps what belongs to the player.
    const struct
    {
        const char* script;
        Json name;
        std::vector<std::string> left;
    } rows[] = {
        {"DeleteVillage", "A", {"ABcurrencies", "ABvillagers_000", "currencies", "resetProgress", "saveVersion", "sessionsLifetime", "settings", "villagers_000"}},
        {"DeleteVillage", {}, {"ABcurrencies", "ABvillagers_000", "Avillagers_000", "resetProgress", "saveVersion", "sessionsLifetime", "settings"}},
        {"DeleteVillageV2", {}, {"saveVersion", "sessionsLifetime", "settings"}},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(fmt::format("{} {}", row.script, row.name.Dump()));
        FaultyBackend::Install();
        LogIn();
        for (const char* key : keys)
            Save(key, "1");
        EXPECT_TRUE(Run(row.script, row.name).result.AsBool());
        EXPECT_EQ(Keys(), row.left);
    }
}

// Each player reports a value and then one that is lower by three, and the higher has to stay. The
// board reads 12, 9, 7, and c, who logged in last, is in the middle.
TEST_F(BackendTest, LeaderboardsKeepTheBestAndShowWhatIsPublic)
{
    FaultyBackend::Install();
    std::string best;
    for (const auto& [secret, days] : {std::pair{"a", 7}, {"b", 12}, {"c", 9}})
    {
        const std::string id = LogIn(secret).playerId;
        if (days == 12)
            best = id;
        Save("player", secret, true);
        Save("hidden", secret);
        Run("UpdatePlayerStatistic", Json::Object({{"statistic", "pirates"}, {"rank", days}}));
        Run("UpdatePlayerStatistic", Json::Object({{"statistic", "pirates"}, {"rank", days - 3}}));
    }
    const auto around = Await<std::vector<LeaderboardRow>>([](auto answer) { Backend::Get().GetLeaderboardAroundPlayer("pirates", 3, answer); });
    ASSERT_EQ(around.value.size(), 3u);
    EXPECT_EQ(around.value[0].playerId, best);
    EXPECT_EQ(around.value[1].value, 9);
    // Positions count from zero.
    EXPECT_EQ(around.value[1].position, 1);
    const auto others = Await<std::vector<UserDataRecord>>([&](auto answer) { Backend::Get().GetUserData(best, {"player", "hidden"}, answer); });
    // The other key was saved without being public, so it is left out of the answer and no error
    // is given.
    ASSERT_EQ(others.value.size(), 1u);
    EXPECT_EQ(others.value[0].value, "b");
}
