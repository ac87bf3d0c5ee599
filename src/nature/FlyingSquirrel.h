#pragma once
#include "nature/Pet.h"
#include "persistence/NatureSaves.h"
#include "world/PathWalker.h"

#include <optional>

class FlyingSquirrelFeeder;
class FlyingSquirrelTree;

// A pet that wants to be fed: every meal lets it grow, hungry days make it weak. It heals those who pet it, and two
// grown-up mates have a young one. Its life is in FlyingSquirrel.cpp, how it spends the day in
// FlyingSquirrelBehavior.cpp.
class FlyingSquirrel : public Pet
{
public:
    enum class Maturity
    {
        Baby,
        Toddler,
        Teen,
        Adult
    };

    std::string ObjectType() const override { return "FlyingSquirrel"; }
    void OnSetup() override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override; // it was petted
    void SubUpdate() override;
    void Update() override;
    void LateUpdate() override;
    static std::span<const Field> Fields();

    // ---- Its life
    bool GetHasBorn() const;
    bool GetIsActive() const { return GetHasBought() && GetHasBorn(); } // it lives here
    bool GetIsFemale() const { return m_female; }
    FlyingSquirrel* GetMate() const { return m_mate.Get(); }
    FlyingSquirrelTree* GetTree() const { return m_tree.Get(); }
    int GetGrowth() const;
    int GetHealth() const;
    Maturity GetMaturity() const;
    static int GetGrowthRequirementFor(Maturity stage);
    bool IsPregnant() const;
    float GetTimeSinceAte() const; // seconds; the largest number when it never did
    bool IsSad() const;
    std::string GetNickname() const;
    std::string ShownName() const; // fit for labels
    void SetNickname(const std::string& name);
    void SetHolidaySquirrel();
    // Takes up what the player owns now; mates may find each other.
    void UpdateActive();
    void DoFeed();
    // How it looks at its age, for its own figure and for those in menus. Answers how large it is.
    float Dress(FigureRenderer& figure) const;

    // ---- Its day
    bool GetGoingToFood() const { return m_goEat; }
    bool GettingPet() const { return m_getPet; }
    // It comes to the foot of its tree to be petted; false when it won't.
    bool GoGetPet(Villager* villager);
    bool WouldCome() const { return GetIsActive() && GetMaturity() != Maturity::Baby; }

protected:
    void HandleVillagersReady() override;

private:
    enum class State
    {
        FlyToGround,
        WalkToTree,
        ClimbTree,
        WalkingOnTree,
        Chilling,
        WalkOnGround,
        WalkToFood,
        EatFood,
        BeingPet,
        GoGetPet,
        Circle
    };

    void DoDailyCheck();
    void Impregnate();
    void GiveBirth();
    bool HasChild() const;
    Routine PresentGrowth();
    void TakeUpMaturity();
    void CallTheCurious() const;
    const char* Voice() const;

    void UpdateBehavior();
    void DecideOnBehavior();
    void Begin(State state);
    // Of a state that lasts for a while: true in its first frame.
    bool Begins(float seconds);
    bool IsOver() const;
    void FlyToGround();
    void MoveInTree(Vector2 spread);
    void Chill();
    void ComeToFoot(State next);
    void Circle();
    bool Walk();
    void SetFlight(float flight); // 0: on the ground, 1: high up
    void StayInTree();
    void SetAnimation(std::initializer_list<const char*> on, std::initializer_list<const char*> off);
    Vector2 TreeTop() const;
    Vector2 TreeFoot() const;
    bool IsHighUp() const; // nobody reaches it

    Saved<FlyingSquirrelSave> save{m_record};
    RoutineHandle m_growthAnim;

    State m_state = State::Chilling;
    double m_stateEnd = 0; // by the game's clock; 0: this state hasn't begun
    bool m_inTrees = true;
    bool m_goEat = false;
    bool m_getPet = false;
    Ref<Villager> m_healing;              // thanked for petting by a round over its head
    std::optional<Vector2> m_destination; // of a straight way
    float m_wayLength = 0;
    PathWalker m_walker;

    // Set in the scene.
    std::string m_babyID;
    bool m_female = false;
    Ref<FlyingSquirrel> m_mate;
    Ref<FlyingSquirrel> m_baby;
    Ref<FlyingSquirrelTree> m_tree;
    Ref<FlyingSquirrelFeeder> m_feeder;
    int BornAge = 0; // the maturity in which it arrives
    float m_babySize = 0.6f, m_toddlerSize = 0.7f, m_teenSize = 0.85f, m_adultSize = 1;
    float m_walkingSpeed = 32;                                              // world units a second, also in the air
    int m_chillingTimeMin = 1, m_chillingTimeMax = 5;                       // seconds
    int m_chillingChance = 80, m_flyoffChance = 5, m_returntreeChance = 20; // per cent, of what it does next
    int m_scratchChance = 50, m_alternateChance = 10, m_sleepChance = 20;   // per cent, of what it does while it rests
};
