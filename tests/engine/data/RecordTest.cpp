/*
 * Small records, one derived from another, go through the tables that their Fields() return: to
 * JSON and back, from JSON that partly does not fit, and from one object into another. The tests
 * fix the written text to the letter, what a reader does with values it cannot use, and that a
 * copy owns its own tools.
 */
#include "engine/data/Field.h"

namespace
{
enum class Mood
{
    Calm,
    Merry
};
}
ENUM_NAMES(Mood, ENUM_NAME(Mood, Calm), ENUM_NAME(Mood, Merry));

namespace
{
struct Tool
{
    std::string name = "axe";
    float wear = 0.5f;
    bool operator==(const Tool&) const = default;
    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {FIELD(Tool, "name", name), FIELD(Tool, "wear", wear)};
        return fields;
    }
};

struct Person
{
    int age = 20;
    Mood mood = Mood::Merry;
    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {FIELD(Person, "age", age), FIELD(Person, "mood", mood)};
        return fields;
    }
};

struct Smith : Person
{
    std::vector<std::shared_ptr<Tool>> tools;
    std::map<std::string, Tool> chest;
    std::optional<Tool> hand;
    DateTime born;
    TimeSpan rest;
    Colour hair;
    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {BASE_FIELDS(Person), FIELD(Smith, "tools", tools), FIELD(Smith, "chest", chest),
            FIELD(Smith, "hand", hand), FIELD(Smith, "born", born), FIELD(Smith, "rest", rest), FIELD(Smith, "hair", hair)};
        return fields;
    }
};
}

TEST(Records, TheFileFormStaysAsItIs)
{
    Smith smith;
    smith.tools = {std::make_shared<Tool>()};
    smith.chest["deep"] = {"saw", 2};
    // A tick is a tenth of a microsecond: 5'000'000 of them add the .5 to the five seconds, and
    // one second of rest is written as 10000000.
    smith.born = DateTime::From({2026, 1, 2, 3, 4, 5}) + TimeSpan{5'000'000};
    smith.rest = TimeSpan::FromSeconds(1);
    smith.hair = {0.1f, 1, 0, 1};
    // Compared as a whole, so order counts: the base's fields come first. Enums are written as
    // numbers (Merry is 1), an empty optional as null, a whole float with its ".0".
    const std::string text = R"({"age":20,"mood":1,"tools":[{"name":"axe","wear":0.5}],"chest":{"deep":{"name":"saw","wear":2.0}},)"
                             R"("hand":null,"born":"2026-01-02T03:04:05.5Z","rest":10000000,"hair":[0.1,1.0,0.0,1.0]})";
    EXPECT_EQ(ToJson(smith).Dump(), text);
    EXPECT_EQ(ToJson(FromJson<Smith>(Json::Parse(text))).Dump(), text);
}

TEST(Records, OldAndOddFilesLeaveTheDefaults)
{
    std::vector<std::string> problems;
    const ReadContext context{nullptr, [&](std::string_view field, std::string_view) { problems.emplace_back(field); }};
    Smith smith;
    // A mood may also come by name. The unknown key passes without a report, while the wrong types
    // of age and born are reported and skipped. The null tool is reported under "tools" and
    // dropped, so the list holds one entry and no null pointer.
    ReadFields(Smith::Fields(), Json::Parse(R"({"mood":"Calm","age":"old","unknown":1,"tools":[null,{"wear":1}],"hand":{"wear":3},"born":7})"), &smith, context);
    EXPECT_EQ(smith.mood, Mood::Calm);
    EXPECT_EQ(smith.age, 20);
    EXPECT_EQ(smith.hand, (Tool{"axe", 3}));
    ASSERT_EQ(smith.tools.size(), 1u) << "whoever walks the list meets a hole";
    EXPECT_EQ(smith.tools[0]->wear, 1);
    EXPECT_EQ(problems, (std::vector<std::string>{"age", "tools", "born"}));
}

TEST(Records, ACopySharesNothing)
{
    Smith smith, twin;
    smith.tools = {std::make_shared<Tool>()};
    // The target comes before the source. The shared_ptr must get a new Tool, or the new name
    // would show up in smith too.
    CopyFields(Smith::Fields(), &twin, &smith);
    twin.tools[0]->name = "hammer";
    EXPECT_EQ(smith.tools[0]->name, "axe");
}
