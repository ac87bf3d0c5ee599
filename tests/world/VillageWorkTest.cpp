/*
 * Checks how the village deals with its people and objects: which targets a text names, what
 * lights up, what research and eating yield, how the dead are buried and how a boat lands its
 * passengers. The fixture settles villagers through Join and saves them at once, which gives them
 * IDs counting up from 0. Where chance decides, the draws are scripted before the action, and
 * currencies are set beforehand so that the outcome can be read from them.
 */
#include "villagers/VillageFixture.h"

#include "engine/core/Layers.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveVillagers.h"
#include "presentation/SimpleSpriteEffects.h"
#include "villagers/Villager.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/VillagerSelectionAndReportController.h"
#include "world/DropoffBoat.h"
#include "world/Mausoleum.h"

class VillageWork : public VillageFixture
{
protected:
    // With a record of their own, so that the next one gets another name.
    Villager& Settle(int gender, float age = 25, const std::function<void(VillagerSave&)>& change = {})
    {
        Villager& villager = Join(gender, age, change);
        villager.ForceSave();
        return villager;
    }
};

TEST_F(VillageWork, DesignersNameTheirTargets)
{
    // The IDs in the table follow from this order: 0 is the acting man, 1 the skilled healer, 2
    // the child and 3 the dead elder.
    Villager& acting = Settle(male, 20);
    Settle(female, 30, [](VillagerSave& record) { record.skills.healing = 60; });
    Settle(female, 5);
    Settle(male, 60).SetDead("age");
    InteractiveObject& farm = SceneObject::Create("farm").Add<InteractiveObject>();
    farm.identifier = "farm";
    farm.Setup();
    // The expected texts list the found objects in order, with a blank after each. In both rows
    // with SUBJECT the subject is the last object found, wherever the word stands. BUT takes the
    // matches of the term after it out of those found before.
    const struct { const char* text; const char* found; const char* subject; } rows[] = {
        {"ALL-VILLAGERS", "0 1 2 ", ""},
        {"ALL-VILLAGERS;BUT;VILLAGER", "1 2 ", ""},
        {"ALL-VILLAGERS;BUT;ALL-VILLAGERS", "", ""},
        {"ADULT-ANY-FEMALE;SUBJECT", "1 ", "1 "},
        {"SUBJECT;KID-ANY-ALL;VILLAGER", "2 0 ", "0 "},
        {"BUT;BABY;VILLAGER;VILLAGER", "0 ", ""}, // nobody is left out, so the first one is
        {"TRAINEE-healing-&UP-ALIVE-ALL", "1 ", ""},
        {"ELDER-X-DEAD", "3 ", ""},
        {"BABY-X-&LO-ALL", "", ""},
        {"HALF-VILLAGERS", "0 1 ", ""},
        {"farm;VILLAGER", "farm 0 ", ""},
        {"nobody;", "", ""},
    };
    // A null pointer falls through the cast to an empty text, so a missing subject can be compared
    // like the others.
    const auto name = [this](InteractiveObject* object) {
        const Villager* villager = dynamic_cast<Villager*>(object);
        return villager ? std::to_string(villager->ID()) + " " : object ? object->identifier + " " : "";
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.text);
        // Starts empty for each row, so that a subject from the row before cannot pass for this
        // one's.
        InteractiveObject* subject = nullptr;
        std::string found;
        for (InteractiveObject* object : Island::ParseVillagerTarget(row.text, &acting, subject))
            found += name(object);
        EXPECT_EQ(found, row.found);
        EXPECT_EQ(name(subject), row.subject);
    }
}

TEST_F(VillageWork, OnlyWhatAVillagerIsHeldOverLightsUp)
{
    Villager& below = Settle(female);
    InteractiveObject& hut = Place<InteractiveObject>("huta");
    InteractiveObject& rock = Place<InteractiveObject>("rock");
    SceneObject& lamp = SceneObject::Create("Lamp", &hut.Object());
    // This sprite is listed among the hut's own, yet on this layer it must not get an effect when
    // the hut lights up.
    lamp.layer = Layers::Number("TransparentFX");
    hut.allSprites.push_back(&lamp.Add<SpriteRenderer>());
    const auto lights = [&] {
        // Leaves time for the change to show. The villager is judged by the tint of its animator,
        // the objects by the saturation of an effect that may not exist yet, hence the null check.
        Wait(0.3);
        std::string lit = below.GetAnimator()->Color() != Colour::White() ? "villager " : "";
        for (InteractiveObject* object : {&hut, &rock})
            if (const SimpleSpriteEffects* effect = object->Object().Get<SimpleSpriteEffects>(); effect && effect->Saturation > 0)
                lit += object->identifier + " ";
        return lit;
    };
    Island::ShowOutLine({}, &below);
    EXPECT_EQ(lights(), "villager ");
    // Nothing is switched off between these calls, so a new target must also put out the one
    // before.
    Island::ShowOutLine({}, &hut);
    EXPECT_EQ(lights(), "huta ");
    EXPECT_FALSE(lamp.Get<SimpleSpriteEffects>()) << "lamplight would turn into a box";
    Island::ShowOutLine({}, &rock);
    EXPECT_EQ(lights(), "rock ");
    Island::DisableOutLine();
    EXPECT_EQ(lights(), "");
}

TEST_F(VillageWork, ResearchFollowsSkillAndKnowledge)
{
    Villager& researcher = Settle(female);
    // With skill 10 a draw of 99 yields 1 point and a lucky 0 yields 5. With skill 50, level 6
    // lies beyond the last one and must yield the same 16 as level 2.
    const struct { const char* fault; int skill, level, luck, points; } rows[] = {
        {"beginners find nothing", 10, 0, 99, 1},
        {"luck does not help", 10, 0, 0, 5},
        {"a village that knows more finds no more", 50, 2, 99, 16},
        {"a level beyond the last stops research", 50, 6, 99, 16},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        researcher.Skills().research = row.skill;
        GameSave::SetResearchState(SkillType::research, row.level);
        // Starting from 0 in each row makes the balance equal to the points just gained.
        GameSave::SetCurrency("TP", 0);
        Random::Script({99, static_cast<double>(row.luck)}); // no accident
        EXPECT_TRUE(Island::AdvanceState(&researcher, nullptr, "research"));
        EXPECT_EQ(GameSave::GetCurrency("TP"), row.points);
    }
}

TEST_F(VillageWork, EatingHealsNowAndThenAndCostsFood)
{
    Villager& eater = Settle(male);
    GameSave::SetCurrency("FD", 2);
    // Answers health and then food as one text. The script is cleared after each meal, so that a
    // draw left unused cannot slip into the next one.
    const auto eat = [&eater](double roll) {
        Random::Script(roll);
        Island::AdvanceState(&eater, nullptr, "eat");
        Random::ClearScript();
        return fmt::format("{} {}", eater.Health(), GameSave::GetCurrency("FD"));
    };
    eater.SetHealth(50);
    // A roll of 49 heals one point and 50 heals none, though both cost one food. With no food
    // left, even a roll of 0 changes nothing.
    EXPECT_EQ(eat(49), "51 1");
    EXPECT_EQ(eat(50), "51 0");
    EXPECT_EQ(eat(0), "51 0") << "nobody eats what is not there";
}

TEST_F(VillageWork, TheDeadAreBuriedAndRemembered)
{
    Mausoleum& graves = SceneObject::Create("mausoleum").Add<Mausoleum>();
    graves.identifier = "mausoleum";
    graves.Setup();
    Villager& alive = Settle(male);
    Villager& dead = Settle(female);
    dead.SetDead("age");
    // The burial destroys the villager, so name and ID are copied beforehand, and the Ref shows by
    // turning empty that the object is gone.
    const Ref<Villager> body = dead;
    const std::string name = dead.Identifier();
    const int id = dead.ID();
    // The name of a living villager, the building's own identifier and an empty name must bury
    // nobody, although a dead villager is at hand.
    graves.HandleGive(&alive, alive.Identifier());
    graves.HandleGive(&alive, "mausoleum");
    graves.HandleGive(&alive, "");
    EXPECT_EQ(GameSave::TombStones().Count(), 0) << "somebody was buried alive";

    graves.HandleGive(&alive, name);
    EXPECT_FALSE(body);
    EXPECT_FALSE(GameSave::Villagers().HasObjectKey(id));
    ASSERT_EQ(GameSave::TombStones().Count(), 1);
    EXPECT_EQ(GameSave::TombStones().At(0)->name, "Ana Reef");
}

TEST_F(VillageWork, BoatsBringOneLoadAfterTheOther)
{
    // The component refers to its boat, seat and waiting place by the names of the children. There
    // is one seat, though the first load has two passengers.
    SceneObject* harbour = Scenes::InstantiateFrom(Json::Parse(R"({"name":"Harbour",
        "components":[{"type":"DropoffBoat","m_boat":"Boat","m_holders":["Seat"],"m_holderLayer":[4],"m_tempHide":"Waiting","m_source":[0,0,-48],"m_destination":[60,0,-48]}],
        "children":[{"name":"Waiting"},{"name":"Boat","children":[{"name":"Seat","position":[5,9]}]}]})"));
    DropoffBoat& boat = *harbour->Get<DropoffBoat>();
    Villager& first = Settle(male);
    Villager& second = Settle(female);
    Villager& later = Settle(female);
    boat.Setup({first, second});
    boat.Setup({later});
    // The count takes in both loads, including the one that still waits for its trip.
    EXPECT_EQ(boat.GetVillagerCount(), 3);
    EXPECT_TRUE(first.Sleep());
    EXPECT_FALSE(later.Object().IsActive()) << "who waits stands about";
    Wait(4);
    // The seat lies at x 5 within the boat, which sets out from 0, so a value above 10 means that
    // the passenger travels along.
    EXPECT_GT(first.Object().Position().x, 10) << "the boat left without its passengers";

    const auto hasLanded = [](const Villager& villager) { return !villager.Sleep() && villager.Object().IsActive(); };
    Wait(4);
    EXPECT_TRUE(hasLanded(first) && hasLanded(second));
    EXPECT_FALSE(hasLanded(later));
    // Long enough for the second load to be brought over as well; after that the boat counts
    // nobody and is switched off.
    Wait(20);
    EXPECT_TRUE(hasLanded(later));
    EXPECT_FALSE(boat.Active());
    EXPECT_EQ(boat.GetVillagerCount(), 0);
    EXPECT_FALSE(harbour->FindChild("Boat")->IsActive());
    // Landed villagers must hang under the roster's holder again, or they would remain children of
    // a boat that is no longer active.
    EXPECT_EQ(first.Object().Parent(), roster->VillagerHolder());
}
