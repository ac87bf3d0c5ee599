#include "DrawingFixture.h"

TEST_F(Drawing, NearerCoversFartherAndTintsMix)
{
    camera->clears = true;
    camera->background = {0, 0, 1, 1};
    Block({1, 0, 0, 1}, {4, 4, 20, 20}, 0);
    Block({0, 1, 0, 1}, {14, 4, 20, 20}, 5);
    Block({1, 1, 1, 0.5f}, {4, 30, 10, 10}, 0);
    const Picture picture = Graphics::TakePicture();
    EXPECT_EQ(At(picture, 2, 2), "#0000FF");
    EXPECT_EQ(At(picture, 20, 10), "#FF0000") << "the larger z lies behind";
    EXPECT_EQ(At(picture, 30, 10), "#00FF00");
    EXPECT_EQ(At(picture, 8, 35), "#8080FF");
}
