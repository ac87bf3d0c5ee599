/*
 * Checks the helpers that fit cameras, sprites, colliders and interface elements to the screen or
 * to one another. The tests use a screen of 1920 by 1080 and a view 10 units high, unless they
 * change it, and compare the results with numbers worked out by hand. Many of the helpers act
 * during a frame, so a change is followed by a short wait before the result is read.
 */
#include "screen/InterfaceFixture.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture.h"
#include "engine/input/BoxCollider.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RawImage.h"
#include "screen/fitting/AnchorColliderInCamera.h"
#include "screen/fitting/CameraClamp.h"
#include "screen/fitting/CameraViewport.h"
#include "screen/fitting/CanvasToCanvasPositioner.h"
#include "screen/fitting/FitSpriteInCameraRect.h"
#include "screen/fitting/RenderTextureToRectTransform.h"
#include "screen/fitting/ScaleForAspect.h"
#include "screen/fitting/UIGridResizer.h"

namespace
{
std::string Text(const Rect& rect)
{
    // Rounds to whole numbers, which keeps tiny float errors out of the comparisons.
    return fmt::format("{:.0f} {:.0f} {:.0f} {:.0f}", rect.x, rect.y, rect.width, rect.height);
}

class Fitting : public InterfaceTest
{
protected:
    void SetUp() override
    {
        InterfaceTest::SetUp();
        Screen::SetSize({1920, 1080});
        view = &SceneObject::Create("Main Camera").Add<Camera>();
        // Half of 10 units: 1080 pixels make 108 pixels to the unit, and the view is about 17.78
        // units wide.
        view->halfHeight = 5;
    }
    void TearDown() override
    {
        // The screen size is shared by the whole program and would otherwise reach the tests that
        // run later.
        Screen::SetSize({1280, 720});
        InterfaceTest::TearDown();
    }

    Camera* view = nullptr;
};
}

TEST_F(Fitting, SecondCameraKeepsItsRatioInsideTheMargins)
{
    Camera& second = SceneObject::Create("Second").Add<Camera>();
    CanvasScaler& scaler = SceneObject::Create("Scaled").Add<CanvasScaler>();
    CameraViewport& fit = SceneObject::Create("Fit").Add<CameraViewport>();
    fit.cameraToControl = second;
    fit.SetUIScaler(&scaler);
    fit.SetMainCamera(view);
    // The width of 1440 is 4:3 of 1080. It is centred in 18 whole units, not in the 1920 pixels:
    // (18 * 108 - 1440) / 2 = 252.
    EXPECT_EQ(Text(second.PixelRect()), "252 0 1440 1080");
    EXPECT_FLOAT_EQ(scaler.scaleFactor, 1.5f);
    fit.SetAspectRatio(0);
    EXPECT_EQ(Text(second.PixelRect()), "0 0 1944 1080") << "in whole units of the world";
    // Left, right, top and bottom in world units. Across, 18 - 2 - 1 = 15 units or 1620 pixels;
    // upwards, 10 - 3 - 1 = 6 units or 648.
    fit.SetMargins(2, 1, 3, 1);
    EXPECT_EQ(Text(second.PixelRect()), "216 108 1620 648");
}

TEST_F(Fitting, SpriteAndBoxStandInTheView)
{
    // Now one unit is one pixel, so a sprite of 100 needs 1920 / 100 = 19.2 to fill the width and
    // 10.8 to fill the height. The first case takes the mode the component starts with, which
    // picks the smaller of the two.
    view->halfHeight = 540;
    SceneObject& object = SceneObject::Create("Sky");
    object.Add<SpriteRenderer>().size = {100, 100};
    FitSpriteInCameraRect& sky = object.Add<FitSpriteInCameraRect>();
    using enum FitSpriteInCameraRect::ScaleMode;
    const struct
    {
        FitSpriteInCameraRect::ScaleMode mode;
        Vector2 scale;
    } cases[] = {{sky.scaleMode, {10.8f, 10.8f}}, {cover, {19.2f, 19.2f}}, {width, {19.2f, 19.2f}}, {height, {10.8f, 10.8f}}, {coverWithoutAspect, {19.2f, 10.8f}}};
    for (const auto& each : cases)
    {
        sky.scaleMode = each.mode;
        Wait(0.05);
        EXPECT_NEAR(object.LocalScale().x, each.scale.x, 1e-3);
        EXPECT_NEAR(object.LocalScale().y, each.scale.y, 1e-3);
    }
    // The left half is kept free. The rest runs from 0 to 960, with its middle at 480.
    sky.borderLeft = 0.5f;
    Wait(0.05);
    EXPECT_NEAR(object.Position().x, 480, 1e-3);

    SceneObject& button = SceneObject::Create("Corner");
    button.Add<BoxCollider>().size = {100, 40};
    AnchorColliderInCamera& anchor = button.Add<AnchorColliderInCamera>();
    // This is the top left corner. The box lies wholly inside the view, so its lower edge is at
    // 540 - 40 = 500.
    anchor.horizontal = 0;
    anchor.vertical = 1;
    Wait(0.05);
    EXPECT_EQ(Text(button.Get<BoxCollider>()->WorldRect()), "-960 500 100 40");
}

TEST_F(Fitting, CameraStaysInsideItsPartOfTheWorld)
{
    SceneObject& rig = SceneObject::Create("Rig");
    CameraClamp& clamp = rig.Add<CameraClamp>();
    clamp.m_camera = *view;
    clamp.m_bound = {0, 0, 100, 100};
    // Far outside on both axes. The edges of the view have to stay within the bound, not just its
    // centre: x stops at half the width, about 8.89, and y at 100 - 5 = 95.
    rig.SetPosition({-50, 200, 0});
    Wait(0.05);
    EXPECT_NEAR(view->Object().Position().x, 5 * 16.0 / 9, 1e-3);
    EXPECT_NEAR(view->Object().Position().y, 95, 1e-3);
}

TEST_F(Fitting, ElementCoversOneOfAnotherCanvas)
{
    SceneObject& below = SceneObject::Create("Below");
    below.Add<Canvas>();
    below.Add<CanvasScaler>().referenceSize = {640, 360};
    SceneObject& button = SceneObject::Create("Button", &below);
    LayoutRect& followed = button.Add<LayoutRect>();
    followed.SetSizeDelta({60, 20});
    followed.SetAnchoredPosition({100, -30});
    SceneObject& copy = SceneObject::Create("Copy", canvas);
    copy.Add<CanvasToCanvasPositioner>().Setup(&followed);
    Wait(0.1);
    // The canvases measure in different units, yet both elements cover the same area. As the copy
    // keeps the size 60, its scale has to make up the difference.
    EXPECT_EQ(Text(copy.Get<LayoutRect>()->WorldBounds()), Text(followed.WorldBounds()));
    EXPECT_EQ(copy.Get<LayoutRect>()->Size().x, 60) << "in the followed one's own units";
}

TEST_F(Fitting, PreviewPictureHasTheSizeOfItsElement)
{
    Camera& preview = SceneObject::Create("Preview").Add<Camera>();
    SceneObject& element = SceneObject::Create("Picture", canvas);
    RawImage& image = element.Add<RawImage>();
    image.Rectangle().SetSizeDelta({200, 100});
    RenderTextureToRectTransform& fit = element.Add<RenderTextureToRectTransform>();
    Wait(0.1);
    fit.SetMainCamera(&Canvas::InterfaceCamera());
    fit.SetPreviewCamera(&preview);
    ASSERT_TRUE(image.texture);
    // The texture is measured in screen pixels: at 1.5 pixels to a canvas unit, 200 by 100 becomes
    // 300 by 150.
    EXPECT_EQ(image.texture->Width(), 300);
    EXPECT_EQ(image.texture->Height(), 150);
    // An element without height has no area to draw a picture for, so the image turns fully
    // transparent.
    image.Rectangle().SetSizeDelta({200, 0});
    fit.UpdateRect();
    EXPECT_EQ(image.colour.a, 0);
}

TEST_F(Fitting, WideScreensAndGrids)
{
    SceneObject& object = SceneObject::Create("Scaled");
    ScaleForAspect& fit = object.Add<ScaleForAspect>();
    fit.Transforms().push_back(object);
    fit.SetScaleOver(2);
    Wait(0.05);
    EXPECT_EQ(object.LocalScale().x, 2) << "16:9 counts as wide";
    Screen::SetSize({1024, 768});
    Wait(0.05);
    EXPECT_EQ(object.LocalScale().x, 1);

    SceneObject& list = SceneObject::Create("List", canvas);
    GridLayout& grid = list.Add<GridLayout>();
    grid.cellSize = {300, 100};
    grid.constraint = GridLayout::Constraint::FixedRows;
    list.Add<UIGridResizer>().Resize(7);
    // Seven cells in two rows need four columns, 1200 wide. The size is stored as the difference
    // from the parent's 1024, which gives 176.
    EXPECT_EQ(list.Get<LayoutRect>()->SizeDelta().x, 4 * 300 - 1024);
}
