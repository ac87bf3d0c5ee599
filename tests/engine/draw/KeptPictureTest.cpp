/*
 * A camera that keeps a picture of resting layers must show exactly what a camera without one
 * shows. Each step changes the scene and calls Check, which takes the picture both ways, compares
 * every byte and reports how many tiles were drawn. One test moves half transparent things behind
 * and before others, the other counts tiles and then changes the view, the ground and what lies
 * behind it.
 */
#include "engine/draw/DrawingFixture.h"

#include "engine/core/Loop.h"
#include "engine/draw/KeptPicture.h"

namespace
{
class Kept : public Drawing
{
protected:
    void SetUp() override
    {
        // A skip in the base's SetUp merely returns from that function. Without the test after it,
        // the code below would use a camera that is still null.
        Drawing::SetUp();
        if (IsSkipped())
            return;
        // Ground that hides all but its lower right quarter.
        auto sprite = std::make_shared<Sprite>();
        sprite->name = "ground";
        sprite->size = {256, 256};
        sprite->texture = Texture::CreateLater(256, 256, [] {
            Picture picture(256, 256);
            // Rows count from the top, so x and y from 128 on are the lower right quarter. It gets
            // an alpha of 0, the rest is opaque.
            for (int y = 0; y < 256; ++y)
                for (int x = 0; x < 256; ++x)
                    std::memcpy(picture.At(x, y), x >= 128 && y >= 128 ? "\0\0\0\0" : "\x40\x80\x20\xff", 4);
            return picture;
        });
        ground = sprite;
        camera->background = Colour{0, 0, 0.5f, 1};
        camera->clears = true;
    }
    // The picture must be the one that a camera without memory takes. Answers how many tiles it took.
    int Check(const char* what)
    {
        SCOPED_TRACE(what);
        camera->keptLayers = {"Default"};
        const Picture kept = Graphics::TakePicture();
        camera->keptLayers.clear();
        // Makes the second picture be drawn anew, so that it is a true measure for the first. The
        // tile count read below still belongs to the kept picture.
        Graphics::ShowAgain();
        const Picture plain = Graphics::TakePicture();
        EXPECT_EQ(kept.rgba, plain.rgba);
        return camera->kept->DrawnTiles();
    }

    SpriteRef ground;
};
}

TEST_F(Kept, WhoeverMovesGoesBehindAndBeforeWhatRests)
{
    SpriteRenderer& land = SceneObject::Create("Land").Add<SpriteRenderer>();
    land.SetSprite(ground);
    land.Object().SetPosition({32, 24, 5});
    SpriteRenderer& hut = Block({0, 0, 1, 1}, {20, 10, 12, 20}, 2);
    SpriteRenderer& walker = Block({1, 0, 0, 0.5f}, {2, 12, 6, 10}, 3);
    // Always 0.1 nearer than the walker. At depths 3 and 2.9 both are behind the hut at 2, at 1
    // and 0.9 both are before it. As the walker is half transparent, a wrong order or a double
    // stroke changes the colour.
    SpriteRenderer& hat = Block({1, 1, 0, 1}, {2, 20, 6, 3}, 2.9f);
    for (const float depth : {3.0f, 1.0f})
        for (int x = 2; x < 50; x += 5)
        {
            walker.Object().SetPosition({static_cast<float>(x), 12, depth});
            hat.Object().SetPosition({static_cast<float>(x), 20, depth - 0.1f});
            Check(depth > 2 ? "behind the hut" : "before it");
        }
    hut.colour = {0, 1, 1, 1};
    Check("what rested changes behind the walker");
    for (int i = 0; i < 70; ++i)
        Graphics::TakePicture();
    Check("everybody has rested for long");
    walker.Object().SetPosition({22, 12, 3});
    Check("and walks on, behind the hut");
}

TEST_F(Kept, DrawsOnlyWhatHasChanged)
{
    SpriteRenderer& land = SceneObject::Create("Land").Add<SpriteRenderer>();
    land.SetSprite(ground);
    land.Object().SetPosition({32, 24, 5}); // the clear quarter is the lower right of the view
    SpriteRenderer& sea = Block({0, 0, 1, 1}, {-300, -300, 600, 600}, 9);
    SpriteRenderer& boat = Block({1, 0, 0, 1}, {4, 36, 4, 4});
    EXPECT_GE(Check("the first picture"), 4);
    // This count is not tested; a count of zero is asked for from the next check on.
    Check("the ground is known from here on");
    EXPECT_EQ(Check("nothing has changed"), 0);

    boat.Object().SetPosition({8, 36, 0});
    EXPECT_EQ(Check("something small moved"), 1);
    // The sea at z 9 shows through the clear quarter alone, so at least one tile must be drawn,
    // but not those wholly under opaque ground.
    sea.colour = {0, 1, 1, 1};
    const int seen = Check("what lies behind changed");
    EXPECT_GE(seen, 1);
    EXPECT_LE(seen, 3) << "hidden tiles were drawn";

    // A step of one pixel, then larger ones down to a place without any overlap with the last
    // view. At (-200, 300) the ground is out of sight and the sea ends at y 300, in the middle of
    // the view.
    for (const Vector2 place : {Vector2{33, 24}, {60, 24}, {60, -90}, {-200, 300}, {32, 24}})
    {
        camera->Object().SetPosition(place);
        Check("the view panned");
    }
    camera->halfHeight = 12;
    Check("the view came closer");
    boat.Object().Destroy();
    Loop::Frame(0.02);
    Check("something is gone");
    // Mirrored about its middle, the ground has its clear quarter at the lower left. The next
    // change of the sea must show there, not where the hole was.
    land.flipX = true;
    Check("the ground is mirrored");
    sea.colour = {1, 1, 1, 1};
    Check("behind the mirrored ground");
}
