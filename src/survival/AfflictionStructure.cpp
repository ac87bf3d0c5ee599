/*
 * Shows building sites that grow picture by picture as pieces are added, and a hand-over point
 * whose lights count what the running affliction has received. For the sites, the count of pieces
 * against GetAmountToComplete picks a picture, and ShowSprite puts it on screen. Takings pairs a
 * question, how many of an item are wanted, with the method that accepts one. DecidePlan either
 * lets the controller choose the villager's plan or fills in a refusal. The hand-over point keeps
 * no count of its own: it asks the controller's active affliction each time.
 */
#include "survival/AfflictionStructure.h"

#include "data/ObjectProperties.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "survival/AfflictionController.h"
#include "survival/BaseAffliction.h"
#include "villagers/PeopleAtWork.h"
#include "world/Taking.h"

REGISTER_COMPONENT(AfflictionStructure);
REGISTER_COMPONENT(AfflictionItemStructure);
REGISTER_COMPONENT(AfflictionItemHandler);

namespace
{
constexpr const char* emptySite = "Earth_Ready";
}

std::span<const Field> AfflictionStructure::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(AfflictionStructure, "sprites", sprites)};
    return fields;
}

std::span<const Reading> AfflictionStructure::Readings()
{
    static constexpr Reading readings[] = {READING(AfflictionStructure, "completed", GetCompleted), READING(AfflictionStructure, "count", GetCount)};
    return readings;
}

void AfflictionStructure::SetSprites(std::vector<std::string> names)
{
    // An empty name stands for the bare site, so it gets the name that TintOf recognises and
    // colours.
    for (std::string& name : names)
        if (name.empty())
            name = emptySite;
    // Even an empty list leaves one picture behind, so UpdateState has something to show after
    // this call.
    sprites = names.empty() ? std::vector<std::string>{emptySite} : std::move(names);
}

// At least 1 even without properties or with a starting count of 0, since Stage divides by it.
int AfflictionStructure::GetAmountToComplete() const { return properties ? std::max(properties->startingCount, 1) : 1; }

// ---- Looks

int AfflictionStructure::Stage() const
{
    const int stages = static_cast<int>(sprites.size());
    // With 4 pictures and 10 pieces needed, 3 pieces give 3 * 4 / 10 = 1, the second picture. All
    // 10 give 4, which the clamp brings back to 3, the last one. The inner max keeps the upper
    // bound from falling below 0 when there are no pictures.
    return std::clamp(GetCount() * stages / GetAmountToComplete(), 0, std::max(stages - 1, 0));
}

Colour AfflictionStructure::TintOf(const std::string& sprite) { return sprite == emptySite ? Colour{0.82f, 0.59f, 0.38f, 1} : Colour::White(); }

void AfflictionStructure::UpdateState()
{
    // Stage gives 0 for an empty list, which would still be an index past its end.
    if (sprites.empty())
        return;
    ShowSprite(sprites[static_cast<size_t>(Stage())]);
}

void AfflictionStructure::ShowSprite(const std::string& name)
{
    m_shownSprite = name;
    if (mySprite)
    {
        mySprite->sprite = name;
        mySprite->colour = TintOf(name);
    }
    // The completed work stops being a point of interest. Asking IsPOI first keeps later refreshes
    // from disabling it again.
    if (GetCompleted() && IsPOI())
        DisablePointOfInterest(true);
}

void AfflictionStructure::ClearSprite(bool clear)
{
    if (mySprite)
        mySprite->SetEnabled(!clear);
}

// ---- Work

std::string AfflictionStructure::DecidePlan(const Villager* source, Refusal& refusal) const
{
    refusal = {};
    // Completion is asked first, so a finished work turns away even a villager who carries the
    // right item. The empty plan at the end goes with a refusal that one of the other two branches
    // has set.
    if (GetCompleted())
        refusal = {"eSayConfused", "bad_action"};
    else if (properties && Carries(source, properties->rechargeItem))
        return AfflictionController::HandleStructureItemPlan(refusal);
    else
        refusal = {NeedsItem(), "bad_action"};
    return {};
}

std::span<const Taking> AfflictionStructure::Takings() const
{
    // What it is built of and how, the affliction says.
    static constexpr Taking rows[] = {Takes<&AfflictionStructure::IsWanted, &AfflictionStructure::AddPiece>(nullptr, nullptr)};
    return rows;
}

// Without properties no item is known, so nothing is wanted. Otherwise only the recharge item
// counts, up to the pieces still wanted.
int AfflictionStructure::IsWanted(const std::string& item) const { return properties && item == properties->rechargeItem ? PiecesWanted() : 0; }

void AfflictionStructure::HandlePieceAdded()
{
    AfflictionController* scenario = AfflictionController::Instance();
    // Solutions are looked at only once the work is complete, and before the controller sets up
    // its structures again. That second step follows unfinished pieces too.
    if (GetCompleted())
        AfflictionController::CheckForSolutions();
    if (scenario)
        scenario->SetupActiveStructures();
}

// ---- Of bricks

std::span<const Field> AfflictionItemStructure::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(AfflictionStructure),
        FIELD(AfflictionItemStructure, "spriteName", spriteName),
        FIELD(AfflictionItemStructure, "bricks", bricks),
    };
    return fields;
}

void AfflictionItemStructure::UpdateState()
{
    ShowRow(bricks);
    // Doubling before the division gives halves: of 10 pieces, 4 give 0, 5 give 1 and 10 give 2.
    // The third picture therefore waits for the full count.
    const int stage = std::clamp(GetCount() * 2 / GetAmountToComplete(), 0, 2);
    SetSprites({spriteName + "0", spriteName + "1", spriteName + "2"});
    ShowSprite(spriteName + std::to_string(stage));
}

// ---- Where things are handed over

std::span<const Field> AfflictionItemHandler::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(AfflictionItemHandler, "lights", lights)};
    return fields;
}

std::span<const Taking> AfflictionItemHandler::Takings() const
{
    static constexpr Taking rows[] = {Takes<&AfflictionItemHandler::IsWanted, &AfflictionItemHandler::Take>(nullptr, nullptr)};
    return rows;
}

int AfflictionItemHandler::IsWanted(const std::string& item) const
{
    std::string message;
    // An item the controller turns down is wanted zero times. The message is needed for the call
    // alone and is dropped.
    if (!AfflictionController::HandleCraftedObjectRequirement(item, message))
        return 0;
    const AfflictionController* scenario = AfflictionController::Instance();
    const BaseAffliction* running = scenario ? scenario->ActiveAffliction() : nullptr;
    // Once the controller has accepted the item, at least one is wanted, even if no affliction
    // runs or it reports none missing.
    return std::max(running ? running->ItemsMissing(item) : 0, 1);
}

void AfflictionItemHandler::Take(const std::string& item)
{
    AfflictionController::HandleItemGive(item);
    UpdateState();
}

void AfflictionItemHandler::UpdateState()
{
    const AfflictionController* scenario = AfflictionController::Instance();
    const BaseAffliction* running = scenario ? scenario->ActiveAffliction() : nullptr;
    const int handedOver = running ? running->NextWork().done : 0;
    // The first lights are lit, one for each thing done: with 2 handed over, lights 0 and 1 show
    // and the rest are hidden. Without a running affliction all go dark.
    for (size_t i = 0; i < lights.size(); ++i)
        SetShown(lights[i], static_cast<int>(i) < handedOver);
}

std::string AfflictionItemHandler::DecidePlan(const Villager* source, Refusal& refusal) const
{
    const InteractiveObject* carried = CarriedBy(source);
    const std::string plan = AfflictionController::HandleItemPlan(carried ? carried->Identifier() : "", refusal);
    // Whoever comes with nothing learns what belongs here.
    if (const std::string wants = Identifier() + "Touched"; plan.empty() && refusal.reason.empty() && Utils::CanLocalize(wants))
        refusal = {wants, "bad_action"};
    return plan;
}
