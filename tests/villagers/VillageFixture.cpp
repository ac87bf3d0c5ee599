/*
 * Builds the people and plans that the village tests work with. SetUp creates the roster, which
 * Join needs to turn a record into a villager, and AddPlan stores parsed JSON where SetIdlePlan
 * can look it up by id. Work then moves the frame loop and the villager's plan forward together.
 */
#include "villagers/VillageFixture.h"

#include "data/VillagerPlan.h"
#include "engine/data/Field.h"
#include "liveops/GameSwrveBridge.h"
#include "villagers/Villager.h"

void VillageFixture::SetUp()
{
    OpenVillage::SetUp();
    // This is static and would carry over from one test to the next.
    GameSwrveBridge::villagerDeathRes = {};
    roster = &SceneObject::Create("Roster").Add<VillagerManager>();
}

Villager& VillageFixture::Join(int gender, float age, const std::function<void(VillagerSave&)>& change)
{
    auto record = std::make_shared<VillagerSave>();
    record->gender = static_cast<VillagerGender>(gender);
    record->lastProcessed = GameSystem::GetVillageDateTime();
    // The age is expressed as a birthday: 25 game years, in real seconds, before now. With
    // lastProcessed at now, nobody has any time to catch up on.
    record->birthDay = record->lastProcessed.AddSeconds(-static_cast<double>(age) * GameSettings::gameYearToRealSeconds);
    record->name = gender == female ? "Ana Reef" : "Bo Reef";
    record->autoBreed = true;
    if (change)
        change(*record);
    Villager* villager = roster->CreateVillager(record, false);
    // Draws scripted before the call don't survive it, so a test has to write its script after the
    // last Join.
    Random::ClearScript();
    return *villager;
}

void VillageFixture::AddPlan(const std::string& id, const std::string& json)
{
    auto plan = std::make_shared<VillagerPlan>();
    ReadFields(VillagerPlan::Fields(), Json::Parse(json), plan.get());
    plan->id = id;
    DataStorage::IdlePlans().push_back(plan);
}

void VillageFixture::Work(Villager& villager, double seconds, double frame)
{
    // Half a frame is taken off so that rounding errors in the sum can't add a frame: three
    // seconds at 0.5 are six frames.
    for (double passed = 0; passed < seconds - frame / 2; passed += frame)
    {
        Loop::Frame(frame);
        villager.DoPlanLoop();
    }
}

bool VillageFixture::Carry(Villager& villager, const std::string& thing, InteractiveObject& from) { return villager.Carry(thing, &from); }
std::string VillageFixture::PlanOf(const Villager& villager) { return villager.Plans().empty() ? "" : villager.Plans().front()->Id(); }
