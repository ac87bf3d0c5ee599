/*
 * Gives collectible items, their collections and their appearance groups the field tables that tie
 * members to sheet keys. An item names its collection and appearance group by text, while a
 * collection holds shared pointers to its items. The tables describe members and do no linking
 * themselves.
 */
#include "data/CollectibleDefinitions.h"

std::span<const Field> CollectibleItemDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CollectibleItemDefinition, "id", id).Key("id"),
        FIELD(CollectibleItemDefinition, "sprite", sprite).Key("sprite"),
        FIELD(CollectibleItemDefinition, "gameSprite", gameSprite).Key("game sprite"),
        FIELD(CollectibleItemDefinition, "collection", collection).Key("collection"),
        FIELD(CollectibleItemDefinition, "type", type).Key("type"),
        FIELD(CollectibleItemDefinition, "requiredItem", requiredItem).Key("required item"),
        FIELD(CollectibleItemDefinition, "appearanceMinDay", appearanceMinDay).Key("appearance min day"),
        FIELD(CollectibleItemDefinition, "appearanceGroup", appearanceGroup).Key("appearance group"),
        FIELD(CollectibleItemDefinition, "appearancesPerSession", appearancesPerSession).Key("appearances per session"),
    };
    return fields;
}

std::span<const Field> CollectibleCollectionDefinition::Fields()
{
    // items has no Key, in contrast to the other three: it holds pointers to item records, which
    // are linked afterwards and not typed into this sheet.
    static constexpr Field fields[] = {
        FIELD(CollectibleCollectionDefinition, "id", id).Key("id"),
        FIELD(CollectibleCollectionDefinition, "totem", totem).Key("totem"),
        FIELD(CollectibleCollectionDefinition, "totemSprite", totemSprite).Key("totem sprite"),
        FIELD(CollectibleCollectionDefinition, "items", items),
    };
    return fields;
}

std::span<const Field> CollectibleAppearanceGroupDefinition::Fields()
{
    // All three values are whole numbers, so a step finer than one second or one percent cannot be
    // stored.
    static constexpr Field fields[] = {
        FIELD(CollectibleAppearanceGroupDefinition, "id", id).Key("id"),
        FIELD(CollectibleAppearanceGroupDefinition, "appearanceDuration", appearanceDuration).Key("appearance duration"),
        FIELD(CollectibleAppearanceGroupDefinition, "appearanceChance", appearanceChance).Key("appearance chance"),
        FIELD(CollectibleAppearanceGroupDefinition, "appearanceInterval", appearanceInterval).Key("appearance interval"),
    };
    return fields;
}
