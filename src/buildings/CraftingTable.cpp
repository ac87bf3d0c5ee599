/*
 * Shows one table of the hut and turns drops and buttons into calls on its MixingTable. What lies
 * in the bowls and how far the job is gets read from m_rules at each drawing, so no copy here can
 * go stale. After a change the table tells craftMenu, by Refresh or Tell, and the menu's next
 * ShowPage calls UpdateCraftingState on all its tables. The craft button starts, hurries or
 * collects, depending on the job.
 */
#include "buildings/CraftingTable.h"

#include "buildings/CraftingMenu.h"
#include "buildings/CraftingWheelControl.h"
#include "engine/ui/DragAndDrop.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveInventory.h"
#include "presentation/SimpleSpriteEffects.h"
#include "screen/AlertPop.h"
#include "screen/ItemPicture.h"
#include "screen/ProgressBar.h"

REGISTER_COMPONENT(CraftingTable);

std::span<const Field> CraftingTable::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CraftingTable, "craftMenu", craftMenu),
        FIELD(CraftingTable, "bowlID", bowlID),
        FIELD(CraftingTable, "leftBowlItem", leftBowlItem),
        FIELD(CraftingTable, "rightBowlItem", rightBowlItem),
        FIELD(CraftingTable, "leftBowlClear", leftBowlClear),
        FIELD(CraftingTable, "rightBowlClear", rightBowlClear),
        FIELD(CraftingTable, "leftBowlEffects", leftBowlEffects),
        FIELD(CraftingTable, "rightBowlEffects", rightBowlEffects),
        FIELD(CraftingTable, "timer", timer),
        FIELD(CraftingTable, "meter", meter),
        FIELD(CraftingTable, "premium", premium),
        FIELD(CraftingTable, "premiumCost", premiumCost),
        FIELD(CraftingTable, "emptyHint", emptyHint),
        FIELD(CraftingTable, "upgradeButton", upgradeButton),
        FIELD(CraftingTable, "craftButton", craftButton),
        FIELD(CraftingTable, "craftButtonText", craftButtonText),
    };
    return fields;
}

std::span<const Operation> CraftingTable::Operations()
{
    static constexpr Operation operations[] = {
        OPERATION(CraftingTable, StartCrafting),
        OPERATION(CraftingTable, ClearFirstBowl),
        OPERATION(CraftingTable, ClearSecondBowl),
        OPERATION(CraftingTable, HandleUpgrade),
    };
    return operations;
}

void CraftingTable::Awake()
{
    // The rules must be bound to bowlID before the first drawing below, which asks them for
    // everything.
    m_rules = MixingTable(bowlID);
    // The drop target is added if the template has none, so every table can receive dragged
    // things.
    auto& target = Object().GetOrAdd<DropTarget>();
    target.Entered.Subscribe(this, &CraftingTable::HandleHeld);
    target.Left.Subscribe(this, &CraftingTable::HandleNoLongerHeld);
    target.Dropped.Subscribe(this, &CraftingTable::HandleDropped);
    UpdateCraftingState();
}

void CraftingTable::Update()
{
    // The clock and meter move on only while a job is started, and stand still while the game's
    // time is being requested.
    if (m_rules.IsStarted() && !GameSystem::TimeRequested())
        ShowJob();
}

// ---- What it shows

void CraftingTable::UpdateCraftingState()
{
    const bool isBought = m_rules.IsBought();
    // Also puts out the light that a held thing may have left on a bowl.
    ColourBowls(0, 0);
    // For a table that isn't bought the list stays empty, which hides the clear buttons and the
    // craft button; the upgrade button shows instead.
    const std::vector<std::string> items = isBought ? m_rules.Items() : std::vector<std::string>{};
    const bool isStarted = isBought && m_rules.IsStarted();
    ShowItem(leftBowlItem, items.size() > 0 ? items[0] : "");
    ShowItem(rightBowlItem, items.size() > 1 ? items[1] : "");
    SetShown(leftBowlClear, items.size() > 0 && !isStarted);
    SetShown(rightBowlClear, items.size() > 1 && !isStarted);
    SetShown(emptyHint, isBought && items.size() < 2);
    SetShown(upgradeButton, !isBought);
    // With one item the hint is shown and no button; with two it is the other way round. The
    // button stays during a job, as it then hurries or collects.
    SetShown(craftButton, items.size() > 1);
    SetText(craftButtonText, Utils::Localize("Crafting_Craft_Craft"));
    SetShown(timer, isStarted);
    SetShown(meter, isStarted);
    SetShown(premium, false);
    // Has to come last, because it replaces the button text and the hidden premium set above.
    if (isStarted)
        ShowJob();
}

// Those of a table that isn't bought are grey.
void CraftingTable::ColourBowls(float left, float right)
{
    const bool isBought = m_rules.IsBought();
    const auto colour = [isBought](const std::vector<Ref<SimpleSpriteEffects>>& effects, float light) {
        for (const Ref<SimpleSpriteEffects>& effect : effects)
            if (effect)
            {
                // An unbought table ignores the light asked for, so holding something over it
                // changes nothing.
                effect->Saturation = isBought ? 0.0f : -1.0f;
                effect->Lightness = isBought ? light : 0.1f;
            }
    };
    colour(leftBowlEffects, left);
    colour(rightBowlEffects, right);
}

// Expects a started job; both callers check that. A finished job still counts as started, so this
// is also what turns the button to collecting and hides the price.
void CraftingTable::ShowJob()
{
    const bool isDone = m_rules.IsDone();
    SetText(craftButtonText, Utils::Localize(isDone ? "Crafting_Craft_Collect" : "Crafting_Craft_SpeedUp"));
    SetText(timer, isDone ? Utils::Localize("Crafting_Craft_Done") : Utils::SecondsToString(static_cast<int>(m_rules.SecondsLeft())));
    SetShown(premium, !isDone);
    SetText(premiumCost, Utils::Localize("Crafting_LavastoneCost", {std::to_string(m_rules.RushPrice())}));
    if (meter)
        meter->SetPercent(m_rules.Progress());
}

// ---- Bowls

void CraftingTable::SetItem(const std::string& item)
{
    // Whether there is room isn't checked here: PutIntoBowl and HandleDropped ask TakesItem first.
    m_rules.Add(item);
    craftMenu->Refresh();
}

void CraftingTable::TakeOut(size_t bowl)
{
    m_rules.TakeOut(bowl);
    craftMenu->Refresh();
}

// The bowl that would receive it lights up.
void CraftingTable::HandleHeld(DragSource&)
{
    constexpr float light = 0.2f;
    // Empty bowls light the left one by 0.2, one item lights the right one, and a table that takes
    // nothing lights neither.
    if (m_rules.TakesItem())
        ColourBowls(m_rules.Items().empty() ? light : 0, m_rules.Items().empty() ? 0 : light);
}

void CraftingTable::HandleNoLongerHeld(DragSource&) { ColourBowls(0, 0); }

// Owning one with one already in a bowl passes, as 1 >= 1; with two in bowls, 1 >= 2 fails and the
// drop is ignored.
void CraftingTable::HandleDropped(DragSource& source)
{
    // The last one fits into a second bowl too: whoever mixes is told that two are needed.
    if (m_rules.TakesItem() && GameSave::GetItemCount(source.payload) >= MixingTable::InBowls(source.payload))
        SetItem(source.payload);
}

// ---- The button

void CraftingTable::StartCrafting()
{
    // Done is asked before started, since a finished job is still a started one and would
    // otherwise be offered for hurrying.
    if (m_rules.IsDone())
        return FinishCrafting();
    if (m_rules.IsStarted())
        return Buyout();
    // The outcome is told first, which for a started job only redraws. The wheel then opens if the
    // job may be shortened.
    const MixOutcome outcome = m_rules.Start();
    craftMenu->Tell(outcome);
    if (outcome.mayBeShortened)
        CraftingWheelControl::Open(m_rules);
}

void CraftingTable::HandleUpgrade() { craftMenu->OfferTable(bowlID); }
void CraftingTable::FinishCrafting() { craftMenu->Tell(m_rules.Finish()); }

void CraftingTable::Buyout()
{
    // A price of zero skips the question as well as the payment.
    const int price = m_rules.RushPrice();
    if (price == 0)
        return DoBuyout();
    // The answer may come after the table is gone, so the callback holds a Ref and checks it. Only
    // button 0 buys.
    AlertPop::ShowYesNo("upgradeCrafting", "AP_CraftingBuyout_Title", Utils::Localize("AP_CraftingBuyout_Msg", {std::to_string(price)}),
        "AP_CraftingBuyout_Yes", [self = Ref<CraftingTable>(this)](const std::string&, int button) {
            if (self && button == 0)
                self->DoBuyout();
        });
}

void CraftingTable::DoBuyout()
{
    // Rush has to go first: FinishCrafting collects the result at once and needs the job to be
    // over.
    const auto finish = [this] {
        m_rules.Rush();
        FinishCrafting();
    };
    // It went on while the player thought about it.
    if (m_rules.IsDone())
        return FinishCrafting();
    if (m_rules.RushPrice() == 0)
        return finish();
    // The price is asked again here, so what is charged is today's price for the time left, not
    // the one quoted in the question. Finish is handed over for the payment to call, and too
    // little lavastone leads to the alert with the job still running.
    m_payment.Ask(*this, m_rules.RushPrice(), finish,
        [] { AlertPop::ShowAlert("notEnoughLavastone", "AP_CraftingBuyout_NotEnough_Title", "AP_CraftingBuyout_NotEnough_Msg"); });
}
