#pragma once
#include "engine/time/DateTime.h"
#include "services/Service.h"
#include "services/backend/BackendRecords.h"

#include <functional>

// A failed request. The codes that the game treats apart have names of their own.
struct BackendError
{
    enum Code : int
    {
        AccountNotFound = 1001,
        AlreadyLinked = 1011,   // the social account belongs to this player already
        LinkedToAnother = 1012, // … to another player
        ServiceUnavailable = 1123,
        NotLoggedIn = 2001,
        BadRequest = 2002,
        UnknownScript = 2003,
        StorageFull = 2004,   // the disk has no room; what was saved before stays
        StorageFailed = 2005, // it can't be written for another reason, which may pass
    };

    int code = 0;
    std::string name; // of the code, in one word; the number when it has none
    int status = 400; // of the answer as a whole, with its text
    std::string statusText = "BadRequest";
    std::string message;
    std::string details;
};

// Has either a value or an error.
template <class T>
struct BackendReply
{
    T value;
    std::shared_ptr<const BackendError> error;
    explicit operator bool() const { return !error; }
};

// Called on a later frame, exactly once, unless the request was lost.
template <class T>
using BackendAnswer = std::function<void(const BackendReply<T>&)>;

// Keeps the players' saved state and runs the scripts that the client is not trusted with.
// All requests but the two logins and the server time need a player who is logged in.
class Backend : public Service<Backend>
{
public:
    static std::unique_ptr<Backend> MakeDefault();

    // ---- Who plays
    virtual void LoginWithDevice(const DeviceLoginRequest& request, BackendAnswer<LoginReply> answer) = 0;
    virtual void LoginWithSocial(const std::string& token, bool create, BackendAnswer<LoginReply> answer) = 0;
    // `force` takes the social account away from another player.
    virtual void LinkSocial(const std::string& token, bool force, BackendAnswer<NoValue> answer) = 0;
    virtual void UnlinkSocial(BackendAnswer<NoValue> answer) = 0;
    // Answers the name as it was stored.
    virtual void UpdateDisplayName(const std::string& name, BackendAnswer<std::string> answer) = 0;

    // ---- What is the same for everybody
    virtual void GetServerTime(BackendAnswer<DateTime> answer) = 0;
    virtual void GetTitleData(BackendAnswer<std::map<std::string, std::string>> answer) = 0;
    virtual void GetCatalogue(const std::string& version, BackendAnswer<std::vector<CatalogueItem>> answer) = 0;
    virtual void GetStore(const std::string& storeId, BackendAnswer<StoreListing> answer) = 0;

    // ---- The player's own state
    virtual void GetCombinedInfo(const CombinedInfoRequest& request, BackendAnswer<CombinedInfo> answer) = 0;
    // At most ten keys; an empty text removes the key.
    virtual void UpdateUserData(const std::map<std::string, std::string>& data, bool isPublic, BackendAnswer<NoValue> answer) = 0;
    // All of it or nothing; answers the balances.
    virtual void Save(const SaveRequest& request, BackendAnswer<std::map<std::string, int>> answer) = 0;
    virtual void UpdateStatistics(const std::map<std::string, int>& statistics, BackendAnswer<NoValue> answer) = 0;
    // Takes uses from an item of the inventory; answers its instance id.
    virtual void ConsumeItem(const std::string& instanceId, int uses, BackendAnswer<std::string> answer) = 0;
    // See scripts/ServerScripts.h. An argument object may carry a "requestId": the same one is carried
    // out once only, however often it is sent. `village` is the one that gets what the script grants: a result with
    // the number of a "delivery" is offered again by "ConvertCurrencies" until that village's data "deliveries"
    // name the number.
    virtual void ExecuteScript(const std::string& name, const Json& argument, const std::string& village, BackendAnswer<ScriptReply> answer) = 0;

    // ---- Others
    virtual void GetLeaderboard(const std::string& statistic, int start, int count, BackendAnswer<std::vector<LeaderboardRow>> answer) = 0;
    virtual void GetLeaderboardAroundPlayer(const std::string& statistic, int count, BackendAnswer<std::vector<LeaderboardRow>> answer) = 0;
    // Public data only, unless it is the player's own.
    virtual void GetUserData(const std::string& playerId, const std::vector<std::string>& keys, BackendAnswer<std::vector<UserDataRecord>> answer) = 0;
};
