/*
 * Fills the slices of a prize wheel, turns it and announces the result. OpenAndSpin gives each
 * slice its prize before the Spin routine starts, and a slice keeps the id and amount that it
 * shows. Spin waits for the window, turns the wheel to a rotation drawn beforehand and sends that
 * slice's id and amount as an event. Whoever listens to the event has to hand out the prize;
 * nothing is awarded here.
 */
#include "store/DailyRewardsWheel.h"

#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "engine/ui/Image.h"
#include "foundation/AssetLoader.h"
#include "foundation/events/RewardEvents.h"
#include "foundation/RandomExtensions.h"
#include "presentation/SoundController.h"

REGISTER_COMPONENT(DailyRewardsWheel);
REGISTER_COMPONENT(DailyRewardsWheelSlice);

namespace
{
constexpr struct
{
    std::string_view id;
    const char* sprite;
} currencies[] = {
    {"FD", "Icons-Icon_Food"},
    {"LS", "Icons-Icon_Lavastone"},
    {"TP", "Icons-Icon_TechPoints"},
};
}

// ---- A slice

std::span<const Field> DailyRewardsWheelSlice::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(WheelSlice),
        FIELD(DailyRewardsWheelSlice, "picture", m_picture),
    };
    return fields;
}

// The id is looked up among the currencies first, then as a pool. A pool's id is replaced by that
// of the drawn item while the amount stays the prize's own: 3 of a pool become 3 of one item. With
// no pool or nothing drawn, the prize's id stays.
void DailyRewardsWheelSlice::Setup(const DailyRewardsRewardPoolItemDefinition& prize)
{
    m_rewardId = prize.id;
    m_amount = prize.amount;
    std::string sprite;
    if (const auto currency = std::ranges::find(currencies, prize.id, [](const auto& row) { return row.id; }); currency != std::end(currencies))
        sprite = currency->sprite;
    else
    {
        // What it holds is settled before the wheel turns.
        const auto pool = DataStorage::DailyRewards().GetRewardPool(prize.id);
        if (const auto drawn = pool ? RandomExtensions::GetRandom(pool->items) : nullptr)
            m_rewardId = drawn->id;
        const auto item = DataStorage::GetCraftingItem(m_rewardId);
        sprite = item ? item->sprite : m_rewardId;
    }
    SetTitle(std::to_string(m_amount));
    if (m_picture)
        m_picture->SetSprite(AssetLoader::TryToGetSprite(sprite));
}

// ---- The wheel

std::span<const Field> DailyRewardsWheel::Fields()
{
    static constexpr Field fields[] = {FIELD(DailyRewardsWheel, "wheel", m_wheel)};
    return fields;
}

void DailyRewardsWheel::OpenAndSpin(const DailyRewardsRewardPoolDefinition& prizes)
{
    // A second call during a spin is ignored, as it would change the prizes on a turning wheel.
    if (!m_wheel || m_spin.IsRunning())
        return;
    Open();
    // The smaller count is the limit, so neither list is read past its end: 8 slices and 6 prizes
    // fill slices 0 to 5.
    for (int i = 0; i < std::min(m_wheel->SliceCount(), static_cast<int>(prizes.items.size())); ++i)
        if (auto* slice = dynamic_cast<DailyRewardsWheelSlice*>(m_wheel->GetSlice(i)))
            slice->Setup(*prizes.items[static_cast<size_t>(i)]);
    m_spin = StartRoutine(Spin());
}

Routine DailyRewardsWheel::Spin()
{
    while (!IsFullyShowing())
        co_await NextFrame();
    // The result is fixed here; the turning only leads up to it.
    const int rotation = RandomController::GetInt(m_wheel->SliceCount());
    const int turns = RandomController::GetInt(8, 5);
    m_wheel->SpinTo(rotation, turns);
    while (m_wheel->IsTurning())
        co_await NextFrame();
    SoundController::PlayEffect("congrats");
    co_await RealSeconds(1); // to see what it is
    // A rotation isn't a slice's index, so the wheel translates it. Without a fitting slice the
    // event still goes out, with no id and amount 0.
    const auto* slice = dynamic_cast<DailyRewardsWheelSlice*>(m_wheel->GetSlice(PrizeWheel::GetIndexForRotation(static_cast<float>(rotation))));
    EventManager::Game::OnDailyRewardWheelSpinComplete(slice ? slice->RewardId() : "", slice ? slice->RewardAmount() : 0);
}
