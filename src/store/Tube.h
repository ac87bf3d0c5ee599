#pragma once
#include "world/InteractiveObject.h"

class QuickAnimator;

// A ride over the waves, for one at a time; it is there for who owns one. It does people good.
class Tube final : public InteractiveObject
{
public:
    void OnSetup() override;
    bool InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction) override;
    bool AdvanceState(Villager* source) override;
    void InteractionAborted(InteractiveObject* other) override;
    static std::span<const Field> Fields();

private:
    void HandleInventoryUpdate();
    void BeginRide(Villager& rider);
    void EndRide();

    Ref<Villager> m_rider;
    Vector3 m_restingPlace;

    // Set in the scene.
    Ref<QuickAnimator> m_animation;
    Ref<SceneObject> m_ripples;
};
