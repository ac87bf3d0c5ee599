/*
 * Plays the necklace wheel from buying a turn to wearing the prize. A turn that is owned or just
 * bought sets the wheel turning, and once the prize is given the turn counts as spent and the next
 * bucket is set. Server answers are given by hand through ClockOnly and the inventory event. The
 * last tests work without the menu: they check which slice a rotation means and how skew, curve
 * and arc move the corners of text.
 */
#include "data/StoreItemDefinition.h"
#include "foundation/events/InventoryEvents.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveIsland.h"
#include "screen/TextBending.h"
#include "store/Deeds.h"
#include "villagers/CharacterInfoMenu.h"
#include "villagers/PanelsFixture.h"
#include "villagers/WheelSpinController.h"
#include "villagers/WheelSpinner.h"
#include "villagers/WheelSpinSlice.h"

class NecklaceWheel : public PanelsTest
{
protected:
    using Items = std::vector<std::shared_ptr<ServerInventoryItem>>;

    void SetUp() override
    {
        PanelsTest::SetUp();
        DataStorage::WheelModifiers().clear();
        // Each bucket gets eight prizes, one for each slice of the wheel, with every name in it
        // twice. All weights are zero, so a test has to choose its prize through Prefer.
        for (int bucket = 0; bucket < 3; ++bucket)
            for (const char* colour : {"red", "blue", "green", "purple", "red", "blue", "green", "purple"})
            {
                auto prize = std::make_shared<WheelModifierDefinition>();
                prize->mod = fmt::format("{}{}", colour, bucket);
                prize->color = colour;
                prize->bucket = bucket;
                prize->weight = 0;
                DataStorage::WheelModifiers().push_back(prizes.emplace_back(prize));
            }
        auto price = std::make_shared<StoreItemDefinition>();
        price->id = "com.kxr.hfsg.wheelspin";
        price->currency = "LS";
        price->cost = 3;
        DataStorage::StoreItems().push_back(price);
        // Bucket 1 is next, which is why the tests ask for blue1. A changed value afterwards shows
        // that a turn was used.
        GameSave::SetNextWheelSpin(1);
        GameSave::SetCurrency("LS", 10);
        SceneObject::Create("Deeds").Add<Deeds>();

        // The fixed id lets the menu open for this villager. The wheel is looked up only after the
        // menu has had time to appear.
        winner = &Join(female, 25, [](VillagerSave& record) { record.id = 4; });
        MenuController::Show<CharacterInfoMenu>({.villager = 4});
        Wait(1);
        wheel = FindFirst<WheelSpinController>();
        wheel->Open();
        Wait(1);
    }
    // Reports an inventory with one entry for each turn, as the server would. The entries share
    // one instance id.
    static void Own(int turns)
    {
        Items items;
        for (int i = 0; i < turns; ++i)
            items.push_back(std::make_shared<ServerInventoryItem>(ServerInventoryItem{.ItemId = "WheelSpin", .ItemInstanceId = "1"}));
        EventManager::Cloud::OnUpdateServerInventory(items);
    }
    // Both prizes of that name get the weight and all others lose theirs, so the draw is certain
    // by name though not by slice.
    void Prefer(const std::string& prize)
    {
        for (const auto& one : prizes)
            one->weight = one->mod == prize ? 5.0f : 0.0f;
    }

    // The cast also fails for a null pointer, so "none" means either that nothing lies there or
    // that something other than a slice does.
    static std::string UnderPointer()
    {
        const auto* slice = dynamic_cast<const WheelSpinSlice*>(FindFirst<WheelSpinner>()->UnderPointer());
        return slice ? slice->ModID() : "none";
    }

    std::vector<std::shared_ptr<WheelModifierDefinition>> prizes;
    Villager* winner = nullptr;
    WheelSpinController* wheel = nullptr;
};

TEST_F(NecklaceWheel, ABoughtTurnWinsWhatTheWheelShows)
{
    Prefer("blue1");
    // No turn is owned yet, so the wheel asks the server for one and stays locked until the answer
    // comes.
    wheel->HandleSpin();
    ASSERT_EQ(ClockOnly::calls.size(), 1u);
    EXPECT_EQ(ClockOnly::calls[0].script, "PurchaseItem");
    EXPECT_TRUE(wheel->Transitioning());
    wheel->Hide();
    EXPECT_TRUE(wheel->Showing()) << "it can't be left while a turn is bought";
    // The turn is put into the inventory before the purchase is answered, so that it is there to
    // be used once the wheel may start.
    Own(1);
    ClockOnly::Answer(Json());
    Wait(8);
    EXPECT_EQ(RecordOf(winner)->necklace, "blue1");
    EXPECT_FALSE(wheel->Transitioning());
    EXPECT_NE(GameSave::NextWheelSpin(), 1);
    EXPECT_EQ(Deeds::Spent("WheelSpin"), 1) << "the same turn wins again";
    EXPECT_EQ(UnderPointer(), "blue1") << "the slices are dealt anew beside the prize";

    // Hiding works in two stages: the first call puts away the prize and uncovers the slices of
    // the next bucket, the second closes the wheel.
    wheel->Hide();
    Wait(1);
    EXPECT_TRUE(wheel->Showing()) << "first the prize closes";
    EXPECT_EQ(UnderPointer(), "none");
    EXPECT_EQ(FindFirst<WheelSpinner>()->GetSlice(0)->GetPrize()->bucket, GameSave::NextWheelSpin()) << "who pays now sees other prizes than can be won";
    wheel->Hide();
    Wait(1);
    EXPECT_FALSE(wheel->Showing());
}

TEST_F(NecklaceWheel, WhatIsNotSoldTurnsNothing)
{
    // One less than the price of 3, so the refusal has to come before the server is called.
    GameSave::SetCurrency("LS", 2);
    wheel->HandleSpin();
    Wait(0.2);
    EXPECT_EQ(alert, "notEnoughLavastone");
    EXPECT_TRUE(ClockOnly::calls.empty());
    Answer(0);
    GameSave::SetCurrency("LS", 10);
    wheel->HandleSpin();
    // An empty answer stands for a failed purchase. The wheel has to be free again, and the bucket
    // stays since no turn was used.
    ClockOnly::Answer();
    Wait(0.2);
    EXPECT_EQ(alert, "failed");
    EXPECT_FALSE(wheel->Transitioning());
    EXPECT_EQ(GameSave::NextWheelSpin(), 1);
}

TEST_F(NecklaceWheel, ASecondTurnMayBeThePrize)
{
    // With this name on all slices the draw can't miss it. The prize leaves the necklace alone,
    // yet the turn is settled and the bucket moves on.
    for (const auto& prize : prizes)
        prize->mod = "spin_again";
    Prefer("spin_again");
    Own(1);
    wheel->HandleSpin();
    Wait(8);
    EXPECT_TRUE(Deeds::Owed().empty());
    EXPECT_EQ(RecordOf(winner)->necklace, "");
    EXPECT_NE(GameSave::NextWheelSpin(), 1);
    EXPECT_FALSE(wheel->Transitioning());
    EXPECT_EQ(UnderPointer(), "none") << "a prize covers those of the next turn";
}

TEST_F(NecklaceWheel, WhoLeavesWhileItTurnsFindsItStanding)
{
    Prefer("blue1");
    Own(1);
    wheel->HandleSpin();
    Wait(1);
    EXPECT_TRUE(FindFirst<WheelSpinner>()->IsTurning());
    // Switching the object off breaks the turn off before a prize is given. The wheel must be at
    // rest when opened again, with nothing spent.
    wheel->Object().SetActive(false);
    wheel->Object().SetActive(true);
    wheel->Open();
    Wait(1);
    EXPECT_FALSE(FindFirst<WheelSpinner>()->IsTurning());
    EXPECT_EQ(UnderPointer(), "none");
    EXPECT_EQ(Deeds::Spent("WheelSpin"), 0) << "the turn is still there";
}

TEST(WheelSpinner, StopsWhereItWasDrawn)
{
    // The borders don't lie at multiples of 45: 0.6 still belongs to slice 7, 7.6 to slice 0 and
    // 47 to slice 1. At the very start, 0 and 0.4 count as slice 0.
    const struct { float rotation; int slice; } rows[] = {{0, 0}, {0.4f, 0}, {0.6f, 7}, {7.6f, 0}, {47, 1}};
    for (const auto& row : rows)
        EXPECT_EQ(WheelSpinner::GetIndexForRotation(row.rotation), row.slice) << row.rotation;
    // Every index has to survive the way to a rotation and back, or the wheel would stop at
    // another prize than the one drawn.
    for (int slice = 0; slice < 8; ++slice)
        EXPECT_EQ(WheelSpinner::GetIndexForRotation(static_cast<float>(40 + WheelSpinner::GetRotationForIndex(slice))), slice);
    EXPECT_FLOAT_EQ(WheelSpinner::SpinFunction(0, 45), 0);
    EXPECT_NEAR(WheelSpinner::SpinFunction(45, 45), 1, 1e-5f);
}

TEST(TextBending, MovesCornersAndMiddle)
{
    GraphicMesh mesh;
    mesh.AddQuad({0, 0, 50, 20}, {}, {});
    mesh.AddQuad({50, 0, 50, 20}, {}, {});
    SceneObject& object = SceneObject::Create("Text");
    object.Add<SkewEffect>().SetOffsets({.lowerLeft = {4, 0}});
    GraphicMesh skewed = mesh;
    object.Get<SkewEffect>()->ModifyMesh(skewed);
    // The offset fades across the whole text, which is 100 wide: the corner moves by 4, the vertex
    // halfway along by 2, from 50 to 52. The one on the upper edge stays.
    EXPECT_EQ(skewed.vertices[0].position, Vector2(4, 0));
    EXPECT_EQ(skewed.vertices[1].position, Vector2(52, 0));
    EXPECT_EQ(skewed.vertices[2].position, Vector2(50, 20));

    object.Add<CurveEffect>().SetStrength(10);
    object.Get<CurveEffect>()->ModifyMesh(mesh);
    EXPECT_EQ(mesh.vertices[0].position, Vector2(0, 0));
    // Halfway along, the default curve stands at 0.5, which times the strength of 10 lifts by 5.
    EXPECT_EQ(mesh.vertices[1].position, Vector2(50, 5));

    // Level up to the middle, then a straight way up.
    object.Get<CurveEffect>()->SetCurve({{}, {.time = 0.5f, .outTangent = 2}, {.time = 1, .value = 1, .inTangent = 2}});
    GraphicMesh raised;
    raised.AddQuad({0, 0, 50, 20}, {}, {});
    raised.AddQuad({75, 0, 25, 20}, {}, {});
    object.Get<CurveEffect>()->ModifyMesh(raised);
    // At 50, 75 and 100 of the width the curve gives 0, 0.5 and 1, so the lift is 0, 5 and 10.
    EXPECT_EQ(raised.vertices[1].position, Vector2(50, 0));
    EXPECT_EQ(raised.vertices[4].position, Vector2(75, 5));
    EXPECT_EQ(raised.vertices[5].position, Vector2(100, 10));
}

TEST(TextBending, SetsWholeLettersOnACircle)
{
    const auto label = Scenes::InstantiateFrom(Json::Parse(R"({"name":"Text","components":[{"type":"LayoutRect","sizeDelta":[100,20]},{"type":"Label"},{"type":"ArcEffect","radius":40}]})"));
    GraphicMesh mesh;
    mesh.AddQuad({-5, -5, 10, 10}, {}, {});
    mesh.AddQuad({35, -5, 10, 10}, {}, {});
    label->Get<ArcEffect>()->ModifyMesh(mesh);
    EXPECT_EQ(mesh.vertices[0].position, Vector2(-5, -5)) << "the middle one stays";
    // Opposite corners of a 10 by 10 letter stay as far apart as before, so it is moved and turned
    // as a whole.
    EXPECT_NEAR(Distance(mesh.vertices[4].position, mesh.vertices[6].position), std::sqrt(200.0f), 0.001f) << "a letter is distorted";
    const Vector2 middle = (mesh.vertices[4].position + mesh.vertices[6].position) / 2;
    // The circle of radius 40 has its centre 40 below the middle letter, and the middle of the
    // other letter has to lie on it.
    EXPECT_NEAR(Distance(middle, {0, -40}), 40, 0.001f);
}
