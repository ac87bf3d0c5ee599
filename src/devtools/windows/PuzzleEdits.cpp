/*
 * Turns a table of finished puzzle states into changes of the village's objects. CompletePuzzle
 * and CompleteChapter1 differ in the key they look for and in whether the objects are built
 * afresh; both go through Apply, which hands the matching rows to RecordEdits one after another.
 * The objects, kinds of record and fields are named by plain text, so a misspelt one still
 * compiles, and Faults runs through the same table to find it. Nothing here marks a puzzle as
 * solved.
 */
#include "devtools/windows/PuzzleEdits.h"

#include "persistence/GameSaveInventory.h"

namespace
{
// One line of the table: the key it is looked up by, and the change to make. A puzzle that touches
// several kinds of record needs several lines with the same key.
struct Edit
{
    // Compared letter by letter, so it must be spelt exactly as the callers spell it. It views a
    // literal, which lives as long as the program.
    std::string_view of; // the puzzle
    RecordEdit edit;
};

// Stands in the same column as the puzzles' names but is none of them. A constant rather than a
// repeated literal, because the rows, CompletePuzzle and CompleteChapter1 must all agree on it.
constexpr std::string_view chapter1 = "chapter 1";

// Each row gives the objects, parted by spaces where there are several, then their kind of record,
// then the fields to set as JSON. One object may stand under several puzzles, each asking for its
// own share: the three statues are just revealed for "worship", get their parts for "statue" and
// the glass as well for "krakendefeat". Under the chapter each object stands in one row, with all
// its fields together, because those rows are applied afresh: "scienceboard" gets its four plans
// at once there, where the puzzles add theirs one by one.
constexpr Edit edits[] = {
    {"krakendefeat", {"yellowstatue bluestatue redstatue", "StatueBase",
        R"({"revealed": true, "partA": true, "partB": true, "partC": true, "hasGlass": true, "partARevealed": "now", "partBRevealed": "now", "partCRevealed": "now"})"}},
    {"scarecrow", {"scarecrow", "Scarecrow", R"({"deadBranches": 1000, "straw": 1000, "ropes": 1000, "pumpkinHead": true})"}},
    {"scarecrow", {"scarecrowpumpkin", "ScarecrowPumpkin", R"({"planted": true, "carved": true, "fertilizedAt": "now-10"})"}},
    {"flowergarden", {"krakengarden", "KrakenGarden", R"({"baseBuilt": true, "hasGrass": true, "hasFertilizer": true, "hasWater": true, "wateredAt": "now-10"})"}},
    {"flowergarden", {"rosepot lotuspot tigerlilypot blackorchidpot", "KrakenGardenPot", R"({"wateredAt": "now-10", "_potState": 5})"}},
    {"release_the_kraken", {"rockeye1 rockeye2", "PickupObject", R"({"used": true})"}},
    {"release_the_kraken", {"krakenstatue", "KrakenStatue", R"({"eye1Delivered": true, "eye2Delivered": true, "eye1Placed": true, "eye2Placed": true})"}},
    {"release_the_kraken", {"supportrock", "PondCover", R"({"state": 3})"}},
    {"crafting_hut", {"crafthut", "CraftHut", R"({"progress": 1000})"}},
    {"crafting_hut", {"appletreecraft", "AppleTreeCraft", R"({"hasRoot": false, "started": true, "deathTime": "now-1"})"}},
    {"crafting_hut", {"constructiontable", "ConstructionTable", R"({"hasRib": true, "hasAxe": true})"}},
    {"crafting_hut", {"scienceboard", "ScienceBoard", R"({"hasCraftPlans": true})"}},
    {"rhubarb_pie", {"dinnertable", "DinnerTable", R"({"pieCookedOnce": true, "pieCooked": 1})"}},
    {"unwantedguard", {"bear", "Bear", R"({"eatenPie": true})"}},
    {"dock", {"woodpile1 woodpile2 woodpile3", "PickupObject", R"({"used": true})"}},
    {"dock", {"docks", "Docks", R"({"woodGathered": 10, "woodFixed": 10})"}},
    {"hospital", {"scienceboard", "ScienceBoard", R"({"hasHealingHutPlans": true})"}},
    {"hospital", {"healinghut", "HealingHut", R"({"progress": 1000})"}},
    {"towncentermural", {"krakendebris", "KrakenDebris", R"({"rocksUsed": 1000})"}},
    {"towncentermural", {"mural", "Mural", R"({"_state": 3, "redPaint": true, "bluePaint": true, "greenPaint": true})"}},
    {"towncentermural", {"scienceboard", "ScienceBoard", R"({"hasMuralPlans": true})"}},
    {"worship", {"metalpedestal1 metalpedestal2 stonepedestal1 stonepedestal2", "Pedestal", R"({"repaired": true})"}},
    {"worship", {"yellowstatue bluestatue redstatue", "StatueBase", R"({"revealed": true})"}},
    {"worship", {"krakenstatue", "KrakenStatue",
        R"({"eye1Delivered": true, "eye2Delivered": true, "eye1Placed": true, "eye2Placed": true, "hasOil": true, "oilFire": true})"}},
    {"garden", {"appletreegarden", "AppleTreeGarden", R"({"treePlanted": "now-1"})"}},
    {"garden", {"garden", "Garden",
        R"({"_rhubarbState": 3, "_strawberryState": 3, "_blueberryState": 3, "pzRhubarb": true, "pzStrawberry": true, "pzBlueberry": true, "cleaned": true})"}},
    {"waterwheel", {"waterWheel", "WaterWheel", R"({"_state": 5})"}},
    {"waterwheel", {"scienceboard", "ScienceBoard", R"({"hasWaterWheelPlans": true})"}},
    {"antidote", {"snakenest", "SnakeNest", R"({"moved": true, "eggsPlaced": "now-10", "hasPoisoned": true, "hasAntidote": true})"}},
    {"observatory", {"scienceboard", "ScienceBoard", R"({"hasObservatoryPlans": true})"}},
    {"observatory", {"observatory", "Observatory",
        R"({"framing": 1000, "_treeTrunkState": 4, "sunIdol": true, "moonIdol": true, "hasMirror": true, "mirrorPolish": 1000, "mirrorPlaced": true, "finished": true})"}},
    {"school", {"scienceboard", "ScienceBoard", R"({"hasSchoolPlans": true})"}},
    {"school", {"school", "School", R"({"progress": 1000, "_bookcaseState": 2})"}},
    {"clayhut", {"clayhut", "ClayHut", R"({"clayBricks": 1000})"}},
    {"statue", {"yellowstatue bluestatue redstatue", "StatueBase",
        R"({"revealed": true, "partA": true, "partB": true, "partC": true, "partARevealed": "now", "partBRevealed": "now", "partCRevealed": "now"})"}},
    {"statue", {"scienceboard", "ScienceBoard", R"({"hasYellowStatuePlans": true})"}},
    {"setup_camp", {"firepit", "FirePit", R"({"hasHusk": true, "hasWood": true, "started": true, "startedTime": "now"})"}},
    {"setup_camp", {"huskspot", "PickupObject", R"({"used": true})"}},
    {"setup_camp", {"breedinghut", "BreedingHut", R"({"progress": 1000})"}},
    {"reservoir", {"scienceboard", "ScienceBoard", R"({"hasWaterOilPlans": true})"}},
    {"reservoir", {"wateroil", "OilWater", R"({"cemented": 1000})"}},
    {"reservoir", {"reservoirwood1 reservoirwood2 reservoirwood3", "PickupObject", R"({"used": true})"}},
    {"reservoir", {"reservoir", "Reservoir",
        R"({"woodPiece": 1000, "topTrenchDug": 1000, "bottomTrenchDug": 1000, "baseProgress": 1000, "wheelBuilt": 1000, "pinInstalled": 1000, "damBuilt": true, "oreCollected": true, "oreUsed": true, "leadPipe": true, "waterFilter": true, "damRemoved": true})"}},
    {"demolition", {"digsitea digsiteb digsitec", "Digsite", R"({"revealed": true, "exploded": true})"}},
    {"rebuildingcivilization", {"huta hutb hutc", "BreedingHut", R"({"progress": 1000, "onFire": false, "chapter2Fire": true})"}},
    {"rebuildingcivilization", {"clothinghut", "ClothingHut", R"({"progress": 1000, "_braid": 4, "onFire": false, "chapter2Fire": true})"}},
    {"rebuildingcivilization", {"residencehut", "ResidenceHut", R"({"progress": 1000, "onFire": false, "chapter2Fire": true, "baseBuilt": true})"}},

    {chapter1, {"firepit", "FirePit", R"({"hasHusk": true, "hasWood": true, "started": true, "hasDiamond": false, "startedTime": "now"})"}},
    {chapter1, {"huskspot", "PickupObject", R"({"used": true})"}},
    {chapter1, {"breedinghut", "BreedingHut", R"({"progress": 1000, "onFire": false, "chapter2Fire": false})"}},
    {chapter1, {"constructiontable", "ConstructionTable", R"({"hasRib": true, "hasAxe": true})"}},
    {chapter1, {"crafthut", "CraftHut", R"({"progress": 1000})"}},
    {chapter1, {"appletreecraft", "AppleTreeCraft", R"({"hasRoot": false, "started": true, "deathTime": "now-1"})"}},
    {chapter1, {"rockeye1 rockeye2", "PickupObject", R"({"used": true})"}},
    {chapter1, {"krakenstatue", "KrakenStatue",
        R"({"eye1Delivered": true, "eye2Delivered": true, "eye1Placed": true, "eye2Placed": true, "hasOil": true, "oilFire": true})"}},
    {chapter1, {"metalpedestal1 metalpedestal2 stonepedestal1 stonepedestal2", "Pedestal", R"({"repaired": true})"}},
    {chapter1, {"yellowstatue redstatue bluestatue", "StatueBase",
        R"({"revealed": true, "partA": true, "partB": true, "partC": true, "hasGlass": true, "partARevealed": "now", "partBRevealed": "now", "partCRevealed": "now"})"}},
    {chapter1, {"appletreegarden", "AppleTreeGarden", R"({"treePlanted": "now-1"})"}},
    {chapter1, {"garden", "Garden",
        R"({"_rhubarbState": 3, "_strawberryState": 3, "_blueberryState": 3, "pzRhubarb": true, "pzStrawberry": true, "pzBlueberry": true, "cleaned": true})"}},
    {chapter1, {"dinnertable", "DinnerTable", R"({"pieCookedOnce": true, "stewAllEaten": true, "pieMade": false, "pieCooked": 1})"}},
    {chapter1, {"clayhut", "ClayHut", R"({"clayBricks": 1000})"}},
    {chapter1, {"snakenest", "SnakeNest", R"({"moved": true, "hasPoisoned": true, "hasAntidote": true, "eggsPlaced": "now-10"})"}},
    {chapter1, {"waterWheel", "WaterWheel", R"({"_state": 5})"}},
    {chapter1, {"docks", "Docks", R"({"woodGathered": 10, "woodFixed": 10})"}},
    {chapter1, {"woodpile1 woodpile2 woodpile3", "PickupObject", R"({"used": true})"}},
    {chapter1, {"supportrock", "PondCover", R"({"state": 3})"}},
    {chapter1, {"ministatue", "BreedingHut", R"({"progress": 1000})"}},
    {chapter1, {"scienceboard", "ScienceBoard",
        R"({"hasCraftPlans": true, "hasMiniStatuePlans": true, "hasWaterWheelPlans": true, "hasYellowStatuePlans": true})"}},
};

// A chapter builds its objects afresh; a puzzle changes what is there.
void Apply(std::string_view of, bool afresh)
{
    // Goes through the whole table instead of stopping at the first match, since the rows of a key
    // needn't be alone. "flowergarden" leads to two calls, first for the garden and then for its
    // four pots, in the order of the table. A key without rows leads to none.
    for (const Edit& row : edits)
        if (row.of == of)
            RecordEdits::Apply(row.edit, afresh);
}
}

// Can be called again for the same puzzle: the rows set fixed values rather than adding to what is
// there, and the items below are handed out just where they are missing.
void PuzzleEdits::CompletePuzzle(std::string_view puzzle)
{
    // The chapter's key would match its rows like any puzzle's name, and they would then be laid
    // over the existing records instead of building them afresh. That way in is left to
    // CompleteChapter1.
    if (puzzle == chapter1)
        return;
    // False keeps the fields that the row doesn't name, so plans that another puzzle put on the
    // science board stay there.
    Apply(puzzle, false);
    // This puzzle also needs things in the inventory, which no row of the table can give. Each
    // item is asked for by itself: whoever has the charcoal already gets one each of the other
    // four and no second charcoal.
    if (puzzle == "demolition")
        for (const char* item : {"charcoal_resource", "saltpeter_resource", "finepowder_resource", "boompowder_resource", "boomstick_resource"})
            if (!GameSave::GetInventoryItem(item))
                GameSave::GainItem(item, "resource", 1);
}

// Doesn't go through the single puzzles' rows. A change to what a puzzle leaves behind has to be
// made in the chapter's rows too if it should hold for both.
void PuzzleEdits::CompleteChapter1()
{
    // True, so what an object went through before doesn't mix with the state that the chapter's
    // row describes.
    Apply(chapter1, true);
}

// Checks without applying anything. The result is empty when no row has a complaint.
std::string PuzzleEdits::Faults()
{
    std::string faults;
    // Takes in the chapter's rows as well as the puzzles', and goes on after a bad row, so that
    // one run tells about all of them.
    for (const Edit& row : edits)
        faults += RecordEdits::Faults(row.edit);
    return faults;
}
