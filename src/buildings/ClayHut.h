#pragma once
#include "buildings/BuiltOfPieces.h"

// The first chapter's big house: villagers build it of bricks that they bring from the craft hut. The
// bricks of the row under way lie before it.
class ClayHut : public BuiltOfPieces
{
public:
    std::string ObjectType() const override { return "ClayHut"; }
    void UpdateState() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    void TouchStart(GameInputControl* handler) override;
    std::string ObserveMessage() override { return GetCompleted() ? fixed : BuiltOfPieces::ObserveMessage(); }
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    int GetClayBricks() const { return GetCount(); }
    int GetClayBricksNeeded() const { return GetAmountToComplete() - GetClayBricks(); }

protected:
    std::string Introduction() const override;

private:
    static constexpr const char* fixed = "clayhutFixed";
    void HandlePieceAdded() override;
    void ReportCompletion();

    // Set in the scene.
    std::string spriteName; // without its last digit
    std::vector<Ref<SceneObject>> bricks;
};
