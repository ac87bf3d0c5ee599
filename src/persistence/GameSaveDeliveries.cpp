// What the backend grants to a village: taken exactly once, whenever the program ends. Each delivery has a number;
// the village saves the numbers with what they brought, and the backend offers the others again.
#include "foundation/events/ScriptEvents.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveStore.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"

bool GameSave::TakesDelivery(const Json& reply)
{
    if (!reply.Has("delivery"))
        return true;
    // Amounts alone are there before anybody gets hungry; people and potions need a village that lives.
    const bool isForTheLiving = reply.Has("items") || reply.Has("gameGifts");
    return HasVillage() && reply["village"].AsText() == VillageInPlay::prefix
        && (!isForTheLiving || (VillageInPlay::ready && !IsNewVillage()))
        && std::ranges::find(Village().deliveries, reply["delivery"].AsInt()) == Village().deliveries.end();
}

void GameSave::TellReply(const std::string& script, const Json& reply)
{
    const bool isDelivery = reply.Has("delivery") && TakesDelivery(reply);
    EventManager::Cloud::OnCloudScriptResponse(script, reply);
    if (!isDelivery)
        return;
    Village().deliveries.push_back(reply["delivery"].AsInt());
    SendJson(VillageKey("deliveries"), Village().deliveries);
    SaveController::SaveGame();
}

void GameSaveStore::HandleOpenDeliveries(const Json& reply)
{
    for (const Json& number : reply["closed"].Items())
        std::erase(GameSave::Village().deliveries, number.AsInt());
    m_openDeliveries = reply["deliveries"].Items();
    TakeOpenDeliveries();
}

void GameSaveStore::TakeOpenDeliveries()
{
    for (const Json& delivery : std::exchange(m_openDeliveries, {}))
        if (GameSave::TakesDelivery(delivery["result"]))
            GameSave::TellReply(delivery["script"].AsText(), delivery["result"]); // as if the answer had just come
        else
            m_openDeliveries.push_back(delivery);
}
