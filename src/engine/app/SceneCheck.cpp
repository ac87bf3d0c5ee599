// The engine's own share of the content check: scenes, templates, and what they name.
#include "engine/animation/StateMachine.h"
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/core/BoundCall.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneReader.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Localisation.h"
#include "engine/text/PlainText.h"

namespace
{
// Without a slash rfind gives npos, and npos + 1 is 0, so nothing is cut off. "scenes/inn.json"
// becomes "inn". The answer points into the caller's text and must not outlive it.
std::string_view NameOfFile(std::string_view path)
{
    path.remove_prefix(path.rfind('/') + 1);
    return path.substr(0, path.rfind('.'));
}

// What the words of text members say about their values.
struct NamedThing
{
    std::string_view word;  // of the member, or its end: "sprite", "hoverSprite"
    std::string_view thing; // for the message
    bool (*exists)(const std::string& name);
};
// The first word is matched against member names by Fits, so a new sort of name needs just another
// row. A text whose translation is empty counts as missing.
constexpr NamedThing namedThings[] = {
    {"sprite", "picture", [](const std::string& name) { return Sprite::Exists(name); }},
    {"sound", "sound", [](const std::string& name) { return Assets::FindByName("sounds", name).has_value(); }},
    {"machine", "state machine", [](const std::string& name) { return Assets::FindByName("animators", name).has_value(); }},
    {"figure", "figure", [](const std::string& name) { return Assets::FindByName("figures", name).has_value(); }},
    {"term", "text", [](const std::string& name) { return !Localisation::Translate(name).empty(); }},
};

// The end must begin with a capital: "sprite" fits "sprite" and "hoverSprite", but neither
// "mysprite" nor "spriteName". The word must not be empty, since its first letter is read.
bool Fits(std::string_view member, std::string_view word)
{
    if (member == word)
        return true;
    const std::string end = static_cast<char>(std::toupper(word[0])) + std::string(word.substr(1));
    return member.ends_with(end);
}

// What the tracks of a machine write must exist on its object; the bindings tell what is missing.
void CheckTracks(const StateMachine& machine)
{
    // A machine without a name, or with one that Find doesn't know, has no tracks to go through.
    // Each binding below is made and dropped at once; what it logs above Info becomes a fault
    // through the subscription in ContentCheck::Run.
    const auto data = machine.Machine().empty() ? nullptr : StateMachineData::Find(machine.Machine());
    for (const StateMachineData::Layer& layer : data ? data->layers : std::vector<StateMachineData::Layer>())
        for (const AnimationState& state : layer.states)
            for (const AnimationTrack& track : state.tracks)
                AnimationBinding(track, machine.Object(), machine.mirrored);
}

bool HasOperation(const ComponentType& type, std::string_view operation) { return FindOperation(type.operations(), operation) != nullptr; }

// A call without an object may be meant for whoever will stand above a template.
void CheckCalls(const std::string& file, const SceneObject& object, const std::vector<BoundCall>& calls)
{
    // With an object, one of its own components must have the operation. Without one, it is enough
    // that some component type has it, so a misspelt operation is found but a wrong receiver is
    // not.
    for (const BoundCall& call : calls)
        if (call.object ? std::ranges::none_of(call.object->Components(), [&](const Component* one) { return HasOperation(one->Type(), call.operation); })
                        : std::ranges::none_of(ComponentType::All(), [&](const ComponentType* type) { return HasOperation(*type, call.operation); }))
            ContentCheck::Fault(file, object.name, fmt::format("nobody has the operation \"{}\"", call.operation));
}

void CheckName(const std::string& file, const SceneObject& object, std::string_view member, const std::string& name)
{
    // Empty names ask for nothing, and a member that fits no row is passed over.
    for (const NamedThing& named : namedThings)
        if (!name.empty() && Fits(member, named.word) && !named.exists(name))
            ContentCheck::Fault(file, object.name, fmt::format("there is no {} \"{}\"", named.thing, name));
}

void CheckObject(const std::string& file, const SceneObject& object)
{
    if (const auto* machine = object.Get<StateMachine>())
        CheckTracks(*machine);
    for (const Component* component : object.Components())
        VisitFields(component->Type().fields(), [&](const Field& field) {
            // A kind is recognised by its address. The cast relies on this test, as `In` gives an
            // untyped pointer.
            if (field.kind == &FieldKindOf<std::vector<BoundCall>>::kind)
                CheckCalls(file, object, *static_cast<const std::vector<BoundCall>*>(field.In(static_cast<const void*>(component))));
            // Whatever has the form Text is read as a std::string, so a kind with that form must
            // store one.
            if (field.kind->form == FieldKind::Form::Text)
                CheckName(file, object, field.word, *static_cast<const std::string*>(field.In(static_cast<const void*>(component))));
            // "spriteList" holds what "sprite" would name.
            if (constexpr std::string_view list = "List"; field.kind == &FieldKindOf<std::vector<std::string>>::kind && field.word.ends_with(list))
                for (const std::string& name : *static_cast<const std::vector<std::string>*>(field.In(static_cast<const void*>(component))))
                    CheckName(file, object, field.word.substr(0, field.word.size() - list.size()), name);
        });
    for (const SceneObject* child : object.Children())
        CheckObject(file, *child);
}

// Reads the objects without waking them, so nothing of the game runs.
void CheckObjects(const std::string& file, const std::vector<Json>& objects)
{
    Scene scene(file);
    SceneReader reader(file, scene);
    std::vector<SceneObject*> roots;
    for (const Json& object : objects)
        roots.push_back(reader.Read(SceneReader::Expand(object, file), nullptr));
    // Waits until all roots are read, since a reference may lead to a later one, and comes before
    // the checks, because CheckCalls looks at the object of each call.
    reader.ResolveReferences(roots);
    for (SceneObject* root : roots)
    {
        CheckObject(file, *root);
        root->Destroy();
    }
    // The same call that ends a run of the game, made here after each file while its scene still
    // exists.
    Loop::Clear();
}

void CheckFolder(std::string_view folder, bool (*check)(const std::string& path, const Json& json))
{
    // A file is found by its name in any letters, so of two that differ in nothing else only one is ever read.
    std::map<std::string, std::string> seen;
    for (const std::string& path : Assets::List(folder, true))
    {
        // When the key is taken, emplace changes nothing and answers the earlier entry, so the
        // message can name that file. "Inn.json" and "inn.json" both have the key "inn"; the
        // second gets the fault, and its content is still checked.
        const auto [first, isNew] = seen.emplace(ToLower(NameOfFile(path)), path);
        if (!isNew)
            ContentCheck::Fault(path, NameOfFile(path), "the same name as " + first->second);
        // Caught file by file: one that can't be parsed becomes a fault with the parser's message,
        // and the next ones still get their turn.
        try
        {
            if (!check(path, Json::Parse(Assets::Read(path).value_or(""))))
                ContentCheck::Fault(path, "", "holds no objects");
        }
        catch (const Json::Error& error)
        {
            ContentCheck::Fault(path, "", error.what());
        }
    }
}

// Just stores the check at the program's start; the folders are read when ContentCheck::Run calls
// it.
[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    CheckFolder("scenes", [](const std::string& path, const Json& json) {
        CheckObjects(path, json["objects"].Items());
        // CheckObjects finds nothing wrong with an empty list, so a scene without objects is told
        // by this answer.
        return json["objects"].Size() > 0;
    });
    CheckFolder("templates", [](const std::string& path, const Json& json) {
        // A template is a single object, so it goes in as a list of one.
        CheckObjects(path, {json});
        return json.IsObject();
    });
    // Tracks are not compared here, because they need an object to bind to; CheckTracks does that
    // for each object with a machine.
    CheckFolder("animators", [](const std::string& path, const Json& json) { return StateMachineData::Read(json, path) != nullptr; });
});
}
