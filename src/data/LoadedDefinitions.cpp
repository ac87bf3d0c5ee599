/*
 * Puts a DataStorage into the scene, then passes it the listed files found in the bundles, a
 * name's .csv before its .json; an unreadable file counts as empty text. Destruction clears the
 * loop.
 */
#include "data/LoadedDefinitions.h"

#include "data/DataStorage.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"

LoadedDefinitions::LoadedDefinitions()
{
    SceneObject::Create("Definitions").Add<DataStorage>();
    for (const std::string& name : DataStorage::FileNames())
        for (const char* ending : {".csv", ".json"})
            if (const std::optional<std::string> path = Assets::FindByName("bundles", name + ending))
                DataStorage::ReadFile(name, Assets::Read(*path).value_or(""));
}

LoadedDefinitions::~LoadedDefinitions() { Loop::Clear(); }
