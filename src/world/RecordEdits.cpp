#include "world/RecordEdits.h"

#include "foundation/GameSystem.h"
#include "persistence/BuildingSaves.h"
#include "persistence/GameSave.h"
#include "persistence/NatureSaves.h"
#include "persistence/QuestSaves.h"
#include "world/Island.h"

namespace
{
// Only records that something makes are known by their type, and some of them nothing but these windows makes.
template <class... Records>
bool Know()
{
    (std::make_shared<Records>(), ...);
    return true;
}
[[maybe_unused]] const bool known = Know<
    AnvilSave, AppleTreeCraftSave, AppleTreeGardenSave, BearSave, BreedingHutSave, ChristmasLightbulbSave, ClayHutSave,
    ClothingHutSave, CoconutTreeSave, ConstructionTableSave, CookingPotSave, CrackObjectSave, CraftHutSave, DigsiteSave,
    DinnerTableSave, DocksSave, FarmSave, FirePitSave, FlyingSquirrelSave, GardenSave, GatheringSourceSave, GoldpanSave,
    HealingHutSave, KrakenDesbrisSave, KrakenGardenPotSave, KrakenGardenSave, KrakenStatueSave, LabStorageSave,
    LavastoneGeneratorSave, MuralSave, ObjectStateChangeSave, ObservatorySave, OilWaterSave, OvenSave, PedestalSave,
    PickupObjectSave, PondCoverSave, ReservoirSave, ResidenceHutSave, RiverbassSave, ScarecrowHaySave, ScarecrowPumpkinSave,
    ScarecrowSave, SchoolSave, ScienceBoardSave, SnakeNestSave, StatueBaseSave, TreeOfLifeSave, WallRubySave, WaterWheelSave>();

std::vector<std::string> ObjectsOf(const RecordEdit& edit)
{
    std::vector<std::string> objects;
    for (size_t from = 0; from <= edit.objects.size();)
    {
        const size_t end = std::min(edit.objects.find(' ', from), edit.objects.size());
        objects.emplace_back(edit.objects.substr(from, end - from));
        from = end + 1;
    }
    return objects;
}

Json ValuesOf(const RecordEdit& edit, DateTime now)
{
    constexpr std::string_view word = "now";
    Json values = Json::Parse(edit.values);
    for (auto& [member, value] : values.Members())
        if (const std::string text = value.AsText(); text.starts_with(word))
            value = Json(now.AddDays(std::atoi(text.c_str() + word.size())).ToText());
    return values;
}
}

std::shared_ptr<InteractiveObjectSave> RecordEdits::Create(std::string_view type)
{
    auto record = InteractiveObjectSave::CreateFromJson(Json::Object({{"id", "new"}, {"objectType", type}}).Dump());
    record->id.clear();
    return record;
}

void RecordEdits::Store(const InteractiveObjectSave& record)
{
    auto& records = GameSave::InteractiveObjects();
    const auto stored = records.GetObject(record.id);
    if (stored)
        stored->Set(record);
    records.SetObject(stored ? stored : record.Clone());
    InteractiveObject* object = Island::Exists() ? Island::GetTarget(record.id) : nullptr;
    if (!object)
        return;
    if (!stored)
        object->LoadInteractiveObjectSave(object->Identifier());
    object->UpdateState();
    object->SubUpdate();
}

void RecordEdits::Apply(const RecordEdit& edit, bool afresh)
{
    const DateTime now = GameSystem::GetVillageDateTime();
    for (const std::string& id : ObjectsOf(edit))
    {
        const auto stored = afresh ? nullptr : GameSave::InteractiveObjects().GetObject(id);
        const auto record = stored && stored->objectType() == edit.type ? stored->Clone() : Create(edit.type);
        record->id = id;
        ReadFields(record->FieldTable(), ValuesOf(edit, now), record.get());
        Store(*record);
    }
}

std::string RecordEdits::Faults(const RecordEdit& edit)
{
    std::string faults;
    const auto record = Create(edit.type);
    const Json values = Json::TryParse(edit.values);
    if (!values.IsObject() || record->FieldTable().size() < 2)
        faults += fmt::format("{}: unreadable, or no such record\n", edit.objects);
    for (const auto& [word, value] : values.Members())
        if (!FindField(record->FieldTable(), word))
            faults += fmt::format("{}: {} has no member {}\n", edit.objects, edit.type, word);
    return faults;
}
