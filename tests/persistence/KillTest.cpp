/*
 * Kills the game at random moments and checks that what remains is a sound village with nothing
 * doubled and little lost. While a village is played, its possessions are noted in history, and
 * the saved state is loaded as a separate copy and compared with those notes. A kill copies the
 * data folder, and the next life starts from that copy. The second test watches a payment and its
 * goods during saving, where either both or neither may be in the save.
 */
#include "engine/driver/Driver.h"
#include "engine/time/Time.h"
#include "foundation/RunningGame.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "persistence/VillageSaveGroup.h"
#include "services/Services.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/IslandWork.h"

#include <random>
#include <set>

namespace
{
// Longer than the save buffer ever puts a save off.
constexpr double longestDelay = 17;

// What only ever grows, as the game shows it.
struct Belongings
{
    // Places an entry in history; IsBetween doesn't look at it, so a saved state can carry 0 here.
    double time;
    int lavastones, techPoints, ropes;

    static Belongings Now()
    {
        return {Time::SinceStartup(), GameSave::GetCurrency("LS"), GameSave::GetCurrency("TP"), GameSave::GetItemCount("rope_resource")};
    }
    // Compares each kind separately, bounds included. This works only because these amounts never
    // fall in the test that uses it.
    bool IsBetween(const Belongings& a, const Belongings& b) const
    {
        const auto between = [](int low, int value, int high) { return low <= value && value <= high; };
        return between(a.lavastones, lavastones, b.lavastones) && between(a.techPoints, techPoints, b.techPoints) && between(a.ropes, ropes, b.ropes);
    }
    friend void PrintTo(const Belongings& b, std::ostream* out) { *out << fmt::format("{} LS, {} TP, {} ropes at {}", b.lavastones, b.techPoints, b.ropes, b.time); }
};

struct KilledGame : RunningGame
{
    // The fixed seed gives the same sequence of draws in each run.
    std::mt19937 random{7};
    std::vector<Belongings> history;
    TemporaryFolder lives;
    int kills = 0;

    // Gives 0 to below - 1; below must be greater than 0.
    int Draw(int below) { return static_cast<int>(random() % static_cast<unsigned>(below)); }

    // A killed program leaves its files as they are at this moment.
    std::string Kill()
    {
        // Each kill gets a numbered folder of its own, since the next life writes on in the copy
        // it was started from.
        const std::string left = fmt::format("{}/{}", lives.path, ++kills);
        std::filesystem::copy(Services::DataFolder(), left, std::filesystem::copy_options::recursive);
        return left;
    }

    // What was owned a little earlier at least, and at most what is owned now.
    void ExpectInHistory(const Belongings& found)
    {
        // The entry before the first recent one is the lower bound, because the save may date from
        // between the two. With entries at 0, 10, 20 and 30 and the time at 30, the first one
        // after 13 is 20, so 10 counts as oldest. History must not be empty.
        const auto start = std::ranges::find_if(history, [](const Belongings& b) { return b.time > Time::SinceStartup() - longestDelay; });
        const Belongings& oldest = start == history.begin() ? *start : *(start - 1);
        EXPECT_TRUE(found.IsBetween(oldest, history.back()))
            << testing::PrintToString(found) << "; before: " << testing::PrintToString(oldest) << "; last: " << testing::PrintToString(history.back());
    }

    static void ExpectSoundVillage(const VillageSaveGroup& village)
    {
        // An insertion reports false for a number already there. Villagers and graves share
        // uniqueIds, so nobody can be in both lists.
        std::set<int> ids, uniqueIds, places;
        for (const auto& villager : village.villagers.GetObjects())
        {
            EXPECT_TRUE(ids.insert(villager->id).second) << "two villagers " << villager->id;
            EXPECT_TRUE(uniqueIds.insert(villager->uniqueId).second) << "a villager is there twice";
            EXPECT_TRUE(places.insert(villager->listIndex).second);
            EXPECT_LT(villager->uniqueId, village.islandGenericSave.nextValidUniqueId) << "the next villager gets a number that is taken";
            EXPECT_FALSE(villager->name.empty());
        }
        for (const auto& grave : village.tombStones.GetObjects())
            EXPECT_TRUE(uniqueIds.insert(grave->uniqueId).second) << "somebody is buried and lies about";
    }

    // The saved village as a kill at this moment would leave it.
    static void Examine(const std::function<void(const VillageSaveGroup& village, const Belongings& saved)>& look)
    {
        // The answer may come after this function has returned, so look is captured by value. The
        // group works on the local data, so look must not keep anything of the village.
        Backend::Get().GetCombinedInfo({.userData = true, .currencies = true}, [look](const BackendReply<CombinedInfo>& reply) {
            // Under another name, so that nothing which the load mends reaches the village in play.
            SaveData data;
            for (const UserDataRecord& record : reply.value.userData)
                data["copy " + record.key] = SaveValue(record.value, record.isPublic);
            EXPECT_TRUE(data.contains("copy saveVersion"));
            VillageSaveGroup village("copy ", &data);
            const auto ropes = village.inventoryItems.GetObject("rope_resource");
            // Lavastones belong to the account and come from the backend's currencies, tech points
            // and ropes from the village's own save. Without a rope record the count is 0.
            look(village, {0, reply.value.currencies.at("LS"), village.currencies["TP"], ropes ? ropes->count : 0});
        });
    }
    void ExamineRemains()
    {
        bool isDone = false;
        Examine([&](const VillageSaveGroup& village, const Belongings& saved) {
            ExpectSoundVillage(village);
            ExpectInHistory(saved);
            isDone = true;
        });
        // Without this wait a missing answer would pass unnoticed, as the checks stand in the
        // callback.
        ASSERT_TRUE(Until([&] { return isDone; }, 1));
    }

    void StartFrom(const std::string& left)
    {
        // The running game has to end before another one starts on the copied folder. An alert in
        // the menu or a new village would mean that the remains couldn't be continued.
        GameRun::End(Frame);
        ASSERT_TRUE(GameRun::Start(hearthfolk, left));
        ASSERT_TRUE(Until(IsInMenu));
        EXPECT_EQ(Driver::Ask("alert"), "none");
        Enter();
        EXPECT_FALSE(GameSave::IsNewVillage());
        ExpectSoundVillage(*GameSave::CurrentVillage());
    }
    void Enter()
    {
        GameControlAccess::GotoVillage("");
        ASSERT_TRUE(Until([] { return VillagerManager::IsReady() && !TransitionScreen::IsActive(); }));
    }

    void DoSomething()
    {
        VillagerManager& roster = *VillagerManager::Instance();
        // Draws 0 to 5, where 5 falls to the default.
        switch (Draw(6))
        {
        case 0:
            return GameSave::GainCurrency("LS", 1);
        case 1:
            return GameSave::GainCurrency("TP", 3);
        case 2:
            return GameSave::GainItem("rope_resource", "resource", 1);
        case 3:
            // Births stop at 80 and deaths at 50, so from 60 settlers the village neither dies out
            // nor grows without end.
            if (Villager* born = roster.VillagersCount() < 80 ? roster.CreateVillager("Reef", SkillType::farming, 5, Draw(2), 1) : nullptr)
                born->ForceSave();
            return;
        case 4:
            if (Villager* dead = roster.VillagersCount() > 50 ? roster.GetRandomAliveVillager() : nullptr)
            {
                // Death, health and burial come together, so that a save in which only part of
                // this arrived would show somebody both alive and in a grave.
                dead->SetDead("old");
                dead->SetHealth(0);
                IslandSteps::BuryDead({.villager = dead});
            }
            return;
        default:
            // Time passes over the whole village: more changes than one request carries.
            for (const Ref<Villager>& villager : std::vector(roster.villagers))
                if (villager && villager->IsAlive())
                    villager->ForceSave();
        }
    }
};
}

// What was played a minute ago is there, and everything is there once.
TEST_F(KilledGame, GoesOn)
{
    Enter();
    Driver::Arrange("settlers 60");
    for (int life = 0; life < 10; ++life)
    {
        SCOPED_TRACE(fmt::format("life {}", life));
        // A new life may begin a little behind the last one, so the old entries would set the
        // bounds too high.
        history = {Belongings::Now()};
        for (int moment = 0; moment < 25; ++moment)
        {
            DoSomething();
            // Draw(16) gives 0 to 15 and the loop includes 0, so 1 to 16 frames or 0.5 to 8
            // seconds pass. This way the looks fall before, during and after saves.
            for (int frame = Draw(16); frame >= 0; --frame)
                Loop::Frame(0.5);
            // Noted before the look, or a save that already holds the latest gain would lie above
            // the upper bound.
            history.push_back(Belongings::Now());
            ExamineRemains();
        }
        const std::string left = Kill();
        // A failed ASSERT inside StartFrom leaves only that function; this wrapper ends the test
        // as well.
        ASSERT_NO_FATAL_FAILURE(StartFrom(left));
        ExpectInHistory(Belongings::Now());
        // Later lives build on this one and would only repeat its failure.
        if (HasFailure())
            return;
    }
}

// Whatever else has to be saved with it.
TEST_F(KilledGame, HasWhatWasPaidFor)
{
    Enter();
    Driver::Arrange("settlers 60");
    GameSave::GainCurrency("LS", 20);
    // Everything has to be stored first, or the first looks would still find an amount from before
    // the gain.
    ASSERT_TRUE(Until([] { return !SaveController::ShouldSave() && !SaveController::IsSaving(); }, 90));
    // A rope costs one lavastone here, so the sum stays the same. A save with only the rope would
    // show one too many, one with only the payment one too few.
    const auto worth = [](const Belongings& owned) { return owned.lavastones + owned.ropes; };
    const int before = worth(Belongings::Now());
    int asked = 0, examined = 0;
    for (int purchase = 0; purchase < 5; ++purchase)
    {
        // The villagers swell the save beyond one request, and still the rope and its payment must
        // not be torn apart.
        for (const Ref<Villager>& villager : std::vector(VillagerManager::Instance()->villagers))
            if (villager && villager->IsAlive())
                villager->ForceSave();
        GameSave::GainItem("rope_resource", "resource", 1);
        ASSERT_TRUE(GameSave::UseCurrency("LS", 1));
        SaveController::ForceSave(true);
        // Looks at the backend in each of 12 short frames, 0.36 seconds in all, to catch the save
        // half done.
        for (int frame = 0; frame < 12; ++frame)
        {
            Examine([&](const VillageSaveGroup&, const Belongings& saved) {
                EXPECT_EQ(worth(saved), before);
                ++examined;
            });
            ++asked;
            Loop::Frame(0.03);
        }
    }
    // All 60 looks must have been answered: the callbacks use local variables of this test, and an
    // unanswered look has checked nothing.
    ASSERT_TRUE(Until([&] { return examined == asked; }, 1));
    EXPECT_EQ(worth(Belongings::Now()), before);
}
