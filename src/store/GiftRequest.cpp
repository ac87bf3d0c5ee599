#include "store/GiftRequest.h"

#include "engine/time/Time.h"
#include "foundation/EventManager.h"
#include "persistence/GameSave.h"

namespace
{
constexpr const char* giver = "Deeplinking"; // the backend's script
// Seconds until an answer counts as lost, and until the backend has told what the player owns.
constexpr double patience = 8, secondLook = 3;
}

Routine GiftRequest::Ask(std::string itemId)
{
    const ScopedSubscription<GiftRequest, const std::string&, const Json&> answered(
        EventManager::Cloud::CloudScriptResponse, this, &GiftRequest::HandleAnswer);
    const ScopedSubscription<GiftRequest, const std::string&> failed(EventManager::Cloud::CloudScriptFailed, this, &GiftRequest::HandleFailed);
    const int before = GameSave::GetServerInventoryItemCount(itemId);
    m_link = "gift^" + itemId;
    m_granted.reset();
    EventManager::Cloud::OnCloudScriptRequest(giver, Json(m_link));
    for (const double until = Time::UnscaledRunning() + patience; !m_granted && Time::UnscaledRunning() < until;)
        co_await NextFrame();
    if (m_granted)
        co_return;
    // It may have been given unheard, and must not be given twice.
    EventManager::Cloud::OnCurrenciesAndServerInventoryRequest();
    for (const double until = Time::UnscaledRunning() + secondLook; !m_granted && Time::UnscaledRunning() < until;)
    {
        co_await NextFrame();
        if (GameSave::GetServerInventoryItemCount(itemId) > before)
            m_granted = true;
    }
}

void GiftRequest::HandleAnswer(const std::string& script, const Json& reply)
{
    // The answer to another request names another present.
    if (script == giver && reply["deeplink"].AsText() == m_link)
        m_granted = reply["itemgranted"].AsBool();
}

void GiftRequest::HandleFailed(const std::string& script)
{
    if (script == giver)
        m_granted = false;
}
