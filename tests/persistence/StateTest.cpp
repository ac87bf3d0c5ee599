/*
 * Checks the smaller records of GameSave: balances, tried recipes, title data, discounts, survival
 * scenarios, the summary and names. Title data and discounts arrive through the Cloud events, as
 * if the backend had answered; the other records are set by direct calls. Where a table of rows
 * runs one check over many cases, no row relies on what the one before it left. The last test
 * needs no village and checks how affliction records are copied and read back.
 */
#include "data/CraftingDefinitions.h"
#include "data/JsonDefinitions.h"
#include "engine/text/TextLayout.h"
#include "foundation/events/CurrencyEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "persistence/AfflictionSave.h"
#include "persistence/GameSaveCrafting.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveSales.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveSurvival.h"
#include "survival/SurvivalGameDefinition.h"
#include "villagers/VillageFixture.h"

namespace
{
class State : public VillageFixture
{
protected:
    // Counts what is told of balances.
    class Teller : public Component
    {
    public:
        void Awake() override
        {
            EventManager::System::CurrencyEarned.Subscribe(this, &Teller::Earned);
            EventManager::System::CurrencySpent.Subscribe(this, &Teller::Spent);
            EventManager::System::CurrencyUpdated.Subscribe(this, &Teller::Updated);
        }
        // One letter for each event in order of arrival, so "ue" means updated first and then
        // earned.
        void Earned(const std::string&) { told += 'e'; }
        void Spent(const std::string&) { told += 's'; }
        void Updated(const std::string&, int) { told += 'u'; }
        std::string told;
    };
};
}

TEST_F(State, Balances)
{
    // TP gets no maximum here, so its limit is what an int can hold.
    DataStorage::MainControl().CurrenciesMaximum = {{"FD", 100}, {"LS", 100}};
    Teller& teller = SceneObject::Create("Teller").Add<Teller>();
    const struct
    {
        // Says what would be wrong if the row failed, not what is expected.
        const char* fault;
        const char* currency;
        int before;
        // A plain function pointer, so the lambdas in the rows can't capture anything.
        void (*change)(const std::string& currency);
        int after;
        const char* told;
    } rows[] = {
        {"more than fits is kept", "FD", 95, [](const auto& c) { GameSave::GainCurrency(c, 10); }, 100, "ue"},
        {"more than fits is kept of the account's", "LS", 95, [](const auto& c) { GameSave::GainCurrency(c, 10); }, 100, "ue"},
        {"a gain that is lost shows as one", "FD", 100, [](const auto& c) { GameSave::GainCurrency(c, 10); }, 100, "e"},
        {"a very rich village turns poor", "TP", 2147483647, [](const auto& c) { GameSave::GainCurrency(c, 10); }, 2147483647, "ue"},
        {"the last piece can't be spent", "FD", 5, [](const auto& c) { EXPECT_TRUE(GameSave::UseCurrency(c, 5)); }, 0, "us"},
        {"more is spent than there is", "FD", 4, [](const auto& c) { EXPECT_FALSE(GameSave::UseCurrency(c, 5)); }, 4, ""},
        {"halves are rounded", "FD", 7, [](const auto& c) { GameSave::MulitplyCurrency(c, 0.5f); }, 3, "us"},
        {"what stays the same is told", "TP", 7, [](const auto& c) { GameSave::MulitplyCurrency(c, 1); }, 7, ""},
    };
    // A gain of 10 on 95 stops at 100; on 100 it adds nothing, yet it is still told as earned. At
    // the largest int a gain must not wrap round to a negative balance. 7 halved is 3.5 and ends
    // as 3.
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        GameSave::SetCurrency(row.currency, row.before);
        // Drops what SetCurrency told, as only the change itself is judged.
        teller.told.clear();
        row.change(row.currency);
        EXPECT_EQ(GameSave::GetCurrency(row.currency), row.after);
        EXPECT_EQ(teller.told, row.told);
    }
}

TEST_F(State, TriedRecipes)
{
    // Kept as one record, a;b;c. The call with a list finds a and b in either order but not a and
    // c; the call with two names finds any two different ones of the three.
    GameSave::SetCraftingAttempt({"a", "b", "c"});
    const struct { std::vector<std::string> items; bool all, pair; } rows[] = {
        {{"a", "b"}, true, true},
        {{"b", "a"}, true, true},
        {{"a", "c"}, false, true}, // the second ingredient wasn't asked for
        {{"c", "a"}, false, true},
        {{"a", "a"}, false, false},
        {{"a", "x"}, false, false},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.items[0] + row.items[1]);
        EXPECT_EQ(GameSave::HasAttemptedCrafting(row.items), row.all);
        EXPECT_EQ(GameSave::HasAttemptedCrafting(row.items[0], row.items[1]), row.pair);
    }
    // The pair is covered by a;b;c, so no second record is made.
    GameSave::SetCraftingAttempt("c", "b");
    EXPECT_EQ(GameSave::CraftingAttempts().Count(), 1);

    DataStorage::CraftingCombinations().clear();
    for (int level = 2; level <= 4; ++level)
    {
        const auto recipe = std::make_shared<CraftingCombinationDefinition>();
        recipe->items = {"x", std::to_string(level)};
        recipe->level = level;
        DataStorage::CraftingCombinations().push_back(recipe);
        GameSave::SetCraftingAttempt("x", recipe->items[1]);
    }
    // With 2 the attempts x;2 and x;3 are forgotten, whose recipes have levels 2 and 3, while x;4
    // stays. No recipe in the list matches a;b;c, so it has no level to go by and stays too.
    GameSave::RemoveCraftingAttemptForTechLevel(2);
    EXPECT_EQ(GameSave::CraftingAttempts().GetObjects(), (std::vector<std::string>{"a;b;c", "x;4"}));
}

TEST_F(State, TitleDataIsReadAsWhatItShouldBe)
{
    // "TRUE" counts in spite of its capitals, while "yes" reads as false even where the default is
    // true. An unreadable number gives the default, as an absent flag does, and an unreadable list
    // is empty.
    std::map<std::string, std::string> values{{"yes", "TRUE"}, {"no", "yes"}, {"three", "3"}, {"word", "three"}, {"list", R"(["a","b"])"}, {"half", "0.5"}};
    EventManager::Cloud::OnCustomTitleData(values);
    EXPECT_TRUE(GameSave::TitleFlagBool("yes", false));
    EXPECT_FALSE(GameSave::TitleFlagBool("no", true));
    EXPECT_TRUE(GameSave::TitleFlagBool("absent", true));
    EXPECT_EQ(GameSave::TitleFlagInt("three", 1), 3);
    EXPECT_EQ(GameSave::TitleFlagInt("word", 1), 1);
    EXPECT_EQ(GameSave::TitleFlagFloat("half", 1), 0.5f);
    EXPECT_EQ(GameSave::TitleFlagStringList("list"), (std::vector<std::string>{"a", "b"}));
    EXPECT_TRUE(GameSave::TitleFlagStringList("word").empty());
    // An unknown flag is refused, and asking to set it must not create it.
    EXPECT_FALSE(GameSave::SetTitleFlag("absent", "1"));
    EXPECT_FALSE(GameSave::HasTitleFlag("absent"));
}

TEST_F(State, DiscountsFromLinks)
{
    EXPECT_EQ(GameSave::RemoveEscaped(R"("a\"b\\")"), R"(a"b\)");
    // The hat is listed twice and the first entry counts: 25 percent off 10 is 7.5, which becomes
    // 8, whereas 50 percent would give 5. For the boat 15 percent off 199 is 169.15, which becomes
    // 170, so fractions go up.
    EventManager::Cloud::OnCloudScriptResponse("Deeplinking",
        Json::Parse(R"({"discount":[{"sku":"hat","discount":"25"},{"sku":"hat","discount":"50"},{"sku":"boat","discount":"15"}]})"));
    EXPECT_EQ(GameSave::CalculateDiscount("hat", 10), 8);
    EXPECT_EQ(GameSave::CalculateDiscount("boat", 199), 170);
    EXPECT_EQ(GameSave::CalculateDiscount("other", 10), 10);
}

TEST_F(State, SurvivalVillagesKeepTheirOwnRecords)
{
    auto scenario = std::make_shared<SurvivalGameDefinition>();
    scenario->id = "castaways";
    for (int stat = 0; stat < 3; ++stat)
        scenario->milestones.push_back(std::make_shared<SurvivalMilestone>(SurvivalMilestone{.milestoneStat = static_cast<SurvivalMilestone::Stat>(stat)}));
    DataStorage::SurvivalGameDefs().push_back(scenario);
    EXPECT_EQ(GameSave::GetMilestoneRecord("castaways"), -1) << "a new scenario passes for a played one";
    GameSave::SetScenarioToMap("Survival1", "castaways");
    GameSave::SetScenarioToMap("Survival2", "castaways");
    // The attempts are counted by scenario and not by map, so two maps make 2.
    EXPECT_EQ(SaveController::LastText("survivalScenarioAttempts"), R"({"castaways":2})");
    EXPECT_EQ(GameSave::GetScenarioInMap("Survival2")->scenario, "castaways");
    const auto& milestones = GameSave::GetMilestonesInMap("Survival1");
    ASSERT_EQ(milestones.size(), 3u);
    EXPECT_EQ(milestones[1]->stat, "HighestPopulation");
    // The rank of a village is that of its worst milestone: an empty one gives 0, Bronze gives 1,
    // and Gold beside Silver and Gold gives 2 for the Silver. The milestones are held by
    // reference, so these changes reach the record itself.
    for (const auto& [first, rank] : {std::pair("", 0), {"Bronze", 1}, {"Gold", 2}}) // the others have silver and gold
    {
        milestones[0]->rank = first;
        milestones[1]->rank = "Silver";
        milestones[2]->rank = "Gold";
        EXPECT_EQ(GameSave::GetSaveMilestoneRank("Survival1"), rank);
    }
    EXPECT_EQ(GameSave::GetSaveMilestoneRank("Survival2"), 0);
    GameSave::SetMilestoneRecord("castaways", 2);
    // A record can't fall: 1 after 2 changes nothing.
    GameSave::SetMilestoneRecord("castaways", 1);
    EXPECT_EQ(GameSave::GetMilestoneRecord("castaways"), 2);
    // The prefix makes Survival1 the village in play. Its save must then be the same object as the
    // one kept for the map, or a change to one would be missing in the other.
    VillageInPlay::prefix = "Survival1";
    EXPECT_EQ(GameSave::GetSurvivalSave(), GameSave::GetScenarioInMap("Survival1")) << "two copies of one record";
    VillageInPlay::prefix.clear();
    EXPECT_EQ(GameSave::GetSaveDuration("Survival1"), "0");
}

TEST_F(State, SummaryCountsAVillagerOnce)
{
    Villager& ana = Join(female);
    Villager& bo = Join(male);
    GameSave::ClearSummaryStat();
    // Ana counts once though she is told twice, Bo counts once, and the call without a villager
    // adds one more, which makes 3. Food is given without the two flags, so the 5 of the same
    // villager is added twice and makes 10.
    for (Villager* villager : {&ana, &ana, &bo})
        GameSave::SetSummaryStat(StatDefinition("sick", 1, true, true), RefTo(villager));
    GameSave::SetSummaryStat(StatDefinition("sick", 1, true, true));
    for (int i = 0; i < 2; ++i)
        GameSave::SetSummaryStat(StatDefinition("food", 5), RefTo(&ana));
    EXPECT_EQ(GameSave::PopSummaryStat()->count, 3);
    EXPECT_EQ(GameSave::PopSummaryStat()->count, 10);
    EXPECT_FALSE(GameSave::PopSummaryStat());
}

TEST_F(State, TypedNamesAreNoMarkUp)
{
    const Villager& ana = Join(female, 25, [](VillagerSave& one) { one.name = "<b>Ana Reef"; });
    // WithoutMarkUp takes real tags out, so the typed one still being there shows that it was
    // escaped before. The 1 adds the "II"; the name by identifier is the first name alone.
    EXPECT_EQ(TextLayout::WithoutMarkUp(DataStorage::GetNameForVillager(RecordOf(&ana)->name, 1)), "<b>Ana Reef II");
    EXPECT_EQ(TextLayout::WithoutMarkUp(DataStorage::GetNameForID(IdentifierOf(&ana))), "<b>Ana");
}

TEST(AfflictionSaves, CopiesShareTheirSolutions)
{
    AcidRainSave rain;
    rain.id = "acidrain";
    rain.listIndex = 3;
    rain.lastCheck = {DateTime::From({2026, 1, 2})};
    rain.rainIntensity = 2;
    rain.encounter = 4;
    rain.solutions.push_back(std::make_shared<AfflictionSolutionSave>());
    // The clone doesn't take over encounter and lastCheck. Its solutions are the same objects and
    // not copies, so completing one through the clone completes it for rain as well.
    const auto clone = std::dynamic_pointer_cast<AcidRainSave>(rain.Clone());
    ASSERT_TRUE(clone);
    EXPECT_EQ(clone->listIndex, 3);
    EXPECT_EQ(clone->rainIntensity, 2);
    EXPECT_EQ(clone->encounter, 0);
    EXPECT_FALSE(clone->lastCheck.IsSet());
    clone->solutions[0]->solutionComplete = true;
    EXPECT_TRUE(rain.solutions[0]->solutionComplete);

    // Unlike the clone, the text does carry lastCheck. Set refuses the record of another
    // affliction, while the base type accepts the rain's.
    const auto read = AfflictionSave::CreateFromJson(rain.ToJson());
    ASSERT_TRUE(read);
    EXPECT_TRUE(read->solutions[0]->solutionComplete);
    EXPECT_EQ(read->lastCheck, rain.lastCheck);
    EXPECT_FALSE(CrabsSave().Set(*read));
    EXPECT_TRUE(AfflictionSave().Set(rain));
}
