/*
 * Drives villagers through SetCarrying and checks who owns what ends up in their hands. Things
 * made for the hands cease to exist when replaced, while objects of the island and bodies are only
 * lent and return to their former parent. The second argument takes a thing away instead of giving
 * it, and the third asks for the existing object rather than a made one.
 */
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/BoxCollider.h"
#include "villagers/Villager.h"
#include "villagers/VillagerAnimationController.h"
#include "villagers/VillagerBaby.h"
#include "villagers/VillageFixture.h"

class Carrying : public VillageFixture
{
};

TEST_F(Carrying, ThingsExistOnlyInTheHands)
{
    Villager& villager = Join(male);
    villager.SetCarrying("coconuts", false);
    ASSERT_TRUE(villager.HasCarryingObject("coconuts"));
    EXPECT_TRUE(villager.GetAnimator()->Carrying());
    // Held by a Ref, so that it can be asked after the replacement whether the object still
    // exists.
    const Ref<InteractiveObject> first = villager.GetCarryingObject();
    EXPECT_EQ(first->MySpriteRenderer()->sprite, "coconuts");

    villager.SetCarrying("coconuts", false);
    EXPECT_EQ(villager.GetCarryingObjectIds(), std::vector<std::string>{"coconuts"});
    EXPECT_FALSE(first) << "the new ones take their place";

    // The last argument is the id under which the thing is found again, and here it also decides
    // the sprite.
    villager.SetCarrying("CraftingItem", false, false, "rope_resource");
    EXPECT_TRUE(villager.GetCarryingHoldable("rope_resource")->resource);
    EXPECT_EQ(villager.GetCarryingObject("rope_resource")->MySpriteRenderer()->sprite, "rope_resource");

    // An unknown name neither adds nor removes anything, so the two that are left are the coconuts
    // and the rope.
    villager.SetCarrying("no such thing", false);
    villager.SetCarrying("no such thing", true);
    EXPECT_EQ(villager.GetCarryingObjects().size(), 2u);
    villager.ReleaseEverything();
    EXPECT_FALSE(villager.GetAnimator()->Carrying());
}

TEST_F(Carrying, ObjectsOfTheIslandGoBackToTheirPlace)
{
    SceneObject& shelf = SceneObject::Create("shelf");
    // The idol stands between two others at index 1. Put back merely at the end of the shelf, it
    // would be at index 2.
    SceneObject::Create("left", &shelf);
    InteractiveObject& idol = Place<InteractiveObject>("sunidol");
    idol.Object().SetParent(&shelf);
    SceneObject::Create("right", &shelf);
    Villager& villager = Join(male);
    for (int times = 0; times < 2; ++times) // taking it once more changes nothing
    {
        villager.SetCarrying("sunidol", false, true);
        EXPECT_EQ(villager.GetCarryingObject(), &idol);
        EXPECT_EQ(idol.Object().Parent(), &villager.Object());
    }
    villager.SetCarrying("sunidol", true);
    EXPECT_EQ(idol.Object().Parent(), &shelf);
    EXPECT_EQ(idol.Object().SiblingIndex(), 1);

    villager.SetCarrying("sunidol", false, true);
    villager.SetCarrying("sunidol", false); // a made one instead
    EXPECT_EQ(idol.Object().Parent(), &shelf);
}

TEST_F(Carrying, BodiesAreOutOfReachWhileTheyAreCarried)
{
    Villager& villager = Join(male);
    Villager& body = Join(female, 70, [](VillagerSave& record) { record.id = 7; });
    body.SetDead("old");
    SceneObject* home = body.Object().Parent();
    villager.SetCarrying(body.Identifier(), false, true);
    EXPECT_EQ(villager.GetCarryingVillager(), &body);
    EXPECT_TRUE(body.BeingCarried());
    // Without its collider the body can't be picked while it is carried, so putting it down has to
    // switch the collider on again.
    EXPECT_FALSE(body.Object().Get<BoxCollider>()->IsActiveAndEnabled());
    villager.SetCarrying(body.Identifier(), true);
    EXPECT_TRUE(body.Object().Get<BoxCollider>()->IsActiveAndEnabled());
    EXPECT_EQ(body.Object().Parent(), home);
}

TEST_F(Carrying, MothersHoldTheirBabies)
{
    // The number in twins counts the babies, and joining the village is enough to put both into
    // her hands.
    Villager& mother = Join(female, 25, [](VillagerSave& record) { record.isPregnant = true, record.twins = 2; });
    ASSERT_EQ(mother.GetCarryingBabies().size(), 2u);
    EXPECT_EQ(mother.GetCarryingBabies()[1]->mother.Get(), &mother);
    EXPECT_EQ(mother.GetCarryingObjectIds(), (std::vector<std::string>{"VillagerBaby_0", "VillagerBaby_1"}));
    const auto face = [&mother](size_t baby) { return mother.GetCarryingBabies()[baby]->mySprite->sprite; };
    const auto before = face(0);
    EXPECT_NE(before, face(1)) << "twins share a face";
    // Setting the same two babies again stands for entering the village anew, so a face mustn't be
    // drawn afresh each time.
    mother.SetCarryingBaby(2, false);
    EXPECT_EQ(face(0), before) << "a baby has another face after the village was entered anew";
    mother.SetCarrying("coconuts", false);
    mother.SetDead("old");
    EXPECT_FALSE(mother.IsCarryingObjects());
    EXPECT_EQ(mother.Health(), 0);
}

TEST_F(Carrying, SeveralThingsMakeAPile)
{
    // Each row is a pile one larger than the row before. Places depend on the size of the pile:
    // the second thing lies at (4, 4) among two or four, but at (0, 4) among three or five.
    const std::vector<std::vector<Vector3>> piles = {{{}}, {{}, {4, 4, 0.004f}}, {{}, {0, 4, 0.004f}, {-4, 4, 0.004f}},
        {{}, {4, 4, 0.004f}, {-4, 4, 0.004f}, {8, 0, 0}}, {{}, {0, 4, 0.004f}, {-4, 4, 0.004f}, {4, 0, 0}, {-8, 0, 0}}};
    for (const auto& pile : piles)
        for (size_t i = 0; i < pile.size(); ++i)
            EXPECT_EQ(Villager::GetCarryingObjectOffset(static_cast<int>(i), static_cast<int>(pile.size())), pile[i]) << i << " of " << pile.size();
}
