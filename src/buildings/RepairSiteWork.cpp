// Who repairs a building, and what each step brings.
#include "buildings/RepairSite.h"
#include "data/ObjectProperties.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillages.h"
#include "presentation/EffectsController.h"
#include "villagers/Celebration.h"
#include "villagers/PeopleAtWork.h"
#include "villagers/VillagerManager.h"

// Fire comes before everything else: it gives a refusal and no plan, whether the building is whole
// or not. In other cases the refusal is cleared, so nothing from an earlier question remains in
// it.
std::string RepairSite::DecidePlan(const Villager*, Refusal& refusal) const
{
    if (IsOnFire())
    {
        refusal = {"hutOnFire", "bad_action"};
        return {};
    }
    refusal = {};
    const char* plan = IsFixed() ? m_rules.planWhenFixed : m_rules.plan;
    // A row may have no plan, and a string can't be made from a null pointer, so it becomes an
    // empty one.
    return plan ? plan : "";
}

bool RepairSite::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    // While it burns, only carrying water counts, and the usual requirements for workers and
    // visitors are passed over.
    if (IsOnFire())
    {
        if (!Carries(villager, "water_resource"))
            return Refuse(villager, failure, "hutOnFire", "hutOnFire");
        failure.clear();
        return true;
    }
    return IsFixed() ? MeetsVisitorRequirement(villager, failure) : InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

bool RepairSite::AsksNoPlansOf(Villager* villager, bool hasPlans)
{
    // The reason is dropped, as callers get only the yes or no. Refuse is reached only when there
    // are no plans, so otherwise the villager says nothing.
    std::string failure;
    return hasPlans || Refuse(villager, failure, "plans", "eSayNeedPlans");
}

bool RepairSite::MeetsVisitorRequirement(Villager* villager, std::string& failure)
{
    failure.clear();
    // Without a villager there is nobody to examine, and the answer is yes.
    return !villager || IsFit(*villager, failure, Hands::Free);
}

Vector2 RepairSite::GetStandPoint(Villager* source)
{
    return m_rules.freeStandPoints ? RandomStandPoint() : InteractiveObject::GetStandPoint(source);
}

// ---- One step

bool RepairSite::AdvanceState(Villager* source)
{
    // A reference into the record, so counting up here is at once visible to IsFixed, Stage and
    // ReportStep. The two values below must be taken before that, to tell what this step has
    // changed.
    int& progress = m_building->progress;
    const bool wasFixed = IsFixed();
    const int stageBefore = Stage();
    // Also counts on a building that is whole, which goes from 10 of 10 to 11 for a moment.
    // ReportStep needs that surplus to tell upkeep from the finishing step; if the count were cut
    // back sooner, each visit would report the repair again.
    ++progress;
    ForgetDamage();
    ReportStep();
    if (IsFixed())
    {
        HandleFixed(source, !wasFixed);
        progress = GetMaxProgress();
        if (!wasFixed)
            Celebration{"BuildingDone", "congrats", m_rules.finishedNews}.Of(*this);
        SettleAt(source, "");
        if (!wasFixed)
        {
            TakeUp(source, "danceInPlace");
            Think(source, m_rules.makesRoom ? "repairedRoomMessage" : "repairedMessage");
        }
    }
    else if (Stage() > stageBefore && !GameSave::IsSimulating())
        EffectsController::Spawn("BuildingDust", Object().Position() - Vector3(0, 0, 0.5f));
    // Comes after the count is back at its maximum, so that looks and record both take the final
    // value.
    UpdateState();
    SaveWork();
    // The player who has asked sees it grow.
    if (!IsFixed() && GameSave::StatusReports().HasObjectKey(Identifier()))
        Report(DescribeState());
    return true;
}

void RepairSite::ForgetDamage()
{
    // The damage and its text stay until the building is whole again, not just until work on it
    // resumes.
    if (!DestroyedFromAffliction || !IsFixed())
        return;
    DestroyedFromAffliction = false;
    DestroyedText.clear();
}

void RepairSite::ReportStep()
{
    // Without a name in the rules, the identifier in capitals is used. The start of CRAFT_HUT, for
    // instance, is reported as HFSG.BUILDING.CRAFT_HUT_STARTED.
    const auto report = [this](const char* name, const char* what) {
        AnalyticSystem::ReportEvent("HFSG.BUILDING." + (name ? name : Utils::ToUpper(Identifier())) + what);
    };
    if (GetProgress() != GetMaxProgress())
    {
        // A building that an affliction has thrown back to 0 passes this point again and reports
        // another start.
        if (GetProgress() == 1)
            report(m_rules.reportedStart, "_STARTED");
        return;
    }
    const VillagerManager* roster = VillagerManager::Instance();
    if (m_rules.makesRoom || m_rules.reportsRoom)
    {
        AnalyticSystem::ReportEvent("HFSG.VILLAGE.INCREASE_POPULATION_MAX", {{"value", roster ? roster->MaxVillageSize() : 0}, {"source", Identifier()}});
        EventManager::Game::OnVillagersMaxUpdated();
    }
    report(m_rules.reportedEnd, "_REPAIRED");
    // The finishing step is already counted, so this building is fixed by the time the roster is
    // asked about all of them.
    if (m_rules.completesVillage && roster && roster->AreAllBuildingsFixed())
        AnalyticSystem::ReportEvent("HFSG.BUILDING.ALL_BUILDINGS_REPAIRED");
}
