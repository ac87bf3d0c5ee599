/*
 * Checks how the text of sheets becomes game data, from single cells up to whole tables of
 * definitions. CsvParser cuts text into a grid, CsvDefinitions builds typed objects from nested
 * sections in it, and GameSettings and DataStorage load their values from named keys or files. The
 * sheets are written inline, with the column of a cell giving its depth and [entry] opening a new
 * element of a list. Settings and stored data are reached through static members, so within a test
 * later checks see what earlier loads left behind.
 */
#include "data/CraftingDefinitions.h"
#include "data/CraftingPage.h"
#include "data/CsvDefinitions.h"
#include "data/DataStorage.h"
#include "data/GameSettings.h"
#include "data/TutorialDefinition.h"
#include "data/IslandEventDefinition.h"
#include "data/JsonDefinitions.h"
#include "data/ObjectProperties.h"
#include "data/TechSet.h"
#include "data/TradeDefinitions.h"
#include "engine/core/SceneObject.h"
#include "puzzles/PuzzleLogicDefinition.h"
#include "survival/SurvivalBaseEffect.h"
#include "survival/SurvivalGameDefinition.h"

TEST(CsvParser, Cells)
{
    // The first text of a row names the mistake that a failure would mean, not the wanted
    // behaviour. Line breaks inside a cell come out as \r\n whichever way they went in. In the row
    // with text behind a closing quote, the comma and the line breaks after it all end up in the
    // same cell, up to the end of the text. Empty rows at the end are dropped, but one between
    // filled rows is kept as an empty row, so row numbers stay right.
    const struct { const char* fault; const char* text; Grid expected; } rows[] = {
        {"a comma in quotes splits the cell", "\"a,b\",c\n", {{"a,b", "c"}}},
        {"an editor's mark belongs to the first cell", "\xEF\xBB\xBF[entry],id", {{"[entry]", "id"}}},
        {"doubled quotes stay doubled", "\"a\"\"b\",c\"d\n", {{"a\"b", "c\"d"}}},
        {"text behind a closing quote", "\"a\" ,b\nc", {{"a ,b\r\nc\r\n"}}},
        {"a quoted line break", "\"a\nb\",c", {{"a\r\nb", "c"}}},
        {"a trailing comma is lost", "a,\n,b\n\nc\n,,\n\n", {{"a", ""}, {"", "b"}, {}, {"c"}}},
        {"a blank sheet has rows", ",,\n\n", {}},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        EXPECT_EQ(CsvParser::ParseSheet(row.text), row.expected);
    }
    // 59 commas and an x make 60 cells, and the row is cut to 50, which drops the x as well.
    EXPECT_EQ(CsvParser::ParseSheet(std::string(59, ',').append("x"))[0].size(), 50u);
}

TEST(Sheet, ObjectsWithPlansAndRequirements)
{
    // The first hut fills every kind of section and the second almost none, so one sheet shows
    // both the reading and the defaults. Each [entry] in the third column starts a new step, and
    // the rows below it with an empty third column add to that step. A cell further to the left
    // ends the section, as requirements does after plan.
    const auto objects = CsvDefinitions::Whole<ObjectProperties>("[entry],id,hut_a,,\n"
                                                                 ",plan,,,\n"
                                                                 ",,animation,hammer,\n"
                                                                 ",,steps,,\n"
                                                                 ",,[entry],action,move\n"
                                                                 ",,,extra,run\n"
                                                                 ",,[entry],action,work\n"
                                                                 ",,,time,12\n"
                                                                 ",requirements,,,\n"
                                                                 ",,minimum age,14,\n"
                                                                 ",,items,a;;b,\n"
                                                                 ",,required skillset,,\n"
                                                                 ",,,construction,20\n"
                                                                 ",steps to completed,30,,\n"
                                                                 "[entry],id,hut_b,,\n"
                                                                 ",observe,x,,\n");
    ASSERT_EQ(objects.size(), 2u);
    const ObjectProperties& a = *objects[0];
    EXPECT_EQ(a.id, "hut_a");
    // A plan section without an id leaves the id empty, whereas hut_b, which has no plan section,
    // gets a plan named after itself further down.
    EXPECT_EQ(a.plan->id, "");
    EXPECT_EQ(a.plan->animationId, "hammer");
    ASSERT_EQ(a.plan->steps.size(), 2u);
    EXPECT_EQ(a.plan->steps[0]->extra, "run");
    EXPECT_EQ(a.plan->steps[1]->timer, 12);
    // The second step has no extra of its own, and the run of the first must not leak into it.
    EXPECT_EQ(a.plan->steps[1]->extra, "");
    EXPECT_EQ(a.requirements->minAge, 14);
    // The sheet gives no maximum age, so this is the default.
    EXPECT_EQ(a.requirements->maxAge, 200);
    EXPECT_EQ(a.requirements->skills.construction, 20);
    // The text a;;b has an empty piece in the middle, which is left out of the list.
    EXPECT_EQ(a.requirements->items, (std::vector<std::string>{"a", "b"}));
    EXPECT_EQ(a.stepsToCompleted, 30);
    EXPECT_EQ(objects[1]->plan->id, "hut_b");
    EXPECT_TRUE(objects[1]->plan->steps.empty());
    EXPECT_EQ(objects[1]->stepsToCompleted, 1);
}

TEST(Sheet, EventsPuzzlesAndAfflictions)
{
    // Two [entry] cells in one row open a group and its first result together. An [entry] only in
    // the third column adds a result to the group already open, so FD and health share the first
    // group and TP stands alone in the second.
    const auto events = CsvDefinitions::Whole<IslandEventDefinition>("[entry],id,shark,,,,\n"
                                                                     ",options a,,,,,\n"
                                                                     ",[entry],[entry],id,FD,,\n"
                                                                     ",,,value,5,,\n"
                                                                     ",,,minimum,1,,\n"
                                                                     ",,[entry],id,health,,\n"
                                                                     ",,,maximum,10,,\n"
                                                                     ",[entry],[entry],id,TP,,\n"
                                                                     ",options b,,,,,\n"
                                                                     ",[entry],id,sick,,,\n"
                                                                     ",days,3,,,,\n");
    ASSERT_EQ(events.size(), 1u);
    ASSERT_EQ(events[0]->optionAResults.size(), 2u);
    ASSERT_EQ(events[0]->optionAResults[0].size(), 2u);
    // A value sets both ends of the range, and the minimum of 1 in the row after it does not
    // change that. With only a maximum, as for health, the range starts at 0.
    EXPECT_EQ(events[0]->optionAResults[0][0]->min, 5);
    EXPECT_EQ(events[0]->optionAResults[0][0]->max, 5);
    EXPECT_EQ(events[0]->optionAResults[0][1]->min, 0);
    EXPECT_EQ(events[0]->optionAResults[0][1]->max, 10);
    ASSERT_EQ(events[0]->optionBResults.size(), 1u);
    EXPECT_EQ(events[0]->minDaysRequired, 3);
    // No chance is given in the sheet, so the default applies.
    EXPECT_EQ(events[0]->chanceOfHappening, 100);

    const auto puzzles = CsvDefinitions::Whole<PuzzleLogicDefinition>("[entry],id,p1,,\n"
                                                                      ",steps,,,\n"
                                                                      ",[entry],event,done,\n"
                                                                      ",,condition and,,\n"
                                                                      ",,[entry],object,hut\n"
                                                                      ",,,condition,Greater\n"
                                                                      ",,[entry],object,farm\n"
                                                                      ",,,condition,lesser or equal\n"
                                                                      ",,condition or,,\n"
                                                                      ",,[entry],object,pond\n"
                                                                      ",,,value,3\n"
                                                                      ",lavastones,4,,\n");
    ASSERT_EQ(puzzles.size(), 1u);
    // Works on a copy, since PopulateRelatedObjects changes the definition it is called on and the
    // loaded one is still checked below.
    PuzzleLogicDefinition puzzle = *puzzles[0];
    puzzle.PopulateRelatedObjects();
    // The objects come in the order of the sheet, those under condition and before those under
    // condition or.
    EXPECT_EQ(puzzle.relatedObjects, (std::vector<std::string>{"hut", "farm", "pond"}));
    // The word Greater, with its capital letter, comes out as equals, while lesser or equal is
    // taken as written.
    EXPECT_EQ(puzzles[0]->steps[0]->conditions_and[0]->condition, PuzzleLogicStatement::Condition::equals);
    EXPECT_EQ(puzzles[0]->steps[0]->conditions_and[1]->condition, PuzzleLogicStatement::Condition::lesser_or_equal);
    EXPECT_EQ(puzzles[0]->lavastones, 4);

    const auto afflictions = CsvDefinitions::Whole<AfflictionDefinition>("[entry],id,plague,,,\n"
                                                                         ",intParameters,,,,\n"
                                                                         ",,,lastsFor,3600,\n"
                                                                         ",,[entry],lastsForRand,600,\n"
                                                                         ",,,lost,1,\n"
                                                                         ",effects,,,,\n"
                                                                         ",,[entry],id,NoSuchEffect,\n"
                                                                         ",,[entry],id,WeatherEffect,\n"
                                                                         ",,,type,Snow,\n"
                                                                         ",worldResources,,,,\n"
                                                                         ",,[entry],id,well,\n"
                                                                         ",,,locations,a;b,\n"
                                                                         ",solutionIds,s1,,,\n");
    ASSERT_EQ(afflictions.size(), 1u);
    // Each [entry] holds one parameter. The row with lost follows lastsForRand without an [entry]
    // of its own, so it is not stored and asking for it gives 0.
    EXPECT_EQ(afflictions[0]->GetIntParameter("lastsForRand"), 600);
    EXPECT_EQ(afflictions[0]->GetIntParameter("lost"), 0);
    // The sheet lists two effects. The one with an unknown id is left out instead of ending the
    // load, so index 0 is the weather effect.
    ASSERT_EQ(afflictions[0]->newEffects.size(), 1u);
    EXPECT_EQ(afflictions[0]->newEffects[0]->type, "Snow");
    ASSERT_EQ(afflictions[0]->worldResources.size(), 1u);
    // The definition made from a world resource carries the resource's id twice, as its own and as
    // that of its plan.
    const auto placed = afflictions[0]->worldResources[0]->CreateDefinition();
    EXPECT_EQ(placed->id, "well");
    EXPECT_EQ(placed->plan->id, "well");
    EXPECT_EQ(placed->requirements, afflictions[0]->worldResources[0]->requirements);
}

// Each row below targets adds one name. The blank row between farm and pond neither adds an empty
// name nor ends the list, so pond still belongs to the same step.
TEST(Sheet, ABlankLineIsNoTarget)
{
    const auto tutorials = CsvDefinitions::Whole<TutorialDefinition>("[entry],id,first,\n"
                                                                     ",steps,,\n"
                                                                     ",[entry],type,tap\n"
                                                                     ",,targets,\n"
                                                                     ",,,farm\n"
                                                                     ",,,\n"
                                                                     ",,,pond\n");
    ASSERT_EQ(tutorials.size(), 1u);
    ASSERT_EQ(tutorials[0]->steps.size(), 1u);
    EXPECT_EQ(tutorials[0]->steps[0]->target, (std::vector<std::string>{"farm", "pond"}));
}

TEST(GameSettings, OverwritesByKey)
{
    GameSettings::Load("Age adult,16\nTotem 5 Bonus,2.5\nTotem 1 Bonus, 2.5 \nAge baby,\n,Age elderly,3\n");
    EXPECT_EQ(GameSettings::ageAdult, 16);
    // The text for this setting was 2.5 and the result is 5, while the setting below takes 2.5
    // even with spaces around it.
    EXPECT_EQ(GameSettings::totem5Bonus, 5);
    EXPECT_EQ(GameSettings::totem1Bonus, 2.5f);
    // The row for this key has an empty value, which must not turn the age into 0.
    EXPECT_EQ(GameSettings::ageBaby, 2);
    GameSettings::Load("Age slices,-20\n");
    EXPECT_GT(GameSettings::ageSlices, 0) << "the game waits for ever for the next slice";
    GameSettings::Reset();
    // Reset undoes the loaded 16. Without it the changed values would stay for whatever runs next
    // in the same process.
    EXPECT_EQ(GameSettings::ageAdult, 14);
    EXPECT_EQ(GameSettings::GetSpeed("walk", true), 150);
    EXPECT_EQ(GameSettings::GetSpeed("crawl", true), 100);
}

TEST(DataStorage, CraftingBookAndRecipes)
{
    DataStorage& store = SceneObject::Create("Definitions").Add<DataStorage>();
    std::string sheet = "crafting items,,,\n";
    // Appends to the sheet by reference, so each call adds one item of three rows, with its index
    // also used in its id.
    const auto item = [&sheet](int index) { sheet += fmt::format(",[entry],id,i{}\n,,page,Chapter3\n,,index,{}\n", index, index); };
    for (int i = 300; i < 305; ++i)
        item(i);
    for (int i = 312; i < 324; ++i)
        item(i);
    sheet += "crafting combinations,,,\n,[entry],items,a;b\n,,result,c\n,[entry],items,c;a\n,,result,d\n,[entry],items,x;y\n,,result,y\n,,level,1\n";
    ASSERT_TRUE(DataStorage::ReadFile("crafting", sheet));
    const auto& pages = DataStorage::CraftingPages();
    // The indices run from 300 to 304 and from 312 to 323, which makes 5 + 12 = 17 items. The gap
    // takes no places: the first page holds the 5 and then i312 to i318, the second the remaining
    // 5 from i319 on.
    ASSERT_EQ(pages.size(), 2u);
    EXPECT_EQ(pages[0].items.size(), 12u);
    EXPECT_EQ(pages[0].items[5], "i312");
    EXPECT_EQ(pages[1].items.size(), 5u);
    // a and b make c, and c and a make d, so d lies two steps from the raw items.
    EXPECT_EQ(DataStorage::GetCraftingItemGeneration("d"), 2);
    EXPECT_EQ(DataStorage::GetCraftingItemGeneration("y"), 1); // goes into its own making
    // b is no direct ingredient of d but goes into c, so the search has to follow the recipes
    // down.
    EXPECT_TRUE(DataStorage::ItemIsPart("d", "b"));
    EXPECT_FALSE(DataStorage::ItemIsPart("d", "x"));
    // The recipe was written as a;b, so the order of the ingredients must not matter.
    EXPECT_EQ(DataStorage::GetCraftingForCombination({"b", "a"})->result, "c");

    const auto trade = DataStorage::GetTrade("shell;fish;-r3");
    // The piece beginning with -r is read as the required level and does not count among the
    // goods.
    EXPECT_EQ(trade->items, (std::vector<std::string>{"shell", "fish"}));
    EXPECT_EQ(trade->techRequirement, 3);

    store.HandleVersion("2.14.3");
    // The parts are weighted as 2 * 10000 + 14 * 100 + 3 = 21403.
    EXPECT_EQ(DataStorage::VersionBundle(), 21403);
    // The running version is 2.14.3, and a minimum passes when it is not above that. 1.99.99 gives
    // 19999 and passes, 2.15.0 gives 21500 and does not. A minimum with only two parts is refused,
    // and a fourth part makes no difference.
    const struct { const char* minimum; bool allowed; } versions[] = {
        {"2.14.3", true}, {"2.13.9", true}, {"1.99.99", true}, {"2.15.0", false}, {"2.14", false}, {"2.14.3.7", true}};
    for (const auto& row : versions)
        EXPECT_EQ(DataStorage::VersionAllowed(row.minimum), row.allowed) << row.minimum;

    ASSERT_TRUE(DataStorage::ReadFile("researchtech", "Research Level 0 Cost,10\nResearch Level 1 Cost,20\nResearch Level 3 Cost,40\n"));
    // Level 2 is missing in the sheet and the list closes up, so the cost of level 3 stands at
    // index 2.
    EXPECT_EQ(DataStorage::Technologies().research, (std::vector{10, 20, 40}));
    // A level beyond the list gets the last cost, and a skill without any rows costs 0.
    EXPECT_EQ(DataStorage::Technologies().GetRequiredTechForSkillLevel(SkillType::research, 9), 40);
    EXPECT_EQ(DataStorage::Technologies().GetRequiredTechForSkillLevel(SkillType::healing, 0), 0);

    DataStorage::ReadFile("MainControl", R"({"CurrenciesMaximum":{"FD":5000}})");
    // A text that can't be parsed reports failure and leaves the earlier values in place, as the
    // maximum of 5000 below shows.
    EXPECT_FALSE(DataStorage::ReadFile("MainControl", "{broken"));
    EXPECT_EQ(DataStorage::MainControl().CurrenciesMaximum["FD"], 5000);
}
