/*
 * Times an interface list in two states: at rest, and with all of its texts changed before each
 * frame. MakeList builds the canvas and hands back the labels, then each iteration runs
 * Loop::Frame and paints what the interface camera sees through PaintAll. Painting comes after the
 * frame, so it sees what the frame has made of the changes.
 */
#include "engine/core/Loop.h"
#include "engine/draw/BatchPainter.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

namespace
{
constexpr int rowCount = 250;

// A list of rows, each with a button, a picture and two texts: 1,000 elements.
std::vector<Label*> MakeList()
{
    SceneObject& canvas = SceneObject::Create("Canvas");
    canvas.Add<Canvas>();
    SceneObject& list = SceneObject::Create("List", &canvas);
    list.Add<LayoutRect>().SetSizeDelta({600, 700});
    list.Add<VerticalLayout>().controlsWidth = true;
    list.Add<ContentFitter>();
    std::vector<Label*> labels;
    for (int i = 0; i < rowCount; ++i)
    {
        // The image and the button sit on the row itself. With one icon and two texts below it a
        // row makes four objects, and 250 rows make 1,000.
        SceneObject& row = SceneObject::Create("Row", &list);
        row.Add<LayoutRect>().SetSizeDelta({600, 60});
        row.Add<Image>();
        row.Add<Button>();
        SceneObject::Create("Icon", &row).Add<Image>();
        for (const char* text : {"A villager of the tribe", "24 years"})
        {
            SceneObject& object = SceneObject::Create("Text", &row);
            object.Add<LayoutRect>().SetSizeDelta({300, 40});
            labels.push_back(&object.Add<Label>());
            labels.back()->SetText(text);
        }
    }
    return labels;
}

void PaintAll()
{
    // Static, so one painter serves all frames of both benchmarks and isn't built anew within the
    // timed loop.
    static BatchPainter painter;
    const Camera& camera = Canvas::InterfaceCamera();
    painter.Begin(camera.WorldRect(), {1280, 720});
    for (Drawable* drawable : Drawable::InOrder(camera.mask, camera.WorldRect()))
        drawable->Paint(painter);
}

void RestInterface(benchmark::State& state)
{
    MakeList();
    for (auto _ : state)
    {
        Loop::Frame(0.02);
        PaintAll();
    }
    Loop::Clear();
}
BENCHMARK(RestInterface)->Unit(benchmark::kMillisecond);

void ChangeTexts(benchmark::State& state)
{
    const std::vector<Label*> labels = MakeList();
    int number = 0;
    for (auto _ : state)
    {
        // A new number each iteration gives the labels a text they didn't have in the frame
        // before. Within one frame all 500 carry the same text.
        ++number;
        for (Label* label : labels)
            label->SetText(fmt::format("Villager {} of the tribe", number));
        Loop::Frame(0.02);
        PaintAll();
    }
    Loop::Clear();
}
BENCHMARK(ChangeTexts)->Unit(benchmark::kMillisecond);
}
