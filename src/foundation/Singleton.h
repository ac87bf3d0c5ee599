#pragma once
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"

// Base of components that exist once in the loaded scenes and are found when they are asked for.
template <class T>
class Singleton : public Component
{
public:
    // None, with a line in the log, when no scene has one.
    static T* Instance()
    {
        if (!instance)
            instance = FindFirst<T>();
        if (!instance)
            Log::Error("An instance of {} is needed in scene, but there is none.", TypeOf<T>().name);
        return instance.Get();
    }
    static bool IsNotNull() { return instance || FindFirst<T>(); }
    static bool IsNull() { return !IsNotNull(); }

protected:
    static inline Ref<T> instance;
};
