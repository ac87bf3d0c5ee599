/*
 * Derives the whole state of the garden's tree from one saved date, that of planting. Plant stores
 * it when a seed is brought, and the time left from it decides whether the spot refuses gathering
 * or leaves it to ResourceGatheringSpot. UpdateState turns the same date into a hole or a tree
 * with the sprite for its Stage.
 */
#include "nature/AppleTreeGarden.h"

#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "persistence/NatureSaves.h"
#include "world/CollisionPrintShape.h"
#include "world/Taking.h"

REGISTER_COMPONENT(AppleTreeGarden);

std::span<const Field> AppleTreeGarden::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(ResourceGatheringSpot),
        FIELD(AppleTreeGarden, "treeSpriteName", treeSpriteName),
        FIELD(AppleTreeGarden, "treeHole", treeHole),
        FIELD(AppleTreeGarden, "collisionPrinter", collisionPrinter),
    };
    return fields;
}

std::span<const Reading> AppleTreeGarden::Readings()
{
    static constexpr Reading readings[] = {
        READING(AppleTreeGarden, "planted", GetTreePlanted),
        READING(AppleTreeGarden, "time until grown", GetTimeUntilGrown),
        READING(AppleTreeGarden, "next collect", GetNextCollectTime),
        READING(AppleTreeGarden, "last collect", GetLastCollected),
    };
    return readings;
}

void AppleTreeGarden::OnSaveLoaded()
{
    ResourceGatheringSpot::OnSaveLoaded();
    UpdateState();
}

bool AppleTreeGarden::GetTreePlanted() const { return m_tree->treePlanted.IsSet(); }

float AppleTreeGarden::GetTimeUntilGrown() const
{
    return Growth{m_tree->treePlanted, GameSettings::gardenDrySeconds}.TimeLeft();
}

std::span<const Taking> AppleTreeGarden::Takings() const
{
    // Ties the seed to a condition and an action: LacksTree must hold, so a second seed finds no
    // use, and Plant does the work.
    static constexpr Taking rows[] = {Takes<&AppleTreeGarden::LacksTree, &AppleTreeGarden::Plant>("appletreeseed")};
    return rows;
}

void AppleTreeGarden::Plant()
{
    m_tree->treePlanted = GameSystem::GetVillageDateTime();
    Save();
    UpdateState();
}

bool AppleTreeGarden::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    // IsGrowing is also true before planting, as the time left is then the largest number, so the
    // bare hole yields nothing either.
    return !IsGrowing() && ResourceGatheringSpot::InteractWithObject(source, other, userInteraction);
}

void AppleTreeGarden::MakeCollectableImp()
{
    // Being grown is no flag of its own, so the planting date is moved back by the whole growing
    // time instead.
    m_tree->treePlanted = GameSystem::GetVillageDateTime().AddSeconds(-std::trunc(GameSettings::gardenDrySeconds));
}

bool AppleTreeGarden::CanCollect(Refusal& refusal) const
{
    if (!IsGrowing())
        return ResourceGatheringSpot::CanCollect(refusal);
    refusal = {"appletreegardenGrowing", "clock"};
    return false;
}

// 0 and 1 while it grows, then 1 to 3 as its apples do.
int AppleTreeGarden::Stage() const
{
    // Call this only for a planted tree: without a date the time left is far too large for the
    // cast to int. With three quarters of the time left, 0.25 * 2 gives stage 0; with half left,
    // stage 1. The clamp keeps the last moment, where the product is 2, at 1.
    const float left = GetTimeUntilGrown();
    if (left >= 0)
        return std::clamp(static_cast<int>((1 - left / GameSettings::gardenDrySeconds) * 2), 0, 1);
    const Growth apples = GrowingAgain();
    // Apples that have not begun to grow again count as ripe. A share of 0.5 gives 1 + 1 = stage
    // 2; a full share would give 3 + 1, so the minimum holds it at 3.
    const float ripe = apples.HasBegun() ? apples.Share() : 1;
    return std::min(2, static_cast<int>(ripe * 3)) + 1;
}

void AppleTreeGarden::UpdateState()
{
    const bool stands = GetTreePlanted();
    SetShown(treeHole, !stands);
    if (mySprite)
    {
        mySprite->SetEnabled(stands);
        // A treeSpriteName of "Apple" at stage 2 becomes "Trees-Apple2".
        mySprite->sprite = fmt::format("Trees-{}{}", treeSpriteName, stands ? Stage() : 0);
    }
    // Over the hole the collider stays off and no shape is printed.
    if (!stands)
        return DisableCollider();
    if (collisionPrinter)
        collisionPrinter->PrintShape();
    EnableCollider();
}
