#pragma once
#include "persistence/GameSaveIsland.h"
#include "world/OpenVillage.h"

// An open village for the island's own rules, with objects of any class.
class IslandFixture : public OpenVillage
{
protected:
    void TearDown() override
    {
        VillageInPlay::simulating = false;
        OpenVillage::TearDown();
    }

    // Stands on the island at once.
    template <class T = InteractiveObject>
    static T& Place(const std::string& id, const std::type_identity_t<std::function<void(T&)>>& prepare = {})
    {
        T& object = SceneObject::Create(id).Add<T>();
        object.identifier = id;
        if (prepare)
            prepare(object);
        object.Setup();
        return object;
    }
    static void Pass(double seconds) { Time::AdvanceManually(seconds); }
    static void SetChapter(int chapter) { GameSave::IslandGeneric().chapter = chapter; }
};
