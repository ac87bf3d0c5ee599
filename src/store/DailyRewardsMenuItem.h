#pragma once
#include "data/DailyRewardsDefinition.h"
#include "engine/core/Component.h"

class Image;
class Label;

// A day of the calendar of presents.
class DailyRewardsMenuItem final : public Component
{
public:
    enum class State
    {
        Acquired,
        Waiting, // the next one, but not yet
        Available,
        Unavailable
    };
    void Setup(const DailyRewardsItemDefinition& reward);
    State GetState() const { return m_state; }
    static State DetermineState(int day);
    // How much lies in it; nothing for a single thing.
    static std::string AmountText(int amount);

    void Update() override;
    static std::span<const Field> Fields();

private:
    State m_state = State::Unavailable;
    float m_pulse = 0;

    // Set in the template.
    Ref<Image> m_card, m_picture;
    Ref<SceneObject> m_checkmark, m_glow;
    Ref<Label> m_day, m_amount;
};
