/*
 * Judges display names by length and then by words: one letter is too short, eleven are too many.
 * The word match ignores case and sees through look-alikes such as "(a7", but not a different
 * letter.
 */
#include "engine/assets/Assets.h"
#include "survival/ProfanityFilter.h"

TEST(DisplayName, IsCheckedByLengthThenByWords)
{
    using namespace DisplayNameCheck;
    Assets::Mount(SOURCE_DIR "/content");
    EXPECT_EQ(StripSpecialCharacters("Ann-Marie 2"), "AnnMarie");
    EXPECT_EQ(CheckNameValidity("A"), TooShort);
    EXPECT_EQ(CheckNameValidity("Annmariejoe"), TooLong);
    EXPECT_EQ(CheckNameValidity("Ann"), Valid);
    EXPECT_EQ(CheckNameValidity("Sh1T"), Profane);
    Assets::Unmount(SOURCE_DIR "/content");
}

TEST(DisplayName, FindsWordsBehindLookAlikes)
{
    for (const char* text : {"KAT", "(a7", "scatter"})
        EXPECT_TRUE(ProfanityFilter::Matches("cat", text)) << text;
    EXPECT_FALSE(ProfanityFilter::Matches("cat", "cot"));
}
