// The player touches a villager, carries it about and drops it on something.
#include "data/DataStorage.h"
#include "data/VillagerPlan.h"
#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/BoxCollider.h"
#include "engine/input/Input.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/GameInputControl.h"
#include "nature/PassiveCreature.h"
#include "persistence/GameSaveFlags.h"
#include "presentation/TutorialController.h"
#include "screen/GameController.h"
#include "screen/QuickAnimator.h"
#include "villagers/ElbowRoom.h"
#include "villagers/Villager.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/VillagerBaby.h"
#include "villagers/VillagerManager.h"
#include "villagers/VillagerSelectionAndReportController.h"
#include "world/CameraController.h"
#include "world/Island.h"

using Tutorial::TutorialController;

namespace
{
constexpr float fingerHeight = 40;  // of the villager above a finger; at a mouse pointer are its feet
constexpr float strongestSway = 25; // degrees

bool IsSeen(const InteractiveObject& object) { return object.AlwaysShowInterest() || !object.mySprite || object.mySprite->IsEnabled(); }

bool IsInTheMiddle(Vector2 point, const Rect& box)
{
    constexpr float share = 0.35f; // of the size, on each side of the centre
    const Vector2 offset = point - box.Centre();
    return std::abs(offset.x) < box.width * share && std::abs(offset.y) < box.height * share;
}

bool IsAtMeal(const Villager& person)
{
    constexpr std::string_view meals[] = {"foodhut-plan", "eatStew", "eatPie"};
    return std::ranges::any_of(meals, [&](std::string_view meal) { return person.IsDoingPlan(meal); });
}

// Who is at work would keep others from joining in. Only who is aimed at in person is met, and only where something can
// come of the two; but the dead, the sick and who could look after them are easily met.
bool LeavesRoom(const Villager& person, const Villager& dragged, bool isAimedAt)
{
    const bool isMeeting = isAimedAt && (dragged.MayHaveChildrenWith(person) || IsAtMeal(person));
    return !isMeeting && !person.IsDead() && !person.IsSick() && !dragged.IsSick();
}

// Between two rounds people catch their breath and look about; their work still is what the player gave them.
InteractiveObject* WorkOf(const Villager& person)
{
    InteractiveObject* current = person.GetCurrentObject();
    return current || !person.GetStatus() ? current : Island::GetTarget(person.GetStatus()->predisposed);
}

// Many stand a little before what they work at, so that it doesn't lie under the whole of them.
bool StandsAt(const Villager& person, const InteractiveObject& work)
{
    constexpr Vector2 reach{40, 40}; // on both sides together
    const BoxCollider* body = person.Object().Get<BoxCollider>();
    const BoxCollider* box = work.Object().Get<BoxCollider>();
    if (!body || !box || !box->IsActiveAndEnabled() || !IsSeen(work))
        return false;
    const Rect place = body->WorldRect();
    return Rect::FromCentre(place.Centre(), place.Size() + reach).Overlaps(box->WorldRect());
}

// Objects under a point of the world, the front one first. After what stands there come mosquitoes and fireflies, which
// are rarely what the player aimed at, and those at work there.
std::vector<Ref<InteractiveObject>> ObjectsAt(Vector2 point, const Villager& dragged)
{
    std::vector<Ref<InteractiveObject>> objects, people, last;
    for (const BoxCollider* box : BoxCollider::At(point, Layers::Mask("Default")))
        if (InteractiveObject* object = box->Object().Get<InteractiveObject>(); object && object != &dragged && IsSeen(*object))
        {
            objects.push_back(object);
            const Villager* person = dynamic_cast<const Villager*>(object);
            if (person && LeavesRoom(*person, dragged, IsInTheMiddle(point, box->WorldRect())))
                people.push_back(object);
        }
    for (const Ref<InteractiveObject>& object : people)
    {
        const Villager& person = static_cast<const Villager&>(*object);
        InteractiveObject* work = WorkOf(person);
        if (!work || work->ObjectType() == "Villager")
            continue;
        const bool isBelow = std::ranges::find(objects, work) != objects.end();
        if (!isBelow && (!LeavesRoom(person, dragged, true) || !StandsAt(person, *work)))
            continue;
        if (!isBelow)
            objects.insert(std::ranges::find(objects, object), work);
        last.push_back(object);
    }
    std::ranges::stable_partition(objects, [&last](const Ref<InteractiveObject>& object) {
        return std::ranges::find(last, object) == last.end() && !dynamic_cast<const WanderingFlyer*>(object.Get());
    });
    return objects;
}

// Somebody with nothing to do goes there to look. A drop means the work that lies beside or behind it.
bool IsOnlySeen(const InteractiveObject& object)
{
    constexpr std::string_view pastimes[] = {"move", "work", "wander", "abort"};
    const auto plan = DataStorage::GetIdlePlan(object.Identifier() + "-plan");
    return plan && std::ranges::all_of(plan->steps, [&](const auto& step) { return std::ranges::find(pastimes, step->action) != std::end(pastimes); });
}

// Who is dropped there in vain shakes its head; on open ground nobody does.
bool HasSomethingToSay(const Ref<InteractiveObject>& object) { return object && (object->IsPOI() || object->IsSight() || object->ObjectType() == "Villager"); }
}

void Villager::TouchStart(GameInputControl* handler)
{
    const bool turnsPage = TutorialController::WaitsForClick();
    if ((TutorialController::MapInputLocked() && !turnsPage) || isHidden || aggressive)
        return handler->SkipThisObject();
    if (IsAlive())
        m_offset.x = m_offset.y = 0;
    m_dragStarted = Object().Position();
    if (turnsPage)
        return;
    EventManager::Game::OnVillagerSelected(this);
    if (!GetCurrentThought().empty())
        s_answers = this; // rather than a thing before it
    if (TutorialController::TutorialActive("FirstPlay"))
        GameSave::TriggerOnce("VillagerSelected");
}

void Villager::CanDrag(GameInputControl* handler)
{
    if (IsDead() || (m_quickAnim && m_quickAnim->IsPlaying()) || isHidden || aggressive)
        return;
    EventManager::Game::OnVillagerSelected(this);
    m_dragging = true;
    m_aim = Object().Position();
    if (m_animationController)
        m_animationController->SetDragging(true);
    handler->ObjectIsDraggable();
    ForgetPlans(true, true); // what it carries may be wanted where it is dropped
    UpdateEffects();
    PlaySound("oh_#");
}

// ---- In the air

bool Villager::Drag()
{
    if (!m_dragging)
        return true;
    // Who dies in the hand is let go.
    if (IsDead())
    {
        GameController::CancelInput();
        return true;
    }
    const Camera* camera = VillagerManager::Exists() ? VillagerManager::Instance()->MainCamera() : nullptr;
    if (!camera)
        return true;
    const Vector2 finger = GameInputControl::FingerInWorld(*camera);
    const float drift = std::clamp(Object().Position().x - finger.x - m_offset.x, -strongestSway, strongestSway);
    m_deltaX = (drift + m_deltaX) * 0.5f;
    Object().SetLocalRotation(m_deltaX);
    constexpr float ropeLength = 256;
    m_offset.x = (std::sin(m_deltaX * std::numbers::pi_v<float> / 180) * ropeLength + m_offset.x) * 0.5f;
    m_offset.y = Input::IsTouchScreen() ? fingerHeight : 0;
    m_aim = {finger.x, finger.y + m_offset.y};
    SetPosition({m_aim.x + m_offset.x, m_aim.y, Object().Position().z});
    ShowWhatIsBelow();

    if (m_animationController)
    {
        const TileNode* tile = MapController::GetTileAt(Object().Position() + VillagerSelectionAndReportController::DragOffset());
        m_animationController->StartSpecialAnimation(tile && tile->type == "lava" ? "dragging_lava" : "dragging_normal");
        m_animationController->UpdateDraggingSprite();
    }
    return true;
}

// What nobody below wants goes back when the villager is dropped, so it is no reason to refuse.
struct Villager::EmptyHands
{
    explicit EmptyHands(Villager& villager) : m_villager(villager), m_things(villager.m_carryingObjects)
    {
        std::erase_if(m_villager.m_carryingObjects, [](const Holdable& thing) { return !dynamic_cast<VillagerBaby*>(thing.obj.Get()) && !dynamic_cast<Villager*>(thing.obj.Get()); });
    }
    ~EmptyHands() { m_villager.m_carryingObjects = m_things; }

private:
    Villager& m_villager;
    std::vector<Holdable> m_things;
};

// The front one that wants what the villager has in hand or, with empty hands, itself; when none does, the front one that
// can say why not.
Villager::Below Villager::LookBelow(Vector2 place)
{
    Below refusal;
    const std::vector<Ref<InteractiveObject>> objects = ObjectsAt(place, *this);
    for (const Ref<InteractiveObject>& object : objects)
        if (object->WantedFrom(*this))
            return {object};
    const EmptyHands asIf(*this);
    Ref<InteractiveObject> sight;
    for (const Ref<InteractiveObject>& object : objects)
    {
        Thought reason;
        if (AskQuietly(reason, [&] { return object->Welcomes(this); }))
        {
            if (!IsOnlySeen(*object))
                return {object};
            if (!sight)
                sight = object;
            continue;
        }
        if (!refusal.object && HasSomethingToSay(object))
            refusal = {object, true, reason};
    }
    if (sight)
        return {sight};
    if (!refusal.object)
        return refusal;
    const Thought advice = AdviceAt(*refusal.object, {});
    // Rather where to find what is missing than that it is missing.
    if (advice.message == fetchIt)
        refusal.reason = advice;
    if (!refusal.reason.message.value_or("").empty())
        return refusal;
    refusal.reason = advice;
    // Of several at one place the one that lacks something has more to say.
    for (const Ref<InteractiveObject>& object : objects)
        if (const Thought other = object == refusal.object ? advice : AdviceAt(*object, {});
            other.message == fetchIt || other.message.value_or("").starts_with("toGet_"))
        {
            refusal.reason = other;
            break;
        }
    return refusal;
}

// Small things are easily missed: the nearest one around that has a use for the villager.
InteractiveObject* Villager::LookBeside()
{
    constexpr float near = 25, far = 50, slanting = 0.7f;
    constexpr Vector2 ways[] = {{0, -1}, {0, 1}, {-1, 0}, {1, 0}, {-slanting, -slanting}, {slanting, -slanting}, {-slanting, slanting}, {slanting, slanting}};
    Thought unsaid;
    for (const float distance : {near, far})
        for (const Vector2 way : ways)
            for (const Ref<InteractiveObject>& object : ObjectsAt(m_aim + way * distance, *this))
                if (object->IsPOI() && object->ObjectType() != "Villager" && AskQuietly(unsaid, [&] { return object->Welcomes(this); }))
                    return object.Get();
    return nullptr;
}

// What lights up gets the villager. Before, it thinks of what it could do there, or why it can't.
void Villager::ShowWhatIsBelow()
{
    const Vector3 position{m_aim, Object().Position().z};
    const Below below = LookBelow(m_aim);
    InteractiveObject* object = below.object.Get();
    Villager* other = dynamic_cast<Villager*>(object);
    if (below.refuses)
        SetCurrentThought(below.reason);
    else if (!object || other)
        SetCurrentThought({}, Identifier());
    else
        SetCurrentThought(object->ObserveString(this), Identifier(), object->Identifier());
    if (below.refuses)
        Island::DisableOutLine();
    else if (other)
        Island::ShowOutLine(position, other);
    else if (object && object->HasSpriteForOverlay() && object->Highlight())
        Island::ShowOutLine(position, object);
    else
        Island::DisableOutLine();
}

// ---- Let go

void Villager::LeaveHand()
{
    Island::DisableOutLine();
    m_dragging = false;
    if (m_animationController)
        m_animationController->SetDragging(false);
    SetCurrentThought({}, Identifier());
    Object().SetLocalRotation(0);
}

void Villager::Land()
{
    UpdateCurrentNode(); // its way begins where it has been pushed to
    FacePlayer();
    PlaySound(m_currentNode && m_currentNode->deep_water ? "CannonballSplash" : "drop");
}

void Villager::TakeBack()
{
    if (!m_dragging)
        return;
    LeaveHand();
    SetPosition(Vector3(ElbowRoom::At(*this, m_dragStarted)));
    Land();
    ForgetPlans();
}

void Villager::StopDrag()
{
    if (!m_dragging)
        return;
    const Vector3 source = Object().Position();
    LeaveHand();
    const Below found = LookBelow(m_aim);
    const Ref<InteractiveObject> below = found.object;
    const Ref<InteractiveObject> beside = below ? nullptr : LookBeside();
    Object().SetPosition(source + VillagerSelectionAndReportController::DragOffset());
    ReturnToGround(false);
    SetPosition(Vector3(ElbowRoom::At(*this, Object().Position())));
    Land();

    // The dead take up no work: whatever lies below would count them for ever.
    if (IsDead())
        return UpdateEffects();
    if (Villager* body = GetCarryingVillager())
    {
        ForgetPlans();
        if (m_animationController)
            m_animationController->StopSpecialAnimation();
        SetCurrentObject(body);
        return SetIdlePlan("bury_dead", false);
    }
    SetPredisposedObject("");
    if (!below || !below->WantedFrom(*this))
        DropCarriedThings();
    if (!OfferItself(below, Vector3(m_aim, source.z)))
    {
        SetIdlePlan("feedbackdelay", true);
        if (HasSomethingToSay(below))
        {
            if (found.refuses && (found.reason.message == fetchIt || GetCurrentThought().empty()))
                SetCurrentThought(found.reason);
            else if (GetCurrentThought().empty())
                SetCurrentThought(AdviceAt(*below, {}));
            if (m_animationController)
                m_animationController->StartSpecialAnimation("shake_head");
        }
        else if (beside)
            SetCurrentThought("eSayMissed", Identifier(), beside->Identifier());
    }
    UpdateEffects();
    constexpr float wayOfATutorial = 2048; // squared
    if (TutorialController::TutorialActive("FirstPlay") && Vector2(Object().Position() - m_dragStarted).SquareLength() > wayOfATutorial)
        GameSave::TriggerOnce("VillagerDropped");
}

bool Villager::OfferItself(const Ref<InteractiveObject>& object, const Vector3& source)
{
    if (!object)
        return false;
    // Who brings something goes by no other rules than who walks there with it.
    const bool brings = object->WantedFrom(*this);
    if (object->IsSight() && !brings)
        return false;
    if (!(brings ? object->InteractiveObject::InteractWithObject(source, this, true) : object->InteractWithObject(source, this, true)))
        return false;
    userActivatedPlan = true;
    if (!object || object->ObjectType() == "Villager")
        return true;
    if (object->Predisposable())
        SetPredisposedObject(object->Identifier());
    PlaySound("yes_#");
    return true;
}
