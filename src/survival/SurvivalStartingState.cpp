// What a scenario makes of its village: the island as far as it was played before, and the rules there.
#include "engine/core/SceneObject.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSavePuzzles.h"
#include "persistence/GameSaveResearch.h"
#include "survival/PreparedIsland.h"
#include "survival/SurvivalBaseEffect.h"
#include "survival/SurvivalGameDefinition.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

namespace
{
// Ids that aren't on the island are skipped. Without showsIt only the flag changes and the object
// stays visible; with it the object is also hidden or shown.
void SetDisabled(std::initializer_list<const char*> ids, bool disabled, bool showsIt = false)
{
    for (const char* id : ids)
        if (InteractiveObject* object = Island::GetTarget(id))
        {
            object->Disabled = disabled;
            if (!showsIt)
                continue;
            // The object is switched first, so that its state and interest rect are worked out for
            // what is now shown.
            object->Object().SetActive(!disabled);
            object->UpdateState();
            object->UpdateInterestRect();
        }
}

void EnterChapter2()
{
    // A reference into the save, so the chapter is changed in place. It is set and sent before the
    // events, so that whoever hears them already finds chapter 2.
    IslandGenericSave& island = GameSave::IslandGeneric();
    island.chapter = 2;
    island.SendToSave(VillageInPlay::prefix);
    EventManager::Game::OnVillageNewChapter(2, 2);
    EventManager::Game::OnVillagePrep(true);
}
}

// Gives a village its own starting state. Copying the struct copies only the pointers to the
// effects, so each effect is copied as well; otherwise villages would share one Active flag, and
// an effect started in one would count as running in another.
std::shared_ptr<SurvivalStartingState> SurvivalStartingState::ForVillage() const
{
    const auto copy = std::make_shared<SurvivalStartingState>(*this);
    for (auto& effect : copy->startingEffects)
        effect = effect->Copy();
    return copy;
}

// For a village's first start: brings the island to the preset chapter, clears the puzzles and
// sets the research levels. Presets other than 1 and 2 complete no chapters.
void SurvivalStartingState::InitFirstTime() const
{
    // Chapter 2 is entered before its chapters are completed, and the objects are updated last,
    // when progress and research are in place for them to judge by.
    if (chapterPreset == 2)
        EnterChapter2();
    if (chapterPreset == 1 || chapterPreset == 2)
        PreparedIsland::CompleteChapters(chapterPreset);
    GameSave::ClearPuzzles();
    for (const auto& [skill, level] : {std::pair{SkillType::research, researchLevel}, {SkillType::farming, farmingLevel},
             {SkillType::healing, medicineLevel}, {SkillType::construction, constructionLevel}, {SkillType::crafting, craftingLevel}})
        GameSave::SetResearchState(skill, level);
    // What others have made needless, or possible: as whoever comes back finds it.
    for (const Ref<InteractiveObject>& object : std::vector(Island::GetInteractiveObjects()))
        if (object && object->ObjectType() != "Villager" && object->ActiveForChapter())
            object->UpdateState();
}

// Applies the limits of the preset to the island and its villagers. Unlike InitFirstTime it
// completes no chapters and sets no research.
void SurvivalStartingState::Init() const
{
    // These objects are only disabled and stay in view, as showsIt is left out. The kraken calls
    // below pass true: the garden vanishes, while the statue and the pedestals appear.
    if (chapterPreset == 2)
        SetDisabled({"residencehut"}, true);
    else if (chapterPreset == 1)
        SetDisabled({"appletreegarden", "garden", "dinnertable", "snakenest",
                        // and what only leads there
                        "appletreeseed", "gardentreehole", "foodpreptable", "cookingpot", "oven", "rockpile", "soapyherb", "spicyherb", "sweetherb"},
            true);
    SetDisabled({"krakengarden"}, true, true);
    SetDisabled({"krakenstatue", "metalpedestal1", "metalpedestal2", "stonepedestal1", "stonepedestal2"}, false, true);
    // The object changes above don't need the roster, so they are made even when there is none.
    VillagerManager* roster = VillagerManager::Instance();
    if (!roster)
        return;
    // Turns a share into a whole percentage: 0.5 becomes 50. A remaining fraction is cut off, not
    // rounded.
    roster->SetGenderRatio(static_cast<int>(villagerStats.VillagerGenderBreedingDistribution * 100));
    // Reaches only the villagers who are in the roster now; one who joins later isn't touched by
    // this loop.
    for (const std::string& job : villagerStats.disabledJobs)
        for (const Ref<Villager>& villager : roster->villagers)
            if (villager)
                villager->SetSkill(job, 0);
}

// Effects already running are passed over, so a second call doesn't start them twice. The method
// is const, yet it changes the effects behind the pointers, which is why a village needs the copy
// from ForVillage.
void SurvivalStartingState::StartEffects() const
{
    for (const auto& effect : startingEffects)
        if (!effect->Active)
            effect->StartEffect(false);
}

// The counterpart of StartEffects: ends only what is running, so it may be called when nothing was
// started. Each effect is told whether the village closes.
void SurvivalStartingState::EndEffects(bool villageCloses) const
{
    for (const auto& effect : startingEffects)
        if (effect->Active)
            effect->EndEffect(villageCloses);
}
