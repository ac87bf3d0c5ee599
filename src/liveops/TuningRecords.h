#pragma once
#include "data/TechSet.h"
#include "engine/data/Field.h"

// What the makers tune from afar, with the values that hold until they do. See GameSwrveBridge.

struct CraftingAdControlResource
{
    bool spenders = false; // players who have paid see the offer too
    std::string eventName; // the one-time flag that opens the offer; none is needed when empty
    static std::span<const Field> Fields();
};

struct TechMenuControlResource
{
    bool isInit = false;
    bool isAvailable = false; // research may be bought with lavastones
    TechSet lavaTechCosts, tpTechCosts;
    static std::span<const Field> Fields();
};

struct NecklaceCostResource
{
    std::string itemID = "com.kxr.hfsg.wheelspin";
    static std::span<const Field> Fields();
};

struct FlyingSquirrelControlResource
{
    bool isInit = false;
    std::string firstSquirrel, secondSquirrel, thirdSquirrel, fourthSquirrel;
    bool faceVisible = false;
    static std::span<const Field> Fields();
};

struct LavastoneGeneratorControlResource
{
    bool isInit = false;
    bool enableAll = false;
    std::string iapBig, iapMedium, iapSmall;
    static std::span<const Field> Fields();
};

struct StarterPackControlResource
{
    bool isInit = false;
    std::string starterpackId = "SaleStarterPack1";
    static std::span<const Field> Fields();
};

struct ClothingStoreControlResource
{
    bool isInit = false;
    std::string variantBundle; // stands behind each offered id
    static std::span<const Field> Fields();
};

struct AdIconControlResource
{
    bool isInit = false;
    std::string mainIcon;
    static std::span<const Field> Fields();
};

struct EagleOfSpeedControlResource
{
    bool isInit = false;
    float durationOfBoost = 300; // seconds
    static std::span<const Field> Fields();
};

struct TechPointAdControlResource
{
    bool isInit = false;
    bool useOldStyle = false;
    float level1 = 50, level2 = 100, level3 = 200, level4 = 300, level5 = 400;
    static std::span<const Field> Fields();
};

struct IslandGenericControlResource
{
    bool autoPickVillagers = false;
    std::string startVillagers; // "MALE_20,FEMALE_18-25,5"
    static std::span<const Field> Fields();
};

struct VillagerDeathControlResource
{
    bool isInit = false;
    int minimumHealth = -1;
    int activeUnder = 0; // villagers
    bool applyKZ8SimTime = false;
    bool applyKZ8SimTimeToAgeOnly = false;
    static std::span<const Field> Fields();
};

struct CraftingHutControlResource
{
    bool isInit = false;
    float craftingCost = 1800; // seconds that one lavastone saves
    int minimumCost = 1;
    static std::span<const Field> Fields();
};

struct SurvivalControlResource
{
    bool isInit = false;
    std::string extraSlot = "com.kxr.hfsg.survivalslota";
    static std::span<const Field> Fields();
};
