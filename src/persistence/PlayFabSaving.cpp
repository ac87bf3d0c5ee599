// Writes what the save buffer hands over: private data, public data and statistics, all in the frame of the
// save, which the backend carries out together; balances as differences on a way of their own.
#include "foundation/EventManager.h"
#include "foundation/VillageInPlay.h"
#include "persistence/CurrencyValue.h"
#include "persistence/PlayFabClientPlugin.h"
#include "persistence/SaveValue.h"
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

void PlayFabClientPlugin::Write(RequestKind kind, const char* job, const std::function<void(BackendAnswer<NoValue>)>& request)
{
    ++m_writesUnderWay;
    // The save buffer hears once how all of them went; after a failure it brings everything again.
    const auto end = [this](bool worked) {
        m_writeFailed |= !worked;
        if (--m_writesUnderWay > 0)
            return;
        if (std::exchange(m_writeFailed, false))
            return EventManager::Save::OnGameSaveFailed();
        m_toldFullDisk = false;
        EventManager::Save::OnGameSaved();
    };
    AddStep(job);
    request(Expect<NoValue>(
        kind, 1, [end](const NoValue&) { end(true); },
        [this, end, kind](const BackendError& error, int index) {
            end(false);
            HandleError(error, kind, index);
        }));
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
    // All in this frame, which the village's own data go with: one of them may pay for what stands there.
    m_currenciesUnderWay = m_unconfirmedCurrencies.size();
    for (const Json& change : std::vector(m_unconfirmedCurrencies))
        EventManager::Cloud::OnCloudScriptRequest("UpdateUserCurrency", change);
}

// The save buffer takes all of them back when one fails, so each stays until the last is through.
void PlayFabClientPlugin::EndCurrencySave(bool worked, const Json& result)
{
    m_currencyFailed |= !worked;
    if (m_currenciesUnderWay == 0 || --m_currenciesUnderWay > 0)
        return;
    if (std::exchange(m_currencyFailed, false))
        return EventManager::Save::OnCurrenciesSaveFailed();
    m_unconfirmedCurrencies.clear();
    Currencies balances;
    ReadValue(FieldKindOf<Currencies>::kind, result["currencies"], &balances);
    EventManager::Cloud::OnCurrenciesResponse(balances);
    EventManager::Save::OnCurrenciesSaved();
}
