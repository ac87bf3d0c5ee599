/*
 * The screen is divided into four tiles, and a tile is to be drawn again when something visible in
 * it has changed. Check compares an updated screen with a fresh one and counts the tiles that a
 * ScreenPicture of the test's own needs for the same cameras. The tests move and recolour things
 * in sight, out of sight and behind covers: a second camera, a veil and a picture of the
 * interface.
 */
#include "engine/draw/DrawingFixture.h"

#include "engine/core/Layers.h"
#include "engine/core/Loop.h"
#include "engine/draw/ScreenPicture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"

namespace
{
class Screened : public Drawing
{
protected:
    // Brings the screen up to date and compares it with one that is drawn anew. Answers how many of its four tiles
    // that took.
    int Check(const char* what)
    {
        SCOPED_TRACE(what);
        const Picture updated = Graphics::TakePicture();
        Graphics::ShowAgain();
        EXPECT_EQ(updated.rgba, Graphics::TakePicture().rgba);
        // The member screen remembers what it drew in the last Check, so each count covers the
        // changes since then. Skipping a Check would add its changes to the next count.
        screen.Begin(Screen::Size());
        for (Camera* each : Camera::All())
            screen.Add(*each);
        const bool isNew = screen.Draw(true);
        EXPECT_EQ(isNew, screen.DrawnTiles() > 0);
        return screen.DrawnTiles();
    }

    ScreenPicture screen;
};
}

TEST_F(Screened, DrawsOnlyWhatHasChanged)
{
    camera->clears = true;
    camera->background = Colour{0, 0, 0.5f, 1};
    SpriteRenderer& boat = Block({1, 0, 0, 1}, {4, 36, 4, 4});
    SpriteRenderer& far = Block({0, 1, 0, 1}, {-40, 36, 4, 4});
    EXPECT_EQ(Check("the first picture"), 4);
    EXPECT_EQ(Check("nothing has changed"), 0);
    boat.Object().SetPosition({8, 36, 0});
    EXPECT_EQ(Check("something small moved"), 1);
    // From -40 to -44, both left of the view, which starts at 0.
    far.Object().SetPosition({-44, 36, 0});
    EXPECT_EQ(Check("something out of sight moved"), 0);
    // The tiles meet at x 32. The boat now spans 30 to 34, and the tile it left is one of the two
    // it touches.
    boat.Object().SetPosition({30, 36, 0});
    EXPECT_EQ(Check("it left one tile and touches two"), 2);

    Camera& over = SceneObject::Create("Over").Add<Camera>();
    over.halfHeight = 24;
    over.order = 1;
    over.viewport = {0.5f, 0, 0.5f, 1};
    over.clears = true;
    // Draws no object, but clears the right half of the screen and so hides what the first camera
    // shows there.
    over.mask = 0;
    EXPECT_EQ(Check("half of it is covered"), 2);
    // Of the boat, 30 to 32 is still in sight and 32 to 34 is covered, which leaves one tile to
    // draw.
    boat.colour = {1, 1, 0, 1};
    EXPECT_EQ(Check("what is half covered changed"), 1);
    // The view now starts at x 8 and the boat is seen from 22 to 26. It is still within the view
    // later on, when the other camera covers all and its new colour must cost nothing.
    camera->Object().SetPosition({40, 24});
    EXPECT_EQ(Check("what is seen panned"), 2);
    over.viewport = {0, 0, 1, 1};
    Check("all is covered");
    boat.colour = {1, 0, 0, 1};
    EXPECT_EQ(Check("what is wholly covered changed"), 0);
}

// As the weather lays over the island. It hangs on the view, which moves by fractions of a pixel.
TEST_F(Screened, AVeilCountsByItsColourWhereItCoversAll)
{
    camera->clears = true;
    camera->background = Colour{0, 0.5f, 0.5f, 1};
    SpriteRenderer& veil = Block({1, 0.5f, 1, 1}, {-100, -100, 300, 300}, -1);
    veil.OwnMaterial().shader = "Effects/Glass";
    Check("the first picture");
    // Wherever the veil reaches beyond the whole screen, its exact place makes no difference, so a
    // move by a fraction costs nothing. A change of colour touches all four tiles, however small
    // it is.
    veil.Object().SetPosition({-100.3f, -99.6f, -1});
    EXPECT_EQ(Check("it moved a little"), 0);
    veil.colour = {1, 0.49f, 1, 1};
    EXPECT_EQ(Check("its colour changed a little"), 4);
    veil.Object().SetPosition({20.5f, -100, -1});
    Check("its edge is in view");
    // The edge goes from 20.5 to 22.5, left of the seam at 32. The right tiles are fully covered
    // before and after.
    veil.Object().SetPosition({22.5f, -100, -1});
    EXPECT_EQ(Check("the edge moved within two tiles"), 2);
    // Puts the upper end at -270 + 300 = 30, so the top of the view is bare until the veil comes
    // back.
    veil.Object().SetPosition({-100, -270, -1});
    Check("only its upper end is left");
    veil.Object().SetPosition({-100, -100, -1});
    EXPECT_EQ(Check("it covers all again"), 4);
}

// Under a loading screen a whole island comes up.
TEST_F(Screened, APictureOfTheInterfaceHidesWhatLiesBehindIt)
{
    camera->clears = true;
    camera->keptLayers = {"Default"};
    SpriteRenderer& boat = Block({1, 0, 0, 1}, {4, 36, 4, 4});
    SceneObject& canvas = SceneObject::Create("Canvas");
    SceneObject& cover = SceneObject::Create("Cover", &canvas);
    canvas.layer = cover.layer = Layers::Number("UI");
    canvas.Add<Canvas>();
    auto& picture = cover.Add<RawImage>();
    picture.texture = Texture::CreateLater(256, 256, [] {
        Picture green(256, 256);
        // Channels 1 and 3 of each pixel are set: opaque green.
        for (size_t i = 0; i < green.rgba.size(); ++i)
            green.rgba[i] = i % 4 % 2 ? 255 : 0;
        return green;
    });
    picture.Rectangle().SetSize({4000, 4000});
    Loop::Frame(0.02); // the canvas fills the screen
    // The count is left open here; the cover has to hide the boat from the next check on.
    Check("the picture is known from here on");
    EXPECT_EQ(At(Graphics::TakePicture(), 5, 37), "#00FF00");

    boat.colour = {1, 1, 0, 1};
    EXPECT_EQ(Check("what is covered changed"), 0);
    // Half green over the yellow boat halves its red to 7F and keeps green full. From now on a
    // change of the boat shows through and must be drawn.
    picture.colour.a = 0.5f;
    Check("the cover fades");
    EXPECT_EQ(At(Graphics::TakePicture(), 5, 37), "#7FFF00");
    boat.colour = {1, 0, 0, 1};
    EXPECT_GE(Check("what shines through changed"), 1);
}

TEST_F(Screened, APictureShowsTheScreenWhenOnlySomethingBehindItHasChanged)
{
    camera->clears = true;
    camera->keptLayers = {"Default"};
    SpriteRenderer& boat = Block({1, 0, 0, 1}, {4, 36, 4, 4});
    Camera& over = SceneObject::Create("Over").Add<Camera>();
    over.halfHeight = 24;
    over.order = 1;
    over.viewport = {0, 0, 0.5f, 1};
    over.clears = true;
    over.background = {0, 0, 1, 1};
    over.mask = 0;
    Check("half of it is covered");
    // The boat lies in the covered left half, so no tile needs drawing. The picture taken in Check
    // must nevertheless show the full screen.
    boat.colour = {1, 1, 0, 1};
    EXPECT_EQ(Check("what is covered changed"), 0);
}
