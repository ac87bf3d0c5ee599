#pragma once
#include "engine/core/Event.h"
#include "engine/core/SceneObject.h"

#include <functional>
#include <optional>

// A loaded scene: a name and its root objects.
class Scene final : public Living
{
public:
    explicit Scene(std::string name) : name(std::move(name)) {}
    const std::string name;
    const std::vector<SceneObject*>& Roots() const { return m_roots; }

private:
    friend class SceneObject;
    friend class Scenes;
    std::vector<SceneObject*> m_roots;
};

// Progress of a scene that loads or goes over later frames.
class SceneOperation
{
public:
    float Progress() const { return m_progress; }
    bool IsDone() const { return m_done; }
    Scene* GetScene() const { return m_scene.Get(); }

private:
    friend class Scenes;
    float m_progress = 0;
    bool m_done = false;
    Ref<Scene> m_scene;
};

// Scenes and templates are JSON files; see SceneReader.h for their form.
class Scenes
{
public:
    enum class Mode
    {
        Single, // replaces all scenes; only survivors stay
        Added
    };

    // Within the call: Awake and OnEnable of all active objects in file order. Start follows before
    // the next Update. Answers none, with a line in the log, when the file is missing or broken.
    static Scene* Load(std::string_view name, Mode mode);
    // The same on a later frame. `whenDone` is told then, whether it worked or not.
    static std::shared_ptr<SceneOperation> LoadLater(std::string_view name, Mode mode, std::function<void()> whenDone = {});
    static std::shared_ptr<SceneOperation> UnloadLater(Scene& scene);

    // Where new objects go: the scene loaded last in single mode, or the one that was set.
    static Scene& Active();
    static void SetActive(Scene& scene) { s_active = scene; }
    // Holds the objects that survive scene loads.
    static Scene& Survivors();
    static Scene* Find(std::string_view name); // the one loaded last
    static std::vector<Scene*> All();          // survivors first
    static inline Event<Scene&> Loaded;

    // A new object from a template. Its components have done their Awake when this returns, unless
    // the template is stored inactive. None, with a line in the log, when there is no such template.
    static SceneObject* Instantiate(std::string_view templateName, SceneObject* parent = nullptr);
    static SceneObject* InstantiateFrom(const Json& object, SceneObject* parent = nullptr);
    // A copy of a live object with everything below it; the copy stands beside the original.
    static SceneObject* Copy(const SceneObject& original, SceneObject* parent = nullptr);

    // By name, or by a path "A/B/C" that may begin below a root; active objects only.
    static SceneObject* FindObject(std::string_view path);

    // Answers the text of "scenes/<name>" and "templates/<name>"; the assets room sets it.
    static inline std::function<std::optional<std::string>(std::string_view folder, std::string_view name)> source;
    // Read templates again from their files (after an editor changed them).
    static void ForgetTemplates();

    // The template's object with all nested templates taken apart, or none.
    static const Json* FindTemplate(std::string_view name);

private:
    friend class Loop;
    static SceneObject* CopyInactive(const SceneObject& original, SceneObject* parent, Scene& scene, void* twinTable);
    static void BeginFrame(); // scenes that were asked for come and go here
    static void EndOfFrame();
    static bool DestroyAll(); // false when there was nothing left
    static void LeaveAll();
    static inline Ref<Scene> s_active;
};
