/*
 * Answers the questions put to a villager so that an Observer can stand among the others without
 * taking part in village life. Setters do nothing, decisions decline and simulation steps have no
 * effect; its own plans come from DecideWhatToDo, AdvanceState and PlanWhenLost. Whatever is not
 * overridden here works as in Villager, so a new virtual method there that changes records or
 * starts work may need an empty answer here.
 */
#pragma once
#include "villagers/Villager.h"

// Somebody who walks the island without being part of the village, and hides when seen too long. It has
// no record, so it neither ages nor works, and nobody can touch it. The roster makes one with each village.
class Observer final : public Villager
{
public:
    bool Savable() const override { return false; }
    std::string Identifier() const override { return "Observer"; }
    // Refuses everybody, and clears the failure so that no reason from an earlier check is left in
    // the caller's string.
    bool MeetsRequirement(Villager*, std::string& failure, bool) override
    {
        failure.clear();
        return false;
    }
    void TouchStart(GameInputControl* handler) override;
    // Declines any object, whatever the plan.
    bool InteractWithObject(Vector3, InteractiveObject*, bool) override { return false; }
    bool AdvanceState(Villager* source) override;

    void SetNecklace(const std::string&) override {}
    void UpdateModifiers() override {}
    void ApplyTotemModifiers(const std::string&, const std::string&, float) override {}
    void UpdateTotems() override {}
    void UpdateNecklace() override {}
    // All four ages give -1, which is below any age counted from birth; code that compares ages
    // must expect it.
    int Age() const override { return -1; }
    float PreciseAge() const override { return -1; }
    int LastAge() const override { return -1; }
    float PreciseLastAge() const override { return -1; }
    float ExtraLife() const override { return 0; }
    std::string Name() const override { return "Observer"; }
    void SetName(const std::string&) override {}
    std::string FirstName() const override { return "Observer"; }
    std::string LastName() const override { return ""; }

    void InitPosition() override;
    void DecideWhatToDo() override;
    void GotPath() override; // begins where the camera sees it
    void CanDrag(GameInputControl*) override {}
    void SetScale() override;
    void ShowBubble(const std::string&, float) override {}

    // From here on, false means that nothing was decided, so none of these starts a plan that
    // would compete with hiding.
    bool ChanceOfDisease() override { return false; }
    bool DecideOnCuriousBehavior() override { return false; }
    bool DecideOnEnlightenedBehavior() override { return false; }
    bool DecideOnDayToDayBehavior() override { return false; }
    bool DecideOnRecreation() override { return false; }
    bool DecideOnExoticBehavior() override { return false; }
    bool DecideOnSickBehavior(int) override { return false; }
    bool InitiateWorkPlan(SkillType) override { return false; }
    bool DecideOnInteraction(Villager*) override { return false; }
    // No skill is chosen, in keeping with InitiateWorkPlan, which starts no work.
    SkillType DecideOnWork() override { return SkillType::none; }
    bool DecideOnIdle(int) override { return false; }
    bool DecideOnChildBehavior() override { return false; }
    bool DecideOnAutoBreed() override { return false; }
    bool IsBusyWithAnotherVillager() override { return false; }
    // The exception among the refusals: an attempt always succeeds, without any skill being looked
    // at.
    bool AttemptSkill(const std::string&, const std::string&) override { return true; }
    // The simulation steps stay empty, as there is no pregnancy, work or hunger to carry forward.
    void SimPregnancy() override {}
    void SimAutoBreed() override {}
    void SimWork(const BuildingCache&) override {}
    bool SimSickness() override { return false; }
    void SimFoodEaten() override {}

protected:
    // Chooses as DecideWhatToDo does, except that outside a tutorial it is hidden at once instead
    // of going to hide.
    std::string PlanWhenLost() const override;
};
