#pragma once
#include "villagers/WheelSpinSlice.h"

// The wheel of necklaces.
class WheelSpinner final : public PrizeWheel
{
public:
    // Each slice takes the first prize of its colour that is left of the village's present wheel.
    void Setup();
    WheelSpinSlice* GetSlice(int index) const { return dynamic_cast<WheelSpinSlice*>(PrizeWheel::GetSlice(index)); }

    void Start() override { Setup(); }
    void Update() override;
    static std::span<const Field> Fields();

private:
    Ref<Label> m_name; // of the prize under the pointer
};
