/*
 * Checks which kind of clothing some pieces make, whom they fit, and what putting them on does to
 * a villager's save.
 */
#include "persistence/VillagerSave.h"
#include "store/Wardrobe.h"

#include <gtest/gtest.h>

namespace
{
// The slot is a pointer to a member and picks the one flag to set. Only a male skin is given,
// which is why the hat does not fit a woman.
Wardrobe::Piece Piece(bool ClothingCustomData::*slot, const char* skin)
{
    auto piece = std::make_shared<ClothingStoreItemDefinition>();
    piece->custom.maleSkin = skin;
    piece->custom.*slot = true;
    return piece;
}
}

TEST(Wardrobe, WhatPiecesCover)
{
    // The last piece covers nothing: it only takes a hat off, and so has no type.
    const auto hat = Piece(&ClothingCustomData::applyToHat, "Crab"), top = Piece(&ClothingCustomData::applyToTorso, "Crab"),
               legs = Piece(&ClothingCustomData::applyToLegs, "Crab"), own = Piece(&ClothingCustomData::clearHat, "default");
    EXPECT_EQ(Wardrobe::TypeOf({hat}), ClothingType::Hat);
    EXPECT_EQ(Wardrobe::TypeOf({top, legs}), std::nullopt) << "half an outfit is none";
    EXPECT_EQ(Wardrobe::TypeOf({top, legs, hat}), ClothingType::Set);
    EXPECT_EQ(Wardrobe::TypeOf({own}), std::nullopt);
    EXPECT_TRUE(Wardrobe::Fits({hat}, VillagerGender::male));
    EXPECT_FALSE(Wardrobe::Fits({hat}, VillagerGender::female)) << "it has no skin for her";
    EXPECT_FALSE(Wardrobe::Fits({}, VillagerGender::male));
}

TEST(Wardrobe, TheChiefKeepsTheCoat)
{
    VillagerSave chief;
    chief.gender = VillagerGender::male;
    chief.torsoSkin = chief.legSkin = "GoldenCoat";
    chief.hatSkin = "Hat_Cap";
    chief.originalHat = "Man_Baker";
    const Wardrobe::Pieces clothes = {Piece(&ClothingCustomData::applyToLegs, "Crab"), Piece(&ClothingCustomData::clearHat, "default")};
    // PutOn changes the save it is given, so the picture needs a copy to leave the chief as he was
    // for the second call.
    VillagerSave picture = chief;
    // With true the legs change in spite of the coat; without it the coat stays.
    Wardrobe::PutOn(picture, clothes, true);
    EXPECT_EQ(picture.legSkin, "Crab");
    Wardrobe::PutOn(chief, clothes);
    EXPECT_EQ(chief.legSkin, "GoldenCoat");
    EXPECT_EQ(chief.hatSkin, "Man_Baker") << "what is taken off shows their own looks";
}
