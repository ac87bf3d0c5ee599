#pragma once
#include "engine/core/Operation.h"
#include "engine/core/Reading.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/data/Field.h"

#include <memory>
#include <string_view>

class SceneObject;
struct ComponentType;
class Loop;

// Behaviour of a scene object. The engine calls the operations below; a class overrides what it needs.
class Component : public Living
{
public:
    ~Component() override;

    virtual void Awake() {}    // once, when the object is first active
    virtual void OnEnable() {} // each time object and component become active
    virtual void Start() {}    // once, before the first Update
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {} // only if Awake ran; every Ref to it reads as none and its subscriptions have ended
    virtual void OnApplicationPause(bool /*paused*/) {}
    virtual void OnApplicationQuit() {}
    // The object hangs below another one now; `keptPlace` tells that it stayed where it was in the world.
    virtual void OnParentChanged(bool /*keptPlace*/) {}
    // Somebody wrote members through the field table: an animation, an editor.
    virtual void OnFieldsWritten() {}

    SceneObject& Object() const { return *m_object; }
    const ComponentType& Type() const { return *m_type; }
    std::string_view TypeName() const;

    bool IsEnabled() const { return m_enabled; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const { return m_on; }

    // Takes only this component off its object: reads as "none" at once, farewell at the end of the frame.
    void Destroy();

    // The first step runs inside this call. Nothing starts on an inactive object.
    RoutineHandle StartRoutine(Routine routine);
    void StopAllRoutines();

    // Serialised members, operations that can be called by name, and what may be asked by name; a class
    // that adds some begins its table with BASE_FIELDS / BASE_OPERATIONS / BASE_READINGS.
    static std::span<const Field> Fields() { return {}; }
    static std::span<const Operation> Operations() { return {}; }
    static std::span<const Reading> Readings() { return {}; }

private:
    friend class SceneObject;
    friend class Loop;
    friend class Scenes;
    friend class SceneReader;

    void Refresh(); // brings Awake, OnEnable and OnDisable up to date with the flags
    void SayFarewell();

    SceneObject* m_object = nullptr;
    const ComponentType* m_type = nullptr;
    std::vector<std::shared_ptr<RoutineRun>> m_routines;
    size_t m_awakeIndex = SIZE_MAX;
    size_t m_updateIndex = SIZE_MAX;
    size_t m_lateUpdateIndex = SIZE_MAX;
    bool m_enabled = true;
    bool m_awake = false;
    bool m_on = false; // OnEnable ran, OnDisable has not yet
    bool m_started = false;
    bool m_startQueued = false;
};

// What the engine knows of a component class.
struct ComponentType
{
    std::string_view name; // empty for classes that no file names
    const std::type_info* info;
    Component* (*create)();
    std::span<const Field> (*fields)();
    std::span<const Operation> (*operations)();
    std::span<const Reading> (*readings)();
    bool hasStart, hasUpdate, hasLateUpdate;

    static const ComponentType* Find(std::string_view name);
    static std::vector<const ComponentType*> All();
    static bool Register(ComponentType& type, std::string_view name);
};

template <class T>
ComponentType& TypeOf()
{
    // An operation that is not overridden keeps the type of the base's member pointer.
    using Plain = void (Component::*)();
    static ComponentType type{{}, &typeid(T),
        []() -> Component* {
            if constexpr (std::is_abstract_v<T>)
                return nullptr;
            else
                return new T;
        },
        [] { return std::span<const Field>(T::Fields()); },
        [] { return std::span<const Operation>(T::Operations()); },
        [] { return std::span<const Reading>(T::Readings()); },
        !std::is_same_v<decltype(&T::Start), Plain>,
        !std::is_same_v<decltype(&T::Update), Plain>,
        !std::is_same_v<decltype(&T::LateUpdate), Plain>};
    return type;
}

// Stands in the class's .cpp file: scenes and templates then know the class by its name.
#define REGISTER_COMPONENT(Type) \
    [[maybe_unused]] static const bool registered##Type = ComponentType::Register(TypeOf<Type>(), #Type)
