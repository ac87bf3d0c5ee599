/*
 * Spins a wheel of eight slices to a chosen rotation and lights the slice under the pointer.
 * SpinTo sets the start, the goal and the length; Update then advances the time, eases it through
 * SpinFunction and passes the rotation to SetAt, which turns the object, ticks and lights.
 * OnSpinDone is raised when the time is up.
 */
#include "screen/PrizeWheel.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "presentation/SoundController.h"
#include "screen/TextBending.h"

REGISTER_COMPONENT(PrizeWheel);
REGISTER_COMPONENT(WheelSlice);

namespace
{
// In degrees; eight of them make the full circle.
constexpr float sliceAngle = 45;
constexpr float pi = std::numbers::pi_v<float>;
}

// ---- A slice

std::span<const Field> WheelSlice::Fields()
{
    static constexpr Field fields[] = {
        FIELD(WheelSlice, "title", m_title),
        FIELD(WheelSlice, "selected", m_highlight),
    };
    return fields;
}

void WheelSlice::SetTitle(const std::string& title)
{
    // Done before the label is checked, so a slice without a title still gets its light right.
    SetShown(m_highlight, m_isSelected);
    if (!m_title)
        return;
    m_title->SetText(title);
    const float bend = GetSkewForText(m_title.Get());
    if (SkewEffect* skew = m_title->Object().Get<SkewEffect>())
        skew->SetOffsets({.lowerLeft = {bend, 0}, .lowerRight = {-bend, 0}});
    if (CurveEffect* curve = m_title->Object().Get<CurveEffect>())
        curve->SetStrength(bend);
}

void WheelSlice::SetSelected(bool selected)
{
    if (std::exchange(m_isSelected, selected) != selected)
        SetShown(m_highlight, selected);
}

float WheelSlice::GetSkewForText(Label* text)
{
    constexpr float softness = 200;
    if (!text || text->Text().empty())
        return 0;
    const TextLayout& layout = text->Layout();
    if (layout.CharacterCount() == 0 || layout.LineCount() == 0)
        return 0;
    // Grows with the square of the font size and the characters per line: size 20 with 12
    // characters on 2 lines gives 400 / 200 * 6 = 12.
    return text->style.fontSize * text->style.fontSize / softness * static_cast<float>(layout.CharacterCount() / layout.LineCount());
}

// ---- The wheel

std::span<const Field> PrizeWheel::Fields()
{
    static constexpr Field fields[] = {
        FIELD(PrizeWheel, "slices", m_slices),
        FIELD(PrizeWheel, "ticker", m_ticker),
    };
    return fields;
}

WheelSlice* PrizeWheel::GetSlice(int index) const
{
    return index >= 0 && index < SliceCount() ? m_slices[static_cast<size_t>(index)].Get() : nullptr;
}

void PrizeWheel::ForgetTurn()
{
    // The flag is cleared before SetAt, so the jump to the goal neither ticks nor lights a slice,
    // and OnSpinDone isn't raised.
    if (std::exchange(m_isTurning, false))
        SetAt(m_destination);
    Light(-1);
}

void PrizeWheel::Light(int slice)
{
    // UnderPointer reads m_currentSlice, so the old slice must be darkened before the index
    // changes. With -1 nothing is lit.
    if (WheelSlice* before = UnderPointer())
        before->SetSelected(false);
    m_currentSlice = slice;
    if (WheelSlice* now = UnderPointer())
        now->SetSelected(true);
}

void PrizeWheel::SpinTo(int rotation, int turns)
{
    // Drops the whole turns of the last spin without a visible jump: a wheel that stopped at 19
    // starts from 3.
    m_source = std::fmod(m_destination, 8.0f);
    m_destination = static_cast<float>(8 * turns + rotation);
    // Time is counted in slices as well: 2 turns to rotation 3 make 19, which takes 1.9 seconds at
    // 10 units per second.
    m_length = m_destination;
    m_time = 0;
    m_isTurning = true;
}

void PrizeWheel::Update()
{
    if (!m_isTurning)
        return;
    constexpr float unitsPerSecond = 10;
    m_time = std::min(m_time + unitsPerSecond * Time::UnscaledDeltaTime(), m_length);
    SetAt(m_source + (m_destination - m_source) * std::clamp(SpinFunction(m_time, m_length), 0.0f, 1.0f));
    if (m_time < m_length)
        return;
    // Cleared before the event, so that a handler can start the next spin.
    m_isTurning = false;
    OnSpinDone(GetSlice(GetIndexForRotation(m_destination)));
}

void PrizeWheel::SetAt(float rotation)
{
    Object().SetLocalRotation(rotation * sliceAngle);
    if (const int slice = GetIndexForRotation(rotation); m_isTurning && slice != m_currentSlice)
    {
        SoundController::PlayEffect("wheelspin");
        Light(slice);
    }
    // The pointer flicks as the border of each slice passes.
    if (m_ticker)
        m_ticker->SetLocalRotation(std::max(0.0f, 2 * std::abs(std::sin(pi * rotation)) - 1) * 8);
}

int PrizeWheel::GetIndexForRotation(float rotation)
{
    // Slices count against the rotation, with borders at the halves: rotation 3 gives 7 - 2 = 5,
    // and GetRotationForIndex(5) gives 3 again. High rotations make the remainder negative, hence
    // the 8 added below.
    const int index = (7 - static_cast<int>(std::floor(rotation - 0.5f))) % 8;
    return index < 0 ? index + 8 : index;
}

float PrizeWheel::SpinFunction(float time, float length)
{
    const float eased = std::clamp(1 - std::pow(1 - time / length, 2.5f), 0.0f, 1.0f);
    // The tremble fades in with the eased part and is zero at the end, since the sine completes
    // whole waves when length is a whole number. Dividing by length keeps it small on long spins.
    return eased + 0.07f / length * eased * std::sin(2 * pi * eased * length + pi);
}
