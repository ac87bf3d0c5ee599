#pragma once
#include "engine/core/Loop.h"
#include "services/backend/EmbeddedBackend.h"

#include <set>

// A backend behind a bad line: requests can be held up, refused or lost on the way there or back. For
// tests, and for scripts of the driver ("given backend …", FaultyBackend.cpp).
//
//     auto& line = FaultyBackend::Install();
//     line.refuse["UpdateUserData"] = BackendError::ServiceUnavailable;
class FaultyBackend final : public Backend
{
public:
    // Requests are named after their operation, scripts after themselves; "all" stands for every one.
    int delay = 0;                                // further frames until an answer
    std::map<std::string, int> refuse;            // name → code; nothing is carried out
    std::set<std::string> lose;                   // never arrive
    std::set<std::string> loseAnswer;             // are carried out, but nobody hears of it
    std::map<std::string, int> spoil;             // name → code; are carried out, but this comes back
    int soundFirst = 0;                           // so many requests pass before the first fault
    std::map<std::string, std::string> titleData; // in place of what the designers say
    double clockAhead = 0;                        // seconds by which the server's clock differs from the device's
    std::vector<std::string> asked;

    // In front of a real backend that keeps its file there; empty path: nothing is kept.
    static FaultyBackend& Install(const std::string& path = "") { return Install(std::make_unique<EmbeddedBackend>(path)); }
    // In front of the one in use, unless that is one already.
    static FaultyBackend& Wrap();
    explicit FaultyBackend(std::unique_ptr<Backend> real) : m_real(std::move(real)) {}
    // Behind the line; see EmbeddedBackend.
    void LookInto(const std::function<void(Account& player)>& look) { dynamic_cast<EmbeddedBackend&>(*m_real).LookInto(look); }

    void LoginWithDevice(const DeviceLoginRequest& request, BackendAnswer<LoginReply> answer) override
    {
        Pass<LoginReply>("LoginWithDevice", answer, [&](auto back) { m_real->LoginWithDevice(request, back); });
    }
    void LoginWithSocial(const std::string& token, bool create, BackendAnswer<LoginReply> answer) override
    {
        Pass<LoginReply>("LoginWithSocial", answer, [&](auto back) { m_real->LoginWithSocial(token, create, back); });
    }
    void LinkSocial(const std::string& token, bool force, BackendAnswer<NoValue> answer) override
    {
        Pass<NoValue>("LinkSocial", answer, [&](auto back) { m_real->LinkSocial(token, force, back); });
    }
    void UnlinkSocial(BackendAnswer<NoValue> answer) override
    {
        Pass<NoValue>("UnlinkSocial", answer, [&](auto back) { m_real->UnlinkSocial(back); });
    }
    void UpdateDisplayName(const std::string& name, BackendAnswer<std::string> answer) override
    {
        Pass<std::string>("UpdateDisplayName", answer, [&](auto back) { m_real->UpdateDisplayName(name, back); });
    }
    void GetServerTime(BackendAnswer<DateTime> answer) override
    {
        Pass<DateTime>("GetServerTime", answer, [&](auto back) {
            m_real->GetServerTime([this, back](const BackendReply<DateTime>& reply) { back({reply.value.AddSeconds(clockAhead), reply.error}); });
        });
    }
    void GetTitleData(BackendAnswer<std::map<std::string, std::string>> answer) override
    {
        using Data = std::map<std::string, std::string>;
        Pass<Data>("GetTitleData", answer, [&](auto back) {
            m_real->GetTitleData([this, back](const BackendReply<Data>& reply) {
                BackendReply<Data> changed = reply;
                for (const auto& [key, value] : titleData)
                    changed.value[key] = value;
                if (reply && titleData.contains("SaleTrigger"))
                    LookInto([this](Account& player) { player.StartSales(titleData["SaleTrigger"]); });
                back(changed);
            });
        });
    }
    void GetCatalogue(const std::string& version, BackendAnswer<std::vector<CatalogueItem>> answer) override
    {
        Pass<std::vector<CatalogueItem>>("GetCatalogue", answer, [&](auto back) { m_real->GetCatalogue(version, back); });
    }
    void GetStore(const std::string& storeId, BackendAnswer<StoreListing> answer) override
    {
        Pass<StoreListing>("GetStore", answer, [&](auto back) { m_real->GetStore(storeId, back); });
    }
    void GetCombinedInfo(const CombinedInfoRequest& request, BackendAnswer<CombinedInfo> answer) override
    {
        Pass<CombinedInfo>("GetCombinedInfo", answer, [&](auto back) { m_real->GetCombinedInfo(request, back); });
    }
    void UpdateUserData(const std::map<std::string, std::string>& data, bool isPublic, BackendAnswer<NoValue> answer) override
    {
        Pass<NoValue>("UpdateUserData", answer, [&](auto back) { m_real->UpdateUserData(data, isPublic, back); });
    }
    // Whatever befalls one of its parts befalls all of it.
    void Save(const SaveRequest& request, BackendAnswer<std::map<std::string, int>> answer) override
    {
        std::string name = "Save";
        const auto take = [&](const char* part, bool isThere) {
            if (isThere && (lose.contains(part) || refuse.contains(part) || spoil.contains(part) || loseAnswer.contains(part)))
                name = part;
        };
        take("UpdateUserData", !request.privateData.empty() || !request.publicData.empty());
        take("UpdateStatistics", !request.statistics.empty());
        take("UpdateUserCurrency", !request.currencies.empty());
        Pass<std::map<std::string, int>>(name, answer, [&](auto back) { m_real->Save(request, back); });
    }
    void UpdateStatistics(const std::map<std::string, int>& statistics, BackendAnswer<NoValue> answer) override
    {
        Pass<NoValue>("UpdateStatistics", answer, [&](auto back) { m_real->UpdateStatistics(statistics, back); });
    }
    void ConsumeItem(const std::string& instanceId, int uses, BackendAnswer<std::string> answer) override
    {
        Pass<std::string>("ConsumeItem", answer, [&](auto back) { m_real->ConsumeItem(instanceId, uses, back); });
    }
    void ExecuteScript(const std::string& name, const Json& argument, const std::string& village, BackendAnswer<ScriptReply> answer) override
    {
        Pass<ScriptReply>(name, answer, [&](auto back) { m_real->ExecuteScript(name, argument, village, back); });
    }
    void GetLeaderboard(const std::string& statistic, int start, int count, BackendAnswer<std::vector<LeaderboardRow>> answer) override
    {
        Pass<std::vector<LeaderboardRow>>("GetLeaderboard", answer, [&](auto back) { m_real->GetLeaderboard(statistic, start, count, back); });
    }
    void GetLeaderboardAroundPlayer(const std::string& statistic, int count, BackendAnswer<std::vector<LeaderboardRow>> answer) override
    {
        Pass<std::vector<LeaderboardRow>>("GetLeaderboardAroundPlayer", answer,
            [&](auto back) { m_real->GetLeaderboardAroundPlayer(statistic, count, back); });
    }
    void GetUserData(const std::string& playerId, const std::vector<std::string>& keys, BackendAnswer<std::vector<UserDataRecord>> answer) override
    {
        Pass<std::vector<UserDataRecord>>("GetUserData", answer, [&](auto back) { m_real->GetUserData(playerId, keys, back); });
    }

private:
    static FaultyBackend& Install(std::unique_ptr<Backend> real);

    static std::shared_ptr<const BackendError> Refusal(const std::string& name, int code)
    {
        return std::make_shared<const BackendError>(BackendError{code, "Refused", 503, "Refused", name + " was refused", ""});
    }
    // What holds for this request, or for all.
    template <class Names>
    static auto Find(Names& names, const std::string& name)
    {
        const auto found = names.find(name);
        return found == names.end() ? names.find("all") : found;
    }
    template <class T>
    void Pass(const std::string& name, BackendAnswer<T> answer, const std::function<void(BackendAnswer<T>)>& carryOut)
    {
        asked.push_back(name);
        if (soundFirst > 0)
        {
            --soundFirst;
            return carryOut(answer);
        }
        if (Find(lose, name) != lose.end())
            return;
        if (const auto refused = Find(refuse, name); refused != refuse.end())
            return Later([answer, error = Refusal(name, refused->second)] { answer({T(), error}); }, 1 + delay);
        if (const auto spoiled = Find(spoil, name); spoiled != spoil.end())
            return carryOut([answer, error = Refusal(name, spoiled->second)](const BackendReply<T>&) { answer({T(), error}); });
        carryOut([this, answer, quiet = Find(loseAnswer, name) != loseAnswer.end()](const BackendReply<T>& reply) {
            if (quiet)
                return;
            if (delay == 0)
                return answer(reply);
            Later([answer, reply] { answer(reply); }, delay);
        });
    }

    std::unique_ptr<Backend> m_real;
};
