// How a squirrel spends the day: in its tree, on the ground, at its bowl, with those who pet it.
#include "nature/FlyingSquirrel.h"

#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/figure/FigureRenderer.h"
#include "engine/time/Time.h"
#include "foundation/RandomController.h"
#include "nature/FlyingSquirrelTree.h"
#include "presentation/EffectsController.h"
#include "villagers/People.h"
#include "world/MapEffectsController.h"

#include <numbers>

namespace
{
constexpr float inFrontOfTheTree = -10;

bool Chance(int percent) { return RandomController::GetInt(100) < percent; }

Vector2 DryGroundAt(Vector2 place)
{
    static const MapController::BaseSearchInfo onLand({{"exclude_water", true}});
    // Where no tile is found the place is used as it is, so the squirrel still has somewhere to
    // go.
    const TileNode* tile = MapController::GetNearestTileAt(Vector3(place), &onLand);
    return tile ? tile->GetWorldPosition() : place;
}
}

void FlyingSquirrel::OnSetup()
{
    Pet::OnSetup();
    MoveTo(TreeTop() + RandomController::GetVec2(32, -32));
}

Vector2 FlyingSquirrel::TreeTop() const { return m_tree ? m_tree->GetTreeTop() : Place(); }
Vector2 FlyingSquirrel::TreeFoot() const { return m_tree ? Vector2(m_tree->Object().Position()) + m_tree->GetStandPoint(nullptr) : Place(); }

bool FlyingSquirrel::IsHighUp() const
{
    // ComeToFoot() leaves m_inTrees set, so a squirrel that eats or is petted at the foot of its
    // tree has to be excepted here.
    return m_state == State::Circle || (m_inTrees && m_state != State::BeingPet && m_state != State::EatFood);
}

void FlyingSquirrel::Update()
{
    if (!MapController::IsReady())
        return;
    // A squirrel not yet presented has a hidden figure and does nothing until it is shown.
    if (GetIsActive() && m_figure && m_figure->Object().IsActive())
        UpdateBehavior();
    UpdateInterestRectPositionOnly();
}

void FlyingSquirrel::LateUpdate()
{
    FaceMovement("x", "y");
}

// ---- What next

void FlyingSquirrel::Begin(State state)
{
    // Clears what the last state left behind: the end time, so that Begins() answers true once,
    // and the ways, so that the new state chooses its own.
    m_state = state;
    m_stateEnd = 0;
    m_destination.reset();
    m_walker.Stop();
}

// Wishes go before chance. The chances are drawn one after the other, each on what the last one
// left: with the default values a grown squirrel in the tree flies off in 5 per cent of cases,
// rests in 76 (80 of the remaining 95) and moves about in 19. On the ground it is 20 to the tree,
// 64 rest and 16 walking.
void FlyingSquirrel::DecideOnBehavior()
{
    const bool isBaby = GetMaturity() == Maturity::Baby;
    if (m_getPet)
        Begin(State::GoGetPet);
    else if (m_goEat)
        Begin(State::WalkToFood);
    else if (!isBaby && m_inTrees && Chance(m_flyoffChance))
        Begin(State::FlyToGround);
    else if (!isBaby && !m_inTrees && Chance(m_returntreeChance))
        Begin(State::WalkToTree);
    else if (Chance(m_chillingChance))
        Begin(State::Chilling);
    else
        Begin(isBaby || m_inTrees ? State::WalkingOnTree : State::WalkOnGround);
}

void FlyingSquirrel::UpdateBehavior()
{
    // Runs one step of the current state per frame. A state begun in this step does its first work
    // in the next frame.
    switch (m_state)
    {
    case State::FlyToGround: return FlyToGround();
    case State::ClimbTree: return MoveInTree({100, 0});
    case State::WalkingOnTree: return MoveInTree({32, 32});
    case State::Chilling: return Chill();
    case State::WalkToFood: return ComeToFoot(State::EatFood);
    case State::GoGetPet: return ComeToFoot(State::BeingPet);
    case State::Circle: return Circle();
    case State::WalkToTree:
        if (!m_walker.HasDestination())
            m_walker.SetDestination(*this, Place(), TreeFoot());
        else if (Walk())
            Begin(State::ClimbTree);
        return;
    case State::WalkOnGround:
        // The first frame only looks for a way; walking starts in the next one.
        if (!m_walker.HasDestination())
            m_walker.SetDestination(*this, Place(), Place() + RandomController::GetVec2(256, -256));
        else if (Walk())
            DecideOnBehavior();
        return;
    case State::EatFood:
        if (Begins(10))
        {
            SetAnimation({"Eat"}, {"Sleep", "Tree"});
            PlaySound("FlyingSquirrelEat");
            // Cleared as the meal starts, not when it ends. PresentGrowth() waits for this before
            // it shows a new age.
            m_goEat = false;
            if (m_tree)
                m_tree->UpdateState();
            EffectsController::Spawn("VillagerReincarnate", Object().Position(), 1);
        }
        else if (IsOver())
            DecideOnBehavior();
        return;
    case State::BeingPet:
        if (Begins(5)) // a little longer than people pet
        {
            PlaySound("FlyingSquirrelPetted");
            SetAnimation({"Pet"}, {"Sleep", "Tree"});
        }
        else if (IsOver() && m_healing)
            Begin(State::Circle);
        else if (IsOver())
            DecideOnBehavior();
        return;
    }
}

bool FlyingSquirrel::Begins(float seconds)
{
    // The end time doubles as the mark that the state has begun, which is why Begin() sets it to
    // 0.
    if (m_stateEnd > 0)
        return false;
    m_stateEnd = Time::Running() + seconds;
    return true;
}

bool FlyingSquirrel::IsOver() const { return Time::Running() >= m_stateEnd; }

void FlyingSquirrel::SetAnimation(std::initializer_list<const char*> on, std::initializer_list<const char*> off)
{
    if (!m_animator)
        return;
    // Off goes before on, so a parameter named in both lists ends up on.
    for (const char* parameter : off)
        m_animator->SetBool(parameter, false);
    for (const char* parameter : on)
        m_animator->SetBool(parameter, true);
}

// ---- In the air and in the tree

void FlyingSquirrel::SetFlight(float flight)
{
    constexpr float behindItself = 0.0004f;
    depthOffset = flight * -10;
    // Stays where it is; the call is there to take up the new depthOffset.
    MoveTo(Place());
    // At flight 1 the shadow lies 200 below the figure, and its depth of 10 makes up for the
    // figure's -10. The small rest keeps it behind the squirrel even on the ground.
    if (m_shadow)
        m_shadow->SetLocalPosition({0, flight * -200, flight * 10 + behindItself});
}

void FlyingSquirrel::StayInTree()
{
    SetFlight(0);
    // Must follow SetFlight(), which has just set the offset to 0, and needs another MoveTo() to
    // take effect.
    depthOffset = inFrontOfTheTree;
    MoveTo(Place());
}

void FlyingSquirrel::FlyToGround()
{
    const Vector2 tree = m_tree ? Vector2(m_tree->Object().Position()) : Place();
    if (!m_destination)
    {
        PlaySound("FlyingSquirrelJump");
        m_destination = DryGroundAt(tree + RandomController::GetVec2(350, -300, -350, -600));
        m_wayLength = (*m_destination - Place()).Length();
        SetAnimation({"Fly"}, {});
    }
    float left = (*m_destination - Place()).Length();
    // Now and then it thinks better of it and lands near its tree.
    if (left >= 250 && left <= 300 && m_destination->y < Place().y && Chance(10))
    {
        m_destination = DryGroundAt(tree + RandomController::GetVec2(350, 50, 100, -100));
        left = (*m_destination - Place()).Length();
        // Twice the way left makes the flight go on from half height and sink evenly to the new
        // place.
        m_wayLength = 2 * left;
    }
    // Starts at 1 and falls with the way left: with 100 of 400 units to go, flight is 0.25 and the
    // shadow 50 below.
    SetFlight(m_wayLength > 0 ? std::min(1.0f, left / m_wayLength) : 0);
    if (!MoveToward(*m_destination, m_walkingSpeed))
        return;
    // Has to be set before DecideOnBehavior(), which would otherwise choose among the things it
    // does in the tree.
    m_inTrees = false;
    SetFlight(0);
    SetAnimation({}, {"Fly"});
    DecideOnBehavior();
}

void FlyingSquirrel::MoveInTree(Vector2 spread)
{
    if (!m_destination)
    {
        // Set on the first step, so a squirrel that starts to climb is out of reach at once and
        // drawn in front of the trunk.
        m_inTrees = true;
        StayInTree();
        m_destination = TreeTop() + RandomController::GetVec2(spread, -spread);
    }
    if (MoveToward(*m_destination, m_walkingSpeed))
        DecideOnBehavior();
}

// ---- Rest

void FlyingSquirrel::Chill()
{
    if (m_stateEnd > 0)
    {
        if (!IsOver())
            return;
        DecideOnBehavior();
        // If it goes on resting, the animation stays as it is until the next rest sets it anew, so
        // it doesn't get up in between.
        if (m_state != State::Chilling)
            SetAnimation({}, {"Sleep", "Tree"});
        return;
    }
    constexpr float longest = 10;
    PlaySound(Voice());
    float length = RandomController::GetFloat(static_cast<float>(m_chillingTimeMax), static_cast<float>(m_chillingTimeMin));
    const bool isLate = MapEffectsController::DayTime() > 0.5;
    // In the later half of the day it sleeps three times as often: 60 per cent instead of 20 with
    // the default value.
    bool sleeps = Chance(isLate ? 3 * m_sleepChance : m_sleepChance);
    if (sleeps)
        length += 5;
    if (Chance(m_alternateChance))
    {
        SetAnimation({"Alternate"}, {});
        length += 3;
    }
    if (!m_inTrees && Chance(m_scratchChance))
    {
        SetAnimation({Chance(50) ? "Scratch1" : "Scratch2"}, {});
        length += 2;
        // Scratching keeps it awake, though the 5 seconds added for sleep remain in the length.
        sleeps = false;
    }
    if (m_animator)
    {
        m_animator->SetBool("Tree", m_inTrees);
        m_animator->SetBool("Sleep", sleeps);
    }
    // A rest of 4 seconds with sleep and the alternate animation would come to 12 and is cut to
    // 10.
    Begins(std::min(length, longest));
}

// ---- On the ground

bool FlyingSquirrel::Walk()
{
    Vector2 place = Place();
    const bool hasArrived = m_walker.Walk(place, m_walkingSpeed);
    MoveTo(place);
    return hasArrived;
}

void FlyingSquirrel::ComeToFoot(State next)
{
    bool hasArrived = false;
    // In the tree it comes down in a straight line, as there is no path to walk. On the ground the
    // walker finds the way, and the first frame only sets it.
    if (m_inTrees)
        hasArrived = MoveToward(TreeFoot(), m_walkingSpeed);
    else if (m_walker.HasDestination())
        hasArrived = Walk();
    else
        m_walker.SetDestination(*this, Place(), TreeFoot());
    if (!hasArrived)
        return;
    // Cleared on arrival, so the wish survives until it is fulfilled. The wish for food is cleared
    // by EatFood itself.
    if (next == State::BeingPet)
        m_getPet = false;
    SetFlight(0);
    Begin(next);
}

// ---- With those who pet it

bool FlyingSquirrel::GoGetPet(Villager* villager)
{
    if (!WouldCome())
        return false;
    m_healing = RefTo(IsSick(villager) ? villager : nullptr);
    // Doesn't break off what it is doing: the wish is taken up at the next DecideOnBehavior().
    m_getPet = true;
    return true;
}

void FlyingSquirrel::Circle()
{
    constexpr float length = 5, widest = 64, height = 0.2f;
    if (Begins(length))
        SetAnimation({"Fly"}, {});
    const auto left = static_cast<float>(m_stateEnd - Time::Running());
    // Also ends early when the villager is gone, before the position below would be read.
    // Forgetting the villager keeps the same one from being thanked twice.
    if (left <= 0 || !m_healing)
    {
        m_healing = {};
        SetFlight(0);
        SetAnimation({}, {"Fly"});
        return DecideOnBehavior();
    }
    const float passed = length - left;
    // The circle widens to 64 during the first second and closes again in the last. At a quarter
    // turn a second it makes one and a quarter rounds: after 1 second the squirrel is straight
    // above the centre, 64 + 24 = 88 units up from the villager's position.
    const float radius = widest * std::min({left, passed, 1.0f});
    const float angle = passed * std::numbers::pi_v<float> / 2;
    SetFlight(height * std::min(left, 1.0f));
    // Undoes the depth that SetFlight() has just set, before MoveTo() uses it.
    depthOffset = 0;
    MoveTo(Vector2(ObjectOf(*m_healing).Position()) + Vector2{radius * std::cos(angle), radius * std::sin(angle) + 24});
}
