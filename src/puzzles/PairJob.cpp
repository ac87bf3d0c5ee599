#include "puzzles/PairJob.h"

#include "villagers/Villager.h"

bool PairJob::IsHere(const Ref<Villager>& villager) const
{
    return villager && villager->IsAlive() && m_place.VillagerIsInteractingWith(villager.Get());
}

void PairJob::ForgetThoseGone()
{
    for (Ref<Villager>* one : {&m_leader, &m_partner})
        if (!IsHere(*one))
            one->Clear();
}

std::string PairJob::Decide(Villager* villager, Refusal& refusal)
{
    refusal = {};
    ForgetThoseGone();
    if (m_leader == villager)
        return villager->IsDoingPlan(m_plans.first) ? m_plans.lead : m_plans.first;
    if (m_partner == villager)
        return m_isUnderWay ? m_plans.follow : m_plans.wait;
    // Those who are only on their way here don't count: the work begins when both have asked.
    if (!m_partner)
    {
        m_partner = villager;
        return m_plans.wait;
    }
    if (!m_leader)
    {
        m_leader = villager;
        return m_plans.first;
    }
    refusal = {"eTooManyInteractionThe", "bad_action"};
    return {};
}

PairJob::Step PairJob::Advance(Villager* villager)
{
    if (!villager || m_leader != villager)
        return Step::IsNothing;
    if (m_isUnderWay)
    {
        m_isUnderWay = false;
        const Ref<Villager> partner = std::exchange(m_partner, {});
        m_leader.Clear();
        if (partner)
            partner->ForgetPlans();
        return Step::Ends;
    }
    if (!IsHere(m_partner))
        return Step::Waits;
    m_isUnderWay = true;
    // With a plan below it, one that ends by asking again is handed out anew.
    m_partner->SetIdlePlan(m_plans.wait, true, false);
    m_partner->SetIdlePlan(m_plans.follow, false);
    // Forgetting its plans, it has let go of the object.
    m_partner->SetCurrentObject(&m_place, {.forgetPlans = false, .triggerAbort = false, .doPlan = false, .keepCarrying = true});
    return Step::Begins;
}

bool PairJob::Abort(const Villager* leaving)
{
    const bool isOneOfThem = leaving && (m_leader == leaving || m_partner == leaving);
    if (!isOneOfThem)
        return false;
    const Ref<Villager> other = m_leader == leaving ? m_partner : m_leader;
    if (!m_isUnderWay)
    {
        // The other one waits for somebody new.
        (m_leader == leaving ? m_leader : m_partner).Clear();
        return false;
    }
    m_isUnderWay = false;
    m_leader.Clear();
    m_partner.Clear();
    if (other)
        other->ForgetPlans();
    return true;
}
