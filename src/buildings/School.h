#pragma once
#include "buildings/RepairSite.h"
#include "persistence/BuildingSaves.h"

class ScienceBoard;

// Where the young learn. After its repair it gets a bookcase, and a master researcher writes what is
// taught; from then on each lesson helps with something that the pupil is weak at.
class School : public RepairSite
{
public:
    School() : RepairSite(Building::School) {}
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    void UpdateState() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    bool Welcomes(Villager* villager) override;
    bool InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool AdvanceState(Villager* source) override;

    SchoolBookcaseState GetBookcaseState() const { return save->BookcaseState(); }
    bool HasFullBookcase() const { return GetBookcaseState() == SchoolBookcaseState::Full; }
    void AdvanceSchoolTeaching(Villager* villager); // a lesson

protected:
    std::string Introduction() const override;

private:
    bool HasPlans() const;
    bool GivesLessons() const { return IsFixed() && HasFullBookcase(); }

    Saved<SchoolSave> save{m_record};

    // Set in the scene.
    Ref<ScienceBoard> scienceBoard;
    Ref<SceneObject> emptyBookcase;
    Ref<SceneObject> fullBookcase;
};
