/*
 * Builds a small content tree on disk in which nearly every entry holds a deliberate mistake,
 * opens it as the program's content and runs the check once over all of it. The report goes to
 * standard output, so the test captures that and looks for one piece of text per mistake. Content,
 * scene source, templates and sprites are static state, so the end of the test clears them for
 * whatever runs next.
 */
#include "TemporaryFolder.h"
#include "engine/app/App.h"
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Sprite.h"

TEST(ContentCheck, ListsWhatNamesNothing)
{
    const TemporaryFolder folder;
    folder.Write("art/roof.svg", "<svg width=\"4\" height=\"4\"/>");
    folder.Write("scenes/Village.json", R"({"objects":[
        {"name":"good","components":[{"type":"SpriteRenderer","sprite":"roof"}]},
        {"name":"hut","components":[{"type":"SpriteRenderer","sprite":"rooof"},{"type":"Shed"}]},
        {"name":"sign","components":[{"type":"Label","term":"eNoSuchText"}]},
        {"name":"bell","components":[{"type":"Button","onClick":[{"operation":"Ringg"}]}]},
        {"template":"Tent"}]})");
    // Rain has an unquoted comma in its words, which makes three cells under a header of two.
    folder.Write("texts/english.csv", "key,English\nHello,Good day\nHello,Hi\nSilence,\nRain,It rains, sadly\n");
    // Differs from scenes/Village.json only in folder and case, which already counts as the same
    // name.
    folder.Write("scenes/more/village.json", R"({"objects":[{"name":"again"}]})");
    folder.Write("templates/Torn.json", "{\"name\":");
    ASSERT_TRUE(App::OpenContent(folder.path));
    Sprite::ForgetAll();
    testing::internal::CaptureStdout();
    // The result is no count of faults: ten are looked for below, and it is still 1.
    EXPECT_EQ(ContentCheck::Run(), 1);
    const std::string told = testing::internal::GetCapturedStdout();
    for (const char* fault : {"scenes/Village.json: hut: there is no picture \"rooof\"", "scenes/Village.json: hut: unknown component \"Shed\"",
             "sign: there is no text \"eNoSuchText\"", "no template \"Tent\"", "the same name as", "bell: nobody has the operation \"Ringg\"",
             "texts/english.csv: Hello: stands twice", "Silence: has no words", "Rain: has more cells", "templates/Torn.json"})
        EXPECT_NE(told.find(fault), std::string::npos) << fault << " is missing in\n" << told;
    EXPECT_EQ(told.find("good"), std::string::npos) << told;

    Assets::Clear();
    Scenes::source = nullptr;
    Scenes::ForgetTemplates();
    Sprite::ForgetAll();
}
