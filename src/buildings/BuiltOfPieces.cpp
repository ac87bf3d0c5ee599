/*
 * Counts delivered pieces in the save and derives progress, completion and looks from that count.
 * AdvanceState() raises it by one, saves, redraws and then calls HandlePieceAdded(), so a derived
 * class reacts to a count that is already stored.
 */
#include "buildings/BuiltOfPieces.h"

#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "villagers/PeopleAtWork.h"

void BuiltOfPieces::OnSaveLoaded()
{
    UpdateState();
}

// Without properties this is 0, so the building counts as completed and AdvanceState() adds
// nothing.
int BuiltOfPieces::GetAmountToComplete() const { return properties ? properties->startingCount : 0; }

void BuiltOfPieces::ShowRow(const std::vector<Ref<SceneObject>>& bricks) const
{
    constexpr int bricksInARow = 6;
    // The remainder is the unfinished row: 14 pieces show the first 2 bricks, 12 show none.
    for (size_t i = 0; i < bricks.size(); ++i)
        SetShown(bricks[i], static_cast<int>(i) < GetCount() % bricksInARow);
}

void BuiltOfPieces::TouchStart(GameInputControl* handler)
{
    // A positive count below the target means that the target is above zero, so the division is
    // valid; 7 of 20 gives 35.
    if (GetCount() > 0 && !GetCompleted())
    {
        const std::string missing = StillMissing();
        Report(Utils::Localize("Building_RepairProgress",
                   {Utils::Localize(Identifier()), std::to_string(GetCount() * 100 / GetAmountToComplete())})
            + (missing.empty() ? "" : "." + missing));
    }
    InteractiveObject::TouchStart(handler);
}

bool BuiltOfPieces::MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message)
{
    if (!InteractiveObject::MeetsCraftedObjectRequirement(villager, item, message))
        return false;
    // A villager who fails the requirement only changes the message; the answer stays true.
    if (std::string failure; villager && !MeetsRequirement(villager, failure, true))
        message = ThoughtOf(villager);
    return true;
}

bool BuiltOfPieces::AdvanceState(Villager*)
{
    if (GetCompleted())
        return true;
    ++save->clayBricks;
    Save();
    UpdateState();
    HandlePieceAdded();
    return true;
}

void BuiltOfPieces::AddSteps(int steps)
{
    // Extra steps must not pile up on a building that was already complete, so its count is put
    // back to stepsToCompleted afterwards.
    const bool wasComplete = properties && GetCount() >= properties->stepsToCompleted;
    InteractiveObject::AddSteps(steps);
    if (wasComplete)
        save->clayBricks = properties->stepsToCompleted;
}
