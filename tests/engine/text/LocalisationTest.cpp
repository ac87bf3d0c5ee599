/*
 * Imports two tables in turn and checks lookups by key in two languages; the tables are shared, so
 * they are cleared before and after.
 */
#include "engine/text/Localisation.h"

#include <gtest/gtest.h>

TEST(LocalisationTest, TablesAreLaidOverEachOther)
{
    Localisation::Clear();
    Localisation::Import("key,English,German\nAP_Yes,Yes,Ja\nAP_No,No,\n\"quote\",\"She said \"\"hi\"\", twice\",x\n");
    Localisation::Import("AP_No,Never\nNew,One\n"); // rows without a head belong to the first language
    EXPECT_EQ(Localisation::Translate("AP_Yes"), "Yes");
    EXPECT_EQ(Localisation::Translate("AP_No"), "Never");
    EXPECT_EQ(Localisation::Translate("quote"), "She said \"hi\", twice");
    EXPECT_EQ(Localisation::Translate("ap_yes"), "");

    EXPECT_TRUE(Localisation::SetLanguage("German"));
    EXPECT_EQ(Localisation::LanguageCode(), "de");
    EXPECT_EQ(Localisation::Translate("AP_Yes"), "Ja");
    // The second import gave this key only a first column, so German has an empty text and does
    // not fall back to English.
    EXPECT_EQ(Localisation::Translate("New"), "");
    EXPECT_FALSE(Localisation::SetLanguage("Klingon"));
    Localisation::Clear();
}
