/*
 * Answers questions about an island object by keyword, out of constant tables. Read looks for the
 * row with the name that the object's ObjectType() gives, checks the object's real class, and then
 * calls the reader that belongs to the keyword. The readers cast the object down without a check
 * of their own, so the class check has to come before them. A new reading needs a line in the list
 * of its kind, and a new kind needs a list and a row in kinds.
 */
#include "puzzles/ObjectReadings.h"

#include "buildings/BreedingHut.h"
#include "buildings/ClayHut.h"
#include "buildings/ClothingHut.h"
#include "buildings/CraftHut.h"
#include "buildings/Docks.h"
#include "buildings/HealingHut.h"
#include "buildings/ResidenceHut.h"
#include "buildings/School.h"
#include "buildings/ScienceBoard.h"
#include "nature/AppleTreeCraft.h"
#include "nature/AppleTreeGarden.h"
#include "nature/CoconutTree.h"
#include "nature/CookingPot.h"
#include "nature/DinnerTable.h"
#include "nature/FirePit.h"
#include "nature/GardenSpot.h"
#include "nature/OvenSpot.h"
#include "nature/Scarecrow.h"
#include "puzzles/ConstructionTable.h"
#include "puzzles/GroundCrack.h"
#include "puzzles/KrakenGarden.h"
#include "puzzles/KrakenStatue.h"
#include "puzzles/Mural.h"
#include "puzzles/Observatory.h"
#include "puzzles/ObservatorySites.h"
#include "puzzles/Pedestal.h"
#include "puzzles/PondCover.h"
#include "puzzles/QuestCreatures.h"
#include "puzzles/QuestItems.h"
#include "puzzles/QuestPieces.h"
#include "puzzles/Reservoir.h"
#include "puzzles/SnakeNest.h"
#include "puzzles/StatueBase.h"
#include "puzzles/WaterOil.h"
#include "puzzles/WaterWheel.h"

namespace
{
using Value = ObjectReadings::Value;
using Reading = ObjectReadings::Reading;
using CropType = GardenSpot::CropType;

// Left without a body, so that Get with something other than a pointer to a member doesn't
// compile.
template <class Member>
struct OwnerOf;
// Picks the class out of a member pointer. It fits methods as well as data, since Member may be a
// function type: &RepairSite::GetProgress gives RepairSite. A method that a class inherits gives
// the base that declares it, and Get then casts to that base.
template <class Owner, class Member>
struct OwnerOf<Member Owner::*>
{
    using Type = Owner;
};

// Value has no place for an enum, so enums go out as their int number, and reordering one changes
// what readers of the table get. Other types must fit one of the alternatives of Value, or the
// code doesn't compile. The test is made at compile time, so the branch that isn't taken needn't
// be valid for the type.
template <class T>
Value ToValue(const T& value)
{
    if constexpr (std::is_enum_v<T>)
        return static_cast<int>(value);
    else
        return value;
}

// A getter or a flag of the object, or a function of its own.
template <auto what>
Value Get(InteractiveObject& object)
{
    // The cast is unchecked: the object must be of the owner's class, which Read makes sure of
    // through isOne. std::invoke calls a method and reads a data member in the same way, so both
    // can stand in the tables. Each member gets a function of its own, and its address is what a
    // Reading keeps.
    return ToValue(std::invoke(what, static_cast<typename OwnerOf<decltype(what)>::Type&>(object)));
}

template <class T>
bool Is(const InteractiveObject& object)
{
    // Derived classes pass as well: a MagicalCrack is also a GroundCrack. The name in the row has
    // to match besides, so this alone doesn't choose the row.
    return dynamic_cast<const T*>(&object) != nullptr;
}

// The garden's getters need a crop, which Get can't hand over. As a template argument the crop is
// part of the function, and the result still fits the plain pointer in Reading. The two templates
// below do the same.
template <CropType crop>
Value StateOf(InteractiveObject& garden)
{
    // Indexed by the number of the state, so the order must be that of the garden's enum: 0 gives
    // "Empty" and 3 gives "Grown".
    constexpr const char* names[] = {"Empty", "Seeded", "Fertilized", "Grown"};
    // As size_t a negative state becomes a huge number, so the one comparison below covers both
    // ends: 4 and -1 both give "unknown" instead of reading past the names.
    const size_t state = static_cast<size_t>(static_cast<GardenSpot&>(garden).GetState(crop));
    return std::string(state < std::size(names) ? names[state] : "unknown");
}
template <CropType crop>
Value TimeUntilGrown(InteractiveObject& garden)
{
    return static_cast<GardenSpot&>(garden).GetTimeUntilGrown(crop);
}
template <CropType crop>
Value HasGrownOnce(InteractiveObject& garden)
{
    return static_cast<GardenSpot&>(garden).GetPuzzle(crop);
}

// These three are read through RepairSite. A list that contains them may stand only in rows whose
// class derives from it, since the cast in Get isn't checked.
constexpr Reading progress{"progress", Get<&RepairSite::GetProgress>};
constexpr Reading completed{"completed", Get<&RepairSite::IsFixed>};
constexpr Reading onFire{"on fire", Get<&RepairSite::IsOnFire>};

constexpr Reading hut[] = {progress, completed};
constexpr Reading repairableHut[] = {progress, completed, onFire};
constexpr Reading residenceHut[] = {progress, completed, onFire, {"base built", Get<&ResidenceHut::IsBaseBuilt>}};
constexpr Reading clothingHut[] = {progress, completed, {"braid", Get<&ClothingHut::GetBraidState>}};
// The bookcase is compared with one state, so the answer is a bool and not the number of the
// state. The lambda names Value as its result and captures nothing; without either it wouldn't
// convert to the pointer in Reading.
constexpr Reading school[] = {completed,
    {"bookcase full", [](InteractiveObject& object) -> Value { return static_cast<School&>(object).GetBookcaseState() == SchoolBookcaseState::Full; }}};
// "completed" goes to the clay hut's own getter here, not to the shared reading that asks
// RepairSite.
constexpr Reading clayHut[] = {
    {"completed", Get<&ClayHut::GetCompleted>},
    {"clay bricks", Get<&ClayHut::GetClayBricks>},
    {"clay bricks needed", Get<&ClayHut::GetClayBricksNeeded>},
};
// The row for this list gives nothing for an unknown keyword, so a misspelt plan can be told from
// one that isn't completed.
constexpr Reading scienceBoard[] = {
    {"crafthut", Get<&ScienceBoard::GetCraftHutPlansCompleted>},
    {"mini statue", Get<&ScienceBoard::GetMiniStatueCompleted>},
    {"waterwheel", Get<&ScienceBoard::GetWaterWheelCompleted>},
    {"yellow statue", Get<&ScienceBoard::GetHasYellowStatueCompleted>},
    {"mural", Get<&ScienceBoard::GetHasMuralPlansCompleted>},
    {"observatory", Get<&ScienceBoard::GetHasObservatoryPlansCompleted>},
    {"healinghut", Get<&ScienceBoard::GetHasHealingHutPlansCompleted>},
    {"school", Get<&ScienceBoard::GetHasSchoolPlansCompleted>},
    {"oil", Get<&ScienceBoard::GetHasWaterOilPlansCompleted>},
};
constexpr Reading docks[] = {
    {"wood gathered", Get<&Docks::GetWoodGathered>},
    {"wood fixed", Get<&Docks::GetWoodFixed>},
    {"wood needed", Get<&Docks::GetWoodNeededToFix>},
};
// Shared by the plain gathering spots and the garden's apple tree. Both readings cast to
// ResourceGatheringSpot, so a class whose list takes them in must derive from it.
constexpr Reading nextCollect{"next collect", Get<&ResourceGatheringSpot::GetNextCollectTime>};
constexpr Reading lastCollect{"last collect", Get<&ResourceGatheringSpot::GetLastCollected>};
constexpr Reading gatherSource[] = {nextCollect, lastCollect};
constexpr Reading appleTreeCraft[] = {
    {"has root", Get<&AppleTreeCraft::HasRoot>},
    {"started", Get<&AppleTreeCraft::GetStarted>},
    {"death time", Get<&AppleTreeCraft::GetDeathTime>},
};
constexpr Reading appleTreeGarden[] = {
    {"planted", Get<&AppleTreeGarden::GetTreePlanted>},
    {"time until grown", Get<&AppleTreeGarden::GetTimeUntilGrown>},
    nextCollect,
    lastCollect,
};
constexpr Reading coconutTree[] = {{"count", Get<&CoconutTree::CoconutsRemaining>}};
constexpr Reading cookingPot[] = {
    {"has water", Get<&CookingPot::GetHasWater>},
    {"has soapyherb", Get<&CookingPot::GetHasSoapyHerb>},
    {"has spicyherb", Get<&CookingPot::GetHasSpicyHerb>},
    {"has sweetherb", Get<&CookingPot::GetHasSweetHerb>},
    {"ready to mix", Get<&CookingPot::GetIsReadyToMix>},
    {"has mixed", Get<&CookingPot::GetHasMixed>},
    {"has heat", Get<&CookingPot::GetHasHeat>},
    {"time until ready", Get<&CookingPot::GetTimeUntilReady>},
};
// "cooked pie pieces" and "has cooked pie" ask the same getter: with 3 pieces the first passes on
// the count and the second gives true, with 0 the second gives false.
constexpr Reading dinnerTable[] = {
    {"has dough", Get<&DinnerTable::GetHasDough>},
    {"has apple", Get<&DinnerTable::GetHasApple>},
    {"has rhubarb", Get<&DinnerTable::GetHasRhubarb>},
    {"has fish", Get<&DinnerTable::GetHasFish>},
    {"has uncooked pie", Get<&DinnerTable::GetHasUncookedPie>},
    {"has uncooked fish pie", Get<&DinnerTable::GetHasUncookedFishPie>},
    {"cooked pie pieces", Get<&DinnerTable::GetCookedPie>},
    {"has cooked pie", [](InteractiveObject& object) -> Value { return static_cast<DinnerTable&>(object).GetCookedPie() > 0; }},
    {"has cooked fish pie", Get<&DinnerTable::GetCookedFishPie>},
    {"has cooked pie once", Get<&DinnerTable::GetCookedPieOnce>},
    {"stew bowl", Get<&DinnerTable::GetStewBowls>},
    {"stew all eaten", Get<&DinnerTable::GetStewAllEaten>},
};
constexpr Reading firePit[] = {
    {"has husk", Get<&FirePit::GetHasHusk>},
    {"has wood", Get<&FirePit::GetHasWood>},
    {"started", Get<&FirePit::GetStarted>},
    {"is heating", Get<&FirePit::GetIsHeating>},
};
// Three questions for each of three crops. A further crop needs a line in each group, since the
// crop is fixed at compile time and not taken from the keyword.
constexpr Reading garden[] = {
    {"cleaned", Get<&GardenSpot::GetCleaned>},
    {"tree planted", Get<&GardenSpot::GetTreePlanted>},
    {"time until dry", Get<&GardenSpot::GetTimeUntilDry>},
    {"rhubarb state", StateOf<CropType::Rhubarb>},
    {"strawberry state", StateOf<CropType::Strawberry>},
    {"blueberry state", StateOf<CropType::Blueberry>},
    {"rhubarb time until grown", TimeUntilGrown<CropType::Rhubarb>},
    {"strawberry time until grown", TimeUntilGrown<CropType::Strawberry>},
    {"blueberry time until grown", TimeUntilGrown<CropType::Blueberry>},
    {"puzzle rhubarb", HasGrownOnce<CropType::Rhubarb>},
    {"puzzle strawberry", HasGrownOnce<CropType::Strawberry>},
    {"puzzle blueberry", HasGrownOnce<CropType::Blueberry>},
};
constexpr Reading oven[] = {
    {"hot", Get<&OvenSpot::GetFurnaceHot>},
    {"loaded", Get<&OvenSpot::GetFurnaceLoaded>},
    {"item", Get<&OvenSpot::GetLoadedItem>},
    {"result", Get<&OvenSpot::GetResultItem>},
    {"time left", Get<&OvenSpot::GetTimeUntilReady>},
};
constexpr Reading scarecrow[] = {
    {"straw", Get<&Scarecrow::GetStraws>},
    {"straw needed", Get<&Scarecrow::GetStrawsNeeded>},
    {"ropes", Get<&Scarecrow::GetRopes>},
    {"ropes needed", Get<&Scarecrow::GetRopesNeeded>},
    {"dead branches", Get<&Scarecrow::GetDeadBranches>},
    {"dead branches needed", Get<&Scarecrow::GetDeadBranchesNeeded>},
    {"pumpkin head", Get<&Scarecrow::GetPumpkin>},
};
constexpr Reading scarecrowPumpkin[] = {
    {"time planted", Get<&ScarecrowPumpkin::GetFertilizedTime>},
    {"has grown", Get<&ScarecrowPumpkin::GetHasGrown>},
    {"carved", Get<&ScarecrowPumpkin::GetFaceCarved>},
};
constexpr Reading bear[] = {{"is away", Get<&Bear::GetIsAway>}};
constexpr Reading constructionTable[] = {
    {"has rib", Get<&ConstructionTable::GetHasRib>},
    {"has scythe", Get<&ConstructionTable::GetHasScythe>},
    {"has bonesaw", Get<&ConstructionTable::GetHasBoneSaw>},
    {"has honeycomb", Get<&ConstructionTable::GetHasHoneycomb>},
    {"has waterfilter", Get<&ConstructionTable::GetHasWaterFilter>},
};
constexpr Reading crack[] = {{"last shown", Get<&GroundCrack::GetLastShown>}};
constexpr Reading digsite[] = {{"revealed", Get<&Digsite::GetRevealed>}, {"exploded", Get<&Digsite::GetExploded>}};
constexpr Reading goldpan[] = {
    {"activated", Get<&Goldpan::GetIsActive>},
    {"nuggets", Get<&Goldpan::GetNuggetsFound>},
    {"nuggets needed", Get<&Goldpan::GetNuggetsNeeded>},
    {"used", Get<&Goldpan::GetUsed>},
};
// Shared by the lists of the pickup objects and the hot rock eye, so HotRockEye has to be a
// PickupObject for the cast to hold.
constexpr Reading used{"used", Get<&PickupObject::GetBeenUsed>};
constexpr Reading hotRockEye[] = {used, {"hot", Get<&HotRockEye::isHot>}};
constexpr Reading pickupObject[] = {used};
// "rocks left" asks the getter by which the mural decides how many rocks it wants and when its
// crack is full.
constexpr Reading krakenDebris[] = {{"rocks used", Get<&KrakenDebris::GetRocksUsed>}, {"rocks left", Get<&KrakenDebris::GetRocksLeft>}};
constexpr Reading krakenGarden[] = {
    {"basebuilt", Get<&KrakenGarden::BaseBuilt>},
    {"has grass", Get<&KrakenGarden::HasGrass>},
    {"has rose", Get<&KrakenGarden::HasRose>},
    {"has tigerlily", Get<&KrakenGarden::HasTigerLily>},
    {"has lotus", Get<&KrakenGarden::HasLotus>},
    {"has blackorchid", Get<&KrakenGarden::HasBlackOrchid>},
    {"claypots", Get<&KrakenGarden::GetClayPotsPlaced>},
    {"plantingsoil", Get<&KrakenGarden::GetPlantingSoilCount>},
    {"fertilizer", Get<&KrakenGarden::GetFertilizerPlaced>},
    {"water", Get<&KrakenGarden::GetWaterPlaced>},
};
constexpr Reading krakenStatue[] = {
    {"eye 1 delivered", Get<&KrakenStatue::GetEye1Delivered>},
    {"eye 2 delivered", Get<&KrakenStatue::GetEye2Delivered>},
    {"eye 1 placed", Get<&KrakenStatue::GetEye1Placed>},
    {"eye 2 placed", Get<&KrakenStatue::GetEye2Placed>},
    {"has oil", Get<&KrakenStatue::GetHasOil>},
    {"oil fire", Get<&KrakenStatue::GetOilFire>},
};
constexpr Reading labStorage[] = {
    {"necklace part 1", Get<&LabStorage::GetHasNecklacePart1>},
    {"necklace part 2", Get<&LabStorage::GetHasNecklacePart2>},
    {"necklace part 3", Get<&LabStorage::GetHasNecklacePart3>},
    {"full necklace", Get<&LabStorage::GetHasFullNecklace>},
};
// One list for the metal and the stone pedestal, read through the base that both must share.
constexpr Reading pedestal[] = {{"repaired", Get<&PedestalBase::GetRepaired>}};
// The same keywords and getters as in Mural::Readings. The two lists are separate, so a keyword
// added to one is unknown to the other. Each colour reads true once the wall is Painted, whatever
// its flag says.
constexpr Reading mural[] = {
    {"state", Get<&Mural::GetStateInt>},
    {"red paint", Get<&Mural::GetRedPaint>},
    {"blue paint", Get<&Mural::GetBluePaint>},
    {"green paint", Get<&Mural::GetGreenPaint>},
};
// Matches Observatory::Readings and has to be changed along with it. "framing needed" and "polish
// needed" give what is still missing, not the total: with 10 wanted and 4 there, the answer is 6.
constexpr Reading observatory[] = {
    {"tree trunk", Get<&Observatory::GetTreeTrunkInteger>},
    {"framing", Get<&Observatory::GetFraming>},
    {"framing needed", Get<&Observatory::GetFramingNeeded>},
    {"has mirror", Get<&Observatory::GetHasUnpolishedMirror>},
    {"polish", Get<&Observatory::GetMirrorPolishProgress>},
    {"polish needed", Get<&Observatory::GetMirrorPolishNeeded>},
    {"mirror placed", Get<&Observatory::GetMirrorPlaced>},
    {"sun monument", Get<&Observatory::GetSunMonument>},
    {"moon monument", Get<&Observatory::GetMoonMonument>},
    {"finished", Get<&Observatory::GetFinished>},
};
// The row for this list is called "OilWater", the other way round from the class. Read compares
// with that name, so ObjectType() has to give it in this form.
constexpr Reading waterOil[] = {{"cemented count", Get<&WaterOil::GetCement>}, {"sealed", Get<&WaterOil::GetSealed>}};
constexpr Reading pondCover[] = {{"state", Get<&PondCover::GetState>}};
// Keywords needn't follow the getters: "dam destroyed" asks GetDamRemoved and "pins built" asks
// GetPinsInstalled. Whoever asks knows the keyword, so a getter can be renamed freely while a
// keyword can't.
constexpr Reading reservoir[] = {
    {"wood total", Get<&Reservoir::GetWoodTotal>},
    {"wood needed", Get<&Reservoir::GetWoodNeededToFix>},
    {"dam built", Get<&Reservoir::GetDamBuilt>},
    {"dam destroyed", Get<&Reservoir::GetDamRemoved>},
    {"top trench count", Get<&Reservoir::GetTopTrenchDugCount>},
    {"top trench done", Get<&Reservoir::GetTopTrenchDone>},
    {"bottom trench count", Get<&Reservoir::GetBottomTrenchDugCount>},
    {"bottom trench done", Get<&Reservoir::GetBottomTrenchDone>},
    {"base progress", Get<&Reservoir::GetBaseProgress>},
    {"base progress needed", Get<&Reservoir::GetBaseProgressNeeded>},
    {"ore found", Get<&Reservoir::GetHasOre>},
    {"ore used", Get<&Reservoir::GetHasOreUsed>},
    {"lead pipe", Get<&Reservoir::GetHasLeadPipe>},
    {"water filter", Get<&Reservoir::GetHasWaterFilter>},
    {"wheels built", Get<&Reservoir::GetWheelBuilt>},
    {"wheels all built", Get<&Reservoir::GetAllWheelsBuilt>},
    {"pins built", Get<&Reservoir::GetPinsInstalled>},
    {"pins all built", Get<&Reservoir::GetAllPinsInstalled>},
    {"finished", Get<&Reservoir::GetHasFinished>},
};
constexpr Reading snakeNest[] = {
    {"moved", Get<&SnakeNest::GetMoved>},
    {"has eggs", Get<&SnakeNest::GetHasEggs>},
    {"seconds until hatched", Get<&SnakeNest::GetTimeUntilHatched>},
    {"has poisoned", Get<&SnakeNest::GetHasPoisoned>},
    {"has antidote", Get<&SnakeNest::GetHasAntidote>},
};
constexpr Reading statueBase[] = {
    {"revealed", Get<&StatueBase::GetRevealed>},
    {"has glass", Get<&StatueBase::GetHasGlass>},
    {"part a", Get<&StatueBase::GetPartA>},
    {"part b", Get<&StatueBase::GetPartB>},
    {"part c", Get<&StatueBase::GetPartC>},
    {"part a revealed for", Get<&StatueBase::GetPartARevealedFor>},
    {"part b revealed for", Get<&StatueBase::GetPartBRevealedFor>},
    {"part c revealed for", Get<&StatueBase::GetPartCRevealedFor>},
};
constexpr Reading treeOfLife[] = {{"has braid", Get<&TreeOfLife::GetHasBraid>}, {"moss cleared", Get<&TreeOfLife::GetClearedMoss>}};
constexpr Reading waterWheel[] = {{"state", Get<&WaterWheel::GetState>}};

// Each row has the name, the class test, whether an unknown keyword gives 0, and the list. The
// names differ from one another, so the alphabetical order is for the reader and doesn't affect
// the search. Rows may share a list and still differ in the third column: "HealingHut" gives 0 for
// an unknown keyword, while "CraftHut" with the same list gives nothing.
const ObjectReadings kinds[] = {
    {"AppleTreeCraft", Is<AppleTreeCraft>, false, appleTreeCraft},
    {"AppleTreeGarden", Is<AppleTreeGarden>, false, appleTreeGarden},
    {"Bear", Is<Bear>, true, bear},
    {"BreedingHut", Is<BreedingHut>, false, hut},
    {"ClayHut", Is<ClayHut>, true, clayHut},
    {"ClothingHut", Is<ClothingHut>, true, clothingHut},
    {"CoconutTree", Is<CoconutTree>, false, coconutTree},
    {"ConstructionTable", Is<ConstructionTable>, false, constructionTable},
    {"CookingPot", Is<CookingPot>, true, cookingPot},
    {"Crack", Is<GroundCrack>, false, crack},
    {"CraftHut", Is<CraftHut>, false, hut},
    {"Digsite", Is<Digsite>, true, digsite},
    {"DinnerTable", Is<DinnerTable>, true, dinnerTable},
    {"Docks", Is<Docks>, true, docks},
    {"FirePit", Is<FirePit>, false, firePit},
    {"Garden", Is<GardenSpot>, true, garden},
    {"GatherSource", Is<ResourceGatheringSpot>, false, gatherSource},
    {"Goldpan", Is<Goldpan>, true, goldpan},
    {"HealingHut", Is<HealingHut>, true, hut},
    {"HotRockEye", Is<HotRockEye>, false, hotRockEye},
    {"KrakenDebris", Is<KrakenDebris>, true, krakenDebris},
    {"KrakenGarden", Is<KrakenGarden>, true, krakenGarden},
    {"KrakenStatue", Is<KrakenStatue>, false, krakenStatue},
    {"LabStorage", Is<LabStorage>, true, labStorage},
    {"MetalPedestal", Is<MetalPedestal>, false, pedestal},
    {"Mural", Is<Mural>, true, mural},
    {"Observatory", Is<Observatory>, true, observatory},
    {"OilWater", Is<WaterOil>, true, waterOil},
    {"Oven", Is<OvenSpot>, true, oven},
    {"PickupObject", Is<PickupObject>, false, pickupObject},
    {"PondCover", Is<PondCover>, false, pondCover},
    {"RepairableHut", Is<RepairableHut>, false, repairableHut},
    {"Reservoir", Is<Reservoir>, true, reservoir},
    {"ResidenceHut", Is<ResidenceHut>, false, residenceHut},
    {"Scarecrow", Is<Scarecrow>, true, scarecrow},
    {"ScarecrowPumpkin", Is<ScarecrowPumpkin>, true, scarecrowPumpkin},
    {"School", Is<School>, true, school},
    {"ScienceBoard", Is<ScienceBoard>, false, scienceBoard},
    {"SnakeNest", Is<SnakeNest>, true, snakeNest},
    {"StatueBase", Is<StatueBase>, false, statueBase},
    {"StonePedestal", Is<StonePedestal>, false, pedestal},
    {"TreeOfLife", Is<TreeOfLife>, true, treeOfLife},
    {"WaterWheel", Is<WaterWheel>, true, waterWheel},
};
}

std::optional<Value> ObjectReadings::Read(InteractiveObject& object, std::string_view keyword)
{
    // Kept in a local, because the search below refers to it for each row.
    const std::string type = object.ObjectType();
    const auto kind = std::find_if(std::begin(kinds), std::end(kinds), [&type](const ObjectReadings& other) { return other.type == type; });
    // The end has to be tested first, since there is no row to ask there. A fitting name isn't
    // enough: an object of another class with the same name would be cast wrongly by the readers.
    if (kind == std::end(kinds) || !kind->isOne(object))
        return {};
    // Keywords are compared exactly, capitals and spaces included, and the first match answers. A
    // second entry with the same keyword in a list would never be reached.
    for (const Reading& reading : kind->readings)
        if (reading.keyword == keyword)
            return reading.read(object);
    // The 0 is an int, even for a kind whose readings are bools, so a caller can't count on one
    // type for each object. An unknown keyword gives 0 for a "Bear" and nothing for a
    // "CoconutTree".
    return kind->unknownIsZero ? std::optional<Value>(0) : std::nullopt;
}
