/*
 * Brings an island's objects to the state that the story's first chapters leave behind, by a fixed
 * table of record edits instead of play. Each row names one or more objects, the kind of their
 * record and the JSON values meant for it. CompleteChapters walks the table from top to bottom and
 * hands the rows that fit the wanted chapter to RecordEdits, while Faults puts the same table
 * through a check that collects messages.
 */
#include "survival/PreparedIsland.h"

#include "world/RecordEdits.h"

namespace
{
// One step of the preparation: an edit, and the chapter that decides whether it is made. An object
// may have several rows, as scienceboard has, whose plans are split between a row of 0 and a row
// of 2.
struct Row
{
    int chapter; // 0: whichever chapter is the last one
    RecordEdit edit;
};

// In this order, since objects look at each other.
constexpr Row rows[] = {
    {0, {"firepit", "FirePit", R"({"hasHusk": true, "hasWood": true, "started": true, "startedTime": "now"})"}},
    {0, {"huskspot woodpile1 woodpile2 woodpile3 rockeye1 rockeye2 crabstone", "PickupObject", R"({"used": true})"}},
    {1, {"breedinghut", "BreedingHut", R"({"progress": 1000})"}},
    {0, {"docks", "Docks", R"({"woodGathered": 10, "woodFixed": 10})"}},
    {1, {"crafthut", "CraftHut", R"({"progress": 1000})"}},
    {0, {"appletreecraft", "AppleTreeCraft", R"({"hasRoot": false, "deathTime": "now-1"})"}},
    {0, {"constructiontable", "ConstructionTable", R"({"hasRib": true, "hasAxe": true})"}},
    {0, {"scienceboard", "ScienceBoard", R"({"hasCraftPlans": true, "hasWaterWheelPlans": true, "hasYellowStatuePlans": true})"}},
    {0, {"metalpedestal1 metalpedestal2 stonepedestal1 stonepedestal2", "Pedestal", R"({"repaired": true})"}},
    {0, {"krakenstatue", "KrakenStatue",
            R"({"eye1Delivered": true, "eye2Delivered": true, "eye1Placed": true, "eye2Placed": true, "hasOil": true, "oilFire": true})"}},
    {0, {"wallruby", "WallRuby", R"({"inWall": false})"}},
    {1, {"clayhut", "ClayHut", R"({"clayBricks": 1000})"}},
    {2, {"appletreegarden", "AppleTreeGarden", R"({"treePlanted": "now-1"})"}},
    {2, {"garden", "Garden",
            R"({"_rhubarbState": 3, "_strawberryState": 3, "_blueberryState": 3, "pzRhubarb": true, "pzStrawberry": true, "pzBlueberry": true, "cleaned": true})"}},
    {2, {"dinnertable", "DinnerTable", R"({"pieCooked": 1, "pieCookedOnce": true})"}},
    {2, {"snakenest", "SnakeNest", R"({"moved": true, "eggsPlaced": "now-10", "hasPoisoned": true, "hasAntidote": true})"}},
    {0, {"waterWheel", "WaterWheel", R"({"_state": 5})"}},
    {0, {"yellowstatue bluestatue redstatue", "StatueBase",
            R"({"revealed": true, "partA": true, "partB": true, "partC": true, "partARevealed": "now", "partBRevealed": "now", "partCRevealed": "now", "hasGlass": true})"}},
    // Open before the statues have their glass, it would show the kraken, who roars.
    {0, {"supportrock", "PondCover", R"({"state": 3})"}},
    {2, {"krakendebris", "KrakenDebris", R"({"rocksUsed": 1000})"}},
    {2, {"mural", "Mural", R"({"_state": 3, "redPaint": true, "bluePaint": true, "greenPaint": true})"}},
    {2, {"scienceboard", "ScienceBoard", R"({"hasMuralPlans": true, "hasObservatoryPlans": true, "hasWaterOilPlans": true})"}},
    {2, {"scarecrow", "Scarecrow", R"({"deadBranches": 1000, "straw": 1000, "ropes": 1000, "pumpkinHead": true})"}},
    {2, {"scarecrowpumpkin", "ScarecrowPumpkin", R"({"planted": true, "fertilizedAt": "now-10", "carved": true})"}},
    {2, {"digsitea digsiteb digsitec", "Digsite", R"({"revealed": true, "exploded": true})"}},
    {2, {"bear", "Bear", R"({"eatenPie": true})"}},
    {2, {"krakengarden", "KrakenGarden", R"({"baseBuilt": true, "hasGrass": true, "hasFertilizer": true, "hasWater": true, "wateredAt": "now-10"})"}},
    {2, {"rosepot lotuspot tigerlilypot blackorchidpot", "KrakenGardenPot", R"({"wateredAt": "now-10", "_potState": 5})"}},
    {2, {"observatory", "Observatory",
            R"({"framing": 1000, "_treeTrunkState": 4, "sunIdol": true, "moonIdol": true, "hasMirror": true, "mirrorPolish": 1000, "mirrorPlaced": true, "finished": true})"}},
    {2, {"wateroil", "OilWater", R"({"cemented": 1000})"}},
    {2, {"reservoirwood1 reservoirwood2 reservoirwood3", "PickupObject", R"({"used": true})"}},
    {2, {"reservoir", "Reservoir",
            R"({"woodPiece": 1000, "topTrenchDug": 1000, "bottomTrenchDug": 1000, "baseProgress": 1000, "wheelBuilt": 1000, "pinInstalled": 1000, "damBuilt": true, "oreCollected": true, "oreUsed": true, "leadPipe": true, "waterFilter": true, "damRemoved": true})"}},
};
}

// Applies the rows of 0 and those of exactly the given chapter; the chapters are not added up.
// With 2, docks (0) and garden (2) are edited, but breedinghut (1) is not. A number other than 1
// or 2 leaves just the rows of 0.
void PreparedIsland::CompleteChapters(int last)
{
    // A plain walk from top to bottom: sorting the rows or grouping them by chapter would break
    // the order that the table relies on.
    for (const Row& row : rows)
        if (row.chapter == 0 || row.chapter == last)
            RecordEdits::Apply(row.edit);
}

// Looks at all rows whatever their chapter, so one call covers both values that CompleteChapters
// takes.
std::string PreparedIsland::Faults()
{
    std::string faults;
    for (const Row& row : rows)
        faults += RecordEdits::Faults(row.edit);
    // The messages are joined in table order, and an empty result means that no row gave one.
    return faults;
}
