/*
 * Finds interactive objects of the island by trying a dynamic_cast on each, so classes derived
 * from T match as well and empty references drop out. The single look-ups stop at the first match
 * and answer null without one.
 */
#pragma once
#include "world/InteractiveObject.h"
#include "world/Island.h"

// Look-ups by class, in the order in which the objects came.
class IslandExtension
{
public:
    template <class T>
    static T* GetTargetType()
    {
        for (const Ref<InteractiveObject>& object : Island::GetInteractiveObjects())
            if (T* match = dynamic_cast<T*>(object.Get()))
                return match;
        return nullptr;
    }
    template <class T>
    static T* GetTargetType(const std::string& id)
    {
        for (const Ref<InteractiveObject>& object : Island::GetInteractiveObjects())
            if (T* match = dynamic_cast<T*>(object.Get()); match && match->Identifier() == id)
                return match;
        return nullptr;
    }
    template <class T>
    static std::vector<T*> GetTargetsType()
    {
        // These are plain pointers without ownership, so they shouldn't be kept beyond the
        // objects' lives.
        std::vector<T*> found;
        for (const Ref<InteractiveObject>& object : Island::GetInteractiveObjects())
            if (T* match = dynamic_cast<T*>(object.Get()))
                found.push_back(match);
        return found;
    }
};
