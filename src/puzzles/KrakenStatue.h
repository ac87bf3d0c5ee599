#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

class HotRockEye;
class PedestalBase;
class PickupObject;
class PondCover;
class SnakeNest;
class StateMachine;
class StatueBase;

// The first chapter's heart. It gets its eyes back and topples the rock on the pond; then oil and fire, and when four
// researchers stand on the pedestals around the pond, three statues rise from the ground.
class KrakenStatue : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "KrakenStatue"; }
    std::string State() const override;
    void OnSetup() override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool CuriousState() override;
    bool SpiritualState() override { return true; }
    bool AdvanceState(Villager* source) override; // an eye is placed
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetEye1Delivered() const;
    bool GetEye2Delivered() const;
    bool GetEye1Placed() const;
    bool GetEye2Placed() const;
    bool GetHasOil() const;
    bool GetOilFire() const;
    bool IsFullyRepaired() const { return GetOilFire() && GetHasOil() && GetEye1Placed() && GetEye2Placed(); }
    bool RevealedStatues() const;
    bool IsAnimating() const { return animating; }
    void LiftArm();
    void LowerArm();
    void PondRockAnimationTrigger() { pondRockAnimationTrigger = true; }

protected:
    void HandleVillagersReady() override;

private:
    int EyesReady() const; // those that lie there and have yet to be put in
    bool IsWanted(const std::string& item) const;
    void Add(const std::string& item);
    bool CanReplaceEye(const Villager* villager) const;
    void UpdateObjectStatus();
    void ShowSprite(const char* name);
    void HandlePedestalActivated(Villager* villager);
    void HandlePedestalDeactivated(Villager* villager);
    void ToppleRock();
    Routine WaitToUpdate();
    Routine RevealStatues();
    Routine PlayCloseAnim();

    Saved<KrakenStatueSave> save{m_record};
    std::vector<Ref<Villager>> villOnPedestals;
    bool animating = false;
    bool pondRockAnimationTrigger = false; // the legs have hit the rock

    // Set in the scene.
    Ref<SceneObject> eye1Ready, eye2Ready, rightEyeActive, leftEyeActive, eyeGlowActive;
    Ref<SceneObject> leftOilActive, rightOilActive, leftFireActive, rightFireActive;
    std::vector<Ref<SceneObject>> legs;
    Ref<PondCover> pondCover;
    Ref<StatueBase> blueBase, yellowBase, redBase;
    Ref<SnakeNest> snakeNest;
    Ref<PedestalBase> pedestal1, pedestal2, pedestal3, pedestal4;
    Ref<PickupObject> rockEye1;
    Ref<HotRockEye> rockEye2;
};

// Rise out of the pond once; their animation tells when they hit the rock.
class KrakenLegs final : public Component
{
public:
    void ToppleRock();
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    Ref<KrakenStatue> statue;
};
