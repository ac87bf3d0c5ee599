// What the driver can ask of villagers: "villager:0" is the first of the roster, "villager:woman" the youngest
// woman who could have a child, "villager:man" likewise, "villager:sick" the first who is ill, "villager:chief", "villager:child" the
// youngest who may help, "villager:research" the healthy grown-up who is best at it.
#include "data/EnumConvert.h"
#include "data/GameSettings.h"
#include "data/SkillSet.h"
#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/driver/Driver.h"
#include "engine/driver/DriverTargets.h"
#include "engine/input/BoxCollider.h"
#include "foundation/Utils.h"
#include "persistence/VillagerSave.h"
#include "villagers/ActivePlan.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "villagers/VillagerSelectionAndReportController.h"

#include <charconv>

namespace
{
// Keeps whoever is younger than the youngest so far; of two equally old the earlier in the roster
// stays, and without a match the result is null. It doesn't test for a manager, so the caller
// must, as WhichVillager does for each of these searches.
Villager* YoungestParent(int gender)
{
    Villager* youngest = nullptr;
    for (const Ref<Villager>& one : VillagerManager::Instance()->villagers)
        if (one && one->IsAlive() && one->Gender() == gender && !one->IsSick() && !one->IsPregnant() && one->Age() >= GameSettings::ageCanBreed
            && (!youngest || one->PreciseAge() < youngest->PreciseAge()))
            youngest = one.Get();
    return youngest;
}

// The test is a member function passed by pointer, and the first living match in roster order
// wins.
Villager* FirstWho(bool (Villager::*is)() const)
{
    for (const Ref<Villager>& one : VillagerManager::Instance()->villagers)
        if (one && one->IsAlive() && (one.Get()->*is)())
            return one.Get();
    return nullptr;
}

Villager* YoungestHelper()
{
    constexpr int mayHelp = 5;
    Villager* youngest = nullptr;
    for (const Ref<Villager>& one : VillagerManager::Instance()->villagers)
        if (one && one->IsAlive() && one->Age() >= mayHelp && (!youngest || one->PreciseAge() < youngest->PreciseAge()))
            youngest = one.Get();
    return youngest;
}

bool HasFreeHands(const Villager& one) { return one.IsHealthy() && !one.IsSick() && one.GetCarryingBabies().empty(); }

// Unlike BestAt, which merely puts people with free hands first, this leaves out everybody else. A
// place that can't be found gives null, and testing it first in the loop keeps the measuring from
// using it.
Villager* NearestTo(std::string_view object)
{
    const SceneObject* place = Driver::FindObject(object);
    const auto way = [place](const Villager& one) { return Distance(Vector2(one.Object().Position()), Vector2(place->Position())); };
    Villager* nearest = nullptr;
    for (const Ref<Villager>& one : VillagerManager::Instance()->villagers)
        if (place && one && one->IsAlive() && one->Age() >= GameSettings::ageAdult && HasFreeHands(*one) && (!nearest || way(*one) < way(*nearest)))
            nearest = one.Get();
    return nearest;
}

// "research", or "research2" for the next best; "adult" for any; the healthy whose arms are free come first.
Villager* BestAt(std::string_view skill)
{
    // Counts from one: "research2" gives place 2 and the skill "research", later the entry at
    // index 1. Just the last character is read as the place. The word must not be empty, which
    // WhichVillager makes sure of.
    size_t place = 1;
    if (std::isdigit(static_cast<unsigned char>(skill.back())))
    {
        place = static_cast<size_t>(skill.back() - '0');
        skill.remove_suffix(1);
    }
    const bool isAny = skill == "adult";
    // Place 0 would reach before the start of the list below. An unknown skill ends here too,
    // before anybody is asked for its value.
    if (place == 0 || !(isAny || FindField(SkillSet::Fields(), skill)))
        return nullptr;
    std::vector<Villager*> people;
    for (const Ref<Villager>& one : VillagerManager::Instance()->villagers)
        if (one && one->IsAlive() && one->Age() >= GameSettings::ageAdult)
            people.push_back(one.Get());
    // Pairs compare by their first part, so free hands outweigh skill: somebody with skill 10 and
    // free hands comes before somebody with 90 and a baby in the arms. For "adult" the second part
    // is 0 throughout, and the stable sort keeps roster order within both groups.
    std::ranges::stable_sort(people, std::greater(), [skill, isAny](const Villager* one) {
        return std::pair(HasFreeHands(*one), isAny ? 0 : one->GetSkill(skill));
    });
    return place <= people.size() ? people[place - 1] : nullptr;
}

// The observer has no record and doesn't count.
Villager* WhichVillager(std::string_view digits)
{
    const VillagerManager* roster = VillagerManager::Instance();
    if (roster && (digits == "man" || digits == "woman"))
        return YoungestParent(digits == "man" ? 0 : 1);
    if (roster && digits == "invader")
        return roster->aggressiveVillagers.empty() ? nullptr : roster->aggressiveVillagers.front().Get();
    if (roster && digits == "sick")
        return FirstWho(&Villager::IsSick);
    if (roster && digits == "chief")
        return FirstWho(&Villager::IsChief);
    if (roster && digits == "child")
        return YoungestHelper();
    if (constexpr std::string_view near = "near:"; roster && digits.starts_with(near))
        return NearestTo(digits.substr(near.size()));
    // Takes whatever else begins with a letter, so a new word has to be tested above this line or
    // it would be looked up as a skill.
    if (roster && !digits.empty() && std::isalpha(static_cast<unsigned char>(digits.front())))
        return BestAt(digits);
    // Stays -1 when there are no digits or the number is too large for an int, and then nobody is
    // found.
    int number = -1;
    std::from_chars(digits.data(), digits.data() + digits.size(), number);
    // The count goes down only at entries that have a record, because that test comes first. With
    // "1" the first such entry lowers it to 0 and the second is returned. Being alive isn't asked,
    // so the dead with a record keep their number.
    if (roster && number >= 0)
        for (const Ref<Villager>& villager : roster->villagers)
            if (villager && villager->GetStatus() && number-- == 0)
                return villager.Get();
    return nullptr;
}

SceneObject* FindVillager(std::string_view name)
{
    constexpr std::string_view kind = "villager:";
    Villager* villager = name.starts_with(kind) ? WhichVillager(name.substr(kind.size())) : nullptr;
    return villager ? &villager->Object() : nullptr;
}

std::string YesNo(bool value) { return value ? "true" : "false"; }

struct Word
{
    std::string_view word;
    std::string (*answer)(const Villager& villager);
};

// These are tried before skills and members of the record, so a word here hides one of the same
// name there.
constexpr Word words[] = {
    {"name", [](const Villager& v) { return v.Name(); }},
    {"age", [](const Villager& v) { return std::to_string(v.Age()); }},
    {"position", [](const Villager& v) { return fmt::format("{:.0f},{:.0f}", v.Object().Position().x, v.Object().Position().y); }},
    {"plan", [](const Villager& v) { return v.Plans().empty() ? "none" : v.Plans().front()->Plan()->id; }},
    {"step", [](const Villager& v) { return v.CurrentStep() ? v.CurrentStep()->action : "none"; }},
    {"object", [](const Villager& v) { return v.GetCurrentObject() ? v.GetCurrentObject()->Identifier() : "none"; }},
    {"thought", [](const Villager& v) { return v.GetCurrentThought(); }},
    {"advice", [](const Villager& v) { return v.GetCurrentAdvice(); }},
    {"carrying", [](const Villager& v) { return v.IsCarryingObjects() ? fmt::format("{}", fmt::join(v.GetCarryingObjectIds(), ",")) : "none"; }},
    {"prefers", [](const Villager& v) { return EnumConvert::ToStringName(v.PreferedSkill()); }},
    {"dragged", [](const Villager& v) { return YesNo(v.BeingDragged()); }},
    {"swimming", [](const Villager& v) { return YesNo(v.IsSwimming()); }},
    {"hidden", [](const Villager& v) { return YesNo(v.IsHidden()); }},
};

// "0 plan": one of the words above, a skill's value, or a member of the record.
std::string AskVillager(std::string_view question)
{
    const auto [which, what] = Driver::TakeWord(question);
    const Villager* villager = WhichVillager(which);
    if (!villager)
        return "none";
    if (what.empty())
        return villager->Name();
    // Gathers the words passed over. Reaching the failure below means having passed them all, so
    // the list is complete there.
    std::string known;
    for (const Word& word : words)
    {
        if (word.word == what)
            return word.answer(*villager);
        known += std::string(word.word) + ", ";
    }
    if (FindField(SkillSet::Fields(), what))
        return std::to_string(villager->GetSkill(what));
    const Json record = WriteFields(VillagerSave::Fields(), villager->GetStatus().get());
    if (const Json* member = record.Find(what))
        return member->IsText() ? member->AsText() : member->Dump();
    // A misspelt question fails aloud, while a villager who isn't there answers "none".
    throw Driver::Failure(fmt::format("a villager has no \"{}\"; known are {}skills and the members of its record", what, known));
}

std::string CountLiving(std::string_view)
{
    const VillagerManager* roster = VillagerManager::Instance();
    return std::to_string(roster ? std::ranges::count_if(roster->villagers, [](const auto& one) { return one && one->IsAlive(); }) : 0);
}

// Who can have a child, or will one day: women and girls.
std::string CountMothers(std::string_view)
{
    const VillagerManager* roster = VillagerManager::Instance();
    return std::to_string(roster ? roster->MothersInYears(0) : 0);
}

// Where somebody is in life. Each time that a plan is taken up it is another one.
struct Moment
{
    // Compared by address. Holding it here keeps the old plan alive between two calls, so a new
    // one can't come to lie at the same address and pass for it.
    std::shared_ptr<ActivePlan> plan;
    GameTime stepBegan;
    Vector3 place;
    bool operator==(const Moment&) const = default;
};

// Compares with the previous call, so the first one finds nobody, and how much the answer says
// depends on the time that passes between two calls. Plan, start of the step and place must all be
// unchanged; somebody without a plan can count as well.
std::string FindStuck(std::string_view)
{
    static std::map<int, Moment> before;
    std::map<int, Moment> now;
    std::vector<std::string> stuck;
    if (const VillagerManager* roster = VillagerManager::Instance())
        for (const Ref<Villager>& villager : roster->villagers)
            if (villager && villager->IsAlive())
            {
                const auto& plans = villager->Plans();
                const int id = villager->GetStatus()->uniqueId;
                now[id] = {plans.empty() ? nullptr : plans.front(), villager->jobStepStartedAt, villager->Object().Position()};
                if (const auto last = before.find(id); last != before.end() && last->second == now[id])
                    stuck.push_back(fmt::format("{} ({})", villager->Name(), plans.empty() ? "no plan" : plans.front()->Id()));
            }
    // Replaces the whole of it, so whoever has died or gone is forgotten.
    before = std::move(now);
    return stuck.empty() ? "none" : fmt::format("{}", fmt::join(stuck, ", "));
}

// The verdict rests on who would get the villager at this place. Anything in the hand that isn't a
// dragged villager passes as OnTarget without a look.
DriverTargets::Drop DropAt(SceneObject& dragged, const SceneObject& target, Vector2 place)
{
    using enum DriverTargets::Drop;
    Villager* villager = dragged.Get<Villager>();
    if (!villager || !villager->BeingDragged())
        return OnTarget;
    const auto isPasserBy = [&](const SceneObject& one) { return &one != &dragged && &one != &target && one.Get<Villager>(); };
    const InteractiveObject* taker = villager->WhoGetsItAt(place);
    // Has to come before the next test, which would report a bystander as Elsewhere.
    if (taker && isPasserBy(taker->Object()))
        return OnPasserBy;
    if (!taker || &taker->Object() != &target)
        return Elsewhere;
    return std::ranges::any_of(BoxCollider::At(place, Layers::Mask("Default")), isPasserBy, &BoxCollider::Object) ? PastSomebody : OnTarget;
}
[[maybe_unused]] const bool toldToDriver = (DriverTargets::dropAt = DropAt) != nullptr;

// Chained with &&, so a registration that gives false would leave out those after it.
[[maybe_unused]] const bool registered = Driver::Find(FindVillager) && Driver::Answer("villager", AskVillager) && Driver::Answer("villagers", CountLiving)
    && Driver::Answer("said", [](std::string_view) { return VillagerSelectionAndReportController::Said(); })
    && Driver::Answer("mothers", CountMothers) && Driver::Answer("stuck", FindStuck);
}
