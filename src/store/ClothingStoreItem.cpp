/*
 * Fills one card of the store with an offer and shows the villager wearing it. Setup takes the
 * offer, its pieces and its price, then Dress puts the pieces on a copy of the wearer's record and
 * draws a figure from that copy. Taps go to the menu, which keeps the choice and does the buying;
 * the card itself changes neither the villager nor the save.
 */
#include "store/ClothingStoreItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveSales.h"
#include "persistence/VillagerSave.h"
#include "screen/PriceLook.h"
#include "store/ClothingStoreMenu.h"
#include "store/StoreItem.h"
#include "villagers/People.h"
#include "villagers/VillagerPreview.h"

REGISTER_COMPONENT(ClothingStoreItem);

std::span<const Field> ClothingStoreItem::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ClothingStoreItem, "card", m_card),
        FIELD(ClothingStoreItem, "holder", m_holder),
        FIELD(ClothingStoreItem, "covers", m_covers),
        FIELD(ClothingStoreItem, "name", m_name),
        FIELD(ClothingStoreItem, "description", m_description),
        FIELD(ClothingStoreItem, "free", m_free),
        FIELD(ClothingStoreItem, "price", m_price),
        FIELD(ClothingStoreItem, "cost", m_cost),
    };
    return fields;
}

std::span<const Operation> ClothingStoreItem::Operations()
{
    static constexpr Operation operations[] = {OPERATION(ClothingStoreItem, HandleTap), OPERATION(ClothingStoreItem, HandleApply)};
    return operations;
}

// A card that was not set up yet has no offer and counts as not owned.
bool ClothingStoreItem::IsOwned() const { return m_offer && Wardrobe::IsOwned(*m_offer); }

void ClothingStoreItem::Setup(ClothingStoreMenu& menu, const Wardrobe::Offer& offer, const VillagerSave& wearer)
{
    m_menu = menu;
    m_offer = offer;
    m_pieces = Wardrobe::GetPieces(*offer);
    Object().name = offer->id;
    SetText(m_name, StoreItem::NameOf(*offer));
    SetText(m_description, StoreItem::DescriptionOf(*offer));
    if (m_covers)
    {
        const auto type = Wardrobe::TypeOf(m_pieces);
        m_covers->ShowSprite(type ? fmt::format("Clothing-{}", NameOf(*type)) : "");
    }
    const bool isOwned = IsOwned();
    SetShown(m_free, isOwned);
    SetShown(m_price, !isOwned);
    const int cost = GameSave::CalculateDiscount(offer->id, offer->cost);
    SetText(m_cost, Utils::NumberFormat(cost));
    // Compares with the discounted cost, the same sum that the menu asks for in HandleApply, so
    // that the look of the button and the purchase agree.
    ShowPayable(m_price ? m_price->Get<Button>() : nullptr, m_cost.Get(), GameSave::GetCurrency(offer->currency) >= cost);
    SetSelected(false);
    Dress(wearer);
}

void ClothingStoreItem::Dress(const VillagerSave& wearer)
{
    constexpr float scale = 1.25f;
    // The figure goes on with the record that it was made with.
    if (m_looks && m_looks->id == wearer.id)
        *m_looks = wearer;
    else
        m_looks = std::make_shared<VillagerSave>(wearer);
    // The pieces go on the card's own copy, so the villager's record stays as it is until the menu
    // applies the choice.
    Wardrobe::PutOn(*m_looks, m_pieces, true);
    // A figure that still holds m_looks belongs to the same villager and only has to be redrawn.
    // For another villager m_looks was made anew above, so the records differ and the old figure
    // gives way to a new one.
    if (m_preview && RecordOf(m_preview.Get()) == m_looks)
        return ShowNewLooks(m_preview.Get());
    if (m_preview)
        ObjectOf(*m_preview).Destroy();
    m_preview = RefTo(m_holder ? VillagerPreview::Create(m_looks, *m_holder, scale) : nullptr);
}

void ClothingStoreItem::OnDestroy()
{
    if (m_preview)
        ObjectOf(*m_preview).Destroy();
}

void ClothingStoreItem::SetSelected(bool selected)
{
    if (m_card)
        m_card->SetSprite(selected ? "ui_row_chosen" : "ui_paper");
}

void ClothingStoreItem::HandleTap()
{
    if (m_menu)
        m_menu->Select(this);
}

void ClothingStoreItem::HandleApply()
{
    // The menu's HandleApply works on the chosen card, so this card has to be chosen first;
    // otherwise the button would act on another card or on none.
    HandleTap();
    if (m_menu)
        m_menu->HandleApply();
}
