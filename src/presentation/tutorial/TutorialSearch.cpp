/*
 * Finds the objects that steps name, however late they appear, and marks, releases or commands
 * them. RequestTargets() queues a search for each target id, and AdvanceSearches() tries the
 * queued ones until Advance() reports them over. m_targetIds keeps the order of the ids, and
 * m_currentTargets the marked objects, which have to be released later. Once the queue is empty
 * the step no longer waits for its targets, and its completion is checked. From then on, arrows at
 * villagers who have gone out of sight are renewed through the same queue.
 */
#include "presentation/tutorial/TutorialSearch.h"

#include "data/TutorialDefinition.h"
#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/input/BoxCollider.h"
#include "engine/text/PlainText.h"
#include "presentation/TutorialController.h"
#include "presentation/tutorial/TutorialArrow.h"
#include "presentation/tutorial/TutorialInstance.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/CameraController.h"
#include "world/InteractiveObject.h"
#include "world/Island.h"

using Tutorial::TargetSearch;
using Tutorial::TutorialInstance;

namespace
{
constexpr std::string_view release = "Release", ignore = "Ignore";

// Width and height may be negative, as with a mirrored object; depth may not.
bool HasSize(const Vector3& scale) { return scale.z > 0 && std::abs(scale.x) > 0.01f && std::abs(scale.y) > 0.01f; }
// What is only coming into view is waited for.
bool IsFullyThere(const Ref<SceneObject>& object) { return object && HasSize(object->LocalScale()) && HasSize(object->Scale()); }

bool HasArrow(const TutorialStepDefinition& step) { return Tutorial::TutorialArrow::FindDirection(step.highlight).has_value(); }

// An arrow at somebody behind a hut would point at the hut.
bool IsHiddenVillager(const Ref<SceneObject>& object)
{
    const BoxCollider* box = object && AsVillager(*object) ? object->Get<BoxCollider>() : nullptr;
    // Looks at the villager's centre, in its own layer alone. Another villager in front doesn't
    // count as hiding it, and without a collider nobody is hidden.
    const auto boxes = box ? BoxCollider::At(box->WorldRect().Centre(), Layers::Mask(object->layer)) : std::vector<BoxCollider*>();
    return !boxes.empty() && !AsVillager(boxes.front()->Object());
}

// Without moving the view, which the player may have moved meanwhile.
bool IsInMiddleOfView(const Ref<SceneObject>& object)
{
    const Camera* camera = CameraController::MainCamera();
    // Without a camera a renewed search isn't held up.
    if (!camera)
        return true;
    constexpr float middle = 0.45f;
    const Vector2 away = Vector2(object->Position() - camera->Object().Position());
    return std::abs(away.x) < 2 * middle * camera->halfHeight * camera->Aspect() && std::abs(away.y) < middle * camera->halfHeight;
}

// ---- What a step makes its targets do, by the word in its "type"

struct Order
{
    std::string_view type;
    void (*give)(Villager* villager, const std::string& action);
};
constexpr Order orders[] = {
    {"Plan", TakeUp},
    // Whoever the player has put to work stays at it.
    {"PlanPassive", [](Villager* villager, const std::string& plan) { WorksForPlayer(villager) ? void() : DoFirst(villager, plan); }},
    {"SetObject", [](Villager* villager, const std::string& object) { SendTo(villager, Island::GetTarget(object)); }},
    {"SetObjectPassive", [](Villager* villager, const std::string& object) { SendTo(villager, Island::GetTarget(object), {.doPlan = false}); }},
};

// "x,y" keeps the depth, "x,y,z" doesn't; a name means the place of that object.
Vector3 PlaceFor(const SceneObject& object, const std::string& text)
{
    // For an object at depth 2, "3,4" gives 3, 4, 2 and "3,4,5" gives 3, 4, 5. A number that can't
    // be read counts as 0; an unknown name or more than three parts give the origin.
    const std::vector<std::string> words = SplitText(text, ',');
    const auto number = [&words](size_t i) { return ParseFraction(words[i]).value_or(0); };
    if (words.size() == 1)
    {
        const InteractiveObject* named = Island::GetTarget(text);
        return named ? named->Object().Position() : Vector3{};
    }
    if (words.size() > 3)
        return {};
    return {number(0), number(1), words.size() == 3 ? number(2) : object.Position().z};
}

void MoveTo(SceneObject& object, const std::string& text)
{
    const Vector3 place = PlaceFor(object, text);
    if (Villager* villager = AsVillager(object))
        PutAt(villager, place);
    else
        object.SetPosition(place);
}

void Command(SceneObject& object, const TutorialStepDefinition& step)
{
    // Works on any object, while the orders below are for villagers and pass over everything else.
    if (step.type == "SetPosition")
        return MoveTo(object, step.action);
    Villager* villager = AsVillager(object);
    for (const Order& order : orders)
        if (villager && order.type == step.type)
            order.give(villager, step.action);
}
}

const std::string& TargetSearch::Id() const { return step->target[number]; }

// ---- Searches of a tutorial

void TutorialInstance::RequestTargets(const std::shared_ptr<TutorialStepDefinition>& step, bool again)
{
    // Needs no search: what is still queued is dropped too, so that no late find marks something
    // again.
    if (step->highlight == release && step->target == std::vector<std::string>{"ALL"})
    {
        m_searches.clear();
        m_targetIds.clear();
        return ReleaseTargets();
    }
    for (size_t i = 0; i < step->target.size(); ++i)
    {
        const std::string& id = step->target[i];
        // An id is listed once, at the place where it first came up, as MarkTargets() reads its
        // predecessor from this list.
        const auto known = std::ranges::find(m_targetIds, id);
        if (step->highlight == release && known != m_targetIds.end())
            m_targetIds.erase(known);
        else if (step->highlight != release && step->highlight != ignore && known == m_targetIds.end())
            m_targetIds.push_back(id);
        // Queued for "Release" and "Ignore" as well: the one has to find the objects that it
        // frees, the other still passes on the step's command.
        m_searches.push_back(std::make_shared<TargetSearch>(TargetSearch{step, i, again, {}}));
    }
}

// Somebody else will do, or the same one who has come out again.
void TutorialInstance::KeepPointingAtWhoIsSeen()
{
    const auto step = CurrentStep();
    if (!step || !HasArrow(*step) || std::ranges::none_of(m_currentTargets, IsHiddenVillager))
        return;
    // All targets are given back, not just the hidden ones, since the new searches cover the whole
    // step.
    ReleaseTargets();
    RequestTargets(step, true);
}

void TutorialInstance::AdvanceSearches()
{
    if (m_searches.empty())
        return KeepPointingAtWhoIsSeen();
    // Keeps the instance alive to the end of this method, even if a find unregisters it.
    const auto self = shared_from_this();
    // What a search finds may end others, and the whole tutorial.
    const std::vector<std::shared_ptr<TargetSearch>> searches = m_searches;
    // Walks through the copy but asks the real list each time, so a search that an earlier one has
    // ended isn't advanced any more.
    for (const std::shared_ptr<TargetSearch>& search : searches)
        if (std::ranges::find(m_searches, search) != m_searches.end() && Advance(*search))
            std::erase(m_searches, search);
    // Searches left over from earlier steps hold this up too. The exchange strikes the wait out,
    // so the check is made once and not in each frame.
    if (m_searches.empty() && std::exchange(m_awaited.targetAquired, false))
        CheckStepCompletion();
}

// Whether it is over.
bool TutorialInstance::Advance(TargetSearch& search)
{
    // What was found stays with the search between frames. Objects that have gone since are
    // dropped here, and once none is left it looks again.
    std::erase(search.found, nullptr);
    if (search.found.empty())
        for (SceneObject* object : TutorialController::ProcessTarget(search.Id()))
            search.found.emplace_back(object);
    // One object that is still growing holds up all the others of this search.
    if (search.found.empty() || !std::ranges::all_of(search.found, IsFullyThere))
        return false;
    const TutorialStepDefinition& step = *search.step;
    if (HasArrow(step) && (std::ranges::any_of(search.found, IsHiddenVillager) || (search.isAgain && !std::ranges::all_of(search.found, IsInMiddleOfView))))
    {
        // Forgotten, so that the next frame may find somebody else who can be seen.
        search.found.clear();
        return false;
    }
    if (step.highlight == release)
    {
        // Frees only what this tutorial has marked itself; other objects that the search finds are
        // left alone.
        for (const Ref<SceneObject>& object : search.found)
            if (std::erase(m_currentTargets, object) > 0)
                TutorialController::ReleaseTarget(ID(), *object);
        return true;
    }
    if (step.highlight != ignore)
        MarkTargets(search);
    // Asked again for each object, since marking or an earlier command may have removed it.
    for (const Ref<SceneObject>& object : search.found)
        if (object)
            Command(*object, step);
    return true;
}

void TutorialInstance::MarkTargets(const TargetSearch& search)
{
    const TutorialStepDefinition& step = *search.step;
    const auto own = std::ranges::find(m_targetIds, search.Id());
    // With the ids A, B and C listed, C names B as the one before, and A names none.
    const bool hasOneBefore = own != m_targetIds.end() && own != m_targetIds.begin();
    const TargetRequest request{ID(), search.Id(), hasOneBefore ? *std::prev(own) : "", step.highlight, step.forceInput, step.forceUI};
    for (const Ref<SceneObject>& object : search.found)
    {
        if (!object || !m_controller)
            continue;
        // Listed once, however many steps mark it, so it is released once; the controller still
        // gets each new request.
        if (std::ranges::find(m_currentTargets, object) == m_currentTargets.end())
            m_currentTargets.push_back(object);
        m_controller->SetTarget(*object, request);
    }
    // Steps that are only caught up with leave the view alone.
    if (const Ref<SceneObject> first = search.found.front(); first && search.number == 0 && step.cameraTarget == "target" && search.step == CurrentStep()
        && !search.isAgain)
        AimCamera(*first, step);
}
