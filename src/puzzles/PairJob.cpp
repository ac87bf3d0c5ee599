#include "puzzles/PairJob.h"

#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/InteractiveObject.h"

Villager* PairJob::Find(const char* plan, const char* orPlan) const
{
    for (Villager* villager : m_place.InteractingVillagers())
        if (IsLiving(villager) && (IsDoing(villager, plan) || IsDoing(villager, orPlan)))
            return villager;
    return nullptr;
}

// Who has which part is told by the plans that they have taken up.
std::string PairJob::Decide(const Villager* villager, Refusal& refusal) const
{
    refusal = {};
    const Villager *leader = Find(m_plans.first, m_plans.lead), *partner = Find(m_plans.wait, m_plans.follow);
    if (leader == villager)
        return m_plans.lead;
    if (partner == villager)
        return m_isUnderWay ? m_plans.follow : m_plans.wait;
    // Those who are only on their way here don't count: the work begins when both have asked.
    if (!partner)
        return m_plans.wait;
    if (!leader)
        return m_plans.first;
    refusal = {"eTooManyInteractionThe", "bad_action"};
    return {};
}

PairJob::Step PairJob::Advance(Villager* villager)
{
    if (!IsDoing(villager, m_plans.lead) || (m_isUnderWay && m_leader != villager))
        return Step::IsNothing;
    if (m_isUnderWay)
    {
        m_isUnderWay = false;
        const Ref<Villager> partner = std::exchange(m_partner, {});
        m_leader.Clear();
        ForgetPlans(partner.Get());
        return Step::Ends;
    }
    Villager* partner = Find(m_plans.wait, m_plans.follow);
    m_partner = RefTo(partner);
    if (!partner)
        return Step::Waits;
    m_leader = RefTo(villager);
    m_isUnderWay = true;
    // With a plan below it, one that ends by asking again is handed out anew.
    TakeUpQuietly(partner, m_plans.wait);
    DoFirst(partner, m_plans.follow);
    Rejoin(partner, &m_place);
    return Step::Begins;
}

bool PairJob::Abort(const Villager* leaving)
{
    const bool isOneOfThem = leaving && (m_leader == leaving || m_partner == leaving);
    if (!m_isUnderWay || !isOneOfThem)
        return false; // the other one, if there is one, waits for somebody new
    const Ref<Villager> other = m_leader == leaving ? m_partner : m_leader;
    m_isUnderWay = false;
    m_leader.Clear();
    m_partner.Clear();
    ForgetPlans(other.Get());
    return true;
}
