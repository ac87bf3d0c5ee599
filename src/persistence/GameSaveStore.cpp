// The instance: where the saved state lives, what the backend answers, opening a village.
#include "persistence/GameSaveStore.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/events/CurrencyEvents.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/SaveEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveKeys.h"
#include "persistence/SaveController.h"

REGISTER_COMPONENT(GameSaveStore);

void GameSaveStore::Awake()
{
    s_instance = this;
    // The account, the open village and the subscriptions live in this object, so it has to
    // outlast the scene.
    Object().SurviveSceneLoads();
    // Provisional dates: the first load replaces them with the stored ones, or with server time.
    account.launchDate = account.firstLaunchDate = Time::UniversalNow();
    EventManager::Cloud::GameServerLoggedIn.Subscribe(this, &GameSaveStore::HandleGameServerLoggedIn);
    EventManager::Load::GameFirstLoad.Subscribe(this, &GameSaveStore::HandleGameFirstLoad);
    EventManager::Cloud::CustomTitleData.Subscribe(this, &GameSaveStore::HandleCustomTitleData);
    EventManager::Cloud::CurrenciesResponse.Subscribe(this, &GameSaveStore::HandleCurrenciesUpdated);
    EventManager::Cloud::CloudScriptResponse.Subscribe(this, &GameSaveStore::HandleCloudScript);
    EventManager::Cloud::UpdateServerInventory.Subscribe(this, &GameSaveStore::HandleUpdateInventory);
    EventManager::Game::SimulationEnded.Subscribe(this, &GameSaveStore::TakeOpenDeliveries);
}

GameSave::Account& GameSave::Get()
{
    if (GameSaveStore* store = GameSaveStore::Instance())
        return store->account;
    // One shared blank account, cleared at each call, so whatever is written to it is lost.
    static Account none;
    return none = Account();
}

VillageSaveGroup& GameSave::Village()
{
    if (HasVillage())
        return *GameSaveStore::Instance()->currentVillage;
    // Each call without a village destroys the previous empty group, so a reference from an
    // earlier call dangles.
    static std::unique_ptr<VillageSaveGroup> none;
    none = std::make_unique<VillageSaveGroup>(std::nullopt);
    return *none;
}

// The main village's prefix is empty, which leaves its keys bare.
std::string GameSave::VillageKey(const char* name) { return VillageInPlay::prefix + name; }

void GameSaveStore::HandleGameServerLoggedIn(const std::string& playerId, const std::string& userName)
{
    account.uuid = playerId;
    account.username = userName;
}

void GameSaveStore::HandleFacebookName(const std::string& name)
{
    if (!name.empty())
        GameSave::SetPlayer(name);
}

// Replaces the whole map: flags absent from the new answer are gone, and so are values set through
// SetTitleFlag.
void GameSaveStore::HandleCustomTitleData(std::map<std::string, std::string>& values) { account.titleFlags = values; }

void GameSaveStore::HandleUpdateInventory(std::vector<std::shared_ptr<ServerInventoryItem>>& items)
{
    account.serverInventory = items;
    // Comes after the assignment, so listeners find the new inventory.
    EventManager::Cloud::OnServerInventoryUpdated();
}

void GameSaveStore::HandleCurrenciesUpdated(std::map<std::string, int>& currencies)
{
    for (const auto& [currency, value] : currencies)
    {
        // This currency belongs to the account, so it is handled even without a village. With 100
        // from the backend and a pending difference of 20, the player has 120.
        if (currency == "LS")
        {
            // What was earned since the backend looked is still on its way there.
            account.lavastones = value + SaveController::PendingDifference(currency);
            EventManager::System::OnCurrencyUpdated(currency, account.lavastones);
            continue;
        }
        if (!GameSave::HasVillage())
            continue;
        // A currency the village already knows goes through GainCurrency; a new one starts with
        // the received value.
        if (GameSave::Village().currencies.contains(currency))
            GameSave::GainCurrency(currency, value, "", nullptr, false, false);
        else
        {
            // The backend has given it away already: it must not be lost with this run.
            GameSave::Village().currencies[currency] = value;
            GameSave::SendJson(GameSave::VillageKey("currencies"), GameSave::Village().currencies);
            SaveController::SaveGame();
        }
        // Reports the village's total, not the received value, and so has to follow both branches.
        EventManager::System::OnCurrencyUpdated(currency, GameSave::GetCurrency(currency));
    }
}

// ---- Opening a village

void GameSaveStore::LoadVillage(const std::string& prefix, GameSave::VillageCallback callback)
{
    // Callback and subscription must be in place before the request is raised, since the answer
    // may arrive while it is still running.
    m_customGameResult = std::move(callback);
    // A second request before the answer takes the first one's place.
    EventManager::Save::CustomVillageLoaded.Unsubscribe(this, &GameSaveStore::HandleCustomGameLoad);
    EventManager::Save::CustomVillageLoaded.Subscribe(this, &GameSaveStore::HandleCustomGameLoad);
    EventManager::Save::OnCustomVillageRequest(prefix);
}

void GameSaveStore::HandleCustomGameLoad(const std::string& prefix, std::map<std::string, SaveValue>& data, std::map<std::string, int>&)
{
    // One request takes one answer. Unsubscribing first also means that a LoadVillage made from
    // the callback keeps its own subscription.
    EventManager::Save::CustomVillageLoaded.Unsubscribe(this, &GameSaveStore::HandleCustomGameLoad);
    // Set before the callback runs, so the callback can already work with the new village.
    currentVillage = GameSave::CreateVillageGroup(prefix, data);
    if (currentVillage->newVillage)
        DebugTool::Log("New save!");
    // Moved into a local first: a callback that calls LoadVillage again stores its successor in
    // the member without destroying the one still running.
    if (const GameSave::VillageCallback callback = std::move(m_customGameResult))
        callback(true, currentVillage);
}
