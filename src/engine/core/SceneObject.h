#pragma once
#include "engine/core/Component.h"
#include "engine/math/Transform2.h"

#include <memory>
#include <string>
#include <vector>

class Scene;

// A thing in a scene: a place in the tree, a place in the world, and components that give it behaviour.
class SceneObject final : public Living
{
public:
    // Without a parent the object becomes a root of the active scene. Its components wake as they are added.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    ~SceneObject() override;

    std::string name;
    std::string tag;
    int layer = 0; // see Layers.h

    // ---- Tree
    SceneObject* Parent() const { return m_parent; }
    const std::vector<SceneObject*>& Children() const { return m_children; }
    Scene& GetScene() const { return *m_scene; }
    SceneObject& Root();
    bool IsBelow(const SceneObject& ancestor) const; // also true for itself
    void SetParent(SceneObject* parent, bool keepWorldPlace = true);
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // clamped; children are drawn and updated in their order
    void SetAsLastSibling() { SetSiblingIndex(INT32_MAX); }
    // Counts through all scenes, parents before children: tells which of two is drawn first.
    uint32_t TreeOrder() const;
    // By name or path "A/B/C" below this object; inactive ones too.
    SceneObject* FindChild(std::string_view path) const;
    // Moves the root of this object out of its scene: loading scenes no longer removes it.
    void SurviveSceneLoads();

    // ---- Activity
    bool IsActiveSelf() const { return m_activeSelf; }
    bool IsActive() const { return m_active; } // itself and all its parents
    void SetActive(bool active);
    // Reads as "none" at once; teardown runs at the end of the frame.
    void Destroy();

    // ---- Components
    template <class T>
    T& Add()
    {
        T* component = new T;
        Attach(component, TypeOf<T>());
        return *component;
    }
    Component* Add(const ComponentType& type);
    const std::vector<Component*>& Components() const { return m_components; }
    template <class T>
    T* Get() const
    {
        for (Component* component : m_components)
            if (T* match = As<T>(component); match && component->IsAlive())
                return match;
        return nullptr;
    }
    template <class T>
    T& GetOrAdd()
    {
        T* existing = Get<T>();
        return existing ? *existing : Add<T>();
    }
    // On itself or below, parents before children.
    template <class T>
    T* GetInChildren(bool alsoInactive = false) const
    {
        if (!alsoInactive && !m_active)
            return nullptr;
        if (T* own = Get<T>())
            return own;
        for (const SceneObject* child : m_children)
            if (T* found = child->GetInChildren<T>(alsoInactive))
                return found;
        return nullptr;
    }
    // On itself or above.
    template <class T>
    T* GetInParents() const
    {
        for (const SceneObject* object = this; object; object = object->m_parent)
            if (T* found = object->Get<T>())
                return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> GetAllInChildren(bool alsoInactive = false) const
    {
        std::vector<T*> found;
        Collect(found, alsoInactive);
        return found;
    }
    // To every component that has an operation of this name; answers whether one had.
    bool SendMessage(std::string_view operation, const Argument& argument = {});

    // ---- Place. Rotation is in degrees, counter-clockwise; z orders the drawing (smaller is nearer).
    const Vector3& LocalPosition() const { return m_position; }
    void SetLocalPosition(const Vector3& position);
    float LocalRotation() const { return m_rotation; }
    void SetLocalRotation(float degrees);
    const Vector3& LocalScale() const { return m_scale; }
    void SetLocalScale(const Vector3& scale);
    Vector3 Position() const;
    void SetPosition(const Vector3& position);
    float Rotation() const;
    void SetRotation(float degrees);
    Vector3 Scale() const;
    // From local to world coordinates.
    const Transform2& ToWorld() const;
    // Grows with each change of the tree below: children, their order, activity, components.
    uint32_t TreeVersion() const { return m_treeVersion; }

private:
    friend class Component;
    friend class Scene;
    friend class Scenes;
    friend class SceneReader;
    friend class Loop;

    explicit SceneObject(std::string name) : name(std::move(name)) {}
    static SceneObject* CreateInactive(std::string name, SceneObject* parent, Scene& scene);
    void Attach(Component* component, const ComponentType& type);
    void Detach();
    void MoveTo(Scene& scene);
    void SetEffective(bool active); // flags of the whole subtree
    void RefreshComponents();       // then the callbacks
    void EndLifeBelow();
    void TearDown(); // OnDisable and OnDestroy of the whole subtree
    void PlaceChanged();
    void TreeChanged();
    template <class T>
    static T* As(Component* component)
    {
        // A class without descendants is known by its type alone, which is much faster.
        if constexpr (std::is_final_v<T> && std::is_base_of_v<Component, T>)
            return &component->Type() == &TypeOf<T>() ? static_cast<T*>(component) : nullptr;
        else
            return dynamic_cast<T*>(component);
    }
    template <class T>
    void Collect(std::vector<T*>& found, bool alsoInactive) const
    {
        if (!alsoInactive && !m_active)
            return;
        for (Component* component : m_components)
            if (T* match = As<T>(component); match && component->IsAlive())
                found.push_back(match);
        for (const SceneObject* child : m_children)
            child->Collect(found, alsoInactive);
    }

    SceneObject* m_parent = nullptr;
    Scene* m_scene = nullptr;
    std::vector<SceneObject*> m_children;
    std::vector<Component*> m_components;
    Vector3 m_position;
    Vector3 m_scale{1, 1, 1};
    float m_rotation = 0;
    bool m_activeSelf = true;
    bool m_active = false;
    uint32_t m_treeOrder = 0;
    static inline bool s_treeOrderCurrent = false;
    mutable bool m_worldCurrent = false;
    mutable Transform2 m_toWorld;
    uint32_t m_treeVersion = 0;
};

template <class T>
T* ReferenceTarget<T>::On(SceneObject* object)
{
    if constexpr (std::is_same_v<T, SceneObject>)
        return object;
    else
        return object->template Get<T>();
}
template <class T>
SceneObject* ReferenceTarget<T>::Of(T* target)
{
    if constexpr (std::is_same_v<T, SceneObject>)
        return target;
    else
        return &target->Object();
}
