#pragma once
#include "world/InteractiveObject.h"

class FlyingSquirrel;
class StateMachine;

// The home of some flying squirrels. In one that the player doesn't own yet somebody peeks out now and then, and
// takes a snack.
class FlyingSquirrelTree : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "FlyingSquirrelTree"; }
    void OnSetup() override { UpdateActive(); }
    void UpdateState() override;
    std::string DecidePlan(const Villager* villager, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    bool AdvanceState(Villager* villager) override;
    bool SubUpdateLoop() override { return static_cast<bool>(m_hiddenSquirrel); }
    void SubUpdate() override;
    // In front of the tree, or where the one that hides can be fed.
    Vector2 GetStandPoint(Villager* source) override;
    static std::span<const Field> Fields();

    bool GetIsActive() const; // the player's
    void UpdateActive();
    void Nibble(); // who hides there
    Vector2 GetTreeTop() const;

private:
    bool IsTempted() const; // only the one nearest to the village knows people's snacks
    bool IsHiding() const { return m_hiddenSquirrel && !GetIsActive(); }

    Ref<FlyingSquirrel> m_called; // it comes down to be petted
    // Set in the scene.
    std::string m_catalogueItemID;
    std::vector<Ref<FlyingSquirrel>> m_squirrels;
    Ref<SceneObject> m_huts; // nests
    Ref<SceneObject> m_foodBowl;
    Ref<StateMachine> m_hiddenSquirrel;
    Vector2 m_treeTop; // from its foot
};
