// How scripts look at what the player owns and at sales, in the game and on the backend.
#include "data/DataStorage.h"
#include "engine/driver/Driver.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/StoreEvents.h"
#include "persistence/GameSaveInventory.h"
#include "services/backend/FaultyBackend.h"
#include "store/PriceButton.h"
#include "store/SaleClock.h"
#include "store/StoreCatalogue.h"

namespace
{
// "LS": what the backend holds, whatever the game believes.
std::string Account(std::string_view code)
{
    int balance = 0;
    FaultyBackend::Wrap().LookInto([&](::Account& player) { balance = player.Balance(code); });
    return std::to_string(balance);
}

std::string SecondsOfSale(std::string_view id)
{
    const auto sale = DataStorage::GetSalesItem(std::string(id));
    if (!sale)
        throw Driver::Failure(fmt::format("there is no sale \"{}\"", id));
    const int left = SaleSecondsLeft(*sale);
    return left == endlessSale ? "endless" : std::to_string(left);
}

// "Totem1 2": as if bought or won before.
void Own(std::string_view words)
{
    const auto [name, count] = Driver::TakeWord(words);
    const std::string id(name);
    const int wanted = std::max(std::atoi(std::string(count).c_str()), 1);
    std::vector<BackendInventoryItem> inventory;
    FaultyBackend::Wrap().LookInto([&](::Account& player) {
        if (const CatalogueItem* item = player.Content().FindItem(id))
            player.Give(*item, wanted);
        inventory = player.Inventory();
    });
    if (std::ranges::find(inventory, id, &BackendInventoryItem::itemId) == inventory.end())
        throw Driver::Failure(fmt::format("the catalogue has no item \"{}\"", id));
    StoreCatalogue::TellInventory(inventory);
}

// As the store does it, wherever the player is.
void Buy(std::string_view id)
{
    const auto item = DataStorage::GetStoreItem(std::string(id));
    if (!item)
        throw Driver::Failure(fmt::format("the store has no \"{}\"", id));
    item->currency == "RM" ? EventManager::InAppPurchase::OnPurchase(item->id) : EventManager::Cloud::OnPurchaseItem(item);
}

// "buy:Totem1": the button with that item's price, on whatever screen it shows.
SceneObject* FindBuyButton(std::string_view name)
{
    constexpr std::string_view start = "buy:";
    if (name.starts_with(start))
        for (const PriceButton* button : FindAll<PriceButton>())
            if (button->IsActiveAndEnabled() && button->GoodId() == name.substr(start.size()))
                return &button->Object();
    return nullptr;
}

[[maybe_unused]] const bool registered = Driver::Answer("account", Account) && Driver::Answer("sale", SecondsOfSale)
    && Driver::Answer("owned", [](std::string_view id) { return std::to_string(GameSave::GetServerInventoryItemCount(std::string(id))); })
    && Driver::Given("owned", Own) && Driver::Given("purchase", Buy) && Driver::Find(FindBuyButton);
}
