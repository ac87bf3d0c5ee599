#pragma once
#include "persistence/BuildingSaves.h"
#include "world/InteractiveObject.h"

// A building that grows with each piece that somebody brings. What it looks like and what follows, its kinds know.
class BuiltOfPieces : public InteractiveObject
{
public:
    void OnSaveLoaded() override;
    bool MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message) override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override;
    void AddSteps(int steps) override;
    int Progress() const override { return GetCount(); }
    int StepsToComplete() const override { return GetAmountToComplete(); }
    bool IsFixed() const override { return GetCompleted(); }

    bool GetCompleted() const { return GetCount() >= GetAmountToComplete(); }
    int GetCount() const { return save->clayBricks; }
    virtual int GetAmountToComplete() const;

protected:
    int PiecesWanted() const { return GetAmountToComplete() - GetCount(); }
    void AddPiece() { AdvanceState(nullptr); }
    virtual void HandlePieceAdded() = 0;
    void ShowRow(const std::vector<Ref<SceneObject>>& bricks) const; // those of the row under way, which lie before it

    Saved<ClayHutSave> save{m_record};
};
