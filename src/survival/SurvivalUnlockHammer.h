#pragma once
#include "world/InteractiveObject.h"

// The rock that hides the door to the survival villages.
class SurvivalMineRock final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "SurvivalMineRock"; }
    std::string ObserveMessage() override;
    void OnSetup() override;
    void TouchStart(GameInputControl* handler) override;
    bool Welcomes(Villager* villager) override;
    bool InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction) override;
    static std::span<const Field> Fields();

    void StartBreaking();
    void StayWhole(); // nobody goes on breaking it
    void OpenPortal();
    void StandOpen(); // as whoever comes back finds it

protected:
    std::string Introduction() const override;

private:
    void ShowPortal();
    Routine Break();
    Routine UnlockSurvival();
    Routine AnimatePortal();

    bool portalOpen = false;
    RoutineHandle m_breaking;

    // Set in the scene.
    Ref<SceneObject> portal;
    std::vector<std::string> sprites; // whole, cracked, broken
};

// The way into the survival game, once the village has its first buildings: a heavy hammer beside a cracked
// rock. Who is sent to it breaks the rock, and behind it a door opens.
class SurvivalUnlockHammer final : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "SurvivalUnlockHammer"; }
    std::string ObserveMessage() override { return "Survival_Unlocking_Hammer_Prompt"; }
    void OnSetup() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    bool AdvanceState(Villager* source) override;
    void InteractionAborted(InteractiveObject* other) override;
    bool SubUpdateLoop() override { return true; } // other ways lead to the survival villages, too
    void SubUpdate() override;
    Vector2 GetStandPoint(Villager* source) override;
    static std::span<const Field> Fields();

    void Appear();

private:
    enum State
    {
        Hidden,
        Shown,
        Taken,
        Breaking,
        Opening
    };
    void Show(bool shown);

    int state = Hidden;
    Ref<SurvivalMineRock> mineRock; // set in the scene
};
