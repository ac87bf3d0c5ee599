#pragma once
#include "persistence/NatureSaves.h"
#include "world/InteractiveObject.h"

class DinnerTable;

// A big fish for the bear's pie. It shows itself only while a fish is wanted, and most who try don't
// catch it.
class Riverbass : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "Riverbass"; }
    std::string ObserveMessage() override { return "riverbassObs"; }
    void OnSetup() override { AwaitVillagers(); }
    void UpdateState() override;
    void OnSaveLoaded() override;
    bool AdvanceState(Villager* source) override;
    void HandleArrived(const std::string& thing) override; // a new one comes later
    static std::span<const Field> Fields();

    float GetLastShown() const; // seconds until it may show itself again

private:
    bool IsWanted() const;

    Saved<RiverbassSave> save{m_record};

    // Set in the scene.
    Ref<SceneObject> fish;
    Ref<DinnerTable> table;
};
