#pragma once
#include "engine/data/Field.h"
#include "persistence/SaveValue.h"

// How far one puzzle has come.
struct PuzzleProgress
{
    bool st = false; // started
    bool fi = false; // finished
    bool r = false; // its reward was granted
    std::vector<int> step;
    std::vector<std::string> events;

    static std::span<const Field> Fields();
};

struct PuzzleProgressSave
{
    std::map<std::string, std::shared_ptr<PuzzleProgress>> d; // by puzzle

    static std::span<const Field> Fields();
    std::shared_ptr<PuzzleProgress> Find(const std::string& id) const;
    void SendToSave(const std::string& prefix) const;
    void Load(const std::string& prefix, const SaveData& data);
    void CheckPuzzles();
};
