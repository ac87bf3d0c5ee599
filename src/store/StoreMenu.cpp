/*
 * Runs the shop through one instance, which static functions and events reach from anywhere.
 * Opening leads by way of Showing to ShowPage, which settles on a page that has goods, sets the
 * tabs and fills either the cards or the front. Update makes the page anew when the number of
 * running sales differs from the one ShowPage noted. A tap on a card or an offer goes through the
 * checks of Buy to Purchase, and HandleBought then decides whether the shop closes and the camera
 * moves.
 */
#include "store/StoreMenu.h"

#include "data/DataStorage.h"
#include "engine/text/PlainText.h"
#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutRect.h"
#include "engine/ui/OptionalParts.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/StoreEvents.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveCurrencies.h"
#include "presentation/SoundController.h"
#include "screen/AlertPop.h"
#include "screen/MenuController.h"
#include "store/GoodRules.h"
#include "store/GrowingPotion.h"
#include "store/SaleItem.h"
#include "store/Sales.h"
#include "store/SaleTimer.h"
#include "store/StoreItem.h"
#include "store/StoreSpecialMenu.h"
#include "villagers/VillagerSelectionAndReportController.h"
#include "world/CameraController.h"
#include "world/Island.h"
#include "world/Objects.h"

REGISTER_COMPONENT(StoreMenu);

std::span<const Field> StoreMenuTab::Fields()
{
    static constexpr Field fields[] = {
        FIELD(StoreMenuTab, "key", key),
        FIELD(StoreMenuTab, "toggle", toggle),
        FIELD(StoreMenuTab, "closesAfterPurchase", closesAfterPurchase),
    };
    return fields;
}

std::span<const Field> StoreMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(StoreMenu, "tabs", m_tabs),
        FIELD(StoreMenu, "front", m_front),
        FIELD(StoreMenu, "pages", m_pages),
        FIELD(StoreMenu, "cards", m_cardHolder),
        FIELD(StoreMenu, "view", m_view),
        FIELD(StoreMenu, "badges", m_badgeHolder),
        FIELD(StoreMenu, "balance", m_balance),
        FIELD(StoreMenu, "promotion", m_promotionHolder),
        FIELD(StoreMenu, "promotionName", m_promotionName),
        FIELD(StoreMenu, "promotionText", m_promotionText),
        FIELD(StoreMenu, "promotionGift", m_promotionGift),
        FIELD(StoreMenu, "promotionPicture", m_promotionPicture),
        FIELD(StoreMenu, "promotionTimer", m_promotionTimer),
        FIELD(StoreMenu, "noOffers", m_noOffers),
        FIELD(StoreMenu, "special", m_special),
    };
    return fields;
}

std::span<const Operation> StoreMenu::Operations()
{
    static constexpr Operation operations[] = {OPERATION(StoreMenu, Hide), OPERATION(StoreMenu, ShowPromotion)};
    return operations;
}

namespace
{
// ShowPage compares this with the keys of the tabs, so the front's tab in the template must have
// the same key.
constexpr const char* frontPage = "storeFront";
constexpr float cardWidth = 206, cardSpacing = 12; // a part of the sixth shows that there are more

// A small sale is a matter of some hours.
bool HasBadge(const SalesInfoDefinition& sale) { return sale.saleData.isMini && sale.saleData.time >= 1; }
}

void StoreMenu::OnAwake()
{
    s_instance = this;
    EventManager::Store::OpenStore.Subscribe(this, &StoreMenu::HandleOpenStore);
    EventManager::Store::CloseStore.Subscribe(this, &StoreMenu::HandleCloseStore);
    EventManager::Store::StartSaleDeepLink.Subscribe(this, &StoreMenu::HandleSaleByLink);
    EventManager::Store::StoreCurrenciesResponse.Subscribe(this, &StoreMenu::HandleCurrenciesResponse);
    EventManager::Load::GameLoaded.Subscribe(this, &StoreMenu::HandleGameLoaded);
    EventManager::Cloud::ItemsPurchased.Subscribe(this, &StoreMenu::HandleItemsPurchased);
    for (const StoreMenuTab& tab : m_tabs)
        if (tab.toggle)
            tab.toggle->Changed.Subscribe(this, &StoreMenu::HandleToggled);
}

// Clears the instance only if it is still this one; a menu that woke up in the meantime keeps its
// place.
void StoreMenu::OnDestroy()
{
    if (s_instance.Get() == this)
        s_instance = {};
}

// ---- Opening

void StoreMenu::HandleOpenStore(const std::string& page, const std::string& source)
{
    // Reports the page that was asked for. ShowPage may show another if that one has no goods.
    AnalyticSystem::ReportEvent("HFSG.UI.STORE_OPENED", {{"source", source}, {"tab", page}});
    ShowStore(page);
}

// An open shop just changes the page, a closed one goes through MenuController, and without an
// instance nothing happens.
void StoreMenu::ShowStore(const std::string& page)
{
    if (CheckOpen())
        s_instance->ShowPage(page);
    else if (s_instance)
        MenuController::Show(s_instance.Get(), MenuParameters::Of(Parameters{.page = page}));
}

void StoreMenu::HideStore()
{
    // Comes before the sound, so that closing a closed shop isn't heard.
    if (!CheckOpen())
        return;
    SoundController::PlayEffect("SFX_TapButton2");
    s_instance->Hide();
}

void StoreMenu::Showing(const MenuParameters& parameters)
{
    // Null when the menu was shown without parameters. The empty page then matches no ordinary
    // key, and ShowPage takes the first tab with goods.
    const auto* given = parameters.Find<Parameters>();
    EventManager::Store::OnStoreCurrenciesRequest(); // answered at once, before a price is written
    ShowPage(given ? given->page : "");
}

// An offset of 0 or less is ignored and the last good one stays, 100 at the beginning.
void StoreMenu::HandleCurrenciesResponse(int currencyOffset, float, float, const std::string&)
{
    if (currencyOffset > 0)
        s_currencyOffset = currencyOffset;
}

void StoreMenu::Hiding(bool stillQueued)
{
    if (!stillQueued)
        AnalyticSystem::ReportEvent("HFSG.UI.STORE_CLOSED");
}

// The offer lies over the shop, so the first press closes only that.
void StoreMenu::HandleBackButton()
{
    if (m_special && m_special->IsOpen())
        m_special->Close();
    else
        MenuBase::HandleBackButton();
}

void StoreMenu::Update()
{
    SetText(m_balance, Utils::NumberFormat(GameSave::GetCurrency("LS")));
    // A sale that ends takes its cards along.
    if (!Open() || Sales::Running().size() == m_sales)
        return;
    // The offer may be of the very sale that has ended.
    if (m_special)
        m_special->Close();
    // This also notes the new number of sales, so the page isn't made again in each frame.
    ShowPage(m_page);
}

// ---- Pages

std::vector<StoreMenu::Good> StoreMenu::GoodsOn(const std::string& page) const
{
    std::vector<Good> goods;
    if (page == frontPage)
    {
        // A running sale gets to the front only if it has a good to offer and either a priority
        // above 0 or a badge.
        for (const auto& sale : Sales::Running())
            if (const Good offer = Sales::Offer(*sale); offer && (sale->saleData.specialPriority > 0 || HasBadge(*sale)))
                goods.push_back(offer);
    }
    else
        goods = Sales::OnPage(page);
    // Holds for both kinds of page, so a tab whose goods are all hidden counts as empty.
    std::erase_if(goods, [](const Good& good) { return !GoodRules::IsShown(*good); });
    return goods;
}

// The page is taken by value: callers pass m_page itself, which is overwritten below, and the page
// may be replaced by another.
void StoreMenu::ShowPage(std::string page)
{
    // Before the count, or a sale that ended here would make Update build the page a second time.
    Sales::EndBadges();
    m_sales = Sales::Running().size();

    const auto hasGoods = [this](const StoreMenuTab& tab) { return !GoodsOn(tab.key).empty(); };
    const auto first = std::ranges::find_if(m_tabs, hasGoods);
    const auto wanted = std::ranges::find(m_tabs, page, &StoreMenuTab::key);
    // An unknown or empty page gives way to the first tab with goods, in the order of the
    // template. If no tab has any, the page stays as asked.
    if (first != m_tabs.end() && (wanted == m_tabs.end() || !hasGoods(*wanted)))
        page = first->key;
    const bool isOther = std::exchange(m_page, page) != page;
    // Said where the shop opens then.
    SetShown(m_noOffers, page != frontPage && first != m_tabs.end() && first->key == page);

    // SetOn may report a change at once. HandleToggled ignores it while this is set; otherwise it
    // could call ShowPage from within ShowPage.
    m_isSetting = true;
    for (const StoreMenuTab& tab : m_tabs)
    {
        SetShown(tab.toggle, hasGoods(tab));
        if (tab.toggle)
            tab.toggle->SetOn(tab.key == page);
    }
    m_isSetting = false;

    SetShown(m_front, page == frontPage);
    SetShown(m_pages, page != frontPage);
    if (page == frontPage)
        ShowFront();
    else
        ShowCards();
    // Only another page starts at the beginning. One that is made again after a purchase or the
    // end of a sale stays where the player had scrolled to.
    if (isOther && m_view)
        m_view->SetPosition({});
}

void StoreMenu::ShowCards()
{
    // Seven cards need 7 * (206 + 12) + 12 = 1538, with a gap at both ends. If the view is wider
    // than that, its own width counts.
    const std::vector<Good> goods = GoodsOn(m_page);
    // Few cards stand in the middle, many can be scrolled.
    if (m_view && m_view->content)
        m_view->content->SetSize(LayoutRect::Axis::Horizontal,
            std::max(LayoutRect::On(m_view->Object())->Size().x, static_cast<float>(goods.size()) * (cardWidth + cardSpacing) + cardSpacing));
    bool anySaysMore = false;
    m_cards.Show(m_cardHolder, "StoreCard", goods.size(), [&](StoreItem& card, size_t i) {
        card.Object().name = fmt::format("Item_{}_{:03}", m_page, i);
        card.Setup(goods[i]);
        anySaysMore |= card.SaysMore();
    });
    // Needs a second pass, since the last card may be the first that says more, and all cards of a
    // page have pictures of one size.
    for (size_t i = 0; i < m_cards.Count(); ++i)
        m_cards.At(i)->ShowLarge(!anySaysMore);
}

void StoreMenu::ShowFront()
{
    std::vector<Good> goods = GoodsOn(frontPage), badges;
    const auto priority = [](const Good& good) {
        const Sales::Sale sale = Sales::On(*good);
        return sale ? sale->saleData.specialPriority : 0;
    };
    // Smallest first, and equals keep their order. Priorities 0, 2, 1 become 0, 1, 2, and the
    // search below skips the 0 and promotes the 1.
    std::ranges::stable_sort(goods, {}, priority);
    const auto first = std::ranges::find_if(goods, [&](const Good& good) { return priority(good) > 0; });
    m_promotion = first == goods.end() ? nullptr : *first;
    // What isn't promoted needs a badge to be seen: a sale with priority 2 that isn't a small one
    // doesn't appear while another is promoted.
    std::ranges::copy_if(goods, std::back_inserter(badges), [this](const Good& good) {
        const Sales::Sale sale = Sales::On(*good);
        return good != m_promotion && sale && HasBadge(*sale);
    });

    SetShown(m_promotionHolder, m_promotion != nullptr);
    if (m_promotion)
    {
        SetText(m_promotionName, StoreItem::NameOf(*m_promotion));
        // Not null here: a promotion has a priority above 0, and without a sale that would be 0.
        const Sales::Sale sale = Sales::On(*m_promotion);
        SetText(m_promotionText, Sales::TextOf(*sale));
        SetText(m_promotionGift, Sales::GiftOf(*sale));
        if (m_promotionPicture)
            m_promotionPicture->ShowSprite(StoreItem::PictureOf(*m_promotion));
        if (m_promotionTimer)
            m_promotionTimer->Show(sale);
    }
    SetShown(m_badgeHolder, !badges.empty());
    m_badges.Show(m_badgeHolder, "SaleBadge", badges.size(), [&](SaleItem& badge, size_t i) { badge.Setup(badges[i]); });
}

void StoreMenu::HandleToggled(bool isOn)
{
    if (m_isSetting || !isOn)
        return;
    // The event doesn't tell which toggle it was. The one of the old page may still be on, so it
    // is passed over.
    for (const StoreMenuTab& tab : m_tabs)
        if (tab.toggle && tab.toggle->IsOn() && tab.key != m_page)
            return ShowPage(tab.key);
}

void StoreMenu::UpdateAllSetup()
{
    if (CheckOpen())
        s_instance->ShowPage(s_instance->m_page);
}

// ---- Buying

void StoreMenu::Buy(const Good& good)
{
    constexpr double doubleTap = 0.6;
    // Each tap sets the time, even one that is refused. Of taps at 10.0, 10.5 and 11.0 seconds
    // only the first counts, as the others follow within 0.6.
    if (!s_instance || !good || Time::UnscaledRunning() - std::exchange(s_instance->m_lastTap, Time::UnscaledRunning()) < doubleTap)
        return;
    // A card says it instead of the price; the offers don't know it.
    if (const std::string whyNot = GoodRules::WhyNot(*good); !whyNot.empty())
        return AlertPop::ShowAlert("notforsale", StoreItem::NameOf(*good), Utils::Localize(whyNot));
    if (good->id != GrowingPotion::item)
        return s_instance->Purchase(good);
    // The answer comes later, so the good is held by value and the instance is looked up again.
    // Button 0 is "AP_Buy"; any other answer buys nothing.
    AlertPop::Show({.id = "sure", .title = StoreItem::NameOf(*good), .message = GrowingPotion::Question(), .buttons = {"AP_Buy", "AP_No"}, .kinds = {AlertPop::AnswerKind::Loses, AlertPop::AnswerKind::Leaves}, .onClose = [good](const std::string&, int button) {
                        if (s_instance && button == 0)
                            s_instance->Purchase(good);
                    }});
}

void StoreMenu::Purchase(const Good& good)
{
    m_purchase.Ask(*this, good, [this, good] { HandleBought(*good); });
}

void StoreMenu::HandleBought(const StoreItemDefinition& good)
{
    // An offer that was paid for with real money is what the player came for.
    const bool isDone = good.currency == "RM" && m_special && m_special->IsOpen();
    // Only after isDone was worked out, which asks whether the offer is open.
    if (m_special)
        m_special->Close();
    // Null if the good has no object on the island; then there is nothing to look at and the
    // camera stays.
    const InteractiveObject* newcomer = Island::GetTarget(GoodRules::ObjectName(good));
    // The front page sells things of other pages.
    const auto tab = std::ranges::find(m_tabs, Sales::PageOf(good), &StoreMenuTab::key);
    if (isDone || newcomer || (tab != m_tabs.end() && tab->closesAfterPurchase))
        Hide();
    if (!newcomer)
        return;
    // The view would go back to whoever is selected.
    VillagerSelectionAndReportController::SetSelectedVillager(nullptr);
    CameraController::SetTarget(ObjectOf(*newcomer).Position());
}

// ---- Sales

void StoreMenu::HandleGameLoaded() { Sales::BeginNamed(); }

void StoreMenu::HandleSaleByLink(const std::string& id)
{
    // Before the page is made, so that the sale can be on it. A closed shop isn't opened by this.
    Sales::BeginByLink(id);
    if (CheckOpen())
        ShowPage(frontPage);
}

void StoreMenu::ShowSpecial(const Good& good)
{
    if (s_instance && s_instance->m_special)
        s_instance->m_special->Show(good);
}

void StoreMenu::ShowPromotion()
{
    if (m_promotion)
        ShowSpecial(m_promotion);
}
