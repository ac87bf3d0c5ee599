/*
 * Sells one crafting table for lavastone and records that it is owned. Show looks up the offer and
 * opens the window, HandlePurchase asks for a yes, Pay asks for the price, and HandlePaid sets the
 * flag, saves and refreshes the crafting menu. Every step after Show works on the table and offer
 * that Show stored, so it has to come first.
 */
#include "buildings/CraftingUpgradePrompt.h"

#include "buildings/CraftingMenu.h"
#include "buildings/MixingTable.h"
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/SaveController.h"
#include "screen/AlertPop.h"
#include "screen/PriceLook.h"

REGISTER_COMPONENT(CraftingUpgradePrompt);

std::span<const Field> CraftingUpgradePrompt::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CraftingUpgradePrompt, "craftMenu", craftMenu),
        FIELD(CraftingUpgradePrompt, "buy", buy),
        FIELD(CraftingUpgradePrompt, "cost", cost),
        FIELD(CraftingUpgradePrompt, "saleText", saleText),
        FIELD(CraftingUpgradePrompt, "saleHolder", saleHolder),
    };
    return fields;
}

std::span<const Operation> CraftingUpgradePrompt::Operations()
{
    static constexpr Operation operations[] = {
        OPERATION(MenuWindow, CloseWhenShown),
        OPERATION(CraftingUpgradePrompt, HandlePurchase),
    };
    return operations;
}

void CraftingUpgradePrompt::Show(int table)
{
    // The key holds the table's number, so table 2 looks for "upgrade_2". Without such an offer
    // the window stays shut, and the later steps aren't reached with a null offer.
    m_offer = DataStorage::GetCraftingUpgrade(fmt::format("upgrade_{}", table));
    if (!m_offer)
        return;
    m_table = table;
    SetText(cost, Utils::NumberFormat(m_offer->cost));
    ShowPayable(buy.Get(), cost.Get(), GameSave::GetCurrency("LS") >= Price());
    SetShown(saleHolder, m_offer->saleActive);
    // saleOff is a fraction: 0.25 is told as 25, and part percents round up.
    SetText(saleText, Utils::Localize("Crafting_UpgradeSale", {std::to_string(static_cast<int>(std::ceil(m_offer->saleOff * 100)))}));
    Open();
}

void CraftingUpgradePrompt::HandlePurchase()
{
    if (!IsFullyShowing())
        return;
    // Asked anew at each tap, so that a table already owned ends in a notice and not in another
    // payment.
    if (MixingTable(m_table).IsBought())
    {
        AlertPop::ShowAlert("upgradeCrafting", "AP_CraftingBowl_AlreadyOwned_Title", "AP_CraftingBowl_AlreadyOwned_Msg");
        return Close();
    }
    AlertPop::ShowYesNo("upgradeCrafting", "AP_CraftingBowl_Upgrade_Title",
        Utils::Localize("AP_CraftingBowl_Upgrade_Msg", {Utils::NumberFormat(m_offer->cost)}), "AP_Buy",
        [self = Ref<CraftingUpgradePrompt>(this)](const std::string&, int button) {
            // The answer comes later, when the window may be gone. Button 0 is the one that buys.
            if (self && button == 0)
                self->Pay();
        });
}

int CraftingUpgradePrompt::Price() const
{
    const float share = m_offer->saleActive ? 1 - m_offer->saleOff : 1;
    // Rounds up to whole lavastone: a cost of 50 with 0.25 off is 37.5, so 38 is asked.
    return static_cast<int>(std::ceil(share * static_cast<float>(m_offer->cost)));
}

void CraftingUpgradePrompt::Pay()
{
    m_payment.Ask(*this, Price(), [this] { HandlePaid(); }, [this] {
        AlertPop::ShowAlert("notEnoughLavastone", "AP_CraftingBowl_NotEnough_Title", "AP_CraftingBowl_NotEnough_Msg");
        Close();
    });
}

void CraftingUpgradePrompt::HandlePaid()
{
    const std::string bought = MixingTable(m_table).BoughtFlag();
    // The flag comes before the save, so that the save contains it, and before the refresh, so
    // that the menu finds the table bought.
    GameSave::TriggerOnce(bought);
    SaveController::ForceSave();
    AnalyticSystem::VirtualCurrencyPurchase(bought, "LS", m_offer->cost, 1);
    AnalyticSystem::ReportEvent(fmt::format("HFSG.ECONOMY.BUY_MIXING_BOWL_{}", m_table), "isSale", "noSale");
    craftMenu->Refresh();
    Close();
}
