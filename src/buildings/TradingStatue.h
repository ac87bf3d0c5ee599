/*
 * Declares an island object that responds to touch and the menu used for trading at the docks. The
 * menu is reached through static functions and one shared instance reference, which OnAwake fills
 * in. While Parameters carries the docks as text, the menu itself holds a reference to them beside
 * its lavastone payment.
 */
#pragma once
#include "screen/LavastonePayment.h"
#include "screen/MenuBase.h"
#include "world/InteractiveObject.h"

class Button;
class CraftHut;
class Docks;
class Label;
class ProgressBar;

// Knows when the trade boat comes back, and calls it for lavastones.
class TradingStatue final : public InteractiveObject
{
public:
    void TouchStart(GameInputControl* handler) override;
    static std::span<const Field> Fields();

private:
    Ref<Docks> docks;
    Ref<CraftHut> craftHut;
};

class TradingStatueMenu final : public MenuBase
{
public:
    static constexpr const char* menuId = "TradingStatueMenu";
    struct Parameters
    {
        std::string docks; // their identifier
    };

    static void ShowTrading(const Docks& docks);
    // The instance is tested first, so asking before the menu has awoken gives false instead of
    // reaching through an empty reference.
    static bool CheckOpen() { return s_instance && s_instance->Open(); }
    static void ForceHide();

    void Showing(const MenuParameters& parameters) override;
    void BeingShown(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    void Update() override;
    void BuyOut();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override { s_instance = this; }

private:
    float TimeLeft() const; // seconds until the boat comes in again
    bool IsBoatAway() const;
    void Recall();
    void HandleMapTapped(Vector3 place, Vector2 pixel);

    // One slot for the whole class: a second menu that awakes takes the place of the first.
    static inline Ref<TradingStatueMenu> s_instance;
    Ref<Docks> docks;
    LavastonePayment m_payment;

    // Set in the template.
    Ref<Label> tradeTime, tradeCost;
    Ref<ProgressBar> tradeProgress;
    Ref<SceneObject> tradeHolder;
    Ref<Button> tradeButton;
};
