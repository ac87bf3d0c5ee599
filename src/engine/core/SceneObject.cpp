/*
 * Keeps the tree of scene objects together with their activity, components and places. Changes to
 * the tree edit the child list of the parent or the root list of the scene, then raise the version
 * counters upwards and mark the shared drawing order as stale. Activity changes in two passes:
 * SetEffective sets the flags of a subtree, then RefreshComponents lets the components react.
 * World transforms are cached, marked stale downwards by PlaceChanged and computed again when
 * ToWorld is asked. Destroy only marks a subtree as dead and hands it to the Loop for removal.
 */
#include "engine/core/SceneObject.h"

#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"

#include <algorithm>

// The new object belongs to the list it is put in, and a parent deletes its children. m_active
// stays false, so the caller can fill the object before it calls SetEffective and
// RefreshComponents.
SceneObject* SceneObject::CreateInactive(std::string name, SceneObject* parent, Scene& scene)
{
    auto* object = new SceneObject(std::move(name));
    object->m_parent = parent;
    // A parent decides the scene; the argument counts for roots only.
    object->m_scene = parent ? parent->m_scene : &scene;
    (parent ? parent->m_children : object->m_scene->m_roots).push_back(object);
    object->TreeChanged();
    s_treeOrderCurrent = false;
    return object;
}

SceneObject& SceneObject::Create(std::string name, SceneObject* parent)
{
    SceneObject* object = CreateInactive(std::move(name), parent, Scenes::Active());
    if (parent)
        object->layer = parent->layer;
    // The flag can be set directly because there are no children or components yet that would have
    // to follow it.
    object->m_active = !parent || parent->m_active;
    return *object;
}

// Does not take the object out of the list of its parent or scene; Detach does that.
SceneObject::~SceneObject()
{
    for (SceneObject* child : m_children)
        delete child;
    for (Component* component : m_components)
        delete component;
}

// ---- Tree

SceneObject& SceneObject::Root()
{
    SceneObject* object = this;
    while (object->m_parent)
        object = object->m_parent;
    return *object;
}

bool SceneObject::IsBelow(const SceneObject& ancestor) const
{
    const SceneObject* object = this;
    while (object && object != &ancestor)
        object = object->m_parent;
    return object != nullptr;
}

// Leaves m_parent and m_scene as they were, so the caller must put the object into a new list
// itself.
void SceneObject::Detach()
{
    std::erase(m_parent ? m_parent->m_children : m_scene->m_roots, this);
    s_treeOrderCurrent = false;
}

// Changes only the scene pointers of the subtree. The root lists are left to the caller.
void SceneObject::MoveTo(Scene& scene)
{
    m_scene = &scene;
    for (SceneObject* child : m_children)
        child->MoveTo(scene);
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPlace)
{
    // Hanging an object below itself would close a ring, and the loops that climb to the root
    // would never end.
    if (parent == m_parent || (parent && parent->IsBelow(*this)))
        return;
    // The world values must be read while the old parent still applies.
    const Vector3 position = Position();
    const float rotation = Rotation();
    const Vector3 scale = Scale();
    // Called before and after the move: first the old ancestors get a new version, then the new
    // ones.
    TreeChanged();
    Detach();
    m_parent = parent;
    if (parent && parent->m_scene != m_scene)
        MoveTo(*parent->m_scene);
    (parent ? parent->m_children : m_scene->m_roots).push_back(this);
    TreeChanged();
    PlaceChanged();
    if (keepWorldPlace)
    {
        SetPosition(position);
        SetRotation(rotation);
        const Vector3 outer = parent ? parent->Scale() : Vector3(1, 1, 1);
        // Turns a world scale into a local one: 6 in the world below a parent of 2 gives 3. Below
        // a scale of 0 no local value can restore the old one, so 1 is used.
        const auto part = [](float world, float above) { return above == 0 ? 1.0f : world / above; };
        SetLocalScale({part(scale.x, outer.x), part(scale.y, outer.y), part(scale.z, outer.z)});
    }
    // The size is read again in each round, so a callback may add components while this runs.
    for (size_t i = 0; i < m_components.size(); ++i)
        m_components[i]->OnParentChanged(keepWorldPlace);
    SetEffective(m_activeSelf && (!parent || parent->m_active));
    RefreshComponents();
}

int SceneObject::SiblingIndex() const
{
    const auto& siblings = m_parent ? m_parent->m_children : m_scene->m_roots;
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index)
{
    auto& siblings = m_parent ? m_parent->m_children : m_scene->m_roots;
    std::erase(siblings, this);
    // The object has already left the list, so the index counts among the others: in A, B, C,
    // moving A to 1 gives B, A, C. INT32_MAX is clamped to the end.
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
    TreeChanged();
    s_treeOrderCurrent = false;
}

uint32_t SceneObject::TreeOrder() const
{
    // One stale flag serves all objects: the first question after a change numbers every scene
    // anew, later ones just read. A root with children A and B followed by a second root gets 0,
    // 1, 2 and 3.
    if (!std::exchange(s_treeOrderCurrent, true))
    {
        uint32_t next = 0;
        const auto number = [&next](auto&& self, SceneObject& object) -> void {
            object.m_treeOrder = next++;
            for (SceneObject* child : object.m_children)
                self(self, *child);
        };
        for (Scene* scene : Scenes::All())
            for (SceneObject* root : scene->m_roots)
                number(number, *root);
    }
    return m_treeOrder;
}

// Matches the first part of the path against direct children. If one "A" has no "B" for the path
// "A/B", the next child named "A" is tried.
SceneObject* SceneObject::FindChild(std::string_view path) const
{
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (SceneObject* child : m_children)
        if (child->name == first && child->IsAlive())
        {
            if (slash == path.npos)
                return child;
            if (SceneObject* found = child->FindChild(path.substr(slash + 1)))
                return found;
        }
    return nullptr;
}

void SceneObject::SurviveSceneLoads()
{
    SceneObject& root = Root();
    Scene& survivors = Scenes::Survivors();
    if (root.m_scene == &survivors)
        return;
    // Must run before MoveTo, because Detach finds the root list through m_scene.
    root.Detach();
    root.MoveTo(survivors);
    survivors.m_roots.push_back(&root);
}

// ---- Activity

void SceneObject::SetActive(bool active)
{
    if (active == m_activeSelf)
        return;
    m_activeSelf = active;
    TreeChanged();
    // Below an inactive parent the effective flag stays false, but m_activeSelf keeps the wish
    // until the parent is switched on.
    SetEffective(active && (!m_parent || m_parent->m_active));
    RefreshComponents();
}

void SceneObject::SetEffective(bool active)
{
    // Stopping here relies on the flags below already agreeing with this one, so they must be
    // changed through this method once there are children.
    if (active == m_active)
        return;
    m_active = active;
    // A child switched off by itself stays off when its parent goes on.
    for (SceneObject* child : m_children)
        child->SetEffective(active && child->m_activeSelf);
}

void SceneObject::RefreshComponents()
{
    // Callbacks may add, remove and turn on or off anything: walk over copies and ask the flags each time.
    const std::vector<Component*> components = m_components;
    for (Component* component : components)
        component->Refresh();
    const std::vector<SceneObject*> children = m_children;
    for (SceneObject* child : children)
        child->RefreshComponents();
}

void SceneObject::Destroy()
{
    // A second call does nothing, so an object is not handed to the Loop twice.
    if (!IsAlive())
        return;
    EndLifeBelow();
    TreeChanged();
    Loop::RemoveAtEndOfFrame(*this);
}

void SceneObject::EndLifeBelow()
{
    EndLife();
    for (Component* component : m_components)
        component->EndLife();
    for (SceneObject* child : m_children)
        child->EndLifeBelow();
}

void SceneObject::TearDown()
{
    // The subtree is switched off completely before the first farewell, which then goes to parents
    // before children.
    SetEffective(false);
    RefreshComponents();
    const auto end = [](auto&& self, SceneObject& object) -> void {
        for (size_t i = 0; i < object.m_components.size(); ++i)
            object.m_components[i]->SayFarewell();
        for (size_t i = 0; i < object.m_children.size(); ++i)
            self(self, *object.m_children[i]);
    };
    end(end, *this);
}

// ---- Components

void SceneObject::Attach(Component* component, const ComponentType& type)
{
    // Object and type must be set before Refresh, which may already wake the component.
    component->m_object = this;
    component->m_type = &type;
    m_components.push_back(component);
    TreeChanged();
    component->Refresh();
}

Component* SceneObject::Add(const ComponentType& type)
{
    Component* component = type.create();
    if (component)
        Attach(component, type);
    return component;
}

bool SceneObject::SendMessage(std::string_view operation, const Argument& argument)
{
    bool received = false;
    // Works on a copy, since an operation may change the list. Components added meanwhile do not
    // get this message.
    const std::vector<Component*> components = m_components;
    for (Component* component : components)
        if (const Operation* found = FindOperation(component->Type().operations(), operation))
        {
            found->call(*component, argument);
            received = true;
        }
    return received;
}

// ---- Place

void SceneObject::PlaceChanged()
{
    m_worldCurrent = false;
    for (SceneObject* child : m_children)
        child->PlaceChanged();
}

void SceneObject::TreeChanged()
{
    // Climbs to the root, so comparing one number on an ancestor is enough to notice a change
    // anywhere below it.
    for (SceneObject* object = this; object; object = object->m_parent)
        ++object->m_treeVersion;
}

void SceneObject::SetLocalPosition(const Vector3& position)
{
    if (position == m_position)
        return;
    m_position = position;
    PlaceChanged();
}

void SceneObject::SetLocalRotation(float degrees)
{
    if (degrees == m_rotation)
        return;
    m_rotation = degrees;
    PlaceChanged();
}

void SceneObject::SetLocalScale(const Vector3& scale)
{
    if (scale == m_scale)
        return;
    m_scale = scale;
    PlaceChanged();
}

const Transform2& SceneObject::ToWorld() const
{
    if (!m_worldCurrent)
    {
        const Transform2 own = Transform2::From(m_position, m_rotation, m_scale);
        // Climbs only as far as the first ancestor whose cache is current. A local point goes
        // through the object's own transform first, then through the parent's.
        m_toWorld = m_parent ? m_parent->ToWorld() * own : own;
        m_worldCurrent = true;
    }
    return m_toWorld;
}

Vector3 SceneObject::Position() const
{
    const Transform2& toWorld = ToWorld();
    // Depth is a plain sum along the ancestors, untouched by rotation and scale: 2 below a parent
    // at 10 gives 12. SetPosition subtracts accordingly.
    float z = 0;
    for (const SceneObject* object = this; object; object = object->m_parent)
        z += object->m_position.z;
    return {toWorld.x, toWorld.y, z};
}

void SceneObject::SetPosition(const Vector3& position)
{
    if (!m_parent)
        return SetLocalPosition(position);
    const Vector2 local = m_parent->ToWorld().Inverse().Apply(position);
    SetLocalPosition({local.x, local.y, position.z - m_parent->Position().z});
}

// The sum is not wrapped: 270 below 180 gives 450.
float SceneObject::Rotation() const
{
    float degrees = 0;
    for (const SceneObject* object = this; object; object = object->m_parent)
        degrees += object->m_rotation;
    return degrees;
}

void SceneObject::SetRotation(float degrees)
{
    SetLocalRotation(m_parent ? degrees - m_parent->Rotation() : degrees);
}

Vector3 SceneObject::Scale() const
{
    Vector3 scale = m_scale;
    for (const SceneObject* object = m_parent; object; object = object->m_parent)
        scale = {scale.x * object->m_scale.x, scale.y * object->m_scale.y, scale.z * object->m_scale.z};
    return scale;
}
