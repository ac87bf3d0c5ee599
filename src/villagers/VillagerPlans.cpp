// Which plans a villager has, what it has in hand, and how one step leads to the next.
//
// The first plan of the list runs. A new one goes in front; the one it interrupts goes on at the same step
// afterwards, which then starts afresh.
#include "villagers/Villager.h"

#include "data/DataStorage.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/text/PlainText.h"
#include "foundation/DebugTool.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomExtensions.h"
#include "foundation/Utils.h"
#include "persistence/StatusReport.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/VillagerManager.h"
#include "villagers/VillagerSelectionAndReportController.h"
#include "world/Taking.h"
#include "world/VainErrand.h"

// ---- The object at hand

bool Villager::SetCurrentObject(InteractiveObject* other, const Approach& approach)
{
    // Refused before anything is let go, so the villager keeps its object, plans and load.
    if (VillagerManager::IsAggressive(other))
        return false;
    if (m_currentObject)
        LetGoOfObject(approach.triggerAbort && m_currentObject != other);
    if (!other)
    {
        ForgetPlans();
        m_currentStep.reset();
        return false;
    }
    // Who brings what is wanted there keeps it in hand and gives it.
    const Taking* wanted = approach.doPlan ? other->WantedFrom(*this) : nullptr;
    // Must come before m_currentObject is set, because ForgetPlans lets go of whatever is at hand.
    // The old object has already been released above, so it isn't told twice.
    if (approach.forgetPlans)
        ForgetPlans(approach.triggerAbort, approach.keepCarrying || wanted);
    m_currentObject = other;
    if (Villager* villager = dynamic_cast<Villager*>(other))
    {
        // Two villagers know of each other by their plans; but only one shall bury a dead one.
        if (villager->IsDead())
            villager->AddInteractingVillager(this);
        return true;
    }

    // Who was to take something from one place to another would be let in there on foot, too.
    const bool isExpected = wanted && std::ranges::any_of(m_carryingObjects, [&](const Holdable& thing) { return thing.from && other->Wants(thing.id, this) > 0; });
    const bool asksNothing = isExpected
        || (!approach.doPlan && !approach.byPlayer && !m_plans.empty() && m_plans.front()->Plan() && m_plans.front()->Plan()->ignoreRequirements);
    std::string failure;
    // Without doPlan an unmet requirement doesn't stop the villager. With it, React forgets the
    // plans and so lets go of the object set above.
    if (!asksNothing && !other->MeetsRequirement(this, failure, true) && approach.doPlan)
    {
        React("shake_head", "bad_action", "no_#");
        return false;
    }
    if (approach.doPlan)
    {
        const auto plan = DataStorage::GetIdlePlan(wanted ? wanted->PlanAt(other->Identifier()) : other->Identifier() + "-plan");
        if (!plan)
        {
            if (other->IsPOI())
            {
                SetCurrentThought(AdviceAt(*other, {}));
                React("shake_head", "confused", "oh_#");
            }
            return false;
        }
        if (const InteractiveObject* place = wanted ? nullptr : FindVainErrand(*plan))
        {
            React("shake_head", "bad_action", "no_#");
            // Set after React, whose own plan may bring a thought with its messageId and would
            // replace this one.
            SetCurrentThought("eSayNoneNeededThere", Identifier(), place->Identifier());
            return false;
        }
        if (LacksLikeFor(*plan) || DislikesPlan(*plan))
        {
            React("run_away", "bad_action", "no_#");
            return false;
        }
        // Goes straight to BeginPlan, as the tastes are checked already and SetIdlePlan would roll
        // the dislike a second time. By now m_currentObject is set, so the plan's thought can name
        // it.
        BeginPlan(plan);
    }
    other->AddInteractingVillager(this);
    return true;
}

void Villager::LetGoOfObject(bool triggerAbort)
{
    // Emptied first, so that a nested call, set off by what the object does on the abort, finds
    // nothing and returns.
    const Ref<InteractiveObject> object = std::exchange(m_currentObject, {});
    if (!object)
        return;
    object->RemoveInteractingVillager(this);
    if (triggerAbort)
    {
        // Two who let go of each other would otherwise wake each other without end.
        const bool before = std::exchange(m_isLettingGo, true);
        object->InteractionAborted(this);
        // The former value comes back rather than false, so an inner call doesn't end the mark of
        // an outer one.
        m_isLettingGo = before;
    }
}

// When A lets go of B, B is told and decides anew. Should B let go of A in doing so, A is still
// marked as letting go and doesn't decide again.
void Villager::InteractionAborted(InteractiveObject* other)
{
    if (!m_isLettingGo && dynamic_cast<Villager*>(other))
        DecideWhatToDo();
    SetBeingCarried(false);
}

void Villager::SetPredisposedObject(const std::string& id)
{
    if (!m_status || m_status->predisposed == id)
        return;
    m_status->predisposed = id;
    Save();
}

// ---- Tastes and reactions

bool Villager::LacksLikeFor(const VillagerPlan& plan) const
{
    return plan.applicableLikeRequired != VillagerLikes::none && !Likes(plan.applicableLikeRequired);
}

// A dislikeChance of 30 refuses when the roll is below 30. The roll is made anew on each call, so
// two calls for the same plan can differ: ask once per decision.
bool Villager::DislikesPlan(const VillagerPlan& plan) const
{
    // Only the first thing that it dislikes counts.
    for (const VillagerLikes trait : plan.applicableDislikes)
        if (Dislikes(trait))
            return RandomController::GetInt(100, 0) < plan.dislikeChance;
    return false;
}

void Villager::React(const char* plan, const char* icon, const char* sound)
{
    // Comes first because ForgetPlans stops the sound that is playing; played earlier, the
    // reaction's own would be cut off.
    SetIdlePlan(plan, true, true);
    ShowBubble(icon);
    PlaySound(sound);
}

// ---- Taking and forgetting plans

void Villager::SetIdlePlan(const std::string& id, bool forgetPlans, bool triggerAbort)
{
    const auto plan = DataStorage::GetIdlePlan(id);
    if (!plan && !id.empty())
        Log::Error("there is no plan {}", id);
    SetIdlePlan(plan, forgetPlans, triggerAbort);
}

void Villager::SetIdlePlan(std::shared_ptr<const VillagerPlan> plan, bool forgetPlans, bool triggerAbort)
{
    if (forgetPlans)
        ForgetPlans(triggerAbort);
    if (!plan || LacksLikeFor(*plan))
        return;
    if (DislikesPlan(*plan))
    {
        SetLastDecision("Villager dislikes this plan " + plan->id);
        // React forgets all plans, so a disliked plan also ends the ones that forgetPlans would
        // have spared.
        return React("run_away", "bad_action", "no_#");
    }
    BeginPlan(plan);
}

// The start time of a step is shared by all plans, so it is cleared for the new plan to measure
// its own. m_currentStep has to match the front plan, which is why it is read after the insert.
void Villager::BeginPlan(const std::shared_ptr<const VillagerPlan>& plan)
{
    AddVillagerPlan(plan);
    jobStepStartedAt = {};
    m_currentStep = m_plans.front()->CurrentStep();
}

void Villager::AddVillagerPlan(std::shared_ptr<const VillagerPlan> plan)
{
    if (IsBubbleOpen("gear"))
        CloseBubble();
    m_plans.insert(m_plans.begin(), std::make_shared<ActivePlan>(plan, m_modifiers.workSpeed));
    SetAnimationOfPlan();
    if (plan && !plan->messageId.empty())
        SetCurrentThought(plan->messageId, Identifier(), CurrentObjectId());
}

// Goes by the plan now in front, so it is called after a plan comes or ends and after a step's own
// clip. A plan without an animationId stops the special animation.
void Villager::SetAnimationOfPlan()
{
    if (!m_animationController)
        return;
    const std::shared_ptr<const VillagerPlan> plan = m_plans.empty() ? nullptr : m_plans.front()->Plan();
    if (plan && !plan->animationId.empty())
        m_animationController->StartSpecialAnimation(plan->animationId);
    else
        m_animationController->StopSpecialAnimation();
}

// Ends the running and the interrupted plans together with what they left behind: object, path,
// load, sound, animation, hiding and disguise. m_currentStep is left to the caller: BeginPlan sets
// it anew, SetCurrentObject resets it.
void Villager::ForgetPlans(bool triggerAbort, bool ignoreCarrying)
{
    LetGoOfObject(triggerAbort);
    m_plans.clear();
    if (m_waitingForPath)
    {
        m_waitingForPath = false;
        MapController::CancelSearch(m_waitingForPathId);
    }
    if (IsBubbleOpen("gear"))
        CloseBubble();
    m_currentPath.clear();
    m_currentPathStep = 0;
    if (!ignoreCarrying)
        DropCarriedThings();
    StopSound();
    if (m_animationController)
        m_animationController->StopSpecialAnimation();
    Appear();
    // A disguise belongs to the plan that put it on.
    if (!std::exchange(m_disguise, {}).empty())
        UpdateAccessories();
}

void Villager::DropCarriedThings()
{
    const std::vector<Holdable> carried = m_carryingObjects;
    for (const Holdable& thing : carried)
    {
        // A baby isn't dropped, whatever happens to the plans.
        if (thing.obj && thing.obj->ObjectType() == "VillagerBaby")
            continue;
        EventManager::Game::OnObjectDropped(thing.id, Object().Position());
        SetCarrying(thing.id, true);
    }
}

// ---- Carrying them out

void Villager::DoPlanLoop()
{
    // Its own pointer keeps the step alive while it runs, even if running it forgets the plans.
    const std::shared_ptr<PlanSteps> step = m_plans.empty() ? nullptr : m_plans.front()->CurrentStep();
    if (!step)
        return DecideWhatToDo();
    if (const StepFunction run = FindStep(step->action))
        (this->*run)(*step);
    else
        DebugTool::LogWarning("{} stands before an unknown step \"{}\"", m_plans.front()->Id(), step->action);
}

bool Villager::TimedStep(std::string_view clips)
{
    const GameTime now = GameSystem::GetGameDateTime();
    if (!jobStepStartedAt.IsSet())
    {
        jobRandTime = m_plans.empty() ? 0 : m_plans.front()->CurrentTime();
        jobStepStartedAt = now;
        if (m_animationController && !clips.empty())
            if (const std::string clip = RandomExtensions::GetRandom(SplitText(clips, ';')); !clip.empty())
                m_animationController->StartSpecialAnimation(clip);
    }
    if ((now - jobStepStartedAt).TotalSeconds() < jobRandTime)
        return false;
    if (!clips.empty())
        SetAnimationOfPlan();
    return true;
}

void Villager::StepFinished(bool isSim)
{
    if (!m_plans.empty())
    {
        // A skipStepChance of 25 with a skipStepCount of 3 passes 3 to NextStep when the roll is
        // below 25, otherwise 1. A chance of -1 makes no roll.
        int count = 1;
        const std::shared_ptr<PlanSteps> ended = m_plans.front()->CurrentStep();
        if (ended && ended->skipStepChance != -1 && RandomController::GetInt(100, 0) < ended->skipStepChance)
            count = ended->skipStepCount;
        m_plans.front()->NextStep(count);
    }
    Appear();
    jobStepStartedAt = {};

    if (!m_plans.empty() && !m_plans.front()->IsFinished())
    {
        m_currentStep = m_plans.front()->CurrentStep();
        if (!m_currentStep->message.empty() && IsSelected())
            SetCurrentThought(m_currentStep->message, Identifier(), CurrentObjectId());
        return;
    }
    if (!m_plans.empty())
        m_plans.erase(m_plans.begin());
    SetAnimationOfPlan();
    m_currentStep = m_plans.empty() ? nullptr : m_plans.front()->CurrentStep();
    if (m_plans.empty())
        DropCarriedThings(); // nobody asks for them any more
    // With isSim nothing is decided here; the villager stays without a plan until it is given one
    // or DoPlanLoop finds none.
    if (m_plans.empty() && !isSim)
        DecideWhatToDo();
}

float Villager::GetCurrentPlanLength() const { return m_plans.empty() ? 0 : m_plans.front()->Length(); }

// Counts interrupted plans too, not just the running one.
bool Villager::IsDoingPlan(std::string_view id) const
{
    return std::ranges::any_of(m_plans, [id](const auto& plan) { return plan->Id() == id; });
}

bool Villager::IsDoingAnyPlan(std::span<const std::string> ids) const
{
    return std::ranges::any_of(ids, [this](const std::string& id) { return IsDoingPlan(id); });
}

// ---- What others see of it

std::string Villager::CurrentObjectId() const { return m_currentObject ? m_currentObject->Identifier() : ""; }
bool Villager::IsSelected() const { return VillagerSelectionAndReportController::SelectedVillager() == this; }

void Villager::SetLastDecision(std::string_view value)
{
    m_lastDecision = value;
    if (m_showDebug)
        DebugTool::Log("Decision tree : {}", value);
}

void Villager::SetCurrentThought(const Text& messageID, const Text& myID, const Text& targetID)
{
    SetCurrentThought(Thought{messageID, myID, targetID});
}

void Villager::SetCurrentThought(const Thought& thought)
{
    // While m_keptThought is set, thoughts go there, each replacing the one before, and neither
    // m_thought nor the panel changes.
    if (m_keptThought)
    {
        *m_keptThought = thought;
        return;
    }
    if (thought == m_thought)
        return;
    m_thought = thought;
    if (IsSelected())
        SendCurrentThought();
}

void Villager::SendCurrentThought()
{
    StatusReport report;
    report.id = m_thought.identifier.value_or("");
    report.target = m_thought.target.value_or("");
    report.message = m_thought.message.value_or("");
    if (!m_thought.advice.empty())
        report.message = Utils::Localize(report.message) + " " + Utils::Localize(m_thought.advice);
    report.reporter = this;
    // With neither message nor advice the report is empty, which HandleStatusReport takes as an
    // order to remove the report kept under this id.
    EventManager::Game::OnStatusUpdate(report);
}

void Villager::Appear()
{
    if (!isHidden)
        return;
    isHidden = false;
    SetHidden();
}

// isHidden is what is wanted, the animation controller's Hidden() what is shown; when they agree
// there is nothing to do. Things carried have sprites of their own, so they are switched along
// with the figure.
void Villager::SetHidden()
{
    if (!m_animationController || m_animationController->Hidden() == isHidden)
        return;
    if (IsSelected())
        VillagerSelectionAndReportController::SetSelectedVillager(this); // the panel shows it as it is now
    m_animationController->SetHidden(isHidden);
    for (const Holdable& thing : m_carryingObjects)
        if (SpriteRenderer* sprite = thing.obj ? thing.obj->Object().GetInChildren<SpriteRenderer>(true) : nullptr)
            sprite->SetEnabled(!isHidden);
}
