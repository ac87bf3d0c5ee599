/*
 * Small scenes are drawn offscreen and single pixels compared as hex colours. Most scenes are made
 * of blocks from the fixture; where clips, masks or parts of a texture matter, a Sketch calls the
 * painter directly. The tests cover order, blending, render targets, changed and late textures,
 * materials, and closing and reopening the graphics. One world unit is one pixel, so expected
 * places follow from the coordinates of the blocks.
 */
#include "DrawingFixture.h"

#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/TexturePages.h"

#include <future>

namespace
{
// Paints something through the painter itself.
class Sketch final : public Drawable
{
public:
    // Must be set before a picture is taken, since calling an empty std::function throws. What it
    // captures by reference has to live as long as pictures are taken.
    std::function<void(Painter&)> paint;
    void Paint(Painter& painter) override { paint(painter); }
};

void Fill(Painter& painter, const Rect& area, const Colour& colour)
{
    // Corners run from the lower left through the lower right, upper right and upper left; the two
    // triangles share the diagonal from corner 0 to corner 2.
    const Vertex corners[] = {{area.Min(), {}, colour}, {{area.Right(), area.y}, {}, colour}, {area.Max(), {}, colour}, {{area.x, area.Top()}, {}, colour}};
    static constexpr uint16_t indices[] = {0, 1, 2, 0, 2, 3};
    painter.Triangles(nullptr, corners, indices);
}
}

TEST_F(Drawing, NearerCoversFartherAndTintsMix)
{
    camera->clears = true;
    camera->background = {0, 0, 1, 1};
    Block({1, 0, 0, 1}, {4, 4, 20, 20}, 0);
    // Overlaps the red block from x 14 to 24. The pixel at 20 therefore tells which is in front,
    // and the one at 30 lies in green alone.
    Block({0, 1, 0, 1}, {14, 4, 20, 20}, 5);
    // Half white over blue gives 0.5 for red and green and a full blue, hence #8080FF.
    Block({1, 1, 1, 0.5f}, {4, 30, 10, 10}, 0);
    const Picture picture = Graphics::TakePicture();
    EXPECT_EQ(At(picture, 2, 2), "#0000FF");
    EXPECT_EQ(At(picture, 20, 10), "#FF0000") << "the larger z lies behind";
    EXPECT_EQ(At(picture, 30, 10), "#00FF00");
    EXPECT_EQ(At(picture, 8, 35), "#8080FF");
}

TEST_F(Drawing, OrderOfLayersOrdersDepthAndTree)
{
    const auto at = [](SpriteRenderer& renderer, int layer, int order) -> Drawable* {
        renderer.sortingLayer = layer;
        renderer.sortingOrder = order;
        return &renderer;
    };
    // Layer counts first, then order within the layer, then depth with the farther one first, then
    // the place in the tree. So z 9 does not pull "raised" back, because its order is 2, and
    // "interface" comes last in spite of its order of -3.
    const Rect place{0, 0, 10, 10};
    Drawable* second = at(Block({}, place, -0.5f), 0, 0);
    Drawable* first = at(Block({}, place, 7), 0, 0);
    Drawable* third = at(Block({}, place, -0.5f), 0, 0); // equal to the second: the tree decides
    Drawable* interface = at(Block({}, place, 9), 1, -3);
    Drawable* raised = at(Block({}, place, 9), 0, 2);
    at(Block({}, {80, 0, 10, 10}), 0, 0); // out of view
    Block({}, place).Object().SetActive(false);
    // The mask 1 given to InOrder holds layer 0 alone, so a block of layer 5 is left out.
    Block({}, place).Object().layer = 5;
    const std::vector<Drawable*> expected{first, second, third, raised, interface};
    EXPECT_EQ(Drawable::InOrder(1, camera->WorldRect()), expected);
    // With equal layer, order and depth, moving the second behind the third in the tree swaps the
    // two.
    second->Object().SetAsLastSibling();
    EXPECT_EQ(Drawable::InOrder(1, camera->WorldRect())[1], third);
}

TEST_F(Drawing, ClipsAndMasksNest)
{
    auto& sketch = SceneObject::Create("Sketch").Add<Sketch>();
    sketch.paint = [](Painter& painter) {
        const Rect all{0, 0, 64, 48};
        // Clips intersect: 0..30 x 0..48 with 10..64 x 0..20 leaves 10..30 x 0..20.
        painter.PushClip({0, 0, 30, 48});
        painter.PushClip({10, 0, 54, 20});
        Fill(painter, all, {1, 0, 0, 1}); // 10..30 x 0..20
        painter.PopClip();
        painter.PopClip();
        // Shapes painted between BeginMask and EndMask mark an area and stay invisible themselves,
        // which is why (40,5) is expected to be black. The second mask narrows the first: 34..54 x
        // 0..20 with 44..64 x 0..10 leaves 44..54 x 0..10.
        painter.BeginMask();
        Fill(painter, {34, 0, 20, 20}, {});
        painter.EndMask();
        painter.BeginMask();
        Fill(painter, {44, 0, 20, 10}, {});
        painter.EndMask();
        Fill(painter, all, {0, 1, 0, 1}); // 44..54 x 0..10
        // Takes away the inner mask alone; the blue area is still cut by the outer one. The white
        // strip after the last PopMask shows that nothing stays behind.
        painter.PopMask();
        Fill(painter, {34, 15, 30, 20}, {0, 0, 1, 1}); // 34..54 x 15..20
        painter.PopMask();
        Fill(painter, {0, 40, 64, 8}, {1, 1, 1, 1});
    };
    const Picture picture = Graphics::TakePicture();
    const struct { int x, y; const char* colour; } rows[] = {
        {5, 5, "#000000"}, {20, 5, "#FF0000"}, {20, 25, "#000000"}, {32, 5, "#000000"},
        {40, 5, "#000000"}, {50, 5, "#00FF00"}, {58, 5, "#000000"}, {50, 12, "#000000"},
        {40, 17, "#0000FF"}, {58, 17, "#000000"}, {40, 25, "#000000"}, {60, 44, "#FFFFFF"}};
    for (const auto& row : rows)
        EXPECT_EQ(At(picture, row.x, row.y), row.colour) << row.x << "," << row.y;
}

TEST_F(Drawing, ATargetShowsWhatItsCameraSees)
{
    SpriteRenderer& seen = Block({1, 0, 0, 1}, {1000, 1000, 10, 5});
    auto& second = SceneObject::Create("Second").Add<Camera>();
    // Sees 1000..1010 both ways, as the target is square, at two pixels a unit. The block, 5 high,
    // fills the lower half of it. The main camera is far away and can show the block through the
    // mirror alone.
    second.Object().SetPosition({1005, 1005});
    second.halfHeight = 5;
    second.clears = true;
    second.background = {0, 0, 1, 1};
    second.target = std::make_shared<RenderTarget>(20, 20);
    auto sprite = std::make_shared<Sprite>();
    sprite->size = {20, 20};
    sprite->pivot = {0, 0};
    sprite->texture = second.target->GetTexture();
    SceneObject::Create("Mirror").Add<SpriteRenderer>().SetSprite(sprite);
    const Picture picture = Graphics::TakePicture();
    EXPECT_EQ(At(picture, 10, 5), "#FF0000") << "upside down?";
    EXPECT_EQ(At(picture, 10, 15), "#0000FF");
    EXPECT_EQ(At(picture, 30, 5), "#000000");
    EXPECT_TRUE(seen.IsAlive());
}

TEST_F(Drawing, AChangedTextureShowsItsNewPart)
{
    const auto texture = Texture::Create(32, 32);
    auto& sketch = SceneObject::Create("Sketch").Add<Sketch>();
    sketch.paint = [&](Painter& painter) {
        // The part in the lower left quarter fills the screen's lower left.
        const Rect part = texture->Part(0, 16, 16, 16);
        // Texture rows count from the top, world rows from below: the part at row 16 is the lower
        // left quarter, drawn at one texel a pixel.
        const Vertex corners[] = {{{0, 0}, part.Min(), {}}, {{16, 0}, {part.Right(), part.y}, {}}, {{16, 16}, part.Max(), {}}, {{0, 16}, {part.x, part.Top()}, {}}};
        static constexpr uint16_t indices[] = {0, 1, 2, 0, 2, 3};
        painter.Triangles(texture, corners, indices);
    };
    // Taken before the update, so that the texture is already in use when its content changes.
    EXPECT_EQ(At(Graphics::TakePicture(), 2, 2), "#000000");
    const std::vector<uint8_t> white(8 * 8 * 4, 255);
    // Rows 24 to 31 are the lowest eight, so white appears at 0..8 x 0..8 on the screen. The
    // pixels at 12 on either axis lie in the same part but outside the update and must stay black.
    texture->Update(0, 24, 8, 8, white.data());
    const Picture picture = Graphics::TakePicture();
    EXPECT_EQ(At(picture, 2, 2), "#FFFFFF");
    EXPECT_EQ(At(picture, 12, 2), "#000000");
    EXPECT_EQ(At(picture, 2, 12), "#000000");
}

TEST_F(Drawing, MaterialsChangeColours)
{
    // Red turned grey is 0.299 x 255, about 76 or 4C. A lightness of 0.5 lifts green and blue from
    // 0 to 80. Adding red to the blue ground gives FF00FF. An unknown shader name must still draw
    // the block in its plain colour.
    const struct { const char* shader; std::map<std::string, float, std::less<>> numbers; const char* expected; } rows[] = {
        {"Sprites/SimpleSpriteEffects", {{"_Grayscale", 1}}, "#4C4C4C"},
        {"Sprites/SimpleSpriteEffects", {{"_Lightness", 0.5f}}, "#FF8080"},
        {"UI/Additive", {}, "#FF00FF"},
        {"no such shader", {}, "#FF0000"},
    };
    camera->clears = true;
    camera->background = {0, 0, 1, 1};
    SpriteRenderer& block = Block({1, 0, 0, 1}, {0, 0, 20, 20});
    for (const auto& row : rows)
    {
        block.material = std::make_shared<Material>(Material{row.shader, row.numbers, {}});
        EXPECT_EQ(At(Graphics::TakePicture(), 10, 10), row.expected) << row.shader;
    }
}

// Each is made when it is first needed: a slip in one would show in the middle of a game.
TEST_F(Drawing, EveryShaderCanBeMade)
{
    // Static, because the listener is turned into a plain function pointer and can capture
    // nothing. The same pointer is needed again to unsubscribe.
    static std::string s_errors;
    const auto listen = +[](Log::Level level, const std::string& text) { s_errors += level == Log::Level::Error ? text : ""; };
    Log::Written.Subscribe(listen);
    SpriteRenderer& block = Block({1, 0, 0, 1}, {0, 0, 20, 20});
    for (const Shader& shader : Shader::All())
    {
        block.material = std::make_shared<Material>(Material{std::string(shader.name), {}, {}});
        // Drawing a block with the shader is what causes it to be made; the picture itself does
        // not matter, just the errors logged meanwhile.
        Graphics::TakePicture();
    }
    Log::Written.Unsubscribe(listen);
    EXPECT_EQ(s_errors, "");
}

TEST_F(Drawing, EverythingIsSeenAgainAfterReopening)
{
    Block({1, 0, 0, 1}, {0, 0, 20, 20});
    EXPECT_EQ(At(Graphics::TakePicture(), 10, 10), "#FF0000");
    // The scene lives on without graphics. While they are closed a picture is empty, and after
    // reopening the block must be drawn from its old texture object.
    Graphics::Close();
    EXPECT_TRUE(Graphics::TakePicture().IsEmpty());
    ASSERT_TRUE(Graphics::Open(Graphics::Mode::Offscreen, {64, 48}, "again"));
    EXPECT_EQ(At(Graphics::TakePicture(), 10, 10), "#FF0000");
}

TEST_F(Drawing, ASlowPictureShowsNothingUntilItIsReady)
{
    std::promise<void> ready;
    auto sprite = std::make_shared<Sprite>();
    sprite->size = {20, 20};
    // Blocks until the promise is kept, so the test decides when the picture is ready. The shared
    // future keeps the lambda copyable.
    sprite->texture = Texture::CreateLater(4, 4, [go = ready.get_future().share()] {
        go.wait();
        Picture picture(4, 4);
        std::fill(picture.rgba.begin(), picture.rgba.end(), 255);
        return picture;
    });
    SceneObject& object = SceneObject::Create("Slow");
    object.Add<SpriteRenderer>().SetSprite(sprite);
    object.SetPosition({32, 24});
    // With no patience the picture is taken without waiting for the texture, and ShowsAll tells
    // that something is still absent. With plenty, the next one waits for it; the promise must be
    // kept first, or that wait would drag on.
    TexturePages::patience = 0;
    EXPECT_EQ(At(Graphics::TakePicture(), 32, 24), "#000000");
    EXPECT_FALSE(Graphics::ShowsAll());
    ready.set_value();
    TexturePages::patience = 1e9;
    EXPECT_EQ(At(Graphics::TakePicture(), 32, 24), "#FFFFFF");
    EXPECT_TRUE(Graphics::ShowsAll());
}
