#pragma once
#include "engine/data/Field.h"

// The ground cracks, what they can give, and the vines that grow again.

struct CrackObjectDefinition
{
    std::string id;
    int chance = 0;      // percent, at each check during play
    float time = 0;      // seconds of village time between checks
    float activeFor = 0; // seconds that it stays open
    int simChance = 0;   // while the time away is simulated
    float simTime = 0;

    static std::span<const Field> Fields();
};

struct CrackWinningsDefinition
{
    std::string id;
    float weight = 0;
    bool unique = false; // won once a village, and not while the player owns it
    int chapter = 0;
    int day = 0; // village age in whole days
    std::vector<int> amounts;

    static std::span<const Field> Fields();
};

struct VineObjectDefinition
{
    std::string id;
    float time = 0;        // seconds until it can be gathered again
    bool midnight = false; // a whole day of game time instead

    static std::span<const Field> Fields();
};
