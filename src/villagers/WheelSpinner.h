#pragma once
#include "engine/core/Component.h"
#include "engine/core/Event.h"

class WheelSpinSlice;

// The wheel of eight slices: turns, ticks past its pointer and stops where it was told to. Rotations are
// counted in slices.
class WheelSpinner final : public Component
{
public:
    Event<WheelSpinSlice*> OnSpinDone; // the slice under the pointer

    // Each slice takes the first prize of its colour that is left of the village's present wheel.
    void Setup();
    void Spin(int slice, int turns);
    bool IsTurning() const { return m_animating; }
    void SetAt(float rotation);

    int SliceCount() const { return static_cast<int>(m_slices.size()); }
    WheelSpinSlice* GetSlice(int index) const;
    static int GetIndexForRotation(float rotation);
    static int GetRotationForIndex(int index) { return (8 - index) % 8; }
    // From 0 to 1: eases out and trembles a little with each slice.
    static float SpinFunction(float time, float length);

    void Start() override { Setup(); }
    void Update() override;
    static std::span<const Field> Fields();

private:
    std::vector<Ref<WheelSpinSlice>> m_slices; // in order around the wheel
    Ref<SceneObject> m_ticker;
    bool m_animating = false;
    float m_time = 0;
    float m_length = 0;
    float m_source = 0;
    float m_destination = 0;
    int m_currentSlice = -1;
};
