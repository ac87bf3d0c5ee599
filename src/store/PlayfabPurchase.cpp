/*
 * Takes the list of order ids out of the saved data when the game is first loaded, and holds it
 * for GetOrders.
 */
#include "store/PlayfabPurchase.h"

#include "engine/core/SceneObject.h"
#include "foundation/events/LoadEvents.h"
#include "persistence/SaveReading.h"

REGISTER_COMPONENT(PlayfabPurchase);

void PlayfabPurchase::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    EventManager::Load::GameFirstLoad.Subscribe(this, &PlayfabPurchase::HandleGameFirstLoad);
}

void PlayfabPurchase::HandleGameFirstLoad(SaveData& data)
{
    // Emptied first, so that no ids of an earlier load remain.
    m_initiatedPurchases.clear();
    SaveReading::Read(data, "orderIds", m_initiatedPurchases);
}
