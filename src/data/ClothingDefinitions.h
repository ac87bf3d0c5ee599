/*
 * Holds plain data for clothing: skins with slot flags, the link from a clothing item to its store
 * item, and outfits with an animation. Each record publishes a field table for code that handles
 * records generically.
 */
#pragma once
#include "data/StoreItemDefinition.h"
#include "engine/data/Field.h"

// Clothes that villagers can buy.

struct ClothingCustomData
{
    std::string maleSkin;
    std::string femaleSkin;
    // Every flag starts false, so a record that sets none dresses no slot and clears none.
    bool applyToHead = false;
    bool applyToTorso = false;
    bool applyToLegs = false;
    bool applyToNecklace = false;
    bool applyToHat = false;
    bool applyToHair = false;
    bool clearHead = false;
    bool clearTorso = false;
    bool clearLegs = false;
    bool clearNecklace = false;
    bool clearHat = false;
    bool clearHair = false;
    bool alwaysUsable = false;

    static std::span<const Field> Fields();
};

struct ClothingStoreItemDefinition
{
    std::string itemId;
    ClothingCustomData custom; // which slots it dresses and which it clears
    // Null until it is linked, and const, so the store item cannot be changed through this record.
    std::shared_ptr<const StoreItemDefinition> storeItem;

    static std::span<const Field> Fields();
};

// An outfit; an empty slot matches any skin.
struct ClothingSetDefinition
{
    std::string hat;
    std::string torso;
    std::string legs;
    std::string animation;

    static std::span<const Field> Fields();
};

struct ClothingItemsDefintion
{
    std::vector<std::string> items;
    std::vector<ClothingSetDefinition> clothingSets;

    static std::span<const Field> Fields();
};
