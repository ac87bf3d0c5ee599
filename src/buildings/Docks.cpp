#include "buildings/Docks.h"

#include "buildings/CraftHut.h"
#include "buildings/TradeBoat.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameInputControl.h"
#include "foundation/Utils.h"
#include "nature/Growth.h"
#include "persistence/GameSave.h"
#include "villagers/Villager.h"

REGISTER_COMPONENT(Docks);
REGISTER_COMPONENT(DockWood);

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

void Docks::LoadInteractiveObjectSave(const std::string& id)
{
    saveRef = LoadRecord<DocksSave>(id);
    UpdateState();
}

int Docks::GetWoodGathered() const { return saveRef ? std::min(saveRef->woodGathered, PiecesNeeded()) : 0; }
int Docks::GetWoodFixed() const { return saveRef ? std::min(saveRef->woodFixed, PiecesNeeded()) : 0; }
float Docks::GetTimeSinceShown() const { return Growth{saveRef ? saveRef->lastTradeBoat : DateTime()}.Passed(); }

void Docks::UpdateState()
{
    for (size_t i = 0; i < woodPile.size(); ++i)
        SetShown(woodPile[i], static_cast<int>(i) < ShownWood());
    // Each piece that is built in is seen.
    if (const int fixed = GetWoodFixed(); mySprite)
        mySprite->sprite = GetWoodNeededToFix() == 0 ? fixedSprite : fixed == 0 ? brokenSprite : fmt::format("{}_{}", brokenSprite, fixed);
    if (dockWood)
        dockWood->SetInteractive(ShownWood() > 0);
    if (tradeBoat)
        tradeBoat->UpdateState();
}

void Docks::TouchStart(GameInputControl* handler)
{
    if (GetWoodNeededToFix() > 0)
        Report(Utils::Localize("DockFixingMessage", {std::to_string(GetWoodFixed()), std::to_string(PiecesNeeded())}));
    if (handler)
        handler->SkipThisObject();
}

std::string Docks::DecidePlan(Villager*, Refusal& refusal, bool)
{
    refusal = {};
    if (GetWoodNeededToFix() <= 0)
        return "docksLookout";
    refusal = {"docksHintMessage", "confused"};
    return {};
}

// Whoever is sent to the broken docks builds, as long as there is wood beside them.
bool Docks::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    Villager* villager = dynamic_cast<Villager*>(other);
    if (villager && dockWood && GetWoodNeededToFix() > 0 && dockWood->Welcomes(villager))
        return dockWood->InteractWithObject(source, other, userInteraction);
    return InteractiveObject::InteractWithObject(source, other, userInteraction);
}

// ---- Wood

void Docks::HandleWoodPile()
{
    if (!saveRef)
        return;
    if (GetWoodNeededToFix() > 0)
        ++saveRef->woodGathered;
    Save();
    UpdateState();
}

void Docks::HideWood()
{
    ++hiddenWood;
    UpdateState();
}

void Docks::ShowWood()
{
    hiddenWood = std::max(0, hiddenWood - 1);
    UpdateState();
}

bool Docks::AdvanceState(Villager* source)
{
    if (!saveRef || !source || !source->IsDoingPlan("dockWood-plan"))
        return true;
    if (GetWoodNeededToFix() > 0)
        ++saveRef->woodFixed;
    Save();
    UpdateState();
    if (GetWoodNeededToFix() == 0 && craftHut && craftHut->CanBeUsed())
        GameSave::TriggerOnce("DockFixed");
    return true;
}

// ---- The boat's visits

void Docks::OffsetBoatShown(TimeSpan span)
{
    if (!saveRef)
        return;
    saveRef->lastTradeBoat = GameSystem::GetVillageDateTime() + span;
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

void DockWood::HandleGive(Villager*, const std::string& item)
{
    if (docks && item.starts_with("woodpile"))
        docks->HandleWoodPile();
}

std::string DockWood::DecidePlan(Villager*, Refusal& refusal, bool)
{
    refusal = {};
    // Others may have taken the last piece while the villager walked.
    const int piece = docks ? docks->GetWoodTotal() - VillagerInteractingCount() + 1 : 0;
    return piece > 0 ? fmt::format("dockWood{}", piece) : "";
}

bool DockWood::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    return HasWoodLeft() && InteractiveObject::InteractWithObject(source, other, userInteraction);
}

bool DockWood::AdvanceState(Villager* source)
{
    if (docks && source && source->IsDoingPlan("dockWood-plan"))
        docks->HideWood();
    return true;
}

void DockWood::InteractionAborted(InteractiveObject*)
{
    if (docks)
        docks->ShowWood();
}
