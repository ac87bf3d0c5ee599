/*
 * Runs the bear, the honeycomb it guards, the hummingbird and the crab below the tree of life.
 * What must last is read from saves, such as the eaten pie, the braid's state and the cleared
 * moss, while flags in the objects carry the moments between, such as leaving, flying or being
 * held. UpdateState brings the picture in line with both, and Update moves on what takes time. The
 * bear and the honeycomb refer to each other: the bear passes its updates on, and the honeycomb
 * asks whether the bear is away.
 */
#include "puzzles/QuestCreatures.h"

#include "buildings/ClothingHut.h"
#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameInputControl.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "nature/DinnerTable.h"
#include "persistence/QuestSaves.h"
#include "presentation/EffectsController.h"
#include "puzzles/ConstructionTable.h"
#include "puzzles/QuestItems.h"
#include "puzzles/QuestPieces.h"
#include "puzzles/Reservoir.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/Taking.h"

REGISTER_COMPONENT(Bear);
REGISTER_COMPONENT(Honeycomb);
REGISTER_COMPONENT(Hummingbird);
REGISTER_COMPONENT(RedStatueCrab);

// ---- The bear

std::span<const Field> Bear::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(Bear, "bear", bear),
        FIELD(Bear, "pie", pie),
        FIELD(Bear, "myAnim", myAnim),
        FIELD(Bear, "honeycomb", honeycomb),
    };
    return fields;
}

std::span<const Reading> Bear::Readings()
{
    static constexpr Reading readings[] = {
        READING(Bear, "is away", GetIsAway),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void Bear::OnSaveLoaded()
{
    SetZ(0);
    UpdateState();
}

bool Bear::GetIsAway() const { return save->eatenPie; }

void Bear::UpdateState()
{
    // A bear that has eaten counts as away at once, but stays visible while it is leaving.
    SetShown(bear, !GetIsAway() || m_isLeaving);
    SetShown(pie, false);
    if (GetIsAway())
        DisablePointOfInterest(true);
    if (honeycomb)
        honeycomb->UpdateState();
}

std::span<const Taking> Bear::Takings() const
{
    // The pie is accepted only while IsHungry holds, which ends as soon as EatPie has set
    // eatenPie.
    static constexpr Taking rows[] = {Takes<&Bear::IsHungry, &Bear::EatPie>("fish_pie")};
    return rows;
}

void Bear::TouchStart(GameInputControl* handler)
{
    WhenTapped([this] { PlaySound("bear"); });
    InteractiveObject::TouchStart(handler);
}

// The order matters. m_isLeaving must be set before UpdateState, or the bear would vanish on the
// spot, and the pie is shown afterwards because UpdateState hides it. Since m_isLeaving isn't
// saved, a game closed at this moment loads with the bear already gone.
void Bear::EatPie()
{
    m_isLeaving = true;
    save->eatenPie = true;
    Save();
    UpdateState();
    SetShown(pie, true);
}

bool Bear::AdvanceState(Villager*)
{
    if (m_isLeaving && myAnim)
        myAnim->SetBool("Back", true);
    SetShown(pie, false);
    return true;
}

// A missing picture counts as unseen, so a bear without one can still leave.
bool Bear::IsSeen() const
{
    const SpriteRenderer* picture = bear ? bear->GetInChildren<SpriteRenderer>() : nullptr;
    return picture && picture->IsSeen();
}

void Bear::Update()
{
    // The bear is taken away only while its picture is out of sight, so the player doesn't see it
    // disappear.
    if (!m_isLeaving || IsSeen())
        return;
    m_isLeaving = false;
    UpdateState();
}

// ---- The honeycomb

std::span<const Field> Honeycomb::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(Honeycomb, "bear", bear),
        FIELD(Honeycomb, "constructionTable", constructionTable),
        FIELD(Honeycomb, "reservoir", reservoir),
    };
    return fields;
}

void Honeycomb::UpdateState()
{
    // The table counts while it has the honeycomb and also once it has the filter, and the
    // reservoir takes over when the filter is there. So the honeycomb doesn't come back as its wax
    // moves on.
    const bool isAtTable = constructionTable && (constructionTable->GetHasHoneycomb() || constructionTable->GetHasWaterFilter());
    Object().SetActive(ActiveForChapter() && Away("honeycomb") == 0 && !isAtTable && !(reservoir && reservoir->GetHasWaterFilter()));
}

bool Honeycomb::IsGuarded() const { return bear && !bear->GetIsAway(); }

// The bear is checked before anything else. After that up to three villagers fit: with 0, 1 or 2
// at work the usual rules decide, and a further one is turned away with a bubble.
bool Honeycomb::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    if (IsGuarded())
        return Refuse(villager, failure, guarded, guarded);
    if (VillagerInteractingCount() < 3)
        return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
    ShowBubble(villager, "bad_action");
    return Refuse(villager, failure, "eTooManyInteractionThe", "eTooManyInteractionThe");
}

// ---- The hummingbird

std::span<const Field> Hummingbird::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(PassiveCreature),
        FIELD(Hummingbird, "myAnimator", myAnimator),
        FIELD(Hummingbird, "clothinghut", clothinghut),
        FIELD(Hummingbird, "braidFlower", braidFlower),
    };
    return fields;
}

bool Hummingbird::IsWanted() const { return clothinghut && clothinghut->GetBraidState() == ClothingBraidState::Fixed; }

// Sets appear before calling UpdateState, which then finds no change and starts no flight. A bird
// that was already wanted when the game loads thus sits at its flower at once. The destination
// must be known before MoveTo, and Update does nothing until ready is set.
void Hummingbird::HandleVillagersReady()
{
    if (braidFlower)
        destination = Vector2(braidFlower->Object().Position()) + braidFlower->GetStandPoint(nullptr);
    appear = IsWanted();
    if (appear)
        MoveTo(destination);
    UpdateState();
    ready = true;
}

void Hummingbird::UpdateState()
{
    // Puts the new answer in place and keeps the old one. Only the change from absent to present
    // starts a flight; a repeated call leaves one in progress alone.
    const bool wasHere = std::exchange(appear, IsWanted());
    Object().SetActive(appear);
    if (!appear || wasHere)
        return;
    animating = true;
    animateAt = Utils::realtimeSinceStartup();
}

// The way moved is also given to the animator, so a zero way keeps the bird in place and sets both
// directions to 0.
void Hummingbird::Fly(Vector2 way)
{
    MoveTo(Place() + way);
    if (!myAnimator)
        return;
    myAnimator->SetFloat("x", way.x);
    myAnimator->SetFloat("y", way.y);
}

void Hummingbird::Update()
{
    if (!ready)
        return;
    if (!animating)
        return Fly({});
    offsetAnim -= Time::DeltaTime();
    // The sideways pull is drawn anew whenever its time runs out, which makes the path wander.
    if (offsetAnim <= 0)
    {
        offset = RandomController::GetVec2(256, -256);
        offsetAnim = RandomController::GetFloat(5, 1);
    }
    const Vector2 way = destination - Place();
    // Within one unit on both axes counts as arrived. IsAtFlower answers true only once animating
    // is off, so that is cleared before the flower updates itself.
    if (std::abs(way.x) <= 1 && std::abs(way.y) <= 1)
    {
        animating = false;
        if (braidFlower)
            braidFlower->UpdateState();
        return;
    }
    constexpr float speed = 48, steadies = 48; // units a second; seconds
    // The sway fades evenly with the time since the start: 1 at first, 0.5 after 24 seconds and 0
    // from 48 seconds on, when the bird heads straight for the flower. Without this it might be
    // blown about near its goal without end.
    const float sway = std::max(0.0f, 1 - static_cast<float>(Utils::realtimeSinceStartup() - animateAt) / steadies);
    const Vector2 heading = way + offset * sway;
    // A frame of 0.05 seconds gives a step of 2.4 units. The heading is scaled to that length, so
    // the sway bends the path but doesn't change the speed. A heading of zero length is skipped,
    // as it can't be scaled.
    const float step = speed * Time::DeltaTime();
    // The last step ends there, however long the frame was.
    if (way.Length() <= step)
        Fly(way);
    else if (heading.Length() > 0)
        Fly(heading * (step / heading.Length()));
}

// ---- The crab

std::span<const Field> RedStatueCrab::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(HermitCrabPassive), FIELD(RedStatueCrab, "treeOfLife", treeOfLife)};
    return fields;
}

void RedStatueCrab::OnSetup()
{
    HermitCrabPassive::OnSetup();
    // The tree is asked about its moss in HandleVillagersReady, not here.
    AwaitVillagers();
}

// It never comes back to a stone that has been cleaned.
void RedStatueCrab::HandleVillagersReady()
{
    if (treeOfLife && treeOfLife->GetClearedMoss())
        Object().SetActive(false);
}

void RedStatueCrab::Update()
{
    // Holds still while villagers are busy with it; otherwise it walks on and its point of
    // interest follows.
    if (VillagerInteractingCount() > 0)
        return StandStill();
    HermitCrabPassive::Update();
    UpdateInterestRectPositionOnly();
}

void RedStatueCrab::TouchStart(GameInputControl* handler)
{
    Report(Introduction());
    HermitCrabPassive::TouchStart(handler);
}

// The first to come must be younger than 15 and the next older than 13, so a villager of 14 suits
// either part. The count doesn't yet include the one who asks.
bool RedStatueCrab::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    failure.clear();
    const int age = AgeOf(villager);
    const bool isFirst = VillagerInteractingCount() == 0;
    if (isFirst && age >= 15)
        return Refuse(villager, failure, "tooOld", "eSayTooOld");
    if (!isFirst && age <= 13)
        return Refuse(villager, failure, "tooYoung", "eSayTooYoung");
    return HermitCrabPassive::MeetsRequirement(villager, failure, defaultTrue);
}

// Here the count includes the villager who decides: alone he distracts the crab, as the second he
// picks it up. With any other number there is no plan.
std::string RedStatueCrab::DecidePlan(const Villager* source, Refusal& refusal) const
{
    refusal = {};
    if (treeOfLife && treeOfLife->GetClearedMoss())
    {
        refusal = {"mossAlreadyClean", "bad_action"};
        return {};
    }
    const int here = VillagerInteractingCount();
    // The child may have been called away meanwhile.
    if (here == 1 && AgeOf(source) >= 15)
    {
        refusal = {"eSayTooOld", "bad_action"};
        return {};
    }
    return here == 1 ? "redstatuecrabDistract" : here == 2 ? "redstatuecrabPickup" : "";
}

// While held, the crab's own picture is off and one in the adult's hand stands for it. The adult
// must be set before this is called and cleared only afterwards, as both branches use it.
void RedStatueCrab::SetHeld(bool held)
{
    handling = held;
    if (mySprite)
        mySprite->SetEnabled(!held);
    if (held)
        PutInHand(adult.Get(), "redstatuecrab", "redstatuecrab");
    else
        TakeFromHand(adult.Get(), "redstatuecrab");
}

// Called at different moments of the two plans. The child's step only notes who the child is; the
// other's first step lifts the crab and frees the child for something new, and the second step,
// known by handling being set, puts it down and switches it off.
bool RedStatueCrab::AdvanceState(Villager* source)
{
    if (!source)
        return true; // nobody is there to carry it
    if (IsDoing(source, "redstatuecrabDistract"))
        kid = RefTo(source);
    else if (!handling)
    {
        adult = RefTo(source);
        if (kid != source)
            DecideAnew(kid.Get());
        SetHeld(true);
    }
    else
    {
        EffectsController::Spawn("TapDust", ObjectOf(*source).Position()); // it digs itself in
        SetHeld(false);
        Object().SetActive(false);
    }
    return true;
}

// If the child leaves, it is merely forgotten. If the adult leaves while holding the crab, the
// crab is laid where he stands and shown again, so it isn't lost with him.
void RedStatueCrab::InteractionAborted(InteractiveObject* other)
{
    const Villager* leaving = AsVillager(other);
    if (kid == leaving)
        kid.Clear();
    if (!handling || !leaving || adult != leaving)
        return;
    LieAt(other->Object().Position());
    SetHeld(false);
    adult.Clear();
}
