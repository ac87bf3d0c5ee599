/*
 * Keeps two saved counts, planks gathered and planks built in, and derives from them how the docks
 * and the heap look and what villagers can do there. Wood brought to DockWood raises the first
 * count through HandleWoodPile, and planks taken from the heap to the docks raise the second
 * through BuildIn. Both save and then call UpdateState, which also refreshes the heap and the
 * boat.
 */
#include "buildings/Docks.h"

#include "buildings/CraftHut.h"
#include "buildings/TradeBoat.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "nature/Growth.h"
#include "persistence/GameSaveFlags.h"
#include "villagers/People.h"
#include "world/Taking.h"

REGISTER_COMPONENT(Docks);
REGISTER_COMPONENT(DockWood);

namespace
{
constexpr const char* plank = "plank";
}

std::span<const Field> Docks::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(Docks, "woodPile", woodPile),
        FIELD(Docks, "dockWood", dockWood),
        FIELD(Docks, "tradeBoat", tradeBoat),
        FIELD(Docks, "craftHut", craftHut),
        FIELD(Docks, "fixedSprite", fixedSprite),
        FIELD(Docks, "brokenSprite", brokenSprite),
    };
    return fields;
}

std::span<const Reading> Docks::Readings()
{
    static constexpr Reading readings[] = {
        READING(Docks, "wood gathered", GetWoodGathered),
        READING(Docks, "wood fixed", GetWoodFixed),
        READING(Docks, "wood needed", GetWoodNeededToFix),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void Docks::OnSaveLoaded()
{
    UpdateState();
}

// Planks that are under way still count in the total but no longer lie there: with 5 gathered, 2
// built in and 1 away, 2 are shown.
int Docks::ShownWood() const { return GetWoodTotal() - (dockWood ? dockWood->Away(plank) : 0); }
// Capped, so that a saved count above the need can't upset the sums: with 6 pieces needed, 8 reads
// as 6.
int Docks::GetWoodGathered() const { return std::min(save->woodGathered, PiecesNeeded()); }
int Docks::GetWoodFixed() const { return std::min(save->woodFixed, PiecesNeeded()); }
float Docks::GetTimeSinceShown() const { return Growth{save->lastTradeBoat}.Passed(); }

// The first objects of the pile are shown, as many as there are planks to see. The sprite follows
// the pieces built in: brokenSprite for none, brokenSprite with "_2" added for two, and
// fixedSprite once none is needed.
void Docks::UpdateState()
{
    for (size_t i = 0; i < woodPile.size(); ++i)
        SetShown(woodPile[i], static_cast<int>(i) < ShownWood());
    // Each piece that is built in is seen.
    if (const int fixed = GetWoodFixed(); mySprite)
        mySprite->sprite = GetWoodNeededToFix() == 0 ? fixedSprite : fixed == 0 ? brokenSprite : fmt::format("{}_{}", brokenSprite, fixed);
    // With all planks away there is nothing to take, so the heap can't be used.
    if (dockWood)
        dockWood->SetInteractive(ShownWood() > 0);
    if (tradeBoat)
        tradeBoat->UpdateState();
}

void Docks::TouchStart(GameInputControl* handler)
{
    if (GetWoodNeededToFix() > 0)
        Report(Utils::Localize(LacksWood() ? "DockFixingMessage" : "DockBuildingMessage", {std::to_string(GetWoodFixed()), std::to_string(PiecesNeeded())}));
    else if (!isPointOfInterest)
        Report(Introduction());
    InteractiveObject::TouchStart(handler);
}

std::string Docks::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    if (GetWoodNeededToFix() <= 0)
        return "docksLookout";
    // Docks in need of repair give no plan of their own, since building starts at the heap. The
    // refusal tells whether wood must still be brought.
    refusal = LacksWood() ? Refusal{"docksHintMessage", "confused"} : Refusal{"docksMessage", "clock"}; // the last planks are in others' hands
    return {};
}

// Whoever is sent to the broken docks builds, as long as there is wood beside them.
bool Docks::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    Villager* villager = AsVillager(other);
    // Passing the visit on makes the villager a worker of the heap, and it is there that
    // GetStandPoint looks them up.
    if (villager && dockWood && GetWoodNeededToFix() > 0 && dockWood->Welcomes(villager))
        return dockWood->InteractWithObject(source, other, userInteraction);
    return InteractiveObject::InteractWithObject(source, other, userInteraction);
}

// Builders belong to the heap that they take from; each has a place of their own here.
Vector2 Docks::GetStandPoint(Villager* source)
{
    const int index = dockWood ? dockWood->VillagerInteractingIndex(source) : -1;
    // The index wraps around: with 4 stand points, the worker with index 5 gets point 1. Who isn't
    // at the heap has index -1 and the usual place.
    return index < 0 || standPoints.empty() ? InteractiveObject::GetStandPoint(source) : standPoints[index % standPoints.size()];
}

// ---- Wood

void Docks::HandleWoodPile()
{
    // Wood that arrives after the repair isn't counted.
    if (GetWoodNeededToFix() > 0)
        ++save->woodGathered;
    Save();
    UpdateState();
}

std::span<const Taking> Docks::Takings() const
{
    static constexpr Taking rows[] = {Takes<&Docks::GetWoodNeededToFix, &Docks::BuildIn>(plank)};
    return rows;
}

void Docks::BuildIn()
{
    ++save->woodFixed;
    Save();
    UpdateState();
    // The flag needs the last piece in place and a craft hut that can be used.
    if (GetWoodNeededToFix() == 0 && craftHut && craftHut->CanBeUsed())
        GameSave::TriggerOnce("DockFixed");
}

// ---- The boat's visits

void Docks::OffsetBoatShown(TimeSpan span)
{
    // A negative span puts the visit in the past; zero means now.
    save->lastTradeBoat = GameSystem::GetVillageDateTime() + span;
    Save();
    UpdateState();
}

void Docks::HandleBoatShown() { OffsetBoatShown({}); }

// ---- The heap

std::span<const Field> DockWood::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(DockWood, "docks", docks)};
    return fields;
}

void DockWood::SetInteractive(bool on)
{
    if (on)
        SetUsable(true);
    else
        DisablePointOfInterest(false);
}

std::span<const Taking> DockWood::Takings() const
{
    // The three piles are worth the same: a delivery from any of them stacks one plank.
    static constexpr Taking rows[] = {
        Takes<&DockWood::WoodWanted, &DockWood::Stack>("woodpile1"),
        Takes<&DockWood::WoodWanted, &DockWood::Stack>("woodpile2"),
        Takes<&DockWood::WoodWanted, &DockWood::Stack>("woodpile3"),
    };
    return rows;
}

// Planks under way are still included here; ShownWood takes them off itself.
int DockWood::Holds(const std::string& thing) const { return thing == plank && docks ? docks->GetWoodTotal() : 0; }

void DockWood::UpdateState()
{
    // The heap's looks are settled by the docks. They answer with SetInteractive and not with this
    // method, so the two don't call each other in circles.
    if (docks)
        docks->UpdateState();
}

std::string DockWood::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    return Keeps(plank) ? "dockWoodBuild" : ""; // others may have taken the last piece
}

bool DockWood::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    return HasWoodLeft() && InteractiveObject::InteractWithObject(source, other, userInteraction);
}
