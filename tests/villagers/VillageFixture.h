#pragma once
#include "engine/data/Field.h"
#include "liveops/GameSwrveBridge.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/OpenVillage.h"

// An open village with a roster: people and plans as a test asks for them, time in steps, scripted draws.
class VillageFixture : public OpenVillage
{
protected:
    static constexpr int male = 0, female = 1;

    void SetUp() override
    {
        OpenVillage::SetUp();
        GameSwrveBridge::villagerDeathRes = {};
        roster = &SceneObject::Create("Roster").Add<VillagerManager>();
    }

    // Somebody grown and healthy, whom the test may change first.
    Villager& Join(int gender, float age = 25, const std::function<void(VillagerSave&)>& change = {})
    {
        auto record = std::make_shared<VillagerSave>();
        record->gender = static_cast<VillagerGender>(gender);
        record->lastProcessed = GameSystem::GetVillageDateTime();
        record->birthDay = record->lastProcessed.AddSeconds(-static_cast<double>(age) * GameSettings::gameYearToRealSeconds);
        record->name = gender == female ? "Ana Reef" : "Bo Reef";
        record->autoBreed = true;
        if (change)
            change(*record);
        Villager* villager = roster->CreateVillager(record, false);
        Random::ClearScript();
        return *villager;
    }

    // As the designers write it: {"steps":[{"action":"work","timer":5}]}
    static void AddPlan(const std::string& id, const std::string& json)
    {
        auto plan = std::make_shared<VillagerPlan>();
        ReadFields(VillagerPlan::Fields(), Json::Parse(json), plan.get());
        plan->id = id;
        DataStorage::IdlePlans().push_back(plan);
    }

    // Lets the villager carry out its plan, without anything else happening.
    static void Work(Villager& villager, double seconds, double frame = 0.5)
    {
        for (double passed = 0; passed < seconds - frame / 2; passed += frame)
        {
            Loop::Frame(frame);
            villager.DoPlanLoop();
        }
    }

    static std::string PlanOf(const Villager& villager) { return villager.Plans().empty() ? "" : villager.Plans().front()->Id(); }

    VillagerManager* roster = nullptr;
};
