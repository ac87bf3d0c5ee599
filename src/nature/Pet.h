#pragma once
#include "nature/PassiveCreature.h"

class FigureRenderer;
class StateMachine;

// Base of the animals that live with the people. Each is the player's once its item of the store is, and out of
// sight until then. Its template gives it a figure and a shadow.
class Pet : public PassiveCreature
{
public:
    void OnSetup() override;
    bool SubUpdateLoop() override { return true; }
    void SubUpdate() override { SetPresent(GetHasBought()); }
    // Nobody visits one that isn't there.
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    static std::span<const Field> Fields();

    bool GetHasBought() const;

protected:
    void SetPresent(bool present);
    // One frame straight on, so many world units a second; true on arrival.
    bool MoveToward(Vector2 goal, float speed);
    // The way that it went since the last frame: the figure turns there, its machine is told.
    void FaceMovement(const char* x, const char* y);

    Ref<FigureRenderer> m_figure;
    Ref<StateMachine> m_animator;
    Ref<SceneObject> m_shadow;
    std::string m_catalogueItemID; // set in the scene

private:
    Vector2 m_lastPlace;
};
