/*
 * Plays the new village menu from the first candidate to the founded village. Each candidate is
 * overwritten with a chosen name, gender and age before being accepted, so the outcome does not
 * hang on who is offered. The test then follows the alerts, the order of the places and finally
 * the saved villagers.
 */
#include "engine/ui/Button.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveVillagers.h"
#include "screen/NewVillageHolders.h"
#include "screen/NewVillageMenu.h"
#include "villagers/PanelsFixture.h"
#include "world/InteractiveObject.h"

namespace
{
class NewVillage : public PanelsTest
{
protected:
    void SetUp() override
    {
        PanelsTest::SetUp();
        NewVillageMenu::ShowNewVillageMenu();
        Wait(0.5);
        menu = FindFirst<NewVillageMenu>();
        ASSERT_TRUE(menu);
    }
    // Whoever is on show becomes somebody else before joining.
    void Take(const std::string& name, VillagerGender gender, int age)
    {
        const Villager* candidate = AsVillager(menu->Object().GetInChildren<NewVillageCharacterHolder>()->GetHolder()->GetInChildren<InteractiveObject>());
        ASSERT_TRUE(candidate);
        VillagerSave& record = *RecordOf(candidate);
        record.name = name;
        record.gender = gender;
        // Age is given in game years, so a villager of 20 is born 20 times gameYearToRealSeconds
        // before the present village time.
        record.birthDay = GameSystem::GetVillageDateTime().AddSeconds(-GameSettings::gameYearToRealSeconds * age);
        menu->HandleAccept();
        Wait(0.1);
    }
    // One letter for each place in order, and a dash for an empty one.
    std::string Chosen() const
    {
        std::string names;
        for (const auto* place : menu->Object().GetAllInChildren<NewVillageSelectedCharacterHolder>())
            names += place->GetVillager() ? RecordOf(place->GetVillager())->firstName() : "-";
        return names;
    }

    NewVillageMenu* menu = nullptr;
};
}

TEST_F(NewVillage, NeedsAWomanAndAManWhoCanHaveChildren)
{
    for (const char* name : {"A", "B", "C", "D"})
        Take(name, VillagerGender::female, 20);
    EXPECT_EQ(alert, "");
    // The fifth place is now filled, but a boy of 12 does not make the group complete, so
    // accepting is barred.
    Take("E", VillagerGender::male, 12);
    EXPECT_EQ(alert, "NoAdults") << "a boy counts as a man";
    Button* accept = menu->Object().FindChild("Window/Content/Accept")->Get<Button>();
    EXPECT_FALSE(accept->IsInteractable());
    Answer(0);

    // Places count from 0, so this sends B away.
    menu->HandleReject(1);
    EXPECT_EQ(Chosen(), "ACDE-") << "the others move up";
    EXPECT_TRUE(accept->IsInteractable());
    Take("F", VillagerGender::male, 30);
    EXPECT_EQ(alert, "MaxedVillagerCreation");
    EXPECT_EQ(GameSave::Villagers().Count(), 0);

    // 1 declines and 0 agrees; until somebody agrees nothing is saved and the menu stays.
    Answer(1);
    EXPECT_TRUE(NewVillageMenu::CheckOpen()) << "no means no";
    Take("G", VillagerGender::male, 30);
    EXPECT_EQ(Chosen(), "ACDEF") << "nobody takes a sixth place";
    Answer(0);
    EXPECT_FALSE(NewVillageMenu::CheckOpen());
    std::string ids;
    std::set<int> uniqueIds;
    for (const auto& villager : GameSave::Villagers().GetObjects())
    {
        ids += villager->name + std::to_string(villager->id);
        uniqueIds.insert(villager->uniqueId);
    }
    // Ids follow the places without a gap for B, who was sent away.
    EXPECT_EQ(ids, "A0C1D2E3F4");
    EXPECT_EQ(uniqueIds.size(), 5u);
    EXPECT_TRUE(GameSave::HasTriggeredOnce("VillageCreated"));
    EXPECT_EQ(SaveController::LockCount(), 0);
}
