#pragma once
#include "data/StoreItemDefinition.h"
#include "foundation/events/StoreEvents.h"
#include "screen/MenuBase.h"
#include "screen/TemplateRows.h"
#include "store/PurchaseRequest.h"

class Image;
class Label;
class SaleItem;
class SaleTimer;
class ScrollView;
class StoreItem;
class StoreSpecialMenu;
class Toggle;

struct StoreMenuTab
{
    std::string key; // a page of the catalogue, or "storeFront": what is on sale
    Ref<Toggle> toggle;
    bool closesAfterPurchase = false; // there is something to see on the island
    static std::span<const Field> Fields();
};

// Where the village buys things: a page of cards for each kind of goods, and a front with the sales that run.
// Pages without goods have no tab. EventManager::Store::OnOpenStore(page, source) opens it from anywhere.
class StoreMenu : public MenuBase
{
public:
    struct Parameters
    {
        std::string page; // none: the first
    };

    static bool Exists() { return static_cast<bool>(s_instance); }
    static bool CheckOpen() { return s_instance && s_instance->Open(); }
    static bool Shows(const std::string& page) { return CheckOpen() && s_instance->m_page == page; }
    static void ShowStore(const std::string& page);
    static void HideStore();
    // After somebody else sold something.
    static void UpdateAllSetup();
    // One thing at a time, however many cards are tapped, and a double tap is one.
    static void Buy(const std::shared_ptr<const StoreItemDefinition>& good);
    static void ShowSpecial(const std::shared_ptr<const StoreItemDefinition>& good);
    // How many of the smallest coins make one of the player's money: 100 for cents.
    static int CurrencyOffset() { return s_currencyOffset; }

    // ---- Buttons
    void ShowPromotion();

    void Showing(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    void HandleBackButton() override;
    void Update() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override;

private:
    using Good = std::shared_ptr<const StoreItemDefinition>;
    void ShowPage(std::string page);
    void ShowCards();
    void ShowFront();
    std::vector<Good> GoodsOn(const std::string& page) const;
    void Purchase(const Good& good);
    void HandleBought(const StoreItemDefinition& good);

    void HandleOpenStore(const std::string& page, const std::string& source);
    void HandleCloseStore() { HideStore(); }
    void HandleGameLoaded();
    void HandleSaleByLink(const std::string& id);
    void HandleCurrenciesResponse(int currencyOffset, float usdExchange, float usdInverseExchange, const std::string& userCurrency);
    void HandleItemsPurchased(std::vector<std::shared_ptr<ServerInventoryItem>>&) { UpdateAllSetup(); }
    void HandleToggled(bool isOn);

    static inline Ref<StoreMenu> s_instance;
    static inline int s_currencyOffset = 100;
    std::string m_page;
    bool m_isSetting = false; // code changes the tabs, not the player
    size_t m_sales = 0;       // that ran when the page was made
    Good m_promotion;
    PurchaseRequest m_purchase;
    double m_lastTap = 0; // in real seconds
    TemplateRows<StoreItem> m_cards;
    TemplateRows<SaleItem> m_badges;

    // Set in the template.
    std::vector<StoreMenuTab> m_tabs;
    Ref<SceneObject> m_front, m_noOffers, m_pages, m_cardHolder, m_badgeHolder, m_promotionHolder;
    Ref<ScrollView> m_view;
    Ref<Label> m_balance, m_promotionName, m_promotionText, m_promotionGift;
    Ref<Image> m_promotionPicture;
    Ref<SaleTimer> m_promotionTimer;
    Ref<StoreSpecialMenu> m_special;
};
