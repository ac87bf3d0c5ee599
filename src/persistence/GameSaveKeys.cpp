// Whether there is anything to save, and the typed writing of keys.
#include "persistence/GameSaveKeys.h"
#include "persistence/GameSaveStore.h"
#include "persistence/SaveController.h"

bool GameSave::Exists() { return GameSaveStore::Instance() != nullptr; }
// The instance is tested first because the second half reads through its pointer. Code that passes
// this test may also rely on Exists.
bool GameSave::HasVillage() { return Exists() && GameSaveStore::Instance()->currentVillage; }

// Text goes into the value as it is, while the functions below let SaveValue::Of turn their type
// into one. None of them starts a save: they hand the value to SaveController under its key, and
// the caller decides when SaveGame runs.
void GameSave::SendStringToSave(const std::string& key, const std::string& value, bool isPublic, bool isRank)
{
    SaveController::UpdateKey(key, SaveValue(value, isPublic, isRank));
}

void GameSave::SendIntToSave(const std::string& key, int value, bool isPublic, bool isRank)
{
    SaveController::UpdateKey(key, SaveValue::Of(value, isPublic, isRank));
}

void GameSave::SendFloatToSave(const std::string& key, float value, bool isPublic, bool isRank)
{
    SaveController::UpdateKey(key, SaveValue::Of(value, isPublic, isRank));
}

void GameSave::SendBoolToSave(const std::string& key, bool value, bool isPublic, bool isRank)
{
    SaveController::UpdateKey(key, SaveValue::Of(value, isPublic, isRank));
}

void GameSave::SendDateToSave(const std::string& key, DateTime value, bool isPublic, bool isRank)
{
    SaveController::UpdateKey(key, SaveValue::Of(value, isPublic, isRank));
}

void GameSave::SendTimeSpanToSave(const std::string& key, TimeSpan value, bool isPublic, bool isRank)
{
    SaveController::UpdateKey(key, SaveValue::Of(value, isPublic, isRank));
}

// The four parts travel as one Colour under a single key, so they can't be saved apart.
void GameSave::SendColorToSave(const std::string& key, float red, float green, float blue, float alpha, bool isPublic, bool isRank)
{
    SaveController::UpdateKey(key, SaveValue::Of(Colour{red, green, blue, alpha}, isPublic, isRank));
}
