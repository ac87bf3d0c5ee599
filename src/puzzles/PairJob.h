#pragma once
#include "engine/core/Ref.h"

#include <string>

class InteractiveObject;
class Villager;
struct Refusal;

// Work that takes two: a dam that is torn down, a log that is carried. The object keeps one of these and passes on
// what villagers ask and do. Who comes first waits; the second one leads, the first one follows. When one of them
// leaves, the other is free too.
class PairJob
{
public:
    struct Plans
    {
        const char* wait;   // until there are two
        const char* first;  // the leader's, until both are ready
        const char* lead;   // advances the object twice: when the work begins and when it ends
        const char* follow; // the partner's; may end with "decide" and begins again then
    };
    enum class Step
    {
        Waits, // for the other one: the plan's step isn't done yet
        Begins,
        Ends,
        IsNothing // somebody else's, or after the end
    };

    PairJob(InteractiveObject& place, const Plans& plans) : m_place(place), m_plans(plans) {}

    std::string Decide(const Villager* villager, Refusal& refusal) const; // for DecidePlan
    Step Advance(Villager* villager);                                     // for AdvanceState
    // For InteractionAborted: true when the work was under way and has ended with this.
    bool Abort(const Villager* leaving);

    bool IsUnderWay() const { return m_isUnderWay; }
    Villager* Leader() const { return m_leader.Get(); }
    Villager* Partner() const { return m_partner.Get(); }

private:
    // Who is here and about one of these plans.
    Villager* Find(const char* plan, const char* orPlan) const;

    InteractiveObject& m_place;
    Plans m_plans;
    Ref<Villager> m_leader, m_partner;
    bool m_isUnderWay = false;
};
