/*
 * Plain records with a field table for storing and a key for finding them: items go by text,
 * crafting by number.
 */
#pragma once
#include "engine/data/Field.h"
#include "foundation/ClockTime.h"

// What a village owns, and what is being mixed.

struct InventoryItem
{
    // -1 until somebody assigns a place.
    int listIndex = -1;
    std::string id;
    int count = 0;
    std::string type;

    static std::span<const Field> Fields();
    const std::string& Key() const { return id; }
};

struct CraftingProgress
{
    int listIndex = -1;
    // Also what Key() answers, so a record without an id has the key -1.
    int id = -1;
    std::vector<std::string> items;
    VillageTime started;
    float time = 0;
    bool rushed = false;

    static std::span<const Field> Fields();
    int Key() const { return id; }
    static std::shared_ptr<CraftingProgress> Create(int id, bool started, float time, const std::vector<std::string>& items);
};
