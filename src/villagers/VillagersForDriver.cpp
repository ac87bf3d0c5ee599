// Brings the people of a village as far as a driver's script wants them.
#include "data/DataStorage.h"
#include "data/GameSettings.h"
#include "data/StatDefinition.h"
#include "data/VillagerNames.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"
#include "engine/driver/Driver.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "liveops/GameSwrveBridge.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/VillagerNaming.h"
#include "screen/MenuController.h"
#include "screen/NewVillageHolders.h"
#include "screen/SummaryStatMenu.h"
#include "store/VillagerGifts.h"
#include "villagers/CharacterInfoMenu.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/CameraController.h"
#include "world/Island.h"

namespace
{
// Turns "0" into the scene name "villager:0". A number nobody has ends the step with a Failure, so
// callers get a reference and needn't check it.
Villager& VillagerNumber(std::string_view number)
{
    SceneObject* found = Driver::FindObject("villager:" + std::string(number));
    if (!found)
        throw Driver::Failure(fmt::format("there is no villager {}", number));
    return *found->Get<Villager>();
}

// Gives a list of its own, so a caller may kill or change people while going through it without
// disturbing a loop over the roster. The pointers own nobody and are meant for use at once.
// Without a roster the list is empty, which is no failure.
std::vector<Villager*> Everybody()
{
    std::vector<Villager*> people;
    if (const VillagerManager* roster = VillagerManager::Instance())
        for (const Ref<Villager>& villager : roster->villagers)
            if (villager && villager->IsAlive())
                people.push_back(villager.Get());
    return people;
}

// "9": so many graves, of people who differ.
void DigGraves(std::string_view count)
{
    constexpr const char* causes[] = {"old", "sickRandom", "starving", "workInjury", "Event_Whale"};
    const VillagerNames& names = DataStorage::VillagerNameCollection();
    // The names are picked with a remainder by the size of each list, so an empty list would mean
    // a division by zero.
    if (names.FemaleNames.empty() || names.MaleNames.empty() || names.LastNames.empty())
        throw Driver::Failure("there are no names yet");
    const VillageTime now = GameSystem::GetVillageDateTime();
    // A count that isn't a number is read as 0 and digs nothing.
    for (int i = 0; i < std::atoi(std::string(count).c_str()); ++i)
    {
        const size_t number = static_cast<size_t>(i);
        auto grave = std::make_shared<TombStoneSave>();
        grave->id = GameSave::GetFreeTombStoneID();
        grave->uniqueId = GameSave::GetFreeVillagerUniqueID();
        grave->gender = i % 2 ? VillagerGender::male : VillagerGender::female;
        const auto& firstNames = i % 2 ? names.MaleNames : names.FemaleNames;
        // Even graves are women's and odd ones men's, and both names follow the number of the
        // grave: the fourth, number 3, takes male name 3 and last name 3, counted round the length
        // of each list.
        grave->name = firstNames[number % firstNames.size()] + " " + names.LastNames[number % names.LastNames.size()];
        // The first three graves get 20, 29 and 38 in skills 0, 1 and 2; the skill starts over at
        // SkillType::max.
        grave->skills.Set(static_cast<SkillType>(i % static_cast<int>(SkillType::max)), 20 + i * 9);
        grave->skills.preferedSkill = SkillType::healing;
        // Each death lies a minute before the one of the previous grave, so no two share a date:
        // number 2 died 120 seconds ago.
        grave->deathDate = now.AddSeconds(-60.0 * i);
        // The birth is counted back from the death and not from now, which fixes the age at death:
        // number 0 died at 8 game years, number 3 at 8 + 21 = 29.
        grave->birthDate = grave->deathDate.AddSeconds(-static_cast<double>(GameSettings::gameYearToRealSeconds) * (8 + i * 7));
        grave->causeOfDeath = causes[number % std::size(causes)];
        grave->reincarnation = i % 3;
        GameSave::TombStones().SetObject(grave);
    }
}

// "MALE_25,FEMALE_20-30,9": who comes with the boat, without the player's being asked. Before the village is entered.
void ChooseFounders(std::string_view people)
{
    // Both settings are shared by the whole program and stay until something sets them again. The
    // founding script below runs this step just before it taps Play.
    GameSwrveBridge::islandGenericRes.autoPickVillagers = true;
    GameSwrveBridge::islandGenericRes.startVillagers = people;
}

// "7": founds a new village with so many, of both sexes and all ages.
void SettlePeople(std::string_view count)
{
    constexpr int ages[] = {24, 21, 34, 29, 6, 52, 17, 19, 3, 41};
    // Asked before anything is saved, so a missing roster leaves no half-made settlers behind.
    VillagerManager* roster = VillagerManager::Instance();
    if (!roster)
        throw Driver::Failure("there is no village yet");
    for (int i = 0; i < std::atoi(std::string(count).c_str()); ++i)
    {
        const auto gender = i % 2 ? VillagerGender::female : VillagerGender::male;
        const std::string name = VillagerNaming::Draw(gender, VillagerNaming::DrawFamily());
        // Skills repeat after seven settlers and ages after ten: number 4 is a child of 6, number
        // 7 has skill 0 again and is 19. Settlers with an even number are male.
        GameSave::Villagers().SetObject(VillagerSave::Newborn(name, static_cast<SkillType>(i % 7), 30, gender, static_cast<float>(ages[i % 10])));
    }
    for (const char* flag : {"Intro", "VillageCreated", "TutorialDisable"})
        GameSave::TriggerOnce(flag);
    MenuController::Hide();
    // Comes last, when the records and the flags of a founded village are already in the save.
    roster->SetupVillagers(GameSave::IsNewVillage(), false);
}

// "FEMALE_25": who stands in the new village's popup becomes somebody like that.
void ChangeCandidate(std::string_view text)
{
    const NewVillageCharacterHolder* popup = FindFirst<NewVillageCharacterHolder>();
    // A missing popup and a popup without a villager both end as null, and so in the same Failure.
    const Villager* candidate = popup ? popup->GetHolder()->GetInChildren<Villager>() : nullptr;
    if (!candidate)
        throw Driver::Failure("nobody is on show");
    VillagerSave& record = *candidate->GetStatus();
    // Whatever doesn't start with FEMALE counts as male.
    record.gender = text.starts_with("FEMALE") ? VillagerGender::female : VillagerGender::male;
    // The number starts behind the underscore: in "FEMALE_25" that is position 7. Without an
    // underscore find gives npos, and npos + 1 wraps round to 0, so a bare "30" is read as the age
    // of a man.
    const int age = std::atoi(std::string(text.substr(text.find('_') + 1)).c_str());
    // Counts back from the moment the record was last processed and not from the present, so the
    // age is right as of that moment.
    record.birthDay = record.lastProcessed.AddSeconds(-static_cast<double>(GameSettings::gameYearToRealSeconds) * age);
}

// The reason becomes the cause of death of everybody alive; the dead keep theirs, since Everybody
// leaves them out.
void KillEverybody(std::string_view reason)
{
    for (Villager* villager : Everybody())
    {
        villager->SetDead(std::string(reason));
        villager->SetHealth(0);
    }
}

// "3": so many more come with a boat.
void BringNewcomers(std::string_view count)
{
    Rewards::Bonus gift;
    gift.amount = std::atoi(std::string(count).c_str());
    VillagerGifts newcomers;
    newcomers.Add("villagers", gift);
    newcomers.Deliver();
}

// "0": the panel about villager:0.
void ShowPanel(std::string_view number)
{
    CharacterInfoMenu::ShowInfoMenu(&VillagerNumber(number));
}

// "3": the summary of so many days on which much has happened.
void ShowSummary(std::string_view days)
{
    // Read as a fraction, so "0.5" is half a day.
    GameSave::SetSummaryStat({"Stat_DaysPassed", static_cast<float>(std::atof(std::string(days).c_str())), false});
    constexpr const char* stats[] = {"Stat_FoodConsumed", "Stat_FoodGain", "Stat_TP", "Stat_VillagerImproved", "Stat_VillagerSick", "Stat_VillagerBorn", "Stat_VillagerDied"};
    // The divisor grows as 1, 2, 5, 10, 17, 26, 37, which gives seven different figures from 1234
    // and 617 down to about 33, long and short ones side by side.
    for (size_t i = 0; i < std::size(stats); ++i)
        GameSave::SetSummaryStat({stats[i], 1234.0f / static_cast<float>(i * i + 1)});
    for (const char* found : {"LS", "FD", "rope_resource", "strawberries_resource"})
        GameSave::AddLemurSummaryStat(found, 12);
    // Asked for last, when all the figures it is to show have been set.
    SummaryStatMenu::RequestStats();
}

// "0 researchtable": villager:0 stands beside the object, and the view is there.
void StandBeside(std::string_view words)
{
    const auto [number, name] = Driver::TakeWord(words);
    const InteractiveObject* target = Island::GetTarget(std::string(name));
    // What the island knows by that name comes first; only then is the whole scene searched, so
    // things that aren't interactive can be named too.
    const SceneObject* object = target ? &target->Object() : Driver::FindObject(name);
    if (!object)
        throw Driver::Failure("there is no such object");
    Villager& villager = VillagerNumber(number);
    villager.ForgetPlans();
    // Two don't stand in the same place.
    constexpr float apart = 50;
    // The id spreads people over four places 50 apart: villager 6 has remainder 2 and stands 110 +
    // 100 = 210 to the right of the object and 60 off in y.
    Vector3 step{apart, 0, 0}, place = object->Position() + Vector3{110 + apart * static_cast<float>(villager.GetStatus()->id % 4), -60, 0};
    // At the eastern shore no view reaches further out, so they stand inland.
    if (place.x + apart > CameraController::GetWorldBounds().Right())
    {
        // Mirrors the place at the object: with the object at 1000, 1210 becomes 790. The step
        // turns round as well, or the search below would lead back towards the shore.
        place.x = 2 * object->Position().x - place.x;
        step.x = -apart;
    }
    const std::vector<Villager*> people = Everybody();
    // Moves on by 50 until nobody is nearer than 25. The villager itself is left out, as its
    // present position would otherwise count as taken.
    while (std::ranges::any_of(people, [&](Villager* one) { return one != &villager && Distance(one->Object().Position(), place) < apart / 2; }))
        place += step;
    villager.SetPosition(place);
    // The position was set directly and not reached by walking, so the current node has to be
    // brought up to date afterwards.
    villager.UpdateCurrentNode();
    EventManager::Game::OnVillagerSelected(&villager); // the view follows who is selected
    // Follows the selection on purpose: the view is to be on the object, not on the villager
    // beside it.
    CameraController::SetPosition(object->Position());
}

// "0 research 90": of the first of the roster.
void Teach(std::string_view words)
{
    std::istringstream text{std::string(words)};
    std::string number, skill;
    int value = 0;
    // Words that are missing leave their variables as they were, so "0 research" sets the skill to
    // 0.
    text >> number >> skill >> value;
    VillagerNumber(number).SetSkill(skill, value);
}

// "0 disease true", "all autoBreed true": any member of its record.
void ChangeRecord(std::string_view words)
{
    std::istringstream text{std::string(words)};
    std::string number, member, value;
    text >> number >> member >> value;
    // "all" in an empty village does nothing, while a number nobody has fails in VillagerNumber.
    for (Villager* villager : number == "all" ? Everybody() : std::vector{&VillagerNumber(number)})
    {
        Driver::SetMember(VillagerSave::Fields(), villager->GetStatus().get(), member, value, GameSystem::GetVillageDateTime().date);
        // Any member may have changed, so skeleton, scale and sickness are all set anew, and then
        // the record is saved.
        villager->SetupSkeleton(false);
        villager->SetScale();
        villager->SetSickness();
        villager->Save();
    }
    // Once is enough for the whole village, after the last record has changed.
    if (VillagerManager* roster = VillagerManager::Instance())
        roster->SicknessChanged();
}

// "0 coconuts": into its hands.
void Load(std::string_view words)
{
    const auto [number, item] = Driver::TakeWord(words);
    VillagerNumber(number).SetCarrying(std::string(item), false);
}

void MakeSick(std::string_view number) { VillagerNumber(number).SetSick(true); }
void LetDie(std::string_view number) { VillagerNumber(number).SetDead("old"); }

// "0 beachstroll": the first of the roster takes up that plan.
void BeginPlan(std::string_view words)
{
    const auto [number, plan] = Driver::TakeWord(words);
    // The name is checked before the villager is looked up, so an unknown plan fails without
    // touching anybody.
    if (!DataStorage::GetIdlePlan(std::string(plan)))
        throw Driver::Failure("there is no such plan");
    VillagerNumber(number).SetIdlePlan(std::string(plan), true);
}

// As a player would who reads the first questions and wants no lessons.
constexpr std::string_view founding = R"(start fresh
until alert gdpr 20
wait 1
press 1
until screen MENU 60
wait 1
given people %
tap Play
until alert help 60
wait 1
press 1
wait 1
)";

// Runs while the program's statics are set up, and nobody reads the result. The chain goes on only
// while each registration returns true. The line "given people %" of the founding script reaches
// ChooseFounders through the entry "people".
[[maybe_unused]] const bool registered = Driver::Phrase("found", founding)
    && Driver::Given("beside", StandBeside)
    && Driver::Given("skill", Teach)
    && Driver::Given("sick", MakeSick)
    && Driver::Given("death", LetDie)
    && Driver::Given("graves", DigGraves)
    && Driver::Given("dead", KillEverybody)
    && Driver::Given("load", Load)
    && Driver::Given("record", ChangeRecord)
    && Driver::Given("panel", ShowPanel)
    && Driver::Given("settlers", SettlePeople)
    && Driver::Given("people", ChooseFounders)
    && Driver::Given("newcomers", BringNewcomers)
    && Driver::Given("candidate", ChangeCandidate)
    && Driver::Given("plan", BeginPlan)
    && Driver::Given("summary", ShowSummary)
    && Driver::Given("menu", [](std::string_view name) { MenuController::Show(std::string(name)); });
}
