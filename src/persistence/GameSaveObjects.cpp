// The records of the open village's objects.
#include "data/DataStorage.h"
#include "data/ObjectProperties.h"
#include "persistence/BuildingSaves.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/GameSaveStore.h"
#include "world/InteractiveObject.h"
#include "world/Island.h"

SaveObjectDictionary<std::string, InteractiveObjectSave>& GameSave::InteractiveObjects() { return Village().interactiveObjects; }

bool GameSave::HutCompleted(const std::string& hutId)
{
    // The hut itself knows what is still to be saved.
    if (InteractiveObject* hut = Island::GetInteractiveObjectFromId(hutId))
        return hut->IsFixed();
    const auto hut = std::dynamic_pointer_cast<BreedingHutSave>(InteractiveObjects().GetObject(hutId));
    const auto properties = DataStorage::GetObjectProperties(hutId);
    return hut && properties && hut->progress >= properties->stepsToCompleted;
}
