// For driver scripts: an object as earlier work has left it.
#include "engine/driver/Driver.h"
#include "foundation/GameSystem.h"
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

[[maybe_unused]] const bool registered = Driver::Given("object", ChangeRecord) && Driver::Given("built", Build);
}
