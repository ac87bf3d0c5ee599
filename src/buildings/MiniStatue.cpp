#include "buildings/MiniStatue.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/EventManager.h"
#include "persistence/GameSave.h"
#include "puzzles/StatueBase.h"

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
    if (!forced || GetProgress() > 0)
        return;
    Object().SetActive(false);
    DisablePointOfInterest(true);
}

void MiniStatue::Reveal()
{
    Object().SetActive(true);
    if (mySprite)
        mySprite->SetEnabled(false);
    DisableCollider();
    EventManager::Game::OnPointOfInterestActivated(this);
}

bool MiniStatue::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

bool MiniStatue::AdvanceState(Villager* source)
{
    if (mySprite && !mySprite->IsEnabled())
    {
        mySprite->SetEnabled(true);
        SetUsable(true);
    }
    // The player is there when it is completed.
    if (GameSave::IsSimulating() && GetProgress() >= GetMaxProgress() - 3)
        return true;
    return RepairSite::AdvanceState(source);
}

void MiniStatue::HandleFixed(Villager*, bool)
{
    if (blueStatueBase && !blueStatueBase->GetPartC())
        blueStatueBase->ActivatePartC();
}
