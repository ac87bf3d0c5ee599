/*
 * Sprites are found by name in a mounted temporary folder, together with notes from the
 * sprites.json files, and drawn from SVG. The tests cover names and notes, files that are absent,
 * broken or gone, bounds, decoding at a given size, the cache of large pictures on disk, and which
 * cameras see a drawable. The Sprites fixture forgets loaded sprites before and after each test,
 * since a sprite once found is handed out again.
 */
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/PictureCache.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture.h"

#include "TemporaryFolder.h"

#include <gtest/gtest.h>

#include <thread>

namespace
{
// Static, as the log calls a plain function. Set back to 0 in SetUp, because it outlives each
// test.
int s_warnings;

class Sprites : public testing::Test
{
protected:
    void SetUp() override
    {
        // The root has no width or height, so the size of 40 x 20 must come from the viewBox; the
        // 9 of stroke-width must not be taken for a width.
        folder.Write("art/objects/Fire Pit.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" stroke-width="9" viewBox="0 0 40 20"><rect width="40" height="20" fill="red"/></svg>)");
        folder.Write("art/objects/broken.svg", "<html>");
        // The star applies to the sprites of this folder, while the file one folder up names a
        // single sprite. Both notes reach the fire pit.
        folder.Write("art/objects/sprites.json", R"({"*": {"finer": 3}})");
        folder.Write("art/sprites.json", R"({"fire pit": {"pivot": [0.5, 0], "border": [1, 2, 3, 4]}})");
        Assets::Mount(folder.path);
        Sprite::ForgetAll();
        s_warnings = 0;
        Log::Written.Subscribe(&Count);
        // Keeps expected warnings out of the output; Count still hears them.
        Log::quietBelow = Log::Level::Error;
    }
    void TearDown() override
    {
        Log::quietBelow = Log::Level::Info;
        Log::Written.Unsubscribe(&Count);
        Assets::Unmount(folder.path);
        Sprite::ForgetAll();
    }
    static void Count(Log::Level level, const std::string&) { s_warnings += level == Log::Level::Warning; }

    TemporaryFolder folder;
};
}

TEST_F(Sprites, AreFoundByNameWithTheirNotes)
{
    const SpriteRef sprite = Sprite::Find("FIRE pit");
    ASSERT_TRUE(sprite);
    EXPECT_EQ(sprite->size, Vector2(40, 20));
    EXPECT_EQ(sprite->pivot, Vector2(0.5f, 0));
    // The border's numbers are left, something, right and so on: the third of 1, 2, 3, 4 is the
    // right one.
    EXPECT_EQ(sprite->border.right, 3);
    EXPECT_EQ(Sprite::Find("fire pit"), sprite);
    EXPECT_TRUE(Sprite::Exists("Fire Pit"));
    EXPECT_EQ(sprite->texture->Width(), 40 * Sprite::density * 3) << "its folder is drawn finer";
}

TEST_F(Sprites, AMissingOrBrokenOneShowsNothingAndIsToldOnce)
{
    auto& renderer = SceneObject::Create("Thing").Add<SpriteRenderer>();
    // Each name comes twice, yet two warnings are expected in the end: one a name, not one a try.
    // "nowhere" has no file, "broken" has one that is no SVG.
    for (const char* name : {"nowhere", "broken", "nowhere", "broken"})
    {
        renderer.sprite = name;
        EXPECT_FALSE(renderer.Shown()) << name;
        EXPECT_EQ(renderer.WorldBounds(), Rect());
    }
    EXPECT_EQ(s_warnings, 2);
    renderer.sprite = "fire pit";
    EXPECT_TRUE(renderer.Shown());
}

// The game may be updated or removed while somebody plays: the touch must go on.
TEST_F(Sprites, AFileThatHasGoneShowsNothingToTheFinger)
{
    const SpriteRef sprite = Sprite::Find("fire pit");
    ASSERT_TRUE(sprite);
    // The sprite is already loaded, but its opacity is asked for after the file has gone. The
    // answer must be 0, not an exception.
    std::filesystem::remove(folder.path + "/art/objects/Fire Pit.svg");
    EXPECT_EQ(sprite->Opacity({0.5f, 0.5f}), 0);
}

TEST_F(Sprites, BoundsFollowPivotFlipAndScale)
{
    SceneObject& object = SceneObject::Create("Thing");
    object.SetPosition({100, 100});
    object.SetLocalScale({2, 1, 1});
    auto& renderer = object.Add<SpriteRenderer>();
    renderer.sprite = "fire pit";
    // Scaled by 2, the sprite is 80 wide. Its noted pivot is the middle of the lower edge, so it
    // starts at 100 - 40 = 60.
    EXPECT_EQ(renderer.WorldBounds(), (Rect{60, 100, 80, 20}));
    // The renderer's own pivot goes before the sprite's. Flipping then mirrors about that pivot,
    // so the sprite reaches from 100 - 80 = 20 to 100.
    renderer.pivot = Vector2(0, 0);
    EXPECT_EQ(renderer.WorldBounds(), (Rect{100, 100, 80, 20}));
    renderer.flipX = true;
    EXPECT_EQ(renderer.WorldBounds(), (Rect{20, 100, 80, 20}));
}

TEST(Pictures, SvgIsDrawnAtTheAskedSize)
{
    // Width and height are stretched separately: 10 to 25 is 2.5, 7 to 18 about 2.57. At 2.5 both
    // ways the last row, 17, would be half empty instead of fully green.
    const Picture picture = Picture::Decode(
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="10" height="7"><rect width="5" height="7" fill="#00ff00"/></svg>)", 25, 18);
    ASSERT_EQ(picture.width, 25);
    EXPECT_EQ(picture.At(2, 17)[1], 255);
    EXPECT_EQ(picture.At(20, 5)[3], 0);
    EXPECT_TRUE(Picture::Decode("no picture", 4, 4).IsEmpty());
}

TEST(Pictures, LargeOnesAreReadBackFromTheCache)
{
    const TemporaryFolder folder;
    PictureCache::Open(folder.path);
    const auto redPart = [](const char* fill) {
        const std::string file = fmt::format(R"(<svg width="100" height="100"><rect width="100" height="100" fill="{}"/></svg>)", fill);
        return PictureCache::Decode("ground", file, 1000, 1000).At(5, 5)[0];
    };
    // Written behind the back of who asked, so it may take a moment.
    const auto kept = [&folder](const std::string& besides) {
        std::vector<std::string> files;
        // Waits up to 1000 x 10 ms for a single .png other than the given one. Anything else in
        // the folder, such as an older version, keeps it waiting and then fails the count below.
        for (int i = 0; i < 1000 && (files.size() != 1 || files[0] == besides || !files[0].ends_with(".png")); ++i)
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            files.clear();
            for (const auto& entry : std::filesystem::directory_iterator(folder.path))
                files.push_back(entry.path().string());
        }
        EXPECT_EQ(files.size(), 1u) << "old versions stay";
        return files.empty() ? "" : files[0];
    };
    EXPECT_EQ(redPart("#ff0000"), 0xff);
    const std::string red = kept("");
    Picture other(1000, 1000);
    // Puts a mark into the kept file that the SVG could never give: reading 0x55 proves that the
    // picture came from the disk.
    std::fill(other.rgba.begin(), other.rgba.end(), 0x55);
    ASSERT_TRUE(other.SavePng(red));
    EXPECT_EQ(redPart("#ff0000"), 0x55) << "drawn again instead of read";
    // Same name and size but other content, so the kept file must not be used. Passing the old
    // path to kept below waits for the new version to take its place.
    EXPECT_EQ(redPart("#aa0000"), 0xaa) << "a changed picture shows its old version";
    // A kept file that cannot be decoded must lead to drawing the picture again.
    folder.Write(std::filesystem::path(kept(red)).filename(), "damaged");
    EXPECT_EQ(redPart("#aa0000"), 0xaa);
    PictureCache::Open("");
}

TEST(Drawables, AreSeenByAnyCamera)
{
    struct Box : Drawable
    {
        void Paint(Painter&) override {}
        // Fixed in the world, whatever the position of its object, so what decides is where the
        // cameras stand.
        Rect WorldBounds() const override { return {1000, 0, 20, 20}; }
    };
    Box& box = SceneObject::Create("Box").Add<Box>();
    Camera& first = SceneObject::Create("First").Add<Camera>();
    EXPECT_FALSE(box.IsSeen());
    SceneObject& second = SceneObject::Create("Second");
    second.Add<Camera>();
    second.SetPosition({900, 0, 0});
    EXPECT_TRUE(box.IsSeen());
    box.Object().layer = 5;
    // Mask 1 admits layer 0 alone, which shuts out layer 5 for both cameras. With all bits set the
    // second would see the box again, so the last check rests on the inactive object.
    second.Get<Camera>()->mask = first.mask = 1;
    EXPECT_FALSE(box.IsSeen()) << "of a layer that nobody draws";
    second.Get<Camera>()->mask = ~0u;
    box.Object().SetActive(false);
    EXPECT_FALSE(box.IsSeen());
}
