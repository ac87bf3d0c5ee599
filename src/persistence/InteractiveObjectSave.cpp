/*
 * Turns records of interactive objects into JSON text and back, choosing the class by the word
 * under "objectType". Each kind registers a maker under its word, and reading looks the word up
 * and fills the new record through its own field table. A word without a maker gives a plain
 * record that keeps the whole text, so that writing it again loses nothing. Kinds must therefore
 * be registered before their texts are read. Cloning and setting copy through the same tables.
 */
#include "persistence/InteractiveObjectSave.h"

#include "foundation/DebugTool.h"

namespace
{
// By the word that stored texts use for them.
std::map<std::string_view, InteractiveObjectSave::CreateRecord>& Kinds()
{
    // Made on first use, so a kind can register while the statics of other files are still being
    // set up.
    static std::map<std::string_view, InteractiveObjectSave::CreateRecord> kinds;
    return kinds;
}

// Written by older versions, and what it is today.
constexpr std::pair<std::string_view, std::string_view> formerTypes[] = {
    {"RepairableHut", "BreedingHut"},
    {"HotRockEye", "PickupObject"},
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
    // "BreedingHut" isn't in the table and gives "BreedingHutSave expected"; "farm" is, and gives
    // "FarmSave expected".
    const auto other = others.find(type);
    return other == others.end() ? type + "Save expected" : other->second;
}
}

std::string_view InteractiveObjectSave::RegisterType(std::string_view type, CreateRecord create)
{
    // The map keeps only a view of the word, so its text must live as long as the program, as a
    // literal does. If a word is registered twice, the first maker stays.
    Kinds().emplace(type, create);
    return type;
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
    // Set after the fields or the stored text, so that the present place and type win over older
    // ones in there.
    json.Set("listIndex", listIndex);
    json.Set("objectType", objectType());
    return json.Dump();
}

std::shared_ptr<InteractiveObjectSave> InteractiveObjectSave::CreateFromJson(const std::string& text)
{
    const Json json = Json::Parse(text);
    // A text without an id is refused even if its kind is known, so callers must expect null.
    if (!json.IsObject() || json["id"].AsText().empty())
    {
        DebugTool::LogError("Couldn't create interactive object save.");
        return nullptr;
    }
    const std::string& type = json["objectType"].AsText();
    // Stays as it is unless the word is a former one: "HotRockEye" is looked up as "PickupObject".
    std::string_view presentType = type;
    for (const auto& [former, present] : formerTypes)
        if (former == type)
            presentType = present;
    if (const auto kind = Kinds().find(presentType); kind != Kinds().end())
    {
        const auto record = kind->second();
        ReadFields(record->FieldTable(), json, record.get());
        return record;
    }
    auto plain = std::make_shared<InteractiveObjectSave>();
    ReadFields(Fields(), json, plain.get());
    plain->m_storedType = type;
    // The whole text is kept because the two fields read above are all that a plain record knows
    // of it.
    plain->m_storedText = text;
    return plain;
}

std::shared_ptr<InteractiveObjectSave> InteractiveObjectSave::Clone() const
{
    const auto clone = CreateInstanceForClone();
    CopyFields(FieldTable(), clone.get(), this);
    // The field table doesn't list these two, so they are copied by hand; without them the clone
    // of an unknown kind would lose its data.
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
    // The table copies the place too, so it is put back afterwards: a record at 4 set from one at
    // 9 stays at 4.
    const int place = listIndex;
    CopyFields(FieldTable(), this, &other);
    listIndex = place;
    return true;
}
