// For driver scripts: an object as earlier work has left it.
#include "engine/core/Log.h"
#include "engine/driver/Driver.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/InteractiveObjectSave.h"
#include "world/InteractiveObject.h"
#include "world/Island.h"

namespace
{
// "firepit started true", "garden cleanedAt -8h": any member of the object's record.
void ChangeRecord(std::string_view words)
{
    std::istringstream text{std::string(words)};
    std::string id, member, value;
    text >> id >> member >> value;
    InteractiveObject* object = Island::GetTarget(id);
    if (!object || !object->Savable())
        throw Driver::Failure(fmt::format("no object \"{}\" on the island has a record", id));
    Driver::SetMember(object->GetRecord()->FieldTable(), object->GetRecord().get(), member, value, GameSystem::GetVillageDateTime().date);
    object->UpdateState();
    object->Save();
}

// "school 170": so many more steps are done.
void Build(std::string_view words)
{
    const auto [name, count] = Driver::TakeWord(words);
    InteractiveObject* building = Island::GetTarget(std::string(name));
    if (!building)
        throw Driver::Failure("there is no such building");
    for (int steps = std::atoi(std::string(count).c_str()); steps > 0; --steps)
        building->AdvanceState(nullptr);
}

// Objects that the village holds no record of, with theirs as it was when they came up.
std::vector<std::pair<Ref<InteractiveObject>, std::string>> s_fresh;

bool IsKept(const InteractiveObject& object) { return GameSave::InteractiveObjects().GetObject(object.GetRecord()->id) == object.GetRecord(); }

void RememberRecord(InteractiveObject* object)
{
    std::erase_if(s_fresh, [object](const auto& entry) { return !entry.first || entry.first == object; });
    if (Driver::isPlaying && object && object->Savable() && !IsKept(*object))
        s_fresh.emplace_back(object, object->GetRecord()->ToJson());
}

// Whoever never saves isn't known to the village, and would be new again after a restart.
void TellNeverSaved()
{
    for (const auto& [object, fresh] : std::exchange(s_fresh, {}))
        if (object && VillageInPlay::loaded && !GameSave::IsSimulating() && !IsKept(*object) && object->GetRecord()->ToJson() != fresh)
            Log::Warning("{}: what has changed of {} was never saved", GameSave::InteractiveObjects().Prefix(), object->Identifier());
}

[[maybe_unused]] const bool registered = Driver::Given("object", ChangeRecord) && Driver::Given("built", Build) && Driver::BeforeEnd(TellNeverSaved)
    && (EventManager::Game::ObjectRegistered.Subscribe(RememberRecord), true);
}
