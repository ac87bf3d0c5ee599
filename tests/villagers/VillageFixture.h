#pragma once
#include "persistence/VillagerSave.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "villagers/VillagerManager.h"
#include "world/OpenVillage.h"

// An open village with a roster: people and plans as a test asks for them, time in steps, scripted draws.
// Whoever looks deeper into them includes Villager.h.
class VillageFixture : public OpenVillage
{
protected:
    static constexpr int male = 0, female = 1;

    void SetUp() override;

    // Somebody grown and healthy, whom the test may change first.
    Villager& Join(int gender, float age = 25, const std::function<void(VillagerSave&)>& change = {});

    // As the designers write it: {"steps":[{"action":"work","timer":5}]}
    static void AddPlan(const std::string& id, const std::string& json);

    // Lets the villager carry out its plan, without anything else happening.
    static void Work(Villager& villager, double seconds, double frame = 0.5);

    // False when there is none left.
    static bool Carry(Villager& villager, const std::string& thing, InteractiveObject& from);

    static std::string PlanOf(const Villager& villager);

    VillagerManager* roster = nullptr;
};
