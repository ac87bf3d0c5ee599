/*
 * Runs the store's screen for one villager at a time: Setup takes the villager, ShowCards lists
 * the offers that pass the filters, and Select tries a card on the large figure. Trying on happens
 * in m_looks, a copy; the villager's own record changes only through Dress and HandleCancel, and
 * both end in Dressed, which redraws all that shows the villager. What is not owned goes through a
 * question and a purchase before it is put on.
 */
#include "store/ClothingStoreMenu.h"

#include "engine/ui/OptionalParts.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveSales.h"
#include "persistence/VillagerSave.h"
#include "screen/AlertPop.h"
#include "screen/MenuController.h"
#include "screen/ProgressBar.h"
#include "store/ClothingStoreItem.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "villagers/VillagerPreview.h"

REGISTER_COMPONENT(ClothingStoreMenu);

std::span<const Field> ClothingStoreMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(ClothingStoreMenu, "cards", m_cardHolder),
        FIELD(ClothingStoreMenu, "empty", m_empty),
        FIELD(ClothingStoreMenu, "holder", m_previewHolder),
        FIELD(ClothingStoreMenu, "name", m_name),
        FIELD(ClothingStoreMenu, "setInfo", m_setInfo),
        FIELD(ClothingStoreMenu, "applyInfo", m_applyInfo),
        FIELD(ClothingStoreMenu, "hats", m_hats),
        FIELD(ClothingStoreMenu, "torsos", m_torsos),
        FIELD(ClothingStoreMenu, "legs", m_legs),
        FIELD(ClothingStoreMenu, "sets", m_sets),
        FIELD(ClothingStoreMenu, "farming", m_farming),
        FIELD(ClothingStoreMenu, "healing", m_healing),
        FIELD(ClothingStoreMenu, "building", m_building),
        FIELD(ClothingStoreMenu, "research", m_research),
        FIELD(ClothingStoreMenu, "crafting", m_crafting),
    };
    return fields;
}

std::span<const Operation> ClothingStoreMenu::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(ClothingStoreMenu, HandleFilter),
        OPERATION(ClothingStoreMenu, HandleNextVillager),
        OPERATION(ClothingStoreMenu, HandlePreviousVillager),
        OPERATION(ClothingStoreMenu, Randomize),
        OPERATION(ClothingStoreMenu, HandleCancel),
        OPERATION(ClothingStoreMenu, HandleApply),
    };
    return operations;
}

namespace
{
Villager* FindVillager(int id)
{
    const VillagerManager* roster = VillagerManager::Instance();
    return roster ? roster->GetVillager(id) : nullptr;
}
}

void ClothingStoreMenu::ShowClothingStore(Villager* villager)
{
    // Hands over the villager's number, not the pointer; CanShow and Showing look it up again and
    // refuse or pass on what the roster then finds.
    if (villager)
        MenuController::Show<ClothingStoreMenu>({.villager = NumberOf(villager)});
}

// ---- Coming and going

bool ClothingStoreMenu::CanShow(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    return given && FindVillager(given->villager);
}

void ClothingStoreMenu::Showing(const MenuParameters& parameters)
{
    // Back from the store, it shows who was there last.
    const auto* given = Given<Parameters>(parameters);
    Setup(m_villager || !given ? m_villager.Get() : FindVillager(given->villager));
}

void ClothingStoreMenu::BeingShown(const MenuParameters&) { GameSave::TriggerOnce("ClothingHutVillager"); }

void ClothingStoreMenu::Hiding(bool stillQueued)
{
    // The closing is reported only when the menu is not waiting to come back. The cards and the
    // figure go in both cases, since Setup makes them again at the next showing.
    if (!stillQueued)
        AnalyticSystem::ReportEvent("HFSG.UI.CLOTHINGSTORE_CLOSED");
    m_cards.Clear();
    if (m_preview)
        ObjectOf(*m_preview).Destroy();
}

// ---- The villager

void ClothingStoreMenu::Setup(Villager* villager)
{
    const auto record = RecordOf(villager);
    // Without a record nothing is touched, so the villager shown before stays.
    if (!record)
        return;
    // The record to go back to is copied only when another villager comes in. Setup for the same
    // one, as after a return from the store, keeps the first copy, and HandleCancel still undoes
    // what was put on before. Going from one villager to a second and back makes a new copy, with
    // the changes made so far in it.
    if (!m_before || m_before->id != record->id)
        m_before = std::make_shared<VillagerSave>(*record);
    m_villager = RefTo(villager);
    SetText(m_name, record->name);
    const std::pair<const Ref<ProgressBar>&, SkillType> skills[] = {{m_farming, SkillType::farming}, {m_healing, SkillType::healing},
        {m_building, SkillType::construction}, {m_research, SkillType::research}, {m_crafting, SkillType::crafting}};
    for (const auto& [bar, skill] : skills)
        if (bar)
            bar->SetValue(static_cast<float>(SkillOf(villager, skill)));
    if (m_preview)
        ObjectOf(*m_preview).Destroy();
    constexpr float scale = 3;
    // The large figure is drawn from this copy, so that ShowPreview can dress it without dressing
    // the villager.
    m_looks = std::make_shared<VillagerSave>(*record);
    m_preview = RefTo(m_previewHolder ? VillagerPreview::Create(m_looks, *m_previewHolder, scale) : nullptr);
    ShowCards();
}

void ClothingStoreMenu::ShowOther(bool next)
{
    if (VillagerManager* roster = VillagerManager::Instance())
        Setup(next ? roster->GetNextVillager(m_villager.Get(), true) : roster->GetPreviousVillager(m_villager.Get(), true));
}

// ---- The cards

void ClothingStoreMenu::ShowCards()
{
    if (!m_villager)
        return;
    const VillagerSave& wearer = *RecordOf(m_villager.Get());
    std::vector<ClothingType> wanted;
    const std::pair<const Ref<Toggle>&, ClothingType> filters[] = {
        {m_hats, ClothingType::Hat}, {m_legs, ClothingType::Legs}, {m_torsos, ClothingType::Torso}, {m_sets, ClothingType::Set}};
    for (const auto& [toggle, type] : filters)
        if (toggle && toggle->IsOn())
            wanted.push_back(type);

    std::vector<Wardrobe::Offer> shown;
    // With no filter on, everything is shown. With one or more on, an offer needs a type among
    // them, so an offer without a type drops out.
    const auto add = [&](const Wardrobe::Offer& offer) {
        const auto type = Wardrobe::TypeOf(Wardrobe::GetPieces(*offer));
        if (wanted.empty() || (type && std::ranges::find(wanted, *type) != wanted.end()))
            shown.push_back(offer);
    };
    for (const Wardrobe::Offer& offer : Wardrobe::GetOffers(wearer.gender))
    {
        // The filter looks at each offer by itself. An owned outfit of three pieces can thus bring
        // four cards, and with only hats on, its hat can show without the outfit.
        add(offer);
        // Who owns an outfit may wear its pieces with others.
        if (const auto pieces = Wardrobe::GetPieces(*offer); pieces.size() > 1 && Wardrobe::IsOwned(*offer))
            for (const Wardrobe::Piece& piece : pieces)
                add(piece->storeItem);
    }
    m_cards.Show(m_cardHolder, "ClothingStoreItem", shown.size(), [&](ClothingStoreItem& card, size_t i) { card.Setup(*this, shown[i], wearer); });
    SetShown(m_empty, shown.empty());
    // The list is new, so the choice is dropped; this also puts the large figure back into the
    // villager's own clothes.
    Select(nullptr);
}

void ClothingStoreMenu::Select(ClothingStoreItem* card)
{
    // The old card is cleared before the new one is marked, so that choosing the same card twice
    // leaves it marked.
    if (m_selected)
        m_selected->SetSelected(false);
    m_selected = card;
    if (card)
        card->SetSelected(true);
    ShowPreview();
}

void ClothingStoreMenu::ShowPreview()
{
    // Below, the looks start again from the villager's record at every call. Without that, pieces
    // of a card chosen earlier would stay on the figure under those of the next one.
    if (!m_villager || !m_looks)
        return;
    *m_looks = *RecordOf(m_villager.Get());
    if (m_selected)
        Wardrobe::PutOn(*m_looks, m_selected->GetPieces(), true);
    ShowNewLooks(m_preview.Get());
    // Judges the looks with the chosen card on, so the text tells what the villager would wear
    // after applying. The full set is asked for first and wins over the partial one.
    SetText(m_setInfo, Wardrobe::IsFullSet(*m_looks) ? Utils::Localize("ClothingStore_FullSet")
            : Wardrobe::IsPartialSet(*m_looks)       ? Utils::Localize("ClothingStore_PartialSet")
                                                     : "");
    SetShown(m_applyInfo, static_cast<bool>(m_selected));
}

// Other clothes are seen from the first one on.
void ClothingStoreMenu::HandleFilter(bool)
{
    // The new state of the toggle is not needed as an argument, since ShowCards reads all four
    // toggles itself.
    ShowCards();
    if (ScrollView* list = m_cardHolder ? m_cardHolder->GetInParents<ScrollView>() : nullptr)
        list->SetPosition({});
}

// ---- Dressing

void ClothingStoreMenu::Dress(Villager& villager, const Wardrobe::Pieces& pieces)
{
    // Here the pieces go on the villager's real record, unlike in ShowPreview.
    Wardrobe::PutOn(*RecordOf(&villager), pieces);
    Dressed(villager);
}

void ClothingStoreMenu::Dressed(Villager& villager)
{
    ShowNewLooks(&villager);
    // A purchase may end after the player has gone on to another villager. The buyer's figure on
    // the island is redrawn in any case, but the cards and the choice belong to whoever is shown
    // now.
    if (m_villager != &villager)
        return;
    for (size_t i = 0; i < m_cards.Count(); ++i)
        if (ClothingStoreItem* card = m_cards.At(i))
            card->Dress(*RecordOf(&villager));
    Select(nullptr);
}

void ClothingStoreMenu::HandleApply()
{
    // One purchase at a time: while a request is out, further taps do nothing.
    if (!m_selected || !m_villager || m_purchase.IsOut())
        return;
    // A copy, because the choice may change or the cards may be rebuilt while the question is
    // open; what was asked about is what is bought.
    const Wardrobe::Offer offer = m_selected->GetOffer();
    // Owned clothes are put on at once, before any price is worked out or money is looked at.
    if (m_selected->IsOwned())
        return Dress(*m_villager, m_selected->GetPieces());
    const int price = GameSave::CalculateDiscount(offer->id, offer->cost);
    if (GameSave::GetCurrency(offer->currency) < price)
        return PurchaseRequest::Tell(PurchaseRequest::Refusal::NotEnough, *offer);
    // The answer comes later, so the menu and the wearer are held as Refs and tested again then.
    // Only button 0 buys, and only while the menu is still open.
    AlertPop::ShowYesNo("buyClothing", "AP_ClothingStore_Buy_Title", Utils::Localize("AP_ClothingStore_Buy_Msg", {Utils::NumberFormat(price)}), "AP_Buy",
        [self = Ref<ClothingStoreMenu>(this), wearer = m_villager, offer](const std::string&, int button) {
            if (button != 0 || !self || !self->Open())
                return;
            // Dresses the villager for whom the question was asked, even if another is shown by
            // now. ShowCards comes after it, so that the offer shows as owned and an outfit's
            // single pieces join the list.
            self->m_purchase.Ask(*self, offer, [self, wearer, offer] {
                if (wearer)
                    self->Dress(*wearer, Wardrobe::GetPieces(*offer));
                self->ShowCards();
            });
        });
}

void ClothingStoreMenu::Randomize()
{
    // The drawn outfit goes straight on the villager's record, without a choice or a purchase;
    // HandleCancel takes it off again.
    if (m_villager)
        Dress(*m_villager, Wardrobe::DrawOutfit(RecordOf(m_villager.Get())->gender));
}

void ClothingStoreMenu::HandleCancel()
{
    if (!m_villager || !m_before)
        return;
    // Only the looks go back. What was bought stays bought, and the menu stays open.
    Wardrobe::TakeLooks(*RecordOf(m_villager.Get()), *m_before);
    Dressed(*m_villager);
}
