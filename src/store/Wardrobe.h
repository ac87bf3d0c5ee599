#pragma once
#include "data/ClothingDefinitions.h"
#include "data/VillagerGender.h"

#include <memory>

struct VillagerSave;

// What a piece of clothing, or an outfit of several, covers.
enum class ClothingType
{
    Hat,
    Legs,
    Torso,
    Set
};
ENUM_NAMES(ClothingType, ENUM_NAME(ClothingType, Hat), ENUM_NAME(ClothingType, Legs), ENUM_NAME(ClothingType, Torso),
    ENUM_NAME(ClothingType, Set));

// Which clothes there are, who may wear them, and how somebody looks in them.
class Wardrobe
{
public:
    using Offer = std::shared_ptr<const StoreItemDefinition>;
    using Piece = std::shared_ptr<const ClothingStoreItemDefinition>;
    using Pieces = std::vector<Piece>;

    // What the clothing store has for them, in the designers' order.
    static std::vector<Offer> GetOffers(VillagerGender gender);
    static Piece GetPiece(const std::string& id);
    static Pieces GetPieces(const StoreItemDefinition& offer);
    // A single piece that stands among the offers is free; an outfit is owned with all its pieces.
    static bool IsOwned(const StoreItemDefinition& offer);

    static const std::string& Skin(const ClothingStoreItemDefinition& piece, VillagerGender gender);
    static bool Fits(const Pieces& pieces, VillagerGender gender); // there is a skin for each
    static std::optional<ClothingType> TypeOf(const Pieces& pieces);

    // The chief's coat stays on, unless it is for a picture only.
    static void PutOn(VillagerSave& looks, const Pieces& pieces, bool isPicture = false);
    static void TakeLooks(VillagerSave& looks, const VillagerSave& from); // likewise
    // A hat, a top and something for the legs, out of what the player has.
    static Pieces DrawOutfit(VillagerGender gender);

    static bool IsFullSet(const VillagerSave& looks);
    static bool IsPartialSet(const VillagerSave& looks);
};
