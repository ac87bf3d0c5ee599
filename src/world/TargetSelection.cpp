/*
 * Turns a designer's text into a list of villagers and objects. Read takes the clauses from left
 * to right and tries each as a group of villagers, then as a keyword, then as the name of an
 * object. What they find goes through Take, where a pending BUT turns adding into removing. The
 * result, the subject and the pending marks outlive a clause, so the order of clauses matters, and
 * a second Read goes on where the first ended. IsWord checks a clause against the same tables
 * without selecting anything.
 */
#include "world/TargetSelection.h"

#include "data/GameSettings.h"
#include "data/SkillSet.h"
#include "engine/core/SceneObject.h"
#include "engine/text/PlainText.h"
#include "foundation/RandomController.h"
#include "foundation/RandomExtensions.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "villagers/VillagerSelectionAndReportController.h"
#include "world/InteractiveObject.h"
#include "world/Island.h"

namespace
{
using Objects = std::vector<InteractiveObject*>;

// The observer has no record: nothing happens to it, and no text names it.
bool IsObserver(const Villager& villager) { return !villager.GetStatus(); }

// Empty slots and the observer are passed over, so a test may rely on a villager with a record.
// The result keeps the roster's order and is empty while there is no roster.
template <class Test>
Objects VillagersWho(Test fit)
{
    Objects found;
    if (VillagerManager* roster = VillagerManager::Instance())
        for (const Ref<Villager>& villager : roster->villagers)
            if (villager && !IsObserver(*villager) && fit(*villager))
                found.push_back(villager.Get());
    return found;
}

bool Lives(const Villager& villager) { return villager.IsAlive(); }

// ---- Groups, by the first word of a clause

struct State
{
    std::string_view word;
    bool (*holds)(const Villager& villager);
};
// HEALTHY asks for no sickness and nothing else; it doesn't test for life as ALIVE does.
constexpr State states[] = {
    {"DEAD", [](const Villager& v) { return v.IsDead(); }},
    {"ALIVE", Lives},
    {"SICK", [](const Villager& v) { return v.IsSick(); }},
    {"HEALTHY", [](const Villager& v) { return !v.IsSick(); }},
};

// Serves as an open upper end, for ELDER and for a group widened by &UP.
constexpr float anyAge = 2000;
struct AgeGroup
{
    std::string_view word;
    float from, to; // game years
};
// Made anew each time, since the designers' sheet sets the ages.
std::vector<AgeGroup> AgeGroups()
{
    using S = GameSettings;
    // The comparison in ReadGroup includes both ends, so a group has to stop just short of the
    // next one's first age: for an age of 14 it ends at 13.99.
    const auto before = [](int age) { return static_cast<float>(age) - 0.01f; };
    const auto from = [](int age) { return static_cast<float>(age); };
    return {
        {"BABY", 0, before(S::ageBaby)},
        {"KID", from(S::ageBaby), before(S::ageCanBreed)},
        {"ADULT", from(S::ageAdult), before(S::ageElderly)},
        {"BREEDABLE", from(S::ageCanBreed), before(S::ageElderly)},
        {"ELDER", from(S::ageElderly), anyAge},
    };
}

constexpr std::string_view skillLevels[] = {"UNTRAINED", "TRAINEE", "ADEPT", "MASTER"};

// IsWord accepts these from the third part on. A word added here has no effect until Modifiers
// reads it too.
constexpr std::string_view modifierWords[] = {"ALL", "&UP", "&LO", "ADULT", "MALE", "FEMALE", "ALIVE", "DEAD"};
struct Modifiers
{
    bool all = false, up = false, low = false, adult = false, alive = false, dead = false;
    // -1 accepts either; MALE sets 0 and FEMALE 1, to be compared with Gender().
    int gender = -1;

    explicit Modifiers(const std::vector<std::string>& parts)
    {
        // The second part belongs to the group.
        for (size_t i = 2; i < parts.size(); ++i)
        {
            const std::string& word = parts[i];
            all |= word == "ALL";
            up |= word == "&UP";
            low |= word == "&LO";
            adult |= word == "ADULT";
            if (word == "MALE" || word == "FEMALE")
                gender = word == "FEMALE";
            // The later of the two words wins. With neither, both the living and the dead pass, so
            // a clause that wants the living has to say ALIVE.
            if (word == "ALIVE" || word == "DEAD")
            {
                alive = word == "ALIVE";
                dead = !alive;
            }
        }
    }
    bool AllowsLife(const Villager& villager) const { return (!alive || villager.IsAlive()) && (!dead || villager.IsDead()); }
};
}

void TargetSelection::Read(std::string_view text)
{
    if (text.empty())
        return;
    for (const std::string& clause : SplitText(text, ';'))
    {
        // The first part alone decides whether a clause is a group. RANDOM-VILLAGER is none and
        // goes on to the keywords, while an object whose name begins with a group word and a dash
        // can't be reached by that name.
        if (ReadGroup(SplitText(clause, '-')))
            continue;
        ReadKeyword(clause);
        // SUBJECT after a selection marks its last entry at once, as in ADULT-ANY-FEMALE;SUBJECT.
        if (m_subjectPending && !m_result.empty())
        {
            m_subject = m_result.back();
            m_subjectPending = false;
        }
        // Looks at the last entry alone. If that is no villager, the cast gives null, and null is
        // passed on.
        if (clause == "SELECT" && !m_result.empty())
            VillagerSelectionAndReportController::SetSelectedVillager(dynamic_cast<Villager*>(m_result.back()));
    }
}

struct TargetSelection::Keyword
{
    std::string_view word;
    void (*read)(TargetSelection& selection);
};

// The lambdas stand inside a member function, which lets them use the private members. Words are
// compared whole, so RANDOM can't catch RANDOM-VILLAGER and the order of rows doesn't matter.
std::span<const TargetSelection::Keyword> TargetSelection::Keywords()
{
    static constexpr Keyword keywords[] = {
        {"VILLAGER", [](TargetSelection& s) { s.Take(s.m_acting); }},
        {"SELECTED", [](TargetSelection& s) { s.Take(VillagerSelectionAndReportController::SelectedVillager()); }},
        {"RANDOM-VILLAGER", [](TargetSelection& s) { s.TakeRandomVillager(); }},
        {"RANDOM", [](TargetSelection& s) { s.TakeRandomObject(); }},
        {"ALL-VILLAGERS", [](TargetSelection& s) { s.TakeAll(VillagersWho(Lives)); }},
        {"ALL", [](TargetSelection& s) { s.TakeEverything(); }},
        {"HALF-VILLAGERS", [](TargetSelection& s) { s.TakeHalfOfTheVillage(); }},
        {"AND", [](TargetSelection& s) { s.m_excluding = false; }},
        {"BUT", [](TargetSelection& s) { s.m_excluding = true; }},
        {"SUBJECT", [](TargetSelection& s) { s.m_subjectPending = true; }},
        {"SELECT", [](TargetSelection&) {}}, // done when all else is read
    };
    return keywords;
}

bool TargetSelection::IsWord(std::string_view clause)
{
    if (std::ranges::find(Keywords(), clause, &Keyword::word) != Keywords().end())
        return true;
    const std::vector<std::string> parts = SplitText(clause, '-');
    const std::string& group = parts[0];
    const bool isLevel = std::ranges::find(skillLevels, group) != std::end(skillLevels);
    const bool isGroup = isLevel || std::ranges::find(states, group, &State::word) != std::end(states) || std::ranges::count(AgeGroups(), group, &AgeGroup::word) > 0;
    const std::string second = parts.size() > 1 ? parts[1] : "ANY";
    // A skill may follow a skill level but no other group: TRAINEE-healing passes if healing is a
    // SkillType, ADULT-healing doesn't.
    const bool fitsGroup = second == "ANY" || (isLevel && EnumFromName<SkillType>(ToLower(second)));
    // The start is capped at the number of parts, since a clause of one part has no third to begin
    // at.
    return isGroup && fitsGroup && std::all_of(parts.begin() + std::min<std::ptrdiff_t>(std::ssize(parts), 2), parts.end(), [](const std::string& part) {
        return std::ranges::find(modifierWords, part) != std::end(modifierWords);
    });
}

// False means that the first part names no group, and the clause goes on to ReadKeyword. A group
// that fits nobody still counts as read.
bool TargetSelection::ReadGroup(const std::vector<std::string>& parts)
{
    const std::string& group = parts[0];
    for (const State& state : states)
        if (state.word == group)
        {
            // Modifiers aren't consulted for a state: DEAD-ANY-ALL takes one of the dead, too.
            TakeOneOf(VillagersWho(state.holds));
            return true;
        }

    Objects candidates;
    const Modifiers modifiers(parts);
    const std::vector<AgeGroup> ages = AgeGroups();
    if (const auto age = std::find_if(ages.begin(), ages.end(), [&](const AgeGroup& row) { return row.word == group; }); age != ages.end())
    {
        // &LO opens an age group down to ageBaby, not to birth, so ADULT-ANY-&LO takes in children
        // but no babies.
        const float from = modifiers.low ? static_cast<float>(GameSettings::ageBaby) : age->from;
        const float to = modifiers.up ? anyAge : age->to;
        candidates = VillagersWho([&](const Villager& villager) {
            const float years = villager.PreciseAge();
            return years >= from && years <= to && (modifiers.gender < 0 || villager.Gender() == modifiers.gender) && modifiers.AllowsLife(villager);
        });
    }
    else if (std::find(std::begin(skillLevels), std::end(skillLevels), group) != std::end(skillLevels))
    {
        const std::string skill = parts.size() > 1 ? ToLower(parts[1]) : "";
        int from = 0;
        int to = 100;
        // The level's range comes back in from and to. &LO and &UP then open one end: TRAINEE with
        // &UP runs from its own lower bound to 100.
        SkillSet::GetLevelRange(group, from, to);
        from = modifiers.low ? 0 : from;
        to = modifiers.up ? 100 : to;
        if (parts.size() > 1)
            candidates = VillagersWho([&](const Villager& villager) {
                const int value = villager.GetSkill(skill);
                // ADULT narrows a skill level but is ignored by the age groups; with MALE and
                // FEMALE it is the other way round.
                return value >= from && value <= to && (!modifiers.adult || villager.IsAdult()) && modifiers.AllowsLife(villager);
            });
    }
    else
        return false;
    if (modifiers.all)
        TakeAll(candidates);
    else
        TakeOneOf(candidates);
    return true;
}

void TargetSelection::ReadKeyword(const std::string& word)
{
    const auto keyword = std::ranges::find(Keywords(), word, &Keyword::word);
    if (keyword != Keywords().end())
        keyword->read(*this);
    else
        Take(Island::GetTarget(word));
}

// What is missing changes nothing: an exclusion then waits for the next selection.
void TargetSelection::Take(InteractiveObject* object)
{
    const auto* villager = dynamic_cast<const Villager*>(object);
    if (!object || (villager && IsObserver(*villager)))
        return;
    // Duplicates aren't prevented: what is selected twice stands twice, and one exclusion removes
    // the first of them.
    if (!m_excluding)
        m_result.push_back(object);
    else if (const auto found = std::find(m_result.begin(), m_result.end(), object); found != m_result.end())
        m_result.erase(found);
    // The exclusion is used up even if the object wasn't in the result.
    m_excluding = false;
}

void TargetSelection::TakeAll(const Objects& objects)
{
    const bool excluding = m_excluding;
    for (InteractiveObject* object : objects)
    {
        // Take clears the mark after an object, so it is set anew for the next. Otherwise BUT
        // would remove the first and add the rest.
        m_excluding = excluding;
        Take(object);
    }
    m_excluding = false;
}

void TargetSelection::TakeEverything()
{
    Objects all;
    for (const Ref<InteractiveObject>& object : Island::GetInteractiveObjects())
        if (object)
            all.push_back(object.Get());
    TakeAll(all);
}

void TargetSelection::TakeOneOf(const Objects& objects) { Take(RandomExtensions::GetRandom(objects)); }

void TargetSelection::TakeRandomVillager()
{
    // Adding draws from the living of the roster. After BUT the draw is among the villagers
    // already selected, so it can't be wasted on somebody outside the result.
    if (!m_excluding)
    {
        VillagerManager* roster = VillagerManager::Instance();
        Take(roster ? roster->GetRandomAliveVillager() : nullptr);
        return;
    }
    Objects villagers;
    std::copy_if(m_result.begin(), m_result.end(), std::back_inserter(villagers), [](const InteractiveObject* object) { return object->ObjectType() == "Villager"; });
    TakeOneOf(villagers);
    // Ends the exclusion even when no villager was there to remove.
    m_excluding = false;
}

void TargetSelection::TakeRandomObject()
{
    if (!m_excluding)
    {
        Take(Island::GetRandomTarget());
        return;
    }
    // The upper bound comes first and isn't reached itself, so the index stays within the list.
    if (!m_result.empty())
        m_result.erase(m_result.begin() + RandomController::GetInt(static_cast<int>(m_result.size()), 0));
    m_excluding = false;
}

// The count includes the dead and what was selected before; at least one villager joins.
void TargetSelection::TakeHalfOfTheVillage()
{
    const size_t half = VillagersWho([](const Villager&) { return true; }).size() / 2;
    // BUT has no effect on this keyword: the half is added regardless.
    m_excluding = false;
    for (InteractiveObject* villager : VillagersWho(Lives))
    {
        Take(villager);
        // With nine villagers half is four; if two entries are there already, two more join, in
        // roster order. If too few are alive, the loop ends with all of them taken.
        if (m_result.size() >= half)
            return;
    }
}
