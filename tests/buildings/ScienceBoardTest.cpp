/*
 * Checks which plans a researcher may draw on the board, and that the healing hut waits for its
 * own. The fixture builds both buildings from one scene text and sets up the board before the hut.
 * Visit sets the skill, asks for the requirement and advances the board only if nothing stands in
 * the way, so an empty answer means that the visit went through.
 */
#include "villagers/VillageFixture.h"

#include "buildings/HealingHut.h"
#include "buildings/ScienceBoard.h"
#include "data/ObjectProperties.h"
#include "foundation/events/PuzzleEvents.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveResearch.h"

namespace
{
class Board : public VillageFixture
{
protected:
    void SetUp() override
    {
        VillageFixture::SetUp();
        Row("scienceboard");
        Row("healinghut").stepsToCompleted = 5;
        researcher = &Join(female);
        // The two components name each other's scene object, so both have to stand in the same
        // scene text. The hut's chapterUnlock of 2 is what the chapter change in the second test
        // relies on.
        SceneObject& place = *Scenes::InstantiateFrom(Json::Parse(R"({"name":"place","children":[
            {"name":"scienceboard","components":[{"type":"SpriteRenderer"},{"type":"ScienceBoard","identifier":"scienceboard","healingHut":"healinghut"}]},
            {"name":"healinghut","components":[{"type":"SpriteRenderer"},
                {"type":"HealingHut","identifier":"healinghut","scienceBoard":"scienceboard","chapterUnlock":2}]}]})"));
        board = place.GetInChildren<ScienceBoard>();
        board->Setup();
        board->UpdateState();
        hut = place.GetInChildren<HealingHut>();
        hut->Setup();
    }
    // What keeps the researcher from drawing; otherwise a plan is drawn.
    std::string Visit(int skill)
    {
        // Overwrites the skill on each visit, so no visit depends on the skill of an earlier one.
        RecordOf(researcher)->skills.research = skill;
        std::string failure;
        if (!board->MeetsRequirement(researcher, failure, true))
            return failure;
        board->AdvanceState(researcher);
        return "";
    }
    Villager* researcher = nullptr;
    ScienceBoard* board = nullptr;
    HealingHut* hut = nullptr;
};
}

TEST_F(Board, FirstPlansAreForTheCraftHut)
{
    EXPECT_EQ(SpriteOf(*board), "ResearchArea-ScienceBoard_level1");
    // 19 is refused and 20 passes, which pins the limit for the first plans from both sides.
    EXPECT_EQ(Visit(19), "researchSkill");
    EXPECT_FALSE(board->GetCraftHutPlansCompleted());
    EXPECT_EQ(Visit(20), "");
    EXPECT_TRUE(Saved<ScienceBoardSave>("scienceboard")->hasCraftPlans);
    EXPECT_EQ(ThoughtOf(researcher), "craftPlansDrawnMessage");
    EXPECT_EQ(Visit(20), "");
    EXPECT_EQ(ThoughtOf(researcher), "boardFullMessage") << "another hour of drawing for nothing, without a word";
    EXPECT_EQ(SpriteOf(*board), "ResearchArea-ScienceBoard_level1_filled");
    // The new level is stored before the event is raised, and the picture is read after both.
    // Level 5 shows the level4 picture, still filled.
    GameSave::SetResearchState(SkillType::research, 5);
    EventManager::Game::OnTechLevelUpgraded(SkillType::research);
    EXPECT_EQ(SpriteOf(*board), "ResearchArea-ScienceBoard_level4_filled");
}

TEST_F(Board, TheHealingHutTakesAMasterAndMuchResearch)
{
    GameSave::SetResearchState(SkillType::research, 4);
    EXPECT_EQ(Visit(20), "") << "the hut belongs to the second chapter";
    GameSave::IslandGeneric().chapter = 2;
    // With the chapter open, level 4 fails on technology even at skill 90. At level 5 the skill
    // decides: 89 fails, 90 passes.
    EXPECT_EQ(Visit(90), "researchTech");
    GameSave::SetResearchState(SkillType::research, 5);
    EXPECT_EQ(Visit(89), "researchSkill");
    EXPECT_FALSE(hut->InteractWithObject({}, AsObject(researcher), false));
    EXPECT_FALSE(board->GetHasHealingHutPlansCompleted());
    EXPECT_EQ(Visit(90), "");
    EXPECT_TRUE(board->GetHasHealingHutPlansCompleted());
    EXPECT_EQ(Visit(20), "") << "nothing more to draw for masters";

    std::string failure;
    GameSave::SetResearchState(SkillType::construction, 3);
    EXPECT_FALSE(hut->MeetsRequirement(researcher, failure, true));
    EXPECT_EQ(failure, "fconstructionTech");
    GameSave::SetResearchState(SkillType::construction, 4);
    EXPECT_TRUE(hut->MeetsRequirement(researcher, failure, true));
}
