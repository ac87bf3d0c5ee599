/*
 * Lists the stored fields of the player's records and moves UserInfo to and from the save.
 */
#include "persistence/AccountRecords.h"

#include "persistence/GameSaveKeys.h"
#include "persistence/SaveReading.h"

std::span<const Field> UserInfo::Fields()
{
    static constexpr Field fields[] = {
        FIELD(UserInfo, "isTester", isTester),
        FIELD(UserInfo, "isPOI", isPOI),
    };
    return fields;
}

// Writes under the key that Load reads. If only one of them changes, records already stored are no
// longer found.
void UserInfo::SendToSave() const { GameSave::SendRecord("userInfo", *this); }

void UserInfo::Load(const SaveData& data) { SaveReading::Read(data, "userInfo", *this); }

std::span<const Field> TutorialSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TutorialSave, "id", id),
        FIELD(TutorialSave, "step", step),
        FIELD(TutorialSave, "active", active),
        FIELD(TutorialSave, "done", done),
        FIELD(TutorialSave, "listIndex", listIndex),
    };
    return fields;
}
