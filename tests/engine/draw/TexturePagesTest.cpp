/*
 * Draws pictures of one colour each and compares single pixels of the screen with the colour that
 * went in. A texture is given a function that makes its picture later, so a test can count how
 * often it runs or hold it back. The tests pass time by taking pictures: what is let go, made
 * again or swapped depends on how often that is done.
 */
#include "DrawingFixture.h"

#include "engine/draw/TexturePages.h"

#include <thread>

namespace
{
// One colour all over.
Picture Plain(int width, int height, uint32_t colour)
{
    Picture picture(width, height);
    for (size_t i = 0; i < picture.rgba.size(); i += 4)
        std::memcpy(&picture.rgba[i], &colour, 4);
    return picture;
}

// The pivot lies in the corner, so the object's position is the lower end of the rectangle on both
// axes. The renderer is returned so that a test can switch its object off.
SpriteRenderer& Show(const std::shared_ptr<Texture>& texture, const Rect& place)
{
    auto sprite = std::make_shared<Sprite>();
    sprite->size = place.Size();
    sprite->pivot = {0, 0};
    sprite->texture = texture;
    SceneObject& object = SceneObject::Create("Picture");
    object.SetPosition(place.Min());
    auto& renderer = object.Add<SpriteRenderer>();
    renderer.SetSprite(sprite);
    return renderer;
}
}

TEST_F(Drawing, PicturesOfAllSizesShareTheirPagesWithoutTouching)
{
    // 192 of them, each four pixels on the screen.
    std::vector<std::pair<Vector2, uint32_t>> shown;
    uint32_t chance = 1;
    // A fixed start gives the same sizes and colours in every run. The shift leaves 24 bits, so
    // the cast to int cannot turn negative and the result lies between 0 and below - 1.
    const auto next = [&chance](int below) { return static_cast<int>((chance = chance * 1664525 + 1013904223) >> 8) % below; };
    for (int i = 0; i < 16 * 12; ++i)
    {
        const uint32_t colour = 0xff000000 | static_cast<uint32_t>(next(1 << 20));
        // Sixteen in a row: number 17 lands at 4,4.
        const Vector2 place{static_cast<float>(i % 16 * 4), static_cast<float>(i / 16 * 4)};
        const int width = 1 + next(400), height = 1 + next(400);
        Show(Texture::CreateLater(width, height, [=] { return Plain(width, height, colour); }), {place.x, place.y, 4, 4});
        shown.emplace_back(place, colour);
    }
    const Picture picture = Graphics::TakePicture();
    // One pixel in from the corner is still inside the square of four. The lowest byte of a colour
    // is red, hence the order of the shifts.
    for (const auto& [place, colour] : shown)
        EXPECT_EQ(At(picture, static_cast<int>(place.x) + 1, static_cast<int>(place.y) + 1),
            fmt::format("#{:02X}{:02X}{:02X}", colour & 255, colour >> 8 & 255, colour >> 16 & 255));
}

TEST_F(Drawing, ALargePictureOutOfReachIsLetGoAndMadeAgain)
{
    // The counter is atomic and shared because the maker may run on another thread and holds its
    // own reference.
    const auto made = std::make_shared<std::atomic<int>>(0);
    SpriteRenderer& ground = Show(Texture::CreateLater(1200, 1200, [made] { return ++*made, Plain(1200, 1200, 0xff00ff00); }), {0, 0, 64, 48});
    const auto look = [&ground](bool isNear, int pictures) {
        ground.Object().SetActive(isNear);
        std::string colour;
        for (int i = 0; i < pictures; ++i)
            colour = At(Graphics::TakePicture(), 20, 20);
        return colour;
    };
    EXPECT_EQ(look(true, 400), "#00FF00");
    // A hundred pictures out of sight are too few to let it go, four hundred below are enough.
    look(false, 100);
    EXPECT_EQ(look(true, 1), "#00FF00");
    EXPECT_EQ(*made, 1) << "it was let go while it was needed, or at once";
    look(false, 400);
    EXPECT_EQ(look(true, 1), "#00FF00");
    EXPECT_EQ(*made, 2);
}

TEST_F(Drawing, APictureThatIsMadeFinerStaysInSightMeanwhile)
{
    // From a shared page to a texture of its own.
    const std::shared_ptr<Texture> texture = Texture::CreateLater(40, 40, [] { return Plain(40, 40, 0xff0000ff); });
    Show(texture, {0, 0, 64, 48});
    const auto look = [] { return At(Graphics::TakePicture(), 20, 20); };
    EXPECT_EQ(look(), "#FF0000");
    // The maker waits for this promise, so the new picture cannot be ready before set_value. The
    // future is shared because a lambda that holds a plain one cannot be copied.
    std::promise<void> ready;
    texture->Remake(800, 800, [go = ready.get_future().share()] { return go.wait(), Plain(800, 800, 0xff00ff00); });
    EXPECT_EQ(look(), "#FF0000");
    ready.set_value();
    // Pictures are taken while waiting, for at least ten seconds in all before the test gives up.
    for (int i = 0; i < 1000 && texture->Width() == 40; ++i)
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        look();
    }
    EXPECT_EQ(texture->Width(), 800);
    EXPECT_EQ(look(), "#00FF00");
    // Out of sight: made when it is needed.
    Graphics::Close();
    texture->Remake(20, 20, [] { return Plain(20, 20, 0xffff0000); });
    EXPECT_EQ(texture->Width(), 20);
}
