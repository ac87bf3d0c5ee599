// Writes what the save buffer hands over: private data, public data and statistics one after the other,
// balances as differences on a way of their own.
#include "foundation/EventManager.h"
#include "persistence/CurrencyValue.h"
#include "persistence/PlayFabClientPlugin.h"
#include "persistence/SaveValue.h"
#include "screen/VillageInPlay.h"
#include "services/backend/Account.h"

#include <algorithm>

void PlayFabClientPlugin::HandleSaveRequest(SaveData& data)
{
    std::map<std::string, std::string> privateData, publicData;
    std::map<std::string, int> statistics;
    for (const auto& [key, value] : data)
        if (value.IsRank())
            statistics[key] = value.GetInt();
        else
            (value.IsPublic() ? publicData : privateData)[key] = value.GetString();

    if (!privateData.empty())
        Write(RequestKind::SavePrivateData, "Saving_PrivateData",
            [privateData](BackendAnswer<NoValue> answer) { Backend::Get().UpdateUserData(privateData, false, std::move(answer)); });
    if (!publicData.empty())
        Write(RequestKind::SavePublicData, "Saving_PublicData",
            [publicData](BackendAnswer<NoValue> answer) { Backend::Get().UpdateUserData(publicData, true, std::move(answer)); });
    if (!statistics.empty())
        Write(RequestKind::SaveStatistics, "Saving_Ranking",
            [statistics](BackendAnswer<NoValue> answer) { Backend::Get().UpdateStatistics(statistics, std::move(answer)); });
}

void PlayFabClientPlugin::Write(RequestKind kind, const char* job, std::function<void(BackendAnswer<NoValue>)> request)
{
    m_writes.push_back([this, kind, job, request = std::move(request)] {
        AddStep(job);
        request(Expect<NoValue>(
            kind, 1,
            [this](const NoValue&) {
                m_writes.pop_front();
                if (!m_writes.empty())
                    return m_writes.front()();
                m_toldFullDisk = false;
                EventManager::Save::OnGameSaved();
            },
            [this, kind](const BackendError& error, int index) {
                // The save buffer brings everything again, also what has not been sent yet.
                m_writes.clear();
                EventManager::Save::OnGameSaveFailed();
                HandleError(error, kind, index);
            }));
    });
    if (m_writes.size() == 1)
        m_writes.front()();
}

// ---- Balances

void PlayFabClientPlugin::HandleCurrencySaveRequest(std::map<std::string, CurrencyValue>& data)
{
    Json change = Json::Object();
    bool isNews = false;
    for (const auto& [code, currency] : data)
    {
        int difference = currency.Difference();
        for (const Json& earlier : m_unconfirmedCurrencies)
            difference -= earlier[code].AsInt();
        change.Set(code, difference);
        isNews |= difference != 0;
    }
    change.Set("villagePrefix", VillageInPlay::prefix);
    change.Set("requestId", RandomId());
    if (isNews || m_unconfirmedCurrencies.empty())
        m_unconfirmedCurrencies.push_back(std::move(change));
    m_confirmedCurrencies = 0;
    EventManager::Cloud::OnCloudScriptRequest("UpdateUserCurrency", m_unconfirmedCurrencies.front());
}

void PlayFabClientPlugin::HandleCurrenciesSaved(const Json& result)
{
    // The save buffer takes all of them back when one fails, so each stays until the last is through.
    if (++m_confirmedCurrencies < m_unconfirmedCurrencies.size())
        return EventManager::Cloud::OnCloudScriptRequest("UpdateUserCurrency", m_unconfirmedCurrencies[m_confirmedCurrencies]);
    m_unconfirmedCurrencies.clear();
    Currencies balances;
    ReadValue(FieldKindOf<Currencies>::kind, result["currencies"], &balances);
    EventManager::Cloud::OnCurrenciesResponse(balances);
    EventManager::Save::OnCurrenciesSaved();
}
