/*
 * Changes the saved records of objects and lets the object on the island, if there is one, follow
 * at once. Apply reads the texts of a RecordEdit into a copy of each stored record, or into a new
 * one, and gives it to Store. Store merges or overwrites, shows the result, and stores again what
 * the object has made of it. TakeEdits does the merging, so that changes made meanwhile to other
 * members survive.
 */
#include "world/RecordEdits.h"

#include "foundation/GameSystem.h"
#include "persistence/BuildingSaves.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/NatureSaves.h"
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"
#include "world/Island.h"
#include "world/Objects.h"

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

// Each single blank separates: "hut well" gives "hut" and "well", while two blanks in a row give
// an empty identifier between them. At the end `from` becomes size + 1, which stops the loop.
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

// "now-10" leaves "-10" for atoi and so means ten days before, while plain "now" leaves nothing
// and adds 0 days. Only members at the top level are looked at, not those inside nested values.
Json ValuesOf(const RecordEdit& edit, VillageTime now)
{
    constexpr std::string_view word = "now";
    Json values = Json::Parse(edit.values);
    for (auto& [member, value] : values.Members())
        if (const std::string text = value.AsText(); text.starts_with(word))
            value = Json(now.AddDays(std::atoi(text.c_str() + word.size())).date.ToText());
    return values;
}

// On the island, if there is one with such an object.
void Show(const std::string& id, bool hasOtherRecord)
{
    if (InteractiveObject* object = Island::Exists() ? Island::GetTarget(id) : nullptr)
        ShowRecord(*object, hasOtherRecord);
}
}

std::shared_ptr<InteractiveObjectSave> RecordEdits::Create(std::string_view type)
{
    // The identifier here is a placeholder and is cleared again, so whoever creates a record must
    // set one before storing it.
    auto record = InteractiveObjectSave::CreateFromJson(Json::Object({{"id", "new"}, {"objectType", type}}).Dump());
    record->id.clear();
    return record;
}

// All three pointers must lead to records that this table describes, since members are reached
// through it without any check of type. If `before` says 3, `edited` 5 and `to` 4 by now, `to`
// gets 5; had `edited` said 3 as well, the 4 would stay.
void RecordEdits::TakeEdits(std::span<const Field> fields, void* to, const void* before, const void* edited)
{
    for (const Field& field : fields)
        // A part of a record is edited member by member, too.
        if (field.kind->form == FieldKind::Form::Record)
            TakeEdits(field.kind->fields(), field.In(to), field.In(before), field.In(edited));
        else if (!(WriteValue(*field.kind, field.In(before)) == WriteValue(*field.kind, field.In(edited))))
            CopyMember(*field.kind, field.In(to), field.In(edited));
}

void RecordEdits::Store(const InteractiveObjectSave& record, const InteractiveObjectSave* before)
{
    auto& records = GameSave::InteractiveObjects();
    const auto stored = records.GetObject(record.id);
    // Merging reads all three records through the table of the stored one, so both others must be
    // of a kind that it accepts. Otherwise the stored record is overwritten as a whole.
    if (stored && before && stored->Accepts(*before) && stored->Accepts(record))
        TakeEdits(stored->FieldTable(), stored.get(), before, &record);
    else if (stored)
        stored->Set(record);
    records.SetObject(stored ? stored : record.Clone());
    // A stored record was changed in place, but a clone is new to the object and has to be loaded.
    Show(record.id, !stored);
    // The object may have put it right, or does without one.
    if (const auto kept = records.GetObject(record.id))
        records.SetObject(kept);
}

bool RecordEdits::HasOwner(const InteractiveObjectSave& record)
{
    const auto stored = GameSave::InteractiveObjects().GetObject(record.id);
    const InteractiveObject* object = Island::Exists() ? Island::GetTarget(record.id) : nullptr;
    // The object's own record counts before the stored one, as the two may differ. If there is
    // neither, nothing speaks against the new record.
    const auto& own = object ? object->GetRecord() : stored;
    return (!stored || stored->Accepts(record)) && (!own || own->Accepts(record));
}

void RecordEdits::Remove(const std::string& id)
{
    GameSave::InteractiveObjects().RemoveObjectByKey(id);
    // Else the object would bring the old record back with its next change.
    Show(id, true);
}

void RecordEdits::Apply(const RecordEdit& edit, bool afresh)
{
    // Taken once, so that "now" is the same moment for all objects of the edit.
    const VillageTime now = GameSystem::GetVillageDateTime();
    for (const std::string& id : ObjectsOf(edit))
    {
        const auto stored = afresh ? nullptr : GameSave::InteractiveObjects().GetObject(id);
        // Works on a clone, so the stored record stays untouched until Store. A stored record of
        // another type is not built upon, but a new one begun.
        const auto record = stored && stored->objectType() == edit.type ? stored->Clone() : Create(edit.type);
        record->id = id;
        ReadFields(record->FieldTable(), ValuesOf(edit, now), record.get());
        Store(*record);
    }
}

// One line for each fault, and an empty text if none is found. Only the names of members are
// checked, not whether their values fit.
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
