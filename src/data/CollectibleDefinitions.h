#pragma once
#include "engine/data/Field.h"

// Rare items that appear on the island for a while, grouped into collections.

struct CollectibleItemDefinition
{
    std::string id;
    std::string sprite;
    std::string gameSprite;
    std::string collection;
    std::string type;
    std::string requiredItem; // acquiring it gives this collectible too
    int appearanceMinDay = 0; // village age in days
    std::string appearanceGroup;
    int appearancesPerSession = 0; // 0: no limit

    static std::span<const Field> Fields();
};

struct CollectibleCollectionDefinition
{
    std::string id;
    std::string totem; // store item that completing the collection earns
    std::string totemSprite;
    std::vector<std::shared_ptr<const CollectibleItemDefinition>> items; // linked after both sheets are read

    static std::span<const Field> Fields();
};

struct CollectibleAppearanceGroupDefinition
{
    std::string id;
    int appearanceDuration = 0; // seconds of village time
    int appearanceChance = 0;   // percent, at each check
    int appearanceInterval = 0; // seconds between checks

    static std::span<const Field> Fields();
};
