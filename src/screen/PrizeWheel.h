#pragma once
#include "engine/core/Component.h"
#include "engine/core/Event.h"

class Label;

// A slice of a prize wheel: a text, and a light while it lies under the pointer. A class for what it wins derives
// from this one.
class WheelSlice : public Component
{
public:
    void SetSelected(bool selected);
    // Narrows towards the hub and rises in its middle.
    void SetTitle(const std::string& title);
    // How much a text does so.
    static float GetSkewForText(Label* text);
    static std::span<const Field> Fields();

private:
    bool m_isSelected = false;
    Ref<Label> m_title;
    Ref<SceneObject> m_highlight;
};

// A wheel of eight slices: turns, ticks past its pointer and stops where it was told to. Rotations are counted in
// slices. What the slices show is decided by whoever owns the wheel.
class PrizeWheel : public Component
{
public:
    Event<WheelSlice*> OnSpinDone; // the slice under the pointer

    // Stops there after so many whole turns.
    void Spin(int slice, int turns) { SpinTo(GetRotationForIndex(slice), turns); }
    void SpinTo(int rotation, int turns);
    bool IsTurning() const { return m_isTurning; }
    void SetAt(float rotation);

    int SliceCount() const { return static_cast<int>(m_slices.size()); }
    WheelSlice* GetSlice(int index) const;
    WheelSlice* UnderPointer() const { return GetSlice(m_currentSlice); } // none before it has turned
    void ForgetTurn();                                                    // stands still, also when it was left while it turned, and nothing is lit any more
    static int GetIndexForRotation(float rotation);
    static int GetRotationForIndex(int index) { return (8 - index) % 8; }
    // From 0 to 1: eases out and trembles a little with each slice.
    static float SpinFunction(float time, float length);

    void Update() override;
    static std::span<const Field> Fields();

private:
    void Light(int slice);

    std::vector<Ref<WheelSlice>> m_slices; // in order around the wheel
    Ref<SceneObject> m_ticker;
    bool m_isTurning = false;
    float m_time = 0;
    float m_length = 0;
    float m_source = 0;
    float m_destination = 0;
    int m_currentSlice = -1;
};
