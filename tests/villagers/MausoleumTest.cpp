/*
 * Checks what becomes of the buried: one returns as a child, a cause of death is put into words,
 * and a village that died out is filled up again. Tombs are written straight into the saved game,
 * and whoever returns has to be gone from there.
 */
#include "foundation/Utils.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveVillagers.h"
#include "screen/ReviveVillagerPopup.h"
#include "villagers/MausoleumMenu.h"
#include "villagers/PanelsFixture.h"

namespace
{
class Graves : public PanelsTest
{
protected:
    // diedAt counts seconds from the present of the village, so a negative value lies in the past.
    // Everybody dies at 40, which makes the latest to die also the youngest by birth.
    static std::shared_ptr<TombStoneSave> Dig(const std::string& name, int diedAt)
    {
        auto tomb = std::make_shared<TombStoneSave>();
        tomb->id = GameSave::GetFreeTombStoneID();
        tomb->uniqueId = GameSave::GetFreeVillagerUniqueID();
        tomb->name = name;
        tomb->gender = VillagerGender::female;
        tomb->deathDate = GameSystem::GetVillageDateTime().AddSeconds(diedAt);
        tomb->birthDate = tomb->deathDate.AddSeconds(-GameSettings::gameYearToRealSeconds * 40);
        GameSave::TombStones().SetObject(tomb);
        return tomb;
    }
    // The names are run together, so one comparison shows who is left and that nobody else is.
    static std::string Buried()
    {
        std::string names;
        for (const auto& tomb : GameSave::TombStones().GetObjects())
            names += tomb->name;
        return names;
    }
};
}

TEST_F(Graves, GiveSomebodyBackAsAChildOfTheSameSoul)
{
    const auto tomb = Dig("Ana", 0);
    tomb->sourceId = 0; // older villages begin to count here
    tomb->skills.healing = 70;
    tomb->necklace = "longlife";
    tomb->torsoSkin = "GoldenCoat";
    tomb->headSkin = tomb->legSkin = "Woman_Potter";
    // This soul has come back before, so with the new child both the record and the count have to
    // reach 2.
    GameSave::IncreaseReincarnationCount(0);

    const Villager* child = MausoleumMenu::Reincarnate(tomb);
    ASSERT_TRUE(child);
    const VillagerSave& record = *RecordOf(child);
    EXPECT_EQ(record.age(), 4);
    // Skills and ordinary clothes pass to the child, but the necklace and the golden coat don't.
    EXPECT_EQ(record.skills.healing, 70);
    EXPECT_EQ(record.necklace, "");
    EXPECT_NE(record.torsoSkin, "GoldenCoat") << "the chief's coat came back";
    EXPECT_EQ(record.legSkin, "Woman_Potter");
    EXPECT_EQ(record.sourceId, 0);
    EXPECT_EQ(record.reincarnation, 2);
    EXPECT_EQ(GameSave::GetReincarnationCount(0), 2);
    EXPECT_EQ(Buried(), "");
    EXPECT_TRUE(GameSave::Villagers().HasObjectKey(record.id));
}

TEST_F(Graves, TellTheCauseOfDeath)
{
    // Unknown illnesses fall back to the sickness text and unknown events to the natural disaster,
    // while a cause that is itself a text id is used directly.
    const struct { const char* fault; const char* cause; const char* text; } rows[] = {
        {"letters' case matters", "sickRandom", "Death_Sickness"},
        {"only a frog in the hand is known, not what came of it", "sickfrog", "Death_Frog"},
        {"an illness without a text of its own is a force of nature", "sickAfterDinner", "Death_Sickness"},
        {"an event without a text", "Event_Unheard", "Death_NaturalDisaster"},
        {"a text of its own is passed over", "Death_Old", "Death_Old"},
    };
    for (const auto& row : rows)
        EXPECT_EQ(MausoleumMenu::CauseOfDeath(row.cause), Utils::Localize(row.text)) << row.fault;
}

TEST_F(Graves, TheYoungestFillARevivedVillageUp)
{
    for (int i = 0; i < 3; ++i)
        Join(male, 20, [](VillagerSave& one) { one.health = 0; });
    Dig("first", -400);
    Dig("second", -300);
    Dig("fourth", -100);
    Dig("third", -200);

    ReviveVillagerPopup::ShowRevivePopUp();
    Wait(0.5);
    FindFirst<ReviveVillagerPopup>()->FreeReviveButton();
    Wait(0.5);
    // The three dead of the village and two from the graves make five. The latest deaths, at -100
    // and -200, are taken, so the two earliest stay buried.
    EXPECT_EQ(Buried(), "firstsecond");
    EXPECT_EQ(roster->TotalVillagersCount() + Island::VillagerOnBoatCount(), 5);
    EXPECT_EQ(GameSave::NumRevives(), 1);
    EXPECT_FALSE(ReviveVillagerPopup::CheckOpen());
}
