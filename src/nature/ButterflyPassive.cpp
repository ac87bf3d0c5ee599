/*
 * Moves a butterfly by short thrusts and long glides. Update carries it along its velocity, lets
 * drag wear that down and, whenever the flutter timer runs out, asks WingThrust for a new heading:
 * a random turn, the player's finger or a flower, the last two bent away from nearby villagers.
 * The body moves on its own, while only the picture in myTransform turns. ShowButterflies decides
 * from outside how many are active.
 */
#include "nature/ButterflyPassive.h"

#include "data/GameSettings.h"
#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "foundation/RandomController.h"
#include "foundation/RandomExtensions.h"
#include "foundation/Utils.h"
#include "nature/Butterflies.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "world/CameraController.h"
#include "world/MapController.h"

REGISTER_COMPONENT(ButterflyPassive);

std::span<const Field> ButterflyPassive::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(PassiveCreature),
        FIELD(ButterflyPassive, "myTransform", myTransform),
        FIELD(ButterflyPassive, "myAnimator", myAnimator),
    };
    return fields;
}

void ButterflyPassive::OnSetup()
{
    // Red, blue, green and yellow, as soft as the flowers.
    static const std::vector<Colour> colours{{0.97f, 0.5f, 0.43f, 1}, {0.45f, 0.68f, 0.96f, 1}, {0.6f, 0.85f, 0.48f, 1}, {1, 0.84f, 0.36f, 1}};
    MoveTo(SomewhereOnTheIsland());
    if (SpriteRenderer* wings = myTransform ? myTransform->Get<SpriteRenderer>() : nullptr)
        wings->colour = RandomExtensions::GetRandom(colours);
}

void ButterflyPassive::Update()
{
    const float seconds = Time::DeltaTime();
    // Keeps the time of the latest touch, against which WingThrust measures how long the finger
    // still attracts.
    if (!Input::Touches().empty())
        touchedAt = Time::Running();
    MoveTo(Place() + currentVelocity * seconds);
    // Drag takes 80 percent of the velocity per second, so a frame of 0.1 seconds leaves 92
    // percent. The wings follow the squared speed: at 50 the animation runs at 2500 / 1000 = 2.5.
    currentVelocity -= currentVelocity * (seconds * 0.8f);
    if (myAnimator)
        myAnimator->speed = currentVelocity.SquareLength() / 1000;
    flutterTimer -= seconds;
    if (flutterTimer > 0)
        return;
    // Thrusts come at multiples of a quarter second; a draw of 4 means one second of gliding. The
    // upper bound is the first argument.
    flutterTimer = 0.25f * static_cast<float>(RandomController::GetInt(6, 1));
    WingThrust();
}

Vector2 ButterflyPassive::AwayFromVillagers() const
{
    constexpr float sight = 512;
    const Vector2 place = Place();
    Vector2 push;
    // Each villager within sight adds its own push, and since way points towards the villager, it
    // is subtracted. Squared lengths spare a root for those too far off. Without a roster there is
    // no push.
    if (const VillagerManager* roster = VillagerManager::Instance())
        for (const Ref<Villager>& entry : roster->villagers)
            if (const Villager* villager = entry.Get())
                if (const Vector2 way = Vector2(ObjectOf(*villager).Position()) - place; way.SquareLength() < sight * sight)
                    push -= Utils::PolarizedLinearProximity(way, sight, 1024);
    return push;
}

void ButterflyPassive::WingThrust()
{
    constexpr float speed = 50;
    // The higher the chance, the more often it seeks a target; otherwise it turns by up to 90
    // degrees to either side.
    if (RandomController::GetInt(100, 0) > GameSettings::butterflyAttractedChance)
        Turn(currentRotation + RandomController::GetFloat(90, -90), speed);
    else
    {
        // A finger that left a while ago has lost its charm, or all would sit on a resting mouse for ever.
        constexpr double charm = 8;
        const Camera* camera = CameraController::MainCamera();
        const bool isCharmed = camera && touchedAt >= 0 && Time::Running() - touchedAt < charm;
        target = isCharmed ? camera->ScreenToWorld(Input::PointerPosition()) : Place();
        // A finger attracts only from within 256: one 100 away becomes the target, one 300 away is
        // passed over for a flower.
        if (!isCharmed || (target - Place()).Length() > 256)
        {
            // The chosen flower is kept over many thrusts, or the butterfly would change course
            // before it arrived. If the map offers none, its own place is the target and only
            // villagers move it.
            if (!currentNode || RandomController::GetInt(100, 0) <= GameSettings::butterflyNewSpotChance)
                currentNode = MapController::GetRandomTileType("flower");
            target = currentNode ? currentNode->GetWorldPosition() : Place();
        }
        HeadFor(target + AwayFromVillagers(), 25, speed);
    }
    if (myTransform)
        myTransform->SetRotation(currentRotation);
}

void ShowButterflies(const SceneObject& island, float share)
{
    constexpr int groups = 5;
    int number = 0;
    // Counting round in fives spreads the hidden ones evenly and without chance, so the same share
    // and order give the same result. A share of 0.5 gives 2.5, which lets groups 0, 1 and 2 fly:
    // three in five.
    for (ButterflyPassive* butterfly : island.GetAllInChildren<ButterflyPassive>(true))
        butterfly->Object().SetActive(static_cast<float>(number++ % groups) < share * groups);
}
