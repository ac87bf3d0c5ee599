/*
 * Checks how puzzle conditions are read from the state of the island, and how progress through the
 * steps is announced. A fire pit supplies the facts: giving it things or lighting it makes
 * conditions true, and putting it out takes one back. The first test evaluates single statements
 * directly. The second stores whole puzzles, runs the progress check after a change and compares
 * the events, which a listener joins into one text so that their order counts too.
 */
#include "world/OpenVillage.h"

#include "data/DataStorage.h"
#include "foundation/events/PuzzleEvents.h"
#include "nature/FirePit.h"
#include "nature/Scarecrow.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSavePuzzles.h"
#include "puzzles/ConstructionTable.h"
#include "puzzles/PuzzleLogicExtension.h"

namespace
{
using Is = PuzzleLogicStatement::Condition;

class Puzzles : public OpenVillage
{
protected:
    // Writes step, start and end events into one string. It has to exist before the first check,
    // as it hears nothing until Awake has subscribed it.
    class News : public Component
    {
    public:
        void Awake() override
        {
            EventManager::Game::PuzzleUpdated.Subscribe(this, &News::HearStep);
            EventManager::Game::PuzzleStarted.Subscribe(this, &News::HearStart);
            EventManager::Game::PuzzleFinished.Subscribe(this, &News::HearEnd);
        }
        void HearStep(const std::string& id, int step) { text += fmt::format("{} {}, ", id, step); }
        void HearStart(const std::string& id) { text += id + " starts, "; }
        void HearEnd(const std::string& id) { text += id + " ends, "; }
        std::string text;
    };

    void SetUp() override
    {
        OpenVillage::SetUp();
        // The progress check goes through the stored puzzles, so the loaded ones must go or their
        // events would mix with those of the test.
        DataStorage::PuzzleSteps().clear();
        pit = &Place<FirePit>("firepit");
    }
    // Each step asks for what the pit has.
    static void Add(const std::string& id, int chapter, std::initializer_list<const char*> words)
    {
        auto puzzle = std::make_shared<PuzzleLogicDefinition>();
        puzzle->puzzleId = id;
        puzzle->chapter = chapter;
        for (const char* word : words)
        {
            puzzle->steps.push_back(std::make_shared<PuzzleStepLogic>());
            // The word is what the pit is asked about, and the step is met when the answer equals
            // "true". One word makes one step with a single condition.
            puzzle->steps.back()->conditions_and = {std::make_shared<PuzzleLogicStatement>("firepit", Is::equals, "true", word)};
        }
        DataStorage::PuzzleSteps().push_back(puzzle);
    }
    static std::string Check(News& news)
    {
        // Emptied first, so the result holds the news of this check alone and an empty string
        // means that nothing was announced.
        news.text.clear();
        GameSave::CheckPuzzleProgress();
        return news.text;
    }
    FirePit* pit = nullptr;
};
}

TEST_F(Puzzles, StatementsReadTheIslandAsItIs)
{
    Place<Scarecrow>("scarecrow");
    Place<ConstructionTable>("constructiontable");
    GameSave::GainItem("rope_resource", "resource", 5);
    pit->HandleGive(nullptr, "coconuthusk");
    // The first column names the mistake that would turn the result round, so it reads as the
    // opposite of what holds. With 5 ropes, "greater 4" is true because the count is compared with
    // the value, 5 > 4.
    const struct
    {
        const char* fault;
        PuzzleLogicStatement statement;
        bool holds;
    } rows[] = {
        {"the value stands on the left", {"rope_resource", Is::greater, "4", ""}, true},
        {"a count is no truth value", {"rope_resource", Is::equals, " true ", "crafting resource discovered"}, true},
        {"what nobody has found is known", {"clay_resource", Is::equals, "true", "crafting resource discovered"}, false},
        {"truth values have no case", {"firepit", Is::equals, "True", "has husk"}, true},
        {"1 is taken for a truth word", {"firepit", Is::equals, "1", "has husk"}, false},
        {"truth values can't be ordered", {"firepit", Is::greater, "false", "has husk"}, true},
        {"what is missing equals nothing", {"x", Is::equals, "false", "has husk"}, false},
        {"what is missing differs from all", {"x", Is::not_equal, "false", "has husk"}, true},
        {"existence reads its value", {"firepit", Is::equals, "false", "exists"}, true},
        {"absence can't be asked for", {"x", Is::not_equal, "", "exists"}, true},
        {"an unknown word of some objects is 0", {"scarecrow", Is::equals, "0", "strw"}, true},
        {"an unknown word of the others is nothing", {"constructiontable", Is::equals, "0", "has rb"}, false},
        {"an unknown word of the others differs", {"constructiontable", Is::not_equal, "1", "has rb"}, false},
        {"a village without a chief has one", {"has chief", Is::equals, "true", ""}, false},
    };
    // Two kinds of nothing differ here: a missing object satisfies not_equal, while an unknown
    // word on the construction table satisfies neither equals nor not_equal. On the scarecrow an
    // unknown word reads as 0.
    for (const auto& row : rows)
        EXPECT_EQ(PuzzleLogicExtension::ConditionMet(row.statement), row.holds) << row.fault;
}

TEST_F(Puzzles, EachChangeIsToldOnceAndWhatIsSolvedStaysSo)
{
    // The husk meets the first of camp's two steps and the whole of husk. So camp starts, while
    // husk, with its single step, ends without a start being told.
    Add("camp", 1, {"has husk", "started"});
    Add("husk", 1, {"has husk"});
    Add("later", 2, {"has husk"});
    News& news = SceneObject::Create("News").Add<News>();
    EXPECT_EQ(Check(news), "");
    pit->HandleGive(nullptr, "coconuthusk");
    EXPECT_EQ(Check(news), "camp 0, husk 0, camp starts, husk ends, ") << "steps, then beginnings, then ends";
    EXPECT_EQ(Check(news), "");
    // Dry wood and one advance light the fire, which meets camp's second step. Step 0 is told
    // again before step 1, so a listener has to bear the repetition.
    pit->HandleGive(nullptr, "drywood");
    pit->AdvanceState(nullptr);
    EXPECT_EQ(Check(news), "camp 0, camp 1, camp ends, ");
    pit->Extinguish();
    EXPECT_EQ(Check(news), "");
    EXPECT_EQ(PuzzleLogicExtension::GetSteps(*DataStorage::GetPuzzleSteps("camp")), 2) << "the fire may go out again";
    // The husk would meet this step as well, but the puzzle belongs to chapter 2 and hasn't moved.
    EXPECT_EQ(PuzzleLogicExtension::GetSteps(*DataStorage::GetPuzzleSteps("later")), 0);
}
