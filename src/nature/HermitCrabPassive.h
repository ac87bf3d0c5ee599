#pragma once
#include "nature/PassiveCreature.h"

class StateMachine;

// Scuttles along the beach and freezes when it is touched.
class HermitCrabPassive : public PassiveCreature
{
public:
    void OnSetup() override;
    void Update() override;
    void TouchStart(GameInputControl* handler) override;
    static std::span<const Field> Fields();

    void SetPosition(const TileNode* tile); // and decides anew

protected:
    void StandStill(); // for this frame
    // Its own depth takes a share of the speed, so short walks are slow.
    virtual float LengthOf(const Vector3& way) const { return way.Length(); }

private:
    void Decision(bool tapped);

    float decisionTime = 0;
    Ref<StateMachine> myAnimator; // set in the template
};
