#pragma once
#include "world/InteractiveObject.h"

class CraftHut;
class Docks;
class StateMachine;

// Comes to the docks once they are mended and the craft hut works, stays for some hours and sails away for some more.
// Nothing of it is saved: the docks know when it came in, and the rest follows.
class TradeBoat final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "TradeBoat"; }
    void OnSetup() override;
    void UpdateState() override;
    void TouchStart(GameInputControl* handler) override;
    void LateUpdate() override;
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override { UpdateState(); }
    static std::span<const Field> Fields();

    bool Showing() const;
    void SetShowing(bool shown);
    bool Animating() const; // on its way
    void TradesDone();      // it sails at once, and has new offers when it comes again

protected:
    void HandleVillagersReady() override;

private:
    void Arrive();

    bool ready = false;
    bool animating = false;

    // Set in the scene.
    Ref<StateMachine> animator;     // its way
    Ref<StateMachine> boatAnimator; // sails and cargo
    Ref<SceneObject> boat, lightFlash;
    Ref<Docks> docks;
    Ref<CraftHut> craftHut;
};
