/*
 * Finds out which clothes there are and whom they fit, and changes a villager's saved looks by
 * them. It keeps no state: the definitions come from DataStorage, ownership from the server
 * inventory, and the looks from the caller's VillagerSave. GetPieces resolves an offer into its
 * pieces, and Fits, TypeOf and PutOn work on such lists, so a single piece and a whole outfit take
 * the same path.
 */
#include "store/Wardrobe.h"

#include "data/DataStorage.h"
#include "foundation/RandomExtensions.h"
#include "liveops/GameSwrveBridge.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/VillagerSave.h"

namespace
{
// Protects only the slot that holds it; the other slots of the same villager change as usual.
constexpr const char* chiefsCoat = "GoldenCoat";

// Another list of goods may be tried out under ids with an ending of its own.
std::vector<std::string> OfferedIds()
{
    // A copy, so the endings don't get into the shared definition.
    std::vector<std::string> ids = DataStorage::ClothingDef().items;
    for (std::string& id : ids)
        id += GameSwrveBridge::clothingRes.variantBundle;
    return ids;
}

// A slot that a piece dresses, or gives back its own looks.
struct Slot
{
    bool ClothingCustomData::*applies;
    bool ClothingCustomData::*clears;
    std::string VillagerSave::*worn;
    std::string VillagerSave::*original;
};
// PutOn and TakeLooks go through this table, so a new slot needs only a row. The necklace has no
// looks of its own to go back to; PutOn checks for the null before it follows either pointer.
constexpr Slot slots[] = {
    {&ClothingCustomData::applyToHair, &ClothingCustomData::clearHair, &VillagerSave::hairSkin, &VillagerSave::originalHair},
    {&ClothingCustomData::applyToHat, &ClothingCustomData::clearHat, &VillagerSave::hatSkin, &VillagerSave::originalHat},
    {&ClothingCustomData::applyToHead, &ClothingCustomData::clearHead, &VillagerSave::headSkin, &VillagerSave::originalHead},
    {&ClothingCustomData::applyToLegs, &ClothingCustomData::clearLegs, &VillagerSave::legSkin, &VillagerSave::originalLeg},
    {&ClothingCustomData::applyToTorso, &ClothingCustomData::clearTorso, &VillagerSave::torsoSkin, &VillagerSave::originalTorso},
    {&ClothingCustomData::applyToNecklace, nullptr, &VillagerSave::necklaceSkin, nullptr},
};
}

// ---- What there is

Wardrobe::Piece Wardrobe::GetPiece(const std::string& id)
{
    const auto& all = DataStorage::ClothingItems();
    const auto found = std::ranges::find(all, id, &ClothingStoreItemDefinition::itemId);
    // Null for an id that is no clothing, which callers use as the test for it.
    return found == all.end() ? nullptr : *found;
}

Wardrobe::Pieces Wardrobe::GetPieces(const StoreItemDefinition& offer)
{
    Pieces pieces;
    // The offer may itself be a piece, may bring others, or both. Rewards that aren't clothes drop
    // out here.
    if (const Piece itself = GetPiece(offer.id))
        pieces.push_back(itself);
    for (const std::string& id : offer.itemRewards)
        if (const Piece piece = GetPiece(id))
            pieces.push_back(piece);
    return pieces;
}

std::vector<Wardrobe::Offer> Wardrobe::GetOffers(VillagerGender gender)
{
    std::vector<Offer> offers;
    for (const std::string& id : OfferedIds())
    {
        // An id is first taken for a piece, which brings its own store item, and otherwise for a
        // store item such as an outfit. One that is neither gives no offer.
        const Piece single = GetPiece(id);
        const Offer offer = single ? single->storeItem : DataStorage::GetStoreItem(id);
        // A prize can't be bought.
        const bool isThere = offer && (!offer->currency.empty() || IsOwned(*offer));
        // IsOwned is true at once for an offer whose id is a piece, so a missing currency only
        // holds back outfits that aren't owned in full.
        if (isThere && Fits(GetPieces(*offer), gender))
            offers.push_back(offer);
    }
    return offers;
}

bool Wardrobe::IsOwned(const StoreItemDefinition& offer)
{
    if (GetPiece(offer.id))
        return true;
    const Pieces pieces = GetPieces(offer);
    // Without the check for emptiness an offer with no clothes at all would count as owned, since
    // all_of is true for an empty list.
    return !pieces.empty() && std::ranges::all_of(pieces, [](const Piece& piece) { return GameSave::IsServerInventoryItemAcquired(piece->itemId); });
}

// ---- Who may wear it, and what it is

const std::string& Wardrobe::Skin(const ClothingStoreItemDefinition& piece, VillagerGender gender)
{
    return gender == VillagerGender::female ? piece.custom.femaleSkin : piece.custom.maleSkin;
}

bool Wardrobe::Fits(const Pieces& pieces, VillagerGender gender)
{
    // One piece without a skin for this gender rules out the whole outfit. An empty list fits
    // nobody.
    return !pieces.empty() && std::ranges::none_of(pieces, [gender](const Piece& piece) { return Skin(*piece, gender).empty(); });
}

std::optional<ClothingType> Wardrobe::TypeOf(const Pieces& pieces)
{
    const auto dresses = [&pieces](bool ClothingCustomData::*slot) {
        return std::ranges::any_of(pieces, [slot](const Piece& piece) { return piece->custom.*slot; });
    };
    const bool hat = dresses(&ClothingCustomData::applyToHat), legs = dresses(&ClothingCustomData::applyToLegs), torso = dresses(&ClothingCustomData::applyToTorso);
    // The slots are gathered over all pieces, so three single pieces and one that covers
    // everything are both a Set. Two slots, such as hat and legs, have no type, and neither has a
    // piece for hair, head or neck alone.
    if (hat + legs + torso == 1)
        return hat ? ClothingType::Hat : legs ? ClothingType::Legs : ClothingType::Torso;
    if (hat && legs && torso)
        return ClothingType::Set;
    return std::nullopt;
}

// ---- How it looks

void Wardrobe::PutOn(VillagerSave& looks, const Pieces& pieces, bool isPicture)
{
    // Later pieces win over earlier ones in the same slot. Within one piece, dressing a slot goes
    // before clearing it.
    for (const Piece& piece : pieces)
        for (const Slot& slot : slots)
        {
            std::string& worn = looks.*slot.worn;
            if (worn == chiefsCoat && !isPicture)
                continue;
            if (piece->custom.*slot.applies)
                worn = Skin(*piece, looks.gender);
            else if (slot.clears && piece->custom.*slot.clears)
                worn = looks.*slot.original;
        }
}

void Wardrobe::TakeLooks(VillagerSave& looks, const VillagerSave& from)
{
    // Looks at the coat of the receiver only; one worn by the other villager is copied like
    // anything else.
    for (const Slot& slot : slots)
        if (looks.*slot.worn != chiefsCoat)
            looks.*slot.worn = from.*slot.worn;
}

Wardrobe::Pieces Wardrobe::DrawOutfit(VillagerGender gender)
{
    const std::vector<std::string> offered = OfferedIds();
    Pieces outfit;
    for (const ClothingType type : {ClothingType::Hat, ClothingType::Torso, ClothingType::Legs})
    {
        // A candidate covers just this one slot, has a skin for the gender, and is either on offer
        // or acquired. Sets are therefore never drawn.
        Pieces fitting;
        for (const Piece& piece : DataStorage::ClothingItems())
            if (const bool isFree = std::ranges::find(offered, piece->itemId) != offered.end();
                TypeOf({piece}) == type && Fits({piece}, gender) && (isFree || GameSave::IsServerInventoryItemAcquired(piece->itemId)))
                fitting.push_back(piece);
        // A slot with nothing to draw from is left out, so the outfit can have fewer than three
        // pieces.
        if (const Piece drawn = RandomExtensions::GetRandom(fitting))
            outfit.push_back(drawn);
    }
    return outfit;
}

bool Wardrobe::IsFullSet(const VillagerSave& looks)
{
    // A slot that the set leaves empty accepts anything: a set of hat and legs is full whatever
    // the torso wears.
    const auto fits = [](const std::string& asked, const std::string& worn) { return asked.empty() || asked == worn; };
    return std::ranges::any_of(DataStorage::ClothingDef().clothingSets, [&](const ClothingSetDefinition& set) {
        return fits(set.hat, looks.hatSkin) && fits(set.torso, looks.torsoSkin) && fits(set.legs, looks.legSkin);
    });
}

bool Wardrobe::IsPartialSet(const VillagerSave& looks)
{
    // One slot in common with any set is enough.
    return std::ranges::any_of(DataStorage::ClothingDef().clothingSets, [&looks](const ClothingSetDefinition& set) {
        return set.hat == looks.hatSkin || set.torso == looks.torsoSkin || set.legs == looks.legSkin;
    });
}
