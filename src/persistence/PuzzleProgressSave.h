#pragma once
#include "engine/data/Field.h"
#include "persistence/SaveValue.h"

// How far one puzzle has come.
struct PuzzleProgress
{
    bool st = false;         // started
    bool fi = false;         // finished
    bool r = false;          // its reward was granted
    std::vector<int> step;   // numbers of the steps reached, in that order
    std::vector<int> events; // numbers of the steps that were reported

    static std::span<const Field> Fields();
    static std::shared_ptr<PuzzleProgress> Start();
    void Finish(); // forgets the steps, not what was reported of them
    void SetStep(int number);
    void SendEvent(int number, const std::string& eventName); // once for each step
};

struct PuzzleProgressSave
{
    std::map<std::string, std::shared_ptr<PuzzleProgress>> d; // by puzzle

    static std::span<const Field> Fields();
    std::shared_ptr<PuzzleProgress> Find(const std::string& id) const;
    void SendToSave(const std::string& prefix) const;
    void Load(const std::string& prefix, const SaveData& data);
    void CheckPuzzles(); // by how the island is now (puzzles/PuzzleCheck.cpp)
    void SendEvent(const std::string& id, int step, const std::string& eventName);

private:
    bool m_isUnreadable = false; // what is stored then stays as it is
};
