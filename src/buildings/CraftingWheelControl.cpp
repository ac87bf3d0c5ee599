/*
 * Offers a wheel whose prize takes a share off a mixing job's time. Open keeps the table, Offer
 * asks the player, and a yes leads to OpenWheel, either at once or after an advertisement. Spin
 * starts the routine Turn, which draws a slice by weight, waits for the wheel to stop and has
 * PayOut shorten the job. The table, the prizes and whether it was for an advertisement are kept
 * in members between these steps.
 */
#include "buildings/CraftingWheelControl.h"

#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "engine/app/Preferences.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/RewardEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomExtensions.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "liveops/VoskoAdSystem.h"
#include "presentation/SoundController.h"
#include "screen/AlertPop.h"
#include "screen/PrizeWheel.h"

REGISTER_COMPONENT(CraftingWheelControl);

namespace
{
// Of the device, since no village and no account is better off with them.
constexpr auto dayKey = "craftingWheelDay", offersKey = "craftingWheelOffers";

// A count of whole days that is only compared with the stored one, so its starting point doesn't
// matter.
int Today() { return (GameSystem::GetRealServerDateTime() - DateTime()).Days(); }
std::string Percent(float share) { return fmt::format("{:.0f}%", share * 100); }
}

std::span<const Field> CraftingWheelControl::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CraftingWheelControl, "AdId", adId),
        FIELD(CraftingWheelControl, "wheel", wheel),
        FIELD(CraftingWheelControl, "question", question),
        FIELD(CraftingWheelControl, "result", result),
        FIELD(CraftingWheelControl, "spinDonePer", savedShare),
        FIELD(CraftingWheelControl, "spinDoneTime", savedTime),
    };
    return fields;
}

std::span<const Operation> CraftingWheelControl::Operations()
{
    static constexpr Operation operations[] = {
        OPERATION(CraftingWheelControl, Spin),
        OPERATION(CraftingWheelControl, Leave),
    };
    return operations;
}

void CraftingWheelControl::Awake()
{
    MenuWindow::Awake();
    s_instance = this;
}

// ---- The offer

int CraftingWheelControl::FreeOffersLeft()
{
    // The stored count holds only for the stored day. After two offers today 3 - 2 = 1 is left; on
    // another day all 3 are back, although the old count is still there.
    return Preferences::GetInt(dayKey) == Today() ? freeOffersPerDay - Preferences::GetInt(offersKey) : freeOffersPerDay;
}

void CraftingWheelControl::Open(const MixingTable& table)
{
    // A wheel that is open keeps its table, and without a pool there would be nothing to draw
    // from.
    if (!s_instance || s_instance->IsOpen() || DataStorage::CraftingWheelPools().empty())
        return;
    s_instance->m_table = table;
    s_instance->Offer();
}

void CraftingWheelControl::Offer()
{
    // Kept until PayOut, which reports a finished advertisement only for these turns. Offers for
    // an advertisement use up none of the daily ones.
    m_isForAd = VoskoAdSystem::CanPlay(adId) == VoskoAdSystem::Yes;
    if (!m_isForAd)
    {
        // Read before the day is written below; the other way round, yesterday's count would pass
        // for today's. With 3 left the new count is 3 - 3 + 1 = 1, with 1 left it is 3.
        const int left = FreeOffersLeft();
        if (left <= 0)
            return;
        // Also who says no isn't asked all day long.
        Preferences::SetInt(offersKey, freeOffersPerDay - left + 1);
        Preferences::SetInt(dayKey, Today());
    }
    AlertPop::ShowYesNo("craftingWheel", "AP_CraftingWheel_Title", m_isForAd ? "AP_CraftingWheel_AdMsg" : "AP_CraftingWheel_Msg",
        m_isForAd ? "AP_CraftingWheel_AdYes" : "AP_CraftingWheel_Yes",
        [self = Ref<CraftingWheelControl>(this)](const std::string&, int button) {
            if (self)
                self->HandleAnswer(button == 0);
        });
}

void CraftingWheelControl::HandleAnswer(bool accepted)
{
    if (!accepted)
        AnalyticSystem::ReportEvent("HFSG.CRAFTING.AD_VIEW", "view", false);
    else if (!m_isForAd)
        OpenWheel();
    else
        VoskoAdSystem::PlayAd(adId, [self = Ref<CraftingWheelControl>(this)](bool watched) {
            // An advertisement that wasn't watched to its end opens no wheel.
            if (self && watched)
                self->OpenWheel();
        });
}

// ---- The wheel

void CraftingWheelControl::OpenWheel()
{
    // The menu may have closed while the advertisement ran.
    if (!wheel || !Object().IsActive())
        return;
    // Only the first pool is used; Open has checked that there is one.
    m_prizes = DataStorage::CraftingWheelPools().front();
    // Slices and prizes are matched by index, as far as both go: 8 slices and 6 prizes give titles
    // to slices 0 to 5.
    for (int i = 0; i < std::min(wheel->SliceCount(), static_cast<int>(m_prizes->items.size())); ++i)
        if (WheelSlice* slice = wheel->GetSlice(i))
            slice->SetTitle(Percent(m_prizes->items[static_cast<size_t>(i)]->amount));
    SetShown(question, true);
    SetShown(result, false);
    // The class name is needed, because the static Open of this class hides the inherited one.
    MenuWindow::Open();
}

void CraftingWheelControl::Spin()
{
    // One turn at a time: a second tap while the routine runs does nothing.
    if (IsOpen() && !m_turn.IsRunning())
        m_turn = StartRoutine(Turn());
}

void CraftingWheelControl::Leave()
{
    if (!m_turn.IsRunning())
        CloseWhenShown();
}

Routine CraftingWheelControl::Turn()
{
    SetShown(question, false);
    // A tap can come while the window is still opening; the wheel waits until it can be seen.
    while (!IsFullyShowing())
        co_await NextFrame();
    std::vector<int> slices, weights;
    // The same range as for the titles in OpenWheel, so the slice that is drawn bears the share
    // that is paid.
    for (int i = 0; i < std::min(wheel->SliceCount(), static_cast<int>(m_prizes->items.size())); ++i)
    {
        slices.push_back(i);
        weights.push_back(m_prizes->items[static_cast<size_t>(i)]->weight);
    }
    const int drawn = RandomExtensions::GetRandomWeighted(slices, weights);
    wheel->Spin(drawn, RandomController::GetInt(8, 5));
    while (wheel->IsTurning())
        co_await NextFrame();
    PayOut(m_prizes->items[static_cast<size_t>(drawn)]->amount);
}

void CraftingWheelControl::PayOut(float share)
{
    SoundController::PlayEffect("congrats");
    // Taken before the job is shortened, so that both reported times refer to the full job. A job
    // of 600 seconds and a share of 0.25 save 150.
    const float duration = m_table.Duration();
    const float saved = duration * share;
    m_table.Shorten(share);
    EventManager::Game::OnCraftingWheelSpinComplete("time", share);
    AnalyticSystem::ReportEvent("HFSG.CRAFTING.AD_VIEW", {{"view", true}, {"total_time", duration}, {"saved_time", static_cast<int>(saved)}});
    if (m_isForAd)
        AnalyticSystem::ReportEvent("HFSG.ADS.AD_COMPLETE_RV", {{"network", "rewarded video"}, {"placement", adId}, {"reward", fmt::format("time{}", saved)}});
    SetText(savedShare, Percent(share));
    SetText(savedTime, Utils::SecondsToString(static_cast<int>(saved)));
    SetShown(result, true);
}
