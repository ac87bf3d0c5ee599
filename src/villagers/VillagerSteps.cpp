// What each word of a plan does.
//
// A step may end the plan, let go of the object or destroy the villager: functions take what they still
// need before they do so.
#include "villagers/Villager.h"

#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/RandomController.h"
#include "presentation/EffectsController.h"
#include "survival/AggressiveVillagersEffect.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

struct Villager::StepWord
{
    std::string_view word;
    StepFunction run;
};

Villager::StepFunction Villager::FindStep(std::string_view action)
{
    static constexpr StepWord words[] = {
        // The commonest first.
        {"work", &Villager::UpdateWork},
        {"move", &Villager::UpdateMove},
        {"goto", &Villager::UpdateGoto},
        {"wander", &Villager::UpdateWandering},
        {"nothing", &Villager::UpdateNothing},
        {"advance", &Villager::UpdateAdvance},
        {"decision", &Villager::UpdateDecision},
        {"logic", &Villager::UpdateLogic},
        {"abort", &Villager::UpdateAbort},
        {"carry", &Villager::UpdateCarry},
        {"give", &Villager::UpdateGive},
        {"sound", &Villager::UpdateSound},
        {"learn", &Villager::UpdateLearn},
        {"hide", &Villager::UpdateHide},
        {"show", &Villager::UpdateShow},
        {"appear", &Villager::UpdateAppear},
        {"disappear", &Villager::UpdateDisappear},
        {"effect", &Villager::UpdateEffectStep},
        {"animation", &Villager::UpdateAnimation},
        {"transform", &Villager::UpdateTransform},
        {"attack", &Villager::UpdateAttack},
        {"heal", &Villager::UpdateHeal},
        {"embrace", &Villager::UpdateEmbrace},
        {"breed", &Villager::UpdateBreeding},
    };
    for (const StepWord& step : words)
        if (step.word == action)
            return step.run;
    return nullptr;
}

// ---- Steps that take their time

void Villager::UpdateWork(const PlanSteps& step)
{
    if (TimedStep(step.extra))
        StepFinished();
}

void Villager::UpdateNothing(const PlanSteps& step)
{
    if (!TimedStep(step.extra))
        return;
    ForgetPlans();
    DecideWhatToDo();
}

void Villager::UpdateHide(const PlanSteps&)
{
    if (!isHidden)
    {
        isHidden = true;
        SetHidden();
    }
    if (TimedStep())
        StepFinished();
}

void Villager::UpdateShow(const PlanSteps&)
{
    Appear();
    if (TimedStep())
        StepFinished();
}

void Villager::UpdateDisappear(const PlanSteps&)
{
    if (!TimedStep())
        return;
    // The village's own people can't be lost by a plan.
    aggressive ? Vanish() : StepFinished();
}

void Villager::Vanish()
{
    isHidden = true;
    SetHidden();
    if (VillagerManager* roster = VillagerManager::Instance())
        roster->RemoveVillager(this);
    Object().Destroy();
}

void Villager::UpdateTransform(const PlanSteps& step)
{
    if (!TimedStep())
        return;
    // Without a skin it is itself again.
    m_disguise = !step.randomObject.empty() || step.extra.empty() ? step.randomObject : std::vector(5, step.extra);
    UpdateAccessories();
    StepFinished();
}

void Villager::UpdateAttack(const PlanSteps&)
{
    // One strike, however long the step takes. Whoever dies of it does nothing more.
    if (!jobStepStartedAt.IsSet())
        Strike();
    if (!IsDead() && TimedStep())
        StepFinished();
}

void Villager::Strike()
{
    AggressiveVillagersEffect* invasion = AggressiveVillagersEffect::Instance();
    InteractiveObject* target = GetCurrentObject();
    if (!invasion || !target)
        return;
    invasion->AttackObject(target);
    if (invasion->Termination() != AggressiveVillagersEffect::TerminationType::Death)
        return;
    if (hidden)
        VillagerDeathEffect::ReportDeath(*this, "HIDDEN_VILLAGER_DEAD");
    SetDead("");
}

// ---- Steps that are over at once

void Villager::UpdateLogic(const PlanSteps&) { StepFinished(); }

void Villager::UpdateAppear(const PlanSteps&)
{
    Appear();
    StepFinished();
}

void Villager::UpdateAbort(const PlanSteps&)
{
    LetGoOfObject(true);
    StepFinished();
}

void Villager::UpdateSound(const PlanSteps& step)
{
    if (step.extra.empty())
        StopSound();
    else if (step.intObject.empty())
        PlaySound(step.extra);
    else if (InteractiveObject* object = Island::GetTarget(step.intObject))
        object->PlaySound(step.extra);
    StepFinished();
}

void Villager::UpdateEffectStep(const PlanSteps& step)
{
    const InteractiveObject* object = Island::GetTarget(step.intObject);
    const auto offset = [](int fixed, int range) {
        return static_cast<float>(fixed == -1 ? 0 : fixed) + RandomController::GetFloat(static_cast<float>(range), static_cast<float>(-range));
    };
    Vector3 place = (object ? object : this)->Object().Position();
    place.x += offset(step.xLoc, step.randX);
    place.y += offset(step.yLoc, step.randY);
    EffectsController::Spawn(step.extra, place);
    StepFinished();
}

void Villager::UpdateCarry(const PlanSteps& step)
{
    if (step.extra.empty())
    {
        if (m_currentObject)
            SetCarrying(m_currentObject->Identifier(), false, true);
        return StepFinished();
    }
    if (Carry(step.extra, step.intObject.empty() ? m_currentObject.Get() : Island::GetTarget(step.intObject)))
        return StepFinished();
    // Others were faster.
    SetIdlePlan("confused", true);
    ShowBubble("bad_action");
    SetCurrentThought("eSayFasterOnes", Identifier());
}

// ---- Steps at an object

void Villager::UpdateAdvance(const PlanSteps& step)
{
    InteractiveObject* target = GetCurrentObject();
    if (!step.intObject.empty())
        target = Island::GetTarget(step.intObject);
    else if (!target && step.extra == "object")
        target = this;
    if (Island::AdvanceState(this, target, step.extra))
        StepFinished();
}

void Villager::UpdateDecision(const PlanSteps&)
{
    InteractiveObject* object = GetCurrentObject();
    // Somebody may have called the villager away from its object: then it looks for something else.
    if (!object)
        return ForgetPlans();
    Refusal refusal;
    const std::string plan = object->DecidePlan(this, refusal);
    const bool wasSent = userActivatedPlan;
    // Where it only takes time, nothing is missing.
    const Thought advice = refusal.icon == "clock" ? Thought{refusal.reason, Identifier(), object->Identifier()} : AdviceAt(*object, refusal.reason);
    StepFinished();
    if (!plan.empty())
        return SetIdlePlan(plan, false);
    // Whoever says why not says it to the player.
    FacePlayer();
    if (!refusal.icon.empty())
        ShowBubble(refusal.icon);
    if (refusal.reason.empty())
    {
        ForgetPlans();
        // Whoever was sent here in vain wonders for a moment before it goes its own way.
        if (!wasSent)
            return;
        SetIdlePlan("confused", false);
    }
    else
        SetIdlePlan("shake_head", true);
    SetCurrentThought(advice);
}

void Villager::UpdateGive(const PlanSteps& step)
{
    std::string id = step.extra;
    for (const Holdable& thing : m_carryingObjects)
        if (id.empty() && !(thing.obj && thing.obj->ObjectType() == "VillagerBaby"))
            id = thing.id; // a baby is never given away
    Ref<InteractiveObject> target = Island::GetTarget(step.intObject);
    if (!target)
        target = m_currentObject;
    if (!target || m_plans.empty())
        return ForgetPlans();
    const std::shared_ptr<ActivePlan> plan = m_plans.front();
    if (!target->HandleGive(this, id))
    {
        const std::string place = target->Identifier(), reason = target->WhyNotTaken(id);
        SetIdlePlan("confused", true);
        ShowBubble("bad_action");
        return SetCurrentThought(reason, Identifier(), place);
    }
    EventManager::Game::OnObjectGiven(id);
    // What it has brought about may have given the villager something else to do.
    if (!m_plans.empty() && m_plans.front() == plan)
        StepFinished();
    else
        plan->NextStep(1);
}

void Villager::UpdateLearn(const PlanSteps& step)
{
    const InteractiveObject* object = GetCurrentObject();
    if (AttemptSkill(step.extra, object && object->properties ? object->properties->rechargeItem : ""))
        return StepFinished();
    SetIdlePlan(step.extra == "healing" ? "heal_fail" : "shake_head", true);
    ShowBubble("bad_action");
    SetCurrentThought("eSayLearnFailed", Identifier());
}
