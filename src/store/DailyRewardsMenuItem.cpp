/*
 * Draws one card of the calendar. Setup works out the card's state from the saved next day and the
 * time since the last present, then derives colours, checkmark, glow and texts from it. Update
 * reads only that stored state, so a waiting card starts to pulse after another Setup, not by the
 * passing of time.
 */
#include "store/DailyRewardsMenuItem.h"

#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/AssetLoader.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveIsland.h"
#include "store/DailyRewardsClock.h"

REGISTER_COMPONENT(DailyRewardsMenuItem);

std::span<const Field> DailyRewardsMenuItem::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DailyRewardsMenuItem, "card", m_card),
        FIELD(DailyRewardsMenuItem, "picture", m_picture),
        FIELD(DailyRewardsMenuItem, "checkmark", m_checkmark),
        FIELD(DailyRewardsMenuItem, "glow", m_glow),
        FIELD(DailyRewardsMenuItem, "day", m_day),
        FIELD(DailyRewardsMenuItem, "amount", m_amount),
    };
    return fields;
}

// Days count from 0. With 3 as the saved next day, 0 to 2 are acquired, 4 and later unavailable,
// and only 3 depends on the clock.
DailyRewardsMenuItem::State DailyRewardsMenuItem::DetermineState(int day)
{
    const int next = GameSave::DailyRewards().Day;
    if (day != next)
        return day < next ? State::Acquired : State::Unavailable;
    // Whoever begins again needn't wait.
    return day == 0 || SecondsSinceDailyReward() >= secondsOfDay ? State::Available : State::Waiting;
}

std::string DailyRewardsMenuItem::AmountText(int amount)
{
    return amount >= 2 ? Utils::Localize("DailyReward_AmountCounter", {Utils::NumberFormat(amount)}) : "";
}

void DailyRewardsMenuItem::Setup(const DailyRewardsItemDefinition& reward)
{
    m_state = DetermineState(reward.day);
    const bool isFar = m_state == State::Unavailable;
    if (m_card)
        m_card->colour = isFar ? Colour(0.86f, 0.84f, 0.82f, 1) : Colour::White();
    if (m_picture)
    {
        m_picture->SetSprite(AssetLoader::GetSprite(reward.sprite, this));
        m_picture->colour = Colour(1, 1, 1, isFar ? 0.5f : 1);
    }
    SetShown(m_checkmark, m_state == State::Acquired);
    SetShown(m_glow, m_state == State::Available);
    // Day 0 is shown as "1".
    SetText(m_day, std::to_string(reward.day + 1));
    SetText(m_amount, AmountText(reward.GetParameterAsInt(0)));
}

void DailyRewardsMenuItem::Update()
{
    if (!m_picture)
        return;
    constexpr float speed = 3;
    // Wrapping at a full circle keeps the sine continuous; one pulse lasts 2π / 3, about 2.1
    // seconds, between scales 0.8 and 1.2. In other states the phase is 0, which brings the
    // picture back to scale 1.
    m_pulse = m_state == State::Available ? std::fmod(m_pulse + Time::UnscaledDeltaTime() * speed, 2 * std::numbers::pi_v<float>) : 0;
    const float scale = 1 + 0.2f * std::sin(m_pulse);
    m_picture->Object().SetLocalScale({scale, scale, 1});
}
