#pragma once
#include "persistence/BuildingSaves.h"
#include "world/InteractiveObject.h"

// The first chapter's big house: villagers build it of bricks that they bring from the craft hut. The
// bricks of the row under way lie before it.
class ClayHut : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "ClayHut"; }
    bool Savable() const override { return true; }
    void UpdateState() override;
    void LoadInteractiveObjectSave(const std::string& id) override;
    std::string DecidePlan(Villager* source, Refusal& refusal, bool fromHut) override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message, bool defaultTrue) override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override;
    void AddSteps(int steps) override;
    int Progress() override { return GetClayBricks(); }
    int StepsToComplete() override { return GetAmountToComplete(); }
    bool IsFixed() override { return GetCompleted(); }
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetCompleted() const { return saveRef && GetClayBricks() >= GetAmountToComplete(); }
    int GetClayBricks() const { return saveRef ? saveRef->clayBricks : 0; }
    int GetClayBricksNeeded() const { return saveRef ? GetAmountToComplete() - GetClayBricks() : 0; }
    int GetAmountToComplete() const;

private:
    void ShowBricks();
    void ReportCompletion();

    std::shared_ptr<ClayHutSave> saveRef;

    // Set in the scene.
    std::string spriteName; // without its last digit
    std::vector<Ref<SceneObject>> bricks;
};
