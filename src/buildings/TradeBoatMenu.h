#pragma once
#include "screen/MenuBase.h"
#include "screen/TemplateRows.h"

class Button;
class Docks;
class Image;
class Label;
class TradeBoatMenu;
struct TradeDefinition;

// One thing that an offer asks for.
class TradeItem final : public Component
{
public:
    void Setup(const std::string& item, int count, bool isLocked, bool isLast);
    static std::span<const Field> Fields();

private:
    Ref<Image> m_image;
    Ref<Label> m_count, m_name;
    Ref<SceneObject> m_plus; // before the next one
};

// One offer: what it asks for, and what it pays.
class TradeHolder final : public Component
{
public:
    void Setup(TradeBoatMenu& menu, std::shared_ptr<const TradeDefinition> def);
    void UpdateView();
    void DoTrade();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

    static int GetDefAwardCount(const TradeDefinition& def);
    static bool CanPay(const TradeDefinition& def) { return HasAll(CountItems(def)); }

private:
    using Counts = std::vector<std::pair<std::string, int>>; // in the order of the offer
    static Counts CountItems(const TradeDefinition& def);
    static bool HasAll(const Counts& items);
    void ShowAward(bool isCurrency);
    void Pay();
    void ClearTrade();

    std::shared_ptr<const TradeDefinition> def;
    Ref<TradeBoatMenu> menu;
    TemplateRows<TradeItem> m_items;

    // Set in the template.
    Ref<SceneObject> itemHolders;
    Ref<Image> rewardSprite;
    Ref<Label> valueText;
    Ref<Button> tradeButton;
    Ref<SceneObject> lockHolder, holder;
};

// What the boat at the docks asks for. An offer is used up when it has been traded, and after the last one it sails.
class TradeBoatMenu final : public MenuBase
{
public:
    static void ShowTrades();

    void Showing(const MenuParameters& parameters) override;
    void BeingShown(const MenuParameters& parameters) override;
    void Update() override;
    void UpdateView();
    void CheckTrades();
    static std::span<const Field> Fields();

private:
    TemplateRows<TradeHolder> m_rows;
    Ref<Docks> docks;
    Ref<SceneObject> tradeHolder; // of the rows
    Ref<Label> leavesIn;
};
