#pragma once
#include "villagers/WheelSpinSlice.h"

class WheelSpinPreview;

// The wheel of necklaces. While it turns and after it stops, a card tells what lies under its pointer; before, some of
// its prizes slide past there.
class WheelSpinner final : public PrizeWheel
{
public:
    // Each slice takes the first prize of its colour that is left of the village's present wheel.
    void Deal();
    WheelSpinSlice* GetSlice(int index) const { return dynamic_cast<WheelSpinSlice*>(PrizeWheel::GetSlice(index)); }

    void Start() override { Deal(); }
    void Update() override;
    static std::span<const Field> Fields();

private:
    WheelSpinSlice::Prize m_told;
    Ref<WheelSpinPreview> m_card;
    Ref<SceneObject> m_previews;
};
