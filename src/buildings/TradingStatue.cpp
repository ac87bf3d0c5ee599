/*
 * Lets the player call the trade boat back early for lavastones. The statue opens its menu only
 * when docks and craft hut work, and reports what is missing otherwise. The menu reads the docks'
 * time on each update to show how long the boat stays away. BuyOut asks the player, then the
 * payment, and Recall finally tells the docks that the boat has come. The recall lesson goes
 * through the same button but skips question and payment.
 */
#include "buildings/TradingStatue.h"

#include "buildings/CraftHut.h"
#include "buildings/Docks.h"
#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/GameInputControl.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/SaveController.h"
#include "presentation/TutorialController.h"
#include "screen/AlertPop.h"
#include "screen/MenuController.h"
#include "screen/ProgressBar.h"
#include "villagers/VillagerSelectionAndReportController.h"
#include "world/Island.h"

REGISTER_COMPONENT(TradingStatue);
REGISTER_COMPONENT(TradingStatueMenu);

namespace
{
constexpr int price = 5; // lavastones
constexpr const char* recallLesson = "TradeStatueRecall";

// The time from one arrival to the next, as TradeBoat counts it too.
float Cycle() { return GameSettings::tradeShown + GameSettings::tradeHidden; }
bool IsRecallTaught() { return Tutorial::TutorialController::IsListeningForFlag(recallLesson); }
}

// ---- The statue

std::span<const Field> TradingStatue::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(TradingStatue, "docks", docks),
        FIELD(TradingStatue, "craftHut", craftHut),
    };
    return fields;
}

void TradingStatue::TouchStart(GameInputControl* handler)
{
    const bool areDocksFixed = docks && docks->GetWoodNeededToFix() == 0;
    if (areDocksFixed && craftHut && craftHut->CanBeUsed())
        return WhenTapped([this] { TradingStatueMenu::ShowTrading(*docks); });
    // The docks come first: while they are broken or not set, the craft hut isn't mentioned.
    Report(areDocksFixed ? "tradingStatueCraftNotFixed" : "tradingStatueDockNotFixed");
    if (handler)
        handler->SkipThisObject();
}

// ---- Its menu

std::span<const Field> TradingStatueMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(TradingStatueMenu, "tradeTime", tradeTime),
        FIELD(TradingStatueMenu, "tradeCost", tradeCost),
        FIELD(TradingStatueMenu, "tradeProgress", tradeProgress),
        FIELD(TradingStatueMenu, "tradeHolder", tradeHolder),
        FIELD(TradingStatueMenu, "tradeButton", tradeButton),
    };
    return fields;
}

std::span<const Operation> TradingStatueMenu::Operations()
{
    static constexpr Operation operations[] = {BASE_OPERATIONS(MenuBase), OPERATION(TradingStatueMenu, BuyOut)};
    return operations;
}

void TradingStatueMenu::ShowTrading(const Docks& docks)
{
    MenuController::Show<TradingStatueMenu>({.docks = docks.Identifier()});
}

void TradingStatueMenu::ForceHide()
{
    if (s_instance)
        s_instance->Hide();
}

void TradingStatueMenu::Showing(const MenuParameters& parameters)
{
    const auto* given = Given<Parameters>(parameters);
    if (!given)
        return;
    VillagerSelectionAndReportController::CloseMessage();
    // Anything other than docks gives null here, which is why the other methods test docks before
    // using it.
    docks = dynamic_cast<Docks*>(Island::GetTarget(given->docks));
    SetText(tradeCost, std::to_string(price));
    // Hiding takes this back, so a menu that is closed no longer hears taps on the map.
    EventManager::Game::MapTapped.Subscribe(this, &TradingStatueMenu::HandleMapTapped);
}

void TradingStatueMenu::BeingShown(const MenuParameters& parameters)
{
    MenuBase::BeingShown(parameters);
    GameSave::TriggerOnce("TradeStatueOpen");
}

void TradingStatueMenu::Hiding(bool)
{
    EventManager::Game::MapTapped.Unsubscribe(this, &TradingStatueMenu::HandleMapTapped);
}

void TradingStatueMenu::HandleMapTapped(Vector3, Vector2)
{
    // During the recall lesson a tap beside the menu must not close it, or the player would lose
    // the button the lesson waits for.
    if (IsOpened() && !IsRecallTaught())
        Hide();
}

float TradingStatueMenu::TimeLeft() const { return docks ? Cycle() - docks->GetTimeSinceShown() : 0; }

bool TradingStatueMenu::IsBoatAway() const { return docks && docks->GetTimeSinceShown() >= GameSettings::tradeShown; }

void TradingStatueMenu::Update()
{
    if (!docks)
        return;
    const bool isAway = IsBoatAway();
    SetShown(tradeHolder, isAway);
    // The lesson keeps the button usable even while the boat is here. Otherwise the boat must be
    // away and no payment out, so that a second press can't start another one.
    if (tradeButton)
        tradeButton->SetInteractable((isAway && !m_payment.IsOut()) || IsRecallTaught());
    if (!isAway)
        return SetText(tradeTime, Utils::Localize("TradingStatue_BoatIsHere"));
    const int seconds = std::max(0, static_cast<int>(std::ceil(TimeLeft())));
    SetText(tradeTime, Utils::Localize("TradingStatue_BackIn", {Utils::SecondsToString(seconds)}));
    // The bar covers the whole cycle, stay included. With a stay of 4 and an absence of 8 it
    // starts at 1 - 8 / 12, about a third, when the boat leaves, and is full on its return. The
    // clamp holds it there when the boat is overdue.
    if (tradeProgress)
        tradeProgress->SetPercent(std::clamp(1 - TimeLeft() / Cycle(), 0.0f, 1.0f));
}

void TradingStatueMenu::BuyOut()
{
    if (!docks)
        return;
    if (IsRecallTaught())
    {
        docks->HandleBoatShown();
        SaveController::ForceSave();
        return GameSave::TriggerOnce(recallLesson);
    }
    // There is nothing to buy when the boat has come in this moment or is due anyway.
    if (docks->GetTimeSinceShown() == 0 || TimeLeft() <= 0)
        return Hide();
    // The answer may arrive after the menu is gone, so the callbacks hold a Ref that can be tested
    // rather than a bare this.
    const Ref<TradingStatueMenu> menu = this;
    AlertPop::ShowYesNo("tradeRecall", "AP_TradeBuyout_Title", Utils::Localize("AP_TradeBuyout_Msg", {std::to_string(price)}),
        "AP_TradeBuyout_Yes", [menu](const std::string&, int button) {
            if (!menu)
                return;
            // It may have come while the player thought about it.
            if (button != 0 || !menu->IsBoatAway())
                return menu->Hide();
            // Recall runs only from the payment's callback, so the boat isn't called before the
            // payment has gone through.
            menu->m_payment.Ask(*menu, price, [menu] { menu->Recall(); }, [] {
                AlertPop::ShowAlert("notEnoughLavastone", "AP_TradeBuyout_NotEnough_Title", "AP_TradeBuyout_NotEnough_Msg");
            });
        });
}

void TradingStatueMenu::Recall()
{
    // Has to be read before HandleBoatShown, which starts the docks' time anew; afterwards it
    // would be about a whole cycle.
    const int timeLeft = static_cast<int>(std::ceil(TimeLeft()));
    if (docks)
        docks->HandleBoatShown();
    // Saved at once, so that a recall that has been paid for isn't lost if the game ends now.
    SaveController::ForceSave();
    AnalyticSystem::ReportEvent("HFSG.ECONOMY.TRADE_RECALL", "timeLeft", Json(std::to_string(timeLeft)));
    AnalyticSystem::VirtualCurrencyPurchase("tradeRecall", "LS", price, 1);
    Hide();
}
