/*
 * Runs one affliction of a village from its set-up to its end. SetupAffliction has to come first:
 * it copies the effects and finds or makes the record in m_save, which ticks, start and end use
 * without a check. A tick lets the effects strike while the affliction is active, then looks at
 * the solutions and saves. EndAffliction winds the effects up and then punishes or cures,
 * depending on whether the controller counts the affliction as solved.
 */
#include "survival/BaseAffliction.h"

#include "data/GameSettings.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/AfflictionSave.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveSurvival.h"
#include "presentation/SoundController.h"
#include "survival/AfflictionController.h"
#include "survival/SurvivalEffects.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "world/VolcanoController.h"

BaseAffliction::BaseAffliction(AfflictionController& controller, std::shared_ptr<const AfflictionDefinition> definition)
    : AfflictionID(definition->id), m_afflictionController(controller), m_def(std::move(definition))
{
}

void BaseAffliction::SetupAffliction()
{
    for (const auto& effect : m_def->newEffects)
    {
        // The definition is shared and const, so what an effect remembers while it runs has to
        // live in a copy.
        m_Effects.push_back(effect->Copy());
        m_Effects.back()->ParentAffliction = this;
    }
    m_save = GameSave::GetSurvivalAfflictionSave(AfflictionID);
    // A village that has met this affliction before goes on with its old record; a new one gets an
    // empty record with just the id.
    if (!m_save)
    {
        m_save = std::make_shared<AfflictionSave>();
        m_save->id = AfflictionID;
    }
    SetupSolutions();
}

void BaseAffliction::StampRecord()
{
    m_save->start = GameSystem::GetVillageDateTime();
    m_save->end = m_save->start.AddDays(m_def->durationDays);
    m_save->severity = static_cast<float>(m_def->severity);
    Save();
}

void BaseAffliction::Save() const { GameSave::AfflictionSaves().SetObject(m_save); }

// ---- Ticks

void BaseAffliction::CheckForAfflictionTick(VillageTime time)
{
    const double year = GameSettings::gameYearToRealSeconds;
    const VillageTime last = m_save->lastCheck;
    // Without an earlier check there is no absence to make up for: this gives zero and leads to
    // one plain tick.
    const int years = last.IsSet() ? static_cast<int>((time - last).TotalSeconds() / year) : 0;
    if (years == 0)
        return AfflictionTick(time);
    for (int i = 0; i < years; ++i)
        AfflictionTick(last.AddSeconds(i * year));
}

void BaseAffliction::AfflictionTick(VillageTime time)
{
    // Until the pause is over nothing happens at all: no effect strikes, no solution is looked at
    // and lastCheck stays where it was.
    if (time < m_save->paused)
        return;
    m_save->paused = {};
    // IsActive is read again before each effect, so one that ends the affliction keeps those
    // behind it from striking.
    for (size_t i = 0; IsActive && i < m_Effects.size(); ++i)
        m_Effects[i]->EffectTick();
    CheckForSolutions();
    m_save->lastCheck = time;
    Save();
}

// ---- Start and end

void BaseAffliction::StartAffliction(VillageTime time, bool gameStart)
{
    IsActive = true;
    m_afflictionController.TellStart(*this);
    // When a saved game goes on, the times and the steps already done have to survive, so this
    // part is left out.
    if (!gameStart)
    {
        m_save->start = time;
        // Both parameters are in seconds: a lastsFor of 600 and a roll of 45 end it 645 seconds
        // after time.
        m_save->end = time.AddSeconds(m_def->GetIntParameter("lastsFor") + RandomController::GetInt(m_def->GetIntParameter("lastsForRand")));
        for (const auto& solution : m_save->solutions)
        {
            std::ranges::fill(solution->stepsDone, 0);
            solution->solutionComplete = false;
        }
    }
    for (const auto& effect : m_Effects)
        effect->StartEffect(gameStart);
    m_afflictionController.activeStructures.clear();
    ShowBelongings(true);
    Save();
    m_afflictionController.SetupActiveStructures();
}

void BaseAffliction::EndAffliction()
{
    IsActive = false;
    // HoursSinceStart reads the controller's record, not this one, so the report below still gets
    // its length.
    m_save->start = m_save->end = {};
    for (const auto& effect : m_Effects)
        effect->EndEffect(false);
    ShowBelongings(false);
    if (!m_afflictionController.IsSolved())
    {
        AnalyticSystem::ReportEvent("HFSG.GAME.SURVIVAL.AFFLICTION_END", {{"solutionID", "NULL"}, {"length", HoursSinceStart()}});
        Punish();
    }
    else if (m_def->GetIntParameter("cures") > 0)
        ForEachLiving(Cure);
    m_afflictionController.TellEnd(*this);
    Save();
}

// What nobody ended takes what its text threatens.
void BaseAffliction::Punish() const
{
    if (const int share = m_def->GetIntParameter("foodLost"); share > 0)
    {
        // The share is in percent: 25 of 400 food multiplies by 0.75 and leaves 300. The toll
        // takes the difference of the two balances, here 100, and so includes whatever rounding
        // the currency does.
        const int before = GameSave::GetCurrency("FD");
        GameSave::MulitplyCurrency("FD", 1 - static_cast<float>(share) / 100, AfflictionID);
        m_afflictionController.Record().toll.food += before - GameSave::GetCurrency("FD");
    }
    VillagerManager* roster = VillagerManager::Instance();
    if (m_def->villagersKilledPunishment <= 0 || !roster)
        return;
    SoundController::PlayEffect("Earthquake");
    VolcanoController::DoMinorTremor();
    // Ends early when fewer people are left than the punishment asks for.
    for (int i = 0; i < m_def->villagersKilledPunishment && !roster->AllVillagersDead(); ++i)
    {
        Villager* victim = roster->GetRandomAliveVillager();
        if (!victim)
            return;
        VillagerDeathEffect::ReportDeath(*victim, "AFFLICTION_PUNISHMENT", AfflictionID);
        VillagerDeathEffect::LetDie(*victim, AfflictionID, "AFFLICTION_PUNISHMENT");
    }
}

// The village closes: nobody is hurt by it, and the record stays as it is.
void BaseAffliction::AfflictionDestroyed()
{
    for (const auto& effect : m_Effects)
        effect->EndEffect(true);
    IsActive = false;
    ResetSolutionSetup();
}

double BaseAffliction::HoursSinceStart() const
{
    return (AfflictionController::Now() - m_afflictionController.Record().startTime).TotalHours();
}
