/*
 * Checks the figures and state machines in the content folder rather than made-up ones. The first
 * test loads every figure and looks for each sprite its skins can show. The second puts a
 * FigureRenderer and a StateMachine on one object, sets parameters and reads from the renderer
 * which clip the machine has chosen. Both mount the content first and unmount it at the end.
 */
#include "engine/animation/StateMachine.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Sprite.h"
#include "engine/figure/FigureRenderer.h"

#include <gtest/gtest.h>

TEST(FigureFiles, LoadAndFindTheirPictures)
{
    Assets::Mount(SOURCE_DIR "/content");
    int figures = 0;
    for (const std::string& path : Assets::List("figures"))
    {
        const std::string file = path.substr(path.rfind('/') + 1);
        const std::string name = file.substr(0, file.find('.'));
        // The name ends at the first dot, so a file such as a.b.json gives the name a, differs
        // from a.json and is passed over.
        if (file != name + ".json")
            continue;
        const std::shared_ptr<const FigureData> figure = FigureData::Find(name);
        ASSERT_TRUE(figure) << name;
        ++figures;
        for (const FigureSkin& skin : figure->Skins())
            for (size_t slot = 0; slot < figure->slots.size(); ++slot)
                for (const auto& entry : skin.Shown(static_cast<int>(slot)))
                    EXPECT_TRUE(Sprite::Exists(entry.shown->sprite)) << name << ": " << entry.shown->sprite;
    }
    // Without this count an empty folder would pass, since the loop would check nothing.
    EXPECT_GT(figures, 1);
    Assets::Unmount(SOURCE_DIR "/content");
}

TEST(AnimalFigures, PlayWhatTheirParametersAskFor)
{
    Assets::Mount(SOURCE_DIR "/content");
    // Scenes are read from the mounted content during the test; the former source is kept and put
    // back at the end.
    const auto sourceBefore = std::exchange(Scenes::source, [](std::string_view folder, std::string_view name) {
        return Assets::Read(fmt::format("{}/{}.json", folder, name));
    });
    // Some rows set two parameters to show which one wins: Fly over Speed, Pet over Sad. The
    // heron's speed also chooses between creeping at 0.2 and walking at 1.
    const struct { const char* animal; std::vector<std::pair<const char*, float>> parameters; const char* clip; } rows[] = {
        {"heron", {}, "idle"},
        {"heron", {{"Speed", 1}}, "walk"},
        {"heron", {{"Speed", 0.2f}}, "creep"},
        {"heron", {{"Fly", 1}, {"Speed", 1}}, "fly"},
        {"heron", {{"Eat", 1}}, "eat"},
        {"eagle", {{"Fly", 1}}, "fly"},
        {"eagle", {{"Peck", 1}}, "peck"},
        {"lemur", {{"SpeedY", -6}}, "walk"},
        {"lemur", {{"SpecialAnim", 4}, {"DoAnim", 1}}, "climb_in"},
        {"squirrel", {{"x", 5}}, "walk"},
        {"squirrel", {{"Sad", 1}}, "sad"},
        {"squirrel", {{"Tree", 1}, {"Sleep", 1}}, "sleep"},
        {"squirrel", {{"Sad", 1}, {"Pet", 1}}, "pet"},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(fmt::format("{} {}", row.animal, row.clip));
        SceneObject& object = SceneObject::Create(row.animal);
        // The object stays off until both components know their names, so that neither becomes
        // active half set up.
        object.SetActive(false);
        FigureRenderer& figure = object.Add<FigureRenderer>();
        figure.figure = row.animal;
        StateMachine& machine = object.Add<StateMachine>();
        machine.SetMachine(row.animal);
        object.SetActive(true);
        for (const auto& [name, value] : row.parameters)
            machine.SetFloat(name, value);
        // Several short steps leave room for more than one change of state before the clip is
        // compared.
        for (int frame = 0; frame < 3; ++frame)
            machine.Advance(0.02f);
        EXPECT_EQ(figure.clip, row.clip);
        ASSERT_TRUE(figure.Pose());
        // The machine only names a clip; the figure must have it too.
        EXPECT_TRUE(figure.Pose()->Figure().FindClip(row.clip));
    }
    Scenes::source = sourceBefore;
    Assets::Unmount(SOURCE_DIR "/content");
}
