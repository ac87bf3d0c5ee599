/*
 * Picks the table's sprite from the village's research level, and picks it again on each tech
 * upgrade announced between OnEnable and OnDisable.
 */
#include "buildings/ResearchTable.h"

#include "engine/draw/SpriteRenderer.h"
#include "foundation/events/PuzzleEvents.h"
#include "persistence/GameSaveResearch.h"

REGISTER_COMPONENT(ResearchTable);

void ResearchTable::OnEnable()
{
    EventManager::Game::TechLevelUpgraded.Subscribe(this, &ResearchTable::HandleTechLevelUpgraded);
}

void ResearchTable::OnDisable()
{
    EventManager::Game::TechLevelUpgraded.Unsubscribe(this, &ResearchTable::HandleTechLevelUpgraded);
}

void ResearchTable::UpdateState()
{
    // Research counts from 0 and the pictures from 1: 0 gives level1, 2 gives level3, and 3 or
    // more stays at level4.
    if (mySprite)
        mySprite->sprite = fmt::format("ResearchArea-ResearchTable_level{}", std::min(GameSave::GetResearchState(SkillType::research) + 1, 4));
}

bool ResearchTable::InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction)
{
    if (!InteractiveObject::InteractWithObject(sourcePosition, other, userInteraction))
        return false;
    TriggerAwaited({"ResearchTable", "ResearchTable2"});
    return true;
}
