/*
 * Measures sprites in two stages over the same crowd. CollectSprites times only the work on the
 * processor: asking for the drawables in the camera's view in order and painting them into a batch
 * list. DrawSprites runs the whole path through Graphics::Draw into an offscreen target, and skips
 * with an error if that can't be opened.
 */
#include "engine/core/Loop.h"
#include "engine/draw/BatchPainter.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

namespace
{
constexpr int spriteCount = 5000;

// A crowd of sprites of twenty kinds, 40 units large, over a view of 1280 x 720.
Camera& MakeCrowd()
{
    std::vector<SpriteRef> kinds;
    for (int kind = 0; kind < 20; ++kind)
    {
        // One byte fills all four channels, from 100 for the first kind to 233 for the last, which
        // still fits.
        std::vector<uint8_t> pixels(80 * 80 * 4, static_cast<uint8_t>(100 + 7 * kind));
        auto sprite = std::make_shared<Sprite>();
        sprite->size = {40, 40};
        sprite->texture = Texture::Create(80, 80, pixels.data());
        kinds.push_back(sprite);
    }
    for (int i = 0; i < spriteCount; ++i)
    {
        SceneObject& object = SceneObject::Create("Sprite");
        // Scatters the sprites the same way in each run: i = 1 gives x = 479 - 620 = -141 and y =
        // 9 - 340 = -331. Centres stay 20 units inside the view's edges, half a sprite, so none is
        // cut off.
        const auto x = static_cast<float>(i * 7919 % 1240 - 620), y = static_cast<float>(i * 104729 % 680 - 340);
        object.SetPosition({x, y, y * 0.001f});
        object.Add<SpriteRenderer>().SetSprite(kinds[i % kinds.size()]);
    }
    return SceneObject::Create("Main Camera").Add<Camera>();
}

void CollectSprites(benchmark::State& state)
{
    const Camera& camera = MakeCrowd();
    BatchPainter painter;
    size_t batches = 0;
    for (auto _ : state)
    {
        painter.Begin(camera.WorldRect(), {1280, 720});
        for (Drawable* drawable : Drawable::InOrder(camera.mask, camera.WorldRect()))
            drawable->Paint(painter);
        batches = painter.List().batches.size();
    }
    state.counters["batches"] = static_cast<double>(batches);
    Loop::Clear();
}
BENCHMARK(CollectSprites)->Unit(benchmark::kMillisecond);

void DrawSprites(benchmark::State& state)
{
    if (!Graphics::Open(Graphics::Mode::Offscreen, {1280, 720}, "benchmark"))
        return state.SkipWithError("no software graphics on this machine");
    SceneObject& camera = MakeCrowd().Object();
    float place = 0;
    for (auto _ : state)
    {
        // A picture that looks as before would not be drawn again.
        camera.SetPosition({place = 1 - place, 0, camera.Position().z});
        Graphics::Draw();
        // Waits until the drawing is done; otherwise the iteration could end with commands still
        // queued.
        glFinish();
    }
    Loop::Clear();
}
BENCHMARK(DrawSprites)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
}
