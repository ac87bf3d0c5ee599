/*
 * Checks what becomes of puzzle records when a village is opened: old names are moved to the
 * present ones, and a text that can't be parsed is kept out of later saves. The tests hand raw
 * save text to OpenVillage, then ask GameSave or look at what the client was sent.
 */
#include "persistence/GameSavePuzzles.h"
#include "persistence/Saving.h"

namespace
{
using PuzzleRecords = Saving;
}

TEST_F(PuzzleRecords, OldSavesKeepWhatTheyHaveSolved)
{
    SaveData data;
    data["puzzleProgress"] = SaveValue(R"({"d":{"setup_camp":{"st":true,"fi":true,"r":true,"step":[2,0]},"safe_harbour":{"st":true,"fi":true,"r":true},
        "healers_and_teachers":{"st":true,"fi":true,"r":false},"clear_water":{"st":true,"step":[1]},"yellow_statue":null}})");
    OpenVillage(data);
    EXPECT_TRUE(GameSave::CheckPuzzleAlreadyAwarded("setup_camp"));
    EXPECT_TRUE(GameSave::CheckPuzzleAlreadyAwarded("dock"));
    EXPECT_TRUE(GameSave::CheckPuzzleAlreadyDone("hospital"));
    EXPECT_TRUE(GameSave::CheckPuzzleAlreadyDone("school"));
    EXPECT_TRUE(GameSave::CheckPuzzleActive("reservoir"));
    const auto& puzzles = GameSave::PuzzleProgress().d;
    // Five names go in and five come out: healers_and_teachers becomes hospital and school, and
    // the null yellow_statue is dropped.
    EXPECT_EQ(puzzles.size(), 5u) << "no old name is left, nor a record of nothing";
    EXPECT_EQ(puzzles.at("setup_camp")->step, (std::vector{2, 0}));
    EXPECT_TRUE(puzzles.at("reservoir")->step.empty()) << "the steps had other numbers";
}

TEST_F(PuzzleRecords, WhatCantBeReadIsNotSavedOver)
{
    SaveData data;
    data["puzzleProgress"] = SaveValue(R"({"d":{"setup_ca)");
    OpenVillage(data);
    // What the opening itself sent doesn't count, so the list starts empty.
    client->requests.clear();
    GameSave::PuzzleProgress().d["dock"] = PuzzleProgress::Start();
    GameSave::PuzzleProgress().SendToSave("");
    SaveController::ForceSave();
    Wait(10);
    for (const SaveData& request : client->requests)
        EXPECT_FALSE(request.contains("puzzleProgress"));
}
