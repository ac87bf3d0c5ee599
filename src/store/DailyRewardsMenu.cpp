/*
 * Shows the calendar of daily presents, gives today's and moves the calendar on. Showing first
 * starts the round again if too much time has passed, then counts the visit and works out the
 * bonus, which multiplies the amounts shown and given. Collect either gives the present at once or
 * leaves it to the wheel, whose result comes back through an event; both ways end in NextDay. The
 * saved calendar holds the day, the time of the last present and the number of visits, and all
 * waiting times are measured from that saved time by the server's clock.
 */
#include "store/DailyRewardsMenu.h"

#include "data/DataStorage.h"
#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/AssetLoader.h"
#include "foundation/events/RewardEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomExtensions.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "puzzles/QuestItems.h"
#include "screen/AlertPop.h"
#include "screen/DailyRewardCraftingElementMenu.h"
#include "screen/GameController.h"
#include "screen/MenuController.h"
#include "screen/ProgressBar.h"
#include "screen/RewardMenu.h"
#include "store/DailyRewardsClock.h"
#include "store/DailyRewardsMenuItem.h"
#include "store/DailyRewardsWheel.h"
#include "store/Deeds.h"
#include "world/Island.h"

REGISTER_COMPONENT(DailyRewardsMenu);

namespace
{
using RewardType = DailyRewardsItemDefinition::RewardType;

constexpr const char* calendar = "calendar"; // the kind of its deeds

// In place of the sheet's present, until it was collected once.
struct SpecialDay
{
    int day;
    const char *id, *sprite;
    DailyRewardState DailyRewardsData::*state;
};
// Days count from 0, as in RewardOf, so 1 is the second day of the calendar and 19 the twentieth.
constexpr SpecialDay specialDays[] = {
    {1, "necklacePart2", "Daily-Necklace.Icon", &DailyRewardsData::NecklaceState},
    {19, "Totem5", "Store-Icon.Totem.Population", &DailyRewardsData::TotemState},
};

struct Currency
{
    RewardType type;
    std::string_view code;
    const char* reported;
};
// Searched in two ways: Collect finds a row by the type of the present, Award by the code.
constexpr Currency currencies[] = {
    {RewardType::TechPoints, "TP", "techPoints"},
    {RewardType::Food, "FD", "food"},
    {RewardType::LavaStone, "LS", "lavastone"},
};

// A new round of the calendar has the sheet's presents where special ones were found.
void HideSpecialItems()
{
    DailyRewardsData& data = GameSave::DailyRewards();
    // A special present that was not taken keeps its state, so it shows again in the next round.
    for (const SpecialDay& special : specialDays)
        if (data.*special.state == DailyRewardState::Acquired)
            data.*special.state = DailyRewardState::Hide;
}
}

double SecondsSinceDailyReward()
{
    const DateTime now = GameSystem::GetRealServerDateTime();
    // An unknown time gives 0, which is below every limit it is compared with: no present comes
    // due, no visit is counted and no round is reset.
    return now == DateTime() ? 0 : (now - GameSave::DailyRewards().TimeLastCollected).TotalSeconds();
}

std::span<const Field> DailyRewardsMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(DailyRewardsMenu, "calendar", m_calendar),
        FIELD(DailyRewardsMenu, "visits", m_visits),
        FIELD(DailyRewardsMenu, "todayPicture", m_todayPicture),
        FIELD(DailyRewardsMenu, "todayAmount", m_todayAmount),
        FIELD(DailyRewardsMenu, "buttonText", m_buttonText),
        FIELD(DailyRewardsMenu, "bonus", m_bonusProgress),
        FIELD(DailyRewardsMenu, "bonusSteps", m_bonusSteps),
        FIELD(DailyRewardsMenu, "wheel", m_wheel),
    };
    return fields;
}

std::span<const Operation> DailyRewardsMenu::Operations()
{
    static constexpr Operation operations[] = {BASE_OPERATIONS(MenuBase), OPERATION(DailyRewardsMenu, SelectCollectButton)};
    return operations;
}

// ---- Is there one?

bool DailyRewardsMenu::HasTimeElapsed()
{
    // An open menu counts as not due, so it isn't called up a second time over itself.
    return GameSave::HasTriggeredOnce("dailyRewards") && !(s_instance && s_instance->Open()) && SecondsSinceDailyReward() > secondsOfDay;
}

void DailyRewardsMenu::Display() { MenuController::Show("DailyRewardsMenu"); }

void DailyRewardsMenu::DisplayIfTimeElapsed()
{
    if (HasTimeElapsed())
        Display();
}

// ---- Coming and going

void DailyRewardsMenu::OnAwake()
{
    s_instance = this;
    EventManager::Game::DailyRewardWheelSpinComplete.Subscribe(this, &DailyRewardsMenu::HandleDailyRewardWheelSpinComplete);
}

void DailyRewardsMenu::Showing(const MenuParameters&)
{
    ResetIfRequired();
    // A menu that was pushed aside meanwhile comes back to the same visit.
    if (!std::exchange(m_hasCounted, true) && SecondsSinceDailyReward() > secondsOfDay)
        ++GameSave::DailyRewards().NumCheckIns;
    // Must come before ShowDays, which ends in ShowToday and there multiplies today's amount by
    // the bonus found here.
    ShowBonus();
    ShowDays();
}

void DailyRewardsMenu::Hiding(bool)
{
    Island::CheckForDailyRewardCrate();
}

void DailyRewardsMenu::ResetIfRequired()
{
    const DailyRewardsData& data = GameSave::DailyRewards();
    // A present is due after one day and may wait for one more. After 47 hours the round goes on;
    // after 49 it starts again. On day 0 there is nothing to lose.
    if (data.Day <= 0 || SecondsSinceDailyReward() <= 2 * secondsOfDay)
        return;
    // Reported before the reset, because data refers to the saved calendar and its day is 0
    // afterwards.
    AnalyticSystem::ReportEvent("HFSG.DAILY_REWARDS.RESET_DAILY_REWARDS", {{"previousDay", data.Day}});
    HideSpecialItems();
    // The first day waits for whoever closes the calendar without taking it; this visit counted already.
    GameSave::SetDailyRewardsState(0, GameSystem::GetRealServerDateTime().AddSeconds(-secondsOfDay), data.NumCheckIns);
}

// ---- The calendar

DailyRewardsMenu::Reward DailyRewardsMenu::RewardOf(int day) const
{
    // Acquired still shows the special present, so a day that was taken keeps its picture for the
    // rest of the round; only Hide gives way to the sheet.
    for (const SpecialDay& special : specialDays)
        if (special.day == day && GameSave::DailyRewards().*special.state != DailyRewardState::Hide)
            return std::make_shared<DailyRewardsItemDefinition>(DailyRewardsItemDefinition{day, RewardType::Special, special.id, special.sprite});
    const auto& days = DataStorage::DailyRewards().Items();
    // A day outside the sheet gives null, which ShowToday and SelectCollectButton test for.
    return day >= 0 && day < static_cast<int>(days.size()) ? days[static_cast<size_t>(day)] : nullptr;
}

void DailyRewardsMenu::ShowDays()
{
    m_days.Show(m_calendar, "DailyRewardsMenuItem", DataStorage::DailyRewards().Items().size(),
        [this](DailyRewardsMenuItem& item, size_t day) { item.Setup(*RewardOf(static_cast<int>(day))); });
    ShowToday();
}

void DailyRewardsMenu::ShowToday()
{
    const int day = GameSave::DailyRewards().Day;
    const Reward today = RewardOf(day);
    if (today && m_todayPicture)
        m_todayPicture->SetSprite(AssetLoader::GetSprite(today->sprite, this));
    // Uses the same WithBonus as Award, so the amount shown is the amount given.
    SetText(m_todayAmount, today ? DailyRewardsMenuItem::AmountText(WithBonus(today->GetParameterAsInt(0))) : "");
    const bool isThere = today && DailyRewardsMenuItem::DetermineState(day) == DailyRewardsMenuItem::State::Available;
    // When there is nothing to take, the button reads as a plain okay, and SelectCollectButton
    // then just closes the menu.
    SetText(m_buttonText, Utils::Localize(isThere ? "DailyReward_Collect" : "AP_Okay"));
}

// ---- The bonus for coming often

DailyRewardsMenu::Bonus DailyRewardsMenu::GetBonus(const std::vector<std::shared_ptr<const DailyRewardsMultiplierDefinition>>& steps, int visits)
{
    if (steps.empty())
        return {};
    // A step holds up to and including its day, and the last one holds for all visits beyond, so
    // its own day is not read. With steps at days 5, 10 and 20, seven visits pass the first and
    // fall in the second: part = (7 - 5) / (10 - 5) = 0.4, and the bar stands at (1 + 0.4) / 2 =
    // 0.7.
    const int last = static_cast<int>(steps.size()) - 1;
    int before = 0;
    for (int i = 0; i < last; ++i)
    {
        const DailyRewardsMultiplierDefinition& step = *steps[static_cast<size_t>(i)];
        if (visits <= step.day)
        {
            // The 1 keeps a first step at day 0 from dividing 0 by 0 when there are no visits.
            const float part = static_cast<float>(visits - before) / static_cast<float>(std::max(step.day - before, 1));
            return {step.multiplier, i, (static_cast<float>(i) + part) / static_cast<float>(last)};
        }
        before = step.day;
    }
    // Also reached with a single step, where the loop does not run: the bar is full and its
    // multiplier counts from the start.
    return {steps.back()->multiplier, last, 1};
}

void DailyRewardsMenu::ShowBonus()
{
    const auto& steps = DataStorage::DailyRewards().Multipliers();
    const int visits = GameSave::DailyRewards().NumCheckIns;
    m_bonus = GetBonus(steps, visits);
    SetText(m_visits, Utils::Localize("DailyReward_CheckIns", {Utils::NumberFormat(visits)}));
    if (m_bonusProgress)
        m_bonusProgress->SetPercent(m_bonus.percent);
    m_steps.Show(m_bonusSteps, "DailyRewardsBonus", steps.size(), [&steps](Label& label, size_t i) {
        label.SetText(fmt::format("x{}", steps[i]->multiplier));
        // The labels stand at even distances, whatever their days, to match the bar, where each
        // step takes an equal share. A single label goes to the right end, as its distance would
        // be a division by zero.
        const Vector2 place{steps.size() > 1 ? static_cast<float>(i) / static_cast<float>(steps.size() - 1) : 1, 0.5f};
        label.Rectangle().SetAnchors(place, place);
    });
}

void DailyRewardsMenu::Update()
{
    constexpr float speed = 4;
    // Wrapped at a full turn, so the phase stays small however long the menu is open. The label
    // swings between 0.8 and 1.2 of its size about every 1.6 seconds, and unscaled time keeps it
    // independent of the game's speed.
    m_pulse = std::fmod(m_pulse + Time::UnscaledDeltaTime() * speed, 2 * std::numbers::pi_v<float>);
    const float scale = 1 + 0.2f * std::sin(m_pulse);
    if (Label* step = m_steps.At(static_cast<size_t>(m_bonus.step)))
        step->Object().SetLocalScale({scale, scale, 1});
}

// ---- Taking it

void DailyRewardsMenu::SelectCollectButton()
{
    const int day = GameSave::DailyRewards().Day;
    const Reward today = RewardOf(day);
    // The exchange stands last, so m_hasTaken is set only when there is a present to take. A
    // second tap finds it set and closes the menu instead of giving the present twice.
    if (!today || DailyRewardsMenuItem::DetermineState(day) != DailyRewardsMenuItem::State::Available || std::exchange(m_hasTaken, true))
        return Hide();
    EventManager::Game::OnDailyRewardItemSelected(today);
    Collect(today);
}

// The day is over as soon as its present is given, in one frame and thus in one save.
void DailyRewardsMenu::Collect(const Reward& reward)
{
    const DailyRewardsDefinition& sheet = DataStorage::DailyRewards();
    if (reward->rewardType == RewardType::WheelSpin)
    {
        // Whole division puts five days in a week: day 4 gives 4 / 5 + 1 = 1, day 5 gives 2.
        const auto prizes = sheet.GetRewardPool(fmt::format("wheelspin_week{}", reward->day / 5 + 1));
        // The menu stays open for the spin, and the day moves on only in
        // HandleDailyRewardWheelSpinComplete. Without prizes or a wheel, the present goes on below
        // and is looked up as a pool by its parameter.
        if (prizes && m_wheel)
            return m_wheel->OpenAndSpin(*prizes);
    }
    Hide();
    if (const auto* currency = std::ranges::find(currencies, reward->rewardType, &Currency::type); currency != std::end(currencies))
        Award(std::string(currency->code), reward->GetParameterAsInt(0));
    else if (reward->rewardType == RewardType::Special)
        reward->parameter == "Totem5" ? AwardTotem() : AwardNecklace();
    else if (const auto pool = sheet.GetRewardPool(reward->parameter))
        if (const auto item = RandomExtensions::GetRandom(pool->items))
            Award(item->id, item->amount);
    // After the award, since Report reads the day from the calendar and has to name the one just
    // taken. It is reached even if no pool or item was found, so the calendar does not stick at
    // that day.
    NextDay();
}

void DailyRewardsMenu::HandleDailyRewardWheelSpinComplete(const std::string& id, int amount)
{
    Hide();
    Award(id, amount);
    NextDay();
}

// Rounds down: a bonus of 1.5 makes 7 out of 5.
int DailyRewardsMenu::WithBonus(int amount) const { return static_cast<int>(std::floor(m_bonus.multiplier * static_cast<float>(amount))); }

void DailyRewardsMenu::Award(const std::string& id, int amount)
{
    // The bonus is put on here, so callers pass the plain amount; one that is multiplied already
    // would get it twice.
    const int awarded = WithBonus(amount);
    if (awarded <= 0)
        return;
    std::string reported = id;
    // Goes by the id, not by the kind of present, so a currency drawn from a pool or won at the
    // wheel is also paid as currency. 30 of "TP" without a bonus is reported as "techPoints30".
    if (const auto* currency = std::ranges::find(currencies, id, &Currency::code); currency != std::end(currencies))
    {
        reported = currency->reported;
        GameSave::GainCurrency(id, awarded, "daily_rewards");
        AnalyticSystem::VirtualCurrencyGiven(id, awarded);
        RewardMenu::ShowReward(false, id, awarded);
    }
    else
    {
        GameSave::GainItem(id, "resource", awarded);
        DailyRewardCraftingElementMenu::ShowResource(id, awarded);
    }
    Report(reported + std::to_string(awarded));
}

void DailyRewardsMenu::Report(const std::string& reward) const
{
    AnalyticSystem::ReportEvent("HFSG.DAILY_REWARDS.COLLECT_DAILY_REWARD",
        {{"multiplier", m_bonus.multiplier}, {"reward", reward}, {"day", GameSave::DailyRewards().Day}});
}

void DailyRewardsMenu::NextDay()
{
    DailyRewardsData& data = GameSave::DailyRewards();
    int day = data.Day + 1;
    // After the last day the calendar begins again at 0, and special presents that were taken give
    // way to the sheet's.
    if (day >= DataStorage::DailyRewards().GetNumDays())
    {
        HideSpecialItems();
        day = 0;
    }
    // The present's time is now, so the next one is due a day after this one was taken, not at a
    // fixed hour.
    GameSave::SetDailyRewardsState(day, GameSystem::GetRealServerDateTime(), data.NumCheckIns);
}

// ---- The special presents

void DailyRewardsMenu::AwardNecklace()
{
    GameSave::DailyRewards().NecklaceState = DailyRewardState::Acquired;
    // The storage is told only if the island has one; the state above is kept either way.
    if (auto* storage = dynamic_cast<LabStorage*>(Island::GetTarget("labstorage")))
        storage->HandleGetNecklacePart2();
    DailyRewardCraftingElementMenu::ShowResource("necklacePart2", 1);
    Report("necklacePart2");
}

// The backend brings it.
void DailyRewardsMenu::AwardTotem()
{
    GameSave::DailyRewards().TotemState = DailyRewardState::Acquired;
    GameSave::TriggerOnce("DailyRewardsTotem");
    Report("totem5");
    // The totem is only owed here; the handler below hears of it once the deed is settled. The
    // state is set already, so the calendar moves on without waiting for that.
    Deeds::Owe({.kind = calendar, .name = Deeds::Dated(calendar), .gives = {"Totem5"}});
}

// Registered when the program starts, through the setting of this constant, and for deeds of the
// same kind that AwardTotem owes.
[[maybe_unused]] static const bool told = Deeds::WhenSettled(calendar, [](const Deed&) {
    // Whoever comes back later sees it rise.
    if (GameController::Ready())
        AlertPop::ShowAlert("dailyTotem", "AP_DailyTotem_Title", "AP_DailyTotem_Msg");
});
