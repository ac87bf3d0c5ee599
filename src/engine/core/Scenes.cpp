/*
 * Reads scenes and templates through SceneReader, keeps the loaded scenes in a list and lets them
 * come and go. LoadLater and UnloadLater put a request in a queue; BeginFrame takes one from its
 * front and does the work. A scene leaves in two steps: its roots are destroyed first, and
 * EndOfFrame erases the Scene once its root list is empty. List, queue and template cache share
 * one State without a lock, so the calls belong on one thread.
 */
#include "engine/core/Scenes.h"

#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneReader.h"

#include <deque>
#include <unordered_map>

namespace
{
// UnloadLater fills this by position, so a change in the order of the members must be made there
// too.
struct Request
{
    std::shared_ptr<SceneOperation> operation;
    std::string name;
    Scenes::Mode mode = Scenes::Mode::Added;
    bool unloads = false;
    Ref<Scene> scene; // to unload; it may be gone by then
    std::function<void()> whenDone;
};

struct State
{
    std::vector<std::unique_ptr<Scene>> scenes;
    std::deque<Request> requests;
    std::unordered_map<std::string, Json> templates;
};

// Allocated once and not deleted, so it can still be used while other statics are destroyed at
// exit.
State& Get()
{
    static State& state = *new State;
    return state;
}

// The list owns each scene through a pointer, so the reference stays good while the list grows,
// until EndOfFrame erases the scene.
Scene& MakeScene(std::string_view name)
{
    return *Get().scenes.emplace_back(std::make_unique<Scene>(std::string(name)));
}

// A source that was not set counts as a missing file; a file that does not parse also answers
// none.
std::optional<Json> ReadFile(std::string_view folder, std::string_view name)
{
    const std::optional<std::string> text = Scenes::source ? Scenes::source(folder, name) : std::nullopt;
    if (!text)
    {
        Log::Error("{}/{}: there is no such file", folder, name);
        return std::nullopt;
    }
    try
    {
        return Json::Parse(*text);
    }
    catch (const Json::Error& error)
    {
        Log::Error("{}/{}: {}", folder, name, error.what());
        return std::nullopt;
    }
}

// Depth first: an object comes before its children, and these before its next sibling. An inactive
// or dying object hides all that is below it.
SceneObject* FindByName(const std::vector<SceneObject*>& objects, std::string_view path)
{
    // "A/B/C" gives "A" here and leaves "B/C" for FindChild. Without a slash the whole path is the
    // name.
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (SceneObject* object : objects)
    {
        if (!object->IsActive() || !object->IsAlive())
            continue;
        if (object->name == first)
        {
            if (slash == path.npos)
                return object;
            if (SceneObject* below = object->FindChild(path.substr(slash + 1)); below && below->IsActive())
                return below;
        }
        if (SceneObject* found = FindByName(object->Children(), path))
            return found;
    }
    return nullptr;
}
}

// A failed read stays in the cache as null, so the file is not tried again before ForgetTemplates.
// That call also ends every pointer answered here.
const Json* Scenes::FindTemplate(std::string_view name)
{
    auto& templates = Get().templates;
    const std::string key(name);
    if (const auto found = templates.find(key); found != templates.end())
        return found->second.IsNull() ? nullptr : &found->second;
    // Stands as null while it is read, so that a template that contains itself ends here.
    templates[key] = Json();
    if (const std::optional<Json> json = ReadFile("templates", name))
        templates[key] = SceneReader::Expand(*json, "templates/" + key);
    const Json& read = templates[key];
    return read.IsNull() ? nullptr : &read;
}

void Scenes::ForgetTemplates()
{
    Get().templates.clear();
}

Scene* Scenes::Load(std::string_view name, Mode mode)
{
    // Read before anything is torn down: a missing or broken file leaves the present scenes as
    // they are.
    const std::optional<Json> json = ReadFile("scenes", name);
    if (!json)
        return nullptr;
    // Before MakeScene, or the new scene would be among those that are left.
    if (mode == Mode::Single)
        LeaveAll();
    Scene& scene = MakeScene(name);
    if (mode == Mode::Single || !s_active)
        s_active = scene;

    const std::string file = "scenes/" + std::string(name);
    SceneReader reader(file, scene);
    std::vector<SceneObject*> roots;
    for (const Json& object : (*json)["objects"].Items())
        roots.push_back(reader.Read(SceneReader::Expand(object, file), nullptr));
    // Only now, since a reference may point into a root that stands later in the file.
    reader.ResolveReferences(roots);
    // All are found as active before the first of them wakes.
    for (SceneObject* root : roots)
        root->SetEffective(root->m_activeSelf);
    for (SceneObject* root : roots)
        root->RefreshComponents();
    Loaded.Raise(scene);
    return &scene;
}

void Scenes::LeaveAll()
{
    std::vector<SceneObject*> roots;
    for (const Scene* scene : All())
        if (scene != &Survivors())
            roots.insert(roots.end(), scene->Roots().begin(), scene->Roots().end());
    // Every root is marked before the first is torn down, so none of them still counts as alive
    // during another's farewell.
    for (SceneObject* root : roots)
        root->Destroy();
    // The old scene's farewell comes before the new one's awakening: both may tell the same listeners.
    for (SceneObject* root : roots)
        root->TearDown();
    // The lists are read again to catch roots that were added during TearDown. The inner loop
    // walks a copy, as Destroy may change the list itself.
    for (const Scene* scene : All())
        if (scene != &Survivors())
            for (SceneObject* root : std::vector(scene->Roots()))
                root->Destroy();
}

std::shared_ptr<SceneOperation> Scenes::LoadLater(std::string_view name, Mode mode, std::function<void()> whenDone)
{
    auto operation = std::make_shared<SceneOperation>();
    Get().requests.push_back({.operation = operation, .name = std::string(name), .mode = mode, .whenDone = std::move(whenDone)});
    return operation;
}

// The request holds the scene by Ref; if the scene is gone when its turn comes, the request just
// finishes.
std::shared_ptr<SceneOperation> Scenes::UnloadLater(Scene& scene)
{
    auto operation = std::make_shared<SceneOperation>();
    Get().requests.push_back({operation, scene.name, Mode::Added, true, scene});
    return operation;
}

void Scenes::BeginFrame()
{
    // One request a frame: each is work that the player may notice.
    if (Get().requests.empty())
        return;
    // Taken out of the queue before the work starts, because Load and whenDone may run code that
    // asks for more scenes.
    const Request request = std::move(Get().requests.front());
    Get().requests.pop_front();
    SceneOperation& operation = *request.operation;
    if (!request.unloads)
    {
        operation.m_scene = Load(request.name, request.mode);
    }
    else if (const Scene* scene = request.scene.Get())
        for (SceneObject* root : std::vector(scene->Roots()))
            root->Destroy();
    // A failed load is done as well, so callers must look at GetScene(). For an unload, done means
    // that the roots were told to go; the Scene itself goes in EndOfFrame.
    operation.m_progress = 1;
    operation.m_done = true;
    if (request.whenDone)
        request.whenDone();
}

void Scenes::EndOfFrame()
{
    State& state = Get();
    // Emptied scenes go, except those where new objects may still come.
    std::erase_if(state.scenes, [](const std::unique_ptr<Scene>& scene) {
        return scene->Roots().empty() && s_active != scene.get() && scene.get() != &Survivors();
    });
}

// Makes a nameless scene when there is none, so new objects have a home before the first load. A
// later Load in added mode leaves it active.
Scene& Scenes::Active()
{
    if (!s_active)
        s_active = MakeScene("");
    return *s_active;
}

// Stands outside the list in State, so Find does not see it and All adds it by hand.
Scene& Scenes::Survivors()
{
    static Scene& survivors = *new Scene("Survivors");
    return survivors;
}

Scene* Scenes::Find(std::string_view name)
{
    const auto& scenes = Get().scenes;
    for (size_t i = scenes.size(); i-- > 0;)
        if (scenes[i]->name == name)
            return scenes[i].get();
    return nullptr;
}

// A new list for each call, so a loop over it is not upset when scenes are added meanwhile.
std::vector<Scene*> Scenes::All()
{
    std::vector<Scene*> all{&Survivors()};
    for (const auto& scene : Get().scenes)
        all.push_back(scene.get());
    return all;
}

// Asks IsAlive before Destroy, so the answer tells whether this call still found living roots.
// Waiting requests are dropped and their whenDone is not called.
bool Scenes::DestroyAll()
{
    bool found = false;
    for (Scene* scene : All())
        for (SceneObject* root : std::vector(scene->Roots()))
        {
            found |= root->IsAlive();
            root->Destroy();
        }
    Get().requests.clear();
    s_active.Clear();
    return found;
}

SceneObject* Scenes::Instantiate(std::string_view templateName, SceneObject* parent)
{
    const Json* json = FindTemplate(templateName);
    return json ? InstantiateFrom(*json, parent) : nullptr;
}

SceneObject* Scenes::InstantiateFrom(const Json& json, SceneObject* parent)
{
    SceneReader reader(json["name"].AsText(), parent ? parent->GetScene() : Active());
    SceneObject* object = reader.Read(json, parent);
    reader.ResolveReferences({object});
    // Active in itself is not enough: below an inactive parent the object starts inactive too.
    object->SetEffective(object->m_activeSelf && (!parent || parent->m_active));
    object->RefreshComponents();
    return object;
}

SceneObject* Scenes::FindObject(std::string_view path)
{
    for (Scene* scene : All())
        if (SceneObject* found = FindByName(scene->Roots(), path))
            return found;
    return nullptr;
}
