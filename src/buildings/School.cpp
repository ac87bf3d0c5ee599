/*
 * Leads the school from ruin to lessons. While the building is broken villagers repair it; once it
 * is whole, further steps raise an empty bookcase and then fill it, and from then on pupils can
 * learn. The saved bookcase state together with IsFixed tells which of these is due, and
 * DecidePlan, MeetsRequirement, Introduction and AdvanceState all branch on that pair.
 * InteractWithObject lets a villager in, DecidePlan names the work, and AdvanceState moves the
 * building on.
 */
#include "buildings/School.h"

#include "buildings/ScienceBoard.h"
#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveResearch.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"

REGISTER_COMPONENT(School);

using enum SchoolBookcaseState;

std::span<const Field> School::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(RepairSite),
        FIELD(School, "scienceBoard", scienceBoard),
        FIELD(School, "emptyBookcase", emptyBookcase),
        FIELD(School, "fullBookcase", fullBookcase),
    };
    return fields;
}

std::span<const Reading> School::Readings()
{
    static constexpr Reading readings[] = {
        READING(School, "completed", IsFixed),
        READING(School, "bookcase full", HasFullBookcase),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void School::UpdateState()
{
    RepairSite::UpdateState();
    // Hidden matches neither line, so no bookcase is seen until the first one is put up.
    SetShown(emptyBookcase, GetBookcaseState() == Empty);
    SetShown(fullBookcase, GetBookcaseState() == Full);
}

std::string School::Introduction() const
{
    if (!IsFixed() || HasFullBookcase())
        return RepairSite::Introduction();
    return Utils::Localize(GetBookcaseState() == Empty ? "schoolNeedsBooks" : "schoolNeedsBookcase");
}

// ---- Building it

std::string School::DecidePlan(const Villager* source, Refusal& refusal) const
{
    // Without a source the checks on age and skill are skipped, and the plan follows from the
    // building's state alone.
    refusal = {};
    // Who has put up the bookcase seldom knows what to write, and who wrote it is too old to learn it.
    const char* why = !source || !IsFixed()                                                                    ? nullptr
        : HasFullBookcase() && AgeOf(source) > GameSettings::ageAdult                                          ? "eSayTooOld"
        : GetBookcaseState() == Empty && SkillOf(source, SkillType::research) < GameSettings::masterSkillLevel ? "eSayNotEnoughResearchSkill"
                                                                                                               : nullptr;
    if (why)
    {
        refusal = {why, "bad_action"};
        return {};
    }
    // Raising the bookcase counts as repair work, so a whole school whose bookcase is still Hidden
    // gives the same plan as a broken one.
    if (!IsFixed() || GetBookcaseState() == Hidden)
        return "genericRepairing";
    return GetBookcaseState() == Empty ? "schoolWriteCurriculum" : "schoolLearn";
}

// The bookcase moves one step at a time: Hidden to Empty, Empty to Full, and Full stays Full.
// IsFixed is asked before the base class takes its step, so the step that completes the repair
// still leaves Hidden, and only the next one raises the empty bookcase.
bool School::AdvanceState(Villager* source)
{
    // Each step on the finished building goes on with the bookcase; damage costs the books.
    save->SetBookcaseState(!IsFixed() ? Hidden : GetBookcaseState() == Hidden ? Empty : Full);
    return RepairSite::AdvanceState(source);
}

bool School::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    failure.clear();
    if (!villager)
        return false;
    // A villager of exactly ageAdult passes both here and in the check for builders below, since
    // one refuses above that age and the other below it. Pupils need neither skill nor tech.
    if (GivesLessons())
        return AgeOf(villager) <= GameSettings::ageAdult || Refuse(villager, failure, "tooOld", "eSayTooOld");
    if (AgeOf(villager) < GameSettings::ageAdult)
        return Refuse(villager, failure, "tooYoung", "eSayTooYoung");
    // A master builder for the house, a master researcher for the books.
    const bool writes = IsFixed() && GetBookcaseState() == Empty;
    const SkillType skill = writes ? SkillType::research : SkillType::construction;
    if (SkillOf(villager, skill) < GameSettings::masterSkillLevel)
        return writes ? Refuse(villager, failure, "researchSkill", "eSayNotEnoughResearchSkill")
                      : Refuse(villager, failure, "constructionSkill", "eSayNotEnoughConstructionSkill");
    // A village at level 3 is refused and one at 4 goes on, however skilled the villager is.
    if (GameSave::GetResearchState(skill) <= 3)
        return writes ? Refuse(villager, failure, "researchTech", "eSayNotEnoughResearchTech")
                      : Refuse(villager, failure, "constructionTech", "eSayNotEnoughConstructionTech");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

// ---- Lessons

namespace
{
constexpr const char* tooGood = "tooGoodForSchool"; // it has learnt all there is

// An empty result means that there is nothing left to teach, and both callers then turn the pupil
// away.
std::vector<SkillType> WeakSkills(const Villager* villager)
{
    using enum SkillType;
    std::vector<SkillType> weak;
    for (const SkillType skill : {farming, research, construction, healing, crafting})
        if (SkillOf(villager, skill) < GameSettings::traineeSkillLevel)
            weak.push_back(skill);
    return weak;
}
}

bool School::HasPlans() const
{
    return (scienceBoard && scienceBoard->GetHasSchoolPlansCompleted()) || GetBookcaseState() == Full;
}

bool School::Welcomes(Villager* villager) { return AsksNoPlansOf(villager, HasPlans() || IsFixed()) && RepairSite::Welcomes(villager); }

bool School::InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction)
{
    Villager* villager = AsVillager(other);
    if (!villager)
        return false;
    std::string failure;
    if (!AsksNoPlansOf(villager, HasPlans() || IsFixed()) || !MeetsRequirement(villager, failure, true))
        return false;
    if (!IsFixed())
    {
        SettleAt(villager, Identifier());
        return RepairSite::InteractWithObject(sourcePosition, other, userInteraction);
    }
    if (GivesLessons() && WeakSkills(villager).empty())
    {
        GiveUp(villager, tooGood);
        return false;
    }
    return SendTo(villager, this, {.byPlayer = userInteraction});
}

void School::AdvanceSchoolTeaching(Villager* villager)
{
    if (!villager)
        return;
    // Worked out again for each lesson, since skills may have risen after the villager was let in.
    // The empty case has to leave first, as the random pick below needs at least one entry.
    const std::vector<SkillType> weak = WeakSkills(villager);
    if (weak.empty())
        return GiveUp(villager, tooGood);
    const SkillType skill = weak[static_cast<size_t>(RandomController::GetInt(static_cast<int>(weak.size())))];
    Learn(villager, skill, RandomController::GetInt(3, 1));
}
