/*
 * Turns typed values into JSON text and back. Each Of goes through Written, while the getters
 * parse the text anew at every call and keep no result, so reading a value often costs a parse
 * each time.
 */
#include "persistence/SaveValue.h"

#include "engine/data/Field.h"
#include "engine/time/Time.h"

namespace
{
template <class T>
SaveValue Written(const T& value, bool isPublic, bool isRank)
{
    // The kind derived from T chooses how the value is written, so a new Of overload needs a type
    // that FieldKindOf knows.
    return {WriteValue(FieldKindOf<T>::kind, &value).Dump(), isPublic, isRank};
}
}

SaveValue SaveValue::Of(int value, bool isPublic, bool isRank) { return Written(value, isPublic, isRank); }
SaveValue SaveValue::Of(float value, bool isPublic, bool isRank) { return Written(value, isPublic, isRank); }
SaveValue SaveValue::Of(bool value, bool isPublic, bool isRank) { return Written(value, isPublic, isRank); }
SaveValue SaveValue::Of(const Colour& value, bool isPublic, bool isRank) { return Written(value, isPublic, isRank); }
SaveValue SaveValue::Of(TimeSpan value, bool isPublic, bool isRank) { return Written(value, isPublic, isRank); }
SaveValue SaveValue::Of(DateTime value, bool isPublic, bool isRank) { return Written(value, isPublic, isRank); }

int SaveValue::GetInt() const { return Json::TryParse(m_value).AsInt(); }
float SaveValue::GetFloat() const { return Json::TryParse(m_value).AsFloat(); }
bool SaveValue::GetBool() const { return Json::TryParse(m_value).AsBool(); }

Colour SaveValue::GetColor() const
{
    const Json json = Json::TryParse(m_value);
    // Expects a list of four numbers, in the order of Colour's members.
    return {json[0].AsFloat(), json[1].AsFloat(), json[2].AsFloat(), json[3].AsFloat()};
}

TimeSpan SaveValue::GetTimeSpan() const { return {Json::TryParse(m_value).AsWhole()}; }

DateTime SaveValue::GetDate() const
{
    // Text that is no date gives the current time, so two reads of it can differ.
    return DateTime::Parse(Json::TryParse(m_value).AsText()).value_or(Time::UniversalNow());
}
