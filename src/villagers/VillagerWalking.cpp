// A villager's body from frame to frame: it walks, carries and leaves its traces on the ground.
#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "foundation/RandomController.h"
#include "persistence/GameSaveVillagers.h"
#include "presentation/EffectsController.h"
#include "screen/QuickAnimator.h"
#include "survival/AfflictionController.h"
#include "villagers/ElbowRoom.h"
#include "villagers/Villager.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/VillagerBaby.h"
#include "villagers/WithinCell.h"
#include "world/MapController.h"
#include "world/Shore.h"

namespace
{
// Squared distances.
constexpr float reached = 50;
// 16 units squared, as IsFar() compares squared lengths: 15 units off is 225 and still near, 17 is
// 289 and far.
constexpr float besideTheGround = 256;

TileNode* NearestGround(const Vector3& position, const Villager* villager)
{
    const MapController::BaseSearchInfo walker = MapController::SearchInfoForVillager(villager);
    return MapController::GetNearestTileAt(position, &walker);
}

bool IsFar(const TileNode& tile, Vector2 position) { return (tile.GetWorldPosition() - position).SquareLength() > besideTheGround; }
}

// ---- Each frame

void Villager::TimedUpdate()
{
    // Each early return in here also puts off the saving at the end; m_saveRequest stays set until
    // a frame gets that far.
    if (m_sleep)
        return;
    const float seconds = Time::DeltaTime();
    m_randomAnimTimer -= seconds;
    if (m_randomAnimTimer <= 0)
    {
        m_randomAnimTimer = RandomController::GetFloat(10, 5);
        if (m_animationController)
            m_animationController->TriggerRandom();
    }
    if (m_isDummy)
    {
        m_oldPosition = Object().Position();
        UpdateHoldingPosition();
        return UpdateNecklaceShowing();
    }
    if (m_quickAnim && m_quickAnim->IsPlaying())
    {
        // The offset is added to m_animationSource, not to the last frame's position, so it
        // doesn't pile up. Plans and the bubble's timer wait meanwhile.
        const Vector2 offset = m_quickAnim->Position();
        Object().SetPosition({m_animationSource.x + offset.x, m_animationSource.y + offset.y, m_animationSource.z});
        return Object().SetLocalRotation(m_quickAnim->Rotation());
    }

    // The timer runs only while above 0, so a bubble without one stays open until something else
    // closes it.
    if (m_bubbleTimer > 0 && (m_bubbleTimer -= seconds) <= 0)
    {
        m_bubbleTimer = 0;
        CloseBubble();
    }
    // Has to come before the plans move the villager, for UpdateHoldingPosition() takes the
    // difference as this frame's movement.
    m_oldPosition = Object().Position();
    UpdateNecklaceShowing();
    if (m_dragging)
        return PlaceCarriedThings();
    if (!IsDead())
    {
        DoPlanLoop();
        UpdateHoldingPosition();
    }
    else
    {
        SetupSkeleton(false); // the dead don't stand about until the next slow update
        const bool hasHint = KilledByAffliction && !DeathHint.empty();
        SetCurrentThought(hasHint ? DeathHint : "decomposingMessage", Identifier());
        if (IsCarryingObjects())
            ReleaseEverything();
    }
    if (m_status && std::exchange(m_saveRequest, false))
        GameSave::Villagers().SetObject(m_status);
}

void Villager::SubUpdate()
{
    SetScale();
    SetSickness();
    const bool isShownDead = m_skeletonSprite && m_skeletonSprite->Object().IsActiveSelf();
    // Redone when look and health disagree: the skeleton is shown at health 20, or not shown at
    // health 0.
    if (!m_sleep && isShownDead == (Health() > 0))
        SetupSkeleton(false);
    if (RandomController::GetInt(100) >= 51 && m_animationController)
        m_animationController->SetFacingDirection(m_animationController->MovingDirection());
}

void Villager::UpdateHoldingPosition()
{
    if (!m_animationController)
        return;
    m_animationController->SetWading(!m_beingCarried && !(m_quickAnim && m_quickAnim->IsPlaying()) && Shore::Wades(Vector2(Object().Position())));
    // A step has just turned the villager to where it shall look.
    if (!std::exchange(m_ignoreAnimation, false))
        m_animationController->SetMoveAndFace(Object().Position() - m_oldPosition);
    // Comes after the turn above, since where things are held depends on the way the villager
    // faces.
    PlaceCarriedThings();
}

void Villager::PlaceCarriedThings()
{
    if (m_carryingObjects.empty() || !m_animationController)
        return;
    Vector3 hands;
    float rotation = 0;
    // A swimmer's values below replace the hands but keep the rotation; facing left at a body
    // scale of 0.5 they give x = -17.
    m_animationController->GetObjectCarry(hands, rotation);
    // A swimmer pushes them ahead.
    if (m_animationController->Swimming())
        hands = {(m_animationController->FacingRight() ? 34.0f : -34.0f) * m_animationController->BodyScale(), 12, -0.01f};
    // From behind a hand would cover a baby's face that looks out on the left, so there babies lie the other way round.
    const bool turnsBabies = !m_animationController->FacingDown() && !m_animationController->MovingRight();
    const int count = static_cast<int>(m_carryingObjects.size());
    for (int i = 0; i < count; ++i)
        if (InteractiveObject* object = m_carryingObjects[static_cast<size_t>(i)].obj.Get())
        {
            Vector3 offset = GetCarryingObjectOffset(i, count);
            if (dynamic_cast<VillagerBaby*>(object) && object->mySprite)
            {
                object->mySprite->flipX = turnsBabies;
                offset.x = turnsBabies ? -offset.x : offset.x;
            }
            object->Object().SetLocalPosition(hands + offset);
            object->Object().SetLocalRotation(rotation);
        }
}

// ---- The way to a place

void Villager::SetDestination(Vector2 position, Vector2 random, bool forced)
{
    m_pathIcon.Stop();
    m_destination = position + random;
    m_destinationNode = NearestGround(m_destination, this);
    m_currentPathStep = 0;
    // A forced walk goes in a straight line: with an empty path FollowPath() heads for the
    // destination itself. The same holds where no ground is found.
    if (forced || !m_destinationNode)
    {
        m_waitingForPath = false;
        m_currentPath.clear();
        m_currentPathStepDestination = m_destination;
        return;
    }
    const Vector2 ground = m_destinationNode->GetWorldPosition();
    // A wide spread has led to this cell already, or beyond a bank or a wall.
    if ((ground - position).SquareLength() > reached || MapController::GetTileAt(Vector3(m_destination)) != m_destinationNode)
        m_destination = ground + WithinCell(random);
    // Moving the destination may put it in another cell, so its node is looked up again; the
    // search must end where the villager will stand.
    if (const Vector2 free = ElbowRoom::At(*this, m_destination); free != m_destination)
    {
        m_destination = free;
        m_destinationNode = NearestGround(free, this);
    }
    // Something may have been built where it stood.
    if (m_currentNode && m_currentNode->omit)
        UpdateCurrentNode();
    m_waitingForPath = true;
    // The answer may come after the villager is gone; the reference then tests false and nothing
    // is touched.
    const Ref<Villager> self = this;
    m_waitingForPathId = MapController::FindPath(m_currentNode, m_destinationNode,
        [self](bool success, const TilePath& path) {
            if (self)
                self->HandlePath(success, path);
        },
        this);
    m_pathIcon = StartRoutine(ShowGearIcon());
}

Routine Villager::ShowGearIcon()
{
    // HandlePath() stops this wait, so a quick search shows no gear.
    co_await Seconds(1);
    if (!IsShowingBubble())
        ShowBubble("gear", 10);
}

void Villager::HandlePath(bool success, const TilePath& path)
{
    m_pathIcon.Stop();
    m_currentPathStep = 0;
    m_currentPath.clear();
    m_currentPathStepDestination = m_destination;
    // Fewer than two cells leave nothing to follow. Then, as after a failed search, a near
    // destination is walked to directly and a far one brings the plan for the lost. With tiles of
    // 10 by 10 the limit is 200 squared, about 14 units.
    if (success && path.size() >= 2)
    {
        m_currentPath.assign(path.begin() + 1, path.end()); // the villager stands on the first
        // Of the cells A, B and C there remain B and C: B is the first goal, and FollowPath()
        // swaps C's position for the exact destination. If B alone remains, the destination is the
        // goal at once.
        if (m_currentPath.size() > 1)
            m_currentPathStepDestination = m_currentPath.front()->GetWorldPosition();
    }
    else if (const Vector2 tile = MapController::TileSize(); (m_destination - Vector2(Object().Position())).SquareLength() >= 2 * tile.x * tile.y)
        // An invader who can't get home would stand about for good.
        aggressive && IsDoingPlan("InvasiveVillagerExit") ? Vanish() : SetIdlePlan(PlanWhenLost(), true);
    // Closes the gear alone, so a bubble opened for another reason stays.
    if (IsBubbleOpen("gear"))
        CloseBubble();
    GotPath();
    m_waitingForPath = false;
}

// True once the villager has arrived; without a current node it stays put and the answer is false.
bool Villager::FollowPath()
{
    // Several cells may be passed in one frame.
    while (m_currentNode)
    {
        const std::string_view pace = m_currentStep ? std::string_view(m_currentStep->extra) : std::string_view();
        const int gait = IsPregnant() ? GameSettings::crawlSpeed : GameSettings::GetSpeed(pace, Likes(VillagerLikes::running));
        // Units for this frame: a gait of 40 at 0.05 seconds with the other factors at 1 makes 2,
        // for a child 3.
        const float speed = m_modifiers.walkSpeed * Time::DeltaTime() * m_currentNode->speed * static_cast<float>(gait) * (IsAdult() ? 1 : 1.5f)
            * AfflictionController::WalkingSpeed();
        Vector3 position = Object().Position();
        const Vector2 way = m_currentPathStepDestination - Vector2(position);
        const Vector2 step = m_currentNode->StepAlong(way, speed);
        // Squared: at 8 units (64) the villager takes a step and the frame is over, at 7 (49) the
        // goal counts as reached.
        if (way.SquareLength() >= reached)
        {
            SetPosition(position + Vector3(step));
            return false;
        }
        // Turning to the next cell uses up nothing of the frame, so the loop tries again from the
        // same position.
        if (const int last = static_cast<int>(m_currentPath.size()) - 1; m_currentPathStep < last)
        {
            m_currentNode = m_currentPath[static_cast<size_t>(++m_currentPathStep)];
            m_currentPathStepDestination = m_currentPathStep == last ? m_destination : m_currentNode->GetWorldPosition();
            continue;
        }
        // Stops each axis at its goal: from 3 by 4 towards 5 gives 5, from 3 by -4 towards 1 gives
        // 1. Without it a long step would overshoot the destination.
        const auto upTo = [](float from, float by, float to) { return by > 0 ? std::min(from + by, to) : by < 0 ? std::max(from + by, to) : from; };
        position.x = upTo(position.x, step.x, m_destination.x);
        position.y = upTo(position.y, step.y, m_destination.y);
        SetPosition(position);
        return (Vector2(position) - m_destination).SquareLength() < 0.0001f;
    }
    return false;
}

// ---- Room for others

Vector2 Villager::RestingPlace() const
{
    // Whoever is waiting for a path or following one counts at the place it is going to, not where
    // it is now.
    const bool isOnItsWay = m_waitingForPath || (m_currentPathStep >= 0 && m_currentPathStep < static_cast<int>(m_currentPath.size()));
    return isOnItsWay ? m_destination : Vector2(Object().Position());
}

bool Villager::TakesRoom() const { return !m_isDummy && !m_sleep && !m_dragging && !m_beingCarried && !isHidden && Object().IsActive(); }

// ---- The ground below

void Villager::UpdateCurrentNode() { m_currentNode = NearestGround(Object().Position(), this); }
// The tile right below, while UpdateCurrentNode() looks for the nearest that suits this villager.
// UpdateEffects() allows for null.
TileNode* Villager::GetCurrentTileNode() const { return MapController::GetTileAt(Object().Position()); }

void Villager::ReturnToGround(bool anywhere)
{
    UpdateCurrentNode();
    // Within 16 units the villager stays where it is; farther off it is put on the nearest ground,
    // unless it may land anywhere.
    if (!anywhere && m_currentNode && IsFar(*m_currentNode, Object().Position()))
        Object().SetPosition(Vector3(m_currentNode->GetWorldPosition()));
    SetZ(0);
}

void Villager::UpdateEffects()
{
    const bool isOffTheGround = m_beingCarried || m_dragging || (m_quickAnim && m_quickAnim->IsPlaying());
    const bool isOnItsWay = m_currentPathStep >= 0 && m_currentPathStep < static_cast<int>(m_currentPath.size());
    // On its way the cell being walked to counts, not the one below. Off the ground there is no
    // tile, which ends both the effect and the swimming.
    const TileNode* tile = isOffTheGround ? nullptr : isOnItsWay ? m_currentPath[static_cast<size_t>(m_currentPathStep)] : GetCurrentTileNode();
    // Acts on a change of type only, or the effect would start anew on each call.
    if (const std::string type = tile ? tile->effect_type : ""; type != m_currentEffectType)
    {
        m_currentEffectType = type;
        // Given back before the reference is overwritten, while the old effect can still be
        // reached.
        if (m_currentEffect)
            EffectsController::SoftReturn(m_currentEffect.Get());
        m_currentEffect = type.empty() ? nullptr : EffectsController::SpawnOn(type, Object());
    }
    const bool swims = tile && tile->deep_water;
    if (m_animationController && m_animationController->Swimming() != swims)
        m_animationController->SetSwimming(swims);
}

void Villager::QuickAnimStopped(const QuickAnimAnimation&, int)
{
    Object().SetLocalRotation(0);
    if (!m_currentStep || m_currentStep->action != "animation")
        return;
    ReturnToGround(m_currentStep->extra.find("forced") != std::string::npos);
    if (m_animationController)
        m_animationController->StopSpecialAnimation();
    UpdateEffects();
    // Comes last, as it may end the plan and with it the step that is read above.
    StepFinished();
}
