/*
 * Shows the starter pack that GameSwrveBridge names and sends the player on to the store. Display
 * opens the menu only if both the sale and its good are known; Showing looks them up again and
 * fills the labels. GotIt notes a deed for the sale, closes the menu and opens the front page.
 */
#include "store/StarterPackOfferMenu.h"

#include "data/DataStorage.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/StoreEvents.h"
#include "foundation/Utils.h"
#include "liveops/GameSwrveBridge.h"
#include "persistence/GameSaveFlags.h"
#include "screen/MenuController.h"
#include "store/Deeds.h"
#include "store/PriceButton.h"
#include "store/Sales.h"
#include "store/StoreItem.h"

REGISTER_COMPONENT(StarterPackOfferMenu);

std::span<const Field> StarterPackOfferMenu::Fields()
{
    // Takes in the fields of MenuBase too, as this list stands for the whole menu.
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(StarterPackOfferMenu, "picture", m_picture),
        FIELD(StarterPackOfferMenu, "name", m_name),
        FIELD(StarterPackOfferMenu, "text", m_text),
        FIELD(StarterPackOfferMenu, "gift", m_gift),
        FIELD(StarterPackOfferMenu, "price", m_price),
    };
    return fields;
}

std::span<const Operation> StarterPackOfferMenu::Operations()
{
    static constexpr Operation operations[] = {OPERATION(StarterPackOfferMenu, GotIt), OPERATION(StarterPackOfferMenu, Hide)};
    return operations;
}

void StarterPackOfferMenu::Display()
{
    const auto sale = DataStorage::GetSalesItem(GameSwrveBridge::starterpackRes.starterpackId);
    if (sale && Sales::Offer(*sale))
        MenuController::Show("StarterPackOfferMenu");
}

void StarterPackOfferMenu::Showing(const MenuParameters&)
{
    // The menu is opened by name and is handed no sale, so it finds the pack itself and doesn't
    // rely on the test in Display.
    const auto sale = DataStorage::GetSalesItem(GameSwrveBridge::starterpackRes.starterpackId);
    const auto pack = sale ? Sales::Offer(*sale) : nullptr;
    if (!pack)
        return;
    if (m_picture)
        m_picture->ShowSprite(StoreItem::PictureOf(*pack));
    SetText(m_name, StoreItem::NameOf(*pack));
    SetText(m_text, Sales::TextOf(*sale));
    SetText(m_gift, Sales::GiftOf(*sale));
    SetText(m_price, Utils::Localize("StarterPack_Price", {PriceButton::TextOf(*pack)}));
}

void StarterPackOfferMenu::Hiding(bool stillQueued)
{
    // A menu that is still queued will be shown again, so the prompt counts as done only when it
    // leaves for good.
    if (!stillQueued)
        GameSave::TriggerOnce("StarterPackPrompt");
}

// The backend starts the sale; the store shows it as soon as it hears of that.
void StarterPackOfferMenu::GotIt()
{
    const std::string& pack = GameSwrveBridge::starterpackRes.starterpackId;
    // For a pack p1 the name is "sale p1", and opens is Deeds::sale followed by p1. The deed is
    // handed over before the store opens, which may thus be open before the sale begins.
    Deeds::Owe({.kind = "sale", .name = "sale " + pack, .opens = std::string(Deeds::sale) + pack});
    Hide();
    EventManager::Store::OnOpenStore("storeFront", "starterPack");
}
