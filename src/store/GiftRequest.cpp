#include "store/GiftRequest.h"

#include "engine/time/Time.h"
#include "foundation/EventManager.h"

namespace
{
constexpr const char* giver = "Deeplinking"; // the backend's script
constexpr double patience = 8;              // seconds
}

Routine GiftRequest::Ask(std::string itemId)
{
    const ScopedSubscription<GiftRequest, const std::string&, const Json&> answered(
        EventManager::Cloud::CloudScriptResponse, this, &GiftRequest::HandleAnswer);
    const ScopedSubscription<GiftRequest, const std::string&> failed(EventManager::Cloud::CloudScriptFailed, this, &GiftRequest::HandleFailed);
    m_link = "gift^" + itemId;
    m_granted.reset();
    EventManager::Cloud::OnCloudScriptRequest(giver, Json(m_link));
    for (const double until = Time::UnscaledRunning() + patience; !m_granted && Time::UnscaledRunning() < until;)
        co_await NextFrame();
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
