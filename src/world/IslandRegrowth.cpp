// The village's food grows again every few hours, also while nobody plays.
#include "world/Island.h"

#include "data/GameSettings.h"
#include "data/SkillType.h"
#include "engine/core/SceneObject.h"
#include "foundation/GameSystem.h"
#include "foundation/VillageInPlay.h"
#include "nature/CoconutTree.h"
#include "nature/Farm.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveResearch.h"
#include "survival/AfflictionController.h"

namespace
{
void Regrow(VillageTime now)
{
    if (CoconutTree* tree = dynamic_cast<CoconutTree*>(Island::GetTarget("coconuttree")))
        tree->SetCoconutsRemaining(std::min(tree->CoconutsRemaining() + GameSettings::coconutRefreshAmount, GameSettings::coconutStartingAmount));
    if (Farm* farm = dynamic_cast<Farm*>(Island::GetTarget("farm")); farm && GameSave::GetResearchState(SkillType::farming) > 0)
        farm->SetCropsRemaining(farm->CropsRemaining() + GameSettings::farmRefreshAmount);
    GameSave::SetIslandCropTimer(now.AddHours(AfflictionController::ResourceSpawn() * static_cast<float>(GameSettings::farmRefreshInterval)));
}
}

void Island::CheckForCropRegrowth()
{
    // A timer that was never set is due. Nobody goes hungry because a tutorial waits for the player.
    if (VillageInPlay::HasState(GameState::Normal | GameState::Tutorial) && GameSave::CurrentCropTime() >= TimeSpan())
        Regrow(GameSystem::GetVillageDateTime());
}

void Island::CheckForSimCropGrowth(VillageTime currentSimTime)
{
    if (currentSimTime >= GameSave::IslandCropTimer())
        Regrow(currentSimTime);
}

void Island::HandleTechLevelUpgraded(SkillType skill)
{
    if (skill != SkillType::farming)
        return;
    const int level = GameSave::GetResearchState(skill);
    if (Farm* field = farm ? farm->Get<Farm>() : nullptr)
    {
        // Whoever has just learnt to sow wants to see something grow.
        if (level == 1)
            field->SetCropsRemaining(std::max(field->CropsRemaining(), GameSettings::farmRefreshAmount / 4));
        field->Activate();
    }
    if (InteractiveObject* spot = fishingSpot ? fishingSpot->Get<InteractiveObject>() : nullptr)
        spot->UpdateState();
}
