// When a story of the island may happen.
#include "data/IslandEventDefinition.h"

#include "data/DataStorage.h"
#include "data/EnumConvert.h"
#include "data/GameSettings.h"
#include "data/LoadedDefinitions.h"
#include "data/TechSet.h"
#include "engine/app/ContentCheck.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "foundation/VillageInPlay.h"
#include "nature/FirePit.h"
#include "nature/FlyingSquirrel.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveSales.h"
#include "persistence/GameSaveVillages.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"
#include "world/IslandExtension.h"
#include "world/MapEffectsController.h"

namespace
{
int Percent() { return RandomController::GetInt(100, 0); }

// An upper limit of 0 is none.
template <class T>
bool Within(T value, T low, T high)
{
    // Both limits belong to the range. From 3 to 5 admits 5 but not 6; from 3 to 0 admits 3 and 50
    // but not 2.
    return value >= low && (high <= 0 || value <= high);
}

bool FlagsFit(const IslandEventDefinition& event)
{
    // An event without a title flag fits whatever is saved; otherwise the saved one must be
    // exactly the same.
    if (!event.titleFlag.empty() && event.titleFlag != GameSave::TitleFlag("islandEvent", ""))
        return false;
    // Empty lists hinder nothing. One excluded flag that was triggered, or one included flag that
    // was not, is enough to refuse.
    return std::none_of(event.flagExclude.begin(), event.flagExclude.end(), GameSave::HasTriggeredOnce)
        && std::all_of(event.flagInclude.begin(), event.flagInclude.end(), GameSave::HasTriggeredOnce);
}

bool DatesFit(const IslandEventDefinition& event)
{
    // Whole days; the first one is day 1.
    const auto day = static_cast<float>(static_cast<int>((GameSystem::GetGameDateTime().date - GameSave::LaunchDate()).TotalDays() + 1));
    // Counts from 0, unlike the day above: a village 30 hours old is at 1. Both are floats because
    // Within takes its value and limits as one type.
    const auto villageDay = static_cast<float>(GameSave::VillageAge().Days());
    // The least number of sessions on one day counts on the first possible day only.
    const bool isFirstDay = day == std::trunc(event.minDaysRequired);
    // With at least 3 days and 2 sessions a day, day 3 needs the second session, while on day 4
    // INT32_MIN lets every number pass. The upper limit of sessions holds on each day.
    return Within(GameSave::Sessions(), event.minSessionRequired, event.maxSessionRequired) && Within(day, event.minDaysRequired, event.maxDaysRequired)
        && Within(villageDay, event.minGameDaysRequired, event.maxGameDaysRequired)
        && Within(GameSave::SessionsToday(), isFirstDay ? event.minSessionsTodayRequired : INT32_MIN, event.maxSessionsTodayRequired);
}

bool TimeOfDayFits(const IslandEventDefinition& event)
{
    const auto time = static_cast<float>(MapEffectsController::DayTime());
    const bool isLate = time >= event.minTimeOfGameDay, isEarly = time <= event.maxTimeOfGameDay;
    // When the start lies after the end, the span runs over midnight and one half is enough: from
    // 20 to 5 admits 21 and 3 but not 12. From 6 to 18 needs both halves and admits 12.
    return event.minTimeOfGameDay <= event.maxTimeOfGameDay ? isLate && isEarly : isLate || isEarly;
}

bool IsFireBurning()
{
    // No such object, or one that is not a fire pit, counts as a fire that is out.
    const FirePit* fire = dynamic_cast<FirePit*>(Island::GetInteractiveObjectFromId("firepit"));
    return fire && fire->GetStarted();
}

bool WaitsForSquirrel()
{
    // The squirrel must be on the island and not yet be among the acquired items.
    return IslandExtension::GetTargetType<FlyingSquirrel>("flyingsquirrel1") && !GameSave::IsServerInventoryItemAcquired("FlyingSquirrel1");
}

// Old enough for children, also if ill.
bool IsGrown(const Villager* villager, VillagerGender gender)
{
    // Health above 0 means alive, however ill. Age counts from the year itself: whoever has just
    // reached ageCanBreed is grown.
    return HealthOf(villager) > 0 && GenderOf(villager) == gender && AgeOf(villager) >= GameSettings::ageCanBreed;
}

// Grown women who are not yet too old for a child, also those who wait for one.
int CountMothers(VillagerManager& roster)
{
    return static_cast<int>(std::ranges::count_if(roster.villagers, [](const Ref<Villager>& one) {
        return IsGrown(one.Get(), VillagerGender::female) && AgeOf(one.Get()) < GameSettings::ageElderly;
    }));
}

// Too few to go on: one illness, and there is no couple left.
bool IsDwindling(VillagerManager& roster)
{
    constexpr int fewPeople = 5;
    const bool hasFather = std::ranges::any_of(roster.villagers, [](const Ref<Villager>& one) { return IsGrown(one.Get(), VillagerGender::male); });
    // Any one of the three is enough. Six people with two mothers and a grown man are not
    // dwindling; with one mother they are, and so are four people whoever they are. Exactly five
    // are not too few.
    return CountMothers(roster) < 2 || !hasFather || roster.VillagersCount() < fewPeople;
}

// Whoever has just founded a village of men knows it already.
bool IsSettled() { return GameSave::VillageAge() >= TimeSpan::FromHours(1); }

// Game years that pass in one real day, rounded down: if a year took 7200 seconds, 86400 / 7200
// would give 12. "lastMothers" looks that far ahead: there are mothers now, but none by this time
// tomorrow.
int YearsInADay() { return static_cast<int>(TimeSpan::FromDays(1).TotalSeconds() / GameSettings::gameYearToRealSeconds); }

// The word in the sheet, and whether the village is like that.
constexpr struct
{
    std::string_view word;
    // A plain function pointer, so the rows' lambdas may capture nothing; all they know comes from
    // the roster. "fewMothers" and "noChildrenAnyMore" can't hold together, since they ask
    // MayHaveChildren for opposite answers.
    bool (*holds)(VillagerManager& roster);
} requirements[] = {
    {"nursingMom", [](VillagerManager& roster) { return roster.GetRandomNursingVillager() != nullptr; }},
    {"firePitOn", [](VillagerManager&) { return IsFireBurning(); }},
    {"noSquirrel", [](VillagerManager&) { return WaitsForSquirrel(); }},
    {"fewMothers", [](VillagerManager& roster) { return IsDwindling(roster) && roster.MayHaveChildren(); }},
    {"lastMothers", [](VillagerManager& roster) { return roster.MothersInYears(0) > 0 && roster.MothersInYears(YearsInADay()) == 0; }},
    {"noChildrenAnyMore", [](VillagerManager& roster) { return !roster.MayHaveChildren() && IsSettled(); }},
};

// The variable exists for its initializer, which registers the check when the program starts. The
// check matters because IsRequirementMet takes an unknown word as met, so a misspelt one would
// otherwise just lift the condition.
[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    const LoadedDefinitions loaded;
    for (const auto& event : DataStorage::IslandEvents())
        if (!event->requirement.empty() && std::ranges::none_of(requirements, [&event](const auto& one) { return one.word == event->requirement; }))
            ContentCheck::Fault("islandevents", event->id, fmt::format("nobody knows the requirement \"{}\"", event->requirement));
});

bool IsRequirementMet(const std::string& requirement)
{
    const auto row = std::ranges::find(requirements, requirement, [](const auto& one) { return one.word; });
    // No row means no condition, which is how an empty requirement passes. A known word needs a
    // roster to ask and is not met without one.
    return row == std::end(requirements) || (VillagerManager::Exists() && row->holds(*VillagerManager::Instance()));
}

using Actions = std::vector<std::shared_ptr<IslandActionDefinition>>;

// Nothing is offered that the village can't take.
bool CanTake(const IslandActionDefinition& action)
{
    constexpr std::string_view research = "research_";
    // A relative step in research needs a level to go to: with 5 technologies defined, level 4
    // passes and level 5 is refused. An absolute reward skips this question, and an identifier
    // that names no skill goes on to the next one.
    if (action.id.starts_with(research) && !action.absolute)
    {
        const SkillType skill = EnumConvert::ToSkillType(action.id.substr(research.size()));
        if (skill != SkillType::none && GameSave::GetResearchState(skill) >= static_cast<int>(DataStorage::Technologies().Get(skill).size()))
            return false;
    }
    // Only a reward with a deeplink counts as bringing people; the words in the identifier are not
    // enough.
    const bool bringsPeople = action.deeplink && (action.id.find("baby") != std::string::npos || action.id.find("villager") != std::string::npos);
    // The fraction is cut off and at least one place is needed: 2.7 asks for 2, and 0 asks for 1.
    const int places = std::max(1, static_cast<int>(action.max));
    return !bringsPeople || !VillagerManager::Exists() || VillagerManager::Instance()->RoomForVillagers() >= places;
}

bool CanTakeAll(const Actions& actions)
{
    // An empty list can always be taken.
    return std::all_of(actions.begin(), actions.end(), [](const auto& action) { return CanTake(*action); });
}
}

bool IslandEventDefinition::ConditionsMet() const
{
    // Neither chance below helps an event that is switched off or belongs to another village.
    if (!available || villageId != VillageInPlay::prefix)
        return false;
    // Flags, dates and time of day can be overruled by a draw of its own, and that draw alone then
    // decides. The requirement and the results are asked only when all three fit.
    if (!FlagsFit(*this) || !DatesFit(*this) || !TimeOfDayFits(*this))
        return Percent() < chanceOfHappeningReguardless;
    // The number is drawn last, and only for an event that is possible.
    return IsStillPossible() && Percent() <= chanceOfHappening;
}

// Draws nothing and leaves out flags, dates and time of day, so it can be asked again without
// chance changing the answer. Option A holds several lists of results and each must be acceptable;
// option B is a single list.
bool IslandEventDefinition::IsStillPossible() const
{
    return available && villageId == VillageInPlay::prefix && IsRequirementMet(requirement) && CanTakeAll(optionBResults)
        && std::all_of(optionAResults.begin(), optionAResults.end(), CanTakeAll);
}
