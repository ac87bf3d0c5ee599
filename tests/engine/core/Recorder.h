/*
 * Supplies the core tests with a component that notes its callbacks and a fixture that serves
 * scene files from memory. The notes are static, so calls on different objects stand in one list
 * in their true order. The fixture empties them before each test, and afterwards clears the loop,
 * the templates and the source, so that no test sees objects or files of another.
 */
#pragma once
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"

// Writes down what the engine calls, as "object.Callback".
class Recorder : public Component
{
public:
    static inline std::vector<std::string> calls;
    // Done once at the end of the named callback.
    static inline std::map<std::string, std::function<void()>> then;

    // One plain value, one reference and one list of references, so that loading and copying meet
    // each kind.
    int number = 0;
    Ref<SceneObject> partner;
    std::vector<Ref<Recorder>> friends;

    void Awake() override { Write("Awake"); }
    void OnEnable() override { Write("OnEnable"); }
    void Start() override { Write("Start"); }
    void Update() override { Write("Update"); }
    void LateUpdate() override { Write("LateUpdate"); }
    void OnDisable() override { Write("OnDisable"); }
    void OnDestroy() override { Write("OnDestroy"); }
    void Ping() { Write("Ping"); }
    void Add(int amount) { number += amount; }

    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

    // What was written since the last question, in one line.
    static std::string Take() { return fmt::format("{}", fmt::join(std::exchange(calls, {}), " ")); }

private:
    // The note is made before the planted action runs, so calls caused by the action stand behind
    // it. Taking the action out of the map first lets it plant new ones and keeps it from running
    // twice.
    void Write(const std::string& what)
    {
        const std::string call = Object().name + "." + what;
        calls.push_back(call);
        if (const auto found = then.find(call); found != then.end())
            then.extract(found).mapped()();
    }
};

// Scene and template files of one test, by "scenes/Name" and "templates/Name".
struct CoreTest : testing::Test
{
    void SetUp() override
    {
        Recorder::calls.clear();
        Recorder::then.clear();
        // The function holds a pointer to this fixture, so TearDown must take it away before the
        // fixture dies.
        Scenes::source = [this](std::string_view folder, std::string_view name) -> std::optional<std::string> {
            const auto found = files.find(std::string(folder) + "/" + std::string(name));
            return found == files.end() ? std::nullopt : std::optional(found->second);
        };
    }
    void TearDown() override
    {
        Loop::Clear();
        Scenes::ForgetTemplates();
        Scenes::source = nullptr;
    }
    // The new recorder has already noted Awake and OnEnable when this returns, so many tests call
    // Take() first to drop them.
    static Recorder& Make(const std::string& name, SceneObject* parent = nullptr)
    {
        return SceneObject::Create(name, parent).Add<Recorder>();
    }
    std::map<std::string, std::string> files;
};
