/*
 * Turns one member of a record into text, lets a control edit that text, and writes it back.
 * Create finds the member's field, chooses the variable class and fills in the text by TextOf;
 * Draw changes the text and returns true when it did; WriteTo, called afterwards by the owner,
 * parses it according to the field's form. TextOf and WriteTo are a pair and must agree on the
 * form of each text. Without a field, the text is the record's identifier.
 */
#include "devtools/windows/ObjectEditorVariable.h"

#include "devtools/toolkit/Controls.h"
#include "foundation/GameSystem.h"
#include "persistence/InteractiveObjectSave.h"

#include <charconv>

namespace
{
// 0 for what is no number, or too large for one.
template <class T>
T ToNumber(const std::string& text)
{
    T value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text must be used up: "12" gives 12, but "12a" stops before the a and gives 0. An
    // empty text gives 0 as well.
    return error == std::errc() && end == text.data() + text.size() ? value : T(0);
}

// The age of a squirrel is stored from -1 on, its list begins with that.
int FirstState(const ObjectEditorRow& row)
{
    return row.states.starts_with('-') ? -1 : 0;
}

std::string TextOf(const Field& field, const ObjectEditorRow& row, const InteractiveObjectSave& record)
{
    const Json value = WriteValue(*field.kind, field.In(&record));
    switch (field.kind->form)
    {
    case FieldKind::Form::Bool:
        return value.AsBool() ? "True" : "False";
    case FieldKind::Form::Date:
        // Dates are kept as their tick count, which GetDateTime parses back.
        return std::to_string(static_cast<const DateTime*>(field.In(&record))->ticks);
    case FieldKind::Form::Whole:
        // Shifts the stored number to an index into the names. With a list that begins at -1, a
        // stored -1 becomes "0" and a stored 2 becomes "3"; WriteTo adds the same offset back.
        return std::to_string(value.AsInt() - FirstState(row));
    default:
        return value.IsText() ? value.AsText() : value.Dump();
    }
}
}

std::unique_ptr<ObjectEditorVariable> ObjectEditorVariable::Create(const ObjectEditorRow& row, const InteractiveObjectSave& record)
{
    // An empty type marks the identifier row, which gets no field.
    const Field* field = row.type.empty() ? nullptr : FindField(record.FieldTable(), row.word);
    std::unique_ptr<ObjectEditorVariable> variable;
    // Named states are tested first, so a row that lists them gets a choice whatever the form of
    // its field.
    if (field && !row.states.empty())
    {
        auto states = std::make_unique<ObjectEditorStateVariable>();
        states->SetupStates(row.states);
        variable = std::move(states);
    }
    else if (field && field->kind->form == FieldKind::Form::Bool)
        variable = std::make_unique<ObjectEditorBoolVariable>();
    else if (field && field->kind->form == FieldKind::Form::Date)
        variable = std::make_unique<ObjectEditorDateVariable>();
    else
        variable = std::make_unique<ObjectEditorVariable>();
    variable->m_row = row;
    variable->m_field = field;
    // Done on the finished object, so that the virtual SetChanged reaches the date variable and
    // fills its seven parts.
    variable->SetInput(field ? TextOf(*field, row, record) : record.id);
    return variable;
}

void ObjectEditorVariable::SetInput(const std::string& value)
{
    m_stringValue = value;
    SetChanged(value);
}

int ObjectEditorVariable::GetInteger() const
{
    return ToNumber<int>(m_stringValue);
}

float ObjectEditorVariable::GetFloat() const
{
    return ToNumber<float>(m_stringValue);
}

DateTime ObjectEditorVariable::GetDateTime() const
{
    return {ToNumber<int64_t>(m_stringValue), DateTime::Kind::Universal};
}

bool ObjectEditorVariable::GetBool() const
{
    // Only the exact word "True" counts; TextOf and the check box write the same spelling.
    return m_stringValue == "True";
}

void ObjectEditorVariable::WriteTo(InteractiveObjectSave& record) const
{
    // No field means the identifier, which is written as it stands.
    if (!m_field)
    {
        record.id = m_stringValue;
        return;
    }
    void* member = m_field->In(&record);
    switch (m_field->kind->form)
    {
    case FieldKind::Form::Bool:
        *static_cast<bool*>(member) = GetBool();
        break;
    case FieldKind::Form::Whole:
        // Undoes the shift made in TextOf: "3" in a list that begins at -1 is stored as 2.
        m_field->kind->setWhole(member, GetInteger() + FirstState(m_row));
        break;
    case FieldKind::Form::Float:
        *static_cast<float*>(member) = GetFloat();
        break;
    case FieldKind::Form::Date:
        *static_cast<DateTime*>(member) = GetDateTime();
        break;
    // What is left is written as a std::string, so a row must not name a member of yet another
    // kind.
    default:
        *static_cast<std::string*>(member) = GetString();
    }
}

bool ObjectEditorVariable::Draw()
{
    // The identifier has no field and is edited as free text.
    const FieldKind::Form form = m_field ? m_field->kind->form : FieldKind::Form::Text;
    return Controls::Field(Label(), m_stringValue,
        form == FieldKind::Form::Whole ? Controls::Content::Whole : form == FieldKind::Form::Float ? Controls::Content::Decimal : Controls::Content::Free);
}

// ---- Yes or no

bool ObjectEditorBoolVariable::Draw()
{
    bool value = GetBool();
    if (!Controls::Check(Label(), value))
        return false;
    m_stringValue = value ? "True" : "False";
    return true;
}

// ---- Date

void ObjectEditorDateVariable::SetChanged(const std::string&)
{
    // Keeps the seven parts in step whenever the value is set from outside.
    Show(GetDateTime());
}

void ObjectEditorDateVariable::Show(DateTime date)
{
    const DateTime::Parts parts = date.Split();
    // The division gives whole milliseconds and the remainder those within the second: 61234 of
    // them leave 234.
    const int milliseconds = static_cast<int>(date.ticks / (TimeSpan::perSecond / 1000) % 1000);
    const int values[] = {parts.year, parts.month, parts.day, parts.hour, parts.minute, parts.second, milliseconds};
    for (size_t i = 0; i < std::size(values); ++i)
        m_parts[i] = std::to_string(values[i]);
}

// Fills only the parts; Draw then calls HandleChanged, which makes the value from them.
void ObjectEditorDateVariable::SetNow()
{
    Show(GameSystem::GetVillageDateTime().date);
}

// Joins the parts into ticks. While they form no date it returns false and m_stringValue keeps the
// last good one, though the fields go on showing what was typed.
bool ObjectEditorDateVariable::HandleChanged()
{
    const auto part = [this](size_t i) { return ToNumber<int>(m_parts[i]); };
    const DateTime::Parts parts{part(0), part(1), part(2), part(3), part(4), part(5)};
    const int milliseconds = part(6);
    if (parts.year < 1 || parts.year > 9999 || milliseconds < 0 || milliseconds > 999)
        return false;
    // Whatever is no date reads back as another one.
    const DateTime date = DateTime::From(parts);
    // Day 31 of month 2, for instance, can't come back unchanged and is refused.
    const DateTime::Parts read = date.Split();
    if (std::tie(read.year, read.month, read.day, read.hour, read.minute, read.second)
        != std::tie(parts.year, parts.month, parts.day, parts.hour, parts.minute, parts.second))
        return false;
    // The sum has whole milliseconds only, so a finer remainder in the old ticks is lost with the
    // first accepted edit.
    const std::string value = std::to_string(date.ticks + milliseconds * (TimeSpan::perSecond / 1000));
    // True only if the ticks differ: typing "05" over "5" is no change.
    return std::exchange(m_stringValue, value) != value;
}

bool ObjectEditorDateVariable::Draw()
{
    static constexpr const char* names[] = {"year", "month", "day", "hour", "minute", "second", "ms"};
    Controls::Text(Label());
    Controls::SameLine();
    const bool setsNow = Controls::Button(fmt::format("Now##{}", GetKey()));
    if (setsNow)
        SetNow();
    bool changed = setsNow;
    // With |= the call is made for all seven parts; a short-circuit would leave out the fields
    // after the first change.
    for (size_t i = 0; i < std::size(names); ++i)
        changed |= Controls::Field(fmt::format("  {} {}", GetKey(), names[i]), m_parts[i], Controls::Content::Whole);
    return changed && HandleChanged();
}

// ---- Named states

void ObjectEditorStateVariable::SetupStates(std::string_view states)
{
    // "A|B" gives "A" with from going to 2, then "B" up to the end with from going to 4, past the
    // size of 3. Because of <=, an empty name at the end still gets its place, and later names
    // keep their numbers.
    for (size_t from = 0; from <= states.size();)
    {
        const size_t end = std::min(states.find('|', from), states.size());
        m_states.emplace_back(states.substr(from, end - from));
        from = end + 1;
    }
    m_states.push_back("N/A");
}

bool ObjectEditorStateVariable::Draw()
{
    const int last = static_cast<int>(m_states.size()) - 1;
    // The last entry, "N/A", and -1 stand for each other. With two names the list has three
    // entries, so -1 shows index 2, and choosing index 2 puts "-1" back into the text.
    int index = GetInteger() == -1 ? last : GetInteger();
    if (!Controls::Choice(Label(), index, m_states))
        return false;
    m_stringValue = std::to_string(index == last ? -1 : index);
    return true;
}
