/*
 * Gives tests a village in which things are carried from place to place and counted at both ends.
 * Arrange prepares it with driver commands, saves it and starts the game again from the saved
 * data. FindErrands reads idle plans and takings into Errand records, Begin and SendAll put
 * villagers into the carrying step of such plans, and Now tells what is left and wanted, so that a
 * test can compare counts before and after. The helpers work on the running game, so villagers and
 * objects have to be looked up again after a restart.
 */
#pragma once
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "engine/driver/Driver.h"
#include "foundation/RunningGame.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/SaveController.h"
#include "services/Services.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"
#include "world/IslandStates.h"
#include "world/Taking.h"

// What a plan takes from one object to another, or somebody out of the crafting hut to where it is of use.
struct Errand
{
    std::string plan, thing, from, to; // from nowhere: out of the hut
    int carry = 0, give = 0;           // the plan's steps

    friend void PrintTo(const Errand& errand, std::ostream* out) { *out << errand.plan << ": " << errand.thing << " from " << errand.from << " to " << errand.to; }
};

// Of the thing: how many are left where it comes from, and how many are wanted where it goes.
struct Count
{
    int left, wanted;
    bool operator==(const Count&) const = default;
    friend void PrintTo(const Count& count, std::ostream* out) { *out << count.left << " left, " << count.wanted << " wanted"; }
};

// Index of the first step that gives, or the number of steps if there is none.
inline int GivingStep(const VillagerPlan& plan)
{
    return static_cast<int>(std::ranges::find(plan.steps, "give", [](const auto& step) { return step->action; }) - plan.steps.begin());
}

// A carrying step with a thing opens an errand, and the next giving step closes it. The steps
// walk, carry, walk, give make carry 1 and give 3. An errand that no giving step follows keeps an
// empty destination.
inline std::vector<Errand> ErrandsOf(const VillagerPlan& plan, const InteractiveObject& source)
{
    std::vector<Errand> errands;
    for (size_t i = 0; i < plan.steps.size(); ++i)
    {
        const PlanSteps& step = *plan.steps[i];
        if (step.action == "carry" && !step.extra.empty())
            errands.push_back({plan.id, step.extra, step.intObject.empty() ? source.Identifier() : step.intObject, "", static_cast<int>(i)});
        else if (step.action == "give" && !errands.empty() && errands.back().to.empty())
            std::tie(errands.back().to, errands.back().give) = std::tuple(step.intObject, static_cast<int>(i));
    }
    return errands;
}

// A village in which things are carried about, in the whole game with its real backend.
class Errands : public RunningGame
{
protected:
    static void Enter()
    {
        ASSERT_TRUE(Until(IsInMenu));
        GameControlAccess::GotoVillage("");
        ASSERT_TRUE(Until(IsInVillage));
    }
    static bool IsInVillage() { return VillagerManager::IsReady() && !TransitionScreen::IsActive() && Island::GetTarget("foodhut"); }
    void Settle()
    {
        Wait(state.seconds);
        for (const auto& [object, thing] : Pairs(state.later))
            EXPECT_TRUE(Island::GetTarget(object)->HandleGive(nullptr, thing)) << object;
        // It comes and goes.
        if (InteractiveObject* mushroom = Island::GetTarget("mushroom"))
            mushroom->Object().SetActive(true);
    }
    void StartFrom(const std::string& data)
    {
        ASSERT_TRUE(GameRun::Start(hearthfolk, data));
        Enter();
        Settle();
    }
    // A killed program leaves its files as they are at this moment.
    std::string Remains()
    {
        // Each copy gets its own numbered folder, because the game may be running from the
        // previous one. It has to be made before the run is ended, while the files are still as a
        // kill would leave them.
        const std::string left = fmt::format("{}/{}", lives.path, ++kills);
        std::filesystem::copy(Services::DataFolder(), left, std::filesystem::copy_options::recursive);
        return left;
    }
    static std::vector<std::pair<std::string, std::string>> Pairs(const char* words)
    {
        // Words are taken two by two: "a b c d" gives (a, b) and (c, d), and a last word without a
        // partner is dropped.
        std::vector<std::pair<std::string, std::string>> pairs;
        std::istringstream text(words);
        for (std::string first, second; text >> first >> second;)
            pairs.emplace_back(first, second);
        return pairs;
    }
    // The village as its player finds it at the next start.
    void Arrange(int people)
    {
        Enter();
        Driver::Arrange(fmt::format("settlers {}", people));
        for (const char* always : {"object crafthut progress 1000", "object appletreecraft hasRoot false", "research construction 5"})
            Driver::Arrange(always);
        std::istringstream lines(state.words);
        for (std::string line; std::getline(lines, line);)
            if (const size_t first = line.find_first_not_of(' '); first != line.npos)
                Driver::Arrange(line.substr(first));
        for (const auto& item : DataStorage::CraftingItems())
            GameSave::SetItem(item->id, "resource", 5);
        SaveController::ForceSave(true);
        // A save may be wanted but not yet begun, so both questions need a no before the run ends;
        // otherwise the next start could find older data.
        ASSERT_TRUE(Until([] { return !SaveController::ShouldSave() && !SaveController::IsSaving(); }, 90));
        const std::string data = Services::DataFolder();
        GameRun::End(Frame);
        StartFrom(data);
    }

    // Those whom nothing keeps from work.
    static std::vector<Villager*> Hands()
    {
        // Takes ages from 20 to just under 45. It also changes the people it finds: their dislikes
        // are cleared and four skills raised, so that neither stands in the way of an errand.
        std::vector<Villager*> people;
        for (const Ref<Villager>& villager : VillagerManager::Instance()->villagers)
            if (villager && villager->IsAlive() && villager->Age() >= 20 && villager->Age() < 45)
            {
                villager->DislikesList().clear();
                for (const char* skill : {"construction", "farming", "research", "crafting"})
                    villager->SetSkill(skill, 100);
                people.push_back(villager.Get());
            }
        return people;
    }

    static void CallEverybodyAway()
    {
        for (const Ref<Villager>& villager : VillagerManager::Instance()->villagers)
            if (villager && villager->IsAlive())
                villager->ForgetPlans();
    }

    // All that the village lets somebody carry at this moment.
    static std::vector<Errand> FindErrands()
    {
        std::vector<Errand> errands;
        // With all plans forgotten, nothing is on its way and missing from the counts at the end.
        CallEverybodyAway();
        // Needs at least one able villager, as front() of an empty list is undefined.
        Villager* someone = Hands().front();
        for (const Ref<InteractiveObject>& object : Island::GetInteractiveObjects())
        {
            std::string failure;
            if (!object || !object->Object().IsActive() || dynamic_cast<Villager*>(object.Get()) || !object->MeetsRequirement(someone, failure, true))
                continue;
            Refusal refusal;
            auto plan = DataStorage::GetIdlePlan(object->Identifier() + "-plan");
            // A plan with a decision step leads to another plan. At most three plans are read in
            // such a chain, so decisions that lead back to each other come to an end.
            for (int decisions = 0; plan && decisions < 3; ++decisions)
            {
                std::ranges::copy(ErrandsOf(*plan, *object), std::back_inserter(errands));
                const bool isOpen = std::ranges::any_of(plan->steps, [](const auto& step) { return step->action == "decision"; });
                plan = isOpen ? DataStorage::GetIdlePlan(object->DecidePlan(someone, refusal)) : nullptr;
            }
            for (const Taking& taking : object->Takings())
                if (const auto plan = DataStorage::GetIdlePlan(taking.plan ? taking.plan : ""))
                    std::ranges::copy(ErrandsOf(*plan, *object), std::back_inserter(errands));
        }
        // Crafted items have no source object: from stays empty and the plan starts at its first
        // step. The crafting hut is left out as a destination, since it is where they come from.
        for (const auto& item : DataStorage::CraftingItems())
            for (const Ref<InteractiveObject>& place : Island::GetInteractiveObjects())
                for (const Taking& taking : place ? place->Takings() : std::span<const Taking>())
                    if (taking.item && item->id == taking.item && place->Object().IsActive() && place->Identifier() != "crafthut")
                        errands.push_back({taking.plan, item->id, "", place->Identifier(), 0, GivingStep(*DataStorage::GetIdlePlan(taking.plan))});
        // Errands for which nothing is wanted stay in the list; only an empty source removes one.
        std::erase_if(errands, [](const Errand& errand) { return Now(errand).left == 0; });
        return errands;
    }

    static Count Now(const Errand& errand)
    {
        const InteractiveObject* from = Island::GetTarget(errand.from);
        const InteractiveObject* to = Island::GetTarget(errand.to);
        const Taking* taking = to ? to->FindTaking(errand.thing) : nullptr;
        // What is on its way still counts as held, so 3 held and 1 away leave 2.
        const auto free = [&](const InteractiveObject& source) { return source.Holds(errand.thing) - source.Away(errand.thing); };
        return {errand.from.empty() ? GameSave::GetItemCount(errand.thing) : from ? free(*from) : 0, taking ? taking->wanted(*to, errand.thing) : 0};
    }
    static bool Begin(const Errand& errand, Villager& villager)
    {
        // Out of the hut there is no source, so the villager is set to the destination from the
        // start.
        InteractiveObject* from = Island::GetTarget(errand.from.empty() ? errand.to : errand.from);
        const InteractiveObject* to = Island::GetTarget(errand.to);
        if (!from || !to)
            return false;
        // A long way.
        villager.SetPosition(to->Object().Position().x < 1000 ? Vector3{1500, 500, 0} : Vector3{500, 500, 0});
        villager.UpdateCurrentNode();
        // The item is in hand before the object is set below, and keepCarrying lets it stay there.
        if (errand.from.empty())
            villager.SetCarrying("CraftingItem", false, false, errand.thing);
        villager.SetCurrentObject(from, {.byPlayer = true, .doPlan = false, .keepCarrying = true});
        villager.SetIdlePlan(errand.plan, false);
        villager.userActivatedPlan = true;
        if (villager.Plans().empty())
            return false;
        // NextStep goes forward by a number of steps, which on a fresh plan is the index itself.
        // The true below only says that the plan stands; whether the thing is in hand shows after
        // a moment, so callers wait before they look.
        villager.Plans().front()->NextStep(errand.carry);
        return true;
    }
    std::vector<Villager*> SendAll(const std::vector<Errand>& errands)
    {
        std::vector<Villager*> people = Hands();
        // There must be more people than errands, not just as many, because a caller takes the
        // last of Hands() for another task. With too few, the resize would fill up with null
        // pointers.
        EXPECT_GT(people.size(), errands.size());
        people.resize(errands.size());
        CallEverybodyAway();
        for (size_t i = 0; i < errands.size(); ++i)
            EXPECT_TRUE(Begin(errands[i], *people[i])) << testing::PrintToString(errands[i]);
        Wait(0.3);
        for (size_t i = 0; i < errands.size(); ++i)
            EXPECT_TRUE(people[i]->HasCarryingObject(errands[i].thing)) << testing::PrintToString(errands[i]) << ", " << (people[i]->Plans().empty() ? "" : people[i]->Plans().front()->Id());
        return people;
    }

    // The living, the dead and the buried.
    static int HeadCount() { return GameSave::Villagers().Count() + GameSave::TombStones().Count(); }

    // Has to be set before Arrange, which reads its words; Settle reads the rest after a load.
    IslandState state = islandStates[0];
    TemporaryFolder lives;
    int kills = 0;
};
