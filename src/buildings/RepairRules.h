#pragma once

enum class Building
{
    FamilyHut,
    ResidenceHut,
    BreedingHut,
    HealingHut,
    MiniStatue,
    School,
    ClothingHut,
    CraftHut
};

// What sets one kind of repairable building apart from the others.
struct RepairRules
{
    Building building;
    const char* type;                      // the object's
    const char* sprites[3]{};              // broken, half repaired, whole; none: the scene's own with other digits
    int firstDigit = 0;                    // of these
    const char* plan = "genericRepairing"; // none: villagers never decide anything here
    const char* planWhenFixed = "genericMaintaining";
    const char* observedWhenFixed = nullptr; // what comes to mind then; none: as before
    const char* finishedNews = "buildingFinishedNews";
    const char* reportedStart = nullptr; // in reports; none: the identifier
    const char* reportedEnd = nullptr;
    bool completesVillage = true; // may be the last one of a village without ruins
    bool makesRoom = false;       // for more villagers
    bool reportsRoom = false;     // though it makes none
    bool needsKnowledge = false;  // tools lie ready once the village knows enough to use them
    bool catchesFire = false;     // when the second chapter begins
    bool freeStandPoints = false; // everybody looks for a place of their own

    static const RepairRules& For(Building building);
};
