#pragma once
#include "foundation/ClockTime.h"
#include "survival/SurvivalGameDefinition.h"

class AfflictionController;
class BaseAffliction;
struct SurvivalGameSave;

// What afflicts a survival village, and when: one affliction after the other as its scenario says, with a pause between.
class AfflictionSchedule
{
public:
    AfflictionSchedule(AfflictionController& controller, std::shared_ptr<const SurvivalGameDefinition> scenario, SurvivalGameSave& record);

    // ---- Coming: a new village draws, then plans; another one goes on as it was left
    void Draw();
    void PlanFirst(VillageTime founded);
    void Restore(VillageTime now);

    // In the order in which they came up; one may stand there twice.
    const std::vector<std::shared_ptr<BaseAffliction>>& All() const { return m_afflictions; }
    BaseAffliction* Running() const;

    // ---- Going on
    void Step(VillageTime now);      // ends or begins what is due
    void EndSolved(VillageTime now); // the next one comes when it would have come
    void EndNow(VillageTime now);
    void BeginNow(VillageTime now);
    bool BeginNow(const std::string& affliction, VillageTime now);

private:
    std::shared_ptr<const AfflictionDefinition> Resolve(const std::string& entry) const;
    BaseAffliction* Add(const std::shared_ptr<const AfflictionDefinition>& definition);
    BaseAffliction* ChooseNext();
    void Start(BaseAffliction* affliction, VillageTime due, VillageTime now);
    void EndRunning();
    void PlanPause(const BaseAffliction& running);

    AfflictionController& m_controller;
    std::shared_ptr<const SurvivalGameDefinition> m_scenario;
    SurvivalGameSave& m_record;
    std::vector<std::shared_ptr<BaseAffliction>> m_afflictions;
};
