/*
 * Runs a wheel on which the villager shown on the card can win a necklace, with the prizes taken
 * from a bucket that the save remembers. A press either starts Turn at once, if a turn is owned,
 * or asks for a purchase that leads there through HandleBought. Turn draws the slice before the
 * wheel moves, waits until it stands still, chooses the next bucket and then gives the prize.
 * Transitioning holds off opening, hiding and further presses during a turn, a purchase or an
 * animation. The animator's Open and Won flags say what is on show, and Hide goes by them.
 */
#include "villagers/WheelSpinController.h"

#include "data/DataStorage.h"
#include "data/StoreItemDefinition.h"
#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/AssetLoader.h"
#include "foundation/events/MenuEvents.h"
#include "foundation/RandomExtensions.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "liveops/GameSwrveBridge.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/SaveController.h"
#include "presentation/SoundController.h"
#include "screen/AlertPop.h"
#include "store/Deeds.h"
#include "villagers/CharacterInfoHolder.h"
#include "villagers/People.h"
#include "villagers/WheelSpinner.h"
#include "villagers/WheelSpinSlice.h"

REGISTER_COMPONENT(WheelSpinController);

namespace
{
constexpr const char* turnItem = "WheelSpin";
constexpr const char* anotherTurn = "spin_again";

// The inventory count can still include turns that Deeds has already counted as spent: 3 in the
// inventory with 2 spent leave one, 2 with 2 leave none.
bool OwnsTurn() { return GameSave::GetServerInventoryItemCount(turnItem) > Deeds::Spent(turnItem); }
// May be null when the store has no such item, so each caller checks it.
std::shared_ptr<const StoreItemDefinition> PriceItem() { return DataStorage::GetStoreItem(GameSwrveBridge::necklaceCostRes.itemID); }
}

std::span<const Field> WheelSpinController::Fields()
{
    // Static, because the span that is returned only points at the table and would outlive a local
    // one.
    static constexpr Field fields[] = {
        FIELD(WheelSpinController, "wheel", m_wheel),
        FIELD(WheelSpinController, "card", m_card),
        FIELD(WheelSpinController, "animator", m_animator),
        FIELD(WheelSpinController, "buttons", m_buttons),
        FIELD(WheelSpinController, "freeSpin", m_freeSpin),
        FIELD(WheelSpinController, "costSpin", m_costSpin),
        FIELD(WheelSpinController, "priceIcon", m_priceIcon),
        FIELD(WheelSpinController, "cost", m_cost),
        FIELD(WheelSpinController, "costAgain", m_costAgain),
        FIELD(WheelSpinController, "wonTitle", m_wonTitle),
        FIELD(WheelSpinController, "wonText", m_wonText),
        FIELD(WheelSpinController, "wonStone", m_wonStone),
    };
    return fields;
}

std::span<const Operation> WheelSpinController::Operations()
{
    static constexpr Operation operations[] = {
        OPERATION(WheelSpinController, HandleSpin),
        OPERATION(WheelSpinController, HandleSpinAgain),
        OPERATION(WheelSpinController, CloseWon),
        OPERATION(WheelSpinController, Hide),
    };
    return operations;
}

void WheelSpinController::Awake()
{
    // -1 stands for a village that has no wheel yet. A bucket chosen earlier is kept, so opening
    // the scene again doesn't change the prizes.
    if (GameSave::NextWheelSpin() == -1)
        SetNextSpin();
}

// ---- The wheel of this village

void WheelSpinController::SetNextSpin()
{
    int last = 0;
    for (const auto& prize : DataStorage::WheelModifiers())
        last = std::max(last, prize->bucket);
    const int before = GameSave::NextWheelSpin();
    // The first time every bucket from 0 to last is possible. Later the draw has one value fewer,
    // and results from the present bucket upwards move up by one: with last 3 and before 1, the
    // draws 0, 1 and 2 become 0, 2 and 3. If bucket 0 is the only one, it stays.
    int next = before == -1 ? RandomController::GetInt(last + 1) : last > 0 ? RandomController::GetInt(last) : 0;
    if (before != -1 && last > 0 && next >= before)
        ++next; // any but the present one
    // Has to be saved before the previews are chosen, because GetCurrentSpin reads the bucket from
    // the save.
    GameSave::SetNextWheelSpin(next);

    constexpr const char* colours[] = {"red", "purple", "blue", "green"};
    std::vector<std::string> shown;
    // The numbers serve as indices into colours and differ from each other, so no colour is
    // previewed twice.
    for (const int colour : RandomController::GetRandomUniqueNumbers(4, 3))
    {
        Prizes fitting = GetCurrentSpin();
        std::erase_if(fitting, [&](const auto& prize) { return prize->color != colours[colour]; });
        // A colour without a prize in this bucket is left out, so there may be fewer previews than
        // colours drawn.
        if (!fitting.empty())
            shown.push_back(RandomExtensions::GetRandom(fitting)->mod);
    }
    GameSave::SetWheelSpinPreviews(shown);
}

WheelSpinController::Prizes WheelSpinController::GetCurrentSpin() { return DataStorage::GetWheelModForBucket(GameSave::NextWheelSpin()); }

WheelSpinController::Prizes WheelSpinController::GetPreviewSpin()
{
    Prizes prizes = GetCurrentSpin();
    const std::vector<std::string> shown = GameSave::WheelSpinPreviews();
    // The save holds only the names of the previews, so the definitions are found again in the
    // present bucket. A name that isn't in it drops out.
    std::erase_if(prizes, [&](const auto& prize) { return std::ranges::find(shown, prize->mod) == shown.end(); });
    return prizes;
}

std::string WheelSpinController::NameOfPrize(const std::string& id) { return Utils::Localize(id + "_top") + " " + Utils::Localize(id + "_bottom"); }

std::string WheelSpinController::PictureOfPrize(const WheelModifierDefinition& prize)
{
    const auto modifier = prize.GetModifier();
    // A prize without a modifier gets its picture by name, "Necklace-" followed by its mod.
    return modifier ? modifier->icon : "Necklace-" + prize.mod;
}

// ---- Open and closed

bool WheelSpinController::IsIn(std::initializer_list<std::string_view> states) const
{
    return m_animator && std::ranges::any_of(states, [this](std::string_view state) { return m_animator->IsInState(state); });
}

bool WheelSpinController::Showing() const { return m_animator && m_animator->IsInitialized() && !m_animator->IsInState("Closed"); }
// The animator knows nothing of a turning wheel or an unanswered purchase, so both are asked
// separately.
bool WheelSpinController::Transitioning() const { return m_isTurning || m_purchase.IsOut() || IsIn({"Opening", "Closing", "WinOpening", "WinClosing"}); }

void WheelSpinController::Open()
{
    if (Transitioning() || !m_animator)
        return;
    m_animator->SetBool("Open", true);
    ShowPrice();
    if (m_wheel)
        m_wheel->Deal();
}

// Closes one layer at a time: with a prize on show only the prize goes, and a second call closes
// the wheel.
void WheelSpinController::Hide()
{
    if (Transitioning() || !m_animator)
        return;
    if (m_animator->GetBool("Won"))
        CloseWon();
    else
        m_animator->SetBool("Open", false);
}

// Nobody can win for who has died.
void WheelSpinController::Update()
{
    // A prize that was already won may still be looked at. The Open flag is part of the test so
    // that Hide isn't called again once closing has been asked for.
    if (Showing() && !Transitioning() && m_card && IsDead(m_card->GetVillager()) && !m_animator->GetBool("Won") && m_animator->GetBool("Open"))
        Hide();
}

void WheelSpinController::ShowPrice()
{
    // The buttons depend on m_isTurning, so Turn calls this both after setting and after clearing
    // it.
    SetShown(m_buttons, !m_isTurning);
    const bool isFree = OwnsTurn();
    // Without an item the labels keep their last price. The label for another turn serves two
    // purposes: it shows the price, or the words for a free one.
    if (const auto item = PriceItem(); item && !isFree)
    {
        SetText(m_cost, std::to_string(item->cost));
        SetText(m_costAgain, std::to_string(item->cost));
    }
    if (isFree)
        SetText(m_costAgain, Utils::Localize("Spin_Free"));
    SetShown(m_freeSpin, isFree);
    SetShown(m_costSpin, !isFree);
    SetShown(m_priceIcon, !isFree);
}

// ---- A turn

void WheelSpinController::HandleSpin() { Press(false); }
void WheelSpinController::HandleSpinAgain() { Press(true); }

void WheelSpinController::Press(bool again)
{
    if (Transitioning() || !m_wheel || !m_card || !IsLiving(m_card->GetVillager()))
        return;
    // A turn in hand is used without a question. Otherwise the purchase decides, and without an
    // item to buy the press does nothing.
    if (OwnsTurn())
        StartRoutine(Turn());
    else if (const auto item = PriceItem())
        m_purchase.Ask(*this, item, [this, again] { HandleBought(again); }, [item](PurchaseRequest::Refusal refusal) {
            // Only the lack of means has a text of its own here. The item is captured by value, so
            // it still exists when the answer comes.
            if (refusal == PurchaseRequest::Refusal::NotEnough)
                AlertPop::ShowAlert("notEnoughLavastone", "AP_Spin_NotEnough_Title", "AP_Spin_NotEnough_Msg");
            else
                PurchaseRequest::Tell(refusal, *item);
        });
}

void WheelSpinController::HandleBought(bool again)
{
    const Villager* villager = m_card ? m_card->GetVillager() : nullptr;
    // Who has gone meanwhile leaves the turn for somebody else.
    if (!IsLiving(villager))
        return;
    AnalyticSystem::ReportEvent("HFSG.ECONOMY.BUY_WHEELSPIN", {{"villagerStatus", StatusForReports(villager)}});
    // A repeated turn is reported twice, as a purchase and as a respin.
    if (again)
        AnalyticSystem::ReportEvent("HFSG.ECONOMY.RESPIN", {{"villagerStatus", StatusForReports(villager)}});
    // Asks again instead of relying on the purchase, so the wheel turns only if the turn is really
    // there.
    if (OwnsTurn())
        StartRoutine(Turn());
}

Routine WheelSpinController::Turn()
{
    // Set before anything else, so that a second press, Hide and Update are held off until the
    // routine clears it.
    m_isTurning = true;
    // Something else may take the card's place before the wheel stands still.
    const Ref<Villager> winner = RefTo(m_card->GetVillager());
    if (m_animator)
        m_animator->SetBool("Won", false);
    ShowPrice();
    // The slices are dealt before their weights are read, so the draw is made from what the wheel
    // shows.
    m_wheel->Deal();
    std::vector<int> slices;
    std::vector<float> weights;
    for (int i = 0; i < m_wheel->SliceCount(); ++i)
    {
        const WheelSpinSlice* slice = m_wheel->GetSlice(i);
        slices.push_back(i);
        // A missing slice keeps its place with weight 0, so that the numbers still match the
        // wheel.
        weights.push_back(slice ? slice->Weight() : 0);
    }
    // The result is settled here; the spin only carries the wheel to it.
    const int drawn = RandomExtensions::GetRandomWeighted(slices, weights);
    m_wheel->Spin(drawn, RandomController::GetInt(8, 5));
    GameSave::TriggerOnce("NecklaceSpin");
    // The wheel may go away during the wait, so it is checked in each frame and once more below.
    while (m_wheel && m_wheel->IsTurning())
        co_await NextFrame();
    SoundController::PlayEffect("congrats");

    const WheelSpinSlice* slice = m_wheel ? m_wheel->GetSlice(drawn) : nullptr;
    // Taken before SetNextSpin moves the village on to another bucket.
    const WheelSpinSlice::Prize prize = slice ? slice->GetPrize() : nullptr;
    SetNextSpin();
    // Nobody pays for a necklace that can't be given.
    if (prize && prize->mod != anotherTurn && IsLiving(winner.Get()))
    {
        GameSave::TriggerOnce("NecklaceSpun");
        // This is the only place where the turn is charged. A slice for another turn, a slice
        // without a prize or a winner who has died meanwhile never gets here, so the turn stays in
        // hand.
        Deeds::Owe({.kind = "necklace", .name = Deeds::Dated("turn of the wheel"), .takes = {turnItem}});
        GiveNecklace(winner.Get(), prize->mod);
        ShowWon(*winner, *prize);
    }
    else if (m_wheel)
        m_wheel->Deal(); // no prize covers the next turn
    // Done whether or not something was won. The card may by now show somebody other than the
    // winner.
    if (m_card)
        m_card->UpdateInfo();
    m_isTurning = false;
    ShowPrice();
}

void WheelSpinController::ShowWon(const Villager& winner, const WheelModifierDefinition& prize)
{
    SetText(m_wonTitle, NameOfPrize(prize.mod));
    SetText(m_wonText, Utils::Localize(prize.mod + "_desc"));
    if (m_wonStone)
        m_wonStone->SetSprite(AssetLoader::GetSprite(PictureOfPrize(prize), this));
    // From here on Hide leads to CloseWon, and Update leaves the menu open.
    if (m_animator)
        m_animator->SetBool("Won", true);
    AnalyticSystem::ReportEvent("HFSG.ECONOMY.USE_WHEELSPIN", {{"villagerStatus", StatusForReports(&winner)}, {"reward", prize.mod}});
}

// ---- The prize that shows

void WheelSpinController::CloseWon()
{
    // A second call finds Won cleared and stops, so the wheel isn't dealt again and the closing is
    // told only once for a prize.
    if (!m_animator || !m_animator->GetBool("Won"))
        return;
    m_animator->SetBool("Won", false);
    // From here on the next turn is on offer, and whoever pays for it sees what can be won.
    if (m_wheel)
        m_wheel->Deal();
    GameSave::TriggerOnce("NecklaceClose");
    StartRoutine(TellWhenClosed());
}

Routine WheelSpinController::TellWhenClosed()
{
    // WinOpened is waited for too: the animator can still be in it just after Won has been
    // cleared, and the loop would otherwise end before the closing has begun.
    while (IsIn({"WinClosing", "WinOpened"}))
        co_await NextFrame();
    EventManager::Menu::OnMenuFullyClosed(nullptr);
}
