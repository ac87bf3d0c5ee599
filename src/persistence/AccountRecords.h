/*
 * Declares plain records with field tables for the save code.
 */
#pragma once
#include "engine/data/Field.h"
#include "persistence/SaveValue.h"

// What belongs to the player.

struct UserInfo
{
    bool isTester = false;
    bool isPOI = false;

    static std::span<const Field> Fields();
    void SendToSave() const;
    void Load(const SaveData& data);
};

struct TutorialSave
{
    int listIndex = -1;
    std::string id;
    int step = 0;
    bool active = false;
    bool done = false;

    static std::span<const Field> Fields();
    // Refers to the record's own id, so it is valid only as long as the record.
    const std::string& Key() const { return id; }
};
