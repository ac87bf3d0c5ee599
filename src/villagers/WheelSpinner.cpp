#include "villagers/WheelSpinner.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "presentation/SoundController.h"
#include "villagers/WheelSpinController.h"
#include "villagers/WheelSpinSlice.h"

REGISTER_COMPONENT(WheelSpinner);

namespace
{
constexpr float sliceAngle = 45;
constexpr float pi = std::numbers::pi_v<float>;
}

std::span<const Field> WheelSpinner::Fields()
{
    static constexpr Field fields[] = {
        FIELD(WheelSpinner, "slices", m_slices),
        FIELD(WheelSpinner, "ticker", m_ticker),
    };
    return fields;
}

WheelSpinSlice* WheelSpinner::GetSlice(int index) const
{
    return index >= 0 && index < SliceCount() ? m_slices[static_cast<size_t>(index)].Get() : nullptr;
}

void WheelSpinner::Setup()
{
    auto prizes = WheelSpinController::GetCurrentSpin();
    for (const Ref<WheelSpinSlice>& slice : m_slices)
    {
        if (!slice)
            continue;
        const auto found = std::ranges::find(prizes, slice->color, [](const auto& prize) { return prize->color; });
        const bool isLeft = found != prizes.end();
        slice->Setup(isLeft ? *found : nullptr);
        if (isLeft)
            prizes.erase(found);
    }
}

// ---- Turning

void WheelSpinner::Spin(int slice, int turns)
{
    m_source = std::fmod(m_destination, 8.0f);
    m_destination = static_cast<float>(8 * turns + GetRotationForIndex(slice));
    m_length = m_destination;
    m_time = 0;
    m_animating = true;
}

void WheelSpinner::Update()
{
    if (!m_animating)
        return;
    constexpr float unitsPerSecond = 10;
    m_time = std::min(m_time + unitsPerSecond * Time::UnscaledDeltaTime(), m_length);
    SetAt(m_source + (m_destination - m_source) * std::clamp(SpinFunction(m_time, m_length), 0.0f, 1.0f));
    if (m_time < m_length)
        return;
    m_animating = false;
    OnSpinDone(GetSlice(GetIndexForRotation(m_destination)));
}

void WheelSpinner::SetAt(float rotation)
{
    Object().SetLocalRotation(rotation * sliceAngle);
    if (const int slice = GetIndexForRotation(rotation); m_animating && slice != m_currentSlice)
    {
        SoundController::PlayEffect("wheelspin");
        if (WheelSpinSlice* before = GetSlice(m_currentSlice))
            before->SetSelected(false);
        m_currentSlice = slice;
        if (WheelSpinSlice* now = GetSlice(slice))
            now->SetSelected(true);
    }
    // The pointer flicks as the border of each slice passes.
    if (m_ticker)
        m_ticker->SetLocalRotation(std::max(0.0f, 2 * std::abs(std::sin(pi * rotation)) - 1) * 8);
}

int WheelSpinner::GetIndexForRotation(float rotation)
{
    const int index = (7 - static_cast<int>(std::floor(rotation - 0.5f))) % 8;
    return index < 0 ? index + 8 : index;
}

float WheelSpinner::SpinFunction(float time, float length)
{
    const float eased = std::clamp(1 - std::pow(1 - time / length, 2.5f), 0.0f, 1.0f);
    return eased + 0.07f / length * eased * std::sin(2 * pi * eased * length + pi);
}
