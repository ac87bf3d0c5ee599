// How far the village's knowledge has come.
#include "data/DataStorage.h"
#include "data/EnumConvert.h"
#include "data/TechSet.h"
#include "foundation/events/PuzzleEvents.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveStore.h"
#include "persistence/SaveController.h"

SkillSet& GameSave::ResearchStates() { return Village().researchStates; }
int GameSave::GetResearchState(SkillType skill) { return ResearchStates().Get(skill); }
int GameSave::GetResearchState(const std::string& skill) { return ResearchStates().Get(skill); }
// The versions taking a name only convert it and pass it on, so the rules sit in the SkillType
// versions.
void GameSave::SetResearchState(const std::string& skill, int value) { SetResearchState(EnumConvert::SkillFromName(skill), value); }
void GameSave::IncreaseResearchState(const std::string& skill, int value) { IncreaseResearchState(EnumConvert::SkillFromName(skill), value); }

// Sends the whole skill set under the village's key, also when the value is unchanged, and raises
// no event.
void GameSave::SetResearchState(SkillType skill, int value)
{
    if (!HasVillage())
        return;
    ResearchStates().Set(skill, value);
    SendJson(VillageKey("researchStates"), ResearchStates());
    SaveController::SaveGame();
}

void GameSave::IncreaseResearchState(SkillType skill, int value)
{
    // At level 2 a change of -5 becomes -2 and ends at 0; at level 0 any loss becomes 0 and stops
    // below.
    value = std::max(value, -GetResearchState(skill)); // nobody knows less than nothing
    if (value == 0)
        return;
    SetResearchState(skill, GetResearchState(skill) + value);
    // Raised after the new level is stored, so listeners can read it.
    EventManager::Game::OnTechLevelUpgraded(skill);
}

bool GameSave::MaxedResearchState()
{
    if (!HasVillage())
        return false;
    // A skill is complete once its level reaches the number of its technologies: with 3 of them,
    // level 3 is enough.
    for (const SkillType skill : {SkillType::farming, SkillType::healing, SkillType::research, SkillType::construction, SkillType::crafting})
        if (GetResearchState(skill) < static_cast<int>(DataStorage::Technologies().Get(skill).size()))
            return false;
    return true;
}
