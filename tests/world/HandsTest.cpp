#include "buildings/CraftingVillagerMenu.h"
#include "engine/time/Time.h"
#include "foundation/GameInputControl.h"
#include "survival/AfflictionController.h"
#include "survival/SurvivalGameDefinition.h"
#include "world/Errands.h"

#include <set>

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

// Who is lifted on the way and dropped where the thing is wanted gives it there, as if they had walked.
TEST_P(ThingsOnTheWay, AreGivenByWhoIsCarriedThere)
{
    Arrange(20);
    GameInputControl& finger = SceneObject::Create("Finger").Add<GameInputControl>();
    finger.SetEnabled(false);
    for (const Errand& errand : FindErrands())
    {
        SCOPED_TRACE(testing::PrintToString(errand));
        CallEverybodyAway();
        Villager* villager = Hands()[0];
        if (errand.from.empty() || Now(errand).left == 0 || Now(errand).wanted <= 0 || !Begin(errand, *villager))
            continue; // what is taken out of the hut has been asked there
        Wait(0.1);
        villager->CanDrag(&finger);
        InteractiveObject* to = Island::GetTarget(errand.to);
        EXPECT_TRUE(to->InteractiveObject::InteractWithObject({}, villager, true)) << villager->GetCurrentThought();
        EXPECT_TRUE(villager->HasCarryingObject(errand.thing));
        villager->StopDrag();
    }
}

// Handed over, a thing leaves its place in the same moment. What nobody wants any more goes back.
TEST_P(ThingsOnTheWay, AreTakenOnceOrGoBack)
{
    Arrange(20);
    for (const bool isNeedGone : {true, false})
        for (const Errand& errand : FindErrands())
        {
            if (isNeedGone && errand.to == "foodhut")
                continue; // it always has room for more, and its fields would be empty afterwards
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

// Somebody who is sent with one more while others are on the way goes along.
TEST_F(Errands, OfHardTimesHaveRoomForASecondAndAThird)
{
    Driver::Arrange("people MALE_25,FEMALE_25,MALE_30,FEMALE_30,MALE_20,FEMALE_20"); // others may be too young or too old
    Driver::Arrange("scenario castaways");
    ASSERT_TRUE(Until([] { return IsInVillage() && AfflictionController::Exists() && VillagerManager::Instance()->VillagersCount() >= 6; }, 60));
    int places = 0;
    for (const auto& hardTime : DataStorage::SurvivalGameAfflictions())
    {
        Driver::Arrange("affliction " + hardTime->id);
        for (const auto& item : std::vector(DataStorage::CraftingItems()))
            for (const Island::Errand& errand : Island::GetErrands(item->id, nullptr))
            {
                if (!errand.place->FromSurvival)
                    continue;
                SCOPED_TRACE(hardTime->id + ": " + item->id + " to " + errand.place->Identifier());
                ++places;
                GameSave::SetItem(item->id, "resource", 5);
                const std::vector<Villager*> people = Hands();
                ASSERT_GE(people.size(), 3u);
                for (size_t i = 0; i < 3; ++i)
                {
                    people[i]->SetPosition({700, 600, 0});
                    people[i]->UpdateCurrentNode();
                    CraftingVillagerMenu::ShowCrafting(people[i]);
                    Wait(1);
                    CraftingVillagerMenu::SendOut(item->id, errand.place->Identifier());
                    EXPECT_TRUE(people[i]->HasCarryingObject(item->id)) << i;
                    EXPECT_EQ(people[i]->GetCurrentObject(), errand.place) << i;
                }
                CallEverybodyAway();
            }
    }
    EXPECT_GE(places, 2) << "the altar and the sea wall";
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
