#pragma once
#include "foundation/ClockTime.h"
#include "persistence/SaveValue.h"

// Reading stored values: a missing key leaves the variable alone, a text that can't be read too.
namespace SaveReading
{
inline const SaveValue* Find(const SaveData& data, const std::string& key)
{
    const auto found = data.find(key);
    return found == data.end() ? nullptr : &found->second;
}

template <class T>
bool Read(const SaveData& data, const std::string& key, T& value)
{
    const SaveValue* stored = Find(data, key);
    if (!stored)
        return false;
    if constexpr (std::is_same_v<T, DateTime>)
        value = stored->GetDate();
    else if constexpr (std::is_same_v<T, VillageTime>)
        value = {stored->GetDate()};
    else if (const Json json = Json::TryParse(stored->GetString()); !json.IsNull())
        ReadValue(FieldKindOf<T>::kind, json, &value);
    return true;
}
}
