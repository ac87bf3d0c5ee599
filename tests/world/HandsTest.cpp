#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "engine/driver/Driver.h"
#include "engine/time/Time.h"
#include "foundation/GameInputControl.h"
#include "foundation/RunningGame.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/SaveController.h"
#include "services/Services.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"
#include "world/IslandStates.h"
#include "world/Taking.h"

#include <set>

namespace
{
// What a plan takes from one object to another, or somebody out of the crafting hut to where it is of use.
struct Errand
{
    std::string plan, thing, from, to; // from nowhere: out of the hut
    int carry = 0, give = 0; // the plan's steps

    friend void PrintTo(const Errand& errand, std::ostream* out) { *out << errand.plan << ": " << errand.thing << " from " << errand.from << " to " << errand.to; }
};

// Of the thing: how many are left where it comes from, and how many are wanted where it goes.
struct Count
{
    int left, wanted;
    bool operator==(const Count&) const = default;
    friend void PrintTo(const Count& count, std::ostream* out) { *out << count.left << " left, " << count.wanted << " wanted"; }
};

int GivingStep(const VillagerPlan& plan)
{
    return static_cast<int>(std::ranges::find(plan.steps, "give", [](const auto& step) { return step->action; }) - plan.steps.begin());
}

std::vector<Errand> ErrandsOf(const VillagerPlan& plan, const InteractiveObject& source)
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
}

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
        const std::string left = fmt::format("{}/{}", lives.path, ++kills);
        std::filesystem::copy(Services::DataFolder(), left, std::filesystem::copy_options::recursive);
        return left;
    }
    static std::vector<std::pair<std::string, std::string>> Pairs(const char* words)
    {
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
        ASSERT_TRUE(Until([] { return !SaveController::ShouldSave() && !SaveController::IsSaving(); }, 90));
        const std::string data = Services::DataFolder();
        GameRun::End(Frame);
        StartFrom(data);
    }

    // Those whom nothing keeps from work.
    static std::vector<Villager*> Hands()
    {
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

    static std::vector<Errand> FindErrands()
    {
        std::vector<Errand> errands;
        CallEverybodyAway();
        Villager* someone = Hands().front();
        for (const Ref<InteractiveObject>& object : Island::GetInteractiveObjects())
        {
            std::string failure;
            if (!object || !object->Object().IsActive() || dynamic_cast<Villager*>(object.Get()) || !object->MeetsRequirement(someone, failure, true))
                continue;
            Refusal refusal;
            auto plan = DataStorage::GetIdlePlan(object->Identifier() + "-plan");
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
        for (const auto& item : DataStorage::CraftingItems())
            for (const Ref<InteractiveObject>& place : Island::GetInteractiveObjects())
                for (const Taking& taking : place ? place->Takings() : std::span<const Taking>())
                    if (taking.item && item->id == taking.item && place->Object().IsActive() && place->Identifier() != "crafthut")
                        errands.push_back({taking.plan, item->id, "", place->Identifier(), 0, GivingStep(*DataStorage::GetIdlePlan(taking.plan))});
        std::erase_if(errands, [](const Errand& errand) { return Now(errand).left == 0; });
        return errands;
    }

    static Count Now(const Errand& errand)
    {
        const InteractiveObject* from = Island::GetTarget(errand.from);
        const InteractiveObject* to = Island::GetTarget(errand.to);
        const Taking* taking = to ? to->FindTaking(errand.thing) : nullptr;
        const auto free = [&](const InteractiveObject& source) { return source.Holds(errand.thing) - source.Away(errand.thing); };
        return {errand.from.empty() ? GameSave::GetItemCount(errand.thing) : from ? free(*from) : 0, taking ? taking->wanted(*to, errand.thing) : 0};
    }
    static bool Begin(const Errand& errand, Villager& villager)
    {
        InteractiveObject* from = Island::GetTarget(errand.from.empty() ? errand.to : errand.from);
        const InteractiveObject* to = Island::GetTarget(errand.to);
        if (!from || !to)
            return false;
        // A long way.
        villager.SetPosition(to->Object().Position().x < 1000 ? Vector3{1500, 500, 0} : Vector3{500, 500, 0});
        villager.UpdateCurrentNode();
        if (errand.from.empty())
            villager.SetCarrying("CraftingItem", false, false, errand.thing);
        villager.SetCurrentObject(from, {.byPlayer = true, .doPlan = false, .keepCarrying = true});
        villager.SetIdlePlan(errand.plan, false);
        villager.userActivatedPlan = true;
        if (villager.Plans().empty())
            return false;
        villager.Plans().front()->NextStep(errand.carry);
        return true;
    }
    std::vector<Villager*> SendAll(const std::vector<Errand>& errands)
    {
        std::vector<Villager*> people = Hands();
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

    IslandState state = islandStates[0];
    TemporaryFolder lives;
    int kills = 0;
};

class ThingsOnTheWay : public Errands, public testing::WithParamInterface<IslandState>
{
protected:
    ThingsOnTheWay() { state = GetParam(); }
};

// Whatever ends the way: nothing is lost, nothing is there twice, and the next one can fetch it.
TEST_P(ThingsOnTheWay, BelongToSomebody)
{
    Arrange(250);
    std::vector<Errand> errands = FindErrands();
    // Some things are fetched by several plans, but only once at a time.
    std::set<std::pair<std::string, std::string>> fetched;
    std::erase_if(errands, [&](const Errand& errand) { return !fetched.emplace(errand.from, errand.thing).second; });
    std::vector<Count> before;
    std::ranges::transform(errands, std::back_inserter(before), Now);
    GameInputControl* finger = nullptr;
    const auto pass = [this](double seconds) {
        GameRun::SetPaused(true, Frame);
        Time::AdvanceManually(seconds);
        GameRun::SetPaused(false, Frame);
        Wait(1);
        EXPECT_TRUE(Until(IsInVillage)); // which so long an absence loads anew
        Settle();
    };
    const auto kill = [&] {
        const std::string left = Remains();
        GameRun::End(Frame);
        StartFrom(left);
    };
    using People = std::vector<Villager*>;
    const struct
    {
        const char* name;
        std::function<void(const People& people)> interrupt;
    } rows[] = {
        {"called away", [](const People& people) { std::ranges::for_each(people, [](Villager* one) { one->ForgetPlans(); }); }},
        {"dragged away", [&](const People& people) {
             finger = &SceneObject::Create("Finger").Add<GameInputControl>();
             finger->SetEnabled(false);
             std::ranges::for_each(people, [&](Villager* one) { one->CanDrag(finger), one->StopDrag(); });
         }},
        {"dead", [](const People& people) { std::ranges::for_each(people, [](Villager* one) { one->SetDead("old"); }); }},
        {"minimised", [&](const People&) { pass(600); }},
        {"asleep", [&](const People&) { pass(3 * 3600); }},
        {"closed", [&](const People&) { GameRun::End(Frame), StartFrom(folder.path); }},
        {"killed at once", [&](const People&) { kill(); }},
        {"killed after six seconds", [&](const People&) { Wait(6), kill(); }},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.name);
        Villager* body = Hands().back();
        body->SetDead("old");
        const int heads = HeadCount();
        const std::vector<Villager*> carriers = SendAll(errands);
        Villager* bearer = Hands().back();
        Begin({"bury_dead", body->Identifier(), body->Identifier(), "mausoleum", 1}, *bearer);
        Wait(0.1);
        EXPECT_TRUE(bearer->GetCarryingVillager());
        row.interrupt(carriers);
        Wait(0.3);
        CallEverybodyAway(); // from what they have taken up since
        for (size_t i = 0; i < errands.size(); ++i)
            EXPECT_EQ(Now(errands[i]), before[i]) << testing::PrintToString(errands[i]);
        EXPECT_GE(HeadCount(), heads) << "a body is gone";
        if (HasFailure())
            return;
    }
}

// Who was sent last has it, and when both are called away it lies there once.
TEST_P(ThingsOnTheWay, GoWithOne)
{
    Arrange(20);
    for (const Errand& errand : FindErrands())
    {
        SCOPED_TRACE(testing::PrintToString(errand));
        CallEverybodyAway();
        const Count before = Now(errand);
        if (errand.from.empty())
            continue; // the hut has more of them
        Villager *first = Hands()[0], *second = Hands()[1];
        Begin(errand, *first);
        Wait(0.1);
        EXPECT_TRUE(first->HasCarryingObject(errand.thing));
        Begin(errand, *second);
        Wait(0.1);
        EXPECT_TRUE(second->HasCarryingObject(errand.thing));
        EXPECT_EQ(first->HasCarryingObject(errand.thing), before.left > 1);
        CallEverybodyAway();
        EXPECT_EQ(Now(errand), before);
    }
}

// Handed over, a thing leaves its place in the same moment. What nobody wants any more goes back.
TEST_P(ThingsOnTheWay, AreTakenOnceOrGoBack)
{
    Arrange(20);
    for (const bool isNeedGone : {true, false})
        for (const Errand& errand : FindErrands())
        {
            SCOPED_TRACE(testing::PrintToString(errand) + (isNeedGone ? ", the need is gone" : ""));
            CallEverybodyAway();
            Villager* villager = Hands()[0];
            if (Now(errand).left == 0 || !Begin(errand, *villager))
                continue; // it was taken by another plan, or the place is gone
            Wait(0.1);
            EXPECT_TRUE(villager->HasCarryingObject(errand.thing));
            const Ref<InteractiveObject> to = Island::GetTarget(errand.to);
            for (int times = 0; isNeedGone && times < 100 && to->WouldWant(errand.thing); ++times)
                to->HandleGive(nullptr, errand.thing);
            const Count before = Now(errand);
            villager->Plans().front()->NextStep(errand.give - villager->Plans().front()->Step());
            villager->jobStepStartedAt = {};
            Wait(0.1);
            EXPECT_FALSE(villager->HasCarryingObject(errand.thing));
            const Count after = Now(errand);
            if (!errand.from.empty() && !Island::GetTarget(errand.from))
                continue; // what has served its purpose disappears
            const bool isBack = before.wanted <= 0 || before.left > 1'000'000;
            const bool growsAgain = errand.thing == "honeycomb";
            EXPECT_EQ(after.left, before.left + (isBack || growsAgain)) << testing::PrintToString(before) << "; " << testing::PrintToString(after);
        }
}

// A new plan needs a moment of the village in which it can be carried out.
TEST_F(Errands, AreOfEveryPlan)
{
    std::set<std::string> untried;
    for (const auto& plan : DataStorage::IdlePlans())
        for (const auto& step : plan->steps)
            if (step->action == "carry" && !step->extra.empty())
                untried.insert(plan->id);
    for (const IslandState& one : islandStates)
    {
        state = one;
        GameRun::End(Frame);
        ASSERT_TRUE(GameRun::Start(hearthfolk, fmt::format("{}/{}", lives.path, one.name)));
        Preferences::SetInt("acceptedTerms", 1);
        Arrange(4);
        for (const Errand& errand : FindErrands())
            untried.erase(errand.plan);
    }
    EXPECT_EQ(untried, std::set<std::string>());
}

INSTANTIATE_TEST_SUITE_P(Island, ThingsOnTheWay, testing::ValuesIn(islandStates), [](const auto& state) { return std::string(state.param.name); });
