/*
 * Sends a walking creature across a small text map, frame by frame, and checks where it ends up:
 * round obstacles, short of a walled-in place, and exactly on the goal when one frame could carry
 * it past.
 */
#include "world/PathWalker.h"
#include "world/SmallMap.h"

#include <gtest/gtest.h>

namespace
{
struct Pet : Component
{
    // Frames until it arrives or gives up.
    int GoTo(Vector2 place, float speed = 100)
    {
        walker.SetDestination(*this, position, place);
        for (int frame = 1; frame < 500; ++frame)
        {
            Loop::Frame(0.1);
            // Having no destination ends the wait just as arriving does, so callers compare the
            // position to tell the two apart.
            if (!walker.IsWaiting() && (!walker.HasDestination() || walker.Walk(position, speed)))
                return frame;
            lowest = std::min(lowest, position.y);
        }
        return 500;
    }
    PathWalker walker;
    Vector2 position{15, 35};
    float lowest = 100;
};
}

TEST(PathWalkers, GoAroundWaterAndWalls)
{
    SmallMap map({"..........", ".....#....", ".....~....", ".....#....", "..........", "....####..", "....#..#..", "....####.."});
    map.Load();
    Pet& pet = SceneObject::Create("Pet").Add<Pet>();
    pet.position = {15, 55};
    // The straight line is 80 units, or 8 frames of 10 units, so more than 9 frames or a dip below
    // 46 betrays a detour.
    const int frames = pet.GoTo({95, 55});
    EXPECT_EQ(pet.position, Vector2(95, 55));
    EXPECT_FALSE(pet.walker.HasDestination());
    EXPECT_TRUE(pet.lowest < 46 || frames > 9) << "not through the water";
    EXPECT_LT(frames, 30);

    pet.GoTo({55, 15});
    EXPECT_GT(Distance(pet.position, Vector2(55, 15)), 10) << "nothing leads there";
    EXPECT_FALSE(pet.walker.HasDestination());

    pet.position = {15, 55};
    pet.GoTo({35, 55}, 5000);
    EXPECT_EQ(pet.position, Vector2(35, 55)) << "a long frame leads past";
}
