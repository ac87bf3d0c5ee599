/*
 * Answers whether a store and an open village exist, and passes typed values on to be saved under
 * a key. Callers test first, then send, then ask for a save elsewhere. Values are neither public
 * nor ranked unless the caller says so.
 */
#pragma once
#include "engine/data/Field.h"

#include <string>

// Whether there is anything to save, and the typed writing of keys.
namespace GameSave
{
bool Exists();
void SendStringToSave(const std::string& key, const std::string& value, bool isPublic = false, bool isRank = false);
void SendIntToSave(const std::string& key, int value, bool isPublic = false, bool isRank = false);
void SendFloatToSave(const std::string& key, float value, bool isPublic = false, bool isRank = false);
void SendBoolToSave(const std::string& key, bool value, bool isPublic = false, bool isRank = false);
void SendDateToSave(const std::string& key, DateTime value, bool isPublic = false, bool isRank = false);
void SendTimeSpanToSave(const std::string& key, TimeSpan value, bool isPublic = false, bool isRank = false);
void SendColorToSave(const std::string& key, float red, float green, float blue, float alpha, bool isPublic = false, bool isRank = false);
bool HasVillage();

// Needs a ToJson for the record's type; the record is stored as JSON text.
template <class Record>
void SendRecord(const std::string& key, const Record& record)
{
    SendStringToSave(key, ToJson(record).Dump());
}
}
