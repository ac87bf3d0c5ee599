#include "persistence/InteractiveObjectSave.h"

#include "foundation/DebugTool.h"
#include "persistence/BuildingSaves.h"
#include "persistence/NatureSaves.h"
#include "persistence/QuestSaves.h"

namespace
{
struct Kind
{
    std::string_view type;
    std::shared_ptr<InteractiveObjectSave> (*create)();
};

template <class T>
constexpr Kind KindOf(std::string_view type = T::type)
{
    return {type, []() -> std::shared_ptr<InteractiveObjectSave> { return std::make_shared<T>(); }};
}

// Every record by the word that stored texts use for it.
constexpr Kind kinds[] = {
    KindOf<AnvilSave>(),
    KindOf<AppleTreeCraftSave>(),
    KindOf<AppleTreeGardenSave>(),
    KindOf<BearSave>(),
    KindOf<BreedingHutSave>(),
    KindOf<ChristmasLightbulbSave>(),
    KindOf<ClayHutSave>(),
    KindOf<ClothingHutSave>(),
    KindOf<CoconutTreeSave>(),
    KindOf<ConstructionTableSave>(),
    KindOf<CookingPotSave>(),
    KindOf<CrackObjectSave>(),
    KindOf<CraftHutSave>(),
    KindOf<DigsiteSave>(),
    KindOf<DinnerTableSave>(),
    KindOf<DocksSave>(),
    KindOf<FarmSave>(),
    KindOf<FirePitSave>(),
    KindOf<FlyingSquirrelSave>(),
    KindOf<GardenSave>(),
    KindOf<GatheringSourceSave>(),
    KindOf<GoldpanSave>(),
    KindOf<HealingHutSave>(),
    KindOf<KrakenDesbrisSave>(),
    KindOf<KrakenGardenPotSave>(),
    KindOf<KrakenGardenSave>(),
    KindOf<KrakenStatueSave>(),
    KindOf<LabStorageSave>(),
    KindOf<LavastoneGeneratorSave>(),
    KindOf<MuralSave>(),
    KindOf<ObjectStateChangeSave>(),
    KindOf<ObservatorySave>(),
    KindOf<OilWaterSave>(),
    KindOf<OvenSave>(),
    KindOf<PedestalSave>(),
    KindOf<PickupObjectSave>(),
    KindOf<PondCoverSave>(),
    KindOf<ReservoirSave>(),
    KindOf<ResidenceHutSave>(),
    KindOf<RiverbassSave>(),
    KindOf<ScarecrowHaySave>(),
    KindOf<ScarecrowPumpkinSave>(),
    KindOf<ScarecrowSave>(),
    KindOf<SchoolSave>(),
    KindOf<ScienceBoardSave>(),
    KindOf<SnakeNestSave>(),
    KindOf<StatueBaseSave>(),
    KindOf<TreeOfLifeSave>(),
    KindOf<WallRubySave>(),
    KindOf<WaterWheelSave>(),
    // Written by older versions.
    KindOf<BreedingHutSave>("RepairableHut"),
    KindOf<PickupObjectSave>("HotRockEye"),
};

// What a refusal says: mostly the kind with "Save" behind it.
std::string Expected(const std::string& type)
{
    static const std::map<std::string_view, std::string> others{
        {"ChristmasLightbulbs", "ChristmasLightbulbSave expected"},
        {"coconuttree", "CoconutTreeSave expected"},
        {"ConstructionTable", "ConstructionTable expected"},
        {"CrackSource", "CrackSource expected"},
        {"farm", "FarmSave expected"},
        {"GatherSource", "GatherSource expected"},
        {"ScarecrowHay", "ScarecrowHay expected"},
        {"ScarecrowPumpkin", "ScarecrowPumpkin expected"},
        {"SnakeNest", "SnakeNestSave"},
    };
    const auto other = others.find(type);
    return other == others.end() ? type + "Save expected" : other->second;
}
}

std::span<const Field> InteractiveObjectSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(InteractiveObjectSave, "listIndex", listIndex),
        FIELD(InteractiveObjectSave, "id", id),
    };
    return fields;
}

std::string InteractiveObjectSave::ToJson() const
{
    // A record of an unknown kind goes back as it came, in its present place.
    Json json = m_storedText.empty() ? WriteFields(FieldTable(), this) : Json::TryParse(m_storedText);
    json.Set("listIndex", listIndex);
    json.Set("objectType", objectType());
    return json.Dump();
}

std::shared_ptr<InteractiveObjectSave> InteractiveObjectSave::CreateFromJson(const std::string& text)
{
    const Json json = Json::Parse(text);
    if (!json.IsObject() || json["id"].AsText().empty())
    {
        DebugTool::LogError("Couldn't create interactive object save.");
        return nullptr;
    }
    const std::string& type = json["objectType"].AsText();
    for (const Kind& kind : kinds)
        if (kind.type == type)
        {
            const auto record = kind.create();
            ReadFields(record->FieldTable(), json, record.get());
            return record;
        }
    auto plain = std::make_shared<InteractiveObjectSave>();
    ReadFields(Fields(), json, plain.get());
    plain->m_storedType = type;
    plain->m_storedText = text;
    return plain;
}

std::shared_ptr<InteractiveObjectSave> InteractiveObjectSave::Clone() const
{
    const auto clone = CreateInstanceForClone();
    CopyFields(FieldTable(), clone.get(), this);
    clone->m_storedType = m_storedType;
    clone->m_storedText = m_storedText;
    return clone;
}

bool InteractiveObjectSave::Set(const InteractiveObjectSave& other)
{
    if (!Accepts(other))
    {
        DebugTool::LogError("Setting from bad object type, {}", Expected(objectType()));
        return false;
    }
    const int place = listIndex;
    CopyFields(FieldTable(), this, &other);
    listIndex = place;
    return true;
}
