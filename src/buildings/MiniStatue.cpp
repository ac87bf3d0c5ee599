/*
 * Hides the small statue until the science board reports it completed, then lets villagers work on
 * it as a repair site. When it is fixed, it activates a part of the blue statue.
 */
#include "buildings/MiniStatue.h"

#include "buildings/ScienceBoard.h"
#include "engine/core/SceneObject.h"
#include "persistence/GameSaveVillages.h"
#include "puzzles/StatueBase.h"
#include "world/IslandExtension.h"

REGISTER_COMPONENT(MiniStatue);

std::span<const Field> MiniStatue::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(RepairSite),
        FIELD(MiniStatue, "blueStatueBase", blueStatueBase),
    };
    return fields;
}

void MiniStatue::OnVillagePrep(bool forced)
{
    // A statue that was begun is left as it is, and so is any on an unforced call.
    if (!forced || GetProgress() > 0)
        return;
    if (const auto* board = IslandExtension::GetTargetType<ScienceBoard>(); board && board->GetMiniStatueCompleted())
        return Reveal();
    Object().SetActive(false);
    DisablePointOfInterest(true);
}

// Its place is marked at once: whoever comes can begin, also when the chief is called away.
void MiniStatue::Reveal()
{
    Object().SetActive(true);
    SetUsable(true);
}

bool MiniStatue::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    // Calls InteractiveObject directly, so RepairSite has no say in the requirements.
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

// Simulated time stops short of the end: with a maximum of 100, work from 97 on succeeds but adds
// nothing.
bool MiniStatue::AdvanceState(Villager* source)
{
    // The player is there when it is completed.
    if (GameSave::IsSimulating() && GetProgress() >= GetMaxProgress() - 3)
        return true;
    return RepairSite::AdvanceState(source);
}

void MiniStatue::HandleFixed(Villager*, bool)
{
    // A part that is already there isn't activated again.
    if (blueStatueBase && !blueStatueBase->GetPartC())
        blueStatueBase->ActivatePartC();
}
