/*
 * Decides by the clock of the village which affliction begins or ends. The times, the number done
 * and the running ID live in the saved record, while the list here holds the afflictions
 * themselves; the number done is the index of the next one. Step compares the record's times with
 * now and goes on to Start or EndRunning, and the methods for an early end or beginning set those
 * times themselves. The list has to be filled by Draw or Restore before there is anything to
 * start.
 */
#include "survival/AfflictionSchedule.h"

#include "data/DataStorage.h"
#include "foundation/DebugTool.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/SurvivalRecords.h"
#include "survival/BaseAffliction.h"

// The controller and the record are held by reference, so both have to outlive the schedule.
AfflictionSchedule::AfflictionSchedule(AfflictionController& controller, std::shared_ptr<const SurvivalGameDefinition> scenario, SurvivalGameSave& record)
    : m_controller(controller), m_scenario(std::move(scenario)), m_record(record)
{
}

// ---- Coming

void AfflictionSchedule::PlanFirst(VillageTime founded)
{
    m_record.startTime = m_record.endTime = {};
    m_record.nextAffliciton = founded.AddMinutes(RandomController::GetInt(m_scenario->maxStartTime, m_scenario->minStartTime));
    m_record.SendToSave();
}

void AfflictionSchedule::Restore(VillageTime now)
{
    for (const std::string& id : GameSave::AfflictionSaves().GetObjectKeys())
    {
        const auto definition = DataStorage::GetSurvivalAfflictionDef(id);
        if (!definition)
        {
            DebugTool::LogError("The village knows an affliction that is gone: \"{}\"", id);
            // An unknown affliction is left out and the others are still restored.
            continue;
        }
        const auto affliction = m_afflictions.emplace_back(std::make_shared<BaseAffliction>(m_controller, definition));
        affliction->SetupAffliction();
        if (id == m_record.activeAffliction && !m_record.complete)
            affliction->StartAffliction(now, true);
    }
    // If nothing could be restored, the scenario is drawn anew. The times in the record stay as
    // they were, since nothing is planned here.
    if (m_afflictions.empty())
        Draw();
}

void AfflictionSchedule::Draw()
{
    for (const std::string& entry : m_scenario->possibleAfflictions)
        Add(Resolve(entry));
    if (m_afflictions.empty())
        DebugTool::LogError("The scenario \"{}\" has no affliction", m_scenario->id);
}

// An entry names either a kind, which gives a random affliction at each call, or one affliction by
// its ID.
std::shared_ptr<const AfflictionDefinition> AfflictionSchedule::Resolve(const std::string& entry) const
{
    return DataStorage::IsAfflictionType(entry) ? DataStorage::GetRandomAfflictionFromType(entry) : DataStorage::GetSurvivalAfflictionDef(entry);
}

BaseAffliction* AfflictionSchedule::Add(const std::shared_ptr<const AfflictionDefinition>& definition)
{
    if (!definition)
        return nullptr;
    // One that was drawn before comes up again as it is.
    const auto known = std::ranges::find(m_afflictions, definition->id, [](const auto& one) { return one->AfflictionID; });
    // Has to be decided before the push below, which may move the list's storage and make the
    // iterator invalid.
    const bool isNew = known == m_afflictions.end();
    const auto affliction = isNew ? std::make_shared<BaseAffliction>(m_controller, definition) : *known;
    // A known affliction is entered again as the same object, so the list grows by one place while
    // its record goes on. Setup and stamp are for new ones alone.
    m_afflictions.push_back(affliction);
    if (isNew)
    {
        affliction->SetupAffliction();
        affliction->StampRecord();
    }
    return affliction.get();
}

// ---- Going on

BaseAffliction* AfflictionSchedule::Running() const
{
    const auto running = std::ranges::find_if(m_afflictions, [](const auto& one) { return one->IsActive; });
    return running == m_afflictions.end() ? nullptr : running->get();
}

// Both comparisons are strict, so nothing happens at the exact moment that is due. One call does
// at most one of the two.
void AfflictionSchedule::Step(VillageTime now)
{
    if (m_record.nextAffliciton < now)
        Start(ChooseNext(), m_record.nextAffliciton, now);
    else if (m_record.endTime < now && Running())
        EndRunning();
}

// In the order of the scenario; its last entry goes on for ever, with a new draw if it is a kind.
BaseAffliction* AfflictionSchedule::ChooseNext()
{
    if (const size_t done = static_cast<size_t>(m_record.afflictionsDone); done < m_afflictions.size())
        return m_afflictions[done].get();
    // With two entries and two done, the index is past the end. If the last entry is a kind, a
    // third affliction is added and chosen; otherwise the second comes again.
    if (const auto& entries = m_scenario->possibleAfflictions; !entries.empty() && DataStorage::IsAfflictionType(entries.back()))
        Add(Resolve(entries.back()));
    return m_afflictions.empty() ? nullptr : m_afflictions.back().get();
}

void AfflictionSchedule::Start(BaseAffliction* affliction, VillageTime due, VillageTime now)
{
    if (BaseAffliction* before = Running())
        before->EndAffliction();
    if (!affliction)
        return;
    // Measured here because the end of the affliction before is overwritten further down.
    const double pause = (now - m_record.endTime).TotalHours();
    // Its effects may ask when it began.
    m_record.activeAffliction = affliction->AfflictionID;
    // The time it was due counts, not the time it was noticed. Due at 10:00 with a duration of 60
    // and noticed at 10:20, it ends at 11:00.
    m_record.startTime = due;
    m_record.toll = {};
    m_record.told = false;
    affliction->StartAffliction(now, false);
    AnalyticSystem::ReportEvent("HFSG.GAME.SURVIVAL.AFFLICTION_START",
        {{"hoursSinceLastAffliction", pause}, {"timeElapsed", GameSystem::GetHoursSinceStart()}});
    // It may have been solved as soon as it began.
    if (!affliction->IsActive)
        return;
    m_record.endTime = due.AddMinutes(affliction->Definition().duration);
    PlanPause(*affliction);
    m_record.SendToSave();
}

void AfflictionSchedule::PlanPause(const BaseAffliction& running)
{
    // Counts from endTime, so callers set that first.
    m_record.nextAffliciton = m_record.endTime.AddMinutes(RandomController::GetInt(running.Definition().maxInterval, running.Definition().minInterval));
}

void AfflictionSchedule::EndRunning()
{
    if (BaseAffliction* running = Running())
        running->EndAffliction();
    m_record.activeAffliction.clear();
    ++m_record.afflictionsDone;
    // The growth shrinks with each affliction: a scenario multiplier of 1.5 adds 0.5 after the
    // first, 0.25 after the second. The count is raised beforehand, so the divisor isn't 0 for the
    // first.
    m_record.multiplier += (m_scenario->multiplier - 1) / static_cast<float>(m_record.afflictionsDone);
    m_record.lastInvasiveAttack = m_record.lastHiddenAttack = m_record.lastVillagerDeath = m_record.lastStructureDestroyed = {};
    m_record.SendToSave();
}

// ---- Before their time

void AfflictionSchedule::EndSolved(VillageTime now)
{
    // One second back, because Step takes only an end that lies before now as over.
    m_record.endTime = now.AddSeconds(-1);
    m_record.SendToSave();
    Step(now);
}

void AfflictionSchedule::EndNow(VillageTime now)
{
    const BaseAffliction* running = Running();
    if (!running)
        return;
    m_record.endTime = now;
    // Unlike EndSolved, this plans the pause anew from the present moment.
    PlanPause(*running);
    EndRunning();
}

void AfflictionSchedule::BeginNow(VillageTime now) { Start(ChooseNext(), now, now); }

// An unknown ID returns false and leaves the running affliction alone.
bool AfflictionSchedule::BeginNow(const std::string& affliction, VillageTime now)
{
    BaseAffliction* added = Add(DataStorage::GetSurvivalAfflictionDef(affliction));
    if (added)
        Start(added, now, now);
    return added != nullptr;
}
