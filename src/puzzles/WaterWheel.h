#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

class ScienceBoard;
class UnfinishedWaterWheel;
class WoodDam;
class WoodWaterWheel;

// Wood blocks the island's stream. Moved aside, it becomes a wheel in the water, whose centre the anvil forges.

// What has been reached, and the finished wheel.
class WaterWheel final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "WaterWheel"; }
    void UpdateState() override;
    void OnSaveLoaded() override;
    // Who comes while the wheel that will turn here is under way works on that one, which lies beside it.
    bool Welcomes(Villager* villager) override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    std::string State() const override; // of whatever stands or lies here
    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    WaterWheelStates GetState() const { return save->State(); }
    void HandleWoodMoved();
    void HandleBaseBuilt();
    int CentresWanted() const { return GetState() == WaterWheelStates::BaseBuilt ? 2 : GetState() == WaterWheelStates::OneCenterPiece; }
    void HandleCenterPiece();
    void HandleBuilt();

private:
    bool IsUnderWay() const { return GetState() >= WaterWheelStates::BaseBuilt && GetState() != WaterWheelStates::WheelBuilt; }
    void Advance(WaterWheelStates from);

    Saved<WaterWheelSave> save{m_record};
    float turnedFor = 0; // seconds

    // Set in the scene.
    Ref<UnfinishedWaterWheel> unfinishedWaterWheel;
    Ref<WoodWaterWheel> woodWaterWheel;
    Ref<WoodDam> woodDam;
    Ref<SceneObject> woodDamSprite, waterBlocked, waterSlow, waterFull;
};

class WoodDam final : public InteractiveObject
{
public:
    void UpdateState() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    void InteractionAborted(InteractiveObject* other) override; // it lies where it was put down
    bool AdvanceState(Villager* source) override;               // picked up, then delivered
    bool IsMovedBy(const Villager& villager) const override { return carried && VillagerIsInteractingWith(&villager); }
    static std::span<const Field> Fields();

    bool Untouched() const;

private:
    bool IsNeeded() const;

    bool carried = false;
    bool moved = false; // somebody has had it before
    Ref<WaterWheel> waterWheel;
};

// The wood, ready for the wheel's base.
class WoodWaterWheel final : public InteractiveObject
{
public:
    void UpdateState() override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    std::string State() const override;
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();

    bool HasPlans() const;

private:
    Ref<WaterWheel> waterWheel;
    Ref<ScienceBoard> scienceBoard;
};

// Gets its centre pieces and is then rolled into the stream.
class UnfinishedWaterWheel final : public InteractiveObject
{
public:
    void OnPropertiesLoaded() override;
    void UpdateState() override;
    void Update() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    void InteractionAborted(InteractiveObject* other) override; // the way goes on from there
    std::string State() const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();

private:
    enum Assembly
    {
        bothPieces,
        onePiece,
        noPieces, // they are in
        rolling,
        inPlace
    };
    int CentresWanted() const { return waterWheel ? waterWheel->CentresWanted() : 0; }
    void AddCentre() { waterWheel->HandleCenterPiece(); }
    void ComeTo(Vector3 place);
    void Arrive();

    int fixState = bothPieces;
    float movedProgress = 0; // of the way, from 0 to 1
    Vector3 originalPos;

    // Set in the scene.
    Ref<WaterWheel> waterWheel;
    Ref<SceneObject> wheel, centerPiece1, centerPiece2, centerPiece3;
    Vector3 moveTo;
};
