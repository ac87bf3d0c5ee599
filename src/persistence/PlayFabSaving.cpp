// Writes what the save buffer hands over: one request for all of it, since a price belongs to what it paid for. One that
// nobody answers is sent again; balances travel as differences, and each is booked once.
#include "engine/time/Time.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/SaveEvents.h"
#include "foundation/VillageInPlay.h"
#include "persistence/CurrencyValue.h"
#include "persistence/PlayFabClientPlugin.h"
#include "persistence/SaveValue.h"
#include "services/backend/Account.h"

namespace
{
constexpr double patience = 20; // seconds
constexpr int fewestFrames = 5; // one long frame is no slow answer
}

void PlayFabClientPlugin::HandleSaveAllRequest(SaveData& data, std::map<std::string, CurrencyValue>& currencies)
{
    SaveRequest request;
    for (const auto& [key, value] : data)
        if (value.IsRank())
            request.statistics[key] = value.GetInt();
        else
            (value.IsPublic() ? request.publicData : request.privateData)[key] = value.GetString();
    RememberChange(currencies);
    request.currencies = m_unconfirmedCurrencies;

    const int number = ++m_save.number;
    m_save.isUnderWay = true;
    m_save.sentAt = Time::SinceStartup();
    m_save.sentInFrame = Time::FrameCount();
    AddStep("Saving_PrivateData");
    m_save.timers.push_back(m_watchDog.StartTimer(RequestKind::SavePrivateData));
    Backend::Get().Save(request, [self = Ref<PlayFabClientPlugin>(this), number](const BackendReply<Currencies>& reply) {
        // The answer to one that was given up may still come; another one has taken its place.
        if (self && self->m_save.isUnderWay && number == self->m_save.number)
            self->EndSave(reply);
    });
}

// What waits for the backend now, without what earlier requests have told it, perhaps unheard.
void PlayFabClientPlugin::RememberChange(const std::map<std::string, CurrencyValue>& currencies)
{
    Json change = Json::Object();
    bool isNews = false;
    for (const auto& [code, currency] : currencies)
    {
        int difference = currency.Difference();
        for (const Json& earlier : m_unconfirmedCurrencies)
            difference -= earlier[code].AsInt();
        change.Set(code, difference);
        isNews |= difference != 0;
    }
    if (!isNews)
        return;
    change.Set("villagePrefix", VillageInPlay::prefix);
    change.Set("requestId", RandomId());
    m_unconfirmedCurrencies.push_back(std::move(change));
}

void PlayFabClientPlugin::EndSave(const BackendReply<Currencies>& reply)
{
    m_save.isUnderWay = false;
    progressTracker.FinishQuery(1);
    // One that was refused has been heard, too.
    for (const int timer : std::exchange(m_save.timers, {}))
        m_watchDog.StopTimer(RequestKind::SavePrivateData, timer);
    if (!reply)
    {
        EventManager::Save::OnCurrenciesSaveFailed();
        EventManager::Save::OnGameSaveFailed();
        return HandleError(*reply.error, RequestKind::SavePrivateData, 0);
    }
    m_toldDisk = false;
    if (!std::exchange(m_unconfirmedCurrencies, {}).empty())
    {
        Currencies balances = reply.value;
        EventManager::Cloud::OnCurrenciesResponse(balances);
    }
    EventManager::Save::OnCurrenciesSaved();
    EventManager::Save::OnGameSaved();
}

// The save buffer brings everything again. The watchdog goes on waiting for the first answer.
void PlayFabClientPlugin::WatchSave()
{
    const bool isWaitedFor = Time::SinceStartup() - m_save.sentAt < patience || Time::FrameCount() - m_save.sentInFrame < fewestFrames;
    if (!m_save.isUnderWay || isWaitedFor)
        return;
    m_save.isUnderWay = false;
    progressTracker.FinishQuery(1);
    EventManager::Save::OnCurrenciesSaveFailed();
    EventManager::Save::OnGameSaveFailed();
}
