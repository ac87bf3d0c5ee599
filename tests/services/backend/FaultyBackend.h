/*
 * Passes requests on to an embedded backend and spoils them by name on the way. Each override
 * gives Pass a name, the caller's answer and a function that makes the real call; Pass notes the
 * name and then drops the request, refuses it or carries it out, and the reply may be swallowed or
 * held back in turn. Tests set the public members between requests, so a change applies to
 * requests made after it, while delay is also looked at when a real answer arrives.
 */
#pragma once
#include "engine/core/Loop.h"
#include "services/backend/EmbeddedBackend.h"

#include <set>

// A real backend behind a bad line: requests can be held up, refused or lost on the way there or back.
//
//     auto& line = FaultyBackend::Install();
//     line.refuse["UpdateUserData"] = BackendError::ServiceUnavailable;
class FaultyBackend final : public Backend
{
public:
    // Requests are named after their operation, scripts after themselves.
    int delay = 0;                                  // further frames until an answer
    // A name that is also in lose is dropped without this refusal.
    std::map<std::string, int> refuse;              // name → code; nothing is carried out
    std::set<std::string> lose;                     // never arrive
    std::set<std::string> loseAnswer;               // are carried out, but nobody hears of it
    // In the order of asking, including requests that were lost or refused.
    std::vector<std::string> asked;

    // The reference stays good as long as this backend is the one in use, for Use takes over the
    // ownership. The new backend is built before the old one is replaced.
    static FaultyBackend& Install(const std::string& path = "")
    {
        auto line = std::make_unique<FaultyBackend>(path);
        FaultyBackend& installed = *line;
        Use(std::move(line));
        return installed;
    }
    explicit FaultyBackend(const std::string& path) : m_real(path) {}

    void LoginWithDevice(const DeviceLoginRequest& request, BackendAnswer<LoginReply> answer) override
    {
        // The function may hold its arguments by reference, as Pass calls it before returning or
        // not at all.
        Pass<LoginReply>("LoginWithDevice", answer, [&](auto back) { m_real.LoginWithDevice(request, back); });
    }
    void LoginWithSocial(const std::string& token, bool create, BackendAnswer<LoginReply> answer) override
    {
        Pass<LoginReply>("LoginWithSocial", answer, [&](auto back) { m_real.LoginWithSocial(token, create, back); });
    }
    void LinkSocial(const std::string& token, bool force, BackendAnswer<NoValue> answer) override
    {
        Pass<NoValue>("LinkSocial", answer, [&](auto back) { m_real.LinkSocial(token, force, back); });
    }
    void UnlinkSocial(BackendAnswer<NoValue> answer) override
    {
        Pass<NoValue>("UnlinkSocial", answer, [&](auto back) { m_real.UnlinkSocial(back); });
    }
    void UpdateDisplayName(const std::string& name, BackendAnswer<std::string> answer) override
    {
        Pass<std::string>("UpdateDisplayName", answer, [&](auto back) { m_real.UpdateDisplayName(name, back); });
    }
    void GetServerTime(BackendAnswer<DateTime> answer) override
    {
        Pass<DateTime>("GetServerTime", answer, [&](auto back) { m_real.GetServerTime(back); });
    }
    void GetTitleData(BackendAnswer<std::map<std::string, std::string>> answer) override
    {
        Pass<std::map<std::string, std::string>>("GetTitleData", answer, [&](auto back) { m_real.GetTitleData(back); });
    }
    void GetCatalogue(const std::string& version, BackendAnswer<std::vector<CatalogueItem>> answer) override
    {
        Pass<std::vector<CatalogueItem>>("GetCatalogue", answer, [&](auto back) { m_real.GetCatalogue(version, back); });
    }
    void GetStore(const std::string& storeId, BackendAnswer<StoreListing> answer) override
    {
        Pass<StoreListing>("GetStore", answer, [&](auto back) { m_real.GetStore(storeId, back); });
    }
    void GetCombinedInfo(const CombinedInfoRequest& request, BackendAnswer<CombinedInfo> answer) override
    {
        Pass<CombinedInfo>("GetCombinedInfo", answer, [&](auto back) { m_real.GetCombinedInfo(request, back); });
    }
    void UpdateUserData(const std::map<std::string, std::string>& data, bool isPublic, BackendAnswer<NoValue> answer) override
    {
        Pass<NoValue>("UpdateUserData", answer, [&](auto back) { m_real.UpdateUserData(data, isPublic, back); });
    }
    void UpdateStatistics(const std::map<std::string, int>& statistics, BackendAnswer<NoValue> answer) override
    {
        Pass<NoValue>("UpdateStatistics", answer, [&](auto back) { m_real.UpdateStatistics(statistics, back); });
    }
    void ConsumeItem(const std::string& instanceId, int uses, BackendAnswer<std::string> answer) override
    {
        Pass<std::string>("ConsumeItem", answer, [&](auto back) { m_real.ConsumeItem(instanceId, uses, back); });
    }
    void ExecuteScript(const std::string& name, const Json& argument, BackendAnswer<ScriptReply> answer) override
    {
        // A script shares its name with a request of the same name: an entry for "ConsumeItem"
        // hits both.
        Pass<ScriptReply>(name, answer, [&](auto back) { m_real.ExecuteScript(name, argument, back); });
    }
    void GetLeaderboard(const std::string& statistic, int start, int count, BackendAnswer<std::vector<LeaderboardRow>> answer) override
    {
        Pass<std::vector<LeaderboardRow>>("GetLeaderboard", answer, [&](auto back) { m_real.GetLeaderboard(statistic, start, count, back); });
    }
    void GetLeaderboardAroundPlayer(const std::string& statistic, int count, BackendAnswer<std::vector<LeaderboardRow>> answer) override
    {
        Pass<std::vector<LeaderboardRow>>("GetLeaderboardAroundPlayer", answer,
            [&](auto back) { m_real.GetLeaderboardAroundPlayer(statistic, count, back); });
    }
    void GetUserData(const std::string& playerId, const std::vector<std::string>& keys, BackendAnswer<std::vector<UserDataRecord>> answer) override
    {
        Pass<std::vector<UserDataRecord>>("GetUserData", answer, [&](auto back) { m_real.GetUserData(playerId, keys, back); });
    }

private:
    // Callers have to name T, since it can't be deduced from a lambda for a std::function.
    template <class T>
    void Pass(const std::string& name, BackendAnswer<T> answer, const std::function<void(BackendAnswer<T>)>& carryOut)
    {
        asked.push_back(name);
        if (lose.contains(name))
            return;
        const auto refused = refuse.find(name);
        if (refused != refuse.end())
        {
            const BackendError error{refused->second, "Refused", 503, "Refused", name + " was refused", ""};
            // No real backend is asked, so the answer has to be put off here. One frame is the
            // least, because a caller may count on not being answered within the request; a delay
            // of 3 makes it four.
            return Later([answer, error] { answer({T(), std::make_shared<BackendError>(error)}); }, 1 + delay);
        }
        // Whether the answer gets lost is settled when the request is made. Clearing loseAnswer
        // afterwards doesn't bring back one that is under way.
        carryOut([this, answer, quiet = loseAnswer.contains(name)](const BackendReply<T>& reply) {
            if (quiet)
                return;
            // The real backend already answers in a later frame, so without a delay nothing needs
            // to be added.
            if (delay == 0)
                return answer(reply);
            // Answer and reply are copied, as the reply is only lent for the length of this call.
            Later([answer, reply] { answer(reply); }, delay);
        });
    }

    EmbeddedBackend m_real;
};
