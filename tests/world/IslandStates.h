/*
 * Holds starting points for driver scripts as plain data. A script takes one entry, carries out
 * its words line by line, enters the village, gives what is listed as later, and lets the seconds
 * pass. Several entries are needed because one village cannot be in all these conditions at once:
 * the oven, for example, holds clay in one of them and an uncooked pie in others, and the bear has
 * eaten its pie in one and not in another.
 */
#pragma once

// Moments of a village, each as the words that bring it there ("given ..." of driver scripts). Together they let
// every plan be carried out that takes something from one place to another.
struct IslandState
{
    // Says which moment is meant; each entry has a name of its own, so that a failing plan can be
    // traced to its state.
    const char* name;
    // The text is a raw string, so it begins with a line break and every line keeps its
    // indentation; whoever splits it has to cope with an empty first line and leading blanks. An
    // object line gives the identifier, the field and the value, as in "object docks woodGathered
    // 5". Moments are written as offsets such as -90h, which keeps them valid whenever the state
    // is used.
    const char* words;      // one a line
    // An empty text means there is nothing to give. The entry for the statues uses it for an item
    // that is brought to an object, written as the object and then the item.
    const char* later = ""; // given when the village is entered, since no record keeps it
    // Fields are filled in order, so an entry that sets this must also write out later, even if
    // that is empty, as the kitchen does.
    double seconds = 1;     // that pass then
};

// Object fields are named as the objects' records name them, so renaming a field there means
// changing it here too. The compiler sees only text and cannot tell. Entries that look alike
// differ in what matters for the next step: firstPin has wheelBuilt 1, while secondPin has
// wheelBuilt 2 and pinInstalled 1. The same uncooked_pie becomes cooked_pie in the kitchen and
// fish_pie in later states, so item and result must be given together.
constexpr IslandState islandStates[] = {
    {"statues", R"(
        puzzle crafting_hut
        research crafting 5
        research farming 2
        object farm cropCount 500
        object redstatue revealed true
        object bluestatue revealed true
        object yellowstatue revealed true
        object wallruby fetched true
        object labstorage necklacePart1 true
        object labstorage necklacePart2 true
        object labstorage necklacePart3 true
        object clothinghut progress 1000
        object clothinghut _braid 3
        object anvil hasGoldNuggets true
        object anvil hasLavaDrop true
        object docks woodGathered 5
        object firepit started true
        object firepit startedTime -1m
        object cookingpot hasMixed true
        object dinnertable pieMade true
        object oven hot true
        object appletreegarden treePlanted -90h
        object garden cleaned true)",
        "rockeye2 water_resource"},
    {"kitchen", R"(
        puzzle crafting_hut
        puzzle garden
        flag RedStatuePartA
        research crafting 5
        object redstatue revealed true
        object yellowstatue revealed true
        object treeoflife mossCleared true
        object clothinghut progress 1000
        object clothinghut _braid 2
        object bluestatue revealed true
        object goldpan activated true
        object goldpan nuggets 3
        object firepit hasDiamond true
        object cookingpot hasMixed true
        object cookingpot hasHeat true
        object cookingpot heatedAt -90h
        object oven item uncooked_pie
        object oven result cooked_pie
        object oven started -9h
        object appletreecraft deathTime -100h)",
        "", 21 /* until a crate has come ashore */},
    {"waterwheel", R"(
        puzzles 1
        research crafting 5
        object waterWheel _state 2
        object anvil hasMetal true
        object anvil hasLavaDrop true
        object firepit started true
        object firepit startedTime -1m
        object oven item clay_resource
        object oven result softpot_resource
        object oven started -9h)"},
    {"reservoir", R"(
        puzzles 1
        puzzles 2
        chapter 2
        research farming 5
        research crafting 5
        research research 5
        object bear eatenPie false
        object reservoir damBuilt true
        object reservoir topTrenchDug 1
        object reservoir bottomTrenchDug 1
        object reservoir baseProgress 100
        object reservoir oreCollected true
        object constructiontable hasWaterFilter true
        object constructiontable hasAxe true
        object constructiontable hasScythe true
        object scarecrow deadBranches 100
        object scarecrow ropes 9
        object scarecrowpumpkin fertilizedAt -90h
        object scarecrowpumpkin carved true
        object dinnertable fishPieCooked 6)"},
    {"pipe", R"(
        puzzles 1
        puzzles 2
        chapter 2
        research crafting 5
        research research 5
        object bear eatenPie true
        object reservoir baseProgress 100
        object reservoir oreCollected true
        object anvil hasOre true
        object anvil hasLavaDrop true
        object digsitea exploded true
        object digsiteb exploded true
        object digsitec exploded true
        object observatory framing 100
        object observatory _treeTrunkState 3
        object observatory hasMirror true
        object observatory mirrorPolish 100
        object observatory mirrorPlaced true
        object oven item uncooked_pie
        object oven result fish_pie
        object oven started -2h)"},
    {"firstPin", R"(
        puzzles 1
        puzzles 2
        chapter 2
        research crafting 5
        research research 5
        object bear eatenPie true
        object scienceboard hasWaterOilPlans true
        object reservoir woodPiece 100
        object reservoir baseProgress 100
        object reservoir oreUsed true
        object reservoir leadPipe true
        object reservoir damRemoved true
        object reservoir wheelBuilt 1
        object anvil hasMetal true
        object anvil hasLavaDrop true
        object digsitea exploded true
        object digsiteb exploded true
        object digsitec exploded true
        object observatory framing 100
        object observatory _treeTrunkState 2
        object observatory hasMirror true
        object observatory mirrorPolish 100)"},
    {"secondPin", R"(
        puzzles 1
        puzzles 2
        chapter 2
        research crafting 5
        object reservoir baseProgress 100
        object reservoir oreUsed true
        object reservoir leadPipe true
        object reservoir damRemoved true
        object reservoir wheelBuilt 2
        object reservoir pinInstalled 1
        object anvil hasMetal true
        object anvil hasLavaDrop true
        object oven item uncooked_pie
        object oven result fish_pie
        object oven started -2h
        object dinnertable fishPie true
        object dinnertable fishPieCooked 6)"},
};
