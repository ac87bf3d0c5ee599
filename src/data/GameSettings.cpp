/*
 * Fills the static members of GameSettings from a sheet and can put their first values back. One
 * table ties each sheet key to the address of a member, and Load, Reset and BuiltIn all walk that
 * same table, so a new setting needs just one more row. BuiltIn copies the members once, on its
 * first call, which is why Load calls it before it writes anything. GetSpeed stands apart from
 * this and picks one of the four loaded speeds from a word.
 */
#include "data/GameSettings.h"

#include "data/SheetBlock.h"
#include "engine/core/Log.h"

#include <variant>

namespace
{
// One row of the table: the key as the sheet has it and the address of the member it sets. The row
// owns nothing and holds no number, so the table can be constexpr while the settings themselves
// change.
struct Setting
{
    std::string_view key;
    // The pointer's type decides through std::visit whether the cell is read as a whole number or
    // a fraction. A bool or double member doesn't fit in here until the variant has an alternative
    // for it.
    std::variant<int*, float*> value;
};

// Some keys are misspelt; the sheets are written with them.
constexpr Setting settings[] = {
    {"Chance of twins", &GameSettings::chanceOfTwins},
    {"Chance of tripplets", &GameSettings::chanceOfTriplets},
    {"Chance of not working", &GameSettings::chanceOfNotWorking},
    {"Chance of not using skills", &GameSettings::chanceOfNotUsingSkills},
    {"Chance of work dislike", &GameSettings::chanceOfWorkDislike},
    {"Chance of using preferred skill", &GameSettings::chanceOfUsingPreferredSkill},
    {"Chance of doing nothing", &GameSettings::chanceOfDoingNothing},
    {"Chance of vocational injury", &GameSettings::chanceOfVocationalInjury},
    {"Chance of starvation damage", &GameSettings::chanceOfStarvationDamage},
    {"Chance of disease damage", &GameSettings::chanceOfDiseaseDamage},
    {"Chance of recuperating", &GameSettings::chanceOfRecuperating},
    {"Chance of elderly disease", &GameSettings::chanceOfElderlyDisease},
    {"Motivator modifier", &GameSettings::motivatorModifier},
    {"Chance of rain behavior", &GameSettings::chanceOfRainBehavior},
    {"Pregnancy modifier", &GameSettings::pregnancyModifier},
    {"Chance of natural skill", &GameSettings::chanceOfNaturalSkill},
    {"Chance of natural skill level", &GameSettings::chanceOfNaturalSkillLevel},
    {"Chance of first like", &GameSettings::chanceOfFirstLike},
    {"Chance of second like", &GameSettings::chanceOfSecondLike},
    {"Trainee skill level", &GameSettings::traineeSkillLevel},
    {"Adept skill level", &GameSettings::adeptSkillLevel},
    {"Master skill level", &GameSettings::masterSkillLevel},
    {"Minimum predisposed skill value", &GameSettings::minPredisposedSkillValue},
    {"Base tech tick", &GameSettings::baseTechTick},
    {"Bonus tech tick", &GameSettings::bonusTechTick},
    {"Level 1 research tick", &GameSettings::level1ResearchTick},
    {"Level 2 research tick", &GameSettings::level2ResearchTick},
    {"Tech research bonus", &GameSettings::techResearchBonus},
    {"Medicine longevity bonus", &GameSettings::medicineLongevityBonus},
    {"Food low level", &GameSettings::foodLowLevel},
    {"Food ok level", &GameSettings::foodOkLevel},
    {"Food abundant level", &GameSettings::foodAbundantLevel},
    {"Farm refresh interval", &GameSettings::farmRefreshInterval},
    {"Farm refresh amount", &GameSettings::farmRefreshAmount},
    {"Berry refresh amount", &GameSettings::berryRefreshAmount},
    {"Berry strawberry chance", &GameSettings::berryStrawberryChance},
    {"Coconut starting amount", &GameSettings::coconutStartingAmount},
    {"Coconut refresh amount", &GameSettings::coconutRefreshAmount},
    {"Enough coconuts to pick", &GameSettings::enoughCoconutsToPick},
    {"Food consumption rate", &GameSettings::foodConsumptionRate},
    {"Crawl speed", &GameSettings::crawlSpeed},
    {"Walk speed", &GameSettings::walkSpeed},
    {"Run speed", &GameSettings::runSpeed},
    {"Sprint speed", &GameSettings::sprintSpeed},
    {"Health mercy level", &GameSettings::healthMercyLevel},
    {"Base learning rate", &GameSettings::baseLearningRate},
    {"Age baby", &GameSettings::ageBaby},
    {"Age adult", &GameSettings::ageAdult},
    {"Age elderly", &GameSettings::ageElderly},
    {"Age mortability", &GameSettings::ageMortality},
    {"Age can breed", &GameSettings::ageCanBreed},
    {"Age slices", &GameSettings::ageSlices},
    {"Healthy health", &GameSettings::healthyHealth},
    {"Villager save batch count", &GameSettings::villagerSaveBatchCount},
    {"Villager size", &GameSettings::villagerSize},
    {"Butterfly attracted chance", &GameSettings::butterflyAttractedChance},
    {"Butterfly newspot chance", &GameSettings::butterflyNewSpotChance},
    {"Mosquito newspot chance", &GameSettings::mosquitoNewSpotChance},
    {"Hermitcrab idle chance", &GameSettings::hermitCrabChanceForIdle},
    {"First island event time", &GameSettings::IslandEventFirstTimer},
    {"Quiet time between stories", &GameSettings::IslandForcedTimer},
    {"Minimum island event time", &GameSettings::IslandEventMinimumTimer},
    {"Maximum island event time", &GameSettings::IslandEventMaximumTimer},
    {"Rain storm chance", &GameSettings::IslandRainStormChance},
    {"Rain chance", &GameSettings::IslandRainChance},
    {"Light rain chance", &GameSettings::IslandLightRainChance},
    {"Drought chance", &GameSettings::IslandDroughtChance},
    {"Rain storm intensity", &GameSettings::IslandStormIntensity},
    {"Rain storm intensity random", &GameSettings::IslandStormIntensityRand},
    {"Rain storm time", &GameSettings::IslandStormTime},
    {"Rain storm time random", &GameSettings::IslandStormTimeRand},
    {"Rain intensity", &GameSettings::IslandRainIntensity},
    {"Rain intensity random", &GameSettings::IslandRainIntensityRand},
    {"Rain time", &GameSettings::IslandRainTime},
    {"Rain time random", &GameSettings::IslandRainTimeRand},
    {"Light rain intensity", &GameSettings::IslandLightRainIntensity},
    {"Light rain intensity random", &GameSettings::IslandLightRainIntensityRand},
    {"Light rain time", &GameSettings::IslandLightRainTime},
    {"Light rain time random", &GameSettings::IslandLightRainTimeRand},
    {"Sunny time", &GameSettings::IslandSunnyTime},
    {"Sunny time random", &GameSettings::IslandSunnyTimeRand},
    {"Drought time", &GameSettings::IslandDroughtTime},
    {"Drought time random", &GameSettings::IslandDroughtTimeRand},
    {"Frog collecting time", &GameSettings::frogCollectingTime},
    {"Frog collecting time random", &GameSettings::frogCollectingTimeRand},
    {"Heron visit time", &GameSettings::heronVisitForDays},
    {"Frog infestation sickness", &GameSettings::frogInfestationSickness},
    {"Frog maximum count", &GameSettings::frogMaxCount},
    {"Frog infestation day 1 interval", &GameSettings::frogInfestationDay1Interval},
    {"Frog infestation day 2 interval", &GameSettings::frogInfestationDay2Interval},
    {"Frog infestation day 3 interval", &GameSettings::frogInfestationDay3Interval},
    {"Wheelspin cost", &GameSettings::wheelSpinCost},
    {"Totem 1 Max", &GameSettings::totem1Max},
    {"Totem 2 Max", &GameSettings::totem2Max},
    {"Totem 3 Max", &GameSettings::totem3Max},
    {"Totem 4 Max", &GameSettings::totem4Max},
    {"Totem 5 Max", &GameSettings::totem5Max},
    {"Totem Xmas17 Max", &GameSettings::totemX17Max},
    {"Totem 1 Bonus", &GameSettings::totem1Bonus},
    {"Totem 2 Bonus", &GameSettings::totem2Bonus},
    {"Totem 3 Bonus", &GameSettings::totem3Bonus},
    {"Totem 4 Bonus", &GameSettings::totem4Bonus},
    {"Totem 5 Bonus", &GameSettings::totem5Bonus},
    {"Totem Xmas17 Bonus", &GameSettings::totemX17Bonus},
    {"Craft tree die seconds", &GameSettings::craftTreeDieSeconds},
    {"Garden dry seconds", &GameSettings::gardenDrySeconds},
    {"Garden planting count", &GameSettings::gardenPlantingCount},
    {"Pie Pieces", &GameSettings::piePieces},
    {"Snake Eggs Hatch Time", &GameSettings::snakeEggsHatchTime},
    {"Snake Sickness", &GameSettings::snakeSickness},
    {"Crafting Lavastones to time", &GameSettings::lavastoneToSeconds},
    {"Trades Tech 1 Mult", &GameSettings::tradeTechOne},
    {"Trades Tech 2 Mult", &GameSettings::tradeTechTwo},
    {"Trades Tech 3 Mult", &GameSettings::tradeTechThree},
    {"Trades Tech 4 Mult", &GameSettings::tradeTechFour},
    {"Trades shown for", &GameSettings::tradeShown},
    {"Trades hidden for", &GameSettings::tradeHidden},
    {"Scarecrow Branches", &GameSettings::scarecrowBranchesNeeded},
    {"Scarecrow Straws", &GameSettings::scarecrowStrawsNeeded},
    {"Scarecrow Ropes", &GameSettings::scarecrowRopesNeeded},
};

// What Reset brings back; taken before the first sheet is read.
const std::vector<double>& BuiltIn()
{
    // Initialised once, on the first call; later calls return the same numbers, whatever the
    // settings hold by then. Code that changes a setting before that first call changes what Reset
    // restores.
    static const std::vector<double> values = [] {
        // A double holds a 32-bit int as well as a float exactly, so one list serves both types
        // and nothing is lost on the way back.
        std::vector<double> all;
        // Keeps the table's order: the number at index i belongs to settings[i], and Reset depends
        // on that.
        for (const Setting& setting : settings)
            std::visit([&all](const auto* value) { all.push_back(*value); }, setting.value);
        return all;
    }();
    return values;
}
}

// Writes straight into the shared static members and doesn't call Reset first, so a second sheet
// is laid over the values of the one before.
void GameSettings::Load(std::string_view sheet)
{
    // Called for its side effect. Without it, a first Reset after loading would take the sheet's
    // numbers for the built-in ones.
    BuiltIn();
    // Remembered before the loop, which may overwrite it. This is the value in force before this
    // sheet, which needn't be the built-in one.
    const int slicesBefore = ageSlices;
    const Grid grid = CsvParser::ParseSheet(sheet);
    // The far edges belong to the block, so a width of 2 covers the columns 0 to 2, and the height
    // is one less than the number of rows: 130 rows give a height of 129, for the rows 0 to 129.
    const SheetBlock block{grid, {0, 0, 2, static_cast<int>(grid.size()) - 1}};
    for (const Setting& setting : settings)
        std::visit([&](auto* value) { block.Read(setting.key, *value); }, setting.value);
    // Time could not pass in such slices.
    if (ageSlices < 1)
    {
        // Logged before the old value returns, so that the message shows the number that was
        // refused.
        Log::Warning("{}: \"Age slices\" can't be {}", SheetBlock::sheetName, ageSlices);
        // Just this setting goes back; the others keep what the sheet gave them. If it was 4 and
        // the sheet says 0, it is 4 again.
        ageSlices = slicesBefore;
    }
}

// Copies the numbers back by index and casts each one to the type of its member. Called before any
// Load, it takes the copy at that moment and so changes nothing.
void GameSettings::Reset()
{
    for (size_t i = 0; i < std::size(settings); ++i)
        std::visit([i](auto* value) { *value = static_cast<std::remove_reference_t<decltype(*value)>>(BuiltIn()[i]); }, settings[i].value);
}

// Looks for parts of the word, so "run_away" counts as running. Somebody who likes running gets
// the next faster speed: crawling becomes walking, walking becomes running, running becomes
// sprinting.
int GameSettings::GetSpeed(std::string_view word, bool likesRunning)
{
    // Case counts here: "Run" doesn't contain "run" and ends up at the walking speeds.
    const auto contains = [word](std::string_view part) { return word.find(part) != word.npos; };
    // The order of the tests decides when a word holds several parts: "crawl or run" is taken as
    // crawling.
    if (contains("crawl"))
        return likesRunning ? walkSpeed : crawlSpeed;
    if (contains("run"))
        return likesRunning ? sprintSpeed : runSpeed;
    // There is nothing faster than a sprint, so likesRunning makes no difference here.
    if (contains("sprint"))
        return sprintSpeed;
    // Any other word, an empty one included, means walking.
    return likesRunning ? runSpeed : walkSpeed;
}
