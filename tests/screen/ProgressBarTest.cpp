/*
 * Checks how a progress bar keeps value and fraction in step, how it sizes its meter and when it
 * can be dragged. Every update is written down as value:fraction, and Heard empties the record, so
 * a comparison also shows updates that were not raised.
 */
#include "screen/InterfaceFixture.h"

#include "engine/input/Input.h"
#include "engine/ui/Image.h"
#include "screen/ProgressBar.h"

namespace
{
class ProgressBars : public InterfaceTest
{
protected:
    void SetUp() override
    {
        InterfaceTest::SetUp();
        SceneObject& object = SceneObject::Create("Bar", canvas);
        object.Add<LayoutRect>().SetSizeDelta({300, 40});
        object.Add<Image>();
        SceneObject& meterObject = SceneObject::Create("Meter", &object);
        meter = &meterObject.Add<LayoutRect>();
        bar = &object.Add<ProgressBar>();
        bar->SetMeter(meter);
        bar->ValueUpdate.Subscribe(bar, [this](float value, float percent) { heard += fmt::format("{}:{} ", value, percent); });
    }
    std::string Heard() { return std::exchange(heard, ""); }

    ProgressBar* bar = nullptr;
    LayoutRect* meter = nullptr;
    std::string heard;
};
}

TEST_F(ProgressBars, FractionAndValueFollowEachOther)
{
    bar->SetPercent(0.5f);
    EXPECT_EQ(Heard(), "0:0.5 ") << "without a range the value stays";
    bar->SetEndValue(200);
    bar->SetValue(50);
    EXPECT_EQ(Heard(), "50:0.25 ");
    bar->SetValue(150);
    // With the range now 100 to 200, a value of 150 falls from 0.75 to 0.5.
    bar->SetStartValue(100);
    EXPECT_EQ(Heard(), "150:0.75 150:0.5 ");
    // The fraction is limited to 1, which gives the value 200. The repeated call changes nothing
    // and tells nothing.
    bar->SetPercent(1.5f);
    bar->SetPercent(1.5f);
    EXPECT_EQ(Heard(), "200:1 ");
    EXPECT_EQ(bar->percent(), 1);
    // The value stays 200, so the fraction is (200 - 100) / (300 - 100) = 0.5, and no update is
    // raised for it.
    bar->SetEndValue(300);
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(bar->percent(), 0.5f);
}

TEST_F(ProgressBars, DrawsAtTheEndOfTheFrame)
{
    bar->SetPadding({.left = 10, .right = 10});
    bar->SetMinimumSize(20);
    bar->SetPercent(0.5f);
    Loop::Frame(0.02);
    // Padding leaves 280 of 300. The minimum of 20 is set apart and half of the other 260 added:
    // 20 + 130 = 150.
    EXPECT_EQ(meter->Size().x, 150);
    EXPECT_EQ(meter->OffsetMin().x, 10);
    bar->SetUseFillMethod(true);
    Wait(0.1);
    EXPECT_FALSE(bar->useFillMethod()) << "the meter is no image";
    EXPECT_EQ(meter->Size().x, 150);
}

TEST_F(ProgressBars, IsDraggedOnlyWhenItMay)
{
    const auto drag = [](Vector2 from, Vector2 to) {
        Input::PushPointer(from);
        Input::PushPress(0, from);
        Loop::Frame(0.02);
        Input::PushPointer(to);
        Input::PushMove(0, to);
        Loop::Frame(0.02);
        Input::PushRelease(0, to);
        Loop::Frame(0.02);
    };
    drag({640, 360}, {700, 360});
    EXPECT_EQ(bar->percent(), 0);
    bar->SetInteractible(true);
    // The bar is 300 wide with its middle at 640, so 75 to the right adds a quarter.
    drag({640, 360}, {715, 360});
    EXPECT_EQ(Heard(), "0:0.5 0:0.75 ");
}
