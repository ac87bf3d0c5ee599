/*
 * Checks that a villager's record, condition and looks stay in step through illness, death and
 * revival. Setting health to zero kills unless the village is small enough for the floor, and the
 * age then stands still until Revive. A new name waits for the saved-position event before it is
 * written, whereas a necklace is saved at once.
 */
#include "foundation/events/VillagerEvents.h"
#include "liveops/GameSwrveBridge.h"
#include "persistence/GameSaveVillagers.h"
#include "villagers/VillageFixture.h"
#include "villagers/Villager.h"
#include "villagers/VillagerAnimationController.h"

class VillagerCondition : public VillageFixture
{
protected:
    void TearDown() override
    {
        // These settings are static and outlive the test. Left as they are, the floor could keep
        // villagers of later tests alive.
        GameSwrveBridge::villagerDeathRes = {};
        VillageFixture::TearDown();
    }
};

TEST_F(VillagerCondition, WithoutARecordEverythingIsNeutral)
{
    // Without a record the setters have to do nothing. Adult and not adult are both false, as are
    // alive and dead, so neither of a pair may be used as the negation of the other.
    Villager& nobody = SceneObject::Create("Nobody").Add<Villager>();
    nobody.SetupLoad(nullptr, true);
    nobody.SetHealth(50);
    nobody.Revive();
    nobody.SetClothing("Crab");
    EXPECT_FALSE(nobody.IsAdult());
    EXPECT_FALSE(nobody.IsNotAdult());
    EXPECT_FALSE(nobody.IsAlive());
    EXPECT_FALSE(nobody.IsDead());
    EXPECT_EQ(nobody.Gender(), -1);
    EXPECT_EQ(nobody.Age(), 0);
    EXPECT_TRUE(nobody.LikesList().empty());
}

TEST_F(VillagerCondition, SmallVillagesAreSpared)
{
    // The floor of 10 holds with two villagers and is gone with three, so a village of exactly
    // activeUnder is still spared. It doesn't lift anybody: the weak one stays at 5.
    GameSwrveBridge::villagerDeathRes.minimumHealth = 10;
    GameSwrveBridge::villagerDeathRes.activeUnder = 2;
    Villager& strong = Join(male);
    Villager& weak = Join(female, 25, [](VillagerSave& record) { record.health = 5; });
    strong.SetHealth(0);
    weak.SetHealth(0);
    EXPECT_EQ(strong.Health(), 10);
    EXPECT_EQ(weak.Health(), 5);
    Join(male);
    strong.SetHealth(-3);
    EXPECT_TRUE(strong.IsDead());
    EXPECT_TRUE(strong.GetStatus()->deathDay.IsSet());
    strong.SetHealth(400);
    EXPECT_EQ(strong.Health(), 100);
}

TEST_F(VillagerCondition, TheRevivedAreAsOldAsTheyWere)
{
    Villager& villager = Join(male, 37.8f);
    villager.SetHealth(0);
    // Ten game years pass while he is dead. They don't count, so he comes back at 37 and not at
    // 47.
    Time::AdvanceManually(GameSettings::gameYearToRealSeconds * 10.0);
    villager.Revive();
    EXPECT_TRUE(villager.IsAlive());
    EXPECT_EQ(villager.Age(), 37);
    EXPECT_TRUE(villager.GetAnimator()->GameObjectActive());
}

TEST_F(VillagerCondition, TheOldComeBackYoungAndNobodyComesBackPregnant)
{
    Villager& villager = Join(female, 66, [](VillagerSave& record) {
        record.isPregnant = true;
        record.twins = 1;
    });
    villager.SetHealth(0);
    villager.Revive();
    // Somebody who died at 66 isn't given the old age back, but one more than ten years short of
    // ageElderly.
    EXPECT_LT(villager.Age(), GameSettings::ageElderly - 10) << "the village dies again before anybody has grown up";
    EXPECT_TRUE(villager.CanWork()) << "she waits for a child that isn't there";
}

TEST_F(VillagerCondition, WhileTimeAwayIsSimulatedEverybodyLivesOnThatDay)
{
    Villager& girl = Join(female, 19, [](VillagerSave& record) {
        // The record was last processed twelve game years ago, when she was 19 - 12 = 7. During
        // the simulation her age is taken on that day, and dying then fixes it at 7.
        record.lastProcessed = record.lastProcessed.AddSeconds(-GameSettings::gameYearToRealSeconds * 12.0);
    });
    VillageInPlay::simulating = true;
    EXPECT_EQ(girl.Age(), 7);
    girl.SetHealth(0);
    VillageInPlay::simulating = false;
    EXPECT_EQ(girl.Age(), 7) << "the dead grow older";
    // The small addition keeps an age that comes out just below 7 from being cut to 6.
    EXPECT_EQ(static_cast<int>(TombStoneSave::Of(*girl.GetStatus())->Age() + 0.01f), 7);
}

TEST_F(VillagerCondition, NecklacesChangeTheirOwner)
{
    // The modifier lifts both values to 30, from an age of 20 and farming of 12. It acts on the
    // living only, so death brings the age of 20 back.
    DataStorage::VillagerMods().push_back(std::make_shared<GenericModifierDefinition>(GenericModifierDefinition{"evergreen", "age;farming", 30}));
    Villager& villager = Join(male, 20, [](VillagerSave& record) { record.skills.farming = 12; });
    villager.SetNecklace("evergreen");
    EXPECT_EQ(villager.Age(), 30);
    EXPECT_EQ(villager.SkillFarming(), 30);
    EXPECT_EQ(GameSave::Villagers().GetObject(villager.ID())->necklace, "evergreen") << "saved at once";
    villager.SetHealth(0);
    EXPECT_EQ(villager.Age(), 20);
}

TEST_F(VillagerCondition, WhoHasNothingToWearIsDressed)
{
    const VillagerSave& naked = *Join(female).GetStatus();
    for (const std::string* skin : {&naked.headSkin, &naked.torsoSkin, &naked.legSkin, &naked.hatSkin, &naked.hairSkin, &naked.originalHead})
        EXPECT_TRUE(skin->starts_with("Woman_")) << *skin;
    // An outfit chosen on joining counts as a change of the record. It has to be written with the
    // next save, or another might be chosen later.
    EventManager::Game::OnVillagerUpdateSavedPosition();
    EXPECT_TRUE(GameSave::Villagers().HasObjectKey(naked.id)) << "looks like somebody else the next time";
    // If only the head is given, hair and hat follow it instead of being chosen separately.
    const VillagerSave& headOnly = *Join(male, 25, [](VillagerSave& record) { record.headSkin = "Man_Baker"; }).GetStatus();
    EXPECT_EQ(headOnly.hairSkin, "Man_Baker");
    EXPECT_EQ(headOnly.originalHat, "Man_Baker");
}

TEST_F(VillagerCondition, OnlyTheDeadShowASkeleton)
{
    Villager& villager = Join(male);
    const SceneObject& skeleton = *villager.Object().FindChild("Skeleton");
    villager.SetHealth(0);
    villager.SetupSkeleton(false);
    EXPECT_TRUE(skeleton.IsActiveSelf());
    EXPECT_FALSE(villager.GetAnimator()->GameObjectActive());
    const int told = EventManager::Game::VillagersUpdated.TimesRaised();
    // A repeated call finds nothing to change, so it mustn't raise VillagersUpdated again.
    villager.SetupSkeleton(false);
    EXPECT_EQ(EventManager::Game::VillagersUpdated.TimesRaised(), told);
    villager.SetHealth(60);
    villager.SetupSkeleton(false);
    EXPECT_FALSE(skeleton.IsActiveSelf());
    EXPECT_TRUE(villager.GetAnimator()->GameObjectActive());
}

TEST_F(VillagerCondition, ChangesWaitForTheNextSave)
{
    Villager& villager = Join(male);
    villager.SetName("  Tomo Reef ");
    EXPECT_EQ(villager.Name(), "Tomo Reef");
    EXPECT_FALSE(GameSave::Villagers().HasObjectKey(villager.ID()));
    EventManager::Game::OnVillagerUpdateSavedPosition();
    EXPECT_TRUE(GameSave::Villagers().HasObjectKey(villager.ID()));
}

TEST_F(VillagerCondition, IllnessShowsAlsoOnWhoWaitedForABoat)
{
    Villager& villager = Join(male);
    // Switching him off and on interrupts the animator, which must still take the new sickness
    // value afterwards.
    villager.Object().SetActive(false);
    Wait(0.5);
    villager.Object().SetActive(true);
    Wait(0.5);
    villager.SetSick(true);
    EXPECT_FLOAT_EQ(villager.GetAnimator()->Sickness(), 0.2f);
}
