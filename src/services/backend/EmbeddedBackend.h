#pragma once
#include "services/backend/Account.h"
#include "services/backend/Backend.h"
#include "services/backend/BackendStore.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

// A backend in one file on this device. It trusts the client as little as one elsewhere would:
// prices, rewards and rights are its own. What it has answered is on disk.
//
// What one frame asks for happens together or, if the program is killed, not at all: a payment is never
// parted from what it bought. Only a request that is refused goes alone. The frames' requests are carried
// out one after the other on a thread of their own, so that no frame waits for the disk. On the manual
// clock they run in the next frame instead, and every run of a test is the same.
class EmbeddedBackend final : public Backend
{
public:
    // Empty path: nothing is kept beyond the run.
    explicit EmbeddedBackend(std::string path);
    ~EmbeddedBackend() override; // carries out what was asked before

    // At once, not a frame later: for scripts and tests that look into the player's account or fill it.
    void LookInto(const std::function<void(Account& player)>& look);

    void LoginWithDevice(const DeviceLoginRequest& request, BackendAnswer<LoginReply> answer) override;
    void LoginWithSocial(const std::string& token, bool create, BackendAnswer<LoginReply> answer) override;
    void LinkSocial(const std::string& token, bool force, BackendAnswer<NoValue> answer) override;
    void UnlinkSocial(BackendAnswer<NoValue> answer) override;
    void UpdateDisplayName(const std::string& name, BackendAnswer<std::string> answer) override;

    void GetServerTime(BackendAnswer<DateTime> answer) override;
    void GetTitleData(BackendAnswer<std::map<std::string, std::string>> answer) override;
    void GetCatalogue(const std::string& version, BackendAnswer<std::vector<CatalogueItem>> answer) override;
    void GetStore(const std::string& storeId, BackendAnswer<StoreListing> answer) override;

    void GetCombinedInfo(const CombinedInfoRequest& request, BackendAnswer<CombinedInfo> answer) override;
    void UpdateUserData(const std::map<std::string, std::string>& data, bool isPublic, BackendAnswer<NoValue> answer) override;
    void Save(const SaveRequest& request, BackendAnswer<std::map<std::string, int>> answer) override;
    void UpdateStatistics(const std::map<std::string, int>& statistics, BackendAnswer<NoValue> answer) override;
    void ConsumeItem(const std::string& instanceId, int uses, BackendAnswer<std::string> answer) override;
    void ExecuteScript(const std::string& name, const Json& argument, const std::string& village, BackendAnswer<ScriptReply> answer) override;

    void GetLeaderboard(const std::string& statistic, int start, int count, BackendAnswer<std::vector<LeaderboardRow>> answer) override;
    void GetLeaderboardAroundPlayer(const std::string& statistic, int count, BackendAnswer<std::vector<LeaderboardRow>> answer) override;
    void GetUserData(const std::string& playerId, const std::vector<std::string>& keys, BackendAnswer<std::vector<UserDataRecord>> answer) override;

private:
    // Thrown by requests; everything they had changed is taken back.
    struct Refusal
    {
        BackendError::Code code;
        std::string message;
    };

    // `work` fills the reply, within a transaction and away from the frame thread.
    template <class T, class Work>
    void Request(BackendAnswer<T> answer, Work work);
    // The same for the player who is logged in.
    template <class T, class Work>
    void PlayerRequest(BackendAnswer<T> answer, Work work);
    struct Job
    {
        std::function<void(Database&)> work;
        std::function<void(std::shared_ptr<const BackendError>)> answer; // none: it worked
    };
    struct Group
    {
        std::vector<Job> jobs;
        bool hasLogin = false;
    };
    void Ask(Job job);
    void HandOver();
    void RunGroups();
    void CarryOut(const Group& group);
    void AnswerReaders(const Group& group, std::vector<std::shared_ptr<const BackendError>>& errors);
    std::shared_ptr<const BackendError> Try(Database& file, const Job& job);
    std::shared_ptr<const BackendError> Explain(const std::exception& error);

    // The backend's own time: where the device's clock was set back, it goes on from what it told before, so
    // that no village grows younger.
    DateTime Now(Database& file) const;
    void KeepTime(Database& file) const;
    void RunScript(Database& file, Account& player, const Json& argument, const std::string& village, const std::vector<std::string>& paid,
        ScriptReply& reply) const; // the one that the reply names
    LoginReply LogIn(Database& file, std::string playerId, bool isNew);
    std::vector<LeaderboardRow> Leaderboard(Database& file, const std::string& statistic, int start, int count);

    // Requests without an answer yet, of this backend and of all; the program waits for them before it ends.
    int m_underWay = 0;
    static inline int s_underWay = 0;
    static const bool s_holdsTheEnd;

    Group m_asked; // in this frame
    const std::string m_path;
    const BackendContent m_content;
    std::unique_ptr<BackendStore> m_store; // opened by the first request
    std::string m_playerId;                // touched by requests only, which never overlap; so is the next
    bool m_isDamaged = false;

    std::thread m_thread;
    std::mutex m_lock;
    std::condition_variable m_wake;
    std::deque<Group> m_groups;
    bool m_ending = false;
};
